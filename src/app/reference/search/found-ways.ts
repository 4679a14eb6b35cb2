/*
 * Decides which page opens for a search result and with what query and state. Figures go straight
 * to the content viewer, articles to the short topic page if the quick view is in force, and
 * otherwise wherever TopicWays sends them. Navigating is left to the caller.
 */
import { inject, Injectable } from '@angular/core';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import type { Destination } from '../../article/ways/open-page';
import { TopicWays } from '../../article/ways/topic-ways';
import { BookService } from '../../library/books/book.service';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import type { SearchResult } from '../../library/records/search-results';
import type { QueryFields } from '../../toolkit/links/reader-routes';
import { referenceTexts } from '../texts';
import { ChosenView } from './chosen-view';

/**
 * The book may be null: ids and titles then come from the result or from fixed fallbacks.
 */
export interface FoundIn {
  book: MedicalBook | null;
  mode: OfflineMode;
  searchedText: string;
  /** Place in the table of contents to which the page that opens leads back. */
  place?: QueryFields;
}

/** Where what a search of the reference has found opens. Articles are noted in the reading history, figures are not. */
@Injectable({ providedIn: 'root' })
export class FoundWays {
  private readonly books = inject(BookService);
  private readonly chosen = inject(ChosenView);
  private readonly ways = inject(TopicWays);

  async findWay(result: SearchResult, { book, mode, searchedText, place }: FoundIn): Promise<Destination> {
    const { id: contentId, title } = result;
    // Empty ids fall through as well: a result with '' and a book with id 'b1' gives 'b1'.
    const bookId = result.bookId || book?.id || uptodateBookId;
    const state = { ...(book && { book }), offlineMode: mode };
    // The offline flag is written after the place, so a field of that name in the place cannot
    // override it.
    const keys = { ...place, offline: mode === 'offline' };
    if (result.resultKind === 'graphic') {
      const bookTitle = book?.title || referenceTexts.title;
      return { path: '/content-viewer', query: { bookId, openGraphicId: contentId, title, bookTitle, ...keys }, state };
    }
    this.books.logUserActivity({
      bookId,
      bookName: result.bookTitle || book?.title || referenceTexts.title,
      clickedTitle: title,
      clickedItemId: contentId,
      searchedText: searchedText.trim() || undefined,
    });
    // The short page gets neither the book id, the offline flag nor router state.
    if (this.chosen.isQuick()) return { path: '/zelvane/topic', query: { contentId, title, ...place } };
    return this.ways.findWay({ bookId, contentId, title, options: { book, offlineMode: mode }, query: keys, state });
  }
}
