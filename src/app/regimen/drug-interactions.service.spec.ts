/*
 * Checks where an interaction question goes, to the server or to the database of the desktop
 * shell, and what the caller gets back. The server is Angular's HTTP test backend, and the shell
 * is a pair of stubbed globals that `shell` sets up. Each test gets a newly injected service. The
 * closing `verify` fails a test that leaves an unexpected request open, so a refusal without a
 * server call needs no line of its own.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { vi } from 'vitest';
import { defaultInteractionsBook } from '../library/drug-references/drug-books';
import { DrugInteractionsService } from './drug-interactions.service';
import { serviceTexts as texts } from './texts';

const answer = { success: true, interactions: [], duplicateTherapies: [], checkedPairs: 1 };
/**
 * Lets waiting promise callbacks run. The service awaits the shell before it turns to the server,
 * and `expectOne` sees only requests that were already sent.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

let service: DrugInteractionsService;
let server: HttpTestingController;

beforeEach(() => {
  localStorage.clear();
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  service = TestBed.inject(DrugInteractionsService);
  server = TestBed.inject(HttpTestingController);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  server.verify();
});

const asked = (path: string) => server.expectOne((request) => request.url.endsWith(`/pwa/drug-interactions/${path}`));

describe('on the server', () => {
  it('is asked for each drug once, with the usual database', async () => {
    // `Number` makes '5' a second 5, which the set drops, and 0 and -3 are not above zero, so [5,
    // 9] is left. Offline mode does not keep the question from the server, as no shell is stubbed
    // here.
    const result = service.checkInteractions([5, '5', 0, -3, 9], false, { mode: 'offline' });
    const call = asked('check');
    expect(call.request.body).toMatchObject({
      username: 'guest',
      drugIds: [5, 9],
      includeDuplicateTherapy: false,
      bookId: defaultInteractionsBook.bookId,
    });
    call.flush(answer);
    expect(await result).toEqual(answer);
  });

  it('is not asked what nobody can answer', async () => {
    expect(await service.searchDrugs('  ')).toEqual({ success: true, drugs: [] });
    // Both entries become the one id 5, which makes no pair; 'x' below becomes NaN, which is not
    // above zero.
    expect((await service.checkInteractions([5, '5'])).error).toBe(texts.needsTwo);
    expect((await service.getInteractionsForDrug('x')).error).toBe(texts.badDrugId);
  });

  it('says why it did not answer, or that it was not reached', async () => {
    const refused = service.searchDrugs('war');
    asked('search').flush({ message: 'Closed for the night' }, { status: 503, statusText: 'x' });
    expect(await refused).toEqual({ success: false, error: 'Closed for the night' });
    const lost = service.checkInteractions([1, 2]);
    asked('check').error(new ProgressEvent('error'));
    expect(await lost).toMatchObject({ success: false, error: texts.checkNotConnected, interactions: [] });
  });

  it('is not waited for without end', async () => {
    // Has to come before the calls, since their limits start to run at once. The search ends at 45
    // seconds, and 75 more make the 120 of the check.
    vi.useFakeTimers();
    const [search, check] = [service.searchDrugs('war'), service.checkInteractions([1, 2])];
    [asked('search'), asked('check')].forEach(({ request }) => expect(request).toBeTruthy());
    await vi.advanceTimersByTimeAsync(45_000);
    expect((await search).error).toBe(texts.searchTimeout);
    await vi.advanceTimersByTimeAsync(75_000);
    expect((await check).error).toBe(texts.checkNotConnected);
  });
});

describe('in the desktop shell, from a package', () => {
  const context = { mode: 'offline', folderName: 'Checker_202606' } as const;
  const methods = ['searchInteractionDrugs', 'checkDrugInteractions', 'getInteractionsForDrug'] as const;

  // `known` decides which methods the shell has. The async wrapper turns whatever `work` throws
  // into a rejection.
  function shell(work: (question: object) => unknown, known: readonly string[] = methods) {
    vi.stubGlobal('process', { type: 'renderer' });
    vi.stubGlobal('talvoraDownload', Object.fromEntries(known.map((name) => [name, async (question: object) => work(question)])));
  }
  const askAll = () =>
    Promise.all([
      service.searchDrugs('war', context),
      service.checkInteractions([1, 2], true, context),
      service.getInteractionsForDrug(1, context),
    ]);

  it('asks the database by its folder', async () => {
    const questions: object[] = [];
    shell((question) => (questions.push(question), answer));
    expect((await askAll()).map(({ success }) => success)).toEqual([true, true, true]);
    const { bookId } = defaultInteractionsBook;
    const { folderName } = context;
    expect(questions).toEqual([
      { query: 'war', bookId, folderName },
      { drugIds: [1, 2], includeDuplicateTherapy: true, bookId, folderName },
      { drugId: 1, bookId, folderName },
    ]);
  });

  const broken = () => {
    throw new Error('disk full');
  };
  // Errors stand in the order of `askAll`: search, check, one drug. Of a rejection, only the check
  // passes on the words 'disk full'. With no methods at all, the three are refused before a
  // database is asked.
  it.each<[string, () => unknown, readonly string[], readonly string[]]>([
    ['failed', () => ({ success: false, error: 'damaged' }), methods, ['damaged', 'damaged', 'damaged']],
    ['rejected', broken, methods, [texts.searchRejected, 'disk full', texts.checkNotConnected]],
    ['is unknown to an old shell', broken, [], [texts.unsupported, texts.checkUnsupported, texts.unsupported]],
  ])('tells what is the matter when the database %s', async (_name, work, known, errors) => {
    shell(work, known);
    expect((await askAll()).map(({ error }) => error)).toEqual(errors);
  });

  it('goes to the server where the device has no databases at all', async () => {
    shell(() => ({ success: false, error: 'No native bridge' }));
    const results = askAll();
    await settled();
    asked('search').flush({ success: true, drugs: [] });
    asked('check').flush(answer);
    asked('by-drug').flush(answer);
    expect((await results).map(({ success }) => success)).toEqual([true, true, true]);
  });

  it('asks the server about one drug where an old shell knows only the search', async () => {
    // The search method alone makes the shell count as able to read databases. The check then gets
    // null and refuses, while the question about one drug has null as its `noDatabase` and goes on
    // to the server.
    shell(() => answer, ['searchInteractionDrugs']);
    expect((await service.checkInteractions([1, 2], true, context)).error).toBe(texts.noDatabase);
    const result = service.getInteractionsForDrug(1, context);
    await settled();
    asked('by-drug').flush(answer);
    expect((await result).success).toBe(true);
  });

  it.each(['../secrets', 'a/b', 'a\\b', '..'])('never opens %s', async (folderName) => {
    const open = vi.fn(() => answer);
    shell(open);
    expect((await service.checkInteractions([1, 2], true, { ...context, folderName })).error).toBe(texts.noDatabase);
    // The name is refused before the shell is called, and the server is not tried in its place.
    expect(open).not.toHaveBeenCalled();
  });
});
