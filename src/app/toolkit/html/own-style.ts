import { isLayoutElement } from './layout-elements';

const unseen = /(?:^|;)\s*(?:display\s*:\s*none|visibility\s*:\s*(?:hidden|collapse))/i;
const apart =
  /(?:^|;)\s*(?:display\s*:\s*(?:block|flex|grid|table|list-item|flow-root)|float\s*:\s*(?:left|right|inline)|position\s*:\s*(?:absolute|fixed))/i;
const inLine = /(?:^|;)\s*display\s*:\s*(?:inline|contents)/i;

const seldomSeen = /clip|opacity|visibility|overflow|scale|-999|-\d{4}/i;
/** So far away pages put what only search engines and read-aloud programs should find. */
const outOfSight = /-(999|\d{4,})/;

/** Other shapes cut off only the edges of a text. */
const nothingLeft = /rect\(([01](px)?[, ]*){4}\)|inset\((50|100)%/;

/** Whether the author hid an element: the key by which a column is sorted, for one. Programs without a page ask it, too. */
export function hidesText(style: string): boolean {
  if (unseen.test(style)) return true;
  if (!seldomSeen.test(style)) return false;
  const said: Record<string, string> = {};
  for (const [, name, value] of style.matchAll(/([\w-]+)\s*:\s*([^;!]*)/g))
    said[name.toLowerCase().replace(/-(\w)/g, (_, letter: string) => letter.toUpperCase())] = value.trim();
  said['overflowX'] ??= said['overflow'];
  return isHidden(new Proxy(said, { get: (all, name: string) => all[name] ?? '' }) as unknown as CSSStyleDeclaration);
}

export const hasNoSize = (element: Element) => /font-size\s*:\s*0(?![.\d]*[1-9])/i.test(element.getAttribute('style') ?? '');

function isHiddenByStyle(element: HTMLElement): boolean {
  const style = element.getAttribute('style');
  return !!style && (unseen.test(style) || (seldomSeen.test(style) && isHidden(element.style)));
}

/** Drawings name it in attributes. */
const unseenByMarkup = '[hidden]:not([style*="display" i]), dialog:not([open]), svg [display="none"], svg [visibility="hidden"]';

/** Whether nobody sees an element, by its own markup. */
export function isUnseen(element: Element): boolean {
  if (element.matches(unseenByMarkup) || isHiddenByStyle(element as HTMLElement)) return true;
  if (!hasNoSize(element)) return false;
  // Some pages only lose the blanks between columns by it, whose texts have a size again.
  const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const { nodeValue, parentElement } = texts.currentNode;
    if (nodeValue!.trim() && parentElement!.closest('[style*="font-size" i]') === element) return true;
  }
  return false;
}

/** Nothing of such an element is seen. */
export function isHidden(style: CSSStyleDeclaration): boolean {
  const { display, visibility, opacity, clip, clipPath, fontSize, textIndent, left, top, marginLeft, marginTop, transform } =
    style;
  if (display === 'none' || /hidden|collapse/.test(visibility) || nothingLeft.test(clip + clipPath)) return true;
  if (/scale[XY]?\(0(?:[,)]|$)/.test(transform) || style.scale === '0') return true;
  if (opacity === '0' || parseFloat(fontSize) === 0 || style.contentVisibility === 'hidden') return true;
  if ([textIndent, left, top, marginLeft, marginTop, transform].some((offset) => outOfSight.test(offset))) return true;
  const isClosed = [style.width, style.height, style.maxWidth, style.maxHeight].some((size) => /^(0\D*|1px)$/.test(size));
  return isClosed && /hidden|clip/.test(style.overflowX + style.overflowY);
}

/** The same for selectors, for the ways in which publishers write it. */
export const hiddenByStyle = ['display:none', 'display: none', 'visibility:hidden', 'visibility: hidden']
  .map((style) => `[style*="${style}" i]`)
  .join();

