import type { ZelvaneTab, ZelvaneTopicModel } from './topic-model';

export const examTab: ZelvaneTab = {
  id: 'exam',
  kind: 'extra',
  label: 'Exam prep',
  sourceTitle: 'Exam cards extracted from this topic',
  heading: '',
  html: '',
  bullets: [],
};

type Place = string;

/** Groups of the menu by kind of tab; the quick answer and the exam have their own. */
const placeOf = ({ id, kind }: ZelvaneTab): Place => (id === 'quick' || id === 'exam' ? id : kind === 'quick' ? 'extra' : kind);
const usualOrder: readonly Place[] = ['quick', 'diagnosis', 'treatment', 'drugs', 'algorithm', 'exam', 'extra'];
/** Experienced readers come for the branch points. */
const seniorOrder: readonly Place[] = ['quick', 'algorithm', 'treatment', 'drugs', 'diagnosis', 'exam', 'extra'];

const inOrder = (tabs: readonly ZelvaneTab[], order: readonly Place[]) =>
  order.flatMap((place) => tabs.filter((tab) => placeOf(tab) === place));

export const isDrugMonograph = (model: ZelvaneTopicModel | null) => !!model?.tags.includes('Drug');

/** Every tab of a topic, the exam included. A monograph keeps its own order. */
export function tabsOf(model: ZelvaneTopicModel | null): ZelvaneTab[] {
  const tabs = [...(model?.tabs ?? []), examTab];
  return isDrugMonograph(model) ? tabs : inOrder(tabs, usualOrder);
}

export function orderedTabsOf(model: ZelvaneTopicModel | null, isSenior: boolean): ZelvaneTab[] {
  const tabs = tabsOf(model);
  return isSenior ? inOrder(tabs, seniorOrder) : tabs;
}

/** The menu's group of headings that no rule knows; a monograph has but one group. */
export function isExtraTab(tab: ZelvaneTab, model: ZelvaneTopicModel | null): boolean {
  return !isDrugMonograph(model) && placeOf(tab) === 'extra';
}

/** Whoever opens it looks for a dose. */
export const isOnDoses = ({ id, kind, label, sourceTitle }: ZelvaneTab) =>
  kind === 'drugs' || (kind === 'extra' && id !== examTab.id && /(?<!over)dos(es?|ing|age)\b/i.test(`${label} ${sourceTitle}`));

const icons: Readonly<Record<Place, string>> = {
  quick: 'flash-outline',
  exam: 'school-outline',
  diagnosis: 'pulse-outline',
  treatment: 'medkit-outline',
  drugs: 'flask-outline',
  algorithm: 'git-network-outline',
};

/** Parts of headings of a monograph; the first row that fits counts. */
const drugIcons: readonly [words: RegExp, icon: string][] = [
  [/(?<!over)dose|dosing|dosage|administration/, 'flask-outline'],
  [/adverse|side effect|toxicity|overdose/, 'warning-outline'],
  [/contrain|warning|precaution|boxed/, 'alert-circle-outline'],
  [/interact|pregnancy|lactation|renal|hepatic|monitor/, 'information-circle-outline'],
];

export const headingIcon = 'document-text-outline';

export function tabIcon(tab: ZelvaneTab, isDrug: boolean): string {
  const words = `${tab.label} ${tab.sourceTitle}`.toLowerCase();
  const ofDrug = isDrug && drugIcons.find(([pattern]) => pattern.test(words))?.[1];
  return icons[placeOf(tab)] ?? (ofDrug || headingIcon);
}
