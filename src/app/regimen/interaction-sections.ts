/*
 * Decides which parts of a monograph have content, and prepares the two that need assembling: the
 * short attributes and the interacting members. The order of the titles is the order of the
 * sections, and a section's name is the key by which the report finds its text. Presence is judged
 * on the raw text, before any sanitising.
 */
import { escapeHtml } from '../toolkit/html/escape-html';
import type { DrugInteraction } from './interaction-records';

/** The parts of a monograph, in their order on the page and in the report. */
export const sectionTitles = {
  dependencies: 'Dependencies',
  risk: 'Risk Rating',
  summary: 'Summary',
  management: 'Management',
  members: 'Interacting Members',
  discussion: 'Discussion',
  footnotes: 'Footnotes',
} as const;

export type SectionName = keyof typeof sectionTitles;

/**
 * Null, undefined and blanks all become empty text, which the checks below take as absent.
 */
const textOf = (value: unknown) => String(value ?? '').trim();

/**
 * The values are trimmed but not escaped. A severity of " Major " with nothing else gives the
 * single entry Severity, "Major".
 */
export const attributesOf = ({ severity, reliability, onset }: DrugInteraction) =>
  Object.entries({ Severity: severity, Reliability: reliability, Onset: onset })
    .map(([name, value]) => ({ name, value: textOf(value) }))
    .filter(({ value }) => value);

const groupsOf = ({ interactingMemberGroups }: DrugInteraction) =>
  (interactingMemberGroups ?? []).filter(({ members }) => members?.length);

/** Who belongs to the two groups; the drugs of this finding are bold. */
export function interactingMembersHtml(record: DrugInteraction): string {
  const { objectDrugId, precipitantDrugId, drug1Id, drug2Id } = record;
  // Ids are compared as numbers, so a member with the id "12" matches a drug with the id 12.
  const own = new Set([objectDrugId, precipitantDrugId, drug1Id, drug2Id].map(Number));
  const named = ({ id, name }: { id: number; name: string }) =>
    own.has(Number(id)) ? `<b>${escapeHtml(textOf(name))}</b>` : escapeHtml(textOf(name));
  return groupsOf(record)
    .map(({ categoryName, members }) => {
      const heading = escapeHtml(`${textOf(categoryName)} Interacting Members`);
      return `<h4>${heading}</h4><p>${members.map(named).join(', ')}</p>`;
    })
    .join('');
}

/** The sections that have something to say. */
export function sectionsOf(record: DrugInteraction): SectionName[] {
  // The Record type demands an entry for each section, so a new title does not compile until its
  // condition is added here.
  const isThere: Record<SectionName, boolean> = {
    dependencies: !!textOf(record.dependencies),
    risk: true,
    summary: !!textOf(record.summary) || attributesOf(record).length > 0,
    management: !!textOf(record.management),
    members: groupsOf(record).length > 0,
    discussion: !!textOf(record.discussion),
    footnotes: !!textOf(record.footnotes),
  };
  return (Object.keys(sectionTitles) as SectionName[]).filter((name) => isThere[name]);
}
