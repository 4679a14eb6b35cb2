/*
 * Runs a small chapter with the publisher's page around it through the layout steps and checks the
 * resulting page: what is removed, how sections open, what each view hides and how table dialogs
 * are read. The main group lays the chapter out anew before each test, so its tests may click and
 * change it freely. The tests after it cover table titles, chapters without the publisher's markup
 * and wide tables, each with markup of its own.
 */
import { openAncestorAccordions } from './accordions';
import { applyChapterView, buildChapterViewTabs } from './chapter-views';
import { buildTableCards, extractTableDialog, findTableDialog } from './table-cards';
import { wrapContentTables } from './wrap-tables';

/**
 * The cases sit close together here. Read-aloud classes stand both on buttons and on wrappers of
 * real text; the first section starts collapsed, has a heading with an id of its own, text inside
 * its jump bar and words outside any block; the second is open and holds a table in a dialog; the
 * third has no title and so cannot become an accordion.
 */
const chapter = `
  <div class="mgh-content-navbar"><div class="navbar-inner"><div class="container"><ul class="tabs"><li>Sections</li></ul></div>
    <div class="container"> <a class="add-favorite-container">Save</a> </div></div></div>
  <div class="rs_readspeaker_button">Listen</div>
  <div class="readspeaker"><a href="#">Listen</a></div>
  <div class="readspeaker-area"><p id="intro">Read me</p></div>
  <div class="readspeaker-area"><ul><li><a href="#s1">Read list</a></li></ul></div><span class="readspeaker">Read <b>words</b></span>
  <div class="contentSectionTab collapsed" id="old-1">
    <div class="contentJump"><h2 class="expand-collapse-heading" id="s1"><span class="sec-title"> Causes  of
      shock </span></h2><a>Jump to</a><div class="contentBody" id="in-jump">Sepsis</div></div>
    loose <b id="loose">words</b>
    <div class="contentBody" id="prose">Bleeding</div>
    <div class="contentBody"><div class="figureSection" id="fig"><div class="contentBody" id="legend">Heart</div></div></div>
  </div>
  <div class="contentSectionTab" id="s2"><h2 class="mhmedical-section-heading" id="s2-heading">Doses</h2>
    <div class="tableSection" id="tab"><div class="inlineFigure"><img class="inlineFigureImage"></div>
      <div class="figureLinks"><a class="add-favorite">Save</a><span class="pipe">|</span><a class="popUpTable" href="x.html"></a></div>
      <div class="tableDialog"><div class="tableContainer readspeaker"><div class="tableLabel">Table 1</div>
        <div class="tableCaption">Doses</div><table><tbody><tr><td>5 mg</td></tr></tbody></table></div></div></div></div>
  <div class="contentSectionTab" id="untitled"><p>No title</p></div>`;

