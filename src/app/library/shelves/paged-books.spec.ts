/*
 * Drives PagedBooks with a source whose replies the tests hold back, so that they decide when and
 * in which order pages arrive. Each load is noted in asked with its query, page and an open
 * Subject, and answer settles one of them and gives the list time to react. A request is noted as
 * soon as search or loadMore is called, because both run up to the load without waiting when no
 * ready promise is passed. The cases cover overtaken searches, pages without new books, failures
 * and a server that gives no answer.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { noInternetMessage } from '../../core/texts';
import type { LibraryResultPage } from '../books/library-page';
import { mergeUniqueLibraryBooks, PagedBooks } from './paged-books';

interface Asked {
  query: string;
  page: number;
  reply: Subject<LibraryResultPage>;
}

let asked: Asked[];
let list: PagedBooks;

beforeEach(() => {
  asked = [];
  list = TestBed.runInInjectionContext(
    () =>
      new PagedBooks({
        load: (query, page) => {
          const reply = new Subject<LibraryResultPage>();
          asked.push({ query, page, reply });
          return reply;
        },
        merge: mergeUniqueLibraryBooks,
        extraPages: 8,
        arrived: () => {},
        loadFailed: 'failed',
      }),
  );
});

const ids = () => list.books().map(({ id }) => id);

/** Answers one request and lets the list take it. */
async function answer(place: number, books: string[], hasMore = true): Promise<void> {
  // A negative place counts from the end, so -1 is the newest request.
  const { page, reply } = asked.at(place)!;
  reply.next({ books: books.map((id) => ({ id })), page, pageSize: 20, total: 0, hasMore });
  reply.complete();
  // A timer runs after the pending promise callbacks, so by then the list has taken the page and,
  // where it needs to, has already asked for the next one.
  await new Promise((resolve) => setTimeout(resolve));
}

it('takes only the newest search, and can load on after a page was dropped', async () => {
  void list.search('');
  await answer(0, ['a']);
  void list.loadMore();
  void list.search(' heart ');
  // The log now holds the first search at 0, its second page at 1, and the two newer searches at 2
  // and 3. Only the reply to 3 may fill the list.
  void list.search('heart attack');
  expect(list.isInitialLoading()).toBe(true);
  await answer(1, ['late page']);
  await answer(2, ['late search']);
  await answer(3, ['b']);
  expect([ids(), list.appliedQuery()]).toEqual([['b'], 'heart attack']);
  void list.loadMore();
  // The second call returns at once because the first is still loading, which leaves one new entry
  // in the log.
  void list.loadMore();
  expect(asked.slice(4).map(({ query, page }) => [query, page])).toEqual([['heart attack', 1]]);
});

it('passes over pages that bring nothing new, but not for ever', async () => {
  void list.search('');
  await answer(0, ['a', 'b']);
  void list.loadMore();
  await answer(-1, ['b', 'a']);
  // Ids are compared after normalising, so " a " is the known a, the empty id is dropped and the
  // doubled c is added once.
  await answer(-1, [' a ', '', 'c', 'c']);
  expect(ids()).toEqual(['a', 'b', 'c']);
  expect([list.isLoading(), list.hasMore(), asked.length]).toEqual([false, true, 3]);

  void list.loadMore();
  expect(asked.at(-1)!.page).toBe(3);
  // The load starts at page 3 and may pass over 8 more, so it gives up after page 11. Those nine
  // requests and the three before them make twelve.
  for (let page = 0; page < 9; page++) await answer(-1, ['a']);
  expect([list.isLoading(), list.hasMore(), asked.length]).toEqual([false, false, 12]);
});

it('ends with the words of a failed page, and begins anew with the next search', async () => {
  void list.search('');
  await answer(0, ['a']);
  void list.loadMore();
  asked[1].reply.error(new Error('broken'));
  await Promise.resolve();
  await vi.waitFor(() => expect(list.error()).toBe('failed'));
  expect([list.isLoading(), list.hasMore()]).toEqual([false, false]);
  void list.search('');
  expect(list.error()).toBe('');
});

