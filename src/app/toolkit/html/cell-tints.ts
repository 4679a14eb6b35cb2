import { readHtml } from './read-html';

/**
 * Tables say things by the colour of their cells: "red: contraindicated". Each colour becomes the nearest of the tints
 * that the theme has for both day and night (`--t-cell-…`).
 */
const tints = [
  { name: 'red', hue: 0 },
  { name: 'orange', hue: 35 },
  { name: 'yellow', hue: 58 },
  { name: 'green', hue: 115 },
  { name: 'blue', hue: 210 },
  { name: 'purple', hue: 285 },
] as const;

export const tintAttribute = 'data-cell-tint';
/** Where the three parts of a colour lie closer together, it is a grey. */
const palestColour = 0.035;
const lightestGrey = 0.95;

/** Writes down the tint of a cell, or of all cells in a row, before the colour itself goes. Rows come before their cells. */
export function keepCellTint(element: HTMLElement): void {
  const isRow = element.localName === 'tr';
  if (!isRow && element.localName !== 'td' && element.localName !== 'th') return;
  const colour = element.style.backgroundColor || element.getAttribute('bgcolor')?.trim();
  if (!colour) return;
  const tint = nearestTint(colour);
  // One that was white in its row stays without a tint, however often the article is prepared.
  if (!isRow) setTint(element, tint ?? (element.hasAttribute(tintAttribute) ? 'none' : null));
  else for (const cell of (element as HTMLTableRowElement).cells) if (!cell.hasAttribute(tintAttribute)) setTint(cell, tint);
}

/** The same text as before cells kept their tints: stored translations are found by it. */
export function withoutCellTints(html: string): string {
  return html.replace(tintsInText, '');
}

const tintsInText = new RegExp(` ${tintAttribute}="[a-z]*"`, 'g');

/** A table that was translated elsewhere takes its tints from the original, cell by cell, if it has the same cells. */
export function takeCellTints(translated: string, original: string): string {
  if (!original.includes(tintAttribute)) return translated;
  const page = readHtml(translated);
  const tables = [...page.querySelectorAll('table')];
  const originals = [...readHtml(original).querySelectorAll('table')];
  if (tables.length !== originals.length) return translated;
  tables.forEach((table, place) => {
    if (shapeOf(table) !== shapeOf(originals[place])) return;
    const tinted = cellsOf(originals[place]);
    cellsOf(table).forEach((cell, index) => setTint(cell, tinted[index].getAttribute(tintAttribute)));
  });
  return page.body.innerHTML;
}

const shapeOf = ({ rows }: HTMLTableElement) => [...rows].map(({ cells }) => cells.length).join();
const cellsOf = ({ rows }: HTMLTableElement) => [...rows].flatMap(({ cells }) => [...cells]);

function setTint(cell: Element, tint: string | null): void {
  if (tint) cell.setAttribute(tintAttribute, tint);
  else cell.removeAttribute(tintAttribute);
}

const known = new Map<string, string | null>();

/** Null for white and for what is no colour. */
export function nearestTint(colour: string): string | null {
  if (!known.has(colour)) known.set(colour, tintOf(colour));
  return known.get(colour)!;
}

function tintOf(colour: string): string | null {
  const parts = partsOf(colour);
  if (!parts) return null;
  const [red, green, blue] = parts;
  const most = Math.max(...parts);
  const range = most - Math.min(...parts);
  if (range < palestColour) return most < lightestGrey ? 'grey' : null;
  const turn = most === red ? (green - blue) / range : most === green ? 2 + (blue - red) / range : 4 + (red - green) / range;
  const hue = (turn * 60 + 360) % 360;
  const apart = (other: number) => Math.min(Math.abs(hue - other), 360 - Math.abs(hue - other));
  return tints.reduce((best, tint) => (apart(tint.hue) < apart(best.hue) ? tint : best)).name;
}

let brush: CanvasRenderingContext2D | null | undefined;

/** Red, green and blue from 0 to 1, as they show on white. The browser knows all the ways to write a colour. */
function partsOf(colour: string): number[] | null {
  brush ??= document.createElement('canvas').getContext('2d');
  if (!brush) return null;
  // What is no colour changes nothing.
  brush.fillStyle = '#fff';
  brush.fillStyle = /^[\da-f]{6}$/i.test(colour) ? `#${colour}` : colour;
  const written = brush.fillStyle;
  if (written.startsWith('#')) return [1, 3, 5].map((place) => parseInt(written.slice(place, place + 2), 16) / 255);
  const [red, green, blue, alpha] = written.match(/[\d.]+/g)?.map(Number) ?? [];
  if (!written.startsWith('rgba') || alpha === undefined) return null;
  return [red, green, blue].map((part) => (part / 255) * alpha + 1 - alpha);
}
