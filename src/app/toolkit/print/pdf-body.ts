import { readHtml } from '../html/read-html';
import { classifyContentLink } from '../links/classify-link';
import { normalizeBookType } from './book-type';

const searchMarks = 'mark.article-search-mark, mark.content-search-mark';
const styleSheetNames = ['stylesheet', 'Stylesheet'];

/** Frees an article from what makes sense on screen only, before it is exported. */
export function preparePdfBodyHtml(html: string, options: { bookType?: string } = {}): { bodyHtml: string; bookType: string } {
  const page = readHtml(html);
  const bookType = normalizeBookType(options.bookType);
  page.querySelectorAll(searchMarks).forEach((mark) => mark.replaceWith(...mark.childNodes));
  page.querySelectorAll('img').forEach((image) => image.removeAttribute('onclick'));
  page.querySelectorAll('link').forEach((link) => styleSheetNames.includes(link.rel) && link.remove());
  page.querySelectorAll('a').forEach((anchor) => leadIntoDocument(anchor, page));
  if (bookType === 'uptodate2') moveImagesToGallery(page);
  return { bodyHtml: page.body.innerHTML, bookType };
}

/**
 * Many links stand on "#" because the app answers their click. On paper nobody does: those that mean a place in this
 * article get its address, the others lose theirs, else each of them would lead back to the first page.
 */
function leadIntoDocument(anchor: HTMLAnchorElement, page: Document): void {
  const href = (anchor.getAttribute('href') ?? '').trim();
  if (href && href !== '#' && !/^javascript:/i.test(href)) return;
  const { fragmentId, sectionName, contentId } = classifyContentLink(anchor);
  const place = contentId ? undefined : (fragmentId ?? sectionName);
  if (place && (page.getElementById(place) || page.getElementsByName(place).length)) anchor.setAttribute('href', `#${place}`);
  else anchor.removeAttribute('href');
}

/** Pictures would tear this reference's dense text apart, so they follow it, and numbered links take their places. */
function moveImagesToGallery(page: Document): void {
  const images = [...page.querySelectorAll('img')];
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
