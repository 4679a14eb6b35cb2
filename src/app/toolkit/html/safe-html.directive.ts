import { Directive, ElementRef, HostAttributeToken, inject, Input } from '@angular/core';
import { tellMissing } from '../media/picture-words';
import { copyAsRead } from './copy-as-read';
import { keepMeasuresWhole } from './english-islands';
import { fitImageMaps } from './image-maps';
import { leadOutside } from './lead-outside';
import { releasePageLayout } from './page-layout';
import { wordsOfPicture } from './plain-text-writer';
import { isSanitised, sanitiseHtml } from './sanitise';

/**
 * `<article [appSafeHtml]="html">` shows HTML from outside. The only place that sets inner HTML: text that did not
 * just come from the sanitiser goes through it here. The content is in the page when the binding has run.
 * With the attribute `keepsMeasures` no line ends between a number and its unit: for short texts in which nobody marks.
 */
@Directive({ selector: '[appSafeHtml]', host: { class: 't-given' } })
export class SafeHtmlDirective {
  private readonly element: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly keepsMeasures = inject(new HostAttributeToken('keepsMeasures'), { optional: true }) !== null;

  constructor() {
    // Before there is anything to copy or to follow; the same listener counts once.
    document.addEventListener('copy', copyAsRead);
    document.addEventListener('click', leadOutside);
    // Pictures tell nobody around them, but who asked before them hears it.
    this.element.addEventListener('error', ({ target }) => this.tellFailed(target as Element), true);
  }

  @Input({ required: true }) set appSafeHtml(html: string | null | undefined) {
    const text = html ?? '';
    this.element.innerHTML = isSanitised(text) ? text : sanitiseHtml(text);
    releasePageLayout(this.element);
    fitImageMaps(this.element);
    for (const picture of this.element.querySelectorAll<HTMLImageElement>('img:not([src])'))
      if (wordsOfPicture(picture.alt, picture.className)) tellMissing(picture);
    if (this.keepsMeasures) keepMeasuresWhole(this.element);
  }

  /** Books bring theirs later, and films show without their picture. */
  private tellFailed(picture: Element): void {
    if (picture.matches('img[src]:not([data-book-image-pending], .content-video-poster)'))
      tellMissing(picture as HTMLImageElement);
  }
}
