import { Directive } from '@angular/core';

/**
 * The screen kit's scrolling area is the page's landmark already; a second one would lead screen readers astray.
 * Not "none": browsers do not listen to that on an element that may say that it is busy.
 */
@Directive({ selector: 'main', host: { role: 'generic' } })
export class PageMainDirective {}
