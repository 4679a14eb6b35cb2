import type { SearchSuggestion } from '../../library/records/search-results';

/** The suggestion that Enter takes: the one with the typed word, else the first. */
export function resolveSubmitSuggestion(text: string, suggestions: readonly SearchSuggestion[]): SearchSuggestion | null {
  const typed = text.trim().toLowerCase();
  if (!typed) return null;
  return suggestions.find(({ word }) => word.toLowerCase() === typed) ?? suggestions[0] ?? null;
}
