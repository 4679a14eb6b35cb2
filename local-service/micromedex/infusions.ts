/*
 * Makes the documents, agents and products behind the infusion pages. Findings come from the pages
 * of injections, from the fluids those pages prepare with, from what nutrition bags contain and
 * from the invented studies in mixtures. infusionDocuments joins them and numbers them, and
 * infusionAgents then reads its names from the finished documents, so the documents must be made
 * first. A study on a pair that a page already judges stops the whole build.
 */
import { codes } from '../../desktop/packages/micromedex/infusion-report.ts';
import type { IvMethod, StoredAgent, StoredDocument } from '../../desktop/packages/micromedex/tables.ts';
import type { IvProductInfo } from '../../src/app/micromedex/micromedex-records.ts';
import { unitPattern } from '../../src/app/toolkit/doses/units.ts';
import { injectables, type Injectable } from '../content/medicine/injectables.ts';
import { apartPairs, keptApartFrom } from '../content/medicine/keep-apart.ts';
import { escapeHtml } from '../content/printing/typeset.ts';
import { inNutrition, mixtures, type Mixture } from './mixtures.ts';

const glucose = 'Glucose 5% infusion';
const saline = 'Sodium chloride 0.9% infusion';
const commonSolutions = [glucose, saline];
const otherSolutions = ['Ringer’s solution', 'Phosphate infusion', 'Blood products'];
export const nutritions = ['TPN 2-in-1', 'TPN 3-in-1'];
/** Whoever must not meet one of these must not meet the bag that holds them. */
const inEveryNutrition = [glucose, 'Phosphate infusion', 'Calcium gluconate', 'Magnesium sulfate'];

/**
 * A finding that two products are kept apart counts for all three methods. Findings about fluids
 * and bags leave out the syringe, and studies cover ysite alone.
 */
const everywhere: readonly IvMethod[] = ['ysite', 'admixture', 'syringe'];
const notice = 'Sample content to try the library with. Do not treat patients by it.';

/**
 * Digit and unit are only looked at, not matched, so replace swaps just the space between them.
 * The group around the units makes the closing \b hold for each alternative, so a unit does not
 * match the start of a longer word.
 */
const beforeUnit = new RegExp(`(?<=\\d) (?=(?:${unitPattern})\\b)`, 'gi');
/** No line ends between a number and its unit. */
const paragraph = (text: string) => `<p>${escapeHtml(text).replace(beforeUnit, '\u00a0')}</p>`;
const partOf = (name: string) => injectables.find(({ drug }) => drug.name === name);

/**
 * A Mixture with methods and source added behind it, which is why studied can spread a row
 * straight into a finding.
 */
type Finding = readonly [...pair: Mixture, methods: readonly IvMethod[], source: string];

const saidIn = ({ drug, apart }: Injectable) => `${drug.name} is kept apart from: ${apart}`;
const pageOf = ({ drug }: Injectable) => `${drug.name}, product information. Sample Pharmaceuticals; 2025.`;

/**
 * A pair that two pages mention gives two findings, each with the words and source of its own
 * page.
 */
const fromPages = (): Finding[] =>
  apartPairs().flatMap(({ names: [one, other], saidBy }) =>
    saidBy.map((page): Finding => [one, other, 'I', saidIn(page), everywhere, pageOf(page)]),
  );

/** The fluids with which the page of an injection prepares it. */
const fromPreparing = (): Finding[] =>
  injectables.flatMap((page) => {
    // A page that names both fluids yields two findings. A fluid that the same page keeps apart is
    // dropped, or the pair would be called compatible and incompatible at once.
    const fluids = [...(/glucose 5%/i.test(page.make) ? [glucose] : []), ...(/saline/i.test(page.make) ? [saline] : [])].filter(
      (fluid) => !keptApartFrom(page).includes(fluid),
    );
    return fluids.map((fluid): Finding => [page.drug.name, fluid, 'C', page.make, ['ysite', 'admixture'], pageOf(page)]);
  });

