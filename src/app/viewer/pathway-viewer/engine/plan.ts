/*
 * Builds the Assessment and Plan for the step at which a walk stands. One function gathers the
 * parts in a fixed order: medicines with their disclaimer, the summary with the advice of this
 * step, then the abbreviations. The HTML form and the pasted form both start from these parts, so
 * they cannot differ in what they say. Medicines and advice come from the order sets of the
 * current step, while summaries come from the whole way to it. Texts are filled with values first
 * and then lose their resource links.
 */
import { escapeHtml } from '../../../toolkit/html/escape-html';
import { htmlToPlainText } from '../../../toolkit/html/plain-text';
import { readHtml } from '../../../toolkit/html/read-html';
import { substituteAllOrNothing, substitutePathwayVars, type FormulaContext } from './formula-context';
import { extensionOf, idsOf, isOrderSet, type Pathway } from './manifest';
import { questionKindOf, readOrderSet, type FlowOption } from './order-set';
import { pathwayPlainText, textOf } from './pathway-text';
import { unlinkResourceReferences } from './resource-links';
import { planTexts } from '../texts';
import { questionsOf, type Walk } from './walk';
import { extensionFormulaAllows, formulaContext, wayOf } from './way';

/** What an Assessment and Plan is made of. */
interface PlanPart {
  /**
   * Plain text, escaped when it is put into the page. When empty, the part goes without a heading.
   */
  heading: string;
  html: string;
}

const headed = ({ heading, html }: PlanPart) =>
  heading ? `<h3 class="pathway-ap-heading">${escapeHtml(heading)}</h3>${html}` : html;

/** The same words once, whatever their markup. */
function onlyNew(pieces: readonly string[]): string[] {
  // Starting with the empty text drops pieces that show no words, such as an empty paragraph.
  const met = new Set(['']);
  return pieces.filter((piece) => {
    const text = pathwayPlainText(piece).toLowerCase();
    // add returns the set itself, which is truthy, so a new text is noted and kept in one
    // expression.
    return !met.has(text) && met.add(text);
  });
}

export function buildAssessmentPlanHtml(pathway: Pathway, walk: Walk): string {
  return partsOf(pathway, walk).map(headed).join('\n');
}

/** The plan as the clinician pastes it into a record. */
export function assessmentPlanText(pathway: Pathway, walk: Walk, clinicianNotes: string): string {
  // Notes made of nothing but space add no part, not even a heading.
  const notes = clinicianNotes.trim();
  // Each part is turned into text by itself, so that exactly one blank line can be put between
  // parts. The notes skip this step: a typed "<130" must not be read as a tag.
  const parts = partsOf(pathway, walk).map((part) => htmlToPlainText(headed(part)));
  return [...parts, ...(notes ? [`${planTexts.notes}\n${notes}`] : [])].join('\n\n');
}

function partsOf(pathway: Pathway, walk: Walk): PlanPart[] {
  const context = formulaContext(pathway, walk);
  const fill = (html: string) => unlinkResourceReferences(substitutePathwayVars(html, context));
  const medications = onlyNew(collectSelectedMedications(walk).map(fill));
  const summaries = collectPathSummaryItems(pathway, walk).map(unlinkResourceReferences);
  // Unlike fill, this drops a text whose values are not all known, so the plan never shows advice
  // with a gap in it.
  const fillWhole = (html: string) => unlinkResourceReferences(substituteAllOrNothing(html, context));
  // Advice often has no paragraphs of its own. Without a block around each piece, two of them
  // would run together on one line of the pasted text.
  const plan = collectCurrentOrderSetPlan(walk, fillWhole)
    .map((html) => `<div>${html}</div>`)
    .join('');
  const abbreviations = collectAbbreviationsHtml(pathway);
  const parts: PlanPart[] = [];
  if (medications.length) {
    const list = `<ul class="pathway-ap-meds">${medications.map((html) => `<li>${html}</li>`).join('')}</ul>`;
    parts.push({ heading: planTexts.medications, html: list + fill(collectMedicationDisclaimerHtml(pathway, walk)) });
  } else if (questionsOf(walk).some(({ node }) => questionKindOf(node) === 'one')) {
    parts.push({ heading: '', html: `<p class="pathway-ap-hint"><em>${planTexts.noMedication}</em></p>` });
  }
  if (summaries.length || plan) {
    const items = summaries.map((html) => `<li><div class="pathway-ap-summary-text">${html}</div></li>`).join('');
    // An empty string stays empty here, which avoids a list without items when the step has advice
    // alone.
    const list = items && `<ul class="pathway-ap-summary">${items}</ul>`;
    parts.push({ heading: planTexts.summary, html: list + (plan && `<div class="pathway-ap-plan-body">${plan}</div>`) });
  }
  if (abbreviations) parts.push({ heading: '', html: fill(abbreviations) });
  return parts.length ? parts : [{ heading: '', html: `<p>${planTexts.nothing}</p>` }];
}

/** Chosen options of the questions that ask for one. */
const chosenOptions = (walk: Walk): FlowOption[] =>
  questionsOf(walk).flatMap(({ node, answer }) =>
    questionKindOf(node) === 'one' && typeof answer === 'object' ? answer.map((place) => node.options[place]) : [],
  );

/** HTML of the medicines that are chosen in the order sets of this step. */
const collectSelectedMedications = (walk: Walk): string[] =>
  chosenOptions(walk).flatMap(({ includeInSummary, label, selectedValue }) => {
    if (!includeInSummary) return [];
    // The label is HTML and is used as such. The value that replaces an unreadable label is plain
    // text and has to be escaped.
    return pathwayPlainText(label) ? label : escapeHtml(selectedValue.text);
  });

