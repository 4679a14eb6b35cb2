const field = 'input[type="search"]';

function fieldAround(element: HTMLElement): HTMLElement | null | undefined {
  let around = element.parentElement;
  while (around && !around.querySelector(field)) around = around.parentElement;
  return around?.querySelector<HTMLElement>(field);
}

/**
 * Call it before a button removes its entry (`li`) from a list: the keyboard goes on with the next entry, else with the
 * one before, and from the last one to the field that fills the list. It would begin anew at the top of the page. A
 * finger is left alone: the field would call its keyboard.
 */
export function leaveEntry({ detail, currentTarget }: UIEvent): void {
  const entry = (currentTarget as HTMLElement).closest('li');
  if (detail || !entry) return;
  const beside = entry.nextElementSibling ?? entry.previousElementSibling;
  const next = [...(beside?.querySelectorAll('button') ?? [])].at(-1) ?? fieldAround(entry);
  next?.focus();
}

/** The same for an offer whose whole list goes once it is picked: the next one can be typed at once. */
export function leaveOffers({ detail, currentTarget }: UIEvent): void {
  if (!detail) fieldAround(currentTarget as HTMLElement)?.focus();
}
