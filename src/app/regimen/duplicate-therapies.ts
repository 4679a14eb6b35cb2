import { sameDrugs } from './checked-drugs';
import type { InteractionAnalysis } from './interaction-analysis';
import type { DuplicateTherapy } from './interaction-records';
import { includedDrugs, regimenDrugName } from './pair-lines';
import type { RegimenDrug } from './regimen.store';

export interface DuplicateTherapyGroup {
  id: string;
  title: string;
  /** At least two. */
  drugNames: string[];
}

const trimmed = (text: unknown) => String(text ?? '').trim();

/** Findings of one kind as one group, also those that name fewer than two drugs. */
function allGroups(records: readonly DuplicateTherapy[], drugs: readonly RegimenDrug[]): DuplicateTherapyGroup[] {
  const groups = new Map<string, DuplicateTherapyGroup>();
  for (const record of records) {
    const title = trimmed(record.categoryName) || trimmed(record.description) || 'Duplicate Therapy';
    const id = `${Number(record.id) || 0}:${title.toLowerCase()}`;
    const group = groups.get(id) ?? { id, title, drugNames: [] };
    groups.set(id, group);
    const first = regimenDrugName(drugs, record.drug1Id) || trimmed(record.drug1Name);
    const second = regimenDrugName(drugs, record.drug2Id) || trimmed(record.drug2Name);
    for (const name of [first, second]) {
      const isNew = !group.drugNames.some((known) => known.toLowerCase() === name.toLowerCase());
      if (name && isNew) group.drugNames.push(name);
    }
  }
  return [...groups.values()];
}

const isWhole = ({ drugNames }: DuplicateTherapyGroup) => drugNames.length > 1;

export const groupDuplicateTherapies = (records: readonly DuplicateTherapy[], drugs: readonly RegimenDrug[]) =>
  allGroups(records, drugs).filter(isWhole);

/** What was reported without two names to show it by. */
export const namelessDuplicateTherapies = (analysis: InteractionAnalysis): string[] =>
  allGroups(analysis.duplicateTherapies, includedDrugs(analysis))
    .filter((group) => !isWhole(group))
    .map(({ title }) => title);

/** The groups of an analysis. One drug under two names comes first: the source was asked for it only once. */
export function duplicateTherapyGroups(analysis: InteractionAnalysis): DuplicateTherapyGroup[] {
  const drugs = includedDrugs(analysis);
  const same = sameDrugs(drugs).map((drugNames) => ({ id: `same:${drugNames.join()}`, title: 'The same drug', drugNames }));
  return [...same, ...groupDuplicateTherapies(analysis.duplicateTherapies, drugs)];
}
