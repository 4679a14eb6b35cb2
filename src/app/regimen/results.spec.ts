/*
 * Checks the plain functions that turn a finished analysis into what the results page says: the
 * names on each line, the ratings, the groups of duplicates and the remarks on what was not
 * checked. Each test builds its input with `record` and `analysisOf`, overriding only the fields
 * that matter to it. Much of it guards the all-clear, which may appear only when nothing was found
 * and no gap is known.
 */
import { duplicateTherapyGroups, groupDuplicateTherapies } from './duplicate-therapies';
import type { InteractionAnalysis } from './interaction-analysis';
import type { DrugInteraction } from './interaction-records';
import { namedInteractions, regimenPairLines, singleDrugPairLines } from './pair-lines';
import { emptyResult, gapsOf, hasChanged, hiddenByFilter, remarksOn } from './reach';
import type { RegimenDrug } from './regimen.store';
import { badgeOf, interactionCounts, riskRatingDisplay, type RiskFilter } from './risk-ratings';
import { resultTexts as texts } from './texts';

const drug = (id: number, name: string, included?: boolean): RegimenDrug => ({ id, name, entryType: 'generic', included });
const warfarin = drug(1, 'Warfarin');
const aspirin = drug(2, 'Aspirin');
const record = (fields: Partial<DrugInteraction> = {}): DrugInteraction => ({ id: 9, summary: '', ...fields });
/**
 * By default this is a complete check without findings: two drugs make one pair, and one pair was
 * checked. A test therefore departs from the all-clear only through the fields it passes.
 */
const analysisOf = (fields: Partial<InteractionAnalysis> = {}): InteractionAnalysis => ({
  interactions: [],
  duplicateTherapies: [],
  checkedPairs: 1,
  selectedDrugs: [warfarin, aspirin],
  includeDuplicateTherapy: true,
  bookTitle: '',
  bookId: '',
  folderName: '',
  ...fields,
});

describe('who stands on which line', () => {
  // The ids point to Warfarin and Aspirin while the names are worded differently. The regimen's
  // own names lead; "Platelet blockers" follows in brackets, whereas "warf" is not repeated.
  const sides = { objectDrugId: 1, precipitantDrugId: 2, objectName: 'warf', precipitantName: 'Platelet blockers' };
  it.each<[string, Partial<DrugInteraction>, string, string]>([
    ['the database words a side in another way', sides, 'Warfarin', 'Aspirin (Platelet blockers)'],
    ['there are no sides', { drug1Id: 2, drug2Id: 1 }, 'Aspirin', 'Warfarin'],
    ['a drug is not in the regimen', { objectDrugId: 5, objectName: 'Lithium' }, 'Lithium', '—'],
  ])('of a regimen when %s', (_name, fields, line1, line2) => {
    expect(regimenPairLines(record(fields), [warfarin, aspirin])).toEqual({ line1, line2 });
  });

  const names = { objectName: 'Warfarin', precipitantName: 'Aspirin' };
  // Drug 2 is reached through the group: the record's `objectId` 4 is the category's id, and the
  // member with id 2 matches the chosen drug although that one is called Aspex.
  const group = { categoryId: 4, categoryName: 'Salicylates', members: [{ id: 2, name: 'Aspirin' }] };
  it.each<[string, Partial<DrugInteraction>, RegimenDrug | undefined, string]>([
    ['is the one that is changed', { ...names, objectDrugId: 1, precipitantDrugId: 2 }, warfarin, 'Aspirin'],
    ['changes the other', { ...names, objectDrugId: 1, precipitantDrugId: 2 }, aspirin, 'Warfarin'],
    ['belongs to a group', { ...names, objectId: 4, interactingMemberGroups: [group] }, drug(2, 'Aspex'), 'Aspirin'],
    ['is known by its name only', names, drug(8, 'WARFARIN'), 'Aspirin'],
    [
      'has the same name on both sides but one',
      { objectName: 'Opioids', precipitantName: 'Morphine' },
      drug(3, 'morphine'),
      'Opioids',
    ],
    ['is on neither side', names, drug(8, 'Lithium'), 'Warfarin'],
    ['is told by the record', { ...names, objectDrugId: 1, precipitantDrugId: 2, drug1Id: 1 }, undefined, 'Aspirin'],
  ])('of one drug that %s', (_name, fields, selected, other) => {
    expect(singleDrugPairLines(record(fields), selected).line1).toBe(other);
  });

  it('puts the worst first for one drug only, and tells findings apart that share a key', () => {
    const of = (riskRating: string, name: string) => record({ riskRating, objectName: name, objectDrugId: 3, drug1Id: 1 });
    // X ranks 0 and both C records 2, so the name decides between those: "vitamin 2" precedes
    // "Vitamin 10" because numbers are compared by value, where plain text order would put 10
    // first. The unrated record is listed with the last letter, so it and "a" share rank 4.
    const interactions = [of('a', 'x'), of('C', 'Vitamin 10'), of('C', 'vitamin 2'), of('X', 'x'), record({ id: 1 })];
    const single = namedInteractions(analysisOf({ interactions, singleDrugAnalysis: true }));
    expect(single.map(({ record: { riskRating, objectName } }) => `${riskRating} ${objectName}`)).toEqual([
      'X x',
      'C vitamin 2',
      'C Vitamin 10',
      'undefined undefined',
      'a x',
    ]);
    const regimen = namedInteractions(analysisOf({ interactions }));
    // A regimen keeps the order in which the findings came.
    expect(regimen.map((named) => named.record)).toEqual(interactions);
    // Four of the five records have the id 9, so the id alone could not serve as a key.
    expect(new Set(regimen.map(({ key }) => key)).size).toBe(5);
  });
});

