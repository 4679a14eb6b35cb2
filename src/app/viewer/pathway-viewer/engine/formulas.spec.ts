/*
 * Pins down how pathway formulas behave, mostly as tables that pair a written formula with its
 * expected outcome. Conditions share one context, since they only read it; assignments write to
 * theirs and get a new one each. The remaining cases fill references into HTML or into an author's
 * value, and fix what counts as markup and what a missing value leaves behind.
 */
import { applyPathwayAssignment } from './assignments';
import { evaluatePathwayCondition, splitTopLevelConnective } from './conditions';
import { hasUnresolvedPathwayVar, interpolateFormulaText, substitutePathwayVars, type PathwayValue } from './formula-context';
import { pathwayPlainText } from './pathway-text';

/**
 * A plain string becomes a value without flags, so tags in it are mere text; HTML or a sum without
 * a result has to be given as an object.
 */
const contextOf = (values: Record<string, string | PathwayValue>) =>
  new Map(Object.entries(values).map(([name, value]) => [name, typeof value === 'string' ? { text: value } : value]));

describe('a condition', () => {
  const values = contextOf({
    age: '70',
    none: ' ',
    word: 'seventy',
    risk: '3',
    sex: 'female',
    score: '10.0',
    x: '1',
    y: '2',
    z: '4',
    drug: 'Warfarin or heparin',
    illness: "Crohn's disease",
    bound: '-2',
    typed: '109/L',
    tag: '<b>Weak</b>',
    power: '10⁹/L',
    unit: 'µmol/L',
    limit: 'K <LLN',
    saturation: { text: 'SpO₂ &lt;<b>90%</b>', isHtml: true },
  });

  // Ordering reads numbers while equality compares texts: "10.0" is at least 10 but does not equal
  // "10". `and` binds before `or`: with x 1, y 2 and z 4, the row without parentheses is true or
  // (false and false), which holds; the bracketed one is (true or false) and false, which does
  // not.
  it.each([
    ['', true],
    ['()', true],
    ['$(age) >= 65', true],
    ['$(none) >= 65', false],
    ['$(word) >= 65', false],
    ['$(none) != 65', true],
    ['$(word) != 65', true],
    ['$(none) == $(missing)', false],
    ['$(none) != $(missing)', false],
    ['$(x) == 1 or $(y) == 9 and $(z) == 3', true],
    ['($(x) == 1 or $(y) == 9) and $(z) == 3', false],
    ['(($(x) == 1) and (($(z) == 3) or $(y) == 2))', true],
    ['$(risk) &gt;= 2', true],
    ['$(risk)&nbsp;&lt; 2', false],
    ["$(sex) == 'female'", true],
    ['$(sex) == &quot;female&quot;', true],
    ['$(sex) == female', true],
    ['$(sex) == Female', false],
    ['$(score) == 10', false],
    ['$(score) >= 10', true],
    ['$(bound) < -1.5', true],
    ['$(x)', false],
    ['$(x) = 1', false],
    ['$(x) ==', false],
    // Words in quotes belong to the operand.
    ["$(drug) != 'Warfarin or heparin'", false],
    ["$(drug) == 'Warfarin or heparin' and $(x) == 1", true],
    ["$(illness) == 'Crohn's disease' or $(x) == 9", true],
    ["$(illness) == Crohn's disease and $(sex) == 'female'", true],
    ["'a > b' == $(x)", false],
    // Both sides are read alike, whichever signs their author took.
    ['$(saturation) == SpO<sub>2</sub> &lt;90%', true],
    ["$(saturation) == 'SpO2 <90%' and $(x) == 1", true],
    ['$(power) == 10<sup>9</sup>/L', true],
    ['$(typed) == 10⁹/L', false],
    ['$(unit) == &micro;mol/L', true],
    ['$(unit) == &#956;mol/L', true],
    ['$(limit) == <b>K</b> &lt;LLN', true],
    ['$(tag) == Weak', false],
    // What cannot be taken apart does not hold, and does not go on for ever.
    ['($(x) == 1 or $(y) == 2) == 1', false],
    ['(($(x) == 1 or $(y) == 2)', false],
    ['$(x) == 1\nor\n$(y) == 9', true],
    [`${'('.repeat(3000)}$(x) == 1 or $(x) == 2${')'.repeat(3000)}`, true],
    ['(1 == 1 and '.repeat(3000) + '1 == 1' + ')'.repeat(3000), false],
  ])('%s', (condition, expected) => expect(evaluatePathwayCondition(condition, values)).toBe(expected));

  it('is cut at connectives outside of parentheses and quotes', () => {
    // The connective matches in either case, parts keep their parentheses and quotes, and the
    // blank part after the last `or` is dropped.
    expect(splitTopLevelConnective("a OR (b or c) or 'd or e' or  ", 'or')).toEqual(['a', '(b or c)', "'d or e'"]);
  });
});

