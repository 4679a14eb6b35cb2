/*
 * Leads one AskedAgain through the visits of a page, with plain signals for its state and a
 * connectivity object whose fields the test changes. The steps build on each other: the error set
 * first still counts when the page is entered later.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { noInternetMessage } from '../core/texts';
import { ConnectivityService } from '../core/transport/connectivity.service';
import { AskedAgain } from './asked-again';

it('what a page in sight lacks is asked for once the connection is back, or the reader', () => {
  const returns$ = new Subject<void>();
  const connectivity = { returns$, isLinkUp: true, isOnline: true };
  TestBed.configureTestingModule({ providers: [{ provide: ConnectivityService, useValue: connectivity }] });
  const [loading, error] = [signal(false), signal('')];
  const [cancel, ask] = [vi.fn(), vi.fn()];
  const again = TestBed.runInInjectionContext(() => new AskedAgain({ loading, error, cancel }, ask));
  // Empties the list of calls while counting it, so each expectation sees only what came since the
  // last one.
  const asked = () => ask.mock.calls.splice(0).length;

  again.enter();
  error.set(noInternetMessage);
  returns$.next();
  expect(asked()).toBe(1);

  again.leave();
  returns$.next();
  connectivity.isOnline = false;
  again.enter();
  expect(asked()).toBe(0);
  again.leave();
  connectivity.isOnline = true;
  again.enter();
  expect(asked()).toBe(1);

  // Another error is no lack of connection, so its return asks nothing.
  error.set('The topic is being revised');
  returns$.next();
  expect([asked(), cancel.mock.calls]).toEqual([0, []]);

  loading.set(true);
  again.leave();
  expect(cancel).toHaveBeenCalledOnce();
  again.enter();
  expect(asked()).toBe(1);
  // Leaving while loading is remembered again, until forget() drops it.
  again.leave();
  again.forget();
  again.enter();
  expect(asked()).toBe(0);
});
