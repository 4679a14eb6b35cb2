import { applyHighlight, restoreHighlights } from '../highlights/highlight-engine';
import { keepMeasuresOnLine } from './keep-on-line';

it('no line ends between a number and its unit or sign, and highlights come back as before', () => {
  const html = '<p>Give <b>500 mg</b> every 8 hours if eGFR ≥ 30 mL/min, for 2 or 3 patients.</p>';
  document.body.innerHTML = `<div class="book-content-body">${html}</div>`;
  const root = document.querySelector('div')!;
  const selected = document.createRange();
  selected.setStart(root.querySelector('b')!.firstChild!, 0);
  selected.setEnd(root.querySelector('p')!.lastChild!, 8);
  keepMeasuresOnLine(root);
  expect(root.textContent.replaceAll('\u00a0', '_')).toBe('Give 500_mg every 8_hours if eGFR ≥_30_mL/min, for 2 or 3 patients.');
  expect(selected.toString()).toBe('500\u00a0mg every 8');
  const highlightedText = applyHighlight(selected, 'green', root)!;
  expect(highlightedText).toBe('500 mg every 8');
  root.innerHTML = html;
  restoreHighlights(root, [{ highlightedText, colour: 'green' }]);
  expect([...root.querySelectorAll('mark')].map((mark) => mark.textContent)).toEqual(['500 mg', ' every 8']);
});

it('reaches the end of a long article once its beginning is painted', async () => {
  document.body.innerHTML = `<main>${'<p>Give 5 mg</p>'.repeat(1000)}</main>`;
  keepMeasuresOnLine(document.querySelector('main')!);
  await vi.waitFor(() => expect(document.querySelector('p:last-child')!.textContent).toBe('Give 5\u00a0mg'));
});
