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
  /** What leads on to others stands before each of them; alone it would say nothing. */
  const ownWords = (one: TopicText) => {
    const { text, flag } = one;
    const onlyLeads = leads.has(one) && (text.endsWith(':') || (!flag && text.length < minLength));
    return onlyLeads ? text.slice(0, -leadingWords(text).length).trim() : text;
  };
  const taken = new Map<string, TopicBullet>();
  for (const text of texts) {
    const own = text.kind !== 'table' && (text.flag || isShort(text)) && ownWords(text);
    if (!own) continue;
    const heading = joinHeadings(...text.headings.filter(({ level }) => level).map((one) => one.text));
    const words = [...text.leads.map((lead) => leadingWords(lead.text)), own].reduce(joinLead);
    taken.set(`${heading}|${words}`, { text: words, flag: text.flag, ...(heading && { heading }) });
  }
  return fewestBullets([...taken.values()], max);
}

/** As many as are wanted, and every warning. */
export function fewestBullets(bullets: readonly TopicBullet[], max: number): TopicBullet[] {
  let left = max - bullets.filter(({ flag }) => flag).length;
  return bullets.filter(({ flag }) => flag || left-- > 0);
}

/** Whether a section holds anything beside its short texts. */
export function saysMore(html: string, bullets: readonly TopicBullet[]): boolean {
  const said = bullets.map(({ text }) => text).join('\n');
  return readTopicTexts(html).some(({ kind, text }) => kind === 'table' || !said.includes(text));
}

const joinLead = (before: string, next: string) => `${before}${/[.:;!?]$/.test(before) ? '' : ':'} ${next}`;
