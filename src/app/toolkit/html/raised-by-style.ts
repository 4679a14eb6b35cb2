import { isLayoutElement } from './layout-elements';
import { ems, isBlock, isSmall } from './own-style';

/** Text that stands high or low only by the styles of its page. */
export const raisedByStyle =
  /vertical-align\s*:\s*su[pb]|position\s*:\s*relative;\s*(?:top|bottom)\s*:\s*-?[.\d]|translateY|\bclass=["'][^"']*\b(?:su[pb]|super|(?:super|sub)script)\b/i;

const byClass = '.sup, .super, .superscript, .sub, .subscript';
/** By less, a publisher only evens out a line. */
const leastStep = 0.14;
const widestStep = 0.8;

/** Gives raised and lowered text its element, else "10⁹" would read 109 in titles and copies, and without the style everywhere. */
export function writeRaised(page: Document): void {
  for (const element of page.querySelectorAll<HTMLElement>(`[style], ${byClass}`)) {
    const name = elementFor(element);
    if (!name || isLayoutElement(element) || element.closest('sup, sub, svg, math') || element.querySelector('sup, sub, img'))
      continue;
    if (!element.textContent.trim()) continue;
    for (const property of ['vertical-align', 'position', 'top', 'bottom', 'transform', 'font-size', 'line-height'])
      element.style.removeProperty(property);
    element.classList.remove('sup', 'super', 'superscript', 'sub', 'subscript');
    for (const attribute of ['style', 'class']) if (!element.getAttribute(attribute)) element.removeAttribute(attribute);
    const raised = page.createElement(name);
    raised.append(...element.childNodes);
    element.append(raised);
  }
}

function elementFor(element: HTMLElement): 'sup' | 'sub' | null {
  const { verticalAlign, position, top, bottom, transform } = element.style;
  if (verticalAlign === 'super') return 'sup';
  if (verticalAlign === 'sub') return 'sub';
  const step = position === 'relative' ? -ems(top) || ems(bottom) : -ems(/translateY\((.+?)\)/.exec(transform)?.[1] ?? '');
  if (isStep(step) && isIndex(element)) return step > 0 ? 'sup' : 'sub';
  // Texts of such a class with whole words are subtitles or sections.
  if (!element.matches(byClass) || words.test(element.textContent) || !isIndex(element)) return null;
  return element.matches('.sub, .subscript') ? 'sub' : 'sup';
}

const isStep = (step: number) => Math.abs(step) > leastStep && Math.abs(step) < widestStep;

/**
 * The same for what keeps its height on our pages, too, so that only plain text needs to be told. Its markup stays as it
 * is: stored translations are found by it.
 */
export function scriptByAlignment(element: Element): 'SUP' | 'SUB' | null {
  const { verticalAlign } = (element as HTMLElement).style;
  // Plain text knows itself which links stand for sources.
  if (element.nodeName === 'A' || isLayoutElement(element)) return null;
  const step = /^-?\d/.test(verticalAlign) ? ems(verticalAlign) : isSmall(element) ? (edges[verticalAlign] ?? 0) : 0;
  return isStep(step) && isIndex(element) ? (step > 0 ? 'SUP' : 'SUB') : null;
}

const edges: Readonly<Record<string, number>> = { top: 0.4, 'text-top': 0.4, bottom: -0.2, 'text-bottom': -0.2 };

const words = /\p{L}{4}/u;
/** "5 mg", or the ".5" of a number */
const amount = /\p{Nd}\s*\p{L}{2}|^[.,٫]\p{Nd}/u;

/** What touches the text before it, as the 9 of 10⁹ does, or the text behind it, as the number of an isotope. */
function isIndex(element: Element): boolean {
  const text = element.textContent.trim();
  if (amount.test(text)) return false;
  const isIsotope = /^\p{Nd}+m?$/u.test(text) && /^\p{Lu}/u.test(textBeside(element, 'nextSibling'));
  return /[^\s([{]$/.test(textBeside(element, 'previousSibling')) || isIsotope || isSmall(element) || !/\p{Nd}/u.test(text);
}

function textBeside(element: Element, side: 'previousSibling' | 'nextSibling'): string {
  let node: Node = element;
  while (!node[side]) {
    const { parentElement } = node;
    if (!parentElement || isBlock(parentElement)) return '';
    node = parentElement;
  }
  return node[side].textContent ?? '';
}
