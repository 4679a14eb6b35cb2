import { hasPublisherPage, removePublisherControls } from './publisher-controls';
import { anyTableDialog } from './table-cards';

/**
 * A McGraw Hill chapter as it goes to paper. On screen its tables open in dialogs; here they stand in the text with
 * their notes, and what could only be clicked is gone.
 */
export function layOutForPaper(root: Element): void {
  if (hasPublisherPage(root)) removePublisherControls(root);
  for (const dialog of root.querySelectorAll<HTMLElement>(anyTableDialog)) placeInText(dialog);
  for (const controls of root.querySelectorAll('ul.tabs, .figureLinks, .journal-pdf-link')) controls.remove();
}

function placeInText(dialog: HTMLElement): void {
  for (const name of ['hidden', 'aria-hidden', 'style']) dialog.removeAttribute(name);
  const section = dialog.closest('.tableSection');
  if (!section) return;
  const outside = (selector: string) => [...section.querySelectorAll(selector)].filter((part) => !dialog.contains(part));
  for (const name of ['.tableLabel', '.tableCaption']) if (outside(name).length) dialog.querySelector(name)?.remove();
  outside('.figureLinks')[0]?.before(dialog);
  for (const icon of outside('.inlineFigureImage')) if (!icon.contains(dialog)) icon.remove();
}
