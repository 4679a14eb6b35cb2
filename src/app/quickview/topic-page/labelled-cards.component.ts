/*
 * Draws a list of cards as label and text, one below the other, and from 720px on with the label
 * in a column of its own. A card's look follows from two things: its flag gives the warning
 * ground, and a mark from `labelOf` is written out beside the icon. A flag without a mark shows
 * the icon alone.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { warningOutline } from 'ionicons/icons';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { labelOf, type AiCard } from '../cards/role-cards';

/** Short texts, each under what it is about. What must not be missed stands on a warning ground. */
@Component({
  selector: 'app-labelled-cards',
  imports: [IonIcon, MixedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (card of labelled(); track $index) {
      <div class="card" [class.flag]="card.flag">
        <h3>
          @if (card.mark) {
            <span class="miss"><ion-icon name="warning-outline" aria-hidden="true" />{{ card.mark }}</span>
          } @else if (card.flag) {
            <ion-icon name="warning-outline" aria-hidden="true" />
          }
          @if (card.key) {
            <span [appMixedText]="card.key"></span>
          }
        </h3>
        <p [appMixedText]="card.value"></p>
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .card {
      padding: 8px 10px 6px;
    }
    .card + .card {
      border-top: 1px solid var(--t-line);
    }
    h3 {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      column-gap: 6px;
      margin: 0;
      color: var(--t-ink-2);
      font-size: var(--t-s);
      font-weight: 600;
      line-height: 1.5;
    }
    p {
      margin: 0;
      font-size: var(--t-m);
      line-height: 1.5;
      text-wrap: pretty;
      white-space: pre-line;
      overflow-wrap: anywhere;
    }
    ion-icon {
      flex: none;
      font-size: var(--t-icon-s);
    }
    .flag {
      border-radius: var(--t-round);
      background: var(--t-warn-soft);
    }
    .flag + .card {
      border: 0;
    }
    .card + .flag {
      margin-top: 6px;
    }
    .flag h3 {
      color: var(--t-warn);
    }
    .flag p {
      font-weight: 600;
    }
    .miss {
      display: flex;
      align-items: center;
      gap: 5px;
      font-weight: 800;
    }
    .miss:not(:last-child)::after {
      content: '·';
    }
    @media (min-width: 720px) {
      .card {
        display: grid;
        grid-template-columns: 160px minmax(0, 1fr);
        gap: 0 20px;
        padding: 12px 10px 10px;
      }
      h3 {
        align-content: start;
      }
      .miss {
        flex: 0 0 100%;
      }
      p {
        font-size: var(--t-l);
      }
      .miss:not(:last-child)::after {
        content: none;
      }
    }
  `,
})
export class LabelledCardsComponent {
  /**
   * Keys may repeat, as with several cards called "Criterion", so the template tracks rows by
   * their place and not by key.
   */
  readonly cards = input.required<readonly AiCard[]>();
  /**
   * Spread last, what `labelOf` returns wins over fields of the same name on the card. The result
   * is a new object, so the parent's cards stay as they were. The mark and the key are drawn
   * apart: a dot parts them on narrow screens, and on wide ones the mark takes a full line.
   */
  protected readonly labelled = computed(() => this.cards().map((card) => ({ ...card, ...labelOf(card) })));

  constructor() {
    // The template asks for the icon by name as "warning-outline", which Ionicons derives from
    // this camel-case key. Without the registration the name would find no bundled icon.
    addIcons({ warningOutline });
  }
}
