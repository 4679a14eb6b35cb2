/*
 * Checks how links are read, how outside addresses are cleaned and how reader routes are written.
 * Tables of samples drive the first two: a snippet of HTML becomes an anchor, goes through
 * classifyContentLink or classifyOutlineLink, and the whole answer is compared. The two
 * classifiers have separate tables because they rank and read the same markup differently.
 * Addresses and routes are compared as exact strings, so the order of query fields counts as well.
 */
import { readHtml } from '../html/read-html';
import { classifyContentLink, type ContentLinkTarget } from './classify-link';
import { classifyOutlineLink } from './classify-outline-link';
import { normalizeExternalUrl } from './external-url';
import { buildBookContentUrl, buildContentOutlineUrl, buildContentViewerUrl } from './reader-routes';
import { referencePublisherUrl as publisher } from '../../../environments/environment';

/**
 * Takes the first link of the sample. The non-null mark holds only while every sample contains an
 * "a" element.
 */
const anchorOf = (html: string) => readHtml(html).querySelector('a')!;

/** One link of each kind as each source site writes it, and the cases where two kinds meet. */
const articleLinks: [string, string, ContentLinkTarget][] = [
  [
    'reference: citation',
    `<a onclick="openAbstract({abstractNumbers: [12, 13]})">12,13</a>`,
    { abstractNumbers: ['12', '13'], abstractFromReferenceList: false },
  ],
  [
    'reference: item of the list',
    '<ol class="reference-list"><li><a class="abstract_t" data-abstract-numbers=" 7 ,">7</a></ol>',
    { abstractNumbers: ['7'], abstractFromReferenceList: true },
  ],
  ['reference: graphics', `<a onclick="viewGraphic({CONTENTIDS : [5571,62]})">figure</a>`, { graphicIds: ['5571', '62'] }],
  ['reference: graphic class', '<a class="graphic GraphicRef7 graphicRef8">table</a>', { graphicIds: ['7'] }],
  [
    'reference: section of another topic',
    `<a onclick="go({contentId:'123', sectionName: &quot;H4&quot;})">a</a>`,
    { sectionName: 'H4', contentId: '123' },
  ],
  [
    'reference: an operation number beside a section is no topic',
    `<a onclick="doOperation('s', 7, {sectionName:'X'})">a</a>`,
    { sectionName: 'X' },
  ],
  ['reference: topic by operation', `<a onclick="DoOperation('topic', 44)">a</a>`, { contentId: '44' }],
  ['reference: topic by plain operation', '<a onclick="doOperation( 45 )">a</a>', { contentId: '45' }],
  ['reference: grade', `<a class="grade" onclick="go({contentId: '9'})">Grade 1B</a>`, { gradeContentId: '9' }],
  ['reference: grade without a graphic', '<a class="grade" href="#">Grade 1B</a>', {}],
  ['reference: contributors', '<a onclick="show(contributors)">Authors</a>', { openContributors: true }],
  [
    'reference: outside address with "&"',
    `<a onclick="go({externalLink:'https://who.int/a?b=1&amp;c=2'})">WHO</a>`,
    { externalUrl: 'https://who.int/a?b=1&c=2' },
  ],
  [
    'reference: outside address behind the leave page',
    `<a data-external-url="/leave?target_url=https%3A%2F%2Fwho.int%2Fa%2520b">WHO</a>`,
    { externalUrl: 'https://who.int/a b' },
  ],
  [
    'drug monograph: notes by script',
    `<a onclick="mobileOpenReferences(['lexi-content-ref-a1','lexi-content-ref-b2'])">1,2</a>`,
    { lexiRefIds: ['lexi-content-ref-a1', 'lexi-content-ref-b2'] },
  ],
  [
    'drug monograph: notes by attribute',
    `<a lexi-content-ref-id="[lexi-content-ref-a1]">1</a>`,
    { lexiRefIds: ['lexi-content-ref-a1'] },
  ],
  ['AccessMedicine: scroll script', `<a href="javascript:scrollToAnchor('s12')">a</a>`, { fragmentId: 's12' }],
  ['AccessMedicine: chapter page', '<a class="ChapterRef" href="content.aspx?sectionid=5">Chapter 5</a>', {}],
  ['Springer: figure', '<a href="#Fig3">Fig. 3</a>', { fragmentId: 'Fig3' }],
  ['Oxford: fragment by hash', `<a onclick="location.hash='#ox-2'">a</a>`, { fragmentId: 'ox-2' }],
  [
    'Ovid: fragment by name in another article',
    `<a data-topic-id="6" onclick="document.getElementsByName('T1')">a</a>`,
    { fragmentId: 'T1', contentId: '6' },
  ],
  ['ClinicalKey: article', '<a data-content-id="c2" href="#">a</a>', { contentId: 'c2' }],
  ['plain web link', '<a href="HTTPS://who.int/?a=1">a</a>', { externalUrl: 'HTTPS://who.int/?a=1' }],
  ['link that leaves the scheme to the page', '<a href="//who.int/a">a</a>', { externalUrl: '//who.int/a' }],
  ['plain mail link', '<a href="mailto:a@b.c">a</a>', { externalUrl: 'mailto:a@b.c' }],
  [
    'citation before graphics',
    '<a data-abstract-numbers="1" data-graphic-ids="2">a</a>',
    { abstractNumbers: ['1'], abstractFromReferenceList: false },
  ],
  ['a blank list hides the script', `<a data-graphic-ids=" , " onclick="x({contentIds:[3]})">a</a>`, {}],
  [
    'script as an outside address',
    `<a data-external-url="javascript:alert(1)" onclick="go({externalLink:'data:text/html,x'})">a</a>`,
    {},
  ],
  ['nothing', '<a href="#">a</a>', {}],
];

