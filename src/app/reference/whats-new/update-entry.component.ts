/*
 * Shows the prepared HTML of the full entry and takes over clicks on its links. Clicks bubble from
 * the inserted markup to one handler on the host, which classifies the link and then opens an
 * outside page, reveals an abstract, opens another topic or scrolls to a section here.
 */
import { ChangeDetectionStrategy, Component, inject, input, ViewEncapsulation } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { openExternalUrl } from '../../core/links/open-external-url';
import { textOf } from '../../toolkit/html/element-text';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { classifyContentLink } from '../../toolkit/links/classify-link';
import { linkAt } from '../../toolkit/links/link-attributes';
import { revealAbstractReference, revealContentSection } from '../../toolkit/reveal/reveal';
import { SourceNavService } from './source-nav.service';
import { referenceTexts } from '../texts';

/**
 * Must match the class in the template: it both limits which links are handled and tells the
 * reveal functions where to look.
 */
const body = '.update-entry';

/** The full entry behind an update, with its links. */
@Component({
  selector: 'app-update-entry',
  imports: [SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  encapsulation: ViewEncapsulation.None,
  host: { '(click)': 'onOriginalArticleClick($event)' },
  template: `<article class="t-article update-entry" dir="ltr" lang="en" [appSafeHtml]="html()"></article>`,
  styleUrl: './update-entry.component.css',
})
export class UpdateEntryComponent {
  /**
   * Null when the component does not stand inside an ion-content.
   */
  private readonly content = inject(IonContent, { optional: true });
  private readonly sourceNav = inject(SourceNavService);
  /** Prepared for our pages. */
  readonly html = input.required<string>();

  protected onOriginalArticleClick(event: Event): void {
    const link = linkAt(event.target as Element);
    // Clicks beside a link keep their normal effect.
    if (!link?.closest(body)) return;
    // Done before the link is classified, so even one that fits no case below does not navigate
    // the page.
    event.preventDefault();
    event.stopPropagation();
    const { externalUrl, abstractNumbers, contentId, sectionName, fragmentId } = classifyContentLink(link);
    const label = textOf(link) || referenceTexts.title;
    const place = sectionName || fragmentId;
    // The first match wins: a link with both a topic and a section opens that topic and does not
    // scroll here. Of several abstract numbers the first is revealed.
    if (externalUrl) void openExternalUrl(externalUrl);
    else if (abstractNumbers) void revealAbstractReference(abstractNumbers[0], this.content, body);
    else if (contentId) void this.sourceNav.openUptodateContentLink(contentId, label, sectionName);
    else if (place) void revealContentSection(place, this.content, body);
  }
}
