import { effect } from '@angular/core';

/** A double click, a second tap or a key that is held: all that still belongs to the button before. */
const secondPressMs = 500;

export interface ChangingButton {
  /** For each press, by what its button does: whether it is meant for that one. */
  isMeant(deed: string): boolean;
  /** The user typed: what stands there next was expected. */
  goOn(): void;
}

/**
 * For a place where one button gives way to another, as "send" to "stop": whoever pressed the first one twice has not seen
 * the second. `shown` changes with the buttons (call this where injection works).
 */
export function changingButton(shown: () => unknown): ChangingButton {
  let pressed = '';
  let changedAt = -Infinity;
  effect(() => {
    shown();
    changedAt = performance.now();
  });
  return {
    isMeant(deed) {
      if (pressed && deed !== pressed && performance.now() - changedAt < secondPressMs) return false;
      pressed = deed;
      return true;
    },
    goOn: () => (pressed = ''),
  };
}
