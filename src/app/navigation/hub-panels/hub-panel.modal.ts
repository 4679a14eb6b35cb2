import { DatePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  bookmarkOutline,
  closeOutline,
  colorFillOutline,
  documentTextOutline,
  downloadOutline,
  imageOutline,
  timeOutline,
  trendingUpOutline,
} from 'ionicons/icons';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { BookService } from '../../library/books/book.service';
import type { ArticleBookmark, GraphicBookmark } from '../../library/books/bookmarks';
import type { ContentInfo } from '../../library/records/content-records';
import { HighlightCardComponent } from '../highlights/highlight-card.component';
import { ChoiceComponent, type Choice } from '../../core/ui/lists/choice.component';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { highlightTexts, listTexts, panelTexts } from '../texts';
import type { HubLists, HubPanel } from './hub-lists';
import type { KeptItem } from '../../article/ways/item-ways';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

type BookmarkTab = 'graphics' | 'articles';

const tabs: Choice<BookmarkTab>[] = [
  { value: 'graphics', label: panelTexts.graphics },
  { value: 'articles', label: panelTexts.articles },
];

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
  const time = new Date(visit);
  return Number.isNaN(time.getTime()) ? null : time;
}

/** A sheet with one of the reader's own lists of a book. It closes with the item that is to be opened. */
@Component({
  selector: 'app-hub-panel',
  imports: [
    ChoiceComponent,
    DatePipe,
    HighlightCardComponent,
    IonIcon,
    IonSpinner,
    ListSkeletonComponent,
    MixedTextDirective,
    PageStateComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './hub-panel.modal.html',
  styleUrls: ['../../core/ui/lists/rows.css', './hub-panel.modal.css'],
})
export class HubPanelModal {
  private readonly books = inject(BookService);
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;
  private isClosing = false;

  readonly panel = input.required<HubPanel>();
  readonly lists = input.required<HubLists>();

  protected readonly texts = { ...panelTexts, ...highlightTexts, retry: listTexts.retry };
  protected readonly tabs = tabs;
  protected readonly timeOf = timeOf;
  protected readonly bookmarkTab = linkedSignal<HubPanel, BookmarkTab>({ source: this.panel, computation: () => 'graphics' });
  protected readonly marks = computed(() => this.lists().marks);
  protected readonly article = computed(() => (this.panel() === 'highlights' ? this.marks().selectedHighlightArticle() : null));
  protected readonly figures = computed(() =>
    this.panel() === 'bookmarks' && this.bookmarkTab() === 'graphics' ? this.marks().selectedGraphicContentGroup() : null,
  );
  protected readonly title = computed(() => this.figures()?.contentTitle ?? panelTexts.titles[this.panel()]);

  private readonly shownList = computed(() => {
    const panel = this.panel();
    return panel === 'bookmarks' ? this.bookmarkTab() : panel;
  });
  protected readonly shown = computed(() => emptyLists[this.shownList()]);
  protected readonly isEmpty = computed(() => {
    const [lists, marks] = [this.lists(), this.marks()];
    const items = {
      history: lists.historyDayGroups,
      mostViews: lists.mostViewItems,
      graphics: marks.graphicBookmarkContentGroups,
      articles: lists.bookmarkItems,
      highlights: marks.highlightArticleGroups,
    }[this.shownList()];
    return !items().length;
  });

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      bookmarkOutline,
      closeOutline,
      colorFillOutline,
      documentTextOutline,
      downloadOutline,
      imageOutline,
      timeOutline,
      trendingUpOutline,
    });
  }

  protected close(item?: KeptItem): void {
    this.isClosing = true;
    void this.modal?.dismiss(item);
  }

  protected back(): void {
    if (this.article()) this.marks().backToHighlightArticles();
    else this.marks().backToGraphicContents();
  }

  protected onBookmarkTabChange(tab: BookmarkTab): void {
    this.bookmarkTab.set(tab);
    this.marks().backToGraphicContents();
  }

  /** Of the history and of the most viewed. */
  protected onViewedClick(contentId: string, title: string): void {
    const book = this.lists().book();
    if (!book || !contentId) return;
    if (contentId === String(book.id)) return this.close();
    this.open({ bookId: book.id, contentId, title }, book.title, title);
  }

  protected onBookmarkClick({ bookId, bookTitle, contentId, contentTitle }: ArticleBookmark, graphic?: GraphicBookmark): void {
    const book = this.lists().book();
    const item = { bookId: bookId || (book?.id ?? ''), contentId: String(contentId), title: contentTitle, graphic };
    this.open(item, bookTitle || book?.title, graphic?.graphicTitle ?? contentTitle);
  }

  protected viewHighlight(highlight: ContentInfo): void {
    const article = this.article();
    const bookId = highlight.bookId || this.lists().book()?.id;
    const contentId = highlight.contentId || article?.contentId;
    const highlightText = highlight.highlightedText?.trim();
    if (!bookId || !contentId || !highlightText) return;
    const title = highlight.contentTitle || article?.contentTitle || 'Content';
    this.close({ bookId, contentId: String(contentId), title, highlightText });
  }

  private open(item: KeptItem, bookName = '', clickedTitle: string): void {
    // The second tap of two quick ones is no second visit.
    if (this.isClosing) return;
    this.books.logUserActivity({ bookId: item.bookId, bookName, clickedTitle, clickedItemId: item.contentId });
    this.close(item);
  }
}
