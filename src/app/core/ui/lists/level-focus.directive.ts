import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core';

/**
 * Stands around a list of which one level shows. The row that was pressed goes with its level, and the focus with it:
 * it comes back in the new level's first row or, where that has none, in the way back.
 */
@Directive({ selector: '[appLevelFocus]', host: { '(click)': 'isWalking = true' } })
export class LevelFocusDirective {
  /** The rows that show, null while the next ones are awaited. */
  readonly appLevelFocus = input.required<readonly unknown[] | null>();
  protected isWalking = false;

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      if (!this.appLevelFocus() || !this.isWalking) return;
      this.isWalking = false;
      const isLost = !document.activeElement || document.activeElement === document.body;
      if (isLost) (host.querySelector<HTMLElement>('button.row') ?? host.querySelector('button'))?.focus({ preventScroll: true });
    });
  }
}
