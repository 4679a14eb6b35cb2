import { isDenied } from './denials';
import type { Witness } from './marks';
import type { Statement } from './quantities';
import type { Token } from './tokens';
import { durations } from './unit-at';
import { wordSet } from './word-set';

const farthestTime = 3;
const smallBeforeSpan = wordSet(
  'the a an first age of about around week weeks month months day days year years گذشت گذشتن سن حدود هفته ماه روز سال تقریبا ساعت',
);
const from = /^(?:after|beyond|past|≻|پس|بعد)$/;
const until = /^(?:before|until|by|⩽|پیش|قبل)$/;
/** -1 for "30 minutes before", 1 for "30 minutes after". */
function timeAt(tokens: readonly Token[], place: number): number {
  const words = tokens.slice(place + 1, place + 1 + farthestTime).map(({ text }) => text);
  const at = words.findIndex((text) => /^(?:before|after|later|پیش|قبل|پس|بعد|[,،؛]|and|و)$/.test(text));
  // «تا دو ساعت پیش و پس از آن».
  if (at < 0 || /^(?:and|or|و|یا)$/.test(tokens[place + at + 2]?.text)) return 0;
  return /^(?:before|پیش|قبل)$/.test(words[at]) ? -1 : /^(?:after|later|پس|بعد)$/.test(words[at]) ? 1 : 0;
}

/** -1 for "within 24 hours" and "before 15 weeks", 1 for "after 15 weeks". */
function limitAt(tokens: readonly Token[], place: number): number {
  let at = place - 1;
  while (
    smallBeforeSpan.has(tokens[at]?.text) ||
    (tokens[at]?.text === 'از' && /^(?:پس|بعد|پیش|قبل)$/.test(tokens[at - 1]?.text))
  )
    at--;
  const { text } = tokens[at] ?? { text: '' };
  // «بیش از ده دقیقه طول نمی‌کشد».
  if (text === '≻' && isDenied(tokens.slice(place))) return 0;
  return from.test(text) ? 1 : until.test(text) ? -1 : 0;
}

/** Whether a span stands before what it stood after. */
export const haveTurnedTimes = (english: Statement, persian: Statement, witnesses: readonly Witness[]) =>
  witnesses.some(
    ({ quantity, place, there }) =>
      durations.has(quantity?.unit) && timeAt(english.tokens, place) * timeAt(persian.tokens, there.place) < 0,
  );

/** Whether something happens after a time and not within it. */
export const haveTurnedLimits = (english: Statement, persian: Statement, witnesses: readonly Witness[]) =>
  witnesses.some(
    ({ quantity, place, there }) =>
      (durations.has(quantity?.unit) || durations.has(there.quantity?.unit)) &&
      limitAt(english.tokens, place) * limitAt(persian.tokens, there.place) < 0,
  );
