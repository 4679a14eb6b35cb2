import { Directive, signal } from '@angular/core';

/**
 * A part of a long list that the browser passes over while it is out of sight. What stands on it can then let go of
 * what is heavy: thousands of drawn covers that stay alive slow the whole page down.
 */
@Directive({
  selector: '[appShelf]',
  host: { style: 'content-visibility: auto', '(contentvisibilityautostatechange)': 'isOutOfSight.set($any($event).skipped)' },
})
export class ShelfDirective {
  readonly isOutOfSight = signal(false);
}
