/*
 * Shows the HTML of one table in a modal and turns a tap on a link inside it into the answer of
 * that modal. The component follows no link itself: it hands the tapped element to whoever
 * presented it, which can act once the window is gone.
 */
import { ChangeDetectionStrategy, Component, computed, input, ViewEncapsulation } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import type { TableDialogContent } from '../../toolkit/chapter-layout/table-cards';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/** One table of a chapter with the whole window to itself. A tapped link closes it and is its answer. */
@Component({
  selector: 'app-table-dialog',
  imports: [IonIcon, MixedTextDirective, SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around it has its size from here.
  encapsulation: ViewEncapsulation.None,
  host: { '[dir]': 'direction()', '(click)': 'follow($event)' },
  template: `
    <header class="t-sheet-head">
      <span></span>
      <h2 [appMixedText]="table().title"></h2>
      <button type="button" class="t-tap" aria-label="Close" (click)="modal?.dismiss()">
        <ion-icon name="close-outline" aria-hidden="true" />
      </button>
    </header>
    <div
      class="t-sheet-body book-content-body t-article"
      [lang]="language()"
      [dir]="direction()"
      [appSafeHtml]="table().html"
    ></div>
  `,
  styles: `
    ion-modal.reader-table {
      --max-height: min(860px, 94%);
    }
    @media (min-width: 640px) {
      ion-modal.reader-table {
        --width: min(960px, 96%);
      }
    }
    app-table-dialog .t-sheet-body {
      background: none;
      text-align: start;
    }
  `,
})
export class TableDialogComponent {
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;
  readonly table = input.required<TableDialogContent>();
  readonly language = input<'en' | 'fa'>('en');
  /**
   * Used on the host and on the table's body alike: 'fa' gives 'rtl', 'en' gives 'ltr'.
   */
  protected readonly direction = computed(() => (this.language() === 'fa' ? 'rtl' : 'ltr'));

  constructor() {
    addIcons({ closeOutline });
  }

  /**
   * Listens on the host, since the table comes in as plain HTML and its links have no handlers of
   * their own. The tap on the close button arrives here as well and is ignored, as it lies in no
   * link.
   */
  protected follow(event: Event): void {
    // The tap may land on an element within the link, such as bold text, so the search goes
    // upwards from there.
    const link = (event.target as Element).closest('a, .quenzari-ir');
    if (!link) return;
    // Without this the browser would follow the `href` itself while the window closes.
    event.preventDefault();
    void this.modal?.dismiss(link);
  }
}
