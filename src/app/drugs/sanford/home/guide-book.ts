import { computed, inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { openPage, signInFirst } from '../../../article/ways/open-page';
import { AuthService } from '../../../core/session/auth.service';
import { BookFinder } from '../../../library/books/book-finder';
import { DownloadManagerService } from '../../../library/downloads/download-manager.service';
import { applySanfordPackageDefaults, sanfordFolderKey } from '../../../library/drug-references/drug-books';
import { buildSanfordRoute, type DrugBookRouteParams } from '../../../library/drug-references/drug-routes';
import { EnteredBook } from '../../../library/reading-mode/entered-book';
import { getBookId } from '../../../library/records/book-id';
import { isPharmaSuiteBook, isSanfordBook } from '../../../library/records/book-kinds';
import type { MedicalBook } from '../../../library/records/medical-book';
import type { OfflineMode } from '../../../library/records/reader-navigation';
import { GuideVisit } from '../guide-visit';
import { homeTexts as texts } from '../texts';

/** Of an entry that names no book. */
const fallbackBookId = 'sanford-guide';

/** Which book of the catalogue stands for the guide, and whether it is read from the server or from its package. */
@Injectable()
export class GuideBook extends EnteredBook {
  private readonly auth = inject(AuthService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly finder = inject(BookFinder);
  private readonly router = inject(Router);
  private readonly visit = inject(GuideVisit);

  readonly isReady = this.reading.isPackageReadable;
  /** From where the guide's screens come; null while there is no book. */
  readonly source = computed(
    () => {
      const book = this.book();
      if (this.loading() || !book) return null;
      return { bookId: this.visit.book().bookId, mode: this.mode(), isReady: this.isReady() };
    },
    { equal: (one, other) => JSON.stringify(one) === JSON.stringify(other) },
  );

  async bootstrap(): Promise<void> {
    const { bookId } = this.visit.book();
    const isCurrent = this.begin();
    let found = this.handedBook(bookId);
    if (!found && bookId && bookId !== fallbackBookId) {
      // What is on the device can be read without the catalogue.
      const onDevice = () => (this.downloads.isBookReady(bookId) ? this.nameless(bookId) : undefined);
      const asked = await this.finder.find(bookId, isCurrent, (why) => onDevice() ?? this.refuse(why || texts.bookFailed));
      if (!isCurrent()) return;
      found = asked ?? onDevice();
      if (!found) return this.refuse(texts.bookNotFound);
      this.loading.set(true);
      this.error.set('');
    }
    if (!found) {
      const { bookTitle } = this.visit.book();
      if (this.isSignedIn({ bookTitle })) this.showGuide(this.nameless(fallbackBookId), this.mode());
      return;
    }
    if (this.applyBook(found)) await this.refreshBookDownloadMetadata(isCurrent, this.withPackage);
  }

  onModeChange(mode: OfflineMode): void {
    if (!this.book() || mode === this.mode()) return;
    this.reading.setMode(mode);
    this.visit.mode = mode;
  }

  /** The page is in front again: others may have read the book in another mode. */
  resume(): void {
    const mode = this.reading.resume();
    if (mode) this.onModeChange(mode);
  }

  private nameless(id: string): MedicalBook {
    const { bookTitle: title } = this.visit.book();
    return { id, title, type: 'pharma suite', folderName: sanfordFolderKey };
  }

  /** False when the guide cannot go on with this book, or not with this person. */
  private applyBook(given: MedicalBook): boolean {
    if (!isSanfordBook(given) && !isPharmaSuiteBook(given)) {
      this.refuse(texts.otherBook);
      return false;
    }
    const bookId = getBookId(given);
    if (!this.isSignedIn({ bookId, bookTitle: given.title, folderName: sanfordFolderKey })) return false;
    const isSame = getBookId(this.book()) === bookId;
    this.showGuide(given, isSame ? this.reading.modeOf(bookId) : this.opened.resolveToolMode(this.withPackage(given)));
    return true;
  }

  /** Guests are asked to sign in; that leads them back to the guide. */
  private isSignedIn(book: DrugBookRouteParams): boolean {
    // In its place, else the way back from the sign-in would lead to it again.
    if (!this.auth.isAuthenticated) void openPage(this.router, { ...signInFirst(buildSanfordRoute(book)), replaces: true });
    return this.auth.isAuthenticated;
  }

  private showGuide(given: MedicalBook, mode: OfflineMode): void {
    const book = this.withPackage(given);
    this.visit.book.update((before) => ({ ...before, bookId: getBookId(book), bookTitle: book.title || before.bookTitle }));
    this.visit.mode = mode;
    this.show(book, mode);
  }

  private readonly withPackage = (book: MedicalBook) =>
    applySanfordPackageDefaults(this.downloads.enrichBookWithOfflineMetadata(book));
}
