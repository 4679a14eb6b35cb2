import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, of, Subject, tap, type Observable } from 'rxjs';
import { articleNotesColour, articleNotesMarker } from '../../core/records/book-records';
import { AuthService } from '../../core/session/auth.service';
import { PersonCalls } from '../../core/session/person-calls';
import { failureText } from '../../core/transport/failure-text';
import { refusalReason } from '../../core/transport/refused-call';
import type { ServerReply } from '../../core/transport/server-reply';
import type { ContentInfo } from '../records/content-records';
import { notSignedIn, readerMarkTexts } from './texts';

/** What became of a change; without `error` it is stored. */
export type SaveResult = Omit<ServerReply, 'error'> & { error?: string };

/**
 * The notes of an article, or the reason why they could not be read. An editor may save only after it got notes:
 * what it shows after a failure would replace them.
 */
export type ArticleNotes = { notes: string; error?: undefined } | { notes?: undefined; error: string };

export interface ArticleNotesRecord {
  bookId: string;
  contentId: string;
  contentTitle: string;
  notes: string;
}

/** Saved in this colour, a highlight or notes record is gone. */
const removedColour = 'white';

const isNotes = ({ highlightedText }: ContentInfo) => highlightedText === articleNotesMarker;

/** Highlights and notes, which live on the server only. */
@Injectable({ providedIn: 'root' })
export class Annotations {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(PersonCalls);
  private readonly saved = new Subject<ContentInfo>();

  /** Every record that was stored, removed highlights and notes too. */
  readonly changes$ = this.saved.asObservable();

  loadHighlights(bookId: string, contentId: string): Observable<ContentInfo[]> {
    return this.records(bookId, contentId).pipe(
      map((records) =>
        records.filter((mark) => mark.highlightedText && mark.colour && mark.colour !== removedColour && !isNotes(mark)),
      ),
      catchError(() => of([])),
    );
  }

  loadNotes(bookId: string, contentId: string): Observable<ArticleNotes> {
    return this.records(bookId, contentId).pipe(
      map((records) => ({ notes: String(records.find(isNotes)?.notes ?? '').trim() })),
      catchError((failure: unknown) => of({ error: failureText(failure, readerMarkTexts.notesNotLoaded) })),
    );
  }

  save(record: ContentInfo): Observable<SaveResult> {
    return defer(() => {
      if (!this.auth.isAuthenticated) return of({ error: notSignedIn });
      const contentInfo = { ...record, bookId: String(record.bookId), contentId: String(record.contentId) };
      return this.calls.ask('plain', '/pwa/book/saveContentInfo', { contentInfo }).pipe(
        tap(() => this.saved.next(contentInfo)),
        map((reply) => reply as SaveResult),
        catchError((failure: unknown) => of({ error: refusalReason(failure, readerMarkTexts.highlightNotSaved) })),
      );
    });
  }

  removeHighlight(record: ContentInfo): Observable<SaveResult> {
    return this.save({ ...record, colour: removedColour });
  }

  saveNotes({ notes, ...article }: ArticleNotesRecord): Observable<SaveResult> {
    const text = notes.trim();
    return this.save({
      ...article,
      highlightedText: articleNotesMarker,
      colour: text ? articleNotesColour : removedColour,
      notes: text,
    });
  }

  /** An article without marks is answered without the field, or with a single record in place of a list. */
  private records(bookId: string, contentId: string): Observable<ContentInfo[]> {
    return defer(() => {
      if (!this.auth.isAuthenticated) return of([]);
      const article = { bookId: String(bookId), contentId: String(contentId) };
      return this.calls
        .ask<{ contentInfo?: ContentInfo | ContentInfo[] | null }>('plain', '/pwa/book/loadContentInfo', article)
        .pipe(map(({ contentInfo }) => [contentInfo ?? []].flat()));
    });
  }
}
