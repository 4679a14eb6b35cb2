/*
 * Opens the panel over a stored queue and a fake shell, and compares the text and button labels of
 * its rows. The stored data and the shell must be in place before openPanel, which creates the
 * service and the component.
 */
import { TestBed } from '@angular/core/testing';
import { activeDownloadsKey, offlinePackagesKey } from '../../../core/settings/storage-keys';
import { PinnedBooksService } from '../../pins/pinned-books.service';
import type { DownloadQueueItem } from '../../records/package-records';
import { FakeShell, quietPins, settled } from '../../testing/fake-shell';
import { DownloadManagerService } from '../download-manager.service';
import { DownloadManagerPanelComponent } from './download-manager-panel.component';

const item = (bookId: string, title: string, more: Partial<DownloadQueueItem>) => ({
  bookId,
  title,
  folderName: bookId,
  url: '',
  ...more,
});

function store(...items: object[]) {
  // Clearing first keeps a former test's queue out. The package r is recorded as installed even
  // when no items are given.
  localStorage.clear();
  localStorage.setItem(activeDownloadsKey, JSON.stringify({ items }));
  localStorage.setItem(offlinePackagesKey, JSON.stringify([{ bookId: 'r', folderName: 'r', title: 'ثبات', type: 'x' }]));
}

async function openPanel() {
  TestBed.configureTestingModule({ providers: [{ provide: PinnedBooksService, useValue: quietPins() }] });
  const fixture = TestBed.createComponent(DownloadManagerPanelComponent);
  // The mover finishes its check of the whole queue before it looks at one book, so asking for an
  // unknown one waits for that check.
  await TestBed.inject(DownloadManagerService).hydrateBookState({ id: 'nobody' });
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  // Each row becomes a pair of its text, with white space collapsed, and its button labels; a row
  // without buttons gives an empty second text.
  const rows = () =>
    [...element.querySelectorAll('li')].map((row) => [
      row.innerText.replace(/\s+/g, ' ').trim(),
      [...row.querySelectorAll('button')].map(({ ariaLabel }) => ariaLabel).join(', '),
    ]);
  const press = async (label: string) => {
    // Takes the first button with this label, so where several rows share one, the topmost is
    // pressed.
    element.querySelector<HTMLElement>(`[aria-label="${label}"]`)!.click();
    await settled();
    await fixture.whenStable();
  };
  return { fixture, element, rows, press };
}

afterEach(() => vi.unstubAllGlobals());

it('lists every download by its Persian title with what can be done about it', async () => {
  store(
    item('c', 'پوست', { status: 'paused', userPaused: true, bytesDownloaded: 1024 }),
    item('b', 'بینایی', { status: 'error', errorMessage: 'HTTP 404' }),
    item('a', 'آناتومی', { status: 'downloading', bytesDownloaded: 1024, totalBytes: 2048, progress: 50 }),
  );
  const shell = new FakeShell();
  shell.folders.add('r');
  const { fixture, rows, press } = await openPanel();
  // The installed package is not in the stored queue; this call brings it into the list.
  TestBed.inject(DownloadManagerService).syncBookState({ id: 'r', title: 'ثبات', folderName: 'r' });
  await fixture.whenStable();
  // Stored as c, b, a, the rows come out in Persian order. 1024 of 2048 bytes reads 1.0 KB / 2.0
  // KB, and without a total only the received part is shown.
  expect(rows()).toEqual([
    ['آناتومی در حال دانلود 1.0 KB / 2.0 KB', 'توقف موقت, توقف دانلود'],
    ['بینایی خطا HTTP 404', ''],
    ['پوست متوقف 1.0 KB', 'ادامه دانلود, توقف دانلود'],
    ['ثبات آماده آفلاین', 'حذف بسته آفلاین'],
  ]);
  await press('حذف بسته آفلاین');
  await press('توقف موقت');
  expect(rows().map(([text]) => text)).toEqual(['آناتومی متوقف 1.0 KB / 2.0 KB', 'بینایی خطا HTTP 404', 'پوست متوقف 1.0 KB']);
});

it('says where downloads begin when there is none', async () => {
  store();
  const { element, rows } = await openPanel();
  // The installed record alone makes no row, since the panel lists the queue.
  expect(rows()).toEqual([]);
  expect(element.innerText).toContain('دانلود فعالی وجود ندارد.');
});
