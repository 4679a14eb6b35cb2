/*
 * Decides from one `BookFacts` value how much of a book is open. The checks build on one another:
 * search needs the outline, and the outline needs the content. The lock text starts from that same
 * search check, so it is empty whenever search is open.
 */
import { bookUpdatingMessage } from '../../core/transport/book-updating';
import { noInternetMessage } from '../../core/texts';
import { sameText } from '../../core/text/fold-text';
import type { OfflinePackageState } from '../records/package-records';
import type { OfflineMode } from '../records/reader-navigation';
import { lockTexts } from './texts';

/** What decides how much of a book is open. */
export interface BookFacts {
  isSignedIn: boolean;
  hasBook: boolean;
  loadingBook: boolean;
  loadError: string;
  mode: OfflineMode;
  isApiAvailable: boolean;
  /** The server's record of the book was read during this visit. */
  serverPackageReady: boolean;
  offlineState: OfflinePackageState;
}

export function isPackageArriving(state: OfflinePackageState): boolean {
  return ['downloading', 'paused', 'extracting'].includes(state);
}

export function canShowContent(facts: BookFacts): boolean {
  if (!facts.hasBook) return false;
  // Offline only a ready package counts; the connection, the server's record and a load error are
  // not asked.
  if (facts.mode === 'offline') return facts.offlineState === 'ready';
  return facts.isApiAvailable && facts.serverPackageReady && !facts.loadError;
}

export function canSearch(facts: BookFacts): boolean {
  return facts.isSignedIn && showEmbeddedToc(facts);
}

export function showEmbeddedToc(facts: BookFacts): boolean {
  // The load error is asked again because the offline branch of `canShowContent` passes over it.
  return canShowContent(facts) && !facts.loadingBook && !facts.loadError;
}

/** Why the search is locked; empty where the page says it elsewhere. */
export function lockedSearchText(facts: BookFacts): string {
  if (canSearch(facts)) return '';
  // The first reason that fits wins: online without a connection, this text hides even a package
  // that is half downloaded.
  if (facts.mode === 'online' && !facts.isApiAvailable) return noInternetMessage;
  if (sameText(facts.loadError, bookUpdatingMessage)) return bookUpdatingMessage;
  if (isPackageArriving(facts.offlineState)) return lockTexts.downloading;
  return facts.offlineState === 'none' ? lockTexts.goOnlineOrDownload : '';
}
