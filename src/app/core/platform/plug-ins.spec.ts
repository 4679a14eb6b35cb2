/*
 * Runs both plug-ins through their Capacitor proxies, which load the web classes in a browser. The
 * book plug-in has to give harmless answers or refuse clearly. The notification tests replace the
 * browser's `Notification` with a fake that records what was shown and lets a test set the
 * permission.
 */
import { SupportNotify, openWhatsNewEvent } from './support-notify';
import { TalvoraBooks } from './talvora-books';

describe('TalvoraBooks in a browser', () => {
  it('refuses to start work on a package and says where that is possible', async () => {
    const message = 'Offline downloads are only available in the desktop or Android app.';
    await expect(TalvoraBooks.downloadChunk({ downloadId: 'b1', url: 'x' })).rejects.toThrow(message);
    await expect(TalvoraBooks.unzipFile({ downloadId: 'b1', folderName: 'f' })).rejects.toThrow(message);
    // Reading resolves with an `error` field where starting a download rejects, so callers have to
    // handle both ways.
    expect(await TalvoraBooks.loadLocalToc({ folderName: 'f' })).toEqual({
      error: 'Offline reading is only available in the desktop or Android app.',
    });
  });

  it('answers a drug search with its own question and no results', async () => {
    const none = { results: [], error: 'unsupported' };
    expect(await TalvoraBooks.searchQuenzari({ query: 'abacavir', folderName: 'q' })).toEqual({ query: 'abacavir', ...none });
    // A missing query comes back as an empty text, so the answer keeps its form.
    expect(await TalvoraBooks.searchQuenzari({} as never)).toEqual({ query: '', ...none });
  });

  it('takes listeners that never hear anything', async () => {
    const listener = await TalvoraBooks.addListener('downloadError', () => {});
    await expect(listener.remove()).resolves.toBeUndefined();
  });
});

describe('SupportNotify in a browser', () => {
  class FakeNotification {
    static permission: NotificationPermission = 'granted';
    /**
     * Answers "granted" but leaves `permission` as it was. The mock is made once and its calls are
     * not reset between tests, so the counts below rely on the test before not asking.
     */
    static requestPermission = vi.fn(async () => 'granted');
    static shown: FakeNotification[] = [];
    onclick?: () => void;
    constructor(
      readonly title: string,
      readonly options: { body: string },
    ) {
      FakeNotification.shown.push(this);
    }
  }

  beforeEach(() => {
    // Has to replace the global itself, since the code looks for `Notification` on the window and
    // also uses it by its bare name.
    vi.stubGlobal('Notification', FakeNotification);
    FakeNotification.permission = 'granted';
    FakeNotification.shown = [];
  });
  afterEach(() => vi.unstubAllGlobals());

  it('shows news, and a click on them says where they lead', async () => {
    const links: unknown[] = [];
    const listen = (event: Event) => links.push((event as CustomEvent).detail.link);
    window.addEventListener(openWhatsNewEvent, listen);
    await SupportNotify.showWhatsNewNotification({ title: 'Sepsis', body: 'New bundle', link: ' /whats-new/7 ' });
    // Empty texts are replaced by the standard ones, and a blank link leaves the notification
    // without a click handler. That is why two are shown but one link is heard.
    await SupportNotify.showWhatsNewNotification({ title: '', body: '', link: ' ' });
    FakeNotification.shown.forEach((notification) => notification.onclick?.());
    window.removeEventListener(openWhatsNewEvent, listen);
    expect(FakeNotification.shown.map(({ title, options }) => [title, options.body])).toEqual([
      ['Sepsis', 'New bundle'],
      ['تالورا — تازه‌های پزشکی', 'به‌روزرسانی جدید منتشر شد.'],
    ]);
    expect(links).toEqual(['/whats-new/7']);
  });

  it('asks for permission once only, and shows nothing without it', async () => {
    // An answer of "denied" is final: the browser is asked only while the permission is "default".
    FakeNotification.permission = 'denied';
    await SupportNotify.requestNotificationPermission();
    await SupportNotify.showMessageNotification({ title: 'a', body: 'b' });
    expect(FakeNotification.requestPermission).not.toHaveBeenCalled();
    expect(FakeNotification.shown).toEqual([]);
    FakeNotification.permission = 'default';
    await SupportNotify.requestNotificationPermission();
    expect(FakeNotification.requestPermission).toHaveBeenCalledOnce();
  });
});
