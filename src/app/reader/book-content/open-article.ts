import { computed, inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { whenIdle } from '../../core/ui/when-idle';
import { latestRequest } from '../../core/state/latest-request';
import { BookService } from '../../library/books/book.service';
import { isOxfordBook, isReferenceBook } from '../../library/records/book-kinds';
import type { ContentPayload } from '../../library/records/content-records';
import { isPublisherBookType } from '../../core/records/publishers';
import { readerTexts } from '../../article/texts';
import { openPage, signInFirst } from '../../article/ways/open-page';
import type { ShownArticle } from '../../article/shown-article';
import { loadFailureOf } from '../../article/load-failure';
import { prepareArticle, type PreparedArticle } from './prepare-article';
import { ReaderBook } from '../../article/reader-book';
import { titleOfHtml } from '../../toolkit/html/element-text';
import type { ReaderQuery } from '../../toolkit/links/reader-routes';

/** An article as it was loaded, ready to be shown. */
export interface LoadedArticle extends PreparedArticle, ShownArticle {
  isBookmarked: boolean;
  /** Empty when the article has no PDF of its own. */
  pdfId: string;
  imageIds: string[];
}

/** Ends when the page shows what was changed. It is brought up to date by a timer as well; a message would come before that. */
const upToDate = () => new Promise((done) => setTimeout(done));

/** The article that the page is to show: on its way, here, or not to be had. */
@Injectable()
export class OpenArticle {
  private readonly router = inject(Router);
  private readonly books = inject(BookService);
  private readonly book = inject(ReaderBook);
  private readonly loads = latestRequest();
  private readonly outlineChecks = latestRequest();
  readonly loading = signal(true);
  readonly error = signal('');
  readonly article = signal<LoadedArticle | null>(null);
  private readonly outlineExists = signal(false);
  private asked: ShownArticle | null = null;

  readonly isOxford = computed(() => isOxfordBook({ type: this.book.bookType() }));
  readonly hasArticleOutline = this.outlineExists.asReadonly();

  /** Ends with the article, or with null when there is none to show or another one was asked for meanwhile. */
  async loadContent(query: ReaderQuery): Promise<LoadedArticle | null> {
    const isCurrent = this.loads.begin();
    this.outlineChecks.cancel();
    this.loading.set(true);
    this.error.set('');
    this.article.set(null);
    this.outlineExists.set(false);
    const { bookId, bookTitle, contentId, title } = query;
    this.asked = bookId && contentId ? { bookId, bookTitle, contentId, title } : null;
    if (!this.asked) return this.fail(readerTexts.noIds);
    let isWaitShown = false;
    void upToDate().then(() => (isWaitShown = true));
    const payload = await this.request(bookId, contentId);
    if (!isCurrent()) return null;
    const failure = loadFailureOf(payload);
    if (failure === null) {
      void openPage(this.router, signInFirst(this.router.url));
      return null;
    }
    if (failure) return this.fail(failure);
    // Preparing a long chapter takes a moment: what the reply changed on the page shows before. An article that was
    // here before its page needs no such step.
    if (isWaitShown) await upToDate();
    if (!isCurrent()) return null;
    const article = this.prepare(payload, query);
    if (!article) return this.fail(readerTexts.unreadable);
    this.book.bookType.set(article.bookType);
    this.article.set(article);
    this.loading.set(false);
    void this.refreshArticleOutlineAvailability(query, article);
    return article;
  }

  /** The article that the reader's notes belong to; they can be read also when it did not come itself. */
  get notedArticle(): ShownArticle | null {
    return this.loading() ? null : (this.article() ?? this.asked);
  }

  /** An answer that arrives after the page was left changes nothing. */
  cancel(): void {
    this.loads.cancel();
  }

  private async request(bookId: string, contentId: string): Promise<ContentPayload> {
    try {
      return await firstValueFrom(this.books.loadContent(bookId, contentId, this.book.options()));
    } catch {
      return { error: readerTexts.loadFailed };
    }
  }

  /** Null for an article that cannot be read: the page must not wait for it for ever. */
  private prepare(payload: ContentPayload, query: ReaderQuery): LoadedArticle | null {
    const { bookId, bookTitle, contentId } = query;
    const title = titleOfHtml(payload.title) || query.title;
    let prepared;
    try {
      prepared = prepareArticle(payload, contentId, this.book.bookType(), title);
    } catch {
      return null;
    }
    return {
      ...prepared,
      bookId,
      bookTitle,
      contentId,
      title,
      isBookmarked: !!payload.isBookmarked,
      pdfId: typeof payload.pdfId === 'string' ? payload.pdfId.trim() : '',
      imageIds: (payload.imageIds ?? []).filter((id) => typeof id === 'string' && id.trim()),
    };
  }

  private fail(text: string): null {
    this.error.set(text);
    this.loading.set(false);
    return null;
  }

  private async refreshArticleOutlineAvailability(query: ReaderQuery, article: LoadedArticle): Promise<void> {
    const isCurrent = this.outlineChecks.begin();
    if (!this.supportsArticleOutline() || !query.outlineContentId) return;
    if (article.bookType === 'springer') this.outlineExists.set(!!article.companionHtml);
    else if (article.embeddedOutlineHtml) this.outlineExists.set(true);
    else {
      await whenIdle();
      if (!isCurrent()) return;
      const exists = await firstValueFrom(
        this.books.hasContentOutline(query.bookId, query.outlineContentId, this.book.options()),
      ).catch(() => false);
      if (isCurrent()) this.outlineExists.set(exists);
    }
  }

  private supportsArticleOutline(): boolean {
    const type = this.book.bookType();
    return isReferenceBook({ type }) || isPublisherBookType(type);
  }
}
