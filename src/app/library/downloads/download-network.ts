import { Subject } from 'rxjs';
import { browserIsOnline } from '../../core/transport/link-state';

/** "disconnect": a running download lost the network. "resume-blocked": it was to go on while offline. */
export type DownloadNetworkAlert = 'disconnect' | 'resume-blocked';

/** Several downloads lose the network at once, and one tap may resume several: each is told once. */
const quietMs: Record<DownloadNetworkAlert, number> = { disconnect: 2500, 'resume-blocked': 1500 };

/** The network as the downloads know it, and what the user hears of it. */
export class DownloadNetwork {
  private readonly alerts = new Subject<DownloadNetworkAlert>();
  private readonly lastAlertAt = new Map<DownloadNetworkAlert, number>();
  readonly alert$ = this.alerts.asObservable();
  isOnline = browserIsOnline();

  alert(kind: DownloadNetworkAlert): void {
    const now = performance.now();
    if (now - (this.lastAlertAt.get(kind) ?? -Infinity) < quietMs[kind]) return;
    this.lastAlertAt.set(kind, now);
    this.alerts.next(kind);
  }
}
