/*
 * Shows one book and leads from it to its panels and readers. The query names the book, and
 * `hub.open` runs only when that book is not already standing there, so a return keeps the page as
 * it was. A panel opens as a sheet, and the item picked in it goes on to `contents.opening` once
 * the sheet is gone. The cover preview and the sheet are both registered with `overlays`, and each
 * registration gives back a function to call when the thing has closed. The enter and leave hooks
 * tie this to the time the page is in front.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  bookmarkOutline,
  cloudDownloadOutline,
  cloudOfflineOutline,
  colorFillOutline,
  libraryOutline,
  timeOutline,
  trendingUpOutline,
} from 'ionicons/icons';
import { PageMainDirective } from '../../core/ui/page-main.directive';
import { isNativeOrDesktopBuild } from '../../core/platform/runtime';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { isSessionConflictMessage } from '../../core/transport/api-error-message';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { loadAhead } from '../../core/ui/load-ahead';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { OfflineDownloadStripComponent } from '../../library/downloads/strip/offline-download-strip.component';
import { resolveBookIconUrl } from '../../library/icons/book-icon-url';
import { LocalIconsService } from '../../library/icons/local-icons.service';
import { BookReading } from '../../library/reading-mode/book-reading';
import { OpenedBookService } from '../../library/reading-mode/opened-book.service';
import type { MedicalBook } from '../../library/records/medical-book';
import { ReaderOverlays } from '../../article/reader-overlays';
import { goBackOrBooks } from '../../toolkit/back/reader-back-navigation';
import { HubLists, type HubPanel } from '../hub-panels/hub-lists';
import { ItemWays, type KeptItem } from '../../article/ways/item-ways';
import { BookCoverComponent } from '../../library/shelves/book-cover.component';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { hubTexts, listTexts, panelTexts } from '../texts';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { Opening } from '../../article/ways/opening';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { CoverPreviewComponent } from './cover-preview.component';
import { HubBook } from './hub-book';
import { HubContents } from './hub-contents';
import { HubContentsComponent } from './hub-contents.component';
import { HubSearchComponent } from './hub-search.component';

/**
 * Each icon name must be among those registered in the constructor, where `bookmarkOutline` serves
 * "bookmark-outline". The id is what `openPanel` receives.
 */
const panels: { id: HubPanel; icon: string }[] = [
  { id: 'bookmarks', icon: 'bookmark-outline' },
  { id: 'history', icon: 'time-outline' },
  { id: 'mostViews', icon: 'trending-up-outline' },
  { id: 'highlights', icon: 'color-fill-outline' },
];

/**
 * Imported on demand, which keeps the sheet out of the page's own code. Loading ahead and opening
 * share this function, and a module once loaded is not fetched again.
 */
const panelModal = () => import('../hub-panels/hub-panel.modal').then((m) => m.HubPanelModal);

/** Everything about one book: its contents, its search, its package, and what the reader keeps of it. */
@Component({
  selector: 'app-book-hub',
  imports: [
    MixedTextDirective,
    PageMainDirective,
    BookCoverComponent,
    CoverPreviewComponent,
    HubContentsComponent,
    HubSearchComponent,
    IonContent,
    IonHeader,
    IonIcon,
    IonSpinner,
    ListSkeletonComponent,
    OfflineDownloadStripComponent,
    PageStateComponent,
    TopNavComponent,
  ],
  providers: [BookReading, HubBook, HubContents, HubLists, Opening, ReaderOverlays],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './book-hub.page.html',
  styleUrls: ['../../core/ui/lists/book-home.css', './book-hub.page.css'],
})
export class BookHubPage {
  private readonly dialogs = inject(DialogsService);
  private readonly icons = inject(LocalIconsService);
  private readonly itemWays = inject(ItemWays);
  private readonly lists = inject(HubLists);
  private readonly location = inject(Location);
  private readonly opened = inject(OpenedBookService);
  private readonly overlays = inject(ReaderOverlays);
  private readonly router = inject(Router);
  /**
   * Provided by the component itself, so its state belongs to this page and goes with it.
   */
  protected readonly hub = inject(HubBook);
  protected readonly contents = inject(HubContents);

