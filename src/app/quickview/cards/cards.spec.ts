/*
 * Checks which quick answer cards each role gets at each depth, and which blocks an open tab
 * shows. One shared extract runs through quickAnswerCards and showCards, and the resulting "key:
 * value" texts are compared in order, since the order decides what the limit cuts. Further cases
 * feed dedupeCards, labelOf, extractForRole and roleHintOf directly. The last part starts from one
 * set of tab facts, changes a few per case and lists the blocks that blocksOf turns on.
 */
import { normalizeExtract, type ZelvaneExtract } from '../extract/extract';
import type { ZelvaneTab } from '../topic/topic-model';
import { blocksOf, type OpenTabFacts, type TabBlocks } from './blocks';
import { extractForRole, roleHintOf } from './for-role';
import { dedupeCards, labelOf, quickAnswerCards, showCards } from './role-cards';
import { aiCardLimit, zelvaneRoles, type ZelvaneDepth, type ZelvaneRole } from './roles';

/**
 * The caution is the same for each drug while the monitor text carries the name, so a merge by
 * words alone would lose a caution.
 */
const drug = (name: string) => ({ name, caution: 'Avoid in pregnancy', monitor: `${name} level` });
/**
 * The lists are longer than most limits, so that cuts show: five steps, three traps, three
 * flashcards. Potassium stands second in its list but is flagged, so it has to move ahead of
 * Fluid. The branch "Eats" has no action, which makes its condition serve as both key and value.
 */
const extract = normalizeExtract({
  quick: {
    sec30: [
      { key: 'Fluid', value: 'Saline' },
      { key: 'Potassium', value: 'Potassium first', flag: true },
    ],
    min3: [
      { key: 'Search', value: 'Find the cause' },
      { key: 'Gas', value: 'Repeat it' },
      { key: 'Rest', value: 'Rest' },
    ],
  },
  diagnosis: { criteria: ['pH below 7.3', 'Ketones'], bestInitialTest: 'Blood gas', confirmatory: 'Ketones 3 mmol/L' },
  treatment: {
    firstLine: 'Insulin',
    whenToAdmit: 'Always',
    monitoring: 'Hourly',
    steps: ['One', 'Two', 'Three', 'Four', 'Five'].map((title) => ({ title, dose: '1 L', route: 'IV' })),
    medications: [drug('A')],
  },
  drugs: [drug('B')],
  algorithm: [{ condition: 'pH below 7', action: 'Intensive care' }, { condition: 'Eats' }],
  exam: {
    highYield: ['H1', 'H2', 'H3'],
    traps: ['Stops insulin', 'Trap 2', 'Trap 3'],
    flashcards: ['1', '2', '3'].map((q) => ({ q, a: q })),
  },
});

/**
 * Passes no bullets, so the cards come from the extract alone, cut to the limit of the role and
 * depth.
 */
const cards = (role: ZelvaneRole, depth: ZelvaneDepth, of: ZelvaneExtract = extract) =>
  showCards(quickAnswerCards(of, [], role, depth), aiCardLimit(role, depth)).cards.map(({ key, value }) => `${key}: ${value}`);

