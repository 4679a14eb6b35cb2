/*
 * Settles which book the module's home page works with and in which mode it is read. The entry
 * fields name a book; it is taken from what was handed over, else asked of the finder, else
 * replaced by a general Micromedex record. The chosen book is checked for its kind and for a
 * session, written back into the module's fields and then shown through the base class. Afterwards
 * the mode changes by the reader's choice, by a lost connection or when the page comes back.
 */
import { computed, inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { AuthService } from '../../core/session/auth.service';
import { BookFinder } from '../../library/books/book-finder';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { isMicromedexBook, micromedexBookId } from '../../library/drug-references/drug-books';
import { buildMicromedexRoute } from '../../library/drug-references/drug-routes';
import { isPackageArriving } from '../../library/reading-mode/book-locks';
import { EnteredBook } from '../../library/reading-mode/entered-book';
import { getBookId } from '../../library/records/book-id';
import { isPharmaSuiteBook } from '../../library/records/book-kinds';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { ModuleBook } from '../module-book';
import { homeTexts as texts } from '../texts';

/** Which Micromedex book the module was entered with, and whether it is read from the server or from its package. */
@Injectable()
export class HomeBook extends EnteredBook {
  private readonly auth = inject(AuthService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly finder = inject(BookFinder);
  private readonly module = inject(ModuleBook);
  private readonly router = inject(Router);

  readonly isUnlocked = computed(() => this.mode() === 'online' || this.reading.isPackageReadable());
  /**
   * Empty while there is nothing to explain: no toggle, no book yet, or a book that can be read. A
   * package on its way is named first; after that a url decides between "download it" and "there
   * is none". A url of blanks counts as none.
   */
  readonly offlineGateMessage = computed(() => {
    if (!this.showNetworkToggle || !this.book() || this.isUnlocked()) return '';
    if (isPackageArriving(this.reading.offlineState())) return texts.arriving;
    return this.book()?.url?.trim() ? texts.downloadFirst : texts.noPackage;
  });

  async bootstrap(): Promise<void> {
    const { bookId } = this.module.fields();
    const isCurrent = this.begin();
    // Without an id and without a handed book the finder is not asked at all, and the fallback
    // book is used.
    let found = this.handedBook(bookId);
    if (!found && bookId) {
      // The finder can report a failure through the callback while its promise is still open, so
      // the reader sees the reason during the wait.
      const asked = await this.finder.find(bookId, isCurrent, (why) => this.refuse(why || texts.bookFailed));
      if (!isCurrent()) return;
      if (!asked) return this.refuse(texts.bookNotFound);
      // A failure may have been reported before the book was found after all. Its message is wiped
      // here, and loading goes on again until the book is shown.
      this.loading.set(true);
      this.error.set('');
      found = asked;
    }
    if (found) this.applyBook(found);
    else this.applyFallbackBook();
    // When a found book sends the reader to the sign-in, applyBook() returns before show() and
    // loading stays on. There is then no book whose download data could be refreshed.
    if (this.loading()) return;
    await this.refreshBookDownloadMetadata(isCurrent);
  }

  onModeChange(mode: OfflineMode): void {
    // Picking the mode already in use, or any mode before there is a book, does nothing.
    if (this.book() && mode !== this.mode()) this.reading.setMode(mode);
  }

  /** Without a connection the package goes on where it can. */
  onConnectionLost(): void {
    if (this.reading.isPackageReadable()) this.onModeChange('offline');
  }

  /** The page is in front again: others may have read the book in another mode. */
  resume(): void {
    // Sets the mode directly, past the comparison in onModeChange(); a falsy answer leaves things
    // as they are.
    const mode = this.reading.resume();
    if (mode) this.reading.setMode(mode);
  }

  /**
   * The order matters: a foreign kind of book is refused first, then a missing session leads to
   * the sign-in, and after both checks the fields are written and the book shown.
   */
  private applyBook(given: MedicalBook): void {
    if (!isMicromedexBook(given) && !isPharmaSuiteBook(given)) return this.refuse(texts.notMicromedex);
    const id = getBookId(given);
    const { title: bookTitle, folderName } = given;
    if (!this.auth.isAuthenticated) {
      const returnUrl = buildMicromedexRoute({ bookId: id, bookTitle, folderName });
      // In its place, else the way back from the sign-in would lead to it again.
      void openPage(this.router, { ...signInFirst(returnUrl), replaces: true });
      return;
    }
    // Compared before show() puts the new book in place; afterwards the ids would be equal. The
    // same book keeps its mode, another one has its mode resolved anew.
    const isSame = getBookId(this.book()) === id;
    const book = this.downloads.enrichBookWithOfflineMetadata(given);
    // Blank values do not wipe what the fields already hold. With no resolved folder and a
    // folderName of " mdx " the result is "mdx"; with neither, the earlier folder stays.
    this.module.fields.update((before) => ({
      bookId: id,
      bookTitle: bookTitle || before.bookTitle,
      folderName: this.downloads.getResolvedFolderName(book) || folderName?.trim() || before.folderName,
    }));
    this.show(book, isSame ? this.reading.modeOf(id) : this.opened.resolveToolMode(book));
  }

  /**
   * Builds a minimal record from the title and folder in the fields, and leaves the current mode
   * as it is.
   */
  private applyFallbackBook(): void {
    const { bookTitle, folderName } = this.module.fields();
    this.module.fields.update((before) => ({ ...before, bookId: micromedexBookId }));
    this.show({ id: micromedexBookId, title: bookTitle, type: 'pharma suite', folderName }, this.mode());
  }
}
