/*
 * Draws a short status line of the findings that a filter keeps back, each outcome with its icon
 * and its count. The counts come ready-made from the parent; a computed list puts them in a fixed
 * order, drops what is not worth telling and words the rest, and the template draws that list as
 * it stands. New counts, or a switch between pairs and rows, work the list out anew.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { closeCircle, eyeOffOutline, helpCircle, checkmarkCircle, removeOutline } from 'ionicons/icons';
import type { IvOutcome } from '../micromedex-records';
import { infusionResultTexts as texts, outcomeTexts } from '../texts';
import type { HiddenCounts } from './compatibility';
import { outcomeIcons } from './outcome-icons';

/** Dangers are counted even when there are none. */
const always: readonly IvOutcome[] = ['incompatible', 'uncertain'];
/**
 * Sets the order on the page too: dangers stand first, whatever their counts.
 */
const outcomes: readonly IvOutcome[] = [...always, 'compatible', 'nodata'];

/** What the filter keeps back, where the reader would otherwise take its absence for an answer. */
@Component({
  selector: 'app-hidden-by-filter',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { role: 'status' },
  template: `
    <span class="veil"><ion-icon name="eye-off-outline" aria-hidden="true" /></span>
    <div>
      <b>{{ texts.hidden }}</b>
      <p>
        @for (part of parts(); track part.outcome) {
          <span [attr.data-outcome]="part.count ? part.outcome : ''">
            <ion-icon [name]="part.icon" aria-hidden="true" />{{ part.text }}
          </span>
        }
      </p>
    </div>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 12px;
      line-height: 1.5;
      font-size: var(--t-s);
    }
    .veil {
      flex: none;
      display: grid;
      place-items: center;
      width: 44px;
      height: 44px;
      border: 1px dashed var(--t-ink-3);
      border-radius: var(--t-round);
      background: repeating-linear-gradient(135deg, var(--t-line) 0 2px, var(--t-surface) 2px 7px);
      color: var(--t-ink-2);
      font-size: var(--t-icon-m);
    }
    b {
      font-weight: 800;
    }
    p {
      display: flex;
      flex-wrap: wrap;
      gap: 0 16px;
      margin: 0;
    }
    p span {
      display: inline-flex;
      align-items: center;
      gap: 5px;
      color: var(--t-ink-2);
    }
    p ion-icon {
      margin-top: -4px;
      font-size: var(--t-icon-s);
    }
    p [data-outcome='incompatible'] {
      color: var(--t-danger);
      font-weight: 600;
    }
    p [data-outcome='uncertain'] {
      color: var(--t-info);
      font-weight: 600;
    }
  `,
})
export class HiddenByFilterComponent {
  readonly counts = input.required<HiddenCounts>();
  readonly of = input<'pairs' | 'rows'>('pairs');
  protected readonly texts = texts;
  /**
   * Counts of 0 incompatible, 2 uncertain, 0 compatible and 5 nodata give three parts:
   * incompatible with 0, uncertain with 2, nodata with 5. Compatible drops out, being zero and not
   * in `always`.
   */
  protected readonly parts = computed(() => {
    const word = this.of() === 'pairs' ? texts.hiddenPairs : texts.hiddenRows;
    // The count travels on beside the text because the template blanks data-outcome at zero: "0
    // incompatible" is still written, but without the danger colour.
    return outcomes
      .map((outcome) => ({ outcome, count: this.counts()[outcome] }))
      .filter(({ outcome, count }) => count || always.includes(outcome))
      .map(({ outcome, count }) => ({
        outcome,
        count,
        icon: outcomeIcons[outcome],
        text: word(count, outcome === 'nodata' ? 'no-data' : outcomeTexts[outcome].toLowerCase()),
      }));
  });

  /**
   * Ionicons draws by registered name, so an icon that outcomeIcons newly names has to be
   * registered as well.
   */
  constructor() {
    addIcons({ checkmarkCircle, closeCircle, eyeOffOutline, helpCircle, removeOutline });
  }
}
