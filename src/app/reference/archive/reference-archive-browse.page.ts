/*
 * Shows one older edition, taken with its level of contents from the page's address. Each new
 * address goes through open(), which resets the search, sets the edition and loads the contents if
 * there is a connection. When the connection returns, missing contents are loaded and a failed
 * search is repeated. Articles and graphics open through Opening, after a check that somebody is
 * signed in. The search, the contents and the links all read the one `edition` signal, so they
 * stay with the same edition.
 */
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
import { Opening } from '../../article/ways/opening';
import { TopicWays } from '../../article/ways/topic-ways';
import { addressChanges } from '../../core/back/address-changes';
import { joinTocPath, parseTocPath, tocNodeContentId, type TocNode } from '../../core/records/toc';
import { AuthService } from '../../core/session/auth.service';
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
  providers: [Opening],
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

  protected readonly texts = { ...texts, search: referenceSearchTexts.title, reference: referenceTexts.title };
  protected readonly connectionRequiredMessage = noInternetMessage;
  /**
   * Null before the first address has been read, and whenever the address names no folder.
   */
  protected readonly edition = signal<ArchiveEdition | null>(null);
  /**
   * The component provides it, so ArchiveSearch injects the same instance and sees which entry the
   * page is opening.
   */
  protected readonly opening = inject(Opening);
  /**
   * Must stand below `edition`, since fields are set in order and the signal is passed in here. A
   * field initializer also gives the search the injection context it needs.
   */
  protected readonly search = new ArchiveSearch(this.edition);
  /**
   * The loader reads the edition at each call, so this one object serves each edition in turn.
   * That also lets it use archiveOptions, a field set further down.
   */
  protected readonly levels = new ContentsLevels(
    (parentId) => this.books.loadToc(this.edition()?.book.id ?? '', parentId, this.archiveOptions()),
    { failure: (level) => levelFailure(level, texts.contentsFailed) },
  );
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());
  /** Hides the contents until the next search, or the next visit. */
  protected readonly error = computed(() => {
    // A missing folder comes first, as no connection would help. Offline, the search's message is
    // withheld.
    if (!this.edition()) return texts.noFolder;
    return this.offline() ? '' : this.search.error();
  });
  /** Nothing was found out, so that asking again may help. */
  protected readonly hasFailed = computed(() => !!this.edition() && this.error() !== '' && this.error() !== texts.nothingFound);
  private readonly archiveOptions = computed(() => {
    // Without an edition the book is null and the folder undefined.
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
    // Edition and stack are read from the same query, so open() gets a pair that belongs together.
    const places = addressChanges(inject(ActivatedRoute).queryParamMap, (query) => ({
      edition: readArchiveEdition(query),
      stack: parseTocPath(query.get('tocPath')).stack,
    }));
    places.pipe(takeUntilDestroyed()).subscribe(({ edition, stack }) => this.open(edition, stack));
    this.connectivity.isOnline$.pipe(takeUntilDestroyed()).subscribe((isOnline) => {
      // Contents that are loading do not count as missing, which avoids a second request beside
      // the one from open().
      const isMissing = !this.levels.tocItems().length && !this.levels.loadingToc();
      if (isOnline && this.edition() && isMissing) void this.levels.show();
      // A search that found nothing has no searchFailure, so it is not repeated when the
      // connection returns.
      if (isOnline && this.search.searchFailure()) this.search.onSearchRetry();
    });
  }

  protected onTocItemClick(node: TocNode): void {
    const contentId = tocNodeContentId(node);
    const stack = this.levels.tocParentStack();
    // A node with a content id is an article. Its parent levels go along as tocPath, so the place
    // in the contents is not lost.
    if (contentId) return this.openArticle(node, contentId, { fromToc: true, tocPath: joinTocPath(stack) });
    this.opening.takeBack();
    // A node without a content id is a branch: from stack [3, 8], a tap on node 12 shows [3, 8,
    // 12].
    void this.levels.show([...stack, node.id]);
  }

  protected onTocBack(): void {
    this.opening.takeBack();
    this.levels.showUpper();
  }

  protected onSearchResultClick(result: SearchResult): void {
    const { id, title, resultKind } = result;
    // Other results leave here; openArticle makes the edition and sign-in checks for them that
    // follow below for graphics.
    if (resultKind !== 'graphic') return this.openArticle(result, id);
    const edition = this.edition();
    if (!edition) return;
    if (!this.auth.isAuthenticated) return this.signIn();
    const { book, bookTitle, folderName: archiveFolderName } = edition;
    // A graphic has no article to name: its id travels as openGraphicId and contentId is left out.
    const query = { bookId: book.id, openGraphicId: id, title, bookTitle, archiveFolderName };
    const way = { path: '/content-viewer', query, state: { book, offlineMode: 'online' as const } };
    // The way is already known, so the function returns it at once where openArticle has to look
    // it up.
    void this.opening.open(result, async () => way);
  }

  /** The search that failed; an article that did not open is chosen again. */
  protected tryAgain(): void {
    // An article that failed to open sets just search.error. Clearing that brings the contents
    // back without asking the server.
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

  private open(edition: ArchiveEdition | null, stack: number[]): void {
    // Cancels what was asked of the previous edition and clears its results, but keeps the typed
    // text for this one.
    this.search.reset();
    this.edition.set(edition);
    this.levels.clear();
    // show() gets no stack below or when the connection returns, so the levels from the address
    // are stored first.
    this.levels.tocParentStack.set(stack);
    // Offline, the edition is set but its contents wait for the connection subscription in the
    // constructor.
    if (edition && this.connectivity.isOnline) void this.levels.show();
  }

  private openArticle(
    entry: TocNode | SearchResult,
    contentId: string,
    from: { fromToc?: boolean; tocPath?: string } = {},
  ): void {
    const edition = this.edition();
    if (!edition) return;
    if (!this.auth.isAuthenticated) return this.signIn();
    const { book, bookTitle, folderName: archiveFolderName } = edition;
    // Two titles are passed: the options carry the plain one, such as "UpToDate", and the query
    // the one with the edition, "UpToDate (March 2024)". For a search result `from` is empty and
    // adds nothing.
    const article = {
      bookId: book.id,
      contentId,
      title: entry.title || referenceTexts.content,
      options: { ...this.archiveOptions(), ...from, bookTitle: book.title },
      query: { bookTitle, bookType: book.type, archiveFolderName, ...from },
      state: { book, offlineMode: 'online' as const },
    };
    const way = this.opening.open(entry, () => this.ways.findWay(article));
    // The message goes into the search's error signal, which `error` shows on the page.
    // searchFailure is left alone, so this is not taken for a failed search.
    void way.catch(() => this.search.error.set(texts.openFailed));
  }
}
