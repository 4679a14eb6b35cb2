const galleryItem = '.content-graphic-item, .zelvane-graphic-item';
const panelHtml = '.content-graphic-html, .zelvane-graphic-html';

export function htmlHasTable(html?: string | null): boolean {
  return /<table[\s>]/i.test(html ?? '');
}

/** What to copy or save for one item of an open gallery: its whole panel, so that title, legend and notes come along. */
export function findGalleryTable(gallery: Element | null | undefined, itemIndex: number): HTMLElement | null {
  const item = gallery?.querySelectorAll(galleryItem)[itemIndex];
  const panel = item?.querySelector<HTMLElement>(panelHtml);
  return panel?.querySelector('table') ? panel : (item?.querySelector('table') ?? null);
}
