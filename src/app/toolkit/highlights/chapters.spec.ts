/*
 * Lays forty scattered selections over each sample chapter, records the texts that were saved, and
 * puts them back into the same prepared markup. The test is that the HTML after this reload is
 * identical. Search marks are then laid over the highlights and cleared, which must lead back to
 * that same HTML. Offsets count characters of text alone, so marks added along the way do not
 * shift them.
 */
import { sampleChapters } from '../../../testing/sample-chapters';
import { prepareContentHtml } from '../html/prepare';
import { clearSearchMarks, markSearchMatches } from '../search/in-article-search';
import { applyHighlight, removeHighlightByText, restoreHighlights, type SavedHighlight } from './highlight-engine';

/** Selections all over an article, long enough to be the only ones of their text, some around earlier ones. */
function highlightEverywhere(root: HTMLElement): SavedHighlight[] {
  const records: SavedHighlight[] = [];
  const { length } = root.textContent;
  for (let step = 0; step < 40; step++) {
    // The longest selection spans 40 + 359 characters, so a start below length - 400 keeps its end
    // inside the text.
    const begin = (step * 7919) % (length - 400);
    const range = document.createRange();
    range.setStart(...placeIn(root, begin));
    range.setEnd(...placeIn(root, begin + 40 + ((step * 37) % 360)));
    const highlightedText = applyHighlight(range, 'blue', root);
    // What earlier highlights left over may be a single letter, which stands in many places.
    if (highlightedText && highlightedText.length < 12) removeHighlightByText(root, highlightedText);
    else if (highlightedText) records.push({ highlightedText, colour: 'blue' });
  }
  return records;
}

function placeIn(root: HTMLElement, offset: number): [Text, number] {
  const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  let left = offset;
  for (let text = texts.nextNode() as Text; ; text = texts.nextNode() as Text) {
    // An offset on the border of two text nodes counts as the end of the earlier one.
    if (left <= text.length) return [text, left];
    left -= text.length;
  }
}

it.each(Object.entries(sampleChapters))('highlights in the markup of %s come back as they were', (_kind, chapter) => {
  const root = document.createElement('div');
  document.body.replaceChildren(root);
  root.innerHTML = prepareContentHtml(chapter);
  const fresh = root.innerHTML;
  const records = highlightEverywhere(root);
  expect(records.length).toBeGreaterThan(8);
  const made = root.innerHTML;

  root.innerHTML = fresh;
  restoreHighlights(root, records);
  expect(root.innerHTML).toBe(made);

  expect(markSearchMatches(root, 'in').length + markSearchMatches(root, 'فشار').length).toBeGreaterThan(5);
  clearSearchMarks(root);
  expect(root.innerHTML).toBe(made);
});
