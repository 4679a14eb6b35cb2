import { keepCellTint } from './cell-tints';

const colourProperties = ['color', 'background', 'background-color', '-webkit-text-fill-color'];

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
