/*
 * Makes the chapters that books are put together from, and turns a finished tree of them into
 * entries that can be printed. Illnesses, leaflets and medicines each become drafts that know how
 * to write themselves, mostly sorted into folders by group. `printParts` then walks the tree,
 * numbers the drafts and ties each to the printer of the book. Texts are written again at each
 * printing, so nothing here stores a page.
 */
import type { Article, Entry, Folder } from '../contents.ts';
import { conditionsOf, fields, type NumberedCondition } from '../medicine/conditions.ts';
import { drugs, type NumberedDrug } from '../medicine/drugs.ts';
import { groupsInPersian } from '../medicine/groups.ts';
import type { Page, Print } from '../printing/page.ts';
import { voices, type Voice } from '../writing/condition-chapters.ts';
import { drugMonograph } from '../writing/drug-monograph.ts';
import { leaflet } from '../writing/leaflet.ts';
import type { Manuscript } from '../writing/manuscript.ts';

/** An article as its author hands it in; articles that were written for one publisher come printed. */
export type Draft = Omit<Article, 'print'> & ({ write: () => Manuscript } | { page: () => Page });

/**
 * Parts nest to any depth. `entries` may be empty, which gives an empty folder and uses up no
 * chapter number.
 */
export interface Part {
  title: string;
  fa?: string;
  entries: readonly (Part | Draft)[];
}

/** Chapters are counted through the whole book, whatever part they stand in. */
export function printParts(
  parts: readonly (Part | Draft)[],
  print: Print,
  titleOf: (title: string, chapter: number) => string,
): Entry[] {
  let chapter = 0;
  // All ids are gathered before the first draft is bound, so that a page can also ask about
  // chapters that come after it.
  const held = new Set(idsOf(parts));
  const holds = (contentId: string) => held.has(contentId);
  const bind = (entry: Part | Draft): Entry => {
    if ('entries' in entry) return { ...entry, entries: entry.entries.map(bind) } satisfies Folder;
    // Counting goes before use, so the first draft is 1. With one opening chapter and then a
    // folder of two, the folder holds 2 and 3; folders themselves are not counted.
    const place = { contentId: entry.contentId, chapter: ++chapter, holds, pdf: entry.pdf };
    return {
      ...entry,
      title: titleOf(entry.title, place.chapter),
      // A draft with `page` is finished already and passes by both the printer and its `place`.
      print: () => ('page' in entry ? entry.page() : print(entry.write(), place)),
    };
  };
  return parts.map(bind);
}

const idsOf = (parts: readonly (Part | Draft)[]): string[] =>
  parts.flatMap((entry) => ('entries' in entry ? idsOf(entry.entries) : [entry.contentId]));

/** Voices are told apart by their ids, since one book may hold several chapters on one illness. */
const voiceNumbers: Record<Voice, string> = { textbook: '', bedside: '1', caseStory: '2', questions: '3', nursing: '4' };

/**
 * Condition 42 told as a case story gets '422'. Leaflets end in 9 and the letters of journals in
 * 6, so a new voice has to avoid those digits.
 */
export const chapterOn = (voice: Voice, condition: NumberedCondition): Draft => ({
  contentId: `${condition.number}${voiceNumbers[voice]}`,
  title: voices[voice](condition).title,
  fa: condition.fa,
  write: () => voices[voice](condition),
});

/** By field and then by group; a single field needs no folder of its own. */
export function illnesses(voice: Voice, fieldIds: readonly string[] = fields.map(({ id }) => id)): Part[] {
  const chaptersOf = (fieldId: string) =>
    grouped(
      conditionsOf([fieldId]),
      ({ group }) => group,
      (condition) => ({ ...chapterOn(voice, condition), contentId: String(condition.number) }),
    );
  if (fieldIds.length === 1) return chaptersOf(fieldIds[0]);
  // Folders follow the order of `fields`, whatever the order of `fieldIds`; ids that are not known
  // there add nothing.
  return fields
    .filter(({ id }) => fieldIds.includes(id))
    .map(({ id, name, fa }) => ({ title: name, fa, entries: chaptersOf(id) }));
}

export const leaflets = (fieldIds: readonly string[]): Draft[] =>
  conditionsOf(fieldIds).map((condition) => ({
    contentId: `${condition.number}9`,
    title: leaflet(condition).title,
    fa: `${condition.fa} به زبان ساده`,
    write: () => leaflet(condition),
  }));

export const medicines = (chosen: readonly NumberedDrug[] = drugs): Part[] =>
  grouped(
    chosen,
    ({ group }) => group,
    (drug) => ({
      contentId: String(drug.number),
      title: drug.name,
      fa: drug.fa,
      write: () => drugMonograph(drug),
    }),
  );

/** The medicines that the chapters on some fields name. */
export function medicinesFor(fieldIds: readonly string[]): Part[] {
  // The search runs over plain text in lower case, so a medicine that `trap` warns against is
  // listed like one that is given.
  const texts = conditionsOf(fieldIds).map(treatmentOf).join(' ').toLowerCase();
  return medicines(drugs.filter(({ name }) => texts.includes(name.toLowerCase())));
}

const treatmentOf = ({ treat, trap }: NumberedCondition) => [...treat, trap].join(' ');

function grouped<T>(items: readonly T[], groupOf: (item: T) => string, toDraft: (item: T) => Draft): Part[] {
  const groups = new Map<string, Draft[]>();
  // A map keeps the order in which its keys came, so groups stand in the order of their first
  // item, and items keep their order within the group.
  for (const item of items) groups.set(groupOf(item), [...(groups.get(groupOf(item)) ?? []), toDraft(item)]);
  return [...groups].map(([title, entries]) => ({ title, fa: groupsInPersian[title], entries }));
}
