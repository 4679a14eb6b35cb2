import { TestBed } from '@angular/core/testing';
import { uptodateBookId } from '../core/settings/fixed-ids';
import { uptodateServerVersionKey } from '../core/settings/storage-keys';
import { BookService } from '../library/books/book.service';
import { DownloadManagerService } from '../library/downloads/download-manager.service';
import { OfflineBookReaderService } from '../library/offline/offline-book-reader.service';
import { OfflineContextService } from '../library/reading-mode/offline-context.service';
import { OpenedBookService } from '../library/reading-mode/opened-book.service';
import type { ReaderQuery } from '../toolkit/links/reader-routes';
import { ReaderBook } from './reader-book';

/**
 * Nothing is installed and the server's version is known; the cases change what they need from
 * here.
 */
const online = { folder: '', installed: null, newest: 202606 };

// `installed: null` means no package, while 0 is a package whose date is unknown. 20260601 and
// 202606 both count as June 2026, so that package is not older. Of a topic's date and its
// package's, the later one is named.
it.each<[string, { folder: string; installed: number | null; newest: number | null; topic?: number; bookId?: string }, string]>([
  ['the server’s own', online, ''],
  ['an archived edition', { ...online, folder: 'uptodate_202506' }, 'Older edition: June 2025'],
  ['an archived edition without a date', { ...online, folder: 'first' }, 'Older edition: first'],
  ['a package of last autumn', { ...online, installed: 202511 }, 'Older edition: November 2025'],
  ['the newest package', { ...online, installed: 20260601 }, 'Offline edition: June 2026'],
  ['a package, with a server never asked', { ...online, installed: 202511, newest: null }, 'Offline edition: November 2025'],
  ['a topic brought up to date in its package', { ...online, installed: 202511, topic: 202606 }, 'Offline edition: June 2026'],
  ['a topic that is older than its package', { ...online, installed: 202606, topic: 202001 }, 'Offline edition: June 2026'],
  ['an old package of another book', { ...online, installed: 202301, bookId: 'atlas' }, 'Older edition: January 2023'],
  ['a package of unknown date', { ...online, installed: 0 }, 'Offline edition: of unknown date'],
])('names the edition of %s', (_, { folder, installed, newest, topic, bookId = uptodateBookId }, text) => {
  // The server's version is kept between cases otherwise, and "a server never asked" would find
  // the last one.
  localStorage.clear();
  if (newest) localStorage.setItem(uptodateServerVersionKey, String(newest));
  const book = { id: bookId, type: 'uptodate2', version: newest ?? undefined };
  TestBed.configureTestingModule({
    providers: [
      ReaderBook,
      { provide: BookService, useValue: {} },
      {
        provide: DownloadManagerService,
        useValue: { getResolvedFolderName: () => '', getInstalledPackageVersion: () => installed },
      },
      { provide: OfflineBookReaderService, useValue: { shouldUseOfflineData: () => installed !== null } },
      { provide: OfflineContextService, useValue: { setActiveBook: () => {} } },
      {
        provide: OpenedBookService,
        useValue: { readBookFromNavigationState: () => book, resolveTopicOfflineMode: () => 'offline' },
      },
    ],
  });
  const reader = TestBed.inject(ReaderBook);
  reader.openTopic({ bookId, bookTitle: '', bookType: '' } as ReaderQuery, folder);
  expect(reader.editionNote(topic)?.text ?? '').toBe(text);
  // Translations that readers share are of the newest edition, or of the very version that another book has here.
  const { bookVersion, isOldEdition = false } = reader.editionForAi();
  // The topic's date plays no part here: with package 202511 and topic 202606 the note is not
  // "older", yet the edition for AI is old. The old package of 'atlas' is not marked either, and
  // goes by its own version.
  const isOldReference = !!folder || (bookId === uptodateBookId && installed === 202511 && !!newest);
  // `??` keeps an installed 0 as the version; `||` would put the server's 202606 in its place.
  expect([isOldEdition, bookVersion]).toEqual([isOldReference, installed ?? newest ?? undefined]);
});
