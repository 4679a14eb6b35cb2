/*
 * Puts an update's title and bottom line into one English sentence, hands it to the platform's
 * share function and reports the outcome as a yes or no.
 */
import { shareText } from '../../core/platform/share-text';
import { clinicalUpdateTexts } from './texts';
import type { WhatsNewUpdate } from './whats-new-records';

type Shared = Pick<WhatsNewUpdate, 'title' | 'bottom_line'>;

export function buildShareText({ title, bottom_line }: Shared): string {
  return `What's New via Talvora Medical Library: ${title} - Bottom Line: ${bottom_line} - Read more in the app.`;
}

export async function shareWhatsNewUpdate(update: Shared): Promise<boolean> {
  const shared = { title: update.title, text: buildShareText(update), dialogTitle: clinicalUpdateTexts.shareDialog };
  // Any outcome other than 'shared' becomes false.
  return (await shareText(shared)) === 'shared';
}
