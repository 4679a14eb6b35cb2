import assert from 'node:assert/strict';
import { mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, before, describe, it } from 'node:test';
import { unzipSync } from 'fflate';
import type { FastifyInstance } from 'fastify';
import { isPlainName, isWholePackage } from '../../desktop/packages/package-folder.ts';
import { readArticle, readContents, readOutline, readPictures } from '../../desktop/packages/read-package.ts';
import { excerpt, excerptsOf, searchArticles } from '../../desktop/packages/search-package.ts';
import { articlesFile } from '../../desktop/packages/schema.ts';
import { uptodateBookId } from '../../src/app/core/settings/fixed-ids.ts';
import { buildService } from '../service.ts';

let service: FastifyInstance;
let folder: string;
let book: { id: string; url: string; version: number };
let reader: object;

const ask = async (path: string, payload: object) =>
  (await service.inject({ method: 'POST', url: `/pwa/book/${path}`, payload: { ...reader, bookId: book.id, ...payload } })).json();
const download = (headers: Record<string, string> = {}) => service.inject({ url: new URL(book.url).pathname, headers });

async function unpacked(url: string): Promise<string> {
  const place = mkdtempSync(join(tmpdir(), 'talvora-read-'));
  const { rawPayload } = await service.inject(new URL(url).pathname);
  for (const [name, bytes] of Object.entries(unzipSync(rawPayload))) writeFileSync(join(place, name), bytes);
  return place;
}

before(async () => {
  service = await buildService({ print: () => undefined });
  const { user } = (await service.inject('/local/session/reader-packages')).json();
  reader = { username: user.username, token: user.token, deviceId: 'd' };
  const { result } = (await service.inject('/app/book/library?query=Procedures')).json();
  book = result[0];
  folder = await unpacked(book.url);
});
after(async () => {
  await service.close();
  rmSync(folder, { recursive: true });
});

describe('a book package', () => {
  it('holds the contents, articles, outlines and pictures that the service answers with', async () => {
    assert.ok(isWholePackage(folder));
    const levels = [0];
    let pictures = 0;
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
    assert.ok(levels.length > 1 && pictures > 0);
  });

  it('comes in pieces that fit together', async () => {
    const whole = await download();
    const head = await download({ range: 'bytes=0-999' });
    const rest = await download({ range: 'bytes=1000-', 'if-range': String(head.headers.etag) });
    assert.deepEqual([head.statusCode, rest.statusCode], [206, 206]);
    assert.ok(Buffer.concat([head.rawPayload, rest.rawPayload]).equals(whole.rawPayload));
  });

  it('finds articles by their words, those with them in the title first', () => {
    const hits = searchArticles(folder, 'ASPIR knee');
    assert.match(hits[0].title, /Knee/);
    assert.match(excerptsOf(folder, hits, 'knee')[0], /<b>knee<\/b>/i);
    assert.deepEqual(searchArticles(folder, 'knee zebra'), []);
    assert.deepEqual(searchArticles(folder, '" ( *'), [], 'signs of the query language are no words');
  });

  it('is not taken for whole when a database was copied in part', () => {
    truncateSync(join(folder, articlesFile), 8192);
    assert.equal(isWholePackage(folder), false);
  });
});

it('tells the topics of the clinical reference from the figures behind them, which have their pictures with them', async () => {
  const { book: reference } = (await service.inject(`/app/book/meta?bookId=${uptodateBookId}`)).json();
  const place = await unpacked(reference.url);
  try {
    const topics = searchArticles(place, 'heart failure');
    const graphics = searchArticles(place, 'heart failure', { inTitles: true, graphics: true });
    assert.ok(topics.some(({ title }) => title === 'Heart failure: diagnosis and treatment'));
    assert.ok(graphics.length > 0 && graphics.every(({ contentId }) => !topics.some((topic) => topic.contentId === contentId)));
    const { imageIds } = readArticle(place, graphics[0].contentId);
    assert.equal(readPictures(place, imageIds).length, 1);
  } finally {
    rmSync(place, { recursive: true });
  }
});

it('shows the place of a word whatever its spelling', () => {
  const text = `${'کلمه '.repeat(40)}نمی‌شود & کَبِد ${'ادامه '.repeat(60)}`;
  assert.match(excerpt(text, 'نمیشود كبد'), /^… .*<b>نمی‌شود<\/b> &amp; <b>کَبِد<\/b> .* …$/);
  assert.equal(excerpt('Short text', 'absent'), 'Short text');
});

it('takes only plain names for folders', () => {
  const names = ['Atlas_202406', 'کتاب قلب', '', ' ', '.', '..', 'a/b', 'a\\b', '/etc', 'C:', 'a\0b', null, 7];
  assert.deepEqual(names.filter(isPlainName), ['Atlas_202406', 'کتاب قلب']);
});
