import { Directive, output } from '@angular/core';

/**
 * A press on a button that must not cost the page its text selection. Browsers tell of one press by up to three
 * events, of which some web views leave out some: whoever listens acts on the first only. The keyboard's press
 * comes as a click.
 */
@Directive({
  selector: 'button[appPress]',
  host: { '(pointerup)': 'release($event)', '(touchend)': 'appPress.emit($event)', '(click)': 'appPress.emit($event)' },
})
export class PressDirective {
  readonly appPress = output<Event>();

  protected release(event: PointerEvent): void {
    if (event.button === 0) this.appPress.emit(event);
  }
}
