/*
 * Pins which title wins for a topic's book: the one in the address, then the edition read from the
 * archive folder, then the one that follows from the book id.
 */
import { convertToParamMap } from '@angular/router';
import { uptodateBookId } from '../core/settings/fixed-ids';
import { readTopicQuery } from './topic-query';

it.each([
  [{}, 'UpToDate'],
  [{ bookId: uptodateBookId }, 'UpToDate'],
  [{ bookId: 'other' }, 'Medical Library'],
  [{ bookId: 'other', archiveFolderName: 'uptodate_202512' }, 'UpToDate (December 2025)'],
  [{ bookId: 'other', archiveFolderName: 'uptodate_202512', bookTitle: 'As it was opened' }, 'As it was opened'],
])('a topic with the address %o is of %s', (address, title) => {
  // The empty list leaves both navigation states undefined.
  expect(readTopicQuery(convertToParamMap(address), []).bookTitle).toBe(title);
});
