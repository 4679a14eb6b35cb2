import { isLayoutElement } from './layout-elements';

/** Text that stands high or low only by the styles of its page. */
export const raisedByStyle =
  /vertical-align\s*:\s*su[pb]|position\s*:\s*relative;\s*(?:top|bottom)\s*:\s*-?[.\d]|\bclass=["'][^"']*\b(?:su[pb]|super|(?:super|sub)script)\b/i;

const byClass = '.sup, .super, .superscript, .sub, .subscript';
/** Texts of such a class with whole words are subtitles or sections. */
const words = /\p{L}{4}/u;
/** By so much some raise a power. */
const smallStep = /^-?(?:\d(?:\.\d+)?p[xt]|0?\.\d+r?em)$/;

/** Gives raised and lowered text its element, else "10⁹" would read 109 in titles and copies, and without the style everywhere. */
export function writeRaised(page: Document): void {
  for (const element of page.querySelectorAll<HTMLElement>(`[style], ${byClass}`)) {
    const name = elementFor(element);
    if (!name || isLayoutElement(element) || element.closest('sup, sub, svg, math') || element.querySelector('sup, sub, img'))
      continue;
    if (!element.textContent.trim()) continue;
    for (const property of ['vertical-align', 'position', 'top', 'bottom', 'font-size', 'line-height'])
      element.style.removeProperty(property);
    element.classList.remove('sup', 'super', 'superscript', 'sub', 'subscript');
    for (const attribute of ['style', 'class']) if (!element.getAttribute(attribute)) element.removeAttribute(attribute);
    const raised = page.createElement(name);
    raised.append(...element.childNodes);
    element.append(raised);
  }
}

function elementFor(element: HTMLElement): 'sup' | 'sub' | null {
  const { verticalAlign, position, top, bottom } = element.style;
  if (verticalAlign === 'super') return 'sup';
  if (verticalAlign === 'sub') return 'sub';
  const step = top || bottom;
  if (position === 'relative' && smallStep.test(step) && parseFloat(step)) return step.startsWith('-') === !!top ? 'sup' : 'sub';
  if (!element.matches(byClass) || words.test(element.textContent)) return null;
  return element.matches('.sub, .subscript') ? 'sub' : 'sup';
}
