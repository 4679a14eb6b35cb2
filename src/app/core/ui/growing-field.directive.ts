import { Directive, ElementRef, inject, input } from '@angular/core';

/** `<textarea rows="1" [appGrowingField]="160">` is as high as its text, up to that many pixels; from there on it scrolls. */
@Directive({ selector: 'textarea[appGrowingField]' })
export class GrowingFieldDirective {
  private readonly field: HTMLTextAreaElement = inject<ElementRef<HTMLTextAreaElement>>(ElementRef).nativeElement;
  private measuredLength = 0;
  readonly appGrowingField = input.required<number>();

  constructor() {
    this.field.addEventListener('input', () => this.resize());
  }

  /** To be called when the text was changed by other means than typing. */
  resize(): void {
    const { field } = this;
    const { length } = field.value;
    // Only a text that got shorter is measured anew: that lays out the whole page above the field.
    if (length < this.measuredLength) field.style.height = 'auto';
    this.measuredLength = length;
    const tallest = this.appGrowingField();
    const { scrollHeight } = field;
    if (scrollHeight > field.clientHeight || field.style.height === 'auto') {
      field.style.height = `${Math.min(tallest, scrollHeight)}px`;
    }
    field.style.overflowY = scrollHeight > tallest ? 'auto' : 'hidden';
  }
}
