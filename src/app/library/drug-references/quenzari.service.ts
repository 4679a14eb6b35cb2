/*
 * Answers questions about drugs from the server or from the package on the device, and brings both
 * kinds of reply into the same shapes. A page calls setContext first; status, search and drug then
 * choose the source by the stored mode and pass on the stored edition. The article lookups and the
 * brand clicks leave that context aside and go to the server. Unreadable replies surface as errors
 * in search and drug, while lookups and clicks swallow their failures.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, defer, from, map, of, type Observable } from 'rxjs';
import { localDataReadErrorMessage } from '../../core/texts';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { errorText } from '../../core/transport/failure-text';
import { RefusedCall } from '../../core/transport/refused-call';
import { shouldUseRemoteApi } from '../reading-mode/drug-book-mode';
import { isOfflineMode } from '../reading-mode/reference-mode';
import type { OfflineMode } from '../records/reader-navigation';
import { quenzariOnDevice } from './quenzari-on-device';
import { readDrug, readHits, readMatches } from './read-drug';
import type {
  QuenzariActiveVersion,
  QuenzariBrandClick,
  QuenzariDrugDetail,
  QuenzariSearchResult,
  QuenzariSourceMatches,
  QuenzariStatus,
} from './quenzari-records';

/** The drug reference that a search or drug page shows. */
export interface QuenzariContext {
  bookId?: string;
  folderName?: string;
  mode?: string;
}

/**
 * Blank texts count as not given, so a utdId of ' ' alone leaves the choice of the source to the
 * mode.
 */
export interface QuenzariDrugOptions {
  /** The article of the clinical reference from which the drug is opened. */
  utdId?: string;
  routeForm?: string;
  forceOnline?: boolean;
}

type Matches = Observable<QuenzariSourceMatches>;

