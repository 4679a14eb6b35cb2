/*
 * Checks which addresses leave the app, in what form and by which way. `window.open` and the
 * link's click are replaced, so nothing really opens and attempts land in `opened` or `linked`;
 * comparing both lists together proves that an address was handed over once. The desktop shell is
 * imitated by globals on `window`, which must go after each test.
 */
import { openExternalUrl, openUrlInNewWindow, openableUrl } from './open-external-url';

describe('links out of the app', () => {
  let opened: string[];
  let linked: string[];
  const shell = window as unknown as { process?: unknown; talvoraDownload?: unknown };

  beforeEach(() => {
    opened = [];
    linked = [];
    // An object as answer counts as an opened window, so the hidden link is not tried.
    vi.spyOn(window, 'open').mockImplementation((url) => {
      opened.push(String(url));
      return { focus: () => {}, opener: window } as unknown as Window;
    });
    // A plain function, because `this` has to be the link that was clicked.
    vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
      linked.push(this.href);
    });
  });

  afterEach(() => {
    vi.restoreAllMocks();
    delete shell.process;
    delete shell.talvoraDownload;
  });

  it.each([
    ['  http://www.journal.example/a ', 'https://www.journal.example/a'],
    ['http://localhost:4300/x', 'http://localhost:4300/x'],
    ['http://10.0.0.7/x', 'http://10.0.0.7/x'],
    ['HTTP://www.journal.example', 'HTTP://www.journal.example'],
    ['//www.journal.example/a', 'https://www.journal.example/a'],
  ])('opens %s once, as %s', async (address, expected) => {
    expect(await openExternalUrl(address)).toEqual({ ok: true, method: 'window_open' });
    expect([...opened, ...linked]).toEqual([expected]);
  });

  it('leaves the new page no way back into the app', async () => {
    const page = { focus: () => {}, opener: window as Window | null };
    vi.mocked(window.open).mockReturnValue(page as unknown as Window);
    await openExternalUrl('https://www.journal.example');
    expect(page.opener).toBeNull();
  });

  // URL parsing drops the line break inside "java\nscript:", so the scheme is recognised and
  // refused. "market:" is refused here only for want of `preserveScheme`, and "no address" because
  // it does not parse.
  it.each([
    'javascript:alert(1)',
    ' java\nscript:alert(1)',
    'data:text/html,x',
    'file:///etc/passwd',
    'market://details?id=x',
    'no address',
    ' ',
    null,
  ])('opens nothing for %s', async (address) => {
    expect((await openExternalUrl(address)).ok).toBe(false);
    expect(openUrlInNewWindow(address).ok).toBe(false);
    expect(openableUrl(address)).toBe('');
    expect([...opened, ...linked]).toEqual([]);
  });

  it('lets an update name its store and keep its scheme', async () => {
    await openExternalUrl('market://details?id=talvora', { preserveScheme: true });
    await openExternalUrl('ms-windows-store://pdp/?productid=x', { preserveScheme: true });
    await openExternalUrl('http://downloads.talvora.example/app.apk', { preserveScheme: true });
    expect(opened).toEqual([
      'market://details?id=talvora',
      'ms-windows-store://pdp/?productid=x',
      'http://downloads.talvora.example/app.apk',
    ]);
  });

  // Both ways must fail: null from `window.open` leads on to the link, and only its throwing ends
  // in "blocked".
  it('says so when every window is blocked and the page must stay', () => {
    vi.mocked(window.open).mockReturnValue(null);
    vi.mocked(HTMLAnchorElement.prototype.click).mockImplementation(() => {
      throw new Error('blocked');
    });
    expect(openUrlInNewWindow('https://x.example')).toEqual({ ok: false, method: 'blocked', error: 'popup_blocked' });
  });

  it('asks the desktop shell first and never logs a token', async () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => {});
    const asked: string[] = [];
    shell.process = { type: 'renderer' };
    // Answers undefined, which counts as success: only an `error` or `ok: false` in the reply is a
    // failure.
    shell.talvoraDownload = { openExternalUrl: async (url: string) => void asked.push(url) };
    expect((await openExternalUrl('https://x.example')).method).toBe('desktop-bridge');
    expect([asked, opened]).toEqual([['https://x.example'], []]);

    // A rejecting shell yields null, so the same address goes on to the browser window.
    shell.talvoraDownload = { openExternalUrl: async (url: string) => Promise.reject(new Error(`cannot open ${url}`)) };
    await openExternalUrl('https://x.example/dashboard/token?token=secret%2F1');
    expect(opened).toEqual(['https://x.example/dashboard/token?token=secret%2F1']);
    // The whole run of non-blanks around "://" becomes one "…"; the anchored pattern shows that
    // nothing else was logged.
    expect(log.mock.calls.flat().join(' ')).toMatch(/^\[openExternalUrl\] desktop bridge failed cannot open …$/);
  });
});
