import { foldText } from './fold-text';

/** Vowel signs and the sign that stretches a word: readers leave them out when they search. */
const vowelSigns = /[\u0640\u064b-\u065f\u0670]/g;

const lookAlikes: Readonly<Record<string, string>> = { ي: 'ی', ى: 'ی', ك: 'ک', ة: 'ه', أ: 'ا', إ: 'ا', آ: 'ا' };

/** One form of letters that keyboards write in several ways. */
export const foldLetters = (text: string): string =>
  foldText(text.normalize('NFKC'))
    .replace(vowelSigns, '')
    .replace(/[يىكةأإآ]/g, (letter) => lookAlikes[letter]);

/** Names are written in one word or in several, with a hyphen or without. */
export const foldName = (text: string): string => foldLetters(text).replace(/[\s\p{Pd}]+/gu, '');
