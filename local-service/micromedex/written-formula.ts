/*
 * Turns a calculator into lines of text. One with a formula has its code rewritten by the table of
 * signs, followed by a legend of its inputs; one without is shown as a sum of points.
 */
import type { Calculator, Input } from '../content/medicine/calculators.ts';

/** From code to what people write. */
const signs: readonly (readonly [code: RegExp, written: string])[] = [
  [/^\(\(\) => \{\s*|\s*\}\)\(\)$|\bconst |\breturn |;/g, ''],
  [/\n\s+/g, '\n'],
  [/(\w+(?: > \d+)?) \? ([^:]+?) : ([^,)]+(?:\([^)]*\))?)/g, 'if $1: $2, else $3'],
  [/Math\.cbrt/g, '∛'],
  [/Math\.sqrt/g, '√'],
  [/Math\.log/g, 'ln'],
  [/Math\./g, ''],
  [/ \*\* 2\b/g, '²'],
  [/ \*\* /g, '^'],
  [/ \* /g, ' × '],
  [/(^|[\s(^])-(?=[\s\d])/g, '$1−'],
];

const answersOf = (input: Input) =>
  'answers' in input ? input.answers.map(([answer, value]) => `${answer} = ${value}`).join('; ') : '';

function ofInput(input: Input): string {
  if ('points' in input) return `${input.ask}: ${input.points}`.replace('-', '−');
  return 'unit' in input ? `${input.ask}${input.unit && ` (${input.unit})`}` : `${input.ask}: ${answersOf(input)}`;
}

/** A calculator to read: how the result is found, then what each part of it stands for and counts. */
export function writtenFormula({ formula, inputs, unit }: Calculator): string {
  // A point score ends here: its inputs are listed without their ids, as no formula refers to
  // them.
  if (!formula) return ['Sum of the points:', ...inputs.map(ofInput)].join('\n');
  // Applies the signs in their order. Squares must precede other powers: "height ** 2" becomes
  // "height²", not "height^2".
  const text = signs.reduce((written, [code, sign]) => written.replace(code, sign), formula);
  return [`${text}${unit && ` = ${unit}`}`, '', ...inputs.map((input) => `${input.id} = ${ofInput(input)}`)].join('\n');
}
