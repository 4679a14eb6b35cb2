import { of, throwError, type Observable } from 'rxjs';
import type { CacheService } from '../../core/storage/cache.service';
import { noInternetMessage } from '../../core/texts';

const longestGrownList = 200;

type Lists<T> = Record<string, T[]>;

/** Copies of a person's lists for the time without the server: one cache entry from book id to that book's list. */
export class ListsByBook<T> {
  constructor(
    private readonly cache: CacheService,
    private readonly key: string,
    /** Whether one entry begins a list that was never loaded. Else it would pass for all that the person has. */
    private readonly growsFromNothing = false,
  ) {}

  of(bookId: string): T[] {
    const list = this.read()[bookId];
    return Array.isArray(list) ? list : [];
  }

  /** In place of the server's answer. Fails as the question did where no copy is: an empty list would say that the person has nothing. */
  kept(bookId: string, failure: unknown = new Error(noInternetMessage)): Observable<T[]> {
    return this.has(bookId) ? of(this.of(bookId)) : throwError(() => failure);
  }

  all(): T[] {
    return Object.values(this.read()).flat();
  }

  replace(bookId: string, list: T[]): void {
    this.cache.trySet(this.key, { ...this.read(), [bookId]: list });
  }

  prepend(bookId: string, item: T, isSame: (other: T) => boolean = () => false): void {
    if (!this.growsFromNothing && !this.has(bookId)) return;
    const others = this.of(bookId).filter((other) => !isSame(other));
    this.replace(bookId, [item, ...others].slice(0, longestGrownList));
  }

  drop(bookId: string, isDropped: (item: T) => boolean): void {
    if (!this.has(bookId)) return;
    this.replace(
      bookId,
      this.of(bookId).filter((item) => !isDropped(item)),
    );
  }

  private has(bookId: string): boolean {
    return Array.isArray(this.read()[bookId]);
  }

  private read(): Lists<T> {
    const stored = this.cache.get<Lists<T>>(this.key);
    return stored && typeof stored === 'object' ? stored : {};
  }
}
