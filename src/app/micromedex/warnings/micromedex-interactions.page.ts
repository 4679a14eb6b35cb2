/*
 * Lets the reader pick drugs and allergies, has the database check them, and shows the warnings by
 * category. The two searches offer entries, picking changes the selection, and analyze sends a
 * snapshot of it and keeps that snapshot with the result. Comparing the snapshot with the present
 * selection and mode tells whether the result still fits. An effect copies the selection, the
 * result and the open categories into a store, from which a returning page takes them up again.
 */
import { ChangeDetectionStrategy, Component, computed, DestroyRef, effect, inject, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  chevronDownOutline,
  chevronUpOutline,
  closeOutline,
  informationCircleOutline,
  refreshOutline,
} from 'ionicons/icons';
import { take } from 'rxjs';
import { isReturning } from '../../core/back/back-stack';
import { latestRequest } from '../../core/state/latest-request';
import { leaveEntry, leaveOffers } from '../../core/ui/lists/leave-entry';
import { SearchFieldComponent } from '../../core/ui/lists/search-field.component';
import { SharedModule } from '../../core/ui/shared.module';
import { buildMicromedexInteractionDetailRoute, buildMicromedexRoute } from '../../library/drug-references/drug-routes';
import type { OfflineMode } from '../../library/records/reader-navigation';
import type { MicromedexAllergy, MicromedexInteractionDrug } from '../micromedex-records';
import { asReply, MicromedexService } from '../micromedex.service';
import { ModuleBook } from '../module-book';
import { ModuleHeadComponent } from '../module-head.component';
import { PickSearch } from '../../core/ui/pick-search';
import { readEntries, textOf } from '../../core/transport/replies';
import { checkerTexts as texts } from '../texts';
import { LeftCheckStore } from './left-check.store';
import { ScrollWake } from './scroll-wake';
import { severityClass } from './severity';
import {
  countOf,
  shownCategories,
  unansweredCategories,
  type CheckedSelection,
  type CheckResult,
  type ShownWarning,
} from './warning-check';

/**
 * A key for comparing selections regardless of the order of picking: drugs 7 and 3 give "drug
 * 3,drug 7". The prefix keeps a drug and an allergy with the same number apart. An empty selection
 * gives an empty string, on which canClear relies.
 */
const idsOf = ({ drugs, allergies }: CheckedSelection) =>
  [...drugs.map(({ moblId }) => `drug ${moblId}`), ...allergies.map(({ allergyId }) => `allergy ${allergyId}`)].sort().join();

/** Checks drugs against each other, the patient's allergies, food, alcohol and laboratory values. */
@Component({
  selector: 'app-micromedex-interactions',
  imports: [ModuleHeadComponent, SearchFieldComponent, SharedModule],
  providers: [ModuleBook],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './micromedex-interactions.page.html',
  styleUrls: ['./severity.css', '../picking.css', './micromedex-interactions.page.css'],
})
export class MicromedexInteractionsPage {
  private readonly micromedex = inject(MicromedexService);
  private readonly book = inject(ModuleBook);
  private readonly store = inject(LeftCheckStore);
  private readonly requests = latestRequest();
  private readonly content = viewChild(IonContent);
  /**
   * Gets a function and not the element, because the content is not there yet while the fields are
   * being set up.
   */
  private readonly scrollWake = new ScrollWake(() => this.content()?.getScrollElement());

