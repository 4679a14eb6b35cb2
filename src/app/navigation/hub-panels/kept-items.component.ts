/*
 * Shows one kept list at a time and turns a tap on a row into an item for the page around it. The
 * panel and the chosen bookmark tab give the list's name, and from that follow the rows, the text
 * for an empty list and how much is drawn so far. The data and the open article or group live in
 * the HubLists passed in, so this component and the sheet around it see the same state. A tap
 * first claims its row there with take(), and the claim holds until the lists release it.
 */
import { DatePipe, NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  bookmarkOutline,
  colorFillOutline,
  documentTextOutline,
  imageOutline,
  timeOutline,
  trendingUpOutline,
} from 'ionicons/icons';
import type { KeptItem } from '../../article/ways/item-ways';
import { drawnInSteps } from '../../core/ui/lists/drawn-in-steps';
import { EntryFocusDirective } from '../../core/ui/lists/entry-focus.directive';
import { LevelFocusDirective } from '../../core/ui/lists/level-focus.directive';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { FailureNoticeComponent } from '../../core/ui/failure-notice.component';
import { BookService } from '../../library/books/book.service';
import type { ArticleBookmark, GraphicBookmark } from '../../library/books/bookmarks';
import type { ContentInfo } from '../../library/records/content-records';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { HighlightCardComponent } from '../highlights/highlight-card.component';
import { listTexts, panelTexts } from '../texts';
import type { HubLists, HubPanel } from './hub-lists';

/** What stands in place of an empty list. */
const emptyLists = {
  history: { icon: 'time-outline', nothing: panelTexts.noHistory },
  mostViews: { icon: 'trending-up-outline', nothing: panelTexts.noMostViews },
  graphics: { icon: 'image-outline', nothing: panelTexts.noGraphicBookmarks },
  articles: { icon: 'bookmark-outline', nothing: panelTexts.noArticleBookmarks },
  highlights: { icon: 'color-fill-outline', nothing: panelTexts.noHighlights },
} as const;

/** Null for a visit that some device stored without a readable time. */
function timeOf(visit: string): Date | null {
  // An unreadable string does not throw; it gives a Date whose time is NaN. The visit 'soon'
  // therefore ends as null here.
  const time = new Date(visit);
  return Number.isNaN(time.getTime()) ? null : time;
}

