/** The fixed categories of clinical updates, as the server names them. */
export enum WhatsNewCategory {
  /**
   * Values must stay in lower case without outer spaces: findCategoryOption folds only the text it
   * is given, not these.
   */
  GuidelineUpdates = 'guideline_updates',
  DrugUpdates = 'drug_updates',
  EmergencyCriticalCare = 'emergency_critical_care',
  DiagnosticUpdates = 'diagnostic_updates',
  DiseaseManagementChanges = 'disease_management_changes',
  SafetyAlerts = 'safety_alerts',
  PreventionScreening = 'prevention_screening',
}

export interface WhatsNewCategoryOption {
  value: WhatsNewCategory;
  label: string;
  /**
   * What categoryShortLabel returns, for places such as the badge on a card.
   */
  shortLabel: string;
  icon: string;
}

/**
 * Every value of the enum has one entry here. A category added to the enum alone would have no
 * label, and its raw value would be shown.
 */
export const whatsNewCategoryOptions: readonly WhatsNewCategoryOption[] = [
  {
    value: WhatsNewCategory.GuidelineUpdates,
    label: 'Guideline Updates',
    shortLabel: 'Guideline',
    icon: 'document-text-outline',
  },
  { value: WhatsNewCategory.DrugUpdates, label: 'Drug Updates', shortLabel: 'Drug', icon: 'medkit-outline' },
  {
    value: WhatsNewCategory.EmergencyCriticalCare,
    label: 'Emergency & Critical Care',
    shortLabel: 'Emergency',
    icon: 'medical-outline',
  },
  { value: WhatsNewCategory.DiagnosticUpdates, label: 'Diagnostic Updates', shortLabel: 'Diagnostic', icon: 'scan-outline' },
  {
    value: WhatsNewCategory.DiseaseManagementChanges,
    label: 'Disease Management',
    shortLabel: 'Management',
    icon: 'pulse-outline',
  },
  { value: WhatsNewCategory.SafetyAlerts, label: 'Safety Alerts', shortLabel: 'Safety', icon: 'warning-outline' },
  {
    value: WhatsNewCategory.PreventionScreening,
    label: 'Prevention & Screening',
    shortLabel: 'Prevention',
    icon: 'shield-checkmark-outline',
  },
];

export interface WhatsNewSpecialty {
  /**
   * Used in addresses and as the key of the counts. It must be unique and in lower case, because
   * findSpecialty folds only the text it looks for.
   */
  id: string;
  /** Its name on the server: calls and counts use it, not the id. */
  label: string;
  icon: string;
}

/**
 * Labels must differ even when case is ignored: countsBySpecialtyId finds the id by the label, and
 * of two equal ones the later would take all the counts. Changing a label also changes which
 * server rows are matched.
 */
export const whatsNewSpecialties: readonly WhatsNewSpecialty[] = [
  { id: 'allergy-immunology', label: 'Allergy and Immunology', icon: 'leaf-outline' },
  { id: 'anesthesiology', label: 'Anesthesiology', icon: 'medical-outline' },
  { id: 'cardiology', label: 'Cardiology', icon: 'heart-outline' },
  { id: 'critical-care', label: 'Critical Care', icon: 'pulse-outline' },
  { id: 'dermatology', label: 'Dermatology', icon: 'body-outline' },
  { id: 'drug-therapy', label: 'Drug Therapy', icon: 'flask-outline' },
  { id: 'emergency-medicine', label: 'Emergency Medicine', icon: 'medkit-outline' },
  { id: 'endocrinology', label: 'Endocrinology and Diabetes', icon: 'fitness-outline' },
  { id: 'family-medicine', label: 'Family Medicine', icon: 'people-outline' },
  { id: 'gastroenterology', label: 'Gastroenterology and Hepatology', icon: 'nutrition-outline' },
  { id: 'general-surgery', label: 'General Surgery', icon: 'cut-outline' },
  { id: 'geriatrics', label: 'Geriatrics', icon: 'accessibility-outline' },
  { id: 'hematology', label: 'Hematology', icon: 'water-outline' },
  { id: 'hospital-medicine', label: 'Hospital Medicine', icon: 'business-outline' },
  { id: 'infectious-diseases', label: 'Infectious Diseases', icon: 'bug-outline' },
  { id: 'nephrology', label: 'Nephrology and Hypertension', icon: 'beaker-outline' },
  { id: 'neurology', label: 'Neurology', icon: 'flash-outline' },
  { id: 'ob-gyn', label: "Obstetrics, Gynecology and Women's Health", icon: 'female-outline' },
  { id: 'oncology', label: 'Oncology', icon: 'ribbon-outline' },
  { id: 'ophthalmology', label: 'Ophthalmology', icon: 'eye-outline' },
  { id: 'orthopedics', label: 'Orthopedics', icon: 'walk-outline' },
  { id: 'otolaryngology', label: 'Otolaryngology', icon: 'ear-outline' },
  { id: 'pediatrics', label: 'Pediatrics', icon: 'happy-outline' },
  { id: 'primary-care', label: 'Primary Care', icon: 'home-outline' },
  { id: 'psychiatry', label: 'Psychiatry', icon: 'chatbubble-ellipses-outline' },
  { id: 'pulmonary', label: 'Pulmonary and Critical Care Medicine', icon: 'cloud-outline' },
  { id: 'radiology', label: 'Radiology', icon: 'scan-outline' },
  { id: 'rheumatology', label: 'Rheumatology', icon: 'hand-left-outline' },
  { id: 'sports-medicine', label: 'Sports Medicine (Primary Care)', icon: 'football-outline' },
  { id: 'urology', label: 'Urology', icon: 'male-outline' },
  { id: 'general-medicine', label: 'General Medicine', icon: 'medical-outline' },
];

