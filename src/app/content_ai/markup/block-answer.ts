import { foldSpaces } from '../../core/text/fold-text';
import { holdsNumbers, isFaithful } from '../faithful/stand-in';
import { countPersianLetters, holdsEnglishWords, isEnglishProse } from './english-text';
import { markedTexts, plainText, stretchesOf, textMarkers, type Stretch } from './markers';
import type { TranslationBlock } from './translation-plan';

/** The translated texts of a block by their numbers, in the order in which the translator put them. */
export type BlockTexts = ReadonlyMap<number, string>;

/** What a translator made of a block with several lines. */
export interface AnsweredLines {
  texts: BlockTexts;
  /** The numbers of the texts that need another answer; they are in English. */
  refused: ReadonlySet<number>;
}

/** More lines than this share say something else where the texts of a table moved to other cells. */
const mostRefused = 0.1;
const alwaysForgiven = 1;

/** The answer for a block, if every line of it is of use. */
export function translatedTexts(block: TranslationBlock, reply: string): BlockTexts | null {
  const answer = answeredLines(block, reply);
  return answer && !answer.refused.size ? answer.texts : null;
}

/**
 * Reads the answer for a block; null when words, or the amounts among them, are missing from more than single lines. What
 * the translator made of the markup between its texts does not matter: only words ever go back into an article.
 */
export function answeredLines(block: TranslationBlock, reply: string): AnsweredLines | null {
  const sources = markedTexts(block.sourceText);
  const lines = linesOf(block);
  const whole = stretchesOf(reply);
  const isCutInText = isCutOff(sources, reply, whole);
  if (isCutInText && lines.length < 2) return null;
  const isCut = isCutInText || (lines.length > 1 && !endsLike(block.sourceText, reply));
  const stretches = isCutInText ? whole.slice(0, -1) : whole;
  const answers = answeredTexts(sources, reply, stretches);
  const order = [...new Set(stretches.map(({ number }) => number!))].filter((number) => sources.has(number));
  const texts = new Map<number, string>();
  const unanswered = new Set<number>();
  let before = 0;
  for (const [number, source] of sources) {
    const answer = answers.get(number)?.trim();
    // Texts that are missing from the middle may have moved to others.
    if (answer && unanswered.size) return null;
    if (!answer) {
      if (holdsEnglishWords(source)) {
        if (!isCut) return null;
        unanswered.add(number);
      }
      // Codes and numbers stay as they are.
      answers.set(number, source);
    }
    if (!order.includes(number)) order.splice(before, 0, number);
    before = order.indexOf(number) + 1;
  }
  for (const number of order) texts.set(number, withoutNewTags(sources.get(number)!, answers.get(number)!));
  const answered = lines.filter((line) => !line.some(({ number }) => unanswered.has(number!)));
  const wrong = answered.filter((line) => !isLineKept(line, sources, texts));
  const most = lines.length < 2 ? 0 : Math.max(alwaysForgiven, mostRefused * answered.length);
  if (wrong.length > most || wrong.length === answered.length) return null;
  const refused = new Set<number>();
  for (const { number } of lines.filter((line) => wrong.includes(line) || !answered.includes(line)).flat()) {
    refused.add(number!);
    texts.set(number!, sources.get(number!)!);
  }
  return { texts, refused };
}

/** Whether a reply has the last tag of what was sent. */
function endsLike(source: string, reply: string): boolean {
  const tag = /<\/[a-z][a-z0-9]*>\s*$/i.exec(source)?.[0].trim() ?? '';
  return reply.trimEnd().toLowerCase().endsWith(tag.toLowerCase());
}

