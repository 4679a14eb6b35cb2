/*
 * Turns the markdown of one answer into a complete HTML page with its styles inside, which then
 * becomes a PDF or an .html file. Both exports go through `buildAnswerExportHtml`: the text is
 * rendered, wide tables get smaller type, and the result is set between a header, a title and a
 * footer. An answer with nothing to show raises an error before any file is made. No state is
 * shared, so each export builds its page anew.
 */
import { cutText } from '../../core/text/cut-text';
import { mixedTextHtml } from '../../toolkit/html/english-islands';
import { escapeHtml } from '../../toolkit/html/escape-html';
import { readHtml } from '../../toolkit/html/read-html';
import { toSafeFileName } from '../../toolkit/media/file-name';
import { exportHtmlAsPdf } from '../../toolkit/print/export-pdf';
import { fitColumns } from '../../toolkit/print/fit-columns';
import { renderMessageHtml, resolveMessageDirection } from '../answers/answer-direction';
import { stripInlineMarkdown } from '../answers/emphasis';
import { documentTexts } from '../texts';
import { saveFile } from './save-file';

const longestTitle = 80;
const sampleLength = 400;
/**
 * Matches a line of three or more dashes, bullets or asterisks and nothing else, such as `---`.
 */
const ruleLine = /^[-*•–—]{3,}$/;

const asTitle = (text: string) => cutText(stripInlineMarkdown(text), 0, longestTitle).trim();

