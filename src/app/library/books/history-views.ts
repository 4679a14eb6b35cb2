import { newestFirst, type HistoryEntry } from './history-entry';

export interface HistoryDayEntry {
  contentId: string;
  title: string;
  dateAndTime: string;
  bookId: string;
}

export interface HistoryDayGroup {
  /** The local date as YYYY-MM-DD, or "unknown". */
  dayKey: string;
  dayLabel: string;
  entries: HistoryDayEntry[];
}

export interface MostViewedItem {
  clickedItemId: string;
  clickedTitle: string;
  count: number;
}

const idOf = (entry: HistoryEntry) => String(entry.clickedItemId ?? '').trim();
const titleOf = (entry: HistoryEntry) => String(entry.clickedTitle ?? '').trim();

/** Whole words: Dyslexia and flexible bronchoscopy are articles. */
const drugReference = /\b(lexi|lexicomp)\b/;

/** Whether the entry stands for an article, not for a page, a folder or the book itself. */
export function isMeaningfulHistoryEntry(entry: HistoryEntry, bookId: string): boolean {
  const id = idOf(entry);
  const title = titleOf(entry).toLowerCase();
  if (!/^\d+$/.test(id) || id === '0' || id === String(bookId)) return false;
  return !!title && title !== 'table of contents' && !drugReference.test(title);
}

const unknownDay = 'unknown';
const twoDigits = (number: number) => String(number).padStart(2, '0');

function dayKeyOf(date: Date): string {
  if (Number.isNaN(date.getTime())) return unknownDay;
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

function dayLabelOf(dayKey: string, now: Date): string {
  if (dayKey === unknownDay) return 'Unknown date';
  if (dayKey === dayKeyOf(now)) return 'Today';
  if (dayKey === dayKeyOf(new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1))) return 'Yesterday';
  // At noon no time zone's summer time can move the date.
  return new Date(`${dayKey}T12:00:00`).toLocaleDateString('en-CA', { year: 'numeric', month: 'short', day: 'numeric' });
}

/** A book's history by day, newest first; every article stands once in a day, with its latest visit. */
export function groupHistoryByDay(entries: HistoryEntry[], bookId: string): HistoryDayGroup[] {
  const days = new Map<string, Map<string, HistoryDayEntry>>();
  for (const entry of newestFirst(entries)) {
    if (!isMeaningfulHistoryEntry(entry, bookId)) continue;
    const dayKey = dayKeyOf(new Date(entry.dateAndTime));
    const day = days.get(dayKey) ?? new Map<string, HistoryDayEntry>();
    days.set(dayKey, day);
    const contentId = idOf(entry);
    if (day.has(contentId)) continue;
    day.set(contentId, { contentId, title: titleOf(entry), dateAndTime: entry.dateAndTime, bookId: entry.bookId });
  }
  const now = new Date();
  return [...days]
    .sort(([one], [other]) => (one < other ? 1 : -1))
    .map(([dayKey, day]) => ({ dayKey, dayLabel: dayLabelOf(dayKey, now), entries: [...day.values()] }));
}

const sameVisitMs = 60_000;

/** A tap on an article and its opening are both noted: what lies within a minute is one visit. */
function countVisits(entries: HistoryEntry[]): number {
  const times = entries.map(({ dateAndTime }) => new Date(dateAndTime).getTime());
  let count = times.filter(Number.isNaN).length;
  let begin = -Infinity;
  for (const time of times.filter(Number.isFinite).sort((one, other) => one - other)) {
    if (time - begin <= sameVisitMs) continue;
    begin = time;
    count++;
  }
  return count;
}

/** How often each article was opened, the most opened first, under the title it had last in the list. */
export function countMostViewed(entries: HistoryEntry[], bookId: string): MostViewedItem[] {
  const articles = new Map<string, HistoryEntry[]>();
  for (const entry of entries) {
    if (isMeaningfulHistoryEntry(entry, bookId)) articles.set(idOf(entry), [...(articles.get(idOf(entry)) ?? []), entry]);
  }
  return [...articles]
    .map(([clickedItemId, visits]) => ({ clickedItemId, clickedTitle: titleOf(visits.at(-1)!), count: countVisits(visits) }))
    .sort((one, other) => other.count - one.count);
}
