import { conceptsOf } from './concepts';
import type { Token } from './tokens';
import { isDeniedVerb, isFiniteVerb } from './verbs';
import { wordSet } from './word-set';

const farthest = 5;
const pauses = wordSet(', ; : . ( ) ، ؛ but if because when while که ولی اما اگر را');
/** Whatever a "not" denies stands beyond these. */
const passed = wordSet(
  'be been being is are was to the a an any have has had do does yet usually normally always often generally routinely necessarily of in ' +
    'های ها ای ی هم دیگر کاملا معمولا لزوما به طور معمول همیشه هنوز از در با بر وجود قابل می',
);

/** Before what they deny, unlike other Persian words. */
const leading = wordSet('نباید هرگز هیچ نه هیچگاه');

/** The next word that says something, -1 where it is unknown. */
function find(tokens: readonly Token[], from: number, step: 1 | -1): number {
  for (let at = from; Math.abs(at - from) < farthest && tokens[at] && !pauses.has(tokens[at].text); at += step)
    if (step < 0 && isFiniteVerb(tokens[at].text)) return -1;
    else if (!passed.has(tokens[at].text)) return conceptsOf(tokens[at].text).length ? at : -1;
  return -1;
}

/** The place of the word that a "not" denies, -1 where it is unknown: "crushed" of "must not be crushed". */
export function deniedWord(tokens: readonly Token[], place: number): number {
  const { text } = tokens[place];
  // "Unless the patient" denies what is said of them.
  if (text === 'not' && tokens[place - 1]?.text === 'if') return -1;
  if (!/[آ-ی]/.test(text)) return tokens[place - 1]?.text === 'need' ? place - 1 : find(tokens, place + 1, 1);
  let verb = text === 'نمی' ? place + 1 : place;
  if (leading.has(text) || text.startsWith('نگذار') || /^توان/.test(tokens[verb]?.text)) {
    while (tokens[verb + 1] && !pauses.has(tokens[verb + 1].text)) {
      verb++;
      if (isFiniteVerb(tokens[verb].text) || isDeniedVerb(tokens[verb].text)) break;
    }
  }
  if (text === 'نه' || (text === 'هیچ' && !isDeniedVerb(tokens[verb].text) && tokens[verb - 1]?.text !== 'نمی'))
    return find(tokens, place + 1, 1);
  const before = find(tokens, (text === 'نمی' && verb === place + 1 ? place : verb) - 1, -1);
  const isLight = !conceptsOf(stemOf(tokens[verb]?.text ?? '')).length;
  if (isLight || (before >= 0 && conceptsOf(tokens[before].text).some(({ kind }) => kind.sort !== 'thing'))) return before;
  return verb;
}

const stemOf = (verb: string) => verb.replace(/^[نب](?=[آ-ی]{3})/, '');

/** What a word can mean, without the "not" of a verb. */
export const meantBy = (word: string) => [...conceptsOf(word), ...(/^[نب]/.test(word) ? conceptsOf(stemOf(word)) : [])];
