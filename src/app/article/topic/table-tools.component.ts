/*
 * Renders two buttons that copy one table of the surrounding gallery or save it as a picture. Both
 * hand their work to one private runner, which takes the shared busy flag, looks the table up,
 * does the work and turns any error into a failure toast. The table itself is no input: it is
 * found in the page at the moment of the tap by its place number, so no reference to a redrawn
 * table is kept.
 */
import { ChangeDetectionStrategy, Component, ElementRef, inject, input, model, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { copyOutline, imageOutline } from 'ionicons/icons';
import { DialogsService } from '../../core/ui/dialogs.service';
import { imageSavedMessage, saveImageFile } from '../../toolkit/media/save-media';
import { copyTableToClipboard } from '../../toolkit/tables/copy-table';
import { findGalleryTable } from '../../toolkit/tables/find-table';
import { exportTableAsPng } from '../../toolkit/tables/table-image';
import { tableTexts as texts } from '../texts';

/** Takes a table of a gallery along: as a table for a document, or as a picture. */
@Component({
  selector: 'app-table-tools',
  imports: [IonIcon, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'ltr' },
  template: `
    <button type="button" class="t-button t-line" [disabled]="isBusy()" (click)="copyGraphicTable()">
      @if (running() === 'copy') {
        <ion-spinner name="crescent" aria-hidden="true" />
      } @else {
        <ion-icon name="copy-outline" aria-hidden="true" />
      }
      {{ texts.copy }}
    </button>
    <button
      type="button"
      class="t-button t-line"
      [attr.aria-label]="texts.saveTable"
      [disabled]="isBusy()"
      (click)="saveGraphicTableAsImage()"
    >
      @if (running() === 'save') {
        <ion-spinner name="crescent" aria-hidden="true" />
      } @else {
        <ion-icon name="image-outline" aria-hidden="true" />
      }
      {{ texts.save }}
    </button>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
    }
    .t-button {
      gap: 8px;
      min-height: 44px;
      padding: 0 14px;
      font-size: var(--t-s);
    }
    ion-icon,
    ion-spinner {
      width: 18px;
      height: 18px;
      color: inherit;
    }
  `,
})
export class TableToolsComponent {
  private readonly dialogs = inject(DialogsService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** Of its panel in the gallery. */
  readonly place = input.required<number>();
  readonly fileName = input.required<string>();
  /** Shared by all tables of the gallery. */
  readonly isBusy = model.required<boolean>();
  /**
   * Belongs to this table alone and picks the button with the spinner, while isBusy also disables
   * the buttons of the other tables.
   */
  protected readonly running = signal<'copy' | 'save' | ''>('');
  protected readonly texts = texts;

  constructor() {
    addIcons({ copyOutline, imageOutline });
  }

  protected copyGraphicTable(): Promise<void> {
    return this.run('copy', texts.copyFailed, async (table) => {
      await copyTableToClipboard(table);
      await this.dialogs.toast(texts.copied, { duration: 2000, color: 'success' });
    });
  }

  protected saveGraphicTableAsImage(): Promise<void> {
    return this.run('save', texts.saveFailed, async (table) => {
      // The picture is finished before saving begins. An empty file name falls back to a fixed
      // one.
      const { ok, path, cancelled } = await saveImageFile(await exportTableAsPng(table), this.fileName() || 'UpToDate table');
      // A cancelled save is neither success nor failure, so it ends without a toast.
      if (cancelled) return;
      // The message is not shown: the throw only leads into the catch of run, which shows
      // texts.saveFailed.
      if (!ok) throw new Error('The picture was not saved.');
      await this.dialogs.toast(imageSavedMessage(path), { duration: 3800, color: 'success' });
    });
  }

  private async run(action: 'copy' | 'save', failed: string, work: (table: HTMLElement) => Promise<void>): Promise<void> {
    // Must come before the flag is set, and no await may stand between the two, or a second tap
    // could slip in.
    if (this.isBusy()) return;
    this.isBusy.set(true);
    this.running.set(action);
    try {
      // The search starts at the gallery around this element, so the tools must stand inside it.
      const table = findGalleryTable(this.host.closest('.content-graphic-gallery'), this.place());
      if (!table) throw new Error('Table not found.');
      await work(table);
    } catch {
      await this.dialogs.toast(failed, { color: 'danger' });
    } finally {
      // Runs after success, cancel and failure alike. Without it every table of the gallery would
      // stay disabled.
      this.running.set('');
      this.isBusy.set(false);
    }
  }
}
