/*
 * Turns an import result into dialogs and shows them one at a time. The texts are worked out
 * elsewhere from the result; here they only get their look and a single button.
 */
import { inject, Injectable } from '@angular/core';
import { DialogsService } from '../../core/ui/dialogs.service';
import type { LegacyMigrationResult } from './import-records';
import { importAlerts, transferSummary, type ImportAlert } from './result-alerts';
import { alertTexts, transferTexts } from './texts';

/** Shows what an import brought. Each call ends when its last alert was closed. */
@Injectable({ providedIn: 'root' })
export class MigrationAlertsService {
  private readonly dialogs = inject(DialogsService);

  async presentMigrationResults(result: LegacyMigrationResult): Promise<void> {
    // Waiting within the loop keeps alerts from lying on top of each other; a result without
    // alerts ends at once.
    for (const alert of importAlerts(result)) await this.present(alert);
  }

  presentAndroidLegacyTransferSummary(result: LegacyMigrationResult): Promise<void> {
    const message = transferSummary(result);
    return this.present({ kind: 'summary', header: transferTexts.header, message, button: alertTexts.gotIt });
  }

  private async present({ kind, header, message, button }: ImportAlert): Promise<void> {
    const alert = await this.dialogs.alert({
      header,
      message,
      cssClass: `legacy-book-import-alert legacy-book-import-alert--${kind}`,
      backdropDismiss: false,
      buttons: [{ text: button, cssClass: 'legacy-book-import-alert__confirm' }],
    });
    // The dialog service answers before the reader does, so the closing needs its own wait.
    await alert.onDidDismiss();
  }
}
