/*
 * Checks that a search marks what a reader would call the same words, gives each match one number
 * however many elements it runs through, and leaves the markup as it was once the marks are
 * cleared. The tests then follow a match as it becomes active and is scrolled to, and the last
 * ones settle the direction of short texts. Each article replaces the whole body of the document,
 * so nothing remains of the one before.
 */
import { atOnce } from '../../core/ui/in-pieces';
import { activateSearchMark, clearSearchMarks, markMatchesInPieces, markSearchMatches } from './in-article-search';
import { resolveTextDirection } from './text-direction';

/**
 * The class of the wrapper matters: activating a mark without a given root looks for its article
 * by such a class.
 */
function article(html: string): HTMLElement {
  document.body.innerHTML = `<div class="book-content-body">${html}</div>`;
  return document.body.querySelector('div')!;
}

describe('search in an article', () => {
  it.each([
    ['any letter case', '<p>ACE and ace</p>', 'aCe', ['ACE', 'ace']],
    ['no overlaps', '<p>aaaa</p>', 'aa', ['aa', 'aa']],
    ['half-spaces in the article', '<p>نمی‌شود، می‌شود</p>', 'میش', ['می‌ش', 'می‌ش']],
    ['half-spaces in the query', '<p>کتابها</p>', 'کتاب‌ها', ['کتابها']],
    ['soft hyphens in the article', '<p>amoxi\u00adcil\u00adlin</p>', 'amoxicillin', ['amoxi\u00adcil\u00adlin']],
    ['soft hyphens in the query', '<p>amoxicillin</p>', 'amoxi\u00adcillin', ['amoxicillin']],
    ['letters that grow in lower case before the word', '<p>İİİ dose</p>', 'DOSE', ['dose']],
    ['a line break of the source', '<p>blood\n   pressure</p>', 'blood pressure', ['blood\n   pressure']],
    ['signs that mean something in a pattern', '<p>5 (mg/kg) [a] 5-6 ab</p>', '(mg/kg) [a]', ['(mg/kg) [a]']],
    ['the signs that print has and keyboards lack', '<p>Crohn’s, 2–4 mg</p>', "crohn's, 2-4", ['Crohn’s, 2–4']],
    ['letters and digits of an Arabic keyboard', '<p>کلیه ۲۰ و 20</p>', 'كليه ٢٠ و ۲۰', ['کلیه ۲۰ و 20']],
    ['a hyphen', '<p>beta-blocker</p>', 'a-b', ['a-b']],
    ['nothing that only the source joins', '<p><b style="display:block">At most 5</b>10 mg</p>', '510', []],
    ['no hidden sort key', '<p><i style="display:none">0010</i>15 mg</p>', '0010', []],
    ['text of highlights', '<p><mark class="content-highlight">low dose</mark></p>', 'dose', ['dose']],
    [
      'the article only',
      '<style>dose{}</style><div class="content-highlight-toolbar">dose</div><p hidden="">dose</p><svg><text>dose</text></svg>',
      'dose',
      [],
    ],
    ['two letters at least', '<p>a a</p>', ' a ', []],
    ['blanks', '<p>a  a</p>', '   ', []],
  ])('knows %s', (_, html, query, expected) => {
    const root = article(html);
    const before = root.innerHTML;
    const marks = markSearchMatches(root, query);
    // Each match of these rows lies within one text node, so its mark holds the whole match,
    // unseen signs and line breaks included.
    expect(marks.map((mark) => mark.textContent)).toEqual(expected);
    expect(marks.map((mark) => mark.dataset['searchIndex'])).toEqual(expected.map((_, index) => String(index)));
    // A second search takes the old marks away first, so it must count the same matches and not
    // add to them.
    expect(markSearchMatches(root, query).length).toBe(expected.length);
    clearSearchMarks(root);
    // Clearing has to put back the exact markup, highlights and hidden parts included.
    expect(root.innerHTML).toBe(before);
  });

  it('misses nothing where a highlight cuts the text apart while it is searched', () => {
    const root = article('<p>first dose</p><p>a low dose, a high dose</p>');
    const search = markMatchesInPieces(root, 'dose');
    // The first step stops before the first paragraph is marked, the second after it and before
    // the next. The lines have been collected by then, so the cut below falls between collecting
    // and marking.
    for (let piece = 0; piece < 2; piece++) search.next();
    // Twelve characters are "a low dose, ", so the collected node keeps only the first "dose" of
    // its line. The search sees the changed text and starts again, clearing the mark it had made,
    // so the numbers still run from 0 to 2.
    (root.lastElementChild!.firstChild as Text).splitText(12);
    expect(atOnce(search).map((mark) => mark.dataset['searchIndex'])).toEqual(['0', '1', '2']);
  });

  it('finds what runs through formatting, but not from one paragraph or line into the next', () => {
    const root = article(
      '<p>SpO<sub>2</sub> <mark class="content-highlight">low</mark> dose, lo<b>w do</b>se</p><p>low</p><p>dose</p>low<br>dose',
    );
    const before = root.innerHTML;
    // The number of each piece followed by its text: "02" is the "2" of match 0.
    const pieces = () =>
      [...root.querySelectorAll<HTMLElement>('.content-search-mark')].map(
        (mark) => mark.dataset['searchIndex'] + mark.textContent,
      );
    expect(markSearchMatches(root, 'spo2')).toHaveLength(1);
    expect(pieces()).toEqual(['0SpO', '02']);
    const marks = markSearchMatches(root, 'low dose');
    // Only the first piece of a match is returned. The last "low" and "dose" are parted by a
    // paragraph in one place and by a line break in the other, so they add no match.
    expect(marks.map((mark) => mark.textContent)).toEqual(['low', 'lo']);
    expect(pieces()).toEqual(['0low', '0 dose', '1lo', '1w do', '1se']);
    // Not awaited, because the classes are set before the first wait inside. Match 1 consists of
    // "lo", "w do" and "se", and all three become active.
    void activateSearchMark(marks[1]);
    expect(root.querySelectorAll('.content-search-mark--active')).toHaveLength(3);
    clearSearchMarks(root);
    expect(root.innerHTML).toBe(before);
  });

  it('keeps a highlight that was made while the marks were there', () => {
    const root = article('<p>low dose</p>');
    // Puts a highlight inside a search mark, as happens when a reader highlights a word just
    // found.
    markSearchMatches(root, 'dose')[0].innerHTML = '<mark class="content-highlight">dose</mark>';
    // A query without matches still clears the old marks, and this must unwrap them without losing
    // the elements inside.
    expect(markSearchMatches(root, 'zz')).toEqual([]);
    expect(root.innerHTML).toBe('<p>low <mark class="content-highlight">dose</mark></p>');
  });

  it('brings one match at a time to a third of the visible height', async () => {
    const root = article(`<p>dose</p><p style="height: 900px"></p>
      <section class="mhmedical-accordion is-collapsed"><p>dose</p></section><p style="height: 900px"></p>`);
    // The article is its own scrolling area, 200 pixels high, so the place for a mark is 0.35 ×
    // 200 = 70 pixels below its top. The tall paragraphs leave enough room to scroll there.
    root.style.cssText = 'height: 200px; overflow: auto; font: 16px monospace';
    const scroller = {
      getScrollElement: async () => root,
      scrollToPoint: async (x: number, y: number) => root.scrollTo(x, y),
    };
    const marks = markSearchMatches(root, 'dose');
    await activateSearchMark(marks[0], scroller);
    // The first match stands at the very top. Having it 70 pixels down would need a position below
    // zero, so the area stays at 0.
    expect(root.scrollTop).toBe(0);
    await activateSearchMark(marks[1], scroller);
    // A precision of -0.5 allows a difference of about 1.6 pixels, half of 10 to the power of 0.5.
    expect(marks[1].getBoundingClientRect().top - root.getBoundingClientRect().top).toBeCloseTo(70, -0.5);
    expect([...root.querySelectorAll('.content-search-mark--active')]).toEqual([marks[1]]);
    expect(root.querySelector('section')!.classList).toContain('is-open');
  });
});

it.each([
  ['… «سلام» Hello', 'rtl'],
  ['5 روز', 'ltr'],
  ['\ufeffabc', 'ltr'],
  [' – ?', 'fallback'],
  ['', 'fallback'],
])('a text like "%s" reads %s', (text, expected) => {
  // The cast lets a word stand in that is no direction, so falling back cannot be mistaken for a
  // found "ltr".
  expect(resolveTextDirection(text, 'fallback' as 'ltr')).toBe(expected);
});
