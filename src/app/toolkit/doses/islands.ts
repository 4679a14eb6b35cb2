import { unitPattern } from './units';

/** Persian letters, and the signs that belong to Persian words and sentences; Persian digits are none of them. */
const persianOrBreak = /([\u0600-\u065f\u066a\u066d-\u06ef\u06fa-\u08ff\ufb1d-\ufdff\ufe70-\ufefc\u200c«»\n]+)/;
const digit = '[0-9۰-۹]';
/** A dash, stop or bracket that hangs on a Persian word is no sign of the number behind it, as in "کووید-19". */
const hangsOnWordBefore = /^[-–—−.:/)\]]+/;
const hangsOnWordBehind = /[-–—−./([]+$/;
/** Stops, bullets and references of the Persian sentence before; ".5" and "-2.5" keep their signs. */
const leadingSigns = new RegExp(`^(?:[\\s,;:!?)\\]/*•▪●◦·]|\\[[\\d\\s,–-]+\\]|[.–—−+-](?!${digit}))+`);
/** "Na+", "HCO3-" and "3×" keep theirs. */
const trailingSigns = /(?:[\s.,;:!?([/*•<>≤≥=±~≈–—]|(?<!\d)×|(?<![a-z]\d?)[-−])+$/i;
/** What a right-to-left line would turn round. A bare number stands the same in both directions. */
const canTurnRound = new RegExp(
  [
    `${digit}.*[a-zµμ<>≤≥=±×~≈^+¼½¾⅓⅔]`,
    `[a-zµμ<>≤≥=±×~≈^].*${digit}`,
    `^[-–−+]\\s?${digit}`,
    `[a-z]\\d*[+−-]$`,
    `[0-9]\\s*[%°–−/-]`,
    `(?<!${digit})${digit}{1,3}(?:[ \\u00a0\\u2009\\u202f]${digit}{3})+(?!${digit})`,
  ].join('|'),
  'is',
);
const lastNumber = new RegExp(`\\s+(${digit}[0-9۰-۹.,٫٬/–-]*)$`);
/** Also the first number of "250 تا 500". */
const unitOrRange = new RegExp(`^\\s*(?:${unitPattern}|(?:تا|الی|یا)\\s)`, 'i');
/** "eGFR < 30", "250 to 500" and "type 2" are never parted. */
const needsItsNumber =
  /(?:[<>≤≥=±×~≈^+/–−-]|\b(?:to|or|and|fig(?:ure)?s?\.?|tables?|videos?|box|chapter|algorithm|type|grade|stage|class|phase))$/i;

/**
 * Where names with doses, ranges and comparisons stand in a Persian line, as pairs of offsets. What belongs together
 * (name, sign, number, range, power, unit) is one island.
 */
export function findIslands(line: string): [start: number, end: number][] {
  const found: [number, number][] = [];
  const runs = line.split(persianOrBreak);
  let offset = 0;
  runs.forEach((run, place) => {
    for (const part of withoutOpenBrackets(run)) {
      const isFirst = part.start === 0 && place > 0;
      const isLast = part.start + part.text.length === run.length && place < runs.length - 1;
      const start = (isFirst && hangsOnWordBefore.exec(part.text)?.[0].length) || 0;
      const text = isLast ? part.text.slice(start).replace(hangsOnWordBehind, '') : part.text.slice(start);
      const first = start + (leadingSigns.exec(text)?.[0].length ?? 0);
      const island = part.text.slice(first, start + text.length).replace(trailingSigns, '');
      const begin = offset + part.start + first;
      const name = isLast ? nameBeforeAmount(island, line.slice(offset + run.length, offset + run.length + 30)) : '';
      if (name) found.push([begin, begin + name.replace(trailingSigns, '').length]);
      const rest = island.slice(name.length).trimStart();
      if (canTurnRound.test(rest)) found.push([begin + island.length - rest.length, begin + island.length]);
    }
    offset += run.length;
  });
  return found;
}

/** "amoxicillin 500" before a Persian unit: the number belongs to what follows, else the name would come between them. */
function nameBeforeAmount(text: string, behind: string): string {
  const name = lastNumber.test(text) ? text.replace(lastNumber, '') : '';
  return /[a-z]/i.test(name) && !needsItsNumber.test(name) && unitOrRange.test(behind) ? name : '';
}

/** A bracket whose partner stands among Persian words belongs to them. */
function withoutOpenBrackets(run: string): { start: number; text: string }[] {
  const open: number[] = [];
  const alone: number[] = [];
  for (const { 0: bracket, index } of run.matchAll(/[()[\]]/g)) {
    if ('(['.includes(bracket)) open.push(index);
    else if (open.pop() === undefined) alone.push(index);
  }
  const cuts = [-1, ...[...alone, ...open].sort((one, other) => one - other), run.length];
  return cuts.slice(1).map((end, place) => ({ start: cuts[place] + 1, text: run.slice(cuts[place] + 1, end) }));
}
