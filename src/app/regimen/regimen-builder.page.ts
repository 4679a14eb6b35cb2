/*
 * Ties the drug search, the regimen, the chosen book and the analysis together for the template.
 * Its providers belong to the component, so these parts share one Regimen and one RegimenAnalysis
 * for as long as the page lives. Computed signals decide what can be used, and two effects remove
 * outdated errors and searches. A new address or leaving the page stops a running check, while
 * entering it reloads the regimen from the store.
 */
import { ChangeDetectionStrategy, Component, computed, effect, ElementRef, inject, viewChild } from '@angular/core';
import { Location } from '@angular/common';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { addIcons } from 'ionicons';
import { addOutline, alertCircleOutline, arrowBackOutline, closeOutline, copyOutline, lockClosedOutline } from 'ionicons/icons';
import { TopNavComponent } from '../account/top-nav/top-nav.component';
import { EditionNoteComponent } from '../article/edition-note.component';
import { navigateBack } from '../core/back/back-stack';
import { ConnectivityService } from '../core/transport/connectivity.service';
import { ChoiceComponent, type Choice } from '../core/ui/lists/choice.component';
import { leaveEntry } from '../core/ui/lists/leave-entry';
import { SearchFieldComponent } from '../core/ui/lists/search-field.component';
import { loadAhead } from '../core/ui/load-ahead';
import { SharedModule } from '../core/ui/shared.module';
import { OfflineDownloadStripComponent } from '../library/downloads/strip/offline-download-strip.component';
import { BookReading } from '../library/reading-mode/book-reading';
import type { OfflineMode } from '../library/records/reader-navigation';
import { CarriedDrugs } from './carried-drugs';
import { canBeChecked, sameDrugs, sameDrugText } from './checked-drugs';
import { CheckerBook } from './checker-book';
import { DrugInteractionsService } from './drug-interactions.service';
import { DrugSearch } from './drug-search';
import { Regimen } from './regimen';
import { RegimenAnalysis } from './regimen-analysis';
import { isIncluded, regimenKey, type RegimenDrug } from './regimen.store';
import { builderTexts as texts, serviceTexts } from './texts';

const modes: Choice<OfflineMode>[] = [
  { value: 'online', label: texts.online },
  { value: 'offline', label: texts.offline },
];

/** Where a patient's drugs are gathered and sent to be checked against each other. */
@Component({
  selector: 'app-ai',
  imports: [
    EditionNoteComponent,
    ChoiceComponent,
    OfflineDownloadStripComponent,
    SearchFieldComponent,
    SharedModule,
    TopNavComponent,
  ],
  providers: [BookReading, CarriedDrugs, CheckerBook, DrugSearch, Regimen, RegimenAnalysis],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './regimen-builder.page.html',
  styleUrl: './regimen-builder.page.css',
})
export class AiPage {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly connectivity = inject(ConnectivityService);
  protected readonly book = inject(CheckerBook);
  protected readonly search = inject(DrugSearch);
  protected readonly regimen = inject(Regimen);
  protected readonly analysis = inject(RegimenAnalysis);
  protected readonly carried = inject(CarriedDrugs);
  /**
   * Read as an element rather than as the component, so that `add` can find the input inside it.
   */
  private readonly searchField = viewChild(SearchFieldComponent, { read: ElementRef<HTMLElement> });

  protected readonly texts = texts;
  protected readonly modes = modes;
  /**
   * Worked out once when the page is created. An empty text means that the service is available.
   */
  protected readonly unavailableMessage = inject(DrugInteractionsService).isAvailable() ? '' : serviceTexts.unsupported;
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());
  protected readonly headerTitle = computed(() => {
    const { bookTitle } = this.book.address();
    // A title that already ends in "drug interactions", in any letter case, stands as it is.
    // Another title is worded by `titleOf`, and an empty one gives way to the general title.
    return /drug interactions$/i.test(bookTitle) ? bookTitle : bookTitle ? texts.titleOf(bookTitle) : texts.title;
  });
  protected readonly canUseDrugInteractions = computed(() => !this.unavailableMessage && this.book.canBeAsked());
  /**
   * Only included drugs count: with three in the list and two of them switched off, one is left
   * and there is nothing to compare.
   */
  protected readonly hasTwo = computed(() => this.regimen.includedDrugs().length >= 2);
  /**
   * Analysis also waits for `lookingUp`, because carried drugs may still have negative ids until
   * they are renumbered.
   */
  protected readonly canAnalyze = computed(
    () => this.canUseDrugInteractions() && this.hasTwo() && !this.analysis.analyzing() && !this.carried.lookingUp(),
  );
  protected readonly sameDrugTexts = computed(() => sameDrugs(this.regimen.selectedDrugs()).map(sameDrugText));
  protected readonly key = regimenKey;
  protected readonly leaveEntry = leaveEntry;
  protected readonly isIncluded = isIncluded;
  protected readonly canBeChecked = canBeChecked;
  /**
   * Every type other than 'trade' is shown as generic.
   */
  protected readonly typeLabel = ({ entryType }: RegimenDrug) => (entryType === 'trade' ? texts.trade : texts.generic);

  constructor() {
    addIcons({ addOutline, alertCircleOutline, arrowBackOutline, closeOutline, copyOutline, lockClosedOutline });
    loadAhead(() => import('./interaction-results.page'));
    // The query map emits its current value on subscription, so the book follows the address
    // during construction too, not only on later changes.
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => {
        // Stopped before the book changes, so that an answer asked for under the old address
        // cannot open results under the new one.
        this.analysis.stop();
        this.book.followAddress(query);
      });
    // Runs again when `canUseDrugInteractions` changes. Once checks become impossible, the search
    // hits and the last error no longer apply.
    effect(() => {
      if (this.canUseDrugInteractions()) return;
      this.search.clear();
      this.analysis.analyzeError.set('');
    });
    effect(() => {
      // These two reads only register the signals with the effect. Without them it would run once,
      // and an error about an earlier regimen would stay beside the changed one. Setting the error
      // does not trigger it, as the error is not read here.
      this.regimen.selectedDrugs();
      this.regimen.includeDuplicateTherapy();
      this.analysis.analyzeError.set('');
    });
  }

  /**
   * Ionic can keep a page alive beneath others, so the constructor does not run on each return.
   * Restoring here picks up what was changed in the store meanwhile.
   */
  ionViewWillEnter(): void {
    this.regimen.restore();
    this.book.resume();
  }

  /**
   * The component may outlive this moment, so a late answer has to be cut off here instead of on
   * destruction.
   */
  ionViewWillLeave(): void {
    this.search.stop();
    this.analysis.stop();
  }

  protected add(drug: RegimenDrug): void {
    // A drug that is already listed is not added twice, but the search is still cleared and the
    // field focused.
    this.regimen.add(drug);
    this.search.clear();
    // The next drug can be typed at once.
    this.searchField()?.nativeElement.querySelector('input')?.focus();
  }

  protected onBack(): void {
    navigateBack(this.location, this.router, this.book.backUrl());
  }
}
