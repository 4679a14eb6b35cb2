/*
 * Checks how links between chapters, sections, figures and tables are recognised and rewritten,
 * from reading chapter numbers to linking mentions in running text. Small pieces of HTML are
 * parsed, changed in place by the function under test, and compared as markup or as the attributes
 * that matter. Chapter maps are built from lists of titles, whose positions become the content
 * ids.
 */
import { atOnce } from '../../core/ui/in-pieces';
import { readHtml } from '../html/read-html';
import {
  chapterNumberOfLink,
  mapChapterTitlesToContent,
  mapNumberedTitlesToContent,
  oxfordChapterNumberOfLink,
} from './chapter-map';
import { linkFigureTableMentions } from './figure-mentions';
import { linkChapterReferences, markNamedTargets, rewriteOxfordLinks } from './publisher-links';

const anchorOf = (html: string) => readHtml(html).querySelector('a')!;
const titles = (...list: string[]) => list.map((title, place) => ({ contentId: `c${place}`, title }));

// The later titles for 12 and 3 add nothing, so the first title of a number keeps its place.
// Spaces in a title are tidied: " Ch.  4:  Pain " is stored as "Ch. 4: Pain".
it('finds chapters by the titles of the table of contents', () => {
  const items = titles('Chapter 12. Shock', 'CHAPTER 3', ' Ch.  4:  Pain ', 'Chapter12', 'Chapter 3 again', 'Preface');
  expect([...mapChapterTitlesToContent(items)]).toEqual([
    [12, { contentId: 'c0', title: 'Chapter 12. Shock' }],
    [3, { contentId: 'c1', title: 'CHAPTER 3' }],
    [4, { contentId: 'c2', title: 'Ch. 4: Pain' }],
  ]);
  expect([...mapNumberedTitlesToContent(titles('12 Shock', '3rd edition', '7. Pain')).keys()]).toEqual([12, 7]);
});

// The rows also fix the precedence: the attribute's 7 wins over "ch9" in the address, and chapter
// 12 in the address wins over "Chapter 9" in the words. The words count when the address holds a
// plain section number such as 4567. In the last row the Persian word for chapter is just the tail
// of a longer word, which must not match.
it.each([
  ['<a data-mhmedical-chapter="7" href="?sectionid=ch9">', 7],
  ['<a href="content.aspx?bookid=1&amp;LegacySectionId=harr_ch05#x">', 5],
  ['<a href="content.aspx?sectionid=harr%5Fchapter12">see Chapter 9', 12],
  ['<a href="content.aspx?sectionid=4567">see Chapter 9', 9],
  ['<a href="content.aspx?sectionid=%">see chapter 9', null],
  ['<a href="content.aspx?sectionid=4567">به فصل ۱۲ نگاه کنید', 12],
  ['<a href="content.aspx">مفصل 5', null],
])('reads the chapter number of %s', (html, number) => expect(chapterNumberOfLink(anchorOf(html))).toBe(number));

it('links chapter references to the articles of the book, and leaves the others', () => {
  const { body } = readHtml(
    '<a class="ChapterRef" target="_blank" href="content.aspx">Chapter 3</a><a class="ChapterRef" href="x">Chapter 8</a><a class="ChapterRef" data-content-id="k">Chapter 3</a>',
  );
  linkChapterReferences(body, mapChapterTitlesToContent(titles('Chapter 3')));
  // Attributes are compared in the order in which they were set. The second link has no chapter in
  // the map and the third already has a content id, so both come back as they were.
  expect(body.innerHTML).toBe(
    '<a class="ChapterRef content-link" href="#" data-mhmedical-chapter="3" data-content-id="c0">Chapter 3</a><a class="ChapterRef" href="x">Chapter 8</a><a class="ChapterRef" data-content-id="k">Chapter 3</a>',
  );
});

