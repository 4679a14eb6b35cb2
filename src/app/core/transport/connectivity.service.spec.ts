/*
 * Drives the real service with fake timers, a switchable link and a mocked `fetch`, so that
 * debounce, throttle and retry times can be checked to the millisecond. Link changes arrive as
 * window events or are found by `refresh`, while server trouble comes from lost calls or silent
 * probes. The waits are chosen around the service's own limits, so changing a limit there means
 * recalculating them here.
 */
import { TestBed } from '@angular/core/testing';
import { ConnectivityService } from './connectivity.service';

describe('ConnectivityService', () => {
  let linkUp: boolean;
  let serverAnswers: boolean;
  let probes: ReturnType<typeof vi.spyOn>;

  // The async form also lets promises settle between timers, which the service needs because it
  // awaits the link state and the probe.
  const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);

  function setLink(up: boolean): void {
    linkUp = up;
    window.dispatchEvent(new Event(up ? 'online' : 'offline'));
  }

  /** A started service whose first probe is over and no longer throttles the next. */
  async function settled(): Promise<ConnectivityService> {
    // Creating the service schedules a probe after 150 ms; 10 s later its 8 s throttle is over,
    // and clearing the mock leaves only the calls of the test itself to count.
    const service = TestBed.inject(ConnectivityService);
    await wait(10_000);
    probes.mockClear();
    return service;
  }

  beforeEach(() => {
    vi.useFakeTimers();
    linkUp = true;
    serverAnswers = true;
    vi.spyOn(navigator, 'onLine', 'get').mockImplementation(() => linkUp);
    probes = vi.spyOn(window, 'fetch').mockImplementation(async () => {
      if (!serverAnswers) throw new TypeError('Failed to fetch');
      // A 500 still counts as an answer: the probe only looks at whether `fetch` resolves.
      return new Response('', { status: 500 });
    });
  });

  afterEach(() => {
    TestBed.resetTestingModule();
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it('stays online through a short drop of the link, and asks the server afterwards', async () => {
    const service = await settled();
    const returned = vi.fn();
    service.returns$.subscribe(returned);
    setLink(false);
    // Shorter than the 2.5 s that a lost link gets before it is believed.
    await wait(2000);
    expect([service.isLinkUp, service.isOnline]).toEqual([false, true]);
    setLink(true);
    await wait(5000);
    expect([service.isLinkUp, service.isOnline]).toEqual([true, true]);
    expect(probes).toHaveBeenCalledTimes(1);
    expect(returned).toHaveBeenCalledTimes(1);
  });

  it('asks the server although the clock was set back', async () => {
    const service = await settled();
    // The last probe now lies almost an hour in the future. Without the absolute difference it
    // would count as recent, and no probe would leave until the clock caught up.
    vi.setSystemTime(Date.now() - 3_600_000);
    await service.refresh();
    await wait(1000);
    expect(probes).toHaveBeenCalledTimes(1);
  });

  it('is offline after 2.5 s without a link, or at once when asked', async () => {
    const service = await settled();
    const seen: boolean[] = [];
    service.isOnline$.subscribe((online) => seen.push(online));
    setLink(false);
    await wait(2400);
    expect(service.isOnline).toBe(true);
    await wait(200);
    expect([service.isOnline, service.syncStatus]).toEqual([false, 'offline']);

    setLink(true);
    await wait(200);
    expect([service.isOnline, service.syncStatus]).toEqual([true, 'online']);
    // No event is sent, so only `refresh` can notice, and it skips the 2.5 s delay.
    linkUp = false;
    await service.refresh();
    expect(service.isOnline).toBe(false);
    expect(seen).toEqual([true, false, true, false]);
  });

  it('gives the server up after two silent probes in a row, not counting those it did not send', async () => {
    const service = await settled();
    serverAnswers = false;
    await service.refresh();
    await wait(200);
    // This one falls within the 8 s throttle, so `ask` gives null and the count of silent probes
    // stays at one.
    await service.refresh();
    await wait(200);
    expect(probes).toHaveBeenCalledTimes(1);
    expect(service.isOnline).toBe(true);

    await wait(8000);
    await service.refresh();
    await wait(200);
    expect([service.isOnline, service.isLinkUp, service.isOnlineCatalogUnavailable]).toEqual([false, true, true]);

    serverAnswers = true;
    await service.refresh();
    await wait(200);
    expect(service.isOnline).toBe(true);
  });

  it('gives the server up after three lost calls in a row and then asks it at once', async () => {
    const service = await settled();
    service.markApiUnreachable();
    service.markApiUnreachable();
    // An answered call resets the count, so the two failures before it and the two after it do not
    // add up to three.
    await service.noteApiReachable();
    service.markApiUnreachable();
    service.markApiUnreachable();
    expect(service.isOnline).toBe(true);
    service.markApiUnreachable();
    expect(service.isOnline).toBe(false);
    await wait(200);
    expect(probes).toHaveBeenCalledTimes(1);
    expect(service.isOnline).toBe(true);
  });

  it('asks again until the server answers when the first question after the link came back is lost', async () => {
    const service = await settled();
    setLink(false);
    await wait(3000);
    serverAnswers = false;
    setLink(true);
    await wait(12_000);
    // Probes leave about 150, 5150 and 10,150 ms after the link's return; the fourth, at 15,150
    // ms, gets the answer and ends the series.
    expect([service.isOnline, probes.mock.calls.length]).toEqual([false, 3]);
    serverAnswers = true;
    await wait(5000);
    expect(service.isOnline).toBe(true);
    await wait(60_000);
    expect(probes).toHaveBeenCalledTimes(4);

    setLink(false);
    await wait(60_000);
    // Without a link the service goes offline but does not keep asking.
    expect(probes).toHaveBeenCalledTimes(4);
  });

  it('ends a probe that hangs', async () => {
    const service = await settled();
    probes.mockImplementation(
      (_url: unknown, { signal }: RequestInit) =>
        new Promise((_, reject) => signal?.addEventListener('abort', () => reject(new DOMException('', 'AbortError')))),
    );
    // Three lost calls put the app offline and start the probe that hangs, at 150 ms; its limit of
    // 4.5 s ends it at 4650 ms.
    for (let call = 0; call < 3; call++) service.markApiUnreachable();
    await wait(4000);
    probes.mockImplementation(async () => new Response());
    await service.refresh();
    await wait(200);
    // At 4200 ms the first probe is still running, and even a forced one is not sent beside it.
    expect(probes).toHaveBeenCalledTimes(1);
    await wait(500);
    await service.refresh();
    await wait(200);
    expect(probes).toHaveBeenCalledTimes(2);
    expect(service.isOnline).toBe(true);
  });

  it('keeps the status of a sync apart from the connection', async () => {
    const service = await settled();
    service.markSyncing();
    await service.noteApiReachable();
    expect(service.syncStatus).toBe('syncing');
    service.markSyncError();
    expect(service.syncStatus).toBe('error');
    linkUp = false;
    await service.refresh();
    // While offline, a failed sync is reported as `offline`, so the connection's return can clear
    // it.
    service.markSyncError();
    expect(service.syncStatus).toBe('offline');
    linkUp = true;
    await service.noteApiReachable();
    expect(service.syncStatus).toBe('online');
  });

  it('does nothing once it is torn down', async () => {
    const service = await settled();
    TestBed.resetTestingModule();
    setLink(false);
    await wait(10_000);
    expect([service.isOnline, service.isLinkUp]).toEqual([true, true]);
    expect(probes).not.toHaveBeenCalled();
  });
});
