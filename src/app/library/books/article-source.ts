/*
 * Answers reads of contents, outlines and articles. Each asks `ReadSources` where the book is
 * read: a package source is final, any other goes to the server, and the package steps in after a
 * failed call only where the source has `mayFallBack`. The work sits in `defer`, so each
 * subscription looks afresh at mode, session and connection. The one piece of shared state is a
 * single outline, left by `hasContentOutline` and taken by the next `loadContentOutline`.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, defer, firstValueFrom, from, map, of, switchMap, timeout, type Observable } from 'rxjs';
import { localDataReadErrorMessage, noInternetMessage } from '../../core/texts';
import { libraryRequestTimeoutMs } from '../../core/platform/startup-timeout';
import { AuthService } from '../../core/session/auth.service';
import { normalizeTocReply } from '../records/toc-reply';
import type { TocLevel } from '../../core/records/toc';
import { ApiClient } from '../../core/transport/api-client';
import { resolveApiErrorMessage } from '../../core/transport/api-error-message';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { EarlyCall } from '../../core/transport/early-call';
import { connectionOr } from '../../core/transport/failure-text';
import { isRefusal } from '../../core/transport/server-reply';
import { withTimeLimit } from '../../core/transport/time-limit';
import { OfflineBookReaderService } from '../offline/offline-book-reader.service';
import { readPathwayManifest } from '../offline/package-article';
import type { BookRequestOptions } from '../records/book-request';
import type { ContentOutline, ContentPayload } from '../records/content-records';
import { articleBody, articleCall } from './article-call';
import { failureBody, mapOnlineContentApiError, normalizeContentAuthError } from './article-failures';
import { ReadSources, type ReadSource } from './read-source';
import { notSignedIn } from './texts';

/**
 * The most entries asked for in one request; a longer level is joined from several pages in
 * `loadOnlineTocPages`.
 */
const tocPageLimit = 10_000;
/** Who reads a chapter longer than this before opening its outline gets a fresh one. */
const handOnMs = 600_000;
const tocFailed = 'Could not load table of contents.';
const contentFailed = 'Could not load content.';
const outlineFailed = 'Could not load content outline.';
type Failed = { error?: unknown; customError?: unknown };
/**
 * Goes by truthiness, so an `error` that is present but empty does not count as a failure.
 */
const hasFailed = ({ error, customError }: Failed) => !!(error || customError);

/** Contents, outlines and articles, from the server or the book's package. A failure is an answer with `error`. */
@Injectable({ providedIn: 'root' })
export class ArticleSource {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly early = inject(EarlyCall);
  private readonly connectivity = inject(ConnectivityService);
  private readonly reader = inject(OfflineBookReaderService);
  private readonly sources = inject(ReadSources);
  /**
   * Holds one outline at most. `question` says what was asked and for whom, and `until` is the
   * time in milliseconds after which it is stale.
   */
  private outlineForNextPage: { question: string; outline: ContentOutline; until: number } | null = null;

  loadToc(bookId: string, parentTocId = 0, options: BookRequestOptions = {}): Observable<TocLevel> {
    return defer(() => {
      const source = this.sources.of(bookId, options);
      // The `!` holds because this runs only when the source is the package itself or
      // `isPackageReady` has accepted the book.
      const fromPackage = () => this.reader.loadToc(source.book!, parentTocId).pipe(map(localFailure));
      if (source.fromPackage) return fromPackage();
      const otherwise = (level: TocLevel) =>
        source.mayFallBack && this.reader.isPackageReady(source.book) ? fromPackage() : of(level);
      if (!this.connectivity.isApiAvailable) {
        // A source that may fall back tries the package first and otherwise reports a plain
        // failure; only a strictly online read blames the connection.
        return source.mayFallBack ? otherwise({ list: [], error: tocFailed }) : of({ list: [], error: noInternetMessage });
      }
      // Failures come in two shapes: a rejected promise, which `catchError` turns into a level
      // with `error`, and a reply that already has one. The `switchMap` must stay last so that
      // both can reach the package.
      return from(this.loadOnlineTocPages(bookId, parentTocId, source, options.tocLang)).pipe(
        catchError((failure) => {
          const unexplained = source.mayFallBack ? tocFailed : connectionOr(failure, tocFailed);
          return of<TocLevel>({ list: [], error: resolveApiErrorMessage(failureBody(failure), unexplained) });
        }),
        switchMap((level) => (hasFailed(level) ? otherwise(level) : of(level))),
      );
    });
  }

