/*
 * Declares what the app can ask of its native plug-in and makes the one object through which it
 * asks. The calls are grouped by subject into interfaces, which the exported plug-in interface
 * joins with the event listeners. Work on a package is started by a call and then followed through
 * events that carry the book's id. Calls that read a package name it by its folder instead. Most
 * other results carry their own failure, so callers have to look at the flag or the error before
 * they use the data.
 */
import { registerPlugin, type PluginListenerHandle } from '@capacitor/core';
import type { BookImageRecord } from '../records/book-records';
import type { BookStorageLocation, BookStoragePathState } from '../records/storage-path';
import type { TocLevel } from '../records/toc';

/**
 * The app's own plug-in on phones: stored book packages, the drug databases, PDF and gallery. In browsers
 * `TalvoraBooksWeb` answers. A call that cannot be served says so in its result; only the two that start work
 * on a package reject.
 */
export interface TalvoraBooksPlugin extends StorageCalls, PackageCalls, ReadingCalls, DrugCalls, ContentCalls {
  /**
   * Listening is not tied to one book: the listener has to compare `downloadId` itself. The
   * returned handle ends the listening.
   */
  addListener(event: 'downloadProgress', listener: (event: DownloadProgressEvent) => void): Promise<PluginListenerHandle>;
  /**
   * Failures need this second listener, since no `DownloadPhase` stands for one.
   */
  addListener(event: 'downloadError', listener: (event: DownloadErrorEvent) => void): Promise<PluginListenerHandle>;
}

/**
 * The name must equal the one under which the native side registers its plug-in. The browser
 * implementation is imported when a call first needs it, so phones do not load it.
 */
export const TalvoraBooks = registerPlugin<TalvoraBooksPlugin>('TalvoraBooks', {
  web: () => import('./talvora-books-web').then((m) => m.talvoraBooksWeb),
});

/**
 * Spans two separate calls: "completed" ends the download, while "extracting" and "extracted"
 * belong to the unpacking that `unzipFile` starts.
 */
export type DownloadPhase = 'downloading' | 'paused' | 'completed' | 'extracting' | 'extracted';

/**
 * `getDownloadStatus` derives its answer from these fields, so a change here changes that call
 * too.
 */
export interface DownloadProgressEvent {
  /** The book id. */
  downloadId: string;
  phase: DownloadPhase;
  bytesDownloaded: number;
  totalBytes: number;
  percent: number;
}

/**
 * Tells no phase: whoever must know whether downloading or unpacking failed has to remember the
 * last progress event.
 */
export interface DownloadErrorEvent {
  downloadId: string;
  message: string;
}

/** What a call says that may be refused; `error` is "unsupported" where the platform cannot serve it. */
export interface Outcome {
  ok: boolean;
  error?: string;
}

/**
 * The state without its list of volumes, which `listBooksStorageLocations` adds again.
 */
type StoragePath = Omit<BookStoragePathState, 'locations'>;
/**
 * Closing the picker is an ordinary result, so test `cancelled` before using `path`.
 */
type PickedPath = { cancelled: boolean; path: string };

/** A book folder that an earlier version of the app left behind. */
export interface LegacyBookFolder {
  folderName: string;
  absolutePath: string;
  /** "generic" or "uptodate2" when the folder holds a package's databases. */
  packageHint?: string;
  /**
   * Unchecked data from the old folder; narrow it before reading any member.
   */
  bookInfo?: unknown;
}

/**
 * Old books are taken over in steps: the default paths or the picker give a root, the scan lists
 * the book folders below it, and linking takes one folder at a time.
 */
interface StorageCalls {
  getBooksStoragePath(): Promise<StoragePath>;
  listBooksStorageLocations(): Promise<StoragePath & { locations: BookStorageLocation[] }>;
  /**
   * `locationId` is the `id` of a listed location. The path fields are optional because a refusal
   * may come without them.
   */
  setBooksStorageLocation(options: { locationId: string }): Promise<Outcome & Partial<StoragePath>>;
  pickBooksStoragePath(): Promise<PickedPath & { isCustom: boolean }>;
  /**
   * Leaves out `activeLocationId` and `usesSafTree`, so a caller that keeps the whole state must
   * ask for those again.
   */
  resetBooksStoragePath(): Promise<Pick<StoragePath, 'path' | 'isCustom' | 'defaultPath'>>;
  setBooksStoragePath(options: { path: string }): Promise<Outcome>;
  /** Takes a "content://" tree. */
  setBooksStorageTreeUri(options: { uri: string }): Promise<Outcome>;
  /**
   * The need arrives as `requiredBytes`, so the calling side works it out. A refusal is explained
   * in `message`, not in `error` as elsewhere in this group.
   */
  checkStorageForOfflinePackage(options: {
    zipBytes: number;
    folderBytes: number;
    phase: 'download' | 'extract';
    requiredBytes: number;
  }): Promise<{ ok: boolean; message?: string; availableBytes?: number }>;
  scanLegacyBooksDirectory(options: { rootPath: string }): Promise<{ ok: boolean; folders: LegacyBookFolder[] }>;
  getDefaultLegacyScanPaths(): Promise<{ paths: string[] }>;
  pickLegacyBooksDirectory(): Promise<PickedPath>;
  linkLegacyBookFolder(options: { sourcePath: string; folderName: string }): Promise<Outcome>;
}

