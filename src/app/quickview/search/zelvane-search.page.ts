/*
 * Runs the page on which a topic is found, by search or by walking the table of contents. It loads
 * the UpToDate book once at the start and hands it to `TopicSearch` and `TopicContents`, which
 * hold the state of the two ways and live as long as the page. The page itself keeps what belongs
 * to the screen: focus, sign-in, loading and the back button. Both ways end in `/zelvane/topic`,
 * with the topic's id and title as query values.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, DestroyRef, ElementRef, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  chevronForwardOutline,
  documentTextOutline,
  flashOutline,
  folderOpenOutline,
  folderOutline,
  homeOutline,
  logInOutline,
  searchOutline,
} from 'ionicons/icons';
import { firstValueFrom, type Subscription } from 'rxjs';
import { openPage } from '../../article/ways/open-page';
import { navigateBack } from '../../core/back/back-stack';
import { isTocFolder, tocNodeContentId, type TocNode } from '../../core/records/toc';
import { AuthService } from '../../core/session/auth.service';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { LevelFocusDirective } from '../../core/ui/lists/level-focus.directive';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { SearchFieldComponent } from '../../core/ui/lists/search-field.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { failureText } from '../../core/transport/failure-text';
import { SharedModule } from '../../core/ui/shared.module';
import { ToolButtonComponent } from '../../core/ui/tool-button.component';
import { BookService } from '../../library/books/book.service';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import type { SearchResult, SearchSuggestion } from '../../library/records/search-results';
import { resetToHome } from '../../toolkit/back/reader-back-navigation';
import { searchTexts, zelvaneTexts } from '../texts';
import { TopicContents } from './topic-contents';
import { searchFilters, TopicSearch } from './topic-search';

/** A tap on the list takes the focus from the field for a moment. */
const closeAfterBlurMs = 180;
/**
 * Ionic calls the handler of highest priority first and lower ones only if that one passes the
 * event on, which `onBack` does not.
 */
const backPriority = 10;

