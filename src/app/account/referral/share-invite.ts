import { isNativeMobile } from '../../core/platform/runtime';
import type { ReferralInfo } from './referral-wallet.service';
import { referralTexts } from './texts';

const wasCancelled = (error: unknown) => {
  const { name, message } = (error ?? {}) as Partial<Error>;
  return /abort|cancel/i.test(`${name} ${message}`);
};

/** Offers the invitation to other apps. False when this device has no way to do so, or it failed. */
export async function shareInvitation({ link, code }: ReferralInfo): Promise<boolean> {
  const invitation = { title: referralTexts.shareTitle, text: referralTexts.shareText(link, code) };
  const ways = [
    isNativeMobile() &&
      (async () => (await import('@capacitor/share')).Share.share({ ...invitation, dialogTitle: referralTexts.share })),
    'share' in navigator && (() => navigator.share(invitation)),
  ];
  for (const share of ways) {
    if (!share) continue;
    try {
      await share();
      return true;
    } catch (error) {
      if (wasCancelled(error)) return true;
    }
  }
  return false;
}
