import type {
  MicromedexAllergy,
  MicromedexInteractionCategory,
  MicromedexInteractionCheck,
  MicromedexInteractionDrug,
  MicromedexInteractionWarning,
  MicromedexWarningMonograph,
} from '../micromedex-records';
import { worstSeverityClass } from './severity';
import { pairOf } from './warning-pair';

/** What was asked. Results belong to it, whatever is picked afterwards. */
export interface CheckedSelection {
  drugs: readonly MicromedexInteractionDrug[];
  allergies: readonly MicromedexAllergy[];
}

export interface ShownWarning extends MicromedexInteractionWarning {
  label: string;
  monograph?: MicromedexWarningMonograph;
}

export interface ShownCategory {
  type: string;
  label: string;
  /** As many as are listed, or as many as the source says there are: whichever is more. */
  count: number;
  tone: string;
  warnings: readonly ShownWarning[];
}

const same = (one: unknown, other: unknown) => String(one) === String(other);

function drugTitle(id: unknown, { drugs }: CheckedSelection, { drugNames }: MicromedexInteractionCheck): string {
  return drugs.find(({ moblId }) => same(moblId, id))?.title || drugNames?.[String(id)] || String(id ?? '');
}

function allergyTitle(id: unknown, { allergies }: CheckedSelection, { allergyNames }: MicromedexInteractionCheck): string {
  return allergyNames?.[String(id)] || allergies.find(({ allergyId }) => same(allergyId, id))?.displayName || String(id ?? '');
}

/** Who is warned of whom. */
export function interactionLabel(
  { warningId, type, drugId1, drugId2 }: MicromedexInteractionWarning,
  asked: CheckedSelection,
  check: MicromedexInteractionCheck,
): string {
  const isDrug = /^\d+$/.test(String(drugId2));
  const second =
    type === 'ALLERGY' ? allergyTitle(drugId2, asked, check) : isDrug ? drugTitle(drugId2, asked, check) : String(drugId2 ?? '');
  const named = pairOf(check.monographs?.[warningId]?.warningText ?? '');
  const names = [drugTitle(drugId1, asked, check), second].map((name, place) => named?.[place] || name.toUpperCase());
  return names.join(' -- ');
}

function shownCategory(
  { type, label, count, items }: MicromedexInteractionCategory,
  asked: CheckedSelection,
  check: MicromedexInteractionCheck,
): ShownCategory {
  const warnings = (Array.isArray(items) ? items : []).map((warning) => ({
    ...warning,
    label: interactionLabel(warning, asked, check),
    monograph: check.monographs?.[warning.warningId],
  }));
  return {
    type,
    label: label || type,
    count: Math.max(Number(count) || 0, warnings.length),
    tone: worstSeverityClass(warnings.map(({ severity }) => severity)),
    warnings,
  };
}

export const shownCategories = (asked: CheckedSelection, check: MicromedexInteractionCheck): ShownCategory[] =>
  (check.categories ?? []).map((category) => shownCategory(category, asked, check));
