/*
 * Checks that a long text parsed piece by piece gives the same document as one parsed at once,
 * whatever is open where a piece ends.
 */
import { atOnce } from '../../core/ui/in-pieces';
import { readHtml, readLongHtml } from './read-html';

/**
 * Far longer than one piece, so `readLongHtml` cannot hand it to `readHtml`; its unclosed tags
 * stay open across the cuts.
 */
const filling = '<p>Give 5 mg — 😀 <b>daily</b>\r\n<li>or <i>weekly</p>'.repeat(3000);

it.each([
  ['elements that are left open', `<div><p>${filling}`],
  ['a table in a paragraph, with text beside its cells', `<p><table>${filling}<tr><td>${filling}</table>`],
  ['a style sheet and a title before the text', `<style>p{}</style><title>Sepsis</title>${filling}`],
  ['a document type', `<!doctype html><p><table><td>${filling}`],
  ['no tags', 'Sepsis 😀 '.repeat(10_000)],
  ['what would run or load', `${filling}<script>parent.ran = true</script><noscript><p>${filling}</p></noscript>`],
])('reads a long text in pieces as it does in one, with %s', (_, html) => {
  const whole = readHtml(html);
  const pieces = atOnce(readLongHtml(html));
  // Comparing first keeps a failure from printing both texts.
  expect(pieces.documentElement.outerHTML === whole.documentElement.outerHTML).toBe(true);
  expect(pieces.compatMode).toBe(whole.compatMode);
  expect('ran' in window).toBe(false);
});
