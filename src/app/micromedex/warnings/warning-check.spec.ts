/*
 * Holds the plain functions behind the warning pages to what they must make of raw answers: names
 * read from a sentence, labels, tones, counts, unanswered categories and the cleaned monograph.
 * The functions are called directly, without Angular. Most tests about categories go through
 * `shownCategories` first and hand its result to the function in question, so a change there shows
 * in several of them. `asked` and the `warning` builder are shared but not changed, so the tests
 * may run in any order.
 */
import type { MicromedexInteractionWarning } from '../micromedex-records';
import { detailBlocks, extractTitleFromWarning, typeLabel } from './interaction-detail';
import { severityClass, worstSeverity } from './severity';
import { countOf, interactionLabel, shownCategories, unansweredCategories } from './warning-check';
import { pairOf, warningPairPatternAnyCase } from './warning-pair';

// The sentence must start with one of the known words and reach "of" before a full stop. The first
// name ends at the first "and", so "A and B and C" gives A and "B and C".
it.each<[string, string | null]>([
  ['Concurrent use of WARFARIN and ASPIRIN may result in bleeding.', 'WARFARIN|ASPIRIN'],
  ['Concurrently, the use of A and B can do harm.', 'A|B'],
  ['Concurrent use of A and B and C can increase levels', 'A|B and C'],
  ['Use of A and B may cause', null],
  ['Concurrent use. Of A and B may cause', null],
  ['concurrent use of A and B may cause', null],
])('reads who is meant: %s', (text, pair) => {
  expect(pairOf(text)?.join('|') ?? null).toBe(pair);
});

it('reads them in any case where nothing else names them', () => {
  // The same sentence gives null in the table above, because the default form minds the case.
  expect(pairOf('concurrent use of A and B may cause', warningPairPatternAnyCase)).toEqual(['A', 'B']);
  expect(extractTitleFromWarning('Concurrent use of Warfarin and aspirin MAY harm')).toBe('Warfarin -- aspirin');
  // A text that names no pair still gives a title, cut from 200 characters to 120.
  expect(extractTitleFromWarning('x'.repeat(200))).toHaveLength(120);
});

/**
 * Drug 2 is not picked, so its name can come only from the answer; failing that, its id is shown.
 */
const asked = {
  drugs: [{ moblId: '1', title: 'Warfarin' }],
  allergies: [{ allergyId: '7', displayName: 'My penicillin' }],
};
/**
 * Later fields win, so a test names only what differs. The id 9 is also the key under which a
 * monograph is looked up.
 */
const warning = (fields: object) =>
  ({ warningId: 9, type: 'DRUG', severity: 'Major', drugId1: '1', drugId2: '2', ...fields }) as MicromedexInteractionWarning;

// For a drug the picked title beats the answer's name, so 1 is Warfarin and not Other; for an
// allergy the answer's name comes first. "Green tea" is not a number and stands for itself. Names
// out of a monograph keep their case, while the others are put in capitals.
it.each<[object, object, string]>([
  [{}, { drugNames: { 1: 'Other', 2: 'Aspirin' } }, 'WARFARIN -- ASPIRIN'],
  [{}, {}, 'WARFARIN -- 2'],
  [{ type: 'ALLERGY', drugId2: '7' }, { allergyNames: { 7: 'Penicillins' } }, 'WARFARIN -- PENICILLINS'],
  [{ type: 'ALLERGY', drugId2: '7' }, {}, 'WARFARIN -- MY PENICILLIN'],
  [{ type: 'FOOD', drugId2: 'Green tea' }, {}, 'WARFARIN -- GREEN TEA'],
  [{}, { monographs: { 9: { warningText: 'Concurrent use of X and y may harm.' } } }, 'X -- y'],
])('labels %j with %j', (fields, check, label) => {
  expect(interactionLabel(warning(fields), asked, check)).toBe(label);
});

it('gives a category the tone of its worst warning, and never fewer warnings than there are', () => {
  const category = (count: number, ...severities: string[]) => {
    const items = severities.map((severity, warningId) => warning({ severity, warningId }));
    return { type: 'ALLERGY', label: 'Allergy', count, items };
  };
  // The first states 0 but lists two, so 2 counts. The second states 3 and lists one: the unread
  // rest ranks as unrated, above minor, and takes the colour away.
  const categories = [category(0, 'Minor', 'Contraindicated'), category(3, 'Minor'), category(0)];
  const shown = shownCategories(asked, { categories });
  expect(shown.map(({ tone, count }) => [tone, count])).toEqual([
    ['contraindicated', 2],
    ['', 3],
    ['', 0],
  ]);
});

