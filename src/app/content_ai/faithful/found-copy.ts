import { foldSpaces } from '../../core/text/fold-text';
import { inPieces, type Pieces } from '../../core/ui/in-pieces';
import { readLongHtml } from '../../toolkit/html/read-html';
import { textLinesUnder } from '../../toolkit/html/text-nodes';
import { countPersianLetters, isEnglishProse } from '../markup/english-text';
import { addGraphicLinkLabels } from '../markup/media';
import { isFaithful } from './stand-in';

/** "wrong": it is none, or of another text. "unfinished": faithful, but parts of it are still English. */
export type CopyVerdict = 'whole' | 'unfinished' | 'wrong';

export interface JudgedCopy {
  verdict: CopyVerdict;
  /** The copy, in English again where it said something else. */
  html: string;
}

/** More lines than this share say something else in the translation of another edition. */
const mostRefused = 0.1;
const alwaysForgiven = 1;

const linesUnder = (root: Element) => textLinesUnder(root, 'script, style').filter((line) => textOf(line));
const textOf = (line: readonly Text[]) => foldSpaces(line.map(({ data }) => data).join(' '));

/** Judges a Persian article, outline or figure that somebody else made, line by line against its English. */
export function judgeCopy(english: string, persian: string): Promise<JudgedCopy> {
  return inPieces(judge(english, persian));
}

function* judge(english: string, persian: string): Pieces<JudgedCopy> {
  const wrong: JudgedCopy = { verdict: 'wrong', html: persian };
  const { body: source } = yield* readLongHtml(english);
  // Pictures that are links had their titles written out before they were translated.
  addGraphicLinkLabels(source);
  const { body: copy } = yield* readLongHtml(persian);
  const lines = linesUnder(source);
  yield;
  const persianLines = linesUnder(copy);
  yield;
  const refused: number[] = [];
  if (lines.length !== persianLines.length) {
    if (!isFaithful(lines.map(textOf).join('\n'), persianLines.map(textOf).join('\n'))) return wrong;
  } else {
    const mostHere = Math.max(alwaysForgiven, mostRefused * lines.length);
    for (const [place, line] of lines.entries()) {
      if (!isFaithful(textOf(line), textOf(persianLines[place]))) refused.push(place);
      if (refused.length > mostHere) return wrong;
      yield;
    }
  }
  for (const place of refused) putInEnglish(persianLines[place], lines[place]);
  if (refused.length) return { verdict: 'unfinished', html: copy.innerHTML };
  // The cells of a table are too short to be sentences, a table is not.
  const tables = [...copy.querySelectorAll('table')].map((table) => linesUnder(table).map(textOf).join(' '));
  for (const text of [...persianLines.map(textOf), ...tables]) {
    if (isStillEnglish(text)) return { verdict: 'unfinished', html: persian };
    yield;
  }
  return { verdict: 'whole', html: persian };
}

/** Text by text where both lines have as many, so that links and emphasis keep their words. */
function putInEnglish(line: readonly Text[], english: readonly Text[]): void {
  const isAlike = line.length === english.length;
  line.forEach((text, place) => (text.data = isAlike ? english[place].data : place ? '' : textOf(english)));
}

const isStillEnglish = (text: string) => countPersianLetters(text) === 0 && isEnglishProse(text);
