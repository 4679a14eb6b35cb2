/*
 * Turns the example of each calculator into one test, which evaluates the formula text with the
 * answers as global names.
 */
import assert from 'node:assert/strict';
import { it } from 'node:test';
import { runInNewContext } from 'node:vm';
import { calculators, formulaOf } from './calculators.ts';

for (const calculator of calculators) {
  const {
    full,
    inputs,
    digits = 0,
    example: [answers, expected],
  } = calculator;
  it(`computes the ${full} as worked out by hand`, () => {
    assert.equal(answers.length, inputs.length);
    const values = Object.fromEntries(inputs.map(({ id }, place) => [id, answers[place]]));
    // Rounds before it compares: the 42.5 of the creatinine clearance must give 43.
    assert.equal(Number((runInNewContext(formulaOf(calculator), values) as number).toFixed(digits)), expected);
  });
}
