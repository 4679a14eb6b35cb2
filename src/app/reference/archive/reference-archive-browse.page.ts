import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  cloudOfflineOutline,
  informationCircleOutline,
  lockClosedOutline,
  searchOutline,
} from 'ionicons/icons';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { ContentsCardComponent } from '../../article/contents/contents-card.component';
import { ContentsLevels, levelFailure } from '../../article/contents/contents-levels';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { TopicWays } from '../../article/ways/topic-ways';
import { joinTocPath, tocNodeContentId, type TocNode } from '../../core/records/toc';
import { AuthService } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { noInternetMessage } from '../../core/texts';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { BookService } from '../../library/books/book.service';
import type { SearchResult } from '../../library/records/search-results';
import { FoundListComponent } from '../search/found-list.component';
import { ReferenceSearchFieldComponent } from '../search/reference-search-field.component';
import { archiveTexts as texts, referenceSearchTexts, referenceTexts } from '../texts';
import { readArchiveEdition, type ArchiveEdition } from './archive-edition';
import { ArchiveSearch } from './archive-search';

/** One older edition of the clinical reference: its search and its contents, always from the server. */
@Component({
  selector: 'app-reference-archive-browse',
  imports: [
    ContentsCardComponent,
    FoundListComponent,
    PageStateComponent,
    ReferenceSearchFieldComponent,
    SharedModule,
    TopNavComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './reference-archive-browse.page.html',
  styleUrls: ['../../core/ui/lists/book-home.css', '../browser/reference.page.css', './reference-archive-browse.page.css'],
})
export class ReferenceArchiveBrowsePage {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly router = inject(Router);
  private readonly ways = inject(TopicWays);
  private readonly openings = latestRequest();

  protected readonly texts = { ...texts, search: referenceSearchTexts.title, reference: referenceTexts.title };
  protected readonly connectionRequiredMessage = noInternetMessage;
  protected readonly edition = signal<ArchiveEdition | null>(null);
  protected readonly search = new ArchiveSearch(this.edition);
  protected readonly levels = new ContentsLevels(
    (parentId) => this.books.loadToc(this.edition()?.book.id ?? '', parentId, this.archiveOptions()),
    { failure: (level) => levelFailure(level, texts.contentsFailed) },
  );
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());
  protected readonly openingTocContent = signal(false);
  /** Hides the contents until the next search, or the next visit. */
  protected readonly error = computed(() => {
    if (!this.edition()) return texts.noFolder;
    return this.offline() ? '' : this.search.error();
  });
  /** Nothing was found out, so that asking again may help. */
  protected readonly hasFailed = computed(() => !!this.edition() && this.error() !== '' && this.error() !== texts.nothingFound);
  private readonly archiveOptions = computed(() => {
    const { book = null, folderName: archiveFolderName } = this.edition() ?? {};
    return { book, offlineMode: 'online' as const, archiveFolderName };
  });

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      cloudOfflineOutline,
      informationCircleOutline,
      lockClosedOutline,
      searchOutline,
    });
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => this.open(readArchiveEdition(query)));
    this.connectivity.isOnline$.pipe(takeUntilDestroyed()).subscribe((isOnline) => {
      const isMissing = !this.levels.tocItems().length && !this.levels.loadingToc();
      if (isOnline && this.edition() && isMissing) void this.levels.show();
      if (isOnline && this.search.searchFailure()) this.search.onSearchRetry();
    });
  }

  ionViewWillLeave(): void {
    this.openings.cancel();
    this.openingTocContent.set(false);
  }

  protected onTocItemClick(node: TocNode): void {
    if (this.openingTocContent()) return;
    const contentId = tocNodeContentId(node);
    if (!contentId) return void this.levels.show([...this.levels.tocParentStack(), node.id]);
    void this.openArticle(contentId, node.title || referenceTexts.content, joinTocPath(this.levels.tocParentStack()), true);
  }

  protected onSearchResultClick({ id, title, resultKind }: SearchResult): void {
    this.search.close();
    if (resultKind !== 'graphic') return void this.openArticle(id, title);
    const edition = this.edition();
    if (!edition) return;
    if (!this.auth.isAuthenticated) return this.signIn();
    const { book, bookTitle, folderName: archiveFolderName } = edition;
    const query = { bookId: book.id, openGraphicId: id, title, bookTitle, archiveFolderName };
    void openPage(this.router, { path: '/content-viewer', query, state: { book, offlineMode: 'online' } });
  }

  /** The search that failed; an article that did not open is chosen again. */
  protected tryAgain(): void {
    if (this.search.searchFailure()) this.search.onSearchRetry();
    else this.search.error.set('');
  }

  /** Back at the same edition afterwards. */
  protected signIn(): void {
    void openPage(this.router, signInFirst(this.router.url));
  }

  protected onBack(): void {
    void openPage(this.router, { path: '/reference/archive', query: {}, replaces: true });
  }

  private open(edition: ArchiveEdition | null): void {
    this.openings.cancel();
    this.openingTocContent.set(false);
    this.search.reset();
    this.edition.set(edition);
    this.levels.clear();
    this.levels.tocParentStack.set([0]);
    if (edition && this.connectivity.isOnline) void this.levels.show();
  }

  private async openArticle(contentId: string, title: string, tocPath?: string, fromToc = false): Promise<void> {
    const edition = this.edition();
    if (!edition) return;
    if (!this.auth.isAuthenticated) return this.signIn();
    const isCurrent = this.openings.begin();
    this.openingTocContent.set(fromToc);
    const { book, bookTitle, folderName: archiveFolderName } = edition;
    try {
      const way = await this.ways.findWay({
        bookId: book.id,
        contentId,
        title,
        options: { ...this.archiveOptions(), fromToc, tocPath, bookTitle: book.title },
        query: { bookTitle, bookType: book.type, archiveFolderName, fromToc, tocPath },
        state: { book, offlineMode: 'online' },
      });
      if (isCurrent()) await openPage(this.router, way);
    } catch {
      if (isCurrent()) this.search.error.set(texts.openFailed);
    }
    if (isCurrent()) this.openingTocContent.set(false);
  }
}
