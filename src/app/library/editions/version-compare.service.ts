import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { diffVersionTexts, renderInlineDiffHtml } from '../../toolkit/editions/version-diff';
import { formatVersionLabel } from '../../toolkit/editions/version-label';
import { htmlToPlainText } from '../../toolkit/html/plain-text';
import type { ArchiveVersion } from '../books/archive-editions';
import { BookService } from '../books/book.service';
import { compareTexts } from './texts';

export interface ArchiveCompareRequest {
  archiveBook: ArchiveVersion;
  /** The same in every edition. */
  contentId: string;
  /** The article as the page shows it now. */
  currentHtml: string;
}

export interface ArchiveComparison {
  /** Month and year of the older edition. */
  versionLabel: string;
  archiveBook: ArchiveVersion;
  /** What was removed since then and what was added, for `appSafeHtml`. */
  diffHtml: string;
  hasChanges: boolean;
}

/** Shows how an article of the clinical reference has changed since an older edition. */
@Injectable({ providedIn: 'root' })
export class VersionCompareService {
  private readonly books = inject(BookService);

  loadArchiveVersions(): Promise<ArchiveVersion[]> {
    return firstValueFrom(this.books.loadUptodateArchiveVersions());
  }

  /** Rejects with the text to show. */
  async compareWithArchive({ archiveBook, contentId, currentHtml }: ArchiveCompareRequest): Promise<ArchiveComparison> {
    const archiveFolderName = (archiveBook.folderName ?? '').trim();
    if (!archiveFolderName) throw new Error(compareTexts.noFolder);
    const { id, title, version } = archiveBook;
    const book = { id, title, folderName: archiveFolderName, type: 'uptodate2', version };
    const older = await firstValueFrom(this.books.loadContent(id, contentId, { book, offlineMode: 'online', archiveFolderName }));
    if (older.error || !older.contentHtml) throw new Error(older.error || compareTexts.notInEdition);
    const segments = diffVersionTexts(htmlToPlainText(older.contentHtml), htmlToPlainText(currentHtml));
    return {
      versionLabel: formatVersionLabel(version),
      archiveBook,
      diffHtml: renderInlineDiffHtml(segments),
      hasChanges: segments.some(({ type }) => type !== 'equal'),
    };
  }
}
