/*
 * Makes one feed entry out of each condition of the reference. The wording of the condition's trap
 * picks the category, the category decides impact and urgency, and the rest is filled from the
 * condition or from fixed sentences. The result is computed once, when the module loads, in the
 * order of the conditions.
 */
import { conditions, type NumberedCondition } from '../medicine/conditions.ts';
import type { ClinicalUpdate } from './clinical-update.ts';

/** Where the updates of a field stand in the feed. */
const specialties: Readonly<Record<string, string>> = {
  cardiology: 'Cardiology',
  respiratory: 'Pulmonary and Critical Care Medicine',
  infection: 'Infectious Diseases',
  endocrinology: 'Endocrinology and Diabetes',
  nephrology: 'Nephrology and Hypertension',
  neurology: 'Neurology',
  gastroenterology: 'Gastroenterology and Hepatology',
  paediatrics: 'Pediatrics',
  psychiatry: 'Psychiatry',
  obstetrics: "Obstetrics, Gynecology and Women's Health",
  haematology: 'Hematology',
  rheumatology: 'Rheumatology',
  dermatology: 'Dermatology',
  emergency: 'Emergency Medicine',
  surgery: 'General Surgery',
  'ear-nose-throat': 'Otolaryngology',
  ophthalmology: 'Ophthalmology',
  orthopaedics: 'Orthopedics',
  urology: 'Urology',
};

/** What a pitfall speaks of decides where readers look for it. */
const categories: readonly (readonly [word: RegExp, category: string])[] = [
  [
    /\bkill|\bstop the|\bcost the|collapse|do not combine|stroke rises|can set off|destroys|disaster|last bit of|loss of white cells|makes the patient rigid/i,
    'safety_alerts',
  ],
  [/\btest|\bscan|film|measure|saturation|ferritin|lactate|puncture|murmur|smear|\bask\b|look at/i, 'diagnostic_updates'],
  [/beta-blocker|aspirin|steroid|omeprazole|ibuprofen|salbutamol|methimazole|\btablet|antibiotic|diazepam/i, 'drug_updates'],
];

/** What cannot wait until somebody reads the whole feed. */
const pressing = ['safety_alerts', 'emergency_critical_care'];

/**
 * The place in the list only spreads the entries over time: it is taken modulo 11, so place 12
 * gives 1 month ago and no entry is older than 10. Each field id needs its row in specialties, or
 * the specialty is undefined.
 */
function pitfallOf(condition: NumberedCondition, place: number): ClinicalUpdate {
  // The trap is both searched for category words and printed as the bottom line, so rewording it
  // can move the entry to another category and change its urgency.
  const { field, name, number, trap, urgent, who } = condition;
  // The emergency field wins before any word is tested. Otherwise the first matching row counts: a
  // trap with both “collapse” and “tablet” becomes a safety alert, not a drug update.
  const found = field.id === 'emergency' ? 'emergency_critical_care' : categories.find(([word]) => word.test(trap))?.[1];
  // A trap that matches no row lands here, and so gets medium impact and routine review.
  const category = found ?? 'disease_management_changes';
  const isPressing = pressing.includes(category);
  return {
    id: String(number),
    title: `${name}: the pitfall comes first`,
    specialty: specialties[field.id],
    monthsAgo: place % 11,
    primary_category: category,
    impact_level: isPressing ? 'High' : 'Medium',
    action_urgency: isPressing ? 'Immediate action' : 'Routine review',
    evidence_type: 'Editorial review',
    what_changed: `The topic “${name}” now begins with its pitfall. What it advises is the same as before.`,
    why_did_this_change: 'Whoever opens a topic at the bedside reads its first lines, and may not come to the last.',
    what_to_do_now: `*Before the next patient*\n- Read the pitfall below.\n- Tell it to the colleague who takes over from you.`,
    which_patients_does_this_apply_to: who,
    key_caveat: urgent,
    bottom_line: trap,
    source: `uptodate:${number} | ${name}: diagnosis and treatment`,
  };
}

/** One update for each illness of the reference. */
export const pitfalls: readonly ClinicalUpdate[] = conditions.map(pitfallOf);
