/*
 * Runs the drug reference service against a fake HTTP backend and a fake desktop shell, and checks
 * what each is asked and what comes back. setUp gives a fresh service and a way to catch its
 * requests; onDesktop plants the shell's functions on window and records their calls. Device tests
 * need both the shell and the offline mode, as the service otherwise asks the server. Requests go
 * out only on subscription, so the server tests call firstValueFrom first, then flush the reply,
 * and only then await the result.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { QuenzariService } from './quenzari.service';

/**
 * These two globals are what makes the page look like the desktop shell. Without them the offline
 * mode still leads to the server.
 */
const shell = window as unknown as { process?: object; talvoraDownload?: object };
/**
 * The outer spaces have to be gone from what is sent: q and Quenzari_20260401.
 */
const package_ = { bookId: ' q ', folderName: ' Quenzari_20260401 ', mode: 'offline' };

function setUp() {
  // Whatever an earlier test stored would otherwise carry over.
  localStorage.clear();
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  const http = TestBed.inject(HttpTestingController);
  // Compares only the end of the address, so the host doesn't matter, but the encoding and order
  // of the parameters do. expectOne fails on no match as well as on several.
  const expectCall = (path: string) => http.expectOne(({ urlWithParams }) => urlWithParams.endsWith(path));
  return { quenzari: TestBed.inject(QuenzariService), http, expectCall };
}

/** A desktop shell whose drug database answers like this. */
function onDesktop(answer: unknown) {
  // The list is returned before any call is made and fills up later, so tests read it after the
  // answer has come.
  const asked: [string, unknown][] = [];
  const operation = (name: string) => async (argument: unknown) => {
    asked.push([name, argument]);
    // Thrown in an async function, the Error makes the call reject. Other answers, null included,
    // are resolved as they are.
    if (answer instanceof Error) throw answer;
    return answer;
  };
  shell.process = { type: 'renderer' };
  const names = ['getQuenzariStatus', 'searchQuenzari', 'getQuenzariDrug'];
  shell.talvoraDownload = Object.fromEntries(names.map((name) => [name, operation(name)]));
  return asked;
}

// window outlives each test. A shell left behind would send later tests in offline mode to the
// device.
afterEach(() => {
  delete shell.process;
  delete shell.talvoraDownload;
});

describe('the drug reference on the server', () => {
  it('is asked for the edition of the open book, in browsers whatever the mode', async () => {
    const { quenzari, expectCall } = setUp();
    quenzari.setContext(package_);
    const found = firstValueFrom(quenzari.search('a b&c'));
    expectCall('/search?q=a%20b%26c&limit=25&folderName=Quenzari_20260401&bookId=q').flush({ query: 'a b&c', results: [] });
    expect(await found).toEqual({ query: 'a b&c', results: [] });
    // An unknown mode leaves "offline" in place, but the missing id and folder name are cleared,
    // so the next address has no query.
    quenzari.setContext({ mode: 'nonsense' });
    void firstValueFrom(quenzari.status());
    expectCall('/app/quenzari/status').flush({});
  });

  it('knows the drugs of articles, or none where it cannot tell', async () => {
    const { quenzari, expectCall, http } = setUp();
    quenzari.setContext(package_);
    const matches = { 123: [{ drugId: 1 }] };
    const found = firstValueFrom(quenzari.byUtd([123, ' 456 ', '', null]));
    expectCall('/app/quenzari/by-utd?ids=123,456').flush({ matches });
    expect(await found).toEqual(matches);
    const failed = firstValueFrom(quenzari.byMmx(['7']));
    expectCall('/by-mmx?ids=7').flush(null, { status: 500, statusText: '' });
    expect(await failed).toEqual({});
    expect(await firstValueFrom(quenzari.byHid([' ', undefined]))).toEqual({});
    // Fails if the lookup with only blank ids has sent a request after all.
    http.verify();
  });

  it('leaves out the records of a drug that cannot be read', async () => {
    const { quenzari, expectCall } = setUp();
    const product = { name: 'Apix 5 mg', title_fa: null, licenseCount: 1 };
    // Pars falls out because it has no list of products, and so does the null beside it. Alborz
    // stays with its one readable product, whose missing Persian title does no harm.
    const iranBrands = [{ manufacturer: 'Pars', products: null }, null, { manufacturer: 'Alborz', products: [null, product] }];
    const lexi = [{ ok: true, interactionCount: 0, interactionSamples: [null, { severity: 'X' }] }];
    const utd = [null, { ok: true, title: 'Apixaban', sections: [null] }, { ok: true, sections: [null, { title: 'Dosing' }] }];
    const found = firstValueFrom(quenzari.drug(4));
    expectCall('/app/quenzari/drug/4').flush({
      drug: { displayName: 'Apixaban', pureGeneric: null },
      iranBrands,
      outlines: { utd, lexi },
    });
    const { iranBrands: brands, outlines } = await found;
    expect(brands.map(({ manufacturer, products }) => [manufacturer, products.map(({ name }) => name)])).toEqual([
      ['Alborz', ['Apix 5 mg']],
    ]);
    // The three entries keep their places. The null and the one whose only section is null come
    // out as not ok; the last just loses its null section.
    expect(outlines.utd?.map(({ ok, sections }) => [ok, sections?.length])).toEqual([
      [false, undefined],
      [false, undefined],
      [true, 1],
    ]);
    // The reply claims 0 interactions but lists two samples, one of them null. The count becomes
    // 2, the length of that list, although only one sample is kept.
    expect(outlines.lexi).toMatchObject([{ interactionCount: 2, interactionSamples: [{ severity: 'X' }] }]);
  });

  // The text 'false' counts as a refusal just like the boolean, and a list in which no hit can be
  // read is no empty list. The rejection carries the whole reply.
  it.each([{ success: 'false', results: [] }, { persionError: 'بسته است', results: [] }, { results: [null, {}] }])(
    'does not call %j a search without hits',
    async (reply) => {
      const { quenzari, expectCall } = setUp();
      const found = firstValueFrom(quenzari.search('x'));
      expectCall('/search?q=x&limit=25').flush(reply);
      await expect(found).rejects.toMatchObject({ error: reply });
    },
  );

  // The last reply holds a drug and a list of brands, yet its success of 'false' outweighs them.
  // In the one before it, no entry of the brands can be read.
  it.each([
    { error: 'closed' },
    { success: false, message: 'closed' },
    {},
    { drug: { displayName: 'A' }, iranBrands: [null] },
    { drug: { displayName: 'A' }, iranBrands: [], success: 'false' },
  ])('does not pass %j off as a drug', async (reply) => {
    const { quenzari, expectCall } = setUp();
    const refused = firstValueFrom(quenzari.drug('4/2'));
    expectCall('/app/quenzari/drug/4%2F2').flush(reply);
    await expect(refused).rejects.toMatchObject({ error: reply });
  });

  it('counts clicks on drugs only', async () => {
    const { quenzari, expectCall, http } = setUp();
    const user = { id: '1', username: 'sara', token: 't', firstName: 'Sara', isCompleteInfo: true };
    TestBed.inject(AuthService).setSession({ user });
    // A letter, thirteen digits and an empty id are turned down before any request; http.verify at
    // the end would report one.
    for (const drugId of ['12a', '1234567890123', '']) {
      expect(await firstValueFrom(quenzari.logBrandClick({ drugId }))).toEqual({ ok: false });
    }
    const logged = firstValueFrom(quenzari.logBrandClick({ drugId: 42 }));
    const request = expectCall('/app/quenzari/brand-click');
    expect(request.request.body).toMatchObject({
      drugId: '42',
      source: 'other',
      drugName: '',
      firstName: 'Sara',
      expertiseId: '',
    });
    // Even a server failure ends in ok: false, so a page that logs a click needs no error handling
    // for it.
    request.flush(null, { status: 503, statusText: '' });
    expect(await logged).toEqual({ ok: false });
    http.verify();
  });
});

