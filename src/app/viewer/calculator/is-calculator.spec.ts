/*
 * Runs one table of topics through `isCalculatorContent` and compares the yes or no of each. A row
 * names only the facts it changes. The rest come from `facts`, which describes an article opened
 * from outside the contents, so a row about folders or scripts has to set `fromToc` itself.
 */
import { isCalculatorContent } from './is-calculator';

const facts = { title: 'Sepsis', fromToc: false, calculatorsRootId: 900 };
/**
 * Has a script, a field and an inline handler, the three signs that must all be present. Of the
 * two rows that use it, `fromToc` alone decides the answer.
 */
const computing = '<script>x()</script><input onchange="x()">';

it.each<[string, string, Partial<typeof facts & { tocPath: string }>, boolean]>([
  ['an article', '<p>Text</p>', {}, false],
  ['a calculator’s title', '<p>Text</p>', { title: ' calculator : BMI' }, true],
  ['a word that only begins like one', '<p>Text</p>', { title: 'Calculators in practice' }, false],
  ['an id in single quotes', "<div id='calc_main'></div>", {}, true],
  ['a class in capitals', '<div class="MEDCALCTITLEBOX"></div>', {}, true],
  ['a page of units', '<p>Unit to\n SI unit  conversion</p>', {}, true],
  ['a topic in the folder of calculators', '<p>Text</p>', { fromToc: true, tocPath: ' 900 ,12' }, true],
  ['a topic in another folder', '<p>Text</p>', { fromToc: true, tocPath: '12,900' }, false],
  ['scripts and fields, opened from the contents', computing, { fromToc: true }, true],
  ['the same, opened from elsewhere', computing, {}, false],
  [
    'fields that a script listens to',
    '<script>a.addEventListener("input", b)</script><select></select>',
    { fromToc: true },
    true,
  ],
  ['fields without a script', '<input onchange="x()">', { fromToc: true }, false],
])('%s', (_, html, known, isCalculator) => {
  expect(isCalculatorContent(html, { ...facts, ...known })).toBe(isCalculator);
});
