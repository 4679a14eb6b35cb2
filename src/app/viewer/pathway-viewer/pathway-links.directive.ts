import { Directive, output } from '@angular/core';
import { openExternalUrl } from '../../core/links/open-external-url';
import { linkAt } from '../../toolkit/links/link-attributes';
import { resourceLinkAt } from './engine/resource-links';

/**
 * Follows the links in all pathway texts within an element. Those to notes, topics and other pathways are handed to the
 * page; of the rest only addresses outside the app lead anywhere.
 */
@Directive({
  selector: '[appPathwayLinks]',
  host: { '(click)': 'follow($event)', '(keydown.enter)': 'press($event)', '(keydown.space)': 'press($event)' },
})
export class PathwayLinksDirective {
  readonly appPathwayLinks = output<Element>();

  protected follow(event: Event): void {
    const tapped = event.target as Element;
    // Whatever is tapped of a choice takes the choice.
    if (tapped.closest('button')) return;
    const resource = resourceLinkAt(tapped);
    const link = resource ?? linkAt(tapped);
    if (!link) return;
    event.preventDefault();
    event.stopPropagation();
    if (resource) this.appPathwayLinks.emit(resource);
    else void openExternalUrl(link.getAttribute('href'), { navigateCurrentTabFallback: false });
  }

  protected press(event: Event): void {
    if (resourceLinkAt(event.target as Element)) this.follow(event);
  }
}
