/*
 * Sends calls through both interceptors to Angular's fake backend and checks how long a silent
 * call may live, what the connectivity service is told, and which calls bear a token or cookies.
 * Time is faked, so `patience` walks through minutes of silence at once. The stubbed connectivity
 * object is shared by the cases, and its counts are cleared before each one. Cases under "on a
 * phone" see Android as the platform, the others the real one.
 */
import { HttpClient, HttpEventType, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { buildApiUrl } from '../platform/api-address';
import { getDownloadServer } from '../platform/download-server';
import { AuthService } from '../session/auth.service';
import { bearerInterceptor } from './bearer.interceptor';
import { connectivityInterceptor } from './connectivity.interceptor';
import { ConnectivityService } from './connectivity.service';
import { withTimeLimit, withTimeLimitEverywhere } from './time-limit';

describe('interceptors', () => {
  const connectivity = { noteApiReachable: vi.fn(), markApiUnreachable: vi.fn() };
  let http: HttpClient;
  let server: HttpTestingController;

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    localStorage.clear();
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(withInterceptors([connectivityInterceptor, bearerInterceptor])),
        provideHttpClientTesting(),
        { provide: ConnectivityService, useValue: connectivity },
      ],
    });
    http = TestBed.inject(HttpClient);
    server = TestBed.inject(HttpTestingController);
  });

  afterEach(() => {
    vi.useRealTimers();
    // Takes back the mocked platform; without this the browser case below would run as a phone.
    vi.restoreAllMocks();
  });

  /** How long the app waits for a call that stays silent. */
  function patience(url: string, options = {}): number | null {
    let failed = false;
    const call = http.post(url, {}, options).subscribe({ error: () => (failed = true) });
    // Steps of one second make the result the second in which the call failed: a limit of 6000 ms
    // gives 6, one of 6001 ms would give 7. The 1000 steps reach past the longest wait expected
    // here, 900, so null means that nothing ended the call.
    for (let seconds = 1; seconds <= 1000; seconds++) {
      vi.advanceTimersByTime(1000);
      if (failed) return seconds;
    }
    call.unsubscribe();
    return null;
  }

  it('does not count the time that a slow line takes to send a long text', () => {
    let outcome = '';
    const watch = { next: () => (outcome = 'answered'), error: () => (outcome = 'failed') };
    http.post('/pwa/book/getCachedContentTranslation', { sourceHtml: 'x' }, withTimeLimitEverywhere(12_000)).subscribe(watch);
    const call = server.expectOne(() => true);
    // Four pauses of 11 seconds make 44 in all, far beyond the limit of 12, yet no single pause
    // reaches it.
    for (let part = 1; part < 5; part++) {
      vi.advanceTimersByTime(11_000);
      call.event({ type: HttpEventType.UploadProgress, loaded: part, total: 5 });
    }
    // HttpClient reports upload progress only for requests that ask for it. The events here are
    // made by hand, so the flag needs a check of its own.
    expect([call.request.reportProgress, outcome]).toEqual([true, '']);
    vi.advanceTimersByTime(12_001);
    expect(outcome).toBe('failed');
  });

  describe('on a phone', () => {
    beforeEach(() => vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android'));

    // The columns are address, options, seconds until failure (null for none) and how often the
    // API was marked unreachable. The wait of 900 seconds ends without such a mark.
    it.each([
      ['/pwa/book/list', {}, 6, 1],
      ['https://api.talvora.example/cursor/login', {}, 6, 1],
      ['/pwa/book/medicalAiChat', {}, 900, 0],
      ['/pwa/book/studyPack', withTimeLimit(60_000), 60, 1],
      ['/pwa/book/list', withTimeLimit(2000), 6, 1],
      ['https://elsewhere.example/api/x', {}, null, 0],
      [`${getDownloadServer()}/packages/b1.zip`, {}, null, 0],
    ])('waits for %s as long as it may take', (url, options, seconds, counted) => {
      expect(patience(url, options)).toBe(seconds);
      expect(connectivity.markApiUnreachable).toHaveBeenCalledTimes(counted);
    });

    it('tells a server that refuses from one that is not there', () => {
      const statuses = [200, 500, 0];
      for (const status of statuses) {
        http.get('/pwa/app/config').subscribe({ error: () => undefined });
        const call = server.expectOne('/pwa/app/config');
        // HttpClient gives status 0 to a request that got no response, so that one is raised as an
        // error event; 200 and 500 are real responses.
        if (status) call.flush({}, { status, statusText: '-' });
        else call.error(new ProgressEvent('error'));
      }
      expect(connectivity.noteApiReachable).toHaveBeenCalledTimes(1);
      expect(connectivity.markApiUnreachable).toHaveBeenCalledTimes(1);
    });

    it('lets an upload go on as long as it moves', () => {
      let answer: unknown;
      http.post('/api/support/messages', new FormData()).subscribe((reply) => (answer = reply));
      const upload = server.expectOne('/api/support/messages');
      // Twenty seconds pass in all, but only five at a time without progress, fewer than the six
      // that end an ordinary call in the table above.
      for (let part = 1; part < 5; part++) {
        vi.advanceTimersByTime(5000);
        upload.event({ type: 1, loaded: part, total: 5 });
      }
      upload.flush({ ok: true });
      expect(upload.request.reportProgress).toBe(true);
      expect(answer).toEqual({ ok: true });
    });
  });

  it('waits in a browser as long as the call takes', () => {
    expect(patience('/pwa/book/list')).toBeNull();
    expect(connectivity.markApiUnreachable).not.toHaveBeenCalled();
  });

  // With a session set, none of the rows sends cookies; the guest below has no token and sends
  // them.
  it.each([
    [buildApiUrl('/api/auth/me'), 'Bearer t1', false],
    ['https://elsewhere.example/api/auth/me', null, false],
    ['/pwa/book/list', null, false],
  ])('shows the token to our own server only: %s', (url, header, cookies) => {
    TestBed.inject(AuthService).setSession({ user: { username: 'sara', token: 't1', supportJwt: ' ', isCompleteInfo: false } });
    http.get(url).subscribe();
    const { request } = server.expectOne(url);
    expect(request.headers.get('Authorization')).toBe(header);
    expect(request.withCredentials).toBe(cookies);
  });

  it("sends a guest's cookies to this origin only", () => {
    http.get('/api/auth/me').subscribe();
    expect(server.expectOne('/api/auth/me').request.withCredentials).toBe(true);
    http.get('https://elsewhere.example/api/x').subscribe();
    expect(server.expectOne('https://elsewhere.example/api/x').request.withCredentials).toBe(false);
  });
});
