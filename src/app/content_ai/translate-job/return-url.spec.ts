/*
 * Runs one table of cases through the function that picks the target of Back, each row laying its
 * inputs over the same ids.
 */
import { resolveTranslateReturnUrl } from './return-url';

/**
 * Built from `outlineContentId`, which goes before `contentId`.
 */
const outline = '/content-outline?bookId=b&contentId=o&title=Sepsis';
const ids = { bookId: 'b', contentId: 'c', outlineContentId: 'o', outlineTitle: 'Sepsis' };

// The id in the address decides: `c` is the open article and leads to its outline, 9 is kept.
// `#doses` is cut off before comparing.
it.each([
  ['the outline it came from', { requested: '/home', fromOutline: true }, outline],
  ['an outline page as it was', { requested: '/content-outline?contentId=7' }, '/content-outline?contentId=7'],
  ['the outline instead of the same topic in English', { requested: '/content-viewer?bookId=b&contentId=c' }, outline],
  ['the outline also when the address names a place in it', { requested: '/content-viewer?bookId=b&contentId=c#doses' }, outline],
  ['another topic', { requested: '/content-viewer?contentId=9' }, '/content-viewer?contentId=9'],
  ['the book reader', { requested: '/book-content?contentId=c' }, '/book-content?contentId=c'],
  ['no outside address', { requested: 'https://other.example' }, outline],
])('Back leads to %s', (_name, inputs, expected) => {
  expect(resolveTranslateReturnUrl({ ...ids, ...inputs })).toBe(expected);
});
