import { isSure, type Denials } from './denials';
import type { Witness } from './marks';
import type { Token } from './tokens';
import { isFiniteVerb } from './verbs';
import { wordSet } from './word-set';

const englishEnds = wordSet(', ; : and but or if when because which that who unless until while whereas with');

/** The number of the clause in which each token stands. A Persian one ends with its verb. */
function clausesOf(tokens: readonly Token[], isPersian: boolean): number[] {
  let clause = 0;
  return tokens.map(({ text }, place) => {
    if (isPersian) return isFiniteVerb(text) && tokens[place - 1]?.text !== 'ممکن' ? clause++ : clause;
    return englishEnds.has(text) ? ++clause : clause;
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
  const [clauses, clausesThere] = [clausesOf(english, false), clausesOf(persian, true)];
  const isDenied = ({ place }: Witness) => clauses[place] === clauses[here[0].place];
  const isDeniedThere = ({ there: { place } }: Witness) => clausesThere[place] === clausesThere[there[0].place];
  return (
    witnesses.some(isDenied) &&
    witnesses.some(isDeniedThere) &&
    !witnesses.some((witness) => isDenied(witness) && isDeniedThere(witness))
  );
}
