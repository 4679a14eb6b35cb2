/*
 * Gives pages a single object for all book content and passes nearly every call straight to the
 * class that does the work. Arguments left out travel on as undefined, so the defaults of the
 * receiving method apply. Most members are arrow functions held in fields, which keep their `this`
 * when a page passes them around. The work done here is small: choosing how an article opens,
 * telling kinds of books apart, and loading the PDF code on demand.
 */
import { inject, Injectable, Injector } from '@angular/core';
import { defer, map, of, type Observable } from 'rxjs';
import { buildVideoUrl } from '../../core/platform/download-server';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import type { PdfExport } from '../export/pdf-export';
import type { HighlightsPdfRequest, PdfExportRequest } from '../export/pdf-requests';
import { OfflineContextService } from '../reading-mode/offline-context.service';
import { normalizeBookId } from '../records/book-id';
import { isClinicalKeyBook, isLwwBook, isOvidBook, isReferenceBook, isSpringerBook } from '../records/book-kinds';
import type { BookRequestOptions, ContentEntryRoute } from '../records/book-request';
import type { ContentInfo } from '../records/content-records';
import type { MedicalBook } from '../records/medical-book';
import { Annotations, type ArticleNotesRecord } from './annotations';
import { ArchiveEditions } from './archive-editions';
import { ArticleSource } from './article-source';
import { Bookmarks, type ArticleBookmark, type GraphicBookmark } from './bookmarks';
import { Calculators } from './calculators';
import { Catalogue } from './catalogue';
import { contentEntryRoute } from './content-entry';
import { InBookSearch } from './in-book-search';
import { Journals, type JournalFilter } from './journals';
import { filterBooksLibraryList } from './library-order';
import { LibraryLists } from './library-lists';
import { libraryPageSize } from './library-page';
import { BookMedia } from './media';
import { ReadingHistory, type UserActivity } from './reading-history';
import { TopicExtras } from './topic-extras';
import { TopicUpdate } from './topic-update';

/**
 * The one door to the content of books: lists, articles, figures, highlights, history and searches. Each family
 * of calls is a class of its own in this folder; here stands one line for each call.
 */
@Injectable({ providedIn: 'root' })
export class BookService {
  /**
   * Fields are initialised from top to bottom. The injected ones must stay above those that use
   * them during construction, as `contentHighlightChanges$` does with `annotations`.
   */
  private readonly articles = inject(ArticleSource);
  private readonly topicUpdate = inject(TopicUpdate);
  private readonly media = inject(BookMedia);
  private readonly extras = inject(TopicExtras);
  private readonly inBookSearch = inject(InBookSearch);
  private readonly context = inject(OfflineContextService);
  private readonly catalogue = inject(Catalogue);
  private readonly lists = inject(LibraryLists);
  private readonly journals = inject(Journals);
  private readonly archive = inject(ArchiveEditions);
  private readonly calculators = inject(Calculators);
  private readonly annotations = inject(Annotations);
  private readonly bookmarks = inject(Bookmarks);
  private readonly history = inject(ReadingHistory);
  /**
   * Kept because the PDF exporter's class is known only after its module has loaded, when `inject`
   * can no longer be called.
   */
  private readonly injector = inject(Injector);

  // Contents and articles. A failed read is an answer with `error`.
  readonly loadToc = (bookId: string, parentTocId?: number, options?: BookRequestOptions) =>
    this.articles.loadToc(bookId, parentTocId, options);
  /**
   * Uses up the outline that `hasContentOutline` may have left for this article, so a second read
   * goes to the source again.
   */
  readonly loadContentOutline = (bookId: string, contentId: string, options?: BookRequestOptions) =>
    this.articles.loadContentOutline(bookId, contentId, options);
  /**
   * Costs a full read of the outline. A failed read answers false, so it can't be told from an
   * article without one.
   */
  readonly hasContentOutline = (bookId: string, contentId: string, options?: BookRequestOptions) =>
    this.articles.hasContentOutline(bookId, contentId, options);
  readonly loadContent = (bookId: string, contentId: string, options?: BookRequestOptions) =>
    this.articles.loadContent(bookId, contentId, options);
  readonly updateThisTopic = (bookId: string, contentId: string, version?: number, options?: BookRequestOptions) =>
    this.topicUpdate.update(bookId, contentId, version, options);

  /** Whether an article opens by its outline, at once, or after signing in. */
  resolveContentEntryRoute(
    bookId: string,
    contentId: string,
    title: string,
    signedIn: boolean,
    options: BookRequestOptions = {},
  ): Observable<ContentEntryRoute> {
    // Decided at the time of the call, whereas the outline is asked for only on subscription.
    const isReference = this.isUptodate2Book(bookId, options.book);
    // When an outline is found it stays behind in `ArticleSource`, so the outline page that opens
    // next shows it without another request. When the read fails, the route is chosen as if there
    // were no outline.
    return this.hasContentOutline(bookId, contentId, options).pipe(
      map((hasOutline) =>
        contentEntryRoute({ bookId, contentId: String(contentId), title, isReference, hasOutline, signedIn }, options),
      ),
    );
  }

