/*
 * Mounts the directive on a small page and plays pointer events and clicks against it. The
 * position travels through `localStorage`, so a second `show` stands for the next visit.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { clampOutlineFabPosition, FloatingButtonDirective } from './floating-button.directive';

const key = 'button-place';
let taps = 0;

@Component({
  imports: [FloatingButtonDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<button style="position: fixed; width: 56px; height: 56px" [appFloatingButton]="key" (click)="tap()">x</button>`,
})
class Page {
  readonly key = key;
  readonly tap = () => taps++;
}

async function show() {
  const page = TestBed.createComponent(Page);
  await page.whenStable();
  const button: HTMLElement = page.nativeElement.querySelector('button');
  // Dispatched events belong to no active pointer, for which the browser's own method would throw.
  button.setPointerCapture = () => {};
  const drag = async (by: number) => {
    const { left, top } = button.getBoundingClientRect();
    const at = (type: string, offset: number) =>
      button.dispatchEvent(new PointerEvent(type, { clientX: left + 20 + offset, clientY: top + 20 + offset }));
    at('pointerdown', 0);
    at('pointermove', by);
    at('pointerup', by);
    // Dispatched pointer events bring no click of their own, so the one that follows a real
    // release is sent by hand.
    button.click();
    await page.whenStable();
  };
  return { button, drag };
}

it('moves when it is dragged, stays there, and takes only a tap as one', async () => {
  localStorage.setItem(key, JSON.stringify({ x: 20, y: 30 }));
  taps = 0;
  const { button, drag } = await show();
  expect([button.style.left, button.style.top]).toEqual(['20px', '30px']);
  // 3px on both axes is a distance of about 4.2, below the smallest drag of 5, so the click
  // counts.
  await drag(3);
  expect([taps, button.style.left]).toEqual([1, '20px']);
  await drag(40);
  expect([taps, button.style.left, button.style.top]).toEqual([1, '60px', '70px']);
  expect((await show()).button.style.left).toBe('60px');
});

it('stays in the window, and at its own place when none is known', async () => {
  // 64 is the button's 56 plus the margin of 8.
  expect(clampOutlineFabPosition(50_000, -20)).toEqual({ x: window.innerWidth - 64, y: 8 });
  localStorage.setItem(key, '{"x":"far"');
  expect((await show()).button.style.left).toBe('');
});
