/** Half-spaces, and places where publishers let a long word end its line: nobody sees or types them. */
export const unseenSigns = '\\u00ad\\u200b\\u200c\\u2060';
const anyUnseenSign = new RegExp(`[${unseenSigns}]`, 'g');

export function withoutUnseenSigns(text: string): string {
  return text.replace(anyUnseenSign, '');
}

/** Text as it is compared: without unseen signs, trimmed, in lower case. */
export function foldText(text: string): string {
  return withoutUnseenSigns(text).trim().toLowerCase();
}

export function sameText(one: string, other: string): boolean {
  return foldText(one) === foldText(other);
}

/** Text on one line: each run of white space as one blank, none at the ends. */
export function foldSpaces(text: string): string {
  return text.replace(/\s+/g, ' ').trim();
}
