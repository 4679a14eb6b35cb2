/*
 * Holds the active book with its mode, and a map of modes by book id that is read from local
 * storage once, when the service is created. Choosing a mode for a book updates the map, writes it
 * back whole and, if that book is active, changes the active mode too. Making a book active with a
 * given mode leaves the map alone, so the two may differ.
 */
import { Injectable } from '@angular/core';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { bookOfflineModesKey } from '../../core/settings/storage-keys';
import { readJson, tryWriteText } from '../../core/storage/local-store';
import { getBookId, normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import type { OfflineMode } from '../records/reader-navigation';
import { normalizeOfflineMode } from './reference-mode';

type BookOfflineModes = Record<string, OfflineMode>;

function readStoredModes(): BookOfflineModes {
  const stored = readJson<Record<string, unknown>>(bookOfflineModesKey);
  if (!stored || typeof stored !== 'object' || Array.isArray(stored)) return {};
  // Anything but the exact word `offline` becomes `online`. Ids are trimmed, so " a " and "a" fall
  // together and the later entry wins.
  const modes = Object.entries(stored).map(([id, mode]) => [id.trim(), mode === 'offline' ? 'offline' : 'online']);
  return Object.fromEntries(modes.filter(([id]) => id));
}

/** Which book the user is in, and whether each book is read from the server or from its package. */
@Injectable({ providedIn: 'root' })
export class OfflineContextService {
  private activeBook: MedicalBook | null = null;
  private activeMode: OfflineMode = 'online';
  private readonly modesByBookId = readStoredModes();

  /** Without a mode the book's own counts; without a book only the book is forgotten. */
  setActiveBook(book: MedicalBook | null, mode?: OfflineMode | null): void {
    this.activeBook = book;
    if (!book) return;
    const id = getBookId(book);
    // The given mode comes first, then the book's own; a book without an id keeps the mode that
    // was active before.
    this.activeMode = normalizeOfflineMode(mode ?? (id ? this.getModeForBook(id) : this.activeMode));
  }

  setActiveMode(mode: OfflineMode): void {
    this.activeMode = normalizeOfflineMode(mode);
    const id = getBookId(this.activeBook);
    if (id) this.setModeForBook(id, this.activeMode);
  }

  getActiveBook(): MedicalBook | null {
    return this.activeBook;
  }

  getActiveMode(): OfflineMode {
    return this.activeMode;
  }

  getModeForBook(bookId: unknown): OfflineMode {
    return normalizeOfflineMode(this.modesByBookId[normalizeBookId(bookId)]);
  }

  hasPersistedModeForBook(bookId: unknown): boolean {
    // Tells a stored `online` from no choice at all, which `getModeForBook` answers alike.
    // `Object.hasOwn` keeps inherited names such as "constructor" from counting as ids.
    return !isPlainWebBuild() && Object.hasOwn(this.modesByBookId, normalizeBookId(bookId));
  }

  setModeForBook(bookId: unknown, mode: OfflineMode): void {
    const id = normalizeBookId(bookId);
    if (!id) return;
    this.modesByBookId[id] = normalizeOfflineMode(mode);
    tryWriteText(bookOfflineModesKey, JSON.stringify(this.modesByBookId));
    // Choosing a mode for another book must not change how the active one is read.
    if (getBookId(this.activeBook) === id) this.activeMode = this.modesByBookId[id];
  }

  /** The given book, else the active one when it is the book with this id. */
  resolveBook(bookId: unknown, book?: MedicalBook | null): MedicalBook | null {
    if (book) return book;
    return this.activeBook && String(this.activeBook.id) === String(bookId) ? this.activeBook : null;
  }
}
