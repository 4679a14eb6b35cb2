/*
 * Checks that a table-of-contents level with loosely typed members comes out with numeric ids and
 * flags and plain-text titles, and that a refused level is left alone.
 */
import type { TocLevel } from '../../core/records/toc';
import { normalizeTocReply } from './toc-reply';

it('brings loose levels into one form and keeps the members it does not know', () => {
  // Entry 17 has a title that String cannot convert, which must yield a substitute title instead
  // of an exception. Entry 14 has a "<" that begins no tag and must survive.
  const level = {
    list: [
      { id: '12', title: ' Heart &amp; <b>vessels</b> ', parentId: '3', hasChild: '1', pageNo: 7 },
      { id: 13, title: null, parentId: null, hasChild: false },
      { id: 14, title: 'Dose < 5 mg', hasChild: 2 },
      { id: 15, title: 'Platelets below 50 × 10<sup>9</sup>/L', hasChild: 0 },
      { id: 16, title: '<form>Sepsis<input type="hidden" name="nodeName"></form>', hasChild: 0 },
      { id: 17, title: Object.create(null) as unknown, hasChild: 0 },
    ],
    parentName: 'Cardiology&nbsp;',
    total: 3,
  } as unknown as TocLevel;
  expect(normalizeTocReply(level)).toEqual({
    list: [
      { id: 12, title: 'Heart & vessels', parentId: 3, hasChild: 1, pageNo: 7 },
      { id: 13, title: '', parentId: null, hasChild: 0 },
      { id: 14, title: 'Dose < 5 mg', hasChild: 2 },
      { id: 15, title: 'Platelets below 50 × 10^9/L', hasChild: 0 },
      { id: 16, title: 'Sepsis', hasChild: 0 },
      { id: 17, title: 'Title not readable', hasChild: 0 },
    ],
    parentName: 'Cardiology',
    total: 3,
  });
  const refusal = { ...level, error: 'x' };
  // toBe asks for the very same object, so even the loose list inside a refusal stays untouched.
  expect(normalizeTocReply(refusal)).toBe(refusal);
});
