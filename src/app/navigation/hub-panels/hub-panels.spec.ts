/*
 * Checks two things: which route a kept item leads to, and how a book's lists behave when answers
 * fail, come late or are repeated. The services around them are replaced by module-wide mocks,
 * while HubLists, ItemWays and the components are real. Answers are queued on the mocks before a
 * list is opened, so the order of queueing must match the order of the requests. The later tests
 * render the sheet around real lists and look at the text and the rows that a reader would see.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, of, Subject, throwError } from 'rxjs';
import { ContentAiService } from '../../content_ai/content-ai.service';
import { AuthService } from '../../core/session/auth.service';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { BookService } from '../../library/books/book.service';
import type { GraphicBookmark } from '../../library/books/bookmarks';
import type { MedicalBook } from '../../library/records/medical-book';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import { HubLists, type HubPanel } from './hub-lists';
import { HubPanelModal } from './hub-panel.modal';
import { HighlightSaves } from '../../article/selection/highlight-saves';
import { RememberedPlaces } from '../../article/selection/remembered-places';
import { ItemWays, type KeptItem } from '../../article/ways/item-ways';

const heart: MedicalBook = { id: 'b1', title: 'Heart', type: 'ovid' };
const pathways: MedicalBook = { id: 'b2', title: 'Pathways', type: 'uptodate-pathways' };
const reference: MedicalBook = { id: uptodateBookId, title: 'UpToDate', type: 'uptodate2' };
/**
 * The book fields are empty, so the book has to come from elsewhere, here from the item and the
 * book passed to findWay.
 */
const figure: GraphicBookmark = {
  bookId: '',
  bookTitle: '',
  contentId: '7',
  contentTitle: 'Sepsis',
  graphicId: 'g1',
  graphicTitle: 'Fluids',
};
const bookmark = { bookId: 'b1', bookTitle: 'Heart', contentId: '7', contentTitle: 'Sepsis' };

/**
 * Shared and changeable: a test below signs the reader out by setting isAuthenticated to false.
 */
const auth = { isAuthenticated: true, username: 'sara' };
/**
 * Figures answer with an empty list by default, so a test that opens the bookmarks has to queue an
 * answer only for the articles.
 */
const books = {
  isUptodate2Book: (bookId: string) => bookId === uptodateBookId,
  resolveContentEntryRoute: vi.fn(),
  loadHistoryForBook: vi.fn(),
  loadBookmarksForBook: vi.fn(),
  loadGraphicBookmarksForBook: vi.fn(() => of([])),
  logUserActivity: vi.fn(),
  contentHighlightChanges$: NEVER,
};
const openTranslatedArticle = vi.fn(async () => {});
const upToDate = { loadHighlights: vi.fn(), loadMostViews: vi.fn() };

beforeEach(() => {
  // Undoes the sign-out of an earlier test, which would otherwise send later items to /login.
  auth.isAuthenticated = true;
  TestBed.configureTestingModule({
    providers: [
      HubLists,
      { provide: AuthService, useValue: auth },
      { provide: BookService, useValue: books },
      { provide: ContentAiService, useValue: { openTranslatedArticle } },
      { provide: UpToDateService, useValue: upToDate },
    ],
  });
});

