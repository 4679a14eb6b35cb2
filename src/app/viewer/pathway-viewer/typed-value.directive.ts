import { Directive, effect, ElementRef, inject, input } from '@angular/core';

/**
 * `<input [appTypedValue]="answer">` shows an answer without touching a field in which somebody types: half a number,
 * such as "12.", has no value yet and would vanish.
 */
@Directive({ selector: 'input[appTypedValue]' })
export class TypedValueDirective {
  readonly appTypedValue = input.required<string>();

  constructor() {
    const field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
    effect(() => {
      const value = this.appTypedValue();
      if (field !== document.activeElement) field.value = value;
    });
  }
}
