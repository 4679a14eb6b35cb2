import { Injectable } from '@angular/core';
import type { ReadingPlace } from './reading-place';

interface Article {
  bookId: string;
  contentId: string;
}

/** Where somebody reads in a chapter while its other language opens: both have the same pieces of text. */
@Injectable({ providedIn: 'root' })
export class PlaceAcrossLanguages {
  private kept: { article: Article; place: ReadingPlace } | null = null;

  keep({ bookId, contentId }: Article, place: ReadingPlace): void {
    this.kept = { article: { bookId, contentId }, place };
  }

  /** Once, and for that chapter only. */
  take({ bookId, contentId }: Article): ReadingPlace | null {
    const { kept } = this;
    this.kept = null;
    return kept?.article.bookId === bookId && kept.article.contentId === contentId ? kept.place : null;
  }
}
