/*
 * Reads tables of contents, articles, outlines, images and searches from book packages through the
 * native bridge. A call first decides whether the package may be used, which depends on the mode,
 * the package and the bridge, and then asks the operation for the clinical reference or the one
 * for other books. Most calls run through `read`, which turns a failure into a fallback value;
 * `find` builds on it to turn failed searches into errors. Reference articles and full-text
 * searches bypass both, because they leave a debug record of the stage they reached. The
 * observables do their bridge work on subscription, so a new subscription asks again.
 */
import { inject, Injectable } from '@angular/core';
import { defer, map, type Observable } from 'rxjs';
import { isPublisherBookType } from '../../core/records/publishers';
import { localDataReadErrorMessage } from '../../core/texts';
import { uptodateGroupFor } from '../search/reference-groups';
import { normalizeTocReply } from '../records/toc-reply';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { getBookId } from '../records/book-id';
import { bookTypeOf, isReferenceBook } from '../records/book-kinds';
import { decodeContentAbstracts, type ContentAbstract } from '../records/content-abstracts';
import type { BookImageRecord, BookPdfRecord, ContentOutline, ContentPayload, TocLevel } from '../records/content-records';
import type { MedicalBook } from '../records/medical-book';
import type { OfflineMode } from '../records/reader-navigation';
import type { SearchResult, SearchSuggestion } from '../records/search-results';
import { isOfflineBridgeAvailable, offlineBridge, type OfflineBridge } from './offline-bridge';
import type { OfflineContentDebug, OfflineSearchDebug } from './offline-diagnostics';
import { debugOf, mapContentResult, resolveLocalBookContentPayload, textOfFailure, type PackageReply } from './package-article';
import { fullTextResults, offlineSearchTexts } from './package-search';

/**
 * Lets the checks below be asked before a book is known.
 */
type Book = MedicalBook | null | undefined;

export interface LocalSearch {
  searchText: string;
  searchGroup?: string;
  lastSuggestId?: unknown;
  justTocSearch?: boolean;
}

/**
 * Left-out options mean offline mode, topics searched, graphics and videos not.
 */
export interface FullTextOptions {
  offlineMode?: OfflineMode;
  searchTopics?: boolean;
  searchGraphics?: boolean;
  searchVideos?: boolean;
}

/** Reads books from their packages on the device. All but the searches answer with a value when they fail. */
@Injectable({ providedIn: 'root' })
export class OfflineBookReaderService {
  private readonly downloads = inject(DownloadManagerService);

  /** Of the last article of the clinical reference; support asks for it. */
  lastOfflineContentDebug: OfflineContentDebug | null = null;
  /**
   * Written by `searchGenericBookFts` alone; the searches of the clinical reference leave it
   * untouched.
   */
  lastOfflineSearchDebug: OfflineSearchDebug | null = null;

  /**
   * Not the plain opposite of `isReferenceBook`: without a book this is false, so neither branch
   * is taken for null.
   */
  isGenericBook(book: Book): boolean {
    return !!book && !isReferenceBook(book);
  }

  supportsGenericOutline(book: Book): boolean {
    return isPublisherBookType(bookTypeOf(book));
  }

  /**
   * The folder is passed along with the id, so readiness is judged for the folder that the later
   * reads use.
   */
  isPackageReady(book: Book): boolean {
    return !!book && this.downloads.isBookReady(getBookId(book), this.folderOf(book));
  }

  /** Whether the book is read from its package now. The package's answer is then final. */
  shouldUseOfflineData(book: Book, mode: OfflineMode): boolean {
    return mode === 'offline' && this.isPackageReady(book) && isOfflineBridgeAvailable();
  }

  /**
   * This and the generic check exclude each other, so a book is sent to one family of bridge
   * operations.
   */
  shouldUseUptodate2OfflineData(book: Book, mode: OfflineMode): boolean {
    return isReferenceBook(book) && this.shouldUseOfflineData(book, mode);
  }

  shouldUseGenericOfflineData(book: Book, mode: OfflineMode): boolean {
    return this.isGenericBook(book) && this.shouldUseOfflineData(book, mode);
  }

