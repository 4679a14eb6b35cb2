/*
 * Lists the texts that describe one product on a line, with a dot between neighbours.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { QuenzariProduct } from '../../library/drug-references/quenzari-records';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/** What a brand is: its Persian name, its form and what is in it. Persian and English take turns here. */
@Component({
  selector: 'app-product-parts',
  imports: [MixedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (part of parts(); track $index) {
      <span [class.of]="part === product().ingredients"
        ><span class="dot">{{ $first ? '' : ' · ' }}</span
        ><bdi [appMixedText]="part"></bdi
      ></span>
    }
  `,
  styles: `
    /* On phones what is in it gets a line of its own. */
    @media (max-width: 599px) {
      .of {
        display: block;
      }
      .of .dot {
        display: none;
      }
    }
  `,
})
export class ProductPartsComponent {
  readonly product = input.required<QuenzariProduct>();
  /**
   * Worked out again only when the product changes; the order here is the order on the page.
   */
  protected readonly parts = computed(() => {
    const { title_fa, dosage_form, ingredients } = this.product();
    // Missing and empty texts go before the template counts, so no dot stands beside nothing:
    // without `title_fa` the form comes first and has no dot, and the ingredients follow with one.
    return [title_fa, dosage_form, ingredients].filter((part) => !!part);
  });
}
