/*
 * Shows what a compatibility report says about the infusions left in IvResultsStore, under tabs
 * for drug pairs, solutions and nutrition. loadReport() takes the selection from the store, asks
 * MicromedexService for the report, passes the reply through readReport() and fills the signals.
 * The matrix, the hidden pairs, the solution and the filter summary are computed from those
 * signals and from the ticked filters, so a changed tick needs no new request. A load starts when
 * the book's query emits, and again on entering the page when the store holds another selection.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  checkmarkCircle,
  chevronDownOutline,
  chevronUpOutline,
  closeCircle,
  flaskOutline,
  helpCircle,
  informationCircleOutline,
  removeOutline,
} from 'ionicons/icons';
import { fromEvent, map } from 'rxjs';
import { latestRequest } from '../../core/state/latest-request';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import {
  buildMicromedexIvProductRoute,
  buildMicromedexIvResultDetailRoute,
  buildMicromedexIvRoute,
} from '../../library/drug-references/drug-routes';
import type { IvCompatibilityReport, IvReportDrug, IvResultCell, IvSelectedAgent } from '../micromedex-records';
import { asReply, MicromedexService } from '../micromedex.service';
import { ModuleBook } from '../module-book';
import { ModuleHeadComponent } from '../module-head.component';
import { frameTexts, infusionResultTexts as texts, infusionTexts } from '../texts';
import { hiddenPairs, matrixOf, type CompatibilityFilter } from './compatibility';
import { HiddenByFilterComponent } from './hidden-by-filter.component';
import { holdsSolution, missingDrugs, readReport, type MethodFilter, type ReportTable } from './infusion-report';
import { IvResultsStore, type IvResultsSelection } from './iv-results.store';
import { NutritionTableComponent } from './nutrition-table.component';
import { outcomeIcons } from './outcome-icons';
import { Paging } from './paging';
import { ResultCellComponent } from './result-cell.component';
import { SolutionTableComponent } from './solution-table.component';

type Tab = 'drug-drug' | 'drug-solution' | 'tpn';

const tabs: readonly (readonly [tab: Tab, label: string])[] = [
  ['drug-drug', 'Drug-Drug'],
  ['drug-solution', 'Drug-Solution'],
  ['tpn', 'TPN'],
];
/**
 * The order here is also the order in which filterSummary names the ticked methods; the outcomes
 * follow after them.
 */
const methodNames: readonly (readonly [method: keyof MethodFilter, label: string])[] = [
  ['ysite', 'Y-Site'],
  ['admixture', 'Admixture'],
  ['syringe', 'Syringe'],
];
const outcomeNames: readonly (readonly [outcome: keyof CompatibilityFilter, label: string])[] = [
  ['compatible', 'Compatible'],
  ['incompatible', 'Incompatible'],
  ['uncertain', 'Uncertain'],
  ['nodata', 'No Data'],
];

/** Which of the picked infusions may run through one line, into which solutions and into nutrition. */
@Component({
  selector: 'app-micromedex-iv-results',
  imports: [
    HiddenByFilterComponent,
    NutritionTableComponent,
    ModuleHeadComponent,
    PageStateComponent,
    ResultCellComponent,
    SharedModule,
    SolutionTableComponent,
  ],
  providers: [ModuleBook],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './micromedex-iv-results.page.html',
  styleUrl: './micromedex-iv-results.page.css',
})
export class MicromedexIvResultsPage {
  private readonly micromedex = inject(MicromedexService);
  private readonly store = inject(IvResultsStore);
  private readonly book = inject(ModuleBook);
  /**
   * Guards loadReport(): each load begins a request, and its reply counts only while that request
   * is still the current one.
   */
  private readonly requests = latestRequest();

  protected readonly texts = texts;
  protected readonly frame = frameTexts;
  protected readonly poweredBy = infusionTexts.poweredBy;
  protected readonly tabs = tabs;
  protected readonly methodNames = methodNames;
  protected readonly outcomeNames = outcomeNames;
  protected readonly icons = outcomeIcons;

