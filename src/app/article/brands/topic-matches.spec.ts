/*
 * Checks both ways of choosing the drugs over a topic: by its own answer when it links to at most
 * one form, and by the answers of the linked topics when there are more.
 */
import type { DrugLinkRef } from '../../library/drug-references/drug-links';
import type { QuenzariSourceMatch } from '../../library/drug-references/quenzari-records';
import { matchesOfTopic, topicsToAskFor } from './topic-matches';

const match = (drugId: number, kind = 'brand', productCount: unknown = 3) =>
  ({ drugId, kind, productCount, displayName: `D${drugId}`, utdId: '' }) as QuenzariSourceMatch;
const link = (utdId: string, routeForm: DrugLinkRef['routeForm']): DrugLinkRef => ({ utdId, routeForm, anchorText: 'x' });

describe('the Iranian brands over a topic', () => {
  it('are its own drugs: parts and relatives also without products, others only with some', () => {
    // The part stays with 0 products, the brand with 0 goes, and the text '4' counts as 4.
    const own = [match(1, 'part', 0), match(2, 'brand', 0), match(3, 'brand', '4')];
    expect(topicsToAskFor('7', [link('8', 'otic')])).toEqual(['7']);
    expect(matchesOfTopic('7', [link('8', 'otic')], { 7: own }).map(({ drugId }) => drugId)).toEqual([1, 3]);
  });

  it('are one row for each form that it leads to, with the form’s own topic', () => {
    const forms = [link('8', 'ophthalmic'), link('9', 'systemic'), link('9', 'otic'), link('10', 'nasal')];
    // Drug 99 is left out because several forms are linked. For 8 the drug itself goes before its
    // relative, and 10 has only a part, so no row.
    const answers = {
      7: [match(99)],
      8: [match(1, 'part'), match(2, 'related'), match(3)],
      9: [match(3), match(4)],
      10: [match(5, 'part')],
    };
    expect(topicsToAskFor('7', forms)).toEqual(['7', '8', '9', '10']);
    expect(matchesOfTopic('7', forms, answers).map(({ drugId, routeForm, utdId }) => [drugId, routeForm, utdId])).toEqual([
      [3, 'ophthalmic', '8'],
      [3, 'systemic', '9'],
      [3, 'otic', '9'],
    ]);
    // Both links give the key 3:otic, so one row remains.
    expect(matchesOfTopic('7', [link('9', 'otic'), link('9', 'otic')], answers)).toHaveLength(1);
  });
});
