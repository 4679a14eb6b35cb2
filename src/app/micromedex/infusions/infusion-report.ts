import type {
  IvCompatibilityReport,
  IvDrugPair,
  IvOutcome,
  IvResultCell,
  IvSelectedAgent,
  IvSolutionRow,
  IvTpnRow,
} from '../micromedex-records';
import { cellVisible, folded, notCheckedCell, outcomeOf, type CompatibilityFilter } from './compatibility';

/** How infusions meet. */
export interface MethodFilter {
  ysite: boolean;
  admixture: boolean;
  syringe: boolean;
}

export type ReportTable = 'common' | 'other' | 'twoInOne' | 'threeInOne';

export interface ReadReport {
  report: IvCompatibilityReport;
  /** Something that a report always has is missing in it. */
  isIncomplete: boolean;
  /** They have no rows because the report lacks them, not because nobody found anything. */
  missingTables: ReadonlySet<ReportTable>;
}

/** The report with all its parts. Null without a list of drugs: nobody can tell then what was checked. */
export function readReport(given: Partial<IvCompatibilityReport> | undefined): ReadReport | null {
  if (!given || !Array.isArray(given.drugs)) return null;
  let isIncomplete = false;
  const missingTables = new Set<ReportTable>();
  const cell = (one: IvResultCell | undefined) => {
    isIncomplete ||= !one;
    return one ?? notCheckedCell;
  };
  const list = <T>(table: ReportTable, rows: T[] | undefined): T[] => {
    if (Array.isArray(rows)) return rows;
    missingTables.add(table);
    return [];
  };
  const solutions = (table: ReportTable, rows: IvSolutionRow[] | undefined) => ({
    rows: list(table, rows).map((row) => ({ ...row, solutionCell: cell(row.solutionCell), ysiteCell: cell(row.ysiteCell) })),
  });
  const nutrition = (table: ReportTable, rows: IvTpnRow[] | undefined) => ({
    rows: list(table, rows).map((row) => ({ ...row, cell: cell(row.cell) })),
  });
  const { drugDrug, drugSolution, tpn, notice } = given;
  const drugs = given.drugs.map((drug) => ({ ...drug, displayTitle: drug.displayTitle || drug.agent }));
  const pairs: Partial<IvDrugPair>[] = Array.isArray(drugDrug?.pairs) ? drugDrug.pairs : everyPair(drugs);
  const report: IvCompatibilityReport = {
    drugs,
    notice,
    drugDrug: { pairs: pairs.map((pair) => ({ ...(pair as IvDrugPair), ysite: cell(pair.ysite) })) },
    drugSolution: {
      common: solutions('common', drugSolution?.common?.rows),
      other: solutions('other', drugSolution?.other?.rows),
    },
    tpn: {
      twoInOne: nutrition('twoInOne', tpn?.twoInOne?.rows),
      threeInOne: nutrition('threeInOne', tpn?.threeInOne?.rows),
    },
  };
  return { report, isIncomplete: isIncomplete || missingTables.size > 0, missingTables };
}

const everyPair = (drugs: readonly IvSelectedAgent[]) =>
  drugs.flatMap(({ agent: rowAgent }, place) => drugs.slice(place + 1).map(({ agent: colAgent }) => ({ rowAgent, colAgent })));

/** What was picked and does not stand in the report, hence was not checked. */
export function missingDrugs(picked: readonly IvSelectedAgent[], { drugs }: IvCompatibilityReport): string[] {
  const known = new Set(drugs.map(({ agent }) => folded(agent)));
  return picked.filter(({ agent }) => !known.has(folded(agent))).map(({ displayTitle, agent }) => displayTitle || agent);
}

/** By its title or its key. Some lists name the drug behind the solution. */
export const isOfSolution = ({ label }: IvSolutionRow, { agent, displayTitle }: IvSelectedAgent) =>
  [agent, displayTitle].some((name) => folded(name) && folded(name) === folded(label.split(' — ')[0]));

export const holdsSolution = ({ drugSolution: { common, other } }: IvCompatibilityReport, solution: IvSelectedAgent) =>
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
