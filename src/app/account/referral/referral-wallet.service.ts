import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { walletFailureTexts } from '../texts';
import { ApiClient } from '../../core/transport/api-client';

export interface InvitedPerson {
  name: string;
  joinedAt: string;
  /** Made the first purchase, so that the reward is in the wallet. */
  rewarded: boolean;
  rewardAmount: number;
}

/** All amounts are toman. */
export interface ReferralInfo {
  /** The reward is offered at present. */
  enabled: boolean;
  code: string;
  link: string;
  /** "percent": the value is a share of the invited person's purchase; anything else: an amount. */
  rewardType: string;
  rewardValue: number;
  totalInvited: number;
  totalRewarded: number;
  totalEarned: number;
  invited: InvitedPerson[];
}

export interface WalletTransaction {
  typeLabel: string;
  createdAt: string;
  /** Negative for what was spent. */
  amount: number;
}

export interface WalletWithdrawal {
  amount: number;
  createdAt: string;
  statusLabel: string;
}

export interface ReferralWallet {
  balance: number;
  minWithdraw: number;
  transactions: WalletTransaction[];
  withdrawals: WalletWithdrawal[];
}

export interface ReferralWalletReply {
  ok: boolean;
  referral: ReferralInfo;
  wallet: ReferralWallet;
  persionError?: string;
  error?: string;
}

@Injectable({ providedIn: 'root' })
export class ReferralWalletService {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);

  /** Asks anew each time. Throws at once when the session has no token. */
  load(): Observable<ReferralWalletReply> {
    const token = this.auth.session?.user.token?.trim();
    if (!token) throw new Error(walletFailureTexts.noSession);
    return this.api.postPlain<Partial<ReferralWalletReply> | null>('/cursor/referralWallet', { token }).pipe(
      map((reply) => {
        if (reply?.ok !== false && reply?.referral && reply.wallet) return reply as ReferralWalletReply;
        throw new Error(reply?.persionError || reply?.error || walletFailureTexts.loadFailed);
      }),
    );
  }
}
