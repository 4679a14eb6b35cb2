/** One thing that the user opened, as the server keeps it. */
export interface HistoryEntry {
  /** ISO time. */
  dateAndTime: string;
  bookId: string;
  bookName: string;
  clickedTitle: string;
  clickedItemId: string;
  /** The search that led there. */
  searchedText?: string;
}

const timeOf = ({ dateAndTime }: HistoryEntry) => Date.parse(dateAndTime) || 0;

export function newestFirst(entries: HistoryEntry[]): HistoryEntry[] {
  return [...entries].sort((one, other) => timeOf(other) - timeOf(one));
}
