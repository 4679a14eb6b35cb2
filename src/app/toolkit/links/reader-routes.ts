/*
 * Routes of the three reader pages. A missing article title is the caller's to replace ("Content").
 */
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

export type ContentOutlineUrlOptions = Pick<BookContentUrlOptions, 'bookTitle' | 'fromToc' | 'tocPath'>;

export function buildBookContentUrl(
  bookId: string,
  contentId: string,
  title: string,
  options: BookContentUrlOptions = {},
): string {
  return route('/book-content', { bookId, contentId, title }, options, [
    'bookTitle',
    'bookType',
    'fromToc',
    'tocPath',
    'offline',
    'section',
    'fragment',
    'outlineLabel',
    'fromOutline',
    'outlineContentId',
    'outlineTitle',
  ]);
}

export function buildContentViewerUrl(bookId: string, contentId: string, title: string, section?: string): string {
  return route('/content-viewer', { bookId, contentId, title }, { section }, ['section']);
}

export function buildContentOutlineUrl(
  bookId: string,
  contentId: string,
  title: string,
  options: ContentOutlineUrlOptions = {},
): string {
  return route('/content-outline', { bookId, contentId, title }, options, ['bookTitle', 'fromToc', 'tocPath']);
}

function route<Options extends object>(
  path: string,
  article: { bookId: string; contentId: string; title: string },
  options: Options,
  order: readonly (keyof Options & string)[],
): string {
  const query = new URLSearchParams(article);
  for (const name of order) {
    const value = options[name];
    if (value) query.append(name, value === true ? '1' : String(value));
  }
  return `${path}?${query}`;
}
