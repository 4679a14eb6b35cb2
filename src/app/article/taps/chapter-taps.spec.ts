/*
 * Pins down which ArticleTap comes out of a tap on each kind of markup in a book chapter. A shared
 * helper builds the page, finds the tapped element and hands it to readChapterTap with a chapter
 * whose id is '7'. One table sends its markup through prepareContentHtml first and compares whole
 * results; another gives raw markup that fits two rules at once and checks which of them wins. The
 * remaining tests compare Oxford's books with others and follow a drug's name to the badge behind
 * it.
 */
import { prepareContentHtml } from '../../toolkit/html/prepare';
import { readChapterTap } from './chapter-taps';
import type { ArticleTap } from './tap';

/**
 * A link with content id '7' stays in this chapter, while the '8' in the rows leads out of it.
 * 'p1' is the answer for a journal link that carries no PDF id of its own.
 */
const article = { contentId: '7', isOxford: false, pdfId: 'p1' };
const text = 'words';

/**
 * Replaces the whole body on each call, so nothing from an earlier row can be found. An element
 * marked data-tap is taken wherever it stands, even behind a link; without a mark the first link
 * is tapped. A row needs one of the two, or null would reach the reader.
 */
function tap(html: string, from = article): ArticleTap | null {
  document.body.innerHTML = `<div class="book-content-body">${html}</div>`;
  return readChapterTap(document.querySelector('[data-tap]') ?? document.querySelector('a')!, from);
}

// Null and 'nothing' are different answers: null is plain text, 'nothing' is a link that has no
// target. In the row for another article the link holds just a blank and has no alt, so its title
// falls back to 'Content'.
it.each<[string, string, ArticleTap | null]>([
  ['plain words', '<p data-tap>words</p>', null],
  [
    'a brand badge',
    '<a>x</a><span class="quenzari-ir" data-tap data-drug-id="12" data-drug-name="A"></span>',
    { kind: 'brands', drugId: 12, drugName: 'A' },
  ],
  ['a badge without a drug', '<span class="quenzari-ir" data-tap></span>', { kind: 'brands', drugId: 0, drugName: '' }],
  ['a chapter view', '<button data-tap data-mhmedical-tab="table"></button>', { kind: 'view', view: 'table' }],
  [
    'a video',
    '<a class="content-clinicalkey-video-link" data-video-file="a.mp4">words</a>',
    { kind: 'video', video: { videoFile: 'a.mp4', title: text } },
  ],
  [
    'a table that has a window',
    '<div class="tableSection"><a class="popUpTable">View</a><div class="tableDialog"><b class="tableLabel">T 1</b><table></table></div></div>',
    expect.objectContaining({ kind: 'table' }) as ArticleTap,
  ],
  ['a table without one', '<a class="popUpTable" href="#">View</a>', { kind: 'nothing' }],
  ['the journal’s PDF', '<a class="journal-pdf-link" href="https://example.org">words</a>', { kind: 'pdf', pdfId: 'p1' }],
  ['a figure mention', '<a class="figlink" href="#fig1">words</a>', { kind: 'place', id: 'fig1' }],
  ['an address', '<a href="https://example.org/a">words</a>', { kind: 'outside', url: 'https://example.org/a' }],
  ['a mail address', '<a href="mailto:a@example.org">words</a>', { kind: 'outside', url: 'mailto:a@example.org' }],
  ['a figure', '<a onclick="viewGraphic({contentIds: [55, 56]})">words</a>', { kind: 'place', id: '55' }],
  ['a section here', '<a data-section-name="S1" data-content-id="7">words</a>', { kind: 'section', name: 'S1' }],
  [
    'a section of another article',
    '<a data-section-name="S1" data-content-id="8">words</a>',
    { kind: 'article', contentId: '8', title: text, section: 'S1' },
  ],
  ['a citation', '<a data-abstract-numbers="3,4">words</a>', { kind: 'citation', number: '3' }],
  ['a place here', '<a href="#x1">words</a>', { kind: 'place', id: 'x1' }],
  [
    'a place in another article',
    '<a data-fragment-id="x1" data-content-id="8">words</a>',
    { kind: 'article', contentId: '8', title: text, fragment: 'x1' },
  ],
  [
    'another article',
    '<a data-content-id="8" href="#"><b data-tap> </b></a>',
    { kind: 'article', contentId: '8', title: 'Content' },
  ],
  ['this article', '<a data-content-id="7" href="#">words</a>', { kind: 'nothing' }],
  ['a script', '<a href="javascript:alert(1)">words</a>', { kind: 'nothing' }],
  ['a drug without brands', '<a class="drugLink" href="#">words</a> <span>x</span>', { kind: 'nothing' }],
])('a tap on %s', (_, html, expected) => {
  // toEqual passes over properties that are undefined, so the badge rows can leave out utdId and
  // routeForm although brandsBehind sets both keys.
  expect(tap(prepareContentHtml(html))).toEqual(expected);
});

