import { inject, Injectable } from '@angular/core';
import { noteOfAnswers, type EditionNote } from '../article/edition-note';
import type { ContentTranslateState } from '../content_ai/translate-job/translate-job';
import { ReadSources } from '../library/books/read-source';
import { DownloadManagerService } from '../library/downloads/download-manager.service';

/** Of which edition the translated article is, where that is not the server's current one. */
@Injectable({ providedIn: 'root' })
export class TranslatedEdition {
  private readonly downloads = inject(DownloadManagerService);
  private readonly sources = inject(ReadSources);

  of({ bookId, edition }: ContentTranslateState): EditionNote | null {
    // What a list, an outline or a link opened comes from where its book is read.
    return edition === undefined ? noteOfAnswers(this.downloads, { bookId, mode: this.sources.of(bookId).mode }) : edition;
  }
}
