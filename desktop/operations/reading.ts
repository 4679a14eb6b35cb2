/*
 * Serves contents, articles, pictures, searches and abstracts from a package, and writes newer
 * versions of articles into it. The methods go through read, which finds the folder, runs the
 * given function and adds a debug record to its result. Thrown errors end there, so callers tell
 * failure by the error field and never need to catch. Contents and articles are each offered under
 * two method names that share one function.
 */
import type { LocalBookQuery, PublisherBookQuery } from '../../src/app/core/platform/talvora-books.ts';
import { localDataReadErrorMessage } from '../../src/app/core/texts.ts';
import { UnreadablePackage } from '../packages/package-folder.ts';
import { readAbstracts, readArticle, readContents, readOutline, readPictures } from '../packages/read-package.ts';
import { excerptsOf, listedTitles, searchArticles, suggestWords } from '../packages/search-package.ts';
import { updateArticle, type ArticleUpdate } from '../packages/update-article.ts';
import type { PackageShelf } from '../storage/package-shelf.ts';
import type { Area } from './operations.ts';

/** Readers of the clinical reference by the code of their search group; other groups search everything. */
const readersOf: Readonly<Record<string, string>> = { A: 'adult', P: 'pediatric', I: 'patient' };

/**
 * The fields of T are optional because a failed read has none of them; error is set in that case
 * alone.
 */
type Reading<T> = Partial<T> & { error?: string; debug: { stage: string; folderName: string; nativeError?: string } };

/** Reading books from their packages. A failed read says so in one text, with the reason beside it. */
export function readingOperations(shelf: PackageShelf) {
  function read<T extends object>(folderName: string, from: (folder: string) => T): Reading<T> {
    try {
      return { ...from(shelf.placeOf(folderName)), debug: { stage: 'ok', folderName } };
    } catch (error) {
      // An UnreadablePackage brings its own stage, such as missing-article; other errors are all
      // told as native-exception.
      const stage = error instanceof UnreadablePackage ? error.stage : 'native-exception';
      return {
        error: localDataReadErrorMessage,
        debug: { stage, folderName, nativeError: (error as Error).message },
      } as Reading<T>;
    }
  }

  // A parent id that is missing or not a number becomes 0: undefined gives NaN, and NaN || 0 is 0.
  const contents = (folderName: string, parentTocId: unknown) =>
    read(folderName, (folder) => readContents(folder, Number(parentTocId) || 0));
  const article = (folderName: string, contentId: unknown) =>
    read(folderName, (folder) => readArticle(folder, String(contentId)));
  const pictures = (folderName: string, ids: unknown[]) =>
    read(folderName, (folder) => ({ images: readPictures(folder, ids.map(String)) }));

  return {
    loadLocalToc: contents,
    getGenericBookToc: contents,
    getLocalBookContent: article,
    getGenericBookContent: article,
    getGenericBookOutline: (folderName: string, contentId: unknown) =>
      read(folderName, (folder) => readOutline(folder, String(contentId))),
    loadGenericBookImages: pictures,

    searchLocalBook: (folderName: string, { searchText, justTocSearch, uptodateGroup = '', searchType }: LocalBookQuery) =>
      read(folderName, (folder) => {
        // A search for graphics looks in titles even when justTocSearch is off. A group outside
        // readersOf, the empty default included, gives undefined for readers and so no
        // restriction.
        const graphics = searchType === 'graphic';
        return {
          searchResult: searchArticles(folder, searchText, {
            graphics,
            inTitles: graphics || justTocSearch,
            readers: readersOf[uptodateGroup],
          }),
        };
      }),

    loadLocalSuggestions: (folderName: string, query: string) =>
      read(folderName, (folder) => ({ suggestions: suggestWords(listedTitles(folder), query) })),

    searchGenericBook: (folderName: string, { searchText, searchTopics = true }: PublisherBookQuery) =>
      read(folderName, (folder) => {
        // With searchTopics false no search is run, and the answer is an empty ftsResult with
        // stage ok, not a failure.
        const hits = searchTopics ? searchArticles(folder, searchText) : [];
        const excerpts = excerptsOf(folder, hits, searchText);
        // Excerpts are matched to hits by position, so hits must not be sorted or filtered between
        // the two calls.
        return {
          ftsResult: hits.map(({ contentId, title, rank }, place) => ({
            contentId,
            title,
            content: excerpts[place],
            ftsRank: rank,
          })),
        };
      }),

    getLocalBookAbstracts: (folderName: string, topicId: unknown) =>
      read(folderName, (folder) => ({ gzipHex: readAbstracts(folder, String(topicId)) })),

    // Although it writes, this uses the same wrapper: success is told only after updateArticle has
    // returned a version, and an error in it is answered like a failed read.
    updateLocalTopic: (folderName: string, update: ArticleUpdate) =>
      read(folderName, (folder) => ({ success: true, version: updateArticle(folder, update) })),
  };
}

export default (({ shelf }) => readingOperations(shelf)) satisfies Area;
