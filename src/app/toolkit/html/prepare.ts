import { showSectionBodies } from '../chapter-layout/accordions';
import { stripColourStyles } from './colour-styles';
import { wrapInlineReferences } from './inline-references';
import { giveReferenceIds, markContentLinks, markOutlineLinks } from './mark-links';
import { rebuildOxfordSimpleLists } from './oxford-lists';
import { readHtml } from './read-html';
import { sanitiseRead } from './sanitise';
import { decorateVideoLinks, decorateVideoPlayers } from './video-marks';

const active = 'script, iframe, object, embed';

/** Buttons by which the publisher's site offers its own files. */
const publisherDownloads = [
  'a.download-slide',
  '.downloadImagesppt',
  '.js-download-images-ppt',
  '.st-download-images-ppt',
  'a.js-download-all-images-link',
  'a[href*="DownloadImage.aspx"]',
  'a[href*="/DownloadFile/"]',
].join();

/*
 * The three ways by which HTML from publishers gets ready for our pages. What the click scripts say is written into
 * attributes before the sanitiser, always the last step, takes the scripts away. Preparing prepared HTML changes nothing.
 */

/** The body of an article. A reader adds what its kind of book needs before everything is cleaned. */
export function prepareContentHtml(html: string, complete: (article: Document) => void = () => {}): string {
  const document = readHtml(html);
  remove(document, active);
  remove(document, publisherDownloads);
  decorateVideoPlayers(document);
  decorateVideoLinks(document);
  rebuildOxfordSimpleLists(document);
  markContentLinks(document);
  giveReferenceIds(document);
  stripColourStyles(document);
  showSectionBodies(document);
  complete(document);
  return sanitiseRead(wrapInlineReferences(wrapInlineReferences(document.body.innerHTML, 'grade'), 'graphic'));
}

/** The panel of a figure, table or video. Its links stay unmarked. */
export function sanitizeGraphicHtml(html: string): string {
  const document = readHtml(html);
  remove(document, active);
  decorateVideoPlayers(document);
  stripColourStyles(document);
  return sanitiseRead(document.body.innerHTML);
}

/** The list of section links beside or above an article. */
export function prepareOutlineHtml(html: string, currentContentId: string): string {
  const document = readHtml(html);
  markOutlineLinks(document, currentContentId);
  stripColourStyles(document);
  return sanitiseRead(document.body.innerHTML);
}

function remove(document: Document, selector: string): void {
  for (const element of document.querySelectorAll(selector)) element.remove();
}
