import type { RouteForm } from '../../../src/app/library/drug-references/route-form.ts';

/** What the library knows of one medicine. Doses are for adults with normal organs unless they say otherwise. */
export interface Drug {
  name: string;
  fa: string;
  group: string;
  atc: string;
  /** Where the reference has an article of its own for this way of giving it. */
  route?: RouteForm;
  /** How it works. */
  how: string;
  uses: readonly (readonly [use: string, dose: string])[];
  kidney: string;
  /** Who must not have it. */
  never: readonly string[];
  harms: readonly string[];
  mixes: readonly (readonly [other: string, effect: string])[];
  pregnancy: string;
  breastfeeding: string;
  check: string;
  /** What is sold in Iran: form, route and strengths. */
  sold: readonly (readonly [form: string, route: string, strengths: string])[];
}
