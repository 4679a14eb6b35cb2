export type TextDirection = 'ltr' | 'rtl';

const firstStrongCharacter = /([A-Za-z0-9])|[\u0600-\u06ff\u0750-\u077f\u08a0-\u08ff\ufb50-\ufdff\ufe70-\ufefe]/;

/** The direction in which a short text reads, by its first letter or digit; the fallback when it has none. */
export function resolveTextDirection(text: string, fallback: TextDirection = 'ltr'): TextDirection {
  const found = firstStrongCharacter.exec(text);
  if (!found) return fallback;
  return found[1] ? 'ltr' : 'rtl';
}
