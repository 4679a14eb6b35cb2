import { isPackageArriving } from '../../library/reading-mode/book-locks';
import type { OfflinePackageState } from '../../library/records/package-records';
import { lockedTexts } from '../texts';

/** Why a package cannot be searched now; empty where there is nothing to do about it. */
export function lockedPackageText(state: OfflinePackageState): string {
  if (isPackageArriving(state)) return lockedTexts.downloading;
  return state === 'none' ? lockedTexts.goOnlineOrDownload : '';
}
