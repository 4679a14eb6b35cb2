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
  uses: readonly Use[];
  kidney: string;
  /** Where a vein needs other steps than the mouth. */
  kidneyInjected?: string;
  /** Left out where nothing changes. */
  liver?: string;
  /** Who must not have it. */
  never: readonly string[];
  harms: readonly string[];
  pregnancy: string;
  breastfeeding: string;
  check: string;
  /** What is sold in Iran: form, route and strengths. */
  sold: readonly (readonly [form: string, route: string, strengths: string])[];
}

/** Doses that go into a vein, a muscle or the skin are marked: only they may stand on the page of an injection. */
export type Use = readonly [use: string, dose: string, injected?: 'injected'];
