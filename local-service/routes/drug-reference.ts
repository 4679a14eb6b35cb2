/*
 * Finds drugs by the names they are sold under, maps ids from other references to them and returns
 * the sheet of a single drug. All of it is answered without reading a session. matchesOf does the
 * mapping for the whole by-... family, and the drug numbers it returns are what the drug route
 * takes as its id.
 */
import { findNames } from '../../desktop/packages/drug-names.ts';
import { drugsBehind, namesOf, productCountOf, soldNameOf } from '../content/drug-market.ts';
import { sheetOf } from '../content/drug-sheet.ts';
import { Library } from '../content/library.ts';
import { drugs } from '../content/medicine/drugs.ts';
import { latestEdition } from '../content/shelf/bind-book.ts';
import type { Area } from '../service.ts';

const folderName = `Quenzari_${latestEdition}01`;
const matchesOf = (id: string) =>
  drugsBehind(id).map(({ drug, kind }) => ({
    drugId: drug.number,
    displayName: soldNameOf(drug),
    productCount: productCountOf(drug),
    kind,
    utdId: String(drug.number),
    ...(drug.route && { routeForm: drug.route }),
  }));

/** The drug reference with the brands that are sold in Iran. Anybody may ask it. */
export default ((app, state) => {
  const library = state.shared(Library);

  app.get('/app/quenzari/active', () => {
    // Without such a book in the suite, bookId is empty and the folder name built above steps in.
    // If latestEdition were 25, version would be 2501 and that folder Quenzari_2501.
    const book = library.drugSuite.find(({ kind }) => kind === 'quenzari');
    const edition = { version: Number(`${latestEdition}01`), folderName: book?.folderName ?? folderName };
    return { bookId: book?.id ?? '', title: 'Quenzari', ...edition, active: edition };
  });
  app.get('/app/quenzari/status', () => ({
    enabled: true,
    dbPath: '',
    dbExists: true,
    selfContained: true,
    counts: { drugs: drugs.length },
  }));

  app.get<{ Querystring: { q?: string; limit?: string } }>('/app/quenzari/search', ({ query: { q = '', limit } }) => ({
    query: q,
    results: findNames(drugs.flatMap(namesOf), q).slice(0, Math.min(100, Number(limit) || 25)),
  }));

  // The source is part of the path but not of the lookup, so one id gives the same matches on all
  // six routes.
  for (const source of ['utd', 'sanford', 'briggs', 'hid', 'harrison', 'mmx']) {
    app.get<{ Querystring: { ids?: string } }>(`/app/quenzari/by-${source}`, ({ query: { ids = '' } }) => {
      const found = ids.split(',').map((id) => [id.trim(), matchesOf(id.trim())] as const);
      // Ids without a match are left out, so a caller meets a missing key and not an empty list.
      return { matches: Object.fromEntries(found.filter(([, matches]) => matches.length)) };
    });
  }

  app.get<{ Params: { id: string } }>('/app/quenzari/drug/:id', ({ params }) => {
    const drug = drugs.find(({ number }) => String(number) === params.id);
    return drug ? sheetOf(drug) : { error: 'Drug not found' };
  });

  app.post('/app/quenzari/brand-click', () => ({ success: true }));
}) satisfies Area;
