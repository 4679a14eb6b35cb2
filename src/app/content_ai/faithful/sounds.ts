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
    .replace(/x/g, 'ks')
    .replace(/sh/g, 'ش')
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
