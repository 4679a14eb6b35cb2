/*
 * Fills the place of an article that is still loading with one wide title bar and a bar for each
 * line width.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';

/**
 * Percent of the column. The 0 after the short 62 leaves a gap, as between two paragraphs.
 */
const lineWidths = [97, 100, 94, 99, 62, 0, 100, 96, 98, 91, 100, 44];

/** Lines where an article will stand. */
@Component({
  selector: 'app-article-waiting',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { role: 'status', dir: 'ltr' },
  template: `
    <span class="t-hidden">Loading</span>
    <i class="t-skeleton title"></i>
    @for (width of widths; track $index) {
      <i class="t-skeleton" [style.width.%]="width"></i>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .t-skeleton {
      height: 15px;
      margin: 0 0 17px;
    }
    .title {
      width: 72%;
      height: 30px;
      margin-bottom: 30px;
    }
  `,
})
export class ArticleWaitingComponent {
  /**
   * 100 comes three times, so the loop tracks places, not widths.
   */
  protected readonly widths = lineWidths;
}
