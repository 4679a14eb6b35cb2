import { inject, Injectable } from '@angular/core';
import type { ContentInfo } from '../records/content-records';
import type { MedicalBook } from '../records/medical-book';
import { Annotations, type ArticleNotesRecord } from './annotations';
import { ArchiveEditions } from './archive-editions';
import { Bookmarks, type ArticleBookmark, type GraphicBookmark } from './bookmarks';
import { Calculators } from './calculators';
import { Catalogue } from './catalogue';
import { Journals, type JournalFilter } from './journals';
import { filterBooksLibraryList } from './library-order';
import { LibraryLists } from './library-lists';
import { libraryPageSize } from './library-page';
import { ReadingHistory, type UserActivity } from './reading-history';

/**
 * The one door to the content of books: lists, articles, figures, highlights, history and searches. Each family
 * of calls is a class of its own in this folder; here stands one line for each call.
 */
@Injectable({ providedIn: 'root' })
export class BookService {
  private readonly catalogue = inject(Catalogue);
  private readonly lists = inject(LibraryLists);
  private readonly journals = inject(Journals);
  private readonly archive = inject(ArchiveEditions);
  private readonly calculators = inject(Calculators);
  private readonly annotations = inject(Annotations);
  private readonly bookmarks = inject(Bookmarks);
  private readonly history = inject(ReadingHistory);

  // Catalogue. Lists never fail: without the server they come from the device.
  readonly libraryPageSize = libraryPageSize;
  readonly loadLibrary = (query?: string, page?: number) => this.catalogue.loadLibrary(query, page);
  readonly loadCategories = () => this.catalogue.loadCategories();
  /** Fails when the book is just being rebuilt on the server, with the text to show. */
  readonly loadBookById = (bookId: string) => this.catalogue.loadBook(bookId);
  readonly loadLibraryBooks = (query?: string, page?: number) => this.lists.loadBooks(query, page);
  readonly filterBooksLibraryList = (books: MedicalBook[]) => filterBooksLibraryList(books);
  readonly loadJournalsLibrary = (query?: string, page?: number, filter?: JournalFilter) =>
    this.journals.load(query, page, filter);
  readonly loadJournalPublishers = () => this.journals.loadPublishers();
  readonly loadJournalSpecialties = (publisher?: string) => this.journals.loadSpecialties(publisher);
  /** Fails with the text to show when the device is connected and the server is not there. */
  readonly loadPharmaSuiteLibrary = (query?: string, page?: number) => this.lists.loadDrugSuite(query, page);
  readonly loadUptodateArchiveVersions = () => this.archive.loadVersions();
  readonly loadUptodateArchiveCatalog = () => this.archive.loadCatalogue();

  // Calculators. A kept page comes first, the server's second.
  readonly loadCalculators = (query?: string, page?: number, bookId?: string, grouped?: boolean) =>
    this.calculators.load(query, page, bookId, grouped);
  readonly getCachedCalculators = (query?: string, page?: number, bookId?: string, grouped?: boolean) =>
    this.calculators.getKept(query, page, bookId, grouped);
  readonly prefetchCalculatorsCatalog = (bookId?: string) => this.calculators.prefetch(bookId);

  // Highlights and notes. A result with `error` was not stored.
  readonly contentHighlightChanges$ = this.annotations.changes$;
  readonly loadContentInfo = (bookId: string, contentId: string) => this.annotations.loadHighlights(bookId, contentId);
  readonly saveContentInfo = (record: ContentInfo) => this.annotations.save(record);
  readonly removeContentHighlight = (record: ContentInfo) => this.annotations.removeHighlight(record);
  /** Notes may be saved only after this has answered with notes, not with an error. */
  readonly loadArticleNotes = (bookId: string, contentId: string) => this.annotations.loadNotes(bookId, contentId);
  readonly saveArticleNotes = (notes: ArticleNotesRecord) => this.annotations.saveNotes(notes);

  // Bookmarks. Read offline too, changed online only.
  readonly loadBookmarksForBook = (bookId: string) => this.bookmarks.articles.load(bookId);
  readonly loadAllBookmarks = (limit?: number) => this.bookmarks.loadAll(limit);
  readonly saveBookmark = (bookmark: ArticleBookmark) => this.bookmarks.articles.save(bookmark);
  readonly removeBookmark = (bookId: string, contentId: string) => this.bookmarks.articles.remove(bookId, contentId);
  readonly loadGraphicBookmarksForBook = (bookId: string) => this.bookmarks.graphics.load(bookId);
  readonly saveGraphicBookmark = (bookmark: GraphicBookmark) =>
    this.bookmarks.graphics.save({ graphicKind: '', ...bookmark });
  readonly removeGraphicBookmark = (bookId: string, graphicId: string) => this.bookmarks.graphics.remove(bookId, graphicId);

  // Reading history. Visits made offline reach the server later.
  readonly loadHistoryForBook = (bookId: string) => this.history.loadForBook(bookId);
  readonly loadRecentHistory = (limit?: number) => this.history.loadRecent(limit);
  readonly logUserActivity = (activity: UserActivity) => this.history.log(activity);
  readonly flushPendingHistory = () => this.history.flush();
  readonly sync = () => this.history.sync();
}
