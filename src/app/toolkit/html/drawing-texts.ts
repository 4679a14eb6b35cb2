import { plainTextOf } from './plain-text';

/** HTML inside a drawing, which never passes the sanitiser. */
export const drawingText = /<foreignobject\b/i;

const svg = 'http://www.w3.org/2000/svg';
const font = 'Arial, Helvetica, sans-serif';
const lineHeight = 1.2;
const smallest = 5;

/** Writes the words of HTML boxes in drawings as text of the drawing, else the boxes of an algorithm would stand empty. */
export function writeDrawingTexts(page: Document): void {
  for (const html of page.querySelectorAll('foreignObject')) {
    const lines = plainTextOf(html).split('\n').filter(Boolean);
    // What stands in for it elsewhere is often cut short.
    if (lines.length && html.parentElement?.localName === 'switch') while (html.nextSibling) html.nextSibling.remove();
    html.replaceWith(...(lines.length ? [drawnText(lines, boxOf(html))] : []));
  }
}

interface TextBox {
  /** The middle of the text. */
  x: number;
  y: number;
  width: number;
  height: number;
  fontSize: number;
}

const pixels = (length: string | null | undefined) => (/^\s*-?[\d.]+(px)?\s*$/.test(length ?? '') ? parseFloat(length!) : 0);

/** Some programs give the box the size of the whole drawing, and the text its place in it by styles. */
function boxOf(html: Element): TextBox {
  const [x, y, width, height] = ['x', 'y', 'width', 'height'].map((name) => pixels(html.getAttribute(name)));
  const sized = [...html.querySelectorAll<HTMLElement>('[style*="font-size"]')].map(({ style }) => pixels(style.fontSize));
  const fontSize = sized.findLast((size) => size > 0) ?? 14;
  const { style } = html.querySelector<HTMLElement>('[style*="padding-top"]') ?? document.createElement('div');
  if (width && height) return { x: x + width / 2, y: y + height / 2, width, height, fontSize };
  const inner = pixels(style.width) > 1 ? pixels(style.width) : 0;
  return {
    x: x + pixels(style.marginLeft) + inner / 2,
    y: y + pixels(style.paddingTop),
    width: inner || Infinity,
    height: Infinity,
    fontSize,
  };
}

/** In the middle of its box, and as large as fits into it. */
function drawnText(texts: readonly string[], { x, y, width, height, fontSize }: TextBox): Element {
  const ruler = document.createElement('canvas').getContext('2d')!;
  let size = fontSize;
  let lines: string[] = [];
  for (; ; size = Math.max(smallest, size - 1)) {
    ruler.font = `${size}px ${font}`;
    // The blank behind a line counts when it is centred.
    const isWide = (line: string) => ruler.measureText(`${line} `).width > width;
    lines = texts.flatMap((text) => wrap(text, isWide));
    if (size === smallest || !(lines.some(isWide) || lines.length * size * lineHeight > Math.max(height, size * lineHeight)))
      break;
  }
  const text = document.createElementNS(svg, 'text');
  const attributes = { 'text-anchor': 'middle', 'font-size': size, 'font-family': font };
  for (const [name, value] of Object.entries(attributes)) text.setAttribute(name, String(value));
  const first = y - ((lines.length - 1) / 2) * size * lineHeight + size * 0.35;
  for (const [place, line] of lines.entries()) {
    const part = document.createElementNS(svg, 'tspan');
    part.setAttribute('x', String(x));
    part.setAttribute('y', (first + place * size * lineHeight).toFixed(1));
    part.textContent = line;
    // Read as text, the lines stand apart.
    text.append(...(place ? [' ', part] : [part]));
  }
  return text;
}

function wrap(text: string, isWide: (line: string) => boolean): string[] {
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const longer = lines.length ? `${lines.at(-1)} ${word}` : word;
    if (lines.length && isWide(longer)) lines.push(word);
    else lines.splice(-1, 1, longer);
  }
  return lines;
}
