import { widthOfText } from './text-width';

const usualSize = 16;
/** In heights of the letters: by less, a part stands high or low on the line; by more, on another one. */
const leastStep = 0.14;
const nextLine = 0.8;
/** A blank is a little wider. */
const leastGap = 0.2;

/**
 * How a part of a drawing's text is read: as "SUP" or "SUB", behind a new line ("BR") or a blank (" "), or right behind the
 * part before it. Drawings write neither lines nor blanks, but the place of each part.
 */
export function readDrawnPart(part: Element): 'SUP' | 'SUB' | 'BR' | ' ' | null {
  const shift = part.getAttribute('baseline-shift') || (part as SVGElement).style.getPropertyValue('baseline-shift');
  if (/^(?:sub|-)/.test(shift)) return 'SUB';
  if (/^super|[1-9]/.test(shift)) return 'SUP';
  const size = sizeOf(part);
  const before = part.previousElementSibling;
  const down =
    (stepOf(part, size) + (part.hasAttribute('y') ? numberOf(part, 'y') - topOf(before ?? part.parentElement!) : 0)) / size;
  if (Math.abs(down) > nextLine) return before && 'BR';
  const isSmaller = size < 0.9 * sizeOf(before ?? part.parentElement!);
  if (isSmaller && Math.abs(down) > leastStep) return down < 0 ? 'SUP' : 'SUB';
  if (!before || !part.hasAttribute('x') || !before.hasAttribute('x')) return null;
  const end = numberOf(before, 'x') + widthOfText(before.textContent) * sizeOf(before);
  return numberOf(part, 'x') - end > leastGap * size ? ' ' : null;
}

const numberOf = (element: Element, name: string) => parseFloat(element.getAttribute(name) ?? '') || 0;

const topOf = (element: Element): number => numberOf(element.hasAttribute('y') ? element : element.parentElement!, 'y');

function stepOf(part: Element, size: number): number {
  return numberOf(part, 'dy') * (part.getAttribute('dy')?.trim().endsWith('em') ? size : 1);
}

function sizeOf(element: Element): number {
  const sized = element.closest<SVGElement>('[font-size], [style*="font-size" i]');
  return parseFloat(sized?.style.fontSize || sized?.getAttribute('font-size') || '') || usualSize;
}
