import { inject, Injectable, Injector } from '@angular/core';
import { PackageDownloads, type DownloadNetworkAlert } from '../library-access/package-downloads';
import { downloadNetworkNotice } from '../transport/network-error';
import { DialogsService } from '../ui/dialogs.service';

/** Says on any page that a package download lost the network, or cannot go on without it; one alert at a time. */
@Injectable({ providedIn: 'root' })
export class DownloadNetworkAlertService {
  private readonly injector = inject(Injector);
  private readonly dialogs = inject(DialogsService);
  private isPresenting = false;

  constructor() {
    // The download manager comes up after the app's frame, which asks for this service.
    queueMicrotask(() => this.bindDownloadAlerts());
  }

  private bindDownloadAlerts(): void {
    this.injector.get(PackageDownloads).networkAlert$.subscribe((kind) => void this.present(kind));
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
