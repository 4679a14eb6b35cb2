/*
 * Takes small pieces of article markup through the export and examines what comes out. The
 * preparing and collecting steps are generators, so atOnce runs them to their result, which is
 * then parsed again with readHtml and queried as a page. The tests of the finished document do the
 * same with the string from buildPdfDocumentHtml. Two tests instead lay that string out in a frame
 * 688px wide, because line breaks, widths and letter positions exist only after layout; they need
 * a real browser.
 */
import { sampleChapters } from '../../../testing/sample-chapters';
import type { GraphicPanel, ListedHighlight } from '../../core/records/book-records';
import { atOnce } from '../../core/ui/in-pieces';
import { readHtml } from '../html/read-html';
import { preparePdfBodyHtml } from './pdf-body';
import { buildPdfDocumentHtml } from './pdf-document';
import { buildHighlightsPdfHtml } from './pdf-highlights';
import { collectPdfReferences } from './pdf-references';

describe('preparing an article for paper', () => {
  const prepare = (html: string, bookType?: string) => readHtml(atOnce(preparePdfBodyHtml(html, { bookType })).bodyHtml).body;

  it('takes out search marks with nothing of their text, and keeps highlights', () => {
    // The first mark holds an element beside its text, so unwrapping must move all child nodes;
    // replacing the mark by its text would lose the bold c.
    const marks =
      '<p>a <mark class="content-search-mark">b <b>c</b></mark> <mark class="article-search-mark">d</mark> <mark class="content-highlight">e</mark></p>';
    expect(prepare(marks).innerHTML).toBe('<p>a b <b>c</b> d <mark class="content-highlight">e</mark></p>');
  });

  it('moves the images of the clinical reference behind the text, each with its link, caption and size', () => {
    // The three images cover the ways to a caption: no words at all gives the number, an alt text
    // is trimmed, and a title serves where alt is missing. The third stands outside the paragraph,
    // so only two links appear in the paragraph's text.
    const html = '<p>x <img src="1.png" width="40" class="big"> y <img src="2.png" alt=" Chest X-ray "></p><img title="Lateral">';
    const body = prepare(html, ' UpToDate2 ');
    expect(body.querySelector('p')?.textContent).toBe('x [View Image 1] y [View Image 2]');
    expect([...body.querySelectorAll('figcaption')].map((line) => line.textContent)).toEqual([
      'Image 1',
      'Chest X-ray',
      'Lateral',
    ]);
    // The gallery holds a new image, not the old one: source, caption and size are carried over,
    // while the class "big" stays behind. The string also fixes the order in which the attributes
    // are set.
    expect(body.querySelector('#pdf-u2-image-1 img')?.outerHTML).toBe('<img src="1.png" alt="Image 1" width="40">');
    // An href such as "#pdf-u2-image-1" is also a valid id selector, so it can be looked up as it
    // stands.
    expect([...body.querySelectorAll('p a')].every((link) => body.querySelector(link.getAttribute('href')!))).toBe(true);
    // Without images no empty gallery is added, and without the book type the images stay in their
    // paragraph.
    expect(prepare('<p>none</p>', 'uptodate2').innerHTML).toBe('<p>none</p>');
    expect(prepare(html).querySelectorAll('p img')).toHaveLength(2);
  });

  it('puts tables that open in dialogs into the text, and leaves out what is only clicked', () => {
    const body = prepare(sampleChapters.accessMedicine);
    const table = [...body.querySelectorAll('.tableDialog')].find((dialog) => dialog.textContent.includes('Apixaban'))!;
    expect(table.matches('[style], [hidden]')).toBe(false);
    // With the g flag, match returns each occurrence, so a length of 1 means that the caption is
    // neither lost nor printed twice.
    expect(table.closest('.tableSection')!.textContent.match(/Table 12-2\s*Usual doses/g)).toHaveLength(1);
    expect(table.textContent).toContain('2.5 mg twice daily');
    expect(body.textContent).toContain('Doses are for adults with normal liver function.');
    expect(body.textContent).not.toMatch(/Annotate|Full Chapter|Listen|View Table|Download|Favorite|Next/);
  });

  it('keeps the words behind a table in a paragraph, however strictly the document is read', () => {
    const cells = '<table><tr><td>x</td></tr></table>';
    // Cutting behind the first table splits the bold element, so "c" stays bold in a second
    // paragraph with the same class. That paragraph holds the second table, which is then taken
    // out in its turn; nothing follows it, so no empty paragraph is left behind.
    const { bodyHtml } = atOnce(preparePdfBodyHtml(`<p class="s">a <b>b${cells}c</b> d${cells}</p><p>e</p>`));
    // Without a doctype the parser works in quirks mode, where a table may stand inside a
    // paragraph. The exported document has one, so the table would end the paragraph there; the
    // test reads the body the same way.
    const { body } = readHtml(`<!DOCTYPE html>${bodyHtml}`);
    expect([...body.children].map((part) => `${part.localName}.${part.className} ${part.textContent}`)).toEqual([
      'p.s a b',
      'table. x',
      'p.s c d',
      'table. x',
      'p. e',
    ]);
    expect(body.querySelectorAll('p.s b')).toHaveLength(2);
  });

  // The counts lie below, at and above the 6 columns from which fitColumns lets long words break.
  it.each([3, 6, 12])('keeps %i columns on the sheet, and their numbers whole', async (columns) => {
    // The publisher's widths add up to 1200, 2400 and 4800px, so the table fits on the sheet only
    // if they are released.
    const row = (tag: string, text: string) => `<tr>${`<${tag} width="400">${text}</${tag}>`.repeat(columns)}</tr>`;
    const table = `<table style="table-layout: fixed">${row('th', 'Hydrochlorothiazide')}${row('td', '1,250.5 units a day')}</table>`;
    const sheet = document.createElement('iframe');
    sheet.style.width = '688px';
    sheet.srcdoc = buildPdfDocumentHtml('Doses', prepare(table).innerHTML, [], new Map());
    document.body.append(sheet);
    // A frame loads its srcdoc asynchronously; measured before that, it would still be empty.
    await new Promise((loaded) => (sheet.onload = loaded));
    const page = sheet.contentDocument!;
    expect(page.documentElement.scrollWidth).toBeLessThanOrEqual(688);
    for (const cell of page.querySelectorAll('td')) {
      // In a table with many columns the number has a text node of its own inside a span,
      // otherwise it may share one with the words. The first text node begins with the number in
      // both cases, so the range below works for all three counts.
      const text = page.createTreeWalker(cell, NodeFilter.SHOW_TEXT).nextNode()!;
      const number = page.createRange();
      number.setStart(text, 0);
      number.setEnd(text, '1,250.5'.length);
      // A range has one rectangle for each line that it touches, so a number broken across two
      // lines would give two.
      expect(number.getClientRects()).toHaveLength(1);
    }
    sheet.remove();
  });

  it('ends no line between a number and its unit', () => {
    // Six cells in a row make this a table with many columns. Its measures are expected without a
    // mark, so only the one in the paragraph is listed.
    const wide = `<table><tr>${'<td>5 mg</td>'.repeat(6)}</tr></table>`;
    const body = prepare(`<p>Give 1 250 mg daily.</p>${wide}`);
    expect([...body.querySelectorAll('.measure')].map(({ textContent }) => textContent)).toEqual(['1 250 mg']);
  });

  it('lets links lead into the document, or nowhere', () => {
    // In order: a fragment id and a click handler that both name a heading, another article, a
    // full address, a relative address, a missing place, a table cell, and a list of abstracts, of
    // which the first number counts.
    const links = [
      '<a href="#" data-fragment-id="dose">Dose</a>',
      '<a href="javascript:;" onclick="location.hash=\'#dose\'">Dose</a>',
      '<a href="#" data-content-id="77">another article</a>',
      '<a href="https://who.int">WHO</a>',
      '<a href="content.aspx?sectionid=4">Chapter 5</a>',
      '<a href="#gone">a place that is not there</a>',
      '<a href="#cell">a cell</a>',
      '<a data-abstract-numbers="12,13" href="#">12</a>',
    ];
    // The reference list brings a ninth link, which stands in the very entry that it names. It
    // loses its address, while the same number in the text leads to "#reference-12".
    const places =
      '<h2 id="dose">Dose</h2><table id="t"><tr><td id="cell">x</td></tr></table><ol id="reference"><li id="reference-12"><a data-abstract-numbers="12" href="#">x</a></li></ol>';
    // The links come first, so the addresses below are in the order of the list, with the one from
    // the reference list last. A link to the cell is led to the table around it, hence "#t".
    const body = prepare(links.join('') + places);
    expect([...body.querySelectorAll('a')].map((link) => link.getAttribute('href'))).toEqual([
      '#dose',
      '#dose',
      null,
      'https://who.int',
      null,
      null,
      '#t',
      '#reference-12',
      null,
    ]);
  });

  it.each([
    ['its first row names the columns', '<tr><th>Drug<th>Dose<tr><td>a<td>5 mg', 'DrugDose'],
    ['a later row names them anew', '<tr><th>Drug<th>Dose<tr><td>a<td>5 mg<tr><th>Drug<th>Rate<tr><td>a<td>5 mL/h', undefined],
    ['its first row is a title', '<tr><th colspan="2">Adults<tr><td>a<td>5 mg', undefined],
  ])('repeats the head of a table when %s', (_, rows, head) => {
    // A repeated head must be true for every page of the table: it would contradict the rows below
    // a second set of names, and a title across two columns names neither. Without a thead the
    // optional chain gives undefined, which is what these two cases expect.
    expect(prepare(`<table>${rows}</table>`).querySelector('thead')?.textContent).toBe(head);
  });
});

