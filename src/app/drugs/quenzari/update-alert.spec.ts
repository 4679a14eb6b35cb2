/*
 * Checks when the newer-edition alert of QuenzariUpdateAlertService shows, what it says and what
 * its button starts, with the dialogs and the download manager replaced by mocks. setUp gives a
 * test an empty localStorage and a service whose alert stays open until close is called, so a test
 * decides what happens while it is up. The dismissed version goes through the real localStorage,
 * which is how one alert affects the next.
 */
import { TestBed } from '@angular/core/testing';
import { quenzariDismissedUpdateVersionKey as key } from '../../core/settings/storage-keys';
import { DialogsService } from '../../core/ui/dialogs.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { QuenzariUpdateAlertService } from './update-alert.service';

const book = { id: 'q' };
/**
 * The installed version falls back to 20260101, so a test names it just where its absence matters.
 */
const update = (serverVersion: number | null, installedVersion: number | null = 20260101) => ({
  updateAvailable: true,
  serverVersion,
  installedVersion,
});

function setUp() {
  // Without this global the service takes the run for a plain web build and presents nothing; the
  // last test removes it to check that.
  vi.stubGlobal('process', { type: 'renderer' });
  localStorage.clear();
  // Collects the resolvers of onDidDismiss, so an alert counts as open until a test calls its
  // resolver.
  const closings: (() => void)[] = [];
  const alert = vi.fn<(shown: { message: string; buttons: { text: string; handler?: () => void }[] }) => Promise<object>>(
    async () => ({ onDidDismiss: () => new Promise<void>((close) => closings.push(close)) }),
  );
  // Rejects on purpose: the service has to swallow this, or the run would end with an unhandled
  // rejection.
  const startDownload = vi.fn(async () => Promise.reject(new Error('no space')));
  TestBed.configureTestingModule({
    providers: [
      { provide: DialogsService, useValue: { alert } },
      { provide: DownloadManagerService, useValue: { startDownload } },
    ],
  });
  // The resolver exists only after the service has awaited the alert and asked for its dismissal,
  // hence the wait. Popping it leaves the list empty for the next alert.
  const close = async () => {
    await vi.waitFor(() => expect(closings).toHaveLength(1));
    closings.pop()!();
  };
  return { alerts: TestBed.inject(QuenzariUpdateAlertService), alert, startDownload, close };
}

afterEach(() => vi.unstubAllGlobals());

it('tells of each newer edition once, one at a time', async () => {
  const { alerts, alert, close } = setUp();
  const first = alerts.presentIfNeeded(update(20260601), book);
  // The first call raised its flag before its first await, so this one is turned away at once.
  // 20260701 is not stored as dismissed by that and can still be told below.
  expect(await alerts.presentIfNeeded(update(20260701), book)).toBe(false);
  await close();
  expect(await first).toBe(true);
  expect(localStorage.getItem(key)).toBe('20260601');
  expect(alert.mock.calls[0][0].message).toBe(
    'نسخه 20260601 در دسترس است (نسخه روی گوشی: 20260101). برای استفاده آفلاین دانلود کنید.',
  );
  // With 20260601 dismissed, the same version, an older one and a missing one are no news.
  for (const known of [20260601, 20260501, null]) expect(await alerts.presentIfNeeded(update(known), book)).toBe(false);
  const next = alerts.presentIfNeeded(update(20260701, null), book);
  await close();
  expect(await next).toBe(true);
  expect(alert.mock.calls[1][0].message).toBe('نسخه 20260701 در دسترس است. برای استفاده آفلاین دانلود کنید.');
});

it('replaces the package when asked to, and leaves a failure to the strip', async () => {
  const { alerts, alert, startDownload, close } = setUp();
  const shown = alerts.presentIfNeeded(update(20260601), book);
  await vi.waitFor(() => expect(alert).toHaveBeenCalled());
  // Button 1 is the download; its handler runs while the alert is still open.
  alert.mock.calls[0][0].buttons[1].handler!();
  await close();
  await shown;
  expect(startDownload).toHaveBeenCalledWith(book, { forceUpdate: true });
});

it('is silent in browsers, which have no packages, and tells again when it could not be shown', async () => {
  const { alerts, alert } = setUp();
  alert.mockRejectedValueOnce(new Error('no overlay'));
  await expect(alerts.presentIfNeeded(update(20260601), book)).rejects.toThrow('no overlay');
  // The version is stored after dismissal, so an alert that failed to open leaves nothing behind
  // and the edition stays news.
  expect(localStorage.getItem(key)).toBeNull();
  vi.unstubAllGlobals();
  expect(await alerts.presentIfNeeded(update(20260601), book)).toBe(false);
});
