import { inject, Injectable } from '@angular/core';
import { catchError, defer, of, tap, throwError, type Observable } from 'rxjs';
import { CacheService } from '../../core/storage/cache.service';
import { noInternetMessage } from '../../core/texts';
import { ConnectivityService } from '../../core/transport/connectivity.service';

/** Answers of the server that the app shows again, for a day, when the server cannot be asked or fails. */
@Injectable({ providedIn: 'root' })
export class KeptAnswers {
  private readonly cache = inject(CacheService);
  private readonly connectivity = inject(ConnectivityService);

  /** Without `otherwise` it fails where no copy is: an empty list would say that there is nothing. */
  ask<T>(key: string, question: Observable<T>, otherwise?: (failure: unknown) => T): Observable<T> {
    return defer(() => {
      const kept = (failure: unknown) => {
        const answer = this.cache.get<T>(key) ?? otherwise?.(failure);
        return answer === undefined ? throwError(() => failure) : of(answer);
      };
      if (!this.connectivity.isOnline) return kept(new Error(noInternetMessage));
      return question.pipe(
        tap((answer) => this.cache.trySet(key, answer)),
        catchError(kept),
      );
    });
  }
}
