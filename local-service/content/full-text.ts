import { visibleText } from '../../desktop/packages/searchable-text.ts';
import type { Book } from './book.ts';
import type { Article } from './contents.ts';

interface IndexedArticle {
  article: Article;
  title: string;
  text: string;
}

export interface FoundArticle {
  article: Article;
  /** Lower is better. */
  rank: number;
  /** HTML of the first place that was found. */
  snippet: string;
}

const escape = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');

const fold = (text: string) => text.toLowerCase().replace(/\u200c/g, '');

/** Finds words in the articles of a book. A book is read when somebody first searches in it. */
export class FullText {
  private readonly indexes = new Map<Book, IndexedArticle[]>();

  search(book: Book, query: string, isWanted: (article: Article) => boolean = () => true): FoundArticle[] {
    const words = fold(query)
      .split(/[^\p{L}\p{N}]+/u)
      .filter(Boolean);
    if (!words.length) return [];
    return this.indexOf(book)
      .filter(
        ({ article, title, text }) =>
          isWanted(article) && words.every((word) => title.includes(word) || fold(text).includes(word)),
      )
      .map(({ article, title, text }) => {
        const inTitle = words.filter((word) => title.includes(word)).length;
        const times = fold(text).split(words[0]).length;
        return { article, rank: -10 * inTitle - Math.min(9, times / 4), snippet: snippetOf(text, words) };
      })
      .sort((one, other) => one.rank - other.rank)
      .slice(0, 100);
  }

  private indexOf(book: Book): IndexedArticle[] {
    const known = this.indexes.get(book);
    if (known) return known;
    const index = book.contents.articles.map((article) => ({
      article,
      title: fold(article.title),
      text: visibleText(article.print().html),
    }));
    this.indexes.set(book, index);
    return index;
  }
}

function snippetOf(text: string, words: string[]): string {
  const place = Math.max(0, text.toLowerCase().indexOf(words[0]));
  const start = place < 60 ? 0 : text.indexOf(' ', place - 60) + 1;
  const piece = escape(text.slice(start, start + 220));
  const marked = piece.replace(new RegExp(`(${words.join('|')})`, 'giu'), '<b>$1</b>');
  return `${start ? '… ' : ''}${marked} …`;
}