/** The first heading of an answer, else its first line. */
export function answerTitle(text: string): string {
  const lines = text.split('\n').map((line) => line.trim());
  // A heading further down wins over a plain line before it: `In short` followed by `## Dose`
  // gives `Dose`.
  const heading = lines.map((line) => /^#{1,6}\s+(.+)$/.exec(line)?.[1]).find(Boolean);
  // `#Dose` has no blank after its sign, so it is not found as a heading above, but it still loses
  // the sign here. Rule lines are passed over, since they hold no words for a title.
  const line = heading ?? lines.find((one) => one && !ruleLine.test(one))?.replace(/^(?:#+\s*|\*\s+)/, '');
  return asTitle(line ?? '') || documentTexts.title;
}

/**
 * Counts letters at the start of the text only, so a long list of English sources at its end does
 * not turn the page around. A tie goes to Persian, and so does a text without letters: `120/80`
 * compares 0 with 0.
 */
export function isMostlyPersian(text: string): boolean {
  const sample = text.slice(0, sampleLength);
  const count = (letters: RegExp) => sample.match(letters)?.length ?? 0;
  return count(/[\u0600-\u06ff]/g) >= count(/[a-z]/gi);
}

const styles = (side: 'right' | 'left') => `
  @page { margin: 10mm; }
  body { margin: 0; color: #17211c; background: #fff; font: 12pt/1.7 Tahoma, 'Segoe UI', Arial, sans-serif; text-align: ${side}; }
  .pdf-page { margin: 14mm; }
  .pdf-header { padding-bottom: 6pt; border-bottom: 1.5pt solid #1a7a50; color: #1a7a50; font-size: 10pt; font-weight: 700; }
  .pdf-title { margin: 14pt 0 10pt; font-size: 18pt; line-height: 1.4; }
  .pdf-footer { margin-top: 18pt; padding-top: 6pt; border-top: 0.75pt solid #e2e7e2; color: #526059; font-size: 9pt; }
  .md-h1 { font-size: 15.5pt; } .md-h2 { font-size: 14pt; } .md-h3 { font-size: 13pt; }
  .md-h4, .md-section-title { font-size: 12.5pt; } .md-h5, .md-h6 { font-size: 12pt; }
  h3, h4, h5, h6 { margin: 12pt 0 4pt; line-height: 1.5; }
  p { margin: 0 0 6pt; }
  ul, ol { margin: 0 0 8pt; padding: 0; }
  li { margin-inline-start: 1.3em; }
  .measure { white-space: nowrap; } .before-number { margin-left: 0.8em; }
  [dir='ltr'] { text-align: left; } [dir='rtl'] { text-align: right; }
  .md-table { width: 100%; margin: 8pt 0; border-collapse: collapse; font-size: 10.5pt; }
  th, td { padding: 4pt 6pt; border: 0.75pt solid #c9d2cb; text-align: start; vertical-align: top; }
  th { background: #e3f2ea; }
  .pdf-many-columns :is(th, td) { padding-inline: 3pt; overflow-wrap: anywhere; }
  .pdf-many-columns .measure { white-space: normal; } .pdf-number { white-space: nowrap; }
  .md-emphasis, .md-emphasis-lg { font-weight: 700; } .md-emphasis-sm { font-style: italic; }
  @media print {
    .pdf-page { margin: 6mm; }
    table { break-inside: avoid; }
    h1, h2, h3, h4 { break-after: avoid; }
    th { print-color-adjust: exact; -webkit-print-color-adjust: exact; }
  }`;

/** Letters that stand beside each other on paper, and those around a cell's text. */
const lettersOfPage = 78;
const lettersOfPadding = 2;
/**
 * In points. `usual` repeats the size that `.md-table` has in the styles above; the two must
 * change together, or the widths are reckoned from the wrong size.
 */
const tableSize = { usual: 10.5, least: 7 };

/** On paper nobody scrolls: a table that needs more room gets smaller type, and at last parts its long words. */
function withWholeTables(html: string): string {
  const { body } = readHtml(html);
  for (const table of body.querySelectorAll('table')) {
    // The first measure lets no word break: every word and every `.measure` has to stand on one
    // line.
    let size = fittingSize(table, '.measure', ({ textContent }) => textContent.split(/\s+/));
    if (size < tableSize.least) {
      fitColumns(table, true);
      // Now only `.pdf-number` has to stay whole, so long words no longer count. The result is
      // held at 7 at most, but goes lower where the numbers alone need more room.
      size = Math.min(tableSize.least, fittingSize(table, '.pdf-number'));
    }
    // A table that fits keeps the size from the stylesheet; type is never enlarged.
    if (size < tableSize.usual) table.style.fontSize = `${size.toFixed(1)}pt`;
  }
  return body.innerHTML;
}

/** The size at which the longest of what no line parts stands in each column. */
function fittingSize(table: HTMLTableElement, whole: string, wordsOf: (cell: Element) => string[] = () => []): number {
  // Holds the longest unbreakable text of each column, in letters. Six columns of 15 letters take
  // 6 × (15 + 2) = 102, so the size is 10.5 × 78 / 102, about 8.0. Twelve columns of 10 take 144
  // and give about 5.7, which is under the least size. A table without cells gives Infinity and so
  // stays as it is.
  const columns: number[] = [];
  for (const { cells } of table.rows) {
    for (const [column, cell] of [...cells].entries()) {
      const texts = [...wordsOf(cell), ...[...cell.querySelectorAll(whole)].map(({ textContent }) => textContent)];
      // An empty cell adds no letters, but its column still takes up its padding.
      columns[column] = Math.max(columns[column] ?? 0, ...texts.map(({ length }) => length));
    }
  }
  return (tableSize.usual * lettersOfPage) / columns.reduce((sum, longest) => sum + longest + lettersOfPadding, 0);
}

/** One answer as a page that can be printed and passed on. */
export function buildAnswerExportHtml(text: string, title = answerTitle(text)): string {
  if (!text.trim()) throw new Error(documentTexts.empty);
  const content = withWholeTables(renderMessageHtml(text));
  // Text that renders to nothing is reported as an error instead of giving a page with only a
  // header and footer.
  if (!content) throw new Error(documentTexts.notRendered);
  const name = title.trim() || documentTexts.title;
  const isPersian = isMostlyPersian(text);
  // Sets the page around the answer: language, direction and the side of the text. The answer
  // itself gets its direction from `resolveMessageDirection` below, so the two may differ.
  const [language, direction] = isPersian ? ['fa', 'rtl'] : ['en', 'ltr'];
  return `<!doctype html>
<html lang="${language}" dir="${direction}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=794, initial-scale=1">
<title>${escapeHtml(name)}</title>
<style>${styles(isPersian ? 'right' : 'left')}</style>
</head>
<body>
<div class="pdf-page">
<div class="pdf-header">${documentTexts.header}</div>
${mixedTextHtml('h1', 'pdf-title', name)}
<div class="pdf-content" dir="${resolveMessageDirection(text)}">${content}</div>
${mixedTextHtml('div', 'pdf-footer', documentTexts.footer)}
</div>
</body>
</html>`;
}

export async function exportAnswerAsPdf(text: string): Promise<void> {
  await exportHtmlAsPdf(buildAnswerExportHtml(text), toSafeFileName(answerTitle(text)), 'clinicalkey');
}

/**
 * Unlike the PDF, this goes through `saveFile`: a download in the browser, the share sheet on a
 * phone.
 */
export async function exportAnswerAsHtml(text: string): Promise<void> {
  const page = new Blob([buildAnswerExportHtml(text)], { type: 'text/html;charset=utf-8' });
  const title = answerTitle(text);
  await saveFile(page, `${toSafeFileName(title)}.html`, documentTexts.save);
}
