import type { UnitId } from '../../toolkit/doses/units';

/** Units of one kind, each as so many of one size: "0.5 g" and "500 mg" are the same. */
const kinds: readonly Partial<Record<UnitId, number>>[] = [
  { kg: 1e3, g: 1, mg: 1e-3, mcg: 1e-6, ng: 1e-9, pg: 1e-12 },
  { L: 1, dL: 0.1, mL: 1e-3, mcL: 1e-6, mm3: 1e-6, fL: 1e-15 },
  // The salts that are counted in both have one charge.
  { mol: 1, mmol: 1e-3, mEq: 1e-3, mcmol: 1e-6, nmol: 1e-9, pmol: 1e-12 },
  { unit: 1, milliunit: 1e-3, microunit: 1e-6 },
  { gray: 1, cGy: 0.01, mGy: 1e-3 },
  { sievert: 1, mSv: 1e-3, mcSv: 1e-6 },
  { GBq: 1e9, MBq: 1e6, kBq: 1e3, mCi: 3.7e7, mcCi: 3.7e4 },
  { ppm: 1, ppb: 1e-3 },
  { Mb: 1e3, kb: 1 },
  { volt: 1, mV: 1e-3 },
  { ampere: 1, mA: 1e-3 },
  { MHz: 1e6, kHz: 1e3, hertz: 1 },
  { m: 1, cm: 0.01, mm: 1e-3, mcm: 1e-6, nm: 1e-9 },
  {
    second: 1,
    millisecond: 1e-3,
    minute: 60,
    hour: 3600,
    day: 86_400,
    week: 604_800,
    month: 2_629_800,
    year: 31_557_600,
    decade: 315_576_000,
  },
];
/** "3 months" are also 12 weeks, or 90 days. */
const isRough = (unit: UnitId) => unit === 'month' || unit === 'year' || unit === 'decade';

export interface Amount {
  unit: UnitId;
  kind: number | UnitId;
  size: number;
}

export function amountOf(value: number, unit: UnitId): Amount {
  const kind = kinds.findIndex((sizes) => unit in sizes);
  return kind < 0 ? { unit, kind: unit, size: value } : { unit, kind, size: value * kinds[kind][unit]! };
}

export function areSame(one: Amount, other: Amount): boolean {
  if (one.kind !== other.kind) return false;
  const slack = isRough(one.unit) === isRough(other.unit) ? 1e-4 : 0.09;
  return Math.abs(one.size - other.size) <= slack * Math.abs(one.size);
}
