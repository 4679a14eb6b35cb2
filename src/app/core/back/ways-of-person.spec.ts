/*
 * Shows that putting away empties a registered map at once, and that bringing back overwrites
 * clashing keys ('chapter' is 40 again, not 3) but keeps new ones.
 */
import { mapOfPerson, putAwayWays } from './ways-of-person';

describe('ways of a person', () => {
  it('are not found by a guest, and go on with what the guest did once their person is back', () => {
    const lines = mapOfPerson<string, number>().set('chapter', 40).set('topic', 7);
    const bringBack = putAwayWays();
    expect([...lines]).toEqual([]);
    lines.set('chapter', 3).set('figure', 1);
    bringBack();
    expect(Object.fromEntries(lines)).toEqual({ chapter: 40, topic: 7, figure: 1 });
  });
});
