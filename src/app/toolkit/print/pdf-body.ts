import type { Pieces } from '../../core/ui/in-pieces';
import { layOutForPaper } from '../chapter-layout/chapter-on-paper';
import { measuresWholeInPieces } from '../html/english-islands';
import { releasePageLayout } from '../html/page-layout';
import { readLongHtml } from '../html/read-html';
import { classifyContentLink, leadsOutside, type ContentLinkTarget } from '../links/classify-link';
import { decodePart } from '../links/percent-encoding';
import { isSpacer } from '../media/picture-words';
import { normalizeBookType } from './book-type';
import { DocumentPlaces } from './document-places';
import { fitColumns } from './fit-columns';
import { repeatColumnNames } from './repeated-head';

const searchMarks = 'mark.article-search-mark, mark.content-search-mark';
const styleSheetNames = ['stylesheet', 'Stylesheet'];

/** Frees an article from what makes sense on screen only, before it is exported. */
export function* preparePdfBodyHtml(
  html: string,
  options: { bookType?: string } = {},
): Pieces<{ bodyHtml: string; bookType: string }> {
  const page = yield* readLongHtml(html);
  const bookType = normalizeBookType(options.bookType);
  page.querySelectorAll(searchMarks).forEach((mark) => mark.replaceWith(...mark.childNodes));
  page.querySelectorAll('img').forEach((image) => image.removeAttribute('onclick'));
  page.querySelectorAll('link').forEach((link) => styleSheetNames.includes(link.rel) && link.remove());
  layOutForPaper(page.body);
  releasePageLayout(page);
  for (const table of page.querySelectorAll('table')) {
    fitColumns(table);
    repeatColumnNames(table);
  }
  page.querySelectorAll('p table').forEach(takeOutOfParagraph);
  yield* measuresWholeInPieces(page.body);
  const places = new DocumentPlaces(page.body, 'pdf-place');
  for (const anchor of page.querySelectorAll('a')) {
    leadIntoDocument(anchor, places);
    yield;
  }
  if (bookType === 'uptodate2') moveImagesToGallery(page);
  return { bodyHtml: page.body.innerHTML, bookType };
}

/** Read as a document of its own, a table ends its paragraph, and the words behind it would stand in none. */
function takeOutOfParagraph(table: Element): void {
  const paragraph = table.closest('p');
  if (!paragraph) return;
  const after = table.ownerDocument.createRange();
  after.setStartAfter(table);
  after.setEnd(paragraph, paragraph.childNodes.length);
  const rest = paragraph.cloneNode() as Element;
  rest.removeAttribute('id');
  rest.append(after.extractContents());
  paragraph.after(table);
  if (rest.textContent.trim() || rest.querySelector('img, table')) table.after(rest);
}

/**
 * The app answers a click on most links; on paper nobody does. Those that mean a place in this article get its address,
 * those that lead to no complete address lose theirs, else they would open a page that does not exist.
 */
function leadIntoDocument(anchor: Element, places: DocumentPlaces): void {
  if (leadsOutside((anchor.getAttribute('href') ?? '').trim())) return;
  const id = placeOf(classifyContentLink(anchor), anchor.ownerDocument, places);
  if (id) anchor.setAttribute('href', `#${id}`);
  else anchor.removeAttribute('href');
}

function placeOf(target: ContentLinkTarget, page: Document, places: DocumentPlaces): string | undefined {
  const { abstractNumbers, abstractFromReferenceList, lexiRefIds, sectionName, fragmentId, contentId } = target;
  const reference = abstractNumbers ? `reference-${abstractNumbers[0]}` : lexiRefIds?.[0];
  if (reference) return !abstractFromReferenceList && page.getElementById(reference) ? reference : undefined;
  const name = sectionName ?? fragmentId;
  return name && !contentId && isNamed(name, page) ? places.idOf(name) : undefined;
}

/** Told at once: a chapter without its references can have hundreds of links to places that it does not hold. */
function isNamed(name: string, page: Document): boolean {
  const ids = [name, decodePart(name), `${name}-section`, `${name}-content`, `jumplink-${name}`];
  return ids.some((id) => page.getElementById(id)) || page.getElementsByName(name).length > 0;
}

/** Pictures would tear this reference's dense text apart, so they follow it, and numbered links take their places. */
function moveImagesToGallery(page: Document): void {
  const images = [...page.querySelectorAll('img')].filter((image) => !isSpacer(image));
  if (!images.length) return;
  const gallery = page.createElement('section');
  gallery.className = 'pdf-u2-image-gallery';
  gallery.id = 'pdf-u2-images';
  const heading = page.createElement('h2');
  heading.textContent = 'Images';
  gallery.append(heading, ...images.map((image, index) => galleryEntry(image, index + 1)));
  page.body.append(gallery);
}

function galleryEntry(image: HTMLImageElement, number: number): HTMLElement {
  const page = image.ownerDocument;
  const id = `pdf-u2-image-${number}`;
  const caption = (image.getAttribute('alt') || image.getAttribute('title') || '').trim() || `Image ${number}`;

  const link = page.createElement('a');
  link.className = 'pdf-u2-image-link';
  link.href = `#${id}`;
  link.textContent = `[View Image ${number}]`;

  const entry = page.createElement('figure');
  entry.className = 'pdf-u2-image-item';
  entry.id = id;
  const anchor = page.createElement('a');
  anchor.className = 'pdf-u2-image-anchor';
  anchor.id = id;
  anchor.setAttribute('name', id);
  const picture = page.createElement('img');
  picture.setAttribute('src', image.getAttribute('src') ?? '');
  picture.alt = caption;
  for (const name of ['width', 'height']) {
    const value = image.getAttribute(name);
    if (value !== null) picture.setAttribute(name, value);
  }
  const captionLine = page.createElement('figcaption');
  captionLine.textContent = caption;
  entry.append(anchor, picture, captionLine);
  image.replaceWith(link);
  return entry;
}
