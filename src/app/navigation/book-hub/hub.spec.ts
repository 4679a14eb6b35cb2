/*
 * Checks four parts of a book's hub: what the facts about a book unlock, how a server reply is
 * laid over the book at hand, which edition the hub names while an update downloads, and which
 * books go to a drug page. Three of them call plain functions with plain objects. The hub test
 * builds the services around a fake shell that holds one installed package, then walks from online
 * to offline and into a download.
 */
import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { of } from 'rxjs';
import { bookUpdatingMessage } from '../../core/transport/book-updating';
import { noInternetMessage } from '../../core/texts';
import { BookService } from '../../library/books/book.service';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { drugPageOf } from '../../library/drug-references/drug-pages';
import { PinnedBooksService } from '../../library/pins/pinned-books.service';
import { BookReading } from '../../library/reading-mode/book-reading';
import type { MedicalBook } from '../../library/records/medical-book';
import {
  canSearch,
  canShowContent,
  lockedSearchText,
  showEmbeddedToc,
  type BookFacts,
} from '../../library/reading-mode/book-locks';
import { atlas, FakeShell, quietPins } from '../../library/testing/fake-shell';
import { HubBook } from './hub-book';
import { withServerRecord } from './server-record';

/**
 * A signed-in reader online, for whom everything is open. The rows below name only what differs
 * from it, so a change here moves all of them.
 */
const open: BookFacts = {
  isSignedIn: true,
  hasBook: true,
  loadingBook: false,
  loadError: '',
  mode: 'online',
  isApiAvailable: true,
  serverPackageReady: true,
  offlineState: 'none',
};

// A guest loses the search alone, while a ready package opens everything though the server is out
// of reach. The rebuilding row strips zero-width non-joiners from the error: the message has to be
// recognised without them and still be shown in its full form.
it.each<[string, Partial<BookFacts>, [search: boolean, content: boolean, toc: boolean, locked: string]]>([
  ['an online book', {}, [true, true, true, '']],
  ['a guest', { isSignedIn: false }, [false, true, true, 'Go Online or download this book first.']],
  ['no book', { hasBook: false, loadError: 'Book not found.' }, [false, false, false, 'Go Online or download this book first.']],
  ['a server out of reach', { isApiAvailable: false }, [false, false, false, noInternetMessage]],
  ['a record not read yet', { serverPackageReady: false }, [false, false, false, 'Go Online or download this book first.']],
  [
    'a book in rebuilding',
    { serverPackageReady: false, loadError: bookUpdatingMessage.replaceAll('\u200c', '') },
    [false, false, false, bookUpdatingMessage],
  ],
  ['a package to download', { mode: 'offline' }, [false, false, false, 'Go Online or download this book first.']],
  ['a package that arrives', { mode: 'offline', offlineState: 'extracting' }, [false, false, false, 'Download in progress…']],
  [
    'a package without the server',
    { mode: 'offline', offlineState: 'ready', isApiAvailable: false, serverPackageReady: false },
    [true, true, true, ''],
  ],
])('opens what can be read of %s', (_, facts, expected) => {
  const all = { ...open, ...facts };
  expect([canSearch(all), canShowContent(all), showEmbeddedToc(all), lockedSearchText(all)]).toEqual(expected);
});

it('takes over what the server tells of a book, and keeps what it does not', () => {
  const book = {
    id: 'b1',
    title: 'Heart',
    type: 'ovid',
    version: 6,
    fileSize: 10,
    folderName: 'Heart_6',
    hasTranslatedToc: true,
  };
  // The empty title must lose to Heart, while the size of 0 must win over 10. The folder name is
  // absent and stays Heart_6; the missing flag for a translated contents list turns true into
  // false.
  const reply = { id: 'b1', title: '', version: 7, fileSize: 0, url: 'https://x.example/heart.zip' };
  expect(withServerRecord(book, reply)).toEqual({
    ...book,
    version: 7,
    fileSize: 0,
    url: reply.url,
    folderSize: undefined,
    hasTranslatedToc: false,
  });
});

it('names the edition in the package where that is read, offers the newer one, and stays open while that comes', async () => {
  // Entries left in storage by an earlier test would otherwise be visible here.
  localStorage.clear();
  const shell = new FakeShell();
  shell.folders.add('Atlas');
  shell.infos['Atlas'] = { id: 'atlas', version: 202301 };
  // The package on the device says 202301 and the server 202606, so each expectation shows which
  // of the two was asked.
  const served = { ...atlas, version: 202606 };
  TestBed.configureTestingModule({
    providers: [
      HubBook,
      BookReading,
      provideHttpClient(),
      provideRouter([]),
      { provide: BookService, useValue: { loadBookById: () => of(served) } },
      { provide: PinnedBooksService, useValue: quietPins() },
      { provide: UpToDateService, useValue: {} },
    ],
  });
  const hub = TestBed.inject(HubBook);
  await hub.open({ bookId: 'atlas', bookTitle: '', bookType: '' });
  // Polled, since the version may still settle after open has resolved.
  await expect.poll(() => [hub.version(), hub.availableUpdateVersion()]).toEqual([202606, 202606]);
  hub.onModeChange('offline');
  expect([hub.version(), hub.canShowContent()]).toEqual([202301, true]);
  // The call returns with the download still under way, which is the moment to look at: the old
  // edition stays named and readable.
  await TestBed.inject(DownloadManagerService).startDownload(served, { forceUpdate: true });
  expect([hub.offlineState(), hub.version(), hub.canShowContent()]).toEqual(['downloading', 202301, true]);
  // Puts back globals stubbed through vi, so that they do not leak into other tests.
  vi.unstubAllGlobals();
});

// The first two rows are told by the folder name, the third has only a title to go by, and the
// type may be spelt pharmaSuite or pharma-suite. A book of another kind gives null.
it.each<[Partial<MedicalBook>, string | null]>([
  [{ type: 'pharmaSuite', folderName: 'Sanford_Guide_Antimicrobial' }, '/pharmasuite/sanford'],
  [{ type: 'clinicalkey', folderName: 'micromedex' }, '/pharmasuite/micromedex'],
  [{ type: 'pharma-suite', title: 'Interactions' }, '/pharmasuite/interactions'],
  [{ type: 'springer', title: 'Heart' }, null],
])('sends drug books to their own pages (%o)', (book, expected) => {
  expect(drugPageOf({ id: 'b1', ...book })).toBe(expected);
});
