/*
 * Walks through the contents of one book, folder by folder. An address from outside goes through
 * readQuery, which settles the book and the mode and then loads the level. A tap on a folder or a
 * step up goes through goToLevel, which sets the stack, writes the address and loads the level
 * itself. Both set the same key of book and path, so the address written by the page does not load
 * a level twice. Entries with content go to Opening, which gets the way to the article from the
 * entry service.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router, type ParamMap } from '@angular/router';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  arrowForwardOutline,
  chevronForwardOutline,
  documentTextOutline,
  folderOpenOutline,
  folderOutline,
} from 'ionicons/icons';
import { dropBackStackTop, goingUp, navigateBackWithFallback, previousBackStackEntry } from '../../core/back/back-stack';
import { isTocFolder, joinTocPath, parseTocPath, tocNodeContentId, type TocNode } from '../../core/records/toc';
import { readable } from '../../core/transport/api-error-message';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { BookService } from '../../library/books/book.service';
import { OfflineContextService } from '../../library/reading-mode/offline-context.service';
import { OpenedBookService } from '../../library/reading-mode/opened-book.service';
import { isReferenceBook } from '../../library/records/book-kinds';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { ContentsLevels } from '../../article/contents/contents-levels';
import { ContentsEntryService } from '../../article/ways/contents-entry.service';
import { Opening } from '../../article/ways/opening';
import { bookTocTexts as texts } from './texts';
import { addressOf } from '../../toolkit/links/reader-routes';
import { isTocLevel, tocQuery, type TocPlace } from './toc-address';
import { SharedModule } from '../../core/ui/shared.module';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { drawnInSteps, levelSteps } from '../../core/ui/lists/drawn-in-steps';
import { LevelFocusDirective } from '../../core/ui/lists/level-focus.directive';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { BookHubSearchPanelComponent } from '../book-search/search-card/book-hub-search-panel.component';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/** A book's contents, one level at a time. The address holds the place in the tree. */
@Component({
  selector: 'app-book-toc',
  imports: [
    LevelFocusDirective,
    BookHubSearchPanelComponent,
    MixedTextDirective,
    PageStateComponent,
    SharedModule,
    TopNavComponent,
  ],
  providers: [Opening],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './book-toc.page.html',
  styleUrls: ['../../core/ui/lists/rows.css', './book-toc.page.css'],
})
export class BookTocPage {
  private readonly books = inject(BookService);
  private readonly context = inject(OfflineContextService);
  private readonly opened = inject(OpenedBookService);
  private readonly router = inject(Router);
  private readonly route = inject(ActivatedRoute);
  private readonly entries = inject(ContentsEntryService);
  /** Changes of the address that the page makes itself load nothing. */
  private loadedRouteKey: string | null = null;

  protected readonly texts = texts;
  protected readonly placeholders = [72, 48, 83, 61, 77, 54, 68, 45];
  protected readonly isFolder = isTocFolder;
  readonly bookId = signal('');
  readonly bookTitle = signal<string>(texts.book);
  /**
   * The type assumed until an address names another.
   */
  readonly bookType = signal('clinicalkey');
  readonly book = signal<MedicalBook | null>(null);
  readonly offlineMode = signal<OfflineMode>('online');
  /**
   * The loader reads the book and the mode when it is called, so those signals must be set before
   * a level is shown.
   */
  private readonly levels = new ContentsLevels(
    (parentId) => this.books.loadToc(this.bookId(), parentId, { book: this.bookForSearch(), offlineMode: this.offlineMode() }),
    {
      title: () => this.bookTitle() || texts.root,
      // Without a level the general text is given. A level gives its own error in readable form,
      // or the general text if that comes out empty; a level without an error gives an empty
      // string.
      failure: (level) => {
        const said = level ? level.customError || level.error : texts.notLoaded;
        return said ? readable(String(said)) || texts.notLoaded : '';
      },
    },
  );
  readonly parentName = this.levels.tocParentName;
  readonly items = this.levels.tocItems;
  protected readonly drawn = drawnInSteps(this.items, levelSteps);
  readonly loading = this.levels.loadingToc;
  protected readonly opening = inject(Opening);
  readonly error = this.levels.tocError;
  /**
   * Folder ids from the top down to the level in view; a single entry is the top. The signal is
   * shared with levels, and goToLevel writes to it directly.
   */
  readonly parentStack = this.levels.tocParentStack;

