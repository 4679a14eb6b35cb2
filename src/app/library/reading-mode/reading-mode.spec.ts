/*
 * Checks how the reading mode of a book is stored, which source wins when a page opens, and when
 * drug books ask the server. The tests work on the browser's real local storage and history entry,
 * which are reset before each one. They run as a desktop shell by default; deleting
 * `shell.process` in the middle of a test turns the same objects into a plain web build, where the
 * mode is online.
 */
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { bookOfflineModesKey, legacyReferenceModeKey, referenceModeKey } from '../../core/settings/storage-keys';
import type { MedicalBook } from '../records/medical-book';
import type { OfflineMode } from '../records/reader-navigation';
import { isNativeDbUnavailableError, resolveDrugBookMode, shouldUseRemoteApi } from './drug-book-mode';
import { OfflineContextService } from './offline-context.service';
import {
  readHistoryOfflineMode,
  resolvePageOfflineMode,
  resolvePageOfflineModeFromHistory,
  writeHistoryOfflineMode,
  type PageOfflineModeInputs,
} from './page-mode';

const shell = window as unknown as { process?: { type?: string } };
/**
 * The build is looked up at each call and not kept, which is why switching it within a test takes
 * effect at once.
 */
const inDesktopShell = () => (shell.process = { type: 'renderer' });
const book = (id: string) => ({ id }) as MedicalBook;

beforeEach(() => {
  localStorage.clear();
  // `replaceState` changes the current entry in place, so a mode left there by one test cannot
  // decide the next.
  history.replaceState(null, '');
  inDesktopShell();
});
afterEach(() => delete shell.process);

describe('OfflineContextService', () => {
  it('reads what earlier versions stored, keys trimmed and unknown modes as online', () => {
    // Storage must be filled before the service is created, since it reads the modes only then.
    localStorage.setItem(bookOfflineModesKey, '{" a ":"offline","":"offline","b":"OFFLINE"}');
    const context = new OfflineContextService();
    expect(['a ', 'b', 'c', ''].map((id) => context.getModeForBook(id))).toEqual(['offline', 'online', 'online', 'online']);
    // "b" counts as stored although its unknown mode reads as online; the blank key is dropped.
    expect(['a', 'b', 'c', ''].map((id) => context.hasPersistedModeForBook(id))).toEqual([true, true, false, false]);
    delete shell.process;
    expect(context.getModeForBook('a')).toBe('online');
    expect(context.hasPersistedModeForBook('a')).toBe(false);
  });

  // The id "0" is chosen on purpose: a list or a text, taken apart into entries, would have a key
  // "0" and seem to hold a mode for it. The last value is not valid JSON and must not throw.
  it.each(['[1]', 'null', '"offline"', '{'])('starts without modes when %s is stored', (stored) => {
    localStorage.setItem(bookOfflineModesKey, stored);
    expect(new OfflineContextService().hasPersistedModeForBook('0')).toBe(false);
  });

  it('follows the mode of the book that the user is in', () => {
    const context = new OfflineContextService();
    context.setModeForBook(' a ', 'offline');
    context.setActiveBook(book('a'));
    expect(context.getActiveMode()).toBe('offline');
    context.setModeForBook('b', 'online');
    // "b" is not the active book, so its online mode leaves the active one offline.
    expect(context.getActiveMode()).toBe('offline');
    context.setActiveBook(null);
    // Forgetting the book keeps the mode that was active.
    expect(context.getActiveMode()).toBe('offline');
    context.setActiveBook(book('a'), 'online');
    // A mode given along with the book holds for the active mode only; the stored choice stays
    // offline.
    expect([context.getActiveMode(), context.getModeForBook('a')]).toEqual(['online', 'offline']);
    context.setActiveMode('online');
    // A second service knows only what storage holds, so this shows that `setActiveMode` also
    // wrote the mode for the active book.
    expect(new OfflineContextService().getModeForBook('a')).toBe('online');
  });

  it('takes the given book as it is, and the active one only for its own id', () => {
    const context = new OfflineContextService();
    context.setActiveBook(book('a'));
    // A given book wins even if its id is not the one asked for.
    expect(context.resolveBook('x', book('y'))?.id).toBe('y');
    expect(context.resolveBook('a')?.id).toBe('a');
    expect(context.resolveBook('x')).toBeNull();
  });
});

