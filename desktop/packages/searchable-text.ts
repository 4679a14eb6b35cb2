import { foldText } from '../../src/app/core/text/fold-text.ts';

/** Vowel signs and the sign that stretches a word: readers leave them out when they search. */
const vowelSigns = /[\u0640\u064b-\u065f\u0670]/g;

const lookAlikes: Readonly<Record<string, string>> = { ي: 'ی', ى: 'ی', ك: 'ک', ة: 'ه', أ: 'ا', إ: 'ا' };

/** Text as the index holds it and as queries are written. */
export const searchableText = (text: string): string =>
  foldText(text.normalize('NFKC'))
    .replace(vowelSigns, '')
    .replace(/[يىكةأإ]/g, (letter) => lookAlikes[letter]);

const named: Readonly<Record<string, string>> = {
  nbsp: ' ',
  amp: '&',
  lt: '<',
  gt: '>',
  quot: '"',
  apos: "'",
  zwnj: '\u200c',
  ge: '≥',
  le: '≤',
  micro: 'µ',
  deg: '°',
  times: '×',
  minus: '−',
  ndash: '–',
  mdash: '—',
  bull: '•',
};

function decode(entity: string, name: string): string {
  if (!name.startsWith('#')) return named[name] ?? entity;
  const code = /^#x/i.test(name) ? parseInt(name.slice(2), 16) : parseInt(name.slice(1), 10);
  return code <= 0x10ffff ? String.fromCodePoint(code) : entity;
}

/** What a reader sees of an article, on one line, without notices that are no part of its text. */
export const visibleText = (html: string): string =>
  html
    .replace(/<(\w+)\b[^>]*\sdata-nosnippet\b[^>]*>[\s\S]*?<\/\1\s*>/gi, ' ')
    .replace(/<(script|style)\b[\s\S]*?<\/\1\s*>/gi, ' ')
    .replace(/<!--[\s\S]*?-->|<[^>]*>/g, ' ')
    .replace(/&(#x?[\da-f]+|\w+);/gi, decode)
    .replace(/\s+/g, ' ')
    .trim();
