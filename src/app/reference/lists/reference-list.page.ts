/*
 * Shows one of several panels of kept items, picked by the slug in the address. A change of slug
 * sets the panel and loads the book, and the loaded book is then handed to the shared HubLists,
 * which fills the list. Tapping an item asks KeptWays for its destination through Opening.
 * Failures of the book and of the list are held apart, and a returning connection retries
 * whichever is there. The title, the back label and the back step all read the same selection in
 * the marks.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { addIcons } from 'ionicons';
import { alertCircleOutline, arrowBackOutline, downloadOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import type { KeptItem } from '../../article/ways/item-ways';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { Opening } from '../../article/ways/opening';
import { addressChanges } from '../../core/back/address-changes';
import { navigateBack } from '../../core/back/back-stack';
import { AuthService } from '../../core/session/auth.service';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { latestRequest } from '../../core/state/latest-request';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { failureText } from '../../core/transport/failure-text';
import { ChoiceComponent } from '../../core/ui/lists/choice.component';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import type { MedicalBook } from '../../library/records/medical-book';
import { untitledArticle } from '../../navigation/highlights/by-article';
import { bookmarkTabs, HubLists, untitledArticleTitle } from '../../navigation/hub-panels/hub-lists';
import { KeptItemsComponent } from '../../navigation/hub-panels/kept-items.component';
import { highlightTexts, panelTexts } from '../../navigation/texts';
import { addressOf } from '../../toolkit/links/reader-routes';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { referencePanels, type ReferencePanel } from '../browser/reference-panels';
import { referenceTexts as texts } from '../texts';
import { KeptWays } from './kept-ways';

/** What the reader did with the clinical reference: history, bookmarks, highlights and most-read articles. */
@Component({
  selector: 'app-reference-list',
  imports: [
    ChoiceComponent,
    KeptItemsComponent,
    ListSkeletonComponent,
    MixedTextDirective,
    PageStateComponent,
    SharedModule,
    TopNavComponent,
  ],
  providers: [HubLists, Opening, { provide: untitledArticleTitle, useValue: untitledArticle }],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './reference-list.page.html',
  styleUrl: './reference-list.page.css',
})
export class ReferenceListPage {
  private readonly auth = inject(AuthService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly keptWays = inject(KeptWays);
  private readonly location = inject(Location);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly uptodate = inject(UpToDateService);
  /**
   * Shared by all runs of loadPage, so that a run overtaken by a newer one can tell and stop.
   */
  private readonly loads = latestRequest();
  private readonly opening = inject(Opening);
  protected readonly lists = inject(HubLists);

  protected readonly texts = { ...panelTexts, ...highlightTexts, ...texts };
  protected readonly tabs = bookmarkTabs;
  protected readonly marks = this.lists.marks;
  /**
   * Stands in until the first slug has been read from the address; the subscription in the
   * constructor then replaces it.
   */
  protected readonly panel = signal<ReferencePanel>(referencePanels[1]);
  /**
   * Starts as true so that entering the page before the first load has ended does not refresh a
   * list that has no book yet.
   */
  protected readonly loadingBook = signal(true);
  protected readonly loadError = signal('');
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());
  protected readonly article = this.marks.selectedHighlightArticle;
  /**
   * An opened article goes before an opened group of graphics, and the panel's own title is the
   * last resort. backLabel and onBack test in the same order; keep the three in step, or the
   * button will name a different step from the one it takes.
   */
  protected readonly pageTitle = computed(
    () =>
      this.article()?.contentTitle ??
      this.marks.selectedGraphicContentGroup()?.contentTitle ??
      panelTexts.titles[this.panel().id],
  );

  constructor() {
    addIcons({ alertCircleOutline, arrowBackOutline, downloadOutline });
    const slugs = addressChanges(this.route.paramMap, (params) => params.get('panel'));
    slugs.pipe(takeUntilDestroyed()).subscribe((asked) => {
      const panel = referencePanels.find(({ slug }) => slug === asked);
      // An unknown or absent slug leaves the panel as it was and loads nothing; the reader is sent
      // to the reference's main page.
      if (!panel) return void openPage(this.router, { path: '/reference', query: {}, replaces: true });
      this.panel.set(panel);
      void this.loadPage();
    });
    this.connectivity.isOnline$.pipe(takeUntilDestroyed()).subscribe((isOnline) => {
      // A failed book goes first: loadPage opens the list as well, so one call makes up for both.
      // Without an error a new connection reloads nothing.
      if (isOnline && this.loadError()) void this.loadPage();
      else if (isOnline && this.lists.panelError()) void this.lists.open(this.panel().id);
    });
  }

  ionViewWillEnter(): void {
    // While the book is loading, loadPage will open the list itself at its end.
    if (!this.loadingBook()) void this.lists.refresh(this.panel().id);
  }

  protected async loadPage(): Promise<void> {
    const bookId = this.route.snapshot.queryParamMap.get('bookId') || '';
    if (!this.auth.isAuthenticated) {
      const path = `/reference/list/${this.panel().slug}`;
      // The address to come back to keeps the panel and, if one was given, the book id, so signing
      // in does not lose the reader's place.
      return void openPage(this.router, { ...signInFirst(bookId ? addressOf(path, { bookId }) : path), replaces: true });
    }
    // Taken before the wait. If the slug changes while the book is loading, the older run finds
    // itself outdated afterwards and touches neither the flags nor the list.
    const isCurrent = this.loads.begin();
    // Closed before the request, so that items of the former panel do not stand under the new
    // title.
    this.lists.close();
    this.loadingBook.set(true);
    this.loadError.set('');
    // Stays in use when the request succeeds but brings no book; a thrown failure may replace it
    // with a more exact text.
    let why: string = texts.bookNotLoaded;
    const book = await firstValueFrom(this.uptodate.loadUpToDateBook()).catch((failure: unknown) => {
      why = failureText(failure, why);
      return null;
    });
    if (!isCurrent()) return;
    this.loadingBook.set(false);
    if (!book) return this.loadError.set(why);
    // The id in the address wins over the one that was loaded. Without it the fixed id is used,
    // even if the loaded book has another.
    const asked: MedicalBook = { ...book, id: bookId || uptodateBookId, title: book.title || texts.title };
    await this.lists.open(this.panel().id, asked);
  }

  protected async openItem(item: KeptItem | undefined): Promise<void> {
    const book = this.lists.book();
    if (!book) return;
    // Called without an item, this leads to the table of contents of the current book.
    if (!item) return void openPage(this.router, { path: '/table-of-content', query: { bookId: book.id } });
    // The failure is swallowed here so that the check below still runs and the lists can be
    // released.
    await this.opening.open(item, () => this.keptWays.findWay(item, book, this.uptodate.mode)).catch(() => {});
    // Another row may have been tapped meanwhile.
    if (!this.opening.entry()) this.lists.release();
  }

  /**
   * Goes back one level at a time: from an article to the highlighted articles, from a group to
   * the graphics, and from a bare panel out of the page.
   */
  protected onBack(): void {
    if (this.article()) this.marks.backToHighlightArticles();
    else if (this.marks.selectedGraphicContentGroup()) this.marks.backToGraphicContents();
    else navigateBack(this.location, this.router, '/reference');
  }

  protected backLabel(): string {
    if (this.article()) return texts.backToHighlights;
    return this.marks.selectedGraphicContentGroup() ? texts.backToGraphics : texts.back;
  }
}
