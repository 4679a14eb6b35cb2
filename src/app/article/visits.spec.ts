/*
 * Plays through visits and steps and checks which place each way back gives. The records outlive a
 * Visits object, so every test begins 'A' afresh with false.
 */
import type { ReadingPlace } from './reading-place';
import { Visits } from './visits';

const at = (block: number): ReadingPlace => ({ openSections: [], line: { block, below: 0 } });

describe('the way back through topics', () => {
  it('leads through the steps within a topic, also after another one was read between them', () => {
    const visits = new Visits();
    visits.begin('A', false);
    visits.step(at(1));
    visits.step(at(5));
    visits.leave(at(9));
    expect(visits.begin('B', false)).toBeUndefined();
    expect(visits.stepBack(at(0))).toBeUndefined();
    visits.leave(at(3));
    expect(visits.begin('A', true)).toEqual(at(9));
    // Newest first: 5, then 1, then nothing. B's visit has left A's steps untouched.
    expect([visits.stepBack(at(9)), visits.stepBack(at(5)), visits.stepBack(at(1))]).toEqual([at(5), at(1), undefined]);
  });

  it('has no step for a link that led nowhere, and none from an earlier visit', () => {
    const visits = new Visits();
    visits.begin('A', false);
    visits.step(at(1));
    visits.step(at(2));
    // The newest step, 2, is where the reader already stands, so it is skipped.
    expect(visits.stepBack(at(2))).toEqual(at(1));
    visits.step(at(4));
    expect(visits.begin('A', false)).toBeUndefined();
    expect(visits.stepBack(at(7))).toBeUndefined();
  });

  it('goes back forty steps', () => {
    const visits = new Visits();
    visits.begin('A', false);
    for (let block = 0; block < 41; block++) visits.step(at(block));
    const ways = Array.from({ length: 41 }, () => visits.stepBack(at(99))?.line?.block);
    // Of the 41 steps, 0 to 40, the oldest was dropped. The fortieth way back gives 1 and the next
    // one nothing.
    expect([ways[0], ways[39], ways[40]]).toEqual([40, 1, undefined]);
  });
});
