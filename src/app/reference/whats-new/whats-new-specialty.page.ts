/*
 * Lists the updates of the specialty named in the address, with a choice of category. The id
 * stream has two readers: a signal that gives the heading its label, and the subscription that
 * opens the feed. Loading, errors and the chosen category are held by SpecialtyFeed, which the
 * component provides itself, so each page instance has its own. The page adds the retry when the
 * connection returns.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  appsOutline,
  arrowBackOutline,
  checkmarkCircleOutline,
  chevronDownOutline,
  chevronUpOutline,
  cloudOfflineOutline,
  filterOutline,
} from 'ionicons/icons';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { openPage } from '../../article/ways/open-page';
import { addressChanges } from '../../core/back/address-changes';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { EndOfListComponent } from '../../core/ui/lists/end-of-list.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { SpecialtyFeed } from './specialty-feed';
import { whatsNewTexts } from './texts';
import { UpdateSkeletonComponent } from './update-skeleton.component';
import { addWhatsNewIcons } from './whats-new-icons';
import { categoryShortLabel, findSpecialty, whatsNewCategoryOptions } from './whats-new-tables';
import { WhatsNewUpdateCardComponent } from './whats-new-update-card.component';

/** The updates of one specialty, all or of one category. */
@Component({
  selector: 'app-whats-new-specialty',
  imports: [
    EndOfListComponent,
    PageStateComponent,
    SharedModule,
    TopNavComponent,
    UpdateSkeletonComponent,
    WhatsNewUpdateCardComponent,
  ],
  providers: [SpecialtyFeed],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './whats-new-specialty.page.html',
  styleUrls: ['./update-list.css', './whats-new-specialty.page.css'],
})
export class WhatsNewSpecialtyPage {
  private readonly connectivity = inject(ConnectivityService);
  private readonly router = inject(Router);
  protected readonly feed = inject(SpecialtyFeed);

  protected readonly texts = whatsNewTexts;
  protected readonly categoryOptions = whatsNewCategoryOptions;
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());
  protected readonly categoryFiltersOpen = signal(false);
  /**
   * No chosen category becomes '', for which categoryShortLabel gives '' back, and so the text for
   * all is shown. A chosen 'drug_updates' shows 'Drug'.
   */
  protected readonly selectedCategoryLabel = computed(
    () => categoryShortLabel(this.feed.selectedCategory() ?? '') || whatsNewTexts.all,
  );
  private readonly specialtyId$ = addressChanges(inject(ActivatedRoute).paramMap, (params) => params.get('specialtyId') ?? '');
  /**
   * Empty until the stream gives its first id; the label is then empty too.
   */
  private readonly specialtyId = toSignal(this.specialtyId$, { initialValue: '' });
  /**
   * An id that is not in the table is shown as it stands: 'cardiology' gives 'Cardiology', but
   * 'cardio' stays 'cardio'.
   */
  protected readonly specialtyLabel = computed(() => findSpecialty(this.specialtyId())?.label ?? this.specialtyId());

  constructor() {
    // Both calls register icons by name; a template that uses a further icon needs it added to one
    // of them.
    addWhatsNewIcons();
    addIcons({
      alertCircleOutline,
      appsOutline,
      arrowBackOutline,
      checkmarkCircleOutline,
      chevronDownOutline,
      chevronUpOutline,
      cloudOfflineOutline,
      filterOutline,
    });
    // Runs for a changed id as well, so moving to another specialty within the same page instance
    // opens the feed anew.
    this.specialtyId$.pipe(takeUntilDestroyed()).subscribe((id) => this.feed.open(id));
    this.connectivity.isOnline$.pipe(takeUntilDestroyed()).subscribe((isOnline) => {
      // Only a failed feed is tried again; a list that loaded well is left alone when the
      // connection returns.
      if (isOnline && this.feed.loadError()) void this.feed.tryAgain();
    });
  }

  protected onBack(): void {
    // The target is named outright and no history is read here, so it is the same however the
    // reader came to this page.
    void openPage(this.router, { path: '/whats-new', query: {}, replaces: true });
  }
}
