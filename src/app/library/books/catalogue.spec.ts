/*
 * Drives the books library against a pretended server and checks its lists, journals, calculators
 * and single books when the server answers, refuses, is slow or is out of reach. The helper asked
 * puts a question, answers the call at the given path and returns the answer with the call's
 * parameters; expectCall hands over the call for tests that answer by hand. Replies given early in
 * a test are kept and feed its later steps, so the order of steps matters. The last two tests
 * check the title and search helpers alone.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { noInternetMessage } from '../../core/texts';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { PinnedBooksService } from '../pins/pinned-books.service';
import type { MedicalBook } from '../records/medical-book';
import { libraryWithServer, type Reply } from '../testing/library-with-server';
import { humanizeOfflineFolderName } from './downloaded-books';
import { filterLibraryBooksByQuery, sortLibraryBooksBySearchQuery } from './library-order';

/**
 * The fields come last, so a test can override the id, title or type; the default type is one that
 * the general catalogue shows.
 */
const book = (id: string, fields: Partial<MedicalBook> = {}): MedicalBook => ({
  id,
  title: `Book ${id}`,
  type: 'springer',
  ...fields,
});
const ids = ({ books }: { books: MedicalBook[] }) => books.map(({ id }) => id);
const catalogue = '/app/book/library';
const search = '/app/book/search';
/**
 * Replies that must count as no answer. Several carry an empty result, which must not be taken for
 * an empty list, and success may be false as a boolean or as text. A bare number is an HTTP
 * status.
 */
const refusals: Reply[] = [
  { error: 'no' },
  { success: false, result: [] },
  { success: 'false', result: [] },
  { persionError: 'بسته است', result: [] },
  { result: [null] },
  {},
  503,
];
/**
 * 24 hexadecimal digits, the form of a Mongo object id, from which the type "clinicalkey" is
 * derived when nothing else names one.
 */
const mongoId = 'aaaaaaaaaaaaaaaaaaaaaaaa';

describe('books library', () => {
  it("shows the server's page without the books that have pages of their own", async () => {
    const { books, asked } = libraryWithServer({ user: '' });
    // Case, blanks and the hyphen vary on purpose: the filter has to see through all of these
    // spellings.
    const others = ['uptodate', ' UpToDate2 ', 'abstract', 'lexicomp', 'quenzari', 'Pharma-Suite'].map((type) =>
      book(type, { type }),
    );
    // The book with uptodateBookId has an ordinary type here, so it can only be dropped by its id.
    const result = [...others, book(uptodateBookId), book('j', { type: 'journal' }), book('b')];
    const { answer, params } = await asked(books.loadLibraryBooks(' Heart ', 1), catalogue, { result, total: 60 });
    // The order is the reverse of the reply's, so the library sorts what it gets. Pages count from
    // 0: two pages of 20 reach 40 of 60 books, so there are more.
    expect(answer).toEqual({ books: [result.at(-1), result.at(-2)], page: 1, pageSize: 20, total: 60, hasMore: true });
    expect(params.toString()).toBe('query=Heart&page=1');
  });

  it.each(refusals)('keeps its page through %j', async (refusal) => {
    const { books, asked } = libraryWithServer();
    await asked(books.loadLibraryBooks(), catalogue, { result: [book('b')] });
    expect(ids((await asked(books.loadLibraryBooks(), catalogue, refusal)).answer)).toEqual(['b']);
    // Pages are kept for each query. Nothing was kept for "new", so a refusal gives an empty page
    // and no failure.
    expect(ids((await asked(books.loadLibraryBooks('new'), catalogue, refusal)).answer)).toEqual([]);
  });

  it('takes the kept page when the server is slow', async () => {
    // The finally block must restore the real timers, or later tests would run on a clock that
    // stands still.
    vi.useFakeTimers();
    try {
      const { books, asked, expectCall } = libraryWithServer();
      await asked(books.loadLibraryBooks(), catalogue, { result: [book('b')] });
      const late = firstValueFrom(books.loadLibraryBooks());
      const call = expectCall(catalogue);
      // By 8000 ms the library has stopped waiting: it gives the kept page and cancels the call.
      // The async variant also lets pending promises run while the time advances.
      await vi.advanceTimersByTimeAsync(8000);
      expect([ids(await late), call.cancelled]).toEqual([['b'], true]);
    } finally {
      vi.useRealTimers();
    }
  });

  describe('of a user with an expertise', () => {
    const userFields = { expertiseId: '4' };

    it('begins with the books of the field and goes on with the whole catalogue', async () => {
      const { books, asked, expectCall } = libraryWithServer({ userFields });
      const { answer, params } = await asked(books.loadLibraryBooks('q'), search, { result: [book('own')] });
      // One book but a total of 2: the count goes one beyond the books of the field, so that the
      // list can go on to the next page.
      expect(answer).toMatchObject({ books: [{ id: 'own' }], total: 2, hasMore: true });
      expect(params.toString()).toMatch(/^username=sara&deviceId=.+&version=7\.1&query=q&page=0&requireExpertise=1$/);
      // The books of the field took page 0, so the reader's page 1 is page 0 of the whole
      // catalogue. The answer still says page 1, although the server's reply says 0.
      const second = await asked(books.loadLibraryBooks('q', 1), catalogue, { result: [book('b')], page: 0 });
      expect([second.answer.page, second.params.get('page')]).toEqual([1, '0']);
      expect(expectCall).toThrow();
    });

    it.each<Reply>([{ result: [] }, { error: 'no' }, 500])('begins with the catalogue after %j', async (reply) => {
      // One question leads to two calls here, the search and then the catalogue, so both are
      // answered by hand.
      const { books, expectCall } = libraryWithServer({ userFields });
      const answer = firstValueFrom(books.loadLibraryBooks());
      const call = expectCall(search);
      if (typeof reply === 'number') call.flush(null, { status: reply, statusText: '' });
      else call.flush(reply);
      expectCall(catalogue).flush({ result: [book('b')], total: 1 });
      expect(await answer).toMatchObject({ books: [{ id: 'b' }], total: 1, hasMore: false });
    });
  });
});