describe('mode in which a page opens', () => {
  // With nothing known the result is online, so a row that expects offline owes it to its own
  // inputs.
  const none: PageOfflineModeInputs = { hasPersistedMode: false, queryOfflineFlag: false };

  // The rows follow the order in which the sources are asked. A stored mode counts early only with
  // `hasPersistedMode`: in the third row it is missing, so the address wins over the stored
  // `online`. The active id " b " still matches "b", as both are normalized.
  it.each<[string, Partial<PageOfflineModeInputs>, OfflineMode]>([
    ['the user chose it for the book', { hasPersistedMode: true, storedMode: 'online', navigationMode: 'offline' }, 'online'],
    ['opened online, whatever the address says', { navigationMode: 'online', queryOfflineFlag: true }, 'online'],
    ['the address says offline', { queryOfflineFlag: true, storedMode: 'online' }, 'offline'],
    ['opened offline', { navigationMode: 'offline' }, 'offline'],
    ['the book is active', { activeBookId: ' b ', activeMode: 'offline', storedMode: 'online' }, 'offline'],
    ['another book is active', { activeBookId: 'x', activeMode: 'offline' }, 'online'],
    ['only a stored mode is known', { storedMode: 'offline' }, 'offline'],
  ])('%s', (_name, inputs, mode) => {
    expect(resolvePageOfflineMode('b', { ...none, ...inputs })).toBe(mode);
    delete shell.process;
    // The same inputs in a plain web build give online, whatever the row expects in the shell.
    expect(resolvePageOfflineMode('b', { ...none, ...inputs })).toBe('online');
  });

  it("is the clinical reference's own mode for that book, in old sessions too", () => {
    // Every general source says online here, so an offline result can only come from the
    // reference's own mode.
    const inputs: PageOfflineModeInputs = { ...none, hasPersistedMode: true, storedMode: 'online', navigationMode: 'online' };
    localStorage.setItem(legacyReferenceModeKey, 'offline');
    expect(resolvePageOfflineMode(` ${uptodateBookId}`, inputs)).toBe('offline');
    // The older key still says offline at this point, which shows that the newer one is preferred.
    localStorage.setItem(referenceModeKey, 'online');
    expect(resolvePageOfflineMode(uptodateBookId, { ...inputs, hasPersistedMode: false, navigationMode: 'offline' })).toBe(
      'online',
    );
  });

  it('stays with the history entry, beside what the entry held', () => {
    history.replaceState({ returnTo: '/books' }, '');
    // Null, not online: an entry without a mode must leave the decision to the other sources.
    expect(readHistoryOfflineMode()).toBeNull();
    writeHistoryOfflineMode('offline');
    expect(history.state).toEqual({ returnTo: '/books', offlineMode: 'offline' });
    expect(resolvePageOfflineModeFromHistory('b', none)).toBe('offline');
    writeHistoryOfflineMode('online');
    // An entry opened online is asked before the address, so the offline flag no longer counts.
    expect(resolvePageOfflineModeFromHistory('b', { ...none, queryOfflineFlag: true })).toBe('online');
  });

  it('falls back on the active mode of any book where only the history entry is known', () => {
    // The active book is "x" while "b" is asked for; `resolvePageOfflineMode` would ignore the
    // active mode here.
    const inputs = { ...none, activeBookId: 'x', activeMode: 'offline' as const };
    expect(resolvePageOfflineModeFromHistory('b', inputs)).toBe('offline');
    expect(resolvePageOfflineModeFromHistory('b', { ...inputs, storedBookMode: 'online' })).toBe('online');
  });
});

describe('drug books', () => {
  it('are read in the given mode, else in that of the active or stored book', () => {
    // "stored" has only a stored mode and "active" only an active one, because `setActiveBook`
    // stores nothing. "other" has neither, and the blank id is no id, so both end online.
    const context = new OfflineContextService();
    context.setModeForBook('stored', 'offline');
    context.setActiveBook(book('active'), 'offline');
    const modes = ['stored', 'active', 'other', ' '].map((id) => resolveDrugBookMode(undefined, id, context));
    expect(modes).toEqual(['offline', 'offline', 'online', 'online']);
    expect(resolveDrugBookMode('online', 'stored', context)).toBe('online');
    // A given mode is enough by itself, without an id or a context.
    expect(resolveDrugBookMode('offline', '')).toBe('offline');
    delete shell.process;
    // In a plain web build even a mode given as offline is turned into online.
    expect(resolveDrugBookMode('offline', 'stored', context)).toBe('online');
  });

  it('ask the server unless they are read offline', () => {
    // Only the exact word `offline` keeps the question from the server; "OFFLINE" and a missing
    // mode both go there.
    expect(['online', 'OFFLINE', undefined, 'offline'].map(shouldUseRemoteApi)).toEqual([true, true, true, false]);
    // The known texts are looked for anywhere in the message, whatever its case, so the prefix and
    // the capitals do no harm.
    expect(isNativeDbUnavailableError('Error: Native-SQLite-unavailable.')).toBe(true);
    expect(isNativeDbUnavailableError('no such drug')).toBe(false);
    expect(isNativeDbUnavailableError('')).toBe(false);
  });
});
