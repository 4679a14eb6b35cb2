import { afterRenderEffect, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

/**
 * Stands around a list of which one level shows. The row that was pressed goes with its level, and the focus with it;
 * a step back drops the focus too. It comes back in the new level's first row or, where that has none, in the way back.
 */
@Directive({ selector: '[appLevelFocus]' })
export class LevelFocusDirective {
  /** The rows that show, null while the next ones are awaited. */
  readonly appLevelFocus = input.required<readonly unknown[] | null>();
  private isWalking = false;

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const left = new AbortController();
    inject(DestroyRef).onDestroy(() => left.abort());
    const { signal } = left;
    const onPress = ({ target }: Event) => {
      // The way back may stand in the page's bar.
      if ((host.closest('.ion-page') ?? host).contains(target as Node)) this.isWalking = true;
    };
    document.addEventListener('click', onPress, { signal, capture: true });
    window.addEventListener('popstate', () => (this.isWalking = true), { signal });
    afterRenderEffect(() => {
      if (!this.appLevelFocus() || !this.isWalking) return;
      this.isWalking = false;
      const isLost = !document.activeElement || document.activeElement === document.body;
      if (isLost) (host.querySelector<HTMLElement>('button.row') ?? host.querySelector('button'))?.focus({ preventScroll: true });
    });
  }
}
