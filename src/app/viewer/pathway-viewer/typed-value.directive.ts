import { Directive, effect, ElementRef, inject, input } from '@angular/core';
import { toAsciiDigits } from '../../core/text/phone-number';

/**
 * `<input [appTypedValue]="answer">` shows an answer without touching a field in which somebody types: half a number,
 * such as "12.", has no value yet and would vanish.
 */
@Directive({
  selector: 'input[appTypedValue]',
  host: { '(beforeinput)': 'takePersianNumber($event)', '(blur)': 'emptyUnlessNumber()' },
})
export class TypedValueDirective {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  readonly appTypedValue = input.required<string>();

  constructor() {
    effect(() => {
      const value = this.appTypedValue();
      if (this.field !== document.activeElement) this.field.value = value;
    });
  }

  /** What is no number counts for nothing, and must not look like an answer. */
  protected emptyUnlessNumber(): void {
    if (this.field.validity.badInput) this.field.value = '';
  }

  /** Browsers drop Persian digits from a number without a word. */
  protected takePersianNumber(event: InputEvent): void {
    const latin = toAsciiDigits(event.data).replace('٫', '.');
    if (this.field.type !== 'number' || latin === (event.data ?? '')) return;
    event.preventDefault();
    document.execCommand('insertText', false, latin);
  }
}
