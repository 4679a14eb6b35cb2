import { bookUpdatingMessage, bookUpdatingMessageFor, isBookUpdatingReply } from '../../core/messages';
import { isSessionConflictReply, resolveApiErrorMessage, sessionConflictMessage } from '../../core/transport/api-error-message';

/** The body of a refused request; a lost connection has none. */
export const failureBody = (failure: unknown): unknown => (failure as { error?: unknown } | null)?.error;

/** A reply that belongs to another session says so in its error. */
export function normalizeContentAuthError<Reply extends { error?: string }>(reply: Reply): Reply {
  return isSessionConflictReply(reply) ? { ...reply, error: sessionConflictMessage } : reply;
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
