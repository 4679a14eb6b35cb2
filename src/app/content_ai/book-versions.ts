import { inject, Injectable } from '@angular/core';
import { catchError, firstValueFrom, of, timeout } from 'rxjs';
import { BookService } from '../library/books/book.service';
import { finiteVersion, type ContentAiContext } from './content-ai-records';

const longestWaitMs = 4000;

/**
 * Translations are kept by the version of their book, which a page that has just opened may not know yet: looked for
 * without it, a translation would be missed, and made anew.
 */
@Injectable({ providedIn: 'root' })
export class BookVersions {
  private readonly books = inject(BookService);
  private readonly known = new Map<string, Promise<number | undefined>>();

  /** The context with the version, if anybody knows it. */
  async complete<Context extends ContentAiContext>(context: Context): Promise<Context> {
    const bookId = context.bookId.trim();
    if (context.bookVersion !== undefined || context.isOldEdition || !bookId) return context;
    const asked = this.known.get(bookId) ?? this.load(bookId);
    this.known.set(bookId, asked);
    const bookVersion = await asked;
    if (bookVersion === undefined) this.known.delete(bookId);
    return bookVersion === undefined ? context : { ...context, bookVersion };
  }

  private async load(bookId: string): Promise<number | undefined> {
    const book = this.books.loadBookById(bookId).pipe(
      timeout(longestWaitMs),
      catchError(() => of(null)),
    );
    return finiteVersion((await firstValueFrom(book))?.version);
  }
}
