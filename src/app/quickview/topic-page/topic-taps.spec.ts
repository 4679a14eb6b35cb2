/*
 * Feeds single links through `readZelvaneTap` and compares the request read from each, one row per
 * way a topic may write a link.
 */
import { readHtml } from '../../toolkit/html/read-html';
import { readZelvaneTap, type ZelvaneTap } from './topic-taps';

describe('a tap in a topic', () => {
  // The topic on the page is "1", so a link to "7" leads to another topic. Ids come out as text,
  // as in "5" from `[5]`; a link without words takes a fallback title, and a bare "#" leads
  // nowhere.
  it.each<[html: string, tap: ZelvaneTap | null]>([
    ['<b>word</b>', null],
    ['<a data-topic-id="7"> Gout </a>', { kind: 'topic', contentId: '7', title: 'Gout', section: undefined }],
    ['<a data-topicid="7"></a>', { kind: 'topic', contentId: '7', title: 'UpToDate topic', section: undefined }],
    [`<a onclick="openSection({sectionName: 'H2'})">above</a>`, { kind: 'place', name: 'H2' }],
    ['<a class="graphic" onclick="viewGraphic({contentIds: [5]})"> </a>', { kind: 'graphics', title: 'Table', ids: ['5'] }],
    ['<a class="graphic" data-content-id="5">table 1</a>', { kind: 'graphics', title: 'table 1', ids: ['5'] }],
    ['<a class="grade" data-content-id="6">Grade 1B</a>', { kind: 'graphics', title: 'Grade 1B', ids: ['6'] }],
    ['<a href="mailto:a@b.example">us</a>', { kind: 'outside', url: 'mailto:a@b.example' }],
    ['<a href="#H3">below</a>', { kind: 'place', name: 'H3' }],
    ['<a href="#">nowhere</a>', { kind: 'nothing' }],
  ])('%s', (html, tap) => expect(readZelvaneTap(readHtml(html).body.firstElementChild!, '1')).toEqual(tap));
});