describe('the drug reference on the device', () => {
  it('answers from the package, but not for readers who name an article', async () => {
    const asked = onDesktop({ drug: { displayName: 'Zaranol' } });
    const { quenzari, expectCall } = setUp();
    quenzari.setContext(package_);
    expect((await firstValueFrom(quenzari.drug(5))).drug.displayName).toBe('Zaranol');
    expect(asked).toEqual([['getQuenzariDrug', { drugId: 5, folderName: 'Quenzari_20260401' }]]);
    // The utdId sends the question to the server despite the offline mode. The blank routeForm is
    // left out, and so are the package's folder name and id.
    void firstValueFrom(quenzari.drug(5, { utdId: ' 9 ', routeForm: ' ' }));
    expectCall('/app/quenzari/drug/5?utdId=9').flush({ drug: {} });
    void firstValueFrom(quenzari.drug(5, { forceOnline: true }));
    expectCall('/app/quenzari/drug/5').flush({ drug: {} });
  });

  // A device search can fail in three ways: an answer with an error, a rejection, or null. Each
  // must give an empty list with an error text; for null, any text that isn't empty will do.
  it.each([
    [{ query: 'x', results: [], error: 'database disk image is malformed' }, 'database disk image is malformed'],
    [new Error('closed'), 'closed'],
    [null, expect.stringMatching(/./)],
  ])('never calls a failed search a search without hits: %j', async (answer, error) => {
    onDesktop(answer);
    const { quenzari } = setUp();
    quenzari.setContext(package_);
    expect(await firstValueFrom(quenzari.search('x'))).toEqual({ query: 'x', results: [], error });
  });

  it.each([{ error: 'unsupported' }, new Error('unsupported')])('fails where there is no drug to show', async (answer) => {
    onDesktop(answer);
    const { quenzari } = setUp();
    quenzari.setContext(package_);
    await expect(firstValueFrom(quenzari.drug(5))).rejects.toThrow('unsupported');
    // The same failure that rejects for a drug is caught for the status, which reports that there
    // is no database.
    expect(await firstValueFrom(quenzari.status())).toMatchObject({ enabled: true, dbExists: false });
  });

  it('cannot be asked in a shell that does not know it', async () => {
    // Only the process is set, so no operation can be found and the ready answers of
    // quenzariOnDevice apply. Search passes their text on in its result, whereas drug throws it.
    shell.process = { type: 'renderer' };
    const { quenzari } = setUp();
    quenzari.setContext(package_);
    expect((await firstValueFrom(quenzari.search('x'))).error).toContain('requires');
    await expect(firstValueFrom(quenzari.drug(5))).rejects.toThrow('requires');
  });
});
