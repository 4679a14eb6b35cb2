import { textOf } from '../../toolkit/html/element-text';
import { wordsOfPicture } from '../../toolkit/html/plain-text-writer';

/*
 * What a picture of an article is: an icon in a line of text, or a figure that opens in the viewer.
 */

/** Ids by which books keep their pictures; nothing else is ever asked for. */
export const isImageId = (id: string) => /^[\w.-]+$/.test(id);

export function resolveImageElementId(image: HTMLImageElement): string {
  const { id, name, dataset } = image;
  const addresses = [image.getAttribute('src'), dataset['original']];
  return id.trim() || name.trim() || addresses.map((address) => fileNameOf(address?.trim() ?? '')).find(Boolean) || '';
}

/** The last part of a relative address; other addresses name no picture of the book. */
export function fileNameOf(source: string): string {
  if (/^(data|blob|https?):/i.test(source)) return '';
  return source.split(/[?#]/, 1)[0].split('/').at(-1)!.trim();
}

/** Pictures without a name take, in the article's order, the ids that no other picture has. */
export function assignMissingImageIds(images: readonly HTMLImageElement[], orderedIds: readonly string[]): void {
  const used = new Set(images.map(resolveImageElementId));
  const free = orderedIds.filter((id) => !used.has(id));
  for (const image of images) {
    if (resolveImageElementId(image)) continue;
    const id = free.shift();
    if (id) image.id = id;
  }
}

export function isInlineCalloutIcon(image: HTMLImageElement): boolean {
  if (image.matches('[data-inline-icon], .inline-callout-icon, .inline-graphic') || wordsOfPicture(image.alt, '')) return true;
  const source = image.dataset['original'] || image.getAttribute('src') || '';
  const paragraph = image.closest('p, .para');
  return (
    /\/m_unf\.png/i.test(source) ||
    (!!paragraph && /rightward arrow|arrow symbol/i.test(image.alt)) ||
    (!!image.closest('p.chapter-para') && /graphic-\d+\.gif/i.test(source)) ||
    !!image
      .closest('span.inlineFigureImageContainer')
      ?.parentElement?.matches('p:not(.inlineFigureImage), .para:not(.inlineFigureImage)')
  );
}

const figureBoxes = '.figureSection, .inlineFigure, .inlineFigureImage, .inlineFigureImageContainer';

/** `isOfBook`: the picture came from the book, or the article lists it. */
export function shouldEnableFigureZoom(image: HTMLImageElement, isOfBook: boolean): boolean {
  const source = image.getAttribute('src')?.trim() ?? '';
  if (!source || isInlineCalloutIcon(image)) return false;
  return (
    isOfBook || image.matches('.contentFigures') || !!image.closest(figureBoxes) || /^(data:image|blob:|https?:)/i.test(source)
  );
}

const figureContainer = '.FG, .figure-section, .figureSection, .inlineFigure, .FIGURE, .lww-figure-block, figure';
const figureLabel = '.figureLabel, .FIGURE-COL2, .figure-caption, .caption, .figcaption, .tableLabel, figcaption';

export function resolveFigureCaption(image: HTMLImageElement): string {
  const container = image.closest(figureContainer) ?? image.closest('table') ?? image.parentElement;
  return (
    pickShortFigureLabel(textOf(container?.querySelector(figureLabel))) ||
    pickShortFigureLabel(image.alt) ||
    pickShortFigureLabel(image.title)
  );
}

const description =
  /^(a\s+)?(flowchart|figure|diagram|chart|table|illustration|image)\s+(shows|depicts|illustrates|describes|presents)/i;

/** Descriptions for those who cannot see the picture are too long to stand under it. */
export function pickShortFigureLabel(text: string): string {
  const label = text.replace(/\s+/g, ' ').trim();
  return label.length > 180 || description.test(label) ? '' : label.slice(0, 120);
}
