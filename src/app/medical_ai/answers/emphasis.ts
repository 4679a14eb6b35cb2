const edge = '[\\s\\p{P}\\p{S}]';

/**
 * "0.5 * 70 * 24 mg" and "CYP2C19*2/*3" hold asterisks of their own: one that opens emphasis stands after a blank or
 * a sign and before a word, one that closes it the other way round.
 */
const single = new RegExp(`(?<=^|${edge})(?<!\\*)\\*(?=[^\\s*])([^*\\n]*[^\\s*])\\*(?!\\*)(?=$|${edge})`, 'gmu');
/** "50×10**9/L" is a power. */
const mark = '(?!(?<=[\\d۰-۹])\\*\\*[\\d۰-۹])\\*\\*';
const double = new RegExp(`${mark}([^]+?)${mark}`, 'g');
const triple = /\*\*\*([^]+?)\*\*\*/g;

/** Marks the emphasis in a text that is already escaped. */
export function renderInlineEmphasis(escaped: string): string {
  return escaped
    .replace(triple, '<strong class="md-emphasis-lg">$1</strong>')
    .replace(double, '<strong class="md-emphasis">$1</strong>')
    .replace(single, '<em class="md-emphasis-sm">$1</em>');
}

/** The words alone, as they are copied. */
export function stripInlineMarkdown(text: string): string {
  return text
    .replace(triple, '$1')
    .replace(double, '$1')
    .replace(single, '$1')
    .replace(/__([^]+?)__/g, '$1')
    .replace(/(?<![\p{L}\p{N}])_([^_\n]+)_(?![\p{L}\p{N}])/gu, '$1')
    .replace(/`([^`]+)`/g, '$1')
    .replace(/\[([^\]]+)\]\([^)]*\)/g, '$1')
    .trim();
}
