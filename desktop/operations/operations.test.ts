/*
 * Tests the books folder, the shelf of packages and the reading of them on real files in a
 * temporary home. One package is written once before the tests and copied or zipped by them, while
 * the home, the BooksFolder and the PackageShelf are new for each test. Calling open again within
 * a test makes both objects anew on the same home, so that only what was noted on disk carries
 * over. The first group moves, installs, links and deletes packages; the second reads, updates and
 * damages one.
 */
import assert from 'node:assert/strict';
import {
  existsSync,
  lstatSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  rmSync,
  statSync,
  symlinkSync,
  truncateSync,
  writeFileSync,
} from 'node:fs';
import { homedir, tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, before, beforeEach, describe, it } from 'node:test';
import { zipSync } from 'fflate';
import { Library } from '../../local-service/content/library.ts';
import { writePackage, type PackageFiles } from '../../local-service/packages/write-package.ts';
import { localDataReadErrorMessage } from '../../src/app/core/texts.ts';
import { readInfo } from '../packages/package-folder.ts';
import { articlesFile } from '../packages/schema.ts';
import { BooksFolder } from '../storage/books-folder.ts';
import { PackageShelf } from '../storage/package-shelf.ts';
import { folderOperations } from '../window/folders.ts';
import { readingOperations } from './reading.ts';
import { storageOperations } from './storage.ts';

/**
 * File names with their contents, shared by the tests. Those that need a changed package spread
 * this into a new object, so the next test finds it as it was.
 */
let files: PackageFiles;
let bookId: string;
let home: string;
let books: BooksFolder;
let shelf: PackageShelf;

before(async () => {
  const [book] = new Library().publisherBooks;
  bookId = book.id;
  files = await writePackage(book);
});

/**
 * Passing some of the names makes a package that is not whole; an empty list makes the folder and
 * leaves what is in it.
 */
function place(folder: string, only = Object.keys(files)): void {
  mkdirSync(folder, { recursive: true });
  for (const name of only) writeFileSync(join(folder, name), files[name]);
}

/** As at a start of the shell. */
function open(): void {
  books = new BooksFolder(home);
  shelf = new PackageShelf(books);
}

beforeEach(() => {
  home = mkdtempSync(join(tmpdir(), 'talvora-home-'));
  open();
});
afterEach(() => rmSync(home, { recursive: true }));

