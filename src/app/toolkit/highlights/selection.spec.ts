import { getHighlightAtSelection, getSelectionRangeWithin, positionSelectionToolbar } from './selection';

describe('selection in an article', () => {
  let root: HTMLElement;

  beforeEach(() => {
    document.body.innerHTML = '<p>outside</p><div><p>low <mark class="content-highlight"><b>dose</b></mark></p><p>  </p></div>';
    root = document.querySelector('div')!;
  });

  const select = (selector: string, from = 0, to = 1) => {
    const node = document.querySelector(selector)!.firstChild!;
    document.getSelection()!.setBaseAndExtent(node, from, node, to);
  };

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
    expect(getHighlightAtSelection(document.querySelector('body > p')!)).toBeNull();
    select('div p');
    expect(getHighlightAtSelection(root)).toBeNull();
  });

  it('keeps the toolbar inside the window', () => {
    const { innerWidth: width, innerHeight: height } = window;
    const place = (left: number, top: number, size?: { width: number; height: number }) =>
      positionSelectionToolbar({ left, top, width: 20, height: 20 }, size);
    const size = { width: 100, height: 40 };
    expect(place(100, 200, size)).toEqual({ left: 110, top: 200 });
    expect(place(0, 0, size)).toEqual({ left: 58, top: 58 });
    expect(place(5000, 5000, size)).toEqual({ left: width - 58, top: height - 8 });
    expect(place(0, 0, { width: width, height: 40 }).left).toBe(width / 2);
    expect(place(0, 0)).toEqual({ left: Math.min(178, width / 2), top: 66 });
  });
});
