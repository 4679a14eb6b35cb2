import { textOf } from '../../toolkit/html/element-text';

export interface PanelPicture {
  title: string;
  /** Empty for a picture that has yet to be asked for by its id. */
  src: string;
  graphicId: string;
}

const isPictureNumber = (text: string | null | undefined): text is string => /^\d+$/.test(text?.trim() ?? '');

/** What a tapped picture of a gallery shows. Some panels name their pictures by number only. */
export function pictureOfPanel(image: HTMLImageElement, galleryTitle: string): PanelPicture | null {
  const heading = textOf(image.closest('.content-graphic-item')?.querySelector('.ttl'));
  const title = image.alt.trim() || heading || galleryTitle || 'Image';
  const src = image.getAttribute('src')?.trim() ?? '';
  const named = image.dataset['imageId']?.trim() ?? '';
  if (src && !isPictureNumber(src)) return { title, src, graphicId: named || image.id };
  const graphicId = [named, src].find(isPictureNumber);
  return graphicId ? { title, src: '', graphicId } : null;
}
