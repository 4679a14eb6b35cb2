import { toAsciiDigits } from '../../core/text/phone-number';

const number = '\\d+(?:\\.\\d+)?';
const unit = '(?:mg|mcg|µg|μg|ng|g|kg|mL|dL|L|mmol|µmol|μmol|mEq|mmHg|IU|units?|percent|%)';
/** Also the first number of "5 to 10 mg" and "120/80 mmHg". */
const amounts = new RegExp(`${number}(?=(?:\\s*(?:[-–—/×x]|to|or|and)\\s*${number})*[\\s-]*${unit}(?![a-z]))`, 'gi');
const allNumbers = new RegExp(number, 'g');

const inWords: Readonly<Record<string, string>> = {
  '0.5': 'نیم',
  2: 'دو',
  3: 'سه',
  4: 'چهار',
  5: 'پنج',
  6: 'شش',
  7: 'هفت',
  8: 'هشت',
  9: 'نه',
  10: 'ده',
};

/** "1,250" and "۱٬۲۵۰" as 1250, ".5" and "۰٫۵" as 0.5. */
const plain = (text: string) =>
  toAsciiDigits(text)
    .replace(/(?<=\d)[,٬،](?=\d{3}(?!\d))/g, '')
    .replace(/(?<=\d)٫(?=\d)/g, '.')
    .replace(/(?<![\d.])\.(?=\d)/g, '0.');

/**
 * Whether the amounts of a text stand in its translation too, in whichever digits: "10 mg" must not get lost, nor come
 * from the next row of a table. Of a text without words every number counts.
 */
export function keepsAmounts(source: string, translation: string): boolean {
  const numbers = plain(source).match(/\p{L}/u.test(source) ? amounts : allNumbers);
  if (!numbers) return true;
  const answer = plain(translation);
  return numbers.every((one) => stands(one, answer));
}

function stands(wanted: string, text: string): boolean {
  // "Per 1 L" needs no number in Persian.
  if (wanted === '1') return true;
  if (text.split(/[^\p{L}]+/u).includes(inWords[wanted])) return true;
  if (Number(wanted) >= 1000 && /هزار|میلیون|میلیارد/.test(text)) return true;
  return new RegExp(`(?<!\\d|\\d\\.)${wanted.replace('.', '[./,،]')}(?!\\d|\\.\\d)`).test(text);
}
