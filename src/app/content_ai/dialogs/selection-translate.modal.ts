/*
 * Shows a translation above its collapsible original and lets the user copy the translation. Both
 * texts arrive as inputs, and isFaithful compares them whenever either changes. If it finds them
 * unfaithful, the same computed value shows the warning and opens the English, so that the reader
 * can check the passage at once. Nothing is blocked: the translation stays visible and can still
 * be copied. Copying reports its outcome in a toast and leaves the modal open.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, ViewEncapsulation } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { closeOutline, copyOutline, warningOutline } from 'ionicons/icons';
import { copyText } from '../../core/ui/copy-text';
import { DialogsService } from '../../core/ui/dialogs.service';
import { isFaithful } from '../faithful/stand-in';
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
      @if (hasOtherNumbers()) {
        <p class="t-notice t-warn" role="alert" dir="rtl" lang="fa">
          <ion-icon name="warning-outline" aria-hidden="true" />{{ texts.otherNumbers }}
        </p>
      }
      <section class="persian" dir="rtl" lang="fa">
        <small>فارسی</small>
        <p [appMixedText]="translation()"></p>
      </section>
      <details dir="ltr" lang="en" [open]="hasOtherNumbers()">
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

  /**
   * The order matters where these two are compared: isFaithful takes the English first, then the
   * Persian.
   */
  readonly original = input('');
  readonly translation = input('');
  /** A passage may begin in the middle of a dose, so its translation is shown all the same. */
  protected readonly hasOtherNumbers = computed(() => !isFaithful(this.original(), this.translation()));
  protected readonly texts = resultTexts;
  protected readonly closeText = contentAiTexts.close;

  constructor() {
    // The template asks for icons by name, so they must be registered before it renders;
    // closeOutline is found as "close-outline".
    addIcons({ closeOutline, copyOutline, warningOutline });
  }

  dismiss(): void {
    // Closing returns no data, and the role is "cancel" even after a copy, so the opener can't
    // tell from it whether anything was copied.
    void this.modal?.dismiss(undefined, 'cancel');
  }

  async copyTranslation(): Promise<void> {
    const text = this.translation().trim();
    // A blank translation ends here without a toast, and the clipboard keeps what it had.
    if (!text) return;
    try {
      // Awaited inside the try, so that a rejected copy reaches the catch and success is announced
      // only after the copy is done.
      await copyText(text);
      await this.dialogs.toast(resultTexts.translationCopied, { duration: 2000, color: 'success' });
    } catch {
      await this.dialogs.toast(resultTexts.notCopied, { duration: 2000, color: 'danger' });
    }
  }
}
