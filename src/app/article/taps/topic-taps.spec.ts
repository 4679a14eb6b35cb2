/*
 * Compares how the same markup is read in a topic and in its translated outline. Each row is
 * prepared, put into the body of the matching shell and tapped, once for each reader. Pictures,
 * authors, videos and outside addresses give equal answers in both. Links to sections, places,
 * citations and notes act within the topic, whereas the outline turns them into a request for the
 * translation.
 */
import { prepareContentHtml } from '../../toolkit/html/prepare';
import type { ArticleTap } from './tap';
import { readTopicTap, readTranslatedOutlineTap } from './topic-taps';

/**
 * 'Sepsis' in an expected result shows that the title came from the topic that was passed in, not
 * from the link.
 */
const topic = { contentId: '7', topicTitle: 'Sepsis' };
/**
 * The text of the links in the rows, and the alt of the picture's area, which has no text to take
 * a title from.
 */
const title = 'words';

/**
 * The shell picks both the class around the markup and the reader. The selector list returns
 * whichever match comes first in the document, so a marked element inside a link would lose to
 * that link.
 */
function tap(html: string, shell: 'content-viewer' | 'content-outline', from = topic): ArticleTap | null {
  document.body.innerHTML = `<div class="${shell}-body">${prepareContentHtml(html)}</div>`;
  const read = shell === 'content-outline' ? readTranslatedOutlineTap : readTopicTap;
  return read(document.querySelector('[data-tap], a, area')!, from);
}

// The third column is the answer in the topic, the fourth in the outline. For a section of topic
// '8', the topic goes to '8', but the outline asks for the translation of its own '7' with section
// H1. Without a section or place, a link to '8' leads the outline to '8' as well, with an empty
// title. A place in another topic is dropped in the topic's answer, which names the topic alone.
it.each<[string, string, ArticleTap | null, ArticleTap | null]>([
  ['plain words', '<p data-tap="1">words</p>', null, null],
  ['plain words behind a name that was left open', '<p><a name="top"><b data-tap="1">words</b></p>', null, null],
  [
    'a part of a picture',
    '<map name="m"><area alt="words" coords="1,1,9" onclick="viewGraphic({contentIds: [55]})"></map>',
    { kind: 'graphics', title, ids: ['55'] },
    { kind: 'graphics', title, ids: ['55'] },
  ],
  [
    'a figure',
    '<a onclick="viewGraphic({contentIds: [55, 56]})">words</a>',
    { kind: 'graphics', title, ids: ['55', '56'] },
    { kind: 'graphics', title, ids: ['55', '56'] },
  ],
  [
    'a grade',
    '<a class="grade" data-content-id="9">words</a>',
    { kind: 'graphics', title, ids: ['9'] },
    { kind: 'graphics', title, ids: ['9'] },
  ],
  ['the authors', '<a class="contributor">words</a>', { kind: 'contributors' }, { kind: 'contributors' }],
  [
    'a section here',
    '<a data-section-name="H1" data-content-id="7">words</a>',
    { kind: 'section', name: 'H1' },
    { kind: 'translation', contentId: '7', title: 'Sepsis', section: 'H1' },
  ],
  [
    'a section of another topic',
    '<a data-section-name="H1" data-content-id="8">words</a>',
    { kind: 'topic', contentId: '8', title, section: 'H1' },
    { kind: 'translation', contentId: '7', title: 'Sepsis', section: 'H1' },
  ],
  [
    'a citation',
    '<a data-abstract-numbers="3,4">words</a>',
    { kind: 'citation', number: '3' },
    { kind: 'translation', contentId: '7', title: 'Sepsis' },
  ],
  [
    'another topic',
    '<a data-content-id="8" href="#">words</a>',
    { kind: 'topic', contentId: '8', title },
    { kind: 'translation', contentId: '8', title: '' },
  ],
  [
    'a place here',
    '<a data-fragment-id="F1">words</a>',
    { kind: 'place', id: 'F1' },
    { kind: 'translation', contentId: '7', title: 'Sepsis', fragment: 'F1' },
  ],
  [
    'a place of another topic',
    '<a data-fragment-id="F1" data-content-id="8">words</a>',
    { kind: 'topic', contentId: '8', title },
    { kind: 'translation', contentId: '7', title: 'Sepsis', fragment: 'F1' },
  ],
  [
    'notes of a drug',
    '<a data-lexi-ref-ids="lexi-content-ref-3">words</a>',
    { kind: 'notes', ids: ['lexi-content-ref-3'] },
    { kind: 'translation', contentId: '7', title: 'Sepsis' },
  ],
  [
    'a grade with an address',
    '<a class="grade" data-content-id="9" href="https://example.org">words</a>',
    { kind: 'graphics', title, ids: ['9'] },
    { kind: 'graphics', title, ids: ['9'] },
  ],
  [
    'a mail address',
    '<a href="mailto:a@example.org">words</a>',
    { kind: 'outside', url: 'mailto:a@example.org' },
    { kind: 'outside', url: 'mailto:a@example.org' },
  ],
  [
    'a film',
    '<div class="cntnt"><div class="videoplayer content-video-player" data-video-file="a.mp4" data-tap="1">words</div></div>',
    { kind: 'video', video: { videoFile: 'a.mp4' } },
    { kind: 'video', video: { videoFile: 'a.mp4' } },
  ],
  [
    'this topic',
    '<a data-content-id="7" href="#">words</a>',
    { kind: 'top' },
    { kind: 'translation', contentId: '7', title: 'Sepsis' },
  ],
  [
    'an address',
    '<a href="https://example.org/a">words</a>',
    { kind: 'outside', url: 'https://example.org/a' },
    { kind: 'outside', url: 'https://example.org/a' },
  ],
  ['nothing', '<a href="#">words</a>', { kind: 'authors' }, { kind: 'translation', contentId: '7', title: 'Sepsis' }],
])('a tap on %s', (_, html, inTopic, inOutline) => {
  expect(tap(html, 'content-viewer')).toEqual(inTopic);
  // The outline is given an id with a suffix, yet the rows expect '7': the reader has to cut the
  // suffix off before it names the topic. It must do so for links to '7' as well, which ask for
  // the translation of this same topic.
  expect(tap(html, 'content-outline', { ...topic, contentId: '7__outline_fa_v3' })).toEqual(inOutline);
});
