/*
 * Puts the end of a list below parts that arrive a task later and counts how often it asks for
 * more. `SlowList` keeps that count in `asked`, and `ListPage` draws the parts, so each one pushes
 * the end further down. Detaching the page's change detection stands for leaving the page while it
 * still shows.
 */
import { ChangeDetectionStrategy, ChangeDetectorRef, Component, inject, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EndOfListComponent, type GrowingList } from './end-of-list.component';

/** Each part that it loads is half a screen high. */
class SlowList implements GrowingList {
  readonly parts = signal<number[]>([]);
  readonly isLoading = signal(false);
  asked = 0;
  /**
   * Called before `isLoading` is set, so a test can stop the drawing before that change reaches
   * the effect of the end.
   */
  whenAsked = () => {};

  async loadMore(): Promise<void> {
    // Requests during a load are turned away uncounted, so `asked` tells how many loads began.
    if (this.isLoading()) return;
    this.asked++;
    this.whenAsked();
    this.isLoading.set(true);
    await new Promise((resolve) => setTimeout(resolve));
    this.parts.update((parts) => [...parts, parts.length]);
    this.isLoading.set(false);
  }
}

@Component({
  imports: [EndOfListComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (part of list.parts(); track part) {
      <p style="height: 50vh; margin: 0">{{ part }}</p>
    }
    <app-end-of-list [list]="list" text="…" />
  `,
})
class ListPage {
  readonly list = new SlowList();
  readonly drawing = inject(ChangeDetectorRef);
}

const frames = async (count: number) => {
  for (let frame = 0; frame < count; frame++) await new Promise(requestAnimationFrame);
};

describe('EndOfListComponent', () => {
  it('fills the screen and then waits for the reader', async () => {
    const { list } = TestBed.createComponent(ListPage).componentInstance;
    await vi.waitFor(() => expect(list.parts().length).toBeGreaterThan(1));
    await frames(20);
    // After two parts the end still begins 120 px above the window's lower edge, so a third is
    // loaded. In a window higher than 240 px that one pushes it out of view, and the count stands
    // still.
    expect(list.asked).toBeLessThanOrEqual(4);
  });

  it('loads no further parts for a page that was left, though it still shows until the next one is ready', async () => {
    const { list, drawing } = TestBed.createComponent(ListPage).componentInstance;
    list.whenAsked = () => drawing.detach();
    await vi.waitFor(() => expect(list.asked).toBeGreaterThan(0));
    await frames(20);
    expect(list.asked).toBeLessThanOrEqual(2);
    // Otherwise the first request after `reattach` would detach the page again.
    list.whenAsked = () => {};
    drawing.reattach();
    await vi.waitFor(() => expect(list.parts().length).toBeGreaterThan(1));
  });
});
