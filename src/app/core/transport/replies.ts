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

/** Those entries that have fields of their own. */
export const recordsIn = (value: unknown): Fields[] => (entriesOf(value) ?? []).filter(isRecord);

/** What can be read of a list or map. Null without one, and where none of its entries can be read: that is no empty answer. */
export function readEntries<Item>(value: unknown, read: (entry: Fields) => Item | null): Item[] | null {
  const entries = entriesOf(value);
  const items = recordsIn(value).flatMap((entry) => read(entry) ?? []);
  return entries && (items.length || !entries.length) ? items : null;
}

export const textOf = (value: unknown): string => String(value ?? '').trim();

/** The texts of a list or a map; a single text counts as a list of one. */
export const textsOf = (value: unknown): string[] => (entriesOf(value) ?? [value]).map(textOf).filter(Boolean);
