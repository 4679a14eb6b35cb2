import { Injectable, type OnDestroy } from '@angular/core';
import { combineLatest, filter, skip } from 'rxjs';
import { Watched } from '../state/watched';
import { ApiProbe } from './api-probe';
import { browserIsOnline, readLinkState, watchLink } from './link-state';

export type SyncStatus = 'online' | 'offline' | 'syncing' | 'error';

const offlineDebounceMs = 2500;
const probeDelayMs = 150;
/** While the server is silent and the link is up, it is asked again this often. */
const probeAgainMs = 5000;
const apiFailureThreshold = 3;
const probeFailureThreshold = 2;

type Timer = ReturnType<typeof setTimeout>;

/**
 * Keeps two things apart: whether the device has a network link, and whether the API server can be used. A
 * link that drops for a moment, or one lost call, does not put the app offline; a server that stays silent
 * does, although the link is up.
 */
@Injectable({ providedIn: 'root' })
export class ConnectivityService implements OnDestroy {
  private readonly onlineSubject = new Watched(browserIsOnline());
  private readonly linkUpSubject = new Watched(this.isOnline);
  private readonly syncStatusSubject = new Watched<SyncStatus>(this.isOnline ? 'online' : 'offline');
  private readonly lastSyncedSubject = new Watched<Date | null>(null);

  private readonly probe = new ApiProbe();
  private readonly stopWatching = watchLink({
    changed: (connected) => this.applyLink(connected),
    returned: () => void this.refresh(),
  });
  private offlineConfirmTimer?: Timer;
  private probeTimer?: Timer;
  /** How often the link was reported: a reading that began before the newest report is old. */
  private linkReports = 0;
  private consecutiveApiFailures = 0;
  private consecutiveProbeFailures = 0;
  private destroyed = false;

  readonly isOnline$ = this.onlineSubject.stream;
  readonly isLinkUp$ = this.linkUpSubject.stream;
  /** Each time that what failed may be tried again. A link that is gone for a moment never puts the app offline. */
  readonly returns$ = combineLatest([this.isLinkUp$, this.isOnline$]).pipe(
    skip(1),
    filter(([isLinkUp, isOnline]) => isLinkUp && isOnline),
  );
  readonly syncStatus$ = this.syncStatusSubject.stream;
  readonly lastSyncedAt$ = this.lastSyncedSubject.stream;
  /** The same as `isOnline$`, for templates and computed values. */
  readonly onlineSignal = this.onlineSubject.signal;

  constructor() {
    void this.refresh();
  }

  /** Whether the API server is believed usable. */
  get isOnline(): boolean {
    return this.onlineSubject.value;
  }

  get isApiAvailable(): boolean {
    return this.isOnline;
  }

  /** Whether the device has a network link, whatever the API server does. */
  get isLinkUp(): boolean {
    return this.linkUpSubject.value;
  }

  /** The device is connected but the server is not there: pages fall back to what is on the device. */
  get isOnlineCatalogUnavailable(): boolean {
    return this.isLinkUp && !this.isApiAvailable;
  }

  get syncStatus(): SyncStatus {
    return this.syncStatusSubject.value;
  }

  /** Reads the link now and believes it at once. */
  async refresh(): Promise<void> {
    const reports = this.linkReports;
    const connected = await readLinkState();
    if (reports === this.linkReports) this.applyLink(connected, { atOnce: true });
  }

  markSyncing(): void {
    this.syncStatusSubject.set('syncing');
  }

  markSynced(): void {
    this.lastSyncedSubject.set(new Date());
    this.syncStatusSubject.set(this.isOnline ? 'online' : 'offline');
  }

  markSyncError(): void {
    this.syncStatusSubject.set(this.isOnline ? 'error' : 'offline');
  }

  /** An API call failed for lack of a connection. */
  markApiUnreachable(): void {
    if (this.destroyed || ++this.consecutiveApiFailures < apiFailureThreshold) return;
    this.probe.allowNext();
    this.setOffline();
    if (this.isLinkUp) this.scheduleProbe();
  }

  /** An API call got a response. */
  async noteApiReachable(): Promise<void> {
    if (this.destroyed) return;
    this.forgetFailures();
    if ((await readLinkState()) && !this.destroyed) this.setOnline(true);
  }

  ngOnDestroy(): void {
    this.destroyed = true;
    clearTimeout(this.offlineConfirmTimer);
    clearTimeout(this.probeTimer);
    this.stopWatching();
  }

  private applyLink(connected: boolean, { atOnce = false } = {}): void {
    if (this.destroyed) return;
    this.linkReports++;
    this.setLinkUp(connected);
    if (connected) {
      clearTimeout(this.offlineConfirmTimer);
      this.scheduleProbe();
    } else if (atOnce) {
      this.setOffline();
    } else {
      clearTimeout(this.offlineConfirmTimer);
      this.offlineConfirmTimer = setTimeout(() => void this.refresh(), offlineDebounceMs);
    }
  }

  private scheduleProbe(delayMs = probeDelayMs): void {
    clearTimeout(this.probeTimer);
    this.probeTimer = setTimeout(() => {
      this.probeTimer = undefined;
      void this.runProbe().then(() => this.probeAgainWhileSilent());
    }, delayMs);
  }

  /** The link's return is told once: without further probes, one that failed would leave the app offline. */
  private probeAgainWhileSilent(): void {
    if (!this.destroyed && !this.isOnline && this.isLinkUp && !this.probeTimer) this.scheduleProbe(probeAgainMs);
  }

  private async runProbe(): Promise<void> {
    if (!(await readLinkState()) || this.destroyed) return;
    const wasOnline = this.isOnline;
    const answered = await this.probe.ask({ forced: !wasOnline });
    if (this.destroyed || answered === null) return;
    if (answered) {
      this.forgetFailures();
      this.setOnline(true);
    } else if (wasOnline && ++this.consecutiveProbeFailures >= probeFailureThreshold) {
      this.setOffline();
    }
  }

  private forgetFailures(): void {
    this.consecutiveApiFailures = 0;
    this.consecutiveProbeFailures = 0;
  }

  private setOffline(): void {
    this.forgetFailures();
    this.setOnline(false);
  }

  private setLinkUp(up: boolean): void {
    if (up !== this.isLinkUp) this.linkUpSubject.set(up);
  }

  /** A running or failed sync keeps its status unless the connection itself changes. */
  private setOnline(online: boolean): void {
    const changed = online !== this.isOnline;
    if (changed) this.onlineSubject.set(online);
    const status = this.syncStatus;
    if (!online) {
      if (changed || status !== 'offline') this.syncStatusSubject.set('offline');
    } else if (status === 'offline' || (changed && status === 'error')) {
      this.syncStatusSubject.set('online');
    }
  }
}
