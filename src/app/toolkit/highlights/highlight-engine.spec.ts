/*
 * Checks the highlight engine on small articles: what a selection marks and saves, what
 * recolouring and removing change, and how saved texts find their way back. Most tests follow one
 * path: build an article, mark a range, keep the text that comes back, build the article afresh
 * and restore from that text. Because the marks themselves are the engine's only state, the
 * outcome is read from the DOM, either as the texts of the marks or as the whole HTML.
 */
import { atOnce } from '../../core/ui/in-pieces';
import {
  applyHighlight,
  findHighlightMark,
  markedPlacesOf,
  recolourHighlight,
  removeHighlight,
  removeHighlightByText,
  restoreHighlights,
  type SavedHighlight,
} from './highlight-engine';

/**
 * The class name matters: recolouring and removing look upwards for it to collect all marks of one
 * key, and without it they would reach only those inside the parent of the given mark. Each call
 * replaces the page body, so an earlier article is detached from then on.
 */
function article(html: string): HTMLElement {
  const root = document.createElement('div');
  root.className = 'book-content-body';
  root.innerHTML = html;
  document.body.replaceChildren(root);
  return root;
}

/** The range from the first occurrence of one text to the end of the first occurrence of another after it. */
function between(root: HTMLElement, first: string, last = first): Range {
  // When both texts stand in one text node, the last must not occur before the first: an end set
  // before the start would collapse the range.
  const range = document.createRange();
  const walker = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  let begun = false;
  while (walker.nextNode()) {
    const node = walker.currentNode as Text;
    if (!begun && node.data.includes(first)) {
      range.setStart(node, node.data.indexOf(first));
      begun = true;
    }
    if (begun && node.data.includes(last)) {
      range.setEnd(node, node.data.indexOf(last) + last.length);
      return range;
    }
  }
  throw new Error(`not in the article: ${first} … ${last}`);
}

/**
 * One entry for each mark, so a highlight that runs over several text nodes shows as several
 * strings.
 */
const marked = (root: HTMLElement) => [...root.querySelectorAll('mark')].map((mark) => mark.textContent);
const saved = (highlightedText: string, colour = 'yellow'): SavedHighlight => ({ highlightedText, colour });

