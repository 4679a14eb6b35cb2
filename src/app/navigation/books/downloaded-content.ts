import type { DownloadManagerService } from '../../library/downloads/download-manager.service';
import type { MedicalBook } from '../../library/records/medical-book';

type PackageKnowledge = Pick<DownloadManagerService, 'isBookReady' | 'getOfflineState' | 'getQueueItem'>;

/** Whether anything of the book's package is on the device, be it only a part. */
export function hasDownloadedOfflineContent({ id, folderName }: MedicalBook, packages: PackageKnowledge): boolean {
  if (packages.isBookReady(id, folderName) || packages.getOfflineState(id) === 'ready') return true;
  const item = packages.getQueueItem(id);
  return !!item && (['downloading', 'paused', 'extracting'].includes(item.status) || (item.bytesDownloaded ?? 0) > 0);
}
