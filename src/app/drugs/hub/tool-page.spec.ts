/*
 * Checks where toolPageOf sends the reader for different books, comparing path and query. Each
 * table row lays a few fields over one common book, so a row shows only what makes its case
 * special. Sign-in and books without a name are checked apart.
 */
import { micromedexBookId } from '../../library/drug-references/drug-books';
import type { MedicalBook } from '../../library/records/medical-book';
import { toolPageOf } from './tool-page';

const suite = { id: 'b1', title: 'B', type: 'Pharma Suite', folderName: 'F' };

it.each<[string, Partial<MedicalBook>, string, object]>([
  ['the antimicrobial guide', { categories: ['antimicrobial_guide'] }, '/pharmasuite/sanford', { bookId: 'b1', folderName: 'F' }],
  ['Micromedex without an id', { id: '', title: 'Micromedex 2' }, '/pharmasuite/micromedex', { bookId: micromedexBookId }],
  ['any other tool', {}, '/pharmasuite/interactions', { bookId: 'b1' }],
  ['a book of another kind', { type: 'springer' }, '/bookhub', { bookId: 'b1', bookType: 'springer' }],
])('opens %s', (_, book, path, query) => {
  const page = toolPageOf({ ...suite, ...book }, { isSignedIn: true, offlineMode: 'offline' });
  expect(page).toMatchObject({ path, query });
  // The id in the state must be the one in the query, also where it was resolved because the book
  // had none.
  expect(page?.state?.book?.id).toBe(page?.query['bookId']);
});

it('asks for the sign-in first, and opens nothing that has no name', () => {
  expect(toolPageOf(suite, { isSignedIn: false })).toEqual({
    path: '/login',
    query: { returnUrl: '/pharmasuite/interactions?bookId=b1&bookTitle=B&folderName=F' },
  });
  expect(toolPageOf({ ...suite, id: '' }, { isSignedIn: true })).toBeNull();
});
