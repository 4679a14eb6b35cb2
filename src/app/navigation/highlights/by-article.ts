/*
 * Turns flat lists of highlights and bookmarked figures into groups, one per article, sorted by
 * title. Both exported grouping functions run through the same generic helper and rename its items
 * for their callers. Highlights are filtered first, so an article with nothing but notes or
 * removed passages yields no group.
 */
import { articleNotesMarker } from '../../core/records/book-records';
import type { GraphicBookmark } from '../../library/books/bookmarks';
import type { ContentInfo, ListedHighlight } from '../../library/records/content-records';
import { removedHighlightColour } from '../../toolkit/highlights/highlight-colours';

export interface HighlightArticleGroup {
  contentId: string;
  contentTitle: string;
  highlights: ListedHighlight[];
}

export interface GraphicBookmarkGroup {
  contentId: string;
  contentTitle: string;
  bookId: string;
  bookTitle: string;
  graphics: GraphicBookmark[];
}

export const untitledArticle = 'Untitled article';

/**
 * Null and undefined become an empty string, and numbers become text, so the ids 7 and ' 7 ' fall
 * into the same group.
 */
const text = (value: unknown) => String(value ?? '').trim();

export const normalizeContentId = text;

/**
 * Base sensitivity ignores case and accents: 'É' and 'e' tie, and the stable sort leaves them in
 * the order in which their articles first came.
 */
const titles = new Intl.Collator(undefined, { sensitivity: 'base' });

/** Some records only say "Content": a later one that knows better gives the article its name. */
function groupByArticle<Item extends { contentId: unknown; contentTitle: unknown }>(items: Item[], untitled: string) {
  const groups = new Map<string, { contentId: string; contentTitle: string; items: Item[] }>();
  for (const item of items) {
    const contentId = normalizeContentId(item.contentId);
    if (!contentId) continue;
    const title = text(item.contentTitle);
    const group = groups.get(contentId) ?? { contentId, contentTitle: title || untitled, items: [] };
    groups.set(contentId, group);
    group.items.push(item);
    // The titles 'Content', 'Sepsis', 'Content' and '' end as 'Sepsis'. Of several telling titles
    // the last one wins.
    if (title && title !== 'Content' && title !== untitled) group.contentTitle = title;
  }
  return [...groups.values()].sort((one, other) => titles.compare(one.contentTitle, other.contentTitle));
}

/** Neither an article's notes, which are kept among its highlights, nor a removed one. */
function isHighlight({ highlightedText, colour }: ContentInfo): boolean {
  const passage = text(highlightedText);
  return !!passage && passage !== articleNotesMarker && text(colour).toLowerCase() !== removedHighlightColour;
}

export function groupHighlightsByArticle(highlights: ListedHighlight[], untitled = untitledArticle): HighlightArticleGroup[] {
  return groupByArticle(highlights.filter(isHighlight), untitled).map(({ items, ...article }) => ({
    ...article,
    highlights: items,
  }));
}

export function groupGraphicBookmarksByContent(bookmarks: GraphicBookmark[]): GraphicBookmarkGroup[] {
  return groupByArticle(bookmarks, untitledArticle).map(({ items, ...article }) => {
    // A group is made together with its first item, so there is one to read here.
    const { bookId, bookTitle } = items[0];
    return { ...article, bookId, bookTitle, graphics: items };
  });
}
