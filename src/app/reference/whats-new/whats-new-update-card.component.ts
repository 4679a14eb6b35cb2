/*
 * Draws one update as a card whose button leads to its detail page through openPage. The texts,
 * badges and colours are worked out in the template from the item input by helpers shared with
 * other views. The sponsor box stands outside the button, so a tap on it does not open the update,
 * and it appears only when the item is marked as sponsored and has content.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { openPage } from '../../article/ways/open-page';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { SponsorBoxComponent } from './sponsor-box.component';
import { whatsNewTexts } from './texts';
import { cardUrgencyClass, impactClass } from './tints';
import { textDirection, withDosesInOrder } from './update-text';
import type { WhatsNewUpdate } from './whats-new-records';
import { categoryShortLabel } from './whats-new-tables';

/** An update in a list; the whole card opens it. */
@Component({
  selector: 'app-whats-new-update-card',
  imports: [MixedTextDirective, SponsorBoxComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 't-panel' },
  template: `
    <button type="button" dir="ltr" [attr.aria-label]="texts.open(item().title)" (click)="openDetail()">
      <b [appMixedText]="item().title"></b>
      <span class="meta">{{ item().specialty }}<i>|</i>{{ item().date }}</span>
      <span class="badges" [attr.data-impact]="impactClass(item().impact_level)">
        <span>{{ categoryLabel(item().primary_category) }}</span>
        <span class="impact">{{ texts.impact(item().impact_level) }}</span>
        @if (item().action_urgency) {
          <span [attr.data-urgency]="urgencyClass(item().action_urgency)">{{ item().action_urgency }}</span>
        }
        @if (item().evidence_type) {
          <span>{{ item().evidence_type }}</span>
        }
      </span>
      <span class="line" [dir]="textDir(item().bottom_line)">{{ withDosesInOrder(item().bottom_line) }}</span>
    </button>
    @if (item().is_sponsored && item().ad_content_html) {
      <app-sponsor-box [name]="item().sponsor_name" [html]="item().ad_content_html" />
    }
  `,
  styleUrls: ['./tints.css', './whats-new-update-card.component.css'],
})
export class WhatsNewUpdateCardComponent {
  private readonly router = inject(Router);
  /**
   * Required, so a parent has to bind it; reading it before that throws, which is why it is read
   * only in the template and in openDetail().
   */
  readonly item = input.required<WhatsNewUpdate>();

  protected readonly texts = whatsNewTexts;
  /**
   * A template reaches only members of its class, so the imported helpers are handed on as fields.
   */
  protected readonly impactClass = impactClass;
  /**
   * Cards use their own urgency function under the name that the detail page gives to a different
   * one.
   */
  protected readonly urgencyClass = cardUrgencyClass;
  protected readonly categoryLabel = categoryShortLabel;
  protected readonly textDir = textDirection;
  protected readonly withDosesInOrder = withDosesInOrder;

  protected openDetail(): void {
    const { id } = this.item();
    // The id is empty when the server sent none, and a tap then does nothing. Encoding keeps the
    // id a single part of the path: 'a/b' becomes 'a%2Fb' instead of two segments.
    if (id) void openPage(this.router, { path: `/whats-new/${encodeURIComponent(id)}`, query: {} });
  }
}
