import { isSure, type Denials } from './denials';
import type { Witness } from './marks';
import type { Token } from './tokens';
import { isFiniteVerb } from './verbs';
import { wordSet } from './word-set';

const joints = wordSet(
  ', ; : ( ) and but or if when where because which that who as than since so unless until while whereas with ، ؛ و یا ولی اما اگر وقتی که چون زیرا با',
);

/** The number of the clause in which each token stands, parted by joints or, as in Persian, by verbs. */
function clausesOf(tokens: readonly Token[], areVerbsLast: boolean): number[] {
  let clause = 0;
  return tokens.map(({ text }, place) => {
    if (areVerbsLast) return isFiniteVerb(text) && tokens[place - 1]?.text !== 'ممکن' ? clause++ : clause;
    return joints.has(text) ? ++clause : clause;
  });
}

/** Whether the one "not" of a sentence went to another clause: "given with food, not with milk" as «با شیر، نه با غذا». */
export function hasMovedDenial(
  [english, persian]: readonly [readonly Token[], readonly Token[]],
  denials: readonly [Denials, Denials],
  witnesses: readonly Witness[],
): boolean {
  const [here, there] = denials.map(({ found }) => found.filter((one) => isSure(one) && !one.isUndone));
  if (here.length !== 1 || there.length !== 1) return false;
  const isIn = (clauses: readonly number[], { place }: { place: number }, denial: { place: number }) =>
    clauses[place] === clauses[denial.place];
  const clauses = clausesOf(english, false);
  const [byJoints, byVerbs] = [clausesOf(persian, false), clausesOf(persian, true)];
  const isDenied = (witness: Witness) => isIn(clauses, witness, here[0]);
  const isDeniedThere = (witness: Witness) => isIn(byJoints, witness.there, there[0]) || isIn(byVerbs, witness.there, there[0]);
  return (
    witnesses.some(isDenied) &&
    witnesses.some(isDeniedThere) &&
    !witnesses.some((witness) => isDenied(witness) && isDeniedThere(witness))
  );
}
