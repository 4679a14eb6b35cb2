/*
 * Checks which source answers a guide request on each build, what is sent to it, and how odd or
 * failed answers are turned into results. Each test builds a fresh service through setUp, which
 * fakes the server, the desktop shell or the phone, then calls the public methods. In the routing
 * test each fake gives its own name as the title of its single entry, so the title tells who was
 * asked.
 */
import { Capacitor } from '@capacitor/core';
import { TestBed } from '@angular/core/testing';
import { of, throwError, type Observable } from 'rxjs';
import type { TalvoraBooksPlugin } from '../../core/platform/talvora-books';
import { talvoraBooksWeb } from '../../core/platform/talvora-books-web';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { SanfordService } from './sanford.service';
import { serviceTexts } from './texts';

/** Where no phone is, this one answers; here it says what a phone would. */
const phone: TalvoraBooksPlugin = talvoraBooksWeb;

type Build = 'web' | 'desktop' | 'phone';

/**
 * The defaults describe a device with nothing downloaded. isReady is what the download manager
 * says for any book, folder is the one folder that the phone reports as ready, and bridge adds to
 * or replaces the desktop shell's calls.
 */
function setUp(build: Build, { isReady = false, folder = '', bridge = {} as object } = {}) {
  localStorage.clear();
  const list = (from: string) => ({ success: true, result: [{ title: from }] });
  const postPlain = vi.fn<(path: string, body: object) => Observable<object>>(() => of(list('server')));
  const shell = { searchSanfordContent: vi.fn(async (): Promise<unknown> => list('desktop')), ...bridge };
  if (build === 'desktop') {
    // These globals must be in place before the service is used, since the build is worked out
    // from the environment and not from a provider.
    vi.stubGlobal('process', { type: 'renderer' });
    vi.stubGlobal('talvoraDownload', shell);
  }
  if (build === 'phone') {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
    vi.spyOn(phone, 'isBookOffline').mockImplementation(async ({ folderName }) => ({ ready: folderName === folder }));
    vi.spyOn(phone, 'searchSanfordContent').mockResolvedValue(list('phone'));
  }
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiClient, useValue: { postPlain } },
      { provide: AuthService, useValue: { buildApiPayload: (fields: object) => ({ token: 't', ...fields }) } },
      { provide: DownloadManagerService, useValue: { isBookReady: () => isReady } },
    ],
  });
  return { guide: TestBed.inject(SanfordService), postPlain, shell };
}

afterEach(() => {
  // Globals and spies outlive a test, so without this a desktop or phone set-up would leak into
  // the next build.
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

// Offline mode alone is not enough: without a package the request still goes to the server. In the
// last row the download manager knows no ready book, so the phone is reached only through the
// folder that its plug-in reports.
it.each<[Build, OfflineMode, { isReady?: boolean; folder?: string }, string]>([
  ['web', 'offline', { isReady: true }, 'server'],
  ['desktop', 'online', { isReady: true }, 'server'],
  ['desktop', 'offline', {}, 'server'],
  ['desktop', 'offline', { isReady: true }, 'desktop'],
  ['phone', 'online', { isReady: true }, 'server'],
  ['phone', 'offline', {}, 'server'],
  ['phone', 'offline', { isReady: true }, 'phone'],
  ['phone', 'offline', { folder: 'Sanford_Guide_Antimicrobial_202606' }, 'phone'],
])('on %s, %s, with %j, asks the %s', async (build, mode, packages, source) => {
  const { guide } = setUp(build, packages);
  const { result } = await guide.search('sepsis', { bookId: 'g', mode });
  expect(result?.[0].title).toBe(source);
});

// The padded book id is trimmed, the caller's folder name gives way to the common key, and a
// missing filter becomes 'all'.
it('names the guide, its query and its filter to whoever is asked', async () => {
  const { guide, postPlain } = setUp('web');
  await guide.search('sepsis', { bookId: ' g ', folderName: 'Sanford_Guide_Antimicrobial' });
  const [path, body] = postPlain.mock.calls[0];
  expect(path).toBe('/pwa/sanford-guide/search');
  expect(body).toEqual({ token: 't', bookId: 'g', folderName: 'sanford', query: 'sepsis', filter: 'all' });
});

it.each<[string, unknown, object]>([
  ['a bare list', [{ title: 'a' }], { success: true, result: [{ title: 'a' }] }],
  ['a list without a word on success', { result: [] }, { success: true, result: [] }],
  ['nothing', undefined, { success: false, error: serviceTexts.onlyInApps }],
])('takes %s of a shell for what it is', async (_, answer, expected) => {
  const { guide } = setUp('desktop', { isReady: true, bridge: { searchSanfordContent: async () => answer } });
  expect(await guide.search('sepsis', { bookId: 'g', mode: 'offline' })).toEqual(expected);
});

// An empty list is a valid answer, but a list in which no entry can be read is a failure. With
// five entries of which two have a title or html, those two remain in their order.
it.each<[unknown, object]>([
  [{ success: 'false', result: [] }, { success: false }],
  [
    { success: true, persionError: 'بسته است', result: [] },
    { success: false, error: 'بسته است' },
  ],
  [{ success: true, result: [null, null] }, { success: false }],
  [
    { success: true, result: [null, { title: 'a' }, {}, 7, { html: 'b' }] },
    { success: true, result: [{ title: 'a' }, { html: 'b' }] },
  ],
  [
    { success: true, result: [] },
    { success: true, result: [] },
  ],
])('finds in %j no more and no less than it says', async (reply, expected) => {
  const { guide, postPlain } = setUp('web');
  postPlain.mockReturnValue(of(reply as object));
  // The three list methods share one reading path, so the same reply must give the same outcome in
  // each. A refused row that names no error expects an empty one, because the message is resolved
  // with an empty fallback.
  for (const answer of [await guide.search('a'), await guide.getNavigation(''), await guide.getAnnouncements()])
    expect(answer).toEqual({ ...('result' in expected ? {} : { error: '' }), ...expected });
});

it('tells failures as answers', async () => {
  const failing = async () => Promise.reject(new Error('no disk'));
  const { guide, postPlain } = setUp('desktop', { isReady: true, bridge: { searchSanfordContent: failing } });
  expect(await guide.search('a', { bookId: 'g', mode: 'offline' })).toEqual({ success: false, error: 'no disk' });
  // Older shells cannot do all.
  expect((await guide.getNavigation('', { bookId: 'g', mode: 'offline' })).error).toBe(serviceTexts.onlyInApps);
  // Online mode goes to the server although the book is ready here. A plain Error carries no reply
  // body, so the general connection text is used.
  postPlain.mockReturnValue(throwError(() => new Error('gone')));
  expect((await guide.search('a', { mode: 'online' })).error).toBe(serviceTexts.notConnected);
});
