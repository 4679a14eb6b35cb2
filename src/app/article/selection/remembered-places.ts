import { inject, Injectable } from '@angular/core';
import type { ContentInfo, ListedHighlight } from '../../core/records/book-records';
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
  /** As it reads on the page, if that is not its text. */
  passage?: string;
}

type Article = Pick<ShownArticle, 'bookId' | 'contentId'>;

/** In characters of the store. */
const mostOfAll = 200_000;

/**
 * The server keeps the text of a highlight only. Where an article has it several times, this device remembers which one
 * its person marked: "500 mg daily" under "Children" must not come back under "Adults". Nor must lists say "Do give" where
 * the page says "Do not give".
 */
@Injectable({ providedIn: 'root' })
export class RememberedPlaces {
  private readonly auth = inject(AuthService);

  constructor() {
    inject(BookService).contentHighlightChanges$.subscribe(({ bookId, contentId, highlightedText, colour }) => {
      if (colour === removedHighlightColour) this.change({ bookId, contentId }, highlightedText, { places: [], passage: '' });
    });
  }

  /** By the text of each highlight. */
  of(article: Article): Map<string, MarkedPlace[]> {
    const key = keyOf(article);
    return new Map(this.read().flatMap((known) => (known.article === key ? [[known.text, known.places]] : [])));
  }

  /** The highlights of a book as they read on its pages. */
  asRead(bookId: string, highlights: readonly ContentInfo[]): ListedHighlight[] {
    const passages = new Map(this.read().map(({ article, text, passage }) => [article + text, passage]));
    return highlights.map((highlight) => {
      const { contentId, highlightedText } = highlight;
      const passage = passages.get(keyOf({ bookId, contentId }) + highlightedText);
      return passage ? { ...highlight, passage } : highlight;
    });
  }

  /** None when the text stands in its article only once. */
  remember(article: Article, text: string, places: MarkedPlace[]): void {
    this.change(article, text, { places });
  }

  /** Empty when the text says the same. */
  rememberPassage(article: Article, text: string, passage: string): void {
    this.change(article, text, { passage });
  }

  private change(article: Article, text: string, changed: Partial<Remembered>): void {
    const key = keyOf(article);
    const before = this.read();
    const isMeant = (known: Remembered) => known.article === key && known.text === text;
    const now: Remembered = { places: [], ...before.find(isMeant), ...changed, article: key, text };
    const others = before.filter((known) => !isMeant(known));
    const isKept = now.places.length > 0 || !!now.passage;
    if (!isKept && others.length === before.length) return;
    const all = [...(isKept ? [now] : []), ...others];
    // A mark at the wrong dose is worse than a passage that reads badly.
    const newest = [...all.filter(({ places }) => places.length), ...all.filter(({ places }) => !places.length)];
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
