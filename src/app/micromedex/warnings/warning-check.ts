import type { OfflineMode } from '../../library/records/reader-navigation';
import type {
  MicromedexAllergy,
  MicromedexInteractionCategory,
  MicromedexInteractionCheck,
  MicromedexInteractionDrug,
  MicromedexInteractionWarning,
  MicromedexWarningMonograph,
} from '../micromedex-records';
import { entriesOf, isRecord, recordsIn, textOf, textsOf } from '../../core/transport/replies';
import { checkerTexts as texts, interactionTypeLabels } from '../texts';
import { worstSeverity } from './severity';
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
  /** Nobody can tell how many there are, so it must not look empty. */
  isUnreadable: boolean;
  /** Drugs or pairs that the source has not looked at in this regard. */
  notCompared: readonly string[];
  tone: string;
  warnings: readonly ShownWarning[];
}

export interface CheckResult {
  /** What was sent; whatever is picked later was not checked. */
  asked: CheckedSelection;
  /** Who answered: the server and a package may be of different age. */
  mode: OfflineMode;
  /** Typed beside it and not picked, so that nobody checked it either. */
  notPicked: string;
  categories: readonly ShownCategory[];
  /** What was asked and not answered. */
  unanswered: string;
  notice: string;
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
  const named = pairOf(textOf(check.monographs?.[warningId]?.warningText));
  const names = [drugTitle(drugId1, asked, check), second].map((name, place) => named?.[place] || name.toUpperCase());
  return names.join(' -- ');
}

function shownCategory(
  { type, label, count, items, notCompared }: Partial<MicromedexInteractionCategory>,
  asked: CheckedSelection,
  check: MicromedexInteractionCheck,
): ShownCategory {
  const entries = entriesOf(items);
  const readable = recordsIn(items) as unknown as MicromedexInteractionWarning[];
  const warnings = readable.map((warning) => ({
    ...warning,
    severity: textOf(warning.severity),
    label: interactionLabel(warning, asked, check),
    monograph: check.monographs?.[warning.warningId],
  }));
  const total = Math.max(Number(count) || 0, entries?.length ?? 0);
  const severities: (string | undefined)[] = warnings.map(({ severity }) => severity);
  return {
    type: textOf(type),
    label: textOf(label) || textOf(type) || texts.unnamed,
    count: total,
    isUnreadable: !entries && (!!textOf(items) || !/^\d+$/.test(textOf(count))),
    notCompared: textsOf(notCompared),
    // What cannot be read may be worse than what can.
    tone: worstSeverity(total > warnings.length ? [...severities, undefined] : severities),
    warnings,
  };
}

/** "0" would say that everything was looked at and nothing found. */
export const countOf = ({ count, isUnreadable, notCompared }: ShownCategory): number | '?' =>
  isUnreadable || (!count && notCompared.length) ? '?' : count;

/** One that cannot be read may hold anything, so it stands there as unreadable. */
export const shownCategories = (asked: CheckedSelection, check: MicromedexInteractionCheck): ShownCategory[] =>
  (entriesOf(check.categories) ?? []).map((category) =>
    shownCategory((isRecord(category) ? category : {}) as Partial<MicromedexInteractionCategory>, asked, check),
  );

/** Of what was asked, the answer says nothing. Where nothing was found, it would bring an empty category. */
export function unansweredCategories({ drugs, allergies }: CheckedSelection, categories: readonly ShownCategory[]): string[] {
  const answered = categories.map(({ type }) => type.toUpperCase());
  const wanted = [...(drugs.length > 1 ? ['DRUG'] : []), ...(allergies.length ? ['ALLERGY'] : []), 'FOOD', 'ETHANOL', 'LAB'];
  return wanted.filter((type) => !answered.includes(type)).map((type) => interactionTypeLabels[type]);
}
