/*
 * Puts the search field, the choice of view and the list of results into one card, all fed by a
 * single controller that the card creates from its own book input. When the book arrives, or the
 * service changes its mode or offline state, the card passes the book on to the service, and it
 * empties the search once searching is no longer possible. A picked result is handed to Opening
 * together with where it was found.
 */
import { ChangeDetectionStrategy, Component, computed, effect, inject, input, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { merge } from 'rxjs';
import { Opening } from '../../article/ways/opening';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { noInternetMessage } from '../../core/texts';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { ChoiceComponent } from '../../core/ui/lists/choice.component';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import type { MedicalBook } from '../../library/records/medical-book';
import type { SearchResult } from '../../library/records/search-results';
import { referenceSearchTexts } from '../texts';
import { ChosenView } from './chosen-view';
import { FoundListComponent } from './found-list.component';
import { FoundWays } from './found-ways';
import { lockedPackageText } from './locked-text';
import { ReferenceSearchController } from './reference-search-controller';
import { ReferenceSearchFieldComponent } from './reference-search-field.component';

/** The search of the clinical reference as a card on another page, read as the reference itself is. */
@Component({
  selector: 'app-uptodate-search-panel',
  imports: [ChoiceComponent, FoundListComponent, IonIcon, ReferenceSearchFieldComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'ltr', '[class.sticky]': 'sticky()' },
  template: `
    <app-reference-search-field [search]="search" [icon]="true" />
    @if (chosen.isOffered()) {
      <div class="view" (mousedown)="$event.preventDefault()">
        {{ texts.opensAs }}
        <app-choice
          [quiet]="true"
          [label]="texts.opensAs"
          [choices]="texts.topicViews"
          [value]="chosen.view()"
          (picked)="chosen.choose($event)"
        />
      </div>
    }
    @if (search.showSearchSuggestions()) {
      <app-found-list [search]="search" [opening]="opening.entry()" (picked)="onSearchResultClick($event)" />
    }
    @if (!search.canSearch()) {
      <p>
        <ion-icon name="information-circle-outline" aria-hidden="true" /><span dir="auto">{{ lockedText() }}</span>
      </p>
    }
  `,
  styleUrl: './uptodate-search-panel.component.css',
})
export class UpToDateSearchPanelComponent {
  private readonly connectivity = inject(ConnectivityService);
  private readonly found = inject(FoundWays);
  private readonly uptodate = inject(UpToDateService);

  readonly book = input<MedicalBook | null>(null);
  /** Stays at the top while the page scrolls below it. */
  readonly sticky = input(false);
  /** Place in the contents to which what is opened leads back. */
  readonly tocPath = input<string>();

  protected readonly chosen = inject(ChosenView);
  protected readonly texts = referenceSearchTexts;
  /**
   * Inside the contents page this is the instance that page provides, so both know of the same
   * entry being opened.
   */
  protected readonly opening = inject(Opening);
  /**
   * Gets the signal, not its value, so a book that is set later still reaches the controller. The
   * book field must therefore be declared above.
   */
  protected readonly search = new ReferenceSearchController(this.book);
  /**
   * In a plain web build only the connection matters: the text is empty online and tells of the
   * missing internet otherwise. Elsewhere the state of the offline package decides.
   */
  protected readonly lockedText = computed(() => {
    // A browser has no packages.
    if (isPlainWebBuild()) return this.connectivity.onlineSignal() ? '' : noInternetMessage;
    return lockedPackageText(this.uptodate.offlineState);
  });

  constructor() {
    addIcons({ informationCircleOutline });
    // Only the book is tracked. Without untracked, signals read inside the service calls would
    // start this effect again.
    effect(() => {
      const book = this.book();
      if (!book) return;
      untracked(() => {
        // Runs on in the background: the context below is set without waiting for it, and a
        // failure is dropped.
        void this.uptodate.syncOfflineStateForBook(book).catch(() => {});
        this.uptodate.syncOfflineContext(book);
      });
    });
    merge(this.uptodate.mode$, this.uptodate.offlineState$)
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        const book = this.book();
        if (book) this.uptodate.syncOfflineContext(book);
        // A change that leaves searching possible keeps the text and the results.
        if (!this.search.canSearch()) this.search.clearSearch();
      });
  }

  /**
   * Text, mode and place are read at the tap, before the way is looked up, so typing during the
   * lookup does not change what goes along. Without a tocPath the place is undefined, and the
   * result does not count as opened from the contents.
   */
  protected onSearchResultClick(result: SearchResult): void {
    const tocPath = this.tocPath();
    const place = tocPath ? { fromToc: true, tocPath } : undefined;
    const searchedText = this.search.searchQuery();
    const from = { book: this.book(), mode: this.uptodate.mode, searchedText, place };
    void this.opening.open(result, () => this.found.findWay(result, from)).catch(() => {});
  }
}
