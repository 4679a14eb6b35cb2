/*
 * Builds the files of one book's package in memory. Databases are first written to a temporary
 * folder, since SQLite works on files, then read back and joined by the cover and a description.
 * Each writer opens its own database, fills it in one transaction and closes it before the next
 * step. Articles come first because writing them collects the ids of the pictures, which then go
 * into the same file. Which drug tables are added depends on the book.
 */
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import Database from 'libsql';
import {
  articlesFile,
  articlesSchema,
  contentsFile,
  contentsSchema,
  drugsFile,
  drugsSchema,
  infoFile,
  interactionsFile,
  interactionsSchema,
  micromedexFile,
  micromedexSchema,
  packageFormat,
  sanfordFile,
  sanfordSchema,
  type PackageInfo,
} from '../../desktop/packages/schema.ts';
import { searchableText, visibleText } from '../../desktop/packages/searchable-text.ts';
import { abstractsIn } from '../content/abstracts.ts';
import type { Book } from '../content/book.ts';
import { drawCover } from '../content/covers/cover.ts';
import { namesOf } from '../content/drug-market.ts';
import { sheetOf } from '../content/drug-sheet.ts';
import { drugs } from '../content/medicine/drugs.ts';
import { pictureOf } from '../content/pictures.ts';
import { holdsInteractions, interactionTables } from '../interactions/database.ts';
import { holdsMicromedex, micromedexTables } from '../micromedex/database.ts';
import { holdsGuide, sanfordTables } from '../sanford/guide.ts';

/**
 * File name to content; the names have no folders in them.
 */
export type PackageFiles = Record<string, Uint8Array>;

const iconFile = 'cover.svg';

/** The files of a book's package, with the same texts and pictures that the service answers with. */
export async function writePackage(book: Book): Promise<PackageFiles> {
  // Each call gets a folder of its own, so two books can be built at once.
  const folder = await mkdtemp(join(tmpdir(), 'talvora-package-'));
  try {
    const pictures = writeArticles(join(folder, articlesFile), book);
    // Must follow writeArticles: it needs the ids from there and also the picture table, as it
    // creates none itself.
    await writePictures(join(folder, articlesFile), pictures);
    writeContents(join(folder, contentsFile), book);
    if (book.kind === 'quenzari') writeDrugs(join(folder, drugsFile));
    if (holdsInteractions(book))
      writeTables(join(folder, interactionsFile), 'interactions', interactionsSchema, interactionTables());
    if (holdsMicromedex(book)) writeTables(join(folder, micromedexFile), 'micromedex', micromedexSchema, micromedexTables());
    if (holdsGuide(book)) writeTables(join(folder, sanfordFile), 'sanford', sanfordSchema, sanfordTables());
    const files: PackageFiles = {};
    // Sorted, so the files enter the archive in the same order each time; another order would
    // change its bytes.
    for (const name of (await readdir(folder)).sort()) files[name] = await readFile(join(folder, name));
    if (!book.hasNoIcon) files[iconFile] = Buffer.from(drawCover(book.cover));
    // Described last, when all other files are known. The folderSize inside therefore leaves out
    // the description itself.
    return { [infoFile]: Buffer.from(JSON.stringify(describe(book, files), null, 2)), ...files };
  } finally {
    // Runs after a failure too, so no half-written databases stay behind.
    await rm(folder, { recursive: true, force: true });
  }
}

function describe({ id, title, kind, version, about, hasNoIcon }: Book, files: PackageFiles): PackageInfo {
  const folderSize = Object.values(files).reduce((sum, { length }) => sum + length, 0);
  return {
    format: packageFormat,
    id,
    title,
    type: kind,
    version,
    iconFile: hasNoIcon ? '' : iconFile,
    descriptions: about,
    folderSize,
  };
}

/** Runs some work on a database as one piece. */
function inDatabase(path: string, work: (database: Database.Database) => void): void {
  const database = new Database(path);
  // A package that is not finished is thrown away, so the disk need not be waited for.
  database.exec('PRAGMA journal_mode = OFF; PRAGMA synchronous = OFF');
  try {
    // transaction() only wraps the work, and the second pair of brackets runs it. The work must be
    // synchronous, because the database is closed as soon as it returns.
    database.transaction(() => work(database))();
  } finally {
    database.close();
  }
}

