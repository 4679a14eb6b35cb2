import type { Person } from './person.ts';

export interface Highlight {
  bookId: string;
  contentId: string;
  contentTitle: string;
  /** The marked words, or a marker that stands for the notes of the whole article. */
  highlightedText: string;
  /** "white" takes the mark away. */
  colour: string;
  notes?: string;
}

export interface Bookmark {
  contentId: string;
  contentTitle: string;
  bookId: string;
  bookTitle: string;
}

export interface GraphicBookmark extends Bookmark {
  graphicId: string;
  graphicTitle: string;
  graphicKind: string;
}

export interface Visit {
  dateAndTime: string;
  bookId: string;
  bookName: string;
  clickedTitle: string;
  clickedItemId: string;
  searchedText?: string;
}

const mostVisits = 5000;

/** What one person has marked, read and pinned. Lists begin with the newest. */
export class PersonMarks {
  highlights: Highlight[] = [];
  bookmarks: Bookmark[] = [];
  graphicBookmarks: GraphicBookmark[] = [];
  visits: Visit[] = [];
  pinned: string[] = [];

  highlight(mark: Highlight): void {
    const isOther = (stored: Highlight) =>
      stored.bookId !== mark.bookId || stored.contentId !== mark.contentId || stored.highlightedText !== mark.highlightedText;
    this.highlights = [...this.highlights.filter(isOther), ...(mark.colour === 'white' ? [] : [mark])];
  }

  hasBookmark(bookId: string, contentId: string): boolean {
    return this.bookmarks.some((mark) => mark.bookId === bookId && mark.contentId === contentId);
  }

  addBookmark(mark: Bookmark): void {
    this.removeBookmark(mark.bookId, mark.contentId);
    this.bookmarks.unshift(mark);
  }

  removeBookmark(bookId: string, contentId: string): void {
    this.bookmarks = this.bookmarks.filter((mark) => mark.bookId !== bookId || mark.contentId !== contentId);
  }

  addGraphicBookmark(mark: GraphicBookmark): void {
    this.removeGraphicBookmark(mark.bookId, mark.graphicId);
    this.graphicBookmarks.unshift(mark);
  }

  removeGraphicBookmark(bookId: string, graphicId: string): void {
    this.graphicBookmarks = this.graphicBookmarks.filter((mark) => mark.bookId !== bookId || mark.graphicId !== graphicId);
  }

  /** Visits may come late, from a device that was offline, and again when the answer to the first time got lost. */
  addVisits(visits: readonly Visit[]): void {
    const all = new Map(
      [...this.visits, ...visits].map((visit) => [`${visit.dateAndTime} ${visit.bookId} ${visit.clickedItemId}`, visit]),
    );
    this.visits = [...all.values()].sort((a, b) => b.dateAndTime.localeCompare(a.dateAndTime)).slice(0, mostVisits);
  }

  pin(bookId: string): void {
    this.pinned = [bookId, ...this.pinned.filter((id) => id !== bookId)];
  }

  unpin(bookId: string): void {
    this.pinned = this.pinned.filter((id) => id !== bookId);
  }

  /** Pins that the new order does not name keep theirs behind it. */
  reorderPins(wanted: readonly string[]): void {
    const named = [...new Set(wanted)].filter((id) => this.pinned.includes(id));
    this.pinned = [...named, ...this.pinned.filter((id) => !named.includes(id))];
  }
}

export class Marks {
  private readonly byPerson = new WeakMap<Person, PersonMarks>();

  of(person: Person): PersonMarks {
    const marks = this.byPerson.get(person) ?? new PersonMarks();
    this.byPerson.set(person, marks);
    return marks;
  }
}
