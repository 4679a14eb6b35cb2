import { inject, Injectable } from '@angular/core';
import { AuthService } from '../../../core/session/auth.service';
import type { ShownArticle } from '../shown-article';

/** Notes that were typed but not stored, until they are. They stay with the person who typed them. */
@Injectable({ providedIn: 'root' })
export class UnsavedNotes {
  private readonly auth = inject(AuthService);
  private readonly texts = new Map<string, string>();

  of(article: ShownArticle): string | undefined {
    return this.texts.get(this.keyOf(article));
  }

  keep(article: ShownArticle, text: string): void {
    this.texts.set(this.keyOf(article), text);
  }

  drop(article: ShownArticle): void {
    this.texts.delete(this.keyOf(article));
  }

  private keyOf({ bookId, contentId }: ShownArticle): string {
    return JSON.stringify([this.auth.username, String(bookId), String(contentId)]);
  }
}
