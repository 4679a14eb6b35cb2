/*
 * Walks the download strip through its life as a reader would see it. A small host page feeds the
 * strip its inputs and gathers the states it emits, while the injected download manager runs
 * against a fake shell that stands for the device. Each widget test opens the page, presses
 * buttons by their label, lets the shell report progress or failure, and compares the text then on
 * screen. Local storage, the alert mock, the catalogue answer and the shell are shared by the
 * tests, so they are renewed before each one.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { activeDownloadsKey, offlinePackagesKey } from '../../../core/settings/storage-keys';
import { ConnectivityService } from '../../../core/transport/connectivity.service';
import { DialogsService } from '../../../core/ui/dialogs.service';
import { BookService } from '../../books/book.service';
import { PinnedBooksService } from '../../pins/pinned-books.service';
import type { MedicalBook } from '../../records/medical-book';
import type { OfflinePackageState } from '../../records/package-records';
import type { OfflineMode } from '../../records/reader-navigation';
import { atlas, FakeShell, quietPins, settled } from '../../testing/fake-shell';
import { DownloadManagerService } from '../download-manager.service';
import { OfflineDownloadStripComponent } from './offline-download-strip.component';
import { missingFolderMessage } from '../texts';
import { noticeTitleOf, sizeLabelOf } from './strip-view';

/**
 * Host of the strip. Its inputs are signals, so a test changes them with set or update and OnPush
 * still renders the change.
 */
