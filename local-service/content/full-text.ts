import { excerpt, wordsOf } from '../../desktop/packages/search-package.ts';
import { searchableText, visibleText } from '../../desktop/packages/searchable-text.ts';
import type { Book } from './book.ts';
import type { Article } from './contents.ts';

interface IndexedArticle {
  article: Article;
  title: string;
  /** As it is shown, and as it is searched. */
  line: string;
  text: string;
}

export interface FoundArticle {
  article: Article;
  /** Lower is better. */
  rank: number;
  /** HTML of the first place that was found. */
  snippet: string;
}

/** Finds words in the articles of a book. A book is read when somebody first searches in it. */
export class FullText {
  private readonly indexes = new Map<Book, IndexedArticle[]>();

  search(book: Book, query: string, isWanted: (article: Article) => boolean = () => true): FoundArticle[] {
    const words = wordsOf(query);
    if (!words.length) return [];
    return this.indexOf(book)
      .filter(
        ({ article, title, text }) => isWanted(article) && words.every((word) => title.includes(word) || text.includes(word)),
      )
      .map(({ article, title, line, text }) => {
        const inTitle = words.filter((word) => title.includes(word)).length;
        const times = text.split(words[0]).length;
        return { article, rank: -10 * inTitle - Math.min(9, times / 4), snippet: excerpt(line, query) };
      })
      .sort((one, other) => one.rank - other.rank)
      .slice(0, 100);
  }

  private indexOf(book: Book): IndexedArticle[] {
    const known = this.indexes.get(book);
    if (known) return known;
    const index = book.contents.articles.map((article) => {
      const line = visibleText(article.print().html);
      return { article, title: searchableText(article.title), line, text: searchableText(line) };
    });
    this.indexes.set(book, index);
    return index;
  }
}
