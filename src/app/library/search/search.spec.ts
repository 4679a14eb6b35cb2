/*
 * Runs SearchService against Angular's mocked HTTP backend, with a stub in place of the reader of
 * offline packages. A test first turns a search into a promise, which subscribes and sends the
 * request, then answers that request by its path, and only then awaits the result. Awaiting before
 * answering would hang, because the mocked backend replies only when told to. Each call of setUp
 * empties localStorage and starts online, so nothing stored there by one test reaches the next,
 * and later steps of a test may go offline to see what is still found.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { buildApiUrl } from '../../core/platform/api-address';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { loadCodec } from '../../core/transport/load-codec';
import { OfflineBookReaderService } from '../offline/offline-book-reader.service';
import { OfflineContextService } from '../reading-mode/offline-context.service';
import type { MedicalBook } from '../records/medical-book';
import type { UpToDateSearchQuery } from './reference-search';
import { SearchService } from './search.service';
import { uptodateGroupFor } from './reference-groups';

// Vitest waits for a promise returned from this hook, so no test starts before the codec load has
// given its first value.
beforeAll(() => firstValueFrom(loadCodec()));

const articlesPath = '/pwa/book/uptodateSearch';
const drugsPath = '/app/book/searchLexiItems';
const reference: MedicalBook = { id: 'u', title: 'UpToDate', type: 'UpToDate2' };
const drugs: MedicalBook = { id: 'l', title: 'Heart drugs', type: 'lexicomp' };

/**
 * With readsPackage the stub claims that offline data should be used; without it, searches are
 * expected to go to the server.
 */
function setUp({ readsPackage = false } = {}) {
  localStorage.clear();
  const reader = {
    shouldUseOfflineData: () => readsPackage,
    // The flag alone is not enough here: a book must be passed as well, so a test that wants the
    // package has to open a book first.
    shouldUseUptodate2OfflineData: (book: unknown) => readsPackage && !!book,
    searchLocalBook: () => of([{ id: 'local' }]),
    loadLocalSuggestions: () => of([{ id: '1', word: 'local' }]),
  };
  TestBed.configureTestingModule({
    providers: [provideHttpClient(), provideHttpClientTesting(), { provide: OfflineBookReaderService, useValue: reader }],
  });
  const http = TestBed.inject(HttpTestingController);
  // Settles the one pending request for a path and hands back the body that was sent, so a test
  // can check both directions in one step. A number as reply becomes an HTTP status with an empty
  // body, an object becomes a normal answer. expectOne throws when no request or more than one
  // matches, so a repeated request fails the test too.
  const answer = (path: string, reply: object | number) => {
    const request = http.expectOne(buildApiUrl(path));
    if (typeof reply === 'number') request.flush(null, { status: reply, statusText: '' });
    else request.flush(reply);
    return request.request.body;
  };
  const setOnline = (isOnline: boolean) => TestBed.inject(ConnectivityService)['setOnline'](isOnline);
  setOnline(true);
  return { search: TestBed.inject(SearchService), http, answer, setOnline };
}

describe('searching everywhere', () => {
  it('puts titles first and shows each hit once', async () => {
    const { search, answer, setOnline } = setUp();
    // The search text has spaces around it and another case than the title, and one book has no
    // title at all, which must not break the comparison.
    const books = [{ id: 'b', title: 'The HEART', type: 'springer' }, { id: 'x', title: undefined }, drugs, reference];
    const found = firstValueFrom(search.globalSearch(' Heart ', books));
    // Two hits share contentId 1. The later one supplies the title, but it keeps the place of the
    // first, so One is expected before Two.
    const hits = [
      { contentId: 1, title: 'Old' },
      { contentId: 2, title: 'Two' },
      { contentId: 1, title: 'One' },
    ];
    // Searching everywhere asks for tables of contents only, whereas a search within the reference
    // sends false for the same field.
    expect(answer(articlesPath, { searchResult: hits })).toMatchObject({ searchText: 'Heart', justTocSearch: true });
    answer(drugsPath, { list: [{ id: 'l', name: 'Digoxin' }] });
    const results = await found;
    // Five books and hits would qualify, but Heart drugs and Digoxin share the id l, so that only
    // the later one, Digoxin, is left.
    expect(results.map(({ source, title }) => `${source} ${title}`)).toEqual([
      'books The HEART',
      'drugs Digoxin',
      'uptodate One',
      'uptodate Two',
    ]);
    // Offline, the earlier answer comes back for the same words in another case, even though no
    // books are passed this time. Words that were not asked before give an empty list instead of
    // an error.
    setOnline(false);
    expect(await firstValueFrom(search.globalSearch('HEART', []))).toEqual(results);
    expect(await firstValueFrom(search.globalSearch('liver', books))).toEqual([]);
  });

  it('keeps an earlier answer when a part could not be searched', async () => {
    const { search, answer, setOnline, http } = setUp();
    // Asks the same question with a chosen reply for the articles, while the drug search succeeds
    // and finds nothing. Both requests must be answered before the combined result is awaited.
    const ask = async (articles: object | number) => {
      const found = firstValueFrom(search.globalSearch('heart', [reference, drugs]));
      answer(articlesPath, articles);
      answer(drugsPath, { list: [] });
      return (await found).map(({ title }) => title);
    };
    expect(await ask({ searchResult: [{ contentId: 1, title: 'One' }] })).toEqual(['Heart drugs', 'One']);
    // An error inside a successful response and a plain status 500 count alike: that part adds
    // nothing, and the matching book title is still shown.
    for (const failure of [{ error: 'busy' }, 500]) expect(await ask(failure)).toEqual(['Heart drugs']);
    setOnline(false);
    // Two hits are the first, complete answer. Had either failed round replaced it, only Heart
    // drugs would be left.
    expect(await firstValueFrom(search.globalSearch('heart', []))).toHaveLength(2);
    expect(await firstValueFrom(search.globalSearch(' ', [reference]))).toEqual([]);
    // Fails if a request is still open, which shows that the blank search sent none.
    http.verify();
  });

  it('shows twenty hits at most', async () => {
    const { search } = setUp();
    // Thirty titles match, and these books have no type that calls for a server search, so the
    // result arrives without any request being answered.
    const books = Array.from({ length: 30 }, (_, place) => ({ id: `${place}`, title: `Atlas ${place}` }));
    expect(await firstValueFrom(search.globalSearch('atlas', books))).toHaveLength(20);
  });
});