describe('an assignment', () => {
  // Rounding is to three decimals, but small results keep three significant digits: 0.012345 gives
  // 0.0123. The tie in -2.0625 goes up to -2.062. The first row is 70 / (1.75 * 1.75), or 70 /
  // 3.0625. A negative value behind a name is one operand, so its square is 4, whereas a written
  // -2 ** 2 is refused.
  it.each([
    ['$(bmi) = $(weight) / (($(height) / 100) * ($(height) / 100))', '22.857'],
    ['$(x) = 2 / 3', '0.667'],
    ['$(x) = 0.1 + 0.2', '0.3'],
    ['$(x) = 0.1 + 0.2 - 0.3', '0'],
    ['$(x) = 0.0004', '0.0004'],
    ['$(x) = 0.0004 / 1000', '0.0000004'],
    ['$(x) = 0.012345', '0.0123'],
    ['$(x) = -2.0625', '-2.062'],
    ['$(x) = 0 * -1', '0'],
    ['$(x) = 10 ** 21', '1e+21'],
    ['$(x) = $(weight)-$(below)', '72'],
    ['$(x) = $(below) ** 2', '4'],
    ['$(x) = (-2) ** 2', '4'],
    ['$(x) = 2 ** -1', '0.5'],
    ['$(x) = 2 ** 3 ** 2', '512'],
    ['$(x) = -7 % 3 + 5. * .5', '1.5'],
    ['$(x) = 3 - -2', '5'],
    ['$(x) = $(old) + 1', '8'],
    ['$(x) = $(tiny) * 10000000', '1'],
    ['$(x) = 1 / 0', 'Infinity'],
    ['$(x) = -1 / 0', '-Infinity'],
    ['$(x) = $(missing) + 1', 'NaN'],
    ['$(x) = $(empty)', 'NaN'],
    ['$(x) = abc', 'abc'],
    ['$(x) = $(name)', 'abc'],
    ["$(x) = 'Stage $(weight)$(missing)'", 'Stage 70'],
    ["$(x) = ''", ''],
    ['$(x) = $(name) * 2', 'NaN'],
    ['$(x) = &quot;K &lt;5 &quot;', 'K <5 '],
    // Nothing is stored.
    ['$(x) = 1 +', undefined],
    ['$(x) = -2 ** 2', undefined],
    ['$(x) = 3 --2', undefined],
    ['$(x) = 07', undefined],
    ['$(x) = 1 // 2', undefined],
    ['$(x) = 2 3', undefined],
    ['$(x) =', undefined],
    ['x = 1', undefined],
    [`$(x) = ${'('.repeat(5000)}1${')'.repeat(5000)}`, undefined],
  ])('%s', (statement, expected) => {
    // Built inside the callback because the assignment writes into it: a shared map would carry
    // `x` over and spoil the check that nothing was stored.
    const working = contextOf({
      weight: '70',
      height: '175',
      below: '-2',
      old: '07',
      tiny: '0.0000001',
      empty: ' ',
      name: 'abc',
    });
    const name = applyPathwayAssignment(statement, working);
    // The empty text is a stored result; only undefined stands for a refused statement. The second
    // part would also reveal a write that returned no name.
    expect([name && working.get(name)?.text, working.has('x') || working.has('bmi')]).toEqual([expected, expected !== undefined]);
  });
});

describe('a reference in HTML', () => {
  const values = contextOf({
    dose: '5',
    typed: 'a <b and c> d <img src=x> $(dose)',
    drug: { text: '<b>Apixaban</b>', isHtml: true },
    rate: { text: 'Infinity', lacksResult: true },
  });
  // An empty default is still a default: it leaves nothing, whereas a reference without one stays
  // as written. For `rate`, a default wins over the dash.
  it.each([
    ['<p>$(dose) mg</p>', '<p>5 mg</p>'],
    ['$( dose&nbsp;) mg', '5 mg'],
    ['$(missing) mg', '$(missing) mg'],
    ['$(missing|"n/a")$(missing | &quot;<i>none</i>&quot;)$(missing|\'\')', 'n/a<i>none</i>'],
    ['$(drug)', '<b>Apixaban</b>'],
    ['$(rate) ml/h, $(rate|"none")', '— ml/h, none'],
    ['$(typed)', 'a &lt;b and c&gt; d &lt;img src=x&gt; &#36;(dose)'],
    // Only references are decoded: the author's own text stays whole.
    ['Na &lt;130, K &gt;5.5, a &lt;b and c&gt; $(dose)', 'Na &lt;130, K &gt;5.5, a &lt;b and c&gt; 5'],
  ])('%s', (html, expected) => expect(substitutePathwayVars(html, values)).toBe(expected));

  it('keeps what was typed a text when an author’s value takes it up', () => {
    // No HTML is involved, so nothing is escaped. The typed `$(dose)` survives because replacement
    // is a single pass that does not look into what it has put in.
    expect(interpolateFormulaText('Note: $(typed)', values)).toMatchObject({ text: 'Note: a <b and c> d <img src=x> $(dose)' });
    // One HTML value makes the whole result HTML: the author's entity is decoded first and then
    // escaped again, while the drug keeps its tags.
    expect(interpolateFormulaText('K &lt;5, $(drug), $(typed)', values)).toMatchObject({
      text: 'K &lt;5, <b>Apixaban</b>, a &lt;b and c&gt; d &lt;img src=x&gt; &#36;(dose)',
      isHtml: true,
    });
  });

  it('is found when it has no value', () => {
    // Only the form is examined, not a context, so a reference with a default counts too.
    expect(['Score $(score)', 'Score $( score | "?" )', 'Score 5 (low)', 'Cost $(5 a day'].map(hasUnresolvedPathwayVar)).toEqual([
      true,
      true,
      false,
      false,
    ]);
  });
});

it('reads HTML as one line, with its powers', () => {
  // The caret keeps the raised 9 from running into the 10 and reading as 109.
  expect(pathwayPlainText('<p>Below 10<sup>9</sup>/L</p><br>\n<p>K &lt;5&nbsp;mmol/L</p>')).toBe('Below 10^9/L K <5 mmol/L');
});
