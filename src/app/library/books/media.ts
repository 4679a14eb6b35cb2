/*
 * Gets pictures, films and PDFs of books, with ReadSources deciding whether the package on the
 * device or the server is asked first. The work of the public methods sits inside defer, so ids,
 * session and connection are looked at on subscription, and a second subscription asks anew.
 * Pictures stop at what the package gives, while films and PDFs go on to the server when the
 * package has none. A failed server call becomes an empty answer for pictures and films; for PDFs
 * it reaches the caller, unless the server itself refused.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, of, switchMap, throwError, type Observable } from 'rxjs';
import { sanitizeVideoFileName } from '../../core/platform/download-server';
import { noInternetMessage } from '../../core/texts';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { answered, RefusedCall } from '../../core/transport/refused-call';
import type { ServerReply } from '../../core/transport/server-reply';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { withTimeLimit } from '../../core/transport/time-limit';
import { imageRecordToDataUrl } from '../../toolkit/media/image-data';
import { OfflineBookReaderService } from '../offline/offline-book-reader.service';
import type { BookRequestOptions } from '../records/book-request';
import type { BookImageRecord, BookPdfRecord } from '../records/content-records';
import { editionFields } from './article-call';
import { ReadSources } from './read-source';
import { notSignedIn } from './texts';

/**
 * Ids beyond this number are dropped from a request without a word; no second request fetches
 * them.
 */
const mostImages = 500;
/** The server may have to read many files first; after that, the reply only has to move. */
const patiently = { ...withTimeLimit(45_000), reportProgress: true };
/**
 * The plus sign makes an empty id fail as well. 'fig-1.2' passes, 'a/b' and 'a b' do not.
 */
const plainId = /^[\w.-]+$/;

/** Pictures, films and PDFs of books; all but the PDFs answer with nothing when they cannot be had. */
@Injectable({ providedIn: 'root' })
export class BookMedia {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly reader = inject(OfflineBookReaderService);
  private readonly sources = inject(ReadSources);

  loadImages(bookId: string, imageIds: readonly unknown[], options?: BookRequestOptions): Observable<BookImageRecord[]> {
    return defer(() => {
      // Trimming comes before the Set, so that ' f1' and 'f1' count as one. For example [' f1',
      // 'f1', null, 'a/b'] leaves ['f1']: null turns into an empty text, which plainId turns down.
      const ids = [...new Set(imageIds.map((id) => String(id ?? '').trim()))].filter((id) => plainId.test(id));
      const wanted = ids.slice(0, mostImages);
      if (!bookId || !wanted.length) return of([]);
      const { book, fromPackage } = this.sources.of(bookId, options);
      // The catchError below belongs to the server call alone, so an error from the package reader
      // reaches the subscriber.
      if (fromPackage) return this.reader.loadGenericBookImages(book!, wanted);
      const body = this.auth.buildApiPayload({ bookId, imageIds: wanted, ...editionFields(options) });
      return this.api.postPlain<ServerReply & { images: BookImageRecord[] }>('/pwa/book/loadBookImages', body, patiently).pipe(
        answered('images'),
        map(({ images }) => images),
        catchError(() => of([])),
      );
    });
  }

  /** A film as a data URL. */
  loadVideo(bookId: string, videoFile: string, options?: BookRequestOptions): Observable<string | null> {
    return defer(() => {
      const file = sanitizeVideoFileName(videoFile);
      if (!bookId || !file) return of(null);
      const { book, fromPackage } = this.sources.of(bookId, options);
      // A function, so that the request is prepared just when it is needed: at once when the
      // package is not used, or after the package gave no film.
      const fromServer = () => this.videoFromServer(bookId, file);
      if (!fromPackage || !this.reader.isGenericBook(book)) return fromServer();
      // Packages hold few films; what one lacks, the server may have.
      return this.reader.loadGenericBookImages(book!, [file]).pipe(
        map((found) => videoUrlOf(found.find(({ id }) => id === file) ?? found[0])),
        switchMap((url) => (url ? of(url) : fromServer())),
      );
    });
  }

  private videoFromServer(bookId: string, file: string): Observable<string | null> {
    return defer(() => {
      if (!this.auth.isAuthenticated || !this.connectivity.isApiAvailable) return of(null);
      const body = this.auth.buildAuthenticatedPayload({ bookId, videoFile: file });
      // A reply without binary data counts as no film. The id set here is a default, which an id
      // in the reply overrides.
      return this.api.postEncoded<{ video?: Partial<BookImageRecord> }>('/pwa/book/loadVideo', body, patiently).pipe(
        map(({ video }) => videoUrlOf(video?.binary ? { id: file, ...video } : undefined)),
        catchError(() => of(null)),
      );
    });
  }

