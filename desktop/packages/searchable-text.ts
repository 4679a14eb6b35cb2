import { foldText } from '../../src/app/core/text/fold-text.ts';
import { writeScriptsOnLine } from '../../src/app/toolkit/html/plain-text-scripts.ts';
import { onOneLine } from '../../src/app/toolkit/html/plain-text-writer.ts';
import { htmlToPlainText } from './plain-text.ts';

/** Vowel signs and the sign that stretches a word: readers leave them out when they search. */
const vowelSigns = /[\u0640\u064b-\u065f\u0670]/g;

const lookAlikes: Readonly<Record<string, string>> = { ي: 'ی', ى: 'ی', ك: 'ک', ة: 'ه', أ: 'ا', إ: 'ا', آ: 'ا' };

/** Text as the index holds it and as queries are written. */
export const searchableText = (text: string): string =>
  foldText(writeScriptsOnLine(text).normalize('NFKC'))
    .replace(vowelSigns, '')
    .replace(/[يىكةأإآ]/g, (letter) => lookAlikes[letter]);

const notices = /<(\w+)\b[^>]*\sdata-nosnippet\b[^>]*>[^]*?<\/\1\s*>/gi;

/** What a reader sees of an article, on one line, without notices that are no part of its text. */
export const visibleText = (html: string): string => onOneLine(htmlToPlainText(html.replace(notices, ' ')));
