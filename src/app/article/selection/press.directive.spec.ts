/*
 * Fires rows of browser events at a button and counts how often `PressDirective` emits. A row's
 * events all go to the same button in order, so what one event leaves behind in the directive
 * decides whether the next one counts.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PressDirective } from './press.directive';

@Component({
  imports: [PressDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<button (appPress)="presses = presses + 1">Copy</button>',
})
class Page {
  presses = 0;
}

const pointer = (type: string, button = 0) => new PointerEvent(type, { button, bubbles: true, cancelable: true });
const click = (detail: number) => new MouseEvent('click', { detail, bubbles: true, cancelable: true });
const byFinger = () => [pointer('pointerdown'), pointer('pointerup'), new UIEvent('touchend', { cancelable: true }), click(1)];
const byMouse = () => [pointer('pointerdown'), pointer('pointerup'), click(1)];

// In the keyboard row the pointerup counts one, the touchend finds the press already ended, and
// the two clicks with detail 0 count without a pointerdown: 3. A lone pointerup has no press to
// end: 0.
it.each([
  ['a tap', byFinger(), 1],
  ['a tap of which the browser tells less', [pointer('pointerdown'), click(1)], 1],
  ['two presses in one moment', [...byMouse(), ...byFinger()], 2],
  ['the keyboard, also after a tap without a click', [...byFinger().slice(0, 3), click(0), click(0)], 3],
  ['a selection that ends over the button', [pointer('pointerup')], 0],
  ['the other mouse button', [pointer('pointerdown', 2), pointer('pointerup', 2)], 0],
])('%s', (_, events, presses) => {
  const page = TestBed.createComponent(Page);
  const button = (page.nativeElement as HTMLElement).querySelector('button')!;
  events.forEach((event) => button.dispatchEvent(event));
  expect(page.componentInstance.presses).toBe(presses);
});
