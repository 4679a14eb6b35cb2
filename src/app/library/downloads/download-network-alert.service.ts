import { inject, Injectable, Injector } from '@angular/core';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { downloadNetworkNotice } from '../../core/transport/network-error';
import { DialogsService } from '../../core/ui/dialogs.service';
import type { DownloadNetworkAlert } from './download-network';

/** Says on any page that a package download lost the network, or cannot go on without it; one alert at a time. */
@Injectable({ providedIn: 'root' })
export class DownloadNetworkAlertService {
  private readonly injector = inject(Injector);
  private readonly dialogs = inject(DialogsService);
  private isPresenting = false;

  constructor() {
    if (!isPlainWebBuild()) void this.bindDownloadAlerts();
  }

  /** The download manager comes behind the first page. Where packages are kept, their downloads go on from there. */
  private async bindDownloadAlerts(): Promise<void> {
    const { DownloadManagerService } = await import('./download-manager.service');
    this.injector.get(DownloadManagerService).networkAlert$.subscribe((kind) => void this.present(kind));
  }

  private async present(kind: DownloadNetworkAlert): Promise<void> {
    if (this.isPresenting) return;
    this.isPresenting = true;
    const { header, message, buttonText } = downloadNetworkNotice(kind);
    try {
      const alert = await this.dialogs.alert({
        header,
        message,
        cssClass: 'network-offline-alert',
        backdropDismiss: true,
        buttons: [{ text: buttonText, role: 'cancel', cssClass: 'network-offline-alert__btn' }],
      });
      await alert.onDidDismiss();
    } catch {
      // The next alert gets its own try.
    } finally {
      this.isPresenting = false;
    }
  }
}
