/*
 * Checks in a real layout which parts of an article are marked as held back, and when the marks
 * go. The articles are built from paragraphs of equal length, so that the letters before each part
 * are easy to count.
 */
import { holdBackTheRest, paintBeginningFirst } from './beginning-first';

describe('paintBeginningFirst', () => {
  // Each paragraph has 500 letters: five times 100.
  const paragraphs = (count: number) => `<p>${'dose '.repeat(100)}</p>`.repeat(count);
  let article: HTMLElement;

  beforeEach(() => {
    article = document.createElement('article');
    article.style.font = '17px / 1.7 sans-serif';
    document.body.append(article);
  });

  afterEach(() => article.remove());

  it('leaves out the parts after the first screen, and brings them once that is painted', async () => {
    article.innerHTML = `<div><h2>Dosing</h2>${paragraphs(5)}<section>${paragraphs(30)}</section></div><section>${paragraphs(30)}</section>`;
    const html = article.innerHTML;
    paintBeginningFirst(article);
    const later = [...article.querySelectorAll('[data-after-beginning]')];
    expect(later.at(-1)).toBe(article.lastElementChild);
    // A marked part is not searched further, so marks never nest.
    expect(later.some((part) => part.parentElement?.closest('[data-after-beginning]'))).toBe(false);
    // If it began higher, the reader would see a gap on the first screen.
    expect(later[0].getBoundingClientRect().top).toBeGreaterThan(window.innerHeight);
    const first = [...article.querySelectorAll('p')].filter((p) => !p.closest('[data-after-beginning]'));
    expect(first.length).toBeLessThan(15);
    await vi.waitFor(() => expect(article.innerHTML).toBe(html));
  });

  it('brings the rest as far as it is ready', () => {
    article.innerHTML = `<div>${paragraphs(5)}</div>` + `<section>${paragraphs(9)}</section>`.repeat(3);
    const [beginning, ...parts] = article.children;
    const heldBack = () => parts.map((part) => part.hasAttribute('data-after-beginning'));
    const bring = holdBackTheRest(article);
    expect([bring(beginning.firstChild!), heldBack()]).toEqual([false, [true, true, true]]);
    // The node lies inside the second section. The first section ends before it and is brought;
    // the second contains it, so it stays held back and the answer is true.
    expect([bring(parts[1].lastChild!.firstChild!), heldBack()]).toEqual([true, [false, true, true]]);
    expect([bring(), heldBack()]).toEqual([false, [false, false, false]]);
  });

  it('shows a short article whole', () => {
    // 1,500 letters; a screen of 720 by 800 px is reckoned to hold 2,400.
    article.innerHTML = `<div>${paragraphs(3)}</div>`;
    paintBeginningFirst(article);
    expect(article.querySelector('[data-after-beginning]')).toBeNull();
  });
});
