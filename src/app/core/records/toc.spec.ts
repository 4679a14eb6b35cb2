/*
 * Checks how a node is told to be a folder or an article, and that a tree position survives its
 * query text.
 */
import { isTocFolder, joinTocPath, parseTocPath, tocNodeContentId } from './toc';

it.each([
  [{ id: 5, hasChild: '1', contentId: 'abc' }, null],
  [{ id: 5, hasChild: 1 }, null],
  [{ id: 5, hasChild: false }, '5'],
  [{ id: 5, hasChild: 2, contentId: ' 0 ' }, null],
  [{ id: 5, contentId: 0 }, null],
  [{ id: 5, contentId: 'abc' }, 'abc'],
  [{ id: 5, hasChild: 0, contentId: ' 88 ' }, '88'],
])('knows what %o opens', (node, opens) => {
  expect(tocNodeContentId(node)).toBe(opens);
  expect(isTocFolder(node)).toBe(opens === null);
});

it('passes a position on and reads it back', () => {
  // The blank entry turns into 0 and "word" into NaN, and -3 is not positive, so just 12 and 57
  // follow the root.
  expect(parseTocPath('12, ,0,word,-3,57')).toEqual({ stack: [0, 12, 57], parentId: 57 });
  expect(parseTocPath(undefined)).toEqual({ stack: [0], parentId: 0 });
  expect(joinTocPath([0, 12, 57])).toBe('12,57');
  expect(joinTocPath([0])).toBeUndefined();
});
