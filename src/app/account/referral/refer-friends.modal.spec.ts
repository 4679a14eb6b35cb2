/*
 * Runs the referral modal against a fake HTTP backend, from the opening panel to refusals and
 * missing sessions. Each test opens the modal through open(), which signs in and renders, then
 * replies with answer() where a request is expected, and only then waits for the text. The order
 * matters, since loading stays pending until the reply is flushed.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { AuthService, type AuthSession } from '../../core/session/auth.service';
import { ReferFriendsModal } from './refer-friends.modal';

const referral = { enabled: true, code: 'ABC', link: 'https://talvora.example/i/ABC', invited: [] };
const wallet = { balance: 12.9, transactions: [], withdrawals: [] };

describe('ReferFriendsModal', () => {
  let server: HttpTestingController;

  beforeEach(() => {
    localStorage.clear();
    // Failed loads are logged by the modal, and the refusal cases provoke them on purpose.
    vi.spyOn(console, 'error').mockImplementation(() => {});
    TestBed.configureTestingModule({
      providers: [provideRouter([]), provideHttpClient(), provideHttpClientTesting()],
    });
    server = TestBed.inject(HttpTestingController);
  });

  function open(token: string, initialPanel: string) {
    // An empty token skips signing in altogether, while a blank one such as "  " is truthy and
    // still makes a session.
    if (token) TestBed.inject(AuthService).setSession({ user: { username: 'sara', token } } as AuthSession);
    const fixture = TestBed.createComponent(ReferFriendsModal);
    fixture.componentRef.setInput('initialPanel', initialPanel);
    fixture.detectChanges();
    // Polls, because the signals change in promise callbacks after the reply and the view is
    // rendered later still.
    const shows = (text: string) => vi.waitFor(() => expect((fixture.nativeElement as HTMLElement).innerText).toContain(text));
    return { modal: fixture.componentInstance, shows };
  }

  const answer = (reply: object) => {
    const call = server.expectOne((request) => request.url.endsWith('/cursor/referralWallet'));
    // The session holds " t1 " in some cases, so this also checks that the token is trimmed before
    // it is sent.
    expect(JSON.parse(call.request.serializeBody() as string)).toEqual({ token: 't1' });
    call.flush(reply);
  };

  // "prizes" is not a known panel, so the modal stays on the introduction.
  it.each([
    ['wallet', '۱۲'],
    ['invite', 'https://talvora.example/i/ABC'],
    ['prizes', 'از دعوت دوستان درآمد بگیرید'],
  ])('opens on the panel "%s" and asks the server once', async (panel, text) => {
    const { modal, shows } = open(' t1 ', panel);
    answer({ ok: true, referral, wallet });
    await shows(text);
    // The data is already there, so switching panels must send nothing; verify() fails if a second
    // request is open.
    await modal.showWalletPanel();
    await shows('هنوز تراکنشی ثبت نشده است.');
    server.verify();
  });

  // The first reply is refused with two messages, of which persionError wins; the second says ok
  // but has no wallet, which counts as a failure too.
  it.each([
    [{ ok: false, persionError: 'کیف پول بسته است.', error: 'closed' }, 'کیف پول بسته است.'],
    [{ ok: true, referral }, 'بارگذاری اطلاعات دعوت انجام نشد.'],
  ])('explains a refusal on the introduction and can ask again', async (refusal, text) => {
    const { modal, shows } = open('t1', 'wallet');
    answer(refusal);
    await shows(text);
    // Not awaited yet: the promise settles only after the second request, sent during this call,
    // has been answered.
    const again = modal.showInvitePanel();
    answer({ ok: true, referral, wallet });
    await again;
    await shows('ABC');
  });

  it('asks nothing for a session without a token', async () => {
    const { shows } = open('  ', 'wallet');
    await shows('نشست کاربری معتبر نیست.');
    server.verify();
  });

  it('leads somebody who is signed out to the sign-in page', async () => {
    // Stubbed because the test router has no routes, so a real move to /login would fail.
    const navigate = vi.spyOn(TestBed.inject(Router), 'navigate').mockResolvedValue(true);
    const { modal } = open('', 'wallet');
    expect(await modal.ensureDataLoaded()).toBe(false);
    expect(navigate).toHaveBeenCalledWith(['/login'], { queryParams: { returnUrl: '/home' } });
  });
});
