/*
 * Feeds replies of many shapes to the two normalizers and compares what comes out. The checks
 * matter most where a reply is half readable: it must count as a failure with a reason, not as a
 * regimen without interactions. Findings, groups and search hits are read with different
 * strictness, and each has its own table.
 */
import { normalizeCheckResponse, normalizeSearchResponse } from './check-reply';
import { serviceTexts } from './texts';

const finding = { id: 7, summary: 'x' };

describe('the answer to a check', () => {
  // The columns are the reply, the expected success and the number of findings kept. Success needs
  // a readable list, no sign of refusal, and a yes, a pair count above 0 or a finding. A refusal
  // keeps its three findings, but a single unreadable finding discards the whole list, since it
  // might be the one that matters.
  it.each<[string, unknown, boolean, number]>([
    ['says yes and has nothing to tell', { success: true, interactions: [] }, true, 0],
    ['says yes in another form', { success: '1', interactions: [] }, true, 0],
    ['only counts its pairs', { checkedPairs: 4, interactions: [] }, true, 0],
    ['only brings findings', { interactions: [finding] }, true, 1],
    ['brings them as a map', { success: true, interactions: { a: finding, b: finding } }, true, 2],
    ['says nothing at all', { interactions: [] }, false, 0],
    ['says no and brings findings', { success: 'false', interactions: [finding, finding, finding] }, false, 3],
    ['has no list of findings', { success: true, checkedPairs: 3 }, false, 0],
    ['has a list that is a text', { success: true, interactions: 'none' }, false, 0],
    ['has a finding that cannot be read', { success: true, interactions: [finding, 'Warfarin!'] }, false, 0],
    ['brings an error beside its yes', { success: true, error: 'half of the database', interactions: [] }, false, 0],
    ['tells its error in Persian only', { success: true, checkedPairs: 1, persionError: 'بسته است', interactions: [] }, false, 0],
    ['says no as a number', { success: 0, checkedPairs: 1, interactions: [] }, false, 0],
    ['comes while the database is rebuilt', { success: true, ready: false, interactions: [] }, false, 0],
    ['is empty', null, false, 0],
  ])('that %s', (_name, reply, success, findings) => {
    const result = normalizeCheckResponse(reply);
    expect([result.success, result.interactions.length]).toEqual([success, findings]);
    // An error text is there exactly when the check did not succeed.
    expect(!!result.error).toBe(!success);
  });

  it('keeps findings without a valid id, and only ids that name something', () => {
    // 'abc' becomes id 0 and the finding stays. The side id 0 names no drug and is left out, while
    // '9' becomes the number 9.
    const records = [{ id: 'abc', objectDrugId: 0, precipitantDrugId: '9', riskRating: 'X' }, { summary: 5 }];
    const { interactions, duplicateTherapies } = normalizeCheckResponse({
      success: true,
      interactions: records,
      duplicateTherapies: [{ id: 3, drug1Id: 1, description: null }],
    });
    expect(interactions).toEqual([
      { id: 0, summary: '', precipitantDrugId: 9, riskRating: 'X' },
      { id: 0, summary: '5' },
    ]);
    // Duplicates are filled up instead: the missing second drug becomes 0 and the null description
    // an empty text.
    expect(duplicateTherapies).toEqual([{ id: 3, drug1Id: 1, drug2Id: 0, description: '' }]);
  });

  // Groups may come as a list or a map, and members as records or bare names. Members without a
  // name are left out, but a group without members stays as an empty one.
  it.each<[unknown, string[][]]>([
    [{ 4: { categoryName: 'Statins', members: { a: { id: '7', name: 'Atorvastatin' }, b: null } } }, [['Atorvastatin']]],
    [[{ members: ['Atorvastatin', { id: 8 }] }, null, 'Statins'], [['Atorvastatin']]],
    [[{ categoryId: 4 }], [[]]],
    ['Statins', []],
    [null, []],
  ])('reads who belongs to a group from %j', (interactingMemberGroups, names) => {
    // There is no `success` field here; the one finding is what makes the reply a success, even
    // with unreadable groups.
    const { success, interactions } = normalizeCheckResponse({ interactions: [{ ...finding, interactingMemberGroups }] });
    // The field is left out of the finding when no group could be read.
    const groups = interactions[0].interactingMemberGroups ?? [];
    expect([success, groups.map(({ members }) => members.map(({ name }) => name))]).toEqual([true, names]);
  });

  it('tells an empty list of duplicate therapies from none', () => {
    const answer = { success: true, interactions: [] };
    // An empty list says that there are no duplicates; a missing one leaves that unknown and sets
    // the flag.
    expect(normalizeCheckResponse({ ...answer, duplicateTherapies: [] }).duplicatesUnknown).toBeUndefined();
    expect(normalizeCheckResponse(answer).duplicatesUnknown).toBe(true);
  });

  it('passes the reason on, or says that the check failed', () => {
    expect(normalizeCheckResponse({ success: false, error: 'Closed' }).error).toBe('Closed');
    // The Persian reason goes before the other when both are given.
    expect(normalizeCheckResponse({ success: false, error: 'Closed', persionError: 'بسته است' }).error).toBe('بسته است');
    // An empty object holds no text to show, so it is treated like a missing reason.
    for (const error of [undefined, {}]) {
      expect(normalizeCheckResponse({ success: false, error }).error).toBe(serviceTexts.checkFailed);
    }
    expect(normalizeCheckResponse(undefined).error).toBe(serviceTexts.noReply);
  });
});

describe('the drugs of a search', () => {
  const warfarin = { id: 5, name: 'Warfarin', entryType: 'generic' };
  // Unlike findings, drugs are read one by one: the null and the nameless record are dropped and
  // the rest is kept. If nothing in a list that is not empty can be read, `drugs` is missing, so
  // it cannot pass for a search without hits.
  it.each<[string, unknown, unknown]>([
    ['stand beside a record that is none', [null, { ...warfarin, id: '5' }, { id: 6 }], [warfarin]],
    ['may come as a map', { 5: warfarin }, [warfarin]],
    ['may be none', [], []],
    ['are no empty answer when none can be read', [null], undefined],
    ['may be missing', undefined, undefined],
  ])('%s', (_name, drugs, read) => {
    expect(normalizeSearchResponse({ success: true, drugs }).drugs).toEqual(read);
  });
});
