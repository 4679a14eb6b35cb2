/*
 * Runs the two ways of keeping measures on one line against a real document, one for an article
 * and one for a plain text. The tests need a browser that lays text out, since `shortestLines`
 * reads the line ends from the boxes of single letters. The first test checks what is done at once
 * and that highlights survive it; the last one waits for the work that is put off until after
 * painting.
 */
import { applyHighlight, restoreHighlights } from '../highlights/highlight-engine';
import { textNodesUnder } from '../html/text-nodes';
import { keepMeasuresOnLine, withMeasuresOnLine } from './keep-on-line';

it('no line ends between a number and its unit or sign, and highlights come back as before', () => {
  const html = '<p>Give <b>500 mg</b> every 8 hours if eGFR ≥ 30 mL/min, for 2 or 3 patients.</p>';
  document.body.innerHTML = `<div class="book-content-body">${html}</div>`;
  const root = document.querySelector('div')!;
  const selected = document.createRange();
  selected.setStart(root.querySelector('b')!.firstChild!, 0);
  // Offset 8 ends the selection behind " every 8", right before a blank that gets replaced.
  // Replacing one sign leaves this end in place, while setting the whole text anew would throw it
  // back to 0.
  selected.setEnd(root.querySelector('p')!.lastChild!, 8);
  keepMeasuresOnLine(root);
  expect(root.textContent.replaceAll('\u00a0', '_')).toBe('Give 500_mg every 8_hours if eGFR ≥_30_mL/min, for 2 or 3 patients.');
  expect(selected.toString()).toBe('500\u00a0mg every 8');
  const highlightedText = applyHighlight(selected, 'green', root)!;
  expect(highlightedText).toBe('500 mg every 8');
  // Plain blanks are back and the marks are gone, so the stored text must be found again in
  // untouched markup. It crosses the edge of the bold element and therefore comes back as two
  // marks.
  root.innerHTML = html;
  restoreHighlights(root, [{ highlightedText, colour: 'green' }]);
  expect([...root.querySelectorAll('mark')].map((mark) => mark.textContent)).toEqual(['500 mg', ' every 8']);
});

/** Where the lines of a text end when each is as short as it can be. */
function shortestLines(element: Element): string[] {
  // Without any width a line ends wherever it may, and `overflow-wrap: normal` keeps words from
  // being cut.
  element.setAttribute('style', 'width: 0; overflow-wrap: normal');
  const lines: string[] = [];
  let bottom = -Infinity;
  for (const node of textNodesUnder(element, 'script')) {
    for (let place = 0; place < node.length; place++) {
      const letter = document.createRange();
      letter.setStart(node, place);
      letter.setEnd(node, place + 1);
      // Signs without width, such as the word joiner behind a dash, are passed over, so the
      // article and the plain text can give equal lines.
      const box = letter.getBoundingClientRect();
      if (box.width && box.top > bottom) lines.push('');
      // One pixel less, so that a next line whose box touches this one still counts as lower.
      if (box.width) bottom = Math.max(bottom, box.bottom - 1);
      if (box.width) lines[lines.length - 1] += node.data[place];
    }
  }
  return lines.map((line) => line.replace(/\s/g, ' ').trim());
}

it.each([
  ['Give 1 250 mg at – 20 °C – or –5 – now', ['Give', '1 250 mg', 'at', '– 20 °C', '–', 'or', '–5', '–', 'now']],
  ['take 1\u2009250 mg or 5–10 g', ['take', '1 250 mg', 'or', '5–10 g']],
  ['روزانه 4.5 گرم یا ۵ تا ۱۰ گرم', ['روزانه', '4.5 گرم', 'یا', '۵', 'تا', '۱۰ گرم']],
])('lets the lines of "%s" end between words only', (text, lines) => {
  // In the article a dash is held by the class `measure`, which does nothing without this style;
  // the plain text needs no style.
  document.body.innerHTML = '<style>.measure { white-space: nowrap }</style><p></p><p></p>';
  const [article, message] = document.querySelectorAll('p');
  article.textContent = text;
  keepMeasuresOnLine(article);
  message.textContent = withMeasuresOnLine(text);
  expect([shortestLines(article), shortestLines(message)]).toEqual([lines, lines]);
});

it('reaches the end of a long article once its beginning is painted', async () => {
  // A thousand texts are more than the 200 that are joined at once, so the last paragraph changes
  // only in the later pieces.
  document.body.innerHTML = `<main>${'<p>Give 5 mg</p>'.repeat(1000)}</main>`;
  keepMeasuresOnLine(document.querySelector('main')!);
  await vi.waitFor(() => expect(document.querySelector('p:last-child')!.textContent).toBe('Give 5\u00a0mg'));
});
