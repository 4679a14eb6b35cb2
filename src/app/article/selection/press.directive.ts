import { Directive, output } from '@angular/core';

/**
 * A press on a button that must not cost the page its text selection. Browsers tell of the end of one press by up to
 * three events, of which some web views leave out some: the first of them counts. The keyboard's press is a click alone.
 */
@Directive({
  selector: 'button[appPress]',
  host: {
    '(pointerdown)': 'isPressed = $event.button === 0',
    '(pointerup)': 'end($event)',
    '(touchend)': 'end($event)',
    '(click)': 'end($event)',
  },
})
export class PressDirective {
  readonly appPress = output();
  protected isPressed = false;

  protected end(event: UIEvent): void {
    event.preventDefault();
    event.stopPropagation();
    const isByKeyboard = event.type === 'click' && event.detail === 0;
    if (!this.isPressed && !isByKeyboard) return;
    this.isPressed = false;
    this.appPress.emit();
  }
}
