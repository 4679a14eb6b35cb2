import { unitPattern } from './units';

/** Persian letters, and the signs that belong to Persian words and sentences; Persian digits are none of them. */
const persianOrBreak = /([\u0600-\u065f\u066a\u066d-\u06ef\u06fa-\u08ff\ufb1d-\ufdff\ufe70-\ufefc\u200c«»\n]+)/;
const digit = '[0-9۰-۹¼½¾⅓⅔]';
/** A dash, stop, bracket or digit that hangs on a Persian word is no part of what follows, as in "کووید-19" and "ب۱۲ 500 mcg". */
const hangsOnWordBefore = new RegExp(
  `^(?:[-–—−.:/)\\]]+|${digit}+(?=\\s+(?!${unitPattern})[<>≤≥±~≈([]*(?:${digit}|[a-z]{3})))`,
  'i',
);
const hangsOnWordBehind = /[-–—−./([]+$/;
const arrows = '←→↔⇐⇒⇔➔➜';
/** Below zero stand temperatures, and what has a true minus; any other dash before a blank parts words. */
const minus = `(?:−\\s?${digit}|[–-]\\s?${digit}[\\d۰-۹.,٫–-]*\\s?(?:°|درجه))`;
/** Stops, bullets and references of the Persian sentence before; ".5" and "-2.5" keep their signs. */
const leadingSigns = new RegExp(`^(?:[\\s,;:!?)\\]/*•▪●◦·&|${arrows}]|\\[[\\d\\s,–-]+\\]|(?!${minus})[.–—−+-](?!${digit}))+`);
/** Asked behind a sign, where it costs least. */
const amountBefore = (sign: string) => `(?<=(?:${digit}\\s?|/)${unitPattern}\\)?${sign})`;
/** "600 mg+" goes on with the next drug, as "600 mg +" does; "+/-" is one sign. */
const plus = `\\+(?!\\s?/?\\s?[-–−])(?:(?<=\\s\\+)|${amountBefore('\\+')})`;
/** "Na+", "HCO3-" and "3×" keep theirs. */
const trailingSigns = new RegExp(`(?:[\\s.,;:!?([/*•<>≤≥=±~≈–—&|${arrows}]|${plus}|(?<!\\d)×|(?<![a-z]\\d?)[-−])+$`, 'i');
const nextDrug = `(?=(?:[a-z][a-z\\d/-]{2,}\\s){1,3}[<>≤≥±~≈([]*${digit})`;
/** What joins one drug to the next; brackets keep what they hold. */
const joint = new RegExp(
  `(?:,(?=\\s)|;|\\s*(?:[&|${arrows}]|${plus})|\\s[/–—](?=\\s)|/${nextDrug}(?!${unitPattern})${amountBefore('/')}|` +
    `\\s(?:\\+/[-–−]|[-*•·]|and|or|then|plus|with)\\s${nextDrug})\\s*(?![^()[\\]]*[)\\]])`,
  'gi',
);
/** Between two amounts these make one: "120 / 80", "10 – 20 mg", "5 mg → 10 mg". */
const joinsAmounts = new RegExp(`[/–—${arrows}]`);
const startsWithAmount = new RegExp(`^(?:[<>≤≥±~≈–−+-]\\s?)*${digit}`);
const endsWithAmount = new RegExp(`${digit}\\s?(?:${unitPattern}(?:/${unitPattern})*)?$`, 'i');
/** What a right-to-left line would turn round. A bare number stands the same in both directions. */
const canTurnRound = new RegExp(
  [
    `${digit}.*[a-zµμ<>≤≥=±×~≈^+¼½¾⅓⅔]`,
    `[a-zµμ<>≤≥=±×~≈^].*${digit}`,
    `^[-–−+]\\s?${digit}`,
    `[a-z][\\d⁰¹²³⁴-⁹₀-₉]*[+−⁺⁻-]$`,
    `[0-9]\\s*[%°–−/-]`,
    `^\\(?[+0۰]${digit}+\\)?(?:[\\s-]${digit}{2,})+$`,
    `(?<!${digit})${digit}{1,3}(?:[ \\u00a0\\u2009\\u202f]${digit}{3})+(?!${digit})`,
  ].join('|'),
  'is',
);
const lastNumber = new RegExp(`\\s+(${digit}[0-9۰-۹.,٫٬/–-]*)$`);
/** Also the first number of "250 تا 500". */
const unitOrRange = new RegExp(`^\\s*(?:${unitPattern}|(?:تا|الی|یا)\\s)`, 'i');
/** "eGFR < 30", "250 to 500" and "type 2" are never parted. */
const needsItsNumber =
  /(?:[<>≤≥=±×~≈^+/–−-]|\b(?:x|to|or|and|fig(?:ure)?s?\.?|tables?|videos?|box|chapter|algorithm|type|grade|stage|class|phase))$/i;

interface Part {
  start: number;
  text: string;
}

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
      const behind = isLast ? line.slice(offset + run.length, offset + run.length + 30) : '';
      const isBehindWord = isFirst && /\p{L}$/u.test(runs[place - 1]);
      const start = (isBehindWord && hangsOnWordBefore.exec(part.text)?.[0].length) || 0;
      const text = /^\p{L}/u.test(behind) ? part.text.slice(start).replace(hangsOnWordBehind, '') : part.text.slice(start);
      const first = start + (leadingSigns.exec(text + behind)?.[0].length ?? 0);
      const drugs = partsOfRegimen(part.text.slice(first, start + text.length).replace(trailingSigns, ''));
      for (const drug of drugs) {
        const begin = offset + part.start + first + drug.start;
        const name = drug === drugs.at(-1) ? nameBeforeAmount(drug.text, behind) : '';
        if (name) found.push([begin, begin + name.replace(trailingSigns, '').length]);
        const rest = drug.text.slice(name.length).trimStart();
        if (canTurnRound.test(rest)) found.push([begin + drug.text.length - rest.length, begin + drug.text.length]);
      }
    }
    offset += run.length;
  });
  return found;
}

