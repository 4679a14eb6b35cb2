import { resolveApiErrorMessage } from '../core/transport/api-error-message';
import { entriesOf, isRecord, isRefused, textOf } from '../core/transport/replies';
import type { DrugInteraction, DuplicateTherapy, InteractionCheckResult } from './interaction-records';
import { serviceTexts } from './texts';

type Fields = Record<string, unknown>;

/** Null when one of the records cannot be read, since it might be the one that matters. */
function coerceRecordArray(value: unknown): Fields[] | null {
  const records = entriesOf(value);
  return records?.every(isRecord) ? records : null;
}

const numberOf = (value: unknown) => {
  const number = Number(value);
  return Number.isFinite(number) ? number : 0;
};
/** Ids are numbers above 0; anything else names nothing. */
const idOf = (value: unknown) => Math.max(0, numberOf(value));

const sideIds = ['objectDrugId', 'precipitantDrugId', 'drug1Id', 'drug2Id', 'objectId', 'precipitantId'];

/** A finding without an id of its own is still a finding. */
function interactionOf(record: Fields): DrugInteraction {
  const { id, summary, ...rest } = record;
  const others = Object.entries(rest).filter(([name, value]) => !sideIds.includes(name) || idOf(value));
  const known = others.map(([name, value]) => [name, sideIds.includes(name) ? idOf(value) : value]);
  return { ...Object.fromEntries(known), id: idOf(id), summary: textOf(summary) } as DrugInteraction;
}

const duplicateOf = (record: Fields): DuplicateTherapy => ({
  ...record,
  id: idOf(record['id']),
  drug1Id: idOf(record['drug1Id']),
  drug2Id: idOf(record['drug2Id']),
  description: textOf(record['description']),
});

const saysYes = (value: unknown) => value === true || value === 1 || value === 'true' || value === '1';

/** The answer to a check in one form, whoever gave it. Without a readable list of findings it is a failure. */
export function normalizeCheckResponse(reply: unknown): InteractionCheckResult {
  if (!isRecord(reply)) {
    return { success: false, error: serviceTexts.noReply, interactions: [], duplicateTherapies: [], checkedPairs: 0 };
  }
  const findings = coerceRecordArray(reply['interactions']);
  const duplicates = coerceRecordArray(reply['duplicateTherapies']);
  const checkedPairs = numberOf(reply['checkedPairs']);
  const isAnswer = !!findings && !isRefused(reply, 'interactions', 'list or map');
  const success = isAnswer && (saysYes(reply['success']) || checkedPairs > 0 || findings.length > 0);
  const notice = textOf(reply['notice']);
  return {
    success,
    ...(!success && { error: resolveApiErrorMessage(reply, serviceTexts.checkFailed) }),
    interactions: (findings ?? []).map(interactionOf),
    duplicateTherapies: (duplicates ?? []).map(duplicateOf),
    checkedPairs,
    ...(!duplicates && { duplicatesUnknown: true }),
    ...(notice && { notice }),
  };
}
