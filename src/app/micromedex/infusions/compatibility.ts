import type { IvCode, IvCompatibilityReport, IvOutcome, IvResultCell } from '../micromedex-records';
import { infusionResultTexts as texts, outcomeTexts } from '../texts';

/** Which outcomes are on show. */
export interface CompatibilityFilter {
  compatible: boolean;
  incompatible: boolean;
  uncertain: boolean;
  nodata: boolean;
}

export type DocumentCode = Exclude<IvCode, ''>;

/** In the order in which documents are listed. */
export const outcomeOfCode: Readonly<Record<DocumentCode, IvOutcome>> = {
  C: 'compatible',
  I: 'incompatible',
  N: 'incompatible',
  U: 'uncertain',
  V: 'uncertain',
};
const documentCodes = Object.keys(outcomeOfCode) as DocumentCode[];

export const emptyResultCell: IvResultCell = {
  code: '',
  label: 'No Data',
  icon: 'nodata',
  className: 'iv-nodata',
  resultCount: 0,
  displayText: 'No Data',
  documentIds: [],
};

/** Stands where the report should have said something: nobody can tell then whether there is data. */
export const notCheckedCell: IvResultCell = {
  ...emptyResultCell,
  label: texts.notCheckedCell,
  displayText: texts.notCheckedCell,
};

export const classNames: Readonly<Record<IvOutcome, string>> = {
  compatible: 'iv-compatible',
  incompatible: 'iv-incompatible',
  uncertain: 'iv-unknown',
  nodata: 'iv-nodata',
};

export const outcomeOfClass: Readonly<Partial<Record<string, IvOutcome>>> = {
  'iv-compatible': 'compatible',
  'iv-incompatible': 'incompatible',
  'iv-unknown': 'uncertain',
  'iv-variable': 'uncertain',
};

const documentsOf = ({ resultsDetails }: IvResultCell) =>
  documentCodes.flatMap((code) => (resultsDetails?.[code] ?? []).map((id) => ({ id: String(id), outcome: outcomeOfCode[code] })));

/**
 * What a cell says of its pair: all its documents together with its own code, icon and style, whatever a filter shows of them.
 * Where they disagree the matter is uncertain.
 */
export function outcomeOf(cell: IvResultCell | null | undefined): IvOutcome {
  if (!cell) return 'nodata';
  const told = new Set(documentsOf(cell).map(({ outcome }) => outcome));
  if (cell.code in outcomeOfCode) told.add(outcomeOfCode[cell.code as DocumentCode]);
  told.add(cell.icon);
  told.add(outcomeOfClass[cell.className] ?? 'nodata');
  told.delete('nodata');
  return told.size > 1 ? 'uncertain' : ([...told][0] ?? 'nodata');
}

/** Only what is surely compatible is on show, with or without the pairs that nobody has tried. */
export const compatibleOnlyFilter = ({ compatible, incompatible, uncertain }: CompatibilityFilter) =>
  compatible && !incompatible && !uncertain;

/** A cell of the matrix as the filter leaves it. */
export type ShownCell =
  | { kind: 'nodata' }
  /** There is something, and the filter keeps it back. */
  | { kind: 'hidden'; outcome: IvOutcome }
  | { kind: 'result'; cell: IvResultCell; hiddenDocuments: number };

/** A code whose documents are all missing still says what it says. */
const codeText = ({ label, code }: IvResultCell) => label || outcomeTexts[outcomeOfCode[code as DocumentCode]];

/**
 * The filter narrows which documents are counted and linked, never what the cell says of its pair. `isSuppressed` keeps
 * back whatever is known.
 */
export function matrixCell(cell: IvResultCell | null, filter: CompatibilityFilter, isSuppressed = false): ShownCell {
  if (cell === notCheckedCell) return { kind: 'result', cell, hiddenDocuments: 0 };
  const outcome = outcomeOf(cell);
  const hidden: ShownCell = { kind: 'hidden', outcome };
  if (!cell || outcome === 'nodata') return filter.nodata ? { kind: 'nodata' } : hidden;
  if (isSuppressed || (compatibleOnlyFilter(filter) && cell.code !== 'C')) return hidden;
  const icon = outcome;
  const className = outcome === 'uncertain' && cell.code === 'V' ? 'iv-variable' : classNames[outcome];
  const documents = documentsOf(cell);
  if (!documents.length) {
    const displayText = cell.resultCount > 0 ? cell.displayText : codeText(cell);
    return filter[outcome] ? { kind: 'result', cell: { ...cell, icon, className, displayText }, hiddenDocuments: 0 } : hidden;
  }
  const shown = documents.filter((document) => filter[document.outcome]);
  if (!shown.length) return hidden;
  const results = texts.results(shown.length);
  const displayText = cell.isUnclear ? texts.unclear(results) : results;
  const documentIds = shown.map(({ id }) => id);
  return {
    kind: 'result',
    cell: { ...cell, icon, className, resultCount: shown.length, displayText, documentIds },
    hiddenDocuments: documents.length - shown.length,
  };
}

