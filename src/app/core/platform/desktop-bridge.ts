import type { DownloadErrorEvent, DownloadProgressEvent, TalvoraBooksPlugin } from './talvora-books';

/**
 * What the desktop shell puts on the window. Both objects are absent in browsers and on phones, and an
 * older shell may lack single methods, so callers ask for a method before they call it.
 */
export interface TalvoraRuntime {
  apiBaseUrl?: string;
  platform?: 'darwin' | 'win32' | 'linux';
  resetLocalAuthOnStartup?: boolean;
}

type Phone = TalvoraBooksPlugin;
type AnswerOf<Name extends keyof Phone> = ReturnType<Phone[Name]>;
type Unsubscribe = () => void;

/** Calls that take and answer the same on phones. */
type PhoneForm = Pick<
  Phone,
  | 'getBooksStoragePath'
  | 'pickBooksStoragePath'
  | 'resetBooksStoragePath'
  | 'setBooksStoragePath'
  | 'getDefaultLegacyScanPaths'
  | 'pickLegacyBooksDirectory'
  | 'linkLegacyBookFolder'
  | 'clearIncompleteDownloads'
  | 'searchInteractionDrugs'
  | 'checkDrugInteractions'
  | 'getInteractionsForDrug'
  | 'getQuenzariStatus'
  | 'searchQuenzari'
  | 'getQuenzariDrug'
  | 'getSanfordGuideStatus'
  | 'getSanfordHomeScreen'
  | 'getSanfordAnnouncements'
  | 'getSanfordNavigation'
  | 'searchSanfordContent'
  | 'getSanfordRenderedContent'
  | 'registerSanfordDocumentFrame'
  | 'generatePdfFromHtml'
>;

/** Calls that phones know in another form, which `deviceCall` hides. */
export interface ShellForm {
  loadLocalToc(folderName: string, parentTocId?: unknown): AnswerOf<'loadLocalToc'>;
  getLocalBookContent(folderName: string, topicId: string): AnswerOf<'getLocalBookContent'>;
  getLocalBookAbstracts(folderName: string, topicId: string): AnswerOf<'getLocalBookAbstracts'>;
  readOfflineContentCache(cacheFile: string): AnswerOf<'readOfflineContentCache'>;
  searchLocalBook(folderName: string, query: object): AnswerOf<'searchLocalBook'>;
  loadLocalSuggestions(folderName: string, query: string): AnswerOf<'loadLocalSuggestions'>;
  getGenericBookToc(folderName: string, parentTocId?: unknown): AnswerOf<'getGenericBookToc'>;
  getGenericBookContent(folderName: string, contentId: string): AnswerOf<'getGenericBookContent'>;
  getGenericBookOutline(folderName: string, contentId: string): AnswerOf<'getGenericBookOutline'>;
  searchGenericBook(folderName: string, query: object): AnswerOf<'searchGenericBook'>;
  loadGenericBookImages(folderName: string, imageIds: string[]): AnswerOf<'loadGenericBookImages'>;
  loadGenericBookThumbs(folderName: string, imageIds: string[]): AnswerOf<'loadGenericBookThumbs'>;
  updateLocalTopic(folderName: string, topic: object): AnswerOf<'updateLocalTopic'>;
  resolveLocalBookIcon(folderName: string, iconFile: string): AnswerOf<'resolveLocalBookIcon'>;
  scanLegacyBooksDirectory(rootPath: string): AnswerOf<'scanLegacyBooksDirectory'>;
  resolveSanfordToolUrl(options: { url: string }): Promise<string>;
}

/** Downloads are named by their book, and a package by its folder. */
interface ShellDownloads {
  downloadChunk(options: { downloadId: string; url: string }): Promise<unknown>;
  pauseDownload(bookId: string): AnswerOf<'pauseDownload'>;
  resumeDownload(bookId: string): AnswerOf<'resumeDownload'>;
  stopDownload(bookId: string): Promise<unknown>;
  unzipFile(options: { downloadId: string; folderName: string }): Promise<unknown>;
  isBookOffline(folderName: string): Promise<boolean>;
  deleteOfflineBook(options: { downloadId: string; folderName: string }): Promise<unknown>;
  onProgress(listener: (event: DownloadProgressEvent) => void): Unsubscribe;
  onError(listener: (event: DownloadErrorEvent) => void): Unsubscribe;
  onNetworkStatus(listener: (event: { online?: boolean }) => void): Unsubscribe;
}

/** One method for each question; phones take them all through one. */
export type MicromedexMethod = `${string}Micromedex${string}`;

interface ShellOnly {
  readLocalBookFile(folderName: string, fileName: string): Promise<{ ok: boolean; data?: unknown }>;
  openExternalUrl(address: string): Promise<{ ok?: boolean; error?: string } | void>;
  [method: MicromedexMethod]: (payload: object) => AnswerOf<'invokeMicromedexNative'>;
}

export type TalvoraDownload = Partial<PhoneForm & ShellForm & ShellDownloads & ShellOnly>;

interface ShellWindow {
  talvoraRuntime?: TalvoraRuntime;
  talvoraDownload?: TalvoraDownload;
  process?: { type?: string };
}

function shellWindow(): ShellWindow | undefined {
  return typeof window === 'undefined' ? undefined : (window as unknown as ShellWindow);
}

export function talvoraRuntime(): TalvoraRuntime | undefined {
  return shellWindow()?.talvoraRuntime;
}

/** For what only the shell can do. Ask `deviceCall` for what phones can do too. */
export function talvoraDownload(): TalvoraDownload | undefined {
  return shellWindow()?.talvoraDownload;
}

/**
 * The type that a desktop renderer's process object reports, or nothing in a browser. There, an article's section called
 * "process" is a property of the window too.
 */
export function shellProcessType(): string | undefined {
  const process: unknown = shellWindow()?.process;
  const isOfPage = process instanceof Element || process instanceof HTMLCollection || process instanceof Window;
  return isOfPage ? undefined : (process as ShellWindow['process'])?.type;
}
