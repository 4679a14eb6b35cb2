/*
 * Turns the markdown of an answer into plain text in one pass over its lines. Each line goes to
 * the first kind that fits: blank or rule, table, heading, quote, bullet, number, then plain
 * words. Tables and headings get a blank line on both sides, while list items and quotes stay
 * close together.
 */
import { stripSlidesJsonBlocks } from '../media/slide-deck';
import { stripInlineMarkdown } from './emphasis';
import { bulletLinePattern, numberedLinePattern } from './markdown-blocks';
import { readTable, tableToPlainText } from './markdown-tables';

const rule = /^(-{3,}|\*{3,}|_{3,})$/;
/** "> 30 mL/min" is a limit, and no quote. */
const quotePattern = /^>(?!\s*[=\d۰-۹])\s?(.*)$/;

/** An answer as text without marks, for the clipboard: tables, headings and lists stay readable. */
export function markdownToPlainText(source: string): string {
  const text = stripSlidesJsonBlocks(source).replace(/\r\n/g, '\n');
  const lines = text.split('\n').map((line) => line.trimEnd());
  const written: string[] = [];
  // Adds no blank line at the very start or behind another one, so a rule between two blank lines
  // leaves a single gap.
  const separate = () => void (written.length && written.at(-1) !== '' && written.push(''));
  const writeApart = (block: string) => {
    separate();
    written.push(block, '');
  };

  for (let at = 0; at < lines.length; at++) {
    const line = lines[at].trim();
    const table = line && readTable(lines, at);
    const heading = /^#{1,6}\s+(.+)$/.exec(line);
    const quote = quotePattern.exec(line);
    const bullet = bulletLinePattern.exec(line);
    const numbered = numberedLinePattern.exec(line);
    if (!line || rule.test(line)) separate();
    else if (table) {
      writeApart(tableToPlainText(table.header, table.rows));
      at = table.next - 1;
    } else if (heading) writeApart(stripInlineMarkdown(heading[1]));
    else if (quote) written.push(stripInlineMarkdown(quote[1]));
    else if (bullet) written.push(`• ${stripInlineMarkdown(bullet[1])}`);
    else if (numbered) written.push(`${numbered[1]}. ${stripInlineMarkdown(numbered[2])}`);
    else written.push(stripInlineMarkdown(line));
  }
  return written
    .join('\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
}
