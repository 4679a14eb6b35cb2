/*
 * Loads one clinical update by the id in the address and keeps it in signals for the template.
 * Both a changed id and a return of the connection after a failure lead to load(), which empties
 * the state, asks WhatsNewService and then fills item, loading and loadError. Sections, source
 * entries and the original article are computed from item, so they follow it without being set
 * themselves. Sharing works on the same item and is blocked while there is none.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  documentTextOutline,
  libraryOutline,
  openOutline,
  searchOutline,
  shareSocialOutline,
} from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { Opening } from '../../article/ways/opening';
import { addressChanges } from '../../core/back/address-changes';
import { navigateBack } from '../../core/back/back-stack';
import { latestRequest } from '../../core/state/latest-request';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { buildSections, originalArticleOf } from './detail-view';
import { shareWhatsNewUpdate } from './share-update';
import { buildSourceEntries, type SourceEntry } from './source-lines';
import { SourceNavService } from './source-nav.service';
import { SponsorBoxComponent } from './sponsor-box.component';
import { clinicalUpdateTexts, whatsNewTexts } from './texts';
import { impactClass, urgencyClass } from './tints';
import { UpdateEntryComponent } from './update-entry.component';
import { textDirection } from './update-text';
import type { WhatsNewUpdateDetail } from './whats-new-records';
import { categoryShortLabel } from './whats-new-tables';
import { WhatsNewService } from './whats-new.service';

/** One clinical update in full, with its sources a tap away. */
@Component({
  selector: 'app-whats-new-detail',
  imports: [MixedTextDirective, PageStateComponent, SharedModule, SponsorBoxComponent, TopNavComponent, UpdateEntryComponent],
  providers: [Opening, SourceNavService],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './whats-new-detail.page.html',
  styleUrls: ['./tints.css', './whats-new-detail.page.css'],
})
export class WhatsNewDetailPage {
  private readonly connectivity = inject(ConnectivityService);
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly sourceNav = inject(SourceNavService);
  protected readonly opening = inject(Opening);
  private readonly whatsNewService = inject(WhatsNewService);
  private readonly requests = latestRequest();
  /**
   * The id of the latest load, kept so that load() without an argument can repeat it after a
   * failure.
   */
  private id = '';

  /**
   * On a key that both tables have, clinicalUpdateTexts wins because it is spread last.
   */
  protected readonly texts = { ...whatsNewTexts, ...clinicalUpdateTexts };
  protected readonly item = signal<WhatsNewUpdateDetail | null>(null);
  /**
   * True from the start, since nothing has been answered before the first load ends.
   */
  protected readonly loading = signal(true);
  protected readonly loadError = signal('');
  protected readonly sharing = signal(false);
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());
  protected readonly sections = computed(() => buildSections(this.item()));
  protected readonly sourceEntries = computed(() => buildSourceEntries(this.item()?.source));
  protected readonly original = computed(() => originalArticleOf(this.item()));
  protected readonly impactClass = impactClass;
  protected readonly urgencyClass = urgencyClass;
  protected readonly textDir = textDirection;
  protected readonly categoryLabel = categoryShortLabel;

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      documentTextOutline,
      libraryOutline,
      openOutline,
      searchOutline,
      shareSocialOutline,
    });
    // A notification may open another update over this one.
    const ids = addressChanges(inject(ActivatedRoute).paramMap, (params) => params.get('id') ?? '');
    // The subscription lives as long as the page. takeUntilDestroyed() without an argument needs
    // an injection context, so this has to stay in the constructor.
    ids.pipe(takeUntilDestroyed()).subscribe((id) => void this.load(id));
    // Coming online repeats the load only while an error stands; an update that is already shown
    // is not fetched again.
    this.connectivity.isOnline$.pipe(takeUntilDestroyed()).subscribe((isOnline) => {
      if (isOnline && this.loadError()) void this.load();
    });
  }

  /**
   * Without an argument this repeats the last id. All state is reset before the request goes out,
   * so an error or item from an earlier load is gone while the new one runs.
   */
  protected async load(id = this.id): Promise<void> {
    this.id = id;
    // Must be taken before the await: it marks this call, so that its answer can be told from that
    // of a later one.
    const isCurrent = this.requests.begin();
    // Whoever shares now must not send the update before.
    this.item.set(null);
    this.loading.set(true);
    this.loadError.set('');
    // A result without an error text leaves loadError empty, even when item is null; the two
    // signals together tell a failed load from an update that does not exist.
    const { item, error = '' } = await firstValueFrom(this.whatsNewService.getUpdateById(id));
    // An outdated answer touches no signal. Clearing loading here would end the waiting state of
    // the newer request.
    if (!isCurrent()) return;
    this.item.set(item);
    this.loading.set(false);
    this.loadError.set(error);
  }

  /**
   * Entries of kind 'uptodate' get the in-app text; others show their address, or nothing when
   * they have none.
   */
  protected sourceHint({ kind, url }: SourceEntry): string {
    return kind === 'uptodate' ? clinicalUpdateTexts.inApp : (url ?? '');
  }

  protected openSourceEntry(entry: SourceEntry): void {
    void this.sourceNav.openSource(entry);
  }

  protected async onShare(): Promise<void> {
    // Read once, so the update being shared stays the same even if load() replaces the signal
    // meanwhile.
    const item = this.item();
    // A second tap while sharing is still under way does nothing.
    if (!item || this.sharing()) return;
    this.sharing.set(true);
    // A rejected share is swallowed so that the next line runs; otherwise sharing would stay true
    // and block later taps.
    await shareWhatsNewUpdate(item).catch(() => false);
    this.sharing.set(false);
  }

  protected onBack(): void {
    navigateBack(this.location, this.router, '/whats-new');
  }
}
