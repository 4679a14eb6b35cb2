import { Directive } from '@angular/core';

/** The screen kit's scrolling area is the page's landmark already; a second one would lead screen readers astray. */
@Directive({ selector: 'main', host: { role: 'none' } })
export class PageMainDirective {}
