import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { BookService } from '../../library/books/book.service';
import type { ContentInfo } from '../../library/records/content-records';
import { UnsentHighlights } from './unsent-highlights';

/**
 * Sends changed highlights one after another: a recolouring that overtakes a removal would bring the highlight back.
 * It outlives the pages, so that nothing is lost when one is left at once.
 */
@Injectable({ providedIn: 'root' })
export class HighlightSaves {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  /** Whose page tells what became of them; all others were left behind by an app that ended. */
  private readonly followed = new Set<string>();
  private newest: Promise<unknown> = Promise.resolve();
  private onItsWay: { owner: object; text: string } | null = null;

  /** Ends with the reason why it was not stored, or with nothing. */
  send(record: ContentInfo, owner: object): Promise<string | undefined> {
    const unsent = new UnsentHighlights(this.auth.username);
    return this.sendInTurn(unsent, unsent.add(record), record, owner);
  }

  /** Whether news of a stored highlight are only the echo of what this owner sent. */
  isEcho(text: string, owner: object): boolean {
    return this.onItsWay?.owner === owner && this.onItsWay.text === text;
  }

  /** Ends when everything is stored that was to be stored until now, also before the app was started anew. */
  async settled(): Promise<void> {
    const unsent = new UnsentHighlights(this.auth.username);
    for (const { id, record } of unsent.read()) {
      if (!this.followed.has(id)) void this.sendInTurn(unsent, id, record, unsent);
    }
    await this.newest;
  }

  private sendInTurn(unsent: UnsentHighlights, id: string, record: ContentInfo, owner: object): Promise<string | undefined> {
    this.followed.add(id);
    const isSameUser = this.auth.whileSameUser();
    const saved = this.newest.then(async () => {
      // What had to wait is never stored in the next user's name, and is sent when its own is back.
      if (!isSameUser()) {
        this.followed.delete(id);
        return undefined;
      }
      this.onItsWay = { owner, text: record.highlightedText };
      const { error } = await firstValueFrom(this.books.saveContentInfo(record));
      this.onItsWay = null;
      // A failure that nobody is told of is none yet: it is sent again with the next article.
      const isTold = owner !== unsent && isSameUser();
      if (error && !isTold) this.followed.delete(id);
      else unsent.drop(id);
      return error;
    });
    this.newest = saved;
    return saved;
  }
}
