/*
 * Holds the fixed wording of the pathway viewer and its popups. Some of it also steers the page:
 * `wayOn` compares the loading error with `signedOut` and `noIds` to choose the button that leads
 * on, so these two must differ from each other and from the other errors. The disclaimer is joined
 * into one string when the module loads, with the publisher's address taken from the environment.
 */
import { referencePublisherUrl } from '../../../environments/environment';

/** The pathway viewer speaks English. */
export const pathwayTexts = {
  pathway: 'Pathway',
  book: 'UpToDate Pathways',
  noIds: 'Missing book or pathway id.',
  signedOut: 'Not authenticated',
  loadFailed: 'Could not load pathway.',
  noData: 'Pathway data is missing from this article.',
  noRoot: 'Pathway root node not found.',
  // Takes the id that `beginWalk` returns in place of a walk.
  unknownNode: (id: string) => `Unknown pathway node: ${id}`,
  copied: 'Copied to clipboard',
  copyFailed: 'Could not copy',
} as const;

/**
 * The page takes the popup's title from here.
 */
export const planTexts = {
  title: 'Assessment & Plan',
  medications: 'Medications',
  noMedication: 'No medication selected yet. Choose an option above, then review again.',
  summary: 'Summary',
  abbreviations: 'Abbreviations',
  notes: 'Clinician Notes',
  nothing: 'No assessment summary is available for this step.',
} as const;

export const relatedTexts = {
  title: 'Related Content',
  topics: 'Professional Topics',
  guidelines: 'Society Guideline Links',
  leaflets: 'Patient Education',
  none: 'No related content is available for this pathway offline.',
} as const;

/**
 * Plain constants without parameters; `as const` makes them read-only literals to the type
 * checker.
 */
export const resourceTexts = {
  reference: 'Reference',
  details: 'Details',
  unknown: 'Resource details are unavailable offline.',
} as const;

/** Stands where a pathway's note refers to the publisher's general disclaimer. */
export const publisherDisclaimer = [
  'This pathway is a limited summary of information about diagnosis, treatment and medication.',
  'It is not comprehensive, and is meant to help its user understand and weigh the options for diagnosis and treatment.',
  'It does not hold all information about conditions, treatments, medications, side effects or risks that may apply to a particular patient.',
  'It is no medical advice, and does not take the place of a health care provider who examines the patient and judges the findings.',
  'Patients must speak with a provider for complete information, which includes the risks and benefits of medications.',
  'It does not endorse any treatment or medication as safe, effective or approved for a particular patient.',
  'The publisher and its affiliates disclaim any warranty or liability for this information and for its use.',
  `Its use is governed by the publisher’s Terms of Use, available at ${referencePublisherUrl}.`,
].join(' ');
