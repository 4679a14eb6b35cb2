import { ChangeDetectionStrategy, Component, DestroyRef, effect, ElementRef, inject, input } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';

/** A list that is loaded part by part. */
export interface GrowingList {
  isLoading(): boolean;
  loadMore(): Promise<void>;
}

/**
 * Stands at the end of a growing list and loads on when the reader comes near. It also does so while the list does
 * not fill the screen, where nothing can be scrolled.
 */
@Component({
  selector: 'app-end-of-list',
  imports: [IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'ltr', role: 'status' },
  template: `<ion-spinner name="dots" aria-hidden="true" />{{ text() }}`,
  // It begins 120 px above its place, so that it comes into view before the end does.
  styles: `
    :host {
      position: relative;
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 10px;
      height: 184px;
      margin-top: -120px;
      padding-top: 120px;
      pointer-events: none;
      color: var(--t-ink-2);
      font-size: var(--t-s);
    }
  `,
})
export class EndOfListComponent {
  readonly list = input.required<GrowingList>();
  readonly text = input.required<string>();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const watch = new IntersectionObserver((seen) => {
      if (seen.at(-1)!.isIntersecting) void this.list().loadMore();
    });
    inject(DestroyRef).onDestroy(() => watch.disconnect());
    // Watching anew makes the observer answer even when the end is as near as before. This belongs to the drawing of
    // the page: one that was left is drawn no more, so its end would stay near whatever is loaded.
    effect(() => {
      watch.unobserve(element);
      if (!this.list().isLoading()) watch.observe(element);
    });
  }
}
