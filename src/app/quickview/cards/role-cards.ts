/*
 * Turns an extract and the topic's bullets into one ordered list of cards for a role and depth.
 * quickAnswerCards joins boxed bullets, the cards of buildRoleCards and the remaining bullets, and
 * dedupeCards merges what says the same. Order is priority throughout: showCards cuts from the
 * end, and in a merge the earlier card keeps its place. Builders may return cards without a value,
 * because dedupeCards drops them.
 */
import { sameText } from '../../core/text/fold-text';
import type { ExtractDrug, TreatmentStep, ZelvaneExtract } from '../extract/extract';
import type { TopicBullet } from '../topic/bullets';
import type { ZelvaneDepth, ZelvaneRole } from './roles';

export interface AiCard {
  key: string;
  value: string;
  /** Do not miss. */
  flag: boolean;
  /** Its key only says what kind of card it is, and not which drug, patient or finding it is about. */
  isGeneral?: true;
}

/** The cards for which there is room. */
export interface ShownCards {
  cards: AiCard[];
  /** How many warnings there was no room for. */
  warningsLeft: number;
}

/**
 * Expects the cards in order of priority. Flagged cards past the limit are counted and not moved
 * forward: with flags on the second and fifth of five cards and a limit of 3, warningsLeft is 1.
 */
export function showCards(cards: readonly AiCard[], limit: number): ShownCards {
  return { cards: cards.slice(0, limit), warningsLeft: cards.slice(limit).filter(({ flag }) => flag).length };
}

const fromTopic = 'From topic';
/**
 * Has to keep matching the pattern /do not miss/i in labelOf; otherwise the label would show the
 * same words as mark and as key.
 */
const doNotMiss = 'Do not miss';
const examTrap = 'Exam trap';

/** What stands over a card: the warning, and what the card is about. A trap is a mistake, and no advice. */
export function labelOf({ key, flag }: AiCard): { mark: string; key: string } {
  if (!flag || key === examTrap) return { mark: '', key };
  // The key is left empty where it would repeat the mark or only say that the text is from the
  // topic. "Caution · A" stays, since it names the drug.
  return { mark: doNotMiss, key: key === fromTopic || /do not miss/i.test(key) ? '' : key };
}

/** Flagged ones first, otherwise in the same order. */
export function flaggedFirst<Item extends { flag: boolean }>(items: readonly Item[]): Item[] {
  return [...items.filter(({ flag }) => flag), ...items.filter(({ flag }) => !flag)];
}

/**
 * Equal words about two drugs are two cards. Else the card that names what it is about speaks for both, and a warning
 * stays one.
 */
export function dedupeCards(cards: readonly AiCard[]): AiCard[] {
  const kept: AiCard[] = [];
  for (const given of cards) {
    // A card without a key becomes a general one, so that a named card with the same words can
    // replace it.
    const one = given.key ? given : general(fromTopic, given.value, given.flag);
    const value = one.value.trim();
    // Takes the first kept card with the same words, if either is general or both keys agree. With
    // no match the place is -1, and kept[-1] is undefined.
    const place = kept.findIndex((other) => sameText(other.value, value) && isOfSame(other, one));
    const same = kept[place];
    // The merged card stays where the first one stood and keeps its text. A named card replaces
    // the key of a general one, and a flag on either survives, so a merge cannot lose a warning.
    if (same)
      kept[place] = { ...(same.isGeneral && !one.isGeneral ? one : same), value: same.value, flag: same.flag || one.flag };
    else if (value) kept.push({ ...one, value });
  }
  return kept;
}

const isOfSame = (one: AiCard, other: AiCard) => !!one.isGeneral || !!other.isGeneral || sameText(one.key, other.key);

/**
 * Both lists are kept at each depth; the depth decides which comes first and so survives the cuts
 * that follow. "full" is ordered like "30".
 */
export function quickCardsForDepth({ quick: { sec30, min3 } }: ZelvaneExtract, depth: ZelvaneDepth): AiCard[] {
  return dedupeCards(depth === '3' ? [...min3, ...sec30] : [...sec30, ...min3]);
}

/**
 * Missing parts leave no separator behind: title "One", dose "1 L" and route "IV" give "One — 1 L
 * · IV", and a title alone gives just the title.
 */
export function formatTreatmentStep({ title, detail, dose, route, duration }: TreatmentStep): string {
  const how = [dose, route, duration].filter(Boolean).join(' · ');
  return [title, detail, how].filter(Boolean).join(' — ');
}

/**
 * A missing value becomes empty text, which dedupeCards later drops, so callers need not check.
 */
const card = (key: string, value: string | undefined, flag = false): AiCard => ({ key, value: value ?? '', flag });
const general = (...of: Parameters<typeof card>): AiCard => ({ ...card(...of), isGeneral: true });

/**
 * Without a limit, slice takes the whole list. A branch without an action shows its condition as
 * the value.
 */
const branches = ({ algorithm }: ZelvaneExtract, most?: number) =>
  algorithm.slice(0, most).map(({ condition, action }) => card(condition || 'Branch', action || condition));
const steps = ({ treatment }: ZelvaneExtract, most: number) =>
  treatment.steps.slice(0, most).map((step) => general(`Step ${step.step}`, formatTreatmentStep(step)));
