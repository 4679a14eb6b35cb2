import { ChangeDetectionStrategy, Component, computed, effect, inject, input, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { merge } from 'rxjs';
import { openPage } from '../../article/ways/open-page';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { latestRequest } from '../../core/state/latest-request';
import { noInternetMessage } from '../../core/texts';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import type { MedicalBook } from '../../library/records/medical-book';
import type { SearchResult } from '../../library/records/search-results';
import { FoundListComponent } from './found-list.component';
import { FoundWays } from './found-ways';
import { lockedPackageText } from './locked-text';
import { ReferenceSearchController } from './reference-search-controller';
import { ReferenceSearchFieldComponent } from './reference-search-field.component';

/** The search of the clinical reference as a card on another page, read as the reference itself is. */
@Component({
  selector: 'app-uptodate-search-panel',
  imports: [FoundListComponent, IonIcon, ReferenceSearchFieldComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'ltr', '[class.sticky]': 'sticky()' },
  template: `
    <app-reference-search-field [search]="search" [icon]="true" />
    @if (search.showSearchSuggestions()) {
      <app-found-list [search]="search" (picked)="onSearchResultClick($event)" />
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
  private readonly router = inject(Router);
  private readonly uptodate = inject(UpToDateService);
  private readonly openings = latestRequest();

  readonly book = input<MedicalBook | null>(null);
  /** Stays at the top while the page scrolls below it. */
  readonly sticky = input(false);
  /** Place in the contents to which what is opened leads back. */
  readonly tocPath = input<string>();

  protected readonly search = new ReferenceSearchController(this.book);
  protected readonly lockedText = computed(() => {
    // A browser has no packages.
    if (isPlainWebBuild()) return this.connectivity.onlineSignal() ? '' : noInternetMessage;
    return lockedPackageText(this.uptodate.offlineState);
  });

  constructor() {
    addIcons({ informationCircleOutline });
    effect(() => {
      const book = this.book();
      if (!book) return;
      untracked(() => {
        void this.uptodate.syncOfflineStateForBook(book).catch(() => {});
        this.uptodate.syncOfflineContext(book);
      });
    });
    merge(this.uptodate.mode$, this.uptodate.offlineState$)
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        const book = this.book();
        if (book) this.uptodate.syncOfflineContext(book);
        if (!this.search.canSearch()) this.search.clearSearch();
      });
  }

  protected async onSearchResultClick(result: SearchResult): Promise<void> {
    const isCurrent = this.openings.begin();
    const searchedText = this.search.searchQuery();
    this.search.closeSearchSuggestions();
    const tocPath = this.tocPath();
    const place = tocPath ? { fromToc: true, tocPath } : undefined;
    const way = await this.found
      .findWay(result, { book: this.book(), mode: this.uptodate.mode, searchedText, place })
      .catch(() => null);
    if (way && isCurrent()) await openPage(this.router, way);
  }
}
