import { HttpErrorResponse } from '@angular/common/http';
import { noInternetMessage } from '../texts';
import { resolveApiErrorMessage } from './api-error-message';
import { isNetworkErrorMessage } from './network-error';
import { RefusedCall } from './refused-call';

/** The words of an error that the app or the device raised, or the fallback when it has none. */
export function errorText(error: unknown, fallback: string): string {
  const { message } = (error ?? {}) as Partial<Error>;
  return (typeof message === 'string' && message.trim()) || fallback;
}

/** Whether a call failed because nobody answered, and not for a reason of its own. */
export function isConnectionGone(failure: unknown): boolean {
  if (failure instanceof HttpErrorResponse) return failure.status === 0;
  if (failure instanceof RefusedCall) return false;
  const { name, message } = (failure ?? {}) as Partial<Error>;
  return name === 'TimeoutError' || message === noInternetMessage || isNetworkErrorMessage(failure);
}

/** That there is no connection, or the words that a page has for every other failure. */
export const connectionOr = (failure: unknown, otherwise: string): string =>
  isConnectionGone(failure) ? noInternetMessage : otherwise;

/**
 * What to tell the reader when a call to the server failed: that there is no connection, the server's own words,
 * or those of an error that we raised. What only an engineer would understand becomes the fallback.
 */
export function failureText(failure: unknown, fallback: string): string {
  const hasAnswer = failure instanceof HttpErrorResponse || failure instanceof RefusedCall;
  return connectionOr(failure, hasAnswer ? resolveApiErrorMessage(failure.error, fallback) : errorText(failure, fallback));
}

/** Whether a page's words tell of a lost connection: that is no alarm. What the device itself cannot read is told otherwise. */
export const tellsOfConnection = (text: string): boolean => /(اتصال|ارتباط) .*برقرار (نشد|نیست)/.test(text);
