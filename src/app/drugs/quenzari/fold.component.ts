/*
 * Draws a collapsible part with a heading and an optional mark. Its content is either projected by
 * the parent or made from an HTML string. The string is sanitized in a computed that the template
 * reads only after the first opening, so parts that stay closed cost nothing.
 */
import { ChangeDetectionStrategy, Component, computed, input, signal } from '@angular/core';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { sanitizeGraphicHtml } from '../../toolkit/html/prepare';
import { referenceTexts as texts } from './texts';

/** A headed part of a document that is closed at first; its HTML is prepared when somebody opens it. */
@Component({
  selector: 'app-fold',
  imports: [SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <details (toggle)="wasOpened.set(true)">
      <summary>
        @if (mark()) {
          <span class="t-tag">{{ mark() }}</span>
        }
        <span>{{ head() }}</span>
      </summary>
      @if (html() === null) {
        <ng-content />
      } @else if (wasOpened()) {
        @if (body(); as safe) {
          <div class="body" keepsMeasures [appSafeHtml]="safe"></div>
        } @else {
          <p class="t-error" role="alert">{{ texts.failed }}</p>
        }
      }
    </details>
  `,
  styleUrl: './fold.component.css',
})
export class FoldComponent {
  readonly head = input.required<string>();
  readonly mark = input('');
  /** Without it the fold holds what it is given. */
  readonly html = input<string | null>(null);

  protected readonly texts = texts;
  /**
   * Never set back, so closing and reopening keeps the body in place.
   */
  protected readonly wasOpened = signal(false);
  protected readonly body = computed(() => {
    const html = this.html()?.trim();
    // Blank HTML gets a note; null does not come here, as the template then shows the projected
    // content.
    if (!html) return `<p>${texts.noContent}</p>`;
    try {
      return sanitizeGraphicHtml(html);
    } catch {
      // An empty result makes the template show the failure text, so one bad part does not break
      // the whole page.
      return '';
    }
  });
}
