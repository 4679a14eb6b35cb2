const easternDigits = /[\u0660-\u0669\u06f0-\u06f9]/g;

/** Turns Arabic-Indic and Persian digits into ASCII ones and leaves everything else as it is. */
export function toAsciiDigits(value: string | null | undefined): string {
  return (value ?? '').replace(easternDigits, (digit) => String(digit.charCodeAt(0) & 0xf));
}

/** For phone fields: an error unless the value is a number as people dial it, in whichever digits. */
export function isPhoneNumber({ value }: { value: string }): { phone: true } | null {
  return !value || /^[0-9]{10,15}$/.test(toAsciiDigits(value)) ? null : { phone: true };
}

const digitsOf = (value: string | null | undefined) => toAsciiDigits(value).replace(/[^0-9]/g, '');

/** The number in the national form that the server keeps ("09123456789"), or empty when it has no digits. */
export function normalizePhoneNumber(value: string | null | undefined): string {
  const digits = digitsOf(value);
  const national = digits.length === 12 && digits.startsWith('98') ? digits.slice(2) : digits;
  return national.length === 10 && national.startsWith('9') ? `0${national}` : national;
}

/** A `tel:` address that dials the number from anywhere, or nothing when it is too short to dial. */
export function phoneToTelUri(value: string | null | undefined, defaultCountryCode = '+98'): string | undefined {
  // "00" stands for the "+" of an international number.
  const digits = digitsOf(value).replace(/^00/, '');
  if (!digits) return undefined;
  if (digits.length >= 10 && digits.startsWith('98')) return `tel:+${digits}`;
  const national = normalizePhoneNumber(digits);
  if (/^09\d{9}$/.test(national)) return `tel:+98${national.slice(1)}`;
  const country = digitsOf(defaultCountryCode);
  if (national.startsWith('0') && country) return `tel:+${country}${national.slice(1)}`;
  return digits.length >= 8 ? `tel:+${digits}` : undefined;
}
