import { readHtml } from '../../toolkit/html/read-html';
import { markedTexts, mediaMarker, textMarkers } from './markers';
import { addGraphicLinkLabels, mediaSelector } from './media';

/** A stretch of an article that is translated as a whole. */
export interface TranslationBlock {
  /** Also the value of `data-translate-block` on its element. */
  id: number;
  /** The element's content as HTML, its texts and pictures between markers. */
  sourceText: string;
}

export interface TranslationPlan {
  /** In document order, numbered from 0. */
  blocks: TranslationBlock[];
  /** The article's HTML with a number on the element of each block. */
  markedHtml: string;
}

export const blockAttribute = 'data-translate-block';

const blockSelectors = [
  'p, h1, h2, h3, h4, h5, h6, blockquote, figcaption, dt, dd, li',
  'a.outline-link, a.content-link, a.graphic, a.springer-outline__figure-link',
  'a[data-section-name], a[data-fragment-id], a[data-graphic-ids]',
  '.para, .figureCaption, .graphic_lgnd, .graphic_footnotes, #graphicVersion, .ttl',
  '.springer-outline__figure-label, .springer-outline__figure-action, .headingAnchor',
  '.c-article-section__title, .c-article__sub-heading, .emphasis',
  '.c-article-section__content > p, .c-article-body-section__content > p',
].join();

const neverTranslated = 'script, style, noscript, nav';
const citations = 'sup, sub, .reference, #reference, #references';
/** These hold words although they stand inside a figure. */
const captions = '.figureCaption, .figureSection, .graphic_footnotes, .graphic_lgnd, #graphicVersion, table, td, th';
const ownBlocksInListItems =
  'a.outline-link, a.content-link, a[data-section-name], a[data-fragment-id], p, ul, ol, table';

/** Blocks inside other blocks are left to the outer one, but for these pairs: inner, outer. */
const mayStandInside: [inner: string, outer: string][] = [
  ['a, p', 'li'],
  ['.para', '.figureCaption'],
  [
    '.springer-outline__figure-label, .springer-outline__figure-action',
    'a.springer-outline__figure-link, a.outline-link, a.graphic',
  ],
  ['.emphasis:not(.h1, .h2, .h3, .h4)', '.headingAnchor:not(.graphic_footnotes, .graphic_lgnd, #graphicVersion)'],
  ['.emphasis:not(.h1, .h2, .h3, .h4, p, li, div, .para)', '.headingAnchor'],
];

/** Finds what is to be translated in an article. Tables are one block each, or one for each cell. */
export function buildTranslationPlan(html: string, { wholeTables = true } = {}): TranslationPlan {
  const { body } = readHtml(html);
  addGraphicLinkLabels(body);
  const selector = `${blockSelectors}, ${wholeTables ? 'table' : 'td, th'}`;
  const candidates = new Set([...body.querySelectorAll(selector)].filter(isCandidate));
  const blocks: TranslationBlock[] = [];
  const elements: Element[] = [];
  for (const element of candidates) {
    if (!standsAlone(element, candidates)) continue;
    blocks.push({ id: blocks.length, sourceText: serializeBlockSource(element) });
    elements.push(element);
  }
  // Written last, so that no block's source carries the numbers of the blocks inside it.
  elements.forEach((element, id) => element.setAttribute(blockAttribute, String(id)));
  return { blocks, markedHtml: body.innerHTML.trim() };
}

function isCandidate(element: Element): boolean {
  if (element.closest(neverTranslated)) return false;
  if (element.closest(mediaSelector) && !element.matches(captions)) return false;
  if (!blockTextNodes(element).length) return false;
  if (element.matches('a') && element.closest(citations)) return false;
  return !element.matches('li') || hasOwnText(element);
}

/** Whether some of a list item's text lies in no block of its own. */
function hasOwnText(item: Element): boolean {
  return blockTextNodes(item).some((node) => {
    const block = node.parentElement?.closest(ownBlocksInListItems);
    return !block || !item.contains(block) || block === item;
  });
}

function standsAlone(element: Element, candidates: ReadonlySet<Element>): boolean {
  for (let outer = element.parentElement; outer; outer = outer.parentElement) {
    if (candidates.has(outer) && !mayStandInside.some(([inner, around]) => element.matches(inner) && outer!.matches(around))) {
      return false;
    }
  }
  return true;
}

/** The texts that a block's markers number: not blank, and in no picture. */
export function blockTextNodes(element: Element): Text[] {
  const found: Text[] = [];
  const collect = (parent: Element) => {
    for (const child of parent.childNodes) {
      if (child.nodeType === Node.TEXT_NODE) {
        if (child.nodeValue?.trim()) found.push(child as Text);
      } else if (child.nodeType === Node.ELEMENT_NODE && !(child as Element).matches(mediaSelector)) {
        collect(child as Element);
      }
    }
  };
  collect(element);
  return found;
}

const emptyElements = new Set('br hr img input meta link source area base col embed param track wbr'.split(' '));

function serializeBlockSource(element: Element): string {
  let texts = 0;
  let media = 0;
  const write = (parent: Element): string =>
    [...parent.childNodes]
      .map((child) => {
        if (child.nodeType === Node.TEXT_NODE) {
          const text = child.nodeValue ?? '';
          return text.trim() ? textMarkers(texts++, text) : text;
        }
        if (child.nodeType !== Node.ELEMENT_NODE) return '';
        const inner = child as Element;
        if (inner.matches(mediaSelector)) return mediaMarker(media++);
        const name = inner.tagName.toLowerCase();
        const attributes = [...inner.attributes].map((one) => ` ${one.name}="${attributeText(one.value)}"`).join('');
        return `<${name}${attributes}>${emptyElements.has(name) ? '' : `${write(inner)}</${name}>`}`;
      })
      .join('');
  return write(element);
}

function attributeText(value: string): string {
  return value.replace(/&/g, '&amp;').replace(/"/g, '&quot;').replace(/</g, '&lt;');
}

/** The length of what the translator has to read of a block: its words without markup. */
export function countBlockPlainCharacters({ sourceText }: TranslationBlock): number {
  return [...markedTexts(sourceText).values()].reduce((sum, text) => sum + text.length, 0);
}
