import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { Capacitor } from '@capacitor/core';
import { BehaviorSubject, defer, of, Subject } from 'rxjs';
import { AppActivityService } from '../../core/platform/app-activity.service';
import { SupportNotifyWeb } from '../../core/platform/support-notify-web';
import { AuthService, type AuthSession } from '../../core/session/auth.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { QuietTimeService } from '../../core/ui/quiet-time.service';
import { SupportChatService } from './support-chat.service';
import { SupportNotifierService } from './support-notifier.service';
import type { SupportIdentity, SupportThreadStatus } from './support-records';

const sessionOf = (username: string) => ({ user: { username, token: `${username}-token` } }) as AuthSession;
const userCalled = (name: string, isAdmin = false): SupportIdentity => ({ ok: true, user: { id: name, name, role: 0, isAdmin } });

/**
 * The counts serve the user's thread and the staff's total alike. They are unknown because some
 * tests pass text, as a server might.
 */
function setUp(identity: SupportIdentity, ...counts: unknown[]) {
  localStorage.clear();
  const chat = {
    identity,
    thread: { ok: true } as SupportThreadStatus,
    fetchMe: vi.fn(() => of(chat.identity)),
    getThread: vi.fn(() => defer(() => of({ ...chat.thread, userUnreadCount: counts.shift() }))),
    getAdminUnreadCount: vi.fn(() => defer(() => of({ ok: true, count: counts.shift() }))),
  };
  const toast = vi.fn(async () => {});
  const isActive$ = new BehaviorSubject(true);
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: '**', children: [] }]),
      { provide: SupportChatService, useValue: chat },
      { provide: DialogsService, useValue: { toast } },
      { provide: AppActivityService, useValue: { isActive$ } },
    ],
  });
  const auth = TestBed.inject(AuthService);
  // The session is set before the notifier is created, so it finds a signed-in user and polls by
  // itself; the wait lets that first count arrive.
  const start = async () => {
    auth.setSession(sessionOf('sara'));
    const notifier = TestBed.inject(SupportNotifierService);
    await settled();
    return notifier;
  };
  return { chat, toast, auth, start, isActive$, router: TestBed.inject(Router) };
}

