/*
 * Lists the updates of the category named in the address. Each new category id starts load, which
 * clears the page, looks the id up in the known categories and asks the service for the updates;
 * label, icon and subtitle are computed from the signals it sets. When the connection returns
 * after a failure, the same category is loaded again. Overlapping loads are told apart by a
 * request marker, so an earlier category's answer cannot appear under a later one.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { addIcons } from 'ionicons';
import { albumsOutline, alertCircleOutline, arrowBackOutline, cloudOfflineOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { openPage } from '../../article/ways/open-page';
import { latestRequest } from '../../core/state/latest-request';
import { addressChanges } from '../../core/back/address-changes';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { whatsNewTexts as texts } from './texts';
import { UpdateSkeletonComponent } from './update-skeleton.component';
import { addWhatsNewIcons } from './whats-new-icons';
import type { WhatsNewUpdate } from './whats-new-records';
import { findCategoryOption } from './whats-new-tables';
import { WhatsNewUpdateCardComponent } from './whats-new-update-card.component';
import { WhatsNewService } from './whats-new.service';

/** The newest updates of one category; notifications lead here. */
@Component({
  selector: 'app-whats-new-category',
  imports: [PageStateComponent, SharedModule, TopNavComponent, UpdateSkeletonComponent, WhatsNewUpdateCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './whats-new-category.page.html',
  styleUrls: ['./update-list.css', './whats-new-category.page.css'],
})
export class WhatsNewCategoryPage {
  private readonly connectivity = inject(ConnectivityService);
  private readonly router = inject(Router);
  private readonly whatsNewService = inject(WhatsNewService);
  private readonly requests = latestRequest();

  protected readonly texts = texts;
  protected readonly items = signal<WhatsNewUpdate[]>([]);
  /**
   * Starts true, so the subtitle does not claim an empty category before the first load.
   */
  protected readonly loading = signal(true);
  protected readonly loadError = signal('');
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());
  /**
   * An address without the parameter gives '', which is then looked up like any other id.
   */
  private readonly categoryId$ = addressChanges(inject(ActivatedRoute).paramMap, (params) => params.get('categoryId') ?? '');
  private readonly categoryId = toSignal(this.categoryId$, { initialValue: '' });
  private readonly option = computed(() => findCategoryOption(this.categoryId()));
  /**
   * An id that is not among the known categories is shown as it stands.
   */
  protected readonly categoryLabel = computed(() => this.option()?.label ?? this.categoryId());
  protected readonly categoryIcon = computed(() => this.option()?.icon ?? 'albums-outline');
  /**
   * The order matters: the count, and the claim that nothing is there, wait until loading ends.
   * After a failure the subtitle is empty, because an empty list then does not mean that there are
   * no updates.
   */
  protected readonly subtitle = computed(() => {
    if (this.loading()) return texts.loading;
    if (this.items().length) return texts.count(this.items().length);
    return this.loadError() ? '' : texts.noneYet;
  });

  constructor() {
    addWhatsNewIcons();
    addIcons({ albumsOutline, alertCircleOutline, arrowBackOutline, cloudOfflineOutline });
    // takeUntilDestroyed without an argument needs an injection context, so both subscriptions
    // belong in the constructor.
    this.categoryId$.pipe(takeUntilDestroyed()).subscribe((id) => void this.load(id));
    this.connectivity.isOnline$.pipe(takeUntilDestroyed()).subscribe((isOnline) => {
      // A list that loaded well is left alone when the connection comes back.
      if (isOnline && this.loadError()) void this.load();
    });
  }

  /**
   * The address subscription passes the id it has just received; a retry leaves it out and uses
   * the current one.
   */
  protected async load(id = this.categoryId()): Promise<void> {
    // Comes before the check for an unknown category, so that moving to such an id also makes a
    // pending answer outdated.
    const isCurrent = this.requests.begin();
    this.items.set([]);
    this.loadError.set('');
    const category = findCategoryOption(id)?.value;
    // An unknown id sends no request, so loading has to be false here or the page would wait for
    // good.
    this.loading.set(!!category);
    if (!category) return;
    // A failure comes as an error text in the answer; without one, '' clears the state.
    const { items, error = '' } = await firstValueFrom(this.whatsNewService.getUpdatesByCategory(category));
    if (!isCurrent()) return;
    this.items.set(items);
    this.loading.set(false);
    this.loadError.set(error);
  }

  protected onBack(): void {
    // Goes to a fixed page and not one step back, since someone coming from a notification may
    // have no list behind them.
    void openPage(this.router, { path: '/whats-new', query: {}, replaces: true });
  }
}
