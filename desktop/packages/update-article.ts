/*
 * Puts a newer version of one article into a package that is already on disk. The row found by its
 * content id supplies the number that ties the article to its entry in the word index, and the
 * parts that the update leaves out.
 */
import { gzipSync } from 'node:zlib';
import type { BookImageRecord } from '../../src/app/core/records/book-records.ts';
import { UnreadablePackage, withDatabase } from './package-folder.ts';
import { articlesFile } from './schema.ts';
import { searchableText, visibleText } from './searchable-text.ts';

/** A newer version of an article, as the server sends it. */
export interface ArticleUpdate {
  content: {
    contentId: string | number;
    title: string;
    contentHtml: string;
    outlineHtml?: string;
    version: number;
    imageIds?: string[];
  };
  images?: readonly BookImageRecord[];
  thumbs?: readonly BookImageRecord[];
}

/**
 * Hex wins unless it is blank. Otherwise what follows the first comma is decoded, which drops the
 * head of a data URL; without a comma, -1 + 1 = 0 takes the whole string.
 */
const bytesOf = ({ binary, base64 = '' }: BookImageRecord) =>
  binary?.trim() ? Buffer.from(binary, 'hex') : Buffer.from(base64.slice(base64.indexOf(',') + 1), 'base64');

/** Replaces the article, its pictures and its words together or not at all. */
export function updateArticle(folder: string, { content, images = [] }: ArticleUpdate): number {
  const { title, contentHtml, outlineHtml, version, imageIds } = content;
  if (!title || !contentHtml) throw new UnreadablePackage('empty-update', 'the new version has no text');
  return withDatabase(folder, articlesFile, (database) =>
    database.transaction(() => {
      const old = database
        .prepare('SELECT number, outline, images FROM article WHERE content_id = ?')
        .get(String(content.contentId)) as { number: number; outline: Buffer; images: string } | undefined;
      if (!old) throw new UnreadablePackage('missing-article', `no article ${content.contentId}`);
      // Only an undefined outline keeps the old one: '' replaces it, as an empty `imageIds`
      // replaces the old list.
      database
        .prepare('UPDATE article SET title = ?, version = ?, html = ?, outline = ?, images = ? WHERE number = ?')
        .run(
          title,
          Number(version),
          gzipSync(contentHtml),
          outlineHtml === undefined ? old.outline : gzipSync(outlineHtml),
          imageIds ? JSON.stringify(imageIds) : old.images,
          old.number,
        );
      // Searches join words to articles by this number. The former words go first, or they would
      // still find the article.
      database.prepare('DELETE FROM words WHERE rowid = ?').run(old.number);
      database
        .prepare('INSERT INTO words (rowid, title, body) VALUES (?, ?, ?)')
        .run(old.number, searchableText(title), searchableText(visibleText(contentHtml)));
      const keep = database.prepare('INSERT OR REPLACE INTO picture VALUES (?, ?, ?, ?)');
      for (const image of images) keep.run(image.id, image.type ?? 'png', image.text ?? '', bytesOf(image));
      return Number(version);
    })(),
  );
}
