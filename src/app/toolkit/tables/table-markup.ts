import cellTints from '../../../theme/cell-tints.css' with { loader: 'text' };
import { tintAttribute } from '../html/cell-tints';
import { markEnglishIslands } from '../html/english-islands';

const notPartOfTheTable = 'script, style, button, ion-button, ion-icon';

/** By name, for white paper: those of the day, which come first. */
const tintColours = new Map(
  [...cellTints.matchAll(/--t-cell-(\w+): (#\w+)/g)].reverse().map(([, name, colour]) => [name, colour]),
);

/** A copy of a shown table without the controls that stand in it. It keeps the direction and the tints that its page gave it. */
export function copyWithoutControls(element: Element): HTMLElement {
  const copy = element.cloneNode(true) as HTMLElement;
  copy.dir = getComputedStyle(element).direction;
  // Some publishers print a choice of doses as buttons.
  copy.querySelectorAll(':is(td, th) button').forEach((dose) => dose.replaceWith(' ', ...dose.childNodes, ' '));
  copy.querySelectorAll(notPartOfTheTable).forEach((control) => control.remove());
  if (copy.dir === 'rtl') markEnglishIslands(copy);
  for (const cell of copy.querySelectorAll<HTMLElement>(`[${tintAttribute}]`)) {
    cell.style.backgroundColor = tintColours.get(cell.getAttribute(tintAttribute)!) ?? '';
  }
  return copy;
}

const fixedWidths = ['width', 'min-width', 'max-width', 'white-space'];

/** Publishers fix the width of cells for their own page; without that, columns share the room there is. */
export function releaseWidths(table: Element): void {
  table.removeAttribute('width');
  table.removeAttribute('height');
  table.querySelectorAll('colgroup, col').forEach((columns) => columns.remove());
  for (const part of table.querySelectorAll<HTMLElement>('td, th, tr')) {
    for (const name of ['width', 'height', 'nowrap']) part.removeAttribute(name);
    for (const property of fixedWidths) part.style.removeProperty(property);
    if (!part.getAttribute('style')) part.removeAttribute('style');
  }
}

/** Columns of the widest row; a cell counts as many as it spans. */
export function countColumns(root: Element): number {
  const rows = [...root.querySelectorAll('tr')];
  return Math.max(1, ...rows.map((row) => [...row.cells].reduce((sum, cell) => sum + spanOf(cell), 0)));
}

function spanOf(cell: Element): number {
  const span = (cell.getAttribute('colspan') ?? '').trim();
  return /^\d+$/.test(span) ? Math.max(1, Number(span)) : 1;
}
