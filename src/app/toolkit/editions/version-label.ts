import { editionTexts } from '../texts';

const months = 'January February March April May June July August September October November December'.split(' ');

/** An edition's version number as its month and year: 202405 is "May 2024". */
export function formatVersionLabel(version?: number | string | null): string {
  const number = Math.trunc(Number(version ?? NaN));
  if (!Number.isFinite(number)) return editionTexts.unknownVersion;
  const digits = String(number);
  const month = /^\d{6}$/.test(digits) && months[Number(digits.slice(4)) - 1];
  return month ? `${month} ${digits.slice(0, 4)}` : digits;
}

/** YYYYMM in a version or in the name of a folder, such as 20250612 or "uptodate_202506". */
export function editionMonth(dated: number | string | null | undefined): number | null {
  const [, month] = /(?:^|\D)((?:19|20)\d{2}(?:0[1-9]|1[0-2]))(?:\d{2})?(?!\d)/.exec(String(dated ?? '')) ?? [];
  return Number(month) || null;
}