describe('the books folder', () => {
  it('is where the reader put it, also after a restart, and never a folder that is not there', () => {
    const disk = join(home, 'disk');
    const storage = storageOperations(books, shelf);
    // The folder does not exist yet, so choosing it is refused and answered like a cancelled
    // choice, with the path unchanged.
    assert.deepEqual(storage.pickBooksStoragePath(disk), { cancelled: true, path: books.defaultPath, isCustom: false });
    mkdirSync(disk);
    assert.deepEqual(storage.pickBooksStoragePath(disk), { cancelled: false, path: disk, isCustom: true });
    place(join(disk, 'Atlas'));
    // This path holds the databases of a book, so the folder around it is taken.
    assert.equal(storage.pickBooksStoragePath(join(disk, 'Atlas')).path, disk, 'not within a book');
    open();
    assert.ok(shelf.has('Atlas'));
    rmSync(disk, { recursive: true });
    assert.throws(() => books.open(), /در دسترس نیست/);
    // A chosen folder that has gone must not block the way back to the default one. Atlas lay in
    // the deleted folder, so the shelf no longer has it.
    assert.equal(storageOperations(books, shelf).resetBooksStoragePath().path, books.defaultPath);
    assert.equal(shelf.has('Atlas'), false);
  });

  it('leaves the books of earlier folders readable, and deletes them where they lie', async () => {
    place(join(home, 'books/Atlas'));
    const disk = join(home, 'disk');
    mkdirSync(disk);
    storageOperations(books, shelf).setBooksStoragePath({ path: disk });
    open();
    place(join(disk, 'Ward'));
    // With toc.db alone this Atlas is not whole, so the shelf can only have Atlas by looking in
    // the default folder, which is now an earlier one.
    place(join(disk, 'Atlas'), ['toc.db']);
    assert.deepEqual([books.path, shelf.has('Atlas'), shelf.has('Ward')], [disk, true, true]);
    storageOperations(books, shelf).resetBooksStoragePath();
    assert.deepEqual([books.path, shelf.has('Atlas'), shelf.has('Ward')], [books.defaultPath, true, true]);
    await shelf.remove({ bookId, folderName: 'Ward' });
    // Ward is deleted from the disk although the default folder is the current one again; the
    // unfinished Atlas beside it stays.
    assert.deepEqual([shelf.has('Ward'), readdirSync(disk)], [false, ['.talvora', 'Atlas']]);
  });

  it('is looked for among the reader’s own folders before there is one', () => {
    // Nothing has made the default folder in this new home, so the answer must equal the one for
    // the home folder of the user.
    assert.deepEqual(folderOperations.openFolder(books.defaultPath), folderOperations.openFolder(homedir()));
  });

  it('stays where it was when the choice cannot be noted', () => {
    const disk = join(home, 'disk');
    mkdirSync(disk);
    // A folder under the name that the new settings are written to makes the write fail. The
    // choice must then be refused as a whole, without a path in memory that differs from the one
    // on disk.
    mkdirSync(join(home, 'settings.json.new'));
    assert.throws(() => storageOperations(books, shelf).pickBooksStoragePath(disk), { code: 'EISDIR' });
    assert.equal(books.path, books.defaultPath);
  });

  it('may be one that cannot be written: its books are read all the same, and one can be deleted for room', async () => {
    place(join(home, 'books/Atlas'));
    mkdirSync(join(home, 'books/.talvora'));
    // A plain file where the work folder belongs keeps that folder from being made. Taking away
    // write permission would not do so for a test that runs as root.
    writeFileSync(join(home, 'books', books.work), 'no room for a folder');
    open();
    assert.ok(shelf.has('Atlas'));
    await shelf.remove({ bookId, folderName: 'Atlas' });
    assert.deepEqual(readdirSync(join(home, 'books')), ['.talvora']);
  });

  it('keeps an older edition that somebody else still reads', async () => {
    const [own, shared] = [join(home, 'own'), join(home, 'shared')];
    // Choosing both disks in turn and then the default folder makes them earlier folders, each
    // with an edition of Atlas.
    for (const disk of [own, shared]) {
      place(join(disk, 'Atlas'));
      books.choose(disk);
    }
    // Another entry in .talvora stands for a second user of the shared disk. The install below
    // therefore deletes the older Atlas in own and leaves the one in shared.
    mkdirSync(join(shared, '.talvora/another'), { recursive: true });
    books.choose(books.defaultPath);
    const archive = join(home, 'atlas.zip');
    writeFileSync(archive, zipSync(files));
    await shelf.install(archive, { bookId, folderName: 'Atlas' }, () => {});
    assert.deepEqual([existsSync(join(own, 'Atlas')), existsSync(join(shared, 'Atlas'))], [false, true]);
  });

  it('may have two names, as on a disk that knows no capitals, and loses no book by that', async () => {
    const archive = join(home, 'atlas.zip');
    writeFileSync(archive, zipSync(files));
    const other = join(home, 'Books');
    mkdirSync(books.defaultPath);
    symlinkSync(books.defaultPath, other);
    // Both names lead to one folder, and in this order each is at some time the current name while
    // the other is an earlier one. If the two were taken for different folders, an install would
    // delete its own new copy as an older edition.
    for (const chosen of [other, books.defaultPath, other]) {
      books.choose(chosen);
      open();
      for (const time of ['a first download', 'an update']) {
        await shelf.install(archive, { bookId, folderName: 'Atlas' }, () => {});
        assert.ok(shelf.has('Atlas'), `${time} in ${chosen}`);
      }
    }
    rmSync(join(other, 'Atlas/info.json'));
    // Source and target are the same folder under two names. Clearing the target to make room for
    // the link would delete the source.
    storageOperations(books, shelf).linkLegacyBookFolder({ sourcePath: join(books.defaultPath, 'Atlas'), folderName: 'Atlas' });
    assert.ok(existsSync(join(other, 'Atlas', articlesFile)), 'taken in from itself');
    await shelf.remove({ bookId, folderName: 'Atlas' });
    assert.deepEqual(readdirSync(other), ['.talvora']);
  });

  it('says what to do where it is a link to a disk that is unplugged', async () => {
    // The link points to a folder that does not exist, as when a disk is unplugged. No archive is
    // written for this test: the expected message is about the disk, not about a missing zip. Once
    // the target exists, the same link opens.
    symlinkSync(join(home, 'disk'), books.defaultPath);
    await assert.rejects(
      shelf.install('atlas.zip', { bookId, folderName: 'Atlas' }, () => {}),
      /دیسک آن را وصل کنید/,
    );
    mkdirSync(join(home, 'disk'));
    assert.equal(books.open(), books.defaultPath);
  });

  it('has a place for the shell of everybody who uses it', async () => {
    const archive = join(home, 'atlas.zip');
    writeFileSync(archive, zipSync(files));
    await shelf.install(archive, { bookId, folderName: 'Atlas' }, () => {});
    // The mode 1777 lets everybody make entries here, while its sticky bit keeps users from
    // deleting or renaming those of others, as in a shared temporary folder.
    assert.equal(statSync(join(home, 'books/.talvora')).mode & 0o1777, 0o1777);
  });

  it('gets back the edition that a killed shell was replacing, and nothing that was being deleted', () => {
    // The subfolder decides what a new start does with a leftover: replaced holds the edition that
    // was moved aside and goes back, while removed and unpacking are emptied. The work of another
    // user is left alone.
    const work = join(home, 'books', books.work);
    const ofAnother = join(home, 'books/.talvora/another/unpacking/Atlas');
    place(join(work, 'replaced/Atlas'));
    place(join(work, 'removed/Old'));
    place(join(work, 'unpacking/Half'));
    place(ofAnother);
    // The shelf made before this test saw none of these leftovers, so a second start is needed to
    // have them dealt with.
    open();
    assert.deepEqual(readdirSync(join(home, 'books')).sort(), ['.talvora', 'Atlas']);
    assert.deepEqual(readdirSync(work), []);
    assert.ok(existsSync(ofAnother), 'what another person on this computer is unpacking');
  });

  it('never loses a folder of the reader that has the name of a book', async () => {
    const own = join(home, 'books/Atlas');
    const letter = join(own, 'letter.txt');
    mkdirSync(own, { recursive: true });
    writeFileSync(letter, 'Dear');
    const archive = join(home, 'atlas.zip');
    writeFileSync(archive, zipSync(files));
    await assert.rejects(
      shelf.install(archive, { bookId, folderName: 'Atlas' }, () => {}),
      /بستهٔ این برنامه نیست: .*Atlas/,
    );
    place(join(home, 'elsewhere/Atlas'));
    assert.throws(() => shelf.link(join(home, 'elsewhere/Atlas'), 'Atlas'), /بستهٔ این برنامه نیست/);
    // Installing and linking are refused with an error, but removing is simply without effect on a
    // folder that is no package.
    await shelf.remove({ bookId, folderName: 'Atlas' });
    assert.deepEqual(readdirSync(own), ['letter.txt']);
    rmSync(own, { recursive: true });
    // A folder with toc.db alone counts as a damaged package, not as the reader's own, so an
    // install may replace it.
    place(own, ['toc.db']);
    await shelf.install(archive, { bookId, folderName: 'Atlas' }, () => {});
    assert.ok(shelf.has('Atlas'), 'in place of a damaged package');
  });

  it('takes, replaces and deletes no package of another book', async () => {
    const archive = join(home, 'atlas.zip');
    writeFileSync(archive, zipSync(files));
    const install = (bookId: string, folderName: string) => shelf.install(archive, { bookId, folderName }, () => {});
    // The archive holds the book bookId, so asking for it as another book is refused before
    // anything is put on the shelf.
    await assert.rejects(install('another', 'Atlas'), /فایل کتاب دیگری/);
    assert.equal(shelf.has('Atlas'), false);
    await install(bookId, 'Atlas');
    // The id does not match the Atlas on the shelf, so nothing is deleted; the check of its id
    // after the next refusal relies on that.
    await shelf.remove({ bookId: 'another', folderName: 'Atlas' });
    // Now the archive itself belongs to the other book. It may not replace Atlas, but goes in
    // under a folder name of its own.
    writeFileSync(archive, zipSync({ ...files, 'info.json': Buffer.from('{"id":"another","format":1}') }));
    await assert.rejects(install('another', 'Atlas'), /کتاب دیگری با همین نام/);
    assert.equal(readInfo(shelf.placeOf('Atlas'))?.id, bookId);
    await install('another', 'Atlas_202606');
    // Editions of the drug reference are books of their own and take turns.
    for (const id of ['june', 'july']) {
      // The added drugs.db marks the package as a drug reference, so july may replace june in one
      // folder although their ids differ.
      const edition = { ...files, 'drugs.db': new Uint8Array(1), 'info.json': Buffer.from(`{"id":"${id}","format":1}`) };
      writeFileSync(archive, zipSync(edition));
      await install(id, 'Quenzari');
      assert.equal(readInfo(shelf.placeOf('Quenzari'))?.id, id);
    }
  });

  it('calls a package that only a newer app can read what it is', async () => {
    const archive = join(home, 'atlas.zip');
    const info = JSON.parse(String(Buffer.from(files['info.json'] as Uint8Array)));
    // Only the format differs from a good package, so the refusal must come from that number and
    // not from the id or a lacking file.
    writeFileSync(archive, zipSync({ ...files, 'info.json': Buffer.from(JSON.stringify({ ...info, format: 99 })) }));
    await assert.rejects(
      shelf.install(archive, { bookId, folderName: 'Atlas' }, () => {}),
      /نسخهٔ تازه‌تری/,
    );
  });

  it('takes in whole packages that lie elsewhere, and lets go of them without touching them', async () => {
    const elsewhere = join(home, 'old-books');
    place(join(elsewhere, 'Atlas'));
    // Half lacks files of a whole package, and Locked has a folder where the file toc.db belongs.
    // Both must drop out of the scan without ending it.
    place(join(elsewhere, 'Half'), ['info.json', 'toc.db']);
    place(join(elsewhere, 'Locked'), ['info.json']);
    mkdirSync(join(elsewhere, 'Locked/toc.db'));
    const storage = storageOperations(books, shelf);
    const { folders } = storage.scanLegacyBooksDirectory(elsewhere);
    assert.deepEqual(
      folders.map(({ folderName, packageHint }) => [folderName, packageHint]),
      [['Atlas', 'generic']],
    );
    const [{ absolutePath: sourcePath }] = folders;
    assert.deepEqual(storage.linkLegacyBookFolder({ sourcePath, folderName: 'Atlas' }), { ok: true });
    assert.ok(shelf.has('Atlas') && lstatSync(join(books.path, 'Atlas')).isSymbolicLink());
    await shelf.remove({ bookId, folderName: 'Atlas' });
    // Removing takes away the link alone: the package elsewhere still has as many files as were
    // written.
    assert.deepEqual([shelf.has('Atlas'), readdirSync(join(elsewhere, 'Atlas')).length], [false, Object.keys(files).length]);
    // A real package now lies where the link would go, and the source is given another id, so
    // linking must be refused to keep the first book.
    place(join(books.path, 'Atlas'));
    place(join(elsewhere, 'Atlas'), []);
    writeFileSync(join(elsewhere, 'Atlas/info.json'), '{"id":"another","format":1}');
    assert.throws(() => storage.linkLegacyBookFolder({ sourcePath, folderName: 'Atlas' }), /کتاب دیگری با همین نام/);
    const half = { sourcePath: join(elsewhere, 'Half'), folderName: 'Half' };
    assert.deepEqual(storage.linkLegacyBookFolder(half), { ok: false, error: 'invalid-source' });
  });
});