  protected readonly loading = signal(true);
  protected readonly error = signal('');
  protected readonly report = signal<IvCompatibilityReport | null>(null);
  protected readonly isIncomplete = signal(false);
  /**
   * Tables that the report lacks. noneText() and solutionText read it to tell "not looked up" from
   * "nothing found".
   */
  private readonly missingTables = signal<ReadonlySet<ReportTable>>(new Set());
  /** To what the report answers. */
  protected readonly selection = signal<IvResultsSelection | null>(null);
  protected readonly activeTab = signal<Tab>('drug-drug');
  /**
   * The starting ticks. setTab() may add to them, because the other two tabs need admixture as
   * well.
   */
  protected readonly methods = signal<MethodFilter>({ ysite: true, admixture: false, syringe: false });
  protected readonly filter = signal<CompatibilityFilter>({
    compatible: true,
    incompatible: false,
    uncertain: false,
    nodata: true,
  });
  /**
   * The paging is held here and not in the tables, so a table that is taken down and built again
   * finds its page and size. A new report puts each back to page 1 and leaves the chosen size
   * alone.
   */
  protected readonly pages = { common: new Paging(), other: new Paging(), twoInOne: new Paging(), threeInOne: new Paging() };
  /** On a phone both panels are folded until somebody opens them. */
  protected readonly openPanels = signal<ReadonlySet<string>>(new Set());
  private readonly wideScreen = matchMedia('(min-width: 900px)');
  /** Both panels are always open there. */
  protected readonly isWide = toSignal(fromEvent(this.wideScreen, 'change').pipe(map(() => this.wideScreen.matches)), {
    initialValue: this.wideScreen.matches,
  });

  /**
   * A pair needs two drugs. With one drug or no report the matrix is empty, and hidden then has
   * nothing to count.
   */
  protected readonly matrix = computed(() => {
    const report = this.report();
    return report && report.drugs.length > 1 ? matrixOf(report, this.filter()) : [];
  });
  protected readonly hidden = computed(() => hiddenPairs(this.matrix()));
  /**
   * Compares the drugs asked for with those in the report and joins the names of the absent ones.
   * It is empty while there is no report.
   */
  protected readonly notChecked = computed(() => {
    const [report, selection] = [this.report(), this.selection()];
    return report && selection ? missingDrugs(selection.drugs, report).join(', ') : '';
  });
  /**
   * Either half of the stored solution is enough. A label without an agent gives { agent: '',
   * displayTitle: label }; an agent without a label is shown by its own name; with both empty
   * there is no solution.
   */
  protected readonly solution = computed((): IvSelectedAgent | null => {
    const { solutionAgent: agent = '', solutionLabel = '' } = this.selection() ?? {};
    return agent || solutionLabel ? { agent, displayTitle: solutionLabel || agent } : null;
  });
  /** The report says something of the picked solution. */
  protected readonly knowsSolution = computed(() => {
    const [report, solution] = [this.report(), this.solution()];
    return !!report && !!solution && holdsSolution(report, solution);
  });
  /** Nobody looked where the report lacks a table that might hold it. */
  protected readonly solutionText = computed(() => {
    // Only the common and the other table can hold a picked solution, so a missing table of
    // another kind does not change the answer.
    const isMissing = [...this.missingTables()].some((table) => table === 'common' || table === 'other');
    return isMissing ? texts.solutionNotChecked : texts.noDataFor;
  });
  /** What is ticked, for when the filters are folded. */
  protected readonly filterSummary = computed(() => {
    const [methods, filter] = [this.methods(), this.filter()];
    const ticked = [...methodNames.filter(([method]) => methods[method]), ...outcomeNames.filter(([outcome]) => filter[outcome])];
    return ticked.map(([, label]) => label).join(' · ');
  });

  constructor() {
    addIcons({
      alertCircleOutline,
      checkmarkCircle,
      chevronDownOutline,
      chevronUpOutline,
      closeCircle,
      flaskOutline,
      helpCircle,
      informationCircleOutline,
      removeOutline,
    });
    this.book.query.subscribe(() => void this.loadReport());
  }

