/*
 * Pins down how IV compatibility reports are read, filtered and shown, from raw replies to the
 * cells of the chart, the tables and the documents. Two rules run through the cases: doubt must
 * not look like compatibility, and data that could not be read must not look like "no data". The
 * helpers build cells from a short notation and turn a shown cell into one line of text, so that
 * expectations read like what is on screen. The later cases feed damaged input through the readers
 * and check the result with the same helpers.
 */
import type { IvCode, IvCompatibilityReport, IvResultCell } from '../micromedex-records';
import {
  cellLinkVisible,
  cellVisible,
  emptyResultCell,
  findDrugDrugCell,
  hiddenPairs,
  matrixCell,
  matrixOf,
  notCheckedCell,
  outcomeOf,
  type CompatibilityFilter,
} from './compatibility';
import { holdsSolution, isOfSolution, missingDrugs, readReport, solutionRowVisible, tpnRowVisible } from './infusion-report';
import { iconOfClass } from './outcome-icons';
import { Paging } from './paging';
import { readCell } from './read-cell';
import { readDocuments } from './result-documents';

/**
 * The filter of the first view: incompatible and uncertain pairs are hidden in the chart until
 * they are ticked.
 */
const atFirst: CompatibilityFilter = { compatible: true, incompatible: false, uncertain: false, nodata: true };
const everything: CompatibilityFilter = { compatible: true, incompatible: true, uncertain: true, nodata: true };
const none: CompatibilityFilter = { compatible: false, incompatible: false, uncertain: false, nodata: false };

/** "C:2 I:1" stands for two compatible documents and an incompatible one. */
function cell(code: IvCode, documents = ''): IvResultCell {
  const groups = documents
    .split(' ')
    .filter(Boolean)
    .map((group) => group.split(':'));
  const resultsDetails = Object.fromEntries(
    groups.map(([letter, count]) => [letter, Array.from({ length: Number(count) }, (_, place) => `${letter}${place}`)]),
  );
  // Three ids for the example, so resultCount is 3. "I:0 C:0" gives none, although the details
  // then exist with empty lists.
  const documentIds = Object.values(resultsDetails).flat();
  const label = code && `Code ${code}`;
  // Without documents the details are left out altogether, which is not the same as details with
  // empty lists.
  return { ...emptyResultCell, code, label, resultCount: documentIds.length, documentIds, ...(documents && { resultsDetails }) };
}

/** What a reader sees: "incompatible 2 Results, 1 hidden". */
function seen(...args: Parameters<typeof matrixCell>): string {
  const shown = matrixCell(...args);
  // Hidden cells and cells without data have nothing more to tell, so their kind alone is the
  // text.
  if (shown.kind !== 'result') return shown.kind;
  return `${shown.cell.icon} ${shown.cell.displayText}${shown.hiddenDocuments ? `, ${shown.hiddenDocuments} hidden` : ''}`;
}

describe('a pair in the chart', () => {
  it.each<[string, IvResultCell | null, CompatibilityFilter, string]>([
    ['without data', cell(''), atFirst, 'nodata'],
    ['that the report does not name', null, atFirst, 'nodata'],
    ['without data when these are off', cell(''), { ...atFirst, nodata: false }, 'hidden'],
    ['compatible', cell('C', 'C:2'), atFirst, 'compatible 2 Results'],
    ['incompatible, on the first view', cell('I', 'I:2'), atFirst, 'hidden'],
    ['variable, on the first view', cell('V', 'C:1 I:1'), atFirst, 'hidden'],
    ['compatible with a document against it', cell('C', 'C:3 I:1'), atFirst, 'uncertain 3 Results, 1 hidden'],
    ['of two minds, its good side ticked', cell('V', 'C:1 I:2'), { ...atFirst, uncertain: true }, 'uncertain 1 Result, 2 hidden'],
    ['of two minds', cell('V', 'C:1 I:2'), everything, 'uncertain 3 Results'],
    ['not to be mixed', cell('N', 'N:1'), everything, 'incompatible 1 Result'],
    ['not to be mixed, when that is off', cell('N', 'N:1'), { ...everything, incompatible: false }, 'hidden'],
    ['with a code and no documents', cell('I', 'I:0 C:0'), everything, 'incompatible Code I'],
    ['with a code and no documents, on the first view', cell('I', 'I:0'), atFirst, 'hidden'],
    ['coded worse than its documents', cell('I', 'C:2'), everything, 'uncertain 2 Results'],
    ['when nothing is ticked', cell('C', 'C:1'), none, 'hidden'],
    ['coded compatible under a cross', { ...cell('C', 'C:1'), icon: 'incompatible' }, atFirst, 'uncertain 1 Result'],
    ['that the report has left out', notCheckedCell, none, 'nodata Not checked'],
  ])('%s', (_name, given, filter, expected) => expect(seen(given, filter)).toBe(expected));

  it('never turns green by a filter', () => {
    // Counts from 0 to 15 and reads each bit as one tick, which gives every combination. 5, for
    // example, ticks compatible and uncertain.
    const filters = Array.from({ length: 16 }, (_, bits) => ({
      compatible: !!(bits & 1),
      incompatible: !!(bits & 2),
      uncertain: !!(bits & 4),
      nodata: !!(bits & 8),
    }));
    // Each of these has at least one document that is not compatible, even where the code is C or
    // most documents are.
    const doubtful = [cell('I', 'I:1'), cell('V', 'C:2 I:1'), cell('N', 'C:1 N:1'), cell('U', 'U:1 C:1'), cell('C', 'C:1 V:1')];
    for (const filter of filters)
      for (const one of doubtful) {
        // "hidden" passes, since leaving a pair out claims nothing. The pattern is tied to the
        // start, so "incompatible" does not match it.
        expect(seen(one, filter)).not.toMatch(/^(compatible|nodata)/);
        expect(outcomeOf(one)).not.toBe('compatible');
      }
  });
});

