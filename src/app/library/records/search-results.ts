/** One search hit, whichever search found it. */
export interface SearchResult {
  /** What the hit opens: an article, for a catalogue hit the book, for a drug hit the drug. */
  id: string;
  title: string;
  source: 'books' | 'uptodate' | 'drugs' | 'calculators' | 'journals';
  bookId: string;
  bookTitle: string;
  subtitle?: string;
  resultKind?: 'article' | 'graphic';
  /** The full-text engine's rank, lower is better. */
  ftsRank?: number;
  /** Place from 1 after `rerankSearchResults`. */
  relevanceRank?: number;
}

export interface SearchSuggestion {
  id: string;
  word: string;
}

function titleScore(title: string, query: string): number {
  const name = title.trim().toLowerCase();
  const wanted = query.trim().toLowerCase();
  if (!name || !wanted) return 0;
  const whole = name === wanted ? 2000 : name.includes(wanted) ? 1200 : 0;
  return whole + 120 * wanted.split(/\s+/).filter((word) => name.includes(word)).length;
}

/** Puts hits whose titles match the query first; the engine's rank decides between equal titles. */
export function rerankSearchResults(hits: SearchResult[], query: string): SearchResult[] {
  return hits
    .map((hit) => {
      const rank = Number.isFinite(hit.ftsRank) ? hit.ftsRank! : Number.MAX_SAFE_INTEGER;
      return { hit, key: titleScore(hit.title ?? '', query) * 1_000_000 - rank };
    })
    .sort((one, other) => other.key - one.key)
    .map(({ hit }, place) => ({ ...hit, relevanceRank: place + 1 }));
}
