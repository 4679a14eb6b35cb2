import { isLayoutElement } from './layout-elements';

export const sheetMarkup = /<style\b/i;

/** What tells powers, gaps and withdrawn words; all else that a sheet says of words is decoration. */
const telling =
  /^(?:display|visibility|vertical-align|position|top|bottom|left|right|width|min-width|letter-spacing|text-decoration-line|(?:margin|padding)-(?:left|right)|font-(?:size|family))$/;
/** What has to be told for good: our pages do without the sheet. */
const lasting = /^(?:display: none|visibility: hidden|text-decoration-line: (?:line-through|underline))/;

/**
 * Writes what an article's own sheets say of the words within its lines into these words while `read` looks at them.
 * Exports of editors name powers and crossed out doses only there.
 */
export function withSheetStyles(page: Document, read: () => void): void {
  const told = new Map<HTMLElement, { own: string | null; names: Set<string> }>();
  for (const { selectorText, style } of rulesOf(page)) {
    const names = [...style].filter((name) => telling.test(name));
    if (!names.length) continue;
    for (const element of page.body.querySelectorAll<HTMLElement>(selectorText)) {
      if (isLayoutElement(element) || element.closest('svg, math')) continue;
      if (!told.has(element)) told.set(element, { own: element.getAttribute('style'), names: new Set() });
      const known = told.get(element)!.names;
      for (const name of names) {
        // The element's own style wins, and so does the later rule.
        if (element.style.getPropertyValue(name) && !known.has(name)) continue;
        element.style.setProperty(name, style.getPropertyValue(name));
        known.add(name);
      }
    }
  }
  const shown = new Map([...told.keys()].map((element) => [element, element.getAttribute('style')]));
  read();
  for (const [element, { own, names }] of told) {
    const { style } = element;
    const isAsRead = element.getAttribute('style') === shown.get(element);
    let lasts = false;
    for (const name of names) {
      if (lasting.test(`${name}: ${style.getPropertyValue(name)}`)) lasts = true;
      else style.removeProperty(name);
    }
    if (isAsRead && !lasts && own) element.setAttribute('style', own);
    else if (!style.length) element.removeAttribute('style');
  }
}

function rulesOf(page: Document): CSSStyleRule[] {
  const rules = [...page.querySelectorAll('style:not(svg *)')].flatMap(({ textContent }) => rulesIn(textContent));
  return rules.filter((rule): rule is CSSStyleRule => rule instanceof CSSStyleRule && !rule.selectorText.includes(':'));
}

/** What a style sheet says, read where it belongs to no page: it fetches nothing. */
export function rulesIn(sheetText: string): CSSRule[] {
  try {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(sheetText);
    return [...sheet.cssRules];
  } catch {
    // Older phones show the words without it.
    return [];
  }
}
