import { writeBoxTables } from './box-tables';
import { completeDrawings } from './drawing-styles';
import { isLayoutElement } from './layout-elements';
import { gaps } from './layout-gaps';
import { ems, hasNoSize, isColumn, isHidden, isInitial, isUnseen, nameAsShown, stackedLines } from './own-style';
import { scriptByAlignment } from './raised-by-style';
import { findTypewritten, keepColumns } from './typewritten';

/** They keep the sizes that their makers gave them. */
const media = 'img, svg, math, video, audio, canvas';

/**
 * What may stay of an element's own style. All else was measured for the publisher's page and type: here it cuts text off,
 * lays it on other text, or turns "50 µg" into "50 MG".
 */
const harmless =
  /^(text-(align|indent|wrap-mode|decoration.*)|font-(size|style|weight)|color|background.*|vertical-align|visibility|white-space.*|direction|unicode-bidi|(margin|padding)-(top|right|bottom|left)|border.*|list-style.*)$/;
const spaces = [
  'text-indent',
  ...['margin', 'padding'].flatMap((name) => ['top', 'right', 'bottom', 'left'].map((side) => `${name}-${side}`)),
];
/** In ems. What is narrower keeps no words apart, and tears numbers that go on behind it. */
const leastSpace = 0.15;
/** Also where letters are large and the screen is narrow. */
const widestSpace = ['3em', '10vw'];
/** Words like "5 mg" or "(Table 3)" may keep to one line; longer ones do not fit on every line. */
const longestLine = 20;
const onOneLine = 'a.grade, a.graphic, .inline-ref, nobr';

/** What stays of a style, and what holds for some of its elements only. */
interface ReleasedStyle {
  cssText: string;
  width: string;
  isOnOneLine: boolean;
}

/**
 * Lets the text of an article flow by our own styles: sizes, clipping and offsets that publishers wrote into its elements
 * go, but for those of pictures. What was hidden stays hidden. The words themselves do not change, only how they are shown.
 */
export function releasePageLayout(root: ParentNode): void {
  completeDrawings(root);
  writeBoxTables(root);
  const columns = findTypewritten(root);
  // Publishers write the same few styles into thousands of elements.
  const known = new Map<string, ReleasedStyle | null>();
  for (const element of root.querySelectorAll<HTMLElement>('[style]')) {
    if (element.closest(media)) continue;
    // Scripts show elements by their style, which wins.
    if (element.hidden && /^[^n]/.test(element.style.display)) element.hidden = false;
    if (hasNoSize(element) && !isUnseen(element)) element.style.fontSize = '';
    const lines = stackedLines(element);
    const script = !lines && element.style.verticalAlign && scriptByAlignment(element);
    const isLetter = isInitial(element);
    const isApart = isColumn(element);
    const kind = `${element.nodeName} ${element.getAttribute('style')}`;
    if (!known.has(kind)) known.set(kind, isHidden(element.style) ? null : release(element));
    const released = known.get(kind);
    if (!released) continue;
    const { style } = element;
    if (style.cssText !== released.cssText) style.cssText = released.cssText;
    // Blanks behind the number of a step, which some editors set in small type, are worth a blank here.
    if (style.fontSize && !element.firstElementChild && !element.textContent.trim()) style.fontSize = '';
    if (isLetter) style.display = style.margin = style.padding = '';
    if (isApart) style.display = 'block';
    if (lines) showStacked(element, lines);
    if (script) Object.assign(style, { verticalAlign: script === 'SUP' ? 'super' : 'sub', fontSize: '0.72em', lineHeight: '0' });
    if (released.isOnOneLine && isLong(element)) style.whiteSpace = '';
    if (released.width && !element.textContent.trim() && element.querySelector(media))
      style.width = `min(${released.width}, 100%)`;
  }
  for (const font of root.querySelectorAll<HTMLElement>('font[size]')) {
    if (/^\s*(\+|[4-7])/.test(font.getAttribute('size')!)) font.style.fontSize ||= '1.2em';
    font.removeAttribute('size');
  }
  // They stand for columns.
  for (const gap of root.querySelectorAll<HTMLElement>(gaps)) gap.style.wordSpacing = '0.5em';
  for (const link of root.querySelectorAll<HTMLElement>(onOneLine)) if (isLong(link)) link.style.whiteSpace = 'normal';
  keepColumns(columns);
}

const isLong = (element: Element) => element.textContent.trim().length > longestLine;

function showStacked(box: HTMLElement, lines: readonly Element[]): void {
  Object.assign(box.style, { display: 'inline-block', verticalAlign: 'middle', lineHeight: '1.3', textAlign: 'center' });
  for (const line of lines) (line as HTMLElement).style.display = 'block';
}

function release(element: HTMLElement): ReleasedStyle {
  const { style } = element;
  const { width, cssText } = style;
  for (const name of [...style]) if (!harmless.test(name)) style.removeProperty(name);
  // The height of a power is the font's, not that of the page it was measured for.
  if (/^SU[PB]$/.test(element.nodeName)) style.removeProperty('vertical-align');
  const shownAs = nameAsShown(element.nodeName, cssText);
  if (shownAs !== element.nodeName) style.display = isLayoutElement({ nodeName: shownAs }) ? 'block' : 'inline';
  const isInLine = !isLayoutElement({ nodeName: shownAs });
  for (const name of spaces) {
    const size = style.getPropertyValue(name);
    if (isInLine && /^[\d.]/.test(size) && ems(size) < leastSpace) style.removeProperty(name);
    else keepWithin(style, name);
  }
  if (style.whiteSpace === 'pre') style.whiteSpace = 'pre-wrap';
  // Letters grow with the reader's choice.
  if (/^[\d.]+p[xt]$/.test(style.fontSize)) style.fontSize = `calc(${style.fontSize} * var(--article-font-scale, 1))`;
  return { cssText: style.cssText, width, isOnOneLine: style.whiteSpace === 'nowrap' };
}

/** Space before a text may tell its rank, but must leave room for it. */
function keepWithin(style: CSSStyleDeclaration, name: string): void {
  const size = style.getPropertyValue(name);
  if (name === 'text-indent' && isHanging(style))
    style.textIndent = `max(${size}, ${widestSpace.map((space) => `-${space}`).join()})`;
  else if (/^-|%$/.test(size)) style.removeProperty(name);
  else if (/^\d/.test(size) && size !== '0px') style.setProperty(name, `min(${size}, ${widestSpace.join()})`);
}

/** A first line that begins as far to the left as its paragraph is moved to the right. */
function isHanging({ textIndent, marginLeft, paddingLeft }: CSSStyleDeclaration): boolean {
  const unit = /[a-z%]+$/.exec(textIndent)?.[0] ?? '';
  const room = [marginLeft, paddingLeft].reduce((sum, size) => sum + (size.endsWith(unit) ? parseFloat(size) || 0 : 0), 0);
  return textIndent.startsWith('-') && room >= -parseFloat(textIndent);
}