  /** Somebody went back, picked others and comes again: the old report is no answer to that. */
  ionViewWillEnter(): void {
    // Compares by identity, not by content. loadReport() keeps the very object it read from the
    // store, so an unchanged store means that the report on show still answers it.
    if (this.store.peek() !== this.selection()) void this.loadReport();
  }

  protected async loadReport(): Promise<void> {
    const selection = this.store.peek();
    const isCurrent = this.requests.begin();
    // The selection is set and the old report dropped before the request goes out, so the page
    // never shows one selection beside the report of another.
    this.selection.set(selection);
    this.report.set(null);
    // No selection and a selection without drugs end the same way: the error is set, loading turns
    // false and nothing is requested.
    this.error.set(selection?.drugs.length ? '' : texts.noDrugs);
    this.loading.set(!this.error());
    if (!selection || this.error()) return;
    const context = this.book.context();
    // The book of the page's own context goes first; the one stored with the selection steps in
    // when the context names none.
    const bookId = context.bookId || selection.bookId;
    const reply = await asReply(this.micromedex.getIvCompatibilityReport(selection.drugs, { ...context, bookId }));
    // A reply that has been overtaken must not touch any signal, not even loading, which by now
    // belongs to the newer request.
    if (!isCurrent()) return;
    this.loading.set(false);
    // A successful reply whose report cannot be read is treated like a failed one, with the
    // general text unless the reply brings its own.
    const read = reply.success ? readReport(reply.report) : null;
    if (!read) return this.error.set(reply.error || texts.failed);
    this.report.set(read.report);
    this.isIncomplete.set(read.isIncomplete);
    this.missingTables.set(read.missingTables);
    // Fewer than two drugs leave the matrix empty, so the solutions are opened instead.
    if (read.report.drugs.length < 2) this.activeTab.set('drug-solution');
    Object.values(this.pages).forEach((paging) => paging.setPage(1));
  }

  /** A table that the report lacks is not one in which nothing was found. */
  protected noneText(table: ReportTable, text: string): string {
    return this.missingTables().has(table) ? texts.missingTable : text;
  }

  /**
   * Leaving the drug pairs ticks Y-Site and admixture, whatever was chosen before; syringe stays
   * as it is. Coming back to the pairs does not undo this.
   */
  protected setTab(tab: Tab): void {
    this.activeTab.set(tab);
    if (tab !== 'drug-drug') this.methods.update((methods) => ({ ...methods, admixture: true, ysite: true }));
  }

  protected toggleMethod(method: keyof MethodFilter): void {
    this.methods.update((methods) => ({ ...methods, [method]: !methods[method] }));
  }

  protected toggleOutcome(outcome: keyof CompatibilityFilter): void {
    this.filter.update((filter) => ({ ...filter, [outcome]: !filter[outcome] }));
  }

  protected togglePanel(name: string): void {
    this.openPanels.update((open) => {
      // A signal compares by reference, so the set is copied; changing the old one in place would
      // leave the view as it was.
      const changed = new Set(open);
      // delete() returns true if the name was in the set, so one call both closes an open panel
      // and tells whether a closed one has to be added.
      if (!changed.delete(name)) changed.add(name);
      return changed;
    });
  }

  protected openIvDetail({ documentIds, code: compatibility }: IvResultCell, accordionFrom: string): void {
    // The book's fields are spread first, so the values of the cell win over any field of the same
    // name.
    this.book.openUrl(buildMicromedexIvResultDetailRoute({ ...this.book.fields(), documentIds, compatibility, accordionFrom }));
  }

  protected openIvProduct({ productDocId = '', displayTitle }: IvReportDrug): void {
    this.book.openUrl(buildMicromedexIvProductRoute({ ...this.book.fields(), productDocId, displayTitle }));
  }

  protected onBack(): void {
    this.book.back(buildMicromedexIvRoute);
  }
}
