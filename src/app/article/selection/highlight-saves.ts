import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { BookService } from '../../library/books/book.service';
import type { ContentInfo } from '../../library/records/content-records';

/**
 * Sends changed highlights one after another: a recolouring that overtakes a removal would bring the highlight back.
 * It outlives the pages, so that nothing is lost when one is left at once.
 */
@Injectable({ providedIn: 'root' })
export class HighlightSaves {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private newest: Promise<unknown> = Promise.resolve();
  private onItsWay: { owner: object; text: string } | null = null;

  /** Ends with the reason why it was not stored, or with nothing. */
  send(record: ContentInfo, owner: object): Promise<string | undefined> {
    const isSameUser = this.auth.whileSameUser();
    const saved = this.newest.then(async () => {
      // What had to wait is never stored in the next user's name.
      if (!isSameUser()) return undefined;
      this.onItsWay = { owner, text: record.highlightedText };
      const { error } = await firstValueFrom(this.books.saveContentInfo(record));
      this.onItsWay = null;
      return error;
    });
    this.newest = saved;
    return saved;
  }

  /** Whether news of a stored highlight are only the echo of what this owner sent. */
  isEcho(text: string, owner: object): boolean {
    return this.onItsWay?.owner === owner && this.onItsWay.text === text;
  }

  /** Ends when everything is stored that was to be stored until now. */
  async settled(): Promise<void> {
    await this.newest;
  }
}