describe('reading a package', () => {
  // A failed read has no ftsResult, so it gives an empty list here, just like a search without
  // hits.
  const found = (text: string) => {
    const { ftsResult = [] } = readingOperations(shelf).searchGenericBook('Atlas', { searchText: text });
    return ftsResult.map(({ contentId }) => contentId);
  };

  it('finds the words of a newer version of an article, and no longer those of the old one', () => {
    place(join(books.path, 'Atlas'));
    const reading = readingOperations(shelf);
    const [contentId] = found('heart failure');
    const content = { contentId, title: 'Zebrafish', contentHtml: '<p>Striped swimmers</p>', version: 202701, imageIds: ['7'] };
    const images = [{ id: '7', type: 'png', base64: 'AQID', text: 'A fish' }];
    assert.equal(reading.updateLocalTopic('Atlas', { content, images }).version, 202701);
    const { contentHtml, version } = reading.getLocalBookContent('Atlas', contentId);
    assert.deepEqual([contentHtml, version], [content.contentHtml, content.version]);
    assert.deepEqual(reading.loadGenericBookImages('Atlas', ['7']).images, images);
    assert.deepEqual(found('striped swimmers'), [contentId]);
    // The old words must leave the search index together with the old text; otherwise the article
    // would still turn up for words it no longer has.
    assert.ok(!found('heart failure').includes(contentId));
  });

  it('says in one text that it failed, with the reason beside it', () => {
    place(join(books.path, 'Atlas'));
    const reading = readingOperations(shelf);
    const missing = [reading.getGenericBookContent('Atlas', 'none'), reading.getGenericBookContent('Absent', '1')];
    assert.deepEqual(
      missing.map(({ debug }) => debug.stage),
      ['missing-article', 'missing-database'],
    );
    // This comes after the reads above because missing-article needs a file that can be read. The
    // cut file still exists, so its failure is not that of an absent package, yet the text shown
    // must be the same.
    truncateSync(join(books.path, 'Atlas', articlesFile), 20_000);
    const broken = [reading.getGenericBookContent('Atlas', '2001'), reading.searchGenericBook('Atlas', { searchText: 'heart' })];
    for (const { error } of [...missing, ...broken]) assert.equal(error, localDataReadErrorMessage);
  });
});
