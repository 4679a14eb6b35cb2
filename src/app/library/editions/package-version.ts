import { formatVersionLabel } from '../../toolkit/editions/version-label';

/** A package's version as a number, whatever the server or the package wrote. */
export function toPackageVersion(value: unknown): number | null {
  if (typeof value === 'number') return value;
  const text = String(value ?? '').trim();
  return text && Number.isFinite(Number(text)) ? Number(text) : null;
}

/** "June 2026" for 202606; empty without a version. */
export function formatPackageVersionLabel(value: unknown): string {
  const version = toPackageVersion(value);
  return version === null ? '' : formatVersionLabel(version);
}