/** Finds a topic for the quick view, by search or through the table of contents. */
@Component({
  selector: 'app-zelvane-search',
  imports: [
    LevelFocusDirective,
    ListSkeletonComponent,
    PageStateComponent,
    SearchFieldComponent,
    SharedModule,
    ToolButtonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  providers: [TopicContents, TopicSearch],
  templateUrl: './zelvane-search.page.html',
  styleUrls: ['../bar.css', '../../core/ui/lists/rows.css', './zelvane-search.page.css'],
})
export class ZelvaneSearchPage {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly location = inject(Location);
  private readonly platform = inject(Platform);
  private readonly reference = inject(UpToDateService);
  private readonly router = inject(Router);
  private backButton?: Subscription;
  private searchBlurTimer?: ReturnType<typeof setTimeout>;
  protected readonly contents = inject(TopicContents);
  protected readonly search = inject(TopicSearch);
  protected readonly texts = { ...zelvaneTexts, ...searchTexts };
  protected readonly filters = searchFilters;
  protected readonly isFolder = isTocFolder;

  /**
   * Read as the host element and not as the component, so that the input inside it can be looked
   * up and focused.
   */
  private readonly field = viewChild.required('field', { read: ElementRef<HTMLElement> });
  protected readonly loadingBook = signal(true);
  protected readonly errorMessage = signal('');
  protected readonly searchFocused = signal(false);
  /**
   * A copy of the value at this moment; `ionViewWillEnter` takes it again.
   */
  protected readonly isSignedIn = signal(this.auth.isAuthenticated);
  protected readonly canSearch = computed(() => !!this.search.book() && this.isSignedIn());
  /**
   * Blank text keeps the list closed even while the field has the focus.
   */
  protected readonly showSuggestions = computed(() => this.searchFocused() && !!this.search.searchQuery().trim());

  constructor() {
    addIcons({
      ...{ alertCircleOutline, arrowBackOutline, chevronForwardOutline, documentTextOutline, flashOutline },
      ...{ folderOpenOutline, folderOutline, homeOutline, logInOutline, searchOutline },
    });
    // Emits the present query at once and again on each change, so going back in history moves the
    // contents too. `takeUntilDestroyed` without an argument works only here, in an injection
    // context.
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => this.contents.followRoute(query.get('tocPath') ?? ''));
    inject(DestroyRef).onDestroy(() => clearTimeout(this.searchBlurTimer));
    void this.loadBook();
  }

  /**
   * Ionic may keep a page alive beneath another, so the constructor does not run again on return.
   * Sign-in is therefore read anew and the back button taken on each entry.
   */
  ionViewWillEnter(): void {
    this.isSignedIn.set(this.auth.isAuthenticated);
    this.backButton = this.platform.backButton.subscribeWithPriority(backPriority, () => this.onBack());
  }

  ionViewWillLeave(): void {
    // Without this a page left in the stack would go on answering the back button.
    this.backButton?.unsubscribe();
  }

  /**
   * Clears the earlier error first, so it can be called again after a failure.
   */
  protected async loadBook(): Promise<void> {
    this.loadingBook.set(true);
    this.errorMessage.set('');
    let why: string = zelvaneTexts.bookFailed;
    const book = await firstValueFrom(this.reference.loadUpToDateBook()).catch((failure: unknown) => {
      why = failureText(failure, why);
      return null;
    });
    this.loadingBook.set(false);
    // Reached after a failure, with the text made from it, and also when the answer holds no book,
    // with the general text.
    if (!book) {
      this.errorMessage.set(why);
      return;
    }
    this.search.book.set(book);
    this.reference.syncOfflineContext(book);
    this.contents.open(book);
  }

  protected onBack(): void {
    // Climbs one level in the contents per press and leaves the page only when no level is left.
    if (this.contents.canGoBackInToc()) this.contents.onTocBack();
    else navigateBack(this.location, this.router, '/home');
  }

  protected goHome(): void {
    resetToHome(this.router);
  }

  protected onSearchFocus(): void {
    // Focus coming back within the delay keeps the list open; the pending timer would otherwise
    // close it.
    clearTimeout(this.searchBlurTimer);
    this.searchFocused.set(true);
  }

  protected onSearchBlur(): void {
    clearTimeout(this.searchBlurTimer);
    // Closing at once could remove the tapped row before its click arrives.
    this.searchBlurTimer = setTimeout(() => this.searchFocused.set(false), closeAfterBlurMs);
  }

  protected submit(): void {
    // The list shows only while the field counts as focused, so it is opened again for the topics
    // about to come.
    this.onSearchFocus();
    this.search.submit();
  }

  protected onSuggestionClick(suggestion: SearchSuggestion): void {
    void this.search.runArticleSearch(suggestion);
    // The suggestion goes with its list, and with it the keyboard's place.
    this.field().nativeElement.querySelector('input')?.focus();
  }

  protected onArticleClick({ id: contentId, title }: SearchResult): void {
    void openPage(this.router, { path: '/zelvane/topic', query: { contentId, title } });
  }

  protected onTocItemClick(node: TocNode): void {
    const { title } = node;
    const contentId = tocNodeContentId(node);
    // A folder has no content id and is logged by its node: id 12 becomes "toc-12".
    const clickedItemId = contentId ?? `toc-${node.id}`;
    this.books.logUserActivity({ bookId: uptodateBookId, bookName: 'UpToDate', clickedTitle: title, clickedItemId });
    // Compared with null, so only a missing id makes a node open as a folder within the page.
    if (contentId === null) this.contents.openFolder(node);
    else {
      // Travels with the topic under the same name the constructor reads from this page's own
      // query.
      const { tocPath } = this.contents;
      void openPage(this.router, { path: '/zelvane/topic', query: { contentId, title, fromToc: true, tocPath } });
    }
  }
}
