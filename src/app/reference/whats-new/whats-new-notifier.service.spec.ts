/*
 * Runs the notifier with the real router and AuthService, but with a fake ApiClient and a stubbed
 * Notification class. The fake notes each request in calls as 'ask' or 'read', and the stub
 * collects titles in shown. Tests change answer between polls to play the server, and drive the
 * service through sessions, navigation and window events.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { defer } from 'rxjs';
import { openWhatsNewEvent } from '../../core/platform/support-notify';
import { AuthService, type AuthSession } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { WhatsNewNotifierService } from './whats-new-notifier.service';

/**
 * The cast lets a session pass with just the fields given here.
 */
const sessionOf = (username: string) => ({ user: { username, token: 't', isCompleteInfo: true } }) as AuthSession;

describe('WhatsNewNotifierService', () => {
  const shown: string[] = [];
  let calls: string[];
  let answer: () => unknown;
  let auth: AuthService;
  let news: WhatsNewNotifierService;

  beforeEach(() => {
    localStorage.clear();
    shown.length = 0;
    calls = [];
    answer = () => ({ ok: true, count: 3, latest: { title: ' Sepsis ' } });
    vi.stubGlobal(
      'Notification',
      class {
        static permission = 'granted';
        constructor(title: string) {
          shown.push(title);
        }
      },
    );
    const api = {
      // defer runs its function on subscription, so 'ask' is noted when the request is really
      // made. answer is looked up at that moment, which lets a test swap it between polls.
      get: () => defer(async () => (calls.push('ask'), answer())),
      postPlain: () => defer(async () => (calls.push('read'), { count: 0 })),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiClient, useValue: api },
        provideRouter(['home', 'whats-new', 'whats-new/7'].map((path) => ({ path, children: [] }))),
      ],
    });
    auth = TestBed.inject(AuthService);
    // Creating the service is what starts its subscriptions and its window listener, so it must
    // happen before a test acts.
    news = TestBed.inject(WhatsNewNotifierService);
  });
  afterEach(() => vi.unstubAllGlobals());

  it('announces the first count and every rise, to each user anew', async () => {
    await news.sync();
    expect(calls).toEqual([]);
    auth.setSession(sessionOf('sara'));
    await vi.waitFor(() => expect(shown).toEqual(['Sepsis']));
    // The count is still 3, so nothing new is shown.
    await news.sync();
    // A reply that is not ok is ignored whole: its 9 neither announces nor becomes the number to
    // compare with.
    answer = () => ({ ok: false, count: 9 });
    await news.sync();
    expect(shown).toHaveLength(1);
    // The text '4' is read as 4, a rise from 3; without a latest item the title falls back to the
    // default one.
    answer = () => ({ ok: true, count: '4', latest: null });
    await news.sync();
    expect(shown).toEqual(['Sepsis', 'تالورا — تازه‌های پزشکی']);
    // For another user the comparison starts over, so the same 4 is announced again.
    auth.setSession(sessionOf('reza'));
    await vi.waitFor(() => expect(shown).toHaveLength(3));
  });

  it('shows nothing that the previous user asked for', async () => {
    let reply!: (value: unknown) => void;
    answer = () => new Promise((resolve) => (reply = resolve));
    auth.setSession(sessionOf('sara'));
    await vi.waitFor(() => expect(calls).toEqual(['ask']));
    // The user leaves while the request is still open, and the answer comes after that.
    auth.logout();
    reply({ ok: true, count: 3 });
    // Something that must not happen cannot be waited for, so this gives the late answer time to
    // be handled.
    await new Promise((resolve) => setTimeout(resolve, 20));
    expect(shown).toEqual([]);
  });

  it('counts the news as read when they are opened, and stays quiet there', async () => {
    const router = TestBed.inject(Router);
    await router.navigateByUrl('/whats-new');
    expect(calls).toEqual([]);
    auth.setSession(sessionOf('sara'));
    // The count of 3 arrives while the news are open, so it is stored but not announced.
    await vi.waitFor(() => expect(calls).toEqual(['ask']));
    await router.navigateByUrl('/whats-new/7');
    await vi.waitFor(() => expect(calls).toEqual(['ask', 'read']));
    // The read reply set the count to 0, so entering the news again sends no second 'read'.
    await router.navigateByUrl('/whats-new');
    expect(calls).toEqual(['ask', 'read']);
    expect(shown).toEqual([]);
  });

  it.each([
    [{ link: '/whats-new/7' }, '/whats-new/7'],
    [{ link: 'https://other.example' }, '/whats-new'],
    [null, '/whats-new'],
  ])('follows a tapped notification with %o to %s', async (detail, url) => {
    window.dispatchEvent(new CustomEvent(openWhatsNewEvent, { detail }));
    await vi.waitFor(() => expect(TestBed.inject(Router).url).toBe(url));
  });
});
