import type { InteractionAnalysis } from './interaction-analysis';
import type { DrugInteraction } from './interaction-records';
import { isIncluded, type RegimenDrug } from './regimen.store';
import { rankOf } from './risk-ratings';

/** The two drugs of an interaction as its card names them. */
export interface PairLines {
  line1: string;
  line2: string;
}

type Side = 'object' | 'precipitant';

const trimmed = (text: unknown) => String(text ?? '').trim();
const folded = (text: unknown) => trimmed(text).toLowerCase();
const positive = (id: unknown) => (Number(id) > 0 ? Number(id) : 0);

export const includedDrugs = ({ selectedDrugs }: Pick<InteractionAnalysis, 'selectedDrugs'>) => selectedDrugs.filter(isIncluded);

export function regimenDrugName(drugs: readonly RegimenDrug[], id: unknown): string {
  const wanted = positive(id);
  return wanted ? trimmed(drugs.find((drug) => Number(drug.id) === wanted)?.name) : '';
}

/** The database's own name stands in brackets where it says more than the regimen's. */
function pairLabel(shown: string, recordName: unknown): string {
  const name = trimmed(recordName);
  if (!shown) return name || '—';
  return !name || folded(shown).includes(folded(name)) ? shown : `${shown} (${name})`;
}

/** The drug that is changed, then the one that changes it, both as the regimen names them. */
export function regimenPairLines(record: DrugInteraction, drugs: readonly RegimenDrug[]): PairLines {
  const { objectDrugId, precipitantDrugId, drug1Id, drug2Id, objectName, precipitantName } = record;
  const hasSides = positive(objectDrugId) || positive(precipitantDrugId);
  const [first, second] = hasSides ? [objectDrugId, precipitantDrugId] : [drug1Id, drug2Id];
  return {
    line1: pairLabel(regimenDrugName(drugs, first) || trimmed(objectName), objectName),
    line2: pairLabel(regimenDrugName(drugs, second) || trimmed(precipitantName), precipitantName),
  };
}

export function isDrugOnSide(record: DrugInteraction, side: Side, drugId: unknown, drugName: string): boolean {
  const id = positive(drugId);
  const sideDrugId = positive(record[`${side}DrugId`]);
  if (sideDrugId) return !id || sideDrugId === id;
  if (!id) return false;
  const groupId = positive(record[`${side}Id`]);
  const group = record.interactingMemberGroups?.find(({ categoryId }) => groupId && Number(categoryId) === groupId);
  if (group?.members?.some((member) => Number(member.id) === id)) return true;
  return !!drugName && folded(record[`${side}Name`]) === folded(drugName);
}

/** The other drug, then the selected one, as far as the record tells which is which. */
export function singleDrugPairLines(record: DrugInteraction, selected?: RegimenDrug): PairLines {
  const [object, precipitant] = [trimmed(record.objectName), trimmed(record.precipitantName)];
  const id = positive(selected?.id) || positive(record.drug1Id);
  const name = trimmed(selected?.name);
  const isNamed = (side: string) => !!name && folded(side) === folded(name);
  let isObject = isDrugOnSide(record, 'object', id, name);
  let isPrecipitant = isDrugOnSide(record, 'precipitant', id, name);
  if (!isObject && !isPrecipitant) [isObject, isPrecipitant] = [isNamed(object), isNamed(precipitant)];
  const objectIsSelected = isObject && (!isPrecipitant || isNamed(object));
  const [line1, line2] = objectIsSelected ? [precipitant, object] : [object, precipitant];
  return { line1: line1 || '—', line2: line2 || '—' };
}

const byWords = new Intl.Collator(undefined, { sensitivity: 'base', numeric: true });

/** The worst first, then by the other drug. */
export function compareInteractions(one: DrugInteraction, other: DrugInteraction): number {
  return (
    rankOf(one) - rankOf(other) ||
    byWords.compare(singleDrugPairLines(one).line1, singleDrugPairLines(other).line1) ||
    (Number(one.id) || 0) - (Number(other.id) || 0)
  );
}

/** An interaction with the names that its card and the report give it. */
export interface NamedInteraction extends PairLines {
  /** No two findings of an analysis share one. */
  key: string;
  record: DrugInteraction;
}

const interactionKey = ({ id, resultKey, drug1Id, drug2Id }: DrugInteraction) =>
  resultKey ? String(resultKey) : `${id}:${drug1Id ?? 0}:${drug2Id ?? 0}`;

/** All findings in the order in which they are shown: a regimen keeps that of its source. */
export function namedInteractions(analysis: InteractionAnalysis): NamedInteraction[] {
  const { interactions, singleDrugAnalysis } = analysis;
  const drugs = includedDrugs(analysis);
  const used = new Map<string, number>();
  return (singleDrugAnalysis ? [...interactions].sort(compareInteractions) : interactions).map((record) => {
    const key = interactionKey(record);
    const before = used.get(key) ?? 0;
    used.set(key, before + 1);
    const lines = singleDrugAnalysis ? singleDrugPairLines(record, drugs[0]) : regimenPairLines(record, drugs);
    return { ...lines, key: before ? `${key}#${before}` : key, record };
  });
}
