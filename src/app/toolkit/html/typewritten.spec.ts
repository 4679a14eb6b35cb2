/*
 * Runs small HTML samples through releasePageLayout and reads the result back from the page. Each
 * expected pair holds the longest line's letter count and the white-space styles of the sheet's
 * children, so an empty list means that no sheet was made.
 */
import { releasePageLayout } from './page-layout';

const rows = ['Drug      Dose', 'A         5 mg'];
/**
 * Outside "pre", linesOf folds plain blanks into one, so only non-breaking ones keep the column;
 * both rows stay 14 letters long.
 */
const blanks = rows.map((row) => row.replace(/ {2,}/g, (gap) => '&nbsp;'.repeat(gap.length)));

/** The lines that keep their columns, and how long they are. */
function columnsOf(html: string): [string, string][] {
  const page = new DOMParser().parseFromString(html, 'text/html');
  releasePageLayout(page);
  return [...page.querySelectorAll<HTMLElement>('.typewritten')].map((part) => [
    part.style.getPropertyValue('--letters'),
    [...part.children].map((line) => (line as HTMLElement).style.whiteSpace).join(),
  ]);
}

// In the tabs case "10 years" fills eight letters, so its tab reaches 16 and "5  mL" ends the line
// at 21.
it.each([
  ['a typed table', `<pre>${rows.join('\n')}</pre>`, [['14', 'pre']]],
  ['one that may wrap', `<pre style="white-space:pre-wrap;font-size:9pt"><code>${rows.join('\n')}</code></pre>`, [['14', 'pre']]],
  ['tabs', '<pre>Age\tDose  x\n10 years\t5  mL</pre>', [['21', 'pre']]],
  ['lines in a typewriter face', `<p style="font-family:'Courier New'">${blanks.join('<br>')}</p>`, [['14', 'nowrap']]],
  ['lines beside paragraphs', `<p>x</p><font face="Courier">${blanks.join('<br>')}</font>`, [['14', 'nowrap']]],
  [
    'a paragraph for each line',
    blanks.map((row) => `<p><span style="font-family:Courier New">${row}</span></p>`).join('\n'),
    [['14', 'nowrap,nowrap']],
  ],
  ['a cell', `<table><tr><td style="font-family:monospace">${blanks.join('<br>')}</td></tr></table>`, [['14', '']]],
  ['no words of a text', `<p>Type <code>a  b</code> or <code>c  d</code></p>`, []],
  ['no running text', `<p style="font-family:Courier">${'First.&nbsp; Then 5&nbsp;&nbsp;mg. '.repeat(9)}</p>`, []],
  ['no other typeface', `<p style="font-family:Arial">${blanks.join('<br>')}</p>`, []],
])('keeps the columns of %s', (_, html, columns) => {
  expect(columnsOf(html)).toEqual(columns);
});
