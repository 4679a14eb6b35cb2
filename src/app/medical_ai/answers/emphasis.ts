import { unitPattern } from '../../toolkit/doses/units';

const edge = '[\\s\\p{P}\\p{S}]';

/**
 * "0.5 * 70 * 24 mg" and "CYP2C19*2/*3" hold asterisks of their own: one that opens emphasis stands after a blank or
 * a sign and before a word, one that closes it the other way round.
 */
const single = new RegExp(`(?<=^|${edge})(?<!\\*)\\*(?=[^\\s*])([^*\\n]*[^\\s*])\\*(?!\\*)(?=$|${edge})`, 'gmu');
const triple = /\*\*\*([^]+?)\*\*\*/g;

const number = /^\(?[-–−+]?\.?[\d۰-۹]/;
/** What stands before and behind a "**" that is a power: "a ** b", "Scr**-1.154" and "Scr **-1.154 * age". */
const powers: readonly [before: RegExp, behind: RegExp][] = [
  [/\s$/, /^\s/],
  [/[a-z\d۰-۹)]$/i, number],
  [/[a-z\d)]\s+$/i, /^[-–−][\d.]+(?![\d.]|\s*[a-z°%]|\*\*)/i],
];
/** "**Warfarin**5 mg": a word has no amount for its power. */
const doseOfWord = new RegExp(`^[a-z]{3}\\*\\*[\\d۰-۹][\\d۰-۹.,٫–-]*\\s?${unitPattern}`, 'i');
/** «دوز**5 mg**» is none, «سن**2 + قد**2» is. */
const powerOfWord = /[\u0620-\u06d3]\*\*(?:\(?[-–−+][\d۰-۹]|[\d۰-۹.,٫]+(?:\s*(?:[+×÷=)]|\*(?!\*)|[.،]?$)|\s[-−/]\s))/;

/** Gives the words between two "**" another form, and leaves powers as they are. */
function replaceStrong(text: string, replace: (words: string) => string): string {
  const known = powerOfWord.test(text) ? [...powers, [/\p{L}$/u, number] as const] : powers;
  const marks = [...text.matchAll(/\*\*/g)]
    .map(({ index: at }) => ({ at, before: text.slice(Math.max(0, at - 3), at), behind: text.slice(at + 2, at + 20) }))
    .filter(
      ({ before, behind }) =>
        doseOfWord.test(`${before}**${behind}`) || !known.some(([left, right]) => left.test(before) && right.test(behind)),
    );
  let written = '';
  let done = 0;
  for (let place = 0; place < marks.length; place++) {
    const from = marks[place].at + 2;
    const isInWord = /\p{L}$/u.test(marks[place].before);
    // "Scr **-1.154 * age **-0.203" has no end, and neither has what is glued to the word before if it ends in a blank.
    const isEnd = ({ at, before, behind }: (typeof marks)[number]) =>
      at > from && !(/\s$/.test(before) && (isInWord || (/[a-z\d)]\s+$/i.test(before) && number.test(behind))));
    const end = marks.findIndex((mark, other) => other > place && (isInWord || isEnd(mark)));
    if (end < 0 || !isEnd(marks[end])) continue;
    written += text.slice(done, marks[place].at) + replace(text.slice(from, marks[end].at));
    done = marks[end].at + 2;
    place = end;
  }
  return written + text.slice(done);
}

/** In code an asterisk is one. */
function outsideCode(text: string, change: (text: string) => string): string {
  const hidden = text.replace(/`[^`\n]+`/g, (code) => code.replaceAll('*', '\ue000'));
  return change(hidden).replaceAll('\ue000', '*');
}

/** Marks the emphasis in a text that is already escaped. */
export function renderInlineEmphasis(escaped: string): string {
  return outsideCode(escaped, (text) =>
    replaceStrong(
      text.replace(triple, '<strong class="md-emphasis-lg">$1</strong>'),
      (words) => `<strong class="md-emphasis">${words}</strong>`,
    ).replace(single, '<em class="md-emphasis-sm">$1</em>'),
  );
}

/** The words alone, as they are copied. */
export function stripInlineMarkdown(text: string): string {
  return outsideCode(text, (marked) => replaceStrong(marked.replace(triple, '$1'), (words) => words).replace(single, '$1'))
    .replace(/__([^]+?)__/g, '$1')
    .replace(/(?<![\p{L}\p{N}])_([^_\n]+)_(?![\p{L}\p{N}])/gu, '$1')
    .replace(/`([^`]+)`/g, '$1')
    .replace(/\[([^\]]+)\]\([^)]*\)/g, '$1')
    .trim();
}
