import { foldSpaces } from '../../core/text/fold-text';
import { inPieces, type Pieces } from '../../core/ui/in-pieces';
import { readLongHtml } from '../../toolkit/html/read-html';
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

/** Judges a Persian article, outline or figure that somebody else made, line by line against its English. */
export function judgeCopy(english: string, persian: string): Promise<CopyVerdict> {
  return inPieces(judge(english, persian));
}

function* judge(english: string, persian: string): Pieces<CopyVerdict> {
  const { body: source } = yield* readLongHtml(english);
  // Pictures that are links had their titles written out before they were translated.
  addGraphicLinkLabels(source);
  const { body: copy } = yield* readLongHtml(persian);
  const lines = linesUnder(source);
  yield;
  const persianLines = linesUnder(copy);
  yield;
  if (lines.length !== persianLines.length) {
    if (!isFaithful(lines.join('\n'), persianLines.join('\n'))) return 'wrong';
  } else {
    for (const [place, line] of lines.entries()) {
      if (!isFaithful(line, persianLines[place])) return 'wrong';
      yield;
    }
  }
  // The cells of a table are too short to be sentences, a table is not.
  const tables = [...copy.querySelectorAll('table')].map((table) => linesUnder(table).join(' '));
  for (const text of [...persianLines, ...tables]) {
    if (isStillEnglish(text)) return 'unfinished';
    yield;
  }
  return 'whole';
}

const isStillEnglish = (text: string) => countPersianLetters(text) === 0 && isEnglishProse(text);
