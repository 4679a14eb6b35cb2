import { shareText } from '../../core/platform/share-text';
import type { ReferralInfo } from './referral-wallet.service';
import { referralTexts } from './texts';

/** Offers the invitation to other apps. False when this device has no way to do so, or it failed. */
export async function shareInvitation({ link, code }: ReferralInfo): Promise<boolean> {
  const text = referralTexts.shareText(link, code);
  return (await shareText({ title: referralTexts.shareTitle, text, dialogTitle: referralTexts.share })) !== 'failed';
}