describe('without the server', () => {
  // Each package tests another source: "known" takes its title from the catalogue by id, "old-id"
  // by folder name, the one with mongoId has only its folder name and id to go by, and "typed"
  // brings everything itself. The last two types, "abstract" and "quenzari", belong to other
  // pages.
  const packages = [
    { bookId: 'known', folderName: 'Known_1', version: 2 },
    { bookId: mongoId, folderName: 'Internal_Medicine_Text' },
    { bookId: 'typed', folderName: 'x', title: 'Atlas of hearts', type: 'lww' },
    { bookId: 'j', folderName: 'j', title: 'Lancet', type: 'abstract' },
    { bookId: 'q', folderName: 'q', title: 'Drugs', type: 'quenzari' },
    { bookId: 'old-id', folderName: 'zoo_of_lungs', type: 'unknown' },
  ];

  it('lists the downloaded books with what earlier lists told of them', async () => {
    const { books, asked, setOnline } = libraryWithServer({ packages });
    const known = book('known', { title: 'Zoo of hearts', coverUrl: '/z.png', version: 1 });
    const inFolder = book('lungs', { title: 'Zoo of lungs', folderName: 'Zoo_of_Lungs', type: 'oxford' });
    // This online answer is what the device later knows of its books. "elsewhere" is not
    // downloaded and must not appear offline.
    await asked(books.loadLibraryBooks('zoo'), catalogue, { result: [known, inFolder, book('elsewhere')] });
    setOnline(false);
    const page = await firstValueFrom(books.loadLibraryBooks());
    expect(page).toMatchObject({ total: 4, hasMore: false, pageSize: 20 });
    // Sorted by title. The package's version 2 wins over the catalogue's 1, and its type "unknown"
    // gives way to "oxford".
    expect(page.books).toEqual([
      expect.objectContaining({ id: 'typed', title: 'Atlas of hearts', type: 'lww' }),
      expect.objectContaining({ id: mongoId, title: 'Internal Medicine Text', type: 'clinicalkey' }),
      expect.objectContaining({ ...known, folderName: 'Known_1', version: 2 }),
      expect.objectContaining({ id: 'old-id', title: 'Zoo of lungs', type: 'oxford' }),
    ]);
    expect(ids(await firstValueFrom(books.loadLibraryBooks('HEARTS')))).toEqual(['typed', 'known']);
    // Four books fit on page 0, so page 1 is empty.
    expect(ids(await firstValueFrom(books.loadLibraryBooks('', 1)))).toEqual([]);
  });

  it('puts pinned books first and cuts pages of 20', async () => {
    // The titles run from T10 to T34. With two digits throughout, sorting as text gives the same
    // order as counting.
    const many = Array.from({ length: 25 }, (_, place) => ({ bookId: `b${place}`, folderName: 'f', title: `T${place + 10}` }));
    const { books, setOnline } = libraryWithServer({ user: '', packages: many });
    // By title b24 would come last, so its place at the top can only be due to the pin.
    await firstValueFrom(TestBed.inject(PinnedBooksService).pin('b24'));
    setOnline(false);
    const [first, second] = [await firstValueFrom(books.loadLibraryBooks()), await firstValueFrom(books.loadLibraryBooks('', 1))];
    expect([ids(first).slice(0, 2), first.books.length, first.hasMore]).toEqual([['b24', 'b0'], 20, true]);
    expect([second.books.length, second.hasMore]).toEqual([5, false]);
  });

  it('offers the downloaded journals and their names', async () => {
    // Publishers are B, A, B and none, with specialties S0, S1, S0 and S1 in turn.
    const journals = ['B', ' A ', 'B', ''].map((publisher, place) => ({
      ...book(`j${place}`, { type: 'journal', publisher, specialty: `S${place % 2}` }),
    }));
    // These packages carry only ids and folder names; publisher and specialty have to come from
    // the catalogue page that is answered next.
    const { books, asked, setOnline } = libraryWithServer({
      packages: journals.map(({ id }) => ({ bookId: id, folderName: id })),
    });
    await asked(books.loadLibraryBooks(), catalogue, { result: journals });
    setOnline(false);
    // Names are trimmed, repeated ones merged, empty ones dropped and the rest sorted.
    expect(await firstValueFrom(books.loadJournalPublishers())).toEqual(['A', 'B']);
    // Both journals of B, j0 and j2, are in S0, so the specialties shrink to that one. Case does
    // not matter.
    expect(await firstValueFrom(books.loadJournalSpecialties('b'))).toEqual(['S0']);
    expect(ids(await firstValueFrom(books.loadJournalsLibrary('', 0, { publisher: 'a' })))).toEqual(['j1']);
    // Both filters must hold at once: j1 and j3 are in S1, but neither is from B.
    expect(ids(await firstValueFrom(books.loadJournalsLibrary('', 0, { publisher: 'B', specialty: 's1' })))).toEqual([]);
  });

  it('offers the downloaded drug books, and tells of the missing server where there is none', async () => {
    const { books, asked, connectivity, setOnline } = libraryWithServer({ packages });
    const drugs = books.loadPharmaSuiteLibrary();
    // With nothing kept, a failing server leaves the downloaded drug book, and isUnanswered marks
    // the list as not the server's.
    expect((await asked(drugs, '/app/pharmasuite/library', 503)).answer).toMatchObject({
      books: [{ id: 'q' }],
      isUnanswered: true,
    });
    // The id comes as bookId with blanks around it, and the type with a space in it. Both must be
    // understood, while "b" is of an ordinary type and is dropped.
    const reply = { result: [{ bookId: ' 7 ', type: 'pharma suite' }, book('b')] };
    expect(ids((await asked(drugs, '/app/pharmasuite/library', reply)).answer)).toEqual(['7']);
    // Once a reply is kept, it goes before the downloaded books when the server fails.
    expect(ids((await asked(drugs, '/app/pharmasuite/library', 503)).answer)).toEqual(['7']);
    setOnline(false);
    // The bracket form reaches a member that TypeScript would not let a test call by name. It sets
    // the link apart from the server: the link is up while the server stays out of reach.
    connectivity['setLinkUp'](true);
    expect(ids(await firstValueFrom(drugs))).toEqual(['q']);
    // No downloaded drug book matches "other". With the link up the question fails with a message;
    // with the link down it gives an empty list.
    const others = books.loadPharmaSuiteLibrary('other');
    await expect(firstValueFrom(others)).rejects.toThrow(noInternetMessage);
    connectivity['setLinkUp'](false);
    expect(ids(await firstValueFrom(others))).toEqual([]);
  });
});