/**
 * Resuming takes the same description as starting, so keep the address and not just the id while a
 * download is paused.
 */
export interface PackageDownload {
  downloadId: string;
  url: string;
  expectedBytes?: number;
  folderBytes?: number;
  title?: string;
}

type DownloadId = { downloadId: string };
/**
 * Gives its refusal as `reason`, so code written for `Outcome` does not find it under `error`.
 */
type DownloadOutcome = { ok: boolean; reason?: string };

interface PackageCalls {
  /** Starts a download; its progress, end and failure come as events. */
  downloadChunk(options: PackageDownload): Promise<unknown>;
  /**
   * Only `active` is certain; the progress fields may be missing, as in `{ active: false }`.
   */
  getDownloadStatus(options: DownloadId): Promise<{ active: boolean } & Partial<Omit<DownloadProgressEvent, 'downloadId'>>>;
  pauseDownload(options: DownloadId): Promise<DownloadOutcome>;
  resumeDownload(options: PackageDownload): Promise<DownloadOutcome>;
  stopDownload(options: DownloadId): Promise<DownloadOutcome>;
  /** Starts unpacking; the phase "extracted" tells that it is done. */
  unzipFile(options: DownloadId & { folderName: string; folderBytes?: number }): Promise<unknown>;
  /**
   * Goes by the folder, unlike the download calls, which go by the id; deleting a book needs both.
   */
  isBookOffline(options: { folderName: string }): Promise<{ ready: boolean }>;
  deleteOfflineBook(options: DownloadId & { folderName: string }): Promise<{ ok: boolean }>;
  clearIncompleteDownloads(): Promise<{ ok: boolean; removed: number }>;
  resolveLocalBookIcon(options: { folderName: string; iconFile?: string }): Promise<Outcome & { dataUrl?: string }>;
}

/**
 * Adds the package's folder to a call's own fields: `InPackage<{ topicId: string }>` is `{
 * topicId: string; folderName: string }`.
 */
type InPackage<Fields> = Fields & { folderName: string };
/**
 * Makes the expected fields optional, so that `{ success: false, error: 'x' }` is a valid answer
 * too. Callers must test for the field they need, as `success` may itself be missing.
 */
type Answer<Fields> = Partial<Fields> & { success?: boolean; error?: string; debug?: unknown };

/**
 * Both families of reading calls answer with this shape, so a reader can show either kind of
 * article in the same way.
 */
export interface LocalArticle {
  contentId: string;
  title: string;
  contentHtml: string;
  /** Long articles wait in a file, which `readOfflineContentCache` reads. */
  contentHtmlCacheFile: string;
  contentHtmlCachePath: string;
  outlineHtml: string;
  version: string;
  isBookmarked: boolean;
  imageIds: string[];
  pdfId: string;
}

export interface LocalBookQuery {
  searchText: string;
  lastSuggestId?: unknown;
  justTocSearch?: boolean;
  uptodateGroup?: string;
  searchType?: string;
}

export interface PublisherBookQuery {
  searchText: string;
  bookType?: string;
  searchTopics?: boolean;
  searchGraphics?: boolean;
  searchVideos?: boolean;
}

/**
 * Two families stand side by side. They share `TocLevel` and `LocalArticle`, but the local calls
 * name an article by `topicId` and the generic ones by `contentId`, and their searches answer
 * under `searchResult` and `ftsResult`.
 */
interface ReadingCalls {
  loadLocalToc(options: InPackage<{ parentTocId?: unknown }>): Promise<Answer<TocLevel>>;
  getLocalBookContent(options: InPackage<{ topicId: string; mode: 'full' | 'outline' }>): Promise<Answer<LocalArticle>>;
  /** Answers gzip-compressed JSON as hexadecimal text. */
  getLocalBookAbstracts(options: InPackage<{ topicId: string }>): Promise<Answer<{ gzipHex: string }>>;
  /**
   * Needs no package folder; the file name is the article's `contentHtmlCacheFile`.
   */
  readOfflineContentCache(options: { cacheFile: string }): Promise<Answer<{ contentHtml: string }>>;
  searchLocalBook(
    options: InPackage<{ query: LocalBookQuery }>,
  ): Promise<Answer<{ searchResult: { contentId: string; title: string }[] }>>;
  loadLocalSuggestions(options: InPackage<{ query: string }>): Promise<Answer<{ suggestions: { id: unknown; word: string }[] }>>;
  getGenericBookToc(options: InPackage<{ parentTocId?: unknown }>): Promise<Answer<TocLevel>>;
  getGenericBookContent(options: InPackage<{ contentId: string }>): Promise<Answer<LocalArticle>>;
  getGenericBookOutline(
    options: InPackage<{ contentId: string }>,
  ): Promise<Answer<{ outlineHtml: string; figureImageMap: unknown; imageIds: string[] }>>;
  searchGenericBook(
    options: InPackage<{ query: PublisherBookQuery }>,
  ): Promise<Answer<{ ftsResult: { contentId: string; title: string; content: string; ftsRank: number }[] }>>;
  /**
   * Has neither `success` nor `error`, so a picture that could not be read can show only as a
   * missing or incomplete record.
   */
  loadGenericBookImages(options: InPackage<{ imageIds: string[] }>): Promise<{ images: BookImageRecord[] }>;
  loadGenericBookThumbs(options: InPackage<{ imageIds: string[] }>): Promise<{ thumbs: unknown[] }>;
  /** Takes the fields of a topic as the server sent them. */
  updateLocalTopic(options: InPackage<Record<string, unknown>>): Promise<Answer<{ version: string }>>;
  /**
   * The bytes travel as base64 text because the bridge to the native side carries JSON.
   */
  loadGenericBookPdf(options: InPackage<{ pdfId: string }>): Promise<Answer<{ pdf: { base64: string } }>>;
}

