/*
 * Checks how typed or pasted text becomes a number, and which texts must give none because a
 * person would have to ask.
 */
import { typedNumbers } from './typed-number';

const { readNumber, numberIn } = typedNumbers();

/**
 * Counts up from the script's zero: 7 becomes the character seven places after it.
 */
const inDigitsOf = (zero: string) => (text: string) =>
  text.replace(/\d/g, (digit) => String.fromCharCode(zero.charCodeAt(0) + Number(digit)));
const scripts = [(text: string) => text, inDigitsOf('۰'), inDigitsOf('٠')];

const units = [
  '',
  ' mg',
  'kg',
  '%',
  ' °C',
  ' mg/kg',
  ' kg/m²',
  ' kg/m2',
  ' cmH2O',
  ' mL/min/1.73 m²',
  ' mL min⁻¹',
  ' کیلوگرم',
  ' a day.\n',
];
/**
 * Some names and units hold digits of their own: "SpO2 70 mg/kg" must still give 70.
 */
const names = ['', 'Weight: ', 'SpO2 ', 'K⁺ ', 'وزن ', '\u200f('];

// "0,125" stays a decimal because thousands cannot begin with 0, whereas "1,125" is 1125.
it.each([
  ['70', '70'],
  ['6.2', '6.2'],
  ['6,2', '6.2'],
  ['6،2', '6.2'],
  ['6٫2', '6.2'],
  ['6/2', '6.2'],
  ['102/5', '102.5'],
  ['0,125', '0.125'],
  ['1,125', '1125'],
  ['1,200.5', '1200.5'],
  ['150٬000', '150000'],
  ['1,500,000', '1500000'],
])('%s is %s, alone and beside its name and unit, in all digits', (written, expected) => {
  for (const inDigits of scripts) {
    expect(readNumber(inDigits(written))).toBe(expected);
    for (const name of names) {
      for (const unit of units) expect(numberIn(inDigits(name + written + unit)), name + written + unit).toBe(expected);
    }
  }
});

// Unfinished numbers such as "12." are kept as typed.
it.each([
  ['-5', '-5'],
  ['−2,5 mmol/L', '-2.5'],
  ['+5', '5'],
  ['12.', '12.'],
  ['.5', '.5'],
  ['5e9', '5e9'],
])('%s is %s', (written, expected) => expect(numberIn(written)).toBe(expected));

// "120/80" looks like a pressure, with two or more digits on both sides and the larger first;
// "102/5" above is a decimal.
it.each([
  ...[
    '70 kg (154 lb)',
    '5-10',
    '5–10 mg',
    '5 to 10',
    '5 تا 10',
    '5±1',
    '120/80',
    '120/80 mmHg',
    '500 mg x2',
    '5 mg/12 h',
    '5 500',
  ],
  ...['5 × 10⁹', '5x10^9/L', '10⁹', '250K', '150 هزار', '2 و نیم', '2 million', '2½', '2 1/2'],
  ...['<5', '≤0.5', '~5', '80+', 'minus 5', 'weight - 70', 'weight -70', '5-', 'B12'],
  ...['1405/2/1', '12/05/2024', '2024-05-12', '12:30', '1:1000', '15, 20, 30', '1,2,3', '1.200,5', '1,25,000', 'abc', ' '],
])('%s is no number that could be taken without asking', (written) => {
  // One empty result for each of the three scripts.
  expect(scripts.map((inDigits) => numberIn(inDigits(written)))).toEqual(['', '', '']);
});
