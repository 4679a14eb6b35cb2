/*
 * Lists the nutrition rows of a report, one page at a time, and tells how many the filters hide.
 * The rows pass first through the method and outcome filters and then through the paging, while
 * those filtered out are counted by outcome for the notice above the table. Filters and paging
 * belong to the parent; the table only reads them, and its pager moves the shared Paging object. A
 * click on a result is passed up as openDocuments, together with the accordion it came from.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import type { IvTpnRow } from '../micromedex-records';
import { countOutcomes, type CompatibilityFilter } from './compatibility';
import { HiddenByFilterComponent } from './hidden-by-filter.component';
import { tpnAccordionFrom, tpnRowVisible, worstOutcome, type MethodFilter } from './infusion-report';
import { PagerComponent } from './pager.component';
import type { Paging } from './paging';
import { ResultCellComponent } from './result-cell.component';
import type { OpenedCell } from './solution-table.component';

/** What the drugs do in nutrition by vein. */
@Component({
  selector: 'app-iv-nutrition',
  imports: [HiddenByFilterComponent, PagerComponent, ResultCellComponent, SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ heading() }}</h2>
    @if (rows().length) {
      @if (hiddenRows().length) {
        <app-hidden-by-filter [counts]="hidden()" of="rows" />
      }
      <div class="t-panel">
        <table class="notes">
          <thead>
            <tr>
              <th scope="col">Drug</th>
              <th scope="col">Notes</th>
              <th scope="col">Results</th>
            </tr>
          </thead>
          <tbody>
            @for (row of shownRows(); track $index) {
              <tr>
                <th scope="row">{{ row.drugTitle }}</th>
                <td class="note" keepsMeasures [appSafeHtml]="row.notesHtml"></td>
                <td>
                  <small>{{ row.resultType }}</small>
                  <app-iv-cell
                    [caption]="row.resultType"
                    [shown]="{ kind: 'result', cell: row.cell, hiddenDocuments: 0 }"
                    (openDocuments)="openDocuments.emit({ cell: $event, accordionFrom: tpnAccordionFrom(row) })"
                  />
                </td>
              </tr>
            }
          </tbody>
        </table>
        <app-iv-pager [paging]="paging()" [rows]="visibleRows().length" />
      </div>
    } @else {
      <p>{{ noneText() }}</p>
    }
  `,
  styleUrl: './infusion-table.css',
})
export class NutritionTableComponent {
  readonly heading = input.required<string>();
  /**
   * Shown only when the report has no rows at all. If the filters hide them all, the table stays,
   * empty, under the notice of hidden rows.
   */
  readonly noneText = input.required<string>();
  readonly rows = input.required<readonly IvTpnRow[]>();
  readonly paging = input.required<Paging>();
  readonly methods = input.required<MethodFilter>();
  readonly filter = input.required<CompatibilityFilter>();
  readonly openDocuments = output<OpenedCell>();

  /**
   * A template sees only members of its class, so the imported function needs a field.
   */
  protected readonly tpnAccordionFrom = tpnAccordionFrom;
  protected readonly visibleRows = computed(() => this.rows().filter((row) => tpnRowVisible(row, this.methods(), this.filter())));
  /**
   * Slicing comes after filtering, so pages are filled with visible rows. With 30 rows, 12 of them
   * visible and 10 to a page, page 2 holds the last two.
   */
  protected readonly shownRows = computed(() => this.paging().slice(this.visibleRows()));
  /**
   * Finds the rest by identity, which works because filter() passes on the same row objects.
   */
  protected readonly hiddenRows = computed(() => this.rows().filter((row) => !this.visibleRows().includes(row)));
  /**
   * Each row has one cell, so its worst outcome is simply the outcome of that cell.
   */
  protected readonly hidden = computed(() => countOutcomes(this.hiddenRows().map(({ cell }) => worstOutcome([cell]))));
}
