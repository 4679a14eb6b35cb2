/*
 * Keeps the state of a search field in signals and fills it through two kinds of request. Typing
 * waits for a pause and then asks for suggestions; sending off, picking a suggestion or changing
 * the group asks for topics. Each kind calls off the other when it starts, and an overtaken answer
 * is dropped before it touches a signal. `book` must be set before topics can be searched, while
 * suggestions are asked for without one too.
 */
import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { latestRequest } from '../../core/state/latest-request';
import { connectionOr } from '../../core/transport/failure-text';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import type { MedicalBook } from '../../library/records/medical-book';
import type { SearchResult, SearchSuggestion } from '../../library/records/search-results';
import { referenceSearchGroups } from '../../library/search/reference-groups';
import { searchTexts as texts } from '../texts';

const suggestAfterMs = 250;

/** Groups that hold topics. */
export const searchFilters = referenceSearchGroups.filter(({ id }) => id !== 'graphic');

/** What Enter searches for: the suggestion of the typed text, else the text itself. Those of an earlier text say nothing. */
export function resolveSubmitSuggestion(
  typed: string,
  suggestions: readonly SearchSuggestion[],
  suggestedFor: string,
): SearchSuggestion | null {
  const query = typed.trim();
  // `suggestedFor` is stored trimmed, so "asthma " still fits suggestions loaded for "asthma".
  if (!query || suggestedFor !== query) return null;
  // With "asthma in children" and "Asthma" listed, "asthma" picks the second by equality and
  // "asth" falls back to the first. An empty list gives null.
  return suggestions.find(({ word }) => word.toLowerCase() === query.toLowerCase()) ?? suggestions[0] ?? null;
}

/** Finds topics of the clinical reference: words while somebody types, topics when they send them off. */
@Injectable()
export class TopicSearch {
  private readonly reference = inject(UpToDateService);
  private readonly suggesting = latestRequest();
  private readonly searching = latestRequest();
  /**
   * Outlives a change of group, so the repeated search still names the picked suggestion; typing
   * clears it.
   */
  private lastSuggestId: string | null = null;
  /**
   * The trimmed text the loaded suggestions belong to. The old list stays up while new text waits
   * for its answer, so the two can differ.
   */
  private suggestedFor = '';
  private searchTimer?: ReturnType<typeof setTimeout>;

  readonly book = signal<MedicalBook | null>(null);
  readonly searchQuery = signal('');
  readonly searchGroup = signal('all');
  readonly searchDropdownMode = signal<'suggestions' | 'articles'>('suggestions');
  readonly searchSuggestions = signal<readonly SearchSuggestion[]>([]);
  readonly searchArticles = signal<readonly SearchResult[]>([]);
  readonly loadingSuggestions = signal(false);
  readonly loadingArticles = signal(false);
  readonly searchLoading = computed(() => this.loadingSuggestions() || this.loadingArticles());
  /** Nobody could search: that is no answer. */
  readonly searchFailure = signal('');

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.searchTimer));
  }

  onSearchInput(text: string): void {
    this.searchQuery.set(text);
    clearTimeout(this.searchTimer);
    // The cancelled search returns before it resets its loading sign, so that is done here by
    // hand.
    this.searching.cancel();
    this.loadingArticles.set(false);
    this.searchFailure.set('');
    this.searchDropdownMode.set('suggestions');
    this.searchArticles.set([]);
    this.lastSuggestId = null;
    if (text.trim()) {
      this.searchTimer = setTimeout(() => void this.loadSuggestions(), suggestAfterMs);
      return;
    }
    this.suggesting.cancel();
    this.loadingSuggestions.set(false);
    this.searchSuggestions.set([]);
  }

  submit(): void {
    const suggestion = resolveSubmitSuggestion(this.searchQuery(), this.searchSuggestions(), this.suggestedFor);
    void this.runArticleSearch(suggestion);
  }

  onSearchGroupChange(id: string): void {
    if (id === this.searchGroup()) return;
    this.searchGroup.set(id);
    // The picked word already stands in `searchQuery`, so null repeats the same search in the new
    // group.
    if (this.searchQuery().trim()) void this.runArticleSearch(null);
  }

  async runArticleSearch(suggestion: SearchSuggestion | null): Promise<void> {
    const book = this.book();
    const searchText = (suggestion?.word ?? this.searchQuery()).trim();
    if (!searchText || !book) return;
    // A pause still running would otherwise ask for suggestions after the topics were sent for.
    clearTimeout(this.searchTimer);
    this.suggesting.cancel();
    this.loadingSuggestions.set(false);
    // Begun only after the checks above, so a call without text or book leaves a running search
    // alone.
    const isCurrent = this.searching.begin();
    this.searchDropdownMode.set('articles');
    this.searchArticles.set([]);
    this.searchFailure.set('');
    this.loadingArticles.set(true);
    if (suggestion) {
      this.lastSuggestId = suggestion.id;
      this.searchQuery.set(suggestion.word);
    }
    const query = { searchText, lastSuggestId: this.lastSuggestId, searchGroup: this.searchGroup() };
    // A reference that cannot be searched would answer that it found nothing.
    let why: string = texts.failed;
    const found = this.reference.canSearch
      ? await firstValueFrom(this.reference.searchArticles(book, query)).catch((failure: unknown) => {
          why = connectionOr(failure, why);
          return null;
        })
      : null;
    // A newer search or fresh typing owns the signals by now, the loading sign included.
    if (!isCurrent()) return;
    this.loadingArticles.set(false);
    // Null stands for failure. An empty list is truthy, so finding nothing sets no failure text.
    this.searchFailure.set(found ? '' : why);
    this.searchArticles.set((found ?? []).filter(({ resultKind }) => resultKind !== 'graphic'));
  }

  private async loadSuggestions(): Promise<void> {
    const query = this.searchQuery().trim();
    const isCurrent = this.suggesting.begin();
    this.loadingSuggestions.set(true);
    // A failure counts as no suggestions and shows no message; Enter then searches for the typed
    // text itself.
    const found = await firstValueFrom(this.reference.loadSuggestions(query, this.book())).catch(() => []);
    if (!isCurrent()) return;
    this.loadingSuggestions.set(false);
    this.searchSuggestions.set(found);
    // Set together with the list, never when the request is sent, or Enter could take a suggestion
    // of the earlier text.
    this.suggestedFor = query;
  }
}