const withNutrition = (): Finding[] =>
  injectables.flatMap((page) => {
    const met = keptApartFrom(page).filter((name) => inEveryNutrition.includes(name));
    const told = `Nutrition by vein holds ${met.join(', ').toLowerCase()}. ${saidIn(page)}`;
    return met.length
      ? nutritions.map((bag): Finding => [page.drug.name, bag, 'I', told, ['ysite', 'admixture'], pageOf(page)])
      : [];
  });

const studied = (rows: readonly Mixture[]): Finding[] =>
  rows.map((row): Finding => [...row, ['ysite'], 'Mixtures of the ward. Sample Journal of Infusions; 2025.']);

/** A study may not say anything else than the pages that people work by. */
function withoutContradiction(studies: Finding[], known: readonly Finding[]): Finding[] {
  // The pair matches in either order. Studies are compared with the known findings only, so two
  // studies may disagree with each other, as those of heparin with midazolam do.
  for (const [one, other] of studies)
    if (known.some(([first, second]) => [first, second].includes(one) && [first, second].includes(other)))
      throw new Error(`${one} and ${other} are already judged`);
  return studies;
}

export function infusionDocuments(): StoredDocument[] {
  const known = [...fromPages(), ...fromPreparing(), ...withNutrition()];
  const findings = [...known, ...withoutContradiction(studied([...mixtures, ...inNutrition]), known)];
  // Ids follow the position: the first finding is 5001, the third 5003. Adding a finding shifts
  // the ids of all that come after it, so they hold only within one build.
  return findings.map(([one, other, code, told, methods, source], place) => {
    // Only the second name is tested, so a finding has to put its fluid or bag there, as
    // fromPreparing, withNutrition and inNutrition do.
    const isFluid = [...commonSolutions, ...otherSolutions, ...nutritions].includes(other);
    const [label, , className] = codes[code];
    return {
      documentId: String(5001 + place),
      code,
      agents: [one, other],
      methods,
      title: `${one} with ${other}`,
      compatibilityLabel: label,
      compatibilityClassName: className,
      ...(isFluid
        ? { primaryAgent: { name: one, concentration: partOf(one)?.make }, solution: { name: other } }
        : { primaryAgentLine: `${one} and ${other}` }),
      information: [{ label: 'Physical Compatibility', html: paragraph(told) }],
      testParameters: [
        {
          label: 'Method',
          html: paragraph(methods.length > 1 ? 'From the page of the product.' : 'Seen against black and white.'),
        },
      ],
      reference: { code: 'Sample', text: `${source} ${notice}` },
    };
  });
}

export function infusionAgents(documents: readonly StoredDocument[]): StoredAgent[] {
  // A name that no document mentions is not offered as an agent.
  const names = [...new Set(documents.flatMap(({ agents }) => agents))].sort((one, other) => one.localeCompare(other, 'en'));
  return names.map((agent) => {
    const isCommon = commonSolutions.includes(agent);
    // Bags are tested first. Saline is a solution and common, blood products are a solution but
    // not common, and whatever is in none of the lists counts as a drug.
    const kind = nutritions.includes(agent) ? 'nutrition' : isCommon || otherSolutions.includes(agent) ? 'solution' : 'drug';
    const product = partOf(agent)?.drug.number;
    // Spreading undefined adds nothing, so productDocId is present only where an injection page
    // exists. It is the key under which infusionProducts stores that page.
    return { agent, displayTitle: agent, kind, isCommon, ...(product && { productDocId: String(product) }) };
  });
}

export const infusionProducts = (): Record<string, IvProductInfo> =>
  Object.fromEntries(
    injectables.map((page) => {
      const { drug, make, give, apart, watch } = page;
      // The order matters to readers by position: the tests expect the text on keeping apart at
      // index 2.
      const sections = [
        ['Prepare', make],
        ['Give', give],
        ['Keep apart from', apart],
        ['What goes wrong', watch],
      ].map(([label, text]) => ({ label, html: paragraph(text) }));
      return [
        drug.number,
        { title: drug.name, sections, references: [{ html: paragraph(pageOf(page)) }, { html: paragraph(notice) }] },
      ];
    }),
  );
