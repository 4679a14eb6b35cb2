import { readHtml } from '../html/read-html';
import { activateSearchMark, markSearchMatches } from '../search/in-article-search';
import { findFragmentTarget } from './find-target';
import { assignHeadingIds, assignHeadingIdsInHtml } from './headings';
import { revealAbstractReference, revealContentTarget, revealLexiReferences } from './reveal';

/** The found element is told by its title. */
it.each([
  ['H12', '<p id="H12-section" title="x">a</p>'],
  ['s1', '<div class="mhmedical-accordion" title="x"><i data-mhmedical-section-id="s1"></i></div>'],
  [
    'Fig1',
    '<div class="contentSection"><a name="fig1"></a></div><div class="figureSection" title="x"><a name="fig1"></a><img></div>',
  ],
  ['tbl1', '<div class="tableSection" title="x"><table style="display:none"><tr><td><a name="tbl1">a</table></div>'],
  ['row1', '<div class="tableSection" title="x"><div hidden><table id="t"><tr id="row1"><td>a</table></div></div>'],
  ['Treatment', '<h1>Sepsis</h1><h2 title="x">Treatment of sepsis</h2>'],
  ['Treatment of sepsis', '<h2 title="x">Treatment</h2>'],
  ['Dose in renal failure', '<h2>Dose</h2><h3 title="x">Dose in renal failure</h3>'],
  ['Dose', '<h2>Dose in renal failure</h2><h5 title="x">Dose</h5>'],
  ['درمان‌ها', '<h2 title="x">درمانها</h2>'],
  ['Below 50 × 109/L', '<h2>Below 50</h2><h2 title="x">Below 50 × 10^9/L</h2>'],
  ['Below 50 × 10^9/L', '<h2>Below 50</h2><h2 title="x">Below 50 × 10<sup>9</sup>/L</h2>'],
  ['Doses1', '<h2>Dose</h2><h2 title="x">Doses [1]</h2>'],
  ['f3', '<figure data-id="jumplink-f3" title="x"></figure>'],
  ['12', '<ol id="reference"><li title="x"><a data-abstract-numbers="11, 12">a</a></ol>'],
  ['12', '<ol id="reference"><li><a data-abstract-numbers="12">a</a></ol><p id="reference-12" title="x">'],
  ['a1', '<p id="lexi-content-ref-a1" title="x">'],
  ['IV', '<b class="headingAnchor" title="x">IV: Dose</b>'],
  ['ox-h-1', '<h2>ox-h-1 gene</h2>', false],
  ['a"]b:c', '<p>a</p><p id=\'a"]b:c\' title="x">'],
  ['ab', '<h2>abdomen</h2>', false],
  ['dose%20b', '<p id="dose b" title="x">'],
  ['a%20b', '<p id="a b"></p><p id="a%20b" title="x">'],
])('finds what %s means', (id, html, found = true) => {
  // Each row is attached to the document for its lookup and taken out again, so that the ids of
  // one row are not in the way of the next.
  const root = document.body.appendChild(document.createElement('div'));
  root.append(...readHtml(html).body.childNodes);
  // A decoy carries no title, so landing on it gives null and fails a row that expects "x". For
  // "Dose" the h2 that merely begins with the word must lose to the h5 that is exactly it.
  expect(findFragmentTarget(id, root)?.getAttribute('title') ?? null).toBe(found ? 'x' : null);
  root.remove();
});

// The outline turns H9 into the title "Follow-up", and the heading with that title is the answer.
// For x1 only the label helps: it matches the beginning of a title in any letter case, and the
// heading then takes x1 as its id.
it('finds a heading by its outline entry or label, and keeps the id for the next time', () => {
  const root = readHtml('<h2>Dose in renal failure</h2><h2>Follow-up</h2>').body;
  const outline = readHtml('<a class="outline-link" data-section-name="H9">Follow-up</a>').body;
  expect(findFragmentTarget('H9', root, outline)?.textContent).toBe('Follow-up');
  expect(findFragmentTarget('x1', root, null, 'dose in renal')?.id).toBe('x1');
  // "dose in" begins two titles now, so the label has to decide. The heading chosen has an id
  // already and must keep it, since links may point to it.
  root.prepend(...readHtml('<h2>Dose</h2><h2 id="own">Dose in children</h2>').body.childNodes);
  expect(findFragmentTarget('dose in', root, null, 'Dose in children')?.id).toBe('own');
});

it('gives headings the ids of the outline, of the route, and made-up ones', () => {
  const html =
    '<h1 class="oxford-chapter-title">Asthma</h1><h2>Causes</h2><h2 id="own">Signs</h2><h3>Tests</h3><h2>Treatment</h2>';
  const outline = '<a href="#c%201">Causes</a><a data-fragment-id="t">Tests</a>';
  // Ids in document order, with an empty string for a heading that has none.
  const ids = (root: ParentNode) => [...root.querySelectorAll('h1, h2, h3')].map((heading) => heading.id);
  const named = readHtml(assignHeadingIdsInHtml(html, outline));
  // The chapter title stays without an id, "c%201" arrives decoded, and "own" is not replaced.
  // "Treatment" is missing from the outline and gets a made-up id, whose 4 is its place among the
  // five headings counted from zero.
  expect(ids(named)).toEqual(['', 'c 1', 'own', 't', 'ox-h-4']);
  // The id of the route is trimmed and may replace a made-up id, here on the heading that the
  // label names.
  assignHeadingIds(named, { targetId: ' route ', labelHint: 'Treatment' });
  expect(ids(named)[4]).toBe('route');
});