/** What the steps on the way have to say. A text that lacks one of its values says nothing. */
function collectPathSummaryItems(pathway: Pathway, walk: Walk): string[] {
  const items = wayOf(walk).flatMap((stop) => {
    // Each stop gets a context of its own, so a summary is filled with the values that hold at
    // that stop.
    const context = formulaContext(pathway, walk, stop);
    return summariesOf(pathway, stop.nodeId, context)
      .map((html) => substituteAllOrNothing(html, context))
      .flatMap(splitSummaryParagraphs);
  });
  // Compared across all stops, so a sentence repeated by a later step stays where it was first
  // said.
  return onlyNew(items);
}

/** What a step has to say in the plan, as its author wrote it. */
export function summariesOf(pathway: Pathway, nodeId: string, context: FormulaContext): string[] {
  return idsOf(pathway.nodes.get(nodeId)?.extensionIds).flatMap((linkId) => {
    const link = pathway.nodes.get(linkId);
    const target = link?.isSummaryLink && extensionFormulaAllows(link, context) ? extensionOf(pathway, linkId) : null;
    // An empty text or a missing target becomes an empty list, which flatMap drops.
    return (target && !isOrderSet(target.extension) && textOf(target.extension.content)) || [];
  });
}

/**
 * Cuts a summary at its top-level paragraphs, so that each becomes an item and repeats can be
 * found one by one. "Intro<p>A</p>tail<p>B</p>" gives "Intro", "<p>A</p>tail" and "<p>B</p>".
 */
function splitSummaryParagraphs(html: string): string[] {
  if (!/<p\b/i.test(html)) return [html];
  const { body } = readHtml(html);
  // The first piece collects what stands before the first paragraph, and is filtered out below if
  // it stays blank.
  const pieces = [''];
  for (const node of body.childNodes) {
    if (node.nodeName === 'P') pieces.push('');
    // Text nodes hold decoded characters, so they are escaped again before they join the markup.
    pieces[pieces.length - 1] += node instanceof Element ? node.outerHTML : escapeHtml(node.textContent ?? '');
  }
  return pieces.filter((piece) => piece.trim());
}

/** What the chosen options decide; else the texts that the clinician saw in this step's order sets. */
function collectCurrentOrderSetPlan(walk: Walk, fill: (html: string) => string): string[] {
  const decisions = onlyNew(chosenOptions(walk).map(({ decisionSummary }) => fill(decisionSummary)));
  // A single decision is enough to replace all the texts of the step.
  if (decisions.length) return decisions;
  const seen = walk.sets.flatMap(({ visible }) => visible.filter(({ node }) => node.type === 'info'));
  // The disclaimer goes before the values are filled in, so a value missing there cannot cost the
  // rest of the text. It is shown below the medicines instead.
  return seen.map(({ html }) => fill(removeMedicationDisclaimers(html)).trim()).filter(Boolean);
}

/** The folds that themselves hold the disclaimer, and not only another fold with it. */
function disclaimersIn(body: HTMLElement): HTMLElement[] {
  const holds = (fold: Element) => /medication\s+disclaimer/i.test(fold.textContent ?? '');
  const folds = [...body.querySelectorAll('details')].filter(holds);
  // The text of an outer fold includes that of its inner ones. Without this check, removing a
  // disclaimer would take the whole outer fold with it.
  return folds.filter((fold) => ![...fold.querySelectorAll('details')].some(holds));
}

function removeMedicationDisclaimers(html: string): string {
  // Texts without folds are returned as they are, which saves parsing them and keeps their markup
  // unchanged.
  if (!/<details/i.test(html)) return html;
  const { body } = readHtml(html);
  for (const fold of disclaimersIn(body)) fold.remove();
  return body.innerHTML;
}

function extractMedicationDisclaimer(html: string): string {
  const [fold] = /<details/i.test(html) ? disclaimersIn(readHtml(html).body) : [];
  if (!fold) return '';
  // The copy in the plan loses the mark that asks for it to be collapsed, and gets a class for its
  // own styling.
  fold.removeAttribute('data-default-collapse');
  fold.classList.add('pathway-ap-disclaimer');
  return fold.outerHTML;
}

/** It counts wherever it stands in this step's order sets: the way to it may not be walked yet. */
function collectMedicationDisclaimerHtml(pathway: Pathway, { nodeId }: Walk): string {
  for (const linkId of idsOf(pathway.nodes.get(nodeId)?.extensionIds)) {
    // Summary links lead to texts for the plan itself, not to order sets that the clinician fills
    // in.
    const target = pathway.nodes.get(linkId)?.isSummaryLink ? null : extensionOf(pathway, linkId);
    if (!target || !isOrderSet(target.extension)) continue;
    for (const { type, text } of readOrderSet(target.extension).nodes) {
      const disclaimer = type === 'info' ? extractMedicationDisclaimer(text) : '';
      // The first disclaimer found is enough, so the same warning is not repeated for each text
      // that carries it.
      if (disclaimer) return disclaimer;
    }
  }
  return '';
}

function collectAbbreviationsHtml({ resources }: Pathway): string {
  // The first resource that names abbreviations in its title or type decides. If it has no
  // content, later ones are not tried.
  const list = resources.find((resource) => /abbreviation/i.test(`${textOf(resource.title)} ${textOf(resource.resourceType)}`));
  const content = textOf(list?.content);
  if (!content) return '';
  return `<details open class="pathway-ap-abbreviations"><summary>${planTexts.abbreviations}</summary><div class="pathway-ap-abbreviations-body">${content}</div></details>`;
}
