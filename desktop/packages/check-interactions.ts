import type { QuenzariSearchHit } from '../../src/app/library/drug-references/quenzari-records.ts';
import type {
  DrugInteraction,
  DuplicateTherapy,
  InteractingMemberGroup,
  InteractionCheckResult,
  InteractionSearchResult,
} from '../../src/app/regimen/interaction-records.ts';
import { findNames } from './drug-names.ts';
import { UnreadablePackage, withDatabase } from './package-folder.ts';
import { unpackText } from './read-package.ts';
import { interactionsFile } from './schema.ts';
import { searchableText } from './searchable-text.ts';

/** What two drugs do to each other. `objectId` and `precipitantId` name the groups for which it stands. */
export type PairFinding = DrugInteraction & Required<Pick<DrugInteraction, 'objectDrugId' | 'precipitantDrugId'>>;

/** Drugs of which one is enough. */
export interface TherapyGroup {
  id: number;
  name: string;
  description: string;
  members: readonly number[];
}

/** The whole database of the checker. The service and the desktop shell answer from the same tables by the same functions. */
export interface InteractionTables {
  /** What drugs are found by. */
  names: readonly QuenzariSearchHit[];
  /** Drugs that were compared with each other. Of the rest only single findings are known. */
  compared: readonly number[];
  /** The worst first. */
  findings: readonly PairFinding[];
  groups: readonly InteractingMemberGroup[];
  therapies: readonly TherapyGroup[];
  /** Stands with every answer. */
  notice: string;
}

export function readInteractionTables(folder: string): InteractionTables {
  const row = withDatabase(folder, interactionsFile, (database) => database.prepare('SELECT tables FROM interactions').get());
  if (!row) throw new UnreadablePackage('missing-interactions', 'the checker has no tables');
  return JSON.parse(unpackText((row as { tables: Uint8Array }).tables));
}

/** Names that begin with the query come first. */
export function searchInteractionDrugs({ names }: Pick<InteractionTables, 'names'>, query: string): InteractionSearchResult {
  const wanted = searchableText(query);
  const found = findNames(names, query);
  const begins = ({ title }: QuenzariSearchHit) => searchableText(title).startsWith(wanted);
  const drugs = [...found.filter(begins), ...found.filter((hit) => !begins(hit))].map(({ drugId, title, type }) => ({
    id: drugId,
    name: title,
    entryType: type === 'brand' ? 'trade' : 'generic',
  }));
  return { success: true, drugs };
}

export const eachPair = <Item>(items: readonly Item[]) =>
  items.flatMap((one, place) => items.slice(place + 1).map((other) => [one, other] as const));

type Pair = readonly [number, number];

const isWithin = (pair: Pair, ids: readonly number[]) => pair.every((id) => ids.includes(id));

const isBetween = ({ objectDrugId, precipitantDrugId }: PairFinding, one: number, other: number) =>
  (objectDrugId === one && precipitantDrugId === other) || (objectDrugId === other && precipitantDrugId === one);

/** Whatever the database knows of these drugs together. */
export function checkInteractions(
  tables: InteractionTables,
  drugIds: readonly unknown[],
  includeDuplicateTherapy = true,
): InteractionCheckResult {
  const { findings, compared, therapies } = tables;
  const ids = [...new Set(drugIds.map(Number))];
  const isRated = ([one, other]: Pair) => findings.some((finding) => finding.riskRating && isBetween(finding, one, other));
  // That two do the same work does not tell what they do to each other.
  const pairs = eachPair(ids);
  const notChecked = pairs.filter((pair) => !isWithin(pair, compared) && !isRated(pair));
  return {
    success: true,
    interactions: findings
      .filter(({ objectDrugId, precipitantDrugId }) => ids.includes(objectDrugId) && ids.includes(precipitantDrugId))
      .map((finding) => inFull(tables, finding, finding.objectDrugId, finding.precipitantDrugId)),
    duplicateTherapies: includeDuplicateTherapy ? therapies.flatMap((group) => duplicatesIn(tables, group, ids)) : [],
    checkedPairs: pairs.length - notChecked.length,
    ...notComparedAs(notChecked.map((pair) => pair.map((id) => nameOf(tables, id)).join(' with '))),
    notice: noticeOn(tables, ids),
  };
}

/** All that the database knows of one drug. */
export function interactionsForDrug(tables: InteractionTables, drugId: unknown): InteractionCheckResult {
  const id = Number(drugId);
  const nothing = { interactions: [], duplicateTherapies: [], checkedPairs: 0 };
  if (!tables.names.some((name) => name.drugId === id)) return { success: false, error: unknownDrug, ...nothing };
  const interactions = tables.findings.flatMap((finding) => {
    const { objectDrugId, precipitantDrugId } = finding;
    if (objectDrugId !== id && precipitantDrugId !== id) return [];
    return [inFull(tables, finding, id, objectDrugId === id ? precipitantDrugId : objectDrugId)];
  });
  const notCompared = notComparedAs(tables.compared.includes(id) ? [] : [nameOf(tables, id)]);
  return { ...nothing, success: true, interactions, ...notCompared, notice: noticeOn(tables, [id]) };
}

/** Left out where nothing is missing. */
export const notComparedAs = (names: string[]) => (names.length ? { notCompared: names } : {});

const unknownDrug = 'این دارو در پایگاه دادهٔ تداخل‌ها نیست.';

function inFull({ groups }: InteractionTables, finding: PairFinding, drug1Id: number, drug2Id: number): DrugInteraction {
  const { objectId, precipitantId } = finding;
  const interactingMemberGroups = groups.filter(({ categoryId }) => categoryId === objectId || categoryId === precipitantId);
  return { ...finding, drug1Id, drug2Id, ...(interactingMemberGroups.length && { interactingMemberGroups }) };
}

/** The generic name, or nothing for an unknown number. */
export const nameOf = ({ names }: Pick<InteractionTables, 'names'>, id: number) =>
  names.find(({ drugId }) => drugId === id)?.title ?? '';

function duplicatesIn(tables: InteractionTables, group: TherapyGroup, ids: readonly number[]): DuplicateTherapy[] {
  const { id, name: categoryName, description, members } = group;
  return eachPair(ids.filter((drug) => members.includes(drug))).map(([drug1Id, drug2Id]) => ({
    id,
    categoryName,
    description,
    drug1Id,
    drug2Id,
    drug1Name: nameOf(tables, drug1Id),
    drug2Name: nameOf(tables, drug2Id),
  }));
}

/** How far an answer on these drugs reaches. */
export function noticeOn(tables: Pick<InteractionTables, 'names' | 'compared' | 'notice'>, ids: readonly number[]): string {
  const partly = ids.filter((id) => !tables.compared.includes(id)).map((id) => nameOf(tables, id) || `Drug ${id}`);
  return partly.length ? `${tables.notice} Only single findings are known of: ${partly.join(', ')}.` : tables.notice;
}
