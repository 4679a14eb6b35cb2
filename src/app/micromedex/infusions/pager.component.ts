/*
 * Shows which rows of a table are on view and lets the reader change page and page size. It keeps
 * no state: the buttons and the select write to the Paging object passed in, and page, pages and
 * range are computed again from its signals. The table that slices its rows with the same object
 * follows along.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { infusionResultTexts as texts } from '../texts';
import { pageCount, tpnPageSizes, type Paging } from './paging';

/** Leads through the pages of a table. */
@Component({
  selector: 'app-iv-pager',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <label>
      <span class="t-hidden">{{ texts.pageSize }}</span>
      <select [value]="paging().size()" (change)="paging().setSize(+$any($event.target).value)">
        @for (size of sizes; track size) {
          <option [value]="size" [selected]="size === paging().size()">{{ size }}</option>
        }
      </select>
    </label>
    <span class="range">{{ range() }}</span>
    <span class="steps">
      <button type="button" [disabled]="page() === 1" (click)="paging().setPage(page() - 1)">{{ texts.previous }}</button>
      <span role="status">{{ texts.page(page(), pages()) }}</span>
      <button type="button" [disabled]="page() === pages()" (click)="paging().setPage(page() + 1)">{{ texts.next }}</button>
    </span>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 6px 14px;
      padding: 8px 12px;
      border-top: 1px solid var(--t-line);
      color: var(--t-ink-2);
      font-size: var(--t-s);
    }
    select,
    button {
      min-height: 44px;
      padding: 0 12px;
      border: 1px solid var(--t-line);
      border-radius: var(--t-round);
      background: var(--t-surface);
      color: var(--t-ink);
      font: 600 var(--t-s) / 1.5 var(--t-ui);
      cursor: pointer;
    }
    button:disabled {
      opacity: 0.5;
      cursor: default;
    }
    .range {
      flex: 1;
      white-space: nowrap;
    }
    .steps {
      display: flex;
      align-items: center;
      gap: 10px;
      white-space: nowrap;
    }
  `,
})
export class PagerComponent {
  /**
   * Must be the object the table slices with, or the range shown here would not match its rows.
   */
  readonly paging = input.required<Paging>();
  /** Of all pages. */
  readonly rows = input.required<number>();

  protected readonly texts = texts;
  protected readonly sizes = tpnPageSizes;
  /**
   * The page really on view, not the one last asked for. If filters leave 2 pages while page 5 was
   * wanted, this is 2, and "previous" leads to page 1.
   */
  protected readonly page = computed(() => this.paging().pageOf(this.rows()));
  /**
   * At least 1, so an empty table stands on page 1 of 1 with both buttons disabled.
   */
  protected readonly pages = computed(() => pageCount(this.rows(), this.paging().size()));
  protected readonly range = computed(() => {
    const size = this.paging().size();
    const before = (this.page() - 1) * size;
    // For 23 rows, 10 to a page, page 3 has 20 before it and shows 21 to 23. Without rows the
    // range starts at 0 instead of 1.
    return texts.range(before + (this.rows() ? 1 : 0), Math.min(before + size, this.rows()), this.rows());
  });
}
