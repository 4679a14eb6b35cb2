/*
 * Fetches the calculators of a book, page by page or whole and grouped by specialty, and finds the
 * folder of a book's contents that holds them. A load starts with the page in CacheService and
 * then asks the server through KeptAnswers; both use the key from keyOf, so they meet at the same
 * entry. Folder ids stay in a map in memory, for as long as the service lives.
 */
import { inject, Injectable } from '@angular/core';
import { concat, defer, map, of, tap, type Observable } from 'rxjs';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { CacheService } from '../../core/storage/cache.service';
import { ApiClient } from '../../core/transport/api-client';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { answered, RefusedCall } from '../../core/transport/refused-call';
import type { ServerReply } from '../../core/transport/server-reply';
import type { BookRequestOptions } from '../records/book-request';
import { ArticleSource } from './article-source';
import { KeptAnswers } from './kept-answers';

export interface CalculatorItem {
  /** Id of the article that is the calculator. */
  contentId: string;
  title: string;
  fullTitle: string;
  specialty: string;
}

export interface CalculatorGroup {
  specialty: string;
  items: CalculatorItem[];
}

export interface CalculatorsCatalogPage {
  bookId: string;
  bookTitle: string;
  items: CalculatorItem[];
  groups: CalculatorGroup[];
  page: number;
  pageSize: number;
  total: number;
  hasMore: boolean;
}

/**
 * Any field may be absent from the server's reply; ask fills the gaps.
 */
type CalculatorsReply = ServerReply & Partial<CalculatorsCatalogPage>;

const calculatorsPageSize = 25;
/** Grouped, the catalogue comes whole. */
const calculatorsGroupedPageSize = 10_000;

/**
 * Case and outer blanks make no difference: " Heart " on page 0 of book "B" gives
 * calculators:b:heart:0. Grouped, the page number drops out, so all pages share one entry.
 */
const keyOf = (query: string, page: number, bookId: string, grouped: boolean) =>
  `calculators:${bookId.toLowerCase()}:${query.trim().toLowerCase()}:${grouped ? 'grouped' : page}`;

/** The calculators of the clinical reference or of another book. */
@Injectable({ providedIn: 'root' })
export class Calculators {
  private readonly api = inject(ApiClient);
  private readonly articles = inject(ArticleSource);
  private readonly cache = inject(CacheService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly kept = inject(KeptAnswers);
  /**
   * Keyed by book id and archive folder, such as "b:old"; without an archive folder the key ends
   * in the colon.
   */
  private readonly tocRoots = new Map<string, number>();

  /** Gives the kept page at once, where there is one, and then the server's. Fails only when the server did and nothing is kept. */
  load(text = '', page = 0, bookId = '', grouped = true): Observable<CalculatorsCatalogPage> {
    // Deferred, so that each subscription looks at the cache and the connection anew.
    return defer(() => {
      const query = text.trim();
      const none = {
        bookId,
        bookTitle: '',
        items: [],
        groups: [],
        page,
        pageSize: calculatorsPageSize,
        total: 0,
        hasMore: false,
      };
      const stored = this.getKept(query, page, bookId, grouped);
      if (!this.connectivity.isOnline) return of(stored ?? none);
      const fresh = this.kept.ask(keyOf(query, page, bookId, grouped), this.ask(query, page, bookId, grouped));
      // The kept page completes at once and the request follows, so a subscriber may get two
      // pages.
      return stored ? concat(of(stored), fresh) : fresh;
    });
  }

  getKept(query = '', page = 0, bookId = '', grouped = true): CalculatorsCatalogPage | null {
    return this.cache.get(keyOf(query, page, bookId, grouped));
  }

  /** So that the calculators' page opens with its list. */
  prefetch(bookId = uptodateBookId): void {
    if (!this.connectivity.isOnline || this.getKept('', 0, bookId)) return;
    // Nobody waits for this result. Without the empty handler a failure would surface as an
    // unhandled error.
    this.load('', 0, bookId).subscribe({ error: () => {} });
  }

  /** The folder of a book's contents that holds its calculators. Each edition has its own. */
  findTocRoot(bookId: string, options: BookRequestOptions = {}): Observable<number | null> {
    return defer(() => {
      const edition = `${bookId}:${options.archiveFolderName?.trim() ?? ''}`;
      const known = this.tocRoots.get(edition);
      if (known !== undefined) return of(known);
      // A null is not remembered, so a folder that was not found is looked up again next time.
      return this.articles.loadToc(bookId, 0, options).pipe(
        map(({ list }) => list?.find(({ title }) => String(title).trim().toLowerCase() === 'calculators')?.id ?? null),
        tap((id) => id !== null && this.tocRoots.set(edition, id)),
      );
    });
  }

  private ask(query: string, page: number, bookId: string, grouped: boolean): Observable<CalculatorsCatalogPage> {
    // An empty bookId spreads to nothing, which leaves the parameter out of the request.
    const params = {
      query,
      page,
      pageSize: grouped ? calculatorsGroupedPageSize : calculatorsPageSize,
      grouped: grouped ? '1' : '0',
      ...(bookId && { bookId }),
    };
    return this.api.get<CalculatorsReply>('/app/book/listCalculators', params).pipe(
      answered(),
      map((reply) => {
        // One of the two lists is enough: which one comes depends on the grouping.
        if (!reply.items && !reply.groups) throw new RefusedCall(reply);
        const { items = [], groups = [] } = reply;
        const shown = { page: reply.page ?? page, pageSize: reply.pageSize ?? calculatorsPageSize };
        const total = reply.total ?? items.length;
        // Pages count from 0: with 25 a page and a total of 60, page 1 gives 50 and there is more,
        // page 2 gives 75 and there is not.
        const hasMore = reply.hasMore ?? (shown.page + 1) * shown.pageSize < total;
        // An empty book id from the server also gives way to the one asked for, hence || here.
        return { bookId: reply.bookId || bookId, bookTitle: reply.bookTitle ?? '', items, groups, ...shown, total, hasMore };
      }),
    );
  }
}
