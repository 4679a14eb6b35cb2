import { resolveApiErrorMessage } from '../core/transport/api-error-message';
import { entriesOf, isRecord, isRefused, readEntries, recordsIn, textOf, textsOf } from '../core/transport/replies';
import type {
  DrugInteraction,
  DuplicateTherapy,
  InteractingMemberGroup,
  InteractionCheckResult,
  InteractionDrug,
  InteractionSearchResult,
} from './interaction-records';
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

const drugOf = ({ id, name, entryType }: Fields): InteractionDrug | null =>
  textOf(name) ? { id: idOf(id), name: textOf(name), entryType: textOf(entryType) } : null;

/** The answer to a search with the drugs that have a name. */
export function normalizeSearchResponse(reply: unknown): InteractionSearchResult {
  const { drugs, ...rest } = (reply ?? {}) as Fields;
  const named = readEntries(drugs, drugOf);
  return { ...rest, ...(named && { drugs: named }) } as unknown as InteractionSearchResult;
}

const sideIds = ['objectDrugId', 'precipitantDrugId', 'drug1Id', 'drug2Id', 'objectId', 'precipitantId'];

/** Who else belongs to the two groups. Names that come in another form are still names, and what names nobody is left out. */
const groupsIn = (value: unknown): InteractingMemberGroup[] =>
  recordsIn(value).map(({ categoryId, categoryName, members }) => ({
    categoryId: idOf(categoryId),
    categoryName: textOf(categoryName),
    members: (entriesOf(members) ?? [])
      .map((member) =>
        isRecord(member) ? { id: idOf(member['id']), name: textOf(member['name']) } : { id: 0, name: textOf(member) },
      )
      .filter(({ name }) => name),
  }));

/** A finding without an id of its own is still a finding. */
function interactionOf(record: Fields): DrugInteraction {
  const { id, summary, interactingMemberGroups, ...rest } = record;
  const groups = groupsIn(interactingMemberGroups);
  const others = Object.entries(rest).filter(([name, value]) => !sideIds.includes(name) || idOf(value));
  const known = others.map(([name, value]) => [name, sideIds.includes(name) ? idOf(value) : value]);
  return {
    ...Object.fromEntries(known),
    id: idOf(id),
    summary: textOf(summary),
    ...(groups.length && { interactingMemberGroups: groups }),
  } as DrugInteraction;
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
  const notCompared = textsOf(reply['notCompared']);
  return {
    success,
    ...(!success && { error: resolveApiErrorMessage(reply, serviceTexts.checkFailed) }),
    interactions: (findings ?? []).map(interactionOf),
    duplicateTherapies: (duplicates ?? []).map(duplicateOf),
    checkedPairs,
    ...(!duplicates && { duplicatesUnknown: true }),
    ...(notCompared.length && { notCompared }),
    ...(notice && { notice }),
  };
}
