/*
 * Plays taps to the bridge as message events and reads from a fake router and a fake open what
 * became of them. The bridge installs itself once and remembers its last targets between tests, so
 * they share one router object, whose url is reset before each test, and a clock that only moves
 * forward.
 */
import type { Router } from '@angular/router';
import { installSanfordFrameBridge } from './frame-bridge';

const navigate = vi.fn();
const open = vi.fn();
const router = { url: '', events: { subscribe: () => {} }, navigate };

/** Past the time in which a tap counts as told twice. */
let now = 0;
/**
 * The stub replaces the whole navigator, so the user agent is carried over for code that reads it.
 */
const tapped = (isActive: boolean) =>
  vi.stubGlobal('navigator', { userActivation: { isActive }, userAgent: navigator.userAgent });

beforeAll(() => installSanfordFrameBridge(router as unknown as Router));
beforeEach(() => {
  router.url = '/pharmasuite/sanford/content?bookId=g&uuid=aa&pageTitle=Sepsis';
  navigate.mockClear();
  open.mockReset().mockReturnValue({});
  vi.stubGlobal('open', open);
  tapped(true);
  // Ten seconds exceed the longest span the bridge looks back, 5000 ms, so nothing that an earlier
  // test left in its memory can swallow a message here.
  now += 10_000;
  vi.spyOn(performance, 'now').mockImplementation(() => now);
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const say = (data: unknown, source: MessageEventSource | null = window) =>
  window.dispatchEvent(new MessageEvent('message', { data, source }));
const asked = () => navigate.mock.calls.map(([, { queryParams }]) => queryParams.uuid ?? queryParams.urlPath);

it('follows a link once, however often it is told, and the same link again later', () => {
  // The messages come 0, 500, 799 and 800 ms after the first. A repeat is dropped below 800 ms,
  // and a dropped one does not restart the count, so the first and the last get through.
  for (const ms of [0, 500, 299, 1]) {
    now += ms;
    say({ type: 'sanford-navigate', uuid: 'bb' });
  }
  expect(asked()).toEqual(['bb', 'bb']);
  // The router's url already shows aa, so there is nowhere to go.
  say({ type: 'sanford-navigate', uuid: 'aa' });
  expect(asked()).toHaveLength(2);
});

it('leads to the page with the book, and with the page that is left behind it', () => {
  say({ type: 'sanford-navigate', urlPath: '../resolveuid/ab12-cd' });
  const [[path], { queryParams }] = navigate.mock.calls[0];
  expect(path).toBe('/pharmasuite/sanford/content');
  expect(queryParams).toMatchObject({ bookId: 'g', folderName: 'sanford', pageTitle: 'Content', uuid: 'ab12-cd' });
  expect(decodeURIComponent(queryParams.trail)).toContain('Sepsis');
  expect(queryParams).not.toHaveProperty('urlPath');
});

it('opens only web addresses outside, each once', () => {
  const addresses = ['https://who.example/a', 'https://who.example/a', 'javascript:alert(1)', 'file:///etc/passwd', '/home', ' '];
  for (const url of addresses) say({ type: 'sanford-external', url });
  expect(open.mock.calls.map(([url]) => url)).toEqual(['https://who.example/a']);
  now += 2500;
  say({ type: 'sanford-external', url: addresses[0] });
  expect(open).toHaveBeenCalledTimes(2);
});

it('opens a window only after a tap, and in the shell one for each', () => {
  const urls = ['a', 'b', 'c'].map((page) => `https://who.example/${page}`);
  // A message refused for want of a tap is not remembered; otherwise the first address could not
  // open right afterwards.
  tapped(false);
  for (const url of urls) say({ type: 'sanford-external', url });
  expect(open).not.toHaveBeenCalled();
  tapped(true);
  vi.stubGlobal('process', { type: 'renderer' });
  vi.stubGlobal('talvoraDownload', { openExternalUrl: open });
  // The clock stands still here: the first address opens, and the other two come 0 ms later,
  // within the 5000 ms for which one tap is used up.
  for (const url of urls) say({ type: 'sanford-external', url });
  expect(open.mock.calls.map(([url]) => url)).toEqual([urls[0]]);
  now += 5000;
  say({ type: 'sanford-external', url: urls[1] });
  expect(open).toHaveBeenCalledTimes(2);
});

it('hears nobody else, and nothing outside the guide', () => {
  const elsewhere = new MessageChannel().port1;
  // A message port is neither this window nor the window of an iframe in the document.
  say({ type: 'sanford-navigate', uuid: 'bb' }, elsewhere);
  for (const data of [null, 'sanford-navigate', { type: 'other', uuid: 'bb' }, { type: 'sanford-navigate', uuid: 5 }]) say(data);
  router.url = '/home';
  say({ type: 'sanford-navigate', uuid: 'bb' });
  expect(navigate).not.toHaveBeenCalled();
});
