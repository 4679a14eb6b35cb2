/*
 * Joins the parts of the reference's home page and passes taps on to them. ShownReference holds
 * the book and the mode, ReferenceContents follows it with the tree, and the search controller
 * reads the same book signal. The constructor subscribes to changes and to the address before it
 * starts the first load. Entries of the contents and search results share one Opening, so going
 * back can withdraw either. The device's back button is held just while the page is in front.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  bookmarkOutline,
  cloudDownloadOutline,
  cloudOfflineOutline,
  colorFillOutline,
  globeOutline,
  informationCircleOutline,
  lockClosedOutline,
  searchOutline,
  timeOutline,
  trendingUpOutline,
} from 'ionicons/icons';
import type { Subscription } from 'rxjs';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { ContentsCardComponent } from '../../article/contents/contents-card.component';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { Opening } from '../../article/ways/opening';
import { isNativeOrDesktopBuild } from '../../core/platform/runtime';
import { AuthService } from '../../core/session/auth.service';
import { ChoiceComponent, type Choice } from '../../core/ui/lists/choice.component';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { OfflineDownloadStripComponent } from '../../library/downloads/strip/offline-download-strip.component';
import type { OfflineMode } from '../../library/records/reader-navigation';
import type { SearchResult } from '../../library/records/search-results';
import { resetToHome } from '../../toolkit/back/reader-back-navigation';
import { addressOf } from '../../toolkit/links/reader-routes';
import { ChosenView } from '../search/chosen-view';
import { FoundListComponent } from '../search/found-list.component';
import { FoundWays } from '../search/found-ways';
import { ReferenceSearchController } from '../search/reference-search-controller';
import { ReferenceSearchFieldComponent } from '../search/reference-search-field.component';
import { referenceSearchTexts, referenceTexts } from '../texts';
import { ReferenceContents } from './reference-contents';
import { referencePanels, type ReferencePanel } from './reference-panels';
import { ShownReference } from './shown-reference';

const modes: Choice<OfflineMode>[] = [
  { value: 'online', label: referenceTexts.online, icon: 'globe-outline' },
  { value: 'offline', label: referenceTexts.offline, icon: 'cloud-offline-outline' },
];

/** The home of the clinical reference: its search, its contents, and the ways to what the reader keeps of it. */
@Component({
  selector: 'app-reference',
  imports: [
    ChoiceComponent,
    ContentsCardComponent,
    FoundListComponent,
    ListSkeletonComponent,
    OfflineDownloadStripComponent,
    PageStateComponent,
    ReferenceSearchFieldComponent,
    SharedModule,
    TopNavComponent,
  ],
  providers: [Opening, ReferenceContents, ShownReference],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './reference.page.html',
  styleUrls: ['../../core/ui/lists/book-home.css', './reference.page.css'],
})
export class ReferencePage {
  private readonly auth = inject(AuthService);
  private readonly found = inject(FoundWays);
  private readonly platform = inject(Platform);
  private readonly router = inject(Router);
  /**
   * Set when the page comes to the front and given up when it leaves.
   */
  private backButton?: Subscription;

  protected readonly chosen = inject(ChosenView);
  protected readonly reference = inject(ShownReference);
  protected readonly contents = inject(ReferenceContents);
  /**
   * The controller gets the signal itself, not its value, because the book is still null here and
   * arrives later.
   */
  protected readonly search = new ReferenceSearchController(this.reference.book, (text) =>
    console.error('[ReferencePage] offline TOC error:', text),
  );
  protected readonly texts = { ...referenceTexts, search: referenceSearchTexts };
  protected readonly panels = referencePanels;
  protected readonly modes = modes;
  protected readonly showNetworkToggle = isNativeOrDesktopBuild();
  /** What is about to open is not called locked for a moment. */
  protected readonly isLocked = computed(() => !this.search.canSearch() && !this.reference.loadingBook());

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      bookmarkOutline,
      cloudDownloadOutline,
      cloudOfflineOutline,
      colorFillOutline,
      globeOutline,
      informationCircleOutline,
      lockClosedOutline,
      searchOutline,
      timeOutline,
      trendingUpOutline,
    });
    // A change of contents alone leaves the search as it is. After "locks" it is cleared if
    // searching is no longer possible, so no results stay behind under a locked field.
    this.reference.changes.pipe(takeUntilDestroyed()).subscribe((change) => {
      if (change === 'locks' && !this.search.canSearch()) this.search.clearSearch();
    });
    // The route hands over its current query on subscribing, so the place in the tree is known
    // before the book arrives. An address without tocPath counts as ''.
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => this.contents.followAddress(query.get('tocPath') ?? ''));
    // Comes last because changes is a plain Subject: what it emits before someone listens is lost.
    void this.reference.reloadUpToDateBook();
  }

  /**
   * Ionic keeps a page alive below the ones opened from it, so this runs again on each return
   * while the constructor does not. On the first entry resume finds no book yet and does nothing.
   */
  ionViewWillEnter(): void {
    this.reference.resume();
    // Ionic calls the handler with the highest priority: 10 goes ahead of its page navigation at 0
    // but leaves open overlays, at 100, their turn first.
    this.backButton = this.platform.backButton.subscribeWithPriority(10, () => this.onBack());
  }

  /**
   * Without this the handler would go on answering for pages in front of this one, and each return
   * would add another.
   */
  ionViewWillLeave(): void {
    this.backButton?.unsubscribe();
  }

  protected onBack(): void {
    // Needed for the way home; onTocBack takes the opening back once more by itself.
    this.contents.opening.takeBack();
    // Each press climbs one level of the contents, and the page is left when there is no upper
    // level.
    if (this.contents.canGoBackInToc()) this.contents.onTocBack();
    else resetToHome(this.router);
  }

  protected onSearchResultClick(result: SearchResult): void {
    const { book, mode } = this.reference;
    // Book, mode and searched text are taken at the moment of the tap, so later typing or a switch
    // of mode does not alter where the result leads.
    const from = { book: book(), mode: mode(), searchedText: this.search.searchQuery() };
    // The rejection is caught here because nobody awaits the promise and it would otherwise be
    // reported as unhandled.
    void this.contents.opening.open(result, () => this.found.findWay(result, from)).catch(() => {});
  }

  protected openPanel({ slug }: ReferencePanel): void {
    const book = this.reference.book();
    // The lists are addressed by the book's id, so nothing opens before the book is there.
    if (!book) return;
    const query = { bookId: book.id };
    // A signed-out reader goes to the sign-in with the address of this page, not of the panel. The
    // book id is added to it unless it is empty.
    if (this.auth.isAuthenticated) void openPage(this.router, { path: `/reference/list/${slug}`, query });
    else void openPage(this.router, signInFirst(book.id ? addressOf('/reference', query) : '/reference'));
  }

  protected signIn(): void {
    void openPage(this.router, signInFirst('/reference'));
  }
}