describe('a rating', () => {
  // On the page a letter without its own label gets the standard words, or "Unknown" for a letter
  // outside the scale such as E. On paper it stands alone. A rating of one blank is trimmed to
  // nothing, so the record's own label is used, or "Not rated" where there is none.
  it.each([
    [{ riskRating: 'x' }, 'X', 'X: Avoid Combination', 'X'],
    [{ riskRating: 'C', riskRatingLabel: 'MONITOR therapy' }, 'C', 'C: Monitor', 'C: Monitor'],
    [{ riskRating: 'D', riskRatingLabel: 'Separate' }, 'D', 'D: Separate', 'D: Separate'],
    [{ riskRating: 'E' }, 'E', 'E: Unknown', 'E'],
    [{}, '?', 'Not rated', 'Not rated'],
    [{ riskRating: ' ', riskRatingLabel: 'Under review' }, '?', 'Under review', 'Under review'],
  ])('of %o', (rated, badge, onPage, onPaper) => {
    expect([badgeOf(rated), riskRatingDisplay(rated), riskRatingDisplay(rated, false)]).toEqual([badge, onPage, onPaper]);
  });

  it('is counted whatever its letter case, and a missing one under the last', () => {
    // "C" and "c" make 2, and the undefined one counts under A. E belongs to no letter of the
    // scale and appears in `all` only, so the letters add up to 4 while `all` is 5.
    const rated = ['x', 'C', 'c', undefined, 'E'].map((riskRating) => ({ riskRating }));
    expect(interactionCounts(rated)).toEqual({ all: 5, X: 1, D: 0, C: 2, B: 0, A: 1 });
  });
});

describe('duplicate therapies', () => {
  const of = (drug1Id: number, drug2Id: number, fields = {}) => ({ id: 1, description: 'Statins', drug1Id, drug2Id, ...fields });
  it('of one kind stand together, and one drug under two names is one of them', () => {
    const drugs = [drug(1, 'A'), drug(2, 'B'), drug(3, 'C')];
    // The pairs 1-2 and 2-3 share id and description and merge into one group of three names. The
    // record with id 5 pairs drug 1 with itself, and as only one name has that id here, it makes
    // no group.
    expect(groupDuplicateTherapies([of(1, 2), of(2, 3), of(1, 1, { id: 5 })], drugs)).toEqual([
      { id: '1:statins', title: 'Statins', drugNames: ['A', 'B', 'C'] },
    ]);
    // No duplicate record is passed in: Warfarin and Warfaex form a group just by sharing id 1.
    // "Out" has the same id but is not included, so it stays away.
    const groups = duplicateTherapyGroups(analysisOf({ selectedDrugs: [warfarin, drug(1, 'Warfaex'), drug(1, 'Out', false)] }));
    expect(groups.map(({ drugNames }) => drugNames)).toEqual([['Warfarin', 'Warfaex']]);
  });
});