  /**
   * Whether the package may be used is settled when this is called, while the bridge is fetched on
   * subscription. A package that becomes ready in between needs a new call.
   */
  loadToc(book: MedicalBook, parentTocId = 0, mode: OfflineMode = 'offline'): Observable<TocLevel> {
    const failed: TocLevel = { list: [], error: localDataReadErrorMessage };
    // Keeps the bridge operation and the name for the log together, so the rest of the method
    // serves both families.
    const [operation, name] = isReferenceBook(book)
      ? (['loadLocalToc', 'loadUptodate2Toc'] as const)
      : (['getGenericBookToc', 'loadGenericToc'] as const);
    return this.read(name, failed, this.shouldUseOfflineData(book, mode), async (bridge) => {
      const { error, customError, list, parentName, totalCount, truncated } = (await bridge[operation]({
        folderName: this.folderOf(book),
        parentTocId,
      })) as TocLevel;
      // An error told by the package is passed on as it is; a thrown one ends in `failed` with the
      // general text.
      if (error || customError) return { list: [], error, customError };
      const level = { success: true, list: list ?? [], parentName: parentName || 'Table of contents', totalCount, truncated };
      return normalizeTocReply(level);
    });
  }

  loadContent(book: MedicalBook, contentId: unknown, mode: OfflineMode = 'offline'): Observable<ContentPayload> {
    // A generic book that is not ready does not enter here. It falls through to the blocked answer
    // at the end, which also leaves a debug record.
    if (this.shouldUseGenericOfflineData(book, mode)) {
      return this.read('loadGenericContent', { error: localDataReadErrorMessage }, true, async (bridge) => {
        const options = { folderName: this.folderOf(book), contentId: String(contentId) };
        // The article may wait in a cache file instead of the reply, so it is resolved with the
        // same bridge before it is mapped.
        const reply = await resolveLocalBookContentPayload(await bridge.getGenericBookContent(options), bridge);
        const article = mapContentResult(reply);
        // `pdfId` is taken from the reply and added by hand, and only to an article without an
        // error.
        return article.error ? article : { ...article, pdfId: reply.pdfId };
      });
    }
    // Here the check runs on subscription, unlike the generic one above.
    return defer(async () => {
      if (this.shouldUseUptodate2OfflineData(book, mode)) return mapContentResult(await this.readTopic(book, contentId, 'full'));
      const blocked = { offlineMode: mode, stage: 'content-blocked', error: 'مسیر آفلاین فعال نشد' };
      // `blocked` is spread last so that the mode really asked for replaces the 'offline' that
      // `debugBase` fills in.
      this.lastOfflineContentDebug = { ...this.debugBase(book, contentId, 'full'), ...blocked };
      return { error: localDataReadErrorMessage };
    });
  }

  loadContentOutline(book: MedicalBook, contentId: unknown, mode: OfflineMode = 'offline'): Observable<ContentOutline> {
    if (this.shouldUseGenericOfflineData(book, mode)) {
      // Having no outline is a success with empty content, so that callers can tell it from a
      // failed read.
      const empty: ContentOutline = { success: true, outlineHtml: '', figureImageMap: {}, imageIds: [] };
      return this.read('loadGenericOutline', { error: localDataReadErrorMessage }, true, async (bridge) => {
        // Answers without troubling the bridge, as only publisher books have outlines here.
        if (!this.supportsGenericOutline(book)) return empty;
        const reply = await bridge.getGenericBookOutline({ folderName: this.folderOf(book), contentId: String(contentId) });
        // A bridge that does not know the operation counts as no outline too, not as an error.
        if (reply.error === 'unsupported') return empty;
        if (reply.error) return { error: reply.error };
        const figureImageMap = (reply.figureImageMap ?? {}) as Record<string, string>;
        return { success: true, outlineHtml: reply.outlineHtml ?? '', figureImageMap, imageIds: reply.imageIds ?? [] };
      });
    }
    return defer(async (): Promise<ContentOutline> => {
      if (this.shouldUseUptodate2OfflineData(book, mode)) {
        // The outline comes from the same operation as the article, asked with another mode, and
        // so overwrites the same debug record.
        const { error, outlineHtml = '' } = await this.readTopic(book, contentId, 'outline');
        return error ? { error } : { success: true, outlineHtml };
      }
      const blocked = { stage: 'outline-blocked', error: 'خواندن آفلاین UpToDate فعال نشد (پکیج یا bridge).' };
      this.lastOfflineContentDebug = { ...this.debugBase(book, contentId, 'outline'), offlineMode: mode, ...blocked };
      return { error: localDataReadErrorMessage };
    });
  }

