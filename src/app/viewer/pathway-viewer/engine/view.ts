/*
 * Turns the place a walk has reached into plain data for the page: title, texts, order set blocks,
 * choices and flags for the buttons. Nothing is stored here; the view is worked out anew from the
 * pathway and the walk. Texts are filled with values and have their links decorated before they
 * are handed over. Choices, contents and the state of the order sets are settled first, because
 * the title, the question and the end of the way depend on them.
 */
import { substitutePathwayVars, type FormulaContext } from './formula-context';
import { extensionOf, idsOf, isOrderSet, type Pathway } from './manifest';
import { questionKindOf, type FlowNode } from './order-set';
import { defaultChoiceLabel, pathwayPlainText, textOf } from './pathway-text';
import { decorateResourceLinks } from './resource-links';
import {
  canGoBackStep,
  choosableLinks,
  hasOrderSetUi,
  hasPendingAutoRoute,
  hasUnansweredOrderSetFields,
  questionsOf,
  type Walk,
} from './walk';
import type { Answer } from './walk-order-set';
import { answerKey, extensionFormulaAllows, formulaContext, labelOf, merged } from './way';

/** A step as the page shows it. Texts are HTML from outside. */
export interface StepView {
  progressLabel: string;
  /**
   * Whether there is a step to go back to, as the walk itself decides.
   */
  canGoBackStep: boolean;
  nodeTitleHtml: string;
  contents: readonly string[];
  orderSetBlocks: readonly OrderSetBlock[];
  hasOrderSetUi: boolean;
  orderSetCompleted: boolean;
  /**
   * True while the order set is neither completed nor short of an answer, so an emptied field
   * takes it back.
   */
  canOrderSetNext: boolean;
  questionHtml: string;
  choices: readonly PathwayChoice[];
  /** The way ends here: what it comes to can be reviewed. */
  showTerminalActions: boolean;
  /**
   * The way stops without a result: nothing leads on, there is no order set, and no step was taken
   * before.
   */
  showEndOfBranch: boolean;
}

export interface PathwayChoice {
  linkId: string;
  labelHtml: string;
  isPrimaryAction: boolean;
}

/** A text of an order set, or one of its questions. */
export interface OrderSetBlock {
  /** Its own among all questions of the pathway. */
  key: string;
  /**
   * The node of the manifest itself, not a copy.
   */
  node: FlowNode;
  kind: 'info' | 'radio' | 'select' | 'multi' | 'input';
  html: string;
  options: readonly OrderOptionView[];
  /** What was typed. */
  value: string;
  /**
   * Null means no limit, as for a range left empty or not a number.
   */
  min: number | null;
  max: number | null;
}

export interface OrderOptionView {
  /**
   * The index in the options of the node, which is what an answer holds.
   */
  place: number;
  labelHtml: string;
  labelText: string;
  isSelected: boolean;
}

const shownIn = (context: FormulaContext) => (html: string) => decorateResourceLinks(substitutePathwayVars(html, context));

export function viewStep(pathway: Pathway, walk: Walk): StepView {
  const node = pathway.nodes.get(walk.nodeId);
  const context = formulaContext(pathway, walk);
  const show = shownIn(context);
  const choices = buildChoices(pathway, walk);
  const contents = contentsOf(pathway, walk, context).map(show);
  const hasOrderSet = hasOrderSetUi(walk);
  // A route that is still to be taken by itself counts as a way on, even when there is nothing to
  // choose.
  const leadsOn = choices.length > 0 || hasPendingAutoRoute(pathway, walk);
  const isUnanswered = hasUnansweredOrderSetFields(walk);
  const question = textOf(node?.questionForChildren);
  // Without choices, the question has nothing to ask beside an order set, and a bare "Choose an
  // option:" has nothing to ask anywhere.
  const isHidden = !choices.length && (hasOrderSet || /^choose an option:?$/i.test(pathwayPlainText(question)));
  const questionHtml = isHidden ? '' : show(question);
  const title = show(textOf(node?.title) || textOf(node?.shortTitle));
  const around = { hasChoices: choices.length > 0, hasQuestion: !!questionHtml, hasBody: hasOrderSet || contents.length > 0 };
  // An order set has to be completed and still fully answered. Without one, any earlier step is
  // enough, so a first step that leads nowhere is an end of branch and not a result.
  const isDone = hasOrderSet ? walk.orderSetCompleted && !isUnanswered : walk.history.length > 0;
  return {
    progressLabel: `Step ${walk.history.length + 1}`,
    canGoBackStep: canGoBackStep(walk),
    nodeTitleHtml: shouldShowNodeTitle(title, around) ? title : '',
    contents,
    orderSetBlocks: hasOrderSet ? blocksOf(walk, context) : [],
    hasOrderSetUi: hasOrderSet,
    orderSetCompleted: walk.orderSetCompleted,
    canOrderSetNext: hasOrderSet && !walk.orderSetCompleted && !isUnanswered,
    questionHtml,
    choices,
    showTerminalActions: !leadsOn && isDone,
    showEndOfBranch: !leadsOn && !isDone && !hasOrderSet,
  };
}

