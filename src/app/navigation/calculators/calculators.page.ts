/*
 * Shows a catalogue of calculators in panels that open and close, one for each specialty, with the
 * bookmarked ones in front. The kept catalogue and then the server's are put into allGroups; the
 * groups, the open panels and the drawn items are computed from it, the search text and the
 * bookmarks. Bookmarks are loaded on entering the page, when the connection returns and when the
 * book record arrives. Opening a calculator needs that record and loads it first if it has not
 * come yet.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  bookmark,
  bookmarkOutline,
  calculatorOutline,
  chevronDownOutline,
  chevronForwardOutline,
  chevronUpOutline,
  cloudOfflineOutline,
} from 'ionicons/icons';
import { firstValueFrom, pairwise, Subscription } from 'rxjs';
import { SearchHeadComponent } from '../../account/top-nav/search-head.component';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { Opening } from '../../article/ways/opening';
import { TopicWays } from '../../article/ways/topic-ways';
import { connectionOr } from '../../core/transport/failure-text';
import { navigateBack } from '../../core/back/back-stack';
import { AuthService } from '../../core/session/auth.service';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { drawnInSteps } from '../../core/ui/lists/drawn-in-steps';
import { EntryFocusDirective } from '../../core/ui/lists/entry-focus.directive';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { BookService } from '../../library/books/book.service';
import type { CalculatorGroup, CalculatorItem, CalculatorsCatalogPage } from '../../library/books/calculators';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import type { MedicalBook } from '../../library/records/medical-book';
import { calculatorsReturnMarker as returnTo } from '../../toolkit/back/calculators-return';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { CalculatorBookmarks } from './calculator-bookmarks';
import { bookmarkedCalculators, buildGroupsFromItems, contentIdOf, filterCalculatorGroups } from './calculator-search';
import { calculatorsTexts as texts } from './texts';

/**
 * Stands among the specialties in the list of open panels, so it must not equal the name of one.
 */
const bookmarksPanel = '__bookmarks__';

interface Panel extends CalculatorGroup {
  value: string;
  isOpen: boolean;
  /** As much of an open panel as is drawn by now. */
  shown: readonly CalculatorItem[];
}

/** The calculators of the clinical reference by specialty, found while somebody types. */
@Component({
  selector: 'app-calculators',
  imports: [
    EntryFocusDirective,
    ListSkeletonComponent,
    MixedTextDirective,
    PageStateComponent,
    SearchHeadComponent,
    SharedModule,
  ],
  providers: [CalculatorBookmarks, Opening],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './calculators.page.html',
  styleUrls: ['../../core/ui/lists/long-list-page.css', './calculators.page.css'],
})
export class CalculatorsPage {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly dialogs = inject(DialogsService);
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly uptodate = inject(UpToDateService);
  private readonly ways = inject(TopicWays);
  /**
   * An already closed subscription, so the first load can unsubscribe without a check.
   */
  private catalogue = Subscription.EMPTY;
  protected readonly bookmarks = inject(CalculatorBookmarks);

