/** What is known of a topic beside its text. */
export interface TopicFacts {
  title: string;
  fromToc: boolean;
  /** Ids of the folders that led to it, the outermost first. */
  tocPath?: string;
  /** The folder of the reference's contents that holds its calculators. */
  calculatorsRootId: number | null;
}

const markers = /topicContentCalculator|\sid\s*=\s*(["'])calc_main\1|medCalcTitleBox/i;
const titles = /^calculator\s*:|unit\s+to\s+SI\s+unit\s+conversion/i;
const conversions = /unit\s+to\s+SI\s+unit\s+conversion|unitConversion|convertToSI/i;

const computes = [
  /<script[\s>]/i,
  /<(select|input|button|form|textarea)[\s>]/i,
  /\bon(click|change|keyup|load|input)\s*=|<script[\s>][^]*?(addEventListener|attachEvent|\.onchange|\.onclick)/i,
];

/** Whether a topic is a page that computes, which has to keep its scripts. */
export function isCalculatorContent(html: string, { title, fromToc, tocPath, calculatorsRootId }: TopicFacts): boolean {
  if (markers.test(html) || titles.test(title.trim()) || conversions.test(html)) return true;
  if (!fromToc) return false;
  const isInFolder = calculatorsRootId !== null && tocPath?.split(',')[0].trim() === String(calculatorsRootId);
  return isInFolder || computes.every((part) => part.test(html));
}
