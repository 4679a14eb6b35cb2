import { canBeChecked, checkedIds, pairsAmong } from './checked-drugs';
import { duplicateTherapyGroups, namelessDuplicateTherapies } from './duplicate-therapies';
import type { InteractionAnalysis } from './interaction-analysis';
import { includedDrugs } from './pair-lines';
import { isIncluded, regimenKey, type RegimenDrug } from './regimen.store';
import { countsInWords, hasRating, type RiskFilter } from './risk-ratings';
import { resultTexts as texts } from './texts';

/** What of the regimen was not checked, in words. Stands with every result, whatever was found. */
export function gapsOf(analysis: InteractionAnalysis): string[] {
  const unknown = includedDrugs(analysis).filter((drug) => !canBeChecked(drug));
  const { notPicked, notCompared = [], singleDrugAnalysis, checkedPairs } = analysis;
  const gaps = [
    ...(unknown.length ? [texts.notChecked(unknown.map(({ name }) => name).join(', '))] : []),
    ...(notPicked ? [texts.notPicked(notPicked)] : []),
    ...(notCompared.length
      ? [singleDrugAnalysis ? texts.notCompared(notCompared.join(', ')) : texts.pairsNotCompared(notCompared)]
      : []),
  ];
  const asked = pairsAmong(checkedIds(analysis.selectedDrugs).length);
  if (singleDrugAnalysis || checkedPairs >= Math.max(asked, 1)) return gaps;
  if (checkedPairs > 0) return [...gaps, texts.pairsChecked(checkedPairs, asked)];
  return notCompared.length ? gaps : [...gaps, texts.pairsUnknown];
}

/**
 * All that a reader must know beside the findings, on the page and on paper. Where nothing at all was found, the empty
 * state itself tells of the duplicate therapies.
 */
export function remarksOn(analysis: InteractionAnalysis): string[] {
  const { interactions, includeDuplicateTherapy, singleDrugAnalysis } = analysis;
  const gaps = gapsOf(analysis);
  const isEmpty = !interactions.length && !gaps.length && !duplicateTherapyGroups(analysis).length;
  if (singleDrugAnalysis || isEmpty) return gaps;
  const nameless = namelessDuplicateTherapies(analysis);
  return [
    ...gaps,
    ...(includeDuplicateTherapy ? [] : [texts.duplicatesNotScreened]),
    ...(nameless.length ? [texts.duplicatesWithoutNames(nameless.join(', '))] : []),
  ];
}

/** What a filter keeps back, so that nobody who forgot it takes the rest for everything. */
export function hiddenByFilter({ interactions }: InteractionAnalysis, filter: RiskFilter): string {
  const isShown = hasRating(filter);
  const hidden = interactions.filter((record) => !isShown(record));
  return hidden.length ? texts.hidden(countsInWords(hidden)) : '';
}

export interface EmptyResult {
  /** Everything was checked and nothing found. */
  isClear: boolean;
  text: string;
  /** What a filter hides. */
  hidden?: string;
}

/**
 * What stands where no card does; null where cards or duplicate therapies say enough. "Nothing found" is only said of
 * what was looked at.
 */
export function emptyResult(analysis: InteractionAnalysis, filter: RiskFilter): EmptyResult | null {
  const { interactions, duplicateTherapies, includeDuplicateTherapy, singleDrugAnalysis } = analysis;
  if (interactions.some(hasRating(filter))) return null;
  if (interactions.length) {
    return { isClear: false, text: texts.noneWithRating, hidden: hiddenByFilter(analysis, filter) };
  }
  if (duplicateTherapyGroups(analysis).length) return null;
  if (gapsOf(analysis).length) return { isClear: false, text: texts.noneReported };
  if (duplicateTherapies.length) return { isClear: false, text: texts.namelessDuplicates };
  if (singleDrugAnalysis || !includeDuplicateTherapy) return { isClear: true, text: texts.notScreened };
  return { isClear: true, text: texts.allClear };
}

export function countLine(analysis: InteractionAnalysis, interactions: number): string {
  if (analysis.singleDrugAnalysis) return `${interactions} interaction`;
  const groups = duplicateTherapyGroups(analysis).length;
  return `${interactions} interaction · ${groups} duplicate therapy · ${analysis.checkedPairs} pairs`;
}

/** Whoever goes back and changes the regimen may come upon the old results again. */
export function hasChanged({ selectedDrugs, singleDrugAnalysis }: InteractionAnalysis, regimen: readonly RegimenDrug[]): boolean {
  const keyOf = (drug: RegimenDrug) => `${drug.bookId} ${regimenKey(drug)}`;
  const keysOf = (drugs: readonly RegimenDrug[]) => drugs.filter(isIncluded).map(keyOf).sort().join('\n');
  return !singleDrugAnalysis && keysOf(selectedDrugs) !== keysOf(regimen);
}
