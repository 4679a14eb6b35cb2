const headingCell = 'th, .subtitle1_left, .subtitle1_single';

const isHeading = ({ cells }: HTMLTableRowElement) =>
  cells.length > 1 && [...cells].every((cell) => cell.matches(headingCell) && cell.rowSpan === 1);

/**
 * Lets a long table name its columns on each page. Only the head of a table is repeated, and many tables have none:
 * their first row becomes it, unless a later one names the columns anew.
 */
export function repeatColumnNames(table: HTMLTableElement): void {
  const headings = [...table.rows].filter(isHeading);
  if (table.tHead || headings.length !== 1 || headings[0] !== table.rows[0]) return;
  table.createTHead().append(headings[0]);
}
