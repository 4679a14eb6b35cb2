import { calculators, type Calculator } from '../medicine/calculators.ts';
import { drugsByName, type NumberedDrug } from '../medicine/drugs.ts';
import type { Box, NumberField } from './pathway.ts';

/** What pathways share with the rest of the library, so that no two places of it differ. */
function found<T>(thing: T | undefined, name: string): T {
  if (!thing) throw new Error(`The library has no ${name}`);
  return thing;
}

export const drugNamed = (name: string): NumberedDrug => found(drugsByName.get(name.toLowerCase()), name);

/** The dose for the first use that begins so. */
export const doseOf = (name: string, use: string): string =>
  found(
    drugNamed(name).uses.find(([known]) => known.startsWith(use)),
    `${name} for ${use}`,
  )[1];

const calculatorNamed = (name: string): Calculator =>
  found(
    calculators.find((calculator) => calculator.name === name),
    name,
  );

/** Asks for a number in the unit and range of a calculator. */
export function numberOf(calculator: string, id: string): NumberField {
  const numbers = calculatorNamed(calculator).inputs.filter((input) => 'unit' in input);
  const { ask, unit, from, to } = found(
    numbers.find((input) => input.id === id),
    `${id} in ${calculator}`,
  );
  return { number: id, ask: `${ask} in ${unit}`, from, to };
}

/** The boxes of a score. */
export const boxesOf = (calculator: string): Box[] =>
  calculatorNamed(calculator).inputs.flatMap((input) =>
    'points' in input ? [[input.id, input.ask, input.points] as const] : [],
  );
