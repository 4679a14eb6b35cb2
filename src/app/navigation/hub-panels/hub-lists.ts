import { inject, Injectable, InjectionToken, signal } from '@angular/core';
import { firstValueFrom, forkJoin, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import type { Choice } from '../../core/ui/lists/choice.component';
import { latestRequest } from '../../core/state/latest-request';
import { BookService } from '../../library/books/book.service';
import type { ArticleBookmark } from '../../library/books/bookmarks';
import { groupHistoryByDay, type HistoryDayGroup, type MostViewedItem } from '../../library/books/history-views';
import type { MedicalBook } from '../../library/records/medical-book';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import { HighlightListController } from '../highlights/highlight-list-controller';
import { panelTexts } from '../texts';

export type HubPanel = 'bookmarks' | 'history' | 'mostViews' | 'highlights';
export type BookmarkTab = 'graphics' | 'articles';

export const bookmarkTabs: Choice<BookmarkTab>[] = [
  { value: 'graphics', label: panelTexts.graphics },
  { value: 'articles', label: panelTexts.articles },
];

/** What an article without a title is called; a page may have its own word. */
export const untitledArticleTitle = new InjectionToken<string>('untitledArticleTitle', { factory: () => panelTexts.untitled });

/** What the reader keeps of a hub's book. Lists stay for the next look until the book or the reader changes. */
@Injectable()
export class HubLists {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly reference = inject(UpToDateService);
  private readonly requests = latestRequest();
  private readonly shownBook = signal<MedicalBook | null>(null);
  private owner = '';
  private isTaken = false;

  readonly book = this.shownBook.asReadonly();
  readonly panelLoading = signal(false);
  readonly panelError = signal('');
  readonly historyDayGroups = signal<HistoryDayGroup[]>([]);
  readonly bookmarkItems = signal<ArticleBookmark[]>([]);
  readonly bookmarkTab = signal<BookmarkTab>('graphics');
  readonly mostViewItems = signal<MostViewedItem[]>([]);
  readonly marks = new HighlightListController(this.book, inject(untitledArticleTitle));

  /** Again for the same book when none is given. */
  async open(panel: HubPanel, book = this.shownBook()): Promise<void> {
    if (!book) return;
    this.keepOnlyFor(book);
    this.resetViews();
    this.showBookmarks('graphics');
    this.release();
    const isCurrent = this.requests.begin();
    this.panelError.set('');
    this.panelLoading.set(true);
    try {
      const show = await this.load(panel, book.id);
      if (isCurrent()) show();
    } catch {
      if (isCurrent()) this.panelError.set(panelTexts.loadFailed);
    }
    if (isCurrent()) this.panelLoading.set(false);
  }

  showBookmarks(tab: BookmarkTab): void {
    this.bookmarkTab.set(tab);
    this.marks.backToGraphicContents();
  }

  /** An item is about to open; false while another one is. */
  take(): boolean {
    const isFree = !this.isTaken;
    this.isTaken = true;
    return isFree;
  }

  release(): void {
    this.isTaken = false;
  }

  close(): void {
    this.requests.cancel();
    this.resetViews();
  }

  private resetViews(): void {
    this.marks.resetHighlightsView();
    this.marks.backToGraphicContents();
  }

  /** Answers what puts the loaded lists on the page. */
  private async load(panel: HubPanel, bookId: string): Promise<() => void> {
    const ask = <Answer>(answers: Observable<Answer>) => firstValueFrom(answers);
    switch (panel) {
      case 'history': {
        const entries = await ask(this.books.loadHistoryForBook(bookId));
        return () => this.historyDayGroups.set(groupHistoryByDay(entries, bookId));
      }
      case 'bookmarks': {
        const articles = this.books.loadBookmarksForBook(bookId);
        const graphics = this.books.loadGraphicBookmarksForBook(bookId);
        const loaded = await ask(forkJoin({ articles, graphics }));
        return () => {
          this.bookmarkItems.set(loaded.articles);
          this.marks.graphicBookmarkItems.set(loaded.graphics);
        };
      }
      case 'highlights': {
        const highlights = await ask(this.reference.loadHighlights(bookId));
        return () => this.marks.highlightItems.set(highlights);
      }
      case 'mostViews': {
        const items = await ask(this.reference.loadMostViews(bookId));
        return () => this.mostViewItems.set(items);
      }
    }
  }

  private keepOnlyFor(book: MedicalBook): void {
    this.shownBook.set(book);
    const owner = `${this.auth.username}:${book.id}`;
    if (owner === this.owner) return;
    this.owner = owner;
    this.historyDayGroups.set([]);
    this.bookmarkItems.set([]);
    this.mostViewItems.set([]);
    this.marks.graphicBookmarkItems.set([]);
  }
}
