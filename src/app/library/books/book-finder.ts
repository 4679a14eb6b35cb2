import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { noInternetMessage } from '../../core/texts';
import { connectionOr } from '../../core/transport/failure-text';
import type { MedicalBook } from '../records/medical-book';
import { BookService } from './book.service';

const askAgainMs = 5000;

/** Finds the record of a book that a page cannot do without. */
@Injectable({ providedIn: 'root' })
export class BookFinder {
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);

  /**
   * Null for a book that does not exist. A server that is silent, since it is busy or cannot be reached, is asked again
   * for as long as the answer `isWanted`; each time `onSilence` hears of it, with the words for a
   * connection that is gone if that is why, and may answer with a book that will do.
   */
  async find(
    bookId: string,
    isWanted: () => boolean,
    onSilence: (why: string) => MedicalBook | undefined | void,
  ): Promise<MedicalBook | null> {
    while (isWanted()) {
      let failure: unknown;
      const found = await firstValueFrom(this.books.loadBookById(bookId)).catch((reason: unknown) => {
        failure = reason;
        return undefined;
      });
      // Without the server only the books on this device are known.
      if (found || (found === null && this.connectivity.isApiAvailable)) return found;
      const why = this.connectivity.isApiAvailable ? connectionOr(failure, '') : noInternetMessage;
      const standIn = isWanted() && onSilence(why);
      if (standIn) return standIn;
      await new Promise((next) => setTimeout(next, askAgainMs));
    }
    return null;
  }
}