function writeContents(path: string, book: Book): void {
  inDatabase(path, (database) => {
    database.exec(contentsSchema);
    const add = database.prepare('INSERT INTO node VALUES (?, ?, ?, ?, ?)');
    for (const node of book.contents.allNodes()) add.run(node.id, node.parentId, node.title, node.hasChild, node.contentId);
  });
}

/** Answers with the ids of all pictures that the articles name. */
function writeArticles(path: string, book: Book): Set<string> {
  const pictures = new Set<string>();
  // allArticles may hold articles that the contents do not list. They are stored and indexed as
  // well, but with isListed 0.
  const listed = new Set(book.contents.articles);
  inDatabase(path, (database) => {
    database.exec(articlesSchema);
    const add = database.prepare(`INSERT INTO article VALUES (
      @number, @contentId, @title, @version, @isListed, @readers, @html, @outline, @images, @figureImages, @pdf, @abstracts
    )`);
    const index = database.prepare('INSERT INTO words (rowid, title, body) VALUES (?, ?, ?)');
    // The index, from 0, is both the number of the article and its rowid in words. It ties a
    // search hit to its article, so both inserts must use the same one.
    book.contents.allArticles.forEach((article, number) => {
      // An article without a version of its own takes that of the book.
      const { contentId, title, version = book.version, readers = null, pdf = null } = article;
      const { html, outline, images, figureImages = {} } = article.print();
      const abstracts = abstractsIn(contentId, html);
      add.run({
        number,
        contentId,
        title,
        version,
        readers,
        pdf,
        isListed: listed.has(article) ? 1 : 0,
        html: gzipSync(html),
        outline: gzipSync(outline),
        images: JSON.stringify(images),
        figureImages: JSON.stringify(figureImages),
        abstracts: abstracts.length ? gzipSync(JSON.stringify(abstracts)) : null,
      });
      // Tags are removed before the text is made searchable, so words from the markup give no
      // hits.
      index.run(number, searchableText(title), searchableText(visibleText(html)));
      // Films are named only by links in the text: xlink:href="mm:abc" yields "abc".
      const films = Array.from(html.matchAll(/xlink:href="mm:([^"]+)"/g), ([, id]) => id);
      // The set keeps an id once, however many articles show the picture.
      for (const id of [...images, ...Object.values(figureImages), ...films]) pictures.add(id);
    });
  });
  return pictures;
}

function writeDrugs(path: string): void {
  inDatabase(path, (database) => {
    database.exec(drugsSchema);
    const add = database.prepare('INSERT INTO drug VALUES (?, ?)');
    const name = database.prepare('INSERT INTO name VALUES (@drugId, @type, @title, @titleFa, @subtitle)');
    for (const drug of drugs) {
      add.run(drug.number, JSON.stringify(sheetOf(drug)));
      // One drug can have several names, each a row that leads back to it.
      for (const one of namesOf(drug)) name.run(one);
    }
  });
}

/** All tables of a drug database in one row. */
function writeTables(path: string, name: 'interactions' | 'micromedex' | 'sanford', schema: string, tables: object): void {
  inDatabase(path, (database) => {
    database.exec(schema);
    // A table name cannot be a bound parameter, so it is put into the statement itself; its type
    // allows just three fixed words.
    database.prepare(`INSERT INTO ${name} VALUES (@tables)`).run({ tables: gzipSync(JSON.stringify(tables)) });
  });
}

async function writePictures(path: string, ids: ReadonlySet<string>): Promise<void> {
  // Loaded before the database is opened, since nothing can be awaited inside the transaction.
  const pictures = await Promise.all([...ids].map(pictureOf));
  inDatabase(path, (database) => {
    const add = database.prepare('INSERT INTO picture VALUES (?, ?, ?, ?)');
    // Ids for which no picture is found are passed over, so an article can name one that the table
    // lacks.
    for (const picture of pictures) if (picture) add.run(picture.id, picture.type, picture.text, picture.bytes);
  });
}
