/*
 * Rewrites the links of publishers' chapters so that they carry what the app navigates by: a
 * chapter number, the content id of an article, or the id of a fragment. One function works on an
 * HTML string before translation and stores chapter numbers as attributes. The other two change a
 * parsed article in place, with a map from chapter numbers to articles. The stored number is also
 * something the chapter selector looks for, so a marked link is found again after its words have
 * changed.
 */
import type { Pieces } from '../../core/ui/in-pieces';
import { readLongHtml } from '../html/read-html';
import { chapterNumberOfLink, oxfordChapterNumberOfLink, type ChapterContentMap } from './chapter-map';
import { linkMentionsInPieces } from './figure-mentions';

const chapterReferences = 'a.ChapterRef, a[href*="content.aspx"], a[href*="legacysectionid="], a[data-mhmedical-chapter]';

const mayNameTargets = /ChapterRef|content\.aspx|legacysectionid=|(figure|table)Section|inlineFigure/i;

/**
 * For a copy that is translated: what only English words link to a chapter, a figure or a table stays linked, whatever
 * the translator calls it.
 */
export function* markNamedTargets(html: string): Pieces<string> {
  // HTML without any of these names is returned as the same string, neither parsed nor serialised
  // again.
  if (!mayNameTargets.test(html)) return html;
  const { body } = yield* readLongHtml(html);
  for (const anchor of body.querySelectorAll(chapterReferences)) {
    const number = chapterNumberOfLink(anchor);
    if (number) anchor.setAttribute('data-mhmedical-chapter', String(number));
  }
  yield* linkMentionsInPieces(body);
  return body.innerHTML;
}

/** Links of a McGraw Hill chapter to other chapters become links to the app's own articles. */
export function linkChapterReferences(root: Element, chapters: ChapterContentMap): void {
  if (!chapters.size) return;
  for (const anchor of root.querySelectorAll(chapterReferences)) {
    // A link that already has an article keeps it. The number has to be read before stayInApp
    // replaces the address it may come from.
    const number = anchor.getAttribute('data-content-id') ? null : chapterNumberOfLink(anchor);
    const chapter = number && chapters.get(number);
    if (!chapter) continue;
    anchor.classList.add('ChapterRef');
    anchor.setAttribute('data-mhmedical-chapter', String(number));
    anchor.setAttribute('data-content-id', chapter.contentId);
    stayInApp(anchor);
  }
}

/** Links of an Oxford chapter to its sections, figures and other chapters name their targets as our readers look for them. */
export function rewriteOxfordLinks(root: Element, chapters: ChapterContentMap): void {
  const ids = new Set([...root.querySelectorAll('[id]')].map((element) => element.id));
  for (const element of root.querySelectorAll('[data-id]')) ids.add(element.getAttribute('data-id')!);
  // An empty id is never here, so a link without a section is treated as leading out of the
  // article.
  const isHere = (id: string) => id !== '' && (ids.has(id) || ids.has(`jumplink-${id}`));

  for (const anchor of root.querySelectorAll('a.xref-sec, a.sectionLink, a.js-xref-sec')) {
    const href = anchor.getAttribute('href')?.trim() ?? '';
    if (!/^#./s.test(href)) continue;
    anchor.setAttribute('data-fragment-id', href.slice(1));
    anchor.classList.add('content-link');
  }

  for (const anchor of root.querySelectorAll('a.xref-fig, a[data-modal-source-id]')) {
    const source = anchor.getAttribute('data-modal-source-id')?.trim();
    if (!source) continue;
    const jumpLink = `jumplink-${source}`;
    // The jumplink form wins when it is present and also when neither form is. The bare id is used
    // just when it alone exists, as for "f4" without "jumplink-f4".
    anchor.setAttribute('data-fragment-id', isHere(jumpLink) || !isHere(source) ? jumpLink : source);
    anchor.setAttribute('href', '#');
    anchor.classList.add('content-link');
  }

  for (const anchor of root.querySelectorAll(
    'a.related-object, a.js-related-object, a[legacysectionid], a[data-oxford-chapter]',
  )) {
    const section = anchor.getAttribute('legacysectionid')?.trim() || anchor.getAttribute('data-fragment-id')?.trim() || '';
    if (section) anchor.setAttribute('data-fragment-id', section);
    leadToOxfordChapter(anchor, chapters, isHere(section));
    stayInApp(anchor);
  }
}

function leadToOxfordChapter(anchor: Element, chapters: ChapterContentMap, sectionIsHere: boolean): void {
  const number = oxfordChapterNumberOfLink(anchor);
  if (number === null) return;
  anchor.setAttribute('data-oxford-chapter', String(number));
  const chapter = chapters.get(number);
  // With the section in the open article, a content id would lead away from it, so it is removed.
  // When the chapter is not in the map, a content id already there is left alone.
  if (chapter && sectionIsHere) anchor.removeAttribute('data-content-id');
  else if (chapter) anchor.setAttribute('data-content-id', chapter.contentId);
}

function stayInApp(anchor: Element): void {
  anchor.setAttribute('href', '#');
  anchor.classList.add('content-link');
  // A target such as "_blank" would open the link outside the current page.
  anchor.removeAttribute('target');
}
