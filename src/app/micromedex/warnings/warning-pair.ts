const pattern = String.raw`^(?:Concurrent|Coadministration|Concomitant)[^.]*?\bof\s+(.+?)\s*\band\b\s+(.+?)\s*\b(?:may|can|is|are|has|results)\b`;

/** The two that a warning names at its beginning, as in "Concurrent use of A and B may …". */
export const warningPairPattern = new RegExp(pattern);
export const warningPairPatternAnyCase = new RegExp(pattern, 'i');

export function pairOf(warningText: string, form = warningPairPattern): [string, string] | null {
  const match = form.exec(warningText);
  return match && [match[1].trim(), match[2].trim()];
}