describe('journals', () => {
  it('are asked for by the filters that are set, and kept apart by them', async () => {
    const { books, asked } = libraryWithServer();
    // The blank specialty must not travel as a parameter, and the publisher goes without its
    // blanks.
    const ofElsevier = books.loadJournalsLibrary(' q ', 0, { publisher: ' Elsevier ', specialty: ' ' });
    const { params } = await asked(ofElsevier, '/app/journal/library', { result: [book('z'), book('a')] });
    expect(params.toString()).toBe('query=q&page=0&publisher=Elsevier');
    // The order z, a is the server's own: journals are not sorted again.
    expect(ids((await asked(ofElsevier, '/app/journal/library', { error: 'no' })).answer)).toEqual(['z', 'a']);
    // Same query but no publisher, so the list kept for Elsevier must not answer it.
    expect((await asked(books.loadJournalsLibrary('q'), '/app/journal/library', 503)).answer.total).toBe(0);
  });
});

describe('lists that are kept for a day', () => {
  it.each(refusals)('survive %j', async (refusal) => {
    const { books, asked, setOnline } = libraryWithServer();
    const edition = { id: 'e', title: 'E', version: 202401, folderName: 'uptodate_202401' };
    // Each case holds a question, its path, a good reply and the expected list. The replies also
    // contain entries to be dropped: an empty category, an edition with type "x" and one with
    // nothing but an id.
    const cases = [
      [books.loadLibrary(), search, { result: [book('b')] }, [book('b')]],
      [books.loadCategories(), '/app/book/loadAllCategory', { category: [{ category: 'Heart' }, { category: '' }] }, ['Heart']],
      [
        books.loadUptodateArchiveVersions(),
        '/app/book/listUptodateVersions',
        { result: [edition, { ...edition, type: 'x' }] },
        [edition],
      ],
      [books.loadUptodateArchiveCatalog(), '/app/book/listUptodateArchiveCatalog', { result: [edition, { id: 'f' }] }, [edition]],
    ] as const;
    // The good reply must come first, since it fills what the refusal and the offline round then
    // fall back on. The same observables are subscribed to three times, so each has to start
    // afresh.
    for (const [question, path, reply, list] of cases) {
      expect((await asked<unknown>(question, path, reply)).answer).toEqual(list);
      expect((await asked<unknown>(question, path, refusal)).answer).toEqual(list);
    }
    setOnline(false);
    for (const [question, , , list] of cases) expect(await firstValueFrom<unknown>(question)).toEqual(list);
  });
});

