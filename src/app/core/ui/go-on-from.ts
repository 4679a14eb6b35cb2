/**
 * The keyboard and screen readers go on from here, be it a control or a text. The page stays where it is, and whoever
 * taps sees nothing of it.
 */
export function goOnFrom(element: Element): void {
  if (!(element instanceof HTMLElement || element instanceof SVGElement)) return;
  if (element.tabIndex < 0 && !element.hasAttribute('tabindex')) {
    element.tabIndex = -1;
    element.addEventListener('blur', () => element.removeAttribute('tabindex'), { once: true });
  }
  element.focus({ preventScroll: true });
}