  loadContentOutline(bookId: string, contentId: string, options: BookRequestOptions = {}): Observable<ContentOutline> {
    return defer(() => {
      const waiting = this.outlineForNextPage;
      // Emptied before the check, so a read of any other outline also discards what was kept, and
      // nothing is handed out twice.
      this.outlineForNextPage = null;
      const isAskedFor =
        waiting && waiting.until > Date.now() && waiting.question === this.outlineQuestion(bookId, contentId, options);
      return isAskedFor ? of(waiting.outline) : this.askForOutline(bookId, contentId, options);
    });
  }

  private askForOutline(bookId: string, contentId: string, options: BookRequestOptions): Observable<ContentOutline> {
    return defer(() => {
      const source = this.sources.of(bookId, options);
      const fromPackage = () => this.reader.loadContentOutline(source.book!, contentId).pipe(map(localFailure));
      if (source.fromPackage) return fromPackage();
      // Guests may ask for outlines, under `guest`. A user name is encoded because it becomes a
      // segment of the path.
      const user = this.auth.isAuthenticated ? encodeURIComponent(this.auth.username) : 'guest';
      const body = articleBody(this.auth, { bookId, contentId, ...source });
      const ask = () => this.ask<ContentOutline>({ path: `/pwa/book/loadContentOutline/${user}`, body });
      const standIn = () => (this.reader.shouldUseOfflineData(source.book, 'offline') ? fromPackage() : null);
      return this.fromServer(source, ask, standIn, outlineFailed);
    });
  }

  /** Whether there is one. Only the whole outline tells, so it is handed on to the page that opens next. */
  hasContentOutline(bookId: string, contentId: string, options: BookRequestOptions = {}): Observable<boolean> {
    return defer(() => {
      // Taken before the request, so if the user or the mode changes while it runs, the outline is
      // stored under the old question and will not match later.
      const question = this.outlineQuestion(bookId, contentId, options);
      return this.askForOutline(bookId, contentId, options).pipe(
        map((outline) => {
          // An outline of nothing but white space counts as none. Then the slot is cleared, and
          // the page that opens next asks for itself.
          const hasOutline = !outline.error && !!outline.outlineHtml?.trim();
          this.outlineForNextPage = hasOutline ? { question, outline, until: Date.now() + handOnMs } : null;
          return hasOutline;
        }),
        catchError(() => of(false)),
      );
    });
  }

  private outlineQuestion(bookId: string, contentId: string, options: BookRequestOptions): string {
    const { book, fromPackage, archiveFolderName } = this.sources.of(bookId, options);
    // Whatever could change the outline belongs in this key. JSON keeps the parts apart and writes
    // missing ones as null, as in `["b1","c1",null,false,null,"sara"]`; `String` makes content 12
    // and "12" the same question.
    return JSON.stringify([bookId, String(contentId), book?.version, fromPackage, archiveFolderName, this.auth.username]);
  }

  loadContent(bookId: string, contentId: string, options: BookRequestOptions = {}): Observable<ContentPayload> {
    return defer(() => {
      const source = this.sources.of(bookId, options);
      const fromPackage = () => this.reader.loadContent(source.book!, contentId).pipe(map(localFailure));
      if (source.fromPackage) return fromPackage();
      // A guest gets an answer with `error` and no request is sent. A package source has returned
      // above, so it needs no session.
      const ask = () =>
        this.auth.isAuthenticated
          ? this.ask<ContentPayload>(articleCall(this.auth, { bookId, contentId, ...source })).pipe(map(withPathwayManifest))
          : of<ContentPayload>({ error: notSignedIn });
      const standIn = () => (this.reader.isPackageReady(source.book) ? fromPackage() : null);
      return this.fromServer(source, ask, standIn, contentFailed);
    });
  }

