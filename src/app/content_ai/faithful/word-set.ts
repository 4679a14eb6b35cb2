/**
 * Splits text at whitespace into a set; blank text still yields one empty word.
 */
export function wordSet(words: string): ReadonlySet<string | undefined> {
  return new Set(words.trim().split(/\s+/));
}
