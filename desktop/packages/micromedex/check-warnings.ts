import type {
  MicromedexInteractionCategory,
  MicromedexInteractionCheck,
} from '../../../src/app/micromedex/micromedex-records.ts';
import { eachPair, nameOf, notComparedAs, noticeOn } from '../check-interactions.ts';
import { unrated, type MicromedexTables, type StoredWarning } from './tables.ts';

/** The categories in the order in which they are shown, and how much must be picked for each to be looked at. */
const categories: readonly (readonly [type: string, label: string, drugs: number, allergies: number])[] = [
  ['DRUG', 'Drug-Drug', 2, 0],
  ['INGREDIENT_DUPLICATION', 'Ingredient Duplication', 2, 0],
  ['DUPLICATE THERAPY', 'Duplicate Therapy', 2, 0],
  ['ALLERGY', 'Drug-ALLERGY', 1, 1],
  ['FOOD', 'Drug-FOOD', 1, 0],
  ['ETHANOL', 'Drug-ETHANOL', 1, 0],
  ['LAB', 'Drug-LAB', 1, 0],
  ['PREGNANCY', 'Drug-PREGNANCY', 1, 0],
  ['LACTATION', 'Drug-LACTATION', 1, 0],
];

const betweenDrugs = categories.filter(([, , drugs]) => drugs === 2).map(([type]) => type);

/** Everything that the tables warn of for these drugs and allergies. Null when one of them is unknown: nobody could judge it. */
export function checkWarnings(
  tables: MicromedexTables,
  moblIds: readonly string[],
  allergyIds: readonly string[],
): MicromedexInteractionCheck | null {
  const drugNames = Object.fromEntries(moblIds.map((id) => [id, nameOf(tables.drugs, Number(id))]));
  const known = new Map(tables.allergies.map(({ allergyId, displayName }) => [allergyId, displayName]));
  const allergyNames = Object.fromEntries(allergyIds.map((id) => [id, known.get(id) ?? '']));
  if (!moblIds.length || ![...Object.values(drugNames), ...Object.values(allergyNames)].every(Boolean)) return null;

  const isMet = ({ type, drugId1, drugId2 }: StoredWarning) => {
    if (!moblIds.includes(drugId1)) return false;
    if (type === 'ALLERGY') return allergyIds.includes(drugId2);
    return !betweenDrugs.includes(type) || moblIds.includes(drugId2);
  };
  const met = tables.warnings.filter(isMet);
  const shown = categories.filter(([, , drugs, allergies]) => new Set(moblIds).size >= drugs && allergyIds.length >= allergies);
  return {
    categories: shown.map(([type, label]) => {
      const items = met.filter((warning) => warning.type === type);
      const notCompared = notComparedIn(type, tables, moblIds, items).map((ids) => ids.map((id) => drugNames[id]).join(' with '));
      return { ...categoryOf(type, label, items), ...notComparedAs(notCompared) };
    }),
    monographs: Object.fromEntries(
      met.map(({ warningId, hasDetail, documentRating, warningText }) => [warningId, { hasDetail, documentRating, warningText }]),
    ),
    drugNames,
    allergyNames,
    notice: noticeOn(tables.drugs, moblIds.map(Number)),
  };
}

/** That two must not meet in one line does not tell what they do in the body. */
const isJudged = ({ type, severity }: StoredWarning) => type !== 'DRUG' || severity !== unrated;

/** Drugs, or pairs of them, that nobody has looked at in this regard. Allergies are known for every drug that can be picked. */
function notComparedIn(
  type: string,
  { drugs: { compared } }: MicromedexTables,
  moblIds: readonly string[],
  found: readonly StoredWarning[],
): (readonly string[])[] {
  if (type === 'ALLERGY') return [];
  const drugs = [...new Set(moblIds)];
  const asked = betweenDrugs.includes(type) ? eachPair(drugs) : drugs.map((id) => [id]);
  const judged = found.filter(isJudged);
  return asked.filter(
    (ids) =>
      !ids.every((id) => compared.includes(Number(id))) &&
      !judged.some(({ drugId1, drugId2 }) => ids.every((id) => id === drugId1 || id === drugId2)),
  );
}

function categoryOf(type: string, label: string, found: readonly StoredWarning[]): MicromedexInteractionCategory {
  const items = found.map(({ warningId, severity, drugId1, drugId2 }) => ({ warningId, type, severity, drugId1, drugId2 }));
  return { type, label, count: items.length, items };
}
