import { foldSpaces } from '../../core/text/fold-text';
import { findMeasures } from '../doses/measures';
import { onOneLine } from '../html/plain-text-writer';
import type { Reading } from './speech-settings';

type Language = Reading['language'];

/** Signs that many voices pass over: "10^9" would be heard as 109, "eGFR ≥30" as "eGFR 30" and "µg" as grams. */
const signs: readonly [sign: RegExp, words: Record<Language, string>][] = [
  [/[\s|]*\|[\s|]*/g, { 'en-US': ', ', 'fa-IR': ', ' }],
  [/(?<=\S)\^(?=\S)/g, { 'en-US': ' to the power of ', 'fa-IR': ' به توان ' }],
  [/≤|<=/g, { 'en-US': ' at most ', 'fa-IR': ' حداکثر ' }],
  [/≥|>=/g, { 'en-US': ' at least ', 'fa-IR': ' حداقل ' }],
  [/</g, { 'en-US': ' less than ', 'fa-IR': ' کمتر از ' }],
  [/(?<![-–−])>/g, { 'en-US': ' more than ', 'fa-IR': ' بیشتر از ' }],
  [/±/g, { 'en-US': ' plus or minus ', 'fa-IR': ' مثبت یا منفی ' }],
  [/×/g, { 'en-US': ' times ', 'fa-IR': ' ضربدر ' }],
  [/[µμ]g(?![a-z])/gi, { 'en-US': ' micrograms', 'fa-IR': ' میکروگرم' }],
  [/[µμ]mol(?![a-z])/gi, { 'en-US': ' micromoles', 'fa-IR': ' میکرومول' }],
  [/[µμ]L(?![a-z])/gi, { 'en-US': ' microlitres', 'fa-IR': ' میکرولیتر' }],
];
const to = { 'en-US': ' to ', 'fa-IR': ' تا ' } as const;

/** A text in the words by which a voice says what the page shows. */
export function spokenText(text: string, language: Language): string {
  const line = withRanges(onOneLine(text), to[language]);
  return foldSpaces(signs.reduce((spoken, [sign, words]) => spoken.replace(sign, words[language]), line));
}

/** "5–10 mg" is no "510 mg". */
function withRanges(text: string, to: string): string {
  let spoken = '';
  let done = 0;
  for (const [start, end] of findMeasures(text)) {
    spoken += text.slice(done, start) + text.slice(start, end).replace(/(?<=\p{Nd}) ?[–−-] ?(?=\p{Nd})/gu, to);
    done = end;
  }
  return spoken + text.slice(done);
}

/** As long as possible up to the end of a sentence, else up to a blank, but not one behind a number. */
const part = /\S.{0,180}(?:[.!?؟;](?=\s|$)|$)|\S.{0,180}(?<!\p{Nd})(?=\s)|\S+/gsu;

/** Some voices fall silent in the middle of a long text and do not say so; phones refuse it. */
export const partsToSpeak = (text: string): string[] => text.match(part) ?? [];