/** Lets every answer that is under way arrive. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 20));

describe('SupportNotifierService', () => {
  // Notifications are refused and the beep fails to find a sound device, an error it catches
  // itself. That leaves the toast as the alert to count.
  beforeEach(() => {
    vi.spyOn(Notification, 'requestPermission').mockResolvedValue('denied');
    vi.spyOn(window, 'AudioContext').mockImplementation(function () {
      throw new Error('silent');
    });
  });

  // The start takes 3 and alerts. The second 3 is no rise, '4' is read as a number and alerts, 2
  // alerts nobody but lowers the mark, so the next 3 is a rise again. The unreadable 'x' counts as
  // 0.
  it('alerts a user once for each rise', async () => {
    const { toast, start } = setUp(userCalled('sara'), 3, 3, '4', 2, 3, 'x');
    const notifier = await start();
    const seen = [[notifier.userUnreadBadge, toast.mock.calls.length]];
    for (let poll = 0; poll < 5; poll++) {
      await notifier.sync();
      seen.push([notifier.userUnreadBadge, toast.mock.calls.length]);
    }
    expect(seen).toEqual([
      [3, 1],
      [3, 1],
      [4, 2],
      [2, 2],
      [3, 3],
      [0, 3],
    ]);
  });

  // Two quiet times overlap, and ending one is not enough. The badge shows the count meanwhile;
  // the alert is held back and comes after the second end, without a sync from the test.
  it('waits until the reader has been shown around', async () => {
    const { toast, start } = setUp(userCalled('sara'), 1);
    const ends = [TestBed.inject(QuietTimeService).begin(), TestBed.inject(QuietTimeService).begin()];
    expect((await start()).userUnreadBadge).toBe(1);
    ends[0]();
    await settled();
    expect(toast).not.toHaveBeenCalled();
    ends[1]();
    await settled();
    expect(toast).toHaveBeenCalledOnce();
  });

  // The 3 that came in on the support page counts as seen, so the same 3 on the home page is no
  // news. Once the chat reports its own count, here -3 held at 0, a poll of 1 is a rise.
  it('stays quiet on the support page, and alerts above what the chat has shown', async () => {
    const { toast, start, router } = setUp(userCalled('sara'), 3, 3, 1);
    await router.navigateByUrl('/support?thread=1');
    const notifier = await start();
    await router.navigateByUrl('/home');
    await notifier.sync();
    expect([notifier.userUnreadBadge, toast.mock.calls.length]).toEqual([3, 0]);
    notifier.setUserUnread(-3);
    expect(notifier.userUnreadBadge).toBe(0);
    await notifier.sync();
    expect(toast).toHaveBeenCalledWith('پیام جدید از پشتیبان', { duration: 3500, position: 'top' });
  });

  // For staff the first count, 10, is a starting mark and not news; 11 is one above it.
  it('alerts staff on the support page too, but not for what was there at the start', async () => {
    const { toast, start, router } = setUp(userCalled('sara', true), 10, 11);
    await router.navigateByUrl('/support');
    const notifier = await start();
    expect(toast).not.toHaveBeenCalled();
    await notifier.sync();
    expect(toast).toHaveBeenCalledWith('پیام جدید در چت پشتیبانی', expect.anything());
  });

  // After the starting 10 the counts go in pairs, before and after read has run. 11 falls back to
  // 10, so there is nothing left to tell; 12 falls to 11, still above 10, and that alerts.
  it('alerts staff only to what they do not see come in', async () => {
    const { toast, start } = setUp(userCalled('sara', true), 10, 11, 10, 12, 11);
    const notifier = await start();
    const read = vi.fn(async () => {});
    const over = notifier.tellFirst(read);
    await notifier.sync();
    expect([read.mock.calls.length, toast.mock.calls.length]).toEqual([1, 0]);
    await notifier.sync();
    expect([read.mock.calls.length, toast.mock.calls.length]).toEqual([2, 1]);
    over();
  });

  // With the failed flag the notifier does not know whose count to ask for, so no thread is
  // fetched. Coming online makes it ask for the identity again, and then for the count.
  it('asks again who the user is when the server could not say', async () => {
    const { chat, start } = setUp({ ok: false, user: null, failed: true }, 2);
    const notifier = await start();
    expect(chat.getThread).not.toHaveBeenCalled();
    chat.identity = userCalled('sara');
    window.dispatchEvent(new Event('online'));
    await settled();
    expect(notifier.userUnreadBadge).toBe(2);
  });

  // The same identity without the failed flag is final, so coming online asks nothing more.
  it('takes a refusal as the answer', async () => {
    const { chat, start } = setUp({ ok: false, user: null });
    await start();
    window.dispatchEvent(new Event('online'));
    expect(chat.fetchMe).toHaveBeenCalledTimes(1);
  });

  it('forgets one user before the next, whose first messages are news again', async () => {
    const cleared = vi.spyOn(SupportNotifyWeb.prototype, 'syncCredentials');
    const { chat, toast, auth, start } = setUp(userCalled('sara'), 3, 3);
    const notifier = await start();
    // An answer that the test holds back, to let it arrive after the user has signed out.
    const late = new Subject<SupportThreadStatus & { userUnreadCount: number }>();
    chat.getThread.mockReturnValueOnce(late);
    void notifier.sync();
    auth.logout();
    // The 9 belongs to the user who has left, so it must not reach the badge.
    late.next({ ok: true, userUnreadCount: 9 });
    await settled();
    expect(notifier.userUnreadBadge).toBe(0);
    expect(cleared).toHaveBeenCalledWith({ apiBaseUrl: '', bearerToken: '' });
    auth.setSession(sessionOf('reza'));
    await settled();
    // The held answer took nothing from the list, so the second 3 goes to the next user. It
    // alerts, as it would not if the old mark of 3 had been kept.
    expect([notifier.userUnreadBadge, toast.mock.calls.length]).toEqual([3, 2]);
  });

  // The spies sit on the prototype, so they catch the instance that the notifier gets by
  // injection.
  it('hands the watch to the phone while the phone does not show the app', async () => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
    const begins = vi.spyOn(SupportNotifyWeb.prototype, 'startBackgroundWatch');
    const ends = vi.spyOn(SupportNotifyWeb.prototype, 'stopBackgroundWatch');
    const { start, isActive$ } = setUp(userCalled('sara'), 0, 2);
    const notifier = await start();
    expect(begins).not.toHaveBeenCalled();
    isActive$.next(false);
    await settled();
    expect(begins).toHaveBeenCalledWith(expect.objectContaining({ bearerToken: 'sara-token', isAdmin: false }));
    // Forgets earlier calls, so that the check below can be met by the return to the app alone.
    // The return also polls, which brings the badge to 2.
    ends.mockClear();
    isActive$.next(true);
    await settled();
    expect(ends).toHaveBeenCalled();
    expect(notifier.userUnreadBadge).toBe(2);
  });

  // A phone that answers with nothing counts as a refusal.
  it.each([
    [{ granted: true }, true],
    [{ granted: false }, false],
    [undefined, false],
  ])('takes the answer %j of a phone to its question about notifications for %s', async (answer, isAllowed) => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
    const notifier = await setUp(userCalled('sara'), 0).start();
    vi.spyOn(SupportNotifyWeb.prototype, 'requestNotificationPermission').mockResolvedValue(answer as { granted: boolean });
    expect(await notifier.requestNotifyPermission()).toBe(isAllowed);
  });

  // Nothing is shown for zero or less, and 99 is the last exact number. The digits are Latin here,
  // unlike those of formatUnreadBadge in the inbox.
  it('writes badges in plain digits', async () => {
    const notifier = await setUp(userCalled('sara'), 0).start();
    expect([-1, 0, 99, 100].map((count) => notifier.formatBadge(count))).toEqual(['', '', '99', '99+']);
  });
});
