import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { isTocFolder, joinTocPath, parseTocPath, tocNodeContentId, type TocNode } from '../../core/records/toc';
import { latestRequest } from '../../core/state/latest-request';
import { DialogsService } from '../../core/ui/dialogs.service';
import { ContentsLevels } from '../../article/contents/contents-levels';
import { openPage } from '../../article/ways/open-page';
import { TopicWays } from '../../article/ways/topic-ways';
import { BookService } from '../../library/books/book.service';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { showOfflineContentDebugAlert } from '../../library/offline/offline-diagnostics';
import { OfflineBookReaderService } from '../../library/offline/offline-book-reader.service';
import type { MedicalBook } from '../../library/records/medical-book';
import { referenceTexts as texts } from '../texts';
import { ShownReference } from './shown-reference';

/** The table of contents on the reference's home page. It begins where the address says; walking in it leaves the address. */
@Injectable()
export class ReferenceContents {
  private readonly books = inject(BookService);
  private readonly dialogs = inject(DialogsService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly packages = inject(OfflineBookReaderService);
  private readonly reference = inject(ShownReference);
  private readonly router = inject(Router);
  private readonly uptodate = inject(UpToDateService);
  private readonly ways = inject(TopicWays);
  private readonly openings = latestRequest();
  /** None until the address was read for the first time. */
  private routeTocPath: string | null = null;
  private question = '';

  private readonly levels = new ContentsLevels((parentId) =>
    this.books.loadToc(this.bookId(), parentId, { book: this.reference.book(), offlineMode: this.reference.mode() }),
  );
  private readonly bookId = computed(() => this.reference.book()?.id || uptodateBookId);
  readonly tocItems = this.levels.tocItems;
  readonly tocParentName = this.levels.tocParentName;
  readonly loadingToc = this.levels.loadingToc;
  readonly tocError = this.levels.tocError;
  readonly canGoBackInToc = this.levels.canGoBackInToc;
  readonly openingTocContent = signal(false);

  constructor() {
    this.reference.changes.pipe(takeUntilDestroyed()).subscribe(() => this.reloadEmbeddedToc());
  }

  /** The address names a place in the tree. */
  followAddress(tocPath: string): void {
    if (tocPath === this.routeTocPath) return;
    this.routeTocPath = tocPath;
    if (this.reference.book() && this.reference.canShowContent()) this.reloadEmbeddedToc();
  }

  reloadEmbeddedToc(): void {
    const book = this.reference.book();
    if (!book || !this.reference.canShowContent()) return this.levels.clear();
    const { stack } = parseTocPath(this.routeTocPath);
    const isMissing = this.uptodate.shouldReadTocLocally(book) && !this.downloads.getOfflineFolderName(this.enriched(book));
    if (isMissing) return this.levels.clear(texts.notOffline);
    // A page that opens is told several things at once, and asks once.
    const question = [book.id, this.reference.mode(), stack.join()].join(':');
    if (question === this.question && this.loadingToc()) return;
    this.question = question;
    void this.levels.show(stack);
  }

  retry(): void {
    void this.levels.show();
  }

  onTocItemClick(node: TocNode): void {
    const book = this.reference.book();
    if (!book || this.openingTocContent()) return;
    const contentId = tocNodeContentId(node);
    this.books.logUserActivity({
      bookId: this.bookId(),
      bookName: book.title || texts.title,
      clickedTitle: node.title,
      clickedItemId: contentId ?? `toc-${node.id}`,
    });
    if (isTocFolder(node)) {
      this.question = '';
      void this.levels.show([...this.levels.tocParentStack(), node.id]);
    } else if (contentId) {
      void this.openTocContentEntry(book, contentId, node.title);
    }
  }

  onTocBack(): void {
    this.question = '';
    this.levels.showUpper();
  }

  /** The page was left or is back: an article that was about to open no longer is. */
  forgetOpening(): void {
    this.openings.cancel();
    this.openingTocContent.set(false);
  }

  private async openTocContentEntry(known: MedicalBook, contentId: string, title: string): Promise<void> {
    const isCurrent = this.openings.begin();
    this.openingTocContent.set(true);
    const book = this.enriched(known);
    const offlineMode = this.reference.mode();
    const tocPath = joinTocPath(this.levels.tocParentStack());
    const bookId = this.bookId();
    const folderName = this.downloads.getResolvedFolderName(book);
    console.info('[ReferencePage] openTocContentEntry', { bookId, contentId, title, offlineMode, folderName, type: book.type });
    try {
      const way = await this.ways.findWay({
        bookId,
        contentId,
        title,
        options: { book, offlineMode, fromToc: true, tocPath },
        query: { fromToc: true, tocPath, offline: offlineMode === 'offline' },
        state: { book, offlineMode },
      });
      if (!isCurrent()) return;
      console.info(
        '[ReferencePage] resolveContentEntryRoute',
        { contentId, path: way.path },
        this.packages.lastOfflineContentDebug,
      );
      await openPage(this.router, way);
    } catch (error) {
      if (!isCurrent()) return;
      console.error('[ReferencePage] resolveContentEntryRoute failed', error);
      const record = { ...this.packages.lastOfflineContentDebug, stage: 'resolve-content-entry-route', contentId, offlineMode };
      void showOfflineContentDebugAlert(this.dialogs, texts.routeFailed, record, { force: true });
    }
    this.openingTocContent.set(false);
  }

  private enriched(book: MedicalBook): MedicalBook {
    return this.downloads.enrichBookWithOfflineMetadata(book);
  }
}