describe('the graphics of an article', () => {
  const collect = (html: string) => {
    const { html: body, references } = atOnce(collectPdfReferences(html));
    return { references, links: [...readHtml(body).querySelectorAll('a')].map((link) => link.getAttribute('href')) };
  };

  it('get one entry for each type and id, and their links lead there', () => {
    // The first link names two graphics, the second repeats one of them in other words, and the
    // third uses the same id for a figure.
    const { references, links } = collect(`
      <a data-graphic-ids="7,9" href="#" target="_blank">Table  2</a> <a data-graphic-ids="7">the same table</a>
      <a data-graphic-ids="7">Figure 2</a> <a href="https://who.int">WHO</a>`);
    // The key joins type and id, so 7 appears once as a table and once as a figure. The second
    // link finds table-7 already there, and the label of the first link stays.
    expect(references.map(({ key, anchorId, label }) => [key, anchorId, label])).toEqual([
      ['table-7', 'pdf-ref-0', 'Table 2'],
      ['table-9', 'pdf-ref-1', 'Table 2'],
      ['figure-7', 'pdf-ref-2', 'Figure 2'],
    ]);
    // A link with several graphics leads to the first of them; table-9 is in the appendix, but no
    // link points at it.
    expect(links).toEqual(['#pdf-ref-0', '#pdf-ref-0', '#pdf-ref-2', 'https://who.int']);
  });

  // The cases follow the order of the signs. A calculator's class outweighs the word "Table" in
  // its text, and the id in "graphicRef88" outweighs data-content-id. The word pattern knows only
  // the singular, so "tables" falls back to figure. Without an id, or without a class that marks a
  // graphic, there is no entry.
  it.each([
    ['<a class="grade" data-content-id="5">1B</a>', 'algorithm-5'],
    ['<a class="graphic" data-content-id="5">Tbl. 3</a>', 'table-5'],
    ['<a class="graphic" data-content-id="5">See tables 1 and 2</a>', 'figure-5'],
    ['<a class="graphic" data-content-id="5">جدول ۳</a>', 'table-5'],
    ['<a class="open-MedCalc" data-content-id="5">Table of scores</a>', 'form-5'],
    ['<a class="graphicRef88 graphic" data-content-id="5">x</a>', 'figure-88'],
    ['<a class="graphic">x</a>', undefined],
    ['<a data-content-id="5">another article</a>', undefined],
  ])('%s is %s', (html, key) => expect(collect(html).references[0]?.key).toBe(key));
});

