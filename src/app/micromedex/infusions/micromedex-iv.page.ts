/*
 * Collects the drugs, and optionally one solution, whose compatibility is to be looked up, and
 * hands them to the results page through IvResultsStore. Two PickSearch fields share search(),
 * which turns either form of reply into agents. The chosen result type goes into each search and
 * into the catalogue request that supplies the counts. viewCompatibility() checks that there is
 * enough to compare, writes the selection to the store and only then opens the results. On the way
 * back, takeUp() restores the picks from the same store.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { addIcons } from 'ionicons';
import { arrowForwardOutline, closeOutline, funnelOutline, informationCircleOutline, refreshOutline } from 'ionicons/icons';
import { isReturning } from '../../core/back/back-stack';
import { latestRequest } from '../../core/state/latest-request';
import { readEntries, textOf, textsOf } from '../../core/transport/replies';
import { DialogsService } from '../../core/ui/dialogs.service';
import { leaveEntry } from '../../core/ui/lists/leave-entry';
import { SharedModule } from '../../core/ui/shared.module';
import { buildMicromedexRoute } from '../../library/drug-references/drug-routes';
import type { IvSelectedAgent } from '../micromedex-records';
import { asReply, MicromedexService } from '../micromedex.service';
import { ModuleBook } from '../module-book';
import { ModuleHeadComponent } from '../module-head.component';
import { PickSearch, type Answer } from '../../core/ui/pick-search';
import { infusionTexts as texts } from '../texts';
import { AgentFieldComponent } from './agent-field.component';
import { folded } from './compatibility';
import { IvResultsStore, type IvResultsSelection } from './iv-results.store';

/**
 * The constant assertion keeps the keys literal, so that ResultType is derived from this list. A
 * type added here appears in the action sheet too.
 */
const resultTypes = [
  { key: 'ysite', label: 'Y-Site' },
  { key: 'admixture', label: 'Admixture' },
  { key: 'solution', label: 'Solution' },
  { key: 'syringe', label: 'Syringe' },
] as const;
type ResultType = (typeof resultTypes)[number]['key'];

/**
 * The keys are more than names for texts: search() sends them to the service as agentKind.
 */
const kinds = {
  drug: {
    failed: 'Drug search failed.',
    about: 'Search and add IV drugs. You can add more than one drug before viewing compatibility.',
  },
  solution: {
    failed: 'Solution search failed.',
    about: 'Optionally select an IV solution to check compatibility with the selected drugs.',
  },
} as const;

/** Where infusions are picked that are to share a line. */
@Component({
  selector: 'app-micromedex-iv',
  imports: [AgentFieldComponent, ModuleHeadComponent, SharedModule],
  providers: [ModuleBook],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './micromedex-iv.page.html',
  styleUrls: ['../picking.css', './micromedex-iv.page.css'],
})
export class MicromedexIvPage {
  private readonly micromedex = inject(MicromedexService);
  private readonly dialogs = inject(DialogsService);
  private readonly store = inject(IvResultsStore);
  private readonly book = inject(ModuleBook);
  private readonly requests = latestRequest();

  protected readonly texts = texts;
  protected readonly leaveEntry = leaveEntry;
  /**
   * Read at the moment a search or a catalogue request starts, so a change takes effect from the
   * next one on.
   */
  private readonly resultType = signal<ResultType>('ysite');
  protected readonly resultTypeLabel = computed(() => resultTypes.find(({ key }) => key === this.resultType())?.label);
  protected readonly selectedDrugs = signal<readonly IvSelectedAgent[]>([]);
  protected readonly selectedSolution = signal<IvSelectedAgent | null>(null);
  /**
   * Stays at zero until a catalogue has loaded. A later load that fails leaves the last counts
   * standing.
   */
  private readonly counts = signal({ drugCount: 0, solutionCount: 0 });
  protected readonly checkError = signal('');
  protected readonly drugSearch = new PickSearch<IvSelectedAgent>((query) => this.search(query, 'drug'));
  protected readonly solutionSearch = new PickSearch<IvSelectedAgent>((query) => this.search(query, 'solution'));

  /**
   * Leaves out what is picked already. It depends on selectedDrugs too, so a drug that is removed
   * comes back among the suggestions without a new search.
   */
  protected readonly drugSuggestions = computed(() =>
    this.drugSearch.suggestions().filter((agent) => !this.isDrugAlreadySelected(agent)),
  );
  /** The database has them; they are picked already. */
  protected readonly allDrugsPicked = computed(() => !this.drugSuggestions().length && this.drugSearch.suggestions().length > 0);
  /**
   * One number with three meanings. With text in the field it counts the suggestions left; without
   * text, the picked drugs; with none picked, the drugs in the catalogue. Two picked drugs and an
   * empty field give 2, even if the catalogue has 500.
   */
  protected readonly displayedDrugCount = computed(() => {
    if (this.drugSearch.text().trim()) return this.drugSuggestions().length;
    return this.selectedDrugs().length || this.counts().drugCount;
  });
  protected readonly displayedSolutionCount = computed(() =>
    this.solutionSearch.text().trim() ? this.solutionSearch.suggestions().length : this.counts().solutionCount,
  );
  /**
   * Two drugs make a pair, and so do one drug and a solution. One drug alone or a solution alone
   * is not enough.
   */
  protected readonly canViewCompatibility = computed(
    () => this.selectedDrugs().length > 1 || (this.selectedDrugs().length > 0 && !!this.selectedSolution()),
  );