/**
 * A reply that stands for a server that did not answer: isUnanswered sets it apart from a real
 * empty last page.
 */
const silence = { books: [], page: 0, pageSize: 20, total: 0, hasMore: false, isUnanswered: true };

it('does not take silence for the end of a list', async () => {
  void list.search('');
  await answer(0, ['a']);
  // Fake timers start only now, because answer itself waits for a real one.
  vi.useFakeTimers();
  void list.loadMore();
  asked[1].reply.next(silence);
  await vi.advanceTimersByTimeAsync(1000);
  expect(list.isLoading()).toBe(true);
  // Four seconds have now passed in total, more than the pause of 3000 ms that keeps the list
  // loading. The page number did not move, so the next loadMore asks for page 1 again.
  await vi.advanceTimersByTimeAsync(3000);
  vi.useRealTimers();
  expect([list.isLoading(), list.hasMore(), list.error()]).toEqual([false, true, '']);
  void list.loadMore();
  await answer(2, ['b'], false);
  expect([asked[2].page, ids()]).toEqual([1, ['a', 'b']]);
});

// With nothing to show, the missing answer becomes an error: status 0 gives the connection
// message, other failures the page's own sentence.
it.each([
  ['a busy server', new HttpErrorResponse({ status: 503, error: { message: 'Service unavailable' } }), 'failed'],
  ['a server out of reach', new HttpErrorResponse({ status: 0 }), noInternetMessage],
])('does not take silence for an empty list: %s', async (_, failure, told) => {
  void list.search('heart');
  asked[0].reply.next({ ...silence, failure });
  await vi.waitFor(() => expect(list.error()).toBe(told));
  void list.search('zzz');
  await answer(1, [], false);
  expect([list.error(), list.isLoading()]).toEqual(['', false]);
});

it('does not take the books on the device for all that there are while the server is silent', async () => {
  void list.search('');
  asked[0].reply.next({ ...silence, books: [{ id: 'b' }] });
  await vi.waitFor(() => expect(list.isLoading()).toBe(false));
  expect([ids(), list.isUnanswered(), list.hasMore()]).toEqual([['b'], true, true]);
  void list.loadMore();
  await answer(1, ['a', 'b'], false);
  // An unanswered reply sets the page back to -1, so loading on begins at page 0. The device's b
  // keeps its place and the server's a follows it.
  expect([asked[1].page, ids(), list.isUnanswered(), list.hasMore()]).toEqual([0, ['b', 'a'], false, false]);
});

it('says that nothing was found only after the pages that the server still has', async () => {
  void list.search('ward');
  await answer(0, []);
  // An empty page that promises more is passed over within the same load, so the list still counts
  // as loading for the first time.
  expect([list.isInitialLoading(), asked[1].page]).toEqual([true, 1]);
  await answer(1, ['a']);
  expect([ids(), list.isLoading(), list.hasMore()]).toEqual([['a'], false, true]);
});

it('does not pass off the books on the device as all that there are once the server is back', async () => {
  void list.search('');
  await answer(0, ['b'], false);
  // This sends nothing by itself; it only reopens the list, and the next loadMore starts from page
  // 0.
  list.goOnOnline();
  expect([ids(), list.hasMore()]).toEqual([['b'], true]);
  void list.loadMore();
  expect([ids(), asked[1].page]).toEqual([['b'], 0]);
  await answer(1, ['a', 'b', 'c']);
  expect(ids()).toEqual(['b', 'a', 'c']);
  void list.loadMore();
  expect(asked[2].page).toBe(1);
});

it('is refreshed in place', async () => {
  void list.search('');
  await answer(0, ['a', 'b']);
  void list.refresh();
  expect(ids()).toEqual(['a', 'b']);
  // A refresh merges into an empty list, so the server's new order replaces the old one.
  await answer(-1, ['b', 'a'], false);
  expect(ids()).toEqual(['b', 'a']);
  void list.refresh();
  void list.search('x');
  // The place -2 is the refresh that was overtaken by the search for x, and its late reply must
  // not fill the new list.
  await answer(-2, ['late']);
  expect(ids()).toEqual([]);
});
