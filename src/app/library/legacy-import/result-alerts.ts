/*
 * Turns the result of an import into texts to show: a chain of alerts, or one long text for a
 * transfer. Both ways group the items by status with `sortItems` and then build their texts from
 * the groups, keeping the order of the items inside a group. Nothing is stored between calls. In
 * the chain a button depends on what follows it, so books and failures are counted before the
 * first alert is built.
 */
import { phoneAppId } from '../../core/settings/fixed-ids';
import type { LegacyMigrationResult, LegacyMigrationItem } from './import-records';
import { alertTexts as texts, transferTexts } from './texts';

/** One thing to tell about an import; `kind` sets its look. */
export interface ImportAlert {
  kind: 'intro' | 'new' | 'known' | 'error' | 'summary';
  header: string;
  message: string;
  button: string;
}

/**
 * A status added here also needs a header in `alertTexts.failureHeaders`, where `failureAlert`
 * looks it up.
 */
const failures = ['unmatched', 'link-failed', 'register-failed', 'pin-failed'] as const;
type FailureStatus = (typeof failures)[number];

/**
 * Tests the type and not the truth of a part: false and undefined drop out, but '' stays and
 * becomes an empty line.
 */
const lines = (...parts: (string | false | undefined)[]) => parts.filter((part) => typeof part === 'string').join('\n');

/**
 * A status outside these groups, such as 'duplicate-skipped', is counted nowhere and so goes
 * untold.
 */
function sortItems(items: readonly LegacyMigrationItem[]) {
  return {
    linked: items.filter(({ status }) => status === 'linked'),
    known: items.filter(({ status }) => status === 'already-ready'),
    failed: items.filter(({ status }) => failures.includes(status as FailureStatus)),
    older: items.filter(({ status }) => status === 'uptodate-version-skipped').length,
  };
}

/** Each book and each failure by itself, between an intro and a summary when there are several. */
export function importAlerts({ scannedFolders, items }: LegacyMigrationResult): ImportAlert[] {
  const { failed, older } = sortItems(items);
  // An item without its `importedBook` gets no alert and is left out of the count, though
  // `transferSummary` would still list it.
  const imported = items.filter(
    ({ status, importedBook }) => (status === 'linked' || status === 'already-ready') && importedBook,
  );
  const [books, errors] = [imported.length, failed.length];
  // Skipped older editions alone open no chain.
  if (!books && !errors) return [];
  const hasSeveral = books + errors > 1;
  const intro: ImportAlert = {
    kind: 'intro',
    header: texts.introHeader,
    message: lines(texts.scanned(scannedFolders), texts.toAdd(books, errors)),
    button: texts.proceed,
  };
  const summary: ImportAlert = {
    kind: 'summary',
    header: texts.summaryHeader,
    message: lines(
      texts.scanned(scannedFolders),
      texts.imported(books),
      older > 0 && texts.olderSkipped(older),
      errors > 0 && `${texts.withErrors(errors)}.`,
    ),
    button: texts.gotIt,
  };
  // One known book and one older edition give the book and the summary but no intro, as books +
  // errors is 1. `!errors` tells the last book whether failures still come after it.
  return [
    ...(hasSeveral ? [intro] : []),
    ...imported.map((item, place) => successAlert(item, place + 1, books, !errors)),
    ...failed.map((item, place) => failureAlert(item, place + 1, errors)),
    ...(hasSeveral || older ? [summary] : []),
  ];
}

function successAlert(item: LegacyMigrationItem, number: number, all: number, endsChain: boolean): ImportAlert {
  const isNew = item.status === 'linked';
  const book = item.importedBook;
  const folder = item.folderName || book?.folderName;
  const type = book?.type?.trim();
  // Version 0 is shown, while null and undefined are left out; a type of blanks is trimmed to ''
  // and dropped too.
  return {
    kind: isNew ? 'new' : 'known',
    header: isNew ? texts.added : texts.recognised,
    message: lines(
      texts.quoted(book?.title || item.bookTitle || texts.book),
      !!folder && texts.folder(folder),
      !!type && texts.type(type),
      (book?.version ?? null) !== null && texts.version(book?.version),
      '',
      isNew ? texts.addedAndPinned : texts.knownAndPinned,
      all > 1 && `\n${texts.place(number, all)}`,
    ),
    button: number === all && endsChain ? texts.done : texts.next,
  };
}

function failureAlert(item: LegacyMigrationItem, number: number, all: number): ImportAlert {
  // 'Old_Atlas-2' reads 'Old Atlas 2'; a name made of nothing but such signs falls back to the
  // general word.
  const readableName = item.folderName.replace(/[_-]+/g, ' ').trim() || texts.book;
  return {
    kind: 'error',
    header: texts.failureHeaders[item.status as FailureStatus],
    message: lines(
      texts.quoted(item.bookTitle || readableName),
      texts.folder(item.folderName),
      '',
      item.message || texts.notImported,
      all > 1 && `\n${texts.place(number, all)}`,
    ),
    button: number === all ? texts.done : texts.next,
  };
}

/** All that a transfer of old books brought, in one text. */
export function transferSummary({ scannedFolders, items }: LegacyMigrationResult): string {
  if (!scannedFolders) return transferTexts.noFolder(phoneAppId);
  const { linked, known, failed, older } = sortItems(items);
  // Older editions do not count here: a folder with nothing else is told as having no books.
  if (!linked.length && !known.length && !failed.length) return transferTexts.noBooks;
  const nameOf = (item: LegacyMigrationItem) => item.bookTitle || item.folderName;
  const listed = (found: LegacyMigrationItem[]) => found.map((item) => `• ${nameOf(item)}`).join('\n');
  const errors = failed.map((item) => `• ${nameOf(item)}: ${item.message || transferTexts.error}`).join('\n');
  // Empty groups yield 0, which the filter below removes together with its heading.
  const blocks = [
    linked.length && `${transferTexts.added}\n\n${listed(linked)}`,
    known.length && `${transferTexts.known}\n\n${listed(known)}`,
    older && texts.olderSkipped(older),
    failed.length && `${texts.withErrors(failed.length)}:\n${errors}`,
  ];
  return blocks.filter(Boolean).join('\n\n');
}
