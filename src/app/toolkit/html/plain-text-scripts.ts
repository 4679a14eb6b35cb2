/*
 * What stands high or low on the page stands on the line in plain text. Joined as they are, "10⁹" would read 109, and
 * "INR 2.5⁴", where 4 leads to a source, 2.54.
 */

/** Signs around raised and lowered text and links while a text is written. Unicode promises that no text has them. */
export const scriptSigns = {
  raised: ['\ufdd0', '\ufdd1'],
  lowered: ['\ufdd2', '\ufdd3'],
  link: ['\ufdd4', '\ufdd5'],
} as const;

const [up, upEnd] = scriptSigns.raised;
const [low, lowEnd] = scriptSigns.lowered;
const [link, linkEnd] = scriptSigns.link;

const anyScript = /[\ufdd0-\ufdd3⁰¹²³⁴-⁹⁺⁻₀-₋]|\p{Nd}\ufdd4/u;
const anySign = /[\ufdd0-\ufdd5]/g;
const onLine = '0123456789+-m';
const raised = '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻ᵐ';
const lowered = '₀₁₂₃₄₅₆₇₈₉₊₋';

const inSigns = (text: string, from: string, to: string) => [...text].map((sign) => to[from.indexOf(sign)]).join('');
const latin = (text: string) =>
  text.replace(/[−–]/g, '-').replace(/[۰-۹]/g, (digit) => String.fromCharCode(digit.charCodeAt(0) - 0x06f0 + 0x30));

interface RaisedText {
  is: RegExp;
  /** What it stands behind, and what follows it. */
  after?: RegExp;
  before?: RegExp;
  write: (text: string) => string;
}

const asItIs = (text: string) => text;
const asPower = (text: string) => `^${text.replace(/^[−–]/, '-').replace(/^\+/, '')}`;
const asSigns = (text: string) => inSigns(latin(text), onLine, raised);
const asMark = (text: string) => (/^[[(].*[\])]$/.test(text) ? text : `[${text}]`);

/** How raised text is written on the line. The first row that fits counts. */
const raisedTexts: readonly RaisedText[] = [
  // A formula says itself what is a power.
  { is: /^\^/, write: asItIs },
  // 1st, a trade mark, the sign of a footnote
  { is: /^(?:st|nd|rd|th|™|®|©|TM|[*†‡§¶‖]+)$/, write: asItIs },
  // 38 °C, often written with a raised letter or zero
  { is: /^[o0º°]$/, after: /\p{Nd}\s?$/u, before: /^\s?[CF](?![a-z])/, write: () => '°' },
  { is: /^[oº°]$/, after: /\p{Nd}$/u, write: () => '°' },
  // Na⁺, SO4²⁻, CD4⁺
  { is: /^\d?[+−–-]$/, after: /[\p{L}\p{Nd})\]]$/u, write: asSigns },
  // 10^9, also "× 10 ⁹"
  { is: /^[+−–-]?\p{Nd}+$/u, after: /(?:^|[^\p{Nd}.,٫])(?:10|۱۰)$|[×x*]\s?(?:10|۱۰)\s$/u, write: asPower },
  // 0.9^-1.2
  { is: /^[+−–-]\p{Nd}+$/u, after: /[\p{Nd})\]]$/u, write: asPower },
  { is: /^[+−–-]?\p{Nd}+[.٫]\p{Nd}+$/u, after: /\S$/, write: asPower },
  // m², min⁻¹, ⁹⁹ᵐTc, and a number behind a word, which may lead to a source
  { is: /^[+−–-]?\p{Nd}+m?$/u, after: /(?:^|[^\p{Nd}.,٫]|[^\p{Nd}][.,])$/u, write: asSigns },
  // 0.993^age, e^x; but "5 g" and "10^9/L" have marks behind them
  { is: /^\p{L}{3}/u, after: /[\p{Nd})\]]$/u, write: asPower },
  { is: /^\p{L}$/u, after: /(?<![\p{L}/]|\p{Nd}\s)\p{L}$/u, write: asPower },
  // e^-kt: no mark of a source begins with a minus.
  {
    is: /^[−–-][\p{L}\p{Nd}.]/u,
    after: /\S$/,
    write: (text) => (/^.[\p{L}\p{Nd}.]+$/u.test(text) ? asPower(text) : `^(${text})`),
  },
  // What is left leads to a source or a footnote.
  { is: /^/, write: asMark },
];

