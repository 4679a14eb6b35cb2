import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { skip } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { isTocFolder, joinTocPath, tocNodeContentId, type TocNode } from '../../core/records/toc';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { BookService } from '../../library/books/book.service';
import { ContentsEntryService } from '../../article/ways/contents-entry.service';
import { openPage } from '../../article/ways/open-page';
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
  private readonly router = inject(Router);
  private readonly openings = latestRequest();
  /** What was asked when the root was loaded last. */
  private rootQuestion = '';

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
  readonly openingTocContent = signal(false);
  readonly showTranslatedTocToggle = computed(
    () =>
      !!this.hub.book()?.hasTranslatedToc &&
      this.hub.mode() === 'online' &&
      this.connectivity.onlineSignal() &&
      this.hub.showEmbeddedToc(),
  );
  readonly isPersian = computed(
    () => this.hub.tocLang() === 'fa' && !!this.hub.book()?.hasTranslatedToc && this.hub.mode() === 'online',
  );

  constructor() {
    this.hub.changes.pipe(takeUntilDestroyed()).subscribe(() => this.reloadEmbeddedToc());
    // A new session may get what the one before was refused.
    const laterSessions = inject(AuthService).session$.pipe(skip(1), takeUntilDestroyed());
    laterSessions.subscribe(() => this.tocError() && this.loadTocLevel());
  }

  reloadEmbeddedToc(): void {
    if (!this.hub.book() || !this.hub.canShowContent()) return this.levels.clear();
    // A hub that opens is told several things at once, and asks once.
    const question = [this.hub.book()?.id, this.hub.mode(), this.hub.tocLang()].join();
    const isSame = question === this.rootQuestion;
    const isSameRoot = isSame && !this.canGoBackInToc();
    if (isSameRoot && this.loadingToc()) return;
    // Somebody may be reading in them while a download ends or the link comes back; a package's own may have changed.
    if (isSame && this.hub.mode() === 'online') return this.completeLevel();
    this.rootQuestion = question;
    void (isSameRoot ? this.levels.loadAgain() : this.levels.show([0]));
  }

  /** Only what failed or is missing is asked for again. */
  private completeLevel(): void {
    if (!this.loadingToc() && (this.tocError() || !this.tocItems().length)) this.loadTocLevel();
  }

  onTocItemClick(node: TocNode): void {
    const book = this.hub.book();
    if (!book || this.openingTocContent()) return;
    const contentId = tocNodeContentId(node);
    this.books.logUserActivity({
      bookId: book.id,
      bookName: book.title ?? '',
      clickedTitle: node.title,
      clickedItemId: contentId ?? `toc-${node.id}`,
    });
    if (isTocFolder(node)) {
      void this.levels.show([...this.levels.tocParentStack(), node.id]);
    } else if (contentId) {
      void this.openTocContentEntry(contentId, node.title);
    }
  }

  onTocBack(): void {
    this.levels.showUpper();
  }

  setTocLang(lang: 'en' | 'fa'): void {
    if (lang === this.hub.tocLang() || (lang === 'fa' && !this.showTranslatedTocToggle())) return;
    this.hub.tocLang.set(lang);
    this.reloadEmbeddedToc();
  }

  /** The page was left or is back: an article that was about to open no longer is. */
  forgetOpening(): void {
    this.openings.cancel();
    this.openingTocContent.set(false);
  }

  /** The level on show, or the one that could not be shown. */
  loadTocLevel(): void {
    if (this.hub.book() && this.hub.canShowContent()) void this.levels.loadAgain();
  }

  private async openTocContentEntry(contentId: string, title: string): Promise<void> {
    const book = this.hub.book();
    if (!book) return;
    const isCurrent = this.openings.begin();
    this.openingTocContent.set(true);
    const tocPath = joinTocPath(this.levels.tocParentStack());
    const way = await this.entries.findWay({ book, contentId, title, offlineMode: this.hub.mode(), tocPath });
    if (!isCurrent()) return;
    if (way) await openPage(this.router, way);
    this.openingTocContent.set(false);
  }
}
