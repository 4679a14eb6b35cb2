/*
 * Turns one raw cell of a report into an IvResultCell with a settled outcome, text, style and list
 * of documents. readCell() first gathers the parts, with documentsByCode() sorting the documents,
 * and then lets outcomeOf() judge them. An outcome other than no data is returned with icon and
 * style made to agree; otherwise the raw words decide between no data, not checked and uncertain.
 */
import { isRecord, textOf, textsOf } from '../../core/transport/replies';
import type { IvOutcome, IvResultCell } from '../micromedex-records';
import { infusionResultTexts as texts, outcomeTexts } from '../texts';
import {
  classNames,
  emptyResultCell,
  notCheckedCell,
  outcomeOf,
  outcomeOfClass,
  outcomeOfCode,
  type DocumentCode,
} from './compatibility';

/**
 * Looks at own keys only, so that a word like "constructor" does not pass as a code.
 */
const isCode = (code: string): code is DocumentCode => Object.hasOwn(outcomeOfCode, code);
const isOutcome = (icon: string): icon is IvOutcome => Object.hasOwn(outcomeTexts, icon);

/**
 * A cell of a report in one form, whatever form its parts came in. Where the source says something that the app does not
 * understand, the matter is uncertain; where it says nothing, nobody has checked it. Neither reads as no data.
 */
export function readCell(value: unknown): IvResultCell {
  if (!isRecord(value)) return notCheckedCell;
  const wordOf = (name: string) => textOf(value[name]);
  const [code, icon, className] = [wordOf('code').toUpperCase(), wordOf('icon').toLowerCase(), wordOf('className')];
  const ownCode = isCode(code) ? code : 'U';
  const resultsDetails = documentsByCode(value, ownCode);
  const documentIds = [...new Set([...textsOf(value['documentIds']), ...Object.values(resultsDetails ?? {}).flat()])];
  // Only plain digits count as a number. Anything else, such as "" or "-1", gives way to the
  // number of distinct documents.
  const resultCount = /^\d+$/.test(wordOf('resultCount')) ? Number(wordOf('resultCount')) : documentIds.length;
  // The label of the empty cell is no statement of its own and must not stand as the text of a
  // cell that has a result.
  const ownText = (name: string) => (wordOf(name) === emptyResultCell.label ? '' : wordOf(name));
  const told = ownText('displayText') || (resultCount ? texts.results(resultCount) : ownText('label'));
  const cell: IvResultCell = {
    code: isCode(code) ? code : '',
    label: wordOf('label'),
    icon: isOutcome(icon) ? icon : 'nodata',
    className,
    resultCount,
    displayText: told,
    documentIds,
    resultsDetails,
  };
  const outcome = outcomeOf(cell);
  if (outcome !== 'nodata')
    return {
      ...cell,
      icon: outcome,
      className: outcomeOfClass[className] === outcome ? className : classNames[outcome],
      displayText: told || outcomeTexts[outcome],
    };

  const saysNoData = typeof value['code'] === 'string' || isOutcome(icon) || className === classNames.nodata;
  // The first word that could not be placed. An unknown icon "purple" without a code ends up here
  // and makes the cell uncertain.
  const unknownWord = code || (isOutcome(icon) ? '' : icon) || (saysNoData ? '' : className || told);
  if (!unknownWord && !documentIds.length && !resultCount)
    return saysNoData || wordOf('label') || wordOf('displayText') ? emptyResultCell : notCheckedCell;
  const displayText = texts.unclear(told || unknownWord);
  return {
    ...cell,
    isUnclear: true,
    code: 'U',
    label: displayText,
    displayText,
    icon: 'uncertain',
    className: classNames.uncertain,
    ...(documentIds.length && { resultsDetails: { U: documentIds } }),
  };
}

/** Documents that stand under no code, or under one that nobody knows, are as doubtful as the cell itself. */
function documentsByCode(value: Record<string, unknown>, ownCode: DocumentCode): IvResultCell['resultsDetails'] {
  const { resultsDetails, documentIds } = value;
  if (!isRecord(resultsDetails)) return undefined;
  const found: Partial<Record<DocumentCode, string[]>> = {};
  const add = (code: DocumentCode, ids: readonly string[]) => (found[code] = [...(found[code] ?? []), ...ids]);
  for (const [code, ids] of Object.entries(resultsDetails))
    add(isCode(code.toUpperCase()) ? (code.toUpperCase() as DocumentCode) : 'U', textsOf(ids));
  // Documents already filed under a code are not added twice. If { X: ['1'] } has an unknown code
  // and documentIds are ['1', '2'], then 1 goes under U and only 2 is added under the cell's own
  // code.
  const listed = Object.values(found).flat();
  add(
    ownCode,
    textsOf(documentIds).filter((id) => !listed.includes(id)),
  );
  return found;
}