// The whole record is compared, so an extra field of another kind fails a case as well. For the
// operation beside a section, scriptContentId finds a section name and gives up before it tries
// the operation forms; 7 therefore never shows up as a contentId.
it.each(articleLinks)('reads an article link: %s', (_name, html, target) => {
  expect(classifyContentLink(anchorOf(html))).toEqual(target);
});

/**
 * The first sample has a blank id list like one among the article links, yet expects graphic 3:
 * the outline reader asks the script again when the link has the class "graphic". In "#100%" the
 * percent sign begins no valid escape, and the text is expected back unchanged.
 */
const outlineLinks: [string, ContentLinkTarget][] = [
  ['<a class="graphic" data-graphic-ids=" " onclick="x({contentIds:[3]})">a</a>', { graphicIds: ['3'] }],
  ['<a id="outline-link-Treatment">a</a>', { sectionName: 'Treatment', contentId: 'me' }],
  ['<a href="#Initial%20therapy">a</a>', { sectionName: 'Initial therapy', contentId: 'me' }],
  ['<a href="#100%">a</a>', { sectionName: '100%', contentId: 'me' }],
  [`<a href="javascript:scrollTo('s1')">a</a>`, { fragmentId: 's1', contentId: 'me' }],
  ['<a data-id="8" href="#">a</a>', { contentId: '8' }],
  ['<a href="/view?topicId=55">a</a>', { contentId: '55' }],
  ['<a href="content_77">a</a>', { contentId: '77' }],
  ['<a href="4321">a</a>', { contentId: '4321' }],
  [`<a href="javascript:doOperation('t',6)">a</a>`, { contentId: '6' }],
  ['<a href="#">a</a>', {}],
];

// "me" stands for the article whose outline is open. It must come back with sections and
// fragments, while a link to another topic carries that topic's own id.
it.each(outlineLinks)('reads an outline link: %s', (html, target) => {
  expect(classifyOutlineLink(anchorOf(html), 'me')).toEqual(target);
});

// The publisher's site is cut off only when a complete web address follows it, so its own
// "/contents/sepsis" page stays whole. For "50%25" the query parser already yields "50%", which
// cannot be decoded a second time, and the full address is expected instead. The tab inside
// "java\tscript" is dropped by URL parsing, so the scheme is still recognised and the answer is
// empty.
it.each([
  [`${publisher}https://who.int/`, 'https://who.int/'],
  [`${publisher.replace('https', 'HTTP')}http://who.int/`, 'http://who.int/'],
  [`${publisher}/contents/sepsis`, `${publisher}/contents/sepsis`],
  [' /contents/sepsis?a=1&amp;b=2 ', '/contents/sepsis?a=1&b=2'],
  ['https://a.b/?target_url=50%25', 'https://a.b/?target_url=50%25'],
  ['tel:+98211', 'tel:+98211'],
  ['java\tscript:alert(1)', ''],
  ['https://a.b/?target_url=javascript:alert(1)', ''],
  ['market://details', ''],
])('cleans the outside address %s', (address, clean) => expect(normalizeExternalUrl(address)).toBe(clean));

it('builds the routes of the readers with the given fields in their order', () => {
  // The empty last argument must leave no parameter behind, and the blank in the title becomes
  // "+".
  expect(buildContentViewerUrl('b1', 'c2', 'Heart failure', '')).toBe(
    '/content-viewer?bookId=b1&contentId=c2&title=Heart+failure',
  );
  // The options are passed in another order than they come out: bookType, offline, section. A true
  // flag is written as 1 and a false one is left out; "&" inside a value becomes %26, so it cannot
  // start a new field.
  expect(buildBookContentUrl('b', 'c', 'قلب', { section: 'a&b', offline: true, fromToc: false, bookType: 'oxford' })).toBe(
    '/book-content?bookId=b&contentId=c&title=%D9%82%D9%84%D8%A8&bookType=oxford&offline=1&section=a%26b',
  );
  // Here too fromToc precedes tocPath although it is passed second, and the comma of the path is
  // written as %2C.
  expect(buildContentOutlineUrl('b', 'c', 't', { tocPath: '12,57', fromToc: true })).toBe(
    '/content-outline?bookId=b&contentId=c&title=t&fromToc=1&tocPath=12%2C57',
  );
});
