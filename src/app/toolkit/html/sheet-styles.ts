import { isLayoutElement } from './layout-elements';
import { isBlock, isHidden } from './own-style';

export const sheetMarkup = /<style\b/i;

/** What tells powers, gaps and withdrawn words; all else that a sheet says of words is decoration. */
const telling =
  /^(?:display|visibility|opacity|clip.*|overflow.*|(?:max-)?height|vertical-align|float|position|top|bottom|left|right|transform|width|min-width|flex-.*|justify-content|letter-spacing|text-(?:indent|decoration-line)|(?:margin|padding)-(?:left|right)|border-(?:left|right)-(?:style|width)|font-(?:size|family))$/;
/** The same for blocks: rows and columns, and what no longer holds. */
const tellingOfBlocks = /^(?:display|flex-direction|justify-content|column-gap|grid-template-columns|text-decoration-line)$/;
const rowsAndColumns = /flex|grid|table/;

/**
 * Writes what an article's own sheets say of its words into these words while `read` looks at them. Exports of editors
 * name powers, columns and crossed out doses only there. What has to be told for good stays: our pages do without the sheet.
 */
export function withSheetStyles(page: Document, read: () => void): void {
  const told = new Map<HTMLElement, { own: string | null; names: Set<string> }>();
  const sheets = [...page.querySelectorAll('style:not(svg *)')].map(({ textContent }) => textContent);
  for (const { selector, style } of rulesIn(...sheets)) {
    const names = [...style].filter((name) => (telling.test(name) || tellingOfBlocks.test(name)) && style.getPropertyValue(name));
    if (!names.length) continue;
    for (const element of page.body.querySelectorAll<HTMLElement>(selector)) {
      if (element.closest('svg, math')) continue;
      for (const name of names) {
        if (!tells(element, name, style)) continue;
        const known = told.get(element) ?? { own: element.getAttribute('style'), names: new Set() };
        const priority = style.getPropertyPriority(name);
        // The element's own style wins, and so does the weightier rule.
        if (
          !priority &&
          element.style.getPropertyValue(name) &&
          (!known.names.has(name) || element.style.getPropertyPriority(name))
        )
          continue;
        element.style.setProperty(name, style.getPropertyValue(name), priority);
        known.names.add(name);
        told.set(element, known);
      }
    }
  }
  const shown = new Map([...told.keys()].map((element) => [element, element.getAttribute('style')]));
  read();
  for (const [element, { own, names }] of told) {
    const { style } = element;
    const lasting = lastingStyle(element);
    if (element.getAttribute('style') === shown.get(element)) element.setAttribute('style', own ?? '');
    else for (const name of names) style.removeProperty(name);
    for (const [name, value] of lasting) style.setProperty(name, value);
    if (!style.length) element.removeAttribute('style');
  }
}

function tells(element: Element, name: string, style: CSSStyleDeclaration): boolean {
  if (!isLayoutElement(element)) return true;
  if (name !== 'display') return tellingOfBlocks.test(name);
  // Whole parts of a page are hidden until its scripts show them, rows and cells are not.
  return rowsAndColumns.test(style.display) || (style.display === 'none' && element.matches('tr, td, th'));
}

function lastingStyle(element: HTMLElement): [name: string, value: string][] {
  const { style } = element;
  if (isHidden(style)) return [['display', 'none']];
  const lasting: [string, string][] = [];
  if (isBlock(element) && !isLayoutElement(element)) lasting.push(['display', 'block']);
  const { textDecorationLine } = style;
  if (/line-through|underline/.test(textDecorationLine)) lasting.push(['text-decoration-line', textDecorationLine]);
  return lasting;
}

export interface SheetRule {
  selector: string;
  style: CSSStyleDeclaration;
}

/** States that nothing on paper or in a text has. */
const passing = /:(?:hover|focus|active|visited|target|link)/i;

const eachSelector = /(?:[^,([]|\[[^\]]*\]|\((?:[^()]|\((?:[^()]|\([^()]*\))*\))*\))+/g;

/**
 * What style sheets say for light paper: a rule for each selector, the weightier ones behind. They are read where they
 * belong to no page, and fetch nothing.
 */
export function rulesIn(...sheets: readonly string[]): SheetRule[] {
  return sheets
    .flatMap(readSheet)
    .flatMap(rulesFrom)
    .sort((one, other) => weightOf(one.selector) - weightOf(other.selector));
}

function readSheet(text: string): CSSRule[] {
  try {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(text);
    return [...sheet.cssRules];
  } catch {
    // Older phones show the words without it.
    return [];
  }
}

function rulesFrom(rule: CSSRule): SheetRule[] {
  if (rule instanceof CSSStyleRule) {
    const { style } = rule;
    const selectors = (style.length && rule.selectorText.match(eachSelector)) || [];
    return selectors
      .filter((selector) => !passing.test(selector) && CSS.supports(`selector(${selector})`))
      .map((selector) => ({ selector: selector.trim(), style }));
  }
  return rule instanceof CSSConditionRule && isMet(rule) ? [...rule.cssRules].flatMap(rulesFrom) : [];
}

function isMet(rule: CSSConditionRule): boolean {
  const { conditionText } = rule;
  if (rule instanceof CSSSupportsRule) return CSS.supports(conditionText);
  // An article reads the same on every screen.
  if (!(rule instanceof CSSMediaRule) || /dark|width|height|orientation/.test(conditionText)) return false;
  return matchMedia(conditionText.replace(/prefers-color-scheme: light/, 'min-width: 0')).matches;
}

/** How much a selector counts: its ids before its classes, attributes and states, and these before its elements. */
function weightOf(selector: string): number {
  const count = (part: RegExp) => selector.match(part)?.length ?? 0;
  return 10_000 * count(/#/g) + 100 * count(/\.|\[|(?<!:):(?![:n]|is|where)/g) + count(/(?:^|[\s>+~(])[a-z]/gi);
}
