import type { ParamMap } from '@angular/router';

/*
 * The addresses of all pages that show an article, or lead to one: written and read here only. A missing article title
 * is the caller's to replace ("Content").
 */

export type QueryFields = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** A query as it is written: "1" for what holds, and no key that says nothing. */
export function filledQuery(fields: QueryFields): Record<string, string> {
  const filled = Object.entries(fields).filter(([, value]) => value);
  return Object.fromEntries(filled.map(([key, value]) => [key, value === true ? '1' : String(value)]));
}

export function addressOf(path: string, fields: QueryFields): string {
  return `${path}?${new URLSearchParams(filledQuery(fields))}`;
}

export interface BookContentUrlOptions {
  bookTitle?: string;
  bookType?: string;
  fromToc?: boolean;
  /** Place in the table of contents, as the route carries it. */
  tocPath?: string;
  offline?: boolean;
  section?: string;
  fragment?: string;
  outlineLabel?: string;
  fromOutline?: boolean;
  outlineContentId?: string;
  outlineTitle?: string;
}

export interface ContentOutlineUrlOptions extends Pick<BookContentUrlOptions, 'bookTitle' | 'fromToc' | 'tocPath'> {
  /** Folder of an older edition of the clinical reference. */
  archiveFolderName?: string;
}

export function buildBookContentUrl(
  bookId: string,
  contentId: string,
  title: string,
  options: BookContentUrlOptions = {},
): string {
  const { bookTitle, bookType, fromToc, tocPath, offline, section, fragment, outlineLabel } = options;
  const { fromOutline, outlineContentId, outlineTitle } = options;
  const place = { section, fragment, outlineLabel };
  const outline = { fromOutline, outlineContentId, outlineTitle };
  return articleUrl(
    '/book-content',
    { bookId, contentId, title },
    { bookTitle, bookType, fromToc, tocPath, offline, ...place, ...outline },
  );
}

export function buildContentViewerUrl(bookId: string, contentId: string, title: string, section?: string): string {
  return articleUrl('/content-viewer', { bookId, contentId, title }, { section });
}

export function buildContentOutlineUrl(
  bookId: string,
  contentId: string,
  title: string,
  options: ContentOutlineUrlOptions = {},
): string {
  const { bookTitle, fromToc, tocPath, archiveFolderName } = options;
  const more = { bookTitle, fromToc, tocPath, archiveFolderName };
  return articleUrl('/content-outline', { bookId, contentId, title }, more);
}

/** The article is always named, whatever is known of it. */
function articleUrl(path: string, article: Record<string, string>, more: QueryFields): string {
  return `${path}?${new URLSearchParams({ ...article, ...filledQuery(more) })}`;
}

/** What the address of a reading page says. */
export interface ReaderQuery {
  bookId: string;
  bookTitle: string;
  /** Empty when the address does not say. */
  bookType: string;
  contentId: string;
  title: string;
  fromToc: boolean;
  tocPath?: string;
  fromOutline: boolean;
  /** The article whose outline the outline button opens. */
  outlineContentId: string;
  outlineTitle: string;
  offline: boolean;
  /** Saved highlight to lead to. */
  highlightText: string;
  searchText: string;
  openFigureId: string;
  anchor: ReaderAnchor;
}

/** A place in the article, by the names that its publisher gave it or by the words of its heading. */
export interface ReaderAnchor {
  section: string;
  fragment: string;
  outlineLabel: string;
}

/** What an address asks for once, on the way to the article: Back finds it as it was left. */
const nothingWanted = {
  highlightText: '',
  searchText: '',
  openFigureId: '',
  anchor: { section: '', fragment: '', outlineLabel: '' },
} satisfies Partial<ReaderQuery>;

export const withNothingWanted = (query: ReaderQuery): ReaderQuery => ({ ...query, ...nothingWanted });

export const hasAnchor = ({ section, fragment, outlineLabel }: ReaderAnchor) => !!(section || fragment || outlineLabel);

/** Whether the address leads further into the article than its beginning. */
export const wantsPlace = ({ highlightText, searchText, openFigureId, anchor }: ReaderQuery) =>
  !!(highlightText || searchText || openFigureId || hasAnchor(anchor));

export function readReaderQuery(query: ParamMap): ReaderQuery {
  const text = (name: string) => query.get(name) ?? '';
  const trimmed = (name: string) => text(name).trim();
  const contentId = text('contentId');
  return {
    bookId: text('bookId'),
    bookTitle: text('bookTitle') || 'Book',
    bookType: trimmed('bookType'),
    contentId,
    title: text('title') || 'Content',
    fromToc: text('fromToc') === '1',
    tocPath: text('tocPath') || undefined,
    fromOutline: text('fromOutline') === '1',
    outlineContentId: text('outlineContentId') || contentId,
    outlineTitle: text('outlineTitle') || text('title') || 'Content',
    offline: text('offline') === '1',
    highlightText: trimmed('highlightText'),
    searchText: trimmed('searchText'),
    openFigureId: trimmed('openFigureId') || trimmed('openGraphicId'),
    anchor: { section: trimmed('section'), fragment: trimmed('fragment'), outlineLabel: trimmed('outlineLabel') },
  };
}
