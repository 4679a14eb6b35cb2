/*
 * Lists journals page by page, and the publishers and specialties that narrow them down. Online
 * the server is asked; offline the same filters run over the journals among the downloaded books.
 * After a failed call the name lists fall back to the device, while a page falls back to its kept
 * copy and then to an empty page marked as unanswered. The connection is checked at each
 * subscription, not when a method is called.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, of, type Observable } from 'rxjs';
import { sameText } from '../../core/text/fold-text';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { isJournal } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';
import { DownloadedBooks } from './downloaded-books';
import { KeptAnswers } from './kept-answers';
import { LibraryCalls } from './library-calls';
import { compareTitles, filterLibraryBooksByQuery, sortByTitle } from './library-order';
import { cutPage, pageFromReply, type LibraryReply, type LibraryResultPage } from './library-page';

export interface JournalFilter {
  publisher?: string;
  specialty?: string;
}

type Names = 'publisher' | 'specialty';

/**
 * An empty `wanted` lets every journal pass. A journal without the field is compared as ''.
 */
const isOf = (field: Names, wanted: string) => (journal: MedicalBook) => !wanted || sameText(journal[field] ?? '', wanted);

/**
 * Keeps empty filters out of the request: { publisher: '', specialty: 'Surgery' } leaves only the
 * specialty.
 */
const withoutBlanks = (fields: Record<string, string>) => Object.fromEntries(Object.entries(fields).filter(([, value]) => value));

/** The journals and the names by which they can be narrowed down. */
@Injectable({ providedIn: 'root' })
export class Journals {
  private readonly calls = inject(LibraryCalls);
  private readonly connectivity = inject(ConnectivityService);
  private readonly downloaded = inject(DownloadedBooks);
  private readonly kept = inject(KeptAnswers);

  load(text = '', page = 0, filter: JournalFilter = {}): Observable<LibraryResultPage> {
    return defer(() => {
      const query = text.trim();
      const publisher = filter.publisher?.trim() ?? '';
      const specialty = filter.specialty?.trim() ?? '';
      if (!this.connectivity.isOnline) {
        const journals = this.onDevice(publisher).filter(isOf('specialty', specialty));
        // Filtering and sorting come before the cut, as cutPage counts from the list that it gets:
        // 45 matches give page 2 five journals and no further page.
        return of(cutPage(sortByTitle(filterLibraryBooksByQuery(journals, query)), page));
      }
      const found = this.calls
        .get<LibraryReply>('/app/journal/library', { query, page, ...withoutBlanks({ publisher, specialty }) }, 'result')
        .pipe(map((reply) => pageFromReply(reply, page, reply.result)));
      // Holds all that changes the answer, else one filter's copy would be shown for another.
      // 'Heart' and 'heart' share a copy.
      const key = `library:journals:${publisher}:${specialty}:${query.toLowerCase()}:${page}`;
      return this.kept.ask(key, found, (failure) => ({ ...cutPage([], page), isUnanswered: true, failure }));
    });
  }

  loadPublishers(): Observable<string[]> {
    const names = this.calls
      .get<{ publishers: string[] }>('/app/journal/publishers', {}, 'publishers')
      .pipe(map(({ publishers }) => publishers));
    return this.orOnDevice(names, 'publisher');
  }

  loadSpecialties(ofPublisher = ''): Observable<string[]> {
    const publisher = ofPublisher.trim();
    const names = this.calls
      .get<{ specialties: string[] }>('/app/journal/specialties', withoutBlanks({ publisher }), 'specialties')
      .pipe(map(({ specialties }) => specialties));
    return this.orOnDevice(names, 'specialty', publisher);
  }

  private orOnDevice(asked: Observable<string[]>, field: Names, publisher = ''): Observable<string[]> {
    return defer(() => {
      const onDevice = () => {
        // flatMap flattens the empty array to nothing, so journals without a name leave no blank
        // entry.
        const names = this.onDevice(publisher).flatMap((journal) => journal[field]?.trim() || []);
        return [...new Set(names)].sort(compareTitles);
      };
      if (!this.connectivity.isOnline) return of(onDevice());
      return asked.pipe(catchError(() => of(onDevice())));
    });
  }

  private onDevice(publisher: string): MedicalBook[] {
    return this.downloaded.all().filter(isJournal).filter(isOf('publisher', publisher));
  }
}
