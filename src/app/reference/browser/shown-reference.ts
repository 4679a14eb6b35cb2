/*
 * Holds the state of the reference on its home page and keeps it in step with the mode, the
 * package and the connection. A switch goes to UpToDateService and comes back through mode$, from
 * where followMode decides whether to load. A load sets the book or the error, then syncs the
 * offline context and emits on changes, in that order, since listeners read the result at once.
 * Package state and update check follow on their own without holding up the page.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom, skip, Subject } from 'rxjs';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { latestRequest } from '../../core/state/latest-request';
import { isSessionConflictMessage } from '../../core/transport/api-error-message';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { errorText } from '../../core/transport/failure-text';
import { noInternetMessage } from '../../core/texts';
import type { UpdateCheckResult } from '../../library/clinical-reference/reference-update';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { lockedReferenceText, versionLabelOf } from './reference-state';
import { UpToDateUpdateAlertService } from './uptodate-update-alert.service';

/** The clinical reference on its home page: its record, how it is read, its package, and whether there is a newer one. */
@Injectable()
export class ShownReference {
  private readonly connectivity = inject(ConnectivityService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly uptodate = inject(UpToDateService);
  private readonly uptodateUpdateAlert = inject(UpToDateUpdateAlertService);
  /**
   * Lets a load find out after its wait whether another has begun since.
   */
  private readonly loads = latestRequest();
  /**
   * True while a check for a newer package runs; further requests are dropped then, not queued.
   */
  private checkingUpdate = false;

  readonly book = signal<MedicalBook | null>(null);
  /**
   * Starts true, so the page counts as loading before the first load begins, and loadIfMissing
   * holds back until that load has ended.
   */
  readonly loadingBook = signal(true);
  readonly loadError = signal('');
  readonly updateCheck = signal<UpdateCheckResult | null>(null);
  readonly mode = computed(() => this.uptodate.mode);
  readonly offlineState = computed(() => this.uptodate.offlineState);
  readonly canShowContent = computed(() => this.uptodate.canShowContent);
  readonly showOfflineBadge = computed(() => !this.connectivity.onlineSignal());
  readonly onlineUnavailable = computed(() => this.mode() === 'online' && this.showOfflineBadge());
  /**
   * The server's version if it is newer, otherwise null: also before the first check.
   */
  readonly availableUpdateVersion = computed(() => {
    const check = this.updateCheck();
    return check?.updateAvailable ? check.serverVersion : null;
  });
  readonly versionLabel = computed(() => versionLabelOf(this.mode(), this.updateCheck(), this.book()));
  /**
   * A session conflict is kept in loadError but not shown on this page, and lockedText builds on
   * this filtered text for the same reason.
   */
  readonly visibleLoadError = computed(() => (isSessionConflictMessage(this.loadError()) ? '' : this.loadError()));
  readonly lockedText = computed(() =>
    lockedReferenceText(this.onlineUnavailable(), this.visibleLoadError(), this.offlineState()),
  );
  /** Above everything else. Where there is a switch between the modes, the search says that the connection is gone. */
  readonly pageNotice = computed(() => (isPlainWebBuild() && this.onlineUnavailable() ? noInternetMessage : ''));

  /** Emits when other contents may have to be shown; "locked" when the search may have become impossible, too. */
  readonly changes = new Subject<'contents' | 'locks'>();

  constructor() {
    this.uptodate.syncOfflineContext(null);
    // The skips here and below count on each stream emitting its present value on subscribing. The
    // page starts the first load itself, so just later changes matter.
    this.uptodate.mode$.pipe(skip(1), takeUntilDestroyed()).subscribe((mode) => this.followMode(mode));
    this.uptodate.offlineState$.pipe(skip(1), takeUntilDestroyed()).subscribe(() => {
      // Synced before the emission, so that listeners asking canShowContent get the answer for the
      // new package state.
      this.uptodate.syncOfflineContext(this.book());
      void this.refreshUpdateCheck();
      this.changes.next('locks');
    });
    this.connectivity.isOnline$.pipe(skip(1), takeUntilDestroyed()).subscribe((isOnline) => {
      // Reading from the package does not depend on the connection.
      if (this.mode() !== 'online') return;
      this.changes.next('contents');
      // The page was opened while the server was away.
      if (isOnline) this.loadIfMissing();
    });
  }

  /** The page is in front again: other pages may have read another book, or asked the server anew. */
  resume(): void {
    // With no book there is nothing to sync. A load still under way does it at its end.
    if (!this.book()) return;
    this.uptodate.syncOfflineContext(this.book());
    this.loadIfMissing();
  }

  /**
   * Only hands the mode on; loading and notifying happen in followMode once mode$ emits.
   */
  onModeChange(mode: OfflineMode): void {
    if (mode === this.mode()) return;
    if (mode === 'offline') this.loadError.set('');
    this.uptodate.setMode(mode);
  }

  async reloadUpToDateBook(): Promise<void> {
    const isCurrent = this.loads.begin();
    this.loadingBook.set(true);
    try {
      const book = await firstValueFrom(this.uptodate.loadUpToDateBook());
      // An overtaken load leaves loadingBook alone, as the newer one is still using it.
      if (!isCurrent()) return;
      this.loadError.set('');
      this.book.set(this.downloads.enrichBookWithOfflineMetadata(book));
      // Not awaited, so the book shows before its package has been looked at.
      void this.syncPackage();
    } catch (failure) {
      if (!isCurrent()) return;
      // A book from an earlier load stays in place; only the error is new.
      this.loadError.set(errorText(failure, noInternetMessage));
    }
    // Reached after success and failure alike. Loading ends and the context is synced before the
    // emission, because ReferenceContents then reads the book and canShowContent.
    this.loadingBook.set(false);
    this.uptodate.syncOfflineContext(this.book());
    this.changes.next('contents');
  }

  private followMode(mode: OfflineMode): void {
    if (mode === 'offline') this.loadError.set('');
    this.uptodate.syncOfflineContext(this.book());
    this.changes.next('locks');
    // Going online always loads afresh. Going offline does so only when the book is missing or its
    // url is blank, such as "  ".
    if (mode === 'online' || !this.book()?.url?.trim()) void this.reloadUpToDateBook();
  }

  private loadIfMissing(): void {
    // A load that is already running is not restarted, so a return to the page and a returning
    // connection together cause one request.
    if (this.mode() === 'online' && !this.uptodate.serverPackageReady && !this.loadingBook()) void this.reloadUpToDateBook();
  }

  private async syncPackage(): Promise<void> {
    // A failed sync is passed over so that the update check still takes place.
    await this.uptodate.syncOfflineStateForBook(this.book()).catch(() => {});
    await this.refreshUpdateCheck();
  }

  private async refreshUpdateCheck(): Promise<void> {
    if (this.checkingUpdate) return;
    this.checkingUpdate = true;
    try {
      const check = await this.uptodate.checkForUpdate(this.book());
      this.updateCheck.set(check);
      // Not awaited: the flag is released while an alert is still open, and the alert service
      // itself keeps a second one from appearing.
      void this.uptodateUpdateAlert.presentIfNeeded(check, this.book());
    } catch {
      // What was known before still holds.
    } finally {
      // Released after a failure too, otherwise no later check would get past the test at the top.
      this.checkingUpdate = false;
    }
  }
}
