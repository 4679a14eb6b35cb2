import {
  isSessionConflictMessage,
  isSessionConflictReply,
  sessionConflictMessage,
  sessionEndedMessage,
} from '../core/transport/api-error-message';
import { notSignedIn } from '../library/books/texts';
import type { ContentPayload } from '../library/records/content-records';
import { hasContent } from '../toolkit/html/has-content';
import { readerTexts } from './texts';

/** Why an article cannot be shown: the text to say, or null when signing in helps. Undefined when it can. */
export function loadFailureOf(payload: ContentPayload): string | null | undefined {
  const { error, contentHtml } = payload;
  if (error === 'login') return isSessionConflictReply(payload) ? sessionConflictMessage : null;
  if (error === notSignedIn || error === sessionEndedMessage) return null;
  if (error) return isSessionConflictMessage(error) ? sessionConflictMessage : error;
  return contentHtml && hasContent(contentHtml) ? undefined : readerTexts.noContent;
}
