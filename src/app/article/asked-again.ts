import { inject, type Signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { noInternetMessage } from '../core/texts';
import { ConnectivityService } from '../core/transport/connectivity.service';

/** What a reading page waits for. */
interface Awaited {
  readonly loading: Signal<boolean>;
  readonly error: Signal<string>;
  /** An answer that still comes changes nothing. */
  cancel(): void;
}

/**
 * Asks once more for what the page was left too early for, and for what only lacked the connection as soon as that is back.
 * Not behind another page: the answer may lead to the sign-in. Make it where injection works.
 */
export class AskedAgain {
  private readonly connectivity = inject(ConnectivityService);
  private isInSight = false;
  private wasLeftWaiting = false;

  constructor(
    private readonly awaited: Awaited,
    private readonly ask: () => void,
  ) {
    this.connectivity.returns$.pipe(takeUntilDestroyed()).subscribe(() => this.isInSight && this.askIfMissing());
  }

  enter(): void {
    this.isInSight = true;
    this.askIfMissing();
  }

  leave(): void {
    this.isInSight = false;
    this.wasLeftWaiting = this.awaited.loading();
    if (this.wasLeftWaiting) this.awaited.cancel();
  }

  /** The page asks by itself. */
  forget(): void {
    this.wasLeftWaiting = false;
  }

  private askIfMissing(): void {
    const { isLinkUp, isOnline } = this.connectivity;
    const lackedConnection = isLinkUp && isOnline && this.awaited.error() === noInternetMessage;
    if (this.wasLeftWaiting || lackedConnection) this.ask();
  }
}
