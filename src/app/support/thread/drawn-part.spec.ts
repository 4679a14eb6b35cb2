/*
 * Checks which range of a thread is drawn at first, after moving up or down many times, and around
 * one message. Each row builds a range with the real functions and compares both bounds.
 */
import { newestPart, partAround, withEarlier, withLater, type DrawnPart } from './drawn-part';

const repeat = (part: DrawnPart, step: typeof withEarlier, times: number) =>
  Array.from({ length: times }).reduce<DrawnPart>((one) => step(one, 2000), part);

describe('the drawn part of a thread', () => {
  // Twenty steps up from 1960 give 1560. Once the range would exceed 160 messages its end becomes
  // finite, and from then on it is the start plus 160, here 1720.
  it.each([
    ['a short thread, whole', newestPart(5), { from: 0, to: Infinity }],
    ['the newest of a long one', newestPart(2000), { from: 1960, to: Infinity }],
    ['further up, with the newest', withEarlier(newestPart(2000), 2000), { from: 1940, to: Infinity }],
    ['far up, without them', repeat(newestPart(2000), withEarlier, 20), { from: 1560, to: 1720 }],
    ['the beginning', repeat(newestPart(2000), withEarlier, 200), { from: 0, to: 160 }],
    ['down again', repeat({ from: 0, to: 160 }, withLater, 2), { from: 40, to: 200 }],
    ['down to whatever still comes', repeat({ from: 0, to: 160 }, withLater, 200), { from: 1840, to: Infinity }],
    ['around an old message', partAround(100, 2000), { from: 80, to: 120 }],
    ['around one of the last', partAround(1990, 2000), { from: 1970, to: Infinity }],
  ])('%s', (_name, part, expected) => expect(part).toEqual(expected));
});
