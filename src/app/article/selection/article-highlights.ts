import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom } from 'rxjs';
import { articleNotesMarker } from '../../core/records/book-records';
import { AuthService } from '../../core/session/auth.service';
import { foldSpaces } from '../../core/text/fold-text';
import { latestRequest } from '../../core/state/latest-request';
import { DialogsService } from '../../core/ui/dialogs.service';
import { inPieces } from '../../core/ui/in-pieces';
import { BookService } from '../../library/books/book.service';
import { readerMarkTexts } from '../../library/books/texts';
import type { ContentInfo } from '../../library/records/content-records';
import { removedHighlightColour } from '../../toolkit/highlights/highlight-colours';
import {
  applyHighlight,
  findHighlightMark,
  markedPlacesOf,
  recolourHighlight,
  removeHighlight,
  removeHighlightByText,
  restoreHighlights,
} from '../../toolkit/highlights/highlight-engine';
import { plainTextOfHighlight } from '../../toolkit/highlights/highlighted-text';
import { wholeText, type MarkedPlace } from '../../toolkit/highlights/marked-places';
import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import { scrollToMark } from '../../toolkit/search/in-article-search';
import { isSameArticle, type ShownArticle } from '../shown-article';
import { readerTexts } from '../texts';
import { HighlightSaves } from './highlight-saves';
import { RememberedPlaces } from './remembered-places';

const focusClass = 'content-highlight--focus';
const focusMs = 2600;
/** Nobody reads longer ones in a list, and the tap that makes one must not wait. */
const longestPassage = 2000;

interface ShownHighlights {
  article: ShownArticle;
  body: HTMLElement;
  /** Colours that the server has, by text. */
  stored: Map<string, string>;
  /** The newest change of each text. */
  changes: Map<string, object>;
}

/**
 * The highlights of the article that a page shows. The page changes at once; what the server does not take is undone.
 * Each page has its own (`providers: [ArticleHighlights]`).
 */
@Injectable()
export class ArticleHighlights {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly dialogs = inject(DialogsService);
  private readonly places = inject(RememberedPlaces);
  private readonly saves = inject(HighlightSaves);
  private readonly restoring = latestRequest();
  private shown: ShownHighlights | null = null;
  private focusTimer?: ReturnType<typeof setTimeout>;
  /** What the reader is told when the server gave no reason. */
  notSavedText: string = readerMarkTexts.highlightNotSaved;

  constructor() {
    this.books.contentHighlightChanges$.pipe(takeUntilDestroyed()).subscribe((change) => this.follow(change));
  }

  /** The page shows another article, or none yet. */
  forget(): void {
    this.restoring.cancel();
    clearTimeout(this.focusTimer);
    this.shown = null;
  }

  /** Puts the saved highlights into an article that was just shown; then leads to the one with the given text. */
  async restore(article: ShownArticle, body: HTMLElement, focusText: string, scroller?: ContentScroller | null): Promise<void> {
    this.forget();
    this.shown = { article, body, stored: new Map(), changes: new Map() };
    if (!this.auth.isAuthenticated) return;
    const isCurrent = this.restoring.begin();
    await this.saves.settled();
    const records = await firstValueFrom(this.books.loadContentInfo(article.bookId, article.contentId));
    if (!isCurrent()) return;
    const { stored, changes } = this.shown;
    const places = this.places.of(article);
    // What the reader marked meanwhile has its place.
    const missing = records.filter(({ highlightedText: text }) => !changes.has(text));
    for (const { highlightedText: text, colour } of missing) stored.set(text, colour);
    restoreHighlights(
      body,
      missing.map((record) => ({ ...record, places: places.get(record.highlightedText) })),
    );
    if (focusText) this.focus(body, focusText, scroller);
  }

  apply(range: Range, colour: string): void {
    const text = this.shown && applyHighlight(range, colour, this.shown.body);
    if (text) void this.save(text, removedHighlightColour, colour);
  }

