import { inject, Injectable } from '@angular/core';
import { catchError, defer, of, tap, type Observable } from 'rxjs';
import { CacheService } from '../../core/storage/cache.service';
import { ConnectivityService } from '../../core/transport/connectivity.service';

/** Answers of the server that the app shows again, for a day, when the server cannot be asked or fails. */
@Injectable({ providedIn: 'root' })
export class KeptAnswers {
  private readonly cache = inject(CacheService);
  private readonly connectivity = inject(ConnectivityService);

  ask<T>(key: string, question: Observable<T>, otherwise: () => T): Observable<T> {
    return defer(() => {
      const kept = () => this.cache.get<T>(key) ?? otherwise();
      if (!this.connectivity.isOnline) return of(kept());
      return question.pipe(
        tap((answer) => this.cache.trySet(key, answer)),
        catchError(() => of(kept())),
      );
    });
  }
}