/**
 * The tag, in capitals, as which an element is read: a span that its style makes a block stands apart from its neighbours,
 * a block that stands in the line does not, and raised text is a power.
 */
export function nameAsShown(name: string, style: string): string {
  if (!style || /^(?:TABLE|TBODY|THEAD|TFOOT|TR|TD|TH|PRE)$/.test(name)) return name;
  if (isLayoutElement({ nodeName: name })) return inLine.test(style) ? 'SPAN' : name;
  const script = /vertical-align\s*:\s*(su[pb])/i.exec(style);
  return apart.test(style) ? 'DIV' : (script?.[1].toUpperCase() ?? name);
}

/** The same by the element's own style. */
export function nameByStyle(element: Element): string {
  const name = element.nodeName.toUpperCase();
  const shown = isColumn(element) ? 'DIV' : nameAsShown(name, element.getAttribute('style') ?? '');
  return shown === 'DIV' && name !== 'DIV' && isInitial(element) ? name : shown;
}

/** Whether an element stands apart from its neighbours, by its tag or its own style. */
export const isBlock = (element: Element) => isLayoutElement({ nodeName: nameByStyle(element) });

const boxInLine = /display\s*:\s*inline-(?:block|table|flex|grid)/i;
const column = /display\s*:\s*inline-(?:grid|flex.*flex-direction\s*:\s*column)/i;
/** Longer texts and wider boxes are columns of the publisher's page. */
const longestStack = 40;
const widestStack = 8;

/** The lines of a box that stands in a line of text, as a fraction does: "1" above "2". Nothing for other elements. */
export function stackedLines(element: Element): Element[] | null {
  if (!element.firstElementChild || !boxInLine.test(element.getAttribute('style') ?? '') || isLarge(element)) return null;
  const lines = [...element.children];
  if (lines.some(({ nodeName }) => nodeName === 'BR')) return lines;
  const parts = [...element.childNodes].filter((node) => node.nodeType !== Node.TEXT_NODE || node.nodeValue!.trim());
  const isStack = column.test(element.getAttribute('style')!) || lines.every(isBlock);
  return lines.length > 1 && lines.length === parts.length && isStack ? lines : null;
}

/** A box in a line that has lines of its own, and is a column rather than a part of the line. */
export function isColumn(element: Element): boolean {
  return boxInLine.test(element.getAttribute('style') ?? '') && isLarge(element) && !!element.querySelector('br');
}

function isLarge(box: Element): boolean {
  const { width } = (box as HTMLElement).style;
  return width.endsWith('%') || ems(width) > widestStack || box.textContent.trim().length > longestStack;
}

/** The large first letter of a chapter belongs to its word; one that counts entries does not. */
export function isInitial(element: Element): boolean {
  if (isLayoutElement(element) || !/^\s*[\p{Lu}\p{Lo}]\s*$/u.test(element.textContent)) return false;
  const rest = element.nextSibling?.textContent ?? '';
  return /^[\p{Ll}\p{Lo}]/u.test(rest) || (/^\p{Lu}/u.test(rest) && ems((element as HTMLElement).style.fontSize) > 1.4);
}

const smallSizes = /^(?:(?:x{1,2}-)?small|smaller)$/;

export function isSmall(element: Element): boolean {
  const { fontSize } = (element as HTMLElement).style;
  if (fontSize) return smallSizes.test(fontSize) || (ems(fontSize) > 0 && ems(fontSize) < 0.9);
  return element.nodeName === 'SMALL' || /^\s*(?:-|[12]$)/.test(element.getAttribute('size') ?? '');
}

const perEm: Readonly<Record<string, number>> = { px: 16, pt: 12, pc: 1, em: 1, rem: 1, ex: 2, ch: 2, mm: 4.2, cm: 0.42 };

/** A length, measured by the height of letters. A share is taken for one of that. */
export function ems(length: string): number {
  const [, number, unit] = /^(-?[\d.]+)(\D*)$/.exec(length) ?? [];
  return number ? Number(number) / (perEm[unit] ?? 100) : 0;
}
