/*
 * Hands one wallet, received from the parent, to a template together with the texts and formatters
 * it needs; it loads and changes nothing itself.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { formatDate, formatToman } from '../../core/text/persian-format';
import type { ReferralWallet } from './referral-wallet.service';
import { referralTexts } from './texts';

/** The balance with everything that changed it. */
@Component({
  selector: 'app-wallet-panel',
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './wallet-panel.component.html',
  styleUrl: './panels.css',
})
export class WalletPanelComponent {
  /**
   * Required, so the parent can create the panel only once it has a wallet to give.
   */
  readonly wallet = input.required<ReferralWallet>();

  protected readonly texts = referralTexts;
  /**
   * A template reaches only members of its class, so the imported function is held as a field.
   */
  protected readonly formatDate = formatDate;
  protected readonly formatToman = formatToman;
}
