/*
 * Draws grey placeholder rows while a list is awaited, hidden from screen readers. The number of
 * rows cuts a fixed table of bar widths, and the kind of cover decides what a row holds and, as a
 * class on the host, which styles apply. A tall row has a cover, two bars, a tag and a dot; a
 * square one has a cover and two bars; a small one has a cover and one bar; a plain one has a
 * single bar. The rule between tall or square rows begins at 98px, which is 14 of padding, 70 of
 * cover and 14 of gap, so these change together.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** Rows as large as the real ones, so that nothing moves when these arrive. */
@Component({
  selector: 'app-list-skeleton',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 't-panel', dir: 'ltr', 'aria-hidden': 'true', '[class]': 'covers()' },
  template: `
    @for (row of widths.slice(0, rows()); track $index) {
      <div>
        @if (covers()) {
          <i class="cover t-skeleton"></i>
        }
        <span>
          @if (covers() === 'tall' || covers() === 'square') {
            <i class="t-skeleton" [style.width.%]="row[0]"></i>
          }
          <i class="t-skeleton" [style.width.%]="row[1]"></i>
          @if (covers() === 'tall') {
            <i class="tag t-skeleton"></i>
          }
        </span>
        @if (covers() === 'tall') {
          <i class="dot t-skeleton"></i>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    div {
      position: relative;
      display: flex;
      align-items: center;
      gap: 14px;
      min-height: 44px;
      padding: 0 16px;
    }
    div + div::before {
      content: '';
      position: absolute;
      top: 0;
      right: 0;
      left: 0;
      height: 1px;
      background: var(--t-line);
    }
    .cover {
      width: 70px;
      aspect-ratio: 3 / 4;
      border-radius: 3px 6px 6px 3px;
    }
    span {
      flex: 1;
      display: grid;
      gap: 9px;
    }
    span i {
      height: 13px;
    }
    span .tag {
      width: 76px;
      height: 20px;
      border-radius: var(--t-round);
    }
    .dot {
      width: 20px;
      height: 20px;
      border-radius: 50%;
    }
    :host(.tall) div,
    :host(.square) div {
      padding: 14px;
    }
    :host(.tall) div::before,
    :host(.square) div::before {
      left: 98px;
    }
    :host(.square) .cover {
      aspect-ratio: 1;
      border-radius: var(--t-round);
    }
    :host(.small) div {
      min-height: 58px;
    }
    :host(.small) .cover {
      width: 36px;
      aspect-ratio: 1;
      border-radius: var(--t-round);
    }
    @media (min-width: 900px) {
      div {
        min-height: 54px;
      }
    }
    @media (min-width: 700px) {
      :host(.tall),
      :host(.square) {
        display: grid;
        grid-template-columns: repeat(auto-fill, minmax(320px, 1fr));
        gap: 14px;
        border: 0;
        background: none;
        box-shadow: none;
      }
      :host(.tall) div,
      :host(.square) div {
        border: 1px solid var(--t-line);
        border-radius: var(--t-round-big);
        background: var(--t-surface);
        box-shadow: var(--t-shadow);
      }
      :host(.tall) div::before,
      :host(.square) div::before {
        display: none;
      }
      :host(.tall) .cover {
        width: 84px;
      }
      .dot {
        align-self: start;
      }
    }
  `,
})
export class ListSkeletonComponent {
  /**
   * The rows are a slice of the width table, so its twelve entries are the upper limit: 8 takes
   * the first eight, and 20 still draws twelve.
   */
  readonly rows = input(8);
  /** What stands beside the words. Rows with covers are cards on a wide screen. */
  readonly covers = input<'' | 'small' | 'tall' | 'square'>('');
  /**
   * Percentages of the text column: the upper bar, then the lower one. The first row is 94 and 58
   * wide with tall or square covers, while small and plain rows skip the first number and draw 58
   * alone. The numbers are fixed, so a redraw gives the same rows.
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
    [90, 44],
    [96, 62],
    [82, 38],
    [93, 57],
  ];
}
