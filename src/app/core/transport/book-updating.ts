import { foldText } from '../text/fold-text';
import type { ServerReply } from './server-reply';

export const bookUpdatingMessage = 'مرجع مورد نظر در حال به‌روزرسانی است';

const updateWord = foldText('به‌روزرسانی');
// The first also covers `bookUpdatingMessage`.
const updatingPhrases = ['در حال به‌روزرسانی', "isn't ready yet", 'isnt ready yet', 'missing database file'].map(foldText);
const containsAny = (text: unknown, phrases: string[]) =>
  typeof text === 'string' && phrases.some((phrase) => foldText(text).includes(phrase));

const trimmed = (text: unknown) => (typeof text === 'string' ? text.trim() : '');

/** Whether the server refuses because it is rebuilding the book or reference just now. */
export function isBookUpdatingReply(reply: unknown): boolean {
  const { ready, code, persionError, customError, message, error } = (reply ?? {}) as ServerReply;
  if (ready === false || code === 'BOOK_UPDATING') return true;
  return [persionError, customError, message, error].some((text) => containsAny(text, updatingPhrases));
}

/** What to tell the reader about a book that is being rebuilt, or null when the reply is about something else. */
export function bookUpdatingMessageFor(reply: unknown): string | null {
  if (!isBookUpdatingReply(reply)) return null;
  const { persionError, customError, error } = reply as ServerReply;
  const persianError = containsAny(error, [updateWord]) ? trimmed(error) : '';
  return trimmed(persionError) || trimmed(customError) || persianError || bookUpdatingMessage;
}
