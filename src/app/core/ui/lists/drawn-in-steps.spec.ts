/*
 * Follows how many items `drawnInSteps` gives out as lists grow, shrink and change, with frames
 * awaited one by one.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { drawnInSteps } from './drawn-in-steps';

const list = (length: number) => Array.from({ length }, (_, place) => place);
const frames = async (count: number) => {
  for (let frame = 0; frame < count; frame++) {
    // Runs the effect that requests the next step, so its frame callback is queued ahead of the
    // one awaited below.
    TestBed.tick();
    await new Promise(requestAnimationFrame);
  }
};

it('draws a screenful of a long list at once, then all of it, and begins anew after a short one', async () => {
  const items = signal(list(100));
  const drawn = TestBed.runInInjectionContext(() => drawnInSteps(items));
  expect(drawn()).toEqual(list(24));
  // From 24 the count goes to 48, 72, 96 and 120, so four frames cover 100 items.
  await frames(5);
  expect(drawn()).toEqual(list(100));
  items.set(list(99));
  expect(drawn()).toEqual(list(99));
  // Three items cut the count back to 24, not to 3, and the next long list starts from there.
  items.set(list(3));
  expect(drawn()).toEqual(list(3));
  items.set(list(100));
  expect(drawn()).toEqual(list(24));
});

it('begins anew with another list, however long that one is', async () => {
  const items = signal(list(50));
  const whose = signal('inbox');
  const drawn = TestBed.runInInjectionContext(() => drawnInSteps(items, { first: 10, list: whose }));
  await frames(6);
  items.set(list(49));
  expect(drawn()).toHaveLength(49);
  // With the same list the count of 50 was only cut to 49; another `list` puts it back to `first`.
  whose.set('search');
  expect(drawn()).toHaveLength(10);
});
