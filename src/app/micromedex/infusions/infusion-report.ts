import type {
  IvCompatibilityReport,
  IvOutcome,
  IvResultCell,
  IvSelectedAgent,
  IvSolutionRow,
  IvTpnRow,
} from '../micromedex-records';
import { cellVisible, emptyResultCell, outcomeOf, type CompatibilityFilter } from './compatibility';

/** How infusions meet. */
export interface MethodFilter {
  ysite: boolean;
  admixture: boolean;
  syringe: boolean;
}

export interface ReadReport {
  report: IvCompatibilityReport;
  /** Something that a report always has is missing in it. */
  isIncomplete: boolean;
}

/** The report with all its parts. Null without a list of drugs: nobody can tell then what was checked. */
export function readReport(given: Partial<IvCompatibilityReport> | undefined): ReadReport | null {
  if (!given || !Array.isArray(given.drugs)) return null;
  let isIncomplete = false;
  const missing = <T>(substitute: T): T => {
    isIncomplete = true;
    return substitute;
  };
  const list = <T>(rows: T[] | undefined): T[] => (Array.isArray(rows) ? rows : missing([]));
  const cell = (one: IvResultCell | undefined) => one ?? missing(emptyResultCell);
  const solutions = (rows: IvSolutionRow[] | undefined) =>
    list(rows).map((row) => ({ ...row, solutionCell: cell(row.solutionCell), ysiteCell: cell(row.ysiteCell) }));
  const nutrition = (rows: IvTpnRow[] | undefined) => list(rows).map((row) => ({ ...row, cell: cell(row.cell) }));
  const { drugs, drugDrug, drugSolution, tpn, notice } = given;
  const report: IvCompatibilityReport = {
    drugs,
    notice,
    drugDrug: { pairs: list(drugDrug?.pairs).map((pair) => ({ ...pair, ysite: cell(pair.ysite) })) },
    drugSolution: {
      common: { rows: solutions(drugSolution?.common?.rows) },
      other: { rows: solutions(drugSolution?.other?.rows) },
    },
    tpn: { twoInOne: { rows: nutrition(tpn?.twoInOne?.rows) }, threeInOne: { rows: nutrition(tpn?.threeInOne?.rows) } },
  };
  return { report, isIncomplete };
}

const folded = (text: string) => text.trim().toLowerCase();

/** What was picked and does not stand in the report, hence was not checked. */
export function missingDrugs(picked: readonly IvSelectedAgent[], { drugs }: IvCompatibilityReport): string[] {
  const known = new Set(drugs.map(({ agent }) => folded(agent)));
  return picked.filter(({ agent }) => !known.has(folded(agent))).map(({ displayTitle, agent }) => displayTitle || agent);
}

/** Some lists name the drug behind the solution. */
export const isOfSolution = ({ label }: IvSolutionRow, solution: string) =>
  !!solution.trim() && folded(label.split(' — ')[0]) === folded(solution);

export const holdsSolution = ({ drugSolution: { common, other } }: IvCompatibilityReport, solution: string) =>
  [...common.rows, ...other.rows].some((row) => isOfSolution(row, solution));

export function solutionRowVisible(
  { solutionCell, ysiteCell }: IvSolutionRow,
  { admixture, ysite }: MethodFilter,
  filter: CompatibilityFilter,
): boolean {
  return (admixture && cellVisible(solutionCell, filter)) || (ysite && cellVisible(ysiteCell, filter));
}

export function tpnRowVisible({ resultType, cell }: IvTpnRow, methods: MethodFilter, filter: CompatibilityFilter): boolean {
  const type = resultType.toLowerCase();
  const isOff =
    (type.includes('y-site') && !methods.ysite) ||
    (type.includes('admixture') && !methods.admixture) ||
    (type.includes('syringe') && !methods.syringe);
  return !isOff && cellVisible(cell, filter);
}

export const tpnAccordionFrom = ({ resultType }: IvTpnRow) =>
  /y-site/i.test(resultType) ? 'Drug-Solution Y-Site' : 'Drug-Solution';

const worstFirst: readonly IvOutcome[] = ['incompatible', 'uncertain', 'compatible', 'nodata'];

/** What a reader misses when these cells are not on show. */
export const worstOutcome = (cells: readonly IvResultCell[]): IvOutcome => {
  const found = cells.map(outcomeOf);
  return worstFirst.find((outcome) => found.includes(outcome)) ?? 'nodata';
};
