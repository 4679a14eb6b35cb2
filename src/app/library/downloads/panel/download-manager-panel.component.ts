/*
 * Shows the download queue as a list sorted by title and turns its buttons into calls to the
 * download service. The queue arrives as a signal, the rows are computed from it, and the buttons
 * never change a row themselves: they ask the service and wait for the queue to change.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  checkmarkCircle,
  closeOutline,
  cloudDownloadOutline,
  cloudOfflineOutline,
  pause,
  play,
  stop,
  trashOutline,
  wifiOutline,
} from 'ionicons/icons';
import { commonTexts } from '../../../core/texts';
import type { DownloadItemStatus, DownloadQueueItem } from '../../records/package-records';
import { DownloadManagerService } from '../download-manager.service';
import { panelTexts } from '../texts';
import { bytesLine, sortedByTitle, statusLabel } from './panel-rows';

/** Each change that a button sets off comes back through the queue, and so does what went wrong. */
const shownByTheQueue = () => undefined;

/** Every download of this run in one place. */
@Component({
  selector: 'app-download-manager-panel',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './download-manager-panel.component.html',
  styleUrl: './download-manager-panel.component.css',
})
export class DownloadManagerPanelComponent {
  private readonly downloads = inject(DownloadManagerService);
  /**
   * The queue must give a value at the moment of subscribing; with requireSync, toSignal throws
   * otherwise. In return the signal is never undefined before the first change.
   */
  private readonly queue = toSignal(this.downloads.queue$, { requireSync: true });
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  protected readonly texts = panelTexts;
  protected readonly closeText = commonTexts.close;
  protected readonly networkOnline = this.downloads.isNetworkOnline();
  protected readonly items = computed(() => sortedByTitle(this.queue()));
  /**
   * A template reaches only members of its component, hence these plain functions as fields.
   */
  protected readonly statusLabel = statusLabel;
  protected readonly bytesLine = bytesLine;

  constructor() {
    // Registers the icons so that ion-icon finds them by name. An icon newly used in the template
    // belongs here too.
    addIcons({ alertCircleOutline, checkmarkCircle, closeOutline, cloudDownloadOutline, cloudOfflineOutline });
    addIcons({ pause, play, stop, trashOutline, wifiOutline });
  }

  protected is({ status }: DownloadQueueItem, ...wanted: DownloadItemStatus[]): boolean {
    return wanted.includes(status);
  }

  protected togglePause({ status, bookId }: DownloadQueueItem): void {
    const change = status === 'paused' ? this.downloads.resumeDownload(bookId) : this.downloads.pauseDownload(bookId);
    // The catch keeps a refused change from surfacing as an unhandled rejection.
    change.catch(shownByTheQueue);
  }

  protected stop({ bookId }: DownloadQueueItem): void {
    this.downloads.stopDownload(bookId).catch(shownByTheQueue);
  }

  protected remove({ bookId: id, title, url, folderName, version, fileSize }: DownloadQueueItem): void {
    // A queue item is not a book: its bookId becomes the id, and the type is filled with a fixed
    // value.
    const book = { id, title, url, folderName, version, fileSize, type: 'generic' };
    this.downloads.removeOfflinePackage(book).catch(shownByTheQueue);
  }

  protected async close(): Promise<void> {
    await this.modal?.dismiss();
  }
}
