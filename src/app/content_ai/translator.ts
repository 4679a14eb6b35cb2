import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { firstValueFrom, fromEvent, NEVER, takeUntil, throwIfEmpty, type Observable } from 'rxjs';
import { foldSpaces } from '../core/text/fold-text';
import { AuthService } from '../core/session/auth.service';
import { ApiClient } from '../core/transport/api-client';
import type { ServerReply } from '../core/transport/server-reply';
import {
  resolveAiErrorMessage,
  TranslateCancelledError,
  translateDisabled,
  TranslationAccessError,
  TranslationRefusedError,
} from './ai-errors';
import type { ContentAiContext } from './content-ai-records';
import { PaidAnswers } from './paid-answers';
import { RecentMap } from './recent-map';
import { contentAiTexts } from './texts';

export interface TranslationRequestOptions {
  selection?: boolean;
  /** Ends the request. */
  signal?: AbortSignal;
}

interface TranslateContentReply extends ServerReply {
  translation?: string;
  reason?: string;
}

/** The answer of a call that a signal can end; the request is then taken back. */
export function answerOf<T>(call: Observable<T>, signal?: AbortSignal): Promise<T> {
  if (signal?.aborted) return Promise.reject(new TranslateCancelledError());
  const ended = signal ? fromEvent(signal, 'abort') : NEVER;
  return firstValueFrom(
    call.pipe(
      takeUntil(ended),
      throwIfEmpty(() => new TranslateCancelledError()),
    ),
  );
}

/** Sends texts to the translator and remembers its answers. */
@Injectable({ providedIn: 'root' })
export class Translator {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly paid = inject(PaidAnswers);
  private readonly answers = new RecentMap<string>(80);

  /** An earlier answer for the same words, however they were spaced. */
  getCachedTranslation(source: string): string | null {
    return this.answers.get(buildTranslationCacheKey(source)) ?? null;
  }

  setCachedTranslation(source: string, translation: string): void {
    if (translation.trim()) this.answers.set(buildTranslationCacheKey(source), translation.trim());
  }

  /** What was answered to the same question in the last days. */
  findAnswer(text: string): Promise<string | undefined> {
    return this.paid.find(text);
  }

  /**
   * An earlier answer if it is of any use, else a new one. When the signal ends, so does the wait; the answer, which is on
   * its way and costs the same, then serves the next who asks.
   */
  async requestTranslation(
    text: string,
    context: ContentAiContext,
    { selection = false, signal }: TranslationRequestOptions = {},
    isUsable: (answer: string) => boolean = () => true,
  ): Promise<string> {
    const isCancelled = () => !!signal?.aborted;
    const answer = this.paid.findOrAsk(text, isUsable, async () => {
      // Others asked the same first.
      if (isCancelled()) throw new TranslateCancelledError();
      return this.send(text, context, selection);
    });
    const translation = await untilAborted(answer, signal);
    this.setCachedTranslation(text, translation);
    return translation;
  }

  private async send(text: string, { bookId, contentId, bookVersion }: ContentAiContext, selection: boolean): Promise<string> {
    const version = bookVersion === undefined ? {} : { bookVersion };
    const body = this.auth.buildAuthenticatedPayload({ text, bookId, contentId, ...version, selection });
    const call = this.api.postPlain<TranslateContentReply>('/pwa/book/translateContent', body);
    let reply: TranslateContentReply;
    try {
      reply = await firstValueFrom(call);
    } catch (failure) {
      if (failure instanceof HttpErrorResponse) throwIfRefused(failure.error);
      const said = resolveAiErrorMessage(failure, '');
      const isRefused = failure instanceof HttpErrorResponse && failure.status >= 400 && failure.status < 500;
      throw said && isRefused ? new TranslationRefusedError(said) : new Error(said || contentAiTexts.serviceFailed);
    }
    throwIfRefused(reply);
    const translation = reply.translation?.trim();
    if (reply.error || !translation) {
      const said = String(reply.persionError || reply.error || '').trim();
      throw said ? new TranslationRefusedError(said) : new Error(contentAiTexts.notTranslated);
    }
    return translation;
  }
}

/** When the signal ends, so does the wait, and the work goes on. */
export function untilAborted<T>(work: Promise<T>, signal?: AbortSignal): Promise<T> {
  if (!signal) return work;
  const aborted = new Promise<never>((_, reject) => {
    const cancel = () => reject(new TranslateCancelledError());
    if (signal.aborted) cancel();
    else signal.addEventListener('abort', cancel, { once: true });
  });
  return Promise.race([work, aborted]);
}

export function buildTranslationCacheKey(source: string): string {
  return foldSpaces(source).toLowerCase();
}

function throwIfRefused(reply: unknown): void {
  const { reason, persionError, error } = (reply ?? {}) as TranslateContentReply;
  if (typeof reason === 'string' && reason.trim() === translateDisabled) {
    throw new TranslationAccessError(reason.trim(), persionError, error ? String(error) : '');
  }
}
