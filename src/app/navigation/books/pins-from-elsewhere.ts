import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { BookService } from '../../library/books/book.service';
import { PinnedBooksService } from '../../library/pins/pinned-books.service';

/**
 * Books that somebody pinned on another device are known here only by their ids until the list happens to reach them.
 * Their records are fetched, so that a new device shows the reader's own shelf at once.
 */
@Injectable({ providedIn: 'root' })
export class PinsFromElsewhere {
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly pins = inject(PinnedBooksService);
  /** On their way, or unknown to the server. */
  private readonly asked = new Set<string>();

  async fetch(ids: readonly string[]): Promise<void> {
    for (const id of ids) {
      if (!this.connectivity.isApiAvailable) return;
      if (this.asked.has(id) || this.pins.getRememberedBook(id)) continue;
      this.asked.add(id);
      const book = await firstValueFrom(this.books.loadBookById(id)).catch(() => undefined);
      // Without an answer the reader's shelf is not whole: the next occasion asks again.
      if (book !== null) this.asked.delete(id);
      if (this.pins.isPinned(id)) this.pins.rememberBook(book);
    }
  }
}
