/*
 * Walks through a book's contents inside the hub. ContentsLevels holds the list, the path and the
 * errors; this class tells it what to load and when. Each emission of the hub's changes leads to
 * reloadEmbeddedToc, which clears the levels if the book is locked and otherwise lets them follow
 * the book, mode and language. A tap either goes one level down or opens an article through
 * Opening.
 */
import { computed, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { skip } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { joinTocPath, tocNodeContentId, type TocNode } from '../../core/records/toc';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { BookService } from '../../library/books/book.service';
import type { MedicalBook } from '../../library/records/medical-book';
import { ContentsEntryService } from '../../article/ways/contents-entry.service';
import { Opening } from '../../article/ways/opening';
import { contentsTexts } from '../../article/texts';
import { ContentsLevels } from '../../article/contents/contents-levels';
import { hubTexts } from '../texts';
import { HubBook } from './hub-book';

/** The table of contents inside a hub, one level at a time; its place is kept only until the hub changes. */
@Injectable()
export class HubContents {
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly entries = inject(ContentsEntryService);
  private readonly hub = inject(HubBook);

  /**
   * Both functions read the hub's signals when they are called, so a request takes the mode and
   * language of that moment.
   */
  private readonly levels = new ContentsLevels(
    (parentId) => {
      const options = { book: this.hub.book(), offlineMode: this.hub.mode(), tocLang: this.isPersian() ? 'fa' : 'en' };
      return this.books.loadToc(options.book?.id ?? '', parentId, options);
    },
    { title: () => (this.isPersian() ? hubTexts.persianContents : this.hub.book()?.title || contentsTexts.root) },
  );
  readonly tocItems = this.levels.tocItems;
  readonly tocParentName = this.levels.tocParentName;
  readonly loadingToc = this.levels.loadingToc;
  readonly tocError = this.levels.tocError;
  readonly canGoBackInToc = this.levels.canGoBackInToc;
  /** An entry of the contents, or the panel from which an item was taken. */
  readonly opening = inject(Opening);
  /**
   * Persian contents are offered only for a book that has them, read online, with a connection and
   * with the contents open.
   */
  readonly showTranslatedTocToggle = computed(
    () =>
      !!this.hub.book()?.hasTranslatedToc &&
      this.hub.mode() === 'online' &&
      this.connectivity.onlineSignal() &&
      this.hub.showEmbeddedToc(),
  );
  /**
   * The chosen language alone is not enough: with 'fa' chosen but the mode offline this is false,
   * and the request goes out in English.
   */
  readonly isPersian = computed(
    () => this.hub.tocLang() === 'fa' && !!this.hub.book()?.hasTranslatedToc && this.hub.mode() === 'online',
  );

  constructor() {
    this.hub.changes.pipe(takeUntilDestroyed()).subscribe(() => this.reloadEmbeddedToc());
    // A new session may get what the one before was refused.
    const laterSessions = inject(AuthService).session$.pipe(skip(1), takeUntilDestroyed());
    // Only a level that ended in an error is asked for again; a list on show stays untouched.
    laterSessions.subscribe(() => this.tocError() && this.loadTocLevel());
  }

  reloadEmbeddedToc(): void {
    const book = this.hub.book();
    if (!book || !this.hub.canShowContent()) return this.levels.clear();
    // Names the contents on show, for example 'b1,online,en'. Online, the same name keeps the
    // reader's level and another name begins at the root, 0. A package begins at the root with
    // every change.
    const contents = [book.id, this.hub.mode(), this.hub.tocLang()].join();
    this.levels.follow(contents, [0], { isPackage: this.hub.mode() === 'offline' });
  }

  onTocItemClick(node: TocNode): void {
    const book = this.hub.book();
    // The second of two quick taps is no second visit.
    if (!book || node === this.opening.entry()) return;
    const contentId = tocNodeContentId(node);
    // Logged for folders and articles alike. An entry without a content id is logged by its place,
    // so folder 12 becomes 'toc-12'.
    this.books.logUserActivity({
      bookId: book.id,
      bookName: book.title ?? '',
      clickedTitle: node.title,
      clickedItemId: contentId ?? `toc-${node.id}`,
    });
    // A content id makes the node an article; without one it is a folder whose level is shown.
    if (contentId) return void this.openTocContentEntry(book, contentId, node);
    this.opening.takeBack();
    // The path grows by the tapped folder: from the root, [0] becomes [0, 12].
    void this.levels.show([...this.levels.tocParentStack(), node.id]);
  }

  onTocBack(): void {
    // Going up takes back an entry that is still opening, as going down does.
    this.opening.takeBack();
    this.levels.showUpper();
  }

  setTocLang(lang: 'en' | 'fa'): void {
    // Persian is refused where the switch is not offered; the way back to English stays open.
    if (lang === this.hub.tocLang() || (lang === 'fa' && !this.showTranslatedTocToggle())) return;
    this.hub.tocLang.set(lang);
    // Comes after the language is set, because the reload builds its name from it.
    this.reloadEmbeddedToc();
  }

  /** The level on show, or the one that could not be shown. */
  loadTocLevel(): void {
    if (this.hub.book() && this.hub.canShowContent()) void this.levels.loadAgain();
  }

  private openTocContentEntry(book: MedicalBook, contentId: string, node: TocNode): Promise<void> {
    // The path of the level in which the entry stands, without the entry itself.
    const tocPath = joinTocPath(this.levels.tocParentStack());
    const entry = { book, contentId, title: node.title, offlineMode: this.hub.mode(), tocPath };
    // The node marks which entry is opening. onTocItemClick compares against it to ignore a second
    // tap.
    return this.opening.open(node, () => this.entries.findWay(entry));
  }
}
