/*
 * Checks which way a question takes and in what form its answer comes back, for the three places
 * that can reply: the server in a browser, the bridge of the desktop shell, and the native call on
 * a phone. Each group first sets up its surroundings by faking globals or the platform, then calls
 * the real service. The server is always a test double, and after each test it must have no open
 * request, which also proves that a local question did not go there.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { vi } from 'vitest';
import { talvoraBooksWeb as phone } from '../core/platform/talvora-books-web';
import { localDataReadErrorMessage } from '../core/texts';
import { asReply, MicromedexService } from './micromedex.service';
import { serviceTexts as texts } from './texts';

let service: MicromedexService;
let server: HttpTestingController;

beforeEach(() => {
  localStorage.clear();
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  service = TestBed.inject(MicromedexService);
  server = TestBed.inject(HttpTestingController);
});
// Timers and globals go back first, because verify throws on a request nobody expected and would
// skip what follows it.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  server.verify();
});

/**
 * Fails unless exactly one request fits, and marks it as expected for verify.
 */
const asked = (path: string) => server.expectOne((request) => request.url.endsWith(`/pwa/micromedex/${path}`));

describe('Micromedex on the server', () => {
  it('is asked in browsers, whatever mode somebody names, and never told of folders', async () => {
    const found = service.searchIvAgents('van', {}, { bookId: ' b ', folderName: 'F', mode: 'offline' });
    const call = asked('iv/search-agents');
    // The id arrives without its blanks, and kind and result type are filled in although the call
    // left them out.
    expect(call.request.body).toMatchObject({
      username: 'guest',
      bookId: 'b',
      query: 'van',
      agentKind: 'all',
      resultType: 'ysite',
    });
    expect(call.request.body).not.toHaveProperty('folderName');
    call.flush({ hits: [] });
    expect(await found).toEqual({ hits: [] });
  });

  // Only a message in the body is passed on. An empty object or a page of text gives the general
  // words.
  it.each<[string, object | string | null, string]>([
    ['says why', { message: 'Closed' }, 'Closed'],
    ['says nothing', {}, texts.notConnected],
    ['sends a page', '<html>', texts.notConnected],
  ])('refuses and %s', async (_name, body, error) => {
    const reply = service.getCalculators();
    asked('calculators').flush(body, { status: 503, statusText: 'x' });
    expect(await reply).toEqual({ success: false, error });
  });

  it('that answers with nothing has not answered', async () => {
    const reply = service.getStatus();
    asked('status').flush(null);
    expect(await reply).toEqual({ success: false, error: texts.notConnected });
  });

  it('is waited for a minute', async () => {
    vi.useFakeTimers();
    const reply = service.getStatus();
    // Takes the request but leaves it open, so that only the clock can end the wait.
    asked('status');
    await vi.advanceTimersByTimeAsync(60_000);
    expect(await reply).toEqual({ success: false, error: texts.timeout });
  });
});

describe('Micromedex from a package on the desktop', () => {
  const context = { bookId: 'b', mode: 'offline' } as const;
  // The renderer type marks the desktop, and the second global is the bridge with its methods.
  // Called without methods, it gives a shell that has no bridge.
  const shell = (methods?: object) => {
    vi.stubGlobal('process', { type: 'renderer' });
    vi.stubGlobal('talvoraDownload', methods);
  };

  it('is asked with its folder, and its refusal goes to nobody else', async () => {
    const check = vi.fn(async () => ({ success: false, error: 'unsupported', more: 1 }));
    shell({ checkMicromedexInteractions: check });
    expect(await service.checkInteractions(['1'], undefined, context)).toEqual({ success: false, error: 'unsupported', more: 1 });
    // The call named no folder, so the default is filled in, and missing allergies become an empty
    // list.
    expect(check).toHaveBeenCalledWith({ bookId: 'b', folderName: 'Micromedex_202606', moblIds: ['1'], allergyIds: [] });
  });

  it.each([[{}], [undefined]])('says that it is not there where the shell has %j', async (methods) => {
    shell(methods);
    expect(await service.getCalculators(context)).toEqual({ success: false, error: texts.onlyInApps });
  });

  it('is never looked for outside the storage folder', async () => {
    const read = vi.fn();
    shell({ getMicromedexStatus: read });
    const reply = await service.getStatus({ ...context, folderName: '../secrets' });
    // The empty list of calls matters as much as the error: the path is refused before the bridge
    // is asked.
    expect([reply.error, read.mock.calls]).toEqual([localDataReadErrorMessage, []]);
  });

  it('fails outright when its own method does, which counts as a refusal', async () => {
    shell({ getMicromedexStatus: () => Promise.reject(new Error('disk full')) });
    // The service lets the rejection through; asReply turns the same failure into a reply with
    // success false.
    await expect(service.getStatus(context)).rejects.toThrow('disk full');
    expect(await asReply(service.getStatus(context))).toEqual({ success: false, error: 'disk full' });
  });
});

describe('Micromedex from a package on a phone', () => {
  // void keeps the spy from being returned, since Vitest would run a returned function as cleanup.
  beforeEach(() => void vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android'));
  afterEach(() => vi.restoreAllMocks());
  const context = { bookId: 'b', mode: 'offline' } as const;

  it('is asked by the name of the action, in one object', async () => {
    const ask = vi.spyOn(phone, 'invokeMicromedexNative').mockResolvedValue({ success: false, error: 'unsupported' });
    const drugs = [{ agent: 'heparin', displayTitle: 'Heparin' }];
    expect(await service.getIvCompatibilityReport(drugs, context)).toEqual({ success: false, error: 'unsupported' });
    // Unlike on the desktop, one method serves all questions, and the action inside the object
    // tells them apart.
    expect(ask.mock.calls).toEqual([[{ action: 'ivReport', bookId: 'b', folderName: 'Micromedex_202606', drugs }]]);
  });

  // An Error gives its message and a string gives itself; with neither, the general text stands
  // in.
  it.each([
    [new Error('no such file'), 'no such file'],
    ['closed', 'closed'],
    [undefined, texts.nativeFailed],
  ])('refuses when the call fails with %s', async (failure, error) => {
    vi.spyOn(phone, 'invokeMicromedexNative').mockRejectedValue(failure);
    expect(await service.getCalculators(context)).toEqual({ success: false, error });
  });
});