describe('the printed document', () => {
  const reference = (contentId: string, label = 'Table 2') => ({
    key: `table-${contentId}`,
    anchorId: `pdf-ref-${contentId}`,
    type: 'table' as const,
    contentId,
    label,
  });
  const build = (...args: Parameters<typeof buildPdfDocumentHtml>) => readHtml(buildPdfDocumentHtml(...args));

  it('is whole: title, outline, body and appendix, with foreign names escaped', () => {
    // One panel has HTML, one only an image, one neither, and reference 4 has no panel, so each
    // branch for an appendix entry is taken.
    const panels = new Map<string, GraphicPanel>([
      [
        '1',
        {
          id: '1',
          title: 'A <b> & "c"',
          html: '<table width="900"><col><tr><td colspan="3" nowrap style="width:9px;color:red">x<td><td><td><td></table>',
        },
      ],
      ['2', { id: '2', title: 'Scan', imageUrl: 'data:image/png;base64,AA==' }],
      ['3', { id: '3', title: 'Film' }],
    ]);
    const page = build(
      'Heart <script>',
      '<p>Body</p>',
      ['1', '2', '3', '4'].map((id) => reference(id)),
      panels,
      {
        outlineSectionHtml: '<section id="outline"></section>',
        bookType: ' UpToDate2 ',
        fontScale: '1.3',
      },
    );
    expect(page.title).toBe('Heart <script>');
    expect(page.body.className).toBe('pdf-export uptodate2 clinicalkey');
    expect([...page.querySelector('article')!.children].map((part) => part.tagName)).toEqual(['H1', 'SECTION', 'DIV']);
    // Headings prefer the panel's title; reference 4 has no panel and shows the label of its link.
    expect([...page.querySelectorAll('.pdf-appendix h2')].map((line) => line.textContent)).toEqual([
      'Table: A <b> & "c"',
      'Table: Scan',
      'Table: Film',
      'Table: Table 2',
    ]);
    // The first cell spans 3 columns and four more follow, which makes 7: enough for the
    // extra-wide class and for many columns. The publisher's widths and nowrap go, the colour
    // stays.
    const table = page.querySelector('table')!;
    expect(table.outerHTML).toContain(
      '<table class="pdf-graphic-table pdf-graphic-table--extra-wide pdf-many-columns"><tbody><tr><td colspan="3" style="color: red;">x',
    );
    expect([...page.querySelectorAll('.pdf-appendix p')].map((line) => line.textContent)).toEqual([
      'Content unavailable.',
      'Content unavailable.',
    ]);
    const styles = page.querySelector('style')!.textContent;
    expect(styles).toContain('--article-font-scale: 1.3');
    expect(styles).toContain('.pdf-u2-image-gallery');
  });

  it('has a Persian variant, in which English parts keep their direction', () => {
    const page = build(
      'قلب',
      '<table><tr><td>مقدار 5 mg</td><td>&lt; 30 mL/min</td></tr></table>',
      [reference('4', '')],
      new Map(),
      { rtl: true },
    );
    // The class clinicalkey appears twice: once as the book type used when none is given, and once
    // as the fixed class of every export.
    expect([page.documentElement.lang, page.documentElement.dir, page.body.className]).toEqual([
      'fa',
      'rtl',
      'pdf-export clinicalkey clinicalkey pdf-rtl',
    ]);
    // Only the cell without Persian words is turned to ltr; in a cell that runs from right to
    // left, its leading "<" would move to the other end and be mirrored.
    expect([...page.querySelectorAll('td')].map((cell) => cell.dir)).toEqual(['', 'ltr']);
    expect(page.querySelector('.pdf-appendix')?.textContent).toMatch(/جدول: 4\s+محتوا در دسترس نیست\./);
  });

  it.each([0, -1, 'big', undefined, NaN])('ignores a font scale of %s', (fontScale) =>
    expect(buildPdfDocumentHtml('t', '', [], new Map(), { fontScale })).toContain('--article-font-scale: 1;'),
  );

  it('lists highlights in their colours', () => {
    const list = (highlights: Partial<ListedHighlight>[]) =>
      readHtml(buildHighlightsPdfHtml('Heart', highlights as ListedHighlight[]));
    // An underline counts by its base colour, while an unknown colour and a missing one both
    // become yellow. The third is printed from its passage, which keeps the exponent sign, and the
    // blank one is left out.
    const page = list([
      { highlightedText: ' a < b ', colour: 'Green-Underline' },
      { highlightedText: 'c', colour: 'notes' },
      { highlightedText: '109/L', passage: '10^9/L' },
      { highlightedText: ' ', colour: 'blue' },
    ]);
    expect(page.title).toBe('Heart — Highlights');
    expect(
      [...page.querySelectorAll('.highlights-pdf-item')].map((item) => [item.className.split('--')[1], item.textContent]),
    ).toEqual([
      ['green', 'a < b'],
      ['yellow', 'c'],
      ['yellow', '10^9/L'],
    ]);
    expect(list([]).querySelector('.highlights-pdf-empty')?.textContent).toBe('No highlights available.');
  });
});