  protected readonly texts = texts;
  protected readonly loading = signal(true);
  protected readonly opening = inject(Opening);
  protected readonly error = signal('');
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());
  protected readonly searchQuery = signal('');
  /**
   * A field with nothing but spaces counts as no search.
   */
  protected readonly appliedQuery = computed(() => this.searchQuery().trim());
  /** An answer that says nothing new closes no panel. */
  private readonly allGroups = signal<CalculatorGroup[]>([], {
    // Compared by content, because a fresh array would pass through bookmarkItems to
    // expandedAccordionValues, which starts over when its sources change.
    equal: (one, other) => JSON.stringify(one) === JSON.stringify(other),
  });
  protected readonly groups = computed(() => filterCalculatorGroups(this.allGroups(), this.appliedQuery()));
  /**
   * Counts the found groups only. The bookmarks panel repeats some of their items and is left out.
   */
  protected readonly total = computed(() => this.groups().reduce((sum, { items }) => sum + items.length, 0));
  protected readonly bookmarkItems = computed(() =>
    bookmarkedCalculators(this.allGroups(), this.bookmarks.bookmarkedContentIds(), this.appliedQuery(), texts.bookmarks),
  );
  private readonly book = signal<MedicalBook | null>(null);
  /**
   * Until the record has come, or if it has no id, the fixed id serves, so bookmarks can be loaded
   * without waiting for it.
   */
  private readonly bookId = computed(() => this.book()?.id || uptodateBookId);

  /** What was found is open; without a search only the bookmarks are, until somebody opens more. */
  private readonly expandedAccordionValues = linkedSignal<string[]>(() => [
    ...(this.bookmarkItems().length ? [bookmarksPanel] : []),
    ...(this.appliedQuery() ? this.groups().map(({ specialty }) => specialty) : []),
  ]);
  private readonly allPanels = computed(() => {
    const open = new Set(this.expandedAccordionValues());
    const bookmarked = { specialty: texts.bookmarks, items: this.bookmarkItems(), value: bookmarksPanel };
    const groups = this.groups().map((group) => ({ ...group, value: group.specialty }));
    // The bookmarks come first, and their panel is missing altogether while it would be empty.
    return [...(bookmarked.items.length ? [bookmarked] : []), ...groups].map((panel) => ({
      ...panel,
      isOpen: open.has(panel.value),
    }));
  });
  /**
   * Closed panels add nothing, so they cost no drawing steps. A bookmarked calculator whose
   * specialty is open as well counts twice, once for each panel.
   */
  private readonly drawn = drawnInSteps(computed(() => this.allPanels().flatMap(({ isOpen, items }) => (isOpen ? items : []))));
  protected readonly panels = computed((): Panel[] => {
    // The number drawn is shared out from the top: with open panels of 5 and 10 items and 8 drawn,
    // the first shows 5 and the second 3.
    let left = this.drawn().length;
    return this.allPanels().map((panel) => {
      const shown = panel.isOpen ? panel.items.slice(0, left) : [];
      left -= shown.length;
      return { ...panel, shown };
    });
  });

  constructor() {
    addIcons({
      alertCircleOutline,
      bookmark,
      bookmarkOutline,
      calculatorOutline,
      chevronDownOutline,
      chevronForwardOutline,
      chevronUpOutline,
      cloudOfflineOutline,
    });
    // pairwise gives nothing until the second value, so the state at the start causes no load
    // here; the constructor does that itself below. Only a change from offline to online passes
    // the check.
    this.connectivity.isOnline$.pipe(pairwise(), takeUntilDestroyed()).subscribe(([wasOnline, isOnline]) => {
      if (wasOnline || !isOnline) return;
      this.loadFullCalculatorCatalog();
      void this.bookmarks.load(this.bookId());
    });
    // Reads the field at the moment of destruction, since each load puts a new subscription there.
    inject(DestroyRef).onDestroy(() => this.catalogue.unsubscribe());
    this.loadFullCalculatorCatalog();
    // Begun early, so that the first calculator opened need not wait for the record.
    void this.loadBook();
  }

  /** Bookmarks may have been changed in the calculator itself. */
  ionViewWillEnter(): void {
    // Ionic keeps a page alive beneath the one opened from it, so the constructor does not run
    // again on the way back, but this does.
    void this.bookmarks.load(this.bookId());
  }

  /** The kept catalogue shows at once, the server's when it comes. */
  protected loadFullCalculatorCatalog(): void {
    // The kept answer and the server are asked with the same arguments; otherwise the two would
    // belong to different questions.
    const question = ['', 0, uptodateBookId, true] as const;
    const cached = this.books.getCachedCalculators(...question);
    // With a kept catalogue there is something to show, so the page does not count as loading.
    this.loading.set(!cached);
    this.error.set('');
    if (cached) this.applyCalculatorCatalogPage(cached);
    // An earlier load that is still on its way could otherwise write its answer over that of this
    // one.
    this.catalogue.unsubscribe();
    this.catalogue = this.books.loadCalculators(...question).subscribe({
      next: (page) => {
        this.loading.set(false);
        this.applyCalculatorCatalogPage(page);
      },
      error: (failure: unknown) => {
        this.loading.set(false);
        // A failure is shown only when there is no catalogue. If a kept one is on the screen, the
        // reader goes on with it.
        if (!this.allGroups().length) this.error.set(connectionOr(failure, texts.notLoaded));
      },
    });
  }

  private applyCalculatorCatalogPage({ groups, items }: CalculatorsCatalogPage): void {
    // An answer with items but no groups becomes a single group; one with neither leaves the
    // catalogue empty.
    this.allGroups.set(groups.length ? groups : buildGroupsFromItems(items));
  }

  protected togglePanel(value: string): void {
    // Makes a new array either way, as a signal takes the same one for no change. What is opened
    // or closed by hand lasts until the search or the bookmarked items change, when the linked
    // signal computes its value anew.
    this.expandedAccordionValues.update((open) =>
      open.includes(value) ? open.filter((other) => other !== value) : [...open, value],
    );
  }

  protected isCalculatorBookmarked(item: CalculatorItem): boolean {
    return this.bookmarks.bookmarkedContentIds().has(contentIdOf(item));
  }

  protected isBookmarkSaving(item: CalculatorItem): boolean {
    return this.bookmarks.bookmarkSavingContentId() === contentIdOf(item);
  }

  protected toggleCalculatorBookmark(item: CalculatorItem): void {
    // Without a session nothing is toggled: the reader is sent to sign in, with this page's path
    // passed along.
    if (!this.auth.isAuthenticated) return void openPage(this.router, signInFirst('/calculators'));
    void this.bookmarks.toggle({
      bookId: this.bookId(),
      bookTitle: this.book()?.title || 'UpToDate',
      contentId: contentIdOf(item),
      contentTitle: this.titleOf(item),
    });
  }

  protected async openCalculator(item: CalculatorItem): Promise<void> {
    const contentId = contentIdOf(item);
    // A calculator without a content id cannot be addressed, so the tap does nothing.
    if (!contentId) return;
    const findWay = async () => {
      // loadBook sets the book signal before it returns, so bookId below already uses the id of
      // the loaded record.
      const book = this.book() ?? (await this.loadBook());
      // Ends in the catch below, which shows the message.
      if (!book) throw new Error(texts.noBook);
      // Read after the wait for the book, so a mode changed in the meantime counts.
      const offlineMode = this.uptodate.mode;
      const entry = { bookId: this.bookId(), contentId, title: this.titleOf(item) };
      const options = { book, offlineMode };
      return this.ways.findWay({ ...entry, options, query: { returnTo }, state: { ...options, returnTo } });
    };
    const way = this.opening.open(item, findWay);
    // Whether the record is there tells the failures apart: without it the toast says noBook, with
    // it notOpened.
    await way.catch(() => this.dialogs.toast(this.book() ? texts.notOpened : texts.noBook, { color: 'danger' }));
  }

  protected onBack(): void {
    navigateBack(this.location, this.router, '/home');
  }

  private titleOf({ title }: CalculatorItem): string {
    return (title || texts.calculator).trim();
  }

  private async loadBook(): Promise<MedicalBook | null> {
    // A failure becomes null, so no caller has to catch: the constructor ignores it and
    // openCalculator turns it into its own error.
    const book = await firstValueFrom(this.uptodate.loadUpToDateBook()).catch(() => null);
    if (!book) return null;
    this.book.set(book);
    // Bookmarks may have been asked for under the fixed id, and the record's own id can differ.
    // The newer load makes the older one drop its answer.
    void this.bookmarks.load(this.bookId());
    return book;
  }
}
