/*
 * Builds the interaction checker's tables from the library's own records. Findings come from three
 * sources, rated interactions, harmless pairs and injections to keep apart, and pass through one
 * helper that gives both sides their ids and names. Groups are gathered while the rated
 * interactions are read. The result is made on the first request and kept for later ones.
 */
import type { InteractionTables, PairFinding } from '../../desktop/packages/check-interactions.ts';
import type { InteractingMemberGroup } from '../../src/app/regimen/interaction-records.ts';
import type { Book } from '../content/book.ts';
import { namesOf } from '../content/drug-market.ts';
import { drugs, drugsByName } from '../content/medicine/drugs.ts';
import { interactions, pairsIn } from '../content/medicine/interactions.ts';
import type { Severity } from '../content/medicine/interactions/interaction.ts';
import { others, othersInPersian } from '../content/medicine/interactions/substances.ts';
import { apartPairs, lineOnly } from '../content/medicine/keep-apart.ts';
import { severityLabel } from '../content/writing/interactions.ts';
import { knownGroups, knownHarmless, therapyClasses } from './therapies.ts';

/** The book of the drug suite whose package holds these tables. */
export const holdsInteractions = ({ id }: Pick<Book, 'id'>) => id === '59ccd153b61f5e4f086d5396';

const notice = 'Sample data: do not treat patients by it. A pair that is missing may still be dangerous.';

/**
 * An interaction marked avoid takes the X rating whatever its severity, while the finding still
 * shows its real severity.
 */
const ratings: Readonly<Record<Severity, readonly [letter: string, label: string]>> = {
  contraindicated: ['X', 'Avoid Combination'],
  major: ['D', 'Consider Therapy Modification'],
  moderate: ['C', 'Monitor Therapy'],
  minor: ['B', 'Seldom Needs Action'],
};
/** A finding without a rating may be anything, so it stands before those that need no action. */
const worstFirst = ['X', 'D', 'C', undefined, 'B', 'A'];

/**
 * Maps each substance that is not a medicine of the library to its Persian name.
 */
const outside = { ...othersInPersian, ...lineOnly };
/** They follow from the place in the list, so new ones go to its end. */
const outsideIds = new Map([...others, ...Object.keys(lineOnly)].map((name, place) => [name, 8001 + place]));

/** The number under which the checker knows a medicine or another substance. */
export function idOf(name: string): number {
  // The library's medicines are found in any letter case, the other substances only as they are
  // spelled in their list. An unknown name throws, so one misspelling in the records stops the
  // whole database from being made.
  const id = drugsByName.get(name.toLowerCase())?.number ?? outsideIds.get(name);
  if (!id) throw new Error(`The checker does not know ${name}`);
  return id;
}

/** Sold under names that no rule would make. */
const furtherBrands = { Paracetamol: 'Cold & Fever <500 mg', Aspirin: 'Heart & Vessels <100 mg' };

/**
 * The ampersand goes first; otherwise the one in &lt; would be escaped again.
 */
const escape = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');
const paragraph = (text: string) => `<p>${escape(text)}</p>`;

/** The groups for which findings stand, each once. */
class Groups {
  readonly all: InteractingMemberGroup[] = [];
  private readonly ids = new Map<string, number>();

  idOf(members: readonly string[]): number {
    // The key keeps the order of the names, so the same members in another order form a second
    // group. Ids start at 1, which lets the check below treat a missing one as falsy.
    const key = members.join();
    const known = this.ids.get(key);
    if (known) return known;
    const categoryId = this.all.length + 1;
    this.ids.set(key, categoryId);
    const list = members.map((name) => ({ id: idOf(name), name }));
    this.all.push({ categoryId, categoryName: groupName(members), members: list });
    return categoryId;
  }
}

function groupName(members: readonly string[]): string {
  // A known group matches whatever the order of its names. Otherwise five members are named after
  // the first “and 4 more”, while up to three are listed in full.
  const known = knownGroups.find(([, names]) => names.length === members.length && names.every((name) => members.includes(name)));
  if (known) return known[0];
  return members.length > 3 ? `${members[0]} and ${members.length - 1} more` : members.join(', ');
}

