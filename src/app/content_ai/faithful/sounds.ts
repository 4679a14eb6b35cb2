import { conceptsOf } from './concepts';

/** How letters of both alphabets sound; vowels and breaths are left out, for Persian writes few of them. */
const sounds: Record<string, string> = {};
for (const [sound, letters] of Object.entries({
  b: 'bب',
  p: 'pپ',
  t: 'tتط',
  d: 'dد',
  s: 'szسثصزذضظش',
  c: 'ش',
  k: 'kqکق',
  g: 'gjگجژغ',
  f: 'fف',
  l: 'lل',
  m: 'mم',
  n: 'nن',
  r: 'rر',
})) {
  for (const letter of letters) sounds[letter] = sound;
}

const fewestSounds = 3;

const known = new Map<string, string>();

/** How a word sounds, the same for "apixaban" and «آپیکسابان»; nothing for short ones, which many words sound like. */
export function soundOf(word: string): string {
  let sound = known.get(word);
  if (sound !== undefined) return sound;
  const latin = word
    .replace(/ph/g, 'f')
    .replace(/^x/, 'z')
    .replace(/x|گز/g, 'ks')
    .replace(/cc(?=[eiy])/g, 'ks')
    .replace(/sh/g, 'ش')
    .replace(/lchi/g, 'lش')
    .replace(/tion/g, 'sion')
    .replace(/ch/g, 'k')
    .replace(/c(?=[eiy])/g, 's')
    .replace(/c/g, 'k');
  sound = '';
  for (const letter of latin) {
    const next = sounds[letter] ?? '';
    if (next !== sound.at(-1)) sound += next;
  }
  // "Thiazides" are «تیازید».
  if (sound.length > fewestSounds) sound = sound.replace(/s$/, '');
  if (sound.length < fewestSounds) sound = '';
  if (known.size > 20_000) known.clear();
  known.set(word, sound);
  return sound;
}

/** Longer names only: two short words often sound like a third one. */
const fewestJoined = 4;
/** «دی‌اتیل‌آمید». */
const mostPieces = 3;

/** A Persian text in which each name is one word that is one in the English text: «آمپی‌سیلین», however it is written. */
export function withWholeNames(english: string, persian: string): string {
  // «سفت تر» is no "softer".
  const names = (english.match(/[a-z]{4,}/g) ?? []).filter((word) => !conceptsOf(word).length);
  const wanted = new Set(names.map(soundOf).filter((sound) => sound.length >= fewestJoined));
  if (!wanted.size) return persian;
  return persian.replace(/[آ-ی]+(?: [آ-ی]+)+/g, (text) => {
    const words = text.split(' ');
    const soundFrom = (start: number, end: number) => soundOf(words.slice(start, end).join(''));
    for (let at = 0; at < words.length - 1; at++) {
      for (let end = at + 2; end <= Math.min(words.length, at + mostPieces); end++) {
        const sound = soundFrom(at, end);
        if (!wanted.has(sound)) continue;
        // «آسپرین را» is no longer name than «آسپرین».
        if (soundFrom(at, end - 1) !== sound && soundFrom(at + 1, end) !== sound)
          words.splice(at, end - at, words.slice(at, end).join(''));
        break;
      }
    }
    return words.join(' ');
  });
}
