/*
 * Checks which address a book's icon gets and how icons from downloaded packages take over from
 * it. The first suite is a table of books run against a fixed server address. The second puts a
 * fake device bridge on `window` and a package record into `localStorage`, then follows the
 * service through reading, failing and invalidating.
 */
import { TestBed } from '@angular/core/testing';
import { makerDomain } from '../../../environments/environment';
import { offlinePackagesKey } from '../../core/settings/storage-keys';
import type { MedicalBook } from '../records/medical-book';
import { resolveBookIconUrl } from './book-icon-url';
import { LocalIconsService } from './local-icons.service';

describe('an icon on the download server', () => {
  // The blanks around the folder name must be gone from the expected addresses.
  const inPackage = { type: 'lww', folderName: ' Atlas ', iconFile: 'a.png' };
  it.each<[Partial<MedicalBook> | null, string]>([
    [null, ''],
    [{}, ''],
    [{ iconUrl: '/i/a.png' }, 'https://files.example/i/a.png'],
    [{ iconUrl: '/i/a.png', ...inPackage }, 'https://files.example/books/lww/Atlas/a.png'],
    [{ coverUrl: ' https://else.example/a.png ', ...inPackage }, 'https://else.example/a.png'],
    [{ iconUrl: `https://WWW.${makerDomain}/a.png`, ...inPackage }, 'https://files.example/books/lww/Atlas/a.png'],
    [{ iconUrl: `https://${makerDomain}/a.png` }, `https://${makerDomain}/a.png`],
    [{ iconUrl: `https://downloads.${makerDomain}/a.png`, ...inPackage }, `https://downloads.${makerDomain}/a.png`],
    [{ iconUrl: 'a.png', ...inPackage }, 'https://files.example/books/lww/Atlas/a.png'],
    [{ iconUrl: 'a.png' }, 'a.png'],
  ])('of %j is %s', (book, url) => {
    // The base ends in two slashes on purpose: both are dropped, so the path is joined with
    // exactly one.
    expect(resolveBookIconUrl(book, 'https://files.example//')).toBe(url);
  });
});

describe('icons of downloaded books', () => {
  const shell = window as unknown as { process?: object; talvoraDownload?: object };
  const book: MedicalBook = { id: 'b', folderName: 'Atlas', iconFile: ' a.png ', iconUrl: 'https://x.example/a.png' };

  const setUp = (answer: () => Promise<unknown>) => {
    // Stored before the service is injected, so that the book counts as downloaded from the first
    // call.
    localStorage.setItem(offlinePackagesKey, JSON.stringify([{ bookId: 'b', folderName: 'Atlas' }]));
    shell.process = { type: 'renderer' };
    const read = vi.fn(answer);
    shell.talvoraDownload = { resolveLocalBookIcon: read };
    return { icons: TestBed.inject(LocalIconsService), read };
  };
  afterEach(() => {
    delete shell.process;
    delete shell.talvoraDownload;
    localStorage.clear();
  });

  it('are read once and announced', async () => {
    const { icons, read } = setUp(async () => ({ ok: true, dataUrl: 'data:,a' }));
    const revisions: number[] = [];
    icons.revision$.subscribe((revision) => revisions.push(revision));
    // Empty rather than the server's address, because the package is there but its icon has not
    // been read yet.
    expect(icons.displayIconUrl(book)).toBe('');
    // Starts the reading and skips the null entry. The call below joins that same reading, which
    // is why the bridge is asked once.
    icons.prefetch([book, null]);
    expect(await icons.ensureLocalIcon(book)).toBe('data:,a');
    // 0 is the value on subscribing, 1 the arrival of the icon. The file name reaches the bridge
    // without its blanks.
    expect([icons.displayIconUrl(book), revisions, read.mock.calls]).toEqual(['data:,a', [0, 1], [['Atlas', 'a.png']]]);

    // Without the record the book is no longer ready, so the cached icon is dropped and the
    // server's address returns.
    localStorage.clear();
    expect([await icons.ensureLocalIcon(book), icons.displayIconUrl(book)]).toEqual([null, book.iconUrl]);
  });

  it.each<[string, () => Promise<unknown>]>([
    ['refused', async () => ({ ok: false, dataUrl: 'data:,a' })],
    ['failed', () => Promise.reject(new Error('gone'))],
  ])("give way to the server's when reading %s, until the package is replaced", async (_how, answer) => {
    const { icons, read } = setUp(answer);
    expect(await icons.ensureLocalIcon(book)).toBeNull();
    expect([await icons.ensureLocalIcon(book), icons.displayIconUrl(book)]).toEqual([null, book.iconUrl]);
    // The second request was answered from the remembered failure.
    expect(read).toHaveBeenCalledTimes(1);
    // The id is trimmed before the lookup. Forgetting the failure is what allows the next reading.
    icons.invalidate(' b ');
    read.mockResolvedValue({ ok: true, dataUrl: 'data:,new' });
    expect(await icons.ensureLocalIcon(book)).toBe('data:,new');
  });
});
