import { bookUpdatingMessage, noInternetMessage } from '../../core/messages';
import { sameText } from '../../core/texts';
import type { OfflinePackageState } from '../../library/records/package-records';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { isPackageArriving } from '../book-search/search-card/search-placeholder';
import { hubTexts } from '../texts';

/** What decides how much of a book's hub is open. */
export interface HubFacts {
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

export function canShowContent(facts: HubFacts): boolean {
  if (!facts.hasBook) return false;
  if (facts.mode === 'offline') return facts.offlineState === 'ready';
  return facts.isApiAvailable && facts.serverPackageReady && !facts.loadError;
}

export function canSearch(facts: HubFacts): boolean {
  return facts.isSignedIn && showEmbeddedToc(facts);
}

export function showEmbeddedToc(facts: HubFacts): boolean {
  return canShowContent(facts) && !facts.loadingBook && !facts.loadError;
}

/** Why the search is locked; empty where the page says it elsewhere. */
export function lockedSearchText(facts: HubFacts): string {
  if (canSearch(facts)) return '';
  if (facts.mode === 'online' && !facts.isApiAvailable) return noInternetMessage;
  if (sameText(facts.loadError, bookUpdatingMessage)) return bookUpdatingMessage;
  if (isPackageArriving(facts.offlineState)) return hubTexts.downloading;
  return facts.offlineState === 'none' ? hubTexts.goOnlineOrDownload : '';
}
