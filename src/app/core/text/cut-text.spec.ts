/*
 * Tries cuts that fall inside numbers and emoji: "give 500 mg" cut at 7 would end in "50", so the
 * whole number goes.
 */
import { cutText } from './cut-text';

it.each([
  ['give 500 mg', 0, 7, 'give '],
  ['give 500 mg', 0, 8, 'give 500'],
  ['give 1.5 mg', 0, 6, 'give '],
  ['in 2024. Then', 0, 7, 'in 2024'],
  ['give 500 mg daily', 6, 17, ' mg daily'],
  ['دوز ۱٫۵ میلی‌گرم', 5, 16, ' میلی‌گرم'],
  ['give 500 mg', 5, 11, '500 mg'],
  ['ab😀cd', 0, 3, 'ab'],
  ['ab😀cd', 3, 6, 'cd'],
])('cuts "%s" from %d to %d', (text, start, end, part) => expect(cutText(text, start, end)).toBe(part));