// Each expected list is exact, in order and after the cut. For Intern at 3 minutes the flagged
// card, five cards of its own and two other quick cards make 8, which is also its limit. GP at 30
// seconds stops at 3, so Fluid falls away; at 3 minutes there is room for 5, but the role lets
// just one other card follow, Search.
describe('cards of a role', () => {
  const potassium = 'Potassium: Potassium first';
  it.each<[ZelvaneRole, ZelvaneDepth, string[]]>([
    [
      'Attending',
      '30',
      [
        potassium,
        'pH below 7: Intensive care',
        'Eats: Eats',
        'First line: Insulin',
        'Step 1: One — 1 L · IV',
        'Step 2: Two — 1 L · IV',
      ],
    ],
    [
      'Specialist',
      '30',
      [potassium, 'pH below 7: Intensive care', 'Eats: Eats', 'First line: Insulin', 'Step 1: One — 1 L · IV'],
    ],
    [
      'Resident',
      '30',
      [potassium, 'First line: Insulin', 'When to admit: Always', 'First test: Blood gas', 'Step 1: One — 1 L · IV'],
    ],
    [
      'Student',
      '30',
      [potassium, 'High yield: H1', 'High yield: H2', 'Exam trap: Stops insulin', 'Exam trap: Trap 2', 'Diagnosis: pH below 7.3'],
    ],
    [
      'Intern',
      '3',
      [
        potassium,
        'First line: Insulin',
        'Step 1: One — 1 L · IV',
        'Step 2: Two — 1 L · IV',
        'First test: Blood gas',
        'Exam trap: Stops insulin',
        'Search: Find the cause',
        'Gas: Repeat it',
      ],
    ],
    ['GP', '30', [potassium, 'First line: Insulin', 'When to admit: Always']],
    ['GP', '3', [potassium, 'First line: Insulin', 'When to admit: Always', 'Search: Find the cause']],
  ])('%s at %s', (role, depth, expected) => expect(cards(role, depth)).toEqual(expected));

  it('keeps the same warning of two drugs apart', () => {
    // One potassium card, two branches, the first line, four steps, two cards for each of two
    // drugs, the confirmatory test and the first criterion make 14, the limit. The second
    // criterion no longer fits.
    const shown = cards('Attending', '3');
    expect(shown).toHaveLength(14);
    expect(shown).toEqual(expect.arrayContaining(['Caution · A: Avoid in pregnancy', 'Caution · B: Avoid in pregnancy']));
    // The card without a key becomes a general one, and Gentamicin takes over its place, keeping
    // the trimmed text and adding its flag. Tobramycin has the same dose in capitals but another
    // name, so it stays. The last card differs from Gentamicin just in the case of its key and
    // merges into it.
    const given = [
      { key: '', value: ' 5 mg/kg ', flag: false },
      { key: 'Gentamicin', value: '5 mg/kg', flag: true },
      { key: 'Tobramycin', value: '5 MG/KG', flag: false },
      { key: 'gentamicin', value: '5 mg/kg', flag: false },
    ];
    expect(dedupeCards(given).map(({ key, value, flag }) => [key, value, flag])).toEqual([
      ['Gentamicin', '5 mg/kg', true],
      ['Tobramycin', '5 MG/KG', false],
    ]);
  });

  it('gives the first step where no first line is known', () => {
    const { steps } = extract.treatment;
    // The bare list of steps is given as the treatment itself, which leaves the first line and the
    // admission text empty.
    const thin = normalizeExtract({ treatment: steps });
    expect(cards('GP', '30', thin)).toEqual(['First step: One — 1 L · IV']);
    // Without a first line or a step the card has no value, and dedupeCards drops it, so the list
    // is empty.
    expect(cards('GP', '30', normalizeExtract({}))).toEqual([]);
  });

  it.each([
    ['Caution · A', true, { mark: 'Do not miss', key: 'Caution · A' }],
    ['Do not miss', true, { mark: 'Do not miss', key: '' }],
    ['Exam trap', true, { mark: '', key: 'Exam trap' }],
    ['Fluid', false, { mark: '', key: 'Fluid' }],
  ])('says over %s (%s) what it is', (key, flag, label) => expect(labelOf({ key, flag, value: '' })).toEqual(label));

  it("lets the topic's own words stand in for an extract, warnings first and nothing twice", () => {
    // The flagged bullet stands third, to show that it moves to the front. INSULIN differs from
    // the extract's first line in case alone, to show that it merges when there is an extract.
    const bullets = [
      { text: 'INSULIN', flag: false },
      { text: 'Saline in the first hour', flag: false },
      { text: 'Never stop it', flag: true },
      { text: '5 mg', flag: false, heading: 'Children' },
    ];
    // The limit is a fixed 5 here, and not the one of the role.
    const shown = (of: ZelvaneExtract | null, role: ZelvaneRole) =>
      showCards(quickAnswerCards(of, bullets, role, '3'), 5).cards.map(({ key, value }) => `${key}: ${value}`);
    expect(shown(null, 'Resident')).toEqual([
      'Do not miss: Never stop it',
      'From topic: INSULIN',
      'From topic: Saline in the first hour',
      'Children: 5 mg',
    ]);
    // The four GP cards come first and the flagged bullet takes the fifth place. INSULIN is
    // absorbed by the card "First line".
    expect(shown(extract, 'GP')).toEqual([...cards('GP', '3'), 'Do not miss: Never stop it']);
    const boxed = { text: 'Tendons may tear', flag: true, heading: 'Boxed warning', isBoxed: true } as const;
    // With room for 3, the boxed bullet goes ahead of the extract's flagged card, although it
    // stands last in the list of bullets.
    const { cards: few, warningsLeft } = showCards(quickAnswerCards(extract, [...bullets, boxed], 'GP', '30'), 3);
    expect(few.map(({ key }) => key)).toEqual(['Boxed warning', 'Potassium', 'First line']);
    // When to admit, and never to stop it.
    expect(warningsLeft).toBe(2);
  });

  it('cuts treatment and exam for each role, and tells it what it sees', () => {
    // Each row reads: number of steps, then whether first line, admission and monitoring are
    // there, then number of flashcards. The rows follow the order of zelvaneRoles, so "3 yes no
    // yes 3" is Student.
    const seen = zelvaneRoles.map((role) => {
      const { treatment, exam } = extractForRole(extract, role);
      const texts = [treatment.firstLine, treatment.whenToAdmit, treatment.monitoring].map((text) => (text ? 'yes' : 'no'));
      return [treatment.steps.length, ...texts, exam.flashcards.length].join(' ');
    });
    expect(seen).toEqual([
      '5 no yes yes 3',
      '5 no yes yes 3',
      '4 yes yes yes 3',
      '3 yes no yes 3',
      '2 yes yes yes 3',
      '1 yes yes no 2',
    ]);
    // Attending has no hint here and borrows that of Specialist. The empty hint of Student counts
    // as none, so its default appears.
    const hinted = normalizeExtract({ roleHints: { Specialist: ' S ', Student: '' } });
    expect([roleHintOf(hinted, 'Attending'), roleHintOf(hinted, 'Specialist')]).toEqual(['S', 'S']);
    expect(roleHintOf(hinted, 'Student')).toContain('Student view');
  });
});

