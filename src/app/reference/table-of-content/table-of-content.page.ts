/*
 * Shows one level of a book's contents and keeps the place in the address. A changed address sets
 * the book, the reading mode, the return target and the stack of parent ids; the level is then
 * loaded, for the clinical reference only after its book is ready. Tapping an entry either opens
 * its content or goes one level deeper. In that case the page loads the level itself and notes the
 * new address beforehand, so that its own navigation does not load it again.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router, type ParamMap } from '@angular/router';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  chevronForwardOutline,
  documentTextOutline,
  folderOpenOutline,
  folderOutline,
} from 'ionicons/icons';
import { firstValueFrom, skip } from 'rxjs';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { ContentsLevels } from '../../article/contents/contents-levels';
import { Opening } from '../../article/ways/opening';
import { TopicWays } from '../../article/ways/topic-ways';
import { dropBackStackTop, goingUp, navigateBackWithFallback, previousBackStackEntry } from '../../core/back/back-stack';
import { isTocFolder, joinTocPath, parseTocPath, tocNodeContentId, type TocNode } from '../../core/records/toc';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { latestRequest } from '../../core/state/latest-request';
import { foldText } from '../../core/text/fold-text';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { drawnInSteps, levelSteps } from '../../core/ui/lists/drawn-in-steps';
import { LevelFocusDirective } from '../../core/ui/lists/level-focus.directive';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { TypedTextDirective } from '../../core/ui/lists/typed-text.directive';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { failureText } from '../../core/transport/failure-text';
import { SharedModule } from '../../core/ui/shared.module';
import { SearchBar } from '../../core/ui/search-bar';
import { BookService } from '../../library/books/book.service';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { OfflineContextService } from '../../library/reading-mode/offline-context.service';
import { OpenedBookService } from '../../library/reading-mode/opened-book.service';
import { isOfflineMode } from '../../library/reading-mode/reference-mode';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { isTocLevel } from '../../navigation/book-toc/toc-address';
import { calculatorsReturnMarker, isCalculatorsReturn, resetToCalculators } from '../../toolkit/back/calculators-return';
import { isPublisherBookType } from '../../core/records/publishers';
import { resetToHome } from '../../toolkit/back/reader-back-navigation';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { UpToDateSearchPanelComponent } from '../search/uptodate-search-panel.component';
import { referenceTexts, tableOfContentTexts as texts } from '../texts';

type ReturnTarget = typeof calculatorsReturnMarker | 'home';

/** Shorter lists are read faster than filtered. */
const filteredFrom = 50;

