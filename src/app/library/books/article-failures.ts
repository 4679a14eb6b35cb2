import { bookUpdatingMessage, bookUpdatingMessageFor, isBookUpdatingReply } from '../../core/transport/book-updating';
import { isSessionConflictReply, resolveApiErrorMessage, sessionConflictMessage } from '../../core/transport/api-error-message';
import { isRefusal } from '../../core/transport/server-reply';

/** The body of a refused request; a lost connection has none. */
export const failureBody = (failure: unknown): unknown => (failure as { error?: unknown } | null)?.error;

/** Whatever form a refusal has, its reason stands in the reply's error, or it would pass for an empty article. */
export function normalizeContentAuthError<Reply extends { error?: string }>(reply: Reply, fallback: string): Reply {
  if (isSessionConflictReply(reply)) return { ...reply, error: sessionConflictMessage };
  if (reply?.error || !(isRefusal(reply) || isBookUpdatingReply(reply))) return reply;
  return { ...reply, error: resolveApiErrorMessage(reply, fallback) };
}

/** The text for an article that the server did not give. */
export function mapOnlineContentApiError(failure: unknown, fallback: string): string {
  const body = failureBody(failure);
  if (isSessionConflictReply(body)) return sessionConflictMessage;
  if (isBookUpdatingReply(body)) return bookUpdatingMessageFor(body) ?? bookUpdatingMessage;
  const said = resolveApiErrorMessage(body, '');
  if (said) return said;
  const error = failure instanceof Error ? failure.message : '';
  return bookUpdatingMessageFor({ error }) ?? fallback;
}
