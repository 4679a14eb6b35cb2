import { inject, Injectable } from '@angular/core';
import { catchError, defer, distinctUntilChanged, firstValueFrom, from, map, of, tap, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { PersonCalls } from '../../core/session/person-calls';
import { Watched } from '../../core/state/watched';
import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import { sortPinnedFirst, uniqueBookIds, type PinnedOrderOptions } from './pinned-order';
import { readSnapshot, slimBook, snapshotKeyOf, writeSnapshot, type PinnedBook } from './pinned-snapshot';

/** `error` is for the user. */
export type PinResult = { ok: true } | { ok: false; error: string };

const invalidBook = 'شناسه کتاب نامعتبر است.';

const isSameOrder = (one: string[], other: string[]) =>
  one.length === other.length && one.every((id, place) => id === other[place]);

/**
 * The user's own order of the library, kept on the server and, with copies of the books, on the device. A change
 * shows at once and is then confirmed by the server, one after another; streams of changes do nothing before they
 * are subscribed.
 */
@Injectable({ providedIn: 'root' })
export class PinnedBooksService {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(PersonCalls);
  private readonly ids = new Watched<string[]>([]);
  private readonly revision = new Watched(0);
  private readonly remembered = new Map<string, PinnedBook>();
  private unsent: string[] = [];
  /** Whose pins these are; empty for those made signed out. */
  private user: string | null = null;
  /** The server's list has arrived for this user. */
  private isLoaded = false;
  private changes: Promise<unknown> = Promise.resolve();

  readonly ids$ = this.ids.stream;
  /** Rises whenever the pins or a remembered title or icon change. */
  readonly revision$ = this.revision.stream;
  readonly revisionSignal = this.revision.signal;

  constructor() {
    this.auth.session$.subscribe(() => this.followUser());
    window.addEventListener('storage', ({ key }) => key === snapshotKeyOf(this.user ?? '') && this.followOtherWindow());
  }

  /** Whose pins these are; empty for a guest's. */
  get owner(): string {
    return this.user ?? '';
  }

  /** In the user's order. Templates that read it, or ask `isPinned`, follow it. */
  get pinnedIds(): string[] {
    return this.ids.signal();
  }

  isPinned(bookId: unknown): boolean {
    return this.pinnedIds.includes(normalizeBookId(bookId));
  }

  isPinned$(bookId: string): Observable<boolean> {
    return this.ids$.pipe(
      map((ids) => ids.includes(bookId)),
      distinctUntilChanged(),
    );
  }

  rememberBook(book: MedicalBook | null | undefined): void {
    if (!book || !normalizeBookId(book.id)) return;
    const { title, iconUrl } = this.remembered.get(normalizeBookId(book.id)) ?? {};
    const copy = this.keepCopy(book);
    this.save();
    if (copy.title !== title || copy.iconUrl !== iconUrl) this.announce();
  }

  rememberBooks(books: readonly MedicalBook[]): void {
    const changed = books.filter((book) => {
      const id = normalizeBookId(book?.id);
      const title = this.remembered.get(id)?.title;
      return id && this.keepCopy(book).title !== title;
    });
    if (!changed.length) return;
    this.save();
    this.announce();
  }

  getRememberedBooks(): PinnedBook[] {
    return [...this.remembered.values()];
  }

  getRememberedBook(bookId: unknown): PinnedBook | undefined {
    return this.remembered.get(normalizeBookId(bookId));
  }

  sortLibraryBooks(books: readonly MedicalBook[], options: Pick<PinnedOrderOptions<MedicalBook>, 'includePinnedNotInList'> = {}) {
    return sortPinnedFirst(books, this.pinnedIds, { ...options, fallbackById: this.remembered });
  }

  ensureLoaded(): Observable<string[]> {
    return defer(() => (this.auth.isAuthenticated && !this.isLoaded ? this.refresh() : of(this.pinnedIds)));
  }

  refresh(): Observable<string[]> {
    if (!this.auth.isAuthenticated) {
      this.isLoaded = false;
      this.show([]);
      return of([]);
    }
    return defer(() => {
      const before = this.ids.value;
      return this.ask('/pwa/library/pinned', {}).pipe(
        // The server made this list before a change of the meantime, whose own answer brings a newer one.
        tap((ids) => this.ids.value === before && this.accept(ids)),
        tap(() => this.sendUnsent()),
        catchError(() => of(null)),
        map(() => this.pinnedIds),
      );
    });
  }

  pin(bookId: unknown): Observable<string[]> {
    return this.change(async () => this.isPinned(bookId) || this.moveToFront(bookId));
  }

  /** To the front, also when the book is pinned already. */
  promote(bookId: unknown): Observable<string[]> {
    return this.change(() => this.moveToFront(bookId));
  }

  /** Fails, with the pin back in its place, when the server does not confirm. */
  unpin(bookId: unknown): Observable<string[]> {
    return this.change(() => this.remove(bookId));
  }

  togglePin(bookId: unknown): Observable<string[]> {
    return this.isPinned(bookId) ? this.unpin(bookId) : this.pin(bookId);
  }

  reorderPinned(wanted: readonly string[]): Observable<string[]> {
    return this.change(() => this.reorder(wanted));
  }

  async pinDownloadedBookAsync(book: MedicalBook | null | undefined): Promise<PinResult> {
    if (!book || !normalizeBookId(book.id)) return { ok: false, error: invalidBook };
    this.rememberBook(book);
    await (this.auth.isAuthenticated ? this.inTurn(() => this.moveToFront(book.id)) : this.moveToFront(book.id));
    return { ok: true };
  }

  pinDownloadedBook(book: MedicalBook): void {
    void this.pinDownloadedBookAsync(book);
  }

  pinDownloadedBooks(books: readonly MedicalBook[]): void {
    books.forEach((book) => this.pinDownloadedBook(book));
  }

  /** Without the server the book stays in front on this device, until the server can be told. */
  private async moveToFront(bookId: unknown): Promise<void> {
    const id = normalizeBookId(bookId);
    if (!id) return;
    if (this.auth.isAuthenticated) this.keepUnsent([...this.unsent.filter((other) => other !== id), id]);
    this.show([id, ...this.ids.value.filter((other) => other !== id)]);
    await this.confirm('/pwa/library/pin', { bookId: id }).then(
      () => this.keepUnsent(this.unsent.filter((other) => other !== id)),
      () => undefined,
    );
  }

  private async remove(bookId: unknown): Promise<void> {
    const id = normalizeBookId(bookId);
    const before = this.ids.value;
    if (!before.includes(id)) return;
    const isSameUser = this.auth.whileSameUser();
    const { unsent } = this;
    this.keepUnsent(unsent.filter((other) => other !== id));
    this.show(before.filter((other) => other !== id));
    try {
      await this.confirm('/pwa/library/unpin', { bookId: id });
    } catch (failure) {
      if (isSameUser()) {
        this.keepUnsent(unsent);
        this.show(before);
      }
      throw failure;
    }
  }

  private async reorder(wanted: readonly string[]): Promise<void> {
    const before = this.ids.value;
    const moved = uniqueBookIds(wanted).filter((id) => before.includes(id));
    const order = [...new Set([...moved, ...before])];
    if (isSameOrder(order, before)) return;
    this.show(order);
    await this.confirm('/pwa/library/pinned/reorder', { pinnedBookIds: order }, order).catch(() => undefined);
  }

  private change(make: () => Promise<unknown>): Observable<string[]> {
    return defer(() => from(this.inTurn(make))).pipe(map(() => this.ids.value));
  }

  /** One change after another, each on what the one before has left; none in the name of another user. */
  private inTurn(make: () => Promise<unknown>): Promise<unknown> {
    const isSameUser = this.auth.whileSameUser();
    const turn = this.changes.then(() => isSameUser() && make());
    this.changes = turn.catch(() => undefined);
    return turn;
  }

  private ask(path: string, fields: object): Observable<string[]> {
    return this.calls
      .ask<{ pinnedBookIds: unknown[] }>('plain', path, fields, 'pinnedBookIds')
      .pipe(map(({ pinnedBookIds }) => uniqueBookIds(pinnedBookIds)));
  }

  /** Sends a change and takes over the server's list, or `instead` when that is empty. */
  private async confirm(path: string, fields: object, instead: string[] = []): Promise<void> {
    if (!this.auth.isAuthenticated) return;
    const ids = await firstValueFrom(this.ask(path, fields));
    this.accept(ids.length ? ids : instead);
  }

  private accept(ids: string[]): void {
    this.isLoaded = true;
    this.show(uniqueBookIds([...this.unsent.filter((id) => !ids.includes(id)).reverse(), ...ids]));
  }

  /** The server can be reached: it hears of what was pinned without it. */
  private sendUnsent(): void {
    for (const id of this.unsent) void this.inTurn(async () => this.unsent.includes(id) && this.moveToFront(id));
  }

  private keepUnsent(ids: string[]): void {
    if (isSameOrder(ids, this.unsent)) return;
    this.unsent = ids;
    this.save();
  }

  private show(ids: string[]): void {
    if (isSameOrder(ids, this.ids.value)) return;
    this.ids.set(ids);
    this.save();
    this.announce();
  }

  private announce(): void {
    this.revision.set(this.revision.value + 1);
  }

  private keepCopy(book: MedicalBook): PinnedBook {
    const copy = slimBook(book);
    this.remembered.set(copy.id, copy);
    return copy;
  }

  private save(): void {
    writeSnapshot(this.user ?? '', { ids: this.ids.value, unsent: this.unsent, books: this.getRememberedBooks() });
  }

  private followUser(): void {
    if (this.auth.username === this.user) return;
    this.user = this.auth.username;
    this.isLoaded = false;
    this.remembered.clear();
    this.ids.set(this.restore());
    this.announce();
    if (this.auth.isAuthenticated) this.refresh().subscribe();
  }

  /** What this window stores next must not undo what was pinned in another one. */
  private followOtherWindow(): void {
    const ids = this.restore();
    if (isSameOrder(ids, this.ids.value)) return;
    this.ids.set(ids);
    this.announce();
  }

  /** Answers the stored pins. */
  private restore(): string[] {
    const { ids, unsent, books } = readSnapshot(this.user ?? '');
    this.unsent = unsent;
    books.forEach((book) => this.keepCopy(book));
    return ids;
  }
}
