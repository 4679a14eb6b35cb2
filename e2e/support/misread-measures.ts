/*
 * Lays an article out from right to left in the live document and checks whether its measures can
 * still be read from left to right. A pattern finds them in the text of each line, and their
 * letters are then compared by horizontal place. Both steps count the same characters, so a
 * match's offset points straight at its first letter. It needs a browser with layout and replaces
 * whatever the body held.
 */
import { markEnglishIslands } from '../../src/app/toolkit/html/english-islands.ts';

const number = '[0-9۰-۹]+(?:[.,٫/][0-9۰-۹]+)*';
/**
 * The lookahead keeps a unit from matching the start of a word: "5 g" counts, "5 grams" does not.
 */
const unit = '(?:mg|mcg|µg|g|mL|L|dL|mmol|µmol|mEq|mmHg|kg|IU|%|°C)(?![a-z])';
/** Doses with English units, comparisons with the name before them, and ranges in Latin digits. */
const measures = new RegExp(
  `(?:\\b[A-Za-z][A-Za-z0-9]* )?[<>≤≥±] ?${number}(?: ?${unit})?|(?:${number} ?[–×] ?)*${number} ?${unit}(?:/[a-zA-Z]+)*|[0-9]+[–][0-9]+`,
  'g',
);
const blocks = 'p, li, td, th, h1, h2, h3, h4, h5, h6, dd, dt, figcaption, caption, div, section';

/** The measures of a Persian article whose letters do not stand on the page from left to right as they were written. */
export function misreadMeasures(html: string): { checked: number; misread: string[] } {
  const article = document.createElement('article');
  article.dir = 'rtl';
  // A measure broken over two lines would have places that cannot be compared.
  article.style.whiteSpace = 'nowrap';
  article.innerHTML = html;
  document.body.replaceChildren(article);
  // Letters in closed details have no width and would be passed over.
  for (const closed of article.querySelectorAll('details')) closed.open = true;
  for (const table of article.querySelectorAll('table')) table.style.whiteSpace = 'nowrap';
  markEnglishIslands(article);
  const misread: string[] = [];
  let checked = 0;
  for (const line of article.querySelectorAll(blocks)) {
    // Only innermost blocks without a line break are read, so no text is counted twice, and only
    // those with Persian letters.
    if (line.querySelector(`${blocks}, br`) || !/[\u0620-\u06d3]/.test(line.textContent)) continue;
    const written = [...line.textContent.matchAll(measures)];
    const letters = written.length ? lettersOf(line) : [];
    for (const { 0: measure, index } of written) {
      const shown = letters.slice(index, index + measure.length).filter(({ width }) => width > 0);
      if (!shown.length) continue;
      checked++;
      // If "5 mg" is shown as "mg 5", the m lies left of the 5 before it, and the measure is
      // misread.
      if (shown.some(({ left }, place) => place > 0 && left < shown[place - 1].left))
        misread.push(`${measure} in: ${line.textContent.slice(0, 200)}`);
    }
  }
  article.remove();
  return { checked, misread };
}

function lettersOf(line: Element): { letter: string; left: number; width: number }[] {
  const texts = document.createTreeWalker(line, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  const letters = [];
  for (let node = texts.nextNode() as Text | null; node; node = texts.nextNode() as Text | null) {
    // One entry for each UTF-16 unit, blanks included, or the offsets of the matches would slip.
    for (let place = 0; place < node.length; place++) {
      range.setStart(node, place);
      range.setEnd(node, place + 1);
      const { left, width } = range.getBoundingClientRect();
      letters.push({ letter: node.data[place], left, width });
    }
  }
  return letters;
}