// The first two rows answer alike in both kinds of book, because the rule for chapter references
// stands before Oxford's own. The last two turn from a place into a related object once that rule
// takes part.
it.each([
  ['<a class="ChapterRef" href="#">Chapter 3</a>', 'chapter reference', 'chapter reference'],
  ['<a href="/content.aspx?legacysectionid=x_ch03">words</a>', 'chapter reference', 'chapter reference'],
  ['<a class="related-object" legacysectionid="med-1-chapter-3-div1-2">words</a>', 'place', 'related object'],
  ['<a class="xref-fig" data-modal-source-id="f1">words</a>', 'place', 'related object'],
])('%s asks in other books for %s, in Oxford’s for %s', (html, elsewhere, oxford) => {
  // Prepared once and read twice, so the isOxford flag is all that differs between the two
  // results.
  const prepared = prepareContentHtml(html);
  expect([tap(prepared)?.kind, tap(prepared, { ...article, isOxford: true })?.kind]).toEqual([elsewhere, oxford]);
});

// The link's '#' has nothing after it, so it names no place, and the last rule turns to the next
// element. The 12 that is expected comes from the badge; the 5 on the link plays no part.
it('a drug’s name opens what the badge behind it does, also from the window of a table', () => {
  const drug =
    '<a class="drugLink" href="#" data-mh-drug-id="5">words</a><span class="quenzari-ir" data-drug-id="12" data-drug-name="A"></span>';
  expect(tap(drug)).toEqual({ kind: 'brands', drugId: 12, drugName: 'A' });
});

/** Each link would also answer to what stands further down. */
it.each<[string, string, ArticleTap['kind']]>([
  [
    'a badge in a link to a table',
    '<a class="popUpTable" href="https://example.org"><span data-tap class="quenzari-ir" data-drug-id="1"></span></a>',
    'brands',
  ],
  [
    'a chapter view in a video',
    '<div class="content-clinicalkey-video-link" data-video-file="a.mp4"><button data-tap data-mhmedical-tab="video"></button></div>',
    'view',
  ],
  [
    'a video in a link to another article',
    '<a class="content-clinicalkey-video-link" data-video-file="a.mp4" data-content-id="8">words</a>',
    'video',
  ],
  ['the journal’s PDF with a place', '<a class="journal-pdf-link figlink" href="#f1">words</a>', 'pdf'],
  ['a figure mention in a chapter reference', '<a class="figlink ChapterRef" href="#f1">words</a>', 'place'],
  [
    'a chapter reference that is a related object',
    '<a class="ChapterRef related-object" href="#">words</a>',
    'chapter reference',
  ],
  ['a related object with an address', '<a class="related-object" href="https://example.org">words</a>', 'related object'],
  ['an address with a section', '<a href="https://example.org" data-content-id="8">words</a>', 'outside'],
  ['a figure with another article', '<a class="graphicRef5" data-content-id="8" href="#">words</a>', 'place'],
  ['a section with a place', '<a data-section-name="S" data-fragment-id="x" href="#x">words</a>', 'section'],
  ['a citation with a place', '<a data-abstract-numbers="3" href="#x">words</a>', 'citation'],
])('%s asks for the first of the two', (_, html, kind) => {
  // The flag is on so that the rule for related objects competes too. Comparing the kind is enough
  // to see the order: a figlink that is also a ChapterRef, with '#f1', gives 'place', and swapping
  // those two rules would make it 'chapter reference'.
  expect(tap(html, { ...article, isOxford: true })?.kind).toBe(kind);
});
