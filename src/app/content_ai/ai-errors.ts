import { HttpErrorResponse } from '@angular/common/http';
import { contentAiTexts } from './texts';

export const translateDisabled = 'content_ai_translate_disabled';

/** The server does not translate for this user. */
export class TranslationAccessError extends Error {
  override readonly name = 'TranslationAccessError';
  readonly persionError: string;

  constructor(
    readonly reason: string,
    persionError?: string,
    error?: string,
  ) {
    super(persionError?.trim() || error?.trim() || contentAiTexts.accessDenied);
    this.persionError = persionError?.trim() || this.message;
  }
}

/** The server says in its own words why it does not translate now: a quota is used up, or the text is too long. */
export class TranslationRefusedError extends Error {
  override readonly name = 'TranslationRefusedError';
}

export class TranslateCancelledError extends Error {
  override readonly name = 'TranslateCancelledError';

  constructor() {
    super('Translation cancelled');
  }
}

export class SummarizeCancelledError extends Error {
  override readonly name = 'SummarizeCancelledError';

  constructor() {
    super('Summarization cancelled');
  }
}

/** The server's own words for a failed request, or the fallback. */
export function resolveAiErrorMessage(failure: unknown, fallback: string): string {
  if (!(failure instanceof HttpErrorResponse)) return failureMessage(failure, fallback) || fallback;
  const { error: body, status } = failure;
  // A gateway's own page is no message.
  if (typeof body === 'string' && /^[^<]/.test(body.trim())) return body.trim();
  if (!body || typeof body !== 'object' || status === 0) return fallback;
  const { persionError, error, message } = body as Record<string, unknown>;
  const said = [persionError, error, message].find((text) => typeof text === 'string' && text.trim());
  return said ? String(said).trim() : fallback;
}

/** The words of an error that we raised, or of a value that is none. */
export function failureMessage(error: unknown, fallback: string = contentAiTexts.serviceFailed): string {
  if (!(error instanceof Error)) return fallback;
  return error.name === 'TimeoutError' ? contentAiTexts.tooSlow : error.message.trim();
}
