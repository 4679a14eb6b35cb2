/*
 * Checks the Micromedex answers against the content they are made from. Before the tests, a
 * service is built and the book's package is written to a temporary folder; ask then sends each
 * question to both and demands equal answers. Most expectations are worked out again from drugs,
 * pairs and documents, so they follow the content when it changes. The last test damages the
 * package on disk and therefore has to stay last.
 */
import assert from 'node:assert/strict';
import { mkdirSync, mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, before, describe, it } from 'node:test';
import type { FastifyInstance } from 'fastify';
import { micromedexOperations } from '../../desktop/operations/micromedex.ts';
import { micromedexFile } from '../../desktop/packages/schema.ts';
import { BooksFolder } from '../../desktop/storage/books-folder.ts';
import { PackageShelf } from '../../desktop/storage/package-shelf.ts';
import { matrixOf } from '../../src/app/micromedex/infusions/compatibility.ts';
import { micromedexActions } from '../../src/app/micromedex/micromedex-actions.ts';
import type {
  IvCompatibilityReport,
  MicromedexInteractionCategory,
  MicromedexInteractionCheck,
} from '../../src/app/micromedex/micromedex-records.ts';
import { Library } from '../content/library.ts';
import { drugs } from '../content/medicine/drugs.ts';
import { pairsOf } from '../content/medicine/interactions.ts';
import { apartPairs } from '../content/medicine/keep-apart.ts';
import { idOf } from '../interactions/database.ts';
import { writePackage } from '../packages/write-package.ts';
import { buildService } from '../service.ts';
import { draw, seeded } from '../testing/known-findings.ts';
import { holdsMicromedex, micromedexTables } from './database.ts';

/**
 * If the library lacks this book, the next line throws while the module loads and no test runs.
 */
const book = new Library().books.find(holdsMicromedex)!;
const { folderName, id: bookId } = book;
let service: FastifyInstance;
let home: string;
let shell: ReturnType<typeof micromedexOperations>;

before(async () => {
  service = await buildService({ print: () => undefined });
  home = mkdtempSync(join(tmpdir(), 'talvora-micromedex-'));
  const folder = join(home, 'books', folderName);
  mkdirSync(folder, { recursive: true });
  // writePackage gives file names with their bytes, which go into books/<folderName>, below the
  // home that BooksFolder receives.
  for (const [name, bytes] of Object.entries(await writePackage(book))) writeFileSync(join(folder, name), bytes);
  shell = micromedexOperations(new PackageShelf(new BooksFolder(home)));
});
after(async () => {
  await service.close();
  rmSync(home, { recursive: true });
});

/** Asks the service, and the package too: both must say the same. */
async function ask(action: keyof typeof micromedexActions, fields: object = {}) {
  // One entry of micromedexActions holds both the path of the service and the name of the matching
  // shell method, so the two sides cannot be asked different things.
  const [path, method] = micromedexActions[action];
  const payload = { username: 'guest', deviceId: 'd', bookId, ...fields };
  const answer = (await service.inject({ method: 'POST', url: `/pwa/micromedex/${path}`, payload })).json();
  // The round trip through JSON drops keys whose value is undefined. The service's answer has lost
  // them already, and the strict deepEqual would otherwise report a difference.
  assert.deepEqual(JSON.parse(JSON.stringify(shell[method]({ folderName, ...fields }))), answer, action);
  return answer;
}

const names = drugs.map(({ name }) => name);

