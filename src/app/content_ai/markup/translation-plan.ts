import { atOnce, type Pieces } from '../../core/ui/in-pieces';
import { isLayoutElement } from '../../toolkit/html/layout-elements';
import { gaps } from '../../toolkit/html/layout-gaps';
import { readLongHtml } from '../../toolkit/html/read-html';
import { textNodesUnder } from '../../toolkit/html/text-nodes';
import { holdsEnglishWords } from './english-text';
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
/** On the element of a block that has only the texts outside the blocks within it. */
const looseAttribute = 'data-translate-loose';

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
const linksInListItems = 'a.outline-link, a.content-link, a[data-section-name], a[data-fragment-id]';
const blocksInListItems = 'p, ul, ol, table';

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

export interface PlanOptions {
  /** Tables are one block each, or one for each cell. */
  wholeTables?: boolean;
}

/** Finds what is to be translated in an article. */
export function buildTranslationPlan(html: string, options?: PlanOptions): TranslationPlan {
  return atOnce(planTranslation(html, options));
}

/** The same for a chapter that may be long. */
export function* planTranslation(html: string, { wholeTables = true }: PlanOptions = {}): Pieces<TranslationPlan> {
  const { body } = yield* readLongHtml(html);
  addGraphicLinkLabels(body);
  const candidates = new Set<Element>();
  for (const element of body.querySelectorAll(`${blockSelectors}, ${wholeTables ? 'table' : 'td, th'}`)) {
    if (isCandidate(element)) candidates.add(element);
    yield;
  }
  const sources = new Map<Element, string>();
  for (const element of candidates) {
    if (standsAlone(element, candidates)) sources.set(element, serializeBlockSource(element));
    yield;
  }
  // Marked only now, so that no block's source carries the marks of the blocks inside it.
  for (const element of sources.keys()) element.setAttribute(blockAttribute, '');
  yield;
  const loose = looseTextHolders(body);
  for (const element of loose) {
    element.setAttribute(blockAttribute, '');
    element.setAttribute(looseAttribute, '');
  }
  for (const element of loose) sources.set(element, serializeBlockSource(element));
  yield;
  const blocks = [...body.querySelectorAll(`[${blockAttribute}]`)].map((element, id) => {
    element.setAttribute(blockAttribute, String(id));
    return { id, sourceText: sources.get(element)! };
  });
  yield;
  return { blocks, markedHtml: body.innerHTML.trim() };
}

/**
 * Elements with words that lie in no block, such as the title of a table or a sentence beside paragraphs: without
 * them these would stay English in an article that counts as translated.
 */
function looseTextHolders(body: HTMLElement): Set<Element> {
  const holders = new Set<Element>();
  for (const text of textNodesUnder(body, `${neverTranslated}, ${mediaSelector}, ${citations}, math, [${blockAttribute}]`)) {
    if (!holdsEnglishWords(text.data)) continue;
    let holder = text.parentElement!;
    while (holder !== body && !isLayoutElement(holder)) holder = holder.parentElement!;
    holders.add(holder === body ? wrapLine(text, body) : holder);
  }
  return holders;
}

/** Text beside the article's elements stands on lines of its own, as it would in a division. */
function wrapLine(text: Text, body: HTMLElement): Element {
  const line = text.ownerDocument.createElement('div');
  let first: ChildNode = text;
  while (first.parentNode !== body) first = first.parentNode as unknown as ChildNode;
  first.before(line);
  for (let next: ChildNode | null = first; next && !isLayoutElement(next); next = line.nextSibling) line.append(next);
  return line;
}

function isCandidate(element: Element): boolean {
  if (element.closest(neverTranslated)) return false;
  if (element.closest(mediaSelector) && !element.matches(captions)) return false;
  if (!blockTextNodes(element).length) return false;
  if (element.matches('a') && element.closest(citations)) return false;
  return !element.matches('li') || isWholeItem(element);
}

/** Items that hold other blocks, or nothing but links, leave these to themselves. */
function isWholeItem(item: Element): boolean {
  if (item.querySelector(blocksInListItems)) return false;
  const isOwnWord = (text: Text) => holdsEnglishWords(text.data) && !text.parentElement!.closest(linksInListItems);
  return !item.querySelector(linksInListItems) || blockTextNodes(item).some(isOwnWord);
}

function standsAlone(element: Element, candidates: ReadonlySet<Element>): boolean {
  for (let outer = element.parentElement; outer; outer = outer.parentElement) {
    // Blocks around a picture leave out what it holds, captions too.
    if (outer.matches(mediaSelector)) return true;
    if (candidates.has(outer) && !mayStandInside.some(([inner, around]) => element.matches(inner) && outer!.matches(around))) {
      return false;
    }
  }
  return true;
}

/** What a block leaves out of its content. */
const isLeftOutOf = (block: Element) => {
  const leftOut = block.hasAttribute(looseAttribute) ? `${mediaSelector}, [${blockAttribute}]` : mediaSelector;
  return (element: Element) => element.matches(leftOut);
};

/** The texts that a block's markers number: not blank, and in no picture. */
export function blockTextNodes(block: Element): Text[] {
  const isLeftOut = isLeftOutOf(block);
  const found: Text[] = [];
  const collect = (parent: Element) => {
    for (const child of parent.childNodes) {
      if (child.nodeType === Node.TEXT_NODE) {
        if (child.nodeValue?.trim()) found.push(child as Text);
      } else if (child.nodeType === Node.ELEMENT_NODE && !isLeftOut(child as Element)) {
        collect(child as Element);
      }
    }
  };
  collect(block);
  return found;
}

/** What a translated article is shown and kept without. */
export function removeBlockMarks(root: Element): void {
  for (const element of root.querySelectorAll(`[${blockAttribute}]`)) {
    element.removeAttribute(blockAttribute);
    element.removeAttribute(looseAttribute);
  }
}

const emptyElements = new Set('br hr img input meta link source area base col embed param track wbr'.split(' '));

function serializeBlockSource(block: Element): string {
  const isLeftOut = isLeftOutOf(block);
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
        // Answers are kept by the question, which had none of these once.
        if (inner.matches(gaps)) return '';
        if (isLeftOut(inner)) return mediaMarker(media++);
        const name = inner.tagName.toLowerCase();
        const attributes = [...inner.attributes].map((one) => ` ${one.name}="${attributeText(one.value)}"`).join('');
        return `<${name}${attributes}>${emptyElements.has(name) ? '' : `${write(inner)}</${name}>`}`;
      })
      .join('');
  return write(block);
}

function attributeText(value: string): string {
  return value.replace(/&/g, '&amp;').replace(/"/g, '&quot;').replace(/</g, '&lt;');
}

/** The length of what the translator has to read of a block: its words without markup. */
export function countBlockPlainCharacters({ sourceText }: TranslationBlock): number {
  return [...markedTexts(sourceText).values()].reduce((sum, text) => sum + text.length, 0);
}