const meetsNumber = new RegExp(`^\\s+${digit}`);

/** Of "500 mg 3 روز" the eye would read "3 500 mg": such an island needs a wide gap behind it. */
export function runsIntoNumber(line: string, [start, end]: readonly [number, number]): boolean {
  return /[0-9۰-۹]/.test(line[start]) && meetsNumber.test(line.slice(end, end + 4));
}

/**
 * "300 mg + Ethambutol 800 mg" behind a Persian name: in one island, that name would stand beside 800 mg. English that
 * has no amount at its ends reads as a whole.
 */
function partsOfRegimen(text: string): Part[] {
  const parts: Part[] = [];
  let start = 0;
  for (const { 0: sign, index } of text.includes('=') ? [] : text.matchAll(joint)) {
    const end = index + sign.length;
    const areAmounts = endsWithAmount.test(text.slice(start, index)) && startsWithAmount.test(text.slice(end));
    if (areAmounts && joinsAmounts.test(sign)) continue;
    parts.push({ start, text: text.slice(start, index) });
    start = end;
  }
  parts.push({ start, text: text.slice(start) });
  const isOfPersian = /^[([]/.test(text) || startsWithAmount.test(text) || startsWithAmount.test(text.slice(start));
  return isOfPersian ? parts : [{ start: 0, text }];
}

/** "amoxicillin 500" before a Persian unit: the number belongs to what follows, else the name would come between them. */
function nameBeforeAmount(text: string, behind: string): string {
  const name = lastNumber.test(text) ? text.replace(lastNumber, '') : '';
  return /[a-z]/i.test(name) && !needsItsNumber.test(name) && unitOrRange.test(behind) ? name : '';
}

/** A bracket whose partner stands among Persian words belongs to them. */
function withoutOpenBrackets(run: string): Part[] {
  const open: number[] = [];
  const alone: number[] = [];
  for (const { 0: bracket, index } of run.matchAll(/[()[\]]/g)) {
    if ('(['.includes(bracket)) open.push(index);
    else if (open.pop() === undefined) alone.push(index);
  }
  const cuts = [-1, ...[...alone, ...open].sort((one, other) => one - other), run.length];
  return cuts.slice(1).map((end, place) => ({ start: cuts[place] + 1, text: run.slice(cuts[place] + 1, end) }));
}
