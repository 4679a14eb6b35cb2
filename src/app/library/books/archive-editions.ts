import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { bookTypeOf } from '../records/book-kinds';
import { KeptAnswers } from './kept-answers';
import { LibraryCalls } from './library-calls';

/** An older edition of the clinical reference that the server still holds. */
export interface ArchiveVersion {
  id: string;
  title: string;
  /** YYYYMM. */
  version: number;
  /** Its folder on the server, by which articles of this edition are asked for. */
  folderName: string;
  type: string;
}

@Injectable({ providedIn: 'root' })
export class ArchiveEditions {
  private readonly calls = inject(LibraryCalls);
  private readonly kept = inject(KeptAnswers);

  /** For comparing an article with its older forms. */
  loadVersions(): Observable<ArchiveVersion[]> {
    return this.load('/app/book/listUptodateVersions', 'uptodate:archive-versions', (edition) => {
      const type = bookTypeOf(edition) || 'uptodate2';
      return !!edition.id && type === 'uptodate2';
    });
  }

  /** For reading a whole older edition. */
  loadCatalogue(): Observable<ArchiveVersion[]> {
    return this.load('/app/book/listUptodateArchiveCatalog', 'uptodate:archive-catalog', (edition) =>
      Boolean(String(edition.folderName ?? '').trim()),
    );
  }

  private load(path: string, key: string, isUsable: (edition: ArchiveVersion) => boolean): Observable<ArchiveVersion[]> {
    const editions = this.calls
      .get<{ result: ArchiveVersion[] }>(path, {}, 'result')
      .pipe(map(({ result }) => result.filter((edition) => edition && isUsable(edition))));
    return this.kept.ask(key, editions);
  }
}
