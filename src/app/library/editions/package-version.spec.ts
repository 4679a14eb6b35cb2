/*
 * Checks labels of package versions: only six digits with a month from 01 to 12 become a month
 * name.
 */
import { formatPackageVersionLabel } from './package-version';

it.each([
  [null, ''],
  ['', ''],
  ['soon', ''],
  [202606, 'June 2026'],
  [' 202612 ', 'December 2026'],
  [202600, '202600'],
  [202613, '202613'],
  [20260601, '20260601'],
  [1.9, '1'],
])('labels version %j as "%s"', (version, label) => {
  expect(formatPackageVersionLabel(version)).toBe(label);
});
