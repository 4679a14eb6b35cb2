/*
 * Reads the table of contents, the articles and the pictures of a package folder. Contents come
 * from one database, articles and pictures from another. Article text and outlines are stored
 * gzipped and unpacked here, while abstracts are handed on still packed. An unknown section or
 * article throws `UnreadablePackage`, but an unknown picture is just left out.
 */
import { gunzipSync } from 'node:zlib';
import type { TocLevel, TocNode } from '../../src/app/core/records/toc.ts';
import { UnreadablePackage, withDatabase } from './package-folder.ts';
import { articlesFile, contentsFile } from './schema.ts';

/**
 * Rows of `SELECT *` are cast to this unchecked, so the fields must keep the names of the columns.
 */
export interface StoredArticle {
  number: number;
  content_id: string;
  title: string;
  version: number;
  html: Buffer;
  outline: Buffer;
  images: string;
  figure_images: string;
  pdf_id: string | null;
  abstracts: Buffer | null;
}

/**
 * Throws on bytes that are no complete gzip data, so a blob that was cut off is not taken for a
 * shorter text.
 */
export const unpackText = (packed: Uint8Array): string => gunzipSync(packed).toString('utf8');

export function readContents(folder: string, parentId: number): TocLevel {
  return withDatabase(folder, contentsFile, (database) => {
    const parent = database.prepare('SELECT title FROM node WHERE id = ?').get(parentId) as { title: string } | undefined;
    // 0 is the parent of the top level and needs no row of its own. Any other unknown id would
    // look like an empty section.
    if (parentId !== 0 && !parent) throw new UnreadablePackage('missing-node', `no part ${parentId} in the contents`);
    const list = database
      .prepare(
        'SELECT id, title, parent_id parentId, has_child hasChild, content_id contentId FROM node WHERE parent_id = ? ORDER BY id',
      )
      .all(parentId) as TocNode[];
    // The query has no limit, so the list is complete and its length is the total.
    return {
      success: true,
      list,
      parentName: parent?.title ?? 'Table of contents',
      totalCount: list.length,
      hasMore: false,
      truncated: false,
    };
  });
}

function findArticle(folder: string, contentId: string): StoredArticle {
  const row = withDatabase(folder, articlesFile, (database) =>
    database.prepare('SELECT * FROM article WHERE content_id = ?').get(contentId),
  );
  if (!row) throw new UnreadablePackage('missing-article', `no article ${contentId}`);
  return row as StoredArticle;
}

export function readArticle(folder: string, contentId: string) {
  const { title, version, html, outline, images, pdf_id: pdfId } = findArticle(folder, contentId);
  return {
    success: true,
    contentId,
    title,
    contentHtml: unpackText(html),
    outlineHtml: unpackText(outline),
    version,
    isBookmarked: false,
    imageIds: JSON.parse(images) as string[],
    ...(pdfId && { pdfId }),
  };
}

export function readOutline(folder: string, contentId: string) {
  const { outline, images, figure_images: figures } = findArticle(folder, contentId);
  return {
    success: true,
    outlineHtml: unpackText(outline),
    figureImageMap: JSON.parse(figures) as Record<string, string>,
    imageIds: JSON.parse(images) as string[],
  };
}

/** Gzip-compressed JSON as hexadecimal text, empty for an article that cites nothing. */
export const readAbstracts = (folder: string, contentId: string): string =>
  findArticle(folder, contentId).abstracts?.toString('hex') ?? '';

/**
 * Answers in the order of `ids`, but may be shorter: match pictures by `id`, not by position.
 */
export function readPictures(folder: string, ids: readonly string[]) {
  return withDatabase(folder, articlesFile, (database) => {
    const find = database.prepare('SELECT id, type, text, bytes FROM picture WHERE id = ?');
    return ids.flatMap((id) => {
      const picture = find.get(String(id)) as { id: string; type: string; text: string; bytes: Buffer } | undefined;
      return picture
        ? [{ id: picture.id, base64: picture.bytes.toString('base64'), type: picture.type, text: picture.text }]
        : [];
    });
  });
}
