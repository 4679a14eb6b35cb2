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
  /** Nobody forbids the pair outright, but it is never wanted. */
  avoid?: true;
  /** Whether it shows within a day, or only after days or weeks. Left out where either may be. */
  onset?: 'Rapid' | 'Delayed';
  /** What happens. `{acting}` and `{affected}` stand for the medicines of the pair. */
  effect: string;
  /** What to do about it. */
  action: string;
}