describe('searching the clinical reference', () => {
  // Each row holds the query, the fields expected beyond the common ones, and the kind given to
  // the hit. An unknown group falls back to X, and a null suggestion id is not sent on. In the
  // last row an explicit uptodateGroup beats searchGroup, and the kind is then article although
  // searchGroup says graphic.
  it.each<[Partial<UpToDateSearchQuery>, object, string]>([
    [{ searchGroup: 'graphic' }, { uptodateGroup: 'G', searchType: 'graphic' }, 'graphic'],
    [{ searchGroup: 'adult', lastSuggestId: '5' }, { uptodateGroup: 'A', lastSuggestId: '5' }, 'article'],
    [{ searchGroup: 'nobody', lastSuggestId: null }, { uptodateGroup: 'X' }, 'article'],
    [{ searchGroup: 'graphic', uptodateGroup: 'P' }, { uptodateGroup: 'P' }, 'article'],
  ])('asks for the group of %j', async (query, expected, resultKind) => {
    const { search, answer } = setUp();
    const found = firstValueFrom(search.searchUpToDateArticles('u', { searchText: ' q ', ...query }));
    // The common fields are taken out by name, so whatever else was sent lands in own, and an
    // unexpected field with a value fails the comparison below.
    const { bookId, searchText, justTocSearch, username, deviceId, platform, ...own } = answer(articlesPath, {
      searchResult: [{ contentId: 7, title: 'T' }],
    });
    expect([bookId, searchText, justTocSearch, username]).toEqual(['u', 'q', false, 'guest']);
    expect([deviceId, platform].every(Boolean)).toBe(true);
    expect(own).toEqual(expected);
    expect(await found).toEqual([{ id: '7', title: 'T', source: 'uptodate', bookId: 'u', bookTitle: 'UpToDate', resultKind }]);
  });

  it('asks the package of the open book, but the server for an older edition', async () => {
    const { search, answer, http } = setUp({ readsPackage: true });
    // Without an open book the stub would refuse the package, and the next two calls would wait
    // for the server.
    TestBed.inject(OfflineContextService).setActiveBook(reference, 'offline');
    expect(await firstValueFrom(search.searchUpToDateArticles('u', { searchText: 'q' }))).toMatchObject([{ id: 'local' }]);
    expect(await firstValueFrom(search.loadUpToDateSuggestions('u', 'q'))).toMatchObject([{ word: 'local' }]);
    // Naming an archive folder sends the request to the server even though the open book reads
    // from its package. The folder name and the query are both trimmed on the way.
    const older = firstValueFrom(search.loadUpToDateSuggestions('u', ' q ', { archiveFolderName: ' UTD_2024 ' }));
    const body = answer('/pwa/book/loadSuggestions', { suggestions: [{ id: 3, word: 'old' }] });
    expect(body).toMatchObject({ query: 'q', archiveFolderName: 'UTD_2024' });
    expect(await older).toEqual([{ id: '3', word: 'old' }]);
    http.verify();
  });

  // The replies are an error in the body, a body without the expected list, and a failed status.
  // Each must reject, since an empty list would read as a search that found nothing.
  it.each([{ error: 'login' }, {}, 503])('does not say that nothing was found when nobody searched: %j', async (reply) => {
    const { search, answer } = setUp();
    const words = firstValueFrom(search.loadUpToDateSuggestions('u', 'q'));
    answer('/pwa/book/loadSuggestions', reply);
    await expect(words).rejects.toThrow();
    const found = firstValueFrom(search.searchUpToDateArticles('u', { searchText: 'q' }));
    answer(articlesPath, reply);
    await expect(found).rejects.toThrow();
  });

  it('finds nothing where there is nothing to look for', async () => {
    const { search, http } = setUp();
    expect(await firstValueFrom(search.loadUpToDateSuggestions('u', ' '))).toEqual([]);
    expect(await firstValueFrom(search.searchUpToDateArticles('', { searchText: 'q' }))).toEqual([]);
    http.verify();
  });
});

it('sorts books into the sections of the home page', () => {
  // The position in this array becomes the book's id. A missing type goes to books like Springer
  // does, and the lexicomp book, id 3, is expected in no section, while pharmasuite is still
  // present with nothing in it.
  const types = ['uptodate-pathways', 'Springer', undefined, 'lexicomp', 'calculator', 'Journal', 'abstract'];
  const books = types.map((type, place) => ({ id: `${place}`, type }));
  const sections = Object.entries(setUp().search.categorizeBooks(books));
  expect(sections.map(([name, found]) => [name, ...found.map(({ id }: MedicalBook) => id)].join(' '))).toEqual([
    'uptodate 0',
    'books 1 2',
    'pharmasuite',
    'calculators 4',
    'journals 5 6',
  ]);
});

it('searches everything where the group is unknown', () => {
  expect(['graphic', 'all', 'elsewhere', '', null].map(uptodateGroupFor)).toEqual(['G', 'X', 'X', 'X', 'X']);
});