/** One of the reader's own lists of a book. What is tapped is noted as read and handed to the page around it. */
@Component({
  selector: 'app-kept-items',
  imports: [
    FailureNoticeComponent,
    DatePipe,
    HighlightCardComponent,
    IonIcon,
    IonSpinner,
    LevelFocusDirective,
    ListSkeletonComponent,
    MixedTextDirective,
    NgTemplateOutlet,
    PageStateComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  hostDirectives: [EntryFocusDirective],
  templateUrl: './kept-items.component.html',
  styleUrls: ['../../core/ui/lists/rows.css', './kept-items.component.css'],
})
export class KeptItemsComponent {
  private readonly books = inject(BookService);

  readonly panel = input.required<HubPanel>();
  readonly lists = input.required<HubLists>();
  /** Whether the article of the shown highlights stands above them. */
  readonly namesArticle = input(true);
  /** Nothing stands for the book itself. */
  readonly opened = output<KeptItem | undefined>();

  protected readonly texts = { ...panelTexts, retry: listTexts.retry };
  protected readonly timeOf = timeOf;
  protected readonly marks = computed(() => this.lists().marks);
  protected readonly article = computed(() => this.marks().selectedHighlightArticle());
  protected readonly figures = computed(() => this.marks().selectedGraphicContentGroup());

  /**
   * The bookmarks panel holds two lists, so its tab stands in for it. The result is a key of
   * emptyLists and a case in rows.
   */
  private readonly shownList = computed(() => {
    const panel = this.panel();
    return panel === 'bookmarks' ? this.lists().bookmarkTab() : panel;
  });
  protected readonly shown = computed(() => emptyLists[this.shownList()]);
  /** All that can be tapped in it now. */
  protected readonly rows = computed((): readonly unknown[] => {
    const [lists, marks] = [this.lists(), this.marks()];
    switch (this.shownList()) {
      case 'history':
        return lists.historyDayGroups().flatMap(({ entries }) => entries);
      case 'mostViews':
        return lists.mostViewItems();
      case 'graphics':
        // Inside an open group these are its figures, one level up the groups themselves. The
        // highlights below work the same way with articles.
        return this.figures()?.graphics ?? marks.graphicBookmarkContentGroups();
      case 'articles':
        return lists.bookmarkItems();
      case 'highlights':
        return this.article()?.highlights ?? marks.highlightArticleGroups();
    }
  });
  /**
   * Goes by the full rows, not by the drawn ones, so a list that is still being drawn does not
   * count as empty.
   */
  protected readonly isEmpty = computed(() => !this.rows().length);
  /** Years of reading in one book make thousands of rows. */
  private readonly drawn = drawnInSteps(this.rows, { list: this.shownList });
  /**
   * Spreads the number of drawn rows over the days from the top. With three days of 20 visits and
   * 30 rows drawn, the days get 20, 10 and 0 entries, and the last one is left out so that no
   * heading stands without rows.
   */
  protected readonly days = computed(() => {
    let left = this.drawn().length;
    return this.lists()
      .historyDayGroups()
      .map((day) => {
        const entries = day.entries.slice(0, left);
        left -= entries.length;
        return { ...day, entries };
      })
      .filter(({ entries }) => entries.length);
  });

  constructor() {
    addIcons({
      alertCircleOutline,
      bookmarkOutline,
      colorFillOutline,
      documentTextOutline,
      imageOutline,
      timeOutline,
      trendingUpOutline,
    });
  }

  /**
   * Cuts by count from the start, so the items must be the list behind rows, in the same order.
   */
  protected asFarAsDrawn<Item>(items: readonly Item[]): readonly Item[] {
    return items.slice(0, this.drawn().length);
  }

  /** Of the history and of the most viewed. */
  protected onViewedClick(row: unknown, contentId: string, title: string): void {
    const book = this.lists().book();
    if (!book || !contentId) return;
    // An entry whose id is the book's own stands for the book: it is reported as undefined,
    // without claiming the row or logging a visit. The id is made a string because contentId is
    // one.
    if (contentId === String(book.id)) return this.opened.emit(undefined);
    this.open(row, { bookId: book.id, contentId, title }, book.title, title);
  }

  protected onBookmarkClick(row: ArticleBookmark, graphic?: GraphicBookmark): void {
    const { bookId, bookTitle, contentId, contentTitle } = row;
    const book = this.lists().book();
    // A bookmark can come with an empty bookId, so || is used, which passes over '' as well; the
    // book in view fills the gap.
    const item = { bookId: bookId || (book?.id ?? ''), contentId: String(contentId), title: contentTitle, graphic };
    // For a figure the log names the figure, while the item keeps the title of its article.
    this.open(row, item, bookTitle || book?.title, graphic?.graphicTitle ?? contentTitle);
  }

  protected viewHighlight(highlight: ContentInfo): void {
    const article = this.article();
    const bookId = highlight.bookId || this.lists().book()?.id;
    const contentId = highlight.contentId || article?.contentId;
    const highlightText = highlight.highlightedText?.trim();
    // take() stands last on purpose: a highlight that lacks a book, an article or a text ends the
    // check earlier and does not claim the row.
    if (!bookId || !contentId || !highlightText || !this.lists().take(highlight)) return;
    const title = highlight.contentTitle || article?.contentTitle || 'Content';
    this.opened.emit({ bookId, contentId: String(contentId), title, highlightText });
  }

  /**
   * The default for bookName also covers an undefined title, so the log gets '' when neither the
   * row nor the book has one.
   */
  private open(row: unknown, item: KeptItem, bookName = '', clickedTitle: string): void {
    // The second tap of two quick ones is no second visit.
    if (!this.lists().take(row)) return;
    // Logged before the item is handed on, so the visit is noted whatever the listener does with
    // the item.
    this.books.logUserActivity({ bookId: item.bookId, bookName, clickedTitle, clickedItemId: item.contentId });
    this.opened.emit(item);
  }
}
