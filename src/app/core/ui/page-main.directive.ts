import { Directive, ElementRef, inject, type OnDestroy } from '@angular/core';

/** The screen kit calls its scrolling area the page's landmark. Where a page has its own, there is no second one around it. */
@Directive({ selector: 'main' })
export class PageMainDirective implements OnDestroy {
  private readonly main: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private area?: HTMLElement | null;
  // The kit names its area when it first draws it, a moment after the page.
  private readonly frame = requestAnimationFrame(() => this.takeOver());

  ngOnDestroy(): void {
    cancelAnimationFrame(this.frame);
    this.area?.setAttribute('role', 'main');
  }

  private takeOver(): void {
    this.area = this.main.closest<HTMLElement>('ion-content');
    this.area?.removeAttribute('role');
  }
}
