/*
 * Shows one alert through the dialogs service and keeps a flag up from the call until the alert is
 * gone.
 */
import { inject, Injectable } from '@angular/core';
import { localBrandsRequireOnlineMessage, quenzariRequiresOnlineMessage } from '../texts';
import { commonTexts } from '../../core/texts';
import { DialogsService } from '../../core/ui/dialogs.service';

/** Tells that Iranian brands need the internet, once at a time however often they are tapped. */
@Injectable({ providedIn: 'root' })
export class BrandsNeedInternet {
  private readonly dialogs = inject(DialogsService);
  private isShown = false;

  async tell(button: string = commonTexts.gotIt): Promise<void> {
    if (this.isShown) return;
    // Raised before the first await, so a second tap finds it while the alert is still being made.
    this.isShown = true;
    try {
      const alert = await this.dialogs.alert({
        header: localBrandsRequireOnlineMessage,
        message: quenzariRequiresOnlineMessage,
        cssClass: ['network-offline-alert', 'quenzari-online-required-alert'],
        buttons: [
          {
            text: button,
            role: 'cancel',
            cssClass: ['network-offline-alert__btn', 'quenzari-online-required-alert__btn'],
          },
        ],
      });
      await alert.onDidDismiss();
    } finally {
      // Runs on failure too; otherwise the flag would stay up in this root-wide service and no
      // later tap would show the alert.
      this.isShown = false;
    }
  }
}
