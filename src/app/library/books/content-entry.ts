/*
 * Decides whether an article opens as an outline, in the viewer or by way of the login, and in the
 * last case builds the address to return to after signing in.
 */
import { buildBookContentUrl, buildContentOutlineUrl, buildContentViewerUrl } from '../../toolkit/links/reader-routes';
import type { BookRequestOptions, ContentEntryRoute } from '../records/book-request';

export interface ContentEntry {
  bookId: string;
  contentId: string;
  title: string;
  isReference: boolean;
  hasOutline: boolean;
  signedIn: boolean;
}

/** How an article opens. Guests read outlines of publishers' books; everything else asks them to sign in. */
export function contentEntryRoute(entry: ContentEntry, options: BookRequestOptions): ContentEntryRoute {
  const { bookId, contentId, title, isReference, hasOutline, signedIn } = entry;
  if (signedIn || (!isReference && hasOutline)) return { type: hasOutline ? 'outline' : 'viewer' };
  const { fromToc, tocPath, bookTitle } = options;
  // Only a reference article can have an outline here, as guests were already let through to the
  // other outlines. Without one, the address depends on the kind of book.
  const returnUrl = hasOutline
    ? buildContentOutlineUrl(bookId, contentId, title, { fromToc, tocPath, bookTitle })
    : isReference
      ? buildContentViewerUrl(bookId, contentId, title)
      : buildBookContentUrl(bookId, contentId, title, { bookTitle, bookType: options.book?.type, fromToc, tocPath });
  return { type: 'login', returnUrl };
}
