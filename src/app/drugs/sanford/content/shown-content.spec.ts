/*
 * Runs offlineContentOf over a table of package answers and checks whether it picks a tool, a page
 * or an article, on a phone and in the shell, or which failure text it gives when nothing can be
 * shown.
 */
import type { SanfordPreparedContent } from '../offline-content.service';
import type { SanfordRenderedContent } from '../sanford-records';
import { contentTexts as texts } from '../texts';
import { offlineContentOf, type ShownContent } from './shown-content';

const html = '<p>Text</p>';
/**
 * No frame can show this form. Where it is the only tool address, the phone row must fail even
 * though html is there.
 */
const inPackage = 'sanford-asset://sanford/guide/tool.html';
const [tool, page] = ['http://phone.example/tool', 'http://phone.example/page'];

it.each<[string, boolean, SanfordRenderedContent, Partial<SanfordPreparedContent>, ShownContent | string]>([
  ['a text on a phone', true, { html }, { html }, { kind: 'article', html }],
  ['a document on a phone, never framed', true, { html }, { html, documentFrameUrl: page }, { kind: 'article', html }],
  ['a document without its text', true, {}, { documentFrameUrl: page }, { kind: 'page', address: page }],
  ['a tool on a phone', true, { html, toolUrl: inPackage }, { toolUrl: tool }, { kind: 'tool', address: tool }],
  ['a tool that the phone cannot serve', true, { html, toolUrl: inPackage }, { html, toolUrl: inPackage }, texts.offlineFailed],
  ['nothing on a phone', true, {}, {}, texts.offlineFailed],
  ['a document in the shell', false, { html }, { html, documentFrameUrl: page }, { kind: 'page', address: page }],
  ['a tool in the shell', false, { html }, { toolUrl: tool, isToolFrame: true }, { kind: 'tool', address: tool }],
  ['a tool without an address', false, {}, { toolUrl: inPackage, isToolFrame: true }, texts.offlineToolFailed],
])('shows %s', (_, isPhone, answer, prepared, expected) => {
  // The spread comes last, so a row that sets isToolFrame overrides the false.
  expect(offlineContentOf(isPhone, answer, { isToolFrame: false, ...prepared })).toEqual(expected);
});