  /** Stands for the book where no record of it came along. */
  readonly bookForSearch = computed<MedicalBook | null>(
    () => this.book() ?? (this.bookId() ? { id: this.bookId(), title: this.bookTitle(), type: this.bookType() } : null),
  );
  readonly showBookSearch = computed(() => !!this.bookId() && !isReferenceBook({ type: this.bookType() }));
  /**
   * At the top the book gives the title, further down the open folder does.
   */
  readonly headerTitle = computed(() =>
    this.parentStack().length > 1 ? this.parentName() : this.bookTitle() || this.parentName(),
  );
  /**
   * Follows the stack, so a way back leads to the folder in view and not to the top.
   */
  readonly tocReturnUrl = computed(() => addressOf('/book-toc', tocQuery(this.place())));

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      arrowForwardOutline,
      chevronForwardOutline,
      documentTextOutline,
      folderOpenOutline,
      folderOutline,
    });
    // The current parameters arrive at once, so the first level starts loading during
    // construction.
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((query) => this.readQuery(query));
    const returns = inject(ConnectivityService).returns$.pipe(takeUntilDestroyed());
    // Only a level that failed is loaded again when the connection returns; one on screen stays as
    // it is.
    returns.subscribe(() => this.bookId() && this.error() && this.reload());
  }

  onItemClick(item: TocNode): void {
    // The second of two quick taps is no second visit.
    if (item === this.opening.entry()) return;
    const contentId = tocNodeContentId(item);
    // A folder has no content id and is logged by its node instead, such as toc-12.
    this.books.logUserActivity({
      bookId: this.bookId(),
      bookName: this.bookTitle(),
      clickedTitle: item.title,
      clickedItemId: contentId ?? `toc-${item.id}`,
    });
    // No content means a folder: in the stack [3], a tap on node 12 leads to [3, 12].
    if (!contentId) return this.goToLevel([...this.parentStack(), item.id], false);
    const book = this.bookForSearch();
    if (!book) return;
    // Holds the folders above the entry, not the entry itself.
    const tocPath = joinTocPath(this.parentStack());
    const entry = { book, contentId, title: item.title, offlineMode: this.offlineMode(), tocPath };
    // The item itself is handed over, as the check for a second tap compares by identity.
    void this.opening.open(item, () => this.entries.findWay(entry));
  }

  onBack(): void {
    const stack = this.parentStack();
    // From [3, 12] the way leads up to [3]. With one entry left, it leads out of the contents.
    if (stack.length > 1) return this.goToLevel(stack.slice(0, -1), true);
    const [bookId, bookTitle] = [this.bookId(), this.bookTitle()];
    navigateBackWithFallback(this.router, bookId ? addressOf('/bookhub', { bookId, bookTitle }) : '/books');
  }

  reload(): void {
    // Named without a stack, this asks for the level already in view.
    void this.levels.show();
  }

  private readQuery(query: ParamMap): void {
    const bookId = query.get('bookId') ?? '';
    const tocPath = query.get('tocPath') ?? '';
    const key = `${bookId}:${tocPath}`;
    // Title, type and mode are not in the key, so an address that differs only in those is passed
    // over.
    if (key === this.loadedRouteKey) return;
    this.loadedRouteKey = key;
    if (bookId !== this.bookId()) {
      // An address may leave out the title, which is not that of the book before.
      this.bookTitle.set(texts.book);
      this.bookType.set('clinicalkey');
    }
    // Set only now, because the comparison above needs the id of the book before.
    this.bookId.set(bookId);
    // Without an id there is nothing to load, so the levels are emptied and carry the reason.
    if (!bookId) return this.levels.clear(texts.noBookId);
    // An address of the same book that leaves out the title keeps the one already known.
    this.bookTitle.update((title) => query.get('bookTitle') || title);
    this.bookType.update((type) => query.get('bookType')?.trim() || type);
    const active = this.context.getActiveBook();
    // The record from the navigation comes first, then the active book if it is the same one. The
    // ids are compared as text, since the address holds text.
    const book = this.opened.readBookFromNavigationState(bookId) ?? (String(active?.id) === bookId ? active : null);
    this.book.set(book);
    this.offlineMode.set(this.opened.resolveOfflineMode(bookId, query.get('offline') === '1'));
    if (book) this.context.setActiveBook(book, this.offlineMode());
    // Comes last, because the loader reads the book and the mode set above.
    void this.levels.show(parseTocPath(tocPath).stack);
  }

  /** Deeper is a new step of history, up is none. */
  private goToLevel(stack: number[], isUp: boolean): void {
    // Set before the navigation, since place reads the stack for the new address.
    this.parentStack.set(stack);
    // Must equal the key that readQuery builds from the new address, or the level would load
    // twice. A stack without a path counts as an empty string there too.
    this.loadedRouteKey = `${this.bookId()}:${joinTocPath(stack) ?? ''}`;
    // The level that is left would otherwise wait below the one that takes its place.
    if (isUp && isTocLevel(previousBackStackEntry(), '/book-toc', this.bookId(), stack)) dropBackStackTop();
    void this.router.navigate([], {
      relativeTo: this.route,
      queryParams: tocQuery(this.place()),
      queryParamsHandling: 'merge',
      replaceUrl: isUp,
      info: isUp ? goingUp : undefined,
      state: { book: this.book() ?? undefined, offlineMode: this.offlineMode() },
    });
    // Does not wait for the navigation, whose address readQuery passes over.
    void this.levels.show(stack);
  }

  /**
   * Serves both the return address and the navigation, so that the two name the same place.
   */
  private place(): TocPlace {
    return {
      bookId: this.bookId(),
      bookTitle: this.bookTitle(),
      bookType: this.bookType(),
      stack: this.parentStack(),
      offlineMode: this.offlineMode(),
    };
  }
}
