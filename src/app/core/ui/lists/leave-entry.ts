const field = 'input[type="search"]';

/**
 * Call it before a button removes its entry (`li`) from a list: the keyboard goes on with the next entry, else with the
 * one before, and from the last one to the field that fills the list. It would begin anew at the top of the page. A
 * finger is left alone: the field would call its keyboard.
 */
export function leaveEntry({ detail, currentTarget }: UIEvent): void {
  const entry = (currentTarget as HTMLElement).closest('li');
  if (detail || !entry) return;
  const beside = entry.nextElementSibling ?? entry.previousElementSibling;
  let around = entry.parentElement;
  while (around && !around.querySelector(field)) around = around.parentElement;
  const next = [...(beside?.querySelectorAll('button') ?? [])].at(-1) ?? around?.querySelector<HTMLElement>(field);
  next?.focus();
}
