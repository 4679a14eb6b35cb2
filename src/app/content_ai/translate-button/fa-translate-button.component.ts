/*
 * Draws the translate button from three inputs and emits an event on a tap; it starts no
 * translation itself. Computed signals derive the texts and the dot from the inputs, so a change
 * of input is enough to redraw it.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { syncOutline } from 'ionicons/icons';
import { translateButtonTexts as texts } from '../texts';

/** Asks for the Persian of what a page shows. The page knows the state and acts on the tap. */
@Component({
  selector: 'app-uptodate-fa-translate-button',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button
      type="button"
      dir="rtl"
      [class.cached]="isReady()"
      [class.busy]="translating()"
      [attr.aria-label]="ariaLabel()"
      [title]="ariaLabel()"
      [disabled]="disabled() || translating()"
      (click)="translate.emit()"
    >
      @if (translating()) {
        <ion-icon name="sync-outline" aria-hidden="true" />
      } @else {
        <span class="mark" aria-hidden="true">{{ texts.mark }}</span>
      }
      <span class="label">{{ label() }}</span><span class="short" aria-hidden="true">{{ texts.short }}</span>
      @if (isReady()) {
        <i class="dot" aria-hidden="true"></i>
      }
    </button>
  `,
  styleUrl: './fa-translate-button.component.css',
})
export class UpToDateFaTranslateButtonComponent {
  readonly translating = input(false);
  /** A tap will show the translation without waiting. */
  readonly cached = input(false);
  /**
   * Adds to translating, which disables the button by itself; a disabled button gets no click, so
   * no second request leaves while one runs.
   */
  readonly disabled = input(false);
  readonly translate = output<void>();

  protected readonly texts = texts;
  /**
   * The dot yields to the spinner: a cached article that is being translated shows as busy, not as
   * ready.
   */
  protected readonly isReady = computed(() => this.cached() && !this.translating());
  readonly label = computed(() => (this.translating() ? texts.busy : texts.idle));
  /**
   * Busy wins over cached here as well, in step with isReady.
   */
  readonly ariaLabel = computed(() => (this.translating() ? texts.busyLabel : this.cached() ? texts.cached : texts.idle));

  constructor() {
    // Registers the icon under the name that the template uses, sync-outline.
    addIcons({ syncOutline });
  }
}
