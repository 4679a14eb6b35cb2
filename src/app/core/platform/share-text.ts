import { isNativeMobile } from './runtime';

export interface SharedText {
  title: string;
  text: string;
  /** Heads the phone's own sheet. */
  dialogTitle: string;
}

const wasCancelled = (error: unknown) => {
  const { name, message } = (error ?? {}) as Partial<Error>;
  return /abort|cancel/i.test(`${name} ${message}`);
};

/** Offers a text to other apps: by the phone's sheet, else the browser's. "failed" also where there is neither. */
export async function shareText({ dialogTitle, ...shared }: SharedText): Promise<'shared' | 'cancelled' | 'failed'> {
  const ways = {
    native: isNativeMobile() && (async () => (await import('@capacitor/share')).Share.share({ ...shared, dialogTitle })),
    web: 'share' in navigator && (() => navigator.share(shared)),
  };
  for (const [way, share] of Object.entries(ways)) {
    if (!share) continue;
    try {
      await share();
      return 'shared';
    } catch (error) {
      if (wasCancelled(error)) return 'cancelled';
      console.error(`[shareText] ${way} share failed`, error);
    }
  }
  return 'failed';
}
