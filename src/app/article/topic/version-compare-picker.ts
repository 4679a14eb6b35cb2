import { inject, Injectable } from '@angular/core';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { ReaderOverlays } from '../reader-overlays';
import { versionCompareTexts } from '../texts';

/** Offers the older editions of a topic over a page (`providers: [VersionComparePicker, ReaderOverlays]`). */
@Injectable()
export class VersionComparePicker {
  private readonly connectivity = inject(ConnectivityService);
  private readonly dialogs = inject(DialogsService);
  private readonly overlays = inject(ReaderOverlays);

  /** `currentHtml` is the topic in English, `shownVersion` its edition where that is not the server's own. */
  async open(contentId: string, currentHtml: string, shownVersion: number | null = null): Promise<void> {
    if (!contentId || !currentHtml.trim()) return;
    if (!this.connectivity.isOnline) {
      await this.dialogs.toast(versionCompareTexts.needsInternet, { duration: 3200, color: 'warning' });
      return;
    }
    const { VersionCompareComponent } = await import('./version-compare.component');
    const componentProps = { contentId, currentHtml, shownVersion };
    await this.overlays.present({ component: VersionCompareComponent, componentProps, cssClass: 't-sheet version-compare' });
  }
}
