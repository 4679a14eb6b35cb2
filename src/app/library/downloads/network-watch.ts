import { isNativeMobile } from '../../core/platform/runtime';
import { browserIsOnline, watchLink } from '../../core/transport/link-state';
import type { DownloadQueueItem } from '../records/package-records';
import type { DownloadContext } from './download-context';
import { isWaitingForNetwork } from './queue-items';
import type { Reconcile } from './reconcile';
import type { Transfers } from './transfers';

/** Short gaps, as when a phone changes its network, interrupt nothing. */
const pauseAfterMs = 2500;
const tryAgainAfterMs = 10_000;

/** Pauses the downloads when the network goes and resumes them when it is back. */
export class NetworkWatch {
  private pauseTimer?: ReturnType<typeof setTimeout>;
  private retryTimer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly context: DownloadContext,
    private readonly transfers: Transfers,
    private readonly reconcile: Reconcile,
  ) {}

  bind(): void {
    watchLink({
      changed: (online) => this.changed(online),
      returned: () => isNativeMobile() && void this.returned(),
    });
    this.context.queue.stream.subscribe(() => this.tryAgainLater());
  }

  changed(online: boolean): void {
    const { network } = this.context;
    network.isOnline = online;
    clearTimeout(this.pauseTimer);
    if (!online) {
      this.pauseTimer = setTimeout(() => this.pauseAll(), pauseAfterMs);
      return;
    }
    for (const { bookId } of this.waiting()) this.transfers.resume(bookId).catch(() => undefined);
  }

  /** The phone shows the app again, after which nothing that the queue says is certain. */
  private async returned(): Promise<void> {
    const { network, queue } = this.context;
    network.isOnline = browserIsOnline();
    clearTimeout(this.pauseTimer);
    for (const item of queue.all()) {
      if (item.status !== 'paused' || !this.transfers.mayRun(item)) continue;
      await this.transfers.resume(item.bookId).catch(() => undefined);
    }
    await this.reconcile.all();
  }

  private waiting(): DownloadQueueItem[] {
    return this.context.queue.all().filter(isWaitingForNetwork);
  }

  /**
   * The device may be connected while the server is out of reach, and nothing tells when it is back but trying.
   * The download shows as paused until bytes arrive.
   */
  private tryAgainLater(): void {
    if (this.retryTimer || !this.waiting().length) return;
    this.retryTimer = setTimeout(async () => {
      if (this.context.network.isOnline) {
        await Promise.allSettled(this.waiting().map((item) => this.context.backend.resumeDownload(item)));
      }
      this.retryTimer = undefined;
      this.tryAgainLater();
    }, tryAgainAfterMs);
  }

  private pauseAll(): void {
    // In the background a phone goes on by itself.
    if (isNativeMobile() && document.hidden) return;
    const running = this.context.queue.all().filter((item) => item.status === 'downloading');
    for (const { bookId } of running) void this.transfers.pause(bookId, true);
    if (running.length) this.context.network.alert('disconnect');
  }
}
