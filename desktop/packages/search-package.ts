import { withDatabase } from './package-folder.ts';
import { unpackText } from './read-package.ts';
import { articlesFile } from './schema.ts';
import { searchableText, visibleText } from './searchable-text.ts';

export interface Hit {
  contentId: string;
  title: string;
  /** Lower is better. */
  rank: number;
}

const mostHits = 100;
const mostSuggestions = 12;
/** A word in the title says more about an article than one in its text. */
const titleWeight = 8;

const wordsOf = (query: string) => searchableText(query).match(/[\p{L}\p{N}]+/gu) ?? [];

export interface SearchScope {
  inTitles?: boolean;
  /** For whom the articles are written. */
  readers?: string;
  /** The figures and tables of the clinical reference, which stand in no table of contents. */
  graphics?: boolean;
}

/** Articles that hold every word of the query, or words that begin so. */
export function searchArticles(folder: string, query: string, { inTitles, readers = '', graphics }: SearchScope = {}): Hit[] {
  const words = wordsOf(query).map((word) => `"${word}"*`);
  if (!words.length) return [];
  const match = `${inTitles ? 'title : ' : ''}(${words.join(' AND ')})`;
  return withDatabase(folder, articlesFile, (database) =>
    database
      .prepare(
        `SELECT content_id contentId, article.title title, bm25(words, ${titleWeight}, 1) rank
         FROM words JOIN article ON article.number = words.rowid
         WHERE words MATCH ? AND is_listed = ? AND (? = '' OR readers = ?) ORDER BY rank LIMIT ${mostHits}`,
      )
      .all(match, graphics ? 0 : 1, readers, readers),
  ) as Hit[];
}

/** Titles to offer while somebody types, by how one of their words begins. */
export function suggestWords(titles: readonly string[], typed: string): { id: string; word: string }[] {
  const wanted = searchableText(typed);
  const words = new Set(titles.map((title) => title.split(/[:(]/)[0].trim().toLowerCase()));
  const found = wanted ? [...words].filter((word) => ` ${searchableText(word)}`.includes(` ${wanted}`)) : [];
  return found.slice(0, mostSuggestions).map((word, place) => ({ id: String(place + 1), word }));
}

export const listedTitles = (folder: string): string[] =>
  withDatabase(folder, articlesFile, (database) =>
    (database.prepare('SELECT title FROM article WHERE is_listed ORDER BY number').all() as { title: string }[]).map(
      ({ title }) => title,
    ),
  );

const lookAlike: Readonly<Record<string, string>> = { ی: '[یيى]', ک: '[کك]', ه: '[هة]', ا: '[اأإآ]' };

/** Finds a folded word in a text that still has its half-spaces and vowel signs. */
const patternOf = (word: string) =>
  [...word].map((letter) => lookAlike[letter] ?? letter).join('[\\u200c\\u0640\\u064b-\\u065f]*');

const escape = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');

const before = 60;
const after = 160;

/** The piece of an article's text in which a word of the query first stands, as HTML with the words marked. */
export function excerpt(text: string, query: string): string {
  const words = wordsOf(query).map(patternOf).join('|') || '(?!)';
  const place = text.search(new RegExp(words, 'iu'));
  const start = place <= before ? 0 : text.indexOf(' ', place - before) + 1;
  const isRest = text.length - start <= before + after;
  const end = isRest ? text.length : text.lastIndexOf(' ', start + before + after);
  const parts = text.slice(start, end).split(new RegExp(`(${words})`, 'iu'));
  const marked = parts.map((part, index) => (index % 2 ? `<b>${escape(part)}</b>` : escape(part)));
  return `${start ? '… ' : ''}${marked.join('')}${isRest ? '' : ' …'}`;
}

export function excerptsOf(folder: string, hits: readonly Hit[], query: string): string[] {
  return withDatabase(folder, articlesFile, (database) => {
    const find = database.prepare('SELECT html FROM article WHERE content_id = ?');
    return hits.map(({ contentId }) => excerpt(visibleText(unpackText((find.get(contentId) as { html: Buffer }).html)), query));
  });
}
