import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';

/**
 * Tells an element how much of the window the phone's keyboard covers, as the style property `--keyboard`. Browsers
 * lay the keyboard over the page; app shells make the page smaller themselves, and nothing is covered.
 */
@Directive({ selector: '[appKeyboardInset]' })
export class KeyboardInsetDirective {
  private readonly element: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    const viewport = window.visualViewport;
    if (!viewport) return;
    const measure = () => {
      const covered = window.innerHeight - viewport.height - viewport.offsetTop;
      this.element.style.setProperty('--keyboard', `${Math.max(0, Math.round(covered))}px`);
    };
    const events = ['resize', 'scroll'] as const;
    events.forEach((event) => viewport.addEventListener(event, measure));
    inject(DestroyRef).onDestroy(() => events.forEach((event) => viewport.removeEventListener(event, measure)));
  }
}
