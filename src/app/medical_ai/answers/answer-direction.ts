import { keepMeasuresWhole, markEnglishIslands, rightToLeftLetter } from '../../toolkit/html/english-islands';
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

/** A list or table leads from the side of most of its words, whichever its single lines have. */
const isMostlyPersian = (words: string) => rightToLeftLetter.test(words) && resolveMessageDirection(words) === 'rtl';

const lines = 'h3, h4, h5, h6, p, li, th, td';

/**
 * A message as HTML in which every line reads from its own side. One that holds Persian is a Persian line, also when it
 * begins with the name of a drug: led from the left, its remarks would bring the doses around them together.
 */
export function renderMessageHtml(text: string): string {
  const html = renderAnswerMarkdown(text);
  if (!html) return '';
  const { body } = readHtml(html);
  if (resolveMessageDirection(text) === 'rtl') markEnglishIslands(body);
  else {
    const turnRound = (selector: string, isPersian: (words: string) => boolean) => {
      for (const block of body.querySelectorAll<HTMLElement>(selector)) {
        if (block.closest('[dir="rtl"]') || !isPersian(block.textContent ?? '')) continue;
        block.dir = 'rtl';
        markEnglishIslands(block);
      }
    };
    turnRound('ul, ol, .md-table-wrap', isMostlyPersian);
    turnRound(lines, (words) => rightToLeftLetter.test(words));
  }
  keepMeasuresWhole(body);
  return body.innerHTML;
}
