import { keepCellTint } from './cell-tints';

const colourProperties = ['color', 'background', 'background-color', '-webkit-text-fill-color'];

/** Takes the publisher's colours out of everything inside, so that both themes stay readable. Cells keep a tint. */
export function stripColourStyles(root: Document | Element | DocumentFragment): void {
  const node = root instanceof Document ? root.body : root;
  for (const sheet of node.querySelectorAll('style')) sheet.remove();
  for (const element of node.querySelectorAll<HTMLElement>('[style], [bgcolor]')) {
    keepCellTint(element);
    if (!element.hasAttribute('style')) continue;
    for (const name of colourProperties) element.style.removeProperty(name);
    if (/^[\s;]*$/.test(element.getAttribute('style')!)) element.removeAttribute('style');
  }
  for (const element of node.querySelectorAll('[color]')) element.removeAttribute('color');
}
