/*
 * Finds pipe tables among the lines of a message and writes them as HTML or as plain text. A row
 * of dashes under a line with a pipe marks a table, and the rows after it are cut into trimmed
 * cells. Both writers widen every row to the longest one, so that short rows gain empty cells
 * instead of shifting. Cell text is not escaped here: renderAnswerMarkdown has done that before
 * the lines are parsed.
 */
import { renderInlineEmphasis, stripInlineMarkdown } from './emphasis';

export type ColumnAlignment = 'center' | 'right' | 'left' | 'default';

export function splitTableRow(line: string): string[] {
  return line
    .trim()
    .replace(/^\|/, '')
    .replace(/\|$/, '')
    .split('|')
    .map((cell) => cell.trim());
}

const separatorCell = /^:?-+:?$/;
const withoutBlanks = (cell: string) => cell.replace(/\s+/g, '');

/**
 * Each cell must hold a dash, so the first test is a quick way out for ordinary lines. A bare
 * "---" passes as one cell, which is why readTable also asks for a pipe in the header.
 */
export function isTableSeparatorRow(line: string): boolean {
  return line.includes('-') && splitTableRow(line).every((cell) => separatorCell.test(withoutBlanks(cell)));
}

export function columnAlignment(cell: string): ColumnAlignment {
  const bare = withoutBlanks(cell);
  const [starts, ends] = [bare.startsWith(':'), bare.endsWith(':')];
  if (starts && ends) return 'center';
  return ends ? 'right' : starts ? 'left' : 'default';
}

/** The rows of a table that begins at a line, and the place of the line after it; null when none begins there. */
export function readTable(lines: readonly string[], at: number): { header: string[]; rows: string[][]; next: number } | null {
  // A header on the last line has nothing below it; the empty text in its place is no separator.
  if (!lines[at].includes('|') || !isTableSeparatorRow(lines[at + 1] ?? '')) return null;
  const isRow = (line?: string) => !!line?.trim() && line.includes('|') && !isTableSeparatorRow(line);
  const rows: string[][] = [];
  let next = at + 2;
  while (isRow(lines[next])) rows.push(splitTableRow(lines[next++]));
  return { header: splitTableRow(lines[at]), rows, next };
}

/**
 * Column numbers from 0: a header of 3 cells and a row of 4 give 0 to 3. There is at least one,
 * even without cells.
 */
const columnsOf = (header: readonly string[], rows: readonly string[][]) =>
  Array.from({ length: Math.max(1, header.length, ...rows.map(({ length }) => length)) }, (_, column) => column);

export function renderTable(header: string[], align: readonly ColumnAlignment[], rows: string[][]): string {
  const columns = columnsOf(header, rows);
  // A cell that its row lacks arrives as undefined and becomes empty text; a column beyond the
  // separator row gets no style.
  const cell = (tag: string, column: number, text = '') => {
    const side = align[column] ?? 'default';
    const style = side === 'default' ? '' : ` style="text-align:${side}"`;
    return `<${tag}${style}>${renderInlineEmphasis(text)}</${tag}>`;
  };
  const row = (tag: string, cells: string[]) => `<tr>${columns.map((column) => cell(tag, column, cells[column])).join('')}</tr>`;
  const body = rows.map((cells) => row('td', cells)).join('');
  return `<div class="md-table-wrap"><table class="md-table"><thead>${row('th', header)}</thead><tbody>${body}</tbody></table></div>`;
}

export function tableToPlainText(header: string[], rows: string[][]): string {
  const columns = columnsOf(header, rows);
  return [header, ...rows]
    .map((cells) => columns.map((column) => stripInlineMarkdown(cells[column] ?? '')).join(' | '))
    .join('\n');
}
