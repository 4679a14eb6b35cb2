import type { Pieces } from '../../core/ui/in-pieces';
import { writeFormsAsText } from './form-fields';

/**
 * HTML read as a complete document of its own. It belongs to no page: nothing in it runs or loads.
 * What stands before any body content (style sheets, titles, base addresses) lands in its head. Forms are text in it.
 */
export function readHtml(html: string): Document {
  const read = new DOMParser().parseFromString(html, 'text/html');
  writeFormsAsText(read);
  return read;
}

const pieceLength = 10_000;

/** The same for a chapter that may be long: the browser's parser gets it piece by piece. */
export function* readLongHtml(html: string): Pieces<Document> {
  if (html.length <= pieceLength) return readHtml(html);
  const read = document.implementation.createHTMLDocument();
  yield* writeLongHtml(read, html);
  writeFormsAsText(read);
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
