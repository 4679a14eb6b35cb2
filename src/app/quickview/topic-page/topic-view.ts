/*
 * Turns one loaded topic into what its page shows: the menu, the open section, its cards and the
 * line on what is left out. A few writable signals hold the reader's choices, and the computed
 * ones combine them with the signals of ShownTopic, so that a change reaches the view without a
 * further call. The methods only move those choices; opening a section ends in setTab, which also
 * unfolds its menu group. The defaults for a role are read from the topic's model, so the model
 * has to be there before they are applied.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { prepareContentHtml } from '../../toolkit/html/prepare';
import { blocksOf } from '../cards/blocks';
import { extractForRole, roleHintOf } from '../cards/for-role';
import { cardOfBullet, flaggedFirst, quickAnswerCards, showCards } from '../cards/role-cards';
import {
  aiCardLimit,
  isSeniorRole,
  parserBulletLimit,
  readPreferredRole,
  writePreferredRole,
  type ZelvaneDepth,
  type ZelvaneRole,
} from '../cards/roles';
import { saysMore } from '../topic/bullets';
import { buildDepth3Snippet, collectRichMedia } from '../topic/rich-media';
import { examTab, isDrugMonograph, isExtraTab, isOnDoses, orderedTabsOf, tabIcon, tabsOf } from '../topic/tab-order';
import { readHtml } from '../../toolkit/html/read-html';
import type { ZelvaneTab } from '../topic/topic-model';
import { topicTexts } from '../texts';
import { ShownTopic } from './shown-topic';

const snippetBudget = { senior: 3600, other: 2800 } as const;
/**
 * Used both to cut the tables and to count the rest, so the two agree: of five tables four are
 * shown and one is told of.
 */
const mostTables = 4;

/** For whom and how deep the topic is cut, which section is open, and what that shows. */
@Injectable()
export class TopicView {
  private readonly topic = inject(ShownTopic);
  /**
   * Change it through setRole, which also stores the choice; setting the signal alone would be
   * forgotten at the next start.
   */
  readonly role = signal(readPreferredRole());
  readonly depth = signal<ZelvaneDepth>('30');
  readonly mode = signal<'clinical' | 'exam'>('clinical');
  /**
   * May be empty or name a section that this topic lacks; activeTab then falls back to the first
   * one.
   */
  readonly activeTabId = signal('');
  readonly tabBodyOpen = signal(false);
  readonly navClinicalOpen = signal(true);
  readonly navHeadingsOpen = signal(true);
  /**
   * Replaced by a new set at each reset, since a signal does not notice a change inside the same
   * set.
   */
  readonly flippedCards = signal<ReadonlySet<number>>(new Set());

  private readonly isSenior = computed(() => isSeniorRole(this.role()));
  private readonly tabs = computed(() => tabsOf(this.topic.model()));
  /**
   * Counts on tabsOf giving at least one section, because the readers below take fields from the
   * result without a check.
   */
  private readonly activeTab = computed(() => {
    const tabs = this.tabs();
    return tabs.find(({ id }) => id === this.activeTabId()) ?? tabs[0];
  });

  /** The menu: both groups with their sections. */
  readonly groups = computed(() => {
    const model = this.topic.model();
    const isDrug = isDrugMonograph(model);
    const tabs = orderedTabsOf(model, this.isSenior()).map((tab) => ({ ...tab, icon: tabIcon(tab, isDrug) }));
    const [clinical, headings] = [false, true].map((wanted) => tabs.filter((tab) => isExtraTab(tab, model) === wanted));
    // The groups carry the open signals themselves and not their values, so folding a group does
    // not build the menu anew. A group without sections is dropped.
    return [
      { name: 'Clinical', isOpen: this.navClinicalOpen, tabs: clinical },
      { name: 'Topic headings', isOpen: this.navHeadingsOpen, tabs: headings },
    ].filter((group) => group.tabs.length);
  });

  readonly roleHint = computed(() => roleHintOf(this.topic.extract(), this.role()));
  readonly extract = computed(() => {
    const extract = this.topic.extract();
    return extract && extractForRole(extract, this.role());
  });

