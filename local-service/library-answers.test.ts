import assert from 'node:assert/strict';
import { after, before, describe, it } from 'node:test';
import type { FastifyInstance } from 'fastify';
import { uptodateBookId } from '../src/app/core/settings/fixed-ids.ts';
import { buildService } from './service.ts';

let service: FastifyInstance;
let reader: object;

const get = async (url: string) => (await service.inject(url)).json();
const post = async (url: string, payload: object) => (await service.inject({ method: 'POST', url, payload: { ...reader, ...payload } })).json();

before(async () => {
  service = await buildService({ print: () => undefined });
  const { user } = await get('/local/session/reader-answers');
  reader = { username: user.username, token: user.token, deviceId: 'd' };
});
after(() => service.close());

describe('the clinical reference', () => {
  const bookId = uptodateBookId;

  it('opens topics, the panels behind their links, and their abstracts', async () => {
    const topic = await post('/pwa/book/loadContent/x', { bookId, contentId: '2001' });
    assert.match(topic.contentHtml, /HEART FAILURE|Heart failure|ejection fraction/i);
    const { graphics } = await post('/pwa/book/loadContentGraphics/x', { bookId, contentId: '2001' });
    assert.ok(graphics.length >= 3);
    for (const contentId of graphics) {
      const panel = await post('/pwa/book/loadContent/x', { bookId, contentId });
      assert.match(panel.contentHtml, /<table>|<img src="\d+"/);
      const picture = /<img src="(\d+)"/.exec(panel.contentHtml)?.[1];
      const found = picture && (await post('/pwa/book/loadBookImages', { bookId, imageIds: [picture] }));
      if (found) assert.equal(found.images.length, 1);
    }
  });

  it('finds topics by group, and graphics', async () => {
    const search = async (searchText: string, uptodateGroup: string) =>
      (await post('/pwa/book/uptodateSearch', { bookId, searchText, uptodateGroup })).searchResult as { title: string }[];
    assert.ok((await search('seizure', 'P')).some(({ title }) => /Febrile seizure/.test(title)));
    assert.deepEqual(await search('seizure zebra', 'X'), []);
    const { suggestions } = await post('/pwa/book/loadSuggestions', { bookId, query: 'hyp' });
    assert.ok(suggestions.some(({ word }: { word: string }) => word === 'hypertension'));
  });

  it('keeps older editions, which know less', async () => {
    const { result } = await get('/app/book/listUptodateVersions');
    const older = await post('/pwa/book/loadContent/x', { bookId, contentId: '2001', archiveFolderName: result[0].folderName });
    const now = await post('/pwa/book/loadContent/x', { bookId, contentId: '2001' });
    assert.ok(older.contentHtml.length < now.contentHtml.length);
  });
});

it('lists calculators by specialty', async () => {
  const { groups, total } = await get('/app/book/listCalculators?grouped=1&pageSize=10000');
  assert.equal(groups.flatMap(({ items }: { items: object[] }) => items).length, total);
});

it('has a journal whose articles come as PDF, and one that does not exist', async () => {
  const { result } = await get('/app/journal/library');
  const bookId = result[0].id;
  const { pdf } = await post('/pwa/book/loadSinglePdf', { bookId, pdfId: 'article-2001' });
  assert.equal(Buffer.from(pdf.base64, 'base64').subarray(0, 5).toString(), '%PDF-');
  assert.ok((await post('/pwa/book/loadSinglePdf', { bookId, pdfId: 'article-1' })).error);
});

it('knows who sells a drug in which strengths', async () => {
  const { results } = await get('/app/quenzari/search?q=bisop');
  const { drug, iranBrands } = await get(`/app/quenzari/drug/${results[0].drugId}`);
  assert.equal(drug.displayName, 'Bisoprolol');
  assert.ok(iranBrands.flatMap(({ products }: { products: object[] }) => products).length === drug.productCount);
  const { matches } = await get(`/app/quenzari/by-utd?ids=${results[0].drugId},5`);
  assert.deepEqual(Object.keys(matches), [String(results[0].drugId)]);
});
