import { isBookUpdatingReply } from './book-updating';
import { isRefusal, type ServerReply } from './server-reply';

/**
 * Whether a reply tells of a failure in any of the forms that servers and devices use. Beside such a word an empty list
 * says nothing about the drugs. Name the list that the answer must bring.
 */
export function isRefused(reply: unknown, list?: string, form?: 'list' | 'list or map'): boolean {
  if (isRefusal(reply, list, form) || isBookUpdatingReply(reply)) return true;
  const { success, persionError, customError } = reply as ServerReply;
  return !!persionError || !!customError || /^(false|0)$/i.test(String(success).trim());
}

type Fields = Record<string, unknown>;

export const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** What stands in a list, or in a map by id; null for anything else, which may hide what matters. */
export const entriesOf = (value: unknown): unknown[] | null =>
  Array.isArray(value) ? value : isRecord(value) ? Object.values(value) : null;

export const textOf = (value: unknown): string => String(value ?? '').trim();