  private ask<Reply>({ path, body }: { path: string; body: object }): Observable<Reply> {
    // A long chapter may take its time on a slow line, as long as it moves.
    return this.early.take<Reply>(path, body) ?? this.api.postPlain<Reply>(path, body, { reportProgress: true });
  }

  /** A refusal of the server is an answer; only a failed call lets the package stand in. */
  private fromServer<Reply extends { error?: string }>(
    source: ReadSource,
    ask: () => Observable<Reply>,
    standIn: () => Observable<Reply> | null,
    fallback: string,
  ): Observable<Reply> {
    // Turns a failed call into an answer. `standIn` is asked only now, so the package is judged at
    // the moment of failure; null means there is none, and the server's reason or `fallback` is
    // shown.
    const failed = (failure: unknown): Observable<Reply> => {
      if (!source.mayFallBack) {
        return of({ error: mapOnlineContentApiError(failure, connectionOr(failure, fallback)) } as Reply);
      }
      return standIn() ?? of({ error: resolveApiErrorMessage(failureBody(failure), fallback) } as Reply);
    };
    // Without a connection no request goes out, but the same path is taken as after a failed one,
    // so the package can still stand in.
    if (!this.connectivity.isApiAvailable) return failed(new Error(noInternetMessage));
    // `catchError` comes after `map`, so an exception while a reply is being read is also treated
    // as a failed call.
    return ask().pipe(
      map((reply) => normalizeContentAuthError(reply, fallback)),
      catchError(failed),
    );
  }

  /** A long level comes page by page; one page that fails fails the level. */
  private async loadOnlineTocPages(
    bookId: string,
    parentTocId: number,
    { archiveFolderName }: ReadSource,
    tocLang?: string,
  ): Promise<TocLevel> {
    let whole: TocLevel | undefined;
    // Has no end condition of its own: it leaves by a return or a rejection, and goes on only when
    // the offset has grown.
    for (let tocOffset = 0; ;) {
      const body = this.auth.buildApiPayload({
        bookId,
        parentTocId,
        tocOffset,
        tocLimit: tocPageLimit,
        ...(archiveFolderName && { archiveFolderName }),
        ...(tocLang === 'fa' && { tocLang }),
      });
      const page = this.api.postPlain<TocLevel>('/pwa/book/loadToc', body, withTimeLimit(libraryRequestTimeoutMs));
      // The limit applies to each page, not to the whole level. A page that exceeds it rejects,
      // which `loadToc` catches.
      const reply = await firstValueFrom(page.pipe(timeout(libraryRequestTimeoutMs)));
      // Pages read so far are dropped, so nobody takes part of a level for all of it.
      if (hasFailed(reply)) return { ...reply, list: [] };
      if (isRefusal(reply, 'list')) return { ...reply, list: [], error: resolveApiErrorMessage(reply, tocFailed) };
      const level = normalizeTocReply(reply);
      // Pages of 10000 and 2500 entries become one list of 12500. The first `parentName` that
      // isn't empty is kept, the other fields come from the latest page.
      whole = { ...level, list: [...(whole?.list ?? []), ...level.list], parentName: whole?.parentName || level.parentName };
      // Without `nextOffset` the entries received so far give the next start: 10000 after a full
      // first page.
      const next = level.nextOffset ?? whole.list.length;
      // A server that says "more" without going on would be asked for ever.
      if (level.hasMore !== true || !level.list.length || next <= tocOffset) return whole;
      tocOffset = next;
    }
  }
}

/** The server leaves a pathway's data in its article, where no reader could find them once the HTML is clean. */
function withPathwayManifest(reply: ContentPayload): ContentPayload {
  // A manifest that came as a field wins over one in the HTML. If neither exists, the reply is
  // passed on untouched.
  const manifest = reply?.pathwayManifest ?? readPathwayManifest(String(reply?.contentHtml ?? ''));
  return manifest === undefined ? reply : { ...reply, pathwayManifest: manifest };
}

/** The device's own words say nothing to a reader. */
function localFailure<Reply extends Failed>(reply: Reply): Reply {
  // `customError` is cleared as well, or the device's wording could still reach the page through
  // it.
  return hasFailed(reply) ? { ...reply, error: localDataReadErrorMessage, customError: undefined } : reply;
}
