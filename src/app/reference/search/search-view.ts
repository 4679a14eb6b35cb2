import type { Signal } from '@angular/core';
import type { SearchResult, SearchSuggestion } from '../../library/records/search-results';

export type SearchDropdownMode = 'suggestions' | 'articles';

/** What the search field and the list below it show of a search, and tell it. */
export interface SearchView {
  readonly searchQuery: Signal<string>;
  readonly searchPlaceholder: Signal<string>;
  readonly canSearch: Signal<boolean>;
  readonly searchInputFocused: Signal<boolean>;
  readonly searchGroup: Signal<string>;
  readonly searchDropdownMode: Signal<SearchDropdownMode>;
  readonly showSuggestionsPanel: Signal<boolean>;
  readonly showArticlesPanel: Signal<boolean>;
  readonly searchSuggestions: Signal<readonly SearchSuggestion[]>;
  readonly searchArticles: Signal<readonly SearchResult[]>;
  readonly searchLoading: Signal<boolean>;
  /** Nobody could search: nothing is known to be missing. */
  readonly searchFailure: Signal<string>;

  onSearchInput(text: string): void;
  onSearchFocus(): void;
  onSearchBlur(): void;
  onListFocus(): void;
  onSearchRetry(): void;
  onSearchKeyDown(event: KeyboardEvent): void;
  onClearSearchClick(): void;
  onSearchGroupChange(group: string): void;
  onSuggestionClick(suggestion: SearchSuggestion): void;
}
