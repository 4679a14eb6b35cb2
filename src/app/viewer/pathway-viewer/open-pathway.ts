/*
 * Fetches the content of one pathway, has it parsed, and publishes progress through signals that a
 * page can read. Each load first clears what the one before left, then ends in a pathway, an error
 * text or a move to the sign-in page. A newer load or a cancel makes the pending one stale, and
 * its answer is dropped.
 */
import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { loadFailureOf } from '../../article/load-failure';
import { ReaderBook } from '../../article/reader-book';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { AuthService } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { BookService } from '../../library/books/book.service';
import type { ContentPayload } from '../../library/records/content-records';
import type { ReaderQuery } from '../../toolkit/links/reader-routes';
import { readPathway, type Pathway } from './engine/manifest';
import { pathwayTexts } from './texts';

/** The pathway that the page is to show: on its way, here, or not to be had. */
@Injectable()
export class OpenPathway {
  private readonly auth = inject(AuthService);
  private readonly book = inject(ReaderBook);
  private readonly books = inject(BookService);
  private readonly router = inject(Router);
  private readonly loads = latestRequest();
  readonly loading = signal(true);
  readonly error = signal('');
  readonly title = signal('');
  readonly pathway = signal<Pathway | null>(null);

  /** Ends with the pathway, or with null when there is none to show or another one was asked for meanwhile. */
  async loadPathway({ bookId, contentId }: Pick<ReaderQuery, 'bookId' | 'contentId'>, title: string): Promise<Pathway | null> {
    // Begun before the checks below, so that even a request without ids outdates an older one
    // still on its way.
    const isCurrent = this.loads.begin();
    this.loading.set(true);
    this.error.set('');
    this.title.set(title);
    this.pathway.set(null);
    if (!bookId || !contentId) return this.fail(pathwayTexts.noIds);
    if (!this.auth.isAuthenticated) return this.fail(pathwayTexts.signedOut);
    // A rejected request becomes a payload with an error, so it takes the same path as a failure
    // the service reports.
    const payload = await firstValueFrom(this.books.loadContent(bookId, contentId, this.book.options())).catch(
      (): ContentPayload => ({ error: pathwayTexts.loadFailed }),
    );
    if (!isCurrent()) return null;
    // Null leads to signing in, a text is shown, and '' goes on. A payload with neither error nor
    // success counts as failed.
    const failure = payload.error ? loadFailureOf(payload) : payload.success ? '' : pathwayTexts.loadFailed;
    if (failure === null) {
      void openPage(this.router, signInFirst(this.router.url));
      return null;
    }
    if (failure) return this.fail(failure);
    if (payload.title) this.title.set(payload.title);
    const pathway = readPathway(payload.pathwayManifest);
    if (!pathway) return this.fail(pathwayTexts.noData);
    // Set before loading ends, so that loading is never false with neither pathway nor error.
    this.pathway.set(pathway);
    this.loading.set(false);
    return pathway;
  }

  /** An answer that arrives after the page was left changes nothing. */
  cancel(): void {
    this.loads.cancel();
  }

  /**
   * Returns null so that loadPathway can end with it; the pathway was already cleared there.
   */
  fail(text: string): null {
    this.error.set(text);
    this.loading.set(false);
    return null;
  }
}