  constructor() {
    addIcons({
      arrowForwardOutline,
      closeOutline,
      funnelOutline,
      informationCircleOutline,
      refreshOutline,
    });
    this.book.query.subscribe(() => void this.loadCatalog());
    // The browser's Forward takes the page away that it leaves. Its Back brings a new one, which finds what was picked.
    if (isReturning(inject(Router))) this.takeUp(this.store.peek());
  }

  private takeUp(left: IvResultsSelection | null): void {
    if (!left) return;
    const { drugs, solutionAgent: agent, solutionLabel: displayTitle } = left;
    this.selectedDrugs.set(drugs);
    // A stored selection writes "no solution" as an empty agent, which has to become null again,
    // or canViewCompatibility would count it as a pick.
    this.selectedSolution.set(agent ? { agent, displayTitle } : null);
  }

  private async search(query: string, agentKind: keyof typeof kinds): Promise<Answer<IvSelectedAgent>> {
    const options = { agentKind, resultType: this.resultType() };
    const reply = await asReply(this.micromedex.searchIvAgents(query, options, this.book.context()));
    // An entry without an agent is dropped, because the agent is the key for everything later; a
    // missing title is replaced by the agent.
    const hits = readEntries(reply.hits, ({ agent: key, displayTitle }) => {
      const agent = textOf(key);
      return agent ? { agent, displayTitle: textOf(displayTitle) || agent } : null;
    });
    // The plain names are used only where there is no list of hits at all. An empty list of hits
    // is an answer in itself and gives no items.
    const items = hits ?? (reply.agents && textsOf(reply.agents).map((agent) => ({ agent, displayTitle: agent })));
    // An answer without either list does not say that there are none.
    return reply.success && items ? { items } : { error: reply.error || kinds[agentKind].failed };
  }

  /**
   * The same title or the same agent is enough to count as picked, both compared in folded form. A
   * candidate without a title is compared by its agent instead.
   */
  protected isDrugAlreadySelected({ agent, displayTitle }: IvSelectedAgent): boolean {
    return this.selectedDrugs().some(
      (drug) => folded(drug.displayTitle) === folded(displayTitle || agent) || folded(drug.agent) === folded(agent),
    );
  }

  protected selectDrug(agent: IvSelectedAgent): void {
    // Keeps the list free of duplicates even when the caller has not filtered the suggestions.
    if (this.isDrugAlreadySelected(agent)) return;
    this.selectedDrugs.update((drugs) => [...drugs, agent]);
    this.drugSearch.clear();
    this.checkError.set('');
  }

  /**
   * Removes by position in the list, so the place must come from the list as it is now; one that
   * does not exist removes nothing.
   */
  protected removeDrug(place: number): void {
    this.selectedDrugs.update((drugs) => drugs.filter((_, index) => index !== place));
    this.checkError.set('');
  }

  protected selectSolution(agent: IvSelectedAgent): void {
    this.selectedSolution.set(agent);
    this.solutionSearch.clear();
    this.checkError.set('');
  }

  protected clearSolution(): void {
    this.selectedSolution.set(null);
    this.solutionSearch.clear();
  }

  protected async openResultTypeSheet(): Promise<void> {
    // Returns the handler for one button. The type is set before the catalogue loads, because
    // loadCatalog() reads it straight away.
    const choose = (key: ResultType) => () => {
      this.resultType.set(key);
      void this.loadCatalog();
    };
    const buttons = resultTypes.map(({ key, label }) => ({ text: label, handler: choose(key) }));
    await this.dialogs.actionSheet({ header: texts.typeHeader, buttons, htmlAttributes: { dir: 'ltr' } });
  }

  private async loadCatalog(): Promise<void> {
    const isCurrent = this.requests.begin();
    const { success, result } = await asReply(this.micromedex.getIvCatalog(this.resultType(), this.book.context()));
    // The counts are only a hint, so a failed or overtaken reply is passed over in silence and
    // checkError stays untouched.
    if (!isCurrent() || !success || !result) return;
    // Number() accepts counts that arrive as text: "12" becomes 12. Missing or unreadable ones
    // become NaN and then 0.
    this.counts.set({ drugCount: Number(result.drugCount) || 0, solutionCount: Number(result.solutionCount) || 0 });
  }

  protected showInfo(header: string, kind: keyof typeof kinds): void {
    void this.dialogs.inform(header, kinds[kind].about, texts.ok);
  }

  /**
   * Empties both fields and all picks but keeps the result type, for which the counts are then
   * loaded again.
   */
  protected onRefresh(): void {
    this.drugSearch.clear();
    this.clearSolution();
    this.selectedDrugs.set([]);
    this.checkError.set('');
    void this.loadCatalog();
  }

  protected viewCompatibility(): void {
    if (!this.canViewCompatibility()) return this.checkError.set(texts.needsMore);
    const solution = this.selectedSolution();
    // Asks each field for text that was typed but not picked. The callbacks tell what counts as
    // picked, so that finished picks are not reported as left over.
    const leftOver = [
      this.drugSearch.leftOver((drug) => this.isDrugAlreadySelected(drug)),
      this.solutionSearch.leftOver(({ agent }) => agent === solution?.agent),
    ];
    // The store has to be filled before the page opens, since the results page takes its selection
    // from there and shows an error if it finds no drugs.
    this.store.set({
      ...this.book.fields(),
      drugs: this.selectedDrugs(),
      solutionAgent: solution?.agent ?? '',
      solutionLabel: solution?.displayTitle ?? '',
      notPicked: leftOver.filter(Boolean).join(', '),
    });
    this.book.open('iv/results');
  }

  protected onBack(): void {
    this.book.back(buildMicromedexRoute);
  }
}