  /**
   * Where two sets share a key, the later one wins.
   */
  protected readonly texts = { ...listTexts, ...hubTexts, panels: panelTexts.titles };
  protected readonly panels = panels;
  protected readonly hasPackages = isNativeOrDesktopBuild();
  private readonly connectivity = inject(ConnectivityService);
  protected readonly showOfflineBadge = computed(() => !this.connectivity.onlineSignal());
  /**
   * A session conflict gives an empty text here, so the page does not show it as an error of its
   * own.
   */
  protected readonly pageError = computed(() => {
    const text = this.hub.pageError();
    return isSessionConflictMessage(text) ? '' : text;
  });
  /**
   * Compares the wording itself, so whoever sets the error has to use this same text.
   */
  protected readonly isUnknownBook = computed(() => this.hub.loadError() === hubTexts.notFound);
  /** Closes the cover preview; null while there is none. */
  protected readonly coverPreview = signal<(() => void) | null>(null);
  /**
   * The cover is passed in as if it were the icon, so that it is resolved by the same rules. A
   * missing or blank cover, or one that resolves to nothing, falls back to the usual icon.
   */
  protected readonly coverPreviewUrl = computed(() => {
    const book = this.hub.book();
    const coverUrl = book?.coverUrl?.trim();
    return (coverUrl && resolveBookIconUrl({ ...book, iconUrl: coverUrl })) || this.icons.displayIconUrl(book);
  });
  /**
   * The book id of the latest query, kept to tell a return from a change of book.
   */
  private shownAddress = '';
  private isPanelOpen = false;
  /**
   * Read after a wait in `pickFrom`, when the reader may already have left the page.
   */
  private isInFront = false;

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      bookmarkOutline,
      cloudDownloadOutline,
      cloudOfflineOutline,
      colorFillOutline,
      libraryOutline,
      timeOutline,
      trendingUpOutline,
    });
    loadAhead(panelModal);
    const route = inject(ActivatedRoute);
    // Stays subscribed while the page lives, since the same page may get another query.
    // `takeUntilDestroyed` without an argument works only in an injection context such as this
    // constructor.
    route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((query) => {
      const [bookId, bookTitle, bookType] = ['bookId', 'bookTitle', 'bookType'].map((key) => query.get(key)?.trim() ?? '');
      // The id alone is not enough: if the book did not load, the same address tries again. A
      // different title or type with the same id does not reload.
      const isShown = this.hub.book() && this.shownAddress === bookId;
      this.shownAddress = bookId;
      // Coming back from a reader finds the hub as it was left.
      if (isShown) return;
      // Otherwise the preview of the former book would stay over the new one. Its own closer is
      // used so that `overlays` hears of it too.
      this.coverPreview()?.();
      void this.hub.open({ bookId, bookTitle, bookType }, this.opened.readBookFromNavigationState(bookId));
    });
  }

  ionViewWillEnter(): void {
    this.isInFront = true;
    this.hub.resume();
    this.overlays.enter(() => goBackOrBooks(this.location, this.router));
  }

  ionViewWillLeave(): void {
    this.isInFront = false;
    this.overlays.leave();
  }

  /**
   * There are two ways to close. `overlays` runs the first callback, which only clears the signal;
   * the page calls the stored function, which also reports the preview as gone. `set` stores that
   * function without running it.
   */
  protected openCoverPreview(): void {
    const gone = this.overlays.opened(() => this.coverPreview.set(null));
    this.coverPreview.set(() => {
      this.coverPreview.set(null);
      gone();
    });
  }

  protected async openPanel(panel: HubPanel): Promise<void> {
    const book = this.hub.book();
    // Two quick taps would open two sheets.
    if (!book || this.isPanelOpen) return;
    // The hub's own address goes along, so that signing in can lead back here.
    if (!this.hub.isSignedIn()) {
      await openPage(this.router, signInFirst(this.hub.returnUrl()));
      return;
    }
    // Set before the first wait, so a second tap in the meantime finds it.
    this.isPanelOpen = true;
    this.contents.opening.takeBack();
    // The flag is released even when loading or showing the sheet fails; otherwise no panel would
    // open again.
    const item = await this.pickFrom(panel, book).finally(() => (this.isPanelOpen = false));
    // Closing the sheet without a choice gives undefined and opens nothing. The mode is read when
    // the way is looked up, not when the sheet opened.
    if (item) await this.contents.opening.open(panel, () => this.itemWays.findWay(item, book, this.hub.mode()));
  }

  /** Answers when the sheet is gone: a reader never opens under one that is still closing. */
  private async pickFrom(panel: HubPanel, book: MedicalBook): Promise<KeptItem | undefined> {
    const component = await panelModal();
    // The page may have been left while the sheet's code was loading, and the sheet would then
    // open over another page.
    if (!this.isInFront) return undefined;
    // Not awaited, so the sheet can appear while its list is still loading; both use the same
    // `lists`.
    void this.lists.open(panel, book);
    const opening = this.dialogs.modal({ component, componentProps: { panel, lists: this.lists }, cssClass: 't-sheet' });
    // Back may come before the sheet does.
    const gone = this.overlays.opened(() => void opening.then((sheet) => this.overlays.dismiss(sheet)));
    try {
      // Waits first for the sheet to exist, then for it to go. The data is the picked item, if
      // there is one.
      return (await (await opening).onDidDismiss<KeptItem>()).data;
    } finally {
      // Runs after a failure as well, so no registration or open list is left behind. The wait at
      // the end holds back the returned item until the overlays have settled.
      gone();
      this.lists.close();
      await this.overlays.settled();
    }
  }

  protected onBack(): void {
    this.contents.opening.takeBack();
    this.overlays.back();
  }
}
