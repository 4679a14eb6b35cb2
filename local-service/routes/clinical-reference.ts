/*
 * Serves a single book, the one with the fixed uptodateBookId: its catalogue record, the archived
 * editions, a paged list of calculators and the newest state of an article. reference() looks the
 * book up on each use and asserts that it is there, so the library must hold that id. Both load
 * routes answer through recordFor and differ just in the session that the first one demands.
 */
import type { FastifyRequest } from 'fastify';
import { uptodateBookId } from '../../src/app/core/settings/fixed-ids.ts';
import type { Book } from '../content/book.ts';
import { catalogueRecord, downloadServerOf } from '../content/catalogue.ts';
import { Library } from '../content/library.ts';
import { calculatorItems } from '../content/shelf/clinical-reference.ts';
import { Packages } from '../packages/packages.ts';
import type { Area } from '../service.ts';

interface CalculatorQuery {
  query?: string;
  page?: string;
  pageSize?: string;
  grouped?: string;
}

/**
 * The version holds two numbers, split at the hundreds: 2503 becomes "UpToDate 25/03", where
 * padStart keeps the leading zero.
 */
const editionRecord = ({ id, folderName, version }: Book) => ({
  id,
  title: `UpToDate ${Math.floor(version / 100)}/${String(version % 100).padStart(2, '0')}`,
  version,
  folderName,
  type: 'uptodate2',
});

/** What only the clinical reference has: its record, older editions, calculators and newer topics. */
export default ((app, state) => {
  const library = state.shared(Library);
  const packages = state.shared(Packages);
  const reference = () => library.find(uptodateBookId)!;

  // The sizes are spread last, so they win over fields of the same name in the catalogue record.
  const recordFor = async (request: FastifyRequest) => ({
    ...catalogueRecord(reference(), downloadServerOf(request)),
    ...(await packages.sizesOf(reference())),
  });

  app.post('/cursor/uptodate/load', async (request) => {
    const { token } = (request.body ?? {}) as { token?: string };
    if (!state.sessions.find(token)) return { success: false, error: 'login' };
    return { success: true, ready: true, book: await recordFor(request) };
  });
  app.post('/cursor/uptodate/loadGuest', async (request) => ({ success: true, ready: true, book: await recordFor(request) }));

  const editions = () => ({ result: library.archive.map(editionRecord) });
  app.get('/app/book/listUptodateVersions', editions);
  app.get('/app/book/listUptodateArchiveCatalog', editions);

  app.get<{ Querystring: CalculatorQuery }>('/app/book/listCalculators', ({ query: asked }) => {
    const query = (asked.query ?? '').trim().toLowerCase();
    // An empty query is contained in every text, so it lists all calculators.
    const found = calculatorItems.filter(({ fullTitle, title }) => `${title} ${fullTitle}`.toLowerCase().includes(query));
    const pageSize = Math.min(10_000, Number(asked.pageSize) || 25);
    const page = Math.max(0, Number(asked.page) || 0);
    // Pages count from 0. With 60 matches and a page size of 25, page 1 takes the items 25 to 49
    // and hasMore is true, since 50 is below 60. The groups are made from this slice, so one
    // specialty can turn up again on the next page with other items.
    const items = found.slice(page * pageSize, (page + 1) * pageSize);
    const specialties = [...new Set(items.map(({ specialty }) => specialty))];
    const groups =
      asked.grouped === '1'
        ? specialties.map((specialty) => ({ specialty, items: items.filter((item) => item.specialty === specialty) }))
        : [];
    return {
      bookId: uptodateBookId,
      bookTitle: reference().title,
      items,
      groups,
      page,
      pageSize,
      total: found.length,
      hasMore: (page + 1) * pageSize < found.length,
    };
  });

  app.post<{ Body: { bookId?: string; contentId?: string; contentVersion?: number } }>('/pwa/book/update', ({ body }) => {
    state.sessions.personOf(body);
    const book = reference();
    const article = book.contents.article(String(body.contentId));
    if (!article) return { error: 'Content not found' };
    const version = article.version ?? book.version;
    // A missing contentVersion becomes NaN, which fails the comparison, so the article is sent. An
    // equal or higher version gets the short answer without any content.
    if (Number(body.contentVersion) >= version) return { alreadyLatest: true, version };
    const { html, outline } = article.print();
    return {
      success: true,
      version,
      content: { contentId: article.contentId, title: article.title, contentHtml: html, outlineHtml: outline, version },
      images: [],
      thumbs: [],
    };
  });
}) satisfies Area;
