/*
 * Pins down how amounts, dates and rewards are written in Persian, including missing and
 * unreadable input.
 */
import { formatDate, formatToman } from '../../core/text/persian-format';
import type { ReferralInfo } from './referral-wallet.service';
import { rewardText } from './reward-text';

/**
 * Defaults to an enabled reward of a fixed amount, so each case names only what differs.
 */
const referral = (fields: Partial<ReferralInfo>) => ({ enabled: true, rewardType: 'amount', ...fields }) as ReferralInfo;

it.each([
  [undefined, '۰'],
  ['many', '۰'],
  [12.9, '۱۲'],
  [1_250_000, '۱٬۲۵۰٬۰۰۰'],
])('writes the amount %s as %s', (value, text) => expect(formatToman(value)).toBe(text));

// Rounding goes to the lower number: -1500.5 becomes -1501, whereas cutting off the fraction would
// give -1500.
it('rounds a debt down, not towards nothing', () => expect(formatToman(-1500.5)).toContain('۱٬۵۰۱'));

it.each([
  ['', '—'],
  ['soon', '—'],
  ['2026-03-21T12:00:00', '۱۴۰۵/۱/۱'],
])('writes the date %j as %s', (value, text) => expect(formatDate(value)).toBe(text));

// A disabled reward reads like a missing one, even with a value of 5.
it.each([
  [null, 'جایزهٔ دعوت فعلاً غیرفعال است.'],
  [referral({ enabled: false, rewardValue: 5 }), 'جایزهٔ دعوت فعلاً غیرفعال است.'],
  [referral({ rewardType: 'percent', rewardValue: 7.5 }), '۷٪ از مبلغ خرید'],
  [referral({ rewardValue: 50_000 }), '۵۰٬۰۰۰ تومان'],
])('says what an invitation brings', (info, text) => expect(rewardText(info)).toBe(text));