/** The contents of the clinical reference, or of another book, one level at a time. The address holds the place in the tree. */
@Component({
  selector: 'app-table-of-content',
  imports: [
    LevelFocusDirective,
    SearchBar,
    ListSkeletonComponent,
    MixedTextDirective,
    PageStateComponent,
    SharedModule,
    TopNavComponent,
    TypedTextDirective,
    UpToDateSearchPanelComponent,
  ],
  providers: [Opening],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './table-of-content.page.html',
  styleUrls: ['../../core/ui/lists/rows.css', './table-of-content.page.css'],
})
export class TableOfContentPage {
  private readonly books = inject(BookService);
  private readonly context = inject(OfflineContextService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly opened = inject(OpenedBookService);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly uptodate = inject(UpToDateService);
  private readonly ways = inject(TopicWays);
  /**
   * Guards the loading of the reference book: a newer request or the showing of a level makes an
   * older answer void.
   */
  private readonly bookRequest = latestRequest();
  /** Changes of the address that the page makes itself load nothing. */
  private loadedRouteKey: string | null = null;

  protected readonly texts = texts;
  protected readonly isFolder = isTocFolder;
  readonly bookId = signal(uptodateBookId);
  readonly book = signal<MedicalBook | null>(null);
  readonly offlineMode = signal<OfflineMode>('online');
  readonly returnTo = signal<ReturnTarget | null>(null);
  /**
   * The loader reads the book and the mode at the time of each call, so it follows later changes.
   * It must not run while the fields are still being set up, since bookRequestOptions is assigned
   * further down.
   */
  readonly levels = new ContentsLevels((parentId) => this.books.loadToc(this.bookId(), parentId, this.bookRequestOptions()));
  readonly items = this.levels.tocItems;
  readonly loadingBook = signal(false);
  protected readonly opening = inject(Opening);
  readonly filterQuery = signal('');

  protected readonly loading = computed(() => this.loadingBook() || this.levels.loadingToc());
  private readonly bookRequestOptions = computed(() => ({ book: this.book(), offlineMode: this.offlineMode() }));
  /**
   * The id alone is enough, so the answer is right even while the book has not been loaded.
   */
  readonly isUptodate2Book = computed(() => this.book()?.type === 'uptodate2' || this.bookId() === uptodateBookId);
  readonly currentTocPath = computed(() => joinTocPath(this.levels.tocParentStack()));
  readonly showSearchPanel = computed(() => this.returnTo() !== 'home' && this.isUptodate2Book() && !!this.book());
  /**
   * Counts the whole level and not the filtered rows; otherwise the filter would vanish as soon as
   * it narrowed 60 entries to 10. A level of 49 has no filter, one of 50 has.
   */
  readonly showLocalFilter = computed(() => this.items().length >= filteredFrom);
  /**
   * Query and titles are folded in the same way before they are compared. A query that folds to
   * nothing shows the whole level.
   */
  readonly visibleItems = computed(() => {
    const wanted = foldText(this.filterQuery());
    return wanted ? this.items().filter(({ title }) => foldText(title).includes(wanted)) : this.items();
  });
  protected readonly drawn = drawnInSteps(this.visibleItems, levelSteps);
  /**
   * Sets the rows left by the filter against the total of the level, and stays empty while that
   * total is 0.
   */
  protected readonly countLine = computed(() => {
    const { totalCount, truncated } = this.levels.tocSize();
    return totalCount > 0 ? texts.shown(this.visibleItems().length, totalCount, truncated) : '';
  });

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      chevronForwardOutline,
      documentTextOutline,
      folderOpenOutline,
      folderOutline,
    });
    // The first value is skipped, because readQuery settles the starting mode itself. Later ones
    // concern the clinical reference only; another book keeps the mode it was opened in.
    this.uptodate.mode$.pipe(skip(1), takeUntilDestroyed()).subscribe((mode) => {
      if (!this.isUptodate2Book()) return;
      this.offlineMode.set(mode);
      if (this.book()) this.context.setActiveBook(this.book(), mode);
    });
    // The route hands over its current parameters on subscribing, so this also starts the first
    // load. It has to stay behind the setup of the fields that readQuery uses.
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((query) => this.readQuery(query));
    const returns = inject(ConnectivityService).returns$.pipe(takeUntilDestroyed());
    // When the connection returns, only a level that shows an error is loaded again; one that was
    // read stays as it is.
    returns.subscribe(() => this.levels.tocError() && this.reload());
  }

  protected onItemClick(item: TocNode): void {
    // The second of two quick taps is no second visit.
    if (item === this.opening.entry()) return;
    const contentId = tocNodeContentId(item);
    this.books.logUserActivity({
      bookId: this.bookId(),
      bookName: (this.bookId() !== uptodateBookId && this.book()?.title) || referenceTexts.title,
      clickedTitle: item.title,
      clickedItemId: contentId ?? `toc-${item.id}`,
    });
    // The content id decides, not the look of the entry: without one the entry is treated as a
    // folder, and its id is added to the stack.
    if (contentId) this.openContentEntry(contentId, item);
    else this.goToLevel([...this.levels.tocParentStack(), item.id], false);
  }

  protected onTocBack(): void {
    const stack = this.levels.tocParentStack();
    // Whoever came for one folder never saw the root.
    const isDone = stack.length === 1 || (stack.length === 2 && this.returnTo());
    if (!isDone) return this.goToLevel(stack.slice(0, -1), true);
    if (isCalculatorsReturn(this.returnTo())) resetToCalculators(this.router);
    else if (this.returnTo()) resetToHome(this.router);
    else navigateBackWithFallback(this.router, '/reference');
  }

  /**
   * If the reference book itself is missing or not ready, loading the level could not help, so the
   * book is fetched first and the level follows from there.
   */
  protected reload(): void {
    if (this.bookId() === uptodateBookId && !this.isBookReady()) void this.resolveReferenceBookContext();
    else this.showLevel();
  }

  private openContentEntry(contentId: string, item: TocNode): void {
    const { book, offlineMode } = this.bookRequestOptions();
    const tocPath = this.currentTocPath();
    // Only the return to the calculators is passed on to the reader; 'home' stays with this page.
    const returnTo = isCalculatorsReturn(this.returnTo()) ? calculatorsReturnMarker : undefined;
    // The context may know the book although this page holds none, so type and title are taken
    // from its answer.
    const known = this.context.resolveBook(this.bookId(), book);
    const isPublishers = isPublisherBookType(known?.type ?? '');
    // For other books this is false, and spreading false into the query below adds nothing.
    const more = isPublishers && {
      bookType: known?.type,
      bookTitle: known?.title,
      offline: offlineMode === 'offline',
    };
    const entry = {
      bookId: this.bookId(),
      contentId,
      title: item.title,
      options: { book, offlineMode, fromToc: true, tocPath },
      query: { ...more, fromToc: true, tocPath, returnTo },
      state: { ...(book && { book }), offlineMode, ...(returnTo && { returnTo }) },
      reader: isPublishers ? '/book-content' : undefined,
    };
    // The way is looked up only when Opening calls for it, and a failure is not reported from
    // here.
    void this.opening.open(item, () => this.ways.findWay(entry)).catch(() => {});
  }

  /**
   * Turns the address and the navigation state into the state of the page. The order matters:
   * book, mode, return target and stack must all be set before the level or the book is requested,
   * because both requests read them from the fields.
   */
  private readQuery(query: ParamMap): void {
    const bookId = query.get('bookId') || uptodateBookId;
    const tocPath = query.get('tocPath') ?? '';
    // Book 'b1' without a path but with the target 'home' gives 'b1::home'. goToLevel has to build
    // its key in the same form, or the page would load its own changes twice.
    const key = `${bookId}:${tocPath}:${query.get('returnTo') ?? ''}`;
    if (key === this.loadedRouteKey) return;
    // Has to be worked out before the next two lines overwrite what it compares. The check for
    // null marks the first call, when bookId still holds its starting value and could pass for a
    // book already loaded.
    const isSameBook = this.loadedRouteKey !== null && bookId === this.bookId();
    this.loadedRouteKey = key;
    this.bookId.set(bookId);
    const given = this.opened.readBookFromNavigationState(bookId);
    // A book given with the navigation wins. Without one, the same book is kept and the book of
    // another id is removed, so that it is not shown under the new id.
    if (given) this.book.set(this.downloads.enrichBookWithOfflineMetadata(given));
    else if (!isSameBook) this.book.set(null);
    const states = this.opened.navigationStates();
    const mode = states.map(({ offlineMode }) => offlineMode).find(isOfflineMode);
    // The same book without a mode of its own in the state keeps the current one; a different book
    // falls back to the mode of the service.
    if (mode || !isSameBook) this.offlineMode.set(mode ?? this.uptodate.mode);
    const targets = [query.get('returnTo'), ...states.map(({ returnTo }) => returnTo)];
    // The calculators win over 'home' wherever either was found, in the address or in the state.
    // Other values count as no target.
    this.returnTo.set(targets.find(isCalculatorsReturn) ?? (targets.includes('home') ? 'home' : null));
    const { stack } = parseTocPath(tocPath);
    this.levels.tocParentStack.set(stack);
    if (bookId === uptodateBookId && !this.isBookReady()) return void this.resolveReferenceBookContext();
    if (this.book()) this.context.setActiveBook(this.book(), this.offlineMode());
    this.showLevel();
  }

  /** Online the server has to say first that its copy can be read. */
  private isBookReady(): boolean {
    return !!this.book() && (this.offlineMode() === 'offline' || this.uptodate.serverPackageReady);
  }

  /**
   * Empties the level, fetches the reference book and then shows the level for the stack already
   * set. If the answer brings no book and no failure, the text set at the start is shown; a
   * failure may put its own in its place.
   */
  private async resolveReferenceBookContext(): Promise<void> {
    const isCurrent = this.bookRequest.begin();
    this.levels.clear();
    this.loadingBook.set(true);
    let why: string = referenceTexts.bookNotLoaded;
    const book = await firstValueFrom(this.uptodate.loadUpToDateBook()).catch((failure: unknown) => {
      why = failureText(failure, why);
      return null;
    });
    // Whoever made this answer outdated has taken over the loading flag as well, so it is left
    // alone here.
    if (!isCurrent()) return;
    this.loadingBook.set(false);
    if (!book) return this.levels.clear(why);
    this.book.set(this.downloads.enrichBookWithOfflineMetadata(book));
    // The service may have changed its mode during the wait. An offline mode that was chosen
    // already is kept.
    if (this.offlineMode() === 'online') this.offlineMode.set(this.uptodate.mode);
    this.context.setActiveBook(this.book(), this.offlineMode());
    this.showLevel();
  }

  /**
   * Every level is shown through here, with the stack of the page unless another is given. A book
   * still being fetched is called off, which is also why the loading flag is lowered here, and the
   * filter starts empty.
   */
  private showLevel(stack = this.levels.tocParentStack()): void {
    this.bookRequest.cancel();
    this.loadingBook.set(false);
    this.filterQuery.set('');
    void this.levels.show(stack);
  }

  /** Deeper is a new step of history, up is none. */
  private goToLevel(stack: number[], isUp: boolean): void {
    const tocPath = joinTocPath(stack);
    const returnTo = this.returnTo();
    // Set before navigating, so that readQuery recognises the change as the page's own and returns
    // early. A missing path or target becomes an empty text, as it does there.
    this.loadedRouteKey = `${this.bookId()}:${tocPath ?? ''}:${returnTo ?? ''}`;
    // The level that is left would otherwise wait below the one that takes its place.
    if (isUp && isTocLevel(previousBackStackEntry(), '/table-of-content', this.bookId(), stack)) dropBackStackTop();
    // Merging keeps other parameters of the address, while null removes one: at the root no empty
    // tocPath is left behind. Book and mode travel in the state, so that coming back to this entry
    // can find them again.
    void this.router.navigate([], {
      relativeTo: this.route,
      queryParams: { bookId: this.bookId(), tocPath: tocPath ?? null, returnTo },
      queryParamsHandling: 'merge',
      replaceUrl: isUp,
      info: isUp ? goingUp : undefined,
      state: { book: this.book() ?? undefined, offlineMode: this.offlineMode(), returnTo: returnTo ?? undefined },
    });
    // Does not wait for the navigation. The new stack is passed along because the stored one still
    // belongs to the level being left.
    this.showLevel(stack);
  }
}
