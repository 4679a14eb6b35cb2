/*
 * Exercises finding, copying and drawing tables on elements that stand in the document, since
 * direction, measured width and selection depend on that. The clipboard calls are mocked to
 * succeed or fail as a test chooses, so that each fallback can be reached. The picture, by
 * contrast, is really drawn, decoded and read back pixel by pixel. After each test the body is
 * emptied and the mocks are restored, so nothing carries over.
 */
import { copyTableToClipboard } from './copy-table';
import { findGalleryTable, htmlHasTable } from './find-table';
import { exportTableAsPng } from './table-image';
import { imageScale, imageWidth, narrowestCellWidth } from './table-image-layout';
import { countColumns } from './table-markup';

function show(html: string): HTMLElement {
  const host = document.createElement('div');
  host.innerHTML = html;
  document.body.append(host);
  return host;
}
afterEach(() => {
  document.body.replaceChildren();
  vi.restoreAllMocks();
});

describe('finding tables', () => {
  it.each([
    ['<TABLE class="x">', true],
    ['<p><table></table>', true],
    ['the word table', false],
    ['<tablet>', false],
    [undefined, false],
  ])('in %s: %s', (html, expected) => expect(htmlHasTable(html)).toBe(expected));

  it('takes the whole panel of a gallery item, else its first table', () => {
    const gallery = show(`
      <div class="content-graphic-item"><p>picture</p></div>
      <div class="content-graphic-item"><div class="content-graphic-html"><h3>Doses</h3><table></table></div></div>
      <div class="zelvane-graphic-item"><div class="zelvane-graphic-html">text</div><table id="own"></table></div>`);
    expect(findGalleryTable(gallery, 0)).toBeNull();
    expect(findGalleryTable(gallery, 1)?.className).toBe('content-graphic-html');
    // The third item has a panel, but its table stands beside the panel, so the table itself is
    // returned.
    expect(findGalleryTable(gallery, 2)?.id).toBe('own');
    // Indexes outside the list pick no item and lead to null instead of an exception.
    for (const index of [-1, 3]) expect(findGalleryTable(gallery, index)).toBeNull();
    expect(findGalleryTable(undefined, 0)).toBeNull();
  });

  it('counts what cells span', () => {
    const row = (...spans: string[]) => `<tr>${spans.map((span) => `<td colspan="${span}">`).join('')}</tr>`;
    // The second row is the widest: 4, then 1 each for "0" and "two", which are no usable spans,
    // makes 6.
    expect(countColumns(show(`<table>${row('1', '1')}${row('4', '0', 'two')}</table>`))).toBe(6);
  });
});

describe('copying a table', () => {
  const table = '<table><tr><th>Drug</th><th>Dose</th></tr><tr><td>Apixaban</td><td>5 mg<ion-icon></ion-icon></td></tr></table>';

  // Sets which ways of copying work; one that is not named fails. The two clipboard calls reject
  // as a browser does when it denies access, while the copy command returns false.
  function clipboard(works: { rich?: boolean; command?: boolean; plain?: boolean }) {
    const answer = (ok?: boolean) => (ok ? Promise.resolve() : Promise.reject(new DOMException('denied', 'NotAllowedError')));
    const write = vi.spyOn(navigator.clipboard, 'write').mockImplementation(() => answer(works.rich));
    const writeText = vi.spyOn(navigator.clipboard, 'writeText').mockImplementation(() => answer(works.plain));
    vi.spyOn(document, 'execCommand').mockReturnValue(!!works.command);
    return { write, writeText };
  }

  it('gives a table with its colours to word processors and text to everything else', async () => {
    const { write } = clipboard({ rich: true });
    await copyTableToClipboard(show(table.replace('<td>5', '<td data-cell-tint="green">5')));
    const [item] = write.mock.calls[0][0];
    const html = await (await item.getType('text/html')).text();
    // The tint arrives as an inline colour because a word processor does not know the page's
    // attribute. The icon in the dose cell is gone.
    expect(html).toContain('<td>Apixaban</td><td data-cell-tint="green" style="background-color: rgb(208, 236, 214);">5 mg</td>');
    expect(await (await item.getType('text/plain')).text()).toBe('Drug | Dose\nApixaban | 5 mg');
  });

  // The rich way and the copy command both fail here, so the text reaches `writeText`. "Close"
  // stands outside the cells and is dropped, whereas the buttons inside a cell become text with
  // blanks around them.
  it('keeps doses that are buttons, apart from each other', async () => {
    const { writeText } = clipboard({ plain: true });
    await copyTableToClipboard(
      show('<button>Close</button><table><tr><td><button>5 mg</button><button>10 mg</button></td></tr></table>'),
    );
    expect(writeText).toHaveBeenCalledWith('5 mg 10 mg');
  });

  it.each([
    ['the copy command', { command: true }, true],
    ['plain text', { plain: true }, true],
    ['nothing', {}, false],
  ])('tells the truth when %s works', async (_, works, copied) => {
    clipboard(works);
    const copying = copyTableToClipboard(show(table));
    if (copied) await expect(copying).resolves.toBeUndefined();
    else await expect(copying).rejects.toThrow('Could not copy table.');
    // Only the host made by `show` is left, which proves that the stages of the copy command were
    // taken off the page, even after a failure.
    expect(document.body.children).toHaveLength(1);
  });

  it('refuses what holds neither text nor table', async () => {
    clipboard({ rich: true });
    await expect(copyTableToClipboard(show(' '))).rejects.toThrow('No table content to copy.');
    // An empty table is still a table, so it is copied with a single blank as its text.
    await expect(copyTableToClipboard(show('<table><tr><td></td></tr></table>'))).resolves.toBeUndefined();
  });
});

