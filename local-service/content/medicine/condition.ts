import type { Film } from '../writing/manuscript.ts';

/** What the library knows of one illness. Books, leaflets and journals are written from it, each in its own way. */
export interface Condition {
  name: string;
  fa: string;
  /** Where it stands in the contents of a field, such as "Rhythm". */
  group: string;
  what: string;
  who: string;
  /** A patient, in one or two sentences. */
  story: string;
  signs: readonly string[];
  tests: readonly (readonly [test: string, finding: string])[];
  /** What else it may be, and how to tell. */
  others: readonly (readonly [other: string, clue: string])[];
  /** What turns the illness, in a few words and without doses: a drawing has no room for every step. */
  decisive: string;
  /** What to do, in order. */
  treat: readonly string[];
  /** When it cannot wait. */
  urgent: string;
  follow: string;
  trap: string;
  film?: Film;
  /** For the patient: what it is, what helps, when to come at once. */
  plain: readonly [is: string, helps: string, come: string];
}

export interface Field {
  id: string;
  name: string;
  fa: string;
  conditions: readonly Condition[];
}