type InteractionDatabase = { bookId?: string; folderName?: string };
/**
 * The compiler checks no member of these requests, so a misspelt name goes through unnoticed.
 */
type SanfordRequest = Record<string, unknown>;

interface DrugCalls {
  searchInteractionDrugs(options: { query: string } & InteractionDatabase): Promise<Answer<Record<string, unknown>>>;
  checkDrugInteractions(
    options: { drugIds: unknown[]; includeDuplicateTherapy?: boolean } & InteractionDatabase,
  ): Promise<Answer<Record<string, unknown>>>;
  getInteractionsForDrug(options: { drugId: unknown } & InteractionDatabase): Promise<Answer<Record<string, unknown>>>;
  getDrugInteractionStatus(): Promise<{ success: boolean; available: boolean }>;
  getQuenzariStatus(options: { folderName: string }): Promise<Outcome & { dbExists: boolean }>;
  /**
   * `results` is present even beside an `error`; look at `error` to tell a failed search from one
   * without hits.
   */
  searchQuenzari(
    options: InPackage<{ query: string; limit?: number }>,
  ): Promise<{ query: string; results: unknown[]; error?: string }>;
  getQuenzariDrug(options: InPackage<{ drugId: unknown }>): Promise<Answer<Record<string, unknown>>>;
  /**
   * One entry for many requests: `action` picks the request and its parameters lie next to it, as
   * in `{ action: 'search', query: 'x' }`. No parameter can therefore be called `action`.
   */
  invokeMicromedexNative(
    options: { action: MicromedexAction } & Record<string, unknown>,
  ): Promise<Answer<Record<string, unknown>>>;
  getSanfordGuideStatus(request: SanfordRequest): Promise<Answer<{ available: boolean }>>;
  getSanfordHomeScreen(request: SanfordRequest): Promise<Answer<Record<string, unknown>>>;
  getSanfordAnnouncements(request: SanfordRequest): Promise<Answer<Record<string, unknown>>>;
  getSanfordNavigation(request: SanfordRequest): Promise<Answer<Record<string, unknown>>>;
  searchSanfordContent(request: SanfordRequest): Promise<Answer<Record<string, unknown>>>;
  getSanfordRenderedContent(request: SanfordRequest): Promise<Answer<Record<string, unknown>>>;
  getSanfordAssetBaseUrl(): Promise<{ baseUrl: string }>;
  resolveSanfordToolUrl(options: { url: string }): Promise<{ url: string }>;
  /**
   * Trades a whole document for an address that a frame can load.
   */
  registerSanfordDocumentFrame(options: { html: string; key: string }): Promise<{ url: string }>;
  wakeWebViewScroll(): Promise<{ ok: boolean }>;
  fetchSanfordToolHtml(options: { url: string }): Promise<{ html: string }>;
}

/**
 * Checked at compile time only: a new word here also needs an implementation that answers it.
 */
export type MicromedexAction =
  | 'status'
  | 'home'
  | 'search'
  | 'browse'
  | 'content'
  | 'interactionSearch'
  | 'allergySearch'
  | 'interactionCheck'
  | 'interactionDetail'
  | 'ivSearch'
  | 'ivCatalog'
  | 'ivCheck'
  | 'ivReport'
  | 'ivDetails'
  | 'ivProduct'
  | 'calculators';

interface ContentCalls {
  /** `file` is base64 text; `systemPrint` says that the phone's own print dialog took over. */
  generatePdfFromHtml(options: {
    html: string;
    /**
     * `html` stays required by the type even when this is given.
     */
    htmlCacheFile?: string;
    title?: string;
    bookType?: string;
    folderName?: string;
  }): Promise<{ success: boolean; systemPrint?: boolean; file?: string; error?: string }>;
  ensureMicrophonePermission(): Promise<{ granted: boolean }>;
  saveImageToGallery(options: { base64: string; filename: string; mimeType: string }): Promise<{ ok: boolean; path?: string }>;
}