const firstLine = ({ treatment }: ZelvaneExtract) => general('First line', treatment.firstLine);
const firstTest = ({ diagnosis }: ZelvaneExtract) => general('First test', diagnosis.bestInitialTest);
const confirmatory = ({ diagnosis }: ZelvaneExtract) => general('Confirmatory', diagnosis.confirmatory);
const whenToAdmit = ({ treatment }: ZelvaneExtract) => general('When to admit', treatment.whenToAdmit, true);
/**
 * Traps are flagged, so showCards counts them among the warnings, although labelOf gives them no
 * mark.
 */
const traps = ({ exam }: ZelvaneExtract, most: number) => exam.traps.slice(0, most).map((trap) => general(examTrap, trap, true));

function firstLineOrStep(extract: ZelvaneExtract): AiCard {
  const [step] = extract.treatment.steps;
  return extract.treatment.firstLine || !step ? firstLine(extract) : general('First step', formatTreatmentStep(step));
}

const drugsOf = ({ treatment, drugs }: ZelvaneExtract): ExtractDrug[] => [...treatment.medications, ...drugs];
/**
 * Not general, and with the name in the key: the same caution for two drugs has to remain two
 * cards.
 */
const cautionOf = ({ name, caution }: ExtractDrug) => card(`Caution · ${name}`, caution, true);
const monitorOf = ({ name, monitor }: ExtractDrug) => card(`Monitor · ${name}`, monitor);

interface RoleRow {
  own: (extract: ZelvaneExtract, isDeep: boolean) => AiCard[];
  /** How many of the other quick cards follow. */
  others: (isDeep: boolean) => number;
}

/** What each role reads after what nobody must miss. */
const roleRows: Readonly<Record<ZelvaneRole, RoleRow>> = {
  Attending: {
    // The longest list, with the whole algorithm and both cards of each drug. What stands late,
    // such as the criteria, is the first to fall to the limit.
    own: (extract) => [
      ...branches(extract),
      firstLine(extract),
      ...steps(extract, 4),
      ...drugsOf(extract).flatMap((drug) => [cautionOf(drug), monitorOf(drug)]),
      confirmatory(extract),
      ...extract.diagnosis.criteria.slice(0, 3).map((criterion) => general('Criterion', criterion)),
    ],
    others: (isDeep) => (isDeep ? 4 : 2),
  },
  Specialist: {
    own: (extract, isDeep) => [
      ...branches(extract, isDeep ? 8 : 4),
      firstLine(extract),
      ...steps(extract, isDeep ? 3 : 2),
      ...drugsOf(extract).map(cautionOf),
      confirmatory(extract),
    ],
    others: (isDeep) => (isDeep ? 3 : 1),
  },
  Resident: {
    // If there is no first line, the first step comes up twice, as "First step" and "Step 1". Both
    // are general with the same words, so dedupeCards keeps the earlier one.
    own: (extract) => [firstLineOrStep(extract), whenToAdmit(extract), firstTest(extract), ...steps(extract, 2)],
    others: () => 3,
  },
  Student: {
    own: (extract) => [
      ...extract.exam.highYield.slice(0, 2).map((point) => general('High yield', point)),
      ...traps(extract, 2),
      general('Diagnosis', extract.diagnosis.criteria[0]),
      firstLine(extract),
    ],
    // The other quick cards all follow, and just the limit in showCards ends the list.
    others: () => Infinity,
  },
  Intern: {
    own: (extract) => [firstLine(extract), ...steps(extract, 2), firstTest(extract), ...traps(extract, 1)],
    others: () => 2,
  },
  GP: { own: (extract) => [firstLineOrStep(extract), whenToAdmit(extract)], others: () => 1 },
};

export function buildRoleCards(extract: ZelvaneExtract, role: ZelvaneRole, depth: ZelvaneDepth): AiCard[] {
  const quick = quickCardsForDepth(extract, depth);
  // A card is also urgent when its key says so, even without a flag.
  const isUrgent = ({ key, flag }: AiCard) => flag || /do not miss/i.test(key);
  const { own, others } = roleRows[role];
  const isDeep = depth === '3';
  // Counted before duplicates are merged, so a quick card that repeats one of the role's own still
  // uses up a place.
  const rest = quick.filter((one) => !isUrgent(one)).slice(0, others(isDeep));
  return dedupeCards([...quick.filter(isUrgent), ...own(extract, isDeep), ...rest]);
}

/**
 * A heading says what the bullet is about, so such a card is not general and stays apart from
 * equal words under another name.
 */
export const cardOfBullet = ({ text, flag, heading }: TopicBullet): AiCard =>
  heading ? card(heading, text, flag) : general(flag ? doNotMiss : fromTopic, text, flag);

/** The cards of the quick answer: a boxed warning, the extract's, then the topic's own words that they have not said. */
export function quickAnswerCards(
  extract: ZelvaneExtract | null,
  bullets: readonly TopicBullet[],
  role: ZelvaneRole,
  depth: ZelvaneDepth,
): AiCard[] {
  // isBoxed may be absent, and !! makes that count as false. Each bullet lands in exactly one of
  // the two lists.
  const [boxed, own] = [true, false].map((wanted) => bullets.filter(({ isBoxed }) => !!isBoxed === wanted));
  return dedupeCards([
    ...boxed.map(cardOfBullet),
    ...(extract ? buildRoleCards(extract, role, depth) : []),
    ...flaggedFirst(own).map(cardOfBullet),
  ]);
}
