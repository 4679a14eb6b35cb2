/*
 * Sets real selections in a page and checks what is read from them: the range to highlight, the
 * highlight that is meant, and the place of the toolbar. The page is built anew for each test,
 * with one paragraph outside the article to select in vain. The toolbar needs no selection, only a
 * rectangle and the size of the window.
 */
import { getHighlightAtSelection, getSelectionRangeWithin, positionSelectionToolbar } from './selection';

describe('selection in an article', () => {
  let root: HTMLElement;

  beforeEach(() => {
    document.body.innerHTML = '<p>outside</p><div><p>low <mark class="content-highlight"><b>dose</b></mark></p><p>  </p></div>';
    root = document.querySelector('div')!;
  });

  // Offsets count in the first child of the element, which has to be a text node for them to mean
  // letters.
  const select = (selector: string, from = 0, to = 1) => {
    const node = document.querySelector(selector)!.firstChild!;
    document.getSelection()!.setBaseAndExtent(node, from, node, to);
  };

  // The rows hold functions, since the page they select in is not built yet when this table is
  // read.
  it.each<[string, () => void, string | null]>([
    ['text', () => select('div p', 0, 3), 'low'],
    ['a mere tap', () => select('div p', 2, 2), null],
    ['blanks', () => select('div p:last-child', 0, 2), null],
    ['text outside the article', () => select('body > p', 0, 3), null],
    ['nothing', () => document.getSelection()!.removeAllRanges(), null],
  ])('answers %s', (_, choose, expected) => {
    choose();
    expect(getSelectionRangeWithin(root)?.toString() ?? null).toBe(expected);
  });

  it('knows the highlight that was tapped', () => {
    select('b', 2, 2);
    expect(getHighlightAtSelection(root)).toBe(root.querySelector('mark'));
    // The tap is still inside the mark, but the element asked about does not contain it.
    expect(getHighlightAtSelection(document.querySelector('body > p')!)).toBeNull();
    select('div p');
    expect(getHighlightAtSelection(root)).toBeNull();
  });

  // The line break between the paragraphs is blank and does not count as unmarked text, so "gox"
  // to "0.2" stays within key "a". "Give" and "3.5" have no mark around them, and "daily" has key
  // "b": one such text is enough for the answer null.
  it.each([
    ['a part of it', 'gox..0.2', true],
    ['all its marks', 'digoxin..mg', true],
    ['words from inside it on', 'digoxin..3.5', false],
    ['words up to it', 'Give..digoxin', false],
    ['it and another highlight', 'digoxin..daily', false],
  ])('takes a highlight for the selection when it holds %s', (_, words, expected) => {
    const mark = (text: string, key: string) => `<mark class="content-highlight" data-highlight-key="${key}">${text}</mark>`;
    root.innerHTML = `<p>Give ${mark('digoxin', 'a')}</p>\n<p><b>${mark('0.25 mg', 'a')}</b> ${mark('daily', 'b')}, never below 3.5</p>`;
    const [from, to] = words.split('..');
    const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
    const ends: [Text, number][] = [];
    for (let node = texts.nextNode() as Text | null; node; node = texts.nextNode() as Text | null) {
      // The start is kept from the first match, while the end moves on to the last one.
      if (!ends.length && node.data.includes(from)) ends.push([node, node.data.indexOf(from)]);
      if (node.data.includes(to)) ends[1] = [node, node.data.indexOf(to) + to.length];
    }
    document.getSelection()!.setBaseAndExtent(...ends[0], ...ends[1]);
    expect(!!getHighlightAtSelection(root)).toBe(expected);
    // Selected backwards it is the same.
    document.getSelection()!.setBaseAndExtent(...ends[1], ...ends[0]);
    // The range runs in document order either way; only the anchor changes ends, and both ends lie
    // in the article.
    expect(!!getHighlightAtSelection(root)).toBe(expected);
  });

  it('keeps the toolbar inside the window', () => {
    const { innerWidth: width, innerHeight: height } = window;
    const place = (left: number, top: number, size?: { width: number; height: number }) =>
      positionSelectionToolbar({ left, top, width: 20, height: 20 }, size);
    const size = { width: 100, height: 40 };
    // The centre is 100 + 20 / 2 = 110. The least left is 100 / 2 + 8 = 58, and the least top 40 +
    // 10 + 8 = 58.
    expect(place(100, 200, size)).toEqual({ left: 110, top: 200 });
    expect(place(0, 0, size)).toEqual({ left: 58, top: 58 });
    expect(place(5000, 5000, size)).toEqual({ left: width - 58, top: height - 8 });
    // A toolbar as wide as the window leaves no room for the gaps at its sides, so it is centred.
    expect(place(0, 0, { width: width, height: 40 }).left).toBe(width / 2);
    // Unmeasured, it counts as 340 by 48: 170 + 8 = 178 and 48 + 18 = 66. Windows up to 356 wide
    // give their middle instead.
    expect(place(0, 0)).toEqual({ left: Math.min(178, width / 2), top: 66 });
  });
});