/**
 * Each key is also the name of a text field in WhatsNewUpdate, so a section's key can be used to
 * read its text from an update.
 */
export type WhatsNewSectionKey =
  | 'what_changed'
  | 'why_did_this_change'
  | 'what_to_do_now'
  | 'which_patients_does_this_apply_to'
  | 'key_caveat'
  | 'bottom_line'
  | 'source';

export interface WhatsNewSection {
  key: WhatsNewSectionKey;
  label: string;
  /**
   * Set for the bottom line alone; a section without it is an ordinary one.
   */
  emphasis?: boolean;
}

/** The parts of an update in reading order. */
export const whatsNewDetailSections: readonly WhatsNewSection[] = [
  { key: 'what_changed', label: 'What changed?' },
  { key: 'why_did_this_change', label: 'Why did this change?' },
  { key: 'what_to_do_now', label: 'What to do now?' },
  { key: 'which_patients_does_this_apply_to', label: 'Which patients does this apply to?' },
  { key: 'key_caveat', label: 'Key caveat' },
  { key: 'bottom_line', label: 'Bottom line', emphasis: true },
  { key: 'source', label: 'Source' },
];

/**
 * Makes comparisons blind to case and outer spaces: ' Cardiology ' becomes 'cardiology'. Inner
 * spaces and hyphens stay.
 */
const folded = (text: string) => text.trim().toLowerCase();

/**
 * Searches by id, not by label: 'Critical-Care' is found, 'Critical Care' is not. An unknown or
 * empty id gives undefined, so callers need a fallback.
 */
export function findSpecialty(id: string): WhatsNewSpecialty | undefined {
  return whatsNewSpecialties.find((specialty) => specialty.id === folded(id));
}

/**
 * Tolerates case and outer spaces, so ' Drug_Updates ' finds the entry for drugs; an unknown
 * category gives undefined.
 */
export function findCategoryOption(category: string): WhatsNewCategoryOption | undefined {
  return whatsNewCategoryOptions.find(({ value }) => value === folded(category));
}

/** A category that is not in the table shows as it was sent. */
export function categoryShortLabel(category: string): string {
  // This match is exact. An empty category comes back empty, which the specialty page relies on to
  // show its text for all.
  return whatsNewCategoryOptions.find(({ value }) => value === category)?.shortLabel ?? category;
}

/** How many updates each specialty has; the server names specialties by their labels. */
export function countsBySpecialtyId(
  rows: readonly { specialty?: unknown; count?: unknown }[],
  specialties = whatsNewSpecialties,
): Map<string, number> {
  // Keyed by the folded label, since the rows carry labels while the result is keyed by id.
  const ids = new Map(specialties.map(({ id, label }) => [folded(label), id]));
  const counts = new Map<string, number>();
  // Rows of the same specialty add up: 'Cardiology' with 2 and ' cardiology ' with '3' give 5
  // under 'cardiology'.
  for (const { specialty, count } of rows) {
    // A missing specialty becomes an empty text, which matches no label, so its row is skipped.
    const id = ids.get(folded(String(specialty ?? '')));
    const number = Number(count);
    // A count that is no number turns into NaN and fails the comparison, just as 0 and negative
    // ones do. Specialties without updates therefore have no entry at all, and readers must take a
    // missing one as 0.
    if (id && number > 0) counts.set(id, (counts.get(id) ?? 0) + number);
  }
  return counts;
}

/** Those with the most updates first, equal ones by their names. */
export function buildSpecialtyList(counts: ReadonlyMap<string, number>): WhatsNewSpecialty[] {
  const countOf = ({ id }: WhatsNewSpecialty) => counts.get(id) ?? 0;
  // Sorts a copy, because sort() works in place and would reorder the shared table. With counts of
  // 5 and 2 the difference decides; when it is 0 the names do, so an empty map gives a purely
  // alphabetical list.
  return [...whatsNewSpecialties].sort((one, other) => countOf(other) - countOf(one) || one.label.localeCompare(other.label));
}
