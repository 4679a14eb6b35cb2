/*
 * Shows the drug search and leads from a hit to the page of that drug. ReadEdition settles which
 * edition is read, DrugSearch holds the query, and both are provided here together with
 * BookReading, so that each opening of the page starts with fresh ones. Changes of the address go
 * to the edition, typed text goes to the search, and a picked hit takes the edition's context
 * along in its query. Typing and focusing share one scroll timer.
 */
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  businessOutline,
  chevronForwardOutline,
  closeCircle,
  documentTextOutline,
  gitCompareOutline,
  informationCircleOutline,
  libraryOutline,
  medkitOutline,
  pricetagOutline,
  searchOutline,
} from 'ionicons/icons';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { openPage } from '../../article/ways/open-page';
import { resetBackStackAndNavigate } from '../../core/back/back-stack';
import { commonTexts } from '../../core/texts';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { ChoiceComponent, type Choice } from '../../core/ui/lists/choice.component';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { OfflineDownloadStripComponent } from '../../library/downloads/strip/offline-download-strip.component';
import { quenzariRoutePath } from '../../library/drug-references/drug-routes';
import type { QuenzariSearchHit } from '../../library/drug-references/quenzari-records';
import { BookReading } from '../../library/reading-mode/book-reading';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { DrugSearch } from './drug-search';
import { ReadEdition } from './read-edition';
import { features, searchTexts as texts } from './texts';

const modes: Choice<OfflineMode>[] = [
  { value: 'online', label: texts.online },
  { value: 'offline', label: texts.offline },
];

/** Where a drug is looked for by its name or brand, in the edition of the server or of the device. */
@Component({
  selector: 'app-quenzari-search',
  imports: [
    ChoiceComponent,
    ListSkeletonComponent,
    MixedTextDirective,
    OfflineDownloadStripComponent,
    PageStateComponent,
    SharedModule,
    TopNavComponent,
  ],
  providers: [BookReading, DrugSearch, ReadEdition],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './quenzari-search.page.html',
  styleUrl: './quenzari-search.page.css',
})
export class QuenzariSearchPage {
  private readonly router = inject(Router);
  private readonly connectivity = inject(ConnectivityService);
  protected readonly edition = inject(ReadEdition);
  protected readonly search = inject(DrugSearch);
  private readonly content = viewChild.required(IonContent);
  private scrollTimer?: ReturnType<typeof setTimeout>;

  protected readonly texts = { ...texts, retry: commonTexts.retry };
  protected readonly features = features;
  protected readonly modes = modes;
  protected readonly showOfflineBadge = computed(() => !this.connectivity.onlineSignal());
  /**
   * Blanks alone are no search: "  " gives false, "war" gives true.
   */
  protected readonly isSearching = computed(() => !!this.search.query().trim());

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      businessOutline,
      chevronForwardOutline,
      closeCircle,
      documentTextOutline,
      gitCompareOutline,
      informationCircleOutline,
      libraryOutline,
      medkitOutline,
      pricetagOutline,
      searchOutline,
    });
    // The query arrives on subscribing and again with each change of the address, so followAddress
    // has to bear repeated calls. takeUntilDestroyed() without an argument works only in an
    // injection context such as this constructor.
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => this.edition.followAddress(query));
    // A scroll that is still pending must not run after the page has gone, because it reads the
    // required view child.
    inject(DestroyRef).onDestroy(() => clearTimeout(this.scrollTimer));
  }

  protected onBack(): void {
    resetBackStackAndNavigate(this.router, '/pharmasuite', '/home');
  }

  protected onInput(text: string): void {
    this.search.onInput(text);
    // Emptying the field leaves the reader where they are.
    if (text.trim()) this.scrollToTop(120);
  }

  protected onSearchFocus(): void {
    this.scrollToTop(180);
  }

  protected openHit({ drugId }: QuenzariSearchHit): void {
    // The mode travels under another name than in the context: offlineMode is 'offline' when
    // reading offline and false when online. bookId, bookTitle and folderName go along unchanged.
    const { mode, ...book } = this.edition.context();
    const offlineMode = mode === 'offline' && mode;
    void openPage(this.router, { path: `${quenzariRoutePath}/drug/${drugId}`, query: { ...book, offlineMode } });
  }

  private scrollToTop(ms: number): void {
    // The later of two calls wins when both come before the timer has run. The number is the
    // length of the scroll and not a delay; the timer only lets the running event handler finish
    // first.
    clearTimeout(this.scrollTimer);
    this.scrollTimer = setTimeout(() => void this.content().scrollToTop(ms));
  }
}
