/*
 * Loads the brands of a drug when one of the three inputs changes and derives what is on view from
 * the answer by signals. The answer lands in `detail`; from it come the dose choices and the
 * brands narrowed by query and dose, which are then split into featured and other companies. A new
 * request cancels the one before it and puts loading, error, answer and choices back to their
 * start. The sheet also takes the focus when it appears and gives it back when it goes.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { businessOutline, chevronDownOutline, closeOutline, searchOutline, starOutline } from 'ionicons/icons';
import type { Subscription } from 'rxjs';
import { failureText } from '../../core/transport/failure-text';
import { FailureNoticeComponent } from '../../core/ui/failure-notice.component';
import type { QuenzariDrugDetail } from '../../library/drug-references/quenzari-records';
import { QuenzariService } from '../../library/drug-references/quenzari.service';
import { drugSheetTexts } from '../texts';
import { anyDose, extractDoseOptions, filterBrands, splitFeatured } from './brand-filters';
import { DoseChoiceComponent } from './dose-choice.component';
import { ProductPartsComponent } from './product-parts.component';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

const tones = ['emerald', 'sky', 'indigo', 'teal'];

/**
 * The Iranian brands of one drug, in a sheet over the page. It is always read from the server, whatever the page
 * behind is read from. Whoever shows it takes it away on `closed`.
 */
@Component({
  selector: 'app-quenzari-drug-sheet',
  imports: [FailureNoticeComponent, DoseChoiceComponent, IonIcon, MixedTextDirective, NgTemplateOutlet, ProductPartsComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { tabindex: '-1', '(keydown.escape)': 'closed.emit()', '(click)': '$event.stopPropagation()' },
  templateUrl: './drug-sheet.component.html',
  styleUrl: './drug-sheet.component.css',
})
export class QuenzariDrugSheetComponent {
  private readonly quenzari = inject(QuenzariService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly drugId = input(0);
  readonly utdId = input('');
  readonly routeForm = input('');
  readonly closed = output();

  protected readonly texts = drugSheetTexts;
  protected readonly loading = signal(true);
  protected readonly error = signal('');
  protected readonly detail = signal<QuenzariDrugDetail | null>(null);
  protected readonly query = signal('');
  protected readonly doseFilter = signal(anyDose);
  private readonly openManufacturers = signal<ReadonlySet<string>>(new Set());

  private readonly brands = computed(() => this.detail()?.iranBrands ?? []);
  /**
   * Counted before query and dose apply, which tells a drug without brands from a search that
   * finds none.
   */
  protected readonly hasBrands = computed(() => this.brands().length > 0);
  protected readonly doseOptions = computed(() => extractDoseOptions(this.brands()));
  protected readonly filteredBrands = computed(() => filterBrands(this.brands(), this.query(), this.doseFilter()));
  /**
   * Split after filtering, so a pinned company without a matching product is not featured.
   */
  protected readonly shown = computed(() => splitFeatured(this.filteredBrands(), this.detail()?.pinnedManufacturers));

  constructor() {
    addIcons({ businessOutline, chevronDownOutline, closeOutline, searchOutline, starOutline });
    effect((cleanUp) => {
      const drugId = this.drugId();
      // Read ahead of the early return, so all three inputs are tracked whichever way the run
      // ends.
      const options = { utdId: this.utdId() || undefined, routeForm: this.routeForm() || undefined, forceOnline: true };
      if (!drugId) return;
      // Signals read while the request starts do not become dependencies of this effect.
      const request = untracked(() => this.load(drugId, options));
      // Happens before the next run and on destroy; without it a slow answer for drug 1 could
      // overwrite that for drug 2.
      cleanUp(() => request.unsubscribe());
    });
    // Remembered before the sheet takes the focus; afterwards the sheet itself would be the active
    // element.
    const focused = document.activeElement as HTMLElement | null;
    afterNextRender(() => this.element.focus({ preventScroll: true }));
    inject(DestroyRef).onDestroy(() => focused?.focus({ preventScroll: true }));
  }

  protected setDoseFilter(dose: string): void {
    this.doseFilter.set(dose);
    this.openManufacturers.set(new Set());
  }

  protected toggle(manufacturer: string): void {
    this.openManufacturers.update((open) => {
      // A copy, because a signal that gets the same Set back sees no change and updates nothing.
      const changed = new Set(open);
      // `delete` is true only where the name was present, so an open company closes and a closed
      // one is added.
      if (!changed.delete(manufacturer)) changed.add(manufacturer);
      return changed;
    });
  }

  /** While somebody searches, what was found shows at once. */
  protected isOpen(manufacturer: string): boolean {
    // Blanks alone are no search. Searching leaves the set as it is, so clearing the query brings
    // back what was opened by hand.
    return !!this.query().trim() || this.openManufacturers().has(manufacturer);
  }

  protected toneOf(place: number): string {
    // Starts over after the last tone: place 5 gives 5 % 4 = 1, which is 'sky'.
    return tones[place % tones.length];
  }

  private load(drugId: number, options: Parameters<QuenzariService['drug']>[1]): Subscription {
    this.loading.set(true);
    this.error.set('');
    this.detail.set(null);
    this.query.set('');
    // A dose kept from the last drug could match nothing here; this also closes the opened
    // companies.
    this.setDoseFilter(anyDose);
    return this.quenzari.drug(drugId, options).subscribe({
      next: (detail) => {
        this.detail.set(detail);
        this.loading.set(false);
      },
      error: (failure: unknown) => {
        this.error.set(failureText(failure, drugSheetTexts.loadFailed));
        this.loading.set(false);
      },
    });
  }
}
