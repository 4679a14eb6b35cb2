import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { DialogsService } from '../../core/ui/dialogs.service';
import type { UpdateCheckResult } from '../../library/clinical-reference/reference-update';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { dismissUpdateAlertVersion, isUpdateAlertVersionNew } from '../../library/editions/newer-version';
import { formatPackageVersionLabel } from '../../library/editions/package-version';
import type { MedicalBook } from '../../library/records/medical-book';
import { referenceTexts, updateAlertTexts as texts } from '../texts';

/** Tells once of each newer package of the clinical reference. */
@Injectable({ providedIn: 'root' })
export class UpToDateUpdateAlertService {
  private readonly dialogs = inject(DialogsService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly router = inject(Router);
  private presenting = false;

  /** Answers when the alert was closed, and whether there was one. */
  async presentIfNeeded(check: UpdateCheckResult | null, book: MedicalBook | null): Promise<boolean> {
    const version = check?.updateAvailable ? check.serverVersion : null;
    if (isPlainWebBuild() || version === null || this.presenting || !isUpdateAlertVersionNew(version)) return false;
    this.presenting = true;
    try {
      const alert = await this.dialogs.alert({
        header: referenceTexts.title,
        message: texts.message(formatPackageVersionLabel(version) || String(version)),
        buttons: [
          { text: texts.close, role: 'cancel' },
          { text: texts.download, handler: () => void (book && this.startUpdateDownload(book)) },
        ],
      });
      await alert.onDidDismiss();
      dismissUpdateAlertVersion(version);
      return true;
    } finally {
      this.presenting = false;
    }
  }

  /** The package that is there stays readable until the new one is whole. The strip of the reference tells how it goes. */
  async startUpdateDownload(book: MedicalBook): Promise<void> {
    try {
      if (!this.router.url.split('?')[0].startsWith('/reference')) await this.router.navigateByUrl('/reference');
      await this.downloads.startDownload(book, { forceUpdate: true });
    } catch {
      // The strip shows what went wrong.
    }
  }
}
