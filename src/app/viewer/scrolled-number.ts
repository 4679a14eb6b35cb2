/**
 * Lets the mouse wheel scroll the page over a field in which somebody has typed a number, and never change that number:
 * a weight of 70 kg would become 67. The text of this function also runs in the frames of calculators: it may use
 * nothing from outside itself.
 */
export function keepNumberFromWheel(event: WheelEvent): void {
  const field = event.target as HTMLInputElement;
  if (field.type !== 'number' || field.readOnly) return;
  const free = () => {
    field.readOnly = false;
    field.removeEventListener('keydown', free);
  };
  // The browser leaves a field alone that cannot be written in. A digit may come before the timer does.
  field.readOnly = true;
  field.addEventListener('keydown', free);
  setTimeout(free);
}
