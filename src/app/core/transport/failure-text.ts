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

/**
 * What to tell the reader when a call to the server failed: that there is no connection, the server's own words,
 * or those of an error that we raised. What only an engineer would understand becomes the fallback.
 */
export function failureText(error: unknown, fallback: string): string {
  if (error instanceof HttpErrorResponse) {
    return error.status === 0 ? noInternetMessage : resolveApiErrorMessage(error.error, fallback);
  }
  if (error instanceof RefusedCall) return resolveApiErrorMessage(error.error, fallback);
  const hasNoConnection = (error as Error | null)?.name === 'TimeoutError' || isNetworkErrorMessage(error);
  return hasNoConnection ? noInternetMessage : errorText(error, fallback);
}
