/*
 * Keeps the state of the search field and its lists for one edition. Typed text waits for a pause
 * and then loads suggestions, or articles in the 'graphic' group; Enter and a tapped suggestion go
 * straight to articles. Each request gets an isCurrent check from latestRequest, and forget()
 * cancels both kinds, so a late answer changes nothing. The owner holds the edition signal and
 * must call reset() when it changes it, because nothing here watches for that. Construction needs
 * an injection context.
 */
import { computed, DestroyRef, inject, signal, type Signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { Opening } from '../../article/ways/opening';
import { latestRequest } from '../../core/state/latest-request';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { connectionOr } from '../../core/transport/failure-text';
import type { SearchResult, SearchSuggestion } from '../../library/records/search-results';
import { SearchService } from '../../library/search/search.service';
import type { SearchDropdownMode, SearchView } from '../search/search-view';
import { archiveTexts as texts } from '../texts';
import type { ArchiveEdition } from './archive-edition';

/**
 * Each input restarts the wait: letters typed 100 ms apart lead to one search, 280 ms after the
 * last of them.
 */
const msUntilSearch = 280;
/** A tap in the list takes the focus from the field before it counts. */
const msUntilClosed = 180;

/** The search inside one older edition. What was asked of another edition, or for another text, is never shown. */
export class ArchiveSearch implements SearchView {
  private readonly connectivity = inject(ConnectivityService);
  /** The list stays until what was tapped in it has opened, and for whoever comes back. */
  private readonly opening = inject(Opening);
  private readonly searches = inject(SearchService);
  private readonly suggestRequests = latestRequest();
  private readonly articleRequests = latestRequest();
  /**
   * Id of the suggestion last tapped, sent along with the article search. Typing or changing the
   * group clears it through forget(), since the text no longer comes from that suggestion.
   */
  private lastSuggestId: string | null = null;
  private searchTimer?: ReturnType<typeof setTimeout>;
  private blurTimer?: ReturnType<typeof setTimeout>;

  readonly searchQuery = signal('');
  readonly searchSuggestions = signal<readonly SearchSuggestion[]>([]);
  readonly searchArticles = signal<readonly SearchResult[]>([]);
  readonly searchDropdownMode = signal<SearchDropdownMode>('suggestions');
  readonly loadingSuggestions = signal(false);
  readonly loadingArticles = signal(false);
  readonly searchFocused = signal(false);
  readonly searchInputFocused = signal(false);
  readonly searchGroup = signal('all');
  /**
   * Set by a failed request of either kind. An empty result leaves it blank and shows in `error`
   * alone, so this tells whether a retry makes sense.
   */
  readonly searchFailure = signal('');
  /** Says on the page how the last search ended; empty when it found something. */
  readonly error = signal('');
  /** In the pause before a search nothing is known to be missing. */
  private readonly isPausing = signal(false);

  readonly canSearch = computed(() => !!this.edition() && this.connectivity.onlineSignal());
  readonly searchLoading = computed(() => this.loadingSuggestions() || this.loadingArticles() || this.isPausing());
  /**
   * Text in the field is enough to keep the list open, so a search that found nothing still has a
   * place to show it.
   */
  readonly showSearchSuggestions = computed(
    () =>
      this.searchFocused() &&
      this.canSearch() &&
      (this.searchLoading() ||
        !!this.searchSuggestions().length ||
        !!this.searchArticles().length ||
        !!this.searchQuery().trim()),
  );
  /**
   * forget() puts the mode back to 'suggestions' in every group; the second condition keeps the
   * articles panel in place for 'graphic', which loads no suggestions.
   */
  readonly showSuggestionsPanel = computed(() => this.searchDropdownMode() === 'suggestions' && this.searchGroup() !== 'graphic');
  readonly showArticlesPanel = computed(() => !this.showSuggestionsPanel());
  readonly searchPlaceholder = computed(() => (this.canSearch() ? texts.placeholder : texts.needsConnection));

  constructor(private readonly edition: Signal<ArchiveEdition | null>) {
    // Otherwise a pending timer would still start a search or write to a signal after the owner is
    // gone.
    inject(DestroyRef).onDestroy(() => this.stopTimers());
  }

  onSearchInput(text: string): void {
    this.searchQuery.set(text);
    // Emptied text needs the full reset: forget() alone would leave the old suggestions and the
    // page's error standing.
    if (!text.trim() || !this.canSearch()) return this.reset();
    // Has to come before the pause is set, because forget() ends it. The old suggestions stay
    // until new ones arrive.
    this.forget();
    this.isPausing.set(true);
    this.searchTimer = setTimeout(() => this.search(), msUntilSearch);
  }

  onSearchKeyDown(event: KeyboardEvent): void {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    if (this.searchQuery().trim() && this.canSearch()) void this.runArticleSearch();
  }

  onSuggestionClick({ id, word }: SearchSuggestion): void {
    this.searchQuery.set(word);
    // Set before the search starts, which reads it and carries it past its own forget().
    this.lastSuggestId = id;
    void this.runArticleSearch();
  }

  onSearchGroupChange(group: string): void {
    this.searchGroup.set(group);
    if (!this.searchQuery().trim()) return;
    // A change of group is a single deliberate act, so the search follows without the typing
    // pause.
    this.forget();
    this.search();
  }

  onSearchFocus(): void {
    clearTimeout(this.blurTimer);
    this.searchFocused.set(true);
    this.searchInputFocused.set(true);
  }

  onListFocus(): void {
    // Focus that moves from the field into the list calls off the closing that the blur had
    // scheduled.
    clearTimeout(this.blurTimer);
  }

  onSearchBlur(): void {
    this.searchInputFocused.set(false);
    clearTimeout(this.blurTimer);
    // While an entry is being opened no closing is scheduled. Otherwise the list closes 180 ms
    // later, unless the field or the list gains focus first.
    if (!this.opening.entry()) this.blurTimer = setTimeout(() => this.searchFocused.set(false), msUntilClosed);
  }

  onSearchRetry(): void {
    // The mode still names the kind of request that ran last, as both loaders set it when they
    // start.
    if (this.searchDropdownMode() === 'articles') void this.runArticleSearch();
    else this.search();
  }

  onClearSearchClick(): void {
    this.searchQuery.set('');
    this.reset();
  }

  /** The text stays: it may be looked for in the next edition. */
  reset(): void {
    this.forget();
    this.searchSuggestions.set([]);
    this.error.set('');
  }

  private search(): void {
    if (this.searchGroup() === 'graphic') void this.runArticleSearch();
    else void this.loadSuggestions();
  }

  /** What runs, or was found, answers another text or edition. */
  private forget(): void {
    // Stops the waiting search as well as the running ones. The loading flags are lowered here
    // because a cancelled request returns before it would do so itself.
    clearTimeout(this.searchTimer);
    this.isPausing.set(false);
    this.suggestRequests.cancel();
    this.articleRequests.cancel();
    this.loadingSuggestions.set(false);
    this.loadingArticles.set(false);
    this.searchArticles.set([]);
    this.searchDropdownMode.set('suggestions');
    this.searchFailure.set('');
    this.lastSuggestId = null;
  }

  private async loadSuggestions(): Promise<void> {
    // Comes before the early return: if the connection went during the pause, searchLoading would
    // otherwise stay true.
    this.isPausing.set(false);
    const edition = this.edition();
    if (!edition || !this.canSearch()) return;
    const isCurrent = this.suggestRequests.begin();
    this.loadingSuggestions.set(true);
    this.searchFailure.set('');
    this.searchDropdownMode.set('suggestions');
    const { book, folderName: archiveFolderName } = edition;
    const question = this.searches.loadUpToDateSuggestions(book.id, this.searchQuery().trim(), { archiveFolderName });
    let why: string = texts.searchFailed;
    // A failure becomes null, which keeps it apart from an empty list, a valid answer.
    const found = await firstValueFrom(question).catch((failure: unknown) => {
      why = connectionOr(failure, why);
      return null;
    });
    // An outdated answer must not touch the loading flag either, as that may already belong to a
    // newer request.
    if (!isCurrent()) return;
    this.loadingSuggestions.set(false);
    this.searchSuggestions.set(found ?? []);
    if (!found) this.searchFailure.set(why);
  }

  private async runArticleSearch(): Promise<void> {
    const edition = this.edition();
    // The page itself tells that there is no connection, for as long as there is none.
    if (!edition || !this.canSearch()) return;
    // forget() clears the id, so it is saved and put back around the call. A later Enter or retry
    // with the same text then sends it again.
    const lastSuggestId = this.lastSuggestId;
    this.forget();
    this.lastSuggestId = lastSuggestId;
    // Begun after forget(), whose cancel() would otherwise outdate this very request.
    const isCurrent = this.articleRequests.begin();
    this.searchSuggestions.set([]);
    this.searchDropdownMode.set('articles');
    // Opens the list even when the field has lost the focus, as after a tap on a suggestion or a
    // retry.
    this.searchFocused.set(true);
    this.loadingArticles.set(true);
    const { book, folderName: archiveFolderName } = edition;
    const search = {
      searchText: this.searchQuery().trim(),
      lastSuggestId,
      searchGroup: this.searchGroup(),
      archiveFolderName,
    };
    let why: string = texts.searchFailed;
    const found = await firstValueFrom(this.searches.searchUpToDateArticles(book.id, search)).catch((failure: unknown) => {
      why = connectionOr(failure, why);
      return null;
    });
    if (!isCurrent()) return;
    this.loadingArticles.set(false);
    this.searchArticles.set(found ?? []);
    if (!found) this.searchFailure.set(why);
    // Three outcomes: null gives the reason of the failure, an empty list the "nothing found"
    // text, and anything else clears the message.
    this.error.set(!found ? why : found.length ? '' : texts.nothingFound);
  }

  private stopTimers(): void {
    clearTimeout(this.searchTimer);
    clearTimeout(this.blurTimer);
  }
}
