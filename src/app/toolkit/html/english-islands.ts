const rightToLeftLetter = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;
const latinOrDigit = /[a-z0-9]/i;
const blocks = 'ul, ol, dl, p, td, th, blockquote, figcaption';

/**
 * Gives every block of a Persian text that holds no Persian its own direction. Inside right-to-left text "< 30 mL/min"
 * would turn round, sign and all, and read as its opposite.
 */
export function markEnglishIslands(root: ParentNode): void {
  for (const block of root.querySelectorAll<HTMLElement>(blocks)) {
    const text = block.textContent ?? '';
    if (!block.dir && latinOrDigit.test(text) && !rightToLeftLetter.test(text)) block.dir = 'ltr';
  }
}
