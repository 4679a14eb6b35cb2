/*
 * Checks the interaction checker against what the content of its book says. Before the tests, one
 * service is built and the book's package is written to a temporary folder, so that the same
 * question can go over HTTP and to the operations that read the package. Expected findings are
 * taken from knownFindings, so most of them need no list here. The tests of the first group share
 * that folder, and the last of them cuts a file in it short: a new test that reads the package has
 * to stand before it. The second group looks at the tables themselves and asks neither side.
 */
import assert from 'node:assert/strict';
import { mkdirSync, mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, before, describe, it } from 'node:test';
import type { FastifyInstance } from 'fastify';
import { interactionOperations } from '../../desktop/operations/interactions.ts';
import { interactionsFile } from '../../desktop/packages/schema.ts';
import { BooksFolder } from '../../desktop/storage/books-folder.ts';
import { PackageShelf } from '../../desktop/storage/package-shelf.ts';
import { localDataReadErrorMessage } from '../../src/app/core/texts.ts';
import type { DrugInteraction, InteractionCheckResult } from '../../src/app/regimen/interaction-records.ts';
import { Library } from '../content/library.ts';
import { injectables } from '../content/medicine/injectables.ts';
import { keptApartFrom } from '../content/medicine/keep-apart.ts';
import { writePackage } from '../packages/write-package.ts';
import { buildService } from '../service.ts';
import { checkedNames, draw, knownFindings, seeded } from '../testing/known-findings.ts';
import { holdsInteractions, idOf, interactionTables } from './database.ts';

/**
 * Without a book that holds interactions, the destructuring in the next statement throws before
 * any test runs.
 */
const book = new Library().books.find(holdsInteractions)!;
const { folderName } = book;
let service: FastifyInstance;
let home: string;
let shell: ReturnType<typeof interactionOperations>;

before(async () => {
  service = await buildService({ print: () => undefined });
  home = mkdtempSync(join(tmpdir(), 'talvora-interactions-'));
  // The package has to lie under books and the book's folder name, as the calls to the shell name
  // it by folderName alone.
  const folder = join(home, 'books', folderName);
  mkdirSync(folder, { recursive: true });
  for (const [name, bytes] of Object.entries(await writePackage(book))) writeFileSync(join(folder, name), bytes);
  shell = interactionOperations(new PackageShelf(new BooksFolder(home)));
});
after(async () => {
  // The service is closed before the folder goes, so nothing is served while files disappear.
  await service.close();
  rmSync(home, { recursive: true });
});

/**
 * The fields come last and so win over the defaults: the test of refusals replaces bookId in this
 * way. Requests are injected, so no port is opened.
 */
const ask = async (path: string, fields: object) => {
  const payload = { username: 'guest', deviceId: 'd', bookId: book.id, ...fields };
  return (await service.inject({ method: 'POST', url: `/pwa/drug-interactions/${path}`, payload })).json();
};
const check = (names: readonly string[], fields = {}): Promise<InteractionCheckResult> =>
  ask('check', { drugIds: names.map(idOf), ...fields });

/**
 * Brings a finding into the form that knownFindings uses. The two names are sorted, so Warfarin
 * with Aspirin and Aspirin with Warfarin both read "Aspirin + Warfarin", and a finding without a
 * rating begins with "?".
 */
const told = ({ riskRating = '?', objectName, precipitantName, summary }: DrugInteraction) =>
  `${riskRating} ${[objectName, precipitantName].sort().join(' + ')}: ${summary.replace(/<\/?p>/g, '')}`;

