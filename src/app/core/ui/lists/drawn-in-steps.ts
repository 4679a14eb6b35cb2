import { computed, effect, linkedSignal, type Signal } from '@angular/core';

/** More than any screen shows. */
const step = 24;

/**
 * As much of a long list as is drawn by now: the first screenful at once, the rest with the frames that follow. A list that
 * grows while it is scrolled draws `further` of its items with each, so that none comes late.
 */
export function drawnInSteps<Item>(items: Signal<readonly Item[]>, further = step): Signal<readonly Item[]> {
  const drawn = linkedSignal<number, number>({
    source: () => items().length,
    computation: (length, before) => Math.min(before?.value ?? step, Math.max(step, length)),
  });
  effect((onCleanup) => {
    if (drawn() >= items().length) return;
    const frame = requestAnimationFrame(() => drawn.update((count) => count + further));
    onCleanup(() => cancelAnimationFrame(frame));
  });
  return computed(() => items().slice(0, drawn()));
}
