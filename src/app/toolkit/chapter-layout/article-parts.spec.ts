/*
 * Checks on a rendered page that only long articles are split into parts the browser may skip, and
 * that scrolling still lands in the right place among parts that have no real height yet. The
 * articles are built from equal sections, put into a scrolling box and marked before anything
 * measures them.
 */
import { scrollToElement } from '../reading/scroll-to-element';
import { markArticleParts } from './article-parts';

/**
 * A paragraph has 12 × 39 = 468 letters, so every section passes the 300 that a part needs. 20
 * sections stay far below the 60,000 of a long article, while 200 come to about 94,000.
 */
const paragraph = `<p>${'A sentence of some length stands here. '.repeat(12)}</p>`;
const article = (sections: number) =>
  `<article><h1>Title</h1>${`<section><h2>Case</h2>${paragraph}<br><br><br></section>`.repeat(sections)}</article>`;

function show(html: string): HTMLElement {
  document.body.innerHTML = `<style>.article-part { content-visibility: auto; contain-intrinsic-block-size: auto 40px }</style>
    <div style="height: 500px; overflow: auto"><div class="book-content-body">${html}</div></div>`;
  const body = document.querySelector<HTMLElement>('.book-content-body')!;
  markArticleParts(body);
  return body;
}

it('leaves short articles alone', () => {
  expect(show(article(20)).querySelectorAll('.article-part')).toHaveLength(0);
});

it('leads to a place in a long article although the parts before it have not been laid out', async () => {
  const parts = show(article(200)).querySelectorAll('.article-part');
  expect(parts).toHaveLength(200);
  const area = document.querySelector<HTMLElement>('body > div')!;
  const scroller = { getScrollElement: async () => area, scrollToPoint: async (x: number, y: number) => area.scrollTo(x, y) };
  const distance = (part: Element) => part.getBoundingClientRect().top - area.getBoundingClientRect().top;
  await scrollToElement(parts[150], scroller, () => 72, 0);
  // A precision of -1 allows a difference of less than 5 pixels.
  expect(distance(parts[150])).toBeCloseTo(72, -1);
  // The area cannot scroll past its end, so the last part is checked against the end and not
  // against its own top.
  await scrollToElement(parts[199], scroller, () => 0, 0);
  expect(area.scrollTop + area.clientHeight).toBeCloseTo(area.scrollHeight, -1);
});