/** A title that only repeats what stands below it takes room away. */
export function shouldShowNodeTitle(
  title: string,
  { hasChoices, hasQuestion, hasBody }: { hasChoices: boolean; hasQuestion: boolean; hasBody: boolean },
): boolean {
  const text = pathwayPlainText(title);
  const isShort = text.length >= 1 && text.length <= 160;
  // Centred titles count as headings at any length, others only when short and ending in a
  // question mark.
  const isHeading = /text-align\s*:\s*center/i.test(title) || (isShort && text.endsWith('?'));
  // "Is potassium high?" above an order set is therefore hidden, whatever choices follow.
  if (!title || (hasBody && isHeading)) return false;
  // With choices, the title stays only if it is all there is to read above the buttons.
  if (hasChoices) return !hasQuestion && !hasBody;
  // Without choices, a short title over a body gives way unless a question follows, while a long
  // one stays.
  return !(hasBody && !hasQuestion && isShort);
}

function buildChoices(pathway: Pathway, walk: Walk): PathwayChoice[] {
  return choosableLinks(pathway, walk).map(({ id }) => {
    const label = labelOf(pathway.nodes.get(id));
    // A link without a readable label gets "Start Pathway" on the first step and "Continue" later.
    const labelHtml = label || defaultChoiceLabel(!walk.history.length);
    // The pattern matches both default labels, and the same words when the manifest writes them
    // itself. Changing a default means changing it here too.
    return { linkId: id, labelHtml, isPrimaryAction: /^(start pathway|continue)$/i.test(pathwayPlainText(labelHtml)) };
  });
}

function contentsOf(pathway: Pathway, { nodeId }: Walk, context: FormulaContext): string[] {
  return idsOf(pathway.nodes.get(nodeId)?.extensionIds).flatMap((linkId) => {
    const link = pathway.nodes.get(linkId);
    const target = extensionOf(pathway, linkId);
    // Order sets are shown as blocks and summary links belong to the plan, so neither may appear
    // among the contents.
    if (!target || isOrderSet(target.extension) || link?.isSummaryLink || !extensionFormulaAllows(link, context)) return [];
    return textOf(target.extension.content) || [];
  });
}

/**
 * An empty text is caught first because Number('') is 0, which would turn a missing limit into a
 * real one.
 */
const numberOrNull = (text: string) => (text && Number.isFinite(Number(text)) ? Number(text) : null);

function blocksOf(walk: Walk, context: FormulaContext): OrderSetBlock[] {
  // Compared by identity, so this relies on the questions and the visible entries sharing the same
  // node objects.
  const asked = new Set(questionsOf(walk).map(({ node }) => node));
  return walk.sets.flatMap((set) => {
    // The texts of a set can also quote what was answered within that set.
    const show = shownIn(merged([context, set.answered]));
    // A question stays even without a text, since it still needs an answer; an info block without
    // words is dropped.
    return set.visible
      .filter(({ node, html }) => asked.has(node) || html.trim())
      .map(({ node, html, answer }): OrderSetBlock => {
        const kind = questionKindOf(node);
        // Other typed questions also become the kind "input" below, but their range is not passed
        // on.
        const isNumber = node.type === 'input';
        return {
          key: answerKey(set.id, node),
          node,
          kind: !kind ? 'info' : kind === 'typed' ? 'input' : (node.type as 'radio' | 'select' | 'multi'),
          html: show(html || node.description || (kind === 'typed' ? node.title : '')),
          options: optionsOf(node, answer, show),
          value: typeof answer === 'string' ? answer : '',
          min: isNumber ? numberOrNull(node.minRangeValue) : null,
          max: isNumber ? numberOrNull(node.maxRangeValue) : null,
        };
      });
  });
}

function optionsOf({ options }: FlowNode, answer: Answer | undefined, show: (html: string) => string): OrderOptionView[] {
  // Options without a label are left out, yet the others keep their places: with labels '' and
  // 'Ward', the single view has place 1, so the answer [1] still finds it.
  return options.flatMap(({ label }, place) => {
    if (!label) return [];
    const labelHtml = show(label);
    // A typed answer is a string and marks no option as selected.
    const isSelected = typeof answer === 'object' && answer.includes(place);
    return [{ place, labelHtml, labelText: pathwayPlainText(labelHtml), isSelected }];
  });
}
