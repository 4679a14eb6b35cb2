import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { isTocFolder, tocNodeContentId } from '../../core/records/toc';
import { BookService } from '../../library/books/book.service';
import type { BookRequestOptions } from '../../library/records/book-request';
import {
  chapterNumberOfLink,
  mapChapterTitlesToContent,
  mapNumberedTitlesToContent,
  oxfordChapterNumberOfLink,
  type ChapterContentMap,
  type ChapterTitleItem,
} from '../../toolkit/links/chapter-map';
import { linkChapterReferences, rewriteOxfordLinks } from '../../toolkit/links/publisher-links';
import type { ArticleJump } from '../taps/tap';
import { titleOfLink } from '../taps/tap';

/** The book of the article that is shown. */
export interface OpenBook extends Pick<BookRequestOptions, 'book' | 'offlineMode'> {
  bookId: string;
  isOxford: boolean;
}

interface Walk {
  chapters: ChapterContentMap;
  isComplete: boolean;
}

const unresolvedReferences =
  'a.ChapterRef:not([data-content-id]), a[href*="content.aspx"]:not([data-content-id]), ' +
  'a[href*="legacysectionid="]:not([data-content-id]), a[data-mhmedical-chapter]:not([data-content-id])';
const oxfordReferences = 'a.related-object, a.js-related-object, a[legacysectionid], a[data-oxford-chapter]';
const noChapters: ChapterContentMap = new Map();

/** Which article holds which chapter of a book: links name chapters by their numbers. */
@Injectable({ providedIn: 'root' })
export class BookChapters {
  private readonly books = inject(BookService);
  private readonly walks = new Map<string, Promise<Walk>>();

  /** Makes the links of a shown article lead to other articles. The contents of the book are read only for links that need them. */
  async linkReferences(body: HTMLElement, book: OpenBook): Promise<void> {
    if (book.isOxford) rewriteOxfordLinks(body, noChapters);
    const needsChapters = body.querySelector(unresolvedReferences) || (book.isOxford && hasOxfordChapters(body));
    if (!needsChapters) return;
    const chapters = await this.ensureChapterContentMap(book);
    linkChapterReferences(body, chapters);
    if (book.isOxford) rewriteOxfordLinks(body, chapters);
  }

  /** Where a link to a chapter of a McGraw Hill book leads; null when the book does not say. */
  async findReferencedChapter(anchor: HTMLElement, book: OpenBook): Promise<ArticleJump | null> {
    const known = anchor.dataset['contentId']?.trim();
    if (known && !known.startsWith('mhmedical-chapter:'))
      return { kind: 'article', contentId: known, title: titleOfLink(anchor) };
    const number = chapterNumberOfLink(anchor);
    if (number === null) return null;
    const chapter = (await this.ensureChapterContentMap(book)).get(number);
    if (!chapter) {
      console.warn('[BookContent] No TOC match for chapter', number);
      return null;
    }
    anchor.dataset['contentId'] = chapter.contentId;
    anchor.dataset['mhmedicalChapter'] = String(number);
    return { kind: 'article', ...chapter };
  }

  /** The same for a related object of an Oxford book, which may also stand in the article itself. */
  async findRelatedObject(anchor: HTMLElement, book: OpenBook): Promise<ArticleJump | null> {
    const fragment = fragmentOfRelatedObject(anchor);
    const known = anchor.dataset['contentId']?.trim();
    if (known) return { kind: 'article', contentId: known, title: titleOfLink(anchor), fragment };
    const number = oxfordChapterNumberOfLink(anchor);
    const chapter = number === null ? null : (await this.ensureChapterContentMap(book)).get(number);
    return chapter ? { kind: 'article', ...chapter, fragment } : null;
  }

  private async ensureChapterContentMap(book: OpenBook): Promise<ChapterContentMap> {
    // A new edition, or an older one on the device, may keep its chapters under other ids.
    const edition = JSON.stringify([book.bookId, book.offlineMode, book.book?.version]);
    const walk = this.walks.get(edition) ?? this.walkContents(book);
    this.walks.set(edition, walk);
    const { chapters, isComplete } = await walk;
    // A level that did not arrive may do so when the next link asks.
    if (!isComplete) this.walks.delete(edition);
    return chapters;
  }

  private async walkContents({ bookId, isOxford, ...options }: OpenBook): Promise<Walk> {
    const items: ChapterTitleItem[] = [];
    const waiting = [0];
    const visited = new Set<number>();
    let isComplete = true;
    for (let id = waiting.shift(); id !== undefined; id = waiting.shift()) {
      if (visited.has(id)) continue;
      visited.add(id);
      const level = await firstValueFrom(this.books.loadToc(bookId, id, options));
      if (level.error || level.customError) {
        isComplete = false;
        break;
      }
      for (const node of level.list ?? []) {
        const contentId = tocNodeContentId(node);
        if (isTocFolder(node)) waiting.push(Number(node.id));
        else if (contentId) items.push({ contentId, title: String(node.title ?? '') });
      }
    }
    const numbered = isOxford ? mapNumberedTitlesToContent(items) : noChapters;
    return { chapters: new Map([...numbered, ...mapChapterTitlesToContent(items)]), isComplete };
  }
}

function hasOxfordChapters(body: HTMLElement): boolean {
  return [...body.querySelectorAll(oxfordReferences)].some(
    (anchor) => !anchor.getAttribute('data-content-id') && oxfordChapterNumberOfLink(anchor) !== null,
  );
}

export function fragmentOfRelatedObject(anchor: HTMLElement): string | undefined {
  const source = anchor.dataset['modalSourceId'];
  return (
    anchor.dataset['fragmentId']?.trim() ||
    anchor.getAttribute('legacysectionid')?.trim() ||
    (source ? `jumplink-${source}` : undefined)
  );
}