it.each([
  [
    'exact titles first',
    '<h2>Dose</h2><h2>Dose in renal failure</h2>',
    '<a href="#renal">Dose in renal failure</a><a href="#dose">Dose</a>',
    'dose renal',
  ],
  [
    'the sections that have them already',
    '<h2 id="h1">Dose</h2><section id="renal"><h2 id="h2">Dose in renal failure</h2></section>',
    '<a href="#renal">Dose in renal failure</a>',
    'h1 h2',
  ],
  [
    'equal titles in their order',
    '<h2>Adults</h2><h3>Dose</h3><h2>Children</h2><h3>Dose</h3>',
    '<a href="#a">Adults</a><a href="#ad">Dose</a><a href="#c">Children</a><a href="#cd">Dose</a>',
    'a ad c cd',
  ],
])('gives the ids of an outline to %s', (_name, html, outline, expected) => {
  // The first outline lists the longer title before "Dose", and the third has "Dose" twice.
  // Neither taking the first similar heading nor looking up titles alone would give the expected
  // order.
  const headings = readHtml(assignHeadingIdsInHtml(html, outline)).querySelectorAll('h2, h3');
  expect([...headings].map(({ id }) => id).join(' ')).toBe(expected);
});

describe('revealing', () => {
  /** A page that was left, still in the document, before the one that shows. */
  const article = `
    <div class="ion-page" style="display:none"><div class="content-viewer-body"><p id="s2">old</p></div></div>
    <div class="ion-page"><div id="area" style="height:200px;overflow:auto"><div class="content-viewer-body"><div style="height:900px"></div>
      <section class="mhmedical-accordion is-collapsed"><button class="mhmedical-accordion__header" aria-expanded="false">Dose</button>
      <div class="mhmedical-accordion__panel"><p id="s2">new</p></div></section>
      <p id="lexi-content-ref-b">b</p><p id="lexi-content-ref-a">a</p><details><summary>More</summary><p id="more">five</p><p id="reference-3">r</p></details><div style="height:900px"></div></div></div></div>`;
  let page: Element;
  // Takes the first match in document order, which for a selector that fits both pages lies in the
  // hidden one.
  const find = (selector: string) => page.querySelector<HTMLElement>(selector)!;
  // Sets the position without animation and ignores x, as the area scrolls only up and down.
  const scrollToPoint = vi.fn(async (_x: number, y: number) => void (find('#area').scrollTop = y));
  const scroller = { getScrollElement: async () => find('#area'), scrollToPoint };
  // Measured from the edge of the scrolling area, so the place of the area in the window does not
  // matter.
  const topInArea = (element: Element) => element.getBoundingClientRect().top - find('#area').getBoundingClientRect().top;

  // Revealing opens sections, adds classes and scrolls, so each test gets a fresh copy of the
  // article.
  beforeEach(() => {
    page = document.body.appendChild(document.createElement('div'));
    page.append(...readHtml(article).body.childNodes);
  });
  afterEach(() => page.remove());

  it('opens the sections around a target of the visible page and scrolls below the top', async () => {
    expect(await revealContentTarget('s2', scroller)).toBe(true);
    const header = find('.mhmedical-accordion__header');
    expect(find('.mhmedical-accordion').className).toBe('mhmedical-accordion is-open');
    expect(header.getAttribute('aria-expanded')).toBe('true');
    expect(Math.round(topInArea(find('.mhmedical-accordion__panel p')))).toBeGreaterThan(0);
    // The id s2 stands in both pages, and "new" shows that the hidden one was passed over. The
    // class is still there because it stays for 2200 ms.
    expect(find('.content-target-highlight').textContent).toBe('new');
  });

  it('waits for an article that is still being laid out, and gives up after a while', async () => {
    // Held in a variable, because no selector finds it once it is taken out.
    const late = find('#reference-3');
    late.remove();
    // The pauses between ten tries add up to 400 ms, so an item that comes after 100 ms is still
    // found. The selector names the last page, as the hidden one has an article body too.
    setTimeout(() => find('.ion-page:last-child .content-viewer-body').append(late), 100);
    await revealAbstractReference('3', scroller);
    expect(late.className).toBe('reference-highlight');
    // No element fits the selector, so there is nothing to search in on any try and the answer is
    // false after the last one.
    expect(await revealContentTarget('nowhere', scroller, '.nothing')).toBe(false);
  });

  // The rows hold functions because the table is built before beforeEach has set the page.
  it.each([
    ['link', () => revealContentTarget('more', scroller)],
    ['citation', () => revealAbstractReference('3', scroller)],
    ['match', () => activateSearchMark(markSearchMatches(find('details'), 'five')[0], scroller)],
  ])('opens the fold to which a %s leads', async (_, reveal) => {
    await reveal();
    expect(find('details').hasAttribute('open')).toBe(true);
  });

  // The notes are named with and without their prefix, and "gone" belongs to none, which must not
  // spoil the others. Note b comes first in the article, but a is named first and is the one to
  // scroll to, 72 pixels below the top.
  it('flashes all reference notes and scrolls to the first named', async () => {
    expect(await revealLexiReferences(['a', 'lexi-content-ref-b', 'gone'], scroller)).toBe(true);
    expect(page.querySelectorAll('.reference-highlight')).toHaveLength(2);
    expect(Math.round(topInArea(find('#lexi-content-ref-a')))).toBe(72);
    expect(await revealLexiReferences([], scroller)).toBe(false);
  });
});