/** How the two work, as far as the library has a page on them. */
const workingsOf = (names: readonly string[]) =>
  names
    .flatMap((name) => drugsByName.get(name.toLowerCase()) ?? [])
    .map(({ name, how }) => `<p><b>${escape(name)}</b>: ${escape(how)}</p>`)
    .join('');

/**
 * All pairs of one interaction share the id, so resultKey adds both substances to tell them apart.
 * The discussion is empty when the library has no page on either.
 */
const sides = (id: number, object: string, precipitant: string) => ({
  id,
  resultKey: `${id}:${idOf(object)}:${idOf(precipitant)}`,
  objectDrugId: idOf(object),
  precipitantDrugId: idOf(precipitant),
  objectName: object,
  precipitantName: precipitant,
  discussion: workingsOf([object, precipitant]),
});

function fromInteractions(groups: Groups): PairFinding[] {
  return interactions.flatMap((interaction, place) => {
    // Without affected, the acting group stands on both sides, and both group ids of the finding
    // are the same.
    const { acting, affected = acting, severity, avoid, onset } = interaction;
    const [riskRating, riskRatingLabel] = ratings[avoid ? 'contraindicated' : severity];
    return pairsIn(interaction).map((pair) => ({
      ...sides(1 + place, pair.affected[0], pair.acting[0]),
      riskRating,
      riskRatingLabel,
      severity: severityLabel(severity),
      ...(onset && { onset }),
      summary: paragraph(pair.effect),
      management: paragraph(pair.action),
      objectId: groups.idOf(affected),
      precipitantId: groups.idOf(acting),
    }));
  });
}

/**
 * Ids start at 1 for interactions, 2001 here and 3001 for injections; a list that outgrew its
 * range would run into the next.
 */
const fromHarmless = (): PairFinding[] =>
  knownHarmless.map(([one, other, why], place) => ({
    ...sides(2001 + place, one, other),
    riskRating: 'A',
    summary: paragraph(why),
  }));

/** What must not run through one line is no matter of the body, so nobody has rated it. */
const fromInjections = (): PairFinding[] =>
  apartPairs().map(({ names, saidBy }, place) => ({
    ...sides(3001 + place, ...names),
    dependencies: paragraph('Only when both are injected.'),
    summary: paragraph('They must not meet in one line, bag or syringe.'),
    management: paragraph('Use separate lines, or flush the line between the two.'),
    footnotes: saidBy.map(({ drug, apart }) => paragraph(`${drug.name}, keep apart from: ${apart}`)).join(''),
  }));

/**
 * Stays undefined if making the tables throws, so the next call tries again. Callers share one
 * object, and a change by one would reach the others.
 */
let tables: InteractionTables | undefined;

/** The checker's database, made from what the library says of its medicines. */
export function interactionTables(): InteractionTables {
  return (tables ??= makeTables());
}

function makeTables(): InteractionTables {
  const groups = new Groups();
  // Reading the interactions also fills groups. The array is new, so sorting it below leaves the
  // sources alone. The sort is stable: findings of equal rating keep this order, and unrated ones
  // land between C and B because worstFirst lists undefined.
  const findings = [...fromInteractions(groups), ...fromHarmless(), ...fromInjections()];
  const brand = (name: string, title: string) => ({ drugId: idOf(name), type: 'brand' as const, title, subtitle: name });
  // A brand that is called just like its medicine is dropped, as the generic entry already has
  // that name.
  return {
    names: [
      ...drugs.flatMap((drug) => namesOf(drug).filter(({ type, title }) => type === 'generic' || title !== drug.name)),
      ...Object.entries(outside).map(([title, titleFa]) => ({ drugId: idOf(title), type: 'generic' as const, title, titleFa })),
      ...Object.entries(furtherBrands).map(([name, title]) => brand(name, title)),
    ],
    compared: drugs.map(({ number }) => number),
    findings: findings.sort((one, other) => worstFirst.indexOf(one.riskRating) - worstFirst.indexOf(other.riskRating)),
    groups: groups.all,
    therapies: therapyClasses.map(({ name, description, members }, place) => ({
      id: 1 + place,
      name,
      description,
      members: members.map(idOf),
    })),
    notice,
  };
}