  protected readonly texts = texts;
  protected readonly severityClass = severityClass;
  protected readonly countOf = countOf;
  protected readonly leaveEntry = leaveEntry;
  protected readonly leaveOffers = leaveOffers;
  /**
   * The mode and the folder are worked out for each search, so a book that has since been
   * downloaded is taken into account.
   */
  protected readonly drugSearch = new PickSearch<MicromedexInteractionDrug>(async (query) => {
    const reply = await asReply(this.micromedex.searchInteractionDrugs(query, this.book.context()));
    this.scrollWake.schedule();
    // An entry without an id could be neither compared nor checked, so null is returned for it.
    // One without a title shows its id.
    const drugs = readEntries(reply.drugs, ({ moblId, title }) => {
      const id = textOf(moblId);
      return id ? { moblId: id, title: textOf(title) || id } : null;
    });
    // Needs both a success and a readable list. A reply that says success but holds no list is
    // shown as a failed search, not as an empty one.
    return reply.success && drugs ? { items: drugs } : { error: reply.error || texts.searchFailed };
  });
  protected readonly allergySearch = new PickSearch<MicromedexAllergy>(async (query) => {
    const reply = await asReply(this.micromedex.searchInteractionAllergies(query, this.book.context()));
    this.scrollWake.schedule();
    // Works like the drug search but keeps the entry's other fields, replacing just the id and the
    // name.
    const allergies = readEntries(reply.allergies, (allergy) => {
      const allergyId = textOf(allergy['allergyId']);
      return allergyId ? { ...allergy, allergyId, displayName: textOf(allergy['displayName']) || allergyId } : null;
    });
    return reply.success && allergies ? { items: allergies } : { error: reply.error || texts.allergySearchFailed };
  });
  protected readonly selectedDrugs = signal<readonly MicromedexInteractionDrug[]>([]);
  protected readonly selectedAllergies = signal<readonly MicromedexAllergy[]>([]);
  protected readonly analyzing = signal(false);
  protected readonly analyzeError = signal('');
  protected readonly result = signal<CheckResult | null>(null);
  private readonly expandedCategories = signal<ReadonlySet<string>>(new Set());
  /**
   * Made anew when a list changes and otherwise the same object. The lists are replaced and not
   * altered in place, so a selection held by a result stays as it was asked.
   */
  private readonly selection = computed(() => ({ drugs: this.selectedDrugs(), allergies: this.selectedAllergies() }));
  protected readonly canAnalyze = computed(() => this.selectedDrugs().length > 0 && !this.analyzing());
  protected readonly canClear = computed(() => !this.analyzing() && (!!idsOf(this.selection()) || !!this.result()));
  /**
   * Taking a drug out and adding it again leaves this false, as the ids are the same in the end.
   * With a result for drugs 3 and 7, adding drug 9 makes it true, and removing it makes it false
   * again.
   */
  protected readonly hasChanged = computed(() => {
    const result = this.result();
    return !!result && idsOf(result.asked) !== idsOf(this.selection());
  });

  private readonly mode = signal<OfflineMode | null>(null);
  /**
   * Stays false until both a mode and a result are known. A result read online turns stale here
   * once the mode becomes offline, even if the selection is unchanged.
   */
  protected readonly isOfOtherCopy = computed(() => !!this.mode() && !!this.result() && this.result()?.mode !== this.mode());

  /** What was typed and led to no pick: the reader may believe that it is checked as well. */
  private readonly notPicked = computed(() =>
    [
      this.drugSearch.leftOver((drug) => this.isPickedDrug(drug)),
      this.allergySearch.leftOver((allergy) => this.isPickedAllergy(allergy)),
    ]
      .filter(Boolean)
      .join(', '),
  );

  constructor() {
    addIcons({
      alertCircleOutline,
      chevronDownOutline,
      chevronUpOutline,
      closeOutline,
      informationCircleOutline,
      refreshOutline,
    });
    // The subscription has no handler, yet it is needed: reading the address into the book's
    // fields happens as a side effect of this stream.
    this.book.query.subscribe();
    // The address that names the book comes after the page.
    if (isReturning(inject(Router))) this.book.query.pipe(take(1)).subscribe(() => this.takeUp());
    // Runs again when the selection, the result, the open categories or the book's fields change,
    // since keep reads those signals.
    effect(() => this.keep());
    inject(DestroyRef).onDestroy(() => this.scrollWake.stop());
  }

  /** The connection may have gone meanwhile, and the package answers from now on. */
  ionViewWillEnter(): void {
    // The context is worked out afresh on entering, so isOfOtherCopy can warn without a new check.
    this.mode.set(this.book.context().mode);
  }

  /**
   * Does nothing when the store holds no entry for this book. The result comes back with its own
   * snapshot and mode, so hasChanged and isOfOtherCopy work for it as before.
   */
  private takeUp(): void {
    const left = this.store.peek(this.book.fields().bookId);
    if (!left) return;
    this.selectedDrugs.set(left.selection.drugs);
    this.selectedAllergies.set(left.selection.allergies);
    this.result.set(left.result);
    this.expandedCategories.set(left.expandedCategories);
  }

  private keep(): void {
    // The signals are read here, before anything else, so that the effect depends on each of them.
    const [selection, result, expandedCategories] = [this.selection(), this.result(), this.expandedCategories()];
    this.store.set(this.book.fields().bookId, { selection, result, expandedCategories });
  }

  protected isPickedDrug({ moblId }: MicromedexInteractionDrug): boolean {
    return this.selectedDrugs().some((drug) => drug.moblId === moblId);
  }

