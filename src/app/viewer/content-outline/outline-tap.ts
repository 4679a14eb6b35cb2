/*
 * Turns a tap on an entry of an article's outline into a plain value that says what should follow,
 * and builds the destinations that go with it. The link is classified once, and then the kinds are
 * tried in a fixed order: graphics, an outside address, a chapter of a book read at
 * '/book-content', sign-in, a translation and last the topic's own page. Nothing is navigated or
 * remembered here; the caller acts on the result. The queries for chapters and topics also name
 * the article whose outline was tapped, apart from the one being opened.
 */
import { finiteVersion, type TranslatedArticleRequest } from '../../content_ai/content-ai-records';
import { contentOutlineFontScaleKey } from '../../core/settings/storage-keys';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { leadsOutside } from '../../toolkit/links/classify-link';
import { classifyOutlineLink } from '../../toolkit/links/classify-outline-link';
import { addressOf, buildContentViewerUrl, type QueryFields } from '../../toolkit/links/reader-routes';
import { titleOfLink } from '../../article/taps/tap';
import { signInFirst, type Destination } from '../../article/ways/open-page';
import { readerPathOf } from '../../article/ways/reader-path';
import type { OutlineLanguage } from '../../article/topic/outline-language';
import type { TopicQuery } from '../topic-query';

/** An outline as it stands on the page. */
export interface ShownOutline {
  query: TopicQuery;
  /** Of the article, in English. */
  title: string;
  language: OutlineLanguage;
  book: MedicalBook;
  bookType: string;
  offlineMode: OfflineMode;
  isSignedIn: boolean;
  /** The page's own address, for the way back. */
  address: string;
}

/**
 * A required sign-in has no kind of its own: it comes as 'page', with the sign-in destination in
 * place of the one tapped.
 */
export type OutlineTap =
  | { kind: 'graphics'; title: string; ids: string[] }
  | { kind: 'outside'; url: string }
  | { kind: 'page'; page: Destination }
  /** The article opens in Persian, as its outline is read. */
  | { kind: 'translation'; article: TranslatedArticleRequest };

/**
 * Both parts may be absent; the chapter is then opened without a place in it.
 */
interface Place {
  section?: string;
  fragment?: string;
}

/** What a tap on an entry asks for; null when it leads nowhere. */
export function readOutlineTap(anchor: HTMLElement, outline: ShownOutline): OutlineTap | null {
  const { query, book, isSignedIn, address } = outline;
  const { graphicIds, contentId, sectionName, fragmentId } = classifyOutlineLink(anchor, query.contentId);
  const label = titleOfLink(anchor);
  const signIn = (returnUrl: string): OutlineTap => ({ kind: 'page', page: signInFirst(returnUrl) });
  // Graphics are tried first, so a link with graphic ids counts as graphics even if it names a
  // topic as well. Without a sign-in the way back is the outline's own address, not the graphics.
  if (graphicIds?.length) return isSignedIn ? { kind: 'graphics', title: label, ids: graphicIds } : signIn(address);
  if (!contentId && !sectionName && !fragmentId) {
    const href = anchor.getAttribute('href') ?? '';
    return leadsOutside(href) && /^(http|\/\/)/i.test(href) ? { kind: 'outside', url: href } : null;
  }
  // A link with just a section or fragment stays in this article, so the outline's own id fills
  // the gap.
  const topicId = contentId || query.contentId;
  if (readerPathOf(book) === '/book-content') {
    // The id goes in as the link gave it, not as topicId, because placeInChapter has to see
    // whether the link named one at all.
    const place = placeInChapter(outline, { section: sectionName, fragment: fragmentId }, contentId);
    const page = chapterPage(outline, place, label);
    // The page is built before this check because its path and query also make the address to
    // return to after signing in. Its state is not part of that address.
    return isSignedIn ? { kind: 'page', page } : signIn(addressOf(page.path, page.query));
  }
  // Sign-in is settled before the language, so the way back is the topic's viewer address even
  // from a Persian outline. It carries the section but not the fragment.
  if (!isSignedIn) return signIn(buildContentViewerUrl(query.bookId, topicId, label, sectionName));
  // From the outline of an older edition the topic itself opens, also when that outline is read in
  // Persian.
  if (outline.language === 'fa' && !query.archiveFolderName) {
    return { kind: 'translation', article: translatedArticle(outline, topicId, { section: sectionName, fragment: fragmentId }) };
  }
  return { kind: 'page', page: topicPage(outline, topicId, label, sectionName) };
}

