import { routeFormLabels } from './texts';

/** How a drug is taken, where the clinical reference has an article for each way. */
export type RouteForm = 'ophthalmic' | 'otic' | 'nasal' | 'inhalation' | 'topical' | 'systemic';

/** The first that holds wins: an "ophthalmic gel" is for the eye. */
const words: [RouteForm, RegExp][] = [
  ['ophthalmic', /\b(ophthalmic|artificial tears|ophthalmic lubricants)\b/i],
  ['otic', /\botic\b/i],
  ['nasal', /\bnasal\b/i],
  ['inhalation', /\b(inhalation|inhaled)\b/i],
  ['topical', /\b(topical|gel)\b/i],
  ['systemic', /\b(systemic|conventional)\b/i],
];

export function detectRouteForm(linkText: string): RouteForm | '' {
  return words.find(([, pattern]) => pattern.test(linkText))?.[0] ?? '';
}

export function getRouteFormLabel(form: unknown): string {
  return Object.hasOwn(routeFormLabels, String(form)) ? routeFormLabels[form as RouteForm] : '';
}