describe('where an item opens', () => {
  const article = (book: MedicalBook, more: Partial<KeptItem> = {}): KeptItem => ({
    bookId: book.id,
    contentId: '7',
    title: 'Sepsis',
    ...more,
  });
  // The third argument comes back in two forms in the result: as offline: true in the query and as
  // offlineMode: 'offline' in the state.
  const find = (item: KeptItem, book: MedicalBook) => TestBed.inject(ItemWays).findWay(item, book, 'offline');

  it.each([
    [heart, '/book-content'],
    [pathways, '/pathway-viewer'],
    [reference, '/content-viewer'],
  ])('an article of $title', async (book, path) => {
    const { title: bookTitle, type: bookType } = book;
    expect(await find(article(book), book)).toMatchObject({
      path,
      query: { bookTitle, bookType, offline: true },
      state: { book, offlineMode: 'offline' },
    });
  });

  it('a passage that was marked in a translated topic', async () => {
    // The mock is shared by the whole module, so its calls are cleared before one exact call is
    // expected.
    openTranslatedArticle.mockClear();
    const words = { highlightText: 'عفونت حاد ریه' };
    // Null means that there is no route to follow, because the translated article has been opened
    // directly.
    expect(await find(article(reference, words), reference)).toBeNull();
    expect(openTranslatedArticle).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ contentId: '7', focusHighlightText: words.highlightText }),
    );
    // The same words in a book of another type lead to the ordinary page, so the script of the
    // passage alone does not decide.
    expect(await find(article(heart, words), heart)).toMatchObject({ path: '/book-content' });
  });

  // 400 letters still fit into the address; with 401 the address gets an empty text and the
  // passage travels in the navigation state alone.
  it.each([
    [400, 'x'.repeat(400)],
    [401, ''],
  ])('a passage of %i letters', async (length, inAddress) => {
    const highlightText = 'x'.repeat(length);
    // The spaces around the passage must be gone from both places, and they must not count towards
    // the limit: 400 letters with two spaces still go into the address.
    const way = await find(article(heart, { highlightText: ` ${highlightText} ` }), heart);
    expect([way?.query['highlightText'], way?.state?.['focusHighlightText']]).toEqual([inAddress, highlightText]);
    auth.isAuthenticated = false;
    const signIn = await find(article(heart, { highlightText }), heart);
    // A guest comes back through a plain address, which carries no navigation state. For 401
    // letters inAddress is empty, so the whole highlightText parameter is left out.
    const returnUrl = `/book-content?bookId=b1&contentId=7&title=Sepsis${inAddress && `&highlightText=${inAddress}`}`;
    expect(signIn).toEqual({ path: '/login', query: { returnUrl } });
  });

  // The middle value is what resolveContentEntryRoute answers. For the reference book its type
  // decides between the outline and the viewer; the other book gets its usual page with null.
  it.each([
    [heart, null, '/book-content'],
    [reference, { type: 'outline' }, '/content-outline'],
    [reference, { type: 'viewer' }, '/content-viewer'],
  ])('a figure of $title (%o)', async (book, answer, path) => {
    books.resolveContentEntryRoute.mockReturnValue(of(answer));
    const way = await find(article(book, { graphic: figure }), book);
    expect(way).toMatchObject({
      path,
      query: { contentId: '7', bookTitle: book.title, openGraphicId: 'g1', openFigureId: 'g1' },
    });
  });
});

describe('the lists of a book', () => {
  it('never show those of the book before, not even when the new ones fail or the old ones are late', async () => {
    const lists = TestBed.inject(HubLists);
    books.loadBookmarksForBook.mockReturnValueOnce(of([bookmark]));
    await lists.open('bookmarks', heart);
    expect(lists.bookmarkItems()).toEqual([bookmark]);
    // Stands for an answer that is still on its way. Opening runs without a pause up to its
    // request, so this Subject is taken before the failing answer is queued for the next book.
    const late = new Subject();
    books.loadBookmarksForBook.mockReturnValueOnce(late);
    const lateOpening = lists.open('bookmarks', heart);
    books.loadBookmarksForBook.mockReturnValueOnce(throwError(() => new Error('cut')));
    await lists.open('bookmarks', pathways);
    // By now the other book has been asked for, so this answer is no longer current and must be
    // dropped, though it succeeds.
    late.next([bookmark]);
    late.complete();
    await lateOpening;
    // Opening with a book goes back to the figures, and panelError leaves out the tab that is not
    // in view. The failure of the articles shows only after this switch.
    lists.showBookmarks('articles');
    expect([lists.bookmarkItems(), lists.panelLoading(), lists.panelError()]).toEqual([
      [],
      false,
      'Could not load data. Try again later.',
    ]);
  });

  it('answer apart for bookmarked articles and figures', async () => {
    const lists = TestBed.inject(HubLists);
    books.loadBookmarksForBook.mockReturnValueOnce(of([bookmark]));
    books.loadGraphicBookmarksForBook.mockReturnValueOnce(throwError(() => new Error('never loaded')));
    await lists.open('bookmarks', heart);
    // The figures are in view after opening, so it is their failure that is reported; on the
    // articles tab the same failure is left out.
    expect(lists.panelError()).toBe('Could not load data. Try again later.');
    lists.showBookmarks('articles');
    expect([lists.bookmarkItems(), lists.panelError()]).toEqual([[bookmark], '']);
  });

  it('stay when they cannot be loaded again', async () => {
    const lists = TestBed.inject(HubLists);
    books.loadBookmarksForBook.mockReturnValueOnce(of([bookmark])).mockReturnValueOnce(throwError(() => new Error('cut')));
    await lists.open('bookmarks', heart);
    // Closing cancels requests and resets the views but keeps the lists. The reader and the book
    // are the same at the next opening, so the old bookmark stays beside the error.
    lists.close();
    await lists.open('bookmarks', heart);
    lists.showBookmarks('articles');
    expect([lists.bookmarkItems(), lists.panelError()]).toEqual([[bookmark], 'Could not load data. Try again later.']);
  });
});

/**
 * Both inputs are required, so they are set before the first rendering. The modal is normally put
 * in from outside; here an object with nothing but dismiss takes its place.
 */
