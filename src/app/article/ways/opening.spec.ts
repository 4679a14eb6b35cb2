/*
 * Checks the races in Opening: a second tap before the first answer, a second tap while a page is
 * loading, and a navigation from elsewhere. The real router runs with empty routes, so the tests
 * can read the outcome from its address and from the marked entry. Answers and the slow route are
 * promises that the tests settle by hand, which makes the order of events exact.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import type { Destination } from './open-page';
import { Opening } from './opening';

const to = (path: string): Destination => ({ path, query: {} });

describe('Opening', () => {
  let opening: Opening;
  let router: Router;
  let loadModule: () => void;

  beforeEach(() => {
    // A promise runs its executor at once, so loadModule is set before a test can call it.
    const slowModule = new Promise<[]>((resolve) => (loadModule = () => resolve([])));
    const paths = ['wrong', 'right', 'elsewhere'].map((path) => ({ path, children: [] }));
    TestBed.configureTestingModule({
      providers: [Opening, provideRouter([...paths, { path: 'slow', loadChildren: () => slowModule }])],
    });
    opening = TestBed.inject(Opening);
    router = TestBed.inject(Router);
  });

  /** An answer that comes when the test says so. */
  function held() {
    // These stand in only until the promise below is created; its executor swaps in the real
    // resolve and reject before held returns.
    let give: (way: Destination | null) => void = () => {};
    let fail: (error: unknown) => void = () => {};
    const answer = new Promise<Destination | null>((resolve, reject) => ([give, fail] = [resolve, reject]));
    return { findWay: vi.fn(() => answer), give, fail };
  }

  it('opens what was tapped last, however late the answer for the entry before', async () => {
    const [wrong, right] = [held(), held()];
    const first = opening.open('Hyperkalaemia', wrong.findWay);
    const second = opening.open('Hypokalaemia', right.findWay);
    expect(opening.entry()).toBe('Hypokalaemia');
    // The same entry again, while it is still marked, returns early; the count below would be 2 if
    // it asked anew.
    void opening.open('Hypokalaemia', right.findWay);
    expect(right.findWay).toHaveBeenCalledTimes(1);
    // The answer for the abandoned entry arrives first and must neither navigate nor clear the
    // newer mark.
    wrong.give(to('/wrong'));
    await first;
    expect([router.url, opening.entry()]).toEqual(['/', 'Hypokalaemia']);
    right.give(to('/right'));
    await second;
    expect([router.url, opening.entry()]).toEqual(['/right', null]);
  });

  it('takes back a page that is on its way already', async () => {
    const first = opening.open('Hyperkalaemia', async () => to('/slow'));
    // The navigation starts some turns after open is called. Without this wait the second tap
    // would come before there was anything to abort.
    await expect.poll(() => router.currentNavigation()).toBeTruthy();
    const right = held();
    const second = opening.open('Hypokalaemia', right.findWay);
    // The route can load only after the second tap, so a navigation that had not been aborted
    // would now end at '/slow'.
    loadModule();
    await first;
    expect([router.url, opening.entry()]).toEqual(['/', 'Hypokalaemia']);
    right.give(to('/right'));
    await second;
    expect(router.url).toBe('/right');
  });

  it('leaves alone whoever has gone elsewhere, and tells of a failure only who still waits', async () => {
    const [late, lost] = [held(), held()];
    const leaving = opening.open('Hyperkalaemia', late.findWay);
    // This navigation is not Opening's own, so its start makes Opening forget the entry.
    await router.navigateByUrl('/elsewhere');
    expect(opening.entry()).toBeNull();
    // The entry is no longer wanted, so the error is swallowed and the await below ends normally.
    late.fail(new Error('cut'));
    await leaving;
    expect(router.url).toBe('/elsewhere');
    const waiting = opening.open('Hypokalaemia', lost.findWay);
    lost.fail(new Error('cut'));
    await expect(waiting).rejects.toThrow('cut');
    expect(opening.entry()).toBeNull();
  });
});