describe('nothing to show', () => {
  // In any letter case these are one X and two D, plus one without a rating.
  const found = [record({ riskRating: 'X' }), record({ riskRating: 'd' }), record({ riskRating: 'D' }), record()];
  // The ids 0 match no drug in the regimen, so this duplicate has no names to show.
  const nameless = [{ id: 1, description: '', drug1Id: 0, drug2Id: 0 }];
  const three = [warfarin, aspirin, drug(3, 'Lithium')];
  // Three drugs make 3 pairs, so 2 checked pairs leave a gap and the all-clear is withheld. For
  // one drug looked up alone, 0 pairs is normal and only `notCompared` counts as a gap. Where null
  // is expected there is something to show: the two D findings, or the group that Warfarin and
  // Warfaex form through their shared id 1.
  it.each<[string, Partial<InteractionAnalysis>, RiskFilter, string | null, boolean]>([
    ['everything was checked', {}, 'all', texts.allClear, true],
    ['a filter is on all the same', {}, 'X', texts.allClear, true],
    ['nobody screened for duplicates', { includeDuplicateTherapy: false }, 'all', texts.notScreened, true],
    [
      'one drug was looked up',
      { singleDrugAnalysis: true, checkedPairs: 0, selectedDrugs: [warfarin] },
      'all',
      texts.notScreened,
      true,
    ],
    [
      'one drug was looked up that nobody compared with others',
      { singleDrugAnalysis: true, checkedPairs: 0, selectedDrugs: [warfarin], notCompared: ['Warfarin'] },
      'all',
      texts.noneReported,
      false,
    ],
    ['the filter hides all', { interactions: found }, 'B', texts.noneWithRating, false],
    ['no pair is known to be checked', { checkedPairs: 0 }, 'all', texts.noneReported, false],
    ['a pair was not checked', { checkedPairs: 2, selectedDrugs: three }, 'all', texts.noneReported, false],
    ['a drug has no id', { selectedDrugs: [warfarin, aspirin, drug(0, 'Herbs')] }, 'all', texts.noneReported, false],
    ['duplicates came without names', { duplicateTherapies: nameless }, 'all', texts.namelessDuplicates, false],
    ['there are cards', { interactions: found }, 'D', null, false],
    ['one drug stands there twice', { selectedDrugs: [...three.slice(0, 2), drug(1, 'Warfaex')] }, 'all', null, false],
  ])('when %s', (_name, fields, filter, text, isClear) => {
    const empty = emptyResult(analysisOf(fields), filter);
    expect([empty?.text ?? null, empty?.isClear ?? false]).toEqual([text, isClear]);
  });

  it('says what a filter hides and what was not checked', () => {
    // No finding is rated C, so all four are hidden and counted. Under D the two D findings are
    // visible, and only the X and the unrated one are named as hidden.
    expect(emptyResult(analysisOf({ interactions: found }), 'C')?.hidden).toBe('Hidden by the filter: 1 X, 2 D, 1 not rated.');
    const beside = (filter: RiskFilter) => hiddenByFilter(analysisOf({ interactions: found }), filter);
    expect([beside('D'), beside('all')]).toEqual(['Hidden by the filter: 1 X, 1 not rated.', '']);
    // Herbs has the id 0 and cannot be checked, so it is named by itself and left out of the
    // pairs: the other three drugs make 3, not the 6 that four would make.
    const gaps = gapsOf(analysisOf({ checkedPairs: 1, selectedDrugs: [...three, drug(0, 'Herbs')], interactions: found }));
    expect(gaps).toEqual(['Not checked: Herbs.', 'Only 1 of 3 pairs were checked.']);
  });

  it('names the pairs that nobody compared, where the source tells them', () => {
    const gaps = (fields: Partial<InteractionAnalysis>) =>
      gapsOf(analysisOf({ notCompared: ['A with B', 'A with C'], ...fields }));
    const told = 'Not checked: A with B, A with C.';
    expect(gaps({ checkedPairs: 1, selectedDrugs: three })).toEqual([told, 'Only 1 of 3 pairs were checked.']);
    // With 0 checked pairs the sentence with the count is dropped, and the named pairs stand
    // alone.
    expect(gaps({ checkedPairs: 0 })).toEqual([told]);
    // Six pairs, 0 to 5, are spelled out and the remaining 39 of the 45 are only counted.
    const many = Array.from({ length: 45 }, (_, place) => `pair ${place}`);
    expect(gaps({ checkedPairs: 0, notCompared: many })[0]).toMatch(/: pair 0, .* pair 5 and 39 more\.$/);
  });

  it('gives no all-clear beside a name that was typed and not picked', () => {
    // The one pair was checked in full, yet the typed text may mean a drug that nobody compared,
    // so `isClear` is false.
    const analysis = analysisOf({ notPicked: 'digox' });
    expect(gapsOf(analysis)).toEqual(['Not checked, because no drug was picked for it: "digox".']);
    expect(emptyResult(analysis, 'all')).toEqual({ isClear: false, text: texts.noneReported });
  });

  it('tells beside findings, too, that duplicates were not screened or cannot be shown', () => {
    // Both names are the same but for the letter case, so the duplicate cannot be shown as two
    // drugs. The remark gives its description instead.
    const twins = [warfarin, drug(2, 'warfarin')];
    const both = { id: 1, description: 'Anticoagulants', drug1Id: 1, drug2Id: 2 };
    const remarks = (fields: Partial<InteractionAnalysis>) => remarksOn(analysisOf({ interactions: found, ...fields }));
    expect(remarks({})).toEqual([]);
    expect(remarks({ includeDuplicateTherapy: false })).toEqual([texts.duplicatesNotScreened]);
    expect(remarks({ selectedDrugs: twins, duplicateTherapies: [both] })).toEqual([
      texts.duplicatesWithoutNames('Anticoagulants'),
    ]);
    // Without findings the remarks stay empty, because `emptyResult` already says that duplicates
    // were not screened.
    expect(remarks({ interactions: [], includeDuplicateTherapy: false })).toEqual([]);
    expect(remarks({ singleDrugAnalysis: true, includeDuplicateTherapy: false })).toEqual([]);
  });

  it('knows whether the regimen is still the one that was sent', () => {
    const analysis = analysisOf();
    // Neither the order nor a drug that is switched off makes a difference, since only what was
    // sent to be checked is compared.
    expect(hasChanged(analysis, [aspirin, drug(3, 'Lithium', false), warfarin])).toBe(false);
    expect(hasChanged(analysis, [warfarin])).toBe(true);
    expect(hasChanged(analysis, [])).toBe(true);
    // The same id and name in another book count as a change, because an id has its meaning only
    // within its own book.
    expect(hasChanged(analysis, [warfarin, { ...aspirin, bookId: 'other' }])).toBe(true);
  });
});
