import { computed, DestroyRef, effect, inject, signal, untracked, type Signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { Opening } from '../../article/ways/opening';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { localDataReadErrorMessage } from '../../core/texts';
import { connectionOr } from '../../core/transport/failure-text';
import { DialogsService } from '../../core/ui/dialogs.service';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import { isPackageArriving } from '../../library/reading-mode/book-locks';
import type { MedicalBook } from '../../library/records/medical-book';
import type { SearchResult, SearchSuggestion } from '../../library/records/search-results';
import { referenceSearchTexts as texts } from '../texts';
import type { SearchDropdownMode, SearchView } from './search-view';
import { resolveSubmitSuggestion } from './submit-suggestion';

const msUntilSearch = 250;
/** A tap in the list takes the focus from the field before it counts. */
const msUntilClosed = 150;

/**
 * The search of the clinical reference: suggestions while somebody types, then articles or figures. While one request for
 * suggestions runs no other is sent; whatever was typed meanwhile is asked for once when it ends. Make it where injection
 * works; opening a result is up to the page.
 */
export class ReferenceSearchController implements SearchView {
  private readonly dialogs = inject(DialogsService);
  /** The list stays until what was tapped in it has opened, and for whoever comes back. */
  private readonly opening = inject(Opening);
  private readonly uptodate = inject(UpToDateService);

  readonly searchQuery = signal('');
  readonly searchSuggestions = signal<readonly SearchSuggestion[]>([]);
  readonly searchArticles = signal<readonly SearchResult[]>([]);
  readonly searchDropdownMode = signal<SearchDropdownMode>('suggestions');
  readonly loadingSuggestions = signal(false);
  readonly loadingArticles = signal(false);
  readonly searchFocused = signal(false);
  readonly searchInputFocused = signal(false);
  readonly searchGroup = signal('all');
  readonly searchFailure = signal('');

  private runningSuggestQuery = false;
  private suggestAgain = false;
  private suggestRequestGeneration = 0;
  private articleSearchGeneration = 0;
  private lastSuggestId: string | null = null;
  /** What was asked for before there was a book to search. */
  private awaitingBook?: () => Promise<void>;
  /** The text for which the suggestions were found. */
  private readonly suggestedFor = signal('');
  private searchTimer?: ReturnType<typeof setTimeout>;
  private searchBlurTimer?: ReturnType<typeof setTimeout>;

  readonly canSearch = computed(() => this.uptodate.canSearch);
  readonly isGraphicSearch = computed(() => this.searchGroup() === 'graphic');
  readonly showSearchSuggestions = computed(() => this.canSearch() && this.searchFocused() && !!this.searchQuery().trim());
  readonly showSuggestionsPanel = computed(
    () => this.showSearchSuggestions() && this.searchDropdownMode() === 'suggestions' && !this.isGraphicSearch(),
  );
  readonly showArticlesPanel = computed(() => this.showSearchSuggestions() && !this.showSuggestionsPanel());
  private readonly isRunning = computed(() => this.loadingSuggestions() || this.loadingArticles());
  /** Also in the pause before a request: nothing is missing that nobody looked for. */
  readonly searchLoading = computed(() => {
    const isUnanswered = this.suggestedFor() !== this.searchQuery().trim() && !this.searchFailure();
    return this.isRunning() || (this.showSuggestionsPanel() && !this.searchSuggestions().length && isUnanswered);
  });
  readonly searchPlaceholder = computed(() => {
    // A browser has no packages to wait for.
    if (this.canSearch() || isPlainWebBuild()) return texts.placeholder;
    return isPackageArriving(this.uptodate.offlineState) ? texts.unlocksLater : texts.needsPackage;
  });

  constructor(
    private readonly book: Signal<MedicalBook | null>,
    private readonly noteFailure: (text: string) => void = () => {},
  ) {
    effect(() => {
      const [canSearch, book] = [this.canSearch(), this.book()];
      untracked(() => {
        // A field that is closed loses the focus without a word.
        if (!canSearch) this.closeSearchSuggestions();
        else if (book) void this.awaitingBook?.();
      });
    });
    inject(DestroyRef).onDestroy(() => {
      this.stopTimers();
      this.suggestRequestGeneration++;
      this.articleSearchGeneration++;
    });
  }

  onSearchInput(text: string): void {
    if (!this.canSearch()) return;
    clearTimeout(this.searchTimer);
    this.searchQuery.set(text);
    this.dropArticleSearch();
    if (!text.trim()) return this.resetSearchDropdown();
    this.searchDropdownMode.set('suggestions');
    this.lastSuggestId = null;
    this.searchTimer = setTimeout(() => this.refreshSearchResults(), msUntilSearch);
  }

  onSearchKeyDown(event: KeyboardEvent): void {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    const query = this.searchQuery().trim();
    // What is still shown for earlier letters may be another illness.
    const shown = this.showSuggestionsPanel() && this.suggestedFor() === query ? this.searchSuggestions() : [];
    const suggestion = resolveSubmitSuggestion(query, shown);
    this.beginArticleResultsView();
    void this.runArticleSearch(suggestion);
  }

  onSuggestionClick(suggestion: SearchSuggestion): void {
    this.beginArticleResultsView();
    this.searchQuery.set(suggestion.word);
    this.lastSuggestId = suggestion.id;
    void this.runArticleSearch(suggestion);
  }

  onSearchGroupChange(group: string): void {
    if (group === this.searchGroup()) return;
    this.searchGroup.set(group);
    if (!this.searchQuery().trim()) return;
    this.beginArticleResultsView();
    void this.runArticleSearch();
  }

  onSearchFocus(): void {
    if (!this.canSearch()) return;
    clearTimeout(this.searchBlurTimer);
    this.searchFocused.set(true);
    this.searchInputFocused.set(true);
    const query = this.searchQuery().trim();
    if (!query || this.isRunning()) return;
    if (this.isGraphicSearch()) {
      if (!this.searchArticles().length) void this.runArticleSearch();
    } else if (this.searchDropdownMode() === 'suggestions') {
      // What came for the last letters while the field was left was not taken.
      if (!this.searchSuggestions().length || this.suggestedFor() !== query) void this.loadSuggestions();
    }
  }

  onSearchBlur(): void {
    clearTimeout(this.searchBlurTimer);
    if (this.opening.entry()) this.searchInputFocused.set(false);
    else this.searchBlurTimer = setTimeout(() => this.closeSearchSuggestions(), msUntilClosed);
  }

  /** Who goes through the list with the keyboard has left the field, not the search. */
  onListFocus(): void {
    clearTimeout(this.searchBlurTimer);
  }

  onSearchRetry(): void {
    if (this.searchDropdownMode() === 'articles') void this.runArticleSearch();
    else void this.loadSuggestions();
  }

  onClearSearchClick(): void {
    clearTimeout(this.searchTimer);
    this.searchQuery.set('');
    this.resetSearchDropdown();
  }

  /** Searching has become impossible. */
  clearSearch(): void {
    this.onClearSearchClick();
    this.closeSearchSuggestions();
  }

  closeSearchSuggestions(): void {
    clearTimeout(this.searchBlurTimer);
    this.searchFocused.set(false);
    this.searchInputFocused.set(false);
  }

  private refreshSearchResults(): void {
    if (!this.isGraphicSearch()) return void this.loadSuggestions();
    this.searchDropdownMode.set('articles');
    this.searchSuggestions.set([]);
    void this.runArticleSearch();
  }

  private async loadSuggestions(): Promise<void> {
    if (!this.canSearch() || this.isGraphicSearch()) return;
    const query = this.searchQuery().trim();
    if (!query) return this.resetSearchDropdown();
    const book = this.book();
    this.awaitingBook = book ? undefined : () => this.loadSuggestions();
    if (!book) return;
    if (this.runningSuggestQuery) {
      this.suggestAgain = true;
      return;
    }
    this.runningSuggestQuery = true;
    this.suggestAgain = false;
    this.loadingSuggestions.set(true);
    this.searchFailure.set('');
    const generation = ++this.suggestRequestGeneration;
    let why: unknown;
    const found = await firstValueFrom(this.uptodate.loadSuggestions(query, book)).catch((failure: unknown) => {
      why = failure;
      return null;
    });
    if (generation !== this.suggestRequestGeneration) return;
    this.loadingSuggestions.set(false);
    this.runningSuggestQuery = false;
    if (!found) {
      this.searchSuggestions.set([]);
      this.fail(why);
    }
    if (this.suggestAgain) return this.loadSuggestions();
    const isWanted = this.searchDropdownMode() === 'suggestions' && this.searchQuery().trim() === query && this.searchFocused();
    if (!found || !isWanted) return;
    this.suggestedFor.set(query);
    this.searchSuggestions.set(found);
    if (!found.length) await this.runArticleSearch();
  }

  /** The text goes out as it was typed, with the suggestion that was taken for it; the field then shows the suggestion. */
  private async runArticleSearch(suggestion: SearchSuggestion | null = null): Promise<void> {
    const searchText = this.searchQuery().trim();
    if (!this.canSearch() || !searchText) return this.resetSearchDropdown();
    this.beginArticleResultsView();
    this.loadingArticles.set(true);
    const book = this.book();
    this.awaitingBook = book ? undefined : () => this.runArticleSearch(suggestion);
    if (!book) return;
    const generation = ++this.articleSearchGeneration;
    if (suggestion) {
      this.lastSuggestId = suggestion.id;
      this.searchQuery.set(suggestion.word);
    }
    const search = {
      searchText,
      lastSuggestId: this.lastSuggestId,
      justTocSearch: false,
      searchGroup: this.searchGroup(),
    };
    let why: unknown;
    const found = await firstValueFrom(this.uptodate.searchArticles(book, search)).catch((failure: unknown) => {
      why = failure;
      return null;
    });
    if (generation !== this.articleSearchGeneration) return;
    this.loadingArticles.set(false);
    this.searchArticles.set(found ?? []);
    if (!found) this.fail(why);
  }

  /** The list goes over to results, and stays open though the field has just lost the focus to it. */
  private beginArticleResultsView(): void {
    this.stopTimers();
    this.suggestRequestGeneration++;
    this.runningSuggestQuery = false;
    this.suggestAgain = false;
    this.loadingSuggestions.set(false);
    this.searchSuggestions.set([]);
    this.searchArticles.set([]);
    this.searchFailure.set('');
    this.searchDropdownMode.set('articles');
  }

  /** A running search for suggestions is left to end: it knows that its text is gone. */
  private resetSearchDropdown(): void {
    this.dropArticleSearch();
    this.searchSuggestions.set([]);
    this.searchDropdownMode.set('suggestions');
    this.loadingSuggestions.set(false);
    this.lastSuggestId = null;
    this.searchGroup.set('all');
  }

  /** What was found, or will still be, answers another text. */
  private dropArticleSearch(): void {
    this.awaitingBook = undefined;
    this.articleSearchGeneration++;
    this.loadingArticles.set(false);
    this.searchArticles.set([]);
    this.searchFailure.set('');
  }

  private fail(why: unknown): void {
    const text = this.uptodate.mode === 'offline' ? localDataReadErrorMessage : connectionOr(why, texts.failed);
    this.searchFailure.set(text);
    this.presentOfflineError(text);
  }

  private presentOfflineError(text: string): void {
    this.noteFailure(text);
    void this.dialogs.toast(text, { duration: 3500, color: 'danger' });
  }

  private stopTimers(): void {
    clearTimeout(this.searchTimer);
    clearTimeout(this.searchBlurTimer);
  }
}
