/*
 * Pins how HTML from publishers becomes HTML for the app's pages: what click scripts say has to
 * turn up again in attributes, while scripts, colours and downloads are gone. Most cases prepare a
 * short piece and compare its attributes or its whole markup exactly. Others ask the link
 * classifiers about a link before and after preparing, or prepare a result once more and expect no
 * change. The last cases tell HTML with something to read from HTML without.
 */
import { classifyContentLink } from '../links/classify-link';
import { classifyOutlineLink } from '../links/classify-outline-link';
import { hasContent } from './has-content';
import { prepareContentHtml, prepareOutlineHtml, sanitizeGraphicHtml } from './prepare';
import { readHtml } from './read-html';

/**
 * Reads through `readHtml`, so its rewriting of signs and forms applies here, too. The `!` rests
 * on the markup holding a match.
 */
const only = (html: string, selector: string) => readHtml(html).querySelector(selector)!;

/** What an element became: its attributes by name. */
const attributesOf = (element: Element) => Object.fromEntries([...element.attributes].map(({ name, value }) => [name, value]));

describe('prepareContentHtml', () => {
  it('shows no word that only filled a place, and loses the colours of others', () => {
    // Reading turns transparent text into hidden text before `stripColourStyles` takes the colours
    // away. In the other order the 9 would come back into sight and the dose would read 95 mg.
    const prepared = '<p>Max <b style="visibility: hidden;">9</b>5 <i>mg</i></p>';
    expect(prepareContentHtml('<p>Max <b style="color: transparent">9</b>5 <i style="color: red">mg</i></p>')).toBe(prepared);
  });

  // A link out of the app opens a new tab, and the page there gets neither `window.opener` nor a
  // referrer.
  const outside = { target: '_blank', rel: 'noopener noreferrer' };
  // Each row opens an anchor that the test closes. Apart from the class, the attributes listed are
  // complete, so an `onclick` left behind fails a row just as a missing mark does. Targets inside
  // the app move from the address or script into data attributes, and the address becomes "#":
  // `open({contentId:'12'})` gives `data-content-id` "12". Mail and relative addresses stay as
  // they are. From "med-1-chapter-12-div-3" the chapter 12 is also written by itself.
  it.each<[string, string, Record<string, string>]>([
    ['an article named by its script', `<a onclick="open({contentId:'12'})">`, { href: '#', 'data-content-id': '12' }],
    [
      'a web link',
      '<a href="https://who.int/a">',
      { href: 'https://who.int/a', 'data-external-url': 'https://who.int/a', ...outside },
    ],
    [
      'a script that leaves the app',
      `<a href="#" onclick="go({externalLink:'https://who.int/?a=1&amp;b=2'})">`,
      { href: 'https://who.int/?a=1&b=2', 'data-external-url': 'https://who.int/?a=1&b=2', ...outside },
    ],
    ['a mail link', '<a href="mailto:a@b.c">', { href: 'mailto:a@b.c' }],
    [
      'a script that scrolls',
      `<a href="#" onclick="document.getElementById('s3').scrollIntoView()">`,
      { href: '#', 'data-fragment-id': 's3' },
    ],
    [
      'a place in another article',
      `<a onclick="open({contentId:'12'}); scrollTo('s3')">`,
      { href: '#', 'data-fragment-id': 's3', 'data-content-id': '12' },
    ],
    ['a "#" address', '<a href="#s3" data-topicid="4">', { href: '#', 'data-fragment-id': 's3', 'data-topicid': '4' }],
    [
      'reference notes',
      `<a onclick="mobileOpenReferences(['lexi-content-ref-1','lexi-content-ref-2'])">`,
      { href: '#', 'data-lexi-ref-ids': 'lexi-content-ref-1,lexi-content-ref-2' },
    ],
    [
      'an Oxford section',
      '<a href="x" legacysectionid="med-1-chapter-12-div-3">',
      {
        href: '#',
        legacysectionid: 'med-1-chapter-12-div-3',
        'data-fragment-id': 'med-1-chapter-12-div-3',
        'data-oxford-chapter': '12',
      },
    ],
    [
      'an Oxford figure',
      '<a href="javascript:;" data-modal-source-id="f5">',
      { href: '#', 'data-modal-source-id': 'f5', 'data-fragment-id': 'jumplink-f5' },
    ],
    [
      'a topic named by attribute',
      '<a class="grade" data-topicid="9">',
      { href: '#', 'data-topicid': '9', 'data-content-id': '9', 'data-grade-content-id': '9' },
    ],
    ['a dangerous address', '<a href="data:text/html,x">', { href: '#' }],
    ['a relative address', '<a href="content.aspx?sectionid=4">', { href: 'content.aspx?sectionid=4' }],
  ])('marks %s', (_name, html, expected) => {
    // The class is checked apart, since an anchor may bring its own, such as `grade`, beside the
    // mark.
    const { class: className, ...attributes } = attributesOf(only(prepareContentHtml(`${html}a</a>`), 'a'));
    expect(className).toContain('content-link');
    expect(attributes).toEqual(expected);
  });

  it('marks drug links with the number that their script names', () => {
    // The quotes are the other way round than in the rows above: double ones inside the script,
    // single ones around it.
    const anchor = only(prepareContentHtml(`<a onclick='drug({drugId: "771"})'>warfarin</a>`), 'a');
    expect([anchor.className, anchor.getAttribute('data-mh-drug-id')]).toEqual(['content-link drugLink', '771']);
  });

  // Parentheses join a link only if its class has the whole word "grade", in either case, and
  // nothing else stands between them: "upgrade" and a second link keep theirs outside. In rows of
  // columns the label "1." becomes an attribute, "•" is dropped, and loose text such as "then"
  // goes into the row before it, so no words are lost. A reference takes its id from the first of
  // its numbers, "12, 13" giving `reference-12`, unless it has an id already. Of the hidden parts
  // of a section, the table dialog and the small "0010" stay hidden.
  it.each([
    [
      'colours',
      '<style>p{color:red}</style><p style="color:red;font-weight:600">a</p><p style="color:red">b</p><font color="red">c</font>',
      '<p style="font-weight: 600;">a</p><p>b</p><font>c</font>',
    ],
    [
      'parentheses',
      '<p>( <a class="x Grade" href="#">1B</a> ) (<a class="upgrade" href="#">b</a>)</p>',
      '<p><span class="inline-ref">(<a class="x Grade content-link" href="#">1B</a>)</span> (<a class="upgrade content-link" href="#">b</a>)</p>',
    ],
    [
      'parentheses with more than the link',
      '<p>(<a class="grade" href="#">1B</a>, <a class="y" href="#">2</a>)</p>',
      '<p>(<a class="grade content-link" href="#">1B</a>, <a class="y content-link" href="#">2</a>)</p>',
    ],
    [
      'named places, which are no links',
      '<a name="f1" class="x"></a><h2><a id="s1">a</a></h2><a class="ChapterRef">b</a>',
      '<a name="f1" class="x"></a><h2><a id="s1">a</a></h2><a class="ChapterRef content-link" href="#">b</a>',
    ],
    [
      'frames and downloads',
      '<iframe src="x"></iframe><a class="download-slide">Slide</a><a href="/DownloadFile/3">PPT</a><p>a</p>',
      '<p>a</p>',
    ],
    [
      'rows of columns',
      '<div class="book-list-simple" id="l1">For adults:<div class="list-row" id="r1"><div class="list-col list-col-label"> 1. </div><div class="list-col">5 mg</div><div class="list-col">daily</div></div>then<div class="list-row"><div class="list-col-label">•</div></div></div>',
      'For adults:<ul class="oxford-book-list" id="l1"><li id="r1" data-oxford-label="1."><div class="oxford-list-body">5 mg<div class="list-col">daily</div>then</div></li><li><div class="oxford-list-body"></div></li></ul>',
    ],
    [
      'sections that only scripts would open',
      '<div class="contentSectionTab"><div class="contentBody" style="display: none;">5 mg</div><div class="box" hidden><p>a</p></div><div class="tableDialog" style="display: none;"><p>b</p></div><i style="display: none;">0010</i></div>',
      '<div class="contentSectionTab"><div class="contentBody">5 mg</div><div class="box"><p>a</p></div><div class="tableDialog" style="display: none;"><p>b</p></div><i style="display: none;">0010</i></div>',
    ],
    [
      'the reference list',
      '<ol id="reference"><li><a class="abstract_t" data-abstract-numbers="12, 13" href="#">a</a></li><li id="x"><a class="abstract_t" data-abstract-numbers="2" href="#">b</a></li></ol>',
      '<ol id="reference"><li id="reference-12"><a class="abstract_t content-link" data-abstract-numbers="12,13" href="#">a</a></li><li id="x"><a class="abstract_t content-link" data-abstract-numbers="2" href="#">b</a></li></ol>',
    ],
  ])('prepares %s', (_name, html, prepared) => expect(prepareContentHtml(html)).toBe(prepared));

  it('marks videos by file and by id', () => {
    // The file name stands only in the click script, so it has to be copied out before the
    // sanitiser runs. The picture that shares `cntnt` with the player is marked as its poster.
    const html = prepareContentHtml(
      `<div class="cntnt"><img src="1" onclick="x()"><div class="videoplayer" onclick="play({videoFile:'knee.mp4'})">Knee</div></div>
       <a class="video-link" href="mm:v-7">Watch <b>now</b></a><a class="video-link" href="https://a.b/c">no id</a>`,
    );
    expect(attributesOf(only(html, '.videoplayer'))).toEqual({
      class: 'videoplayer content-video-player content-clinicalkey-video-link',
      'data-video-file': 'knee.mp4',
      role: 'button',
      tabindex: '0',
      'aria-label': 'Play video Knee',
    });
    expect(only(html, 'img').className).toBe('content-video-poster');
    // Only the `mm:` address yields an id, "v-7"; a web address with the same class gets neither
    // id nor label. The label runs on through inner tags, so "Watch <b>now</b>" reads "Watch now".
    expect(
      [...readHtml(html).querySelectorAll('a')].map((a) => [a.getAttribute('data-video-id'), a.getAttribute('aria-label')]),
    ).toEqual([
      ['v-7', 'Play video Watch now'],
      [null, null],
    ]);
  });

  // Empty, broken and cut off input: unfinished tags, text behind the end of the document, a byte
  // order mark, a null character and half of a surrogate pair.
  it.each(['', '   ', '<', '<p', '</div></body></html><p>late</p>', '\ufeff<html><p>a', '<title>x</title>', '\u0000<p>a\ud800'])(
    'takes %j as it comes',
    (html) => {
      const once = prepareContentHtml(html);
      expect(prepareContentHtml(once)).toBe(once);
      // Compared with a plain reading and not with the input, because the parser itself drops an
      // unfinished "<p" and puts a title into the head. In both cases the two bodies are empty.
      expect(readHtml(once).body.textContent).toBe(readHtml(html).body.textContent);
    },
  );
});