  isUptodate2Book(bookId: string, known?: MedicalBook | null): boolean {
    // The context settles which record counts for this id, with `known` as the caller's
    // suggestion. Only if it finds none does the id have to decide.
    const book = this.context.resolveBook(bookId, known);
    // The id is normalised before the comparison, so a different spelling of it can still match.
    // Any other unknown book is taken not to be a reference.
    return book ? isReferenceBook(book) : normalizeBookId(bookId) === uptodateBookId;
  }

  /**
   * Makes a test for one kind of book out of a function that judges a record. The record is looked
   * up on each call and not when the test is made, so the answer follows what the context knows by
   * then.
   */
  private readonly isKind = (isOfKind: typeof isSpringerBook) => (bookId: string, book?: MedicalBook | null) =>
    isOfKind(this.context.resolveBook(bookId, book));
  /**
   * Built during construction, so these four must stay below `isKind`; above it, `this.isKind`
   * would still be undefined.
   */
  readonly isSpringerBook = this.isKind(isSpringerBook);
  readonly isClinicalKeyBook = this.isKind(isClinicalKeyBook);
  readonly isOvidBook = this.isKind(isOvidBook);
  readonly isLwwBook = this.isKind(isLwwBook);

  // Pictures, films, PDFs and what else an article carries.
  readonly loadBookImages = (bookId: string, imageIds: readonly unknown[], options?: BookRequestOptions) =>
    this.media.loadImages(bookId, imageIds, options);
  readonly loadBookVideo = (bookId: string, videoFile: string, options?: BookRequestOptions) =>
    this.media.loadVideo(bookId, videoFile, options);
  /** Fails for guests. */
  readonly loadSinglePdf = (bookId: string, pdfId: string, options?: BookRequestOptions) =>
    this.media.loadPdf(bookId, pdfId, options);
  readonly loadContentGraphics = (bookId: string, contentId: string, options?: BookRequestOptions) =>
    this.extras.loadGraphicIds(bookId, contentId, options);
  readonly loadContentContributors = (bookId: string, contentId: string, options?: BookRequestOptions) =>
    this.extras.loadContributors(bookId, contentId, options);
  readonly loadContentAbstract = (bookId: string, contentId: string, citation: unknown, options?: BookRequestOptions) =>
    this.extras.loadAbstract(bookId, contentId, citation, options);
  readonly loadGraphicPanels = (bookId: string, graphicIds: readonly string[], options?: BookRequestOptions) =>
    this.extras.loadPanels(bookId, graphicIds, options);
  readonly loadGraphics = (bookId: string, contentId: string, imageIds: string[], options?: BookRequestOptions) =>
    this.extras.loadGraphics(bookId, contentId, imageIds, options);
  /**
   * The address is put together at the call itself and emitted once. It is a stream only to be
   * used like its neighbours, and takes no options, so the reading mode has no say in it.
   */
  readonly loadUptodateVideo = (bookId: string, videoFile: string) => of(buildVideoUrl(bookId, videoFile));
  /** Offline it fails with the text to show. */
  readonly searchBookFts = (bookId: string, title: string, text: string, options?: BookRequestOptions) =>
    this.inBookSearch.search(bookId, title, text, options);

  // Catalogue. Lists never fail: without the server they come from the device.
  readonly libraryPageSize = libraryPageSize;
  readonly loadLibrary = (query?: string, page?: number) => this.catalogue.loadLibrary(query, page);
  readonly loadCategories = () => this.catalogue.loadCategories();
  /** Fails when the book is just being rebuilt on the server, with the text to show. */
  readonly loadBookById = (bookId: string) => this.catalogue.loadBook(bookId);
  readonly loadLibraryBooks = (query?: string, page?: number) => this.lists.loadBooks(query, page);
  /**
   * Works on a list the caller already has and returns its result directly, not as a stream.
   */
  readonly filterBooksLibraryList = (books: MedicalBook[]) => filterBooksLibraryList(books);
  readonly loadJournalsLibrary = (query?: string, page?: number, filter?: JournalFilter) =>
    this.journals.load(query, page, filter);
  readonly loadJournalPublishers = () => this.journals.loadPublishers();
  readonly loadJournalSpecialties = (publisher?: string) => this.journals.loadSpecialties(publisher);
  /** Fails where nothing is on the device, the link is up and the server gave no list. */
  readonly loadPharmaSuiteLibrary = (query?: string, page?: number) => this.lists.loadDrugSuite(query, page);
  readonly loadUptodateArchiveVersions = () => this.archive.loadVersions();
  readonly loadUptodateArchiveCatalog = () => this.archive.loadCatalogue();