/** The drug reference with its Iranian brands, from the server or from its downloaded package. */
@Injectable({ providedIn: 'root' })
export class QuenzariService {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);

  private bookId = '';
  private folderName = '';
  private mode: OfflineMode = 'online';

  /** Holds until the next page sets its own. Without a known mode the last one stays. */
  setContext({ bookId, folderName, mode }: QuenzariContext): void {
    // Id and folder name are replaced on each call, even by empty ones, while the mode may
    // survive. A page that passes only a mode clears the edition of the page before.
    this.bookId = (bookId ?? '').trim();
    this.folderName = (folderName ?? '').trim();
    if (isOfflineMode(mode)) this.mode = mode;
  }

  active(): Observable<QuenzariActiveVersion> {
    // With defer the context is read on subscription, not when the method is called. An observable
    // that is kept or subscribed to again uses the context of that moment.
    return defer(() => this.api.get<QuenzariActiveVersion>('/app/quenzari/active', this.edition()));
  }

  status(): Observable<QuenzariStatus> {
    return defer(() => {
      if (this.readsFromServer()) return this.api.get<QuenzariStatus>('/app/quenzari/status', this.edition());
      // catchError has to stand before map: its null then becomes a full record with dbExists
      // false, so a failing device looks like one without a database. Errors of the server path
      // still reach the subscriber.
      return from(quenzariOnDevice.status(this.folderName)).pipe(
        catchError(() => of(null)),
        map((found) => ({
          enabled: true,
          dbPath: found?.dbPath ?? '',
          dbExists: !!found?.dbExists,
          selfContained: !!found?.selfContained,
          counts: found?.counts ?? null,
        })),
      );
    });
  }

  /** An answer with `error` could not search; one without found all there is. */
  search(query: string, limit = 25): Observable<QuenzariSearchResult> {
    // The two sources report failure differently. The server path ends in an error of the
    // observable; the device path emits a result with an empty list and an error text, even when
    // the call rejects.
    return defer(() => {
      if (this.readsFromServer()) {
        return this.api.get('/app/quenzari/search', { q: query, limit, ...this.edition() }).pipe(
          map((reply) => {
            const results = readHits(reply);
            // Without this, a refusal or an unreadable reply would look like a search that found
            // nothing.
            if (!results) throw new RefusedCall(reply);
            return { query, results };
          }),
        );
      }
      return from(quenzariOnDevice.search(query, this.folderName, limit)).pipe(
        map((found) => {
          // The device may resolve with an empty list and an error together, or with null. Both
          // must come out with an error text, the general one if the device gave none.
          const results = readHits(found);
          return results ? { query, results } : { query, results: [], error: found?.error || localDataReadErrorMessage };
        }),
        catchError((failure) => of({ query, results: [], error: errorText(failure, localDataReadErrorMessage) })),
      );
    });
  }

  // Which drugs belong to articles of other references. These never fail, and ask the server's active edition.
  readonly byUtd = (ids: readonly unknown[]): Matches => this.matchesOf('by-utd', ids);
  /**
   * As arrow properties these keep their "this" when they are handed on as plain functions.
   */
  readonly bySanford = (ids: readonly unknown[]): Matches => this.matchesOf('by-sanford', ids);
  readonly byBriggs = (ids: readonly unknown[]): Matches => this.matchesOf('by-briggs', ids);
  readonly byHid = (ids: readonly unknown[]): Matches => this.matchesOf('by-hid', ids);
  readonly byHarrison = (ids: readonly unknown[]): Matches => this.matchesOf('by-harrison', ids);
  readonly byMmx = (ids: readonly unknown[]): Matches => this.matchesOf('by-mmx', ids);

  /** Any of the options makes it a question to the server's active edition. */
  drug(drugId: number | string, options: QuenzariDrugOptions = {}): Observable<QuenzariDrugDetail> {
    return defer(() => {
      const utdId = (options.utdId ?? '').trim();
      const routeForm = (options.routeForm ?? '').trim();
      // Tested after trimming: utdId ' 9 ' with routeForm ' ' forces the server even in offline
      // mode and sends only utdId=9.
      const isForced = !!(options.forceOnline || utdId || routeForm);
      if (!isForced && !this.readsFromServer()) return this.drugOnDevice(drugId);
      // Spreading false or an empty string adds no keys, so parameters without a value stay out of
      // the address.
      const params = { ...(!isForced && this.edition()), ...(utdId && { utdId }), ...(routeForm && { routeForm }) };
      // The id may be a text. Encoding keeps it one path segment: 4/2 becomes 4%2F2.
      return this.api.get(`/app/quenzari/drug/${encodeURIComponent(drugId)}`, params).pipe(
        map((reply) => {
          const found = readDrug(reply);
          if (!found) throw new RefusedCall(reply);
          return found;
        }),
      );
    });
  }

  /** Tells the server which brands readers look at; nothing depends on it. */
  logBrandClick(click: QuenzariBrandClick): Observable<{ ok?: boolean }> {
    // Inside defer, an exception thrown while the body is built also becomes an error of the
    // observable, which catchError turns into ok: false.
    return defer(() => {
      const drugId = String(click.drugId ?? '').trim();
      // Only 1 to 12 digits are sent. For '12a', an empty id or 13 digits the answer is ok: false
      // without a request.
      if (!/^\d{1,12}$/.test(drugId)) return of({ ok: false });
      const user = this.auth.session?.user;
      const body = this.auth.buildApiPayload({
        drugId,
        drugName: click.drugName ?? '',
        source: click.source ?? 'other',
        utdContentId: click.utdContentId ?? '',
        bookId: click.bookId ?? '',
        firstName: user?.firstName ?? '',
        lastName: user?.lastName ?? '',
        expertiseId: user?.expertiseId ?? '',
        expertiseName: user?.expertiseName ?? '',
      });
      return this.api.postPlain<{ ok?: boolean }>('/app/quenzari/brand-click', body);
    }).pipe(catchError(() => of({ ok: false })));
  }

  private readsFromServer(): boolean {
    return shouldUseRemoteApi(this.mode);
  }

  private edition(): Record<string, string> {
    return { ...(this.folderName && { folderName: this.folderName }), ...(this.bookId && { bookId: this.bookId }) };
  }

  private matchesOf(source: string, articleIds: readonly unknown[]): Matches {
    // [123, ' 456 ', '', null] is asked for as 123,456; duplicates are kept. If no id is left, the
    // answer is empty and no request goes out.
    const ids = articleIds.map((id) => String(id ?? '').trim()).filter(Boolean);
    if (!ids.length) return of({});
    return this.api.get<{ matches?: unknown }>(`/app/quenzari/${source}`, { ids: ids.join(',') }).pipe(
      map((reply) => readMatches(reply?.matches)),
      catchError(() => of({})),
    );
  }

  private drugOnDevice(drugId: number | string): Observable<QuenzariDrugDetail> {
    return from(quenzariOnDevice.drug(drugId, this.folderName)).pipe(
      map((answer) => {
        const found = readDrug(answer);
        // The device can resolve with an error instead of rejecting. Throwing here lets callers
        // handle both in one place.
        if (!found) throw new Error(answer?.error || localDataReadErrorMessage);
        return found;
      }),
    );
  }
}
