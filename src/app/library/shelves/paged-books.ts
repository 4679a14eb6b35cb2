import { computed, signal } from '@angular/core';
import { firstValueFrom, type Observable } from 'rxjs';
import { latestRequest } from '../../core/state/latest-request';
import { connectionOr } from '../../core/transport/failure-text';
import type { LibraryResultPage } from '../books/library-page';
import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';

const retryPauseMs = 3000;
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

export interface PagedBooksSource {
  load(query: string, page: number): Observable<LibraryResultPage>;
  /** The list with a further page. */
  merge(books: MedicalBook[], further: MedicalBook[]): MedicalBook[];
  /** How many pages that bring nothing new are passed over at a time before the list counts as whole. */
  extraPages?: number;
  arrived(books: MedicalBook[]): void;
  /** The page's own sentence for every failure but a lost connection. */
  loadFailed: string;
}

/** The list with those further books that it does not hold yet; books without an id are none. */
export function mergeUniqueLibraryBooks(books: MedicalBook[], further: MedicalBook[]): MedicalBook[] {
  const known = new Set(books.map(({ id }) => normalizeBookId(id)));
  const isNew = ({ id }: MedicalBook) => {
    const own = normalizeBookId(id);
    return !!own && !known.has(own) && !!known.add(own);
  };
  return [...books, ...further.filter(isNew)];
}

/**
 * A list of books that grows while the reader scrolls. Only the newest load changes it: a late page of an older
 * search never mixes into a newer list. Make it where injection works: it ends with its owner.
 */
export class PagedBooks {
  private readonly loads = latestRequest();
  private readonly loaded = signal<MedicalBook[]>([]);
  private readonly state = signal<'idle' | 'new' | 'more'>('idle');
  private readonly more = signal(false);
  private readonly query = signal('');
  private readonly failure = signal('');
  private readonly unanswered = signal(false);
  private page = 0;

  /** In load order. */
  readonly books = this.loaded.asReadonly();
  readonly hasMore = this.more.asReadonly();
  /** The text to which the list belongs. */
  readonly appliedQuery = this.query.asReadonly();
  readonly error = this.failure.asReadonly();
  readonly isLoading = computed(() => this.state() !== 'idle');
  /** The server gave no answer: so far only the books that the device knows stand here. */
  readonly isUnanswered = this.unanswered.asReadonly();
  readonly isInitialLoading = computed(() => this.state() === 'new' && !this.loaded().length);

  constructor(private readonly source: PagedBooksSource) {}

  /** Begins a new list. It may wait for something that the first load needs. */
  async search(text: string, ready?: Promise<unknown>): Promise<void> {
    const isCurrent = this.loads.begin();
    this.state.set('new');
    this.failure.set('');
    this.unanswered.set(false);
    this.loaded.set([]);
    this.query.set(text.trim());
    if (ready) await ready;
    if (isCurrent()) await this.load(isCurrent, 0);
  }

  async loadMore(): Promise<void> {
    if (this.isLoading() || !this.more()) return;
    this.state.set('more');
    await this.load(this.loads.begin(), this.page + 1);
  }

  /** The list came from the device, and the server is back: all that it has follows what the reader sees. */
  goOnOnline(): void {
    if (this.isLoading()) return;
    this.page = -1;
    this.more.set(true);
  }

  /** Brings the first page anew without taking the list away meanwhile. */
  async refresh(): Promise<void> {
    if (this.isLoading()) return;
    const isCurrent = this.loads.begin();
    const reply = await this.ask(0).catch(() => null);
    if (reply && !reply.isUnanswered && isCurrent()) this.take(reply, []);
  }

  private async load(isCurrent: () => boolean, first: number): Promise<void> {
    try {
      for (let page = first; ; page++) {
        const reply = await this.ask(page);
        if (!isCurrent()) return;
        const isBegun = this.loaded().length > 0;
        if (isBegun && reply.isUnanswered) {
          // Nor does the list end here: a reader who waits at its end makes it ask again.
          await pause(retryPauseMs);
          if (!isCurrent()) return;
          break;
        }
        const hasGrown = this.take(reply, this.loaded());
        // Nothing found would be a claim that nobody made.
        if (reply.isUnanswered && !hasGrown) throw reply.failure;
        if (hasGrown || !reply.hasMore) break;
        if (page === first + (this.source.extraPages ?? 0)) {
          this.more.set(false);
          break;
        }
      }
    } catch (failure) {
      if (!isCurrent()) return;
      this.more.set(false);
      this.failure.set(connectionOr(failure, this.source.loadFailed));
    }
    this.state.set('idle');
  }

  private ask(page: number): Promise<LibraryResultPage> {
    return firstValueFrom(this.source.load(this.query(), page));
  }

  /** Adds a page's books to those that stay; answers whether there were new ones. */
  private take(reply: LibraryResultPage, before: MedicalBook[]): boolean {
    const all = this.source.merge(before, reply.books);
    const isUnanswered = !!reply.isUnanswered;
    this.unanswered.set(isUnanswered);
    // The server is asked again for all that it has.
    this.page = isUnanswered ? -1 : reply.page;
    this.more.set(isUnanswered || reply.hasMore);
    this.loaded.set(all);
    this.source.arrived(all.slice(before.length));
    return all.length > before.length;
  }
}
