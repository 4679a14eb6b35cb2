import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { convertToParamMap, Router } from '@angular/router';
import { of, throwError } from 'rxjs';
import { vi } from 'vitest';
import { AuthService } from '../core/session/auth.service';
import { ConnectivityService } from '../core/transport/connectivity.service';
import { BookService } from '../library/books/book.service';
import { DownloadManagerService } from '../library/downloads/download-manager.service';
import { BookReading } from '../library/reading-mode/book-reading';
import { OfflineContextService } from '../library/reading-mode/offline-context.service';
import { OpenedBookService } from '../library/reading-mode/opened-book.service';
import { CheckerBook } from './checker-book';

/**
 * The `url` is what makes this a whole record; one built from the address has none.
 */
const record = { id: 'b1', title: 'Checker', type: 'pharmasuite', folderName: 'Checker_1', url: 'http://server/checker.zip' };

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it('works without the record of a book whose server is silent, and asks for it again', async () => {
  const loadBookById = vi.fn(() => throwError(() => new Error('Too late')) as ReturnType<BookService['loadBookById']>);
  const open = vi.fn();
  const provide = (token: unknown, useValue: object) => ({ provide: token, useValue });
  TestBed.configureTestingModule({
    providers: [
      CheckerBook,
      provide(AuthService, { isAuthenticated: true, sessionSignal: signal(null), whileSameUser: () => () => true }),
      provide(BookReading, { mode: signal('offline'), offlineState: signal('none'), isPackageReadable: signal(false), open }),
      provide(BookService, { loadBookById }),
      provide(ConnectivityService, { isApiAvailable: true }),
      provide(DownloadManagerService, { enrichBookWithOfflineMetadata: (book: object) => book, getResolvedFolderName: () => '' }),
      provide(OfflineContextService, { getActiveBook: () => null }),
      provide(OpenedBookService, { readBookFromNavigationState: () => null, resolveToolMode: () => 'online' }),
      provide(Router, {}),
    ],
  });
  const book = TestBed.inject(CheckerBook);
  book.followAddress(convertToParamMap({ bookId: 'b1', folderName: 'Checker_1' }));
  // No time passes, but waiting promise callbacks run, so the first failure has been dealt with.
  await vi.advanceTimersByTimeAsync(0);
  // The id from the address is already in the context. The checker cannot be asked because the
  // mode is offline and the package is not readable, and without a `url` or a package there is
  // nothing to show.
  expect([book.canBeAsked(), book.showPackage(), book.interactionContext().bookId]).toEqual([false, false, 'b1']);

  loadBookById.mockReturnValue(of(record) as never);
  await vi.advanceTimersByTimeAsync(5000);
  expect(book.showPackage()).toBe(true);
  // `resolveToolMode` would give 'online', so 'offline' shows that the late record was opened in
  // the mode already in use.
  expect(open.mock.lastCall).toEqual([record, 'offline']);
  await vi.advanceTimersByTimeAsync(20_000);
  // One failed and one successful request; once the record is there, the asking stops.
  expect(loadBookById).toHaveBeenCalledTimes(2);
});
