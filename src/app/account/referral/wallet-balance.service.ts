import { inject, Injectable, signal } from '@angular/core';
import { EMPTY, from, switchMap } from 'rxjs';
import { latestRequest } from '../../core/state/latest-request';
import { whenIdle } from '../../core/ui/when-idle';
import { ReferralWalletService } from './referral-wallet.service';

/** The balance in the user's wallet, for the top bars of all pages: asked for once in each session. */
@Injectable({ providedIn: 'root' })
export class WalletBalanceService {
  private readonly wallets = inject(ReferralWalletService);
  private readonly requests = latestRequest();
  private readonly known = signal<number | null>(null);
  private askedFor = '';
  private isAsking = false;

  /** In toman; null while it is not known. */
  readonly balance = this.known.asReadonly();

  /** Asks once for each session token; again when the last request failed, or when forced. */
  load(token: string, force = false): void {
    const wanted = token.trim();
    const isSameUser = wanted === this.askedFor;
    if (isSameUser && !force && (this.isAsking || this.known() !== null)) return;
    if (!isSameUser) this.known.set(null);
    this.askedFor = wanted;
    const isCurrent = this.requests.begin();
    this.isAsking = !!wanted;
    if (!wanted) return;
    // Only the account's menu shows it: the page comes first.
    const balance = from(whenIdle()).pipe(switchMap(() => (isCurrent() ? this.wallets.load() : EMPTY)));
    balance.subscribe({
      next: ({ wallet }) => {
        if (!isCurrent()) return;
        this.isAsking = false;
        this.known.set(Number(wallet.balance) || 0);
      },
      // What is not known is not shown as an amount: the next session value asks again.
      error: () => {
        if (isCurrent()) this.isAsking = false;
      },
    });
  }
}
