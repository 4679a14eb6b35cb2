import type { ParamMap } from '@angular/router';
import { uptodateBookId } from '../core/settings/fixed-ids';
import type { ReaderNavigationState } from '../library/records/reader-navigation';
import { resolveReturnMarker, type calculatorsReturnMarker } from '../toolkit/back/calculators-return';
import { editionMonth, formatVersionLabel } from '../toolkit/editions/version-label';
import { readReaderQuery, type ReaderQuery } from '../toolkit/links/reader-routes';

/** What the address of a topic, or of an outline, says. */
export interface TopicQuery extends ReaderQuery {
  /** Folder of an older edition of the clinical reference; empty for the current one. */
  archiveFolderName: string;
  /** The page was opened from the calculators, and leads back to them. */
  returnTo: typeof calculatorsReturnMarker | null;
  /** A graphic that opens at once. */
  openGraphicId: string;
}

export function readTopicQuery(params: ParamMap, [opening, kept]: ReaderNavigationState[]): TopicQuery {
  const query = readReaderQuery(params);
  const bookId = query.bookId || uptodateBookId;
  const archiveFolderName = params.get('archiveFolderName')?.trim() ?? '';
  return {
    ...query,
    bookId,
    bookTitle: params.get('bookTitle') || usualTitle(bookId, archiveFolderName),
    fromToc: query.fromToc || !!query.tocPath,
    outlineContentId: query.contentId,
    outlineTitle: query.title,
    archiveFolderName,
    returnTo: resolveReturnMarker(params.get('returnTo'), opening, kept),
    openGraphicId: params.get('openGraphicId')?.trim() ?? '',
  };
}

/** Bookmarks and marks keep the title: what is of an older edition says so there, too. */
function usualTitle(bookId: string, archiveFolderName: string): string {
  if (archiveFolderName) return `UpToDate (${formatVersionLabel(editionMonth(archiveFolderName))})`;
  return bookId === uptodateBookId ? 'UpToDate' : 'Medical Library';
}

/** Two addresses of one page are the same when they differ only in how the book is read. */
export function addressKey(params: ParamMap): string {
  return JSON.stringify(params.keys.filter((key) => key !== 'offline').map((key) => [key, params.get(key)]));
}
