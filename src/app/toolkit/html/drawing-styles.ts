import { rulesIn } from './sheet-styles';

/** Holds the style sheet of a drawing as text, which says nothing to a browser. */
const sheetAttribute = 'data-drawing-sheet';

/** What a sheet may say of shapes and their words. */
const known =
  /^(?:(?:fill|stroke|stop|font|marker|flood)(?:-.+)?|--.+|transform.*|[rc]?[xy]|r|color|background-color|clip-(?:path|rule)|mask|filter|opacity|display|visibility|text-(?:anchor|decoration).*|(?:dominant|alignment)-baseline|baseline-shift|(?:letter|word)-spacing|paint-order|vector-effect|writing-mode|animation-name)$/;
/** A drawing may use its own parts; nothing else is fetched. An escaped letter could hide such a call. */
const fetches = /\\|(?:url|src|image|image-set|cross-fade|element|paint)\((?!["']?#)/i;
/** Where a movement begins, which nobody makes here. */
const beforeMovement = ['opacity', 'fill-opacity', 'stroke-opacity', 'visibility', 'transform', 'stroke-dashoffset'];

/** Keeps the sheets of drawings when all sheets go: without theirs, boxes are black and their words unseen. */
export function keepDrawingSheets(page: Document): void {
  const sheets = new Map<Element, string>();
  for (const sheet of page.querySelectorAll('svg style')) {
    let drawing = sheet.closest('svg')!;
    while (drawing.parentElement?.closest('svg')) drawing = drawing.parentElement.closest('svg')!;
    // Some programs hide it from old browsers in a comment.
    const text = [...sheet.childNodes].map(({ nodeValue }) => nodeValue ?? '').join('');
    sheets.set(drawing, (sheets.get(drawing) ?? '') + text);
  }
  for (const [drawing, text] of sheets) {
    const rules = rulesOf(text).map(({ selector, declarations }) => `${selector}{${declarations}}`);
    if (rules.length) drawing.setAttribute(sheetAttribute, rules.join(''));
  }
}

const drawingStart = /<svg\b(?:[^>"]|"[^"]*")*/g;
const sheetsInText = new RegExp(` ${sheetAttribute}="[^"]*"`, 'g');

/** The same text as before drawings kept their sheets: stored translations are found by it. */
export const withoutDrawingSheets = (html: string) => html.replace(sheetsInText, '');

/** Drawings in a stored translation take their sheets from the original, if it has as many. */
export function takeDrawingSheets(translated: string, original: string): string {
  const sheets = original.match(sheetsInText);
  if (!sheets || translated.includes(sheetAttribute)) return translated;
  const drawings = original.match(drawingStart)!;
  if (translated.match(drawingStart)?.length !== drawings.length) return translated;
  let place = 0;
  return translated.replace(drawingStart, (start) => start + (drawings[place++].match(sheetsInText)?.[0] ?? ''));
}

const rulesOf = (text: string) =>
  rulesIn(text)
    .map(({ selector, style }) => ({ selector, declarations: declarationsOf(style) }))
    .filter(({ declarations }) => declarations);

function declarationsOf(style: CSSStyleDeclaration): string {
  return [...style]
    .map((name) => ({ name, value: style.getPropertyValue(name), isImportant: !!style.getPropertyPriority(name) }))
    .filter(({ name, value }) => value && known.test(name) && !fetches.test(value))
    .map(({ name, value, isImportant }) => `${name}:${value}${isImportant ? '!important' : ''}`)
    .join(';');
}

/** Shows drawings as they were made: with what their sheets say, and whole where they are wider than the page. */
export function completeDrawings(root: ParentNode): void {
  for (const drawing of root.querySelectorAll<SVGSVGElement>(`svg[${sheetAttribute}]`)) writeStyles(drawing);
  for (const drawing of root.querySelectorAll<SVGSVGElement>('svg:not(svg *, [viewBox])')) giveViewBox(drawing);
}

function writeStyles(drawing: SVGSVGElement): void {
  const rules = rulesOf(drawing.getAttribute(sheetAttribute)!);
  drawing.removeAttribute(sheetAttribute);
  const styles = new Map<SVGElement, string>();
  for (const { selector, declarations } of rules) {
    const shapes = shapesFor(selector, drawing);
    for (const shape of shapes) styles.set(shape, `${styles.get(shape) ?? ''}${declarations};`);
  }
  for (const [shape, declarations] of styles) {
    shape.setAttribute('style', declarations + (shape.getAttribute('style') ?? ''));
    const { style } = shape;
    if (!/^(?:none)?$/.test(style.animationName)) for (const name of beforeMovement) style.removeProperty(name);
  }
}

function shapesFor(selector: string, drawing: SVGSVGElement): SVGElement[] {
  // In a file of its own, the drawing is the root.
  const own = selector.replace(/:root\b/g, 'svg').replace(/[\w*]*\|(?!=)/g, '');
  return [...(drawing.matches(own) ? [drawing] : []), ...drawing.querySelectorAll<SVGElement>(own)];
}

/** Without it a drawing that is wider than the page is cut off. */
function giveViewBox(drawing: SVGSVGElement): void {
  const [width, height] = (['width', 'height'] as const).map((name) => {
    const inStyle = drawing.style[name];
    if (inStyle) return inStyle.endsWith('px') ? parseFloat(inStyle) : 0;
    const length = drawing[name].baseVal;
    return /(?:%|em|ex)$/.test(length.valueAsString) ? 0 : length.value;
  });
  if (width && height) drawing.setAttribute('viewBox', `0 0 ${width} ${height}`);
  else if (drawing.isConnected && drawing.querySelector('text')) {
    const { x, y, width: drawn, height: high } = drawing.getBBox();
    if (x + drawn > drawing.clientWidth)
      drawing.setAttribute('viewBox', `0 0 ${Math.ceil(x + drawn)} ${height || Math.ceil(y + high)}`);
  }
}