  private readonly quickCards = computed(() => {
    const { id, bullets } = this.activeTab();
    const [role, depth] = [this.role(), this.depth()];
    const isShown = id === 'quick' && depth !== 'full';
    // An empty list goes in where the cards do not belong, so cards and warningsLeft can be read
    // for whatever section is open.
    return showCards(isShown ? quickAnswerCards(this.topic.extract(), bullets, role, depth) : [], aiCardLimit(role, depth));
  });
  private readonly ownCards = computed(() => {
    const { id, bullets } = this.activeTab();
    const isShown = id !== 'quick' && this.depth() !== 'full';
    // Warnings are moved to the front before the limit cuts, so an ordinary bullet is dropped
    // before a warning is. What is still cut is counted in warningsLeft.
    return showCards(isShown ? flaggedFirst(bullets).map(cardOfBullet) : [], parserBulletLimit(this.role(), this.depth()));
  });
  readonly visibleAiCards = computed(() => this.quickCards().cards);
  readonly visibleParserBullets = computed(() => {
    const { cards } = this.ownCards();
    // Where the extract takes the place of the section's own bullets, the warnings among them
    // stay: under "diagnosis" the card "Do not puncture." remains and the advice on the fluid
    // goes.
    return this.blocks().showParserFallback ? cards : cards.filter(({ flag }) => flag);
  });
  /** Whether anything of the section itself stands there, beside what was drawn out of the whole topic. */
  readonly showsOwnWords = computed(() => {
    const { showRichMedia, showDepth3Snippet, showHtml } = this.blocks();
    return showRichMedia || showDepth3Snippet || showHtml || this.visibleParserBullets().length > 0;
  });
  /** Amounts that the topic does not hold, where cards stand that were drawn out of it. */
  readonly unknownMeasures = computed(() => {
    const { showExam, showAiQuick, showAiDiagnosis, showAiTreatment, showAiDrugs, showAiAlgorithm } = this.blocks();
    const showsExtract = showExam || showAiQuick || showAiDiagnosis || showAiTreatment || showAiDrugs || showAiAlgorithm;
    return showsExtract ? this.topic.unknownMeasures() : [];
  });
  /** What the open section's short view leaves out. */
  readonly leftOut = computed(() => {
    const { showExam, showHtml, showMoreDoses, showRichMedia } = this.blocks();
    if (showExam || showHtml || this.depth() === 'full') return '';
    const warnings = this.quickCards().warningsLeft + this.ownCards().warningsLeft;
    const { length } = this.richMedia().tables;
    // Without the table block every table counts as left out. With it, those past the fourth do,
    // and a section with one table gives 0 and not -3.
    return topicTexts.leftOut(warnings, showRichMedia ? Math.max(0, length - mostTables) : length, showMoreDoses);
  });

  /**
   * True when the limit dropped bullets or when the section holds a table or a text that no bullet
   * repeats, such as a plain paragraph of 421 letters. The second test parses the section again
   * and runs only if the first fails.
   */
  private readonly isCut = computed(() => {
    const { bullets, html } = this.activeTab();
    return this.ownCards().cards.length < bullets.length || saysMore(html, bullets);
  });

  readonly tabHtml = computed(() => prepareContentHtml(this.activeTab().html));
  readonly depth3SnippetHtml = computed(() => {
    const budget = this.isSenior() ? snippetBudget.senior : snippetBudget.other;
    // May come out empty when the budget is too small; blocks then learns through hasSnippet that
    // there is nothing to show.
    return prepareContentHtml(buildDepth3Snippet(this.activeTab().html, budget));
  });
  /**
   * Kept as one computed value, so the tables, the links and the count of what is left out share a
   * single pass over the section.
   */
  private readonly richMedia = computed(() => collectRichMedia(this.activeTab().html));
  readonly richMediaTablesHtml = computed(() => prepareContentHtml(this.richMedia().tables.slice(0, mostTables).join('')));
  readonly heading = computed(() => this.activeTab().heading);
  readonly richMediaLinks = computed(() => this.richMedia().links);