/**
 * Whether a cell of the tables is on show. While pairs without data are, nothing drops out: the tables then show what
 * the report says, an incompatibility too.
 */
export const cellVisible = (cell: IvResultCell, filter: CompatibilityFilter) =>
  filter.nodata || matrixCell(cell, filter).kind === 'result';

export const cellLinkVisible = ({ documentIds, resultCount }: IvResultCell) => documentIds?.length > 0 && resultCount > 0;

/** The lists of a report may write the same key in two ways; a pair that was missed for that would read as one without data. */
export const folded = (key: unknown) =>
  String(key ?? '')
    .trim()
    .toLowerCase();

export function findDrugDrugCell(report: IvCompatibilityReport, one: string, other: string): IvResultCell | null {
  const wanted = [folded(one), folded(other)].sort().join('\n');
  if (folded(one) === folded(other)) return null;
  const cells = report.drugDrug?.pairs
    ?.filter(({ rowAgent, colAgent }) => [folded(rowAgent), folded(colAgent)].sort().join('\n') === wanted)
    .map(({ ysite }) => ysite);
  return cells?.length ? cells.reduce(bothCells) : null;
}

/** Some reports list a pair in both orders. What one says holds together with what the other says. */
function bothCells(one: IvResultCell, other: IvResultCell): IvResultCell {
  const [first, second] = [outcomeOf(one), outcomeOf(other)];
  if (second === 'nodata') return one;
  if (first === 'nodata') return other;
  const idsOf = (code: DocumentCode) => [...new Set([one, other].flatMap((cell) => cell.resultsDetails?.[code] ?? []))];
  const documentIds = [...new Set([...one.documentIds, ...other.documentIds])];
  const both = {
    ...one,
    documentIds,
    resultCount: documentIds.length,
    resultsDetails: Object.fromEntries(documentCodes.map((code) => [code, idsOf(code)])),
    displayText: texts.results(documentIds.length),
  };
  if (first === second) return both;
  const code = [one.code, other.code].includes('V') ? 'V' : 'U';
  return { ...both, code, label: outcomeTexts.uncertain, icon: 'uncertain', className: classNames.uncertain };
}

const isVancomycinAgent = (agent: string) => folded(agent).includes('vancomycin');

/** Vancomycin is compatible with some only at low strength. Then none of its pairs counts as surely compatible. */
export function vancomycinHasVariablePair({ drugDrug }: IvCompatibilityReport): boolean {
  return !!drugDrug?.pairs?.some(
    ({ rowAgent, colAgent, ysite }) => ysite?.code === 'V' && [rowAgent, colAgent].some(isVancomycinAgent),
  );
}

export const shouldSuppressVancomycinChartCell = (
  report: IvCompatibilityReport,
  filter: CompatibilityFilter,
  ...pair: [string, string]
) => compatibleOnlyFilter(filter) && pair.some(isVancomycinAgent) && vancomycinHasVariablePair(report);

export interface MatrixRow {
  agent: string;
  title: string;
  /** In the order of the drugs; null where a drug meets itself. */
  cells: readonly (ShownCell | null)[];
}

export function matrixOf(report: IvCompatibilityReport, filter: CompatibilityFilter): MatrixRow[] {
  return report.drugs.map(({ agent, displayTitle: title }) => ({
    agent,
    title,
    cells: report.drugs.map(({ agent: other }) =>
      agent === other
        ? null
        : matrixCell(
            findDrugDrugCell(report, agent, other),
            filter,
            shouldSuppressVancomycinChartCell(report, filter, agent, other),
          ),
    ),
  }));
}

export type HiddenCounts = Readonly<Record<IvOutcome, number>>;

export const countOutcomes = (outcomes: readonly IvOutcome[]): HiddenCounts => {
  const count = (wanted: IvOutcome) => outcomes.filter((outcome) => outcome === wanted).length;
  return {
    compatible: count('compatible'),
    incompatible: count('incompatible'),
    uncertain: count('uncertain'),
    nodata: count('nodata'),
  };
};

/** Each pair of the matrix once. */
export const hiddenPairs = (matrix: readonly MatrixRow[]): HiddenCounts =>
  countOutcomes(
    matrix.flatMap(({ cells }, place) =>
      cells.slice(place + 1).flatMap((cell) => (cell?.kind === 'hidden' ? [cell.outcome] : [])),
    ),
  );
