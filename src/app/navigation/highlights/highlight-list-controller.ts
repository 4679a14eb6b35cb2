/*
 * Keeps the state behind the lists of highlights and bookmarked figures, and runs export and
 * deletion. Two writable item lists are the source; the groups and the selected group are computed
 * from them, so changing a list updates both levels. A page fills the lists and opens an article
 * by its id; export then works on that article, and deletion uses it to fill gaps in a highlight.
 * Both report through one error signal, which is cleared when an article is opened or left.
 */
import { computed, inject, signal, type Signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { errorText } from '../../core/transport/failure-text';
import { DialogsService } from '../../core/ui/dialogs.service';
import { BookService } from '../../library/books/book.service';
import type { GraphicBookmark } from '../../library/books/bookmarks';
import type { ContentInfo, ListedHighlight } from '../../library/records/content-records';
import type { MedicalBook } from '../../library/records/medical-book';
import { highlightTexts } from '../texts';
import {
  groupGraphicBookmarksByContent,
  groupHighlightsByArticle,
  normalizeContentId,
  untitledArticle,
  type GraphicBookmarkGroup,
  type HighlightArticleGroup,
} from './by-article';

/**
 * The lists of a reader's highlights and bookmarked figures: first the articles, then what is marked in one of them.
 * Opening an article is up to the page. Make it where injection works.
 */
export class HighlightListController {
  private readonly books = inject(BookService);
  private readonly dialogs = inject(DialogsService);

  readonly highlightItems = signal<ListedHighlight[]>([]);
  readonly highlightArticleGroups = computed(() => groupHighlightsByArticle(this.highlightItems(), this.untitledArticleTitle));
  /**
   * Keeps the id and not the group, as groups are built anew whenever the list changes. The empty
   * string means no selection and matches nothing, because grouping skips items without an id.
   */
  private readonly selectedArticleId = signal('');
  /** The article whose highlights show; it goes with its last one. */
  readonly selectedHighlightArticle = computed(
    () => this.highlightArticleGroups().find(({ contentId }) => contentId === this.selectedArticleId()) ?? null,
  );
  /**
   * Article of the running export, or an empty string when none runs. It is separate from the
   * selection so that the reader can move on meanwhile.
   */
  private readonly exportedArticleId = signal('');
  /** Some export still runs, be it of an article that was left: no other may begin. */
  readonly isExporting = computed(() => !!this.exportedArticleId());
  /** The article that shows is being exported. */
  readonly highlightsPdfGenerating = computed(() => this.isExporting() && this.exportedArticleId() === this.selectedArticleId());
  /**
   * Shows failures of deletions as well as of exports.
   */
  readonly highlightsPdfError = signal('');
  /**
   * Key of the deletion that began last, null once that one has ended. A second deletion takes
   * over the mark from the first.
   */
  readonly deletingHighlightKey = signal<string | null>(null);

  readonly graphicBookmarkItems = signal<GraphicBookmark[]>([]);
  readonly graphicBookmarkContentGroups = computed(() => groupGraphicBookmarksByContent(this.graphicBookmarkItems()));
  private readonly selectedGraphicsOf = signal('');
  readonly selectedGraphicContentGroup = computed(
    () => this.graphicBookmarkContentGroups().find(({ contentId }) => contentId === this.selectedGraphicsOf()) ?? null,
  );

  constructor(
    private readonly book: Signal<MedicalBook | null>,
    private readonly untitledArticleTitle: string = untitledArticle,
  ) {}

  openHighlightArticle({ contentId }: HighlightArticleGroup): void {
    this.selectedArticleId.set(contentId);
    this.highlightsPdfError.set('');
  }

  backToHighlightArticles(): void {
    this.selectedArticleId.set('');
    this.highlightsPdfError.set('');
  }

  /** Before a list is loaded, and after it was closed. */
  resetHighlightsView(): void {
    this.backToHighlightArticles();
    this.highlightItems.set([]);
  }

  openGraphicContentGroup({ contentId }: GraphicBookmarkGroup): void {
    this.selectedGraphicsOf.set(contentId);
  }

  backToGraphicContents(): void {
    this.selectedGraphicsOf.set('');
  }

  /**
   * Joins article and passage, as in '7::same'. An item without an article id borrows that of the
   * selected article. The passage is not trimmed here, so ' same ' has another key than 'same'.
   */
  highlightItemKey({ contentId, highlightedText }: ContentInfo): string {
    return `${contentId || this.selectedArticleId()}::${highlightedText ?? ''}`;
  }

  isDeletingHighlight(highlight: ContentInfo): boolean {
    return this.deletingHighlightKey() === this.highlightItemKey(highlight);
  }

  /** One export at a time, also when the reader has looked at another article meanwhile. */
  async exportHighlightsPdf(): Promise<void> {
    const bookId = this.book()?.id;
    const article = this.selectedHighlightArticle();
    if (!bookId || !article || this.isExporting()) return;
    // Set before anything is awaited, so that a second call right after the first already finds an
    // export running and returns.
    this.exportedArticleId.set(article.contentId);
    this.highlightsPdfError.set('');
    try {
      // The default lets a stream that completes without a value count as success; otherwise
      // firstValueFrom would reject with an EmptyError.
      await firstValueFrom(this.books.downloadHighlightsListPdf({ bookId, ...article }), { defaultValue: undefined });
    } catch (failure) {
      // Shown only while the exported article is still the selected one, so that its failure does
      // not appear under another article.
      if (this.highlightsPdfGenerating()) this.highlightsPdfError.set(errorText(failure, highlightTexts.pdfFailed));
    }
    // Reached after success and failure alike, since the catch does not rethrow. It has to come
    // after the check above, which still needs the id.
    this.exportedArticleId.set('');
  }

  async confirmDeleteHighlight(highlight: ContentInfo): Promise<void> {
    if (!highlight.highlightedText?.trim() || this.isDeletingHighlight(highlight)) return;
    const { deleteHeader: header, deleteQuestion: message, deleteAction: action } = highlightTexts;
    if (await this.dialogs.ask({ header, message, action, danger: true })) await this.deleteHighlight(highlight);
  }

  /**
   * Deletes without asking. The highlight's own ids come first; the current book and the selected
   * article fill the gaps. If book, article or passage is still missing, nothing is sent.
   */
  async deleteHighlight(highlight: ContentInfo): Promise<void> {
    const article = this.selectedHighlightArticle();
    const bookId = String(highlight.bookId || this.book()?.id || '');
    const contentId = String(highlight.contentId || article?.contentId || '');
    const highlightedText = highlight.highlightedText?.trim();
    if (!bookId || !contentId || !highlightedText) return;
    const key = this.highlightItemKey(highlight);
    this.deletingHighlightKey.set(key);
    this.highlightsPdfError.set('');
    const contentTitle = highlight.contentTitle || article?.contentTitle || '';
    const record = { bookId, contentId, contentTitle, highlightedText, colour: highlight.colour };
    // Brings two kinds of failure into one value: an error inside the reply is passed on as it is,
    // while a rejected request becomes a fixed text. A falsy value means success.
    const failure = await firstValueFrom(this.books.removeContentHighlight(record)).then(
      ({ error }) => error,
      () => highlightTexts.deleteFailed,
    );
    // If B was started while A ran, the end of A must leave the mark of B in place.
    this.deletingHighlightKey.update((running) => (running === key ? null : running));
    // The list changes only after a reply without an error, so a failed deletion has nothing to
    // restore.
    if (failure) this.highlightsPdfError.set(String(failure));
    else this.removeHighlightFromLocalList(contentId, highlightedText);
  }

  /** Copies of the passage in the same article go with it, as they do in its text. */
  private removeHighlightFromLocalList(contentId: string, passage: string): void {
    // The passage arrives trimmed: 'same' also takes ' same ' from article 7, while equal words in
    // article 8 stay.
    const isGone = (item: ContentInfo) =>
      normalizeContentId(item.contentId) === normalizeContentId(contentId) && item.highlightedText?.trim() === passage;
    this.highlightItems.update((items) => items.filter((item) => !isGone(item)));
  }
}
