/*
 * Draws one highlighted passage as a card with a delete and a view button. Colour, underlining,
 * passage and text direction are computed from the highlight that the parent binds, and the host
 * bindings carry them into the styles. The card changes no data itself: its buttons only emit, and
 * the parent has to act on that and set busy while a deletion runs, which disables both buttons
 * and puts a spinner in place of the bin.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { eyeOutline, trashOutline } from 'ionicons/icons';
import { passageOf } from '../../core/records/book-records';
import type { ListedHighlight } from '../../library/records/content-records';
import { highlightColours, parseHighlightColour } from '../../toolkit/highlights/highlight-colours';
import { resolveTextDirection } from '../../toolkit/search/text-direction';
import { highlightTexts } from '../texts';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/** One marked passage in the colour that its reader gave it. */
@Component({
  selector: 'app-highlight-card',
  imports: [IonIcon, IonSpinner, MixedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '[dir]': 'direction()', '[style.--accent]': 'colour().underline', '[class.underlined]': 'isUnderlined()' },
  template: `
    <blockquote><span [appMixedText]="passage()"></span></blockquote>
    <footer>
      <button
        type="button"
        class="t-tap"
        [attr.aria-label]="texts.delete"
        [title]="texts.delete"
        [disabled]="busy()"
        (click)="deleted.emit()"
      >
        @if (busy()) {
          <ion-spinner name="dots" />
        } @else {
          <ion-icon name="trash-outline" aria-hidden="true" />
        }
      </button>
      <button type="button" class="view row" [attr.aria-label]="texts.viewInText" [disabled]="busy()" (click)="viewed.emit()">
        <ion-icon name="eye-outline" aria-hidden="true" /><span class="t-latin">{{ texts.view }}</span>
      </button>
    </footer>
  `,
  styles: `
    :host {
      display: block;
      overflow: hidden;
      border: 1px solid var(--t-line);
      border-inline-start: 4px solid var(--accent);
      border-radius: var(--t-round);
      background: color-mix(in srgb, var(--accent) 13%, var(--t-surface));
    }
    :host(.underlined) {
      background: var(--t-surface);
    }
    blockquote {
      margin: 0;
      padding: 14px 16px 6px;
      color: var(--t-ink);
      font-size: var(--t-m);
      line-height: 1.75;
      overflow-wrap: anywhere;
      white-space: pre-line;
    }
    :host(.underlined) span:not(.t-latin) {
      text-decoration: underline 2px var(--accent);
      text-underline-offset: 4px;
    }
    footer {
      direction: ltr;
      display: flex;
      justify-content: flex-end;
      align-items: center;
      padding: 0 6px 4px;
    }
    .view {
      display: inline-flex;
      align-items: center;
      gap: 6px;
      min-height: 44px;
      padding: 0 12px;
      border: 0;
      background: none;
      color: var(--t-brand-ink);
      font: 600 var(--t-s) / 1.5 var(--t-ui);
      cursor: pointer;
    }
    .view ion-icon {
      font-size: var(--t-icon-m);
    }
    button:disabled {
      opacity: 0.6;
      cursor: default;
    }
  `,
})
export class HighlightCardComponent {
  /**
   * Being required, it can be read below without a null check, but not before the parent has bound
   * it.
   */
  readonly highlight = input.required<ListedHighlight>();
  /** It is just being deleted. */
  readonly busy = input(false);
  /**
   * Neither output carries a value, since the parent already holds the highlight that it bound to
   * this card.
   */
  readonly viewed = output();
  readonly deleted = output();

  protected readonly texts = highlightTexts;
  /**
   * A missing colour is parsed as an empty string. Base colour and style come out of one parse and
   * are read separately below.
   */
  private readonly parsed = computed(() => parseHighlightColour(this.highlight().colour ?? ''));
  /**
   * The assertion relies on the parsed base being one of the ids in highlightColours; without a
   * match the host binding would read underline of undefined and throw.
   */
  protected readonly colour = computed(() => highlightColours.find(({ id }) => id === this.parsed().base)!);
  /**
   * Swaps the tinted background for the plain surface and draws a line under the passage. The
   * style rule leaves out t-latin, so that the label of the view button is not underlined too.
   */
  protected readonly isUnderlined = computed(() => this.parsed().style === 'underline');
  protected readonly passage = computed(() => passageOf(this.highlight()));
  /**
   * Follows the passage, not the page, so the thick border sits on the side where the text starts.
   * The footer has its own fixed direction and keeps its buttons in place.
   */
  protected readonly direction = computed(() => resolveTextDirection(this.passage()));

  constructor() {
    // The template names its icons by string, so they must be registered before it renders.
    addIcons({ eyeOutline, trashOutline });
  }
}
