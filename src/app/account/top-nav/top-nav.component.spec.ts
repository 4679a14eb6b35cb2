/*
 * Tests the bar together with the real session and balance services; only the wallet requests and
 * the storage paths are replaced. Each wallet request is a Subject kept in a list, so a test
 * decides when and in which order the answers arrive. That is how late answers, failures and
 * changes of user are played through.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Subject } from 'rxjs';
import { BookStoragePathService } from '../../library/storage/book-storage-path.service';
import { ReferralWalletService } from '../referral/referral-wallet.service';
import { AuthService, type AuthSession } from '../../core/session/auth.service';
import { TopNavComponent } from './top-nav.component';

const session = (username: string, token: string) => ({ user: { username, token, isCompleteInfo: true } }) as AuthSession;

describe('TopNavComponent', () => {
  let requests: Subject<{ wallet: { balance: unknown } }>[];
  let auth: AuthService;

  beforeEach(() => {
    localStorage.clear();
    requests = [];
    // push returns the new length, so one less is the place of the Subject just added: the first
    // call returns requests[0], the second requests[1].
    const load = () => requests[requests.push(new Subject()) - 1];
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        provideIonicAngular({ mode: 'ios', animated: false, useSetInputAPI: true }),
        { provide: BookStoragePathService, useValue: { isSupported: () => false, refresh: async () => {} } },
        { provide: ReferralWalletService, useValue: { load } },
      ],
    });
    auth = TestBed.inject(AuthService);
    // The session stands before a bar is made, because the bar asks for the balance from its
    // constructor.
    auth.setSession(session('sara', 't1'));
  });

  const createBar = () => TestBed.createComponent(TopNavComponent).componentInstance;
  /** The balance is asked for when the page has nothing else to do. */
  const asked = (times: number) => vi.waitFor(() => expect(requests.length).toBeGreaterThanOrEqual(times), 10_000);
  const answer = async (place: number, balance: unknown) => {
    // Requests start only after an idle wait, so the Subject at this place may not exist yet.
    await asked(place + 1);
    requests[place].next({ wallet: { balance } });
  };

  it('shows the balance, rounded down', async () => {
    const bar = createBar();
    expect(bar.walletBalanceCaption()).toBe('موجودی کیف پول: …');
    // The balance service keeps the fraction; it is dropped when the caption is formatted.
    await answer(0, 12500.9);
    expect(bar.walletBalanceCaption()).toBe('موجودی: ۱۲٬۵۰۰ تومان');
  });

  it('shows no amount when the wallet cannot be read, and asks again with the next session value', async () => {
    const bar = createBar();
    await asked(1);
    // The failure leaves the balance null and ends the asking, so the next session value gets past
    // the service's guard although the token is the same.
    requests[0].error(new Error('offline'));
    expect(bar.walletBalance()).toBeNull();
    auth.updateSessionUser({ firstName: 'Sara' });
    await answer(1, 300);
    expect(bar.walletBalance()).toBe(300);
    // Now 300 is known for this token, so another session value causes no third request.
    auth.updateSessionUser({ firstName: 'Sarah' });
    expect(requests.length).toBe(2);
  });

  it('never shows the balance of the person before', async () => {
    const bar = createBar();
    await answer(0, 300);
    // Without force the known 300 would end the call before a second request.
    bar.loadWalletBalance('t1', true);
    await asked(2);
    // Another token clears the balance at once and makes the running request outdated, so its
    // answer below is dropped.
    auth.setSession(session('reza', 't2'));
    expect(bar.walletBalance()).toBeNull();
    await answer(1, 300);
    expect(bar.walletBalance()).toBeNull();
    await asked(3);
    // Signing out passes an empty token, which starts no request but still outdates the third one.
    auth.logout();
    await answer(2, 50);
    expect(bar.walletBalance()).toBeNull();
  });

  it('opens each menu under its own button', async () => {
    const fixtures = [1, 2].map(() => TestBed.createComponent(TopNavComponent));
    // The ids can be read from the page only after the templates are rendered.
    fixtures.forEach((fixture) => fixture.detectChanges());
    const ids = fixtures.map(({ nativeElement }) => nativeElement.querySelector('[aria-haspopup]').id);
    expect(new Set(ids).size).toBe(2);
  });
});