async function showSheet(panel: HubPanel, lists: HubLists, dismiss = vi.fn()): Promise<HTMLElement> {
  const sheet = TestBed.createComponent(HubPanelModal);
  sheet.componentRef.setInput('panel', panel);
  sheet.componentRef.setInput('lists', lists);
  sheet.componentInstance.modal = { dismiss } as unknown as HTMLIonModalElement;
  await sheet.whenStable();
  return sheet.nativeElement as HTMLElement;
}

it('lists highlights as they read on their pages, after those that are still on their way have been stored', async () => {
  let store = () => {};
  // Stays open until store() is called, which lets the test hold back the loading of the
  // highlights.
  const settled = new Promise<void>((resolve) => (store = resolve));
  vi.spyOn(TestBed.inject(HighlightSaves), 'settled').mockReturnValue(settled);
  // The reset also drops earlier calls, on which the count of one further down depends.
  upToDate.loadHighlights.mockReset().mockReturnValue(of([{ contentId: '7', highlightedText: '109/L', colour: 'green' }]));
  TestBed.inject(RememberedPlaces).rememberPassage({ bookId: 'b1', contentId: '7' }, '109/L', '10^9/L');
  const lists = TestBed.inject(HubLists);
  const opening = lists.open('highlights', heart);
  // Gives the opening a turn to go on, so a request that did not wait for settled() would have a
  // chance to show up here.
  await Promise.resolve();
  expect(upToDate.loadHighlights).not.toHaveBeenCalled();
  store();
  await opening;
  expect(upToDate.loadHighlights).toHaveBeenCalledTimes(1);
  // The stored text is left as it is, and the remembered reading is added beside it as the
  // passage.
  expect(lists.marks.highlightItems()[0]).toMatchObject({ highlightedText: '109/L', passage: '10^9/L' });
});

it('says that there are no highlights only when the server said so', async () => {
  // The first loading fails and the second finds an empty list, which must read differently
  // although both leave no rows.
  upToDate.loadHighlights.mockReturnValueOnce(throwError(() => new Error('cut'))).mockReturnValueOnce(of([]));
  const lists = TestBed.inject(HubLists);
  await lists.open('highlights', heart);
  const sheet = await showSheet('highlights', lists);
  expect(sheet.innerText).toContain('Could not load data. Try again later.');
  expect(sheet.innerText).not.toContain('No highlights yet.');
  // Tapping the button loads again and takes the second queued answer. That happens
  // asynchronously, hence the polling.
  [...sheet.querySelectorAll('button')].find(({ innerText }) => innerText === 'تلاش مجدد')?.click();
  await expect.poll(() => sheet.innerText).toContain('No highlights yet.');
});

it('shows the first screenful of a long history at once, and all of it soon', async () => {
  // Twenty visits fall on each of three days: places 0 to 19 on 28 February, 20 to 39 on the 27th
  // and 40 to 59 on the 26th, as month 1 is February. That makes 3 headings and 60 rows.
  const visits = Array.from({ length: 60 }, (_, place) => ({
    clickedItemId: String(place + 1),
    clickedTitle: `Article ${place + 1}`,
    dateAndTime: new Date(2026, 1, 28 - Math.floor(place / 20), 12).toISOString(),
  }));
  books.loadHistoryForBook.mockReturnValue(of(visits));
  const lists = TestBed.inject(HubLists);
  await lists.open('history', heart);
  const sheet = await showSheet('history', lists);
  const shown = () => [sheet.querySelectorAll('h3').length, sheet.querySelectorAll('.row').length];
  // Read without waiting any further: the first step must already fill a screen, while the
  // remaining rows may follow.
  expect(shown()[1]).toBeGreaterThanOrEqual(20);
  await expect.poll(shown).toEqual([3, 60]);
});

it('lists visits without a readable time too, and counts two quick taps as one visit', async () => {
  const visit = (clickedItemId: string, dateAndTime: string) => ({
    clickedItemId,
    clickedTitle: `Article ${clickedItemId}`,
    dateAndTime,
  });
  // 'soon' cannot be read as a date, so its row must appear without a time instead of vanishing or
  // breaking the list.
  books.loadHistoryForBook.mockReturnValue(of([visit('7', 'soon'), visit('8', '2026-02-03T08:05:00')]));
  const lists = TestBed.inject(HubLists);
  await lists.open('history', heart);
  const dismiss = vi.fn();
  const sheet = await showSheet('history', lists, dismiss);
  const rows = [...sheet.querySelectorAll<HTMLElement>('.row')];
  expect(rows.map((row) => row.innerText.replace(/\s+/g, ' ').trim())).toEqual(['Article 7', 'Article 8 08:05']);
  rows[1].click();
  // The row is already taken, so this tap must neither log a visit nor dismiss the sheet again.
  rows[1].click();
  expect(books.logUserActivity).toHaveBeenCalledTimes(1);
  expect(dismiss).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ bookId: 'b1', contentId: '8' }));
});
