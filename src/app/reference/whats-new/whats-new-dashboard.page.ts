/*
 * Shows the specialties with their update counts and leads to the page of the chosen one. Counts
 * are loaded whenever the page is entered, and again when the connection returns after a failure;
 * the list is computed from the counts. A failed refresh leaves earlier counts on show but sets
 * the error, and that error also changes what a tap does: a zero is trusted only when the last
 * answer was good.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { addIcons } from 'ionicons';
import { arrowBackOutline, cloudOfflineOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { openPage } from '../../article/ways/open-page';
import { resetBackStackToWhatsNew } from '../../core/back/back-stack';
import { latestRequest } from '../../core/state/latest-request';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { SharedModule } from '../../core/ui/shared.module';
import { resetToHome } from '../../toolkit/back/reader-back-navigation';
import { whatsNewTexts as texts } from './texts';
import { addWhatsNewIcons } from './whats-new-icons';
import { buildSpecialtyList, type WhatsNewSpecialty } from './whats-new-tables';
import { WhatsNewService } from './whats-new.service';

/** All specialties with the number of their updates, those with the most first. */
@Component({
  selector: 'app-whats-new-dashboard',
  imports: [SharedModule, TopNavComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './whats-new-dashboard.page.html',
  styleUrl: './whats-new-dashboard.page.css',
})
export class WhatsNewDashboardPage {
  private readonly connectivity = inject(ConnectivityService);
  private readonly dialogs = inject(DialogsService);
  private readonly router = inject(Router);
  private readonly whatsNewService = inject(WhatsNewService);
  /**
   * Entering the page and regaining the connection can start loads that overlap; only the latest
   * may write its answer.
   */
  private readonly requests = latestRequest();

  protected readonly texts = texts;
  /**
   * Twelve empty slots that carry no data, only a number of repeats for the template.
   */
  protected readonly placeholders = Array.from({ length: 12 });
  /**
   * Null means that no answer has come yet, which differs from an answer with an empty map: null
   * gives an empty list, while a map goes to buildSpecialtyList.
   */
  protected readonly specialtyCounts = signal<ReadonlyMap<string, number> | null>(null);
  protected readonly specialties = computed(() => {
    const counts = this.specialtyCounts();
    return counts ? buildSpecialtyList(counts) : [];
  });
  protected readonly loading = signal(true);
  protected readonly loadError = signal('');
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());

  constructor() {
    addWhatsNewIcons();
    addIcons({ arrowBackOutline, cloudOfflineOutline });
    // Does not start the first load, because the error is still empty then; ionViewWillEnter does
    // that.
    this.connectivity.isOnline$.pipe(takeUntilDestroyed()).subscribe((isOnline) => {
      if (isOnline && this.loadError()) void this.loadDashboard();
    });
  }

  /** Counts are asked for at each visit: an old zero would deny what came since. */
  ionViewWillEnter(): void {
    // Ionic calls this hook on every entry, also when it kept the page alive and the constructor
    // does not run again.
    resetBackStackToWhatsNew();
    void this.loadDashboard();
  }

  protected async loadDashboard(): Promise<void> {
    const isCurrent = this.requests.begin();
    // The old error and counts stay until the answer comes. During a retry, selectSpecialty
    // therefore still treats the counts as uncertain.
    this.loading.set(true);
    const { counts, ok, error = '' } = await firstValueFrom(this.whatsNewService.getSpecialtyCounts());
    if (!isCurrent()) return;
    this.loading.set(false);
    this.loadError.set(error);
    // A failed answer is stored only when there is nothing yet, so the list can still be built;
    // later failures do not overwrite good counts.
    if (ok || !this.specialtyCounts()) this.specialtyCounts.set(counts);
  }

  protected specialtyUpdateCount(id: string): number {
    // Looks up the id in lower case, so the keys of the map must be lower case: "Cardiology" finds
    // the count under "cardiology". A missing key counts as 0.
    return this.specialtyCounts()?.get(id.toLowerCase()) ?? 0;
  }

  /** Without a good answer nobody knows whether a specialty has updates: its own page then asks. */
  protected selectSpecialty(specialty: WhatsNewSpecialty): void {
    // With a good answer and a count of 0 an alert takes the place of an empty page. After a
    // failure the specialty opens whatever its count.
    if (!this.loadError() && this.specialtyUpdateCount(specialty.id) <= 0) return this.presentNoUpdatesAlert(specialty);
    void openPage(this.router, { path: `/whats-new/specialty/${specialty.id}`, query: {} });
  }

  private presentNoUpdatesAlert({ label }: WhatsNewSpecialty): void {
    void this.dialogs.alert({
      header: label,
      subHeader: texts.noneHeader,
      message: texts.none,
      buttons: [{ text: texts.gotIt, role: 'cancel' }],
    });
  }

  protected onBack(): void {
    resetToHome(this.router);
  }
}