describe('blocks of a tab', () => {
  // The id defaults to the kind. The exam tab needs both, being of kind "extra" with the id
  // "exam".
  const tab = (kind: ZelvaneTab['kind'], id: string = kind): ZelvaneTab => ({
    id,
    kind,
    label: '',
    sourceTitle: '',
    heading: '',
    html: '<p>x</p>',
    bullets: [],
  });
  // The starting point is a quick tab at 30 seconds with an extract, bullets, tables and links.
  // Each case below names just what differs from this.
  const facts: OpenTabFacts = {
    ...{
      tab: tab('quick'),
      depth: '30',
      isSenior: false,
      isFirstTreatment: true,
      isOnDoses: false,
      extract,
      extractFailed: false,
    },
    ...{ quickCards: 3, bullets: 2, isCut: false, hasSnippet: true, hasTables: true, hasLinks: true },
  };
  // Cuts the four letters "show" from the names of the blocks that are on, so showAiQuick reads
  // AiQuick. The names come in the order of the properties that blocksOf returns, and the
  // comparison depends on that order. showTreatmentCompanion is left out of these lists.
  const shown = (changes: Partial<OpenTabFacts>) =>
    Object.entries(blocksOf({ ...facts, ...changes }))
      .filter(([name, isShown]) => isShown && name !== 'showTreatmentCompanion')
      .map(([name]) => name.slice(4) as keyof TabBlocks | string);

  it.each<[what: string, changes: Partial<OpenTabFacts>, blocks: string[]]>([
    ['quick answer', {}, ['AiQuick']],
    ['quick answer at 3 minutes', { depth: '3' }, ['AiQuick', 'QuickRichMediaLinks', 'RichMedia']],
    ['quick answer in full', { depth: 'full' }, ['Html']],
    ['exam', { tab: tab('extra', 'exam'), depth: 'full' }, ['Exam']],
    ['first treatment', { tab: tab('treatment') }, ['AiTreatment', 'MoreDoses']],
    [
      'first treatment at 3 minutes',
      { tab: tab('treatment'), depth: '3' },
      ['AiTreatment', 'RichMedia', 'Depth3Snippet', 'MoreDoses'],
    ],
    ['another treatment', { tab: tab('treatment'), isFirstTreatment: false }, ['ParserFallback']],
    [
      'the first steps of a treatment',
      { tab: tab('treatment'), isFirstTreatment: false, isCut: true },
      ['MoreDoses', 'ParserFallback'],
    ],
    ['diagnosis at 3 minutes', { tab: tab('diagnosis'), depth: '3' }, ['AiDiagnosis']],
    ['diagnosis without an extract', { tab: tab('diagnosis'), depth: '3', extract: null }, ['RichMedia']],
    [
      'diagnosis after a failure',
      { tab: tab('diagnosis'), depth: '3', extract: null, extractFailed: true },
      ['RichMedia', 'Depth3Snippet'],
    ],
    ['doses', { tab: tab('drugs'), isOnDoses: true }, ['AiDrugs', 'RichMedia', 'MoreDoses', 'ParserFallback']],
    [
      'doses that only the whole section tells',
      { tab: tab('drugs'), isOnDoses: true, bullets: 0, hasTables: false, hasLinks: false },
      ['AiDrugs', 'Html'],
    ],
    ['doses in full', { tab: tab('drugs'), isOnDoses: true, depth: 'full' }, ['Html']],
    ['heading', { tab: tab('extra') }, ['ParserFallback']],
    ['heading without bullets', { tab: tab('extra'), bullets: 0 }, ['Html']],
    ['heading without anything', { tab: { ...tab('extra'), html: '' }, bullets: 0 }, ['Empty']],
  ])('%s', (_, changes, blocks) => expect(shown(changes)).toEqual(blocks));
});
