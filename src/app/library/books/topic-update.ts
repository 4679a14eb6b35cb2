/*
 * Asks the server for a newer text of one article and writes it into the offline package. The
 * checks run from connection to session to book to package, and the first that fails decides the
 * message. What the server sends then passes through refusal, "already latest" and missing content
 * before anything is written. Refusals arrive as values with `success: false`, not as errors of
 * the stream.
 */
import { inject, Injectable } from '@angular/core';
import { defer, firstValueFrom, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import type { ServerReply } from '../../core/transport/server-reply';
import { withTimeLimit } from '../../core/transport/time-limit';
import { OfflineBookReaderService } from '../offline/offline-book-reader.service';
import { OfflineContextService } from '../reading-mode/offline-context.service';
import type { BookRequestOptions, TopicUpdateResult } from '../records/book-request';
import { failureBody } from './article-failures';
import { notSignedIn, topicUpdateTexts as texts } from './texts';

/**
 * All fields are optional because one shape covers a refusal, a notice that nothing is newer, and
 * a delivery with content and pictures.
 */
interface UpdateReply extends ServerReply {
  alreadyLatest?: boolean;
  info?: string;
  content?: unknown;
  images?: unknown[];
  thumbs?: unknown[];
  version?: number;
}

/** Brings one topic of the clinical reference up to date inside the package on the device. */
@Injectable({ providedIn: 'root' })
export class TopicUpdate {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly context = inject(OfflineContextService);
  private readonly reader = inject(OfflineBookReaderService);

  /**
   * Nothing happens before a subscription, and each subscription runs the whole update again.
   * Unsubscribing does not stop a run that has begun: the package may still be written.
   */
  update(bookId: string, contentId: string, version = 0, options: BookRequestOptions = {}): Observable<TopicUpdateResult> {
    return defer(async () => {
      const book = this.context.resolveBook(bookId, options.book);
      if (!this.connectivity.isOnline) return refused(texts.needsInternet);
      if (!this.auth.isAuthenticated) return refused(notSignedIn);
      if (!book) return refused('Book not found');
      if (!this.reader.shouldUseUptodate2OfflineData(book, 'offline')) return refused(texts.noPackage);
      let reply: UpdateReply;
      try {
        const body = this.auth.buildAuthenticatedPayload({ bookId, contentId, contentVersion: version });
        // The limit of 45,000 ms belongs to this request; running into it ends in the catch below
        // like any other failure.
        reply = await firstValueFrom(this.api.postPlain<UpdateReply>('/pwa/book/update', body, withTimeLimit(45_000)));
      } catch (failure) {
        // The first text that is not empty wins, in this order. A failure without a readable body
        // becomes `{}` and so shows `texts.failed`.
        const { persionError, message, error } = (failureBody(failure) ?? {}) as ServerReply;
        return refused(String(persionError || message || error || texts.failed));
      }
      if (reply.error) return refused(String(reply.error));
      // `info` alone counts as "already latest", even without the flag. This stands before the
      // content check, since such a reply needs no content to be a success.
      if (reply.alreadyLatest || reply.info) {
        const message = reply.info || 'You already have the latest version of this content';
        return { success: true, alreadyLatest: true, message, version: reply.version };
      }
      if (!reply.success || !reply.content) return refused(texts.nothingReceived);
      const { content, images = [], thumbs = [] } = reply;
      const written = await this.reader.updateLocalTopic(book, { content, images, thumbs });
      if (!written.success) return refused(written.error || texts.notWritten);
      // The version reported by the write comes first; the server's figure fills in when the write
      // names none.
      return { success: true, version: written.version ?? reply.version, message: texts.done };
    });
  }
}

/**
 * Defined below the class but set once the module has loaded, before `update` can be called.
 */
const refused = (error: string): TopicUpdateResult => ({ success: false, error });
