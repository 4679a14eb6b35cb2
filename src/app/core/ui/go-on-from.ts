/**
 * The keyboard and screen readers go on from here, be it a control or a text. The page stays where it is, and whoever
 * taps sees nothing of it.
 */
export function goOnFrom(target: Element): void {
  // Told by what it can do: elements of a frame are none of this window's classes.
  if (!('focus' in target)) return;
  const element = target as HTMLElement;
  if (element.tabIndex < 0 && !element.hasAttribute('tabindex')) {
    element.tabIndex = -1;
    element.addEventListener('blur', () => element.removeAttribute('tabindex'), { once: true });
  }
  element.focus({ preventScroll: true });
}
