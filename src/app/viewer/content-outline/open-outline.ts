/*
 * Loads the outline of one article and holds it as signals for the page, in English and, once
 * translated, in Persian. `loadOutline` clears everything and requests the outline. It then shows
 * it, sets an error, or asks which page should open instead. Every load starts a new request in
 * `loads`, and each step that waited checks `isCurrent` before it writes, so answers for an
 * earlier article are dropped. The methods that translate or describe the outline read the query
 * stored by the latest load.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { publishers } from '../../core/records/publishers';
import { latestRequest } from '../../core/state/latest-request';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import type { ContentAiContext } from '../../content_ai/content-ai-records';
import { ContentAiService } from '../../content_ai/content-ai.service';
import { outlineCacheId } from '../../content_ai/outline-content-id';
import { BookService } from '../../library/books/book.service';
import { OfflineBookReaderService } from '../../library/offline/offline-book-reader.service';
import type { ContentOutline } from '../../library/records/content-records';
import { prepareOutlineHtml } from '../../toolkit/html/prepare';
import { textOf } from '../../toolkit/html/element-text';
import { readHtml } from '../../toolkit/html/read-html';
import { buildSpringerFiguresList, type FigureImageMap } from '../../toolkit/media/springer-figures';
import { ReaderBook } from '../../article/reader-book';
import { readerTexts } from '../../article/texts';
import { keepOutlineLanguage, readOutlineLanguage, type OutlineLanguage } from '../../article/topic/outline-language';
import { signInFirst, type Destination } from '../../article/ways/open-page';
import { explainsItself, LoadDiagnostics } from '../load-diagnostics';
import { viewerTexts } from '../texts';
import type { TopicQuery } from '../topic-query';
import { pageWithoutOutline, type ShownOutline } from './outline-tap';

export interface LoadedOutline {
  /**
   * Already prepared for display, with the figures list built in. The translation is made from
   * this text, and the cached one is looked up by it.
   */
  html: string;
  /**
   * Heading found in the outline itself, or the title from the query if the outline has none.
   */
  title: string;
  figureImageMap: FigureImageMap;
  /**
   * Entries that are not strings, or are blank, have been removed.
   */
  imageIds: string[];
}

/** The outline that the page is to show, in English or Persian. */
@Injectable()
export class OpenOutline {
  private readonly auth = inject(AuthService);
  private readonly book = inject(ReaderBook);
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly contentAi = inject(ContentAiService);
  private readonly diagnostics = inject(LoadDiagnostics);
  private readonly reader = inject(OfflineBookReaderService);
  private readonly loads = latestRequest();
  private query!: TopicQuery;
  /**
   * Belongs to the latest load and is replaced by the next one. Code that waits has to copy it
   * first: asked through the field after an `await`, it would answer for the newer load.
   */
  private isCurrent = () => false;

  /**
   * Starts as true, so the page waits from its first render. It also stays true when a load ends
   * with another page to open, since nothing is to be shown here then.
   */
  readonly loading = signal(true);
  readonly error = signal('');
  readonly english = signal<LoadedOutline | null>(null);
  /**
   * Kept when the reader returns to English, so that switching again needs no new request. The
   * next load empties it.
   */
  private readonly persianHtml = signal('');
  readonly language = signal<OutlineLanguage>('en');
  readonly outlineTranslating = signal(false);
  /**
   * Tells whether Persian can be had without a new translation: one was found in the cache or has
   * been made since loading.
   */
  readonly persianTranslationCached = signal(false);
  readonly html = computed(() => (this.language() === 'fa' ? this.persianHtml() : (this.english()?.html ?? '')));
  readonly title = computed(() => this.english()?.title ?? '');
  readonly edition = computed(() => this.english() && this.book.editionNote());

  /** Ends with the page to open in its place, if there is no outline to show. */
  async loadOutline(query: TopicQuery): Promise<Destination | null> {
    // From here on, all earlier loads and their translations count as outdated.
    this.isCurrent = this.loads.begin();
    const { isCurrent } = this;
    this.query = query;
    this.loading.set(true);
    this.error.set('');
    // Cleared before the request, so that no text of the previous article stands under the new
    // query while it runs.
    this.english.set(null);
    this.persianHtml.set('');
    this.language.set('en');
    this.outlineTranslating.set(false);
    this.persianTranslationCached.set(false);
    if (!query.contentId) return this.fail(readerTexts.noIds);
    const outline = await this.request();
    if (!isCurrent()) return null;
    const { error } = outline;
    // An error that explains itself, such as a missing connection, is shown as it is. Any other
    // error, and an outline that is blank, goes on to `findOtherPage`.
    if (error && explainsItself(error)) return this.fail(error);
    if (outline.outlineHtml?.trim() && !error) return this.show(outline);
    return this.findOtherPage(isCurrent);
  }

  /** An answer that arrives after the page was left changes nothing. */
  cancel(): void {
    this.loads.cancel();
  }

  /** What taps and the pages that follow need to know. */
  shown(address: string): ShownOutline {
    const { query } = this;
    const { book, offlineMode } = this.book.options();
    const { isAuthenticated: isSignedIn } = this.auth;
    // The title from the query serves until the outline has brought its own.
    const title = this.title() || query.title;
    return { query, title, language: this.language(), book, bookType: this.book.bookType(), offlineMode, isSignedIn, address };
  }

