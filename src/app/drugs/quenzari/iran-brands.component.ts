/*
 * Lists the companies that make a drug and narrows them by a company query and a dose. The visible
 * list is computed from the input and both filters, so it follows any change of them. Which
 * companies stand open is kept apart, by name. Choosing a dose closes them all and then hands the
 * redrawn list to the parent, which may scroll to it.
 */
import { ChangeDetectionStrategy, Component, computed, ElementRef, inject, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmarkCircle, chevronDownOutline, searchOutline } from 'ionicons/icons';
import { anyDose, extractDoseOptions, filterBrands } from '../../article/drug-sheet/brand-filters';
import { DoseChoiceComponent } from '../../article/drug-sheet/dose-choice.component';
import { ProductPartsComponent } from '../../article/drug-sheet/product-parts.component';
import type { QuenzariManufacturer } from '../../library/drug-references/quenzari-records';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { brandListTexts } from './texts';

/** Who makes a drug in Iran, by company, brand and dose. */
@Component({
  selector: 'app-iran-brands',
  imports: [DoseChoiceComponent, IonIcon, MixedTextDirective, ProductPartsComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './iran-brands.component.html',
  styleUrl: './iran-brands.component.css',
})
export class IranBrandsComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly brands = input.required<readonly QuenzariManufacturer[]>();
  /** With the list that now holds only that dose. */
  readonly doseChosen = output<HTMLElement>();

  protected readonly texts = brandListTexts;
  protected readonly companyQuery = signal('');
  protected readonly doseFilter = signal(anyDose);
  /**
   * Taken from all brands and not from the filtered ones, so the other doses stay on offer after
   * one is chosen.
   */
  protected readonly doseOptions = computed(() => extractDoseOptions(this.brands()));
  protected readonly filteredIranBrands = computed(() => filterBrands(this.brands(), this.companyQuery(), this.doseFilter()));
  protected readonly openManufacturers = signal<ReadonlySet<string>>(new Set());

  constructor() {
    addIcons({ checkmarkCircle, chevronDownOutline, searchOutline });
  }

  protected setDoseFilter(dose: string): void {
    this.doseFilter.set(dose);
    this.openManufacturers.set(new Set());
    // The list has to be drawn before its place counts.
    setTimeout(() => {
      const list = this.element.querySelector<HTMLElement>('#qdi-iran-results');
      // Looked up only after the delay; if the list is no longer in the page, nothing is emitted.
      if (list) this.doseChosen.emit(list);
    }, 60);
  }

  protected toggleManufacturer(name: string): void {
    this.openManufacturers.update((open) => {
      // A copy, because a signal compares by reference: changing the same set would not redraw the
      // list.
      const changed = new Set(open);
      // delete returns false for a name that was not in the set, which means that the company was
      // closed and is to be opened.
      if (!changed.delete(name)) changed.add(name);
      return changed;
    });
  }
}
