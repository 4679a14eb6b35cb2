import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { firstValueFrom, skip } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { isTocFolder, joinTocPath, tocNodeContentId, type TocNode } from '../../core/records/toc';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { BookService } from '../../library/books/book.service';
import { ContentsEntryService } from '../../article/ways/contents-entry.service';
import { openPage } from '../../article/ways/open-page';
import { contentsTexts } from '../../article/texts';
import { levelFailure } from '../../article/contents/contents-levels';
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
  private readonly levels = latestRequest();
  private readonly openings = latestRequest();
  private readonly tocParentStack = signal([0]);
  /** What was asked when the root was loaded last. */
  private rootQuestion = '';

  readonly tocItems = signal<TocNode[]>([]);
  readonly tocParentName = signal<string>(contentsTexts.root);
  readonly loadingToc = signal(false);
  readonly openingTocContent = signal(false);
  readonly tocError = signal('');
  readonly canGoBackInToc = computed(() => this.tocParentStack().length > 1);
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
    laterSessions.subscribe(() => this.tocError() && void this.loadTocLevel());
  }

  reloadEmbeddedToc(): void {
    if (!this.hub.canShowContent()) {
      this.levels.cancel();
      this.tocItems.set([]);
      this.tocError.set('');
      this.loadingToc.set(false);
      return;
    }
    // A hub that opens is told several things at once, and asks once.
    const question = [this.hub.book()?.id, this.hub.mode(), this.hub.tocLang()].join();
    const isSame = question === this.rootQuestion;
    const isSameRoot = isSame && !this.canGoBackInToc();
    if (isSameRoot && this.loadingToc()) return;
    // Somebody may be reading in them while a download ends or the link comes back; a package's own may have changed.
    if (isSame && this.hub.mode() === 'online') return this.completeLevel();
    this.rootQuestion = question;
    this.tocParentStack.set([0]);
    if (!isSameRoot) this.tocItems.set([]);
    void this.loadTocLevel();
  }

  /** Only what failed or is missing is asked for again. */
  private completeLevel(): void {
    if (!this.loadingToc() && (this.tocError() || !this.tocItems().length)) void this.loadTocLevel();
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
      this.moveTo([...this.tocParentStack(), node.id]);
    } else if (contentId) {
      void this.openTocContentEntry(contentId, node.title);
    }
  }

  onTocBack(): void {
    if (this.canGoBackInToc()) this.moveTo(this.tocParentStack().slice(0, -1));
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

  /** The level on which the stack now stands. */
  async loadTocLevel(): Promise<void> {
    const book = this.hub.book();
    if (!book || !this.hub.canShowContent()) return;
    const isCurrent = this.levels.begin();
    this.loadingToc.set(true);
    this.tocError.set('');
    const isPersian = this.isPersian();
    const options = { book, offlineMode: this.hub.mode(), tocLang: isPersian ? 'fa' : 'en' };
    const parentId = this.tocParentStack().at(-1);
    const level = await firstValueFrom(this.books.loadToc(book.id, parentId, options)).catch(() => null);
    if (!isCurrent()) return;
    this.loadingToc.set(false);
    const failure = levelFailure(level, contentsTexts.notLoaded);
    if (failure) return this.tocError.set(failure);
    const ownName = isPersian ? hubTexts.persianContents : book.title || contentsTexts.root;
    this.tocParentName.set(level?.parentName || ownName);
    this.tocItems.set(level?.list ?? []);
  }

  private moveTo(stack: number[]): void {
    this.tocParentStack.set(stack);
    this.tocItems.set([]);
    void this.loadTocLevel();
  }

  private async openTocContentEntry(contentId: string, title: string): Promise<void> {
    const book = this.hub.book();
    if (!book) return;
    const isCurrent = this.openings.begin();
    this.openingTocContent.set(true);
    const tocPath = joinTocPath(this.tocParentStack());
    const way = await this.entries.findWay({ book, contentId, title, offlineMode: this.hub.mode(), tocPath });
    if (!isCurrent()) return;
    if (way) await openPage(this.router, way);
    this.openingTocContent.set(false);
  }
}