describe('Micromedex', () => {
  it('warns of everything that the monographs say of drugs together, no more and no less', async () => {
    // The fixed seed draws the same drugs in each run, so a failure can be repeated.
    const random = seeded(20261224);
    const known = new Map(names.map((name) => [name, pairsOf(name)]));
    let warned = 0;
    for (let round = 0; round < 60; round++) {
      // For random numbers from 0 up to but not including 1, this draws 2 to 6 drugs: 0.5 gives 2
      // + 2 = 4.
      const picked = draw(names, 2 + Math.floor(random() * 5), random);
      const check: MicromedexInteractionCheck = await ask('interactionCheck', {
        moblIds: picked.map((name) => String(idOf(name))),
      });
      // Works out the expected warnings from the content. Both loops run over all picked drugs,
      // and one < other keeps each pair once and never pairs a drug with itself. Each effect
      // counts as one warning, and so does each pair that must be kept apart in a line.
      const said = picked.flatMap((one) =>
        picked.flatMap((other) =>
          one < other
            ? [
                ...known
                  .get(one)!
                  .filter(({ others: [met] }) => met === other)
                  .map(({ effect }) => effect),
                ...apartPairs()
                  .filter(({ names: pair }) => pair.includes(one) && pair.includes(other))
                  .map(() => 'They must not meet'),
              ]
            : [],
        ),
      );
      const { items } = check.categories!.find(({ type }) => type === 'DRUG')!;
      // The equal count rules out extra warnings, and the search for each effect below rules out
      // missing ones. Neither check would be enough alone.
      assert.equal(items.length, said.length, picked.join());
      const told = items.map(({ warningId }) => check.monographs![warningId].warningText).join('\n');
      for (const effect of said) assert.ok(told.includes(effect), effect);
      warned += items.length;
    }
    // Guards against a test that passes because the draws met no interactions at all.
    assert.ok(warned > 50);
  });

  it('looks at allergies, food, alcohol and laboratory values, and names only what it looked at', async () => {
    const penicillins = (await ask('allergySearch', { query: 'penicillin' })).allergies[0].allergyId;
    const check = async (drug: string, allergyIds: string[] = []) => {
      const { categories } = (await ask('interactionCheck', {
        moblIds: [String(idOf(drug))],
        allergyIds,
      })) as Required<MicromedexInteractionCheck>;
      // A category that was looked at without a finding keeps its key with an empty string, so the
      // keys show what was checked and the values what was found.
      return Object.fromEntries(categories.map(({ type, items }) => [type, items[0]?.severity ?? '']));
    };
    assert.equal((await check('Amoxicillin', [penicillins]))['ALLERGY'], 'Contraindicated');
    assert.equal((await check('Ceftriaxone', [penicillins]))['ALLERGY'], 'Moderate');
    // One drug without allergies has no categories for allergy, drug pairs or duplicate therapy.
    // The order of the keys is tested too.
    assert.deepEqual(Object.keys(await check('Warfarin')), ['FOOD', 'ETHANOL', 'LAB', 'PREGNANCY', 'LACTATION']);
    // Any severity will do here, since only the empty string counts as false.
    assert.ok(
      (await check('Metronidazole'))['ETHANOL'] && (await check('Ferrous sulfate'))['FOOD'] && (await check('Lithium'))['LAB'],
    );
  });

  it('knows allergies by the names that people use, and those that cross over', async () => {
    const offered = async (query: string) =>
      (await ask('allergySearch', { query })).allergies.map(({ displayName }: { displayName: string }) => displayName);
    assert.equal((await offered('sulfa'))[0], 'Sulfonamide antibiotics (sulfa)');
    assert.equal((await offered('nsaid')).length, 1);
    const all = micromedexTables().allergies.map(({ displayName }) => displayName);
    // Two allergies with the same display name could not be told apart in the search.
    assert.equal(new Set(all).size, all.length);
    // Enalapril and sacubitril-valsartan stand here in both directions, because the allergy and
    // the drug play different parts in the check. Undefined in the last row means that no warning
    // may appear.
    for (const [allergy, drug, severity] of [
      ['Heparin', 'Enoxaparin', 'Contraindicated'],
      ['Phenytoin', 'Carbamazepine', 'Contraindicated'],
      ['Mercaptopurine', 'Azathioprine', 'Contraindicated'],
      ['Enalapril', 'Sacubitril-valsartan', 'Contraindicated'],
      ['Sacubitril-valsartan', 'Enalapril', 'Contraindicated'],
      ['Phenytoin', 'Lamotrigine', 'Moderate'],
      ['Warfarin', 'Heparin', undefined],
    ]) {
      const [{ allergyId }] = (await ask('allergySearch', { query: allergy })).allergies;
      const { categories } = await ask('interactionCheck', { moblIds: [String(idOf(drug!))], allergyIds: [allergyId] });
      // Reads the first category, so this also relies on allergies coming first when one is given.
      assert.equal(categories[0].items[0]?.severity, severity, `${allergy}, ${drug}`);
    }
  });

  it('says in each category whom nobody has looked at', async () => {
    // Puts the count and the names not compared into one string: "0" means compared and nothing
    // found, "0,Isotretinoin" means that nobody looked. The parameter hides the outer list of all
    // drug names.
    const gaps = async (...names: string[]) => {
      const { categories } = await ask('interactionCheck', { moblIds: names.map((name) => String(idOf(name))) });
      return Object.fromEntries(
        categories.map(({ type, count, notCompared = [] }: MicromedexInteractionCategory) => [
          type,
          [count, ...notCompared].join(),
        ]),
      );
    };
    assert.deepEqual(await gaps('Isotretinoin'), {
      FOOD: '0,Isotretinoin',
      ETHANOL: '0,Isotretinoin',
      LAB: '0,Isotretinoin',
      PREGNANCY: '0,Isotretinoin',
      LACTATION: '0,Isotretinoin',
    });
    const two = await gaps('Amoxicillin', 'Gabapentin');
    // A gap between drugs is named as a pair, a gap in pregnancy by the single drug. Amoxicillin
    // is missing from the second because its pregnancy data exist.
    assert.deepEqual([two['DRUG'], two['PREGNANCY']], ['0,Amoxicillin with Gabapentin', '0,Gabapentin']);
    const known = await gaps('Paracetamol', 'Cetirizine');
    assert.deepEqual([known['DRUG'], known['DUPLICATE THERAPY'], known['PREGNANCY']], ['0', '0', '0']);
    // What two do in one line says nothing of what they do in the body.
    assert.match((await gaps('Vancomycin', 'Heparin'))['DRUG'], /^1,Vancomycin with Heparin$/);
  });

  it('rates every medicine for pregnancy and breastfeeding as its own page words it', () => {
    const { warnings } = micromedexTables();
    // Gives undefined where no warning exists, which is the expected result for a text that says
    // just "Compatible."
    const severityOf = (type: string, name: string) =>
      warnings.find((warning) => warning.type === type && warning.drugId1 === String(idOf(name)))?.severity;
    for (const { name, pregnancy, breastfeeding } of drugs)
      for (const [type, text] of [
        ['PREGNANCY', pregnancy],
        ['LACTATION', breastfeeding],
      ]) {
        const severity = severityOf(type, name);
        const said = `${name}, ${type}: ${severity}, ${text}`;
        assert.notEqual(severity, 'Not rated', said);
        if (text === 'Compatible.') assert.equal(severity, undefined, said);
        if (/^Contraindicated/.test(text)) assert.equal(severity, 'Contraindicated', said);
        // The first part must open the text, while "specialist decides" may stand anywhere in it.
        // A missing warning fails as well, since match needs a string.
        if (/^(Avoid|Harms)|specialist decides/.test(text)) assert.match(severity!, /Contraindicated|Major/, said);
      }
  });

  it('refuses to judge what it does not know', async () => {
    // One unknown id refuses the whole check, although warfarin is known. An answer for warfarin
    // alone could pass for an answer about both.
    assert.equal((await ask('interactionCheck', { moblIds: [String(idOf('Warfarin')), '5'] })).success, false);
    assert.equal((await ask('interactionCheck', { moblIds: [String(idOf('Warfarin'))], allergyIds: ['x'] })).success, false);
    // Here drugs is a plain string where the operation takes a list of agents.
    assert.equal((await ask('ivReport', { drugs: 'Heparin' })).success, false);
    assert.equal((await ask('content', { module: 'drugref', articleId: 1 })).success, false);
  });

  it('reads what drugs do in one line from the pages of injections, and tells no data from compatible', async () => {
    // The last name is in no document; the report has to leave it out and still answer for the
    // other four.
    const picked = ['Ceftriaxone', 'Calcium gluconate', 'Morphine', 'Ondansetron', 'Nobody’s drug'];
    const { report } = (await ask('ivReport', { drugs: picked.map((agent) => ({ agent, displayTitle: agent })) })) as {
      report: IvCompatibilityReport;
    };
    assert.deepEqual(
      report.drugs.map(({ agent }) => agent),
      picked.slice(0, 4),
    );
    // Writes each pair as names, code and number of documents, with "-" for no data. Four drugs
    // make 4 × 3 / 2 = 6 pairs.
    const codes = report.drugDrug.pairs.map(
      ({ rowAgent, colAgent, ysite }) => `${rowAgent} ${colAgent} ${ysite.code || '-'}${ysite.resultCount}`,
    );
    // Morphine with ondansetron reads C2 because mixtures holds two rows for that pair, each a
    // document of its own.
    assert.deepEqual(codes, [
      'Ceftriaxone Calcium gluconate I2',
      'Ceftriaxone Morphine -0',
      'Ceftriaxone Ondansetron -0',
      'Calcium gluconate Morphine -0',
      'Calcium gluconate Ondansetron -0',
      'Morphine Ondansetron C2',
    ]);
    const [{ ysite }] = report.drugDrug.pairs;
    const { details } = await ask('ivDetails', { documentIds: ysite.documentIds });
    assert.match(details.documents[1].information[0].html, /kept apart/);
  });

  it('is shown in the chart as the documents say, whichever filters are ticked', async () => {
    const { agents, documents } = micromedexTables();
    const { report } = await ask('ivReport', { drugs: agents.filter(({ kind }) => kind === 'drug') });
    // The chart has fewer outcomes than there are codes: N counts as incompatible, and U and V
    // both as uncertain.
    const kinds = { C: 'compatible', I: 'incompatible', N: 'incompatible', U: 'uncertain', V: 'uncertain' } as const;
    const between = (one: string, other: string) =>
      documents
        .filter(({ agents: pair, methods }) => pair.includes(one) && pair.includes(other) && methods.includes('ysite'))
        .map(({ code }) => kinds[code]);
    // Runs through all 16 settings of the four filters, one bit for each. 5 is binary 0101, which
    // ticks compatible and uncertain.
    for (let bits = 0; bits < 16; bits++) {
      const filter = { compatible: !!(bits & 1), incompatible: !!(bits & 2), uncertain: !!(bits & 4), nodata: !!(bits & 8) };
      // Whoever ticks compatible without the other two outcomes asks for pairs that may run
      // together, so a pair with any other verdict must stay hidden. The tick for no data makes no
      // difference.
      const isSafeOnly = filter.compatible && !filter.incompatible && !filter.uncertain;
      for (const { title: one, cells } of matrixOf(report, filter))
        cells.forEach((cell, place) => {
          const other = report.drugs[place].agent;
          const told = between(one, other);
          const verdict = new Set(told).size > 1 ? 'uncertain' : told[0];
          const shown = told.filter((outcome) => filter[outcome]);
          // One pair of vancomycin depends on its strength.
          const isKeptBack = isSafeOnly && ([one, other].includes('Vancomycin') || verdict !== 'compatible');
          // Pairs without documents depend on the nodata tick alone. All others are hidden if kept
          // back or if none of their documents passes the filter.
          const expected = !told.length
            ? filter.nodata
              ? 'nodata'
              : 'hidden'
            : isKeptBack || !shown.length
              ? 'hidden'
              : `${verdict} ${shown.length} of ${told.length}`;
          // Visible and hidden documents together have to make up the full number, so the chart
          // cannot drop one silently.
          const seen =
            cell?.kind === 'result'
              ? `${cell.cell.icon} ${cell.cell.documentIds.length} of ${cell.cell.documentIds.length + cell.hiddenDocuments}`
              : cell?.kind;
          // A drug against itself has no cell, so undefined is expected there.
          assert.equal(seen, one === other ? undefined : expected, `${one}, ${other}, ${JSON.stringify(filter)}`);
        });
    }
  });

  it('has every code, and every answer that a page asks for', async () => {
    const { documents, agents } = micromedexTables();
    // No single document carries V, yet the report below must show it for some pair.
    assert.deepEqual(
      new Set(documents.map(({ code }) => code)),
      new Set(['C', 'I', 'N', 'U', 'V'].filter((code) => code !== 'V')),
    );
    const all = agents.filter(({ kind }) => kind === 'drug');
    const { report } = await ask('ivReport', { drugs: all });
    const found = new Set((report as IvCompatibilityReport).drugDrug.pairs.map(({ ysite }) => ysite.code));
    assert.deepEqual(found, new Set(['C', 'I', 'N', 'U', 'V', '']));
    const { result } = await ask('search', { module: 'drugref', query: 'warf' });
    const [{ articleId }] = result.sections[0].hits;
    const page = await service.inject(`/pwa/micromedex/page?module=drugref&articleId=${articleId}`);
    // The page fetched by its address and the content operation must give the same HTML.
    assert.equal((await ask('content', { module: 'drugref', articleId })).result.html, page.body);
    assert.match(page.body, /Do not treat patients by it/);
    for (const action of ['status', 'home'] as const) assert.ok((await ask(action)).success);
    // The pattern below refuses Math, arrows and code punctuation, unless a space and then a
    // capital or digit follow. The semicolon in "= 0; 65 to 74" therefore passes.
    const formulas = (await ask('calculators')).calculators.map(({ formula }: { formula: string }) => formula).join('\n');
    // Written for people, not for the machine that computes them.
    assert.doesNotMatch(formulas, /Math|=>|[?*;{}](?! [A-Z0-9])/);
    // The m flag lets ^ match at the start of any line, so this formula may stand anywhere among
    // the calculators.
    assert.match(formulas, /^Age: Below 65 years = 0; 65 to 74 years = 1/m);
    assert.ok((await ask('ivCatalog', { resultType: 'ysite' })).result.drugCount > 30);
    assert.equal((await ask('ivSearch', { query: 'vanco', agentKind: 'drug', resultType: 'ysite' })).hits.length, 1);
    // Asks by idOf although the products are stored under the number of the drug, so the two must
    // agree. Section 2 is the one on keeping apart.
    assert.match((await ask('ivProduct', { productDocId: String(idOf('Vancomycin')) })).product.sections[2].html, /heparin/);
  });

  it('never gives a dose of adults for one of children, nor the other way round', () => {
    const doses = micromedexTables().articles.flatMap(({ module, title, html }) => {
      // Takes the people from the heading and everything up to the next h2 or the end as their
      // rows; the s flag lets the dot cross line ends. The neofax heading is plain "Dose" and does
      // not match.
      const [, people, rows = ''] = /<h2[^>]*>Dose in ([a-z ]+)<\/h2>(.*?)(?:<h2|$)/s.exec(html) ?? [];
      return people ? [{ module, title, people, rows }] : [];
    });
    const inChildren = doses.filter(({ module }) => module === 'ped');
    assert.deepEqual(new Set(inChildren.map(({ people }) => people)), new Set(['children']));
    // Enoxaparin must have no ped article with a dose, because a dose per kilogram does not by
    // itself mean a child.
    assert.ok(!inChildren.some(({ title }) => title === 'Enoxaparin'), 'a dose by weight may be for adults');
    const amoxicillin = inChildren.find(({ title }) => title === 'Amoxicillin')!;
    // The dose by weight has to be there, and 500 mg must not appear among the rows for children.
    assert.match(amoxicillin.rows, /50 mg\/kg/);
    assert.doesNotMatch(amoxicillin.rows, /500 mg/);
    // Covers the articles of all modules: rows for adults may not mention a child.
    for (const { title, people, rows } of doses) if (people === 'adults') assert.doesNotMatch(rows, /child/i, title);
  });

  it('tells a damaged package from one without findings', () => {
    // Cuts the package file down to its first 8192 bytes. Every test shares this file, so a test
    // placed after this one would read the damaged copy.
    truncateSync(join(home, 'books', folderName, micromedexFile), 8192);
    // Asks the shell directly, since only the package is damaged. An empty result would read as
    // "no interactions", so the answer has to be a failure.
    assert.equal(
      (shell['checkMicromedexInteractions']({ folderName, moblIds: ['9001'] }) as { success: boolean }).success,
      false,
    );
    // A folder name that leads out of the books folder must get a refusal as an answer, not an
    // exception.
    assert.equal((shell['getMicromedexStatus']({ folderName: '../x' }) as { success: boolean }).success, false);
  });
});
