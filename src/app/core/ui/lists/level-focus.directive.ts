import { afterRenderEffect, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';
import { isFocusFree } from '../lost-focus';

/**
 * Stands around a list of which one level shows. The row that was pressed goes with its level, and the focus with it;
 * a step back drops the focus too. It comes back in the row that led on from the new level before, else in its first one
 * or, where that has none, in the way back.
 */
@Directive({ selector: '[appLevelFocus]' })
export class LevelFocusDirective {
  /** The rows that show, null while the next ones are awaited. */
  readonly appLevelFocus = input.required<readonly unknown[] | null>();
  private isWalking = false;
  /** What the pressed row of each level says. A level is known by its first row. */
  private readonly pressed = new Map<string | undefined, string>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const left = new AbortController();
    inject(DestroyRef).onDestroy(() => left.abort());
    const { signal } = left;
    const rows = () => [...host.querySelectorAll<HTMLElement>('button.row')];
    const onPress = ({ target }: Event) => {
      // The way back may stand in the page's bar.
      if (!(host.closest('.ion-page') ?? host).contains(target as Node)) return;
      // What an entry's own buttons move or remove is no other level.
      if ((target as Element).closest('[data-entry]')) return;
      this.isWalking = true;
      const row = rows().find((each) => each.contains(target as Node));
      if (row) this.pressed.set(rows()[0].textContent, row.textContent);
    };
    document.addEventListener('click', onPress, { signal, capture: true });
    window.addEventListener('popstate', () => (this.isWalking = true), { signal });
    afterRenderEffect(() => {
      if (!this.appLevelFocus() || !this.isWalking) return;
      this.isWalking = false;
      if (!isFocusFree()) return;
      const [first] = rows();
      const pressed = this.pressed.get(first?.textContent);
      const row = rows().find(({ textContent }) => textContent === pressed) ?? first;
      (row ?? host.querySelector('button'))?.focus({ preventScroll: true });
    });
  }
}
