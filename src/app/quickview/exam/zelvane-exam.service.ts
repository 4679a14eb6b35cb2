/*
 * Sends the topic text to the server and checks the exam that comes back. Blank text, a reader who
 * is not signed in, a failed call and an unreadable exam all come out as null, so callers have one
 * case to handle.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, of, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { PersonCalls } from '../../core/session/person-calls';
import type { ExtractRequest } from '../extract/zelvane-ai.service';
import { readExam, type ZelvaneExam } from './exam';

/** Has the server write an exam about a topic. */
@Injectable({ providedIn: 'root' })
export class ZelvaneExamService {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(PersonCalls);

  /** Gives one answer and never fails: null when there is no exam. */
  generate(request: ExtractRequest): Observable<{ exam: ZelvaneExam; cached: boolean } | null> {
    // Deferred, so the text and the sign-in state are checked at subscription and not when
    // generate is called.
    return defer(() => {
      const text = request.text.trim();
      if (!text || !this.auth.isAuthenticated) return of(null);
      // The trimmed text comes after the spread and so replaces the one in the request.
      return this.calls.ask<{ exam?: unknown; cached?: boolean }>('plain', '/pwa/book/zelvaneExam', { ...request, text }).pipe(
        map(({ exam, cached }) => {
          const read = readExam(exam);
          return read && { exam: read, cached: !!cached };
        }),
        catchError(() => of(null)),
      );
    });
  }
}