  /** Fails for guests, who have to sign in for it, and when nobody can say whether there is one. */
  loadPdf(bookId: string, id: string, options?: BookRequestOptions): Observable<BookPdfRecord | null> {
    return defer(() => {
      const pdfId = String(id ?? '').trim();
      if (!bookId || !plainId.test(pdfId)) return of(null);
      const { book, fromPackage } = this.sources.of(bookId, options);
      if (!fromPackage || !this.reader.isGenericBook(book)) return this.pdfFromServer(bookId, pdfId);
      // Its journal may have one that the package lacks.
      return this.reader.loadGenericBookPdf(book!, pdfId).pipe(
        switchMap((pdf) => {
          if (pdf) return of(pdf);
          // Answering null here would say that there is no PDF, although the server was not asked.
          if (!this.connectivity.isApiAvailable) return throwError(() => new Error(noInternetMessage));
          return this.pdfFromServer(bookId, pdfId);
        }),
      );
    });
  }

  private pdfFromServer(bookId: string, pdfId: string): Observable<BookPdfRecord | null> {
    return defer(() => {
      // The check stands on the way to the server, so a guest can still get a PDF that the package
      // holds.
      if (!this.auth.isAuthenticated) return throwError(() => new Error(notSignedIn));
      const body = this.auth.buildApiPayload({ bookId, pdfId });
      // A RefusedCall is the server's own no and becomes null, as does a PDF without base64. Other
      // failures are thrown on, since they leave the question open.
      return this.api.postPlain<ServerReply & { pdf?: BookPdfRecord }>('/pwa/book/loadSinglePdf', body, patiently).pipe(
        answered(),
        map(({ pdf }) => (pdf?.base64 ? pdf : null)),
        catchError((failure: unknown) => (failure instanceof RefusedCall ? of(null) : throwError(() => failure))),
      );
    });
  }

  /** Pictures of a topic's figure; its thumbnails when the large ones are missing. */
  loadBinaryImages(
    bookId: string,
    contentId: string,
    imageIds: string[],
    options?: BookRequestOptions,
  ): Observable<BookImageRecord[]> {
    return defer(() => {
      if (!imageIds.length) return of([]);
      const { book, fromPackage } = this.sources.of(bookId, options);
      // A record with neither form of data counts as missing, so a list of such records leads to
      // the thumbnails too.
      const withData = map((records: BookImageRecord[] = []) => records.filter((one) => one.base64 || one.binary));
      // Thumbnails are fetched just for an empty list. If three pictures are asked for and one has
      // data, that one is the whole answer.
      const orElse = (thumbs: () => Observable<BookImageRecord[]>) =>
        switchMap((records: BookImageRecord[]) => (records.length ? of(records) : thumbs()));
      if (fromPackage) {
        const thumbs = () => this.reader.loadGenericBookThumbs(book!, imageIds).pipe(withData);
        return this.reader.loadGenericBookImages(book!, imageIds).pipe(withData, orElse(thumbs));
      }
      const fields = { bookId, contentId, imageIds: imageIds.join(','), ...editionFields(options) };
      const body = this.auth.buildAuthenticatedPayload(fields);
      const thumbs = () =>
        this.api.postPlain<{ thumbs?: BookImageRecord[] }>('/pwa/book/loadThumbs', body, patiently).pipe(
          map((reply) => reply.thumbs ?? []),
          withData,
        );
      // The order of the two catchError steps matters: the first turns a failed call for large
      // pictures into a call for thumbnails, the second turns failed thumbnails into an empty
      // list.
      return this.api.postEncoded<{ images?: BookImageRecord[] }>('/pwa/book/loadImages', body, patiently).pipe(
        map((reply) => reply.images ?? []),
        withData,
        orElse(thumbs),
        catchError(thumbs),
        catchError(() => of([])),
      );
    });
  }
}

/**
 * Completes a type that is not yet a full media type: 'webm' becomes 'video/webm', a missing or
 * empty one 'video/mp4', and 'video/ogg' stays as it is.
 */
function videoUrlOf(record: BookImageRecord | undefined): string | null {
  if (!record) return null;
  const type = record.type?.includes('/') ? record.type : `video/${record.type || 'mp4'}`;
  return imageRecordToDataUrl({ ...record, type });
}