it('keeps in a copy for the translator the chapters and figures that only English words name', () => {
  const plain = '<p>a &amp; <a href="#x">b</a></p>';
  expect(atOnce(markNamedTargets(plain))).toBe(plain);
  // The number 9 comes from the words, as the address has just a section number. Once it is an
  // attribute, it survives the replacement of those words below.
  const marked = atOnce(markNamedTargets('<a href="content.aspx?sectionid=4">Chapter 9</a><a class="ChapterRef">here</a>'));
  expect(marked.replace('Chapter 9', 'فصل نهم')).toContain('data-mhmedical-chapter="9">فصل نهم');
  expect(marked).toContain('<a class="ChapterRef">here</a>');
  const figure = '<div class="figureSection"><a name="fig3-2"></a><b class="figureLabel">Figure 3-2</b></div>';
  expect(atOnce(markNamedTargets(`${figure}<p>See Fig. 3-2.</p>`))).toContain('data-fragment-id="fig3-2">Fig. 3-2</a>.');
});

it('points Oxford links at what the open article has, and at other chapters for the rest', () => {
  // With the ids in the body below, f3 exists just as "jumplink-f3", f4 under its own id, and f9
  // not at all, which falls back to the jumplink form. Section div-1 is in the article, so its old
  // content id goes; div-5 is not, so the link leads to chapter 2, which is c1.
  const links = [
    '<a class="xref-sec" href="#s1">',
    '<a data-modal-source-id="f3">',
    '<a data-modal-source-id="f4">',
    '<a data-modal-source-id="f9">',
    '<a legacysectionid="med-chapter-2-div-1" data-content-id="old">',
    '<a legacysectionid="med-chapter-2-div-5">',
  ];
  const { body } = readHtml(
    `${links.map((link) => `${link}a</a>`).join('')}<i id="jumplink-f3"></i><i id="f4"></i><i data-id="med-chapter-2-div-1"></i>`,
  );
  rewriteOxfordLinks(body, mapNumberedTitlesToContent(titles('1 A', '2 B')));
  expect([...body.querySelectorAll('a')].map((a) => [a.dataset['fragmentId'], a.dataset['contentId']])).toEqual([
    ['s1', undefined],
    ['jumplink-f3', undefined],
    ['f4', undefined],
    ['jumplink-f9', undefined],
    ['med-chapter-2-div-1', undefined],
    ['med-chapter-2-div-5', 'c1'],
  ]);
  expect(oxfordChapterNumberOfLink(body.querySelectorAll('a')[5])).toBe(2);
});

it('links the figures and tables that running text mentions', () => {
  // The picture's name comes first on purpose: the plain name after it has to win. The label has
  // an en dash while the mentions use other dashes, and they still meet.
  const figure = `<div class="figureSection"><a name="fig3-2.png"></a><a name="fig3-2"></a><b class="figureLabel">Figure 3–2</b></div>`;
  const { body } = readHtml(
    `${figure}<p>See Fig. 3-2A and <a href="#">Figure 3-2</a>, Table 3-2, Figure 3 — 2.</p><button>Figure 3-2</button>`,
  );
  linkFigureTableMentions(body);
  const link = (text: string) => `<a class="figlink content-link" href="#fig3-2" data-fragment-id="fig3-2">${text}</a>`;
  expect(body.querySelector('p')!.innerHTML).toBe(
    `See ${link('Fig. 3-2A')} and <a href="#">Figure 3-2</a>, Table 3-2, ${link('Figure 3 — 2')}.`,
  );
  expect(body.querySelector('button')!.innerHTML).toBe('Figure 3-2');
});

it('links mentions of figures in a translation', () => {
  const part = (kind: string, name: string, words: string) =>
    `<div class="${kind}Section"><a name="${name}"></a><span class="${kind}Label">${words}</span></div>`;
  // Two mentions stay plain text: one has a suffix between the word and its number, and the other
  // is 3-21, which must not be taken for 3-2 with a digit left over.
  const { body } = readHtml(
    `${part('figure', 'fig3-2', 'شکل ۳-۲')}${part('table', 'tbl3-2', 'جدول 3-2')}<p>در شکل ۳–۲، نگاره‌ی ۳-۲، جدول شماره ۳-۲ و شکل ۳-۲۱ آمده؛ Figure 3-2.</p>`,
  );
  linkFigureTableMentions(body);
  const links = [...body.querySelectorAll('p a')].map((link) => [link.textContent, link.getAttribute('href')]);
  expect(links).toEqual([
    ['شکل ۳–۲', '#fig3-2'],
    ['جدول شماره ۳-۲', '#tbl3-2'],
    ['Figure 3-2', '#fig3-2'],
  ]);
});
