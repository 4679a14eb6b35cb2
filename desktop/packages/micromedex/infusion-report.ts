/*
 * Builds the compatibility report for the picked drugs and lists the agents that can be picked.
 * The picked names are first reduced to drugs that the tables know; the solution rows, nutrition
 * rows and drug pairs are all made from that list. Each cell gathers the documents on one pair in
 * one method and condenses their codes into one.
 */
import type {
  IvCode,
  IvCompatibilityReport,
  IvOutcome,
  IvResultCell,
  IvSelectedAgent,
  IvSolutionRow,
  IvTpnRow,
} from '../../../src/app/micromedex/micromedex-records.ts';
import type { IvMethod, MicromedexTables, StoredAgent, StoredDocument } from './tables.ts';

export const codes: Readonly<Record<Exclude<IvCode, ''>, readonly [label: string, icon: IvOutcome, className: string]>> = {
  C: ['Compatible', 'compatible', 'iv-compatible'],
  I: ['Incompatible', 'incompatible', 'iv-incompatible'],
  N: ['Not to be mixed', 'incompatible', 'iv-incompatible'],
  U: ['Uncertain', 'uncertain', 'iv-unknown'],
  V: ['Variable', 'uncertain', 'iv-variable'],
};

/**
 * The empty code has no entry in `codes`, so a cell without documents is this constant.
 */
const noData: IvResultCell = {
  code: '',
  label: 'No Data',
  icon: 'nodata',
  className: 'iv-nodata',
  resultCount: 0,
  displayText: 'No Data',
  documentIds: [],
};

/** Documents that agree give their own code; those that do not leave the matter variable. */
function cellOf(documents: readonly StoredDocument[]): IvResultCell {
  if (!documents.length) return noData;
  const found = new Set(documents.map(({ code }) => code));
  const code = found.size === 1 ? documents[0].code : [...found].every((one) => 'IN'.includes(one)) ? 'I' : 'V';
  const [label, icon, className] = codes[code];
  // Keeps the documents apart by their own code, so a cell that was condensed to V still shows
  // which of them said C and which said I.
  const idsOf = (wanted: string) => documents.filter((one) => one.code === wanted).map(({ documentId }) => documentId);
  return {
    code,
    label,
    icon,
    className,
    resultCount: documents.length,
    displayText: `${documents.length} ${documents.length === 1 ? 'Result' : 'Results'}`,
    documentIds: documents.map(({ documentId }) => documentId),
    resultsDetails: { C: idsOf('C'), I: idsOf('I'), N: idsOf('N'), U: idsOf('U'), V: idsOf('V') },
  };
}

/** What is known of these drugs in one line, in solutions and in nutrition. Drugs that the tables do not know are missing in it. */
export function infusionReport(
  { agents, documents, notice }: MicromedexTables,
  picked: readonly IvSelectedAgent[],
): IvCompatibilityReport {
  // A drug picked twice counts once, at its first place; otherwise it would be paired with itself
  // below.
  const wanted = [...new Set(picked.map(({ agent }) => agent))];
  const drugs = wanted.flatMap((name) => agents.find(({ agent, kind }) => kind === 'drug' && agent === name) ?? []);
  const cell = (one: string, other: string, method: IvMethod) =>
    cellOf(documents.filter((stored) => isOf(stored, one, other) && stored.methods.includes(method)));

  // Gives a row for each drug under each solution: 3 solutions and 2 drugs make 6 rows. A solution
  // without `isCommon` belongs to the further ones.
  const solutionRows = (isCommon: boolean): IvSolutionRow[] =>
    agents
      .filter((agent) => agent.kind === 'solution' && !!agent.isCommon === isCommon)
      .flatMap((solution) =>
        drugs.map((drug) => ({
          // The list of further solutions shows no second line.
          label: isCommon ? solution.displayTitle : `${solution.displayTitle} — ${drug.displayTitle}`,
          ...(isCommon && { subtitle: drug.displayTitle }),
          solutionCell: cell(drug.agent, solution.agent, 'admixture'),
          ysiteCell: cell(drug.agent, solution.agent, 'ysite'),
        })),
      );
  // `nutrition` must be spelled as in the `agents` of the documents, because names are compared
  // exactly. Each drug gets two rows, Y-site first, even when nothing is known.
  const nutritionRows = (nutrition: string): IvTpnRow[] =>
    drugs.flatMap(({ agent, displayTitle: drugTitle }) =>
      (['ysite', 'admixture'] as const).map((method) => {
        const found = cell(agent, nutrition, method);
        const told = documents
          .filter(({ documentId }) => found.documentIds.includes(documentId))
          .flatMap(({ information = [] }) => information.map(({ html }) => html));
        // The fallback also stands when there are documents but none of them carries information.
        const notesHtml = told.join('') || '<p>Nobody has written about the two.</p>';
        return { drugTitle, notesHtml, resultType: method === 'ysite' ? 'Y-Site' : 'Admixture', cell: found };
      }),
    );
  // Pairs each drug only with those after it: A, B and C give A-B, A-C and B-C, and a single drug
  // gives no pair.
  const pairs = drugs.flatMap(({ agent: rowAgent }, place) =>
    drugs.slice(place + 1).map(({ agent: colAgent }) => ({ rowAgent, colAgent, ysite: cell(rowAgent, colAgent, 'ysite') })),
  );
  return {
    drugs: drugs.map(({ agent, displayTitle, productDocId = '' }) => ({ agent, displayTitle, productDocId })),
    drugDrug: { pairs },
    drugSolution: { common: { rows: solutionRows(true) }, other: { rows: solutionRows(false) } },
    tpn: { twoInOne: { rows: nutritionRows('TPN 2-in-1') }, threeInOne: { rows: nutritionRows('TPN 3-in-1') } },
    notice,
  };
}

/**
 * The order of the two agents in a document carries no meaning, so both are tried.
 */
const isOf = ({ agents }: StoredDocument, one: string, other: string) =>
  (agents[0] === one && agents[1] === other) || (agents[0] === other && agents[1] === one);

/**
 * A result type that is not listed here, the empty one included, is taken as Y-site by
 * `infusionAgents`.
 */
const methodOf: Readonly<Record<string, IvMethod>> = { admixture: 'admixture', solution: 'admixture', syringe: 'syringe' };

/** What somebody has tried in the given way. */
export function infusionAgents({ agents, documents }: MicromedexTables, kind: string, resultType: string): StoredAgent[] {
  const method = methodOf[resultType] ?? 'ysite';
  // Both agents of a document count as tried, whatever its outcome was.
  const tried = new Set(documents.filter(({ methods }) => methods.includes(method)).flatMap((stored) => stored.agents));
  return agents.filter((agent) => (kind === 'all' ? agent.kind !== 'nutrition' : agent.kind === kind) && tried.has(agent.agent));
}
