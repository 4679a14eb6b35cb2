/*
 * Turns one kept item into the destination a page should open, choosing by what the item carries.
 * Marked text decides first, then a figure, then the plain article. The caller gets a path with
 * query and router state and does the navigating itself. For right-to-left text the translated
 * article is opened from here instead, so the caller gets null.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { signInFirst, type Destination } from '../../article/ways/open-page';
import { carriedInAddress, type KeptItem } from '../../article/ways/item-ways';
import { TopicWays } from '../../article/ways/topic-ways';
import { ContentAiService } from '../../content_ai/content-ai.service';
import { AuthService } from '../../core/session/auth.service';
import { BookService } from '../../library/books/book.service';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { addressOf } from '../../toolkit/links/reader-routes';
import { resolveTextDirection } from '../../toolkit/search/text-direction';
import { referenceTexts } from '../texts';

/** Where the reader's own items of the clinical reference open. */
@Injectable({ providedIn: 'root' })
export class KeptWays {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly contentAi = inject(ContentAiService);
  private readonly router = inject(Router);
  private readonly ways = inject(TopicWays);

  /** Nothing for a passage that was marked in the Persian text: that opens by itself, and leads back to this page. */
  async findWay(item: KeptItem, book: MedicalBook, offlineMode: OfflineMode): Promise<Destination | null> {
    const { bookId, contentId, title, graphic } = item;
    const text = item.highlightText?.trim() ?? '';
    // The second test keeps an item without marked text off this branch, whatever direction an
    // empty string resolves to.
    if (resolveTextDirection(text) === 'rtl' && text) {
      await this.openInPersian(item, text, book);
      return null;
    }
    const state = { book, offlineMode };
    const offline = offlineMode === 'offline';
    if (text) {
      const highlightText = carriedInAddress(text);
      const query = { bookId, contentId, title, bookTitle: book.title, highlightText };
      // Signing in comes back to an address, which cannot hold router state, so this one goes
      // without the book, the offline mode and the untouched text.
      if (!this.auth.isAuthenticated) return signInFirst(addressOf('/content-viewer', query));
      return { path: '/content-viewer', query: { ...query, offline }, state: { ...state, focusHighlightText: text } };
    }
    // Without a figure this is null or undefined, and spreading it below adds no keys.
    const figure = graphic && { openGraphicId: graphic.graphicId, openFigureId: graphic.graphicId };
    const query = { bookTitle: graphic?.bookTitle || book.title, ...figure, offline };
    // Figures of other books leave here; those of an uptodate2 book go on to TopicWays with both
    // figure ids in the query.
    if (graphic && !this.books.isUptodate2Book(bookId, book)) {
      return { path: '/book-content', query: { bookId, contentId, title, ...query }, state };
    }
    return this.ways.findWay({ bookId, contentId, title, options: state, query, state });
  }

  private openInPersian({ bookId, contentId, title }: KeptItem, focusHighlightText: string, book: MedicalBook): Promise<void> {
    return this.contentAi.openTranslatedArticle({
      bookId,
      contentId,
      title,
      bookTitle: book.title || referenceTexts.title,
      bookType: book.type || 'uptodate2',
      focusHighlightText,
      returnUrl: this.router.url,
      fontScaleStorageKey: 'content-viewer-font-scale',
    });
  }
}
