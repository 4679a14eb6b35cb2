import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { NEVER, Subject, tap, throwError } from 'rxjs';
import { BookStoragePathService } from '../../library/storage/book-storage-path.service';
import { ReferralWalletService } from '../referral/referral-wallet.service';
import { AuthApiService } from '../../core/session/auth-api.service';
import { AuthService, type AuthSession } from '../../core/session/auth.service';
import { TopNavComponent } from './top-nav.component';

const session = (username: string, token: string) => ({ user: { username, token, isCompleteInfo: true } }) as AuthSession;

describe('TopNavComponent', () => {
  let requests: Subject<{ wallet: { balance: unknown } }>[];
  const authApi = { logout: vi.fn() };
  const navigation = { navigateRoot: vi.fn(), setDirection: vi.fn() };
  let auth: AuthService;

  beforeEach(() => {
    localStorage.clear();
    requests = [];
    const load = () => requests[requests.push(new Subject()) - 1];
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        provideIonicAngular({ mode: 'ios', animated: false, useSetInputAPI: true }),
        { provide: BookStoragePathService, useValue: { isSupported: () => false, refresh: async () => {} } },
        { provide: ReferralWalletService, useValue: { load } },
        { provide: AuthApiService, useValue: authApi },
        { provide: NavController, useValue: navigation },
      ],
    });
    auth = TestBed.inject(AuthService);
    auth.setSession(session('sara', 't1'));
  });

  const createBar = () => TestBed.createComponent(TopNavComponent).componentInstance;
  /** The balance is asked for when the page has nothing else to do. */
  const asked = (times: number) => vi.waitFor(() => expect(requests.length).toBeGreaterThanOrEqual(times), 10_000);
  const answer = async (place: number, balance: unknown) => {
    await asked(place + 1);
    requests[place].next({ wallet: { balance } });
  };

  it('shows the balance, rounded down', async () => {
    const bar = createBar();
    expect(bar.walletBalanceCaption()).toBe('موجودی کیف پول: …');
    await answer(0, 12500.9);
    expect(bar.walletBalanceCaption()).toBe('موجودی: ۱۲٬۵۰۰ تومان');
  });

  it('shows no amount when the wallet cannot be read, and asks again with the next session value', async () => {
    const bar = createBar();
    await asked(1);
    requests[0].error(new Error('offline'));
    expect(bar.walletBalance()).toBeNull();
    auth.updateSessionUser({ firstName: 'Sara' });
    await answer(1, 300);
    expect(bar.walletBalance()).toBe(300);
    auth.updateSessionUser({ firstName: 'Sarah' });
    expect(requests.length).toBe(2);
  });

  it('never shows the balance of the person before', async () => {
    const bar = createBar();
    await answer(0, 300);
    bar.loadWalletBalance('t1', true);
    await asked(2);
    auth.setSession(session('reza', 't2'));
    expect(bar.walletBalance()).toBeNull();
    await answer(1, 300);
    expect(bar.walletBalance()).toBeNull();
    await asked(3);
    auth.logout();
    await answer(2, 50);
    expect(bar.walletBalance()).toBeNull();
  });

  it.each([
    ['refuses', () => throwError(() => new Error('500'))],
    ['does not answer', () => NEVER],
  ])('signs out here within 3 s when the server %s, and does not cut off the call', async (_name, reply) => {
    vi.useFakeTimers();
    const cutOff = vi.fn();
    authApi.logout.mockImplementation(() => reply().pipe(tap({ unsubscribe: cutOff })));
    const signedOut = createBar().logout();
    await vi.advanceTimersByTimeAsync(3000);
    await signedOut;
    vi.useRealTimers();
    expect(cutOff).not.toHaveBeenCalled();
    expect(auth.session).toBeNull();
    expect(navigation.navigateRoot).toHaveBeenLastCalledWith('/home');
  });

  it('opens each menu under its own button', async () => {
    const fixtures = [1, 2].map(() => TestBed.createComponent(TopNavComponent));
    fixtures.forEach((fixture) => fixture.detectChanges());
    const ids = fixtures.map(({ nativeElement }) => nativeElement.querySelector('[aria-haspopup]').id);
    expect(new Set(ids).size).toBe(2);
  });
});
