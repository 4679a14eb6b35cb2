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

/** Words and whole numbers: "2.5" is not looked for as 2 and 5. */
export const wordsOf = (query: string): string[] => searchableText(query).match(/\p{Nd}+(?:[.,]\p{Nd}+)+|[\p{L}\p{N}]+/gu) ?? [];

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

/** Finds a folded word in a text that still has its half-spaces and vowel signs; a number only from its first digit. */
const patternOf = (word: string) =>
  (/^\p{Nd}/u.test(word) ? '(?<!\\p{Nd}[.,]?)' : '') +
  [...word].map((letter) => lookAlike[letter] ?? letter.replace('.', '\\.')).join('[\\u200c\\u0640\\u064b-\\u065f]*');

const escape = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');

const before = 60;
const after = 160;

/** Between two words, where a cut takes no sign, number or unit from what it belongs to. */
const betweenWords = / (?=\p{L}{2})(?<=\p{L}{2}[.,;:)|]? )/gu;
const betweenSentences = / (?=\p{L})(?<=\p{L}[.;!?؛؟] )/gu;

/** Where an excerpt begins: with the sentence if that is near, since "never" may stand at its head. */
function startBefore(text: string, place: number): number {
  if (place <= before) return 0;
  const gaps = (between: RegExp, from: number) =>
    Array.from(text.slice(from, place + 1).matchAll(between), ({ index }) => from + index + 1);
  const near = place - before;
  return (
    gaps(betweenSentences, Math.max(0, near - before / 2)).at(-1) ??
    gaps(betweenWords, near)[0] ??
    text.lastIndexOf(' ', near) + 1
  );
}

function endBehind(text: string, place: number): number {
  if (text.length <= place) return text.length;
  const gaps = Array.from(text.slice(place - after / 2, place + 1).matchAll(betweenWords), ({ index }) => index);
  return gaps.length ? place - after / 2 + gaps[gaps.length - 1] : text.lastIndexOf(' ', place);
}

/** The piece of an article's text in which the query, else a word of it, first stands: HTML with the words marked. */
export function excerpt(text: string, query: string): string {
  const patterns = wordsOf(query).map(patternOf);
  const words = patterns.join('|') || '(?!)';
  const together = text.search(new RegExp(patterns.join('[^\\p{L}\\p{N}]+'), 'iu'));
  const place = Math.max(0, together < 0 ? text.search(new RegExp(words, 'iu')) : together);
  const start = startBefore(text, place);
  const end = endBehind(text, place + after);
  const parts = text.slice(start, end).split(new RegExp(`(${words})`, 'iu'));
  const marked = parts.map((part, index) => (index % 2 ? `<b>${escape(part)}</b>` : escape(part)));
  return `${start ? '… ' : ''}${marked.join('')}${end === text.length ? '' : ' …'}`;
}

export function excerptsOf(folder: string, hits: readonly Hit[], query: string): string[] {
  return withDatabase(folder, articlesFile, (database) => {
    const find = database.prepare('SELECT html FROM article WHERE content_id = ?');
    return hits.map(({ contentId }) => excerpt(visibleText(unpackText((find.get(contentId) as { html: Buffer }).html)), query));
  });
}
