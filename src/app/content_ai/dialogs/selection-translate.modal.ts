import { ChangeDetectionStrategy, Component, inject, input, ViewEncapsulation } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { closeOutline, copyOutline } from 'ionicons/icons';
import { copyText } from '../../core/ui/copy-text';
import { DialogsService } from '../../core/ui/dialogs.service';
import { contentAiTexts, resultTexts } from '../texts';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/** A translated passage with its English. */
@Component({
  selector: 'app-content-ai-selection-translate-modal',
  imports: [IonIcon, MixedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around this component is drawn here too, so that no page loads these styles before.
  encapsulation: ViewEncapsulation.None,
  template: `
    <header class="t-sheet-head">
      <span></span>
      <h2>Translate</h2>
      <button type="button" class="t-tap" [attr.aria-label]="closeText" (click)="dismiss()">
        <ion-icon name="close-outline" aria-hidden="true" />
      </button>
    </header>
    <div class="t-sheet-body">
      <section class="persian" dir="rtl" lang="fa">
        <small>فارسی</small>
        <p [appMixedText]="translation()"></p>
      </section>
      <details dir="ltr" lang="en">
        <summary>English</summary>
        <p>{{ original() }}</p>
      </details>
    </div>
    <footer>
      <button type="button" class="t-button t-line" (click)="copyTranslation()">
        <ion-icon name="copy-outline" aria-hidden="true" />{{ texts.copyTranslation }}
      </button>
    </footer>
  `,
  styleUrl: './selection-translate.modal.css',
})
export class ContentAiSelectionTranslateModalComponent {
  private readonly dialogs = inject(DialogsService);
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly original = input('');
  readonly translation = input('');
  protected readonly texts = resultTexts;
  protected readonly closeText = contentAiTexts.close;

  constructor() {
    addIcons({ closeOutline, copyOutline });
  }

  dismiss(): void {
    void this.modal?.dismiss(undefined, 'cancel');
  }

  async copyTranslation(): Promise<void> {
    const text = this.translation().trim();
    if (!text) return;
    try {
      await copyText(text);
      await this.dialogs.toast(resultTexts.translationCopied, { duration: 2000, color: 'success' });
    } catch {
      await this.dialogs.toast(resultTexts.notCopied, { duration: 2000, color: 'danger' });
    }
  }
}