describe('the interaction checker', () => {
  it('finds in 200 regimens what the pages of the medicines say, no more and no less, online and from its package', async () => {
    // A fixed seed draws the same regimens in every run, so a failure can be repeated.
    const random = seeded(20261223);
    let findings = 0;
    for (let round = 0; round < 200; round++) {
      // With random() from 0 up to but not including 1, this draws 2 to 8 names: 0.5 gives 2 + 3 =
      // 5.
      const names = draw(checkedNames, 2 + Math.floor(random() * 7), random);
      const answer = await check(names);
      // Nothing is made unique before comparing, so a finding that is reported twice fails as
      // surely as one that is absent.
      assert.deepEqual(answer.interactions.map(told).sort(), knownFindings(names), names.join(', '));
      // Compares the whole answer and not just the findings. Strict equality also tells an absent
      // field from one that is undefined, so the shell must leave out what JSON would drop.
      assert.deepEqual(shell.checkDrugInteractions({ folderName, drugIds: names.map(idOf) }), answer);
      findings += answer.interactions.length;
    }
    // Keeps the loop from passing on empty lists: on average a regimen must yield more than one
    // finding.
    assert.ok(findings > 200);
  });

  it('lists for one drug whatever it does in pairs', async () => {
    for (const name of ['Warfarin', 'Ceftriaxone', 'Fluoxetine', 'Heparin']) {
      const { interactions } = (await ask('by-drug', { drugId: idOf(name) })) as InteractionCheckResult;
      // The drug is paired with one other at a time, so findings between two of the others cannot
      // slip into the expected list.
      const pairs = checkedNames.filter((other) => other !== name).flatMap((other) => knownFindings([name, other]));
      assert.deepEqual(interactions.map(told).sort(), pairs.sort());
      // The drug that was asked for comes first in each finding, whichever side of the pair it
      // takes there.
      assert.ok(interactions.every(({ drug1Id }) => drug1Id === idOf(name)));
    }
  });

  it('names the pairs that nobody compared, and the drug of which it knows only single findings', async () => {
    const { notCompared: pairs } = await check(['Amoxicillin', 'Gabapentin', 'Paracetamol']);
    // Three drugs make three pairs. Amoxicillin with Paracetamol is absent here, so it counts as
    // compared.
    assert.deepEqual(pairs, ['Amoxicillin with Gabapentin', 'Gabapentin with Paracetamol']);
    const notCompared = async (name: string) => (await ask('by-drug', { drugId: idOf(name) })).notCompared;
    // A drug known only from single findings names itself, while for a well-known one the field is
    // left out and is not an empty list.
    assert.deepEqual([await notCompared('Lidocaine'), await notCompared('Warfarin')], [['Lidocaine'], undefined]);
  });

  it('counts only pairs that somebody compared, and says which drugs it hardly knows', async () => {
    const compared = await check(['Paracetamol', 'Lactulose', 'Methimazole']);
    assert.equal(compared.checkedPairs, 3);
    const outside = await check(['Fluoxetine', 'Theophylline', 'Metoprolol']);
    // Only fluoxetine with metoprolol: that no page speaks of the rest does not make it harmless.
    assert.equal(outside.checkedPairs, 1);
    // The end of the pattern is anchored: the notice must close with these two names, so
    // Metoprolol may not follow them.
    assert.match(outside.notice!, /Sample data.*may still be dangerous.*: Fluoxetine, Theophylline\.$/);
    assert.equal((await check(['Heparin', 'Ceftriaxone'])).checkedPairs, 0, 'the line is not the whole patient');
    assert.equal((await check(['Paroxetine', 'Fluoxetine'])).checkedPairs, 0, 'two of one kind may still harm each other');
  });

  it('reports drugs of one kind, unless nobody asked for that', async () => {
    // Enalapril is there to show that a drug of another kind adds no pair.
    const { duplicateTherapies } = await check(['Atorvastatin', 'Simvastatin', 'Enalapril']);
    assert.deepEqual(
      duplicateTherapies.map(({ categoryName, drug1Name, drug2Name }) => [categoryName, drug1Name, drug2Name]),
      [['Statins', 'Atorvastatin', 'Simvastatin']],
    );
    const without = await check(['Atorvastatin', 'Simvastatin'], { includeDuplicateTherapy: false });
    assert.deepEqual(without.duplicateTherapies, []);
  });

  it('finds drugs by generic, trade and Persian names', async () => {
    const found = async (query: string) => {
      const { drugs } = await ask('search', { query });
      // Each query below is also put to the package, which must give the same drugs in the same
      // order.
      assert.deepEqual(shell.searchInteractionDrugs({ folderName, query }), { success: true, drugs });
      return drugs.map(({ name, entryType }: { name: string; entryType: string }) => `${entryType} ${name}`);
    };
    assert.deepEqual(await found('warf'), ['generic Warfarin', 'trade Warfaex', 'trade Warfain']);
    // Typed with the Arabic forms of kaf and yeh, for which Persian has letters of its own.
    assert.deepEqual(await found('فلوكستين'), ['generic Fluoxetine']);
    // Spelling without the madda, a strength in Persian digits and one in Latin digits must all
    // lead to the same drug. Only the first hit is compared, as others may follow.
    for (const typed of ['اسپرین', 'آسپرین ۸۰', 'Aspirin 80 mg']) assert.equal((await found(typed))[0], 'generic Aspirin');
    assert.deepEqual(await found('کو آموکسی کلاو'), ['generic Amoxicillin-clavulanate']);
    // Names travel as plain text, with "&" and "<" unescaped.
    assert.deepEqual(await found('cold &'), ['trade Cold & Fever <500 mg']);
    assert.deepEqual(await found('zebra'), []);
  });

  it('refuses what it cannot answer', async () => {
    const unknown = await ask('by-drug', { drugId: 5 });
    // A refusal still carries an empty list of findings beside success: false.
    assert.deepEqual([unknown.success, unknown.interactions], [false, []]);
    for (const [path, fields] of [
      ['check', { drugIds: '9001,9002' }],
      ['search', { query: 'warfarin', bookId: 'another' }],
    ] as const)
      assert.equal((await ask(path, fields)).success, false, path);
  });

  it('tells a damaged package from one without findings', () => {
    // Leaves the file in place with only its first 8192 bytes, so it can be found but not read in
    // full.
    truncateSync(join(home, 'books', folderName, interactionsFile), 8192);
    const failed = { success: false, error: localDataReadErrorMessage };
    assert.deepEqual(shell.checkDrugInteractions({ folderName, drugIds: [idOf('Warfarin'), idOf('Aspirin')] }), failed);
    assert.deepEqual(shell.getInteractionsForDrug({ folderName: '../x', drugId: 9001 }), failed);
  });
});

