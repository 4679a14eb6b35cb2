/*
 * Leaves a chapter, builds it afresh and checks that `returnTo` brings back its open sections and
 * scroll position from the `place` of the first keeper. It measures real layout, so it needs a
 * browser that lays out the page.
 */
import { convertSectionTabsToAccordions } from '../toolkit/chapter-layout/accordions';
import { PlaceKeeper } from './reading-place';

const section = (
  title: string,
  state: string,
) => `<div class="contentSectionTab ${state}"><h2 class="expand-collapse-heading">${title}</h2>
  <div class="contentBody">${`<p style="height: 90px">${title}</p>`.repeat(9)}</div></div>`;

/** Shows the chapter as it comes from the publisher, its first section open. */
function show() {
  document.body.innerHTML = `<div style="height: 300px; overflow: auto"><article>${section('One', '')}${section('Two', 'collapsed')}</article></div>`;
  const area = document.querySelector('div')!;
  const body = document.querySelector('article')!;
  convertSectionTabsToAccordions(body);
  const scroller = {
    getScrollElement: () => Promise.resolve(area),
    scrollToPoint: (_x: number, y: number) => Promise.resolve(void (area.scrollTop = y)),
  };
  const headers = [...body.querySelectorAll('button')];
  return {
    area,
    headers,
    keeper: new PlaceKeeper(body, area, scroller),
    open: () => headers.map((header) => header.ariaExpanded),
  };
}

it.each([
  [0, ''],
  [700, ''],
  [700, ' under the page that opens'],
])('Back finds the sections as they were and the text scrolled by %i pixels%s', async (scrolled, isCovered) => {
  const before = show();
  // One click on each swaps them: the first section closes and the second opens, the opposite of a
  // fresh chapter.
  for (const header of before.headers) header.click();
  before.area.scrollTop = scrolled;
  // `elementFromPoint` now meets only this cover, so the line has to come from `lineBehind`, which
  // measures the pieces.
  if (isCovered) document.body.insertAdjacentHTML('beforeend', '<div style="position: fixed; inset: 0"></div>');
  const { place } = before.keeper;
  before.keeper.stop();
  // Replaces the whole body, and the cover with it.
  const after = show();
  expect(after.open()).toEqual(['true', 'false']);
  await after.keeper.returnTo(place);
  after.keeper.stop();
  expect([after.open(), after.area.scrollTop]).toEqual([['false', 'true'], scrolled]);
});