  // Calculators. A kept page comes first, the server's second.
  readonly loadCalculators = (query?: string, page?: number, bookId?: string, grouped?: boolean) =>
    this.calculators.load(query, page, bookId, grouped);
  readonly getCachedCalculators = (query?: string, page?: number, bookId?: string, grouped?: boolean) =>
    this.calculators.getKept(query, page, bookId, grouped);
  readonly prefetchCalculatorsCatalog = (bookId?: string) => this.calculators.prefetch(bookId);
  readonly resolveCalculatorsTocRootId = (bookId: string, options?: BookRequestOptions) =>
    this.calculators.findTocRoot(bookId, options);

  // Highlights and notes. A result with `error` was not stored.
  readonly contentHighlightChanges$ = this.annotations.changes$;
  /**
   * Despite its wide name this reads highlights only; notes have their own pair of calls below.
   */
  readonly loadContentInfo = (bookId: string, contentId: string) => this.annotations.loadHighlights(bookId, contentId);
  readonly saveContentInfo = (record: ContentInfo) => this.annotations.save(record);
  readonly removeContentHighlight = (record: ContentInfo) => this.annotations.removeHighlight(record);
  /** Notes may be saved only after this has answered with notes, not with an error. */
  readonly loadArticleNotes = (bookId: string, contentId: string) => this.annotations.loadNotes(bookId, contentId);
  readonly saveArticleNotes = (notes: ArticleNotesRecord) => this.annotations.saveNotes(notes);

  // Bookmarks. Read offline too, changed online only.
  readonly loadBookmarksForBook = (bookId: string) => this.bookmarks.articles.load(bookId);
  /**
   * Without a limit 8 bookmarks come back. The lists of all the user's books are read first and
   * cut afterwards, so a small limit saves no requests. A book whose list can't be read is left
   * out without an error.
   */
  readonly loadAllBookmarks = (limit?: number) => this.bookmarks.loadAll(limit);
  /**
   * The copy on the device changes only after the server has accepted the bookmark, so a failed
   * save leaves both as they were. The failure arrives as a result with `error`, not as an error
   * of the stream.
   */
  readonly saveBookmark = (bookmark: ArticleBookmark) => this.bookmarks.articles.save(bookmark);
  readonly removeBookmark = (bookId: string, contentId: string) => this.bookmarks.articles.remove(bookId, contentId);
  /**
   * Guests get an empty list. If the server fails, the device's copy is tried, and the stream
   * fails only when that can't tell either.
   */
  readonly loadGraphicBookmarksForBook = (bookId: string) => this.bookmarks.graphics.load(bookId);
  /**
   * The default comes before the spread, so a kind given by the caller wins. A bookmark that names
   * `graphicKind` as undefined overrides the default too.
   */
  readonly saveGraphicBookmark = (bookmark: GraphicBookmark) => this.bookmarks.graphics.save({ graphicKind: '', ...bookmark });
  /**
   * Matches by the id of the figure, not of the article, so other bookmarked figures of the same
   * article remain.
   */
  readonly removeGraphicBookmark = (bookId: string, graphicId: string) => this.bookmarks.graphics.remove(bookId, graphicId);

  // Reading history. Visits made offline reach the server later.
  readonly loadHistoryForBook = (bookId: string) => this.history.loadForBook(bookId);
  readonly loadRecentHistory = (limit?: number) => this.history.loadRecent(limit);
  readonly logUserActivity = (activity: UserActivity) => this.history.log(activity);
  readonly flushPendingHistory = () => this.history.flush();
  readonly sync = () => this.history.sync();

  // PDF files. The stream ends when the user has the file and fails with the reason to show.
  readonly downloadContentPdf = (request: PdfExportRequest) => this.exported((pdf) => pdf.exportArticle(request));
  /**
   * Calling this does nothing yet: the export starts on subscription, and a second subscription
   * makes the file again.
   */
  readonly downloadHighlightsListPdf = (request: HighlightsPdfRequest) => this.exported((pdf) => pdf.exportHighlights(request));

  /**
   * Shared by both exports. `make` receives the exporter once it is loaded and says which file to
   * produce.
   */
  private exported(make: (pdf: PdfExport) => Promise<void>): Observable<void> {
    return defer(async () => {
      // Loaded at the first export. The import at the top of the file is for types only and
      // vanishes when compiled, so the PDF code doesn't weigh on the start; a normal import there
      // would undo that.
      const { PdfExport } = await import('../export/pdf-export');
      // The promise must be returned: the stream then ends when the export does and fails with its
      // reason. Without that it would report success while the file is still being made.
      return make(this.injector.get(PdfExport));
    });
  }
}
