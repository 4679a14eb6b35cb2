import { Directive, ElementRef, inject, Input } from '@angular/core';
import { isSanitised, sanitiseHtml } from './sanitise';

/**
 * `<article [appSafeHtml]="html">` shows HTML from outside. The only place that sets inner HTML: text that did not
 * just come from the sanitiser goes through it here. The content is in the page when the binding has run.
 */
@Directive({ selector: '[appSafeHtml]' })
export class SafeHtmlDirective {
  private readonly element: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  @Input({ required: true }) set appSafeHtml(html: string | null | undefined) {
    const text = html ?? '';
    this.element.innerHTML = isSanitised(text) ? text : sanitiseHtml(text);
  }
}