describe('calculators', () => {
  const path = '/app/book/listCalculators';

  it('come from the device at once and then from the server', async () => {
    const { books, expectCall, setOnline } = libraryWithServer();
    books.prefetchCalculatorsCatalog();
    const call = expectCall(path);
    expect(call.request.params.toString()).toBe(`query=&page=0&pageSize=10000&grouped=1&bookId=${uptodateBookId}`);
    call.flush({ groups: [{ specialty: 'Heart', items: [] }], total: 1, pageSize: 10_000 });
    // The list is kept by now, so this second call must not ask the server.
    books.prefetchCalculatorsCatalog();

    // The first load shows the kept group and then the new empty list: 1, 0. The second shows the
    // kept empty list, and since its reply has neither items nor groups, the kept one again: 0, 0.
    const shown: number[] = [];
    books.loadCalculators('', 0, uptodateBookId).subscribe(({ groups }) => shown.push(groups.length));
    expectCall(path).flush({ groups: [] });
    books.loadCalculators('', 0, uptodateBookId).subscribe(({ groups }) => shown.push(groups.length));
    expectCall(path).flush({ success: true });
    expect(shown).toEqual([1, 0, 0, 0]);

    // Nothing is kept for this book, so the server's failure gets through.
    const failure = firstValueFrom(books.loadCalculators('', 0, 'other'));
    expectCall(path).flush(null, { status: 503, statusText: '' });
    await expect(failure).rejects.toThrow();

    setOnline(false);
    // Offline with nothing kept, the answer is an empty page that repeats the book and page asked
    // for.
    const none = { bookId: 'x', bookTitle: '', items: [], groups: [], page: 2, pageSize: 25, total: 0, hasMore: false };
    expect(await firstValueFrom(books.loadCalculators('q', 2, 'x', false))).toEqual(none);
  });

  it('stand in a folder of the contents, which is looked up once for each edition', async () => {
    const { books, asked, openCalls } = libraryWithServer();
    const list = [
      { id: 1, title: 'Topics' },
      { id: 2, title: ' CALCULATORS ' },
    ];
    const find = (archiveFolderName?: string) => books.resolveCalculatorsTocRootId('b', { archiveFolderName });
    // A refused reply gives null, which is not remembered, so the next line can ask again.
    expect((await asked(find(), '/pwa/book/loadToc', { error: 'no' })).answer).toBeNull();
    expect((await asked(find(), '/pwa/book/loadToc', { list })).answer).toBe(2);
    // Answered from memory; a second call would still be open at the end of the test.
    expect(await firstValueFrom(find())).toBe(2);
    // The archive folder makes this another edition, so the id 2 found before must not be used.
    expect((await asked(find('old'), '/pwa/book/loadToc', { list: [] })).answer).toBeNull();
    expect(openCalls()).toEqual([]);
  });
});

