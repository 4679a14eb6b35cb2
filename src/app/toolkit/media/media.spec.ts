/*
 * Checks the media side of an article: clicks on videos, the ids of its graphics, image records as
 * data URLs, and the figure lists of Springer articles. Most cases parse a small piece of HTML and
 * compare what is read from it or what it is turned into. The thumbnail case replaces the loader
 * with a mock that hands out prepared answers in order.
 */
import { prepareContentHtml, prepareOutlineHtml } from '../html/prepare';
import { readHtml } from '../html/read-html';
import { collectGraphicIds, collectNumericImageIds, replaceNumericImageSources } from './article-graphics';
import { imageRecordToDataUrl, mimeTypeForImageType, type BookImageRecord } from './image-data';
import { buildSpringerFiguresList, mapSpringerFigureImages } from './springer-figures';
import { fillSpringerFigureThumbnails } from './springer-thumbnails';
import { findVideoFileInHtml, resolveVideoLinkClick, resolveVideoPlayerClick } from './video-click';

describe('video clicks', () => {
  // The last link stands outside the article's body on purpose, to show that a click there is not
  // answered.
  const article = readHtml(
    `<div class="book-content-body">${prepareContentHtml(`
      <div class="figure"><b class="ttl"> Knee tap </b><div class="cntnt"><p>Words</p><img src="9">
        <div class="videoplayer" data-video-file="knee.mp4"><i>Play</i></div></div></div>
      <a class="video-link" data-video-id="mm:v-7">Watch <b>this</b></a><a class="video-link" data-video-id="a/b">x</a>`)}</div>
      <a class="content-clinicalkey-video-link" data-video-id="v-8">outside</a>`,
  );
  const find = (selector: string) => article.querySelector(selector)!;

  it('answers a click on a video link inside an article only', () => {
    // The part before the colon in "mm:v-7" is dropped, and the title is the link's whole text
    // although the click landed on the inner element. An id with a slash is refused.
    expect(resolveVideoLinkClick(find('a b'))).toEqual({ videoId: 'v-7', title: 'Watch this' });
    expect(resolveVideoLinkClick(find('a[data-video-id="a/b"]'))).toBeNull();
    expect(resolveVideoLinkClick(find('a[data-video-id="v-8"]'))).toBeNull();
  });

  it('answers a click on the poster or the player of a box, not on its words', () => {
    // The poster is the source of the box's image, and the title is its heading without the outer
    // spaces.
    const video = { videoFile: 'knee.mp4', posterUrl: '9', title: 'Knee tap' };
    expect(resolveVideoPlayerClick(find('img'))).toEqual(video);
    expect(resolveVideoPlayerClick(find('.videoplayer i'))).toEqual(video);
    expect(resolveVideoPlayerClick(find('.cntnt p'))).toBeNull();
  });

  it('finds the video of a panel that was not cleaned yet', () => {
    expect(findVideoFileInHtml(`<div class="videoplayer" onclick="p({videoFile: 'a b.mp4'})">`)).toBe('a b.mp4');
    expect(findVideoFileInHtml('<p>a</p>')).toBeNull();
  });
});

describe('graphics of an article', () => {
  it('collects every id once, at its first place', () => {
    const html = `<img data-image-id="42"><img data-image-id="x1"><a class="graphicRef7 graphicRef8">a</a><a data-grade-content-id="5">b</a>
      <a class="grade" data-content-id="6">c</a><a onclick="v({contentIds:[8,9]})">d</a>`;
    // The links give 7, 8, 5, 6 and then 8 and 9 from the script, where 8 is already known. The
    // image's 42 comes last although it stands first in the HTML, and "x1" is no number.
    expect(collectGraphicIds(html)).toEqual(['7', '8', '5', '6', '9', '42']);
  });

  it('puts pictures where their ids stand as sources', () => {
    // A repeated id is collected once but replaced at both places. "a/12" is an address and not an
    // id, and 13 has no picture to put in.
    const html = '<img src="12"><img src="12"><img src="a/12"><img src="13">';
    expect(collectNumericImageIds(html)).toEqual(['12', '13']);
    expect(replaceNumericImageSources(html, { 12: 'data:x' })).toBe(
      '<img src="data:x" data-image-id="12" class="graphic-zoomable">'.repeat(2) + '<img src="a/12"><img src="13">',
    );
  });
});