  /** Titles and topics of the clinical reference. */
  searchLocalBook(book: MedicalBook, search: LocalSearch): Observable<SearchResult[]> {
    const searchText = search.searchText.trim();
    // A blank text or an unready package gives an empty list without a question and without an
    // error; see `find`.
    const isReady = !!searchText && this.shouldUseUptodate2OfflineData(book, 'offline');
    return this.find('searchLocalBook', isReady, async (bridge) => {
      const uptodateGroup = uptodateGroupFor(search.searchGroup ?? 'all');
      // Decides two things: the extra `searchType` sent to the package and the kind put on the
      // results.
      const isGraphic = uptodateGroup === 'G';
      const reply = await bridge.searchLocalBook({
        folderName: this.folderOf(book),
        query: {
          searchText,
          lastSuggestId: search.lastSuggestId,
          justTocSearch: search.justTocSearch ?? false,
          uptodateGroup,
          ...(isGraphic && { searchType: 'graphic' }),
        },
      });
      // Thrown to reach the catch in `read`, which logs it. The subscriber then gets the general
      // text from `find`, not this one.
      if (reply.error) throw new Error(reply.error);
      // Ids become strings, so a `contentId` of 7 is returned as '7'.
      return (reply.searchResult ?? []).map(({ contentId, title }) => ({
        id: String(contentId),
        title,
        source: 'uptodate' as const,
        bookId: book.id,
        bookTitle: book.title || 'UpToDate',
        resultKind: isGraphic ? ('graphic' as const) : ('article' as const),
      }));
    });
  }

  loadLocalSuggestions(book: MedicalBook, text: string): Observable<SearchSuggestion[]> {
    const query = text.trim();
    // Same gate as the search: blank input or an unready package yields no suggestions rather than
    // a failure.
    const isReady = !!query && this.shouldUseUptodate2OfflineData(book, 'offline');
    return this.find('loadLocalSuggestions', isReady, async (bridge) => {
      const { suggestions = [], error } = await bridge.loadLocalSuggestions({ folderName: this.folderOf(book), query });
      if (error) throw new Error(error);
      return suggestions.map(({ id, word }) => ({ id: String(id), word }));
    });
  }

  /** Fails with the text to show. */
  searchGenericBookFts(book: MedicalBook, text: string, options: FullTextOptions = {}): Observable<SearchResult[]> {
    // Does not use `find`, because the subscriber should get the specific text and the record
    // should name the stage that failed.
    return defer(async () => {
      const { offlineMode = 'offline', searchTopics = true, searchGraphics = false, searchVideos = false } = options;
      const searchText = text.trim();
      const folderName = this.folderOf(book);
      // Borrows the common fields from the article record; the empty content id and the mode are
      // not taken over.
      const { folderName: folder, safeFolder, bookType, packageReady, bridgeAvailable } = this.debugBase(book, '', 'full');
      const base = { offlineMode, searchText, folderName: folder, safeFolder, bookType, packageReady, bridgeAvailable };
      // Set before the first exit, so the record of an earlier search does not linger. After a
      // blank search it has no stage.
      this.lastOfflineSearchDebug = base;
      if (!searchText) return [];
      // Records the failure and hands back the error for the caller to throw. A stage told by the
      // package wins over the one named here.
      const fail = (stage: string, error: string, debug: OfflineSearchDebug = {}) => {
        this.lastOfflineSearchDebug = { ...base, ...debug, error, stage: debug.stage ?? stage };
        return new Error(error);
      };
      if (!this.shouldUseGenericOfflineData(book, offlineMode)) {
        // `packageReady` picks the text: a missing package is reported with its folder, other
        // refusals with the text about the mode.
        throw fail(
          'blocked-before-native',
          packageReady ? offlineSearchTexts.wrongMode : offlineSearchTexts.notReady(folderName),
        );
      }
      const bridge = offlineBridge();
      if (!bridge) throw fail('missing-bridge', offlineSearchTexts.noBridge);
      const query = { searchText, bookType: book.type, searchTopics, searchGraphics, searchVideos };
      // The catch covers the bridge call alone. What it throws leaves the method directly, so a
      // rejected call is not recorded a second time as a native error.
      const reply = await bridge.searchGenericBook({ folderName, query }).catch((error: unknown) => {
        console.error('[OfflineBookReaderService] searchGenericBookFts failed', error);
        throw fail('native-exception', textOfFailure(error, offlineSearchTexts.failed));
      });
      const debug = debugOf(reply) as OfflineSearchDebug;
      if (reply.error) throw fail('native-error', reply.error, debug);
      // Gets the trimmed text as well as the hits, since the order depends on how titles match it.
      const results = fullTextResults(reply.ftsResult ?? [], book, searchText);
      // An empty result is no failure: it gets its own stage and a count of 0.
      const stage = debug.stage ?? (results.length ? 'ok' : 'no-results');
      this.lastOfflineSearchDebug = { ...base, ...debug, stage, resultCount: results.length };
      return results;
    });
  }

