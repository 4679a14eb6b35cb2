/*
 * Pairs the figures of an article with their images and rebuilds the figures tab of its outline as
 * a list of link cards. The pairs come from the parsed markup, or from a search of the raw text
 * when the markup yields none. Cards carry their image only as an id in `data-image-id`, without a
 * `src`, so the pictures have to be filled in afterwards. An outline without a figures tab comes
 * back as it was, and a list that is already built keeps its cards and gains only the image ids it
 * lacks.
 */
import { textOf } from '../html/element-text';
import { readHtml } from '../html/read-html';
import { decodePart } from '../links/percent-encoding';

/** Image ids by the ids of the figures that they belong to ("Fig" and a number). */
export type FigureImageMap = Record<string, string>;

/** How far behind a figure's anchor its image may stand in the text. */
const searchLength = 12_000;

/** Which image belongs to which figure of an article, prepared or not. */
export function mapSpringerFigureImages(html: string): FigureImageMap {
  if (!html.trim()) return {};
  const byMarkup = mapByMarkup(readHtml(html));
  // A single pair found in the markup is enough to skip the text search; results of the two are
  // not mixed.
  return Object.keys(byMarkup).length ? byMarkup : mapByText(html);
}

function mapByMarkup(document: Document): FigureImageMap {
  const map: FigureImageMap = {};
  for (const anchor of document.querySelectorAll('[id^="Fig"]')) {
    const id = anchor.id.trim();
    // The selector also matches ids such as "Fig1-title", which are dropped here. The first anchor
    // with an image wins; one without an image leaves a later anchor of the same id its chance.
    if (!/^Fig\d+$/i.test(id) || map[id]) continue;
    // `closest` stops at the nearest match, so the wider article section is taken only when no
    // figure element stands between it and the anchor.
    const section = anchor.closest('.c-article-section__figure, figure, .c-article-section') ?? anchor.parentElement;
    const imageId = section?.querySelector('img[id]')?.id.trim();
    if (imageId) map[id] = imageId;
  }
  return map;
}

function mapByText(html: string): FigureImageMap {
  const map: FigureImageMap = {};
  // The blank before `id` keeps attributes such as `data-id` from matching.
  for (const anchor of html.matchAll(/\sid="(Fig\d+)"/gi)) {
    if (map[anchor[1]]) continue;
    // The window starts at the anchor, so an image before it is not found. With id="Fig2" followed
    // by an img whose id is "i7", the map gets Fig2: i7.
    const near = html.slice(anchor.index, anchor.index + searchLength);
    const imageId = /<img\b[^>]*?\sid="([^"]+)"/i.exec(near)?.[1];
    if (imageId) map[anchor[1]] = imageId;
  }
  return map;
}

/** The outline with its figures tab rebuilt as cards; the thumbnails are filled once the outline is shown. */
export function buildSpringerFiguresList(outlineHtml: string, figureImages: FigureImageMap = {}): string {
  const document = readHtml(outlineHtml);
  const tab = document.querySelector('[data-outline-tab="figures"]');
  if (!tab) return outlineHtml;
  if (!tab.querySelector('.springer-outline__figures-list')) {
    const items = [...tab.querySelectorAll('.c-reading-companion__figure-item')];
    const list = element(document, 'ul', 'springer-outline__figures-list');
    // An item without an anchor id gives null, which turns into an empty list and so drops out.
    list.append(...items.flatMap((item) => figureCard(item, figureImages) ?? []));
    tab.replaceChildren(list);
  }
  // Runs for new and existing cards alike, so a later call with a fuller map can still fill an
  // empty image id. An id that is set stays.
  for (const link of tab.querySelectorAll('.springer-outline__figure-link')) {
    const thumbnail = link.querySelector('.springer-outline__figure-img');
    const imageId = figureImages[link.getAttribute('data-section-name') ?? ''];
    if (imageId && thumbnail && !thumbnail.getAttribute('data-image-id')) thumbnail.setAttribute('data-image-id', imageId);
  }
  return document.body.innerHTML;
}

function figureCard(item: Element, figureImages: FigureImageMap): Element | null {
  const anchorId = figureCardAnchorId(item);
  if (!anchorId) return null;
  // Strings are appended as text nodes, so a figure title is not read as markup.
  const make = (name: string, part: string, ...content: (Node | string)[]) => {
    const made = element(item.ownerDocument, name, `springer-outline__${part}`);
    made.append(...content);
    return made;
  };
  const image = make('img', 'figure-img');
  image.setAttribute('alt', '');
  image.setAttribute('loading', 'lazy');
  image.setAttribute('data-image-id', figureImages[anchorId] ?? '');
  const label = textOf(item.querySelector('.c-reading-companion__figure-title')) || 'Figure';
  const link = make(
    'a',
    'figure-link',
    make('span', 'figure-thumb', image),
    make('span', 'figure-meta', make('span', 'figure-label', label), make('span', 'figure-action', 'View in article')),
  );
  link.className = 'outline-link springer-outline__figure-link';
  link.setAttribute('href', '#');
  link.setAttribute('data-section-name', anchorId);
  return make('li', 'figure-card', link);
}

/**
 * A section name comes first, then the link's fragment, then an id such as "rc-Fig3", which gives
 * "Fig3". A bare "#" names no place and falls through to the last of these.
 */
function figureCardAnchorId(item: Element): string | null {
  const link = item.querySelector('a[data-section-name], .c-reading-companion__figure-links a[href^="#"]');
  const named = link?.getAttribute('data-section-name')?.trim();
  if (named) return named;
  const href = link?.getAttribute('href') ?? '';
  if (/^#./s.test(href)) return decodePart(href.slice(1));
  return item.querySelector('[id^="rc-Fig"]')?.id.slice('rc-'.length) ?? null;
}

function element(document: Document, name: string, className: string): Element {
  const made = document.createElement(name);
  made.className = className;
  return made;
}
