/*
 * Puts generators that are busy for a set time through `inPieces` and `atOnce`, to see when the
 * page gets its turn and when work is given up.
 */
import { atOnce, inPieces, type Pieces } from './in-pieces';

/** Works for so many milliseconds, a little at a time. */
function* work(ms: number): Pieces<string> {
  const end = performance.now() + ms;
  while (performance.now() < end) yield;
  return 'done';
}

it('lets the page answer while long work is done', async () => {
  const events: string[] = [];
  setTimeout(() => events.push('a tap'));
  const done = inPieces(work(120)).then((result) => events.push(result));
  expect(events).toEqual([]);
  await done;
  expect(events).toEqual(['a tap', 'done']);
});

it('ends once nobody wants the result', async () => {
  let isWanted = true;
  const result = inPieces(work(10_000), () => isWanted);
  // The first 10 ms of work ran within the call above. `isWanted` is asked after the pause that
  // follows, long before the 10 seconds are over.
  isWanted = false;
  expect(await result).toBeNull();
});

it('does short work before it returns', () => {
  expect(atOnce(work(1))).toBe('done');
});