  loadGenericBookImages(book: MedicalBook, imageIds: string[]): Observable<BookImageRecord[]> {
    // An empty id list is answered with [] straight away. The general check is used, so the
    // reference and other books are both served.
    const isReady = !!imageIds.length && this.shouldUseOfflineData(book, 'offline');
    return this.read('loadGenericBookImages', [], isReady, async (bridge) => {
      const { images = [] } = await bridge.loadGenericBookImages({ folderName: this.folderOf(book), imageIds });
      return images.map(imageRecord);
    });
  }

  loadGenericBookThumbs(book: MedicalBook, imageIds: string[]): Observable<BookImageRecord[]> {
    // Same rules as for the full images: no ids, no package or a failed call all give [].
    const isReady = !!imageIds.length && this.shouldUseOfflineData(book, 'offline');
    return this.read('loadGenericBookThumbs', [], isReady, async (bridge) => {
      const { thumbs = [] } = await bridge.loadGenericBookThumbs({ folderName: this.folderOf(book), imageIds });
      return (thumbs as BookImageRecord[]).map(imageRecord);
    });
  }

  loadGenericBookPdf(book: MedicalBook, id: string): Observable<BookPdfRecord | null> {
    const pdfId = id.trim();
    // The id is trimmed first, so one made of blanks ends as null without a call.
    const isReady = !!pdfId && this.shouldUseGenericOfflineData(book, 'offline');
    return this.read<BookPdfRecord | null>('loadGenericBookPdf', null, isReady, async (bridge) => {
      const { pdf, error } = await bridge.loadGenericBookPdf({ folderName: this.folderOf(book), pdfId });
      // A PDF without data counts as none. Fields of `pdf` are spread last and would replace the
      // id set before them.
      return !error && pdf?.base64 ? { id: pdfId, ...pdf } : null;
    });
  }

  loadContentAbstracts(book: MedicalBook, topicId: unknown): Observable<ContentAbstract[]> {
    // Passes true, so the bridge is the one condition: neither mode nor readiness of the package
    // is checked.
    return this.read('loadContentAbstracts', [], true, async (bridge) => {
      const { gzipHex } = await bridge.getLocalBookAbstracts({ folderName: this.folderOf(book), topicId: String(topicId) });
      // A topic without abstracts has no `gzipHex` and yields an empty list; data that fail to
      // decode do so too, through the catch in `read`.
      return gzipHex ? decodeContentAbstracts(gzipHex) : [];
    });
  }

  /** Writes a newer topic into the package. */
  async updateLocalTopic(
    book: MedicalBook,
    topic: { content: unknown; images: unknown[]; thumbs: unknown[] },
  ): Promise<{ success: boolean; version?: number; error?: string }> {
    // Refusals are returned as values with an error, so the caller has to look at `success`.
    if (!this.isPackageReady(book)) return { success: false, error: 'Offline package not ready.' };
    const unsupported = { success: false, error: 'Local topic update is not supported on this platform.' };
    const bridge = offlineBridge();
    if (!bridge) return unsupported;
    try {
      const { success, version, error } = await bridge.updateLocalTopic({ folderName: this.folderOf(book), ...topic });
      // Gives the same answer as a missing bridge, so callers need not tell the two apart.
      if (error === 'unsupported') return unsupported;
      // Silence means success: a reply without `success` passes, and only an explicit false or an
      // error text fails.
      if (error || success === false) return { success: false, error: error || 'Could not update local topic.' };
      // The version is turned into a number, and the key is absent when the package names none.
      return { success: true, ...(version !== undefined && { version: Number(version) }) };
    } catch (error) {
      console.error('[OfflineBookReaderService] updateLocalTopic failed', error);
      return { success: false, error: textOfFailure(error, 'Could not update local topic.') };
    }
  }

