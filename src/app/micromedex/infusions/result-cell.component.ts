/*
 * Draws a single result in one of three forms: a veil if the filters hide it, a button if it leads
 * to documents, plain text otherwise. The parent decides between hidden and result through shown;
 * the computed values unpack that union for the template. A click only emits the cell, and opening
 * the documents is left to the parent.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmarkCircle, closeCircle, eyeOffOutline, helpCircle, removeOutline } from 'ionicons/icons';
import type { IvResultCell } from '../micromedex-records';
import { infusionResultTexts as texts, outcomeTexts } from '../texts';
import { cellLinkVisible, emptyResultCell, type ShownCell } from './compatibility';
import { iconName } from './outcome-icons';

/** One result: icon, colour and words say the same. It leads to its documents where it has any. */
@Component({
  selector: 'app-iv-cell',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (shown().kind === 'hidden') {
      <span class="box veil"
        ><ion-icon name="eye-off-outline" aria-hidden="true" /><span>{{ texts.hidden }}</span></span
      >
    } @else if (isLink()) {
      <button type="button" class="box" [class]="cell().className" (click)="openDocuments.emit(cell())">
        <span class="t-hidden">{{ spoken() }}:</span>
        <ion-icon [name]="icon()" aria-hidden="true" />
        <span
          >{{ cell().displayText }}
          @if (hiddenDocuments()) {
            <small>{{ texts.hiddenDocuments(hiddenDocuments()) }}</small>
          }
        </span>
      </button>
    } @else {
      <span class="box" [class]="cell().className">
        <span class="t-hidden">{{ spoken() }}:</span>
        <ion-icon [name]="icon()" aria-hidden="true" /><span>{{ cell().displayText }}</span>
      </span>
    }
  `,
  styleUrl: './result-cell.component.css',
})
export class ResultCellComponent {
  readonly shown = input.required<ShownCell>();
  /** How the two meet. */
  readonly caption = input('');
  readonly openDocuments = output<IvResultCell>();

  protected readonly texts = texts;
  protected readonly cell = computed(() => {
    const shown = this.shown();
    return shown.kind === 'result' ? shown.cell : emptyResultCell;
  });
  /**
   * At 0 the template leaves out the note about further documents.
   */
  protected readonly hiddenDocuments = computed(() => {
    const shown = this.shown();
    return shown.kind === 'result' ? shown.hiddenDocuments : 0;
  });
  protected readonly isLink = computed(() => cellLinkVisible(this.cell()));
  protected readonly icon = computed(() => iconName(this.cell().icon));
  /** What icon and colour tell those who see them. */
  protected readonly spoken = computed(() => {
    const { icon } = this.cell();
    // For no data the caption is enough, since the visible text follows it. With the caption
    // "Y-Site" and the icon "uncertain", the outcome's text is added after a comma.
    return icon === 'nodata' ? this.caption() : `${this.caption()}, ${outcomeTexts[icon] ?? ''}`;
  });

  constructor() {
    // Icons are drawn by name, so each name that iconName() can return has to be registered, as
    // does the eye of the veil. checkmarkCircle is registered as "checkmark-circle".
    addIcons({ checkmarkCircle, closeCircle, eyeOffOutline, helpCircle, removeOutline });
  }
}
