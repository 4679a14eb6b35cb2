/*
 * Shows the catalog of older editions and leads into the one that is tapped. The connection stream
 * drives the loading: coming online with an empty list fetches the catalog, and going offline
 * while loading starts a run that ends in the offline text. Both go through loadCatalog, where a
 * newer run makes an older one drop its result, so the list, the loading flag and the error belong
 * to one run.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { addIcons } from 'ionicons';
import { alertCircleOutline, archiveOutline, arrowBackOutline, chevronForwardOutline, cloudOfflineOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { openPage } from '../../article/ways/open-page';
import { latestRequest } from '../../core/state/latest-request';
import { connectionOr } from '../../core/transport/failure-text';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import type { ArchiveVersion } from '../../library/books/archive-editions';
import { BookService } from '../../library/books/book.service';
import { formatVersionLabel } from '../../toolkit/editions/version-label';
import { archiveTexts as texts, referenceTexts } from '../texts';

/** The older editions of the clinical reference, for study and exams. */
@Component({
  selector: 'app-reference-archive',
  imports: [ListSkeletonComponent, PageStateComponent, SharedModule, TopNavComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './reference-archive.page.html',
  styleUrls: ['../../core/ui/lists/rows.css', './reference-archive.page.css'],
})
export class ReferenceArchivePage {
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly router = inject(Router);
  private readonly requests = latestRequest();

  protected readonly texts = texts;
  protected readonly versionLabel = formatVersionLabel;
  protected readonly versions = signal<ArchiveVersion[]>([]);
  /**
   * True from the start, so that a first emission of "offline" passes the loading() test in the
   * constructor and ends the loading state with a text.
   */
  protected readonly loading = signal(true);
  protected readonly error = signal('');
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());

  constructor() {
    addIcons({ alertCircleOutline, archiveOutline, arrowBackOutline, chevronForwardOutline, cloudOfflineOutline });
    this.connectivity.isOnline$.pipe(takeUntilDestroyed()).subscribe((isOnline) => {
      // A list that is already shown stays when the connection comes or goes. An empty one, also
      // after a failure, is fetched again when the stream says online.
      if (isOnline && !this.versions().length) void this.loadCatalog();
      else if (!isOnline && this.loading()) void this.loadCatalog();
    });
  }

  protected async loadCatalog(): Promise<void> {
    const isCurrent = this.requests.begin();
    this.loading.set(true);
    this.error.set('');
    // Read once before the wait, so the error at the end fits the path taken here even if the
    // connection changes meanwhile.
    const isOnline = this.connectivity.isOnline;
    let why: string = texts.failed;
    const versions = isOnline
      ? await firstValueFrom(this.books.loadUptodateArchiveCatalog()).catch((failure: unknown) => {
          why = connectionOr(failure, texts.failed);
          return null;
        })
      : null;
    // An overtaken run must not switch off loading, which now belongs to the newer run.
    if (!isCurrent()) return;
    this.loading.set(false);
    this.versions.set(versions ?? []);
    // Offline gives the offline text, [] gives "none", and null after a failed request gives the
    // reason kept in why.
    if (!isOnline) this.error.set(texts.offline);
    else if (!versions?.length) this.error.set(versions ? texts.none : why);
  }

  protected openVersion({ id: bookId, folderName: folder, version, title }: ArchiveVersion): void {
    // A missing or blank folder name, such as "  ", becomes '' and the tap does nothing.
    const folderName = String(folder ?? '').trim();
    if (!folderName) return;
    const query = { folderName, version, title: title || referenceTexts.title, bookId };
    void openPage(this.router, { path: '/reference/archive/browse', query });
  }

  protected onBack(): void {
    void openPage(this.router, { path: '/reference', query: {}, replaces: true });
  }
}