describe('one book', () => {
  const path = '/app/book/meta';
  const packages = [{ bookId: 'b', folderName: 'B_1', title: 'On device', version: 3 }];

  // Only the first two replies bring a usable book. The other two fall back on the package, whose
  // title tells that the book came from the device.
  it.each<[Reply, string | undefined]>([
    [{ success: true, book: { id: 'b', title: 'Online' } }, 'Online'],
    [{ ready: false, book: { id: 'b', title: 'Being rebuilt' } }, 'Being rebuilt'],
    [{ success: false, error: 'Book not found' }, 'On device'],
    [503, 'On device'],
  ])('%j', async (reply, title) => {
    const { books, asked } = libraryWithServer({ packages });
    // The folder name is expected in all four cases, because even a book from the server is
    // completed with what the device knows.
    expect((await asked(books.loadBookById(' b '), path, reply)).answer).toMatchObject({ title, folderName: 'B_1' });
  });

  // Here nothing is downloaded, so the reply alone decides. Status 0 means that no HTTP answer
  // came; a locked database says nothing about whether the book exists.
  it.each<[Reply, boolean]>([
    [503, true],
    [0, true],
    [404, false],
    [{ success: false, error: 'Book not found' }, false],
    [{ success: false, persionError: 'کتاب یافت نشد' }, false],
    [{ success: false, error: 'Database is locked' }, true],
  ])('tells a server that fails (%j) from a book that does not exist', async (reply, fails) => {
    const { books, asked } = libraryWithServer();
    const outcome = asked(books.loadBookById('b'), path, reply).then(({ answer }) => answer);
    expect(await outcome.catch(() => 'failed')).toBe(fails ? 'failed' : null);
  });

  it('says that it is being rebuilt', async () => {
    const { books, expectCall, setOnline, openCalls } = libraryWithServer();
    const answer = firstValueFrom(books.loadBookById('b'));
    // No book comes with this reply, so the question fails, and with the server's own words.
    expectCall(path).flush({ ready: false, persionError: 'فردا' });
    await expect(answer).rejects.toThrow('فردا');
    // A blank id and an offline question give null without a call, as the last check confirms.
    expect(await firstValueFrom(books.loadBookById(' '))).toBeNull();
    setOnline(false);
    expect(await firstValueFrom(books.loadBookById('b'))).toBeNull();
    expect(openCalls()).toEqual([]);
  });
});

// Only "uptodate" followed by digits is read as an edition. Three underscores would leave an empty
// title, so the folder name stays as it is.
it.each([
  ['uptodate_202606', 'UpToDate 202606'],
  ['UpToDate2024', 'UpToDate 2024'],
  ['Internal_Medicine_Text', 'Internal Medicine Text'],
  ['___', '___'],
])('reads the folder %s as %s', (folder, title) => {
  expect(humanizeOfflineFolderName(folder)).toBe(title);
});

// "Zebra" comes first in the list but last in the result: title matches go ahead, and the rest
// follow by title, with Ä sorted near A and not behind Z.
it('finds books by title, description and category, best titles first and whatever the half-spaces', () => {
  const list = [
    book('category', { title: 'Zebra', categories: ['Kidney', 'Heart'] }),
    book('inside', { title: 'The heart' }),
    book('none'),
    book('description', { title: 'Äpfel', descriptions: 'of HEARTS' }),
    book('start', { title: 'heart' }),
    book('farsi', { title: 'بیماری‌های قلب' }),
  ];
  const found = sortLibraryBooksBySearchQuery(filterLibraryBooksByQuery(list, ' Heart '), ' Heart ');
  expect(found.map(({ id }) => id)).toEqual(['start', 'inside', 'description', 'category']);
  // The title has a half-space inside the word and the query has none.
  expect(filterLibraryBooksByQuery(list, 'بیماریهای').map(({ id }) => id)).toEqual(['farsi']);
});
