/** Figures and films, which the browser itself does not press. */
const pressable = 'img[tabindex="0"], [role="button"]:not(button, a[href])';

/** For key presses in an article: Enter on a figure or a film is a tap on it, and so is the space bar. */
export function pressByKeyboard(event: KeyboardEvent): void {
  const focused = event.target as HTMLElement;
  if (!['Enter', ' '].includes(event.key) || !focused.matches(pressable)) return;
  event.preventDefault();
  focused.click();
}
