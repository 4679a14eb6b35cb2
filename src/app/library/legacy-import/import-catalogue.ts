/*
 * Gathers book records from the cache, the remembered pins, the kept library pages and the library
 * itself into one map by book id. The sources are put in a list from old to new, so their order
 * decides which record stays when several have the same id.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { CacheService } from '../../core/storage/cache.service';
import { storedKeys } from '../../core/storage/local-store';
import { BookService } from '../books/book.service';
import { PinnedBooksService } from '../pins/pinned-books.service';
import { getBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import { buildGuestUpToDateBook } from '../clinical-reference/reference-book';
import { UpToDateService } from '../clinical-reference/uptodate.service';

/** Every book that the app knows by now, by id: found folders say less of their books than the catalogue. */
@Injectable({ providedIn: 'root' })
export class ImportCatalogue {
  private readonly books = inject(BookService);
  private readonly cache = inject(CacheService);
  private readonly pins = inject(PinnedBooksService);
  private readonly uptodate = inject(UpToDateService);

  async load(): Promise<Map<string, MedicalBook>> {
    // Both requests run together, and each failure turns into an empty answer, so an import
    // without a connection still gets the books kept on the device.
    const [library, reference] = await Promise.all([
      firstValueFrom(this.books.loadLibrary()).catch(() => []),
      firstValueFrom(this.uptodate.loadUpToDateBook()).catch(() => null),
    ]);
    const known = [
      ...(this.cache.get<MedicalBook[]>('dashboard:books') ?? []),
      ...this.pins.getRememberedBooks(),
      ...this.keptPages(),
      ...library,
      reference ?? buildGuestUpToDateBook(),
    ];
    // What stands later is newer and wins.
    return new Map(known.filter((book) => getBookId(book)).map((book) => [getBookId(book), book]));
  }

  private keptPages(): MedicalBook[] {
    // Stored keys carry the cache's prefix, but the cache is asked without it: with a prefix "c:",
    // "c:library:books:1" is read as "library:books:1".
    const { prefix } = this.cache;
    const keys = storedKeys((key) => key.startsWith(`${prefix}library:books:`));
    return keys.flatMap((key) => this.cache.get<{ books?: MedicalBook[] }>(key.slice(prefix.length))?.books ?? []);
  }
}