/** Publishers name a section in one of two ways, and Springer's figures by the words of the link. */
function placeInChapter({ query }: ShownOutline, { section, fragment }: Place, contentId?: string): Place {
  // Either name fills in for the other: section 'S2' alone gives 'S2' twice, while section 'S2'
  // with fragment 'f4' stays as it is.
  const named = section || fragment;
  if (named) return { section: named, fragment: fragment || named };
  const id = contentId?.trim() ?? '';
  // An id serves as a place only if it is neither empty, nor the chapter's own, nor all digits:
  // 'Fig3' becomes section and fragment, '1204' gives an empty place.
  return id && id !== query.contentId && !/^\d+$/.test(id) ? { section: id, fragment: id } : {};
}

/** The chapter whose outline this is. */
function chapterPage(outline: ShownOutline, { section, fragment }: Place, outlineLabel: string): Destination {
  // The contentId in this query stays the chapter's, whatever id the link named; such an id can
  // only travel as section and fragment.
  const { book, offlineMode } = outline;
  const { fromToc, tocPath } = outline.query;
  return {
    path: '/book-content',
    query: {
      ...articleFields(outline),
      fromOutline: true,
      ...outlineFields(outline),
      offline: offlineMode === 'offline',
      ...{ fromToc, tocPath, section, fragment, outlineLabel },
      // The same entry, tapped again, leads there again.
      oj: Date.now(),
    },
    state: { book, offlineMode },
  };
}

function topicPage(outline: ShownOutline, contentId: string, title: string, section?: string): Destination {
  // Here contentId and title belong to the tapped entry, while the outline fields stay with the
  // article the outline is of. The two differ when an entry leads to another topic.
  const { query, book, offlineMode } = outline;
  const { bookId, fromToc, tocPath, archiveFolderName, returnTo } = query;
  const place = { fromToc, tocPath, section, offline: offlineMode === 'offline', archiveFolderName, returnTo };
  return {
    path: '/content-viewer',
    query: { bookId, contentId, title, fromOutline: true, ...outlineFields(outline), ...place },
    state: { book, offlineMode, ...(returnTo && { returnTo }) },
  };
}

/** The reader of an article that has no outline. */
export function pageWithoutOutline(outline: ShownOutline): Destination {
  const { query, book, offlineMode } = outline;
  const { fromToc, tocPath, archiveFolderName, returnTo } = query;
  const from = { fromToc, tocPath, archiveFolderName, returnTo, offline: offlineMode === 'offline' };
  return {
    path: readerPathOf(book),
    query: { ...articleFields(outline), ...from },
    state: { book, offlineMode, ...(returnTo && { returnTo }) },
    replaces: true,
  };
}

const articleFields = ({ query: { bookId, contentId }, title, book, bookType }: ShownOutline): QueryFields => ({
  bookId,
  contentId,
  title,
  bookTitle: book.title,
  bookType,
});

const outlineFields = ({ query, title }: ShownOutline): QueryFields => ({
  outlineContentId: query.contentId,
  outlineTitle: title,
});

function translatedArticle(outline: ShownOutline, contentId: string, place: Place): TranslatedArticleRequest {
  // Section and fragment are passed on just as the link gave them, without the filling in that
  // chapters get.
  const { query, title, book, address } = outline;
  return {
    bookId: query.bookId,
    contentId,
    // Only of this article is the title known.
    title: contentId === query.contentId ? title : undefined,
    bookTitle: book.title || 'UpToDate',
    bookType: 'uptodate2',
    bookVersion: finiteVersion(book.version),
    ...place,
    returnUrl: address,
    fontScaleStorageKey: contentOutlineFontScaleKey,
    outlineContentId: query.contentId,
    outlineTitle: title,
    fromOutline: true,
  };
}