  /**
   * Counts ownCards and not visibleParserBullets: the latter reads blocks, and a computed signal
   * that comes to depend on itself throws in Angular.
   */
  readonly blocks = computed(() => {
    const tab = this.activeTab();
    return blocksOf({
      tab,
      depth: this.depth(),
      isSenior: this.isSenior(),
      isFirstTreatment: this.tabs().find(({ kind }) => kind === 'treatment') === tab,
      isOnDoses: isOnDoses(tab),
      extract: this.extract(),
      extractFailed: this.topic.aiStatus() === 'error',
      quickCards: this.visibleAiCards().length,
      bullets: this.ownCards().cards.length,
      isCut: this.isCut(),
      hasSnippet: !!this.depth3SnippetHtml(),
      hasTables: !!this.richMediaTablesHtml(),
      hasLinks: this.richMediaLinks().length > 0,
    });
  });

  isTabExpanded(id: string): boolean {
    // Compares with the section in effect and not with activeTabId, so the first section counts as
    // open when the stored id matches none.
    return this.tabBodyOpen() && this.activeTab().id === id;
  }

  /** A topic begins with its menu, every section closed. */
  begin(): void {
    this.mode.set('clinical');
    this.flippedCards.set(new Set());
    this.navClinicalOpen.set(true);
    this.navHeadingsOpen.set(true);
    this.tabBodyOpen.set(false);
    // Sets the section's id directly. Going through setTab would open the body that was closed a
    // line before.
    this.applyRoleDefaults();
  }

  setRole(role: ZelvaneRole): void {
    this.role.set(role);
    writePreferredRole(role);
    this.mode.set('clinical');
    this.flippedCards.set(new Set());
    this.applyRoleDefaults();
    // Unlike begin, a change of role leaves a section open: the default one that applyRoleDefaults
    // has just chosen.
    this.setTab(this.activeTabId());
  }

  setMode(mode: 'clinical' | 'exam'): void {
    this.mode.set(mode);
    // Leaving the exam goes to the default section only if the exam section is still the active
    // one; a section picked meanwhile is kept.
    if (mode === 'exam') this.setTab(examTab.id);
    else if (this.activeTabId() === examTab.id) this.setTab(this.resolveDefaultTabId());
  }

  toggleTab(id: string): void {
    if (this.isTabExpanded(id)) this.tabBodyOpen.set(false);
    else this.setTab(id);
  }

  setTab(id: string): void {
    // Must come before activeTab is read below, or the group of the section before would be
    // unfolded.
    this.activeTabId.set(id);
    this.tabBodyOpen.set(true);
    const group = isExtraTab(this.activeTab(), this.topic.model()) ? this.navHeadingsOpen : this.navClinicalOpen;
    group.set(true);
  }

  /** Opens the section that holds a place of the topic, else one of that name. */
  openSectionOf(place: string): void {
    const name = place.toLowerCase();
    const holds = ({ html }: ZelvaneTab) => {
      const page = readHtml(html);
      // The place is compared as written, since ids distinguish capitals; only the search by name
      // uses the lower-case form.
      return !!page.getElementById(place) || page.getElementsByName(place).length > 0;
    };
    // Part of a name is enough: "contra" finds the id "extra-contraindications". The first match
    // in the order of the sections wins.
    const isNamed = ({ sourceTitle, label, id }: ZelvaneTab) =>
      [sourceTitle, label, id].some((text) => text.toLowerCase().includes(name));
    // All sections are searched for the place before any is tried by name, so a mere likeness of
    // words cannot win over the real target. If both searches fail, the open section stays as it
    // is.
    const tab = this.tabs().find(holds) ?? this.tabs().find(isNamed);
    if (tab) this.setTab(tab.id);
  }

  private applyRoleDefaults(): void {
    const isDrug = isDrugMonograph(this.topic.model());
    // Being senior outweighs the kind of topic: a senior gets three minutes even for a drug,
    // others get a drug in full and the rest at 30 seconds.
    this.depth.set(this.isSenior() ? '3' : isDrug ? 'full' : '30');
    this.activeTabId.set(this.resolveDefaultTabId());
  }

  private resolveDefaultTabId(): string {
    const tabs = this.topic.model()?.tabs ?? [];
    const algorithm = this.isSenior() && tabs.find(({ kind }) => kind === 'algorithm');
    // A senior starts at the algorithm if there is one. Otherwise the first section of the model
    // is taken, and "quick" while there is no model or it has no sections.
    return (algorithm || tabs[0])?.id ?? 'quick';
  }
}