describe('the chart', () => {
  const drugs = ['Vancomycin HCl', 'B', 'C'].map((agent) => ({ agent, displayTitle: agent }));
  const pair = (rowAgent: string, colAgent: string, ysite: IvResultCell) => ({ rowAgent, colAgent, ysite });
  // Names each pair once and partly in reverse order, as in B with vancomycin. The lookup has to
  // find it from either side.
  const report = {
    drugs,
    drugDrug: {
      pairs: [
        pair('B', 'Vancomycin HCl', cell('V', 'C:1 I:1')),
        pair('Vancomycin HCl', 'C', cell('C', 'C:1')),
        pair('C', 'B', cell('I', 'I:1')),
      ],
    },
  } as IvCompatibilityReport;
  // Reduces the chart to its kinds; "-" marks the diagonal, where a drug would meet itself and the
  // cell is null.
  const kinds = (filter: CompatibilityFilter) =>
    matrixOf(report, filter).map(({ cells }) => cells.map((one) => one?.kind ?? '-'));

  it('fills both halves, and keeps back all of vancomycin where one of its pairs depends on the strength', () => {
    // Vancomycin with C is plainly compatible and would show by itself. It is kept back because
    // vancomycin with B is variable. B with C is hidden simply because incompatible is not ticked.
    expect(kinds(atFirst)).toEqual([
      ['-', 'hidden', 'hidden'],
      ['hidden', '-', 'hidden'],
      ['hidden', 'hidden', '-'],
    ]);
    // With all four kinds ticked, nothing is kept back, vancomycin included.
    expect(kinds(everything).flat()).not.toContain('hidden');
  });

  it('counts each pair once that the filter hides', () => {
    // Six cells are hidden but they stand for three pairs, so the counts add up to 3. The withheld
    // pair of vancomycin and C is counted under its own outcome, compatible.
    expect(hiddenPairs(matrixOf(report, atFirst))).toEqual({ compatible: 1, incompatible: 1, uncertain: 1, nodata: 0 });
  });
});

describe('the tables', () => {
  // Incompatible in the solution but compatible at the Y-site, so the outcome of the row depends
  // on which way of giving is ticked.
  const row = { label: 'Ringer', solutionCell: cell('I', 'I:1'), ysiteCell: cell('C', 'C:1') };

  it('show an incompatible row on the first view, and hide it with the pairs without data', () => {
    // Differs from the chart, where the same cell is hidden at first. In the tables an
    // incompatible cell does not wait for its own tick but follows the one for pairs without data.
    expect(cellVisible(row.solutionCell, atFirst)).toBe(true);
    expect(cellVisible(row.solutionCell, { ...atFirst, nodata: false })).toBe(false);
  });

  it.each([
    [{ ysite: true, admixture: false, syringe: false }, true],
    [{ ysite: false, admixture: true, syringe: false }, false],
    [{ ysite: false, admixture: false, syringe: true }, false],
  ])('follow the ways of giving %j', (methods, isShown) => {
    // Switching off nodata hides the incompatible solution cell, so the row can be shown through
    // its Y-site cell alone. Hence just the first of the three method sets gives true.
    expect(solutionRowVisible(row, methods, { ...atFirst, nodata: false })).toBe(isShown);
    // Marked as a Y-site result, so it follows the ysite tick and ignores the other two.
    const nutrition = { drugTitle: 'A', notesHtml: '', resultType: 'Y-SITE', cell: cell('C', 'C:1') };
    expect(tpnRowVisible(nutrition, methods, atFirst)).toBe(methods.ysite);
  });

  it('open their last page when a filter leaves fewer rows', () => {
    const paging = new Paging();
    const rows = Array.from({ length: 25 }, (_, place) => place);
    paging.setPage(3);
    // Pages count from 1 and hold ten rows at first, so page 3 of 25 rows starts at row 20 and has
    // five.
    expect(paging.slice(rows)).toEqual([20, 21, 22, 23, 24]);
    // With five rows left there is no page 3. The page falls back to 1 and the slice holds all
    // five, where an unadjusted page would be empty.
    expect([paging.pageOf(5), paging.slice(rows.slice(0, 5)).length]).toEqual([1, 5]);
    paging.setSize(25);
    expect(paging.slice(rows)).toHaveLength(25);
  });
});

