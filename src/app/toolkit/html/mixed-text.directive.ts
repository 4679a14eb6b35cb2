import { Directive, ElementRef, inject, Input } from '@angular/core';
import { showMixedText } from './english-islands';

/**
 * `<h1 [appMixedText]="title">` shows a text that may hold both languages, such as a title or a search hit: led from
 * its own side, with doses and ranges in the order in which they were written.
 */
@Directive({ selector: '[appMixedText]' })
export class MixedTextDirective {
  private readonly element: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  @Input({ required: true }) set appMixedText(text: string | null | undefined) {
    showMixedText(this.element, text ?? '');
  }
}
