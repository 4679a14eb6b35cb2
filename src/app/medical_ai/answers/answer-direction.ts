import { markEnglishIslands } from '../../toolkit/html/english-islands';
import { readHtml } from '../../toolkit/html/read-html';
import { renderAnswerMarkdown } from './render-answer';

export type Direction = 'rtl' | 'ltr';

const sampleLength = 240;
const arabicLetters = /[\u0600-\u06ff\u0750-\u077f\u08a0-\u08ff]/g;

const count = (text: string, letters: RegExp) => text.match(letters)?.length ?? 0;

/** From which side a message is read: by the letters that are in the majority at its beginning. */
export function resolveMessageDirection(text: string): Direction {
  const sample = text.slice(0, sampleLength);
  return count(sample, arabicLetters) >= count(sample, /[a-z]/gi) ? 'rtl' : 'ltr';
}

/** A block is Persian when it begins so, or when most of it is: "درمان pneumonia", "Apixaban را بدهید". */
function isPersianBlock(words: string): boolean {
  const first = /\p{L}/u.exec(words)?.[0] ?? '';
  return count(first, arabicLetters) > 0 || (count(words, arabicLetters) > 0 && resolveMessageDirection(words) === 'rtl');
}

const blocks = 'h3, h4, h5, h6, p, ul, ol, .md-table-wrap';

/**
 * A message as HTML in which every block reads from its own side: a Persian line that begins with the name of a drug
 * stays Persian, and its doses keep their order.
 */
export function renderMessageHtml(text: string): string {
  const html = renderAnswerMarkdown(text);
  if (!html) return '';
  const { body } = readHtml(html);
  const isPersian = resolveMessageDirection(text) === 'rtl';
  if (isPersian) markEnglishIslands(body);
  else {
    for (const block of body.querySelectorAll<HTMLElement>(blocks)) {
      if (!isPersianBlock(block.textContent ?? '')) continue;
      block.dir = 'rtl';
      markEnglishIslands(block);
    }
  }
  return body.innerHTML;
}
