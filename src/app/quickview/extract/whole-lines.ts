const lineOrSentenceEnd = /\n|[.!?](?=\s)/g;

/** The beginning of a text up to its last whole line or sentence within `limit`: a cut "50 mg" would read "5". */
export function cutAtWholeLine(text: string, limit: number): string {
  if (text.length <= limit) return text.trim();
  const ends = [...text.slice(0, limit + 1).matchAll(lineOrSentenceEnd)].map(({ index, 0: sign }) => index + sign.trim().length);
  return text.slice(0, ends.filter((end) => end <= limit).at(-1) ?? 0).trim();
}