describe('highlights', () => {
  it('cover bold words, links and paragraphs with several marks of one key', () => {
    const root = article('<p>Give <b>one <i>full</i></b> dose</p>\n<p>every <a href="#">day</a>.</p>');
    expect(applyHighlight(between(root, 'one', 'day'), 'green-underline', root)).toBe('one full dose every day');
    // Five text nodes give five marks. The line break between the paragraphs gets none, though it
    // reads as a blank in the saved text.
    expect(marked(root)).toEqual(['one ', 'full', ' dose', 'every ', 'day']);
    const marks = [...root.querySelectorAll('mark')];
    expect(new Set(marks.map((mark) => mark.dataset['highlightKey']))).toEqual(new Set(['one%20full%20dose%20every%20day']));
    expect(marks[0].className).toBe('content-highlight content-highlight--green-underline');

    // Any piece stands for the whole highlight: this one lies in the second paragraph, yet the
    // marks in the first change too. The colour is stored in lower case.
    expect(recolourHighlight(marks[3], 'Pink')).toBe('one full dose every day');
    expect(marks.every((mark) => mark.matches('.content-highlight--pink[data-colour="pink"]'))).toBe(true);
    // White is the colour of removed highlights, so it is refused; painted like an unknown colour,
    // it would turn yellow.
    expect(recolourHighlight(marks[3], 'white')).toBeNull();

    const before = root.textContent;
    expect(removeHighlight(marks[1])).toBe('one full dose every day');
    expect([marked(root), root.textContent]).toEqual([[], before]);
    // Only one node may follow the bold word, so unwrapping must leave no split or empty text
    // behind.
    expect(root.querySelector('p')!.lastChild!.previousSibling!.nodeName).toBe('B');
  });

  it.each([
    ['a button', '<button>Press here</button>', 'Press'],
    ['an older highlight', '<mark class="content-highlight"><b>Press</b> here</mark>', 'Press'],
    ['a drawing, where a mark would hide the label', '<svg><text>Press here</text></svg>', 'Press'],
    ['blanks only', '<p>Press  here</p>', '  '],
  ])('never enter %s', (_, html, text) => {
    // The range does hold text or blanks in each case; null has to come with untouched markup, not
    // with an empty mark.
    const root = article(html);
    expect(applyHighlight(between(root, text), 'blue', root)).toBeNull();
    expect(root.innerHTML).toBe(html);
  });

  it('leave the columns of a table and the parts of a formula where they are', () => {
    const root = article(
      '<p>Start</p><table><tbody>\n<tr>\n<td>Drug</td>\n<td>Dose</td>\n</tr>\n</tbody></table>' +
        '<p><math><mrow> <mi>x</mi> <mo>=</mo> <mi>y</mi> </mrow></math> end</p>',
    );
    // A mark around the blanks between cells would be laid out as a cell of its own and push the
    // columns aside, so positions are compared as well as texts.
    const places = () => [...root.querySelectorAll('td, mi')].map((cell) => cell.getBoundingClientRect().left);
    const before = places();
    expect(applyHighlight(between(root, 'Start', 'end'), 'blue', root)).toBe('Start Drug Dose x = y end');
    expect(marked(root)).toEqual(['Start', 'Drug', 'Dose', 'x', '=', 'y', ' end']);
    expect(places()).toEqual(before);
  });

  /** Words that are no part of one another, in all the markup through which a selection may run. */
  const chapter = `<h2>Cardiac arrest</h2><div>loose <section>Initial <b>rhythm <i>check</i></b> مراقبت‌های
    <a href="#">ویژه</a></section> outside</div>
    <ul><li>Adrenaline</li>
      <li>dose <span>بیمار</span> &nbsp; <em>weight</em></li></ul>tail<table><tbody><tr><td>Potassium</td>
      <td>mmol</td></tr></tbody></table><dl><dt>Magnesium</dt><dd>گلوکز</dd></dl><p>Closing<br>remark</p>`;

  it('come back after a reload exactly as they were made, however they surround each other', () => {
    let seed = 7;
    // A seeded generator, so that a failing round fails again. Seed 7 first gives 337897, and
    // 337897 % 20 words is 17; the next draw % 9 is 6, and 17 + 6 is cut to the last index, 19.
    // The products stay far below 2^53 and are exact.
    const below = (limit: number) => (seed = (seed * 48271) % 2147483647) % limit;
    const words = chapter
      .replace(/<[^>]*>|&nbsp;/g, ' ')
      .trim()
      .split(/\s+/);
    for (let round = 0; round < 150; round++) {
      const root = article(chapter);
      const records: SavedHighlight[] = [];
      for (let count = 0; count < 6; count++) {
        const first = below(words.length);
        const last = Math.min(words.length - 1, first + below(9));
        const text = applyHighlight(between(root, words[first], words[last]), 'yellow', root);
        // Later selections may fall wholly on earlier ones; they then give null and leave no
        // record.
        if (text) records.push(saved(text));
      }
      const made = root.innerHTML;
      const reopened = article(chapter);
      // The order of making is not kept: restoring sorts by length, so how the highlights surround
      // each other must follow from their texts alone.
      restoreHighlights(reopened, records);
      expect(reopened.innerHTML, JSON.stringify(records)).toBe(made);
    }
  });

  // The saved text follows what a reader sees: the hidden 0010 must not turn 15 mg into 001015 mg,
  // and a line break or block must not let 1 and 5 run together as 15.
  it.each([
    ['what a style hides', 'Dose <i style="display: none">0010</i>15 mg', 'Dose 15 mg'],
    ['lines', 'Dose: 1<br>5 mg', 'Dose: 1 5 mg'],
    ['spans as blocks', 'Dose: <b style="display:block">at most 5</b>10 mg', 'Dose: at most 5 10 mg'],
  ])('are saved with %s left out or apart, and come back', (_, html, text) => {
    const root = article(`<p>${html}</p>`);
    expect(applyHighlight(between(root, 'Dose', 'mg'), 'blue', root)).toBe(text);
    const made = root.innerHTML;
    const reopened = article(`<p>${html}</p>`);
    restoreHighlights(reopened, [saved(text, 'blue')]);
    expect(reopened.innerHTML).toBe(made);
  });

  // Each row gives the markup, the records and the expected marks in document order. Longer texts
  // go first: of "one two" and "two three" the second is placed whole, and the first keeps only
  // "one". Equal records take successive places, so two of "dose" mark the first two of three. In
  // the last row, colour and text rule out three records beforehand, while the blank one passes
  // that filter and finds no place.
  it.each<[string, string, SavedHighlight[], string[]]>([
    ['other blanks', '<p>low  blood\n pressure</p>', [saved('low blood pressure')], ['low  blood\n pressure']],
    ['a blank that the article lacks', '<p>one<br>two</p>', [saved('one two')], ['one', 'two']],
    ['too few letters for that', '<p>a b</p>', [saved('ab')], []],
    ['lines that once ran together', '<p>5<br>mg</p>', [saved('5mg')], ['5', 'mg']],
    ['the same blanks before the same letters', '<p>for ever, forever</p>', [saved('forever')], ['forever']],
    ['soft hyphens of another edition', '<p>amoxi\u00adcillin</p>', [saved('amoxicillin')], ['amoxi\u00adcillin']],
    ['half-spaces of another edition', '<p>می‌شود</p>', [saved('میشود')], ['می‌شود']],
    ['a half-space at its end', '<p>می‌شود</p>', [saved('می‌')], ['می‌']],
    ['a longer text around a shorter one', '<p>dose, low dose</p>', [saved('dose'), saved('low dose')], ['dose', 'low dose']],
    ['the same text twice', '<p>dose dose dose</p>', [saved('dose'), saved('dose')], ['dose', 'dose']],
    ['one of another window across it', '<p>one two three</p>', [saved('one two'), saved('two three')], ['one', 'two three']],
    ['a closed dialog of the same text before it', '<p hidden>5 mg</p><p>5 mg</p>', [saved('5 mg')], ['5 mg']],
    ['the words of a closed dialog in it', '<p>a</p><p hidden>5 mg</p><p>5 mg b</p>', [saved('a 5 mg 5 mg b')], ['a', '5 mg b']],
    [
      'the sort key that it once held',
      '<p>Dose <i style="display:none">0010</i>15 mg/kg daily</p>',
      [saved('daily'), saved('Dose 001015 mg/kg')],
      ['Dose ', '0010', '15 mg/kg', 'daily'],
    ],
    [
      'choices without the signs that now part them',
      '<p>Give<span class="field-text"> [</span>5<span class="field-text">, </span>10<span class="field-text">] </span>mg</p>',
      [saved('Give 510 mg')],
      ['Give', '5', '10', 'mg'],
    ],
    [
      'spans as blocks, which once ran together',
      '<p><b style="display:block">At most 5</b><b>10 mg/kg</b></p>',
      [saved('At most 510 mg/kg')],
      ['At most 5', '10 mg/kg'],
    ],
    ['nothing to show', '<p>dose</p>', [saved('dose', 'White'), saved('dose', ''), saved(null as never), saved(' ')], []],
  ])('are found again with %s', (_, html, records, expected) => {
    const root = article(html);
    restoreHighlights(root, records);
    expect(marked(root)).toEqual(expected);
    expect(root.querySelector('[hidden] mark')).toBeNull();
    // Marks may only wrap text, so no letter may be lost or doubled, hidden ones included.
    expect(root.textContent).toBe(article(html).textContent);
  });

  it('come back after a reload when an older one inside them has been removed', () => {
    const sentence = '<p>Give the first dose <b>within</b> an hour of shock. Give blood.</p><p>The first hour of shock.</p>';
    const root = article(sentence);
    // The green highlight is made first, so the yellow one around it is saved without the words
    // "dose within an".
    applyHighlight(between(root, 'dose', 'an'), 'green', root);
    const text = applyHighlight(between(root, 'Give', 'shock'), 'yellow', root)!;
    expect(text).toBe('Give the first hour of shock');
    // With the green marks gone, nothing in the article shows why the yellow text has a gap.
    // Restoring must still find it around those words, although "first hour of shock" also stands
    // in the next paragraph.
    removeHighlightByText(root, 'dose within an');
    const made = root.innerHTML;
    const reopened = article(sentence);
    restoreHighlights(reopened, [saved(text)]);
    expect(reopened.innerHTML).toBe(made);
  });

  // The limits of finding a text around a gap: the second row puts 540 characters between its
  // words, the third has a text of only eight characters. In the first, the longer highlight has
  // already taken the only place of the shorter one.
  it.each([
    [
      'stands inside a longer one',
      '<p>take a daily low dose now. Daily use of a dose.</p>',
      [saved('take a daily low dose now'), saved('daily low dose')],
      1,
    ],
    [
      'has its words far apart',
      `<p>treat early ${'and wait '.repeat(60)} with antibiotics</p>`,
      [saved('treat early with antibiotics')],
      0,
    ],
    ['is short', '<p>low or high dose</p>', [saved('low dose')], 0],
  ])('are not made up of scattered words when their text %s', (_, html, records, expected) => {
    const root = article(html);
    restoreHighlights(root, records);
    expect(marked(root)).toHaveLength(expected);
  });

  describe('of a text that stands in several places', () => {
    const doses =
      '<h2>Adults</h2><p>Give <b>500 mg</b> daily.</p><h2>Children</h2><p>Give <b>500 mg</b> daily.</p><h2>Elderly</h2><p>Give 500 mg daily.</p>';
    const children = 'Children';
    const sectionsOf = (root: HTMLElement) =>
      [...root.querySelectorAll('p')]
        .filter((line) => line.querySelector('mark'))
        .map((line) => line.previousElementSibling!.textContent);
    // The same words are marked under whichever heading is given, so the saved text alone cannot
    // tell the sections apart.
    const markIn = (root: HTMLElement, heading: string) => {
      const line = [...root.querySelectorAll('h2')].find(({ textContent }) => textContent === heading)!.nextElementSibling!;
      return applyHighlight(between(line as HTMLElement, '500', 'daily'), 'yellow', root)!;
    };

    // The marked place is the second of three. A section more makes it the third, a section less
    // the first, so counting occurrences would not find it; in the last row the words before it
    // differ.
    it.each([
      ['as it was', doses],
      ['with a section more', `<h2>Infants</h2><p>Give 500 mg daily.</p>${doses}`],
      ['with a section less', doses.replace(/^.*?(?=<h2>Children)/, '')],
      ['with other words before it', doses.replaceAll('Give', 'Then give')],
    ])('come back where they were made in an article %s', (_, changed) => {
      const root = article(doses);
      const text = markIn(root, children);
      const places = atOnce(markedPlacesOf(root, text));
      const reopened = article(changed);
      restoreHighlights(reopened, [saved('Give'), { ...saved(text), places }]);
      expect(sectionsOf(reopened)).toContain(children);
      // The record "Give" has no place of its own and may be marked in another section, hence
      // toContain above. The bold dose is touched only by the highlight with a known place.
      expect(
        [...reopened.querySelectorAll('mark b, b mark')].map((mark) => mark.closest('p')!.previousElementSibling!.textContent),
      ).toEqual([children]);
    });

    it('come back in all of them that were marked, and beside others', () => {
      const root = article(doses);
      const text = markIn(root, children);
      // Same text, same key: both sections now form one highlight with two places, and the removal
      // below takes both away.
      markIn(root, 'Elderly');
      const places = atOnce(markedPlacesOf(root, text));
      removeHighlightByText(root, text);
      restoreHighlights(root, [saved('Children Give')]);
      restoreHighlights(root, [{ ...saved(text), places }]);
      expect(sectionsOf(root)).toEqual([children, 'Elderly']);
      // The neighbouring "Children Give" mark has split the text differently, yet the places must
      // read the same as before.
      expect(atOnce(markedPlacesOf(root, text))).toEqual(places);
    });

    it('never move to another one when a longer one covers them', () => {
      const root = article(doses);
      const text = markIn(root, children);
      const places = atOnce(markedPlacesOf(root, text));
      const reopened = article(doses);
      // The longer text takes the section under Children first. The shorter one finds its place
      // covered and has to be dropped, though the same words are free under the other headings.
      restoreHighlights(reopened, [saved('Children Give 500 mg daily'), { ...saved(text), places }]);
      expect(sectionsOf(reopened)).toEqual([children]);
    });

    it('need no place where the text stands once', () => {
      const root = article('<p>Give 500 mg daily</p>');
      // An empty list is enough here, since the text alone identifies the spot.
      expect(atOnce(markedPlacesOf(root, applyHighlight(between(root, '500', 'daily'), 'yellow', root)!))).toEqual([]);
    });
  });

  it('are found and removed by their text', () => {
    const root = article('<p>low dose, high dose</p>');
    restoreHighlights(root, [saved('low dose'), saved('high dose')]);
    // A lone percent sign cannot be decoded, so the search has to fall back on the text inside the
    // mark.
    root.querySelector('mark')!.dataset['highlightKey'] = '%';
    expect(findHighlightMark(root, ' low  dose ')!.textContent).toBe('low dose');
    expect(removeHighlightByText(root, 'high dose')).toBe(true);
    expect(removeHighlightByText(root, 'high dose')).toBe(false);
    expect(marked(root)).toEqual(['low dose']);
  });
});
