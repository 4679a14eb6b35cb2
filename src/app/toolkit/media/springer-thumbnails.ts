/*
 * Gives the thumbnails of a shown outline their image ids, loads the images and writes them into
 * `src`. The `data-image-id` attribute is the state that the steps share: ids are written there,
 * collected from there for loading and matched there against the records, so they must be set
 * before anything is loaded.
 */
import { imageRecordToDataUrl, type BookImageRecord } from './image-data';
import type { FigureImageMap } from './springer-figures';

export interface FigureThumbnailOptions {
  figureImageMap?: FigureImageMap;
  /** The article's image ids in the order in which its content lists them. */
  orderedImageIds?: string[];
}

/** Fills the thumbnails of the figure cards in a shown outline. What the loader left out is asked for once more. */
export async function fillSpringerFigureThumbnails(
  root: Element,
  loadImages: (ids: string[]) => Promise<BookImageRecord[]>,
  { figureImageMap = {}, orderedImageIds = [] }: FigureThumbnailOptions = {},
): Promise<void> {
  assignFigureThumbnailIds(root, figureImageMap, orderedImageIds);
  let ids = figureThumbnailImageIds(root);
  // Reached when no thumbnail got an id by name or number. Three cards named Fig7 to Fig9 with
  // three ordered ids point past the end of the list, so the ids are then dealt out by the cards'
  // places.
  if (!ids.length && orderedImageIds.length) {
    thumbnails(root).forEach(({ image }, place) => setImageId(image, orderedImageIds[place]?.trim()));
    ids = figureThumbnailImageIds(root);
  }
  if (!ids.length) return;

  const records = await loadImages(ids);
  // What has arrived is shown before the second request. A record that came without a usable
  // picture counts as answered and is not asked for again.
  applyFigureThumbnailImages(root, records);
  const answered = new Set(records.map((record) => record.id));
  const missing = ids.filter((id) => !answered.has(id));
  if (missing.length) applyFigureThumbnailImages(root, await loadImages(missing));
}

function thumbnails(root: Element): { link: Element; image: Element | null }[] {
  return [...root.querySelectorAll('.springer-outline__figure-link')].map((link) => ({
    link,
    image: link.querySelector('img.springer-outline__figure-img'),
  }));
}

function assignFigureThumbnailIds(root: Element, figureImages: FigureImageMap, orderedIds: string[]): void {
  thumbnails(root).forEach(({ link, image }, place) => {
    if (link.localName !== 'a' || !image || imageIdOf(image)) return;
    const name = link.getAttribute('data-section-name')?.trim() ?? '';
    // "Fig3" gives 3 and so the ordered id at index 2. A name without a leading number falls back
    // on the card's place, and an exact name in the map goes before both.
    const number = parseInt(name.replace(/^fig/i, ''), 10);
    setImageId(image, figureImages[name] ?? orderedIds[Number.isNaN(number) ? place : number - 1]);
  });
}

function figureThumbnailImageIds(root: Element): string[] {
  // Thumbnails that share an image ask for it once; those without an id give an empty string,
  // which is filtered out.
  return [...new Set(thumbnails(root).map(({ image }) => imageIdOf(image)))].filter(Boolean);
}

function applyFigureThumbnailImages(root: Element, records: BookImageRecord[]): void {
  const urls = new Map<string, string>();
  for (const record of records) {
    const url = imageRecordToDataUrl(record);
    if (record.id && url) urls.set(record.id, url);
  }
  // Goes through the thumbnails rather than the records, so one record fills each thumbnail that
  // carries its id.
  for (const { image } of thumbnails(root)) {
    const url = urls.get(imageIdOf(image));
    if (!image || !url) continue;
    image.setAttribute('src', url);
    image.classList.add('springer-outline__figure-img--loaded');
  }
}

function imageIdOf(image: Element | null): string {
  return image?.getAttribute('data-image-id')?.trim() ?? '';
}

/** Keeps an id that the thumbnail has. */
function setImageId(image: Element | null, id: string | undefined): void {
  if (image && id && !imageIdOf(image)) image.setAttribute('data-image-id', id);
}
