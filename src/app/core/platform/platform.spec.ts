/*
 * Checks how the app tells its surroundings apart and which API and download addresses follow from
 * that. The tests pose as a desktop shell by putting `process` and `talvoraRuntime` on the window,
 * and as a phone by mocking Capacitor. The window and the chosen download server are shared by the
 * tests, so the clean-up after each one is part of the set-up of the next.
 */
import { Capacitor } from '@capacitor/core';
import { uptodateBookId } from '../settings/fixed-ids';
import { buildApiUrl, isOurHost, resolveApiBaseUrl, upgradeToHttps } from './api-address';
import { buildVideoUrl, describeVideoUrl, getDownloadServer, setDownloadServer } from './download-server';
import { appVersionNumber, desktopOsName, isDesktopShell, isPlainWebBuild } from './runtime';

const shell = window as { process?: object; talvoraRuntime?: object };

afterEach(() => {
  vi.restoreAllMocks();
  // A `process` left on the window would make later tests run as the desktop shell, and would hide
  // the page element of that name further down.
  delete shell.process;
  delete shell.talvoraRuntime;
  // The server is kept in a variable of its module and outlives a test; null brings the built-in
  // one back.
  setDownloadServer(null);
});

describe('the API address', () => {
  // An upgraded address is cut to its origin, so `/v1` is gone on https pages and stays on the
  // http page. Port 3005 is dropped for our own host only. The last address cannot be parsed, so
  // just its scheme is exchanged.
  it.each([
    ['http://api.talvora.example:3005/v1', 'https:', 'https://api.talvora.example'],
    ['http://nottalvora.example:3005', 'https:', 'https://nottalvora.example:3005'],
    ['http://10.0.0.5:8080/v1', 'https:', 'https://10.0.0.5:8080'],
    ['http://10.0.0.5:8080/v1', 'http:', 'http://10.0.0.5:8080/v1'],
    ['http://[a', 'https:', 'https://[a'],
  ])('%s on a page over %s is %s', (base, page, upgraded) => {
    expect(upgradeToHttps(base, page)).toBe(upgraded);
  });

  it('comes from the build, else from the desktop shell, else it is this page', () => {
    expect(buildApiUrl('pwa/app/config')).toBe(buildApiUrl('/pwa/app/config'));
    // Outside production a page calls its own origin, even when the build names a server.
    expect(resolveApiBaseUrl({ production: false, apiBaseUrl: 'https://built.example' })).toBe('');
    expect(resolveApiBaseUrl({ production: true, apiBaseUrl: ' https://built.example/ ' })).toBe('https://built.example');

    const unset = { production: true, apiBaseUrl: '' };
    expect(resolveApiBaseUrl(unset)).toBe('');
    // The settings are still unset: being in the shell is what turns the empty answer into the
    // local server, until the shell names an address two lines on.
    shell.process = { type: 'renderer' };
    expect(resolveApiBaseUrl(unset)).toBe('http://127.0.0.1:3005');
    shell.talvoraRuntime = { apiBaseUrl: 'https://chosen.example/' };
    expect(resolveApiBaseUrl(unset)).toBe('https://chosen.example');
  });

  it('counts only whole names as hosts of ours', () => {
    expect(['talvora.example', 'api.talvora.example', 'nottalvora.example'].map(isOurHost)).toEqual([true, true, false]);
  });
});

it('knows the desktop shell, a phone and a browser', () => {
  expect([isDesktopShell(), isPlainWebBuild()]).toEqual([false, true]);
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('ios');
  expect([isDesktopShell(), isPlainWebBuild()]).toEqual([false, false]);
  // Capacitor is still mocked as ios; `isDesktopShell` does not ask it, so the process type alone
  // decides.
  shell.process = { type: 'renderer' };
  shell.talvoraRuntime = { platform: 'linux' };
  expect([isDesktopShell(), desktopOsName()]).toEqual([true, 'windows']);
  shell.talvoraRuntime = { platform: 'darwin' };
  expect(desktopOsName()).toBe('mac');
});

it('does not take a part of an article for the desktop shell', () => {
  // Browsers expose an element with an id as a property of the window, so this list looks like a
  // `process` whose type is "renderer".
  const bullets = document.createElement('ul');
  bullets.id = 'process';
  bullets.type = 'renderer';
  document.body.append(bullets);
  expect((window as { process?: unknown }).process).toBe(bullets);
  expect(isDesktopShell()).toBe(false);
  // The clone keeps the id, and with two such elements the window property is a collection instead
  // of an element, which is the second case to rule out.
  bullets.after(bullets.cloneNode());
  expect(isDesktopShell()).toBe(false);
  // Deleting the window property in the clean-up would not take the elements out of the page.
  document.querySelectorAll('#process').forEach((element) => element.remove());
});

it('reads the number of a version', () => {
  // `parseFloat` stops at the second dot, giving 7.1; the other two give NaN, which becomes 0.
  expect(['7.1.238', 'v7', ''].map((version) => appVersionNumber(version))).toEqual([7.1, 0, 0]);
});

describe('the download server', () => {
  it('is the built-in one until another is named', () => {
    const builtIn = getDownloadServer();
    setDownloadServer(' https://cdn.example// ');
    expect(getDownloadServer()).toBe('https://cdn.example');
    setDownloadServer('  ');
    expect(getDownloadServer()).toBe(builtIn);
  });

  it('serves videos by a plain file name only', () => {
    setDownloadServer('https://cdn.example');
    expect(buildVideoUrl('b1', ' A_b-1.MP4 ')).toBe('https://cdn.example/videos/b1/A_b-1.MP4');
    expect(buildVideoUrl(' ', 'a.mp4')).toBe(`https://cdn.example/videos/${uptodateBookId}/a.mp4`);
    // Refused in turn for a space, a slash, a question mark, another ending and not being a text.
    expect(['a b.mp4', '../a.mp4', 'a.mp4?x', 'a.webm', null].map((file) => buildVideoUrl('b1', file))).toEqual(
      Array(5).fill(null),
    );
    expect(describeVideoUrl('b1', 'a b.mp4', ' code 4 ').split('\n')).toEqual([
      'CDN base: https://cdn.example/videos/b1/',
      'Video URL: (invalid file name: a b.mp4)',
      'downloadServer: https://cdn.example',
      'bookId: b1',
      'videoFile: a b.mp4',
      'code 4',
    ]);
  });
});
