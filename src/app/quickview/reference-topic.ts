import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { loadFailureOf } from '../article/load-failure';
import { uptodateBookId } from '../core/settings/fixed-ids';
import { failureText } from '../core/transport/failure-text';
import { BookService } from '../library/books/book.service';
import { UpToDateService } from '../library/clinical-reference/uptodate.service';
import { zelvaneTexts } from './texts';

/** A topic as the server has it now, or the reason why there is none; null in its place asks for signing in. */
export type ReferenceTopic = { title: string; html: string; bookVersion?: number } | { failure: string | null };

/** Reads topics of the clinical reference. They come from the server, whatever way the reference is read elsewhere. */
@Injectable({ providedIn: 'root' })
export class ReferenceTopics {
  private readonly books = inject(BookService);
  private readonly reference = inject(UpToDateService);

  /** `onBook` hears when the reference itself was found. */
  async load(contentId: string, onBook: () => void = () => {}): Promise<ReferenceTopic> {
    try {
      const book = await firstValueFrom(this.reference.loadUpToDateBook());
      this.reference.syncOfflineContext(book);
      onBook();
      const loaded = this.books.loadContent(uptodateBookId, contentId, { book, offlineMode: 'online' });
      const payload = await firstValueFrom(loaded);
      const { title = '', contentHtml = '', version, error } = payload;
      const failure = loadFailureOf(payload);
      if (failure !== undefined) return { failure: failure && (error ? failure : zelvaneTexts.topicFailed) };
      return { title: title.trim(), html: contentHtml, bookVersion: version ?? book.version };
    } catch (failure) {
      return { failure: failureText(failure, zelvaneTexts.topicFailed) };
    }
  }
}
