/*
 * Runs the shared cases through `htmlToPlainText`; the description of a case is the message when
 * it fails.
 */
import assert from 'node:assert/strict';
import { it } from 'node:test';
import { plainTextCases } from '../../src/app/toolkit/html/plain-text.cases.ts';
import { htmlToPlainText } from './plain-text.ts';

it('programs without a page read what the app reads', () => {
  for (const [what, html, text] of plainTextCases) assert.equal(htmlToPlainText(html), text, what);
});
