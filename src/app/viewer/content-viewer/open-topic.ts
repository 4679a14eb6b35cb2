import { computed, inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { latestRequest } from '../../core/state/latest-request';
import { BookService } from '../../library/books/book.service';
import type { ContentPayload } from '../../library/records/content-records';
import { titleOfHtml } from '../../toolkit/html/element-text';
import { leadPersianFromRight } from '../../toolkit/html/english-islands';
import { prepareContentHtml } from '../../toolkit/html/prepare';
import type { EditionNote } from '../../article/edition-note';
import { loadFailureOf } from '../../article/load-failure';
import { ReaderBook } from '../../article/reader-book';
import type { ShownArticle } from '../../article/shown-article';
import { readerTexts } from '../../article/texts';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { isCalculatorContent } from '../calculator/is-calculator';
import { LoadDiagnostics } from '../load-diagnostics';
import { viewerTexts } from '../texts';
import type { TopicQuery } from '../topic-query';

/** A topic as it was loaded, ready to be shown. */
export interface LoadedTopic extends ShownArticle {
  /** Of a calculator, as it came: its scripts have to run. */
  html: string;
  isCalculator: boolean;
  isBookmarked: boolean;
  version?: number;
  /** Where it is not the server's current one. */
  edition: EditionNote | null;
}

/** The topic that the page is to show: on its way, here, or not to be had. */
@Injectable()
export class OpenTopic {
  private readonly book = inject(ReaderBook);
  private readonly books = inject(BookService);
  private readonly diagnostics = inject(LoadDiagnostics);
  private readonly router = inject(Router);
  private readonly loads = latestRequest();
  readonly loading = signal(true);
  readonly error = signal('');
  readonly topic = signal<LoadedTopic | null>(null);
  /** The topic where it can be read; a calculator computes instead. */
  readonly text = computed(() => {
    const topic = this.topic();
    return topic && !topic.isCalculator ? topic : null;
  });
  readonly hasArticleOutline = signal(false);
  private readonly asked = signal<ShownArticle | null>(null);
  /** What can be bookmarked and noted: the topic also where its text did not come, or was not asked for. */
  readonly named = computed(() => (this.loading() ? null : (this.topic() ?? this.asked())));
  /** The same without a text, which would have brought its bookmark along. */
  readonly withoutText = computed(() => (this.topic() ? null : this.named()));

  /** Ends with the topic, or with null when there is none to show or another one was asked for meanwhile. */
  async loadContent(query: TopicQuery): Promise<LoadedTopic | null> {
    const isCurrent = this.loads.begin();
    this.showNone(query);
    this.loading.set(true);
    if (!query.contentId) return this.fail(readerTexts.noIds);
    const [payload, calculatorsRootId] = await Promise.all([this.request(query), this.findCalculatorsRoot(query)]);
    if (!isCurrent()) return null;
    if (!payload) return this.fail(readerTexts.loadFailed);
    const failure = loadFailureOf(payload);
    if (failure === null) {
      void openPage(this.router, signInFirst(this.router.url));
      return null;
    }
    if (failure) {
      if (payload.error) this.diagnostics.tell(viewerTexts.contentFailed, 'viewer-load-content', query.contentId, failure);
      return this.fail(failure);
    }
    const edition = this.book.editionNote(payload.version);
    let topic;
    try {
      topic = { ...prepareTopic(payload, query, calculatorsRootId), edition };
    } catch {
      return this.fail(readerTexts.unreadable);
    }
    this.topic.set(topic);
    this.loading.set(false);
    void this.refreshArticleOutlineAvailability(query, isCurrent);
    return topic;
  }

  /** The page shows no text of the topic. */
  showNone({ bookId, bookTitle, contentId, title }: TopicQuery): void {
    this.loading.set(false);
    this.error.set('');
    this.topic.set(null);
    this.asked.set(contentId ? { bookId, bookTitle, contentId, title } : null);
    this.hasArticleOutline.set(false);
  }

  /** An answer that arrives after the page was left changes nothing. */
  cancel(): void {
    this.loads.cancel();
  }

  private async request({ bookId, contentId }: TopicQuery): Promise<ContentPayload | null> {
    return firstValueFrom(this.books.loadContent(bookId, contentId, this.book.options())).catch(() => null);
  }

  private async findCalculatorsRoot({ bookId, fromToc, archiveFolderName }: TopicQuery): Promise<number | null> {
    const options = this.book.options();
    if (!fromToc || archiveFolderName || !this.books.isUptodate2Book(bookId, options.book)) return null;
    return firstValueFrom(this.books.resolveCalculatorsTocRootId(bookId, options)).catch(() => null);
  }

  private async refreshArticleOutlineAvailability({ bookId, contentId }: TopicQuery, isCurrent: () => boolean): Promise<void> {
    const options = this.book.options();
    if (!this.books.isUptodate2Book(bookId, options.book)) return;
    const exists = await firstValueFrom(this.books.hasContentOutline(bookId, contentId, options)).catch(() => false);
    if (isCurrent()) this.hasArticleOutline.set(exists);
  }

  private fail(text: string): null {
    this.error.set(text);
    this.loading.set(false);
    return null;
  }
}

function prepareTopic(
  payload: ContentPayload,
  query: TopicQuery,
  calculatorsRootId: number | null,
): Omit<LoadedTopic, 'edition'> {
  const { bookId, bookTitle, contentId, fromToc, tocPath } = query;
  const source = payload.contentHtml ?? '';
  const title = titleOfHtml(payload.title) || query.title;
  const isCalculator = isCalculatorContent(source, { title, fromToc, tocPath, calculatorsRootId });
  return {
    bookId,
    bookTitle,
    contentId,
    title,
    isCalculator,
    html: isCalculator ? source : prepareContentHtml(source, ({ body }) => leadPersianFromRight(body)),
    isBookmarked: !!payload.isBookmarked,
    version: payload.version,
  };
}
