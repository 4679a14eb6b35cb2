import type { ExtractDrug, TreatmentStep, ZelvaneExtract } from '../extract/extract';
import type { TopicBullet } from '../topic/bullets';
import { aiCardLimit, type ZelvaneDepth, type ZelvaneRole } from './roles';

export interface AiCard {
  key: string;
  value: string;
  /** Do not miss. */
  flag: boolean;
  /** It is about the drug that its key names: equal words about another drug are another card. */
  isOfDrug?: boolean;
}

const fromTopic = 'From topic';
const doNotMiss = 'Do not miss';
const examTrap = 'Exam trap';

/** What stands over a card: the warning, and what the card is about. A trap is a mistake, and no advice. */
export function labelOf({ key, flag }: AiCard): { mark: string; key: string } {
  if (!flag || key === examTrap) return { mark: '', key };
  return { mark: doNotMiss, key: key === fromTopic || /do not miss/i.test(key) ? '' : key };
}

/** Flagged ones first, otherwise in the same order. */
export function flaggedFirst<Item extends { flag: boolean }>(items: readonly Item[]): Item[] {
  return [...items.filter(({ flag }) => flag), ...items.filter(({ flag }) => !flag)];
}

export function dedupeCards(cards: readonly AiCard[]): AiCard[] {
  const taken = new Set<string>();
  return cards.flatMap((card) => {
    const value = card.value.trim();
    const identity = `${card.isOfDrug ? card.key.toLowerCase() : ''}|${value.toLowerCase()}`;
    if (!value || taken.has(identity)) return [];
    taken.add(identity);
    return [{ ...card, value, key: card.key || fromTopic }];
  });
}

export function quickCardsForDepth({ quick: { sec30, min3 } }: ZelvaneExtract, depth: ZelvaneDepth): AiCard[] {
  return dedupeCards(depth === '3' ? [...min3, ...sec30] : [...sec30, ...min3]);
}

export function formatTreatmentStep({ title, detail, dose, route, duration }: TreatmentStep): string {
  const how = [dose, route, duration].filter(Boolean).join(' · ');
  return [title, detail, how].filter(Boolean).join(' — ');
}

const card = (key: string, value: string | undefined, flag = false): AiCard => ({ key, value: value ?? '', flag });

const branches = ({ algorithm }: ZelvaneExtract, most?: number) =>
  algorithm.slice(0, most).map(({ condition, action }) => card(condition || 'Branch', action || condition));
const steps = ({ treatment }: ZelvaneExtract, most: number) =>
  treatment.steps.slice(0, most).map((step) => card(`Step ${step.step}`, formatTreatmentStep(step)));
const firstLine = ({ treatment }: ZelvaneExtract) => card('First line', treatment.firstLine);
const firstTest = ({ diagnosis }: ZelvaneExtract) => card('First test', diagnosis.bestInitialTest);
const confirmatory = ({ diagnosis }: ZelvaneExtract) => card('Confirmatory', diagnosis.confirmatory);
const whenToAdmit = ({ treatment }: ZelvaneExtract) => card('When to admit', treatment.whenToAdmit, true);
const traps = ({ exam }: ZelvaneExtract, most: number) => exam.traps.slice(0, most).map((trap) => card(examTrap, trap, true));

function firstLineOrStep(extract: ZelvaneExtract): AiCard {
  const [step] = extract.treatment.steps;
  return extract.treatment.firstLine || !step ? firstLine(extract) : card('First step', formatTreatmentStep(step));
}

const drugsOf = ({ treatment, drugs }: ZelvaneExtract): ExtractDrug[] => [...treatment.medications, ...drugs];
const cautionOf = ({ name, caution }: ExtractDrug) => ({ ...card(`Caution · ${name}`, caution, true), isOfDrug: true });
const monitorOf = ({ name, monitor }: ExtractDrug) => ({ ...card(`Monitor · ${name}`, monitor), isOfDrug: true });

interface RoleRow {
  own: (extract: ZelvaneExtract, isDeep: boolean) => AiCard[];
  /** How many of the other quick cards follow. */
  others: (isDeep: boolean) => number;
}

/** What each role reads after what nobody must miss. */
const roleRows: Readonly<Record<ZelvaneRole, RoleRow>> = {
  Attending: {
    own: (extract) => [
      ...branches(extract),
      firstLine(extract),
      ...steps(extract, 4),
      ...drugsOf(extract).flatMap((drug) => [cautionOf(drug), monitorOf(drug)]),
      confirmatory(extract),
      ...extract.diagnosis.criteria.slice(0, 3).map((criterion) => card('Criterion', criterion)),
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
    own: (extract) => [firstLineOrStep(extract), whenToAdmit(extract), firstTest(extract), ...steps(extract, 2)],
    others: () => 3,
  },
  Student: {
    own: (extract) => [
      ...extract.exam.highYield.slice(0, 2).map((point) => card('High yield', point)),
      ...traps(extract, 2),
      card('Diagnosis', extract.diagnosis.criteria[0]),
      firstLine(extract),
    ],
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
  const isUrgent = ({ key, flag }: AiCard) => flag || /do not miss/i.test(key);
  const { own, others } = roleRows[role];
  const isDeep = depth === '3';
  const rest = quick.filter((one) => !isUrgent(one)).slice(0, others(isDeep));
  return dedupeCards([...quick.filter(isUrgent), ...own(extract, isDeep), ...rest]).slice(0, aiCardLimit(role, depth));
}

export const cardOfBullet = ({ text, flag, heading }: TopicBullet): AiCard =>
  card(heading ?? (flag ? doNotMiss : fromTopic), text, flag);

/** The cards of the quick answer: a boxed warning, the extract's, then the topic's own words that they have not said. */
export function quickAnswerCards(
  extract: ZelvaneExtract | null,
  bullets: readonly TopicBullet[],
  role: ZelvaneRole,
  depth: ZelvaneDepth,
): AiCard[] {
  if (depth === 'full') return [];
  const boxed = bullets.filter(({ isBoxed }) => isBoxed).map(cardOfBullet);
  const cards = extract ? buildRoleCards(extract, role, depth) : [];
  const said = new Set(cards.map(({ value }) => value.toLowerCase()));
  const own = flaggedFirst(bullets.filter(({ isBoxed }) => !isBoxed))
    .map(cardOfBullet)
    .filter(({ value }) => !said.has(value.toLowerCase()));
  return [...boxed, ...cards, ...own].slice(0, aiCardLimit(role, depth));
}
