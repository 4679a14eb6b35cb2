/*
 * Turns the server's loosely typed replies into feeds, single updates and counts for the pages.
 * The two feed methods meet in `ask`, which holds their request and its error handling; the other
 * calls have pipelines of their own in the same order. The reply check and the mapping come before
 * `catchError`, so a refusal or an error thrown while mapping also ends as a value instead of
 * breaking the stream.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { catchError, map, of, type Observable } from 'rxjs';
import { ApiClient } from '../../core/transport/api-client';
import { isConnectionGone } from '../../core/transport/failure-text';
import { answered } from '../../core/transport/refused-call';
import { whatsNewTexts as texts } from './texts';
import { sortByMonthDesc } from './update-dates';
import {
  toWhatsNewUpdate,
  toWhatsNewUpdateDetail,
  type ServerUpdate,
  type SpecialtyCountsResult,
  type UpdateResult,
  type WhatsNewFeedResult,
} from './whats-new-records';
import { countsBySpecialtyId, findSpecialty } from './whats-new-tables';

interface FeedReply {
  items?: ServerUpdate[];
  total?: unknown;
  hasMore?: unknown;
}

const whyNot = (failure: unknown) => (isConnectionGone(failure) ? texts.offline : texts.failed);

/**
 * Spread into each feed answer that has no updates; the copy is shallow, so they share one `items`
 * array, which must not be changed in place.
 */
const emptyFeed = { items: [], total: 0, hasMore: false };

function mapFeedResponse({ items, total, hasMore }: FeedReply): WhatsNewFeedResult {
  // Sorts within this page only; nothing here orders one page against the next.
  const updates = sortByMonthDesc((items ?? []).map(toWhatsNewUpdate));
  // A total of '85' becomes 85; one that is missing or no number becomes 0.
  return { items: updates, total: Number(total) || 0, hasMore: !!hasMore, ok: true };
}

/** Practice-changing updates. No call fails: `ok` tells an empty answer from none. */
@Injectable({ providedIn: 'root' })
export class WhatsNewService {
  private readonly api = inject(ApiClient);

  getUpdatesBySpecialty(specialtyId: string, page = 1, limit = 20, category = ''): Observable<WhatsNewFeedResult> {
    const specialty = findSpecialty(specialtyId)?.label;
    // A specialty that the table does not know gets an empty success without a request.
    if (!specialty) return of({ ...emptyFeed, ok: true });
    // An empty category spreads nothing, so the parameter is left out instead of being sent blank.
    return this.ask({ specialty, page, limit, ...(category && { category }) });
  }

  getUpdatesByCategory(category: string, page = 1, limit = 20): Observable<WhatsNewFeedResult> {
    return this.ask({ category, page, limit });
  }

  getUpdateById(id: string): Observable<UpdateResult> {
    const wanted = id.trim();
    if (!wanted) return of({ item: null, ok: true });
    // Encoding keeps the id one path segment: `a/b` goes out as `a%2Fb`.
    return this.api.get<{ item?: ServerUpdate | null }>(`/api/whats-new/detail/${encodeURIComponent(wanted)}`).pipe(
      answered(),
      map(({ item }) => ({ item: item ? toWhatsNewUpdateDetail(item) : null, ok: true })),
      // A safety alert that cannot be loaded is not one that does not exist.
      catchError((failure: unknown) => {
        const isMissing = failure instanceof HttpErrorResponse && failure.status === 404;
        // A 404 gives `ok: true` without a text, a 503 gives `ok: false` with one, though `item`
        // is null in both.
        return of({ item: null, ok: isMissing, error: isMissing ? undefined : whyNot(failure) });
      }),
    );
  }

  getSpecialtyCounts(): Observable<SpecialtyCountsResult> {
    return this.api.get<{ counts?: { specialty?: unknown; count?: unknown }[] }>('/api/whats-new/specialty-counts').pipe(
      answered(),
      map(({ counts }) => ({ counts: countsBySpecialtyId(counts ?? []), ok: true })),
      catchError((failure: unknown) => {
        const error = isConnectionGone(failure) ? texts.countsOffline : texts.countsFailed;
        return of({ counts: new Map<string, number>(), ok: false, error });
      }),
    );
  }

  private ask(params: Record<string, unknown>): Observable<WhatsNewFeedResult> {
    return this.api.get<FeedReply>('/api/whats-new/filter', params).pipe(
      answered(),
      map(mapFeedResponse),
      catchError((failure: unknown) => of({ ...emptyFeed, ok: false, error: whyNot(failure) })),
    );
  }
}
