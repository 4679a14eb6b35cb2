/*
 * Shows the reader alerts, toasts and dialogs about the AI's work. Callers ask ensureOnline before
 * they start and pass translation errors to handleTranslationFailure afterwards, which picks
 * between a dialog and a toast. A single flag keeps offline alerts from piling up.
 */
import { inject, Injectable } from '@angular/core';
import { ConnectivityService } from '../core/transport/connectivity.service';
import { DialogsService } from '../core/ui/dialogs.service';
import { failureMessage, TranslationAccessError } from './ai-errors';
import { contentAiTexts as texts } from './texts';
import { tidyServiceMessage } from './tidy-service-message';

/** What the AI's work says to the reader outside its own sheets. */
@Injectable({ providedIn: 'root' })
export class AiNotices {
  private readonly dialogs = inject(DialogsService);
  private readonly connectivity = inject(ConnectivityService);
  private presentingOfflineAlert = false;

  async ensureOnline(action: string): Promise<boolean> {
    if (this.connectivity.isOnline) return true;
    // Waits until the reader has closed the alert, so false arrives only after that, unless
    // another offline alert is already open.
    await this.showOfflineAlert(action);
    return false;
  }

  async showOfflineAlert(action: string): Promise<void> {
    if (this.presentingOfflineAlert) return;
    this.presentingOfflineAlert = true;
    try {
      const alert = await this.dialogs.alert({
        header: texts.offlineHeader,
        message: texts.offline(action),
        cssClass: 'network-offline-alert',
        buttons: [{ text: texts.gotIt, role: 'cancel' }],
      });
      await alert.onDidDismiss();
    } finally {
      // Also reset when the alert could not be shown; otherwise no offline alert would appear
      // again.
      this.presentingOfflineAlert = false;
    }
  }

  async showToast(message: string): Promise<void> {
    await this.dialogs.toast(message, { duration: 3200, color: 'warning' });
  }

  async handleTranslationFailure(error: unknown, { skipAccessAlert = false } = {}): Promise<void> {
    // Only a refusal of access gets a dialog; other errors, and values that are no errors, end as
    // a toast.
    if (!(error instanceof TranslationAccessError)) return this.showToast(tidyServiceMessage(failureMessage(error)));
    if (!skipAccessAlert) await this.dialogs.inform(texts.accessHeader, tidyServiceMessage(error.persionError), texts.close);
  }
}
