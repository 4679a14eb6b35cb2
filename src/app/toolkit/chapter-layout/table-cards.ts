/*
 * Brings tables out of the publisher's dialogs: a copy goes into the text, while the dialog stays
 * in the page, hidden, as the source for the table window. Building prepares each table section
 * and its link; after a click the dialog is looked up from the clicked element, and its title and
 * table are read from it. Reading works on a clone, so the dialog can be opened any number of
 * times.
 */
import { textOf } from '../html/element-text';
import { wrapContentTables } from './wrap-tables';

export const anyTableDialog = '.tableDialog, #tableDialog';
const pageControls = '.widget-AddFavorites, .add-favorite-container, a.add-favorite, .favorite, .js-downloadTable';

/** Shows the tables of a McGraw Hill chapter, which the publisher keeps in dialogs, in their place in the text. */
export function buildTableCards(root: HTMLElement): void {
  for (const section of root.querySelectorAll<HTMLElement>('.tableSection')) {
    section.classList.add('mhmedical-table-card');
    for (const control of section.querySelectorAll(pageControls)) control.remove();
    // The page controls have to be gone by now. In "Save | View Table" the bar loses its left
    // neighbour with the Save link and is then removed as well.
    for (const separator of section.querySelectorAll('.figureLinks .pipe')) if (!separatesLinks(separator)) separator.remove();

    const dialog = section.querySelector<HTMLElement>(anyTableDialog);
    if (dialog) {
      dialog.hidden = true;
      dialog.setAttribute('aria-hidden', 'true');
      dialog.classList.add('mhmedical-table-dialog');
    }
    addInlineTableCopy(section, dialog);

    const trigger = section.querySelector<HTMLAnchorElement>('a.popUpTable');
    if (trigger) {
      trigger.setAttribute('role', 'button');
      trigger.setAttribute('href', '#');
      trigger.dataset['mhmedicalTableOpen'] = '1';
      if (!trigger.textContent.trim()) trigger.textContent = 'View Table';
    }
  }
}

/**
 * Keeps a bar only if it has a neighbour on both sides and one of them opens the table.
 */
function separatesLinks({ previousElementSibling: before, nextElementSibling: after }: Element): boolean {
  return !!before && !!after && [before, after].some((link) => link.classList.contains('popUpTable'));
}

/**
 * Does nothing without a dialog that holds a table, or when the section already has its copy. Only
 * the first table of the dialog is copied, and the original stays where it is.
 */
export function addInlineTableCopy(section: HTMLElement, dialog?: HTMLElement | null): void {
  const table = dialog?.querySelector('table');
  if (!table || section.querySelector('.mhmedical-table-inline')) return;
  const frame = document.createElement('div');
  frame.className = 'tTable mhmedical-table-inline__table';
  frame.append(table.cloneNode(true));
  const copy = document.createElement('div');
  copy.className = 'mhmedical-table-inline';
  copy.append(frame);

  const icon = section.querySelector('.inlineFigureImage');
  icon?.classList.add('mhmedical-table-icon-hidden');
  icon?.setAttribute('aria-hidden', 'true');

  // The copy stands above the links if there are some, otherwise inside the figure box, and
  // failing that at the end of the section.
  const links = section.querySelector('.figureLinks');
  if (links) links.before(copy);
  else (section.querySelector('.inlineFigure') ?? section).append(copy);
}

export interface TableDialogContent {
  title: string;
  html: string;
}

/** The table of a dialog, for the reader's own table window. */
export function extractTableDialog(dialog: HTMLElement): TableDialogContent {
  const container = dialog.querySelector<HTMLElement>('.tableContainer') ?? dialog;
  // The label and caption may stand beside the container instead of in it, so the whole dialog is
  // searched second.
  const find = (selector: string) => container.querySelector(selector) ?? dialog.querySelector(selector);
  const label = textOf(find('.tableLabel'));
  const caption = textOf(find('.tableCaption'));

  // If there is no inner container, this is a clone of the dialog itself and carries the hidden
  // state that was set on it. That state is lifted from the clone alone.
  const copy = container.cloneNode(true) as HTMLElement;
  copy.hidden = false;
  copy.removeAttribute('aria-hidden');
  copy.classList.remove('mhmedical-table-dialog');
  // These words return in the title and would otherwise appear twice in the window.
  for (const title of copy.querySelectorAll(':scope > .tableLabel, :scope > .tableCaption')) title.remove();
  wrapContentTables(copy);
  // With "Table 1 Doses" and "Doses" the label is enough; "Table 1" and "Doses" are joined. Two
  // empty texts give "Table".
  return {
    title: (label.includes(caption) ? label : `${label} ${caption}`.trim()) || 'Table',
    html: copy.innerHTML || copy.outerHTML,
  };
}

/** The table dialog that belongs to an element that was clicked. */
export function findTableDialog(element: Element): HTMLElement | null {
  // The nearest table section wins. An element in a figure box outside any such section is looked
  // up through the text block around that box.
  const section =
    element.closest('.tableSection, .mhmedical-table-card') ??
    element.closest('.inlineFigure')?.closest('.tableSection, .contentBody');
  return section?.querySelector<HTMLElement>(`${anyTableDialog}, .mhmedical-table-dialog`) ?? null;
}
