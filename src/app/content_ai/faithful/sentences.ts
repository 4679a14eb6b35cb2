/** Ends of sentences, but not the points of "i.v." and "vs." */
const ends = /(?<=\p{L}{2}|[\d%)\]»"”])(?<! (?:vs|no|dr|ca|al|fig))[.!?؟]+["'”»)\]]*\s+(?!\d+ ?[،,)])| \| /gu;
/** What joins two parts of a sentence that keep their order in Persian. */
const joints = /[;؛]|[,،]? (?:but|unless|whereas|while|ولی|اما|مگر|در حالی که|درحالی که) /g;

const partsOf = (text: string, between: RegExp) => text.split(between).filter((part) => part.trim());

/**
 * Which sentences of a translation stand for which of its source. A translator may make one sentence of two, or two of
 * one: their lengths and numbers tell which.
 */
export const sentencePairs = (source: string, answer: string) => align(partsOf(source, ends), partsOf(answer, ends));

/** A row of a table has many short cells, and things may have changed theirs. */
const lengthOfStretch = 300;

/** Sentences joined again until there is enough to compare. */
export function stretchesOf(pairs: readonly [string, string][]): [string, string][] {
  const stretches: [string, string][] = [];
  for (const [one, other] of pairs) {
    const last = stretches.at(-1);
    if (last && last[0].length + one.length < lengthOfStretch) {
      last[0] += `. ${one}`;
      last[1] += `. ${other}`;
    } else stretches.push([one, other]);
  }
  return stretches;
}

/** The parts of two sentences, where they have as many. */
export function partPairs(sentence: string, sentenceThere: string): [part: string, partThere: string][] {
  const [parts, partsThere] = [partsOf(sentence, joints), partsOf(sentenceThere, joints)];
  if (parts.length !== partsThere.length) return [[sentence, sentenceThere]];
  return parts.map((part, place) => [part, partsThere[place]]);
}

/** How many sentences may stand for how many, and how unlikely that is. */
const steps: readonly [here: number, there: number, cost: number][] = [
  [1, 1, 0],
  [1, 2, 0.3],
  [2, 1, 0.3],
  [2, 2, 0.5],
];
/** How far the two texts may drift apart, in sentences. */
const farthest = 12;

function align(source: readonly string[], answer: readonly string[]): [string, string][] {
  if (source.length === answer.length) return source.map((sentence, place) => [sentence, answer[place]]);
  const whole: [string, string][] = [[source.join('. '), answer.join('. ')]];
  if (source.length < 2 || answer.length < 2 || Math.abs(source.length - answer.length) > farthest) return whole;
  const [ends, endsThere] = [source, answer].map((sentences) => runningSum(sentences, ({ length }) => length));
  const [sums, sumsThere] = [source, answer].map((sentences) => runningSum(sentences, sumOfNumbers));
  const scale = endsThere.at(-1)! / ends.at(-1)!;
  /** The cheapest way to each pair of ends, as the step that leads there. */
  const best = new Map<number, { cost: number; step: (typeof steps)[number] }>();
  const keyOf = (here: number, there: number) => here * (answer.length + 1) + there;
  for (let here = 0; here <= source.length; here++) {
    const [from, to] = [Math.max(0, here - farthest), Math.min(answer.length, here + farthest)];
    for (let there = from; there <= to; there++) {
      for (const step of steps) {
        const before = here === step[0] && there === step[1] ? 0 : best.get(keyOf(here - step[0], there - step[1]))?.cost;
        if (before === undefined || here < step[0] || there < step[1]) continue;
        const length = (ends[here] - ends[here - step[0]]) * scale;
        const lengthThere = endsThere[there] - endsThere[there - step[1]];
        const isSameSum = sums[here] - sums[here - step[0]] === sumsThere[there] - sumsThere[there - step[1]];
        const cost = before + step[2] + Math.abs(length - lengthThere) / (length + lengthThere) + (isSameSum ? 0 : 0.5);
        const known = best.get(keyOf(here, there));
        if (!known || cost < known.cost) best.set(keyOf(here, there), { cost, step });
      }
    }
  }
  const pairs: [string, string][] = [];
  let [here, there] = [source.length, answer.length];
  while (here || there) {
    const found = best.get(keyOf(here, there));
    if (!found) return whole;
    const [count, countThere] = found.step;
    pairs.unshift([source.slice(here - count, here).join('. '), answer.slice(there - countThere, there).join('. ')]);
    here -= count;
    there -= countThere;
  }
  return pairs;
}

const sumOfNumbers = (text: string) => (text.match(/\d+/g) ?? []).reduce((sum, number) => sum + (Number(number) % 1e4), 0);

/** What the sentences make together, up to each of them. */
function runningSum(sentences: readonly string[], measure: (sentence: string) => number): number[] {
  const sums = [0];
  for (const sentence of sentences) sums.push(sums.at(-1)! + measure(sentence));
  return sums;
}
