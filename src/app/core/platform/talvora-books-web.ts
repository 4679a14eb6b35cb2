/*
 * Stands in for the book plug-in in a browser, with fixed answers that touch neither storage nor
 * network. Each answer keeps the form a caller expects: lists are empty, states say that nothing
 * is there, and actions report failure in a field. Only the two steps that fetch and unpack a
 * package reject. A caller can therefore use most answers without first asking where it runs.
 */
import { WebPlugin } from '@capacitor/core';
import type { TalvoraBooksPlugin } from './talvora-books';

const downloadsMessage = 'Offline downloads are only available in the desktop or Android app.';
const readingMessage = 'Offline reading is only available in the desktop or Android app.';
const pdfMessage = 'PDF export is only available in the desktop or Android app.';

const unsupported = 'unsupported';
/**
 * `getBooksStoragePath` hands out this very object on each call, so it must not be changed; the
 * list of locations spreads it into a new one.
 */
const noStorage = { path: '', isCustom: false, defaultPath: '', activeLocationId: 'primary', usesSafTree: false };

/** The plug-in's answers where there is no phone behind it. Its events never come. */
export class TalvoraBooksWeb extends WebPlugin implements TalvoraBooksPlugin {
  /**
   * These are fields of the instance, not methods of the prototype, so replacing one on the
   * instance is enough to change its answer, and a subclass cannot reach them through `super`.
   */
  getBooksStoragePath = async () => noStorage;
  listBooksStorageLocations = async () => ({ ...noStorage, locations: [] });
  setBooksStorageLocation = async () => ({ ok: false, error: unsupported });
  /**
   * Reads like a picker that was closed without a choice, so no error has to be handled.
   */
  pickBooksStoragePath = async () => ({ cancelled: true, path: '', isCustom: false });
  resetBooksStoragePath = async () => ({ path: '', isCustom: false, defaultPath: '' });
  setBooksStoragePath = async () => ({ ok: false, error: unsupported });
  setBooksStorageTreeUri = async () => ({ ok: false, error: unsupported });
  /**
   * Lets the check pass; the refusal comes from `downloadChunk`, with a message that says where
   * downloads work.
   */
  checkStorageForOfflinePackage = async () => ({ ok: true });

  scanLegacyBooksDirectory = async () => ({ ok: false, folders: [] });
  getDefaultLegacyScanPaths = async () => ({ paths: [] });
  pickLegacyBooksDirectory = async () => ({ cancelled: true, path: '' });
  linkLegacyBookFolder = async () => ({ ok: false, error: unsupported });

  /**
   * Rejects instead of answering `ok: false`, since a resolved promise could be taken for a
   * download that has begun.
   */
  downloadChunk = async () => Promise.reject(new Error(downloadsMessage));
  getDownloadStatus = async () => ({ active: false });
  pauseDownload = async () => ({ ok: false, reason: unsupported });
  resumeDownload = async () => ({ ok: false, reason: unsupported });
  stopDownload = async () => ({ ok: false, reason: unsupported });
  unzipFile = async () => Promise.reject(new Error(downloadsMessage));
  isBookOffline = async () => ({ ready: false });
  deleteOfflineBook = async () => ({ ok: false });
  /**
   * Succeeds with a count of 0, because there are no leftovers to clear.
   */
  clearIncompleteDownloads = async () => ({ ok: true, removed: 0 });
  resolveLocalBookIcon = async () => ({ ok: false, error: unsupported });

  loadLocalToc = async () => ({ error: readingMessage });
  getLocalBookContent = async () => ({ error: readingMessage });
  getLocalBookAbstracts = async () => ({ error: readingMessage });
  readOfflineContentCache = async () => ({ error: readingMessage });
  /**
   * Searches and suggestions succeed with nothing found, while opening a table of contents or a
   * topic reports an error.
   */
  searchLocalBook = async () => ({ success: true, searchResult: [] });
  loadLocalSuggestions = async () => ({ success: true, suggestions: [] });
  getGenericBookToc = async () => ({ error: readingMessage });
  getGenericBookContent = async () => ({ error: readingMessage });
  getGenericBookOutline = async () => ({ success: true, outlineHtml: '' });
  searchGenericBook = async () => ({ success: true, ftsResult: [] });
  loadGenericBookImages = async () => ({ images: [] });
  loadGenericBookThumbs = async () => ({ thumbs: [] });
  updateLocalTopic = async () => ({ error: unsupported });
  loadGenericBookPdf = async () => ({ error: unsupported });

  searchInteractionDrugs = async () => ({ success: false, error: unsupported });
  checkDrugInteractions = async () => ({ success: false, error: unsupported });
  getInteractionsForDrug = async () => ({ success: false, error: unsupported });
  /**
   * The question about the state succeeds and says "not available", unlike the three calls above,
   * which fail.
   */
  getDrugInteractionStatus = async () => ({ success: true, available: false });
  getQuenzariStatus = async () => ({ ok: false, dbExists: false, error: unsupported });
  /**
   * Repeats the question, so `{ query: 'abacavir' }` comes back with that query, no results and an
   * error. Missing options give an empty query instead of throwing.
   */
  searchQuenzari = async (options?: { query?: string }) => ({
    query: options?.query ?? '',
    results: [],
    error: unsupported,
  });
  getQuenzariDrug = async () => ({ error: unsupported });
  invokeMicromedexNative = async () => ({ success: false, error: unsupported });
  getSanfordGuideStatus = async () => ({ success: false, available: false, error: unsupported });
  getSanfordHomeScreen = async () => ({ success: false, error: unsupported });
  getSanfordAnnouncements = async () => ({ success: false, error: unsupported });
  getSanfordNavigation = async () => ({ success: false, error: unsupported });
  searchSanfordContent = async () => ({ success: false, error: unsupported });
  getSanfordRenderedContent = async () => ({ success: false, error: unsupported });
  getSanfordAssetBaseUrl = async () => ({ baseUrl: '' });
  /**
   * An empty address means there is none; no error field comes with it, so callers have to check
   * the text itself.
   */
  resolveSanfordToolUrl = async () => ({ url: '' });
  registerSanfordDocumentFrame = async () => ({ url: '' });
  wakeWebViewScroll = async () => ({ ok: true });
  fetchSanfordToolHtml = async () => ({ html: '' });

  generatePdfFromHtml = async () => ({ success: false, error: pdfMessage });
  /**
   * Says yes without asking anybody: a browser puts its own question when a page opens the
   * microphone.
   */
  ensureMicrophonePermission = async () => ({ granted: true });
  saveImageToGallery = async () => ({ ok: false });
}

/** The one instance that answers, by name so that tests can have it answer as a phone would. */
export const talvoraBooksWeb = new TalvoraBooksWeb();
