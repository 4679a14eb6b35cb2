/*
 * Splits markdown into typed blocks, one line at a time, and leaves the marks inside a line as
 * they are. A table is tried first, then a heading, a bullet and a number; what fits none becomes
 * a paragraph of its own. Only lists grow over several lines, and the two line patterns are shared
 * with the plain text form.
 */
import { columnAlignment, readTable, splitTableRow, type ColumnAlignment } from './markdown-tables';

export interface NumberedItem {
  number: number;
  text: string;
}

export type MarkdownBlock =
  | { kind: 'heading'; level: number; text: string }
  | { kind: 'section'; text: string }
  | { kind: 'paragraph'; text: string }
  | { kind: 'ul'; items: string[] }
  | { kind: 'ol'; items: NumberedItem[] }
  | { kind: 'table'; header: string[]; align: ColumnAlignment[]; rows: string[][] };

export const bulletLinePattern = /^[-*•–—]\s+(.+)$/;
export const numberedLinePattern = /^(\d+)[.)]\s+(.+)$/;

const longestSectionLine = 96;
const longestSection = 88;

/** A line that stands over what follows: a heading, or a label with its colon. */
export function detectHeadingLine(source: string): Extract<MarkdownBlock, { kind: 'heading' | 'section' }> | null {
  const line = source.trim();
  // Three asterisks must be tried before two, since "***x***" also fits the pattern for two and
  // would keep a stray pair.
  const strongest = /^\*\*\*([^]+)\*\*\*$/.exec(line);
  if (strongest) return { kind: 'heading', level: 3, text: strongest[1] };
  const strong = /^\*\*([^]+)\*\*$/.exec(line);
  if (strong) return { kind: 'heading', level: 4, text: strong[1] };
  const heading = /^(#{1,6})\s+(.+)$/.exec(line);
  if (heading) return { kind: 'heading', level: heading[1].length, text: heading[2] };
  // A line of 89 characters leaves 88 without its colon and is a section; with 90 and no blank
  // before the colon it stays a paragraph.
  if (!line.endsWith(':') || line.length > longestSectionLine) return null;
  if (bulletLinePattern.test(line) || numberedLinePattern.test(line)) return null;
  const text = line.slice(0, -1).trim();
  return text && text.length <= longestSection ? { kind: 'section', text } : null;
}

/** The blocks of a text, line by line. Lines of one list need not follow each other closely: items keep their numbers. */
export function parseMarkdownBlocks(text: string): MarkdownBlock[] {
  const lines = text.split('\n').map((line) => line.trimEnd());
  const blocks: MarkdownBlock[] = [];
  /** The list that the next line may go on with. */
  let list: Extract<MarkdownBlock, { kind: 'ul' | 'ol' }> | null = null;
  const add = (block: MarkdownBlock) => {
    blocks.push(block);
    list = block.kind === 'ul' || block.kind === 'ol' ? block : null;
  };

  for (let at = 0; at < lines.length; at++) {
    const line = lines[at];
    const table = line && readTable(lines, at);
    const heading = line && detectHeadingLine(line);
    const bullet = bulletLinePattern.exec(line.trim());
    const numbered = numberedLinePattern.exec(line.trim());
    // A blank line closes the list: "1. a", a blank and "2. b" give two lists, the second starting
    // at 2.
    if (!line) list = null;
    else if (table) {
      add({ kind: 'table', header: table.header, align: splitTableRow(lines[at + 1]).map(columnAlignment), rows: table.rows });
      at = table.next - 1;
    } else if (heading) add(heading);
    else if (bullet) {
      // `list` is set inside `add`, which the type checker does not follow; without the cast it
      // would take the value for null.
      const open = list as MarkdownBlock | null;
      if (open?.kind === 'ul') open.items.push(bullet[1]);
      else add({ kind: 'ul', items: [bullet[1]] });
    } else if (numbered) {
      const item = { number: Number(numbered[1]), text: numbered[2] };
      const open = list as MarkdownBlock | null;
      if (open?.kind === 'ol') open.items.push(item);
      else add({ kind: 'ol', items: [item] });
    } else add({ kind: 'paragraph', text: line });
  }
  return blocks;
}