function writeRaised(signed: string, before: string, next: string, sourceMarks: boolean): string {
  const text = signed.replace(anySign, '').trim();
  if (!text) return '';
  const leadsToSource = signed.includes(link) && signed.includes(linkEnd);
  const row = raisedTexts.find(
    ({ is, after, before: ahead }) => is.test(text) && (!after || after.test(before)) && (!ahead || ahead.test(next)),
  );
  const write = leadsToSource ? asMark : row!.write;
  if (write === asMark && !sourceMarks) return '';
  const written = write(text);
  const isApart = /^[[(]/.test(written);
  const start = isApart && /[^\s([]$/.test(before) ? ' ' : '';
  const end = (isApart && /^[\p{L}\p{Nd}]/u.test(next)) || (/\p{Nd}$/u.test(written) && /^\p{Nd}/u.test(next)) ? ' ' : '';
  return start + written + end;
}

/** CO2, SpO2; but "log2 8". */
function writeLowered(signed: string, before: string, next: string): string {
  const text = signed.replace(anySign, '').trim();
  const start = /\p{Nd}$/u.test(before) && /^\p{Nd}/u.test(text) ? '_' : '';
  const end = /\p{Nd}$/u.test(text) && /^\p{Nd}/u.test(next) ? ' ' : '';
  return start + text + end;
}

/** Letters before and behind a raised text that tell what it is. */
const context = 12;

/** Writes raised and lowered text on the line, so that no number reads otherwise than on the page. */
export function writeScriptsOnLine(signed: string, sourceMarks = true): string {
  if (!anyScript.test(signed)) return signed.replace(anySign, '');
  const text = signed
    .replace(/[⁰¹²³⁴-⁹⁺⁻]+/g, (signs) => up + inSigns(signs, raised, onLine) + upEnd)
    .replace(/[₀-₋]+/g, (signs) => low + inSigns(signs, lowered, onLine) + lowEnd)
    // A link around raised text is a link in it, and neighbours are one: "⁴", "," and "⁵" are "4,5".
    .replaceAll(link + up, up + link)
    .replaceAll(upEnd + linkEnd, linkEnd + upEnd)
    .replace(/\ufdd1\ufdd0|\ufdd3\ufdd2/g, '')
    // "2½" in parts
    .replace(
      /(\p{Nd}?)\ufdd0(\p{Nd}+)\ufdd1\s?[/⁄]\s?\ufdd2(\p{Nd}+)\ufdd3/gu,
      (_, whole: string, over: string, under: string) => `${whole && `${whole} `}${over}/${under}`,
    )
    .replace(/(?<![\p{Nd}.,٫])([1-9])\ufdd0([1-7])\ufdd1([/⁄][2-8])(?!\p{Nd})/gu, '$1 $2$3')
    // A link that is but a number, right behind another number, leads to a source too.
    .replace(/(?<=\p{Nd})\ufdd4([\p{Nd},–-]+)\ufdd5/gu, `${up}${link}$1${linkEnd}${upEnd}`);
  const parts = text.split(/\ufdd0([^\ufdd1]*)\ufdd1|\ufdd2([^\ufdd3]*)\ufdd3/);
  let line = '';
  const written: string[] = [];
  const add = (part: string) => {
    written.push(part);
    line = (line + part).slice(-context);
  };
  for (let place = 0; place < parts.length; place += 3) {
    add(parts[place].replace(anySign, ''));
    const next = parts[place + 3]?.slice(0, context).replace(anySign, '') ?? '';
    if (parts[place + 1] !== undefined) add(writeRaised(parts[place + 1], line, next, sourceMarks));
    else if (parts[place + 2] !== undefined) add(writeLowered(parts[place + 2], line, next));
  }
  return written.join('');
}
