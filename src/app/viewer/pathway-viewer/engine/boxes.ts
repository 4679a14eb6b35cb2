import { readValue, type FormulaContext, type PathwayValue } from './formula-context';
import type { FlowNode, FlowOption } from './order-set';

/*
 * Several forms may list one risk. Whoever ticked it once finds it ticked in the later ones. What a person does to the
 * boxes of one question is kept as a list: the places that were ticked, and `~place` for each that was unticked.
 */

export const tickedValue = ({ selectedValue }: FlowOption): PathwayValue => ({
  ...(selectedValue.text ? selectedValue : { text: '1' }),
  isTicked: true,
});

function isTickedBefore(option: FlowOption, known: FormulaContext): boolean {
  const value = known.get(option.variable);
  if (!value || option.isNone) return false;
  const text = readValue(value);
  const isLikeTicked = text === readValue(tickedValue(option));
  const isLikeOpen = text === readValue(option.notSelectedValue);
  return value.isTicked ? isLikeTicked || !isLikeOpen : isLikeTicked && !isLikeOpen;
}

/** The boxes that show as ticked. `known` holds what earlier forms say. */
export function tickedBoxes({ options }: FlowNode, touched: readonly number[], known: FormulaContext): number[] {
  const ticked = [...options.keys()].filter(
    (place) => touched.includes(place) || (!touched.includes(~place) && isTickedBefore(options[place], known)),
  );
  const risks = ticked.filter((place) => !options[place].isNone);
  return risks.length ? risks : ticked;
}

/** What was done to the boxes after one more tap. "None of these" stands alone. */
export function touchedBoxes(
  { options }: FlowNode,
  touched: readonly number[],
  ticked: readonly number[],
  place: number,
): number[] {
  if (ticked.includes(place)) return [...touched.filter((other) => other !== place), ~place];
  if (options[place].isNone) return [...options.keys()].map((other) => (other === place ? place : ~other));
  const isLeft = (other: number) => other < 0 || !options[other].isNone;
  return [...touched.filter((other) => other !== ~place && isLeft(other)), place];
}