  private folderOf(book: Book): string {
    return this.downloads.getResolvedFolderName(book);
  }

  /** Asks the package when it may be asked; else, and when it fails, the answer is `otherwise`. */
  private read<T>(name: string, otherwise: T, isReady: boolean, ask: (bridge: OfflineBridge) => Promise<T>): Observable<T> {
    // Deferring keeps the bridge untouched until someone subscribes.
    return defer(async () => {
      const bridge = isReady ? offlineBridge() : null;
      if (!bridge) return otherwise;
      try {
        // The await is needed: returning the bare promise would let a rejection slip past this
        // catch.
        return await ask(bridge);
      } catch (error) {
        console.error(`[OfflineBookReaderService] ${name} failed`, error);
        return otherwise;
      }
    });
  }

  /** What nobody could look for is not missing: the search then fails with the text to show. */
  private find<T>(name: string, isReady: boolean, search: (bridge: OfflineBridge) => Promise<T[]>): Observable<T[]> {
    // Uses null as the fallback because [] would look like a search that found nothing.
    return this.read<T[] | null>(name, null, isReady, search).pipe(
      map((found) => {
        // An empty list is truthy and passes. Null with `isReady` means that the search failed or
        // had no bridge; null without it means that nothing was to be asked, which becomes [].
        if (!found && isReady) throw new Error(localDataReadErrorMessage);
        return found ?? [];
      }),
    );
  }

  /**
   * The state before a question is asked. Callers spread their own fields over it, so
   * `offlineMode` is just a default.
   */
  private debugBase(book: Book, contentId: unknown, mode: 'full' | 'outline'): OfflineContentDebug {
    const [id, folder] = [String(contentId), this.folderOf(book)];
    return {
      topicId: id,
      contentId: id,
      folderName: folder,
      safeFolder: folder,
      bookType: bookTypeOf(book),
      offlineMode: 'offline',
      mode,
      packageReady: this.isPackageReady(book),
      bridgeAvailable: isOfflineBridgeAvailable(),
    };
  }

  /**
   * Reads a reference article or its outline and records how far it came. Failures come back as a
   * reply with `error`, not as a rejection.
   */
  private async readTopic(book: MedicalBook, topicId: unknown, mode: 'full' | 'outline'): Promise<PackageReply> {
    const base = this.debugBase(book, topicId, mode);
    // Starts from `base` again each time, so fields of an earlier stage do not stay behind. The
    // record is shared by the service: of two overlapping reads, the last to write wins.
    const note = (debug: OfflineContentDebug) => (this.lastOfflineContentDebug = { ...base, ...debug });
    // Replaces the record of the previous article before the wait begins.
    note({});
    const bridge = offlineBridge();
    if (!bridge) {
      const debug = note({ stage: 'missing-bridge', error: 'Native offline bridge unavailable' });
      return { error: localDataReadErrorMessage, debug };
    }
    try {
      const options = { folderName: this.folderOf(book), topicId: String(topicId), mode };
      const reply = await resolveLocalBookContentPayload(await bridge.getLocalBookContent(options), bridge);
      const debug = debugOf(reply);
      if (reply.error) {
        // The error goes after the package's own details, while the stage prefers theirs: a told
        // 'row-missing' is kept over 'native-error'.
        const record = note({ ...debug, error: reply.error, stage: debug.stage ?? 'native-error' });
        console.error('[OfflineBookReaderService] getLocalBookContent returned error', record);
      } else {
        note({ ...debug, stage: debug.stage ?? 'ok' });
      }
      return reply;
    } catch (error) {
      console.error('[OfflineBookReaderService] getLocalBookContent failed', error);
      // The native text is kept for the record; the reader of the book gets the general message.
      const nativeError = textOfFailure(error, 'offline-read-failed');
      const debug = note({ stage: 'native-exception', nativeError, error: localDataReadErrorMessage });
      return { error: localDataReadErrorMessage, debug };
    }
  }
}

/**
 * Copies the named fields only, so extras of the bridge reply go no further. Ids become strings,
 * and `binary` is left out unless it is set.
 */
const imageRecord = ({ id, base64, binary, type, text }: BookImageRecord): BookImageRecord => ({
  id: String(id),
  base64,
  ...(binary && { binary }),
  type,
  text,
});
