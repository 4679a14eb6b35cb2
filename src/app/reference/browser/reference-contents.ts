/*
 * Decides which level of the contents is shown and what a tap on an entry does. ShownReference
 * supplies the book and the mode; its changes and the path in the address both lead to
 * reloadEmbeddedToc, which empties the levels, shows a notice or lets ContentsLevels follow the
 * path. An entry with a content id is opened through TopicWays and Opening, and one without
 * becomes the next level. Until a book is there, the path from the address is merely remembered.
 */
import { computed, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { joinTocPath, parseTocPath, tocNodeContentId, type TocNode } from '../../core/records/toc';
import { DialogsService } from '../../core/ui/dialogs.service';
import { ContentsLevels } from '../../article/contents/contents-levels';
import { Opening } from '../../article/ways/opening';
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
  private readonly uptodate = inject(UpToDateService);
  private readonly ways = inject(TopicWays);
  /** None until the address was read for the first time. */
  private routeTocPath: string | null = null;

  /**
   * Book, id and mode are read at each load, so a level fetched after a switch of mode uses the
   * new one. The function must not run while the fields are still being set, because bookId is
   * declared below it.
   */
  private readonly levels = new ContentsLevels((parentId) =>
    this.books.loadToc(this.bookId(), parentId, { book: this.reference.book(), offlineMode: this.reference.mode() }),
  );
  /**
   * An empty id falls back as well, so that requests and the activity log carry an id.
   */
  private readonly bookId = computed(() => this.reference.book()?.id || uptodateBookId);
  readonly tocItems = this.levels.tocItems;
  readonly tocParentName = this.levels.tocParentName;
  readonly loadingToc = this.levels.loadingToc;
  readonly tocError = this.levels.tocError;
  readonly canGoBackInToc = this.levels.canGoBackInToc;
  /** An entry of the contents or of what a search found. */
  readonly opening = inject(Opening);

  constructor() {
    // Both kinds of change rebuild the contents, as either can alter what may be shown.
    this.reference.changes.pipe(takeUntilDestroyed()).subscribe(() => this.reloadEmbeddedToc());
  }

  /** The address names a place in the tree. */
  followAddress(tocPath: string): void {
    // The first address without a path arrives as '', which differs from null and is taken in; the
    // same '' later on is ignored.
    if (tocPath === this.routeTocPath) return;
    this.routeTocPath = tocPath;
    // Without a book the path just waits in routeTocPath, and the change emitted after the load
    // picks it up.
    if (this.reference.book() && this.reference.canShowContent()) this.reloadEmbeddedToc();
  }

  reloadEmbeddedToc(): void {
    const book = this.reference.book();
    if (!book || !this.reference.canShowContent()) return this.levels.clear();
    // The stack comes from the address, not from the level the reader has walked to since.
    const { stack } = parseTocPath(this.routeTocPath);
    // The contents would have to come from the device, but no offline folder is known for the
    // book. The reader gets a notice in place of a load.
    const isMissing = this.uptodate.shouldReadTocLocally(book) && !this.downloads.getOfflineFolderName(this.enriched(book));
    if (isMissing) return this.levels.clear(texts.notOffline);
    const mode = this.reference.mode();
    // Book and mode form one key: book "u" gives "u,online" or "u,offline", so a switch of mode is
    // told apart from a mere change of path.
    this.levels.follow([book.id, mode].join(), stack, { isPackage: mode === 'offline' });
  }

  retry(): void {
    void this.levels.show();
  }

  onTocItemClick(node: TocNode): void {
    const book = this.reference.book();
    // The second of two quick taps is no second visit.
    if (!book || node === this.opening.entry()) return;
    const contentId = tocNodeContentId(node);
    // Logged before the branch below, so walking into a chapter counts too. An entry with id 12
    // and no content id is logged as "toc-12".
    this.books.logUserActivity({
      bookId: this.bookId(),
      bookName: book.title || texts.title,
      clickedTitle: node.title,
      clickedItemId: contentId ?? `toc-${node.id}`,
    });
    if (contentId) return void this.openTocContentEntry(book, contentId, node);
    this.opening.takeBack();
    // With the stack [3, 8], a tap on entry 12 asks for the level [3, 8, 12].
    void this.levels.show([...this.levels.tocParentStack(), node.id]);
  }

  onTocBack(): void {
    this.opening.takeBack();
    this.levels.showUpper();
  }

  private async openTocContentEntry(known: MedicalBook, contentId: string, node: TocNode): Promise<void> {
    const { title } = node;
    const book = this.enriched(known);
    // Mode, path and book id are read before the search for a way begins, so options, query and
    // state agree with each other even if the reader switches the mode meanwhile.
    const offlineMode = this.reference.mode();
    const tocPath = joinTocPath(this.levels.tocParentStack());
    const bookId = this.bookId();
    const folderName = this.downloads.getResolvedFolderName(book);
    console.info('[ReferencePage] openTocContentEntry', { bookId, contentId, title, offlineMode, folderName, type: book.type });
    const findWay = async () => {
      const way = await this.ways.findWay({
        bookId,
        contentId,
        title,
        options: { book, offlineMode, fromToc: true, tocPath },
        query: { fromToc: true, tocPath, offline: offlineMode === 'offline' },
        state: { book, offlineMode },
      });
      // Read after the wait, so that it can hold what this search left behind.
      const { lastOfflineContentDebug } = this.packages;
      console.info('[ReferencePage] resolveContentEntryRoute', { contentId, path: way.path }, lastOfflineContentDebug);
      return way;
    };
    try {
      await this.opening.open(node, findWay);
    } catch (error) {
      console.error('[ReferencePage] resolveContentEntryRoute failed', error);
      // The named fields come after the spread and so win over fields of the same name in the last
      // record. A missing record adds nothing.
      const record = { ...this.packages.lastOfflineContentDebug, stage: 'resolve-content-entry-route', contentId, offlineMode };
      void showOfflineContentDebugAlert(this.dialogs, texts.routeFailed, record, { force: true });
    }
  }

  /**
   * The shown book was enriched when it was loaded; asking again can pick up a package downloaded
   * since.
   */
  private enriched(book: MedicalBook): MedicalBook {
    return this.downloads.enrichBookWithOfflineMetadata(book);
  }
}
