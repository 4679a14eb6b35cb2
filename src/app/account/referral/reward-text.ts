/*
 * Words the reward for display: missing or disabled first, then percent, with every other type
 * read as a toman amount.
 */
import { formatToman } from '../../core/text/persian-format';
import type { ReferralInfo } from './referral-wallet.service';
import { referralTexts } from './texts';

/** What one successful invitation brings. */
export function rewardText(referral: ReferralInfo | null): string {
  if (!referral?.enabled) return referralTexts.rewardOff;
  // Percentages lose their fraction too: 7.5 becomes ۷.
  const value = formatToman(referral.rewardValue);
  return referral.rewardType === 'percent' ? `${value}٪ از مبلغ خرید` : `${value} ${referralTexts.toman}`;
}
