/*
 * Works out where Back leads from the readers and outlines, and opens book hubs. Each way back
 * builds a fallback address from the context and hands it to `navigateBack`; for most readers the
 * calculators marker comes before that and resets the back stack instead. An outline the reader
 * came from takes precedence over the reference or the book hub.
 */
import type { Location } from '@angular/common';
import type { Router } from '@angular/router';
import { blurActiveElement, navigateBack, resetBackStack } from '../../core/back/back-stack';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { addressOf, buildContentOutlineUrl } from '../links/reader-routes';
import { isCalculatorsReturn, resetToCalculators } from './calculators-return';

/** Where a reader was opened from. */
export interface ReaderBackContext {
  /**
   * Only the calculators marker has an effect; other values lead to the ordinary way back.
   */
  returnTo?: string | null;
  bookId: string;
  bookTitle?: string;
  bookType?: string;
  fromToc?: boolean;
  /**
   * For the address of the reference this counts only together with `fromToc`.
   */
  tocPath?: string;
  fromOutline?: boolean;
  /**
   * Needed along with `fromOutline`: when it is missing, empty or the number 0, the reader goes
   * back as if it had not come from an outline.
   */
  outlineContentId?: string | number;
  outlineTitle?: string;
  offline?: boolean;
  /**
   * When set, the way back leads to the archive's edition instead of the current reference.
   */
  archiveFolderName?: string;
}

export function buildReferenceUrl(tocPath?: string): string {
  return tocPath ? `/reference?${new URLSearchParams({ tocPath })}` : '/reference';
}

/**
 * An empty title is left out altogether, since `URLSearchParams` would write an undefined one as
 * the word "undefined".
 */
export function buildBookHubUrl(bookId: string, bookTitle?: string): string {
  return `/bookhub?${new URLSearchParams({ bookId, ...(bookTitle ? { bookTitle } : {}) })}`;
}

export function resetToHome(router: Router): void {
  blurActiveElement();
  resetBackStack('/home');
  void router.navigateByUrl('/home');
}

export function goBackOrHome(location: Location, router: Router): void {
  navigateBack(location, router, '/home');
}

export function goBackOrBooks(location: Location, router: Router): void {
  navigateBack(location, router, '/books');
}

export interface BookHubOptions {
  book?: { title?: string | null } | null;
  offlineMode?: unknown;
  replaceUrl?: boolean;
}

/**
 * An empty title becomes undefined, which the router leaves out of the address. State is passed
 * when there is a book or an `offlineMode` other than null or undefined, so `false` still goes
 * along.
 */
export function openBookHub(
  router: Router,
  bookId: string,
  { book, offlineMode, replaceUrl = false }: BookHubOptions = {},
): void {
  blurActiveElement();
  void router.navigate(['/bookhub'], {
    queryParams: { bookId, bookTitle: book?.title || undefined },
    replaceUrl,
    state: book || offlineMode != null ? { book, offlineMode } : undefined,
  });
}

/**
 * Without a book id the outline is looked up under the fixed id of the reference. The address is
 * built in any case, but the marker in `returnTo` overrides it.
 */
export function goBackFromTopicViewer(location: Location, router: Router, context: ReaderBackContext): void {
  const { bookId, outlineTitle, fromToc, tocPath, archiveFolderName } = context;
  const options = { fromToc, tocPath, archiveFolderName };
  const outline = outlineUrl(context, bookId || uptodateBookId, outlineTitle || 'Content', options);
  goBackUnlessFromCalculators(location, router, context, outline ?? referenceUrl(context));
}

/**
 * Has no outline fields, because the page to leave is itself an outline and goes back to the
 * reference.
 */
type ReferenceBackContext = Pick<
  ReaderBackContext,
  'returnTo' | 'bookId' | 'bookTitle' | 'fromToc' | 'tocPath' | 'archiveFolderName'
>;

/** From the outline of a topic of the clinical reference. */
export function goBackFromOutline(location: Location, router: Router, context: ReferenceBackContext): void {
  goBackUnlessFromCalculators(location, router, context, referenceUrl(context));
}

/** From the outline of a publisher's book. */
export function goBackToBookHub(
  location: Location,
  router: Router,
  context: Pick<ReaderBackContext, 'returnTo' | 'bookId' | 'bookTitle'>,
): void {
  goBackUnlessFromCalculators(location, router, context, buildBookHubUrl(context.bookId, context.bookTitle));
}

/**
 * Unlike the other ways back from a reader, this one does not look at `returnTo`: a chapter goes
 * to its outline or its book hub.
 */
export function goBackFromBookContent(location: Location, router: Router, context: ReaderBackContext): void {
  const { bookId, bookTitle, outlineTitle, fromToc, tocPath } = context;
  const title = outlineTitle || bookTitle || 'Content';
  const outline = outlineUrl(context, bookId, title, { fromToc, tocPath, bookTitle });
  navigateBack(location, router, outline ?? buildBookHubUrl(bookId, bookTitle));
}

function goBackUnlessFromCalculators(
  location: Location,
  router: Router,
  { returnTo }: Pick<ReaderBackContext, 'returnTo'>,
  fallback: string,
): void {
  if (isCalculatorsReturn(returnTo)) resetToCalculators(router);
  else navigateBack(location, router, fallback);
}

/** The clinical reference in the edition that was read. */
function referenceUrl({ bookId, bookTitle, fromToc, tocPath, archiveFolderName }: ReferenceBackContext): string {
  const place = fromToc ? tocPath : undefined;
  if (!archiveFolderName) return buildReferenceUrl(place);
  // A topic names its edition in the book's title as well.
  const title = bookTitle?.replace(/ \([^()]*\)$/, '');
  // With "Heart (May 2024)" as the book's title, the archive gets "Heart". Only a bracket at the
  // very end, with a space before it, is taken off.
  return addressOf('/reference/archive/browse', { folderName: archiveFolderName, title, bookId, tocPath: place });
}

/** The outline page that the reader was opened from, if it was one. */
function outlineUrl(
  { fromOutline, outlineContentId }: ReaderBackContext,
  bookId: string,
  title: string,
  options: Parameters<typeof buildContentOutlineUrl>[3],
): string | null {
  // Null lets the callers choose their own fallback with `??`.
  return fromOutline && outlineContentId ? buildContentOutlineUrl(bookId, String(outlineContentId), title, options) : null;
}
