import { Directive, effect, ElementRef, inject, input } from '@angular/core';
import { keepNumberFromWheel } from '../scrolled-number';
import { takeTypedNumber } from '../typed-number';

/**
 * `<input [appTypedValue]="answer">` shows an answer without touching a field in which somebody types: half a number,
 * such as "12.", has no value yet and would vanish.
 */
@Directive({
  selector: 'input[appTypedValue]',
  host: { '(beforeinput)': 'takeTypedNumber($event)', '(blur)': 'emptyUnlessNumber()' },
})
export class TypedValueDirective {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  readonly appTypedValue = input.required<string>();

  constructor() {
    this.field.addEventListener('wheel', keepNumberFromWheel, { passive: true });
    effect(() => {
      const value = this.appTypedValue();
      if (this.field !== document.activeElement) this.field.value = value;
    });
  }

  /** What is no number counts for nothing, and must not look like an answer. */
  protected emptyUnlessNumber(): void {
    if (this.field.validity.badInput) this.field.value = '';
  }

  /** Whatever else is typed here stays as it is. */
  protected takeTypedNumber(event: InputEvent): void {
    if (this.field.type === 'number') takeTypedNumber(event);
  }
}
