/*
 * Checks that the sample notice stands exactly once in each article, both as the library prints it
 * and as a package stores it, and that search does not match on it. The first test prints straight
 * from the library; the second packs one book, reads the articles back from a temporary database
 * and then searches the same book in the service.
 */
import assert from 'node:assert/strict';
import { it } from 'node:test';
import { gunzipSync } from 'node:zlib';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import Database from 'libsql';
import { articlesFile } from '../../desktop/packages/schema.ts';
import { visibleText } from '../../desktop/packages/searchable-text.ts';
import { writePackage } from '../packages/write-package.ts';
import { FullText } from './full-text.ts';
import { Library } from './library.ts';

const library = new Library();
const says = { en: 'Do not treat patients by it.', fa: 'بیمار را با آن درمان نکنید.' };
/**
 * Words found in two places cut the text into three pieces, hence one less.
 */
const timesSaid = (html: string, words: string) => html.split(words).length - 1;

it('every article says once, in its own language, that it is sample content', () => {
  // A passing article adds nothing and a failing one adds a line, so the assertion lists all
  // failures at once.
  const silent = [...library.books, ...library.archive].flatMap((book) =>
    book.contents.allArticles.flatMap(({ contentId, title, print }) => {
      const { html } = print();
      // A pathway's reader sees only its data.
      const shown = book.kind === 'uptodate-pathways' ? html.split('</script>')[0] : html;
      const words = book.title === 'درمانگاه: بیماری‌های هر روز' ? says.fa : says.en;
      return timesSaid(shown, words) === 1 ? [] : [`${book.title}: ${contentId} ${title}`];
    }),
  );
  assert.deepEqual(silent, []);
});

it('a package says it too, and its search does not find every article by the notice', async () => {
  const book = library.books.find(({ title }) => title.startsWith('Procedures'))!;
  const files = await writePackage(book);
  // The database is opened from disk, so the packed file needs a real folder; the finally block
  // removes it even when an assertion fails.
  const folder = mkdtempSync(join(tmpdir(), 'talvora-notice-'));
  try {
    writeFileSync(join(folder, articlesFile), files[articlesFile]);
    const database = new Database(join(folder, articlesFile));
    const articles = (database.prepare('SELECT html FROM article').all() as { html: Buffer }[]).map(({ html }) =>
      String(gunzipSync(html)),
    );
    // The inner double quotes ask for the whole phrase, so an article that uses one of its words
    // is not found.
    const found = database.prepare('SELECT rowid FROM words WHERE words MATCH \'"sample content to try"\'').all();
    database.close();
    // Comes before the check with every, which would also pass on an empty list.
    assert.equal(articles.length, book.contents.allArticles.length);
    assert.ok(articles.every((html) => timesSaid(html, says.en) === 1));
    assert.deepEqual(found, []);
  } finally {
    rmSync(folder, { recursive: true });
  }
  const inService = new FullText().search(book, 'sample content to try the library').map(({ article }) => article.title);
  assert.deepEqual(inService, ['Imprint'], 'which tells the same in its own words');
  // The paragraph marked data-nosnippet is dropped whole, and the text around it is joined with a
  // semicolon.
  assert.equal(visibleText('<p>5 &ge; 4</p><p class="a" data-nosnippet><small>Notice</small></p> end'), '5 ≥ 4; end');
});
