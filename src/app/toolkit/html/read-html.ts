import type { Pieces } from '../../core/ui/in-pieces';
import { hideTransparent, transparentText } from './colour-styles';
import { keepDrawingSheets } from './drawing-styles';
import { drawnFormula, keepFormulasOnce } from './drawn-formulas';
import { writeFormsAsText } from './form-fields';
import { layoutMarkup, writeGaps } from './layout-gaps';
import { raisedByStyle, writeRaised } from './raised-by-style';
import { sheetMarkup, withSheetStyles } from './sheet-styles';
import { symbolMarkup, writeSymbols } from './symbol-fonts';

/** What only the fonts, styles and scripts of the publisher's page make of its letters. */
const ownSigns: readonly [markup: RegExp, write: (page: Document) => void][] = [
  [drawnFormula, keepFormulasOnce],
  [symbolMarkup, writeSymbols],
  [raisedByStyle, writeRaised],
  [sheetMarkup, keepDrawingSheets],
  [transparentText, hideTransparent],
];

export const hasOwnSigns = (html: string) => ownSigns.some(([markup]) => markup.test(html)) || layoutMarkup.test(html);

function writeAsText(page: Document, html: string, hasOwnSheet = false): void {
  writeFormsAsText(page);
  if (!hasOwnSheet && sheetMarkup.test(html)) withSheetStyles(page, () => writeSigns(page, page.body.innerHTML));
  else writeSigns(page, html);
}

function writeSigns(page: Document, html: string): void {
  for (const [markup, write] of ownSigns) if (markup.test(html)) write(page);
  writeGaps(page);
}

/**
 * HTML read as a complete document of its own. It belongs to no page: nothing in it runs or loads.
 * What stands before any body content (style sheets, titles, base addresses) lands in its head. Forms are text in it.
 * `hasOwnSheet`: it will be shown with its sheets.
 */
export function readHtml(html: string, hasOwnSheet = false): Document {
  const read = new DOMParser().parseFromString(html, 'text/html');
  writeAsText(read, html, hasOwnSheet);
  return read;
}

const pieceLength = 10_000;

/** The same for a chapter that may be long: the browser's parser gets it piece by piece. */
export function* readLongHtml(html: string): Pieces<Document> {
  if (html.length <= pieceLength) return readHtml(html);
  const read = document.implementation.createHTMLDocument();
  yield* writeLongHtml(read, html);
  writeAsText(read, html);
  return read;
}

/** Replaces what the document holds. */
export function* writeLongHtml(page: Document, html: string): Pieces<void> {
  page.open();
  for (let start = 0, end = 0; start < html.length; start = end) {
    // Between tags, so that no sign is cut apart.
    end = html.indexOf('<', start + pieceLength);
    if (end < 0) end = html.length;
    page.write(html.slice(start, end));
    yield;
  }
  page.close();
}
