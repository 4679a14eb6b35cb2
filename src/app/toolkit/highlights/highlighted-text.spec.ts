/*
 * Marks words in a small page, through the engine or as ready markup, and checks which plain text
 * comes back from the marks. Each test builds its page first, since that also sets the root in
 * which words are looked for. Saved text and seen text are compared apart, for they differ once
 * highlights overlap.
 */
import { applyHighlight, removeHighlightByText } from './highlight-engine';
import { plainTextOfHighlight } from './highlighted-text';

describe('the text of a highlight', () => {
  let root: HTMLElement;

  const show = (html: string) => {
    document.body.innerHTML = `<div class="book-content-body">${html}</div>`;
    root = document.querySelector('div')!;
  };

  // The start moves on while the range is still empty, and the end goes to the last text node with
  // the closing words, so words that stand twice can shift the range.
  const highlight = (from: string, to = from) => {
    const range = document.createRange();
    const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
    for (let node = texts.nextNode() as Text | null; node; node = texts.nextNode() as Text | null) {
      if (range.collapsed && node.data.includes(from)) range.setStart(node, node.data.indexOf(from));
      if (node.data.includes(to)) range.setEnd(node, node.data.indexOf(to) + to.length);
    }
    const text = applyHighlight(range, 'green', root)!;
    return { text, marks: [...root.querySelectorAll<HTMLElement>(`[data-highlight-key="${encodeURIComponent(text)}"]`)] };
  };

  it('is read from the page: cells, lines and powers apart', () => {
    show('<p>50 × 10<sup>9</sup>/L</p><table><tr><td>Edoxaban</td><td>60</td><td>30</td></tr></table>');
    const { marks } = highlight('50', '30');
    for (const mark of marks) expect(plainTextOfHighlight(mark)).toBe('50 × 10^9/L\nEdoxaban | 60 | 30');
  });

  // The older mark joins the two new ones around it to one passage; once it is gone, "not" is bare
  // text and splits them.
  it('holds the words of an older highlight inside it, and shows a gap where that one was removed', () => {
    show('<p>Do <b>not</b> give potassium</p>');
    highlight('not');
    const { text, marks } = highlight('Do', 'potassium');
    expect(text).toBe('Do give potassium');
    expect(plainTextOfHighlight(marks[1])).toBe('Do not give potassium');
    removeHighlightByText(root, 'not');
    expect(plainTextOfHighlight(marks[0])).toBe('Do … give potassium');
  });

  // All four marks share a key, so places are told apart by counting letters: 1 in "5 " and 2 in
  // "mg" fill the first, and the third mark begins the next.
  it('is that of one place when the same words are highlighted twice', () => {
    const line = '<p><mark data-highlight-key="5%20mg">5 </mark><b><mark data-highlight-key="5%20mg">mg</mark></b></p>';
    show((line + line).replaceAll('<mark', '<mark class="content-highlight"'));
    for (const mark of root.querySelectorAll('mark')) expect(plainTextOfHighlight(mark)).toBe('5 mg');
  });
});