it('prints a typewritten table in its columns, as large as its longest line allows', () => {
  // Each row is filled up to 120 characters before its "!", so the marks line up only if all
  // letters are equally wide. The rows of narrow and of wide letters would shift them in a
  // proportional font.
  const rows = ['Drug                 Dose', 'Illicit, slim         5 mg', 'MMMMMMMMMMMM         15 mg'].map(
    (row) => row.padEnd(120) + '!',
  );
  const { bodyHtml } = atOnce(preparePdfBodyHtml(`<pre style="font-size:20px">${rows.join('\n')}</pre>`));
  const frame = document.body.appendChild(document.createElement('iframe'));
  frame.style.width = '688px';
  // A frame without a source has a document at once, and writing to it is synchronous, so this
  // test need not wait for a load event.
  const paper = frame.contentDocument!;
  paper.write(buildPdfDocumentHtml('Doses', bodyHtml, [], new Map()));
  paper.close();
  const letters = paper.querySelector('pre')!.firstChild as Text;
  const ends = Array.from(letters.data.matchAll(/!/g), ({ index }) => {
    const range = paper.createRange();
    range.setStart(letters, index);
    range.setEnd(letters, index + 1);
    return Math.round(range.getBoundingClientRect().right);
  });
  // One shared right edge proves the columns; rounding hides differences of a fraction of a pixel.
  expect(new Set(ends).size).toBe(1);
  expect(ends[0]).toBeLessThan(664);
  frame.remove();
});
