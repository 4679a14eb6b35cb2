/*
 * Runs the sign-in and sign-out calls against a fake HTTP backend and checks what is sent, what
 * the caller gets and which session remains. The real `AuthService` takes part, so effects on the
 * stored session show as well; only connectivity is replaced. Most tests start a call, answer its
 * request by hand and then await the result. This lets them change the session in between, as a
 * slow server would.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { sessionKey } from '../settings/storage-keys';
import { sessionChangedMessage } from '../texts';
import { ConnectivityService } from '../transport/connectivity.service';
import { AuthApiService, type SignInReply } from './auth-api.service';
import { AuthService } from './auth.service';
import { BeforeSignOutService } from './before-sign-out.service';
import { translateLoginMessage } from './login-messages';

describe('AuthApiService', () => {
  // One object shared by all tests and read by the services while they work, so a test can go
  // offline by setting the flag; `beforeEach` sets it back.
  const connectivity = { isOnline: true };
  let authApi: AuthApiService;
  let auth: AuthService;
  let server: HttpTestingController;

  beforeEach(() => {
    // Has to come before `AuthService` is created, since a session stored by an earlier test would
    // still be there.
    localStorage.clear();
    connectivity.isOnline = true;
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), { provide: ConnectivityService, useValue: connectivity }],
    });
    authApi = TestBed.inject(AuthApiService);
    auth = TestBed.inject(AuthService);
    server = TestBed.inject(HttpTestingController);
  });

  // Done here and not at the end of a test, so that a failing test cannot leave its fake clock to
  // the next one.
  afterEach(() => vi.useRealTimers());

  // Throws unless exactly one open request matches. Comparing the end of the address keeps the
  // tests independent of the server's base address.
  const sent = (path: string) => server.expectOne((request) => request.url.endsWith(path));

  // The call must be subscribed to first, as `HttpClient` sends nothing before that. The body is
  // read back from its serialized form, where members that are undefined have vanished, so key
  // lists show what really goes out.
  function answer<T>(path: string, reply: unknown): { body: Record<string, unknown>; reply: T } {
    const call = sent(path);
    call.flush(reply as object);
    return { body: JSON.parse(call.request.serializeBody() as string), reply: reply as T };
  }

  it('signs in with a password and stores a session that survives a restart', async () => {
    // Blanks around the name are dropped, but those around the password belong to it and must
    // arrive.
    const result = firstValueFrom(authApi.loginWithPassword(' sara ', ' p 1 '));
    const { body } = answer('/cursor/login', {
      success: true,
      loginToken: 't1',
      supportJwt: 'jwt',
      user: { id: 7, phone: '0912', token: 'old', supportJwt: 'no', firstName: 'سارا', lastName: 'ر', expertiseId: 3 },
    });
    expect(Object.keys(body)).toEqual(['username', 'password', 'version', 'sessionId', 'deviceInfo']);
    expect(body).toMatchObject({ username: 'sara', password: ' p 1 ', version: 7.1, sessionId: null });
    expect(body['deviceInfo']).toMatchObject({ type: 'web', appVersion: '7.1.238' });

    // The reply holds rival values: `loginToken` wins over the user's own "old" token, and the
    // outer `supportJwt` over "no". Numbers become text, 7 to "7", and the phone serves as the
    // missing user name. `isCompleteInfo` is worked out here, as the reply does not have it.
    const user = { id: '7', username: '0912', token: 't1', supportJwt: 'jwt', expertiseId: '3', isCompleteInfo: true };
    expect(await result).toMatchObject({ type: 'session', session: { user } });
    expect(JSON.parse(localStorage.getItem(sessionKey) ?? '')).toMatchObject({ user, deviceId: expect.stringMatching(/^web-/) });
  });

  // A session needs `success` to be exactly true, a token that is not blank, and a user name. An
  // `error` refuses even a reply that is otherwise complete, and `persionError` goes before
  // `error`, with its blanks trimmed. A reply without a body is refused like one without a user.
  const refused: [reply: SignInReply | null, reason: RegExp][] = [
    [{ success: true, user: { username: 'a', token: ' ' } }, /توکن ورود دریافت نشد/],
    [{ success: true, loginToken: 't', user: {} }, /نام کاربری دریافت نشد/],
    [{ success: true, message: 'Login successful' }, /اطلاعات کاربر دریافت نشد/],
    [{ success: 'true' as never, loginToken: 't', user: { username: 'a' } }, /ورود تکمیل نشد/],
    [{ success: true, error: 'Invalid password', loginToken: 't', user: { username: 'a' } }, /^Invalid password$/],
    [{ success: false, persionError: ' رمز اشتباه است ', error: 'x' }, /^رمز اشتباه است$/],
    [{ success: false, message: 'User is blocked' }, /^User is blocked$/],
    [null, /اطلاعات کاربر دریافت نشد/],
  ];
  it.each(refused)('says why %o brought no session', async (reply, reason) => {
    const result = firstValueFrom(authApi.loginWithPassword('a', 'b'));
    answer('/cursor/login', reply);
    await expect(result).rejects.toThrow(reason);
    expect(auth.session).toBeNull();
  });

  it('offers the accounts that share a number, and names the chosen one', async () => {
    const accounts = [{ userId: 'u1' }, { userId: 'u2' }];
    const first = firstValueFrom(authApi.confirmPin(' 0912 ', ' 12345 '));
    const { body } = answer('/cursor/confirmPin', { success: true, status: 'multiple', accounts });
    // No `userId` is sent until an account has been chosen.
    expect(Object.keys(body)).toEqual(['phone', 'pin', 'version', 'sessionId', 'deviceInfo']);
    expect(await first).toEqual({ type: 'multiple', accounts });

    const chosen = firstValueFrom(authApi.confirmPin('0912', '12345', 'u2'));
    // An empty list leaves nothing to choose from, so it is an error despite `success`.
    const second = answer('/cursor/confirmPin', { success: true, status: 'multiple', accounts: [] });
    expect(second.body).toMatchObject({ phone: '0912', pin: '12345', userId: 'u2' });
    await expect(chosen).rejects.toThrow(/لیست حساب‌ها دریافت نشد/);
  });

  it('a late answer signs nobody in once somebody else has', async () => {
    const late = firstValueFrom(authApi.confirmPin('0912', '12345'));
    // The session changes while the request is still open. Taking the late answer would replace
    // "reza" with "sara".
    auth.setSession({ user: { username: 'reza', token: 't2', isCompleteInfo: true } });
    answer('/cursor/confirmPin', { success: true, loginToken: 't1', user: { username: 'sara' } });
    await expect(late).rejects.toThrow(sessionChangedMessage);
    expect(auth.username).toBe('reza');
  });

  describe('signing out', () => {
    beforeEach(() => auth.setSession({ user: { username: 'sara', token: 't1', isCompleteInfo: false } }));

    it('keeps the session when the server cannot be told', async () => {
      const result = firstValueFrom(authApi.logout());
      // The request goes out a little later than the call, so `sent` throws at first and `waitFor`
      // tries again. A network error reaches the caller as status 0.
      await vi.waitFor(() => sent('/cursor/logout').error(new ProgressEvent('error')));
      await expect(result).rejects.toMatchObject({ status: 0 });
      expect(auth.isAuthenticated).toBe(true);
    });

    it('first sends what only this user can send, but waits for it only a moment', async () => {
      vi.useFakeTimers();
      const order: string[] = [];
      const last = TestBed.inject(BeforeSignOutService);
      // Three kinds of work: one that ends, one that throws at once and one that never settles.
      // Neither of the last two may stop the sign-out, and the first must still see the user's
      // name.
      last.register(async () => order.push(`work of ${auth.username}`));
      last.register(() => {
        throw new Error('broken');
      });
      last.register(() => new Promise(() => undefined));
      authApi.logout().subscribe(() => order.push('signed out'));
      // After 2.9 s no request at all has gone out, and after 3.1 s it has, so the wait ends
      // between the two.
      await vi.advanceTimersByTimeAsync(2900);
      server.expectNone(() => true);
      await vi.advanceTimersByTimeAsync(200);
      expect(answer('/cursor/logout', { message: 'logout successful' }).body).toEqual({ token: 't1' });
      expect(order).toEqual(['work of sara', 'signed out']);
      expect(auth.session).toBeNull();
    });

    it('a late answer leaves the same person alone who has signed in again', async () => {
      authApi.logout().subscribe();
      const call = await vi.waitFor(() => sent('/cursor/logout'));
      // The user name is the same and just the token differs, so comparing names would wrongly end
      // the new session.
      auth.setSession({ user: { username: 'sara', token: 't2', isCompleteInfo: false } });
      call.flush({ message: 'logout successful' });
      expect(auth.session?.user.token).toBe('t2');
    });

    it.each(['refuses', 'does not answer'])(
      'ends it here within 3 s when the server %s, and does not cut off the call',
      async (how) => {
        vi.useFakeTimers();
        const signedOut = authApi.signOut();
        // Unlike `logout`, `signOut` clears the stored session at once, before the server has
        // answered.
        expect(localStorage.getItem(sessionKey)).toBeNull();
        // Moves no time, but lets waiting promises run, so that the request goes out.
        await vi.advanceTimersByTimeAsync(0);
        const call = sent('/cursor/logout');
        if (how === 'refuses') call.flush(null, { status: 500, statusText: 'x' });
        await vi.advanceTimersByTimeAsync(3000);
        await signedOut;
        expect(auth.session).toBeNull();
        // Ending the wait by unsubscribing would abort the request, and the server might never
        // learn of the sign-out.
        if (how === 'does not answer') expect(call.cancelled).toBe(false);
      },
    );

    it('does not start that work offline', async () => {
      connectivity.isOnline = false;
      const work = vi.fn(async () => undefined);
      TestBed.inject(BeforeSignOutService).register(work);
      authApi.logout().subscribe();
      // The sign-out request itself is still sent, and an empty reply is enough to end the
      // session.
      await vi.waitFor(() => answer('/cursor/logout', {}));
      expect(work).not.toHaveBeenCalled();
      expect(auth.session).toBeNull();
    });
  });

  // A line break tag counts as a blank, so the first row finds its translation, while the second
  // differs in case and stays as it came. "Login successful" becomes a failure text. An inherited
  // name such as "constructor" is not taken for an entry, and a message with nothing left but
  // markup gives the general text.
  it.each([
    ['Invalid<br/>password', 'رمز عبور اشتباه است.'],
    ['invalid password', 'invalid password'],
    [' Login successful ', 'ورود تکمیل نشد. لطفاً دوباره کد تأیید بگیرید و تلاش کنید.'],
    ['constructor', 'constructor'],
    ['<BR>', 'خطایی رخ داد. دوباره تلاش کنید.'],
  ])('translates %s', (said, shown) => expect(translateLoginMessage(said)).toBe(shown));
});
