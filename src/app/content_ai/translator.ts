import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { firstValueFrom, fromEvent, NEVER, takeUntil, throwIfEmpty, type Observable } from 'rxjs';
import { foldSpaces } from '../core/text/fold-text';
import { AuthService } from '../core/session/auth.service';
import { ApiClient } from '../core/transport/api-client';
import type { ServerReply } from '../core/transport/server-reply';
import { resolveAiErrorMessage, TranslateCancelledError, translateDisabled, TranslationAccessError } from './ai-errors';
import type { ContentAiContext } from './content-ai-records';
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

/** Sends texts to the translator and remembers its answers while the app runs. */
@Injectable({ providedIn: 'root' })
export class Translator {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly answers = new RecentMap<string>(80);

  /** An earlier answer for the same words, however they were spaced. */
  getCachedTranslation(source: string): string | null {
    return this.answers.get(buildTranslationCacheKey(source)) ?? null;
  }

  setCachedTranslation(source: string, translation: string): void {
    if (translation.trim()) this.answers.set(buildTranslationCacheKey(source), translation.trim());
  }

  async requestTranslation(
    text: string,
    { bookId, contentId, bookVersion }: ContentAiContext,
    { selection = false, signal }: TranslationRequestOptions = {},
  ): Promise<string> {
    const version = bookVersion === undefined ? {} : { bookVersion };
    const body = this.auth.buildAuthenticatedPayload({ text, bookId, contentId, ...version, selection });
    const call = this.api.postPlain<TranslateContentReply>('/pwa/book/translateContent', body);
    let reply: TranslateContentReply;
    try {
      reply = await answerOf(call, signal);
    } catch (failure) {
      if (failure instanceof TranslateCancelledError) throw failure;
      if (failure instanceof HttpErrorResponse) throwIfRefused(failure.error);
      throw new Error(resolveAiErrorMessage(failure, contentAiTexts.serviceFailed));
    }
    throwIfRefused(reply);
    const translation = reply.translation?.trim();
    if (reply.error || !translation) {
      throw new Error(String(reply.persionError || reply.error || '').trim() || contentAiTexts.notTranslated);
    }
    this.setCachedTranslation(text, translation);
    return translation;
  }
}

/** A failed request counts as no answer; a refusal or a cancellation ends the whole work. */
export async function orNothing<T>(request: Promise<T>): Promise<T | undefined> {
  try {
    return await request;
  } catch (error) {
    if (error instanceof TranslationAccessError || error instanceof TranslateCancelledError) throw error;
    return undefined;
  }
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
