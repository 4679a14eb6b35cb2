/*
 * Checks that a book read from its unpacked archive gives the same answers as the running service.
 * One service, one reader and one unpacked book are made before the tests and shared by them, and
 * further books are unpacked beside it where a test needs them. The test that cuts a database
 * short damages the shared folder, so it has to stay last among those that read it. The tests at
 * the end need no package: they try excerpts and folder names on plain values.
 */
import assert from 'node:assert/strict';
import { mkdirSync, mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, before, describe, it } from 'node:test';
import { unzipSync } from 'fflate';
import type { FastifyInstance } from 'fastify';
import { drugOperations } from '../../desktop/operations/drugs.ts';
import { readingOperations } from '../../desktop/operations/reading.ts';
import { isPlainName, isWholePackage } from '../../desktop/packages/package-folder.ts';
import { readArticle, readContents, readOutline, readPictures } from '../../desktop/packages/read-package.ts';
import { excerpt, excerptsOf, searchArticles } from '../../desktop/packages/search-package.ts';
import { articlesFile } from '../../desktop/packages/schema.ts';
import { BooksFolder } from '../../desktop/storage/books-folder.ts';
import { PackageShelf } from '../../desktop/storage/package-shelf.ts';
import { localDataReadErrorMessage } from '../../src/app/core/texts.ts';
import { buildService } from '../service.ts';

let service: FastifyInstance;
let home: string;
let folder: string;
let book: { id: string; url: string };
let reader: object;

/**
 * Posts as the signed-in reader. The payload is spread last, so a test can name another bookId in
 * place of the shared one.
 */
const ask = async (path: string, payload: object) =>
  (
    await service.inject({ method: 'POST', url: `/pwa/book/${path}`, payload: { ...reader, bookId: book.id, ...payload } })
  ).json();
const download = (headers: Record<string, string> = {}) => service.inject({ url: new URL(book.url).pathname, headers });

// The order counts: the session gives the reader that ask sends, and the temporary home must exist
// before unpack writes into it.
before(async () => {
  service = await buildService({ print: () => undefined });
  const { user } = (await service.inject('/local/session/reader-packages')).json();
  reader = { username: user.username, token: user.token, deviceId: 'd' };
  const { result } = (await service.inject('/app/book/library?query=Procedures')).json();
  book = result[0];
  home = mkdtempSync(join(tmpdir(), 'talvora-read-'));
  folder = await unpack('Procedures', book.url);
});
after(async () => {
  await service.close();
  rmSync(home, { recursive: true });
});

/**
 * Writes to books/name under the temporary home, where a BooksFolder on that home finds the book
 * by its folder name.
 */
async function unpack(name: string, url: string): Promise<string> {
  const folder = join(home, 'books', name);
  mkdirSync(folder, { recursive: true });
  // Only the path of the address is used, because inject calls the service without a network.
  const { rawPayload } = await service.inject({ url: new URL(url).pathname });
  for (const [file, bytes] of Object.entries(unzipSync(rawPayload))) writeFileSync(join(folder, file), bytes);
  return folder;
}