  protected isPickedAllergy({ allergyId }: MicromedexAllergy): boolean {
    return this.selectedAllergies().some((allergy) => allergy.allergyId === allergyId);
  }

  protected addDrug(drug: MicromedexInteractionDrug): void {
    // A second pick of the same drug changes nothing and leaves the search as it is. This keeps
    // the ids in the list unique, on which removal by id depends.
    if (this.isPickedDrug(drug)) return;
    this.selectedDrugs.update((drugs) => [...drugs, drug]);
    this.drugSearch.clear();
    this.scrollWake.schedule();
  }

  protected addAllergy(allergy: MicromedexAllergy): void {
    if (this.isPickedAllergy(allergy)) return;
    this.selectedAllergies.update((allergies) => [...allergies, allergy]);
    this.allergySearch.clear();
    this.scrollWake.schedule();
  }

  protected removeDrug(moblId: string): void {
    // The result is left standing; hasChanged then tells that it no longer belongs to the
    // selection.
    this.selectedDrugs.update((drugs) => drugs.filter((drug) => drug.moblId !== moblId));
    this.scrollWake.schedule();
  }

  protected removeAllergy(allergyId: string): void {
    this.selectedAllergies.update((allergies) => allergies.filter((allergy) => allergy.allergyId !== allergyId));
    this.scrollWake.schedule();
  }

  protected clearAll(): void {
    this.drugSearch.clear();
    this.allergySearch.clear();
    this.selectedDrugs.set([]);
    this.selectedAllergies.set([]);
    this.result.set(null);
    this.analyzeError.set('');
    this.scrollWake.schedule();
  }

  /**
   * Runs one check from snapshot to result. What the answer is judged against is fixed before the
   * wait, because the reader can go on picking and typing meanwhile.
   */
  protected async analyze(): Promise<void> {
    const asked = this.selection();
    // Allergies alone are not enough for a check. An earlier result stays on the page in this
    // case.
    if (!asked.drugs.length) return this.analyzeError.set(texts.needsDrug);
    const isCurrent = this.requests.begin();
    this.analyzing.set(true);
    this.analyzeError.set('');
    // The old result goes before the new one is asked for, so that a failed check does not leave
    // old warnings beside its error.
    this.result.set(null);
    this.expandedCategories.set(new Set());
    const moblIds = asked.drugs.map(({ moblId }) => moblId);
    const allergyIds = asked.allergies.map(({ allergyId }) => allergyId);
    // Taken now, so text typed during the wait is not reported as part of this check.
    const notPicked = this.notPicked();
    // One context serves the request and the result, so the mode noted with the result is the one
    // that was asked for.
    const context = this.book.context();
    this.mode.set(context.mode);
    const reply = await asReply(this.micromedex.checkInteractions(moblIds, allergyIds, context));
    // A later check has taken over and will reset analyzing itself.
    if (!isCurrent()) return;
    this.analyzing.set(false);
    if (reply.success) {
      const categories = shownCategories(asked, reply);
      // Worked out from what was asked and what will be shown, so that silence about a category is
      // told to the reader and not taken for an absence of warnings.
      const unanswered = unansweredCategories(asked, categories).join(', ');
      this.result.set({ asked, mode: context.mode, notPicked, categories, unanswered, notice: textOf(reply.notice) });
    } else this.analyzeError.set(reply.error || texts.checkFailed);
    this.scrollWake.schedule();
  }

  protected toggleCategory(type: string): void {
    this.expandedCategories.update((open) => {
      // A copy is changed, because a signal that gets the same set back sees no change.
      const changed = new Set(open);
      // Set.delete answers whether the entry was there: an open category is closed by the call
      // itself, a closed one is added.
      if (!changed.delete(type)) changed.add(type);
      return changed;
    });
    this.scrollWake.schedule();
  }

  protected isCategoryExpanded(type: string): boolean {
    return this.expandedCategories().has(type);
  }

  protected openDetail({ warningId, label, type: interactionType }: ShownWarning): void {
    // The label and the kind travel in the address together with the number, since the detail page
    // uses them for its rows.
    this.book.openUrl(buildMicromedexInteractionDetailRoute({ ...this.book.fields(), warningId, label, interactionType }));
  }

  protected onBack(): void {
    // The route of the module's home for the same book is the fallback handed to the back
    // navigation.
    this.book.back(buildMicromedexRoute);
  }
}
