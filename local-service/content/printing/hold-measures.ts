import { findMeasures } from '../../../src/app/toolkit/doses/measures.ts';

const hold = (text: string) =>
  findMeasures(text).reduceRight(
    (held, [start, end]) => `${held.slice(0, start)}<span class="measure">${held.slice(start, end)}</span>${held.slice(end)}`,
    text,
  );

/** For documents that the app only frames: no line ends between a number and its unit. */
export const holdMeasures = (html: string): string =>
  html.replace(/<[^>]*>|[^<]+/g, (piece) => (piece.startsWith('<') ? piece : hold(piece)));

export const heldMeasures = '.measure { white-space: nowrap; }';