describe('prepareOutlineHtml', () => {
  // "me" is the article being read. A link that names it must not be marked as leading to another
  // article: `data-content-id="me"` goes away beside a section, and `data-id="me"` gives no
  // `data-content-id`, whereas "8" does.
  it.each<[string, Record<string, string>]>([
    ['<a href="#Treatment">', { href: '#Treatment', 'data-section-name': 'Treatment', 'data-fragment-id': 'Treatment' }],
    [
      `<a href="javascript:scrollTo('s1')" data-content-id="me">`,
      { href: '#', 'data-fragment-id': 's1', 'data-section-name': 's1' },
    ],
    ['<a href="#" data-id="8">', { href: '#', 'data-id': '8', 'data-content-id': '8' }],
    ['<a href="#" data-id="me">', { href: '#', 'data-id': 'me' }],
    [`<a class="graphic" onclick="x({contentIds:[3,4]})">`, { href: '#', 'data-graphic-ids': '3,4' }],
  ])('marks %s', (html, expected) => {
    // Judged on the raw anchor, which still has its click script.
    const before = classifyOutlineLink(only(`${html}a</a>`, 'a'), 'me');
    const anchor = only(prepareOutlineHtml(`<img src=x onerror=attack()>${html}a</a>`, 'me'), 'a');
    const { class: className, ...attributes } = attributesOf(anchor);
    expect(className).toContain('outline-link');
    expect(attributes).toEqual(expected);
    // If the original named a fragment, the empty object accepts whatever judgement comes back,
    // and only the attributes above are held to. Otherwise every field of the first judgement has
    // to return.
    expect(classifyOutlineLink(anchor, 'me')).toMatchObject(before.fragmentId ? {} : before);
  });
});