it('takes nothing that it cannot read for an empty category', () => {
  const of = (fields: object) => ({ type: 'DRUG', label: '', ...fields });
  const minor = warning({ severity: 'Minor' });
  // Values of an object count like a list. An entry that is null still counts, so [minor, null]
  // makes 2 with one warning. Text in place of a list is unreadable, even beside a count of 0.
  const odd = [
    {},
    { count: 2 },
    { count: '0' },
    { items: { a: minor } },
    { items: [minor, null] },
    { count: 0, items: 'A -- B' },
  ].map(of);
  // The null at the end keeps its place as an unreadable category instead of dropping out.
  const categories = [...odd, null] as never;
  const shown = shownCategories(asked, { categories });
  expect(shown.map(({ isUnreadable, count, tone, warnings }) => [isUnreadable, count, tone, warnings.length])).toEqual([
    [true, 0, '', 0],
    [false, 2, '', 0],
    [false, 0, '', 0],
    [false, 1, 'minor', 1],
    [false, 2, '', 1],
    [true, 0, '', 0],
    [true, 0, '', 0],
  ]);
  for (const nothing of [undefined, null, 'none']) expect(shownCategories(asked, { categories: nothing as never })).toEqual([]);
});

// A zero turns into "?" as soon as something was not compared, while a count of 1 stays 1, since a
// warning found remains true.
it.each([
  [{ count: 0, items: [], notCompared: ['Isotretinoin'] }, '?'],
  [{ count: 0, items: [], notCompared: { a: 'Isotretinoin' } }, '?'],
  [{ count: 0, items: [], notCompared: [] }, 0],
  [{ count: 0, items: [] }, 0],
  [{ count: 1, items: [], notCompared: ['A with B'] }, 1],
  [{}, '?'],
])('counts of %j: %s', (fields, counted) => {
  const [category] = shownCategories(asked, { categories: [{ type: 'DRUG', label: '', ...fields } as never] });
  expect(countOf(category)).toBe(counted);
});

it('says what was asked and is not in the answer', () => {
  const two = { ...asked, drugs: [...asked.drugs, { moblId: '2', title: 'Aspirin' }] };
  const categories = (...types: string[]) =>
    shownCategories(two, { categories: types.map((type) => ({ type, label: type, count: 0, items: [] })) });
  // The order is that of the wanted types, not that of the answer.
  expect(unansweredCategories(two, categories('FOOD', 'LAB'))).toEqual(['Drug-Drug', 'Drug-ALLERGY', 'Drug-ETHANOL']);
  expect(unansweredCategories(two, categories('drug', 'ALLERGY', 'food', 'ETHANOL', 'LAB'))).toEqual([]);
  // With one drug and no allergy, neither a drug pair nor an allergy was asked about, so neither
  // can be missing.
  const one = { drugs: asked.drugs, allergies: [] };
  expect(unansweredCategories(one, categories('FOOD'))).toEqual(['Drug-ETHANOL', 'Drug-LAB']);
});

it('colours only the four words, and takes what nobody rated for more than minor', () => {
  expect([' MAJOR ', 'Severe', '', undefined].map(severityClass)).toEqual(['major', '', '', '']);
  expect([worstSeverity(['minor', 'Not rated']), worstSeverity(['Not rated', 'moderate'])]).toEqual(['', 'moderate']);
  // A word outside the four ranks above major but below contraindicated, and comes back as it was
  // written.
  expect([worstSeverity(['Major', 'Fatal']), worstSeverity(['Fatal', 'Contraindicated'])]).toEqual(['Fatal', 'contraindicated']);
});

// Where the detail already carries its references, the separate ones are expected to be left out.
it.each([
  ['<HTML><body><p>A</p></body></HTML>', '<cite>Ref</cite>', '<p>A</p>', 'Ref'],
  ['<p>A</p>REFERENCES : 1', 'Ref', '<p>A</p>REFERENCES : 1', ''],
  [undefined, '<html> <body></body></html>', '', ''],
])('cleans %j and %j', (detail, reference, body, references) => {
  expect(detailBlocks(detail, reference)).toEqual({ body, references });
});

// Blank and missing types are passed over, and a kind without a label of its own is shown in
// capitals.
it.each([
  [['allergy', 'DRUG'], 'Drug-ALLERGY'],
  [[undefined, 'smoking'], 'SMOKING'],
  [['', ' '], 'Interaction'],
  [[null, 7], '7'],
])('names the kind %j', (types, label) => expect(typeLabel(...types)).toBe(label));
