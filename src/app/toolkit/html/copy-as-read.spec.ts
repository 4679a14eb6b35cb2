/*
 * Sends made-up copy events through copyAsRead and reads what it put on the clipboard. A helper
 * fills the page, selects part of it and returns the clipboard's data, or null where the handler
 * left the copying to the browser. The cases cover signs that plain text would lose, unseen parts,
 * frames and tables, and then texts that must be left alone.
 */
import { copyAsRead } from './copy-as-read';

const copyOf = (html: string, selected = 'main') => {
  document.body.innerHTML = `<main>${html}</main>`;
  document.getSelection()!.selectAllChildren(document.querySelector(selected)!);
  const event = new ClipboardEvent('copy', { clipboardData: new DataTransfer(), bubbles: true, cancelable: true });
  // The handler takes the page from currentTarget, so it has to listen on the document, which the
  // event reaches by bubbling. With "once", no listener is left over for the next case.
  document.addEventListener('copy', copyAsRead, { once: true });
  document.querySelector(selected)!.dispatchEvent(event);
  // A prevented default is the sign that the handler wrote its own copy.
  return event.defaultPrevented ? event.clipboardData! : null;
};

it.each([
  ['a power', '<p>50 × 10<sup>9</sup>/L</p>', '50 × 10^9/L'],
  ['a fraction', '<p>2<sup>1</sup>/<sub>2</sub> tablets</p>', '2 1/2 tablets'],
  ['the mark of a source', '<p>INR 2.5<a class="abstract_t" href="#">4</a></p>', 'INR 2.5 [4]'],
  ['a sign that is a picture', '<p>K <img alt="≥"> 5.5</p>', 'K ≥ 5.5'],
  ['a sort key', '<p><i style="display:none">0010</i>10<sup>9</sup>/L</p>', '10^9/L'],
  ['what was crossed out', '<p>Give <del>100</del> 10 mg</p>', 'Give 10 mg'],
  [
    'a closed section',
    '<p>m<sup>2</sup></p><div class="is-collapsed"><div class="mhmedical-accordion__panel">5 mg</div></div>',
    'm²',
  ],
])('what is copied of %s reads as on the page', (_, html, text) => {
  const copy = copyOf(html)!;
  expect(copy.getData('text/plain')).toBe(text);
  // Only the closed section holds these words, so this line matters for that case alone.
  expect(copy.getData('text/html')).not.toContain('5 mg');
});

it('what is copied out of a frame reads as in it', () => {
  document.body.innerHTML = '<iframe></iframe>';
  // A frame has its own document, selection and element classes, so a check against the outer
  // window's classes would fail for its nodes.
  const page = document.querySelector('iframe')!.contentDocument!;
  page.body.innerHTML = '<p>50 × 10<sup>9</sup>/L <i style="display:none">0010</i>daily</p>';
  page.getSelection()!.selectAllChildren(page.body);
  const event = new ClipboardEvent('copy', { clipboardData: new DataTransfer(), bubbles: true, cancelable: true });
  page.addEventListener('copy', copyAsRead);
  page.querySelector('p')!.dispatchEvent(event);
  expect(event.clipboardData!.getData('text/plain')).toBe('50 × 10^9/L daily');
});

it('cells stay a table for word processors, and Persian is led from the right', () => {
  const row = '<tr><td>Platelets</td><td>50 × 10<sup>9</sup>/L</td></tr>';
  // Only the two cells are selected. The handler wraps them in copies of the row, body and table
  // around them and stops at the div; the outer div expected below is its own, with the direction
  // it read from the page.
  const copy = copyOf(`<div dir="rtl"><table class="x"><tbody>${row}</tbody></table></div>`, 'tr')!;
  expect(copy.getData('text/plain')).toBe('Platelets | 50 × 10^9/L');
  expect(copy.getData('text/html')).toBe(`<div dir="rtl"><table class="x"><tbody>${row}</tbody></table></div>`);
});

it('what the browser copies well, and what is typed, is left to it', () => {
  expect(copyOf('<p>5 mg <b>daily</b></p>')).toBeNull();
  // Here the power would call for a rewritten copy, but the event comes from an editable field,
  // which is checked first.
  expect(copyOf('<div contenteditable="true">10<sup>9</sup></div>', 'div')).toBeNull();
});
