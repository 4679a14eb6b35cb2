import { foldSpaces } from '../../core/text/fold-text';
import { readHtml } from '../../toolkit/html/read-html';
import { textLinesUnder } from '../../toolkit/html/text-nodes';
import { countPersianLetters, isEnglishProse } from '../markup/english-text';
import { addGraphicLinkLabels } from '../markup/media';
import { isFaithful } from './stand-in';

/** "wrong": it is none, or of another text. "unfinished": faithful, but parts of it are still English. */
export type CopyVerdict = 'whole' | 'unfinished' | 'wrong';

const linesUnder = (root: Element) =>
  textLinesUnder(root, 'script, style')
    .map((line) => foldSpaces(line.map(({ data }) => data).join(' ')))
    .filter(Boolean);

const longestStretchMs = 12;

/** Goes through a long chapter without holding up the page that is open. */
async function everyLine(lines: readonly string[], isRight: (line: string, place: number) => boolean): Promise<boolean> {
  let begin = performance.now();
  for (const [place, line] of lines.entries()) {
    if (!isRight(line, place)) return false;
    if (performance.now() - begin < longestStretchMs) continue;
    await new Promise((goOn) => setTimeout(goOn));
    begin = performance.now();
  }
  return true;
}

/** Judges a Persian article, outline or figure that somebody else made, line by line against its English. */
export async function judgeCopy(english: string, persian: string): Promise<CopyVerdict> {
  const source = readHtml(english).body;
  // Pictures that are links had their titles written out before they were translated.
  addGraphicLinkLabels(source);
  const copy = readHtml(persian).body;
  const [lines, persianLines] = [linesUnder(source), linesUnder(copy)];
  const isSameShape = lines.length === persianLines.length;
  const isRight = isSameShape
    ? await everyLine(lines, (line, place) => isFaithful(line, persianLines[place]))
    : isFaithful(lines.join('\n'), persianLines.join('\n'));
  if (!isRight) return 'wrong';
  // The cells of a table are too short to be sentences, a table is not.
  const tables = [...copy.querySelectorAll('table')].map((table) => linesUnder(table).join(' '));
  return [...persianLines, ...tables].some(isStillEnglish) ? 'unfinished' : 'whole';
}

const isStillEnglish = (text: string) => countPersianLetters(text) === 0 && isEnglishProse(text);
