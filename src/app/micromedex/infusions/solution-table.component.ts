/*
 * Shows a table with one row for each solution and two result cells in it, one for mixing and one
 * for the Y-site. Rows go through the filters first, then the picked solution moves to the front,
 * and only then is a page cut out, so each step works on the signals of the one before. What the
 * filters take away is summed up above the table. A click in a cell leaves through openDocuments
 * together with the column it came from.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { IvResultCell, IvSelectedAgent, IvSolutionRow } from '../micromedex-records';
import { infusionResultTexts as texts } from '../texts';
import { cellVisible, countOutcomes, type CompatibilityFilter, type ShownCell } from './compatibility';
import { HiddenByFilterComponent } from './hidden-by-filter.component';
import { isOfSolution, solutionRowVisible, worstOutcome, type MethodFilter } from './infusion-report';
import { PagerComponent } from './pager.component';
import type { Paging } from './paging';
import { ResultCellComponent } from './result-cell.component';

export interface OpenedCell {
  cell: IvResultCell;
  /**
   * Tells the two columns apart: "Drug-Solution" or "Drug-Solution Y-Site".
   */
  accordionFrom: string;
}

/** What the drugs do in solutions. */
@Component({
  selector: 'app-iv-solutions',
  imports: [HiddenByFilterComponent, PagerComponent, ResultCellComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ heading() }}</h2>
    @if (rows().length) {
      @if (hiddenRows().length) {
        <app-hidden-by-filter [counts]="hidden()" of="rows" />
      }
      <div class="t-panel">
        <table>
          <thead>
            <tr>
              <th scope="col">IV Solution</th>
              <th scope="col">Solution</th>
              <th scope="col">Y-Site</th>
            </tr>
          </thead>
          <tbody>
            @for (row of shownRows(); track $index) {
              <tr [class.picked]="isPicked(row)">
                <th scope="row">
                  {{ row.label }}
                  @if (row.subtitle) {
                    <small>{{ row.subtitle }}</small>
                  }
                  @if (isPicked(row)) {
                    <span class="t-tag t-ok">{{ texts.yourSolution }}</span>
                  }
                </th>
                <td>
                  <app-iv-cell
                    caption="Solution"
                    [shown]="shownCell(row.solutionCell)"
                    (openDocuments)="openDocuments.emit({ cell: $event, accordionFrom: 'Drug-Solution' })"
                  />
                </td>
                <td>
                  <app-iv-cell
                    caption="Y-Site"
                    [shown]="shownCell(row.ysiteCell)"
                    (openDocuments)="openDocuments.emit({ cell: $event, accordionFrom: 'Drug-Solution Y-Site' })"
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
export class SolutionTableComponent {
  readonly heading = input.required<string>();
  /**
   * Shown only when rows itself is empty. If the filters hide each row, the table stays, with the
   * count of hidden rows above it.
   */
  readonly noneText = input.required<string>();
  readonly rows = input.required<readonly IvSolutionRow[]>();
  readonly paging = input.required<Paging>();
  readonly methods = input.required<MethodFilter>();
  readonly filter = input.required<CompatibilityFilter>();
  /** The solution that the reader asked about. */
  readonly picked = input<IvSelectedAgent | null>(null);
  readonly openDocuments = output<OpenedCell>();

  protected readonly texts = texts;
  /** What the reader asked about comes first, else it might stand on another page. */
  protected readonly visibleRows = computed(() => {
    const rows = this.rows().filter((row) => solutionRowVisible(row, this.methods(), this.filter()));
    // Two passes keep the given order within both groups: with C picked, A, B, C, D becomes C, A,
    // B, D.
    return [...rows.filter((row) => this.isPicked(row)), ...rows.filter((row) => !this.isPicked(row))];
  });
  /**
   * Cut after sorting, while the pager is given the length of the whole visible list.
   */
  protected readonly shownRows = computed(() => this.paging().slice(this.visibleRows()));
  /**
   * Compares by identity, which works because visibleRows passes on the same row objects.
   */
  protected readonly hiddenRows = computed(() => this.rows().filter((row) => !this.visibleRows().includes(row)));
  /**
   * A hidden row counts once, under the worse outcome of its two cells, not once for each cell.
   */
  protected readonly hidden = computed(() =>
    countOutcomes(this.hiddenRows().map(({ solutionCell, ysiteCell }) => worstOutcome([solutionCell, ysiteCell]))),
  );

  protected isPicked(row: IvSolutionRow): boolean {
    const solution = this.picked();
    // With nothing picked no row is marked, and visibleRows keeps the order of the report.
    return !!solution && isOfSolution(row, solution);
  }

  /** The report's own cell, or that there is one. */
  protected shownCell(cell: IvResultCell): ShownCell {
    // The filter is applied to the single cell here, apart from the test of the row. The outcome
    // goes along, so the place can still say what is hidden.
    if (!cellVisible(cell, this.filter())) return { kind: 'hidden', outcome: worstOutcome([cell]) };
    return { kind: 'result', cell, hiddenDocuments: 0 };
  }
}