describe('a book package', () => {
  it('holds the contents, articles, outlines and pictures that the service answers with', async () => {
    assert.ok(isWholePackage(folder));
    const levels = [0];
    let pictures = 0;
    // The array grows while it is walked: each node with children adds its id, so the loop starts
    // at the root, 0, and reaches every level below it.
    for (const parentTocId of levels) {
      const level = readContents(folder, parentTocId);
      assert.deepEqual(level, await ask('loadToc', { parentTocId }));
      for (const node of level.list) {
        if (node.hasChild) levels.push(node.id);
        else {
          const contentId = String(node.contentId);
          assert.deepEqual(readArticle(folder, contentId), await ask('loadContent/x', { contentId }));
          const outline = readOutline(folder, contentId);
          assert.deepEqual(outline, await ask('loadContentOutline/x', { contentId }));
          if (!outline.imageIds.length) continue;
          const { images } = await ask('loadBookImages', { imageIds: outline.imageIds });
          assert.deepEqual(readPictures(folder, outline.imageIds), images);
          pictures += images.length;
        }
      }
    }
    // Without this the test would also pass on a book with a single level or no pictures, having
    // compared next to nothing.
    assert.ok(levels.length > 1 && pictures > 0);
  });

  it('comes in pieces that fit together, and is as large as the catalogue says', async () => {
    const whole = await download();
    const { book: record } = (await service.inject(`/app/book/meta?bookId=${book.id}`)).json();
    // folderSize is the sum of the unpacked files, fileSize the length of the archive itself.
    const unpacked = Object.values(unzipSync(whole.rawPayload)).reduce((sum, { length }) => sum + length, 0);
    assert.deepEqual([record.fileSize, record.folderSize], [whole.rawPayload.length, unpacked]);
    // The range includes both ends, so this is 1000 bytes and the rest starts at 1000, with no gap
    // or overlap.
    const head = await download({ range: 'bytes=0-999' });
    // If-Range asks for the rest only if the archive still has this tag. A changed one would come
    // whole with status 200, and the check for 206 would fail.
    const rest = await download({ range: 'bytes=1000-', 'if-range': String(head.headers.etag) });
    assert.deepEqual([head.statusCode, rest.statusCode], [206, 206]);
    assert.ok(Buffer.concat([head.rawPayload, rest.rawPayload]).equals(whole.rawPayload));
  });

  it('finds articles by their words, those with them in the title first', () => {
    // Neither capitals nor an unfinished word prevent a hit, yet each word must be found: "knee
    // zebra" below gives nothing.
    const hits = searchArticles(folder, 'ASPIR knee');
    assert.match(hits[0].title, /Knee/);
    assert.match(excerptsOf(folder, hits, 'knee')[0], /<b>knee<\/b>/i);
    assert.deepEqual(searchArticles(folder, 'knee zebra'), []);
    assert.deepEqual(searchArticles(folder, '" ( *'), [], 'signs of the query language are no words');
  });

  it('answers the searches of the clinical reference, its suggestions and abstracts as the service does', async () => {
    const { book: reference } = (await service.inject({ method: 'POST', url: '/cursor/uptodate/loadGuest', payload: {} })).json();
    const bookId = reference.id;
    await unpack('Reference', reference.url);
    const reading = readingOperations(new PackageShelf(new BooksFolder(home)));
    const { suggestions } = await ask('loadSuggestions', { bookId, query: 'pneu' });
    assert.ok(suggestions.length);
    assert.deepEqual(reading.loadLocalSuggestions('Reference', 'pneu').suggestions, suggestions);
    // Sorted, so the test compares which articles are found and not their order. A missing result
    // counts as an empty list.
    const ids = (found: { contentId: string }[] = []) => found.map(({ contentId }) => contentId).sort();
    for (const query of [
      { searchText: 'treatment', uptodateGroup: 'X', justTocSearch: true },
      { searchText: 'treatment', uptodateGroup: 'P' },
      { searchText: 'heart', uptodateGroup: 'G', searchType: 'graphic' },
    ]) {
      const { searchResult } = await ask('uptodateSearch', { bookId, ...query });
      // Two empty answers would agree as well, so each query must find something.
      assert.ok(searchResult.length, query.uptodateGroup);
      assert.deepEqual(ids(reading.searchLocalBook('Reference', query).searchResult), ids(searchResult), query.uptodateGroup);
    }
    const { list } = await ask('loadToc', { bookId, parentTocId: 0 });
    assert.deepEqual(reading.loadLocalToc('Reference', 0).list, list);
    const {
      searchResult: [{ contentId: abstractId }],
    } = await ask('uptodateSearch', { bookId, searchText: 'pneumonia' });
    const { abstractsRecord } = await ask('loadAbstracts', { bookId, abstractId });
    // Compares the packed form, so the compressed bytes must agree and not just the text.
    assert.equal(reading.getLocalBookAbstracts('Reference', abstractId).gzipHex, abstractsRecord.gzip);
  });

  it('holds the drug reference', async () => {
    const get = async (path: string) => (await service.inject(`/app/quenzari/${path}`)).json();
    const { bookId, folderName } = await get('active');
    const drugs = drugOperations(new PackageShelf(new BooksFolder(home)));
    // Asked before the package is unpacked: the status reports no database, and a search answers
    // with an error message instead of throwing.
    assert.equal(drugs.getQuenzariStatus({ folderName }).dbExists, false);
    assert.equal(drugs.searchQuenzari({ folderName, query: 'metf' }).error, localDataReadErrorMessage);
    await unpack(folderName, `http://localhost/files/books/quenzari/${folderName}/${folderName}.zip`);
    assert.ok(bookId && drugs.getQuenzariStatus({ folderName }).selfContained);
    const found = drugs.searchQuenzari({ folderName, query: 'metf' });
    assert.ok(found.results.length > 1);
    assert.deepEqual(found, await get('search?q=metf'));
    const [{ drugId }] = found.results;
    assert.deepEqual(drugs.getQuenzariDrug({ folderName, drugId }), await get(`drug/${drugId}`));
  });

  it('is not taken for whole when a database was copied in part', () => {
    // Leaves the first 8192 bytes, so the file is still there but incomplete.
    truncateSync(join(folder, articlesFile), 8192);
    assert.equal(isWholePackage(folder), false);
  });
});

// The text has a zero-width non-joiner and vowel marks that the query lacks, and the query has the
// Arabic kaf for the Persian one. The marked words must keep the spelling of the text, and "&"
// must come out escaped.
it('shows the place of a word whatever its spelling', () => {
  const text = `${'کلمه '.repeat(40)}نمی‌شود & کَبِد ${'ادامه '.repeat(60)}`;
  assert.match(excerpt(text, 'نمیشود كبد'), /^… .*<b>نمی‌شود<\/b> &amp; <b>کَبِد<\/b> .* …$/);
  // A short text without the word comes back unchanged, with no dots.
  assert.equal(excerpt('Short text', 'absent'), 'Short text');
});

it('cuts no number from its sign or unit', () => {
  const row = 'eGFR < 30 mL/min, K ≥ 5.5 mmol/L, 2.5 mg, 50 × 10^9/L or more; ';
  // Each step makes the padding one character longer and so shifts the row by one, which brings
  // the cut to a different place in it each time.
  for (let place = 0; place < row.length; place++) {
    const text = `${'word '.repeat(40).slice(0, 130 + place)}. ${row.repeat(3)}lisinopril 2.5 mg ${row.repeat(5)}`;
    const shown = excerpt(text, 'lisinopril 2.5 mg').replace(/<\/?b>/g, '');
    // The excerpt must begin with a letter that does not start a unit, and end after two letters,
    // a semicolon or a comma. A start at "mmol/L" or an end after "5.5" fails.
    assert.match(shown, /^… (?=\p{L})(?!mL|mmol|mg).*lisinopril 2.5 mg.*(?:\p{L}{2}|[;,]) …$/u);
  }
});

it('takes only plain names for folders', () => {
  // Spaces inside a name and Persian letters are fine; blanks, dots alone, separators, a drive, a
  // null character and values that are not strings are not.
  const names = ['Atlas_202406', 'کتاب قلب', '', ' ', '.', '..', 'a/b', 'a\\b', '/etc', 'C:', 'a\0b', null, 7];
  assert.deepEqual(names.filter(isPlainName), ['Atlas_202406', 'کتاب قلب']);
});
