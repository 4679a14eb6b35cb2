import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, of, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { PersonCalls } from '../../core/session/person-calls';
import { readExtract, type ZelvaneExtract } from './extract';

export interface ExtractRequest {
  text: string;
  title: string;
  bookId: string;
  contentId: string;
  bookVersion?: number;
}

export interface ExtractResult {
  extract: ZelvaneExtract;
  /** The server answered from its cache. */
  cached: boolean;
}

/** Asks the server for what matters in a topic. */
@Injectable({ providedIn: 'root' })
export class ZelvaneAiService {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(PersonCalls);

  /** Gives one answer and never fails: null when there is none. */
  extract(request: ExtractRequest): Observable<ExtractResult | null> {
    return defer(() => {
      const text = request.text.trim();
      if (!text || !this.auth.isAuthenticated) return of(null);
      return this.calls
        .ask<{ extract?: unknown; cached?: boolean }>('plain', '/pwa/book/zelvaneExtract', { ...request, text })
        .pipe(
          map(({ extract: reply, cached }) => {
            const extract = readExtract(reply);
            return extract && { extract, cached: !!cached };
          }),
          catchError(() => of(null)),
        );
    });
  }
}
