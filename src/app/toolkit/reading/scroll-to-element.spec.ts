/*
 * Checks that `scrollToElement` leaves the scroll position alone once its element has left the
 * page.
 */
import { scrollToElement } from './scroll-to-element';

it('lets go of a place whose article has gone meanwhile', async () => {
  document.body.innerHTML = `<div style="height: 300px; overflow: auto"><div style="height: 3000px"></div><p>Dose</p></div>`;
  const area = document.querySelector('div')!;
  const scroller = { getScrollElement: async () => area, scrollToPoint: async (x: number, y: number) => area.scrollTo(x, y) };
  const place = area.querySelector('p')!;
  const scrolling = scrollToElement(place, scroller, () => 72, 0);
  // One microtask lets the first scroll start, so the element vanishes before the frames that
  // follow the aim.
  await Promise.resolve();
  place.remove();
  area.scrollTop = 1200;
  await scrolling;
  expect(area.scrollTop).toBe(1200);
});
