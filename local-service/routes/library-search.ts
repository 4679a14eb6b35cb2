/*
 * Searches one edition of a book by full text or by title, suggests words from its titles, and
 * looks up drugs by name. The three book routes accept guests and reach the book through bookOf,
 * which applies readable to the edition; the drug route needs a person and uses the drug list
 * instead of a book.
 */
import { suggestWords } from '../../desktop/packages/search-package.ts';
import { readable } from '../content/access.ts';
import type { Article } from '../content/contents.ts';
import { FullText } from '../content/full-text.ts';
import { Library } from '../content/library.ts';
import { drugs } from '../content/medicine/drugs.ts';
import type { Area } from '../service.ts';

interface SearchRequest {
  bookId?: string;
  archiveFolderName?: string;
  query?: string;
  searchText?: string;
  lastSuggestText?: string;
  justTocSearch?: boolean;
  uptodateGroup?: string;
}

/**
 * A group without an entry here, such as the default X, leaves the readers unfiltered.
 */
const readersOf: Record<string, Article['readers']> = { A: 'adult', P: 'pediatric', I: 'patient' };

/** Searches inside books. */
export default ((app, state) => {
  const library = state.shared(Library);
  const fullText = state.shared(FullText);
  const bookOf = ({ bookId, archiveFolderName }: SearchRequest) => readable(library.edition(bookId, archiveFolderName));

  app.post<{ Body: SearchRequest }>('/pwa/book/ftsSearch', ({ body }) => {
    state.sessions.personOrGuest(body);
    // This route takes its search text from lastSuggestText, not from query or searchText.
    const hits = fullText.search(bookOf(body), body.lastSuggestText ?? '');
    return {
      ftsResult: hits.map(({ article, snippet, rank }) => ({
        contentId: article.contentId,
        title: article.title,
        content: snippet,
        ftsRank: rank,
      })),
    };
  });

  app.post<{ Body: SearchRequest }>('/pwa/book/loadSuggestions', ({ body }) => {
    state.sessions.personOrGuest(body);
    return {
      suggestions: suggestWords(
        bookOf(body).contents.articles.map(({ title }) => title),
        body.query ?? '',
      ),
    };
  });

  app.post<{ Body: SearchRequest }>('/pwa/book/uptodateSearch', ({ body }) => {
    state.sessions.personOrGuest(body);
    const { searchText = '', uptodateGroup = 'X', justTocSearch } = body;
    const { contents } = bookOf(body);
    const words = searchText.toLowerCase().split(/\s+/).filter(Boolean);
    // All words must occur, in any order and also inside longer words: "heart fail" finds "Failure
    // of the heart". The length test is needed because every() is true for an empty list, so a
    // blank search would name all articles.
    const isNamed = ({ title }: Article) => words.length > 0 && words.every((word) => title.toLowerCase().includes(word));
    // Group G comes first and so wins over justTocSearch. It looks through the articles that are
    // in allArticles but not in articles; includes compares identity, so both lists must share the
    // same objects.
    const found =
      uptodateGroup === 'G'
        ? contents.allArticles.filter((article) => !contents.articles.includes(article) && isNamed(article))
        : justTocSearch
          ? contents.articles.filter(isNamed)
          : fullText
              .search(
                bookOf(body),
                searchText,
                ({ readers }) => !readersOf[uptodateGroup] || readers === readersOf[uptodateGroup],
              )
              .map(({ article }) => article);
    return { searchResult: found.slice(0, 100).map(({ contentId, title }) => ({ contentId, title })) };
  });

  app.post<{ Body: SearchRequest }>('/app/book/searchLexiItems', { config: { plainReply: true } }, ({ body }) => {
    state.sessions.personOf(body);
    const query = (body.query ?? '').trim().toLowerCase();
    // An empty query finds nothing here; without the first test it would match all drugs.
    const found = drugs.filter(({ name }) => query && name.toLowerCase().includes(query));
    return { list: found.map(({ number, name }) => ({ id: String(number), name })) };
  });
}) satisfies Area;
