const halfSpace = /\u200c/g;

export function withoutHalfSpaces(text: string): string {
  return text.replace(halfSpace, '');
}

/** Text as it is compared: without half-spaces, trimmed, in lower case. */
export function foldText(text: string): string {
  return withoutHalfSpaces(text).trim().toLowerCase();
}

export function sameText(one: string, other: string): boolean {
  return foldText(one) === foldText(other);
}

/** Text on one line: each run of white space as one blank, none at the ends. */
export function foldSpaces(text: string): string {
  return text.replace(/\s+/g, ' ').trim();
}
