import { inject, Injectable } from '@angular/core';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { quenzariDismissedUpdateVersionKey } from '../../core/settings/storage-keys';
import { commonTexts } from '../../core/texts';
import { DialogsService } from '../../core/ui/dialogs.service';
import type { UpdateCheckResult } from '../../library/clinical-reference/reference-update';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { dismissUpdateAlertVersion, isUpdateAlertVersionNew } from '../../library/editions/newer-version';
import { quenzariTitle } from '../../library/drug-references/quenzari-editions.service';
import type { MedicalBook } from '../../library/records/medical-book';
import { updateTexts } from './texts';

/** Tells whoever reads from a package that the server has a newer edition, once for each edition. */
@Injectable({ providedIn: 'root' })
export class QuenzariUpdateAlertService {
  private readonly dialogs = inject(DialogsService);
  private readonly downloads = inject(DownloadManagerService);
  private presenting = false;

  /** Answers, once the alert has closed, whether there was one. `book` is what its button downloads. */
  async presentIfNeeded(
    { updateAvailable, serverVersion, installedVersion }: UpdateCheckResult,
    book: MedicalBook | null,
  ): Promise<boolean> {
    const isNews = updateAvailable && isUpdateAlertVersionNew(serverVersion, quenzariDismissedUpdateVersionKey);
    if (isPlainWebBuild() || !isNews || this.presenting) return false;
    this.presenting = true;
    try {
      const alert = await this.dialogs.alert({
        header: quenzariTitle,
        message: updateTexts.newer(serverVersion, installedVersion),
        cssClass: 'quenzari-update-alert',
        buttons: [
          { text: commonTexts.close, role: 'cancel' },
          { text: updateTexts.download, handler: () => void (book && this.startUpdateDownload(book)) },
        ],
      });
      await alert.onDidDismiss();
      dismissUpdateAlertVersion(serverVersion, quenzariDismissedUpdateVersionKey);
      return true;
    } finally {
      this.presenting = false;
    }
  }

  /** The download strip shows how it goes, and what went wrong. */
  async startUpdateDownload(book: MedicalBook): Promise<void> {
    await this.downloads.startDownload(book, { forceUpdate: true }).catch(() => undefined);
  }
}
