/*
 * Checks the texts made from import results, from the alert chain to the one-line message, and the
 * search for a parent folder. `resultOf` builds a result from bare statuses, so a case names just
 * the outcomes it is about. The texts are compared literally, which makes a changed wording in the
 * text tables fail here.
 */
import { withoutUnseenSigns } from '../../core/text/fold-text';
import { addItem, emptyResult, mergeResults, type LegacyMigrationItem, type LegacyMigrationItemStatus } from './import-records';
import { parentPath } from './folder-places';
import { importAlerts, transferSummary } from './result-alerts';
import { formatResultMessage } from './result-summary';

function resultOf(...statuses: LegacyMigrationItemStatus[]) {
  const result = { ...emptyResult('/Books'), scannedFolders: statuses.length };
  for (const status of statuses) {
    // The name carries both signs that a failure alert replaces by spaces, so the raw and the
    // readable form can be told apart.
    const folderName = 'Old_Atlas-2';
    // The blank type must not show up in a message, while version 0 must.
    const importedBook = { id: 'a', title: 'Atlas', type: ' ', version: 0 };
    // Failed items carry no `importedBook`, so their alerts have to name the book by its folder.
    const isFailure = status.endsWith('failed') || status === 'unmatched';
    addItem(result, { folderName, bookId: 'a', status, ...(!isFailure && { importedBook }) } as LegacyMigrationItem);
  }
  return result;
}

// Pairs statuses with the expected kind and button of each alert. The second case expects no alert
// at all; the third has a summary without an intro, because a single book was taken in beside an
// older edition.
it.each<[LegacyMigrationItemStatus[], string[]]>([
  [['linked'], ['new باشه']],
  [['uptodate-version-skipped', 'duplicate-skipped'], []],
  [
    ['uptodate-version-skipped', 'already-ready'],
    ['known باشه', 'summary متوجه شدم'],
  ],
  [
    ['link-failed', 'unmatched'],
    ['intro ادامه', 'error بعدی', 'error باشه', 'summary متوجه شدم'],
  ],
  [
    ['linked', 'pin-failed'],
    ['intro ادامه', 'new بعدی', 'error باشه', 'summary متوجه شدم'],
  ],
])('leads through the outcome of %j', (statuses, expected) => {
  expect(importAlerts(resultOf(...statuses)).map(({ kind, button }) => `${kind} ${button}`)).toEqual(expected);
});

it('writes down each book and each failure', () => {
  // The texts contain zero-width non-joiners that the expected strings lack, so these are removed
  // before comparing.
  const messages = importAlerts(resultOf('linked', 'linked', 'unmatched')).map(({ message }) => withoutUnseenSigns(message));
  expect(messages).toEqual([
    '3 پوشه بررسی شد.\n2 کتاب اضافه میشود و 1 مورد خطا دارد.',
    '«Atlas»\nپوشه: Old_Atlas-2\nنسخه: 0\n\nبه کتابخانه اضافه و سنجاق (Pin) شد.\n\n1 از 2',
    '«Atlas»\nپوشه: Old_Atlas-2\nنسخه: 0\n\nبه کتابخانه اضافه و سنجاق (Pin) شد.\n\n2 از 2',
    '«Old Atlas 2»\nپوشه: Old_Atlas-2\n\nاین کتاب وارد کتابخانه نشد.',
    '3 پوشه بررسی شد.\n2 کتاب با موفقیت وارد و سنجاق شد.\n1 مورد با خطا مواجه شد.',
  ]);
});

it('tells what a transfer brought', () => {
  // In turn: nothing scanned, nothing but an older edition, and a mixture whose linked book comes
  // before the older edition and the failure.
  const texts = [resultOf(), resultOf('uptodate-version-skipped'), resultOf('linked', 'uptodate-version-skipped', 'unmatched')];
  expect(texts.map(transferSummary).map(withoutUnseenSigns)).toEqual([
    expect.stringContaining('com.talvora.medical/files'),
    'کتاب معتبری برای انتقال پیدا نشد.',
    'کتابهای زیر به برنامه اضافه و سنجاق (Pin) شدند:\n\n• Old_Atlas-2\n\n1 نسخه قدیمی UpToDate نادیده گرفته شد.\n\n' +
      '1 مورد با خطا مواجه شد:\n• Old_Atlas-2: خطا',
  ]);
});

it('says it in one line', () => {
  const several = mergeResults(resultOf('linked', 'linked'), resultOf('register-failed'));
  // The two results scanned 2 and 1 folders and the merged one says 2, so folders are not added
  // up, whereas the books and failures of both appear in the line below.
  expect(several.scannedFolders).toBe(2);
  expect(formatResultMessage(several)).toBe('2 کتاب اضافه شد · 1 مورد ناموفق');
  expect(formatResultMessage(several, 'storage-pick')).toMatch(/ · دانلودهای جدید/);
  expect(formatResultMessage(resultOf('uptodate-version-skipped'))).toMatch(/^کتابی برای/);
  expect(formatResultMessage(resultOf(), 'storage-pick')).not.toBe(formatResultMessage(resultOf()));
});

// A closing separator is ignored, a root keeps its own separator, and a path without any separator
// comes back unchanged.
it.each([
  ['/Data/Books/Atlas/', '/Data/Books'],
  ['D:\\Books\\Atlas', 'D:\\Books'],
  ['D:\\Atlas', 'D:\\'],
  ['/Atlas', '/'],
  ['Atlas', 'Atlas'],
])('finds the folder around %s', (path, parent) => {
  expect(parentPath(path)).toBe(parent);
});