describe('a report', () => {
  it('without drugs is none, and one with gaps never reads as one without data', () => {
    // Null stands for "no report", so a caller can tell it from a report that has gaps.
    expect([readReport(undefined), readReport({})]).toEqual([null, null]);
    const drugs = ['a', 'b'].map((agent) => ({ agent, displayTitle: '' }));
    const read = readReport({ drugs, tpn: { twoInOne: { rows: [] } } as never })!;
    // Just the twoInOne table was given. It is empty but present, so it is not among the missing
    // ones.
    expect([read.isIncomplete, [...read.missingTables]]).toEqual([true, ['common', 'other', 'threeInOne']]);
    const [{ title, cells }] = matrixOf(read.report, atFirst);
    // The blank title falls back to the agent key. The unnamed pair shows as "not checked" and not
    // as "nodata", because this report carries no pairs at all and cannot vouch for missing data.
    expect([title, cells[1]]).toEqual(['a', { kind: 'result', cell: notCheckedCell, hiddenDocuments: 0 }]);
  });

  it('does not take what it cannot read of pairs and tables for missing data', () => {
    const drugs = ['a', 'b', 'c'].map((agent) => ({ agent }));
    const known = { rowAgent: 'a', colAgent: 'b', ysite: cell('I', 'I:1') };
    // A table with an unreadable row counts as missing, whereas one that is readable and empty
    // does not.
    const drugSolution = { common: { rows: [null] }, other: { rows: [] } };
    const { report, missingTables } = readReport({ drugs, drugDrug: { pairs: [null, known] }, drugSolution })!;
    // Looks up a with b and then a with c. The first pair was readable. The second is not named,
    // and since one entry could not be read it may have been that one, so it reads as not checked.
    const told = [...'bc'].map((other) => seen(findDrugDrugCell(report, 'a', other), everything));
    expect(told).toEqual(['incompatible 1 Result', 'nodata Not checked']);
    expect([missingTables.has('common'), missingTables.has('other')]).toEqual([true, false]);
    // A list in which no drug can be read is treated like a report without drugs.
    expect(readReport({ drugs: [null] })).toBeNull();
  });

  it('takes a pair that stands in both orders for what both say', () => {
    const say = (...cells: IvResultCell[]) => {
      // The place alternates the order: the first cell is stored as a with b, the second as b with
      // a.
      const pairs = cells.map((ysite, place) => ({ rowAgent: 'ab'[place % 2], colAgent: 'ba'[place % 2], ysite }));
      const report = { drugs: [{ agent: 'a' }, { agent: 'b' }], drugDrug: { pairs } };
      return seen(findDrugDrugCell(readReport(report)!.report, 'a', 'b'), everything);
    };
    expect(say(cell('C', 'C:1'), cell('I', 'I:1'))).toBe('uncertain 2 Results');
    expect(say(cell('I'), cell('C'))).toBe('uncertain Uncertain');
    // A side without data does not weaken what the other side says.
    expect(say(cell(''), cell('I', 'I:1'))).toBe('incompatible 1 Result');
    // C0 and C1 stand on one side, C0 again on the other. The shared document counts once, so
    // there are 2 results and not 3.
    expect(say(cell('C', 'C:2'), cell('C', 'C:1'))).toBe('compatible 2 Results');
  });

  // An explicit empty code is an answer, "no data"; an object without any code is none, "not
  // checked". Unknown codes and icons become uncertain and keep their wording after "Unclear". A
  // class name is enough to tell incompatible, a bare label such as "Never" is not. The last
  // column is true where the input brings documents, even if their list is a single number.
  it.each<[unknown, string, boolean]>([
    [{ code: 'X', documentIds: [1, 2], resultCount: 2 }, 'uncertain Unclear: 2 Results', true],
    [{ code: 'X' }, 'uncertain Unclear: X', false],
    [{ icon: 'danger' }, 'uncertain Unclear: danger', false],
    [{ code: '', icon: 'nodata', documentIds: 7 }, 'uncertain Unclear: 1 Result', true],
    [{ code: 'C', resultsDetails: { C: { a: 1 }, X: 'b' } }, 'uncertain 2 Results', true],
    [{ code: 'i', documentIds: ['a'] }, 'incompatible 1 Result', true],
    [{ className: 'iv-incompatible', label: 'Never' }, 'incompatible Never', false],
    [{ label: 'Never' }, 'uncertain Unclear: Never', false],
    [{ code: '' }, 'nodata', false],
    [{ label: 'No Data' }, 'nodata', false],
    [{}, 'nodata Not checked', false],
    [null, 'nodata Not checked', false],
  ])('reads %j as %s', (given, shown, isLink) => {
    const read = readCell(given);
    expect([seen(read, everything), cellLinkVisible(read)]).toEqual([shown, isLink]);
  });

  it('shows every row that has gaps', () => {
    const incompatible = cell('I', 'I:1');
    // Lists arrive here as objects with keys, with a null among them, and numbers stand where text
    // is expected.
    const { report } = readReport({
      drugs: { 1: { agent: 5, productDocId: 9001 }, 2: null },
      drugSolution: { common: { rows: [{ solutionCell: incompatible }] }, other: { rows: { a: { label: 7 } } } },
      tpn: { twoInOne: { rows: [{ cell: incompatible }, null] } },
    })!;
    // The null is dropped, the numbers become text, and the missing title is filled from the
    // agent.
    expect(report.drugs).toEqual([{ agent: '5', displayTitle: '5', productDocId: '9001' }]);
    const [row] = report.tpn.twoInOne.rows;
    const methods = { ysite: true, admixture: false, syringe: false };
    // The row does not say how the mixture is given, yet it is shown with ysite ticked, so the gap
    // cannot hide an incompatible result.
    expect([tpnRowVisible(row, methods, atFirst), row.cell.icon]).toEqual([true, 'incompatible']);
    const solutions = [...report.drugSolution.common.rows, ...report.drugSolution.other.rows];
    // A missing name gets a stated one, and a missing cell says that it was not checked, so
    // neither row looks like one without data.
    expect(solutions.map((one) => [one.label, one.solutionCell.displayText])).toEqual([
      ['Without a name', '1 Result'],
      ['7', 'Not checked'],
    ]);
    // The report does have a row without a name. An agent with a blank title must not be matched
    // to it.
    expect(holdsSolution(report, { agent: 'x', displayTitle: '' })).toBe(false);
  });

  it('finds a pair whose keys are written in another way', () => {
    const read = readReport({
      drugs: ['Heparin', 'Morphine'].map((agent) => ({ agent, displayTitle: agent })),
      drugDrug: { pairs: [{ rowAgent: 'MORPHINE', colAgent: ' heparin', ysite: cell('I', 'I:1') }] },
    })!;
    expect(seen(findDrugDrugCell(read.report, 'Heparin', 'Morphine'), everything)).toBe('incompatible 1 Result');
  });

  it('names what was picked and is missing in it', () => {
    const { report } = readReport({ drugs: [{ agent: 'heparin', displayTitle: 'Heparin' }] })!;
    const picked = ['Heparin ', 'Unknown'].map((agent) => ({ agent, displayTitle: agent }));
    // "Heparin " still matches "heparin" in spite of its case and trailing space. What comes back
    // is the title of the one not found.
    expect(missingDrugs(picked, report)).toEqual(['Unknown']);
  });

  it('shows a question mark for whatever is uncertain in a document', () => {
    // Unknown and variable share one icon, while a class that is not known gets a neutral dash and
    // no verdict.
    const classNames = ['iv-compatible', 'iv-incompatible', 'iv-unknown', 'iv-variable', 'other'];
    expect(classNames.map(iconOfClass)).toEqual([
      'checkmark-circle',
      'close-circle',
      'help-circle',
      'help-circle',
      'remove-outline',
    ]);
  });

  it('reads its documents beside an odd one', () => {
    const odd = { documentId: 7, information: { a: { label: 'Notes', html: 5 }, b: null }, reference: 'Study' };
    const [{ documentId, information, reference }, ...others] = readDocuments([odd, null, 'x']);
    // The entries that are no objects are dropped, so others is empty. In the odd one the numbers
    // become text, the null section is left out, and a reference given as plain text becomes an
    // object with that text.
    expect([documentId, information, reference?.text, others]).toEqual(['7', [{ label: 'Notes', html: '5' }], 'Study', []]);
  });

  it('finds the picked solution by its whole name', () => {
    const labelled = (label: string) => isOfSolution({ label } as never, { agent: '', displayTitle: 'Glucose 5%' });
    // A label may go on after the name with a dash and a drug. "Glucose 5% in saline" begins with
    // the same words but is another solution, so a mere comparison of the beginning would be
    // wrong.
    expect(['Glucose 5%', 'Glucose 5% — Heparin', 'Glucose 5% in saline'].map(labelled)).toEqual([true, true, false]);
  });
});