describe('the picture of a table', () => {
  // In order: the lower bound wins over 3 × 230, the measured width is rounded up, and the upper
  // bound cuts first 10 × 230, then a measured 2500.
  it.each([
    [3, 400, 900],
    [5, 1399.2, 1400],
    [10, 400, 1800],
    [2, 2500, 1800],
  ])('with %i columns shown %f px wide is %i px wide', (columns, shown, width) => expect(imageWidth(columns, shown)).toBe(width));

  // In order: the sharpest scale, the pixel limit, the side limit (14000 / 10000), and the
  // coarsest scale, which holds although both limits ask for less.
  it.each([
    [900, 600, 2],
    [1800, 8000, 1.443],
    [1000, 10000, 1.4],
    [1800, 12000, 1.25],
  ])('of %i × %i px is drawn at scale %f', (width, height, scale) => expect(imageScale(width, height)).toBeCloseTo(scale, 3));

  it('keeps cells legible', () => expect([10, 30].map((columns) => narrowestCellWidth(1800, columns))).toEqual([176, 96]));

  it('shows the whole table, though the page shows a corner of it', async () => {
    const rows = Array.from(
      { length: 40 },
      (_, i) =>
        `<tr><td style="background:red;white-space:nowrap">Drug ${i}</td><td nowrap data-cell-tint="red">${i} mg</td></tr>`,
    );
    // The box shows 80 by 50 pixels of a table 1000 wide. Its scroll width supplies the 1000, and
    // drawing at scale 2 gives the 2000 expected below.
    const host = show(`<div style="width:80px;height:50px;overflow:hidden"><table width="1000">${rows.join('')}</table></div>`);
    const address = await exportTableAsPng(host.firstElementChild as HTMLElement);
    const picture = new Image();
    picture.src = address;
    await picture.decode();
    expect(picture.naturalWidth).toBe(2000);
    // Sixty picture pixels are 30 CSS pixels a row, less than one line of text with its padding
    // takes, so a cut-off table would fail here.
    expect(picture.naturalHeight).toBeGreaterThan(40 * 60);
    expect(document.querySelector('iframe')).toBeNull();

    const canvas = new OffscreenCanvas(picture.naturalWidth, picture.naturalHeight);
    const pen = canvas.getContext('2d')!;
    pen.drawImage(picture, 0, 0);
    // A strip near the bottom, far enough up to miss the padding and the space below the table and
    // to meet the last row.
    const lastRow = pen.getImageData(0, picture.naturalHeight - 160, 2000, 100).data;
    // Each pixel takes four bytes, red first. White paper and the tint are both high in red, so a
    // value under 60 means dark text was drawn.
    expect(lastRow.some((value, i) => i % 4 === 0 && value < 60)).toBe(true);
    // Compares red, green and blue with the tint of the marked cell, which must have survived the
    // white background rule.
    const isTint = (start: number) => [251, 213, 209].every((part, i) => lastRow[start + i] === part);
    expect(lastRow.some((_, i) => i % 4 === 0 && isTint(i))).toBe(true);
  });
});
