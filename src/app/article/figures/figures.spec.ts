/*
 * Checks the rules for single pictures on small pieces of HTML, and the arithmetic of zooming
 * without a page. `imageIn` puts the HTML into the document, and the helpers judge the picture by
 * its attributes and surroundings. The zoom tests feed `ZoomAndPan` with made-up pointer events
 * and real wheel events, and read back its label, zoom and transform.
 */
import {
  fileNameOf,
  isInlineCalloutIcon,
  pickShortFigureLabel,
  resolveFigureCaption,
  shouldEnableFigureZoom,
} from './article-figures';
import { pictureOfPanel } from '../topic/panel-picture';
import { figureZoomSteps, graphicZoomSteps, ZoomAndPan } from './zoom-and-pan';

function imageIn(html: string): HTMLImageElement {
  // The whole body is replaced, so nothing of an earlier case can be found in place of this
  // picture.
  document.body.innerHTML = html;
  return document.querySelector('img')!;
}

it.each<[string, string, 'icon' | 'figure' | 'neither']>([
  ['an arrow in a line', '<p>A <img id="a" src="data:image/png," alt="Rightward arrow"> B</p>', 'icon'],
  ['a sign of the publisher', '<div><img id="a" src="/x/m_unf.png"></div>', 'icon'],
  [
    'a small drawing in a paragraph',
    '<p class="chapter-para"><img id="a" data-original="med-graphic-12.gif" src="data:image/gif,"></p>',
    'icon',
  ],
  [
    'a box inside a paragraph',
    '<p class="para"><span class="inlineFigureImageContainer"><img id="a" src="data:image/png,"></span></p>',
    'icon',
  ],
  ['a figure', '<div class="figureSection"><img id="a" src="x.png"></div>', 'figure'],
  ['a picture from elsewhere', '<p><img id="a" src="https://example.org/a.png"></p>', 'figure'],
  ['a picture that is not there yet', '<div class="figureSection"><img id="a"></div>', 'neither'],
])('knows %s', (_, html, kind) => {
  const image = imageIn(html);
  // Both helpers are asked for each row, so an icon is also shown not to be zoomable. The `false`
  // says the picture is neither loaded nor listed in the article; with no `src` either, the last
  // row is neither kind.
  expect([isInlineCalloutIcon(image), shouldEnableFigureZoom(image, false)]).toEqual([kind === 'icon', kind === 'figure']);
});

it.each([
  ['the label of its box', '<figure><img alt="x"><figcaption> Fig. 3 \n Kidney </figcaption></figure>', 'Fig. 3 Kidney'],
  ['its powers', '<figure><img><figcaption>Below 50 × 10<sup>9</sup>/L</figcaption></figure>', 'Below 50 × 10^9/L'],
  [
    'its own words when the label is a whole text',
    `<figure><img alt="Kidney"><figcaption>${'long '.repeat(50)}</figcaption></figure>`,
    'Kidney',
  ],
  ['nothing when the words describe it for the blind', '<div><img alt="A diagram shows the kidney"></div>', ''],
])('writes under a figure %s', (_, html, caption) => {
  // White space is folded, and a raised 9 becomes "^9" so that 10^9 does not read as 109. A label
  // of 250 characters gives way to the `alt` text.
  expect(resolveFigureCaption(imageIn(html))).toBe(caption);
});

it('cuts a caption that fits no line, and names files by relative addresses only', () => {
  expect(pickShortFigureLabel('a'.repeat(150))).toHaveLength(120);
  // An empty name matters to `ArticleImages`: it takes such a source as the picture's own and
  // leaves it in place, while one with a file name is removed and fetched by id.
  expect(['/img/f1.png?x=1', 'data:image/png;base64,a/b', 'https://example.org/f1.png'].map(fileNameOf)).toEqual([
    'f1.png',
    '',
    '',
  ]);
});

describe('zooming', () => {
  // Only these fields exist on the event, so whatever else `ZoomAndPan` reads from it is
  // undefined.
  const finger = (pointerId: number, clientX: number, clientY = 0) =>
    ({ pointerId, clientX, clientY, preventDefault() {}, currentTarget: {} }) as unknown as PointerEvent;

  it('stays between the whole picture and five times its size', () => {
    const view = new ZoomAndPan(figureZoomSteps);
    view.zoomOut();
    expect([view.label(), view.canZoomOut()]).toEqual(['100%', false]);
    view.zoomIn();
    expect(view.label()).toBe('150%');
    // Thirty turns are more than the way to the limit needs, so this checks that the zoom stops at
    // 5.
    for (let turn = 0; turn < 30; turn++) view.wheel(new WheelEvent('wheel', { deltaY: -1 }));
    expect([view.zoom(), view.canZoomIn()]).toEqual([5, false]);
    view.doubleTap();
    view.doubleTap();
    expect(view.zoom()).toBe(2);
  });

  it('follows one finger only when zoomed, and two fingers always', () => {
    const view = new ZoomAndPan(figureZoomSteps);
    view.down(finger(1, 0));
    // At zoom 1 the picture stays, but the finger's new place at 50 still counts for the pinch
    // that follows.
    view.move(finger(1, 50));
    expect(view.transform()).toBe('translate3d(0px, 0px, 0) scale(1)');
    view.down(finger(2, 150));
    // The fingers were 100 apart (50 and 150) and are now 200 apart, which doubles the zoom.
    view.move(finger(2, 250));
    expect(view.zoom()).toBe(2);
    view.up(finger(2, 250));
    // The remaining finger goes from 50 to 70 and from 0 to 10, and the picture moves by just that
    // much.
    view.move(finger(1, 70, 10));
    expect(view.transform()).toBe('translate3d(20px, 10px, 0) scale(2)');
    view.down(finger(2, 170));
    // The distance shrinks from about 100 to about 14, which would give a zoom near 0.28. It is
    // held at 1, and the shift goes back to zero with it.
    view.move(finger(2, 80));
    expect(view.transform()).toBe('translate3d(0px, 0px, 0) scale(1)');
  });
});

it('enlarges graphics of the reference in even steps up to four times, and a double tap at the end shows the whole again', () => {
  const view = new ZoomAndPan(graphicZoomSteps);
  // Each tap is followed by a reading, so the list shows every step, with the seventh going from 4
  // back to 1.
  const zooms = [1, 2, 3, 4, 5, 6, 7].map(() => (view.doubleTap(), view.zoom()));
  expect(zooms).toEqual([1.5, 2, 2.5, 3, 3.5, 4, 1]);
  view.wheel(new WheelEvent('wheel', { deltaY: -1 }));
  expect(view.label()).toBe('150%');
});

it.each<[string, string, object | null]>([
  ['its own words', '<img alt=" Film " src="data:image/png," data-image-id="7">', { title: 'Film', graphicId: '7' }],
  [
    'the title of its panel',
    '<div class="content-graphic-item"><b class="ttl">Lung</b><img src="data:image/png,"></div>',
    { title: 'Lung', graphicId: '' },
  ],
  ['a number to ask for', '<img src="5572">', { title: 'Graphics', src: '', graphicId: '5572' }],
  ['nothing to show', '<img alt="Lost" data-image-id="x">', null],
])('opens a picture of a panel by %s', (_, html, picture) => {
  // "Graphics" is the title to fall back on when neither the picture nor its panel has words.
  const found = pictureOfPanel(imageIn(html), 'Graphics');
  // Only the fields named in the row are compared. A row with null expects null itself, not an
  // object.
  expect(found).toEqual(picture && expect.objectContaining(picture));
});
