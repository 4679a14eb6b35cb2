/*
 * Checks the comparison of an article with an older edition, and the rules that order editions by
 * date. The comparison runs through the real service with only the book loading replaced, so the
 * diff and the label are tested with it. The remaining tests call plain functions, and one of them
 * keeps its state in localStorage.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { BookService } from '../books/book.service';
import {
  exactEdition,
  dismissUpdateAlertVersion,
  isNewerEdition,
  isUpdateAlertVersionNew,
  readInfoVersion,
} from './newer-version';
import { VersionCompareService } from './version-compare.service';

/**
 * The spaces around the folder name are deliberate: the request must carry it trimmed.
 */
const edition = { id: 'u', title: 'UpToDate', version: 202405, folderName: ' UTD_2024 ', type: 'uptodate2' };

/**
 * The double space in the default article lets a test show that spacing is no change.
 */
function compare(article: object, archiveBook = edition, currentHtml = '<p>Give  5 mg</p>') {
  const loadContent = vi.fn(() => of(article));
  TestBed.configureTestingModule({ providers: [{ provide: BookService, useValue: { loadContent } }] });
  const result = TestBed.inject(VersionCompareService).compareWithArchive({ archiveBook, contentId: '7', currentHtml });
  return { result, loadContent };
}

describe('comparing an article with an older edition', () => {
  it('reads that edition from the server and marks what changed', async () => {
    // The escaped sign must come through the diff still escaped, or it would be read as a tag.
    const { result, loadContent } = compare({ contentHtml: '<p>Give &lt;3 mg</p>' });
    const { versionLabel, diffHtml, hasChanges } = await result;
    expect([versionLabel, hasChanges]).toEqual(['May 2024', true]);
    expect(diffHtml).toMatch(/delete">&lt;.*insert">5</);
    const options = {
      offlineMode: 'online',
      archiveFolderName: 'UTD_2024',
      book: expect.objectContaining({ type: 'uptodate2' }),
    };
    expect(loadContent).toHaveBeenCalledWith('u', '7', options);
  });

  it('tells when nothing changed but the markup', async () => {
    expect((await compare({ contentHtml: '<h1>Give 5 mg</h1>' }).result).hasChanges).toBe(false);
  });

  it.each([
    [{ error: 'closed' }, edition, /^closed$/],
    [{ contentHtml: '' }, edition, /یافت نشد/],
    [{ contentHtml: 'x' }, { ...edition, folderName: ' ' }, /مشخص نیست/],
  ])('says why it cannot: %j', async (article, archiveBook, reason) => {
    await expect(compare(article, archiveBook).result).rejects.toThrow(reason);
  });
});

it('announces a newer package once', () => {
  localStorage.clear();
  expect(isUpdateAlertVersionNew('202606')).toBe(true);
  dismissUpdateAlertVersion('202606');
  // This is no version, so nothing is written and 202606 stays the dismissed one.
  dismissUpdateAlertVersion('soon');
  expect([202605, 202606, 202607, 'soon', null].map((version) => isUpdateAlertVersionNew(version))).toEqual([
    false,
    false,
    true,
    false,
    false,
  ]);
});

// 20260615 is cut to 202606 when the other side has no day, so the two count as equal. With 10 and
// 9 neither has a day, and the plain numbers decide.
it.each([
  [202607, 20260601, true],
  [20260601, 202607, false],
  [202606, 20260615, false],
  [20260615, 202606, false],
  [20260615, 20260601, true],
  [202606, 202606, false],
  [10, 9, true],
  [202606, null, false],
  [null, 202606, false],
])('takes edition %j for newer than %j: %j', (edition, than, isNewer) => {
  expect(isNewerEdition(edition, than)).toBe(isNewer);
});

// Within one month the larger number is the one that has the day, so it wins. A different month,
// as with 202301, leaves what the package tells.
it.each([
  [202606, 20260601, 20260601],
  [20260601, 202606, 20260601],
  [202301, 202606, 202301],
  [null, 202606, 202606],
  [202606, undefined, 202606],
])('takes a package that tells %j, where %j was offered, for edition %j', (told, known, edition) => {
  expect(exactEdition(told, known)).toBe(edition);
});

it('reads the version that a package tells of itself', () => {
  expect([readInfoVersion({ version: ' 202606 ' }), readInfoVersion('202606'), readInfoVersion({})]).toEqual([
    202606,
    null,
    null,
  ]);
});
