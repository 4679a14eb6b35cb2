import { bookUpdatingMessageFor } from './book-updating';
import { sameText } from '../text/fold-text';
import type { ServerReply } from './server-reply';

/** Shown when the server says that the token belongs to another user. */
export const sessionConflictMessage = 'لطفا از حساب کاربری خود خارج شوید و با شماره موبایل یا یوزر پسورد خود وارد برنامه شوید';

/** Shown when the server no longer knows the session. */
export const sessionEndedMessage = 'نشست شما پایان یافته است. دوباره وارد حساب کاربری خود شوید.';

/** What the server says to the app rather than to its reader. */
const codes = new Map([
  ['Token user mismatch', sessionConflictMessage],
  ['login', sessionEndedMessage],
]);

/** The server's text as a reader may see it; empty when it gave none. */
export function readable(text: unknown): string {
  const trimmed = typeof text === 'string' ? text.trim() : '';
  return codes.get(trimmed) ?? trimmed;
}

export function isSessionConflictMessage(text: unknown): boolean {
  return sameText(readable(text), sessionConflictMessage);
}

/** Whether the reply means that the user has to sign in again. */
export function isSessionConflictReply(reply: unknown): boolean {
  const { persionError, message, error } = (reply ?? {}) as ServerReply;
  return [persionError, message, error].some(isSessionConflictMessage);
}

/** The text to show for a refused call. Takes the reply's body; of a failed request that is its `error`. */
export function resolveApiErrorMessage(reply: unknown, fallback = 'Could not load content.'): string {
  const { persionError, message, customError, error } = (reply ?? {}) as ServerReply;
  return (
    bookUpdatingMessageFor(reply) ||
    [persionError, message, customError, error].map(readable).find((text) => text !== '') ||
    fallback
  );
}