  recolour(mark: HTMLElement, colour: string): void {
    const before = mark.dataset['colour'] ?? colour;
    const text = recolourHighlight(mark, colour);
    if (text) void this.save(text, before, colour);
  }

  remove(mark: HTMLElement): void {
    const before = mark.dataset['colour'] ?? removedHighlightColour;
    const text = removeHighlight(mark);
    if (text) void this.save(text, before, removedHighlightColour);
  }

  private async save(text: string, before: string, colour: string): Promise<void> {
    const { shown } = this;
    if (!shown) return;
    const { article, stored, changes } = shown;
    const { bookId, contentId, title } = article;
    const record = { bookId: String(bookId), contentId: String(contentId), contentTitle: title, highlightedText: text, colour };
    if (!stored.has(text)) stored.set(text, before);
    changes.set(text, record);
    const placesBefore = this.places.of(article).get(text);
    if (colour !== removedHighlightColour) {
      this.places.rememberPassage(article, text, passageAsRead(shown.body, text));
      void this.rememberPlaces(shown, text);
    }
    const error = await this.saves.send(record, this);
    if (!error) {
      stored.set(text, colour);
      // An earlier removal that was stored only now has taken the memory along.
      if (colour !== removedHighlightColour) void this.rememberPlaces(shown, text);
      return;
    }
    const reason = error === readerMarkTexts.highlightNotSaved ? this.notSavedText : error;
    void this.dialogs.toast(reason, { color: 'danger', duration: 3200 });
    if (changes.get(text) !== record || !shown.body.isConnected) return;
    showAs(shown.body, text, stored.get(text)!, placesBefore);
    void this.rememberPlaces(shown, text);
  }

  private async rememberPlaces(shown: ShownHighlights, text: string): Promise<void> {
    if (shown !== this.shown) return;
    const change = shown.changes.get(text);
    const isSameUser = this.auth.whileSameUser();
    const isCurrent = () => shown.changes.get(text) === change && isSameUser();
    const places = await inPieces(markedPlacesOf(shown.body, text), isCurrent);
    if (places && isCurrent()) this.places.remember(shown.article, text, places);
  }

  /** A highlight that was removed in a list of highlights leaves the open article too. */
  private follow({ bookId, contentId, highlightedText: text, colour }: ContentInfo): void {
    if (!this.shown || !text || text === articleNotesMarker || colour !== removedHighlightColour) return;
    if (!isSameArticle(this.shown.article, { bookId, contentId }) || this.saves.isEcho(text, this)) return;
    this.shown.stored.set(text, colour);
    removeHighlightByText(this.shown.body, text);
  }

  private focus(body: HTMLElement, text: string, scroller?: ContentScroller | null): void {
    const mark = findHighlightMark(body, text);
    if (!mark) return this.showUnmarked(body, text, scroller);
    mark.classList.add(focusClass);
    void scrollToMark(mark, scroller);
    this.focusTimer = setTimeout(() => mark.classList.remove(focusClass), focusMs);
  }

  /** The highlights could not be loaded, or the passage was rewritten since it was marked. */
  private showUnmarked(body: HTMLElement, text: string, scroller?: ContentScroller | null): void {
    const passage = wholeText(body).placesOf(text)[0]?.node.parentElement;
    if (passage) void scrollToMark(passage, scroller);
    else void this.dialogs.toast(readerTexts.passageGone, { duration: 5000 });
  }
}

/** Empty when its text says the same. */
function passageAsRead(body: HTMLElement, text: string): string {
  const mark = text.length < longestPassage && findHighlightMark(body, text);
  const passage = mark ? plainTextOfHighlight(mark) : '';
  return foldSpaces(passage) === text ? '' : passage;
}

/** Shows a highlight as the server has it: in that colour and where it was, or not at all. */
function showAs(body: HTMLElement, text: string, colour: string, places?: MarkedPlace[]): void {
  removeHighlightByText(body, text);
  if (colour !== removedHighlightColour) restoreHighlights(body, [{ highlightedText: text, colour, places }]);
}
