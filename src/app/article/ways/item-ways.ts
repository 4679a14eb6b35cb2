/*
 * Turns an item from a list of kept articles into the page it opens on. A figure is handled first,
 * then a passage marked in a translated topic, and what remains opens as an ordinary article. The
 * figure and article branches return a Destination for the caller to navigate to, while the
 * translated branch opens the article through the AI service and returns null. Sign-in state is
 * read from the auth service at the moment of the call.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { ContentAiService } from '../../content_ai/content-ai.service';
import { AuthService } from '../../core/session/auth.service';
import { contentViewerFontScaleKey } from '../../core/settings/storage-keys';
import { BookService } from '../../library/books/book.service';
import type { GraphicBookmark } from '../../library/books/bookmarks';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { addressOf } from '../../toolkit/links/reader-routes';
import { resolveTextDirection } from '../../toolkit/search/text-direction';
import { signInFirst, type Destination } from './open-page';
import { readerPathOf } from './reader-path';

/** An article that a reader kept, opened or marked, as a panel lists it. */
export interface KeptItem {
  bookId: string;
  contentId: string;
  title: string;
  /** The passage to show in it. */
  highlightText?: string;
  /** The figure to open in it. */
  graphic?: GraphicBookmark;
}

/** Longer passages would burst an address; they travel with the navigation only. */
const longestTextInAddress = 400;

/**
 * The passage goes in whole or not at all: 400 characters are carried, 401 give an empty string.
 * It is never cut, since half a passage could not be found as it was marked.
 */
export const carriedInAddress = (passage: string) => (passage.length <= longestTextInAddress ? passage : '');

/** Where the items of a hub's panels open. */
@Injectable({ providedIn: 'root' })
export class ItemWays {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly contentAi = inject(ContentAiService);
  private readonly router = inject(Router);

  /**
   * Nothing for a passage that was marked in a translated topic: that opens by itself, and leads back to this page. The
   * reader of chapters knows such passages.
   */
  async findWay(item: KeptItem, book: MedicalBook, offlineMode: OfflineMode): Promise<Destination | null> {
    // An item with both a figure and a passage opens by its figure; the passage and the offline
    // mode are not used then.
    if (item.graphic) return this.toGraphic(item.graphic, item.bookId, book);
    const text = item.highlightText?.trim() ?? '';
    const isOfTopic = readerPathOf(book) === '/content-viewer';
    // The Persian way needs all three: a book read in '/content-viewer', a passage that does not
    // run left to right, and a signed-in reader. A guest with such a passage therefore falls
    // through to toContent, which leads to the sign-in.
    if (!isOfTopic || resolveTextDirection(text) === 'ltr' || !this.auth.isAuthenticated)
      return this.toContent(item, book, offlineMode);
    // Awaited, so that a failure reaches the caller and null is answered only once the opening has
    // settled.
    await this.openInPersian(item, text, book);
    return null;
  }

  private openInPersian({ bookId, contentId, title }: KeptItem, focusHighlightText: string, book: MedicalBook): Promise<void> {
    return this.contentAi.openTranslatedArticle({
      bookId,
      contentId,
      title,
      bookTitle: book.title,
      bookType: book.type,
      focusHighlightText,
      fromOutline: false,
      returnUrl: this.router.url,
      fontScaleStorageKey: contentViewerFontScaleKey,
    });
  }

  private toContent(
    { bookId, contentId, title, highlightText }: KeptItem,
    book: MedicalBook,
    offlineMode: OfflineMode,
  ): Destination {
    const path = readerPathOf(book);
    const text = highlightText?.trim() ?? '';
    const carried = carriedInAddress(text);
    if (!this.auth.isAuthenticated) return signInFirst(addressOf(path, { bookId, contentId, title, highlightText: carried }));
    const { title: bookTitle, type: bookType } = book;
    // The passage travels twice when it is short: one of 120 characters is in the query and in the
    // state, one of 900 only in the state. An empty passage adds no focusHighlightText key at all,
    // because spreading an empty string adds nothing.
    return {
      path,
      query: { bookId, contentId, title, bookTitle, bookType, offline: offlineMode === 'offline', highlightText: carried },
      state: { book, offlineMode, ...(text && { focusHighlightText: text }) },
    };
  }

  private async toGraphic(graphic: GraphicBookmark, bookId: string, book: MedicalBook): Promise<Destination> {
    const { contentId, contentTitle: title, graphicId } = graphic;
    const figure = { openGraphicId: graphicId, openFigureId: graphicId };
    // An empty title in the bookmark counts as missing here, so the book's own title takes its
    // place.
    const query = { bookId, contentId, title, bookTitle: graphic.bookTitle || book.title, bookType: book.type, ...figure };
    // Other books go straight to '/book-content', without a route being resolved.
    if (!this.books.isUptodate2Book(bookId, book)) return { path: '/book-content', query };
    // No catch here: a failed lookup rejects findWay, and the caller has to deal with it.
    const answer = await firstValueFrom(this.books.resolveContentEntryRoute(bookId, contentId, title, this.auth.isAuthenticated));
    if (answer.type === 'login') return signInFirst(answer.returnUrl);
    return { path: answer.type === 'outline' ? '/content-outline' : '/content-viewer', query };
  }
}
