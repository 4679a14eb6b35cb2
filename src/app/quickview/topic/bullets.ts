import { leadingWords, readTopicTexts, type TopicText } from './topic-texts';

/** One paragraph or list entry of a section as plain text. */
export interface TopicBullet {
  text: string;
  /** It says what must not be missed. */
  flag: boolean;
  /** The headings that it stands under, from the widest on. */
  heading?: string;
  /** A boxed warning, whole. Nothing goes before it. */
  isBoxed?: true;
}

const longest = 420;

export const joinHeadings = (...headings: (string | undefined)[]) => headings.filter(Boolean).join(' › ');

/**
 * Short texts out of a section, in its order. An entry of a list carries what leads to it: "Verapamil" under "Do not
 * use with:" would read as advice. A paragraph needs `minLength` letters; an entry may be one word. What must not be
 * missed is taken whatever its length, and counts towards no limit. `section` is the section's own heading.
 */
export function extractBullets(html: string, max = 12, minLength = 40, section = ''): TopicBullet[] {
  const texts = readTopicTexts(html, section);
  const leads = new Set(texts.flatMap((text) => text.leads));
  const isShort = ({ kind, text }: TopicText) => text.length <= longest && (kind === 'entry' || text.length >= minLength);
  const taken = new Map<string, TopicBullet>();
  for (const text of texts) {
    const isTaken = text.kind !== 'table' && (text.flag || isShort(text)) && !(text.text.endsWith(':') && leads.has(text));
    if (!isTaken) continue;
    const heading = joinHeadings(...text.headings.filter(({ level }) => level).map((one) => one.text));
    const words = [...text.leads.map((lead) => leadingWords(lead.text)), text.text].reduce(joinLead);
    taken.set(`${heading}|${words}`, { text: words, flag: text.flag, ...(heading && { heading }) });
  }
  return fewestBullets([...taken.values()], max);
}

/** As many as are wanted, and every warning. */
export function fewestBullets(bullets: readonly TopicBullet[], max: number): TopicBullet[] {
  let left = max - bullets.filter(({ flag }) => flag).length;
  return bullets.filter(({ flag }) => flag || left-- > 0);
}

/** Whether a section has texts that are no short ones. */
export const hasLongText = (html: string): boolean =>
  readTopicTexts(html).some(({ kind, text }) => kind === 'table' || text.length > longest);

const joinLead = (before: string, next: string) => `${before}${/[.:;!?]$/.test(before) ? '' : ':'} ${next}`;
