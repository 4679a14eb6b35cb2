/*
 * Questions one service as a signed-in reader about the clinical reference, the calculators, the
 * journals and the drug market. The sign-in before the tests fills the reader whose account every
 * post sends along, so post is of use only inside tests. Many tests take an id from one answer and
 * put it into the next request, which shows that the answers fit together. Others rely on fixed
 * ids such as 2001, which the sample content has to keep.
 */
import assert from 'node:assert/strict';
import { after, before, describe, it } from 'node:test';
import type { FastifyInstance } from 'fastify';
import { uptodateBookId } from '../src/app/core/settings/fixed-ids.ts';
import { buildService } from './service.ts';

let service: FastifyInstance;
let reader: object;

const get = async (url: string) => (await service.inject(url)).json();
/**
 * The account is spread first, so a payload could replace its fields.
 */
const post = async (url: string, payload: object) =>
  (await service.inject({ method: 'POST', url, payload: { ...reader, ...payload } })).json();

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
      // A panel shows either a table or a picture whose source is a bare number.
      assert.match(panel.contentHtml, /<table>|<img src="\d+"/);
      const picture = /<img src="(\d+)"/.exec(panel.contentHtml)?.[1];
      // For a panel with a table there is no number, so nothing is requested and the check below
      // is skipped.
      const found = picture && (await post('/pwa/book/loadBookImages', { bookId, imageIds: [picture] }));
      if (found) assert.equal(found.images.length, 1);
    }
  });

  it('finds topics by group, and graphics', async () => {
    const search = async (searchText: string, uptodateGroup: string) =>
      (await post('/pwa/book/uptodateSearch', { bookId, searchText, uptodateGroup })).searchResult as { title: string }[];
    assert.ok((await search('seizure', 'P')).some(({ title }) => /Febrile seizure/.test(title)));
    // A search without hits gives an empty list, not an absent one.
    assert.deepEqual(await search('seizure zebra', 'X'), []);
    const { suggestions } = await post('/pwa/book/loadSuggestions', { bookId, query: 'hyp' });
    assert.ok(suggestions.some(({ word }: { word: string }) => word === 'hypertension'));
  });

  it('keeps older editions, which know less', async () => {
    const { result } = await get('/app/book/listUptodateVersions');
    // The ids stay those of the current edition; the folder name alone turns the request to the
    // older one.
    const older = await post('/pwa/book/loadContent/x', { bookId, contentId: '2001', archiveFolderName: result[0].folderName });
    const now = await post('/pwa/book/loadContent/x', { bookId, contentId: '2001' });
    // Length stands in for knowledge here: the older text of the same topic must be the shorter
    // one.
    assert.ok(older.contentHtml.length < now.contentHtml.length);
  });
});

it('lists calculators by specialty', async () => {
  // The page is large so that all calculators fit into one answer; with a small one the sum over
  // the groups would fall short of the total.
  const { groups, total } = await get('/app/book/listCalculators?grouped=1&pageSize=10000');
  assert.equal(groups.flatMap(({ items }: { items: object[] }) => items).length, total);
});

it('has journals whose articles come as PDF, save for those that were never delivered', async () => {
  const { result } = await get('/app/journal/library');
  const bookId = result[0].id;
  const article = await post('/pwa/book/loadContent/x', { bookId, contentId: '2001' });
  // The link in the text must carry the same id as the record, since that id fetches the file.
  assert.match(article.contentHtml, new RegExp(`class="journal-pdf-link" data-pdf-id="${article.pdfId}"`));
  const { pdf } = await post('/pwa/book/loadSinglePdf', { bookId, pdfId: article.pdfId });
  // Every PDF begins with these five bytes, so this shows that the decoded data is a document and
  // not an error text.
  assert.equal(Buffer.from(pdf.base64, 'base64').subarray(0, 5).toString(), '%PDF-');
  const letter = await post('/pwa/book/loadContent/x', { bookId, contentId: '20016' });
  // Both halves matter: the letter does name a PDF, and only fetching it fails.
  assert.ok(letter.pdfId && (await post('/pwa/book/loadSinglePdf', { bookId, pdfId: letter.pdfId })).error);
});

describe('the drug market', () => {
  it('knows who sells a drug in which strengths', async () => {
    const { results } = await get('/app/quenzari/search?q=bisop');
    const { drug, iranBrands } = await get(`/app/quenzari/drug/${results[0].drugId}`);
    assert.equal(drug.displayName, 'Bisoprolol');
    // The count is of products over all brands, not of brands: two brands with 2 and 3 products
    // make 5.
    assert.ok(iranBrands.flatMap(({ products }: { products: object[] }) => products).length === drug.productCount);
  });

  it('finds a drug first by how its names begin, also by one that people learned elsewhere', async () => {
    // The title is the name that matched and the subtitle tells the drug's other name. Without a
    // hit this reads "undefined, undefined", which matches none of the expectations.
    const first = async (query: string) => {
      const { results } = await get(`/app/quenzari/search?q=${encodeURIComponent(query)}`);
      return `${results[0]?.title}, ${results[0]?.subtitle}`;
    };
    // Neither the space in front nor the strength behind may spoil the match.
    assert.equal(await first(' acetaminophen 500 mg'), 'Acetaminophen, Paracetamol');
    assert.equal(await first('co amoxiclav'), 'Co-amoxiclav, Amoxicillin-clavulanate');
    assert.equal(await first('asa'), 'ASA, Aspirin');
    // Typed with a space inside the word and an Arabic yeh.
    assert.match(await first('وار فارين'), /^Warfarin/);
  });

  const bookId = { pregnancy: 'obgyn_lwwhealthlibrary_3077', injections: 'ovid_B02249989', medicine: 'access_medicine_3541' };
  // Answers in the order of the ids asked for, with an empty list for an id that has no match, so
  // results can be compared by place.
  const named = async (source: string, ids: string[]) => {
    const { matches } = await get(`/app/quenzari/by-${source}?ids=${ids.join()}`);
    return ids.map((id) =>
      (matches[id] ?? []).map(({ displayName, kind }: { displayName: string; kind: string }) => `${displayName} ${kind}`),
    );
  };

  it('ties its drugs to the headings, chapters and links of books', async () => {
    const chapter = await post('/pwa/book/loadContent/x', { bookId: bookId.pregnancy, contentId: '3005' });
    // Only numbers of six digits or more are taken as headings of drugs; shorter ones in the same
    // attribute are passed over.
    const headings = [...chapter.contentHtml.matchAll(/data-magellan-destination="(\d{6,})"/g)].map(([, id]) => id);
    assert.deepEqual(await named('briggs', headings), [
      ['Labetalol generic'],
      ['Nifedipine generic'],
      ['Methyldopa generic'],
      ['Enalapril generic'],
    ]);

    const { contentHtml } = await post('/pwa/book/loadContent/x', { bookId: bookId.medicine, contentId: '3002' });
    const link = /drugId: '(\d+)'/.exec(contentHtml)![1];
    assert.deepEqual(await named('harrison', [link]), [['Apixaban generic']]);

    const { ftsResult } = await post('/pwa/book/ftsSearch', { bookId: bookId.injections, lastSuggestText: 'clavulanate' });
    const [ties] = await named('hid', [ftsResult[0].contentId]);
    // Three kinds of tie in their order: the drug itself, a drug that is part of it, and one that
    // is merely related.
    assert.deepEqual(ties, ['Amoxicillin-clavulanate generic', 'Amoxicillin part', 'Piperacillin-tazobactam related']);
    assert.deepEqual(await named('utd', ['5', '2001']), [[], []]);
  });
});
