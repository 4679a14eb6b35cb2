import { keepCellTint } from './cell-tints';

const colourProperties = ['color', 'background', 'background-color', '-webkit-text-fill-color'];

export const transparentText = /[\s;"']color\s*:\s*(?:transparent|rgba\([^)]*,\s*0\))/i;

/** Texts without a colour only fill a place, as "0" before "5 mg" does in a column. Some titles show a picture in their letters. */
export function hideTransparent(page: Document): void {
  for (const { style, firstElementChild } of page.querySelectorAll<HTMLElement>('[style*="color" i]'))
    if (!firstElementChild && transparentText.test(` color:${style.color}`) && style.backgroundClip !== 'text')
      style.visibility = 'hidden';
}

/** Takes the publisher's colours out of everything inside, so that both themes stay readable. Cells keep a tint. */
export function stripColourStyles(root: Document | Element | DocumentFragment): void {
  const node = root instanceof Document ? root.body : root;
  for (const sheet of node.querySelectorAll('style')) sheet.remove();
  // Publishers write the same few styles into thousands of elements.
  const known = new Map<string, string>();
  for (const element of node.querySelectorAll<HTMLElement>('[style], [bgcolor]')) {
    keepCellTint(element);
    const style = element.getAttribute('style');
    if (style === null) continue;
    if (!known.has(style)) known.set(style, withoutColours(element));
    const rest = known.get(style)!;
    if (!rest) element.removeAttribute('style');
    else if (rest !== style) element.setAttribute('style', rest);
  }
  for (const element of node.querySelectorAll('[color]')) element.removeAttribute('color');
}

/** The element's style as it is then; empty when nothing is left. */
function withoutColours(element: HTMLElement): string {
  for (const name of colourProperties) element.style.removeProperty(name);
  return element.getAttribute('style')!.replace(/^[\s;]*$/, '');
}