@Component({
  imports: [OfflineDownloadStripComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<app-offline-download-strip
    [book]="book()"
    [mode]="mode()"
    [availableUpdateVersion]="newer()"
    (offlineStateChange)="states.push($event)"
  />`,
})
class Page {
  readonly book = signal<MedicalBook>(atlas);
  readonly mode = signal<OfflineMode>('offline');
  readonly newer = signal<number | null>(null);
  /**
   * Keeps each emitted state in order, repeats included.
   */
  readonly states: OfflinePackageState[] = [];
}

const gibibyte = 1024 ** 3;
/** Answers every question of the strip with yes, and keeps what it said. */
const alert = vi.fn(async () => ({ onDidDismiss: async () => ({ role: 'destructive' }) }));
/**
 * Answers the catalogue lookup when a test says so. A plain Subject replays nothing, so next()
 * must come after the strip has subscribed, that is, after the press that starts the lookup.
 */
let records: Subject<MedicalBook | null>;
let shell: FakeShell;

/**
 * Shell and storage must be prepared before this call where a test wants an earlier session to be
 * found. Services that are not replaced here come from the injector as they are.
 */
async function openPage() {
  TestBed.configureTestingModule({
    providers: [
      { provide: PinnedBooksService, useValue: quietPins() },
      { provide: DialogsService, useValue: { alert } },
      { provide: BookService, useValue: { loadBookById: () => records } },
      { provide: ConnectivityService, useValue: { isApiAvailable: true, isLinkUp: true } },
    ],
  });
  const fixture = TestBed.createComponent(Page);
  await TestBed.inject(DownloadManagerService).hydrateBookState({ id: 'nobody' });
  const element = fixture.nativeElement as HTMLElement;
  // Rendering can start work and finished work can change signals, hence the wait for stability on
  // both sides of settled(). Whitespace is folded to single blanks so that a whole strip compares
  // as one line.
  const shown = async () => {
    await fixture.whenStable();
    await settled();
    await fixture.whenStable();
    return element.innerText.replace(/\s+/g, ' ').trim();
  };
  // An aria-label wins over the visible text, so a button that has one is found by that alone. A
  // label that matches nothing makes click() throw and fails the test at the press.
  const press = async (label: string) => {
    const buttons = [...element.querySelectorAll('button')];
    buttons.find((button) => (button.ariaLabel ?? button.innerText.trim()) === label)!.click();
    return shown();
  };
  await shown();
  return { page: fixture.componentInstance, shown, press };
}

beforeEach(() => {
  localStorage.clear();
  // Clears only the recorded calls; the confirming answer stays in place.
  alert.mockClear();
  records = new Subject();
  shell = new FakeShell();
});
// Puts back what was replaced through vi.stubGlobal, so that it does not reach into the next test.
afterEach(() => vi.unstubAllGlobals());

it('leads from the download button through pauses and a lost network to the installed package, and back', async () => {
  const { page, shown, press } = await openPage();
  expect(await shown()).toBe('Offline · 1000 B Download');
  await press('Download');
  shell.says('downloading', 460);
  expect(await shown()).toBe('Downloading… 46% 460 B / 1000 B');
  expect(await press('Pause download')).toContain('Paused');
  expect(await press('Resume download')).toContain('Downloading…');
  // A broken connection counts as a pause and not as a failure: the 460 bytes stay and no error is
  // shown.
  shell.fails('read ECONNRESET');
  expect(await shown()).toBe('Paused 46% 460 B / 1000 B');
  // Going offline and online again is enough to resume, without a press.
  shell.network(false);
  shell.network(true);
  expect(await shown()).toContain('Downloading…');

  // Holds the promise of unzip open so that the unpacking state can be looked at. The folder is
  // added before the promise resolves, because the package is checked for on the device right
  // after unzip.
  let finish = () => {};
  shell.unzip = (folder) => new Promise((resolve) => (finish = () => (shell.folders.add(folder), resolve())));
  shell.says('completed', 1000);
  // Unpacking starts its own count at 0 percent, and the size shrinks to the archive's total
  // alone.
  expect(await shown()).toBe('Unzipping… 0% 1000 B');
  finish();
  expect(await shown()).toBe('Offline package ready');
  expect(await press('حذف بسته آفلاین')).toBe('Offline · 1000 B Download');
  // The Set keeps the first appearance of each state, so the second and third spells of
  // downloading do not show here.
  expect([...new Set(page.states)]).toEqual(['downloading', 'paused', 'extracting', 'ready', 'none']);
  // The whole walk opens one dialog; pausing and resuming ask nothing.
  expect(alert).toHaveBeenCalledTimes(1);
});

// Focus that sat on a vanished button would otherwise fall to the body, and a keyboard user would
// start again at the top of the page.
it('keeps the place of the keyboard when the control that was pressed goes', async () => {
  const { shown, press } = await openPage();
  const place = () => document.activeElement?.localName;
  // A click() from a script does not move focus, so the button is focused by hand first.
  document.querySelector<HTMLElement>('app-offline-download-strip button')!.focus();
  await press('Download');
  // The download button is gone, and the strip's own element takes the focus.
  expect(place()).toBe('app-offline-download-strip');
  document.querySelector<HTMLElement>('app-offline-download-strip button')!.focus();
  await press('Pause download');
  expect(await shown()).toContain('Paused');
  // After a pause the focus is on a button again, not on the strip's element.
  expect(place()).toBe('button');
});

it('says why a download failed, offers to clean up, and is then as new', async () => {
  const { shown, press } = await openPage();
  await press('Download');
  // Set only now because unzip is not called before the shell reports completion. The message has
  // no "not found" in it, so it is not taken for an archive that was unpacked earlier.
  shell.unzip = async () => Promise.reject(new Error('unexpected end of stream'));
  shell.says('completed', 1000);
  expect(await shown()).toContain('unexpected end of stream پاک‌سازی فایل‌های ناقص');
  expect(await press('پاک‌سازی فایل‌های ناقص')).toBe('Offline · 1000 B Download');
});

it('counts a tap that came before the page knew where the package lies', async () => {
  const { page, shown, press } = await openPage();
  // Takes the address off the book and keeps it for the last expectation.
  const { url, ...early } = atlas;
  page.book.set(early);
  await shown();
  // The tap is accepted though there is nothing to load yet; the strip waits for the catalogue.
  expect(await press('Download')).toContain('…');
  records.next({ ...atlas, title: 'Of the catalogue' });
  expect(await shown()).toContain('Downloading…');
  // The load goes out with the catalogue's address and without a second press.
  expect(shell.calls.at(-1)).toBe(`load atlas${url}`);
});

it('says when nobody knows where the package lies', async () => {
  const { page, shown, press } = await openPage();
  page.book.set({ id: 'atlas' });
  await shown();
  await press('Download');
  // The catalogue answers, but knows no such book.
  records.next(null);
  expect(await shown()).toContain('Download URL is not available for this book.');
});

it('offers to clean up when all has arrived and nothing follows', async () => {
  const { shown, press } = await openPage();
  await press('Download');
  // All 1000 of 1000 bytes are there, yet the phase is still downloading and completion is never
  // reported: the case that looksStuck catches.
  shell.says('downloading', 1000);
  expect(await shown()).toContain('دانلود به نظر کامل است');
});

it('shows the error of an update beside the package that can still be read, also when the page is opened again', async () => {
  // Stands for an earlier session: an installed package together with an update that failed.
  localStorage.setItem(offlinePackagesKey, JSON.stringify([{ bookId: 'atlas', folderName: 'Atlas', type: 'x', title: 'Atlas' }]));
  localStorage.setItem(
    activeDownloadsKey,
    JSON.stringify({ items: [{ bookId: 'atlas', status: 'error', errorMessage: 'HTTP 404' }] }),
  );
  // The record alone does not make a package readable; the folder must be on the device too.
  shell.folders.add('Atlas');
  const { page, shown, press } = await openPage();
  page.newer.set(202606);
  expect(await shown()).toBe('Offline package ready Update is available: June 2026 Download HTTP 404 پاک‌سازی فایل‌های ناقص');
  expect(await press('Download')).toContain('Downloading…');
  // A download that had failed is stopped on the device first and then loaded afresh.
  expect(shell.calls.slice(-2)).toEqual(['stop atlas', 'load atlas/a.zip']);
});

it('forgets what it said of an unplugged disk once the disk is back', async () => {
  const gone = `${missingFolderMessage}: /disk`;
  // Reads the queue anew at each call, since the item is replaced as it changes.
  const said = () => TestBed.inject(DownloadManagerService).getQueueItem('atlas')?.errorMessage;
  const { page, shown, press } = await openPage();
  shell.load = () => Promise.reject(new Error(gone));
  expect(await press('Download')).toContain(gone);
  expect(alert).toHaveBeenCalledWith(expect.objectContaining({ header: 'محل ذخیره‌سازی در دسترس نیست' }));
  shell.folders.add('Atlas');
  // A signal ignores a set to the same object, so a copy is needed to make the strip look at the
  // device again.
  page.book.update((book) => ({ ...book }));
  expect(await shown()).toBe('Offline package ready');
  // The message must leave the queue as well, not only the screen.
  expect(said()).toBeUndefined();
});

it('offers the download again when the package has vanished from the device', async () => {
  // A record whose folder the shell does not have.
  localStorage.setItem(offlinePackagesKey, JSON.stringify([{ bookId: 'atlas', folderName: 'Atlas', type: 'x', title: 'Atlas' }]));
  const { shown } = await openPage();
  expect(await shown()).toBe('Offline · 1000 B Download');
});

it('shows nothing while the page reads online, yet tells it of the package', async () => {
  const { page, shown, press } = await openPage();
  await press('Download');
  page.mode.set('online');
  shell.says('completed', 1000);
  // Nothing is drawn in online mode, but the emitted state below still follows the download to its
  // end.
  expect(await shown()).toBe('');
  expect(page.states.at(-1)).toBe('ready');
  // A book without a package must not inherit the state of the one before.
  page.book.set({ id: 'other' });
  await shown();
  expect(page.states.at(-1)).toBe('none');
});

it('words sizes and failures', () => {
  // Twice as much received as listed: the label raises the total to what has arrived, so both
  // sides read 2048 MB.
  const received = { percent: 0, received: 2 * gibibyte, total: gibibyte };
  expect(sizeLabelOf(received, 'downloading')).toBe('2.0 GB (2048 MB) / 2.0 GB (2048 MB)');
  // Without a total there is only the received size to show, and while unpacking nothing at all.
  expect([sizeLabelOf({ ...received, total: 0 }, 'paused'), sizeLabelOf({ ...received, total: 0 }, 'extracting')]).toEqual([
    '2.0 GB (2048 MB)',
    '',
  ]);
  // Case does not matter, nor does the missing joiner in the second text. What matches no shortage
  // gets the general title.
  expect(['write Enospc', 'فضای ذخیرهسازی کافی نیست.', 'bad'].map(noticeTitleOf)).toEqual([
    'فضای ذخیره‌سازی کافی نیست',
    'فضای ذخیره‌سازی کافی نیست',
    'استخراج ناموفق',
  ]);
});
