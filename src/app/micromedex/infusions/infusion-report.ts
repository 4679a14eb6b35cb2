/*
 * Turns an untyped reply into an infusion report with all its parts, and answers which of its rows
 * a filter leaves on show. Reading happens in one pass: small helpers fill the tables and, as they
 * go, note gaps in two variables that they share. The remaining functions keep no state and work
 * on the finished report, comparing names in folded form and leaving the verdict on a cell to the
 * compatibility functions.
 */
import { entriesOf, isRecord, recordsIn, textOf } from '../../core/transport/replies';
import type {
  IvCompatibilityReport,
  IvOutcome,
  IvReportDrug,
  IvResultCell,
  IvSelectedAgent,
  IvSolutionRow,
  IvTpnRow,
} from '../micromedex-records';
import { infusionResultTexts as texts } from '../texts';
import { cellVisible, folded, notCheckedCell, outcomeOf, type CompatibilityFilter } from './compatibility';
import { readCell } from './read-cell';

/** How infusions meet. */
export interface MethodFilter {
  ysite: boolean;
  admixture: boolean;
  syringe: boolean;
}

/**
 * The names double as keys of the raw reply, where rowsOf looks them up. One that differs from the
 * reply's key would make its table count as missing.
 */
export type ReportTable = 'common' | 'other' | 'twoInOne' | 'threeInOne';

/**
 * A missing table makes the report incomplete too, but not the other way round: one unreadable row
 * or cell sets isIncomplete and leaves missingTables as it was.
 */
export interface ReadReport {
  report: IvCompatibilityReport;
  /** Something that a report always has is missing in it. */
  isIncomplete: boolean;
  /** They have no rows because the report lacks them, not because nobody found anything. */
  missingTables: ReadonlySet<ReportTable>;
}

/** The report with all its parts, in one form. Null without a list of drugs: nobody can tell then what was checked. */
export function readReport(given: unknown): ReadReport | null {
  if (!isRecord(given) || !entriesOf(given['drugs'])) return null;
  let isIncomplete = false;
  const missingTables = new Set<ReportTable>();
  // Compared by identity, as matrixCell does, so a copy of notCheckedCell would not count as a
  // gap. Once set, the mark stays, whatever later cells say.
  const cell = (value: unknown) => {
    const read = readCell(value);
    isIncomplete ||= read === notCheckedCell;
    return read;
  };
  // An empty list of rows is a full answer: 0 of 0 are readable, so nothing is noted. With 2 of 3
  // readable the report is incomplete but the table stands; with 0 of 3, or no list at all, the
  // table is missing as well.
  const rowsOf = (table: ReportTable, part: unknown) => {
    const rows = isRecord(part) && isRecord(part[table]) ? entriesOf(part[table]['rows']) : null;
    const readable = recordsIn(rows);
    if (!rows || readable.length < Math.min(rows.length, 1)) missingTables.add(table);
    isIncomplete ||= readable.length !== rows?.length;
    return readable;
  };
  const solutions = (table: ReportTable) => ({
    rows: rowsOf(table, given['drugSolution']).map((row): IvSolutionRow => ({
      label: textOf(row['label']) || texts.unnamed,
      subtitle: textOf(row['subtitle']),
      solutionCell: cell(row['solutionCell']),
      ysiteCell: cell(row['ysiteCell']),
    })),
  });
  const nutrition = (table: ReportTable) => ({
    rows: rowsOf(table, given['tpn']).map((row): IvTpnRow => ({
      drugTitle: textOf(row['drugTitle']) || texts.unnamed,
      notesHtml: textOf(row['notesHtml']),
      resultType: textOf(row['resultType']),
      cell: cell(row['cell']),
    })),
  });
  // Key and title stand in for each other: a drug with nothing but a title gets that as its agent
  // too, and one with neither is left out.
  const drugs = recordsIn(given['drugs']).flatMap((drug): IvReportDrug[] => {
    const [title, key] = [textOf(drug['displayTitle']), textOf(drug['agent'])];
    const agent = key || title;
    return agent ? [{ agent, displayTitle: title || agent, productDocId: textOf(drug['productDocId']) }] : [];
  });
  // An empty list passes and gives a report without drugs. A list with entries of which none can
  // be read counts as no list.
  if (!drugs.length && entriesOf(given['drugs'])!.length) return null;
  const { drugDrug } = given;
  const listed = isRecord(drugDrug) ? entriesOf(drugDrug['pairs']) : null;
  // Both names are needed to find a pair again. If one of 3 entries lacks a name, 2 remain against
  // 3 listed, and every pair of the drugs is added without a ysite. These may repeat a named pair;
  // findDrugDrugCell joins the two, and a result that says something wins over one without data.
  const named = recordsIn(listed).filter(({ rowAgent, colAgent }) => textOf(rowAgent) && textOf(colAgent));
  // What cannot be read may be any pair: those that nothing else is said of were not checked.
  const pairs = named.length === listed?.length ? named : [...named, ...everyPair(drugs)];
  // Has to be built before the return below: its cells and rows are read here, and that is what
  // sets isIncomplete and fills missingTables.
  const report: IvCompatibilityReport = {
    drugs,
    notice: textOf(given['notice']),
    drugDrug: {
      pairs: pairs.map(({ rowAgent, colAgent, ysite }) => ({
        rowAgent: textOf(rowAgent),
        colAgent: textOf(colAgent),
        ysite: cell(ysite),
      })),
    },
    drugSolution: { common: solutions('common'), other: solutions('other') },
    tpn: { twoInOne: nutrition('twoInOne'), threeInOne: nutrition('threeInOne') },
  };
  return { report, isIncomplete, missingTables };
}