describe('a McGraw Hill chapter', () => {
  let root: HTMLElement;
  const find = (selector: string) => root.querySelector<HTMLElement>(selector)!;
  const classes = (id: string) => [...find(`#${id}`).classList];
  const isHidden = (id: string) => !!find(`#${id}`).closest('.mhmedical-filter-hidden');
  // Wrapping comes last because the table cards put a copy of the bare table into the text, and
  // that copy needs its wrapper too. Calling this again on the same chapter must change nothing.
  const build = () => {
    buildTableCards(root);
    buildChapterViewTabs(root);
    wrapContentTables(root);
  };

  beforeEach(() => {
    document.body.innerHTML = `<div id="root">${chapter}</div>`;
    root = document.getElementById('root')!;
    build();
  });

  it('loses the publisher’s controls but none of its text', () => {
    expect(root.textContent).not.toMatch(/Save|Listen|Jump to/);
    // The order matters as much as the words: the pattern fails if a passage ends up before one
    // that it used to follow.
    expect(root.textContent).toMatch(
      /Read me[^]*Read list[^]*Read words[^]*Sepsis[^]*loose words[^]*Bleeding[^]*Heart[^]*5 mg[^]*No title/,
    );
    // The navigation bar had two containers. The tab bar takes the place of the list in the first;
    // the second held nothing but the Save link and goes with it.
    expect(root.querySelectorAll('.container').length).toBe(1);
  });

  it('has sections that open and close', () => {
    const [first, second] = root.querySelectorAll<HTMLElement>('.mhmedical-accordion');
    const header = first.firstElementChild as HTMLButtonElement;
    // The section takes over the id of its heading, and its only children are the header and the
    // panel.
    expect([first.id, first.children.length, header.textContent]).toEqual(['s1', 2, 'Causes of shock']);
    expect(second.matches('#s2-heading.is-open')).toBe(true);
    // The section's former id moves to the panel, so links to either id still lead into the same
    // accordion. The heading is dropped because the header already shows its words.
    expect([find('#s2').closest('.mhmedical-accordion'), find('#s2').textContent.includes('Doses Doses')]).toEqual([
      second,
      false,
    ]);
    // Without a title there is nothing to put on a header, so the section keeps its markup and
    // stays readable.
    expect(classes('untitled')).toEqual(['contentSectionTab']);

    expect([header.ariaExpanded, first.matches('.is-collapsed:not(.is-open, .collapsed)')]).toEqual(['false', true]);
    header.click();
    expect([header.ariaExpanded, first.matches('.is-open:not(.is-collapsed)')]).toEqual(['true', true]);
    // Closed by hand first, so that the next step has to open the section again from an element
    // deep inside it.
    header.click();
    openAncestorAccordions(find('#legend'));
    expect(header.ariaExpanded).toBe('true');
    expect(find('#old-1').closest('.mhmedical-accordion')).toBe(first);
  });

  it('narrows down to its figures or tables and back', () => {
    const tabs = [...root.querySelectorAll<HTMLElement>('[role=tab]')];
    expect(tabs.map((tab) => tab.textContent)).toEqual(['Full Chapter', 'Figures', 'Tables']);
    tabs[1].click();
    // The legend stays because it lies inside a figure. The loose words are hidden because they
    // were given a block of their own, which counts as prose.
    expect([isHidden('fig'), isHidden('legend'), isHidden('prose'), isHidden('loose'), isHidden('tab')]).toEqual([
      false,
      false,
      true,
      true,
      true,
    ]);
    // It was collapsed at first; a narrowed view opens every section, or its figures would stay
    // out of sight.
    expect(find('#s1').matches('.is-open')).toBe(true);
    tabs[2].click();
    expect([isHidden('tab'), isHidden('s1')]).toEqual([false, true]);
    expect(tabs.map((tab) => tab.ariaSelected)).toEqual(['false', 'false', 'true']);
    // The class of the figure view must be gone, since only one view may hold at a time.
    expect(root.className).toBe('mhmedical-view-tables');
    // An unknown name falls back to the full chapter. Sections that a view has opened stay open.
    applyChapterView(root, 'nonsense');
    expect(root.querySelector('.mhmedical-filter-hidden')).toBeNull();
    expect(find('#s1').matches('.is-open')).toBe(true);
  });

  it('stays the same when it is laid out again', () => {
    const before = root.innerHTML;
    build();
    expect(root.innerHTML).toBe(before);
    // A second click listener on the header would toggle the section twice and leave it closed.
    find('.mhmedical-accordion__header').click();
    expect(find('#s1').matches('.is-open')).toBe(true);
  });

  it('is laid out although its root showed another chapter before', () => {
    // Only the contents are replaced: the classes and data attributes that the first layout left
    // on the root remain and must not stop the second. Two accordions and one tab bar make three.
    root.innerHTML = chapter;
    build();
    expect(root.querySelectorAll('.mhmedical-accordion, .mhmedical-content-tabs').length).toBe(3);
  });

  it('shows its tables in the text and offers them for the table window', () => {
    expect(find('.mhmedical-table-inline + .figureLinks')).not.toBeNull();
    expect(find('.mhmedical-table-icon-hidden').tagName).toBe('IMG');
    const link = find('a.popUpTable');
    expect([link.textContent, link.getAttribute('href'), find('.pipe')]).toEqual(['View Table', '#', null]);
    const dialog = findTableDialog(link)!;
    expect(dialog.hidden).toBe(true);
    const { title, html } = extractTableDialog(dialog);
    expect(title).toBe('Table 1 Doses');
    // The table was wrapped once during the build and must not get a second wrapper here. The
    // label and caption are missing because they went into the title.
    expect(html.replace(/\s*\n\s*/g, '')).toBe(
      '<div class="book-content-table-wrap"><table><tbody><tr><td>5 mg</td></tr></tbody></table></div>',
    );
  });
});

// A caption that the label already contains is not repeated, raised characters stay recognisable
// in plain text, and with neither label nor caption a general name is used.
it.each([
  ['Table 1 Doses', 'Doses', 'Table 1 Doses'],
  ['Table 2', 'Platelets below 50 × 10<sup>9</sup>/L<sup>a</sup>', 'Table 2 Platelets below 50 × 10^9/L [a]'],
  ['', 'Doses', 'Doses'],
  ['', '', 'Table'],
])('a table with the label "%s" and the caption "%s" is called "%s"', (label, caption, title) => {
  const dialog = document.createElement('div');
  dialog.innerHTML = `<b class="tableLabel">${label}</b><i class="tableCaption">${caption}</i>`;
  expect(extractTableDialog(dialog).title).toBe(title);
});

// The section has the right classes, but no toolbar, navigation bar or tab list of the publisher
// is there, so not even a view class may appear on the root.
it('a chapter of another publisher is left alone', () => {
  const root = document.createElement('div');
  root.innerHTML = '<div class="contentSectionTab"><h2 class="expand-collapse-heading">One</h2></div>';
  const before = root.outerHTML;
  buildChapterViewTabs(root);
  expect(root.outerHTML).toBe(before);
});

// The text has 104 letters once trimmed, more than the limit of 80. It still gets no class in the
// first table, whose row has just two cells.
it('gives long texts room in tables of several columns', () => {
  const text = 'creatinine clearance '.repeat(5);
  document.body.innerHTML = `<table><tr><td>${text}</td><td>5 mg</td></tr></table><table><tr><td>a</td><td>5 mg</td><td>${text}</td></tr></table>`;
  wrapContentTables(document.body);
  expect([...document.querySelectorAll('td')].map((cell) => cell.className)).toEqual(['', '', '', '', 'long-text']);
});
