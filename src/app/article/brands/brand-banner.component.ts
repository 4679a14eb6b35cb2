/*
 * Turns the matches of an article into a button with a count and, when there are several, a list
 * that it folds out. The number of matches steers everything: with exactly one, the button hands
 * that drug to the parent and no list opens; otherwise it opens and closes the list, whose rows
 * hand over theirs. Whether the text is a topic changes only the words: what the subtitle counts
 * and how a row is labelled. The component opens no sheet itself.
 */
import { ChangeDetectionStrategy, Component, computed, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline, chevronForwardOutline } from 'ionicons/icons';
import type { QuenzariSourceMatch } from '../../library/drug-references/quenzari-records';
import { getRouteFormLabel } from '../../library/drug-references/route-form';
import { brandTexts } from '../texts';
import { productsOf } from './topic-matches';

/** Over an article about drugs: the way to their Iranian brands. A single drug opens at once. */
@Component({
  selector: 'app-brand-banner',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button type="button" class="head" dir="rtl" [attr.aria-expanded]="isOpen()" (click)="toggleQuenzariBanner()">
      <svg class="pill" viewBox="0 0 24 24" aria-hidden="true">
        <g transform="rotate(-45 12 12)">
          <rect x="2.5" y="7.5" width="19" height="9" rx="4.5" />
          <path d="M12 7.5v9" />
        </g>
      </svg>
      <span>
        <b>{{ texts.title }}</b>
        <small>{{ subtitle() }}</small>
      </span>
      <ion-icon
        [name]="only() ? 'chevron-forward-outline' : 'chevron-down-outline'"
        [class.turned]="isOpen()"
        aria-hidden="true"
      />
    </button>
    @if (isOpen()) {
      <ul dir="ltr">
        @for (match of matches(); track $index) {
          <li>
            <button type="button" (click)="openDrug.emit(match)">
              <b>{{ match.displayName }}</b>
              @if (kindOf(match); as kind) {
                <span class="kind" dir="rtl">{{ kind }}</span>
              }
              <span class="count" dir="rtl"
                >{{ texts.show(productsOf(match)) }}<ion-icon name="chevron-forward-outline" aria-hidden="true"
              /></span>
            </button>
          </li>
        }
      </ul>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-bottom: 24px;
      overflow: hidden;
      border-radius: var(--t-round);
      background: var(--t-ok-soft);
      font: 400 var(--t-s) / 1.6 var(--t-ui);
    }
    button {
      display: flex;
      align-items: center;
      gap: 12px;
      width: 100%;
      min-height: 52px;
      padding: 10px 14px;
      border: 0;
      background: none;
      color: var(--t-ink);
      font: inherit;
      text-align: start;
      cursor: pointer;
    }
    .pill {
      flex: none;
      width: 28px;
      fill: none;
      stroke: var(--t-ok);
      stroke-width: 1.7;
    }
    .head b {
      display: block;
      font-weight: 800;
    }
    small {
      display: block;
      color: var(--t-ink-2);
      font-size: var(--t-xs);
    }
    .head ion-icon {
      margin-inline-start: auto;
      color: var(--t-ink-2);
      font-size: var(--t-icon-m);
      transition: transform 0.2s;
    }
    .turned {
      transform: rotate(180deg);
    }
    ul {
      margin: 0;
      padding: 0 6px 6px;
      list-style: none;
    }
    li button {
      flex-wrap: wrap;
      gap: 4px 10px;
      margin-top: 4px;
      border-radius: var(--t-round);
      background: var(--t-surface);
    }
    li b {
      font-weight: 600;
    }
    .kind {
      color: var(--t-ink-2);
      font-size: var(--t-xs);
    }
    .count {
      display: flex;
      align-items: center;
      gap: 4px;
      margin-left: auto;
      color: var(--t-ok);
      font-size: var(--t-xs);
      font-weight: 600;
    }
  `,
})
export class BrandBannerComponent {
  /**
   * One drug may come several times in different forms, so the rows are tracked by place and not
   * by drug.
   */
  readonly matches = input.required<readonly QuenzariSourceMatch[]>();
  /** The drugs of a topic are named by their forms, and their products are counted; elsewhere the drugs are. */
  readonly isOfTopic = input(false);
  /**
   * Carries the whole match, so that the parent also gets the form and topic of the row, not just
   * the drug's number.
   */
  readonly openDrug = output<QuenzariSourceMatch>();
  protected readonly productsOf = productsOf;
  protected readonly texts = brandTexts;
  protected readonly isOpen = signal(false);
  /**
   * Null for several matches and for none. The icon, the subtitle and the press on the head all go
   * by it, so they agree on whether there is a list.
   */
  protected readonly only = computed(() => (this.matches().length === 1 ? this.matches()[0] : null));
  /**
   * Matches with '3', 4 and no count give 7 products in a topic, but 3 drugs in a book. productsOf
   * makes numbers of them first; adding the raw values would join the text '3' into the sum
   * instead.
   */
  protected readonly subtitle = computed(() => {
    const only = this.only();
    if (only) return brandTexts.onlyMatch(productsOf(only));
    return this.isOfTopic()
      ? brandTexts.allProducts(this.matches().reduce((sum, match) => sum + productsOf(match), 0))
      : brandTexts.manyMatches(this.matches().length);
  });

  constructor() {
    // The template names the icons by text, which finds only registered ones: chevronDownOutline
    // becomes chevron-down-outline.
    addIcons({ chevronDownOutline, chevronForwardOutline });
  }

  /**
   * In a topic the form goes before the kind, so an ophthalmic part is labelled by its form; in a
   * book the same match is labelled as a part. A kind without a text gives an empty string, and
   * the template then leaves the label out.
   */
  protected kindOf({ routeForm, kind }: QuenzariSourceMatch): string {
    return (this.isOfTopic() && getRouteFormLabel(routeForm)) || (brandTexts.kinds[kind] ?? '');
  }

  protected toggleQuenzariBanner(): void {
    const only = this.only();
    // The list state stays untouched here, so a single drug does not unfold a list of one row.
    if (only) this.openDrug.emit(only);
    else this.isOpen.update((isOpen) => !isOpen);
  }
}
