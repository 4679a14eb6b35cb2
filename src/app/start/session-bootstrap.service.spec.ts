import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError, type Observable } from 'rxjs';
import { environment } from '../../environments/environment';
import { AuthService } from '../core/session/auth.service';
import { DeviceService } from '../core/session/device.service';
import { lastLaunchedVersionKey } from '../core/settings/storage-keys';
import { ApiClient } from '../core/transport/api-client';
import { SessionBootstrapService } from './session-bootstrap.service';

const current = environment.appVersion;
const user = { username: 'sara', token: 't1', sessionId: 's1', isCompleteInfo: false };
const resumed = { success: true, loginToken: 't2', user: { username: 'sara', sessionId: 's2' } };
const httpError = (status: number, error?: unknown) => throwError(() => new HttpErrorResponse({ status, error }));

describe('SessionBootstrapService', () => {
  const api = { postPlain: vi.fn() };
  const shell = window as { talvoraRuntime?: object; process?: object };
  let auth: AuthService;

  function start(lastLaunched: string | null, answer: Observable<unknown> = of(resumed)): Promise<void> {
    if (lastLaunched !== null) localStorage.setItem(lastLaunchedVersionKey, lastLaunched);
    api.postPlain.mockReturnValue(answer);
    return TestBed.inject(SessionBootstrapService).bootstrapOnStartup();
  }

  const token = () => auth.session?.user.token;
  const savedVersion = () => localStorage.getItem(lastLaunchedVersionKey);

  beforeEach(() => {
    localStorage.clear();
    api.postPlain.mockReset();
    vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    TestBed.configureTestingModule({ providers: [{ provide: ApiClient, useValue: api }] });
    auth = TestBed.inject(AuthService);
    auth.setSession({ user });
  });

  afterEach(() => {
    vi.restoreAllMocks();
    delete shell.talvoraRuntime;
    delete shell.process;
  });

  it('asks nothing when the same version starts again', async () => {
    await start(` ${current} `);
    expect(api.postPlain).not.toHaveBeenCalled();
    expect([token(), savedVersion()]).toEqual(['t1', current]);
  });

  it('resumes a session that the server has not numbered yet', async () => {
    auth.updateSessionUser({ sessionId: undefined });
    await start(current);
    const [path, body] = api.postPlain.mock.calls[0];
    expect([path, body.token, body.version]).toEqual(['/cursor/resumeSession', 't1', 7.1]);
    expect(JSON.parse(JSON.stringify(body.deviceInfo))).not.toHaveProperty('type');
    expect(token()).toBe('t2');
  });

  it.each([
    ['success', of(resumed), 't2', current],
    ['a refusal', of({ success: false }), undefined, current],
    ['an error beside success', of({ ...resumed, error: 'x' }), undefined, current],
    ['401', httpError(401), undefined, current],
    ['the error "login"', httpError(500, { error: 'login' }), undefined, current],
    ['a server error', httpError(500, { error: 'database' }), 't1', '7.0.1'],
    ['no connection', httpError(0), 't1', '7.0.1'],
    ['a reply without a user', of({ success: true }), 't1', '7.0.1'],
    ['an empty reply', of(null), 't1', '7.0.1'],
  ])('after an update, on %s', async (_, answer, kept, saved) => {
    await start('7.0.1', answer);
    expect([token(), savedVersion()]).toEqual([kept, saved]);
  });

  it('asks again at the next start when the device is offline', async () => {
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    await start('7.0.1');
    expect(api.postPlain).not.toHaveBeenCalled();
    expect([token(), savedVersion()]).toEqual(['t1', '7.0.1']);
  });

  it.each([
    ['a new session is taken over', resumed, 't2', current, 0],
    ['of a refusal the user is told first', { success: false }, 't1', '7.0.1', 1],
  ])('goes on with the stored session when the server is slow, and %s late', async (_, reply, kept, saved, told) => {
    vi.useFakeTimers();
    const answer = new Subject();
    const refused = vi.fn();
    auth.refused$.subscribe(refused);
    const started = start('7.0.1', answer);
    await vi.advanceTimersByTimeAsync(3000);
    await started;
    expect([token(), savedVersion()]).toEqual(['t1', '7.0.1']);
    answer.next(reply);
    await vi.advanceTimersByTimeAsync(0);
    vi.useRealTimers();
    expect([token(), savedVersion(), refused.mock.calls.length]).toEqual([kept, saved, told]);
  });

  it('does not bring back a user who signed out while the server was asked', async () => {
    const answer = new Subject();
    const started = start('7.0.1', answer);
    auth.logout();
    auth.setSession({ user: { ...user, username: 'omid', token: 't9' } });
    answer.next({ success: false });
    await started;
    expect(auth.username).toBe('omid');
  });

  it('leaves a session alone that another window resumed while the old token was asked about', async () => {
    const answer = new Subject();
    const started = start('7.0.1', answer);
    auth.setSession({ user: { ...user, token: 't2' } });
    answer.next({ success: false });
    await started;
    expect(token()).toBe('t2');
  });

  it.each([
    ['that demands it', { resetLocalAuthOnStartup: true }, current],
    ['that never completed a check', {}, null],
  ])('starts signed out and as a new device in a desktop shell %s', async (_, runtime, lastLaunched) => {
    shell.process = { type: 'renderer' };
    shell.talvoraRuntime = runtime;
    const oldId = TestBed.inject(DeviceService).getDeviceId();
    await start(lastLaunched);
    expect([auth.session, savedVersion()]).toEqual([null, current]);
    expect(TestBed.inject(DeviceService).getDeviceId()).not.toBe(oldId);
  });
});