const endOfSentence = /[.!?؟…]["'”»)\]]*\s*$/;

/**
 * Whether the answer stops before its end: what is missing may be the warning. A text that was begun and has no trace of
 * its end marker came whole only if it ends a sentence, as its source does.
 */
function isCutOff(sources: ReadonlyMap<number, string>, reply: string, stretches: readonly Stretch[]): boolean {
  const last = stretches.at(-1);
  if (!last || !reply.endsWith(last.raw)) return false;
  const answer = plainText(last.raw);
  const isEnded = endOfSentence.test(answer);
  if (last.number !== undefined) return sources.has(last.number) && !(isEnded && endOfSentence.test(sources.get(last.number)!));
  // Some answers to a single text have no markers at all.
  if (stretches.length > 1 || sources.size > 1) return false;
  const [source] = sources.values();
  return !isEnded && (endOfSentence.test(source) || (/[،,؛;:]\s*$/.test(answer) && !/[,;:]\s*$/.test(source)));
}

function answeredTexts(sources: ReadonlyMap<number, string>, reply: string, stretches: readonly Stretch[]): Map<number, string> {
  const answers = new Map<number, string>();
  const isEcho = (number: number, text: string) => foldSpaces(text) === foldSpaces(sources.get(number) ?? '');
  for (const { number, raw } of stretches) {
    if (number === undefined) continue;
    const text = plainText(raw);
    const before = answers.get(number);
    if (before === undefined || isEcho(number, before)) answers.set(number, text);
    // A text that the translator tore in two.
    else if (!isEcho(number, text)) answers.set(number, `${before} ${text}`);
  }
  if (sources.size === 1 && answers.size < 2) {
    const [[number, source]] = sources;
    return new Map([[number, [...answers.values()][0] ?? unmarkedText(source, reply)]]);
  }
  const isLost = (number: number) => sources.has(number) && !answers.get(number)?.trim();
  stretches.forEach(({ number, raw }, place) => {
    const words = number === undefined && foldSpaces(withoutTags(plainText(raw)));
    if (!words) return;
    // A text without its markers: it stands between its neighbours, or as it was.
    const between = (stretches[place - 1]?.number ?? NaN) + 1;
    if (isLost(between) && stretches[place + 1]?.number === between + 1) answers.set(between, words);
    else for (const one of sources.keys()) if (isLost(one) && isEcho(one, words)) answers.set(one, words);
  });
  return answers;
}

/** An answer without any markers is the one text; with more lines than that it holds an explanation, too. */
function unmarkedText(source: string, reply: string): string {
  const text = plainText(reply).trim();
  return text.split('\n').length > source.trim().split('\n').length ? '' : text;
}

/** An amount may move within its line, but not out of it, and a number that stands alone in bold or in a cell stays there. */
function isLineKept(line: Stretch[], sources: BlockTexts, texts: BlockTexts): boolean {
  const numbers = line.map(({ number }) => number!);
  const join = (from: BlockTexts) => numbers.map((number) => from.get(number)).join(' ');
  const isInPlace = (number: number) => {
    const source = sources.get(number)!;
    return /\p{L}/u.test(source) || holdsNumbers(source, texts.get(number)!);
  };
  return isFaithful(join(sources), join(texts)) && numbers.every(isInPlace);
}

const tags = /<(script|style)\b[^]*?<\/\1\s*>|<\/?[a-z][a-z0-9]*(?:\s[^<>]*)?\/?>/gi;
const withoutTags = (text: string) => text.replace(tags, '');

/** Where the source has no "<", whatever looks like a tag is the translator's and no word of the text. */
function withoutNewTags(source: string, answer: string): string {
  return source.includes('<') ? answer : withoutTags(answer);
}

const newLine =
  /<\/?(?:article|aside|blockquote|br|caption|d[dlt]|div|fig(?:caption|ure)|h[1-6r]|header|footer|li|ol|p|pre|section|t(?:able|body|d|foot|h|head|r)|ul)\b/i;

const newBlock = new RegExp(newLine.source.replace('|br', ''), 'i');

/** The texts of a block line by line: its paragraphs, cells or list entries. */
function linesOf(block: TranslationBlock, isEnd: (markup: string, before: string) => boolean = () => true): Stretch[][] {
  const lines: Stretch[][] = [[]];
  for (const stretch of stretchesOf(block.sourceText)) {
    const line = lines.at(-1)!;
    if (stretch.number !== undefined) line.push(stretch);
    else if (newLine.test(stretch.raw) && isEnd(stretch.raw, line.at(-1)?.raw ?? '')) lines.push([]);
  }
  return lines.filter((line) => line.length);
}

const partOf = (texts: Stretch[], id: number): TranslationBlock => ({
  id,
  sourceText: texts.map(({ number, raw }) => textMarkers(number!, raw)).join(''),
});

/**
 * The texts of a block with the answers to some of its parts. A sentence that runs over several lines is English again
 * where one of them has no answer; null when nothing else is left.
 */
export function withAnswers(
  block: TranslationBlock,
  texts: BlockTexts,
  answers: BlockTexts,
  missing: ReadonlySet<number>,
): BlockTexts | null {
  const merged = new Map(texts);
  const put = (number: number, text: string) => {
    // The words of a line follow each other as they were answered.
    merged.delete(number);
    merged.set(number, text);
  };
  for (const [number, text] of answers) put(number, text);
  const sources = markedTexts(block.sourceText);
  const sentences = linesOf(block, (markup, before) => newBlock.test(markup) || endOfSentence.test(before));
  const lost = sentences.filter((sentence) => sentence.some(({ number }) => missing.has(number!)));
  for (const { number } of lost.flat()) put(number!, sources.get(number!)!);
  return lost.length < sentences.length ? merged : null;
}

export const hasLines = (block: TranslationBlock) => linesOf(block).length > 1;

/** The lines of a block, or the single texts of a line: parts that are surer to come back whole. */
export function partsOf(block: TranslationBlock): TranslationBlock[] {
  const lines = linesOf(block);
  return (lines.length > 1 ? lines : (lines[0] ?? []).map((text) => [text])).map(partOf);
}

/** The lines that came back in English although they are more than names, codes and sources. */
export function linesInEnglish(block: TranslationBlock, texts: BlockTexts, isMeant = isEnglishProse): TranslationBlock[] {
  const join = (line: Stretch[], wordOf: (text: Stretch) => string) => line.map(wordOf).join(' ');
  return linesOf(block)
    .filter((line) => !countPersianLetters(join(line, ({ number }) => texts.get(number!)!)))
    .filter((line) => isMeant(join(line, ({ raw }) => plainText(raw))))
    .map(partOf);
}
