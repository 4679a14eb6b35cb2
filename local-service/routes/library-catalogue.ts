/*
 * Turns selections of books into paged catalogue records. The list routes differ in the books they
 * start from; listPage then searches, cuts out the page and makes records for that page alone, so
 * a long shelf does not cost a record per book. The remaining routes collect the values to filter
 * by, through names, or describe one book together with its package sizes.
 */
import type { FastifyRequest } from 'fastify';
import { updatingReply } from '../content/access.ts';
import type { Book } from '../content/book.ts';
import { catalogueRecord, downloadServerOf, pageOf, search, type PageQuery } from '../content/catalogue.ts';
import { Library } from '../content/library.ts';
import { Packages } from '../packages/packages.ts';
import type { Area } from '../service.ts';

const recordsFor = (request: FastifyRequest, books: readonly Book[]) =>
  books.map((book) => catalogueRecord(book, downloadServerOf(request)));

/** Lists of books. Anybody may look at them; who may read is asked when a book is opened. */
export default ((app, state) => {
  const library = state.shared(Library);
  const packages = state.shared(Packages);

  /** For trying long lists: the header, or BOOKS in the environment, says how many books the shelf holds. */
  const shelf = ({ headers }: FastifyRequest) => {
    // A header that is present wins over the environment, even when it is empty. Missing or
    // unreadable values give NaN, which fails the test below just as 0 does, and the publisher's
    // own books are listed; 50,000 is cut to 20,000.
    const length = Number(headers['x-talvora-books'] ?? process.env.BOOKS);
    return length > 0 ? library.shelfOf(Math.min(length, 20_000)) : library.publisherBooks;
  };

  const listPage = (request: FastifyRequest, books: readonly Book[], { query, page }: PageQuery) => {
    const found = pageOf(search(books, query), page);
    // The other fields that pageOf returns are kept, and its books are replaced by their records.
    return { ...found, result: recordsFor(request, found.result) };
  };

  app.get<{ Querystring: PageQuery & { username?: string; requireExpertise?: string } }>('/app/book/search', (request) => {
    const { username = '', requireExpertise } = request.query;
    // The user name counts just when expertise is required. An unknown user is then treated as one
    // with an empty expertise, not refused.
    if (requireExpertise !== '1') return listPage(request, library.books, request.query);
    const expertise = state.people.named(username)?.expertiseName ?? '';
    return listPage(request, library.forExpertise(expertise), request.query);
  });

  app.get<{ Querystring: PageQuery }>('/app/book/library', (request) => listPage(request, shelf(request), request.query));
  app.get<{ Querystring: PageQuery }>('/app/pharmasuite/library', (request) =>
    listPage(request, library.drugSuite, request.query),
  );

  app.get<{ Querystring: PageQuery & { publisher?: string; specialty?: string } }>('/app/journal/library', (request) => {
    const { publisher, specialty } = request.query;
    // A filter that is missing or empty lets all journals pass; when both are given, both must
    // match exactly.
    const isAsked = (book: Book) => (!publisher || book.publisher === publisher) && (!specialty || book.specialty === specialty);
    return listPage(request, library.journals.filter(isAsked), request.query);
  });

  app.get('/app/journal/publishers', () => ({ publishers: names(library.journals.map(({ publisher }) => publisher)) }));
  app.get<{ Querystring: { publisher?: string } }>('/app/journal/specialties', ({ query }) => {
    const journals = library.journals.filter(({ publisher }) => !query.publisher || publisher === query.publisher);
    return { specialties: names(journals.map(({ specialty }) => specialty)) };
  });

  app.get('/app/book/loadAllCategory', () => ({
    category: names(library.publisherBooks.flatMap(({ categories }) => categories)).map((category) => ({ category })),
  }));

  app.get<{ Querystring: { bookId?: string } }>('/app/book/meta', async (request) => {
    const book = library.find(request.query.bookId);
    if (!book) return { success: false, error: 'Book not found' };
    // This has to come before the record is made, so that a book in this state is answered with
    // the updating reply and its package sizes are not asked for.
    if (book.state === 'updating') return updatingReply;
    return { success: true, ready: true, book: { ...recordsFor(request, [book])[0], ...(await packages.sizesOf(book)) } };
  });
}) satisfies Area;

/**
 * Drops missing names and duplicates, then sorts: B, undefined, A, B becomes A, B. The handlers
 * above can use this constant although it is declared after them, because they run when the module
 * has been evaluated.
 */
const names = (all: readonly (string | undefined)[]) =>
  [...new Set(all.filter((name) => name !== undefined))].sort((a, b) => a.localeCompare(b, 'en'));