  async translateOutline(): Promise<void> {
    const english = this.english();
    // Does nothing without an outline, during a running translation or when Persian is already
    // shown, so a second press sends no second request.
    if (!english || this.outlineTranslating() || this.language() === 'fa') return;
    // Copied before the wait. If another article is loaded meanwhile, the result is dropped below,
    // and the busy flag, by then in the hands of the newer load, is left alone.
    const { isCurrent } = this;
    if (!this.persianHtml()) {
      this.outlineTranslating.set(true);
      const translated = await this.contentAi
        .translateOutlineHtml(english.html, english.title, this.context)
        .finally(() => isCurrent() && this.outlineTranslating.set(false));
      // Without any HTML the outline stays English and no language is remembered.
      if (!isCurrent() || !translated?.html) return;
      this.persianHtml.set(translated.html);
    }
    this.persianTranslationCached.set(true);
    this.setLanguage('fa');
  }

  restoreEnglishOutline(): void {
    this.setLanguage('en');
  }

  /** Under what the Persian outline is kept, apart from its article. */
  private get context(): ContentAiContext {
    const { bookId, contentId } = this.query;
    return { bookId, contentId: outlineCacheId(contentId), ...this.book.editionForAi() };
  }

  /**
   * The choice is remembered under the content id, and `show` reads it there at the next visit.
   */
  private setLanguage(language: OutlineLanguage): void {
    this.language.set(language);
    keepOutlineLanguage(this.query.contentId, language);
  }

  /**
   * A failed request comes back as a record with `error` and is not thrown, so callers have one
   * form to check. `tellsWhy` is false for the second try, which keeps one failed load from being
   * reported twice.
   */
  private async request(tellsWhy = true): Promise<ContentOutline> {
    const { bookId, contentId } = this.query;
    try {
      const outline = await firstValueFrom(this.books.loadContentOutline(bookId, contentId, this.book.options()));
      const { error } = outline;
      if (error && tellsWhy) this.diagnostics.tell(viewerTexts.outlineFailed, 'outline-load-error', contentId, error);
      return outline;
    } catch {
      if (tellsWhy) this.diagnostics.tell(viewerTexts.outlineBroke, 'outline-exception', contentId, '');
      return { error: readerTexts.loadFailed };
    }
  }

  private show({ outlineHtml = '', figureImageMap = {}, imageIds = [] }: ContentOutline): null {
    const { contentId, title, archiveFolderName } = this.query;
    // The title is read from the HTML as it arrived. The figures are built in first and then
    // prepared together with the rest.
    this.english.set({
      html: prepareOutlineHtml(buildSpringerFiguresList(outlineHtml, figureImageMap), contentId),
      title: titleInOutline(outlineHtml) || title,
      figureImageMap,
      imageIds: imageIds.filter((id) => typeof id === 'string' && id.trim()),
    });
    this.loading.set(false);
    if (!this.isReference) return null;
    // Not awaited, so the English outline appears at once and the flag follows.
    void this.refreshPersianTranslationCacheFlag();
    // The remembered language applies to the current edition only; one from an archive folder
    // opens in English. As loading has emptied the Persian text, it has to be requested again, and
    // without a connection the page stays English.
    const wantsPersian = !archiveFolderName && readOutlineLanguage(contentId) === 'fa';
    if (wantsPersian && this.connectivity.isOnline) void this.translateOutline();
    return null;
  }

  get isReference(): boolean {
    return this.books.isUptodate2Book(this.query.bookId, this.book.resolveActiveBook());
  }

  private async refreshPersianTranslationCacheFlag(): Promise<void> {
    const { isCurrent } = this;
    const english = this.english();
    const { book, offlineMode } = this.book.options();
    // When reading from offline data the cache is not asked, and the flag keeps the false that
    // loading gave it.
    if (!english || (offlineMode === 'offline' && this.reader.shouldUseOfflineData(book, 'offline'))) return;
    const known = await this.contentAi.peekCachedHtmlTranslation(english.html, this.context).catch(() => null);
    // A translation may have ended while the cache was being asked. Looking at `persianHtml` as
    // well keeps an empty answer from setting the flag back to false.
    if (isCurrent()) this.persianTranslationCached.set(!!known || !!this.persianHtml());
  }

  /** The article without an outline opens whole. What could not be read a moment ago may be there now. */
  private async findOtherPage(isCurrent: () => boolean): Promise<Destination | null> {
    const { bookId, contentId, title } = this.query;
    const options = this.book.options();
    const { isAuthenticated } = this.auth;
    // A lookup that fails becomes null. It then skips both destinations and the second request,
    // and ends in the general error.
    const answer = await firstValueFrom(
      this.books.resolveContentEntryRoute(bookId, contentId, title, isAuthenticated, options),
    ).catch(() => null);
    if (!isCurrent()) return null;
    if (answer?.type === 'login') return { ...signInFirst(answer.returnUrl), replaces: true };
    if (answer?.type === 'viewer') return pageWithoutOutline(this.shown(''));
    // Reached when the lookup names neither sign-in nor the article, as with `outline`: the
    // library has one after all, so it is requested once more, this time without a report.
    const outline = answer && (await this.request(false));
    if (!isCurrent()) return null;
    return outline?.outlineHtml?.trim() && !outline.error ? this.show(outline) : this.fail(readerTexts.loadFailed);
  }

  /**
   * Returns null so that callers can end with it in one statement: an error is shown here and no
   * other page opens.
   */
  private fail(text: string): null {
    this.error.set(text);
    this.loading.set(false);
    return null;
  }
}

/**
 * Joined with commas, the selectors form one CSS selector list: `.a` and `.b` become `.a,.b`.
 * Publishers without one are filtered out first, because an empty entry would make the whole list
 * invalid and `querySelector` would throw.
 */
const outlineTitles = Object.values(publishers)
  .map(({ outlineTitle }) => outlineTitle)
  .filter(Boolean)
  .join();

const titleInOutline = (html: string) => textOf(readHtml(html).querySelector(outlineTitles));
