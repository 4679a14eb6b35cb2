/*
 * Covers the three steps that build on each other: any digits to ASCII, then the national form,
 * then a `tel:` address.
 */
import { normalizePhoneNumber, phoneToTelUri, toAsciiDigits } from './phone-number';

it('reads Persian and Arabic-Indic digits and leaves other characters', () => {
  expect(toAsciiDigits('۰۹۱۲ ٠٩١٢ +a٫')).toBe('0912 0912 +a٫');
});

// The country code goes only from exactly twelve digits, so "00989123456789" with fourteen stays
// as it is.
describe('normalizePhoneNumber', () => {
  it.each([
    ['۰۹۱۲۳۴۵۶۷۸۹', '09123456789'],
    ['0912 345-6789', '09123456789'],
    ['+98 912 345 6789', '09123456789'],
    ['9123456789', '09123456789'],
    ['021 1234 5678', '02112345678'],
    ['00989123456789', '00989123456789'],
    ['no digits', ''],
    [undefined, ''],
  ])('%s → %s', (typed, sent) => expect(normalizePhoneNumber(typed)).toBe(sent));
});

// With "+1", "0123456789" trades its leading 0 for the country code; seven digits without a
// leading 0 are too few.
describe('phoneToTelUri', () => {
  it.each([
    ['09123456789', undefined, 'tel:+989123456789'],
    ['+98 912 345 6789', undefined, 'tel:+989123456789'],
    ['0098 912 345 6789', undefined, 'tel:+989123456789'],
    ['021 1234 5678', undefined, 'tel:+982112345678'],
    ['0044 20 7946 0000', undefined, 'tel:+442079460000'],
    ['0123456789', '+1', 'tel:+1123456789'],
    ['1234567', undefined, undefined],
    ['', undefined, undefined],
  ])('%s with %s → %s', (value, country, uri) => expect(phoneToTelUri(value, country)).toBe(uri));
});
