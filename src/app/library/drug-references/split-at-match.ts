/** A text in three parts that together are the whole of it. */
export interface MatchSplit {
  prefix: string;
  match: string;
  suffix: string;
}

/** Where the query first stands in the text, in any letter case, for showing it marked. */
export function splitAtFirstMatch(text: string, query: string): MatchSplit {
  const wanted = query.trim().toLowerCase();
  const start = wanted ? text.toLowerCase().indexOf(wanted) : -1;
  if (start < 0) return { prefix: text, match: '', suffix: '' };
  const end = start + wanted.length;
  return { prefix: text.slice(0, start), match: text.slice(start, end), suffix: text.slice(end) };
}
