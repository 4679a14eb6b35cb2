/*
 * Fits an extract to a role: one function picks the hint for it, the other returns a copy with
 * treatment and exam cut by roleLimits. The given extract stays unchanged, so one extract can
 * serve several roles in turn.
 */
import type { ZelvaneExtract } from '../extract/extract';
import { roleLimits, zelvaneRoles, type ZelvaneRole } from './roles';

/** The hint under the title when the extract gives none. */
const roleHintDefaults: Readonly<Record<ZelvaneRole, string>> = {
  Attending: 'Attending view: branch points, cautions, algorithms, and confirmatory steps from this topic — not invented text.',
  Specialist: 'Specialist view: branch points, cautions, and confirmatory tests from this topic.',
  Resident: 'Resident view: red flags, first test, and first treatment step from this topic.',
  Student: 'Student view: definitions, classic clues, and exam traps from this topic.',
  Intern: 'Intern view: first orders and Do not miss cards from this topic.',
  GP: 'GP view: red flags and the first safe step only.',
};

export function roleHintOf(extract: ZelvaneExtract | null, role: ZelvaneRole): string {
  const hints = extract?.roleHints ?? {};
  // An empty hint falls through like a missing one, hence || and not ??. The first role,
  // Attending, tries the Specialist hint before its own default.
  return hints[role] || (role === zelvaneRoles[0] && hints['Specialist']) || roleHintDefaults[role];
}

/** What a role sees of the extract's treatment and exam. */
export function extractForRole(extract: ZelvaneExtract, role: ZelvaneRole): ZelvaneExtract {
  // A limit of Infinity makes slice keep the whole list. Attending gets an empty first line here,
  // so quickAnswerCards needs the uncut extract to make its "First line" card.
  const { steps, medications, flashcards, showsFirstLine, showsWhenToAdmit, showsMonitoring } = roleLimits[role];
  const { treatment, exam } = extract;
  return {
    ...extract,
    treatment: {
      firstLine: showsFirstLine ? treatment.firstLine : '',
      whenToAdmit: showsWhenToAdmit ? treatment.whenToAdmit : '',
      monitoring: showsMonitoring ? treatment.monitoring : '',
      steps: treatment.steps.slice(0, steps),
      medications: treatment.medications.slice(0, medications),
    },
    exam: { ...exam, flashcards: exam.flashcards.slice(0, flashcards) },
  };
}
