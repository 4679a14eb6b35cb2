import { withoutUnseenSigns } from '../../core/text/fold-text';
import { plainTextOf } from '../html/plain-text';
import { highlightText, marksOfHighlight } from './highlight-engine';
import { marksIn } from './selection';

const letterCount = (text: string) => withoutUnseenSigns(text).replace(/\s+/g, '').length;

/**
 * What a reader sees in a highlight. The text with which it was saved leaves out the words of older highlights inside
 * it, a "not" among them, and runs cells and powers together.
 */
export function plainTextOfHighlight(mark: HTMLElement, options?: { sourceMarks: boolean }): string {
  return passagesOf(marksOfOne(mark))
    .map((passage) => plainTextOf(passage, options))
    .join(' … ');
}

/** The same words highlighted in two places have one key: only the marks of the place with this one. */
function marksOfOne(mark: HTMLElement): HTMLElement[] {
  const all = marksOfHighlight(mark);
  const whole = letterCount(highlightText(mark, all));
  let place: HTMLElement[] = [];
  let letters = 0;
  for (const next of all) {
    place.push(next);
    letters += letterCount(next.textContent);
    if (letters < whole) continue;
    if (place.includes(mark)) return place;
    place = [];
    letters = 0;
  }
  return place.includes(mark) ? place : [mark];
}

/** Stretches from mark to mark; where words without any highlight stand between two marks, a new one begins. */
function passagesOf(marks: readonly HTMLElement[]): Range[] {
  const passages: Range[] = [];
  for (const mark of marks) {
    const last = passages.at(-1);
    if (last && isMarkedBetween(last, mark)) last.setEnd(mark, mark.childNodes.length);
    else {
      const passage = document.createRange();
      passage.selectNodeContents(mark);
      passages.push(passage);
    }
  }
  return passages;
}

function isMarkedBetween({ endContainer, endOffset }: Range, mark: HTMLElement): boolean {
  const between = document.createRange();
  between.setStart(endContainer, endOffset);
  between.setEnd(mark, 0);
  for (const other of marksIn(between)) if (!other) return false;
  return true;
}
