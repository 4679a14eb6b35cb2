/*
 * Drives a Fling on a faked clock, with a callback that records each distance and reports movement
 * only while fewer than `end` are recorded.
 */
import { vi } from 'vitest';
import { Fling } from './fling';

describe('scrolling on after the finger', () => {
  let moves: number[];
  let end: number;
  const fling = new Fling((pixels) => (moves.push(pixels), moves.length < end));
  beforeEach(() => {
    moves = [];
    end = Infinity;
    vi.useFakeTimers({ toFake: ['performance', 'requestAnimationFrame', 'cancelAnimationFrame'] });
  });
  afterEach(() => vi.useRealTimers());

  const fingerMoves = (pixels: number, ms: number) => {
    fling.hold();
    vi.advanceTimersByTime(ms);
    fling.drag(pixels);
    fling.release();
    vi.advanceTimersByTime(10_000);
  };

  it('grows slower with each frame until it hardly moves', () => {
    fingerMoves(-20, 10);
    expect(moves[0]).toBeCloseTo(-2 * 0.94 * 16);
    // The speed starts at 20 / 10 = 2, and 2 × 0.94^60 is about 0.049, the first value below 0.05,
    // so no 61st frame is requested.
    expect(moves).toHaveLength(60);
    expect(Math.abs(moves.at(-1)!)).toBeLessThan(0.05 * 16);
  });

  it('does not begin after a slow finger, and stops where the page ends', () => {
    // 1 / 40 = 0.025 is below 0.05, so release() requests no frame.
    fingerMoves(1, 40);
    expect(moves).toEqual([]);
    end = 3;
    fingerMoves(20, 10);
    expect(moves).toHaveLength(3);
  });
});
