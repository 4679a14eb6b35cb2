/*
 * Turns the headings of a topic into labels, ids, kinds of tabs and tags by testing their words.
 * The patterns come from `anyOf`, which sets no global flag, so the shared constants keep no
 * position between tests. A single title goes through an ordered list of rules for its kind, while
 * the choice between a drug and an illness weighs the titles of a whole topic. The tags build on
 * that choice.
 */
import { foldSpaces } from '../../core/text/fold-text';
import { anyOf } from './terms';

/** The kind of a heading, and of the tab that is made from it. */
export type ZelvaneTabKind = 'quick' | 'diagnosis' | 'treatment' | 'drugs' | 'algorithm' | 'extra';

const longestLabel = 70;

/** Publishers close headings with dashes and colons where the text runs on in the same line. */
export function normalizeHeadingText(text: string): string {
  // Spaces and marks share one class, so a mixed run such as " — " goes at once. A heading of
  // nothing else becomes an empty string.
  return foldSpaces(text)
    .replace(/[\s\u2013\u2014:.-]+$/, '')
    .trim();
}

/** A heading as a label: not shouted, and no longer than `max`. */
export function cleanHeadingLabel(text: string, max = 80): string {
  const heading = normalizeHeadingText(text);
  const isShouted = /[A-Z]/.test(heading) && heading === heading.toUpperCase();
  const label = isShouted ? heading.toLowerCase().replace(/\b[a-z]/g, (letter) => letter.toUpperCase()) : heading;
  // One character is kept for the ellipsis, and the last word goes as it may be broken: with a
  // `max` of 12, "Treatment of asthma" is cut to "Treatment o" and ends as "Treatment…".
  return label.length > max ? `${label.slice(0, max - 1).replace(/\s+\S*$/, '')}…` : label;
}

export function sectionSlug(title: string): string {
  const slug = title
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')
    .slice(0, 48);
  // A title without Latin letters or digits leaves nothing. Equal slugs are told apart later, in
  // `withOwnIds`.
  return slug || 'section';
}

const notTreatment = anyOf(
  ...['prevention', 'prognosis', 'epidemiology', 'pathophys', 'etiology', 'definition', 'background', 'references'],
  ...['patient education', 'author', 'acknowledgment'],
);
const treatment = anyOf(
  ...['treatment', 'management', 'therapy', 'pharmacologic', 'pharmacological', 'supportive', 'acute', 'initial'],
  ...['definitive', 'surgical', 'medical management', 'nonpharmacologic', 'nonpharmacological'],
  ...['monitoring and follow', 'follow-up', 'follow up', 'disposition', 'admission', 'inpatient', 'outpatient'],
  'approach to the patient',
);

/**
 * The veto is needed because the words for treatment are broad: "Prevention and management" is no
 * treatment.
 */
export const isTreatmentHeading = (title: string) => !notTreatment.test(title) && treatment.test(title);

interface HeadingRule {
  kind: ZelvaneTabKind;
  /** Without one the heading speaks for itself. */
  label?: string;
  fits: (title: string) => boolean;
}

const has = (...terms: string[]) => {
  const pattern = anyOf(...terms);
  return (title: string) => pattern.test(title);
};
const isDrugs = has(
  ...['drug', 'dosing', 'dosage', 'dose adjustment', 'renal dosing', 'hepatic dosing', 'administration', 'administer'],
  'medication',
);
/**
 * These words also make a title a treatment, so they matter here just where `notTreatment` has
 * turned it down: "Drug therapy for prevention" ends as extra, not as dosing.
 */
const isCare = has('treatment', 'management', 'therapy');

/** The first rule that fits decides. */
const headingRules: readonly HeadingRule[] = [
  {
    kind: 'quick',
    label: 'Quick answer',
    fits: has('summary', 'recommendation', 'overview', 'drug information', 'highlights'),
  },
  { kind: 'quick', label: 'Overview', fits: has('indication', 'use', 'uses', 'brand name', 'brand names') },
  { kind: 'diagnosis', label: 'Diagnosis', fits: has('diagnos', 'diagnostic criteria', 'evaluation') },
  { kind: 'treatment', fits: isTreatmentHeading },
  { kind: 'drugs', label: 'Dosing', fits: (title) => isDrugs(title) && !isCare(title) },
  { kind: 'algorithm', label: 'Algorithm', fits: has('algorithm', 'approach to') },
  { kind: 'extra', fits: () => true },
];

export function classifyHeading(title: string): { kind: ZelvaneTabKind; label: string } {
  // The last rule takes any title, so `find` has a result. "Diagnosis and treatment" stops at
  // diagnosis, which stands earlier.
  const { kind, label } = headingRules.find(({ fits }) => fits(title))!;
  return { kind, label: label ?? (cleanHeadingLabel(title, longestLabel) || (kind === 'treatment' ? 'Treatment' : '')) };
}

const drugHeading = anyOf(
  ...['dose', 'dosing', 'dosage', 'adverse', 'contrain', 'pregnan', 'lactation', 'interact', 'pharmacol', 'mechanism'],
  ...['admin', 'monitor', 'brand', 'uses', 'indication', 'warning', 'overdose', 'toxicity'],
);
const clinicalHeading = anyOf(
  ...['summary', 'diagnosis', 'treatment', 'algorithm', 'recommendation', 'epidemiology', 'pathophys'],
  'clinical manifestation',
);

/** Whether a topic is about one drug rather than an illness. */
export function looksLikeDrugMonograph(html: string, sections: readonly { title: string }[]): boolean {
  if (/lexi-content-ref/i.test(html)) return true;
  const count = (pattern: RegExp) => sections.filter(({ title }) => pattern.test(title)).length;
  const drug = count(drugHeading);
  // A tie goes to the drug: two headings on each side are enough, one on each is not.
  return drug >= 2 && drug >= count(clinicalHeading);
}

/**
 * The order decides for titles that name both: "Asthma in adults and children" is tagged Pediatric
 * alone.
 */
const ages: readonly [tag: string, pattern: RegExp][] = [
  ['Pediatric', anyOf('pediatric', 'paediatric', 'child', 'children', 'neonat', 'infant', 'infants')],
  ['Adult', anyOf('adult', 'adults')],
];
const emergency = anyOf('emergency', 'ketoacidosis', 'shock', 'arrest', 'status epilepticus', 'anaphylaxis');

export function topicTags(title: string, html = '', sections: readonly { title: string }[] = []): string[] {
  const age = ages.find(([, pattern]) => pattern.test(title));
  return [
    ...(looksLikeDrugMonograph(html, sections) ? ['Drug'] : []),
    ...(age ? [age[0]] : []),
    ...(emergency.test(title) ? ['Emergency'] : []),
  ];
}