it('cleans a graphic panel after reading its video, and leaves its links alone', () => {
  // A player without words is labelled just "Play video". "#x" stays in the address here, where
  // `prepareContentHtml` would write "#" and a `data-fragment-id`.
  expect(
    sanitizeGraphicHtml(`<div class="videoplayer" onclick="p({videoFile:'a.mp4'})"></div><a href="#x" onfocus="y()">a</a>`),
  ).toBe(
    '<div class="videoplayer content-video-player" data-video-file="a.mp4" role="button" tabindex="0" aria-label="Play video"></div><a href="#x">a</a>',
  );
});

it('answers a tap on a prepared link as one on the original', () => {
  // Each link names its target in a different way: by a list, a class, a section, a hash, a call
  // with a number or an escaped address.
  const links = [
    `<a onclick="x({abstractNumbers:[1]})">`,
    `<a class="graphicRef7">`,
    `<a onclick="go({contentId:'1', sectionName:'H4'})">`,
    `<a class="grade" onclick="go({contentId: '9'})">`,
    `<a onclick="location.hash='#ox-2'">`,
    `<a onclick="doOperation('topic', 44)">`,
    `<a onclick="go({externalLink:'https://who.int/a?b=1&amp;c=2'})">`,
  ];
  for (const link of links) {
    const before = classifyContentLink(only(`${link}a</a>`, 'a'));
    // The second judgement has only what survived the sanitiser to go by, so a target that was not
    // copied from a script into an attribute shows up as a difference.
    expect(classifyContentLink(only(prepareContentHtml(`${link}a</a>`), 'a'))).toEqual(before);
  }
});

// A picture counts without any text, but a non-breaking space, a line break and the contents of
// scripts and style sheets do not.
it.each([
  ['<p>Dose</p>', true],
  ['<img src="1">', true],
  ['<div><p>&nbsp;</p> <br></div>', false],
  ['<script>run()</script><style>p{}</style>', false],
  [' ', false],
])('%s holds something to read: %s', (html, expected) => expect(hasContent(html)).toBe(expected));
