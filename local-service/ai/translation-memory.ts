import { readFileSync } from 'node:fs';
import { conditions } from '../content/medicine/conditions.ts';
import { drugs } from '../content/medicine/drugs.ts';
import { noticeTexts } from '../content/writing/sample-notice.ts';
import { translateWords } from './glossary.ts';
import { headings } from './headings.ts';

const folded = (text: string) => text.replace(/\s+/g, ' ').trim();

/** What people translated, and what a sample translation says of itself. */
const known = new Map([
  ...[...drugs, ...conditions].map(({ name, fa }) => [name, fa] as const),
  ...Object.entries(headings),
  [
    noticeTexts.en,
    `${noticeTexts.fa.replace(/\.$/, '؛')} ترجمه هم نمونه است: آنچه از پیش ترجمه نشده بود، واژه‌به‌واژه ساخته شده است.`,
  ],
]);
/** Those of one topic, and sentences that word for word would say something else; English and Persian lines in turn. */
for (const file of ['pneumonia.fa.txt', 'sentences.fa.txt']) {
  const lines = readFileSync(new URL(file, import.meta.url), 'utf8')
    .trim()
    .split('\n');
  for (let line = 0; line < lines.length; line += 2) known.set(lines[line], lines[line + 1]);
}

/** The Persian of a text: written by people where it is known, else word for word. */
export function translateText(text: string): string {
  const persian = known.get(folded(text));
  return persian ? text.replace(/\S[^]*\S|\S/, () => persian) : translateWords(text);
}

const entities: Record<string, string> = {
  '&gt;': '>',
  '&lt;': '<',
  '&ge;': '≥',
  '&le;': '≤',
  '&deg;': '°',
  '&micro;': 'µ',
  '&times;': '×',
  '&plusmn;': '±',
  '&ndash;': '–',
  '&amp;': '&',
};
const decode = (text: string) =>
  text
    .replace(/&#(\d+);/g, (_entity, code: string) => String.fromCodePoint(Number(code)))
    .replace(/&\w+;/g, (entity) => entities[entity] ?? entity);
const encode = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;');

/** An article's HTML with its texts in Persian; tags stay as they are. */
export function translateHtml(html: string): string {
  const parts = html.split(/(<!--[^]*?-->|<(?:script|style)[^]*?<\/(?:script|style)>|<[^>]+>)/i);
  return parts.map((part, index) => (index % 2 || !part.trim() ? part : encode(translateText(decode(part))))).join('');
}