/**
 * Each pair once and no drug with itself: A, B and C give A–B, A–C and B–C.
 */
const everyPair = (drugs: readonly IvSelectedAgent[]): Record<string, unknown>[] =>
  drugs.flatMap(({ agent: rowAgent }, place) => drugs.slice(place + 1).map(({ agent: colAgent }) => ({ rowAgent, colAgent })));

/** What was picked and does not stand in the report, hence was not checked. */
export function missingDrugs(picked: readonly IvSelectedAgent[], { drugs }: IvCompatibilityReport): string[] {
  // Matched by agent alone, so a drug that the report lists under another key counts as missing
  // even if the titles agree.
  const known = new Set(drugs.map(({ agent }) => folded(agent)));
  return picked.filter(({ agent }) => !known.has(folded(agent))).map(({ displayTitle, agent }) => displayTitle || agent);
}

/** By its title or its key. Some lists name the drug behind the solution. */
export const isOfSolution = ({ label }: IvSolutionRow, { agent, displayTitle }: IvSelectedAgent) =>
  [agent, displayTitle].some((name) => folded(name) && folded(name) === folded(label.split(' — ')[0]));

export const holdsSolution = ({ drugSolution: { common, other } }: IvCompatibilityReport, solution: IvSelectedAgent) =>
  [...common.rows, ...other.rows].some((row) => isOfSolution(row, solution));

/**
 * One visible cell is enough, but only in a column whose method is on. With both methods off the
 * row goes, even while pairs without data are on show.
 */
export function solutionRowVisible(
  { solutionCell, ysiteCell }: IvSolutionRow,
  { admixture, ysite }: MethodFilter,
  filter: CompatibilityFilter,
): boolean {
  return (admixture && cellVisible(solutionCell, filter)) || (ysite && cellVisible(ysiteCell, filter));
}

/**
 * Here every method that the type names must be on: a type with both "Y-Site" and "Admixture" goes
 * as soon as one of them is off. A type that names none is left to its cell.
 */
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

/**
 * The order is the rule: the first outcome found among the cells wins, so compatible, nodata and
 * uncertain together give uncertain.
 */
const worstFirst: readonly IvOutcome[] = ['incompatible', 'uncertain', 'compatible', 'nodata'];

/** What a reader misses when these cells are not on show. */
export const worstOutcome = (cells: readonly IvResultCell[]): IvOutcome => {
  const found = cells.map(outcomeOf);
  return worstFirst.find((outcome) => found.includes(outcome)) ?? 'nodata';
};
