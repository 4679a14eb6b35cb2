import { computed, inject, Injectable, InjectionToken, signal } from '@angular/core';
import { firstValueFrom, type Observable } from 'rxjs';
import { HighlightSaves } from '../../article/selection/highlight-saves';
import { RememberedPlaces } from '../../article/selection/remembered-places';
import { AuthService } from '../../core/session/auth.service';
import type { Choice } from '../../core/ui/lists/choice.component';
import { latestRequest } from '../../core/state/latest-request';
import { noInternetMessage } from '../../core/texts';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { connectionOr } from '../../core/transport/failure-text';
import { BookService } from '../../library/books/book.service';
import type { ArticleBookmark } from '../../library/books/bookmarks';
import { groupHistoryByDay, type HistoryDayGroup, type MostViewedItem } from '../../library/books/history-views';
import type { MedicalBook } from '../../library/records/medical-book';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import { HighlightListController } from '../highlights/highlight-list-controller';
import { panelTexts } from '../texts';

export type HubPanel = 'bookmarks' | 'history' | 'mostViews' | 'highlights';
export type BookmarkTab = 'graphics' | 'articles';
type KeptList = Exclude<HubPanel, 'bookmarks'> | BookmarkTab;

interface Failed {
  list: KeptList;
  why: string;
}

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
  private readonly connectivity = inject(ConnectivityService);
  private readonly reference = inject(UpToDateService);
  private readonly saves = inject(HighlightSaves);
  private readonly places = inject(RememberedPlaces);
  private readonly requests = latestRequest();
  private readonly shownBook = signal<MedicalBook | null>(null);
  private owner = '';

  readonly book = this.shownBook.asReadonly();
  private readonly takenRow = signal<unknown>(null);
  /** The row that is about to open. */
  readonly taken = this.takenRow.asReadonly();
  readonly panelLoading = signal(false);
  private readonly failed = signal<readonly Failed[]>([]);
  /** Of the list that is in view: articles and figures answer apart. */
  readonly panelError = computed(() => {
    const other: BookmarkTab = this.bookmarkTab() === 'articles' ? 'graphics' : 'articles';
    const failed = this.failed().find(({ list }) => list !== other);
    return failed ? (this.connectivity.onlineSignal() ? failed.why : noInternetMessage) : '';
  });
  readonly historyDayGroups = signal<HistoryDayGroup[]>([]);
  readonly bookmarkItems = signal<ArticleBookmark[]>([]);
  readonly bookmarkTab = signal<BookmarkTab>('graphics');
  readonly mostViewItems = signal<MostViewedItem[]>([]);
  readonly marks = new HighlightListController(this.book, inject(untitledArticleTitle));

  /** Again for the same book when none is given. */
  async open(panel: HubPanel, given?: MedicalBook): Promise<void> {
    const book = given ?? this.shownBook();
    if (!book) return;
    this.keepOnlyFor(book);
    this.resetViews();
    if (given) this.showBookmarks('graphics');
    this.release();
    this.failed.set([]);
    this.panelLoading.set(true);
    const failed = await this.ask(panel, book.id);
    if (!failed) return;
    this.failed.set(failed);
    this.panelLoading.set(false);
  }

  /** The reader is back, maybe from an article that has lost its bookmark. What shows stays as it was left until that is known. */
  async refresh(panel: HubPanel): Promise<void> {
    this.release();
    const book = this.shownBook();
    if (!book || this.panelLoading()) return;
    if (this.panelError()) await this.open(panel);
    else await this.ask(panel, book.id);
  }

  /** Answers with the lists that could not be loaded; null when something else was asked for meanwhile. */
  private async ask(panel: HubPanel, bookId: string): Promise<Failed[] | null> {
    const isCurrent = this.requests.begin();
    const failed: Failed[] = [];
    const load = async (list: KeptList) => {
      try {
        const show = await this.load(list, bookId);
        if (isCurrent()) show();
      } catch (failure) {
        failed.push({ list, why: connectionOr(failure, panelTexts.loadFailed) });
      }
    };
    await Promise.all(panel === 'bookmarks' ? bookmarkTabs.map(({ value }) => load(value)) : [load(panel)]);
    return isCurrent() ? failed : null;
  }

  showBookmarks(tab: BookmarkTab): void {
    this.bookmarkTab.set(tab);
    this.marks.backToGraphicContents();
  }

  /** False for the second of two quick taps on a row. */
  take(row: unknown): boolean {
    const isNew = row !== this.taken();
    this.takenRow.set(row);
    return isNew;
  }

  release(): void {
    this.takenRow.set(null);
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
  private async load(list: KeptList, bookId: string): Promise<() => void> {
    const ask = <Answer>(answers: Observable<Answer>) => firstValueFrom(answers);
    switch (list) {
      case 'history': {
        const entries = await ask(this.books.loadHistoryForBook(bookId));
        return () => this.historyDayGroups.set(groupHistoryByDay(entries, bookId));
      }
      case 'articles': {
        const articles = await ask(this.books.loadBookmarksForBook(bookId));
        return () => this.bookmarkItems.set(articles);
      }
      case 'graphics': {
        const figures = await ask(this.books.loadGraphicBookmarksForBook(bookId));
        return () => this.marks.graphicBookmarkItems.set(figures);
      }
      case 'highlights': {
        // What was marked just before the reader came here may still be on its way.
        await this.saves.settled();
        const highlights = await ask(this.reference.loadHighlights(bookId));
        return () => this.marks.highlightItems.set(this.places.asRead(bookId, highlights));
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
