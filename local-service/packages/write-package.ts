import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import Database from 'libsql';
import {
  articlesFile,
  articlesSchema,
  contentsFile,
  contentsSchema,
  infoFile,
  packageFormat,
  type PackageInfo,
} from '../../desktop/packages/schema.ts';
import { searchableText, visibleText } from '../../desktop/packages/searchable-text.ts';
import type { Book } from '../content/book.ts';
import { drawCover } from '../content/covers/cover.ts';
import { pictureOf } from '../content/pictures.ts';

export type PackageFiles = Record<string, Uint8Array>;

const iconFile = 'cover.svg';

/** The files of a book's package, with the same texts and pictures that the service answers with. */
export async function writePackage(book: Book): Promise<PackageFiles> {
  const folder = await mkdtemp(join(tmpdir(), 'talvora-package-'));
  try {
    const pictures = writeArticles(join(folder, articlesFile), book);
    await writePictures(join(folder, articlesFile), pictures);
    writeContents(join(folder, contentsFile), book);
    const files: PackageFiles = {
      [contentsFile]: await readFile(join(folder, contentsFile)),
      [articlesFile]: await readFile(join(folder, articlesFile)),
      [iconFile]: Buffer.from(drawCover(book.cover)),
    };
    return { [infoFile]: Buffer.from(JSON.stringify(describe(book, files), null, 2)), ...files };
  } finally {
    await rm(folder, { recursive: true, force: true });
  }
}

function describe({ id, title, kind, version, about }: Book, files: PackageFiles): PackageInfo {
  const folderSize = Object.values(files).reduce((sum, { length }) => sum + length, 0);
  return { format: packageFormat, id, title, type: kind, version, iconFile, descriptions: about, folderSize };
}

/** Runs some work on a database as one piece. */
function inDatabase(path: string, work: (database: Database.Database) => void): void {
  const database = new Database(path);
  try {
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
  inDatabase(path, (database) => {
    database.exec(articlesSchema);
    const add = database.prepare('INSERT INTO article VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)');
    const listed = new Set(book.contents.articles.map(({ contentId }) => contentId));
    const index = database.prepare('INSERT INTO words (rowid, title, body) VALUES (?, ?, ?)');
    book.contents.allArticles.forEach(({ contentId, title, version, readers, pdf, print }, place) => {
      const { html, outline, images, figureImages = {} } = print();
      [...images, ...Object.values(figureImages)].forEach((id) => pictures.add(id));
      const packed = [html, outline].map((text) => gzipSync(text));
      add.run(place, contentId, title, version ?? book.version, Number(listed.has(contentId)), readers ?? null, ...packed, JSON.stringify(images), JSON.stringify(figureImages), pdf ?? null);
      index.run(place, searchableText(title), searchableText(visibleText(html)));
    });
  });
  return pictures;
}

async function writePictures(path: string, ids: ReadonlySet<string>): Promise<void> {
  const pictures = await Promise.all([...ids].map(pictureOf));
  inDatabase(path, (database) => {
    const add = database.prepare('INSERT INTO picture VALUES (?, ?, ?, ?)');
    for (const picture of pictures) if (picture) add.run(picture.id, picture.type, picture.text, picture.bytes);
  });
}