describe('image records', () => {
  it.each([
    [' JPG ', 'image/jpeg'],
    ['image/PNG', 'image/png'],
    ['tiff', 'image/tiff'],
    ['svg', 'image/svg+xml'],
    ['MOV', 'video/quicktime'],
    ['', 'application/octet-stream'],
  ])('knows the MIME type of %j', (type, mime) => expect(mimeTypeForImageType(type)).toBe(mime));

  // The hex 48 69 21 is three bytes, "SGkh" in base64, with the space and the line break ignored.
  // In the third row the type is jpeg because the record names none; the "image/png" in the prefix
  // is not consulted.
  it.each<[string, Partial<BookImageRecord>, string | null]>([
    ['bytes before base64', { binary: '48 69\n21', base64: 'eA==', type: 'png' }, 'data:image/png;base64,SGkh'],
    ['a data URL', { base64: ' data:image/gif;base64,eA== ' }, 'data:image/gif;base64,eA=='],
    ['base64 behind a prefix', { base64: 'image/png;base64,eA==' }, 'data:image/jpeg;base64,eA=='],
    ['nothing', { binary: ' ', base64: '' }, null],
  ])('turns %s into an address', (_name, record, url) => expect(imageRecordToDataUrl({ id: '1', ...record })).toBe(url));
});

describe('Springer figures', () => {
  it('maps figures by their sections, else by the text behind their anchors', () => {
    const figure = (n: number, image: string) => `<figure><b id="Fig${n}">Fig. ${n}</b><img id="${image}"></figure>`;
    expect(mapSpringerFigureImages(figure(1, 'a') + figure(2, 'b') + '<p><b id="Figure9"></b><img id="c"></p>')).toEqual({
      Fig1: 'a',
      Fig2: 'b',
    });
    // The image with just a data-id is passed over for the next one that has an id. The gap shows
    // that the search behind an anchor has a limit: 100 spaces are within it, 12,000 are not.
    const apart = (gap: number) => `<p><b id="Fig1"></b></p>${' '.repeat(gap)}<img data-id="no"><img alt="" id="far">`;
    expect(mapSpringerFigureImages(apart(100))).toEqual({ Fig1: 'far' });
    expect(mapSpringerFigureImages(apart(12_000))).toEqual({});
  });

  // The three items cover an anchor named by a link, one named by the id of a span, and none at
  // all; the last gets no card.
  const outline = `<div data-outline-tab="figures"><ol>
    <li class="c-reading-companion__figure-item"><b class="c-reading-companion__figure-title">Fig. 1 <i>A &amp; B</i></b><p class="c-reading-companion__figure-links"><a href="#Fig1">View</a></p></li>
    <li class="c-reading-companion__figure-item"><span id="rc-Fig2"></span></li><li class="c-reading-companion__figure-item">no anchor</li></ol></div>`;

  it('rebuilds the figures tab as cards that lead to the figures, once', () => {
    const cards = buildSpringerFiguresList(outline, { Fig1: 'a' });
    const links = [...readHtml(prepareOutlineHtml(cards, 'c')).querySelectorAll('a.springer-outline__figure-link')];
    expect(
      links.map((link) => [
        link.getAttribute('data-fragment-id'),
        link.textContent,
        link.querySelector('img')!.dataset['imageId'],
      ]),
    ).toEqual([
      ['Fig1', 'Fig. 1 A & BView in article', 'a'],
      ['Fig2', 'FigureView in article', ''],
    ]);
    // Run over its own cards, the function does not rebuild them: it fills the empty image id of
    // Fig2 and leaves the "a" of Fig1, which the new map does not mention.
    expect(buildSpringerFiguresList(cards, { Fig2: 'b' })).toBe(cards.replace('data-image-id=""', 'data-image-id="b"'));
    // Without a figures tab the text comes back as it was, down to the unclosed paragraph.
    expect(buildSpringerFiguresList('<p>a', {})).toBe('<p>a');
  });

  it('fills the thumbnails, asking once more for what was left out', async () => {
    const root = readHtml(buildSpringerFiguresList(outline, { Fig1: 'a' })).body;
    // The first answer leaves out "second", so the next call asks for that id alone. A third call
    // would find no answer left.
    const answers = [[{ id: 'a', base64: 'eA==', type: 'png' }], [{ id: 'second', base64: 'eQ==', type: 'png' }]];
    const load = vi.fn<(ids: string[]) => Promise<BookImageRecord[]>>(async () => answers.shift()!);
    // The second card has no image id of its own and takes the one at its place in the list.
    // "first" is never asked for, because the first card already has "a".
    await fillSpringerFigureThumbnails(root, load, { orderedImageIds: ['first', 'second'] });
    expect(load.mock.calls).toEqual([[['a', 'second']], [['second']]]);
    expect([...root.querySelectorAll('img')].map((image) => image.getAttribute('src'))).toEqual([
      'data:image/png;base64,eA==',
      'data:image/png;base64,eQ==',
    ]);
  });
});
