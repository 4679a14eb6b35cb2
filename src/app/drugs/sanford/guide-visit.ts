import { inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router, type ParamMap } from '@angular/router';
import { tap } from 'rxjs';
import { noteOfAnswers, type EditionNote } from '../../article/edition-note';
import { openPage } from '../../article/ways/open-page';
import { replaceNavigate, resetBackStackAndNavigate } from '../../core/back/back-stack';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { sanfordFolderKey } from '../../library/drug-references/drug-books';
import { sanfordRoutePath, type DrugBookRouteParams } from '../../library/drug-references/drug-routes';
import { OpenedBookService } from '../../library/reading-mode/opened-book.service';
import { writeHistoryOfflineMode } from '../../library/reading-mode/page-mode';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { addressOf, type QueryFields } from '../../toolkit/links/reader-routes';
import { clearSanfordSections, popSanfordSection } from './section-stack';
import { frameTexts } from './texts';

export const trimmedField = (query: ParamMap, name: string) => query.get(name)?.trim() ?? '';

/** On which book a page of the guide works and how it is read, and the ways to its other pages (`providers: [GuideVisit]`). */
@Injectable()
export class GuideVisit {
  private readonly router = inject(Router);
  private readonly opened = inject(OpenedBookService);
  private readonly downloads = inject(DownloadManagerService);
  readonly book = signal<Required<DrugBookRouteParams>>({
    bookId: '',
    bookTitle: frameTexts.bookTitle,
    folderName: sanfordFolderKey,
  });
  mode: OfflineMode = 'online';
  /** Each delivery of the address; the book and the mode are read by then. */
  readonly query = inject(ActivatedRoute).queryParamMap.pipe(
    tap((query) => this.read(query)),
    takeUntilDestroyed(),
  );

  /** What a request says of the book. */
  source() {
    return { bookId: this.book().bookId, mode: this.mode };
  }

  edition(): EditionNote | null {
    return noteOfAnswers(this.downloads, this.source());
  }

  addressOf(path: string, query: QueryFields): string {
    return addressOf(path, this.withBook(query));
  }

  /** Opens another page of the guide; coming back finds the mode in which this one was left. */
  open(path: string, query: QueryFields): void {
    writeHistoryOfflineMode(this.mode);
    void openPage(this.router, { path, query: this.withBook(query), state: { offlineMode: this.mode } });
  }

  back(): void {
    const target = popSanfordSection();
    if (target) return replaceNavigate(this.router, target);
    clearSanfordSections();
    resetBackStackAndNavigate(this.router, this.addressOf(sanfordRoutePath, {}));
  }

  private withBook(query: QueryFields): QueryFields {
    return { ...this.book(), offline: this.mode === 'offline', ...query };
  }

  private read(query: ParamMap): void {
    const bookId = trimmedField(query, 'bookId');
    const bookTitle = trimmedField(query, 'bookTitle') || frameTexts.bookTitle;
    this.book.set({ bookId, bookTitle, folderName: sanfordFolderKey });
    const asksForOffline = query.get('offline') === '1' || query.get('mode') === 'offline';
    this.mode = this.opened.resolveOfflineMode(bookId, asksForOffline);
  }
}
