import { computed, effect, linkedSignal, type Signal } from '@angular/core';

/** More than any screen shows. */
const step = 24;

/** For levels of contents: most are whole at once, so that the way back finds the row that led on. */
export const levelSteps: Steps = { first: 100 };

interface Steps {
  /** How many fill a screen. */
  first?: number;
  /** How many come with each later frame: in a list that grows while it is scrolled, so many that none comes late. */
  further?: number;
  /** Whose items they are: those of another list begin anew. */
  list?: Signal<unknown>;
}

/** As much of a long list as is drawn by now: the first screenful at once, the rest with the frames that follow. */
export function drawnInSteps<Item>(
  items: Signal<readonly Item[]>,
  { first = step, further = first, list }: Steps = {},
): Signal<readonly Item[]> {
  const drawn = linkedSignal<{ length: number; of: unknown }, number>({
    source: () => ({ length: items().length, of: list?.() }),
    computation: ({ length, of }, before) =>
      before?.source.of === of ? Math.min(before?.value ?? first, Math.max(first, length)) : first,
  });
  effect((onCleanup) => {
    if (drawn() >= items().length) return;
    const frame = requestAnimationFrame(() => drawn.update((count) => count + further));
    onCleanup(() => cancelAnimationFrame(frame));
  });
  return computed(() => items().slice(0, drawn()));
}
