/*
 * Draws placeholder rows for a list whose content has not arrived. The template takes the first
 * pairs from a fixed table of widths, one pair for each row, and adds a cover and a tag when asked
 * for covers. Assistive technology skips it all through aria-hidden.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** Rows as large as the real ones, so that nothing moves when these arrive. */
@Component({
  selector: 'app-list-skeleton',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 't-panel', dir: 'ltr', 'aria-hidden': 'true' },
  template: `
    @for (row of widths.slice(0, rows()); track $index) {
      <div [class.covers]="covers()">
        @if (covers()) {
          <i class="cover t-skeleton"></i>
        }
        <span>
          <i class="t-skeleton" [style.width.%]="row[0]"></i>
          <i class="t-skeleton" [style.width.%]="row[1]"></i>
          @if (covers()) {
            <i class="tag t-skeleton"></i>
          }
        </span>
      </div>
    }
  `,
  styles: `
    :host { display: block; }
    div { display: flex; align-items: center; gap: 14px; padding: 15px 16px; }
    div + div { border-top: 1px solid var(--t-line); }
    .covers { padding: 14px; }
    .cover { width: 70px; aspect-ratio: 3 / 4; border-radius: 3px 6px 6px 3px; }
    span { flex: 1; display: grid; gap: 9px; }
    span i { height: 13px; }
    span .tag { width: 76px; height: 20px; border-radius: 10px; }
  `,
})
export class ListSkeletonComponent {
  /**
   * Cannot exceed the number of pairs in widths: 3 draws the first three rows, 12 still draws
   * eight.
   */
  readonly rows = input(8);
  readonly covers = input(false);
  /**
   * Percentages for the upper and lower bar of a row, so [94, 58] gives a long bar above a shorter
   * one.
   */
  protected readonly widths = [
    [94, 58],
    [86, 40],
    [97, 66],
    [80, 52],
    [92, 35],
    [88, 60],
    [95, 48],
    [84, 55],
  ];
}
