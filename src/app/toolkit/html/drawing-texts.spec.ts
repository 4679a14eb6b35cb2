/*
 * Checks that HTML boxes inside a drawing become SVG text in the same place. Each drawing passes
 * the sanitiser and is then laid out by the browser, so that the lines can be measured against the
 * rectangle they belong to.
 */
import { sanitiseHtml } from './sanitise';

/** As drawing programs write them: with a box of its own, or placed by styles within the whole drawing. */
it.each([
  [
    'a box with its size',
    '<rect x="10" y="10" width="120" height="50" fill="none" stroke="red"/><foreignObject x="10" y="10" width="120" height="50">' +
      '<div xmlns="http://www.w3.org/1999/xhtml"><p>Give at most <b>500</b> mg every six hours</p><p>10<sup>9</sup>/L</p></div></foreignObject>',
    'Give at most 500 mg every six hours 10^9/L',
  ],
  [
    'a place by styles',
    '<rect x="10" y="10" width="120" height="50" fill="none" stroke="red"/><switch><foreignObject width="100%" height="100%">' +
      '<div style="display:flex;width:118px;height:1px;padding-top:35px;margin-left:11px"><div style="font-size:0px"><div style="font-size:12px">' +
      'Potassium above 5.5</div></div></div></foreignObject><text x="70" y="39">Potassium a...</text></switch>',
    'Potassium above 5.5',
  ],
])('the words of %s stand in it as text of the drawing', (_, drawing, words) => {
  // Must be attached to the document, or every measured rectangle would be empty.
  const place = document.body.appendChild(document.createElement('div'));
  place.innerHTML = sanitiseHtml(`<svg viewBox="0 0 200 100" width="200" height="100">${drawing}</svg>`);
  expect(place.querySelector('foreignObject')).toBeNull();
  const text = place.querySelector('text')!;
  // Covers the whole drawing, so it also proves that the shortened text in the switch is gone and
  // that a blank parts the lines.
  expect(place.textContent).toBe(words);
  // Both cases aim at the middle of this box, 70 and 35: the first by 10 + 120 / 2 and 10 + 50 /
  // 2, the second by 11 + 118 / 2 and its padding of 35.
  const box = place.querySelector('rect')!.getBoundingClientRect();
  for (const line of text.querySelectorAll('tspan')) {
    const range = document.createRange();
    range.selectNodeContents(line);
    const { left, right, top, bottom } = range.getBoundingClientRect();
    expect(left).toBeGreaterThanOrEqual(box.left);
    expect(right).toBeLessThanOrEqual(box.right);
    // Two pixels are allowed because the measured height is that of the font, not of the visible
    // letters.
    expect(top).toBeGreaterThanOrEqual(box.top - 2);
    expect(bottom).toBeLessThanOrEqual(box.bottom + 2);
  }
  const tops = [...text.querySelectorAll('tspan')].map((line) => Number(line.getAttribute('y')));
  // Holds only if no two lines share a height and they run downwards. The numbers need a
  // comparison of their own, as sort would otherwise order them as text.
  expect(tops).toEqual([...new Set(tops)].sort((one, other) => one - other));
  place.remove();
});
