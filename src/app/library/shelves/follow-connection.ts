import { inject, Injector } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { skip } from 'rxjs';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { indexStoredBooks } from '../legacy-import/stored-books';

interface ConnectedList {
  /** Begins the list anew. Without the server it waits until the books on the device are known. */
  begin(ready?: Promise<unknown>): void;
  isEmpty(): boolean;
  /** What came from the device is followed by what the server has. */
  goOnOnline?(): void;
}

/**
 * Begins a list now, and again when the server goes: what is on the device then takes its place. When the server
 * returns, a filled list stays with the reader and may go on, an empty one is tried again. Answers what tries again at once.
 */
export function followConnection(list: ConnectedList): () => void {
  const connectivity = inject(ConnectivityService);
  const injector = inject(Injector);

  const begin = () => {
    if (connectivity.isApiAvailable) return list.begin();
    const indexed = indexStoredBooks(injector).catch((error: unknown) => {
      // The packages that are known already can be read all the same.
      console.error('[LegacyMigrationService] stored books could not be indexed', error);
    });
    list.begin(indexed);
  };

  begin();
  connectivity.isOnline$.pipe(skip(1), takeUntilDestroyed()).subscribe((isOnline) => {
    if (!isOnline || list.isEmpty()) begin();
    else list.goOnOnline?.();
  });
  return () => {
    void connectivity.refresh();
    begin();
  };
}
