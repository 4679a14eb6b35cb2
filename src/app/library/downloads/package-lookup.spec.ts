/*
 * Checks through DownloadManagerService what the app concludes from stored package records and
 * queue items: readiness, folder names, metadata, newest edition and state. Each test seeds
 * localStorage through open and then asks a newly built service. Some write to the storage again
 * afterwards, to show that a running service notices the change.
 */
import { TestBed } from '@angular/core/testing';
import { activeDownloadsKey, legacyOfflinePackageKey, offlinePackagesKey } from '../../core/settings/storage-keys';
import type { DownloadQueueItem, OfflinePackageRecord } from '../records/package-records';
import { DownloadManagerService } from './download-manager.service';

const record = (bookId: string, folderName: string, more = {}): OfflinePackageRecord => ({
  bookId,
  folderName,
  downloadedAt: '2024-06-01T00:00:00.000Z',
  title: `Book ${bookId}`,
  type: 'springer',
  ...more,
});

const item = (bookId: string, more: Partial<DownloadQueueItem>): DownloadQueueItem => ({
  bookId,
  title: '',
  url: '',
  folderName: bookId,
  progress: 0,
  status: 'downloading',
  autoPausedByNetwork: false,
  ...more,
});

/**
 * The storage is filled before the service is created, since legacy records are adopted during
 * construction. Without the reset, a second call in one test would get the same instance back.
 */
function open(records: unknown, items: unknown = []): DownloadManagerService {
  localStorage.setItem(offlinePackagesKey, JSON.stringify(records));
  localStorage.setItem(activeDownloadsKey, JSON.stringify({ items }));
  TestBed.resetTestingModule();
  return TestBed.inject(DownloadManagerService);
}

describe('what is known of installed packages', () => {
  beforeEach(() => localStorage.clear());

  it('finds a package under every name of its folder, and under no other', () => {
    const downloads = open([
      record('1', 'Atlas'),
      record('2', 'Sanford_Guide_Antimicrobial'),
      record('3', 'Atlas_1234'),
      record('4', ''),
    ]);
    // Only an ending of five to eight digits counts as a date, so "Atlas_20240601" matches "Atlas"
    // but "Atlas_1234" does not. Letter case matters except among Sanford names, and the empty
    // folder of record 4 agrees with any name.
    const cases: [string, string | undefined, boolean][] = [
      ['1', undefined, true],
      ['1', ' Atlas ', true],
      ['1', 'Atlas_20240601', true],
      ['1', 'Atlas_1234', false],
      ['1', 'atlas', false],
      ['2', 'sanford_guide_antimicrobial_202606', true],
      ['3', 'Atlas', false],
      ['4', 'anything', true],
      ['5', undefined, false],
    ];
    // Id and folder are part of the comparison so that a failure shows which case broke.
    for (const [id, folder, ready] of cases) expect([id, folder, downloads.isBookReady(id, folder)]).toEqual([id, folder, ready]);
  });

  it('names the folder on the device before the one of the catalogue', () => {
    const downloads = open([record('1', 'Atlas')], [item('2', { folderName: 'Loading' })]);
    expect(downloads.getOfflineFolderName({ id: '1', folderName: 'Atlas_20240601' })).toBe('Atlas');
    // Book 2 is only being downloaded, so it has no offline folder. The resolved name falls back
    // from the catalogue to the queue, and at last to the trimmed id.
    expect(downloads.getOfflineFolderName({ id: '2', folderName: 'Other' })).toBe('');
    expect(downloads.getResolvedFolderName({ id: '2', folderName: 'Other' })).toBe('Other');
    expect(downloads.getResolvedFolderName({ id: '2' })).toBe('Loading');
    expect(downloads.getResolvedFolderName({ id: ' 7 ' })).toBe('7');
  });

  it('fills in what the catalogue does not say of a book', () => {
    const downloads = open([record('1', 'Atlas', { version: 202401, iconFile: 'i.png' })]);
    expect(downloads.enrichBookWithOfflineMetadata({ id: '1', title: 'Atlas of X' })).toMatchObject({
      title: 'Atlas of X',
      folderName: 'Atlas',
      version: 202401,
      type: 'springer',
      iconFile: 'i.png',
    });
    // The very same object is expected back when nothing is known of the book.
    const unknown = { id: '9' };
    expect(downloads.enrichBookWithOfflineMetadata(unknown)).toBe(unknown);
  });

  // Versions come with six or eight digits and must not be compared as plain numbers: 202607 beats
  // 20260601 though it is smaller, and 202606 beats even 20260615. A missing version loses, and
  // the order of the records makes no difference.
  it.each([
    [[20260601, 202607], 202607],
    [[202607, 20260601], 202607],
    [[20260615, 202606, 20260601], 202606],
    [[undefined, 20260601], 20260601],
    [[20260601, undefined], 20260601],
  ])('reads of the editions %j the newest', (versions, newest) => {
    const editions = versions.map((version, place) => record(String(place), `Edition ${place}`, { type: 'quenzari', version }));
    expect(open(editions).findReadyOfflinePackageByType('quenzari')?.version).toBe(newest);
  });

  it('keeps an installed package readable while its update runs or has failed', () => {
    const update = { replacingOfflinePackage: true };
    // Book 1 shows its running update yet stays readable, book 2 falls back to its installed
    // record after the error, and book 3 has no record to fall back to.
    const items = [item('1', update), item('2', { status: 'error', errorMessage: 'full' }), item('3', { status: 'error' })];
    const downloads = open([record('1', 'A'), record('2', 'B')], items);
    expect(['1', '2', '3'].map((id) => downloads.getOfflineState(id))).toEqual(['downloading', 'ready', 'none']);
    expect(downloads.isBookReady('1')).toBe(true);
  });

  it('reads damaged and foreign records as none, and sees what another window has written', () => {
    const downloads = open({ not: 'a list' }, 'no list');
    expect(downloads.getOfflinePackageRecords()).toEqual([]);
    // Entries without a book id are dropped, and of two records for one book the first is kept.
    localStorage.setItem(offlinePackagesKey, JSON.stringify([null, {}, record('1', 'A'), record('1', 'B')]));
    expect(downloads.getOfflinePackageRecords()).toEqual([record('1', 'A')]);
    localStorage.setItem(offlinePackagesKey, 'no json');
    expect(downloads.isBookReady('1')).toBe(false);
  });

  it('takes over the package of the oldest versions once', () => {
    localStorage.setItem(legacyOfflinePackageKey, JSON.stringify(record('ref', 'UpToDate')));
    expect(open([]).isBookReady('ref')).toBe(true);
    // Adopting leaves the old key in the storage, so this second start meets it again; the record
    // already stored for the book has to win.
    expect(open([record('ref', 'New')]).getOfflinePackageRecords()).toEqual([record('ref', 'New')]);
  });
});