describe('its database', () => {
  // The tests of this group share these rows, so none of them may change them.
  const { findings, therapies, names } = interactionTables();

  it('holds every rating, findings without one, several for a pair, and names with signs of HTML', () => {
    assert.deepEqual(new Set(findings.map(({ riskRating }) => riskRating)), new Set(['X', 'D', 'C', undefined, 'B', 'A']));
    // Sorting the two ids makes 9002 with 9001 and 9001 with 9002 the same key, "9001,9002". Fewer
    // keys than findings then prove that some pair has several.
    const pairs = findings.map(({ objectDrugId, precipitantDrugId }) => [objectDrugId, precipitantDrugId].sort().join());
    assert.ok(new Set(pairs).size < pairs.length);
    assert.equal(new Set(findings.map(({ resultKey }) => resultKey)).size, findings.length);
    assert.ok(names.some(({ title }) => /&.*</.test(title)) && therapies.some(({ name }) => name.includes('&')));
  });

  it('rates as to be avoided whatever it says must not be combined', () => {
    // The default lets findings without advice on management pass the pattern by instead of
    // failing on undefined.
    for (const { management = '', riskRating, objectName, precipitantName } of findings)
      if (/^<p>Do not combine/.test(management)) assert.equal(riskRating, 'X', `${objectName} and ${precipitantName}`);
  });

  it('calls no pair harmless of which it knows anything else', () => {
    // The one finding allowed is the rating A itself; a second one would contradict it.
    for (const { riskRating, objectName, precipitantName } of findings)
      if (riskRating === 'A') assert.equal(knownFindings([objectName!, precipitantName!]).length, 1, objectName);
  });

  it('knows whom the pages of injections keep apart, and stops at words that it does not understand', () => {
    const apartOf = (name: string) => keptApartFrom(injectables.find(({ drug }) => drug.name === name)!);
    assert.deepEqual(apartOf('Ceftriaxone'), ['Calcium gluconate', 'Ringer’s solution']);
    assert.deepEqual(apartOf('Enoxaparin'), []);
    assert.ok(apartOf('Diazepam').length > 30);
    const { drug } = injectables[0];
    // An unknown word throws and is named in the error, so a new wording on a page is noticed and
    // not silently dropped from the list.
    assert.throws(() => keptApartFrom({ drug, apart: 'Heparin and zebrafish.' }), /zebrafish/);
  });
});
