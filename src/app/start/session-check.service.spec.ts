/*
 * Drives a session refusal from a failing HTTP call to the sign-in page, with the server and the
 * dialogs faked. A refused call passes the interceptor and comes out on auth.refused$, which the
 * setup connects to check(). That may post to '/cursor/resumeSession', and the test's answer to
 * this post decides whether the session stands or has ended. What follows is read from the
 * session, the router's address and the dialog mock.
 */
import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { buildApiUrl } from '../core/platform/api-address';
import { AuthService } from '../core/session/auth.service';
import { refusalInterceptor } from '../core/session/refusal.interceptor';
import { DialogsService } from '../core/ui/dialogs.service';
import { SessionCheckService } from './session-check.service';

const user = { username: 'sara', token: 't1', supportJwt: 'old', isCompleteInfo: true };

describe('a session that the server refuses while the app is in use', () => {
  const dialogs = { ask: vi.fn(), closeAll: vi.fn() };
  let server: HttpTestingController;
  let auth: AuthService;

  beforeEach(() => {
    localStorage.clear();
    dialogs.ask.mockReset().mockResolvedValue(true);
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(withInterceptors([refusalInterceptor])),
        provideHttpClientTesting(),
        provideRouter([{ path: '**', children: [] }]),
        { provide: DialogsService, useValue: dialogs },
      ],
    });
    server = TestBed.inject(HttpTestingController);
    auth = TestBed.inject(AuthService);
    auth.setSession({ user });
    // The service does not listen by itself: check() runs when whoever subscribes to refused$
    // passes the reply on.
    const check = TestBed.inject(SessionCheckService);
    auth.refused$.subscribe((reply) => void check.check(reply));
  });

  // Makes one call and answers it before returning, so a resume request that it causes can be
  // looked for on the next line. The empty error handler keeps the expected failures from
  // surfacing as unhandled errors.
  function call(path: string, body: object | null, status = 200): void {
    const address = path.startsWith('/') ? buildApiUrl(path) : path;
    TestBed.inject(HttpClient)
      .post(address, {})
      .subscribe({ error: () => undefined });
    server.expectOne(address).flush(body, { status, statusText: 'x' });
  }
  // match() also takes the requests out of the open ones, so a later asked() returns just those
  // sent since.
  const asked = () => server.match(buildApiUrl('/cursor/resumeSession'));

  // The last number counts resume requests. A refusal may come with status 200 and the error
  // 'login', while a mismatch, a wrong password, a 503 or another host's 401 asks nothing.
  it.each([
    ['/pwa/book/x', { error: 'login' }, 200, 1],
    ['/pwa/book/x', { error: 'login' }, 403, 1],
    ['/api/support/thread', { message: 'Unauthorized' }, 401, 1],
    ['/pwa/book/x', { error: 'login', message: 'Token user mismatch' }, 200, 0],
    ['/cursor/login', { error: 'Invalid password' }, 401, 0],
    ['/api/support/thread', null, 503, 0],
    ['https://elsewhere.example/api/x', null, 401, 0],
  ])('%s with %o and status %i asks the server %i times whether it stands', (path, body, status, times) => {
    call(path, body, status);
    expect(asked()).toHaveLength(times);
  });

  it('goes on with new tokens when only one had run out, and does not ask again for other refusals', async () => {
    call('/api/support/thread', null, 401);
    call('/api/support/messages', null, 401);
    const [first, ...more] = asked();
    // The second 401 came while the first check was still unanswered, and isChecking dropped it.
    expect(more).toEqual([]);
    first.flush({ success: true, loginToken: 't1', supportJwt: 'new', user });
    await vi.waitFor(() => expect(auth.session?.user.supportJwt).toBe('new'));
    // This refusal falls within the 300,000 ms pause that began when the session was resumed.
    call('/pwa/book/x', { error: 'login' });
    expect(asked()).toEqual([]);
    expect(dialogs.ask).not.toHaveBeenCalled();
  });

  it('leads to the sign-in and back when it has ended, and says so once', async () => {
    const router = TestBed.inject(Router);
    await router.navigateByUrl('/support');
    call('/api/support/thread', null, 401);
    asked()[0].flush({ success: false, error: 'login' });
    await vi.waitFor(() => expect(router.url).toBe('/login?returnUrl=%2Fsupport'));
    // The refused token is remembered and the session ends on arrival at the sign-in; either is
    // enough to stop another check.
    call('/api/support/thread', null, 401);
    expect(asked()).toEqual([]);
    expect(dialogs.ask).toHaveBeenCalledOnce();
    // From here on, Back shows nobody what she read.
    expect(auth.session).toBeNull();
  });

  it('leaves somebody reading who does not want to sign in now', async () => {
    dialogs.ask.mockResolvedValue(false);
    call('/pwa/book/x', { error: 'login' });
    asked()[0].flush({ success: false });
    await vi.waitFor(() => expect(dialogs.ask).toHaveBeenCalledOnce());
    // The session ends on arrival at '/login', and declining the dialog leads nowhere.
    expect(auth.username).toBe('sara');
  });

  it('says nothing to somebody who is at the sign-in already', async () => {
    await TestBed.inject(Router).navigateByUrl('/login?returnUrl=%2Fbooks');
    call('/pwa/book/x', { error: 'login' });
    asked()[0].flush(null, { status: 401, statusText: 'x' });
    // A dialog that must not appear cannot be waited for, so the test gives whenIdle() time to
    // pass first.
    await new Promise((done) => setTimeout(done, 400));
    expect(dialogs.ask).not.toHaveBeenCalled();
  });
});
