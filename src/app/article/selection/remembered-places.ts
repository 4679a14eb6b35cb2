import { inject, Injectable } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { markedPlacesPrefix } from '../../core/settings/storage-keys';
import { readJson, removeText, tryWriteText } from '../../core/storage/local-store';
import { BookService } from '../../library/books/book.service';
import { removedHighlightColour } from '../../toolkit/highlights/highlight-colours';
import type { MarkedPlace } from '../../toolkit/highlights/marked-places';
import type { ShownArticle } from '../shown-article';

interface Remembered {
  article: string;
  text: string;
  places: MarkedPlace[];
}

type Article = Pick<ShownArticle, 'bookId' | 'contentId'>;

/** In characters of the store. */
const mostOfAll = 100_000;

/**
 * The server keeps the text of a highlight only. Where an article has it several times, this device remembers which one
 * its person marked: "500 mg daily" under "Children" must not come back under "Adults".
 */
@Injectable({ providedIn: 'root' })
export class RememberedPlaces {
  private readonly auth = inject(AuthService);

  constructor() {
    inject(BookService).contentHighlightChanges$.subscribe(({ bookId, contentId, highlightedText, colour }) => {
      if (colour === removedHighlightColour) this.remember({ bookId, contentId }, highlightedText, []);
    });
  }

  /** By the text of each highlight. */
  of(article: Article): Map<string, MarkedPlace[]> {
    const key = keyOf(article);
    return new Map(this.read().flatMap((known) => (known.article === key ? [[known.text, known.places]] : [])));
  }

  /** Without places the text is forgotten. */
  remember(article: Article, text: string, places: MarkedPlace[]): void {
    const key = keyOf(article);
    const before = this.read();
    const others = before.filter((known) => known.article !== key || known.text !== text);
    if (!places.length && others.length === before.length) return;
    const newest = [...(places.length ? [{ article: key, text, places }] : []), ...others];
    let room = mostOfAll;
    const kept = newest.filter((known) => (room -= JSON.stringify(known).length) >= 0);
    if (kept.length) tryWriteText(this.storeKey, JSON.stringify(kept));
    else removeText(this.storeKey);
  }

  private get storeKey(): string {
    return markedPlacesPrefix + this.auth.username;
  }

  private read(): Remembered[] {
    const known = readJson<Remembered[]>(this.storeKey);
    return Array.isArray(known) ? known.filter((one) => Array.isArray(one?.places)) : [];
  }
}

const keyOf = ({ bookId, contentId }: Article) => JSON.stringify([String(bookId), String(contentId)]);
