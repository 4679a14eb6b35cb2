/*
 * Prepares the referral data for display and passes the user's wishes upwards. Everything shown
 * derives from the required referral input through computed values, so a new input refreshes the
 * reward line, the fields and the figures together. Copying and sharing are not done here: the two
 * outputs leave them to the parent.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { copyOutline, shareSocialOutline } from 'ionicons/icons';
import { formatDate, formatToman } from '../../core/text/persian-format';
import type { ReferralInfo } from './referral-wallet.service';
import { rewardText } from './reward-text';
import { referralTexts } from './texts';

/** The personal code and link with what they brought so far. */
@Component({
  selector: 'app-invite-panel',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './invite-panel.component.html',
  styleUrl: './panels.css',
})
export class InvitePanelComponent {
  readonly referral = input.required<ReferralInfo>();
  readonly copyField = output<{ text: string; label: string }>();
  readonly shareInvite = output();

  protected readonly texts = referralTexts;
  /**
   * Templates reach only members of the class, so the imported formatters are exposed as fields.
   */
  protected readonly formatDate = formatDate;
  protected readonly formatToman = formatToman;
  protected readonly reward = computed(() => rewardText(this.referral()));
  /**
   * Each entry carries the text to copy and the label to go with it, the same pair that copyField
   * emits.
   */
  protected readonly fields = computed(() => [
    { title: referralTexts.codeField, text: this.referral().code, label: referralTexts.codeCopied },
    { title: referralTexts.linkField, text: this.referral().link, label: referralTexts.linkCopied },
  ]);
  protected readonly figures = computed(() => [
    { title: referralTexts.figures.invited, value: this.referral().totalInvited },
    { title: referralTexts.figures.bought, value: this.referral().totalRewarded },
    { title: referralTexts.figures.earned, value: this.referral().totalEarned },
  ]);

  constructor() {
    addIcons({ copyOutline, shareSocialOutline });
  }
}
