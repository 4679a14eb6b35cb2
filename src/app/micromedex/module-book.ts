import { Location } from '@angular/common';
import { inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router, type ParamMap } from '@angular/router';
import { tap } from 'rxjs';
import { noteOfAnswers, type EditionNote } from '../article/edition-note';
import { openPage } from '../article/ways/open-page';
import { navigateBack } from '../core/back/back-stack';
import { DownloadManagerService } from '../library/downloads/download-manager.service';
import { micromedexFolderName } from '../library/drug-references/drug-books';
import { micromedexRoutePath, type DrugBookRouteParams } from '../library/drug-references/drug-routes';
import type { QueryFields } from '../toolkit/links/reader-routes';
import type { MicromedexModuleKey } from './micromedex-records';
import { MicromedexService, type MicromedexRequestContext } from './micromedex.service';
import { frameTexts, micromedexModuleTitles } from './texts';

/** What names the book in the address of every Micromedex page, and what is handed on to the next one. */
export type ModuleBookFields = Required<DrugBookRouteParams>;

const trimmed = (query: ParamMap, name: string) => query.get(name)?.trim() ?? '';

export const readBookFields = (query: ParamMap): ModuleBookFields => ({
  bookId: trimmed(query, 'bookId'),
  bookTitle: trimmed(query, 'bookTitle') || frameTexts.title,
  folderName: trimmed(query, 'folderName') || micromedexFolderName,
});

/** The module that an address names; any other word leaves the one before. */
export function readModule(query: ParamMap, before: MicromedexModuleKey): MicromedexModuleKey {
  const name = (trimmed(query, 'module') || 'drugref').toLowerCase();
  return Object.hasOwn(micromedexModuleTitles, name) ? (name as MicromedexModuleKey) : before;
}

/** The folder of the book's package when it is on the device, and the mode in which the home page left the book. */
export function resolveMicromedexRequestContext(
  micromedex: MicromedexService,
  downloads: DownloadManagerService,
  bookId: string,
  folderName: string,
): Required<MicromedexRequestContext> {
  const stored = downloads.getResolvedFolderName({ id: bookId, folderName, title: '', type: 'lexi' });
  return micromedex.buildContext({ bookId, folderName: stored || folderName });
}

/** The book on which a page works, as its address names it (`providers: [ModuleBook]`). */
@Injectable()
export class ModuleBook {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly micromedex = inject(MicromedexService);
  private readonly downloads = inject(DownloadManagerService);
  readonly fields = signal<ModuleBookFields>({ bookId: '', bookTitle: '', folderName: micromedexFolderName });
  /** Each delivery of the address; the book is read by then. */
  readonly query = inject(ActivatedRoute).queryParamMap.pipe(
    tap((query) => this.fields.set(readBookFields(query))),
    takeUntilDestroyed(),
  );

  context(): Required<MicromedexRequestContext> {
    const { bookId, folderName } = this.fields();
    return resolveMicromedexRequestContext(this.micromedex, this.downloads, bookId, folderName);
  }

  edition(): EditionNote | null {
    return noteOfAnswers(this.downloads, this.context());
  }

  /** Opens another page of the module on the same book. */
  open(path: string, query: QueryFields = {}): void {
    void openPage(this.router, { path: `${micromedexRoutePath}/${path}`, query: { ...this.fields(), ...query } });
  }

  openUrl(url: string): void {
    void this.router.navigateByUrl(url);
  }

  back(fallback: (book: DrugBookRouteParams) => string): void {
    navigateBack(this.location, this.router, fallback(this.fields()));
  }
}
