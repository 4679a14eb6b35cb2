/** From the worst down. */
export const severities = ['contraindicated', 'major', 'moderate', 'minor'] as const;
export type Severity = (typeof severities)[number];

/** What medicines do to each other. A row stands for every pair of an acting and an affected one. */
export interface Interaction {
  /** Who changes the effect or the harm of another. */
  acting: readonly string[];
  /** Who is changed. Without it every two of the acting ones add to the same harm. */
  affected?: readonly string[];
  severity: Severity;
  /** What happens. `{acting}` and `{affected}` stand for the medicines of the pair. */
  effect: string;
  /** What to do about it. */
  action: string;
}
