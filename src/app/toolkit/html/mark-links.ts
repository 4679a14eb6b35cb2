/*
 * Turns what a link asks for into data attributes, so that a tap can be answered without the click
 * script. For the links of an article, a classifier's target and the ids found in the script are
 * collected first, then several writers put them on the anchor, the later ones respecting or
 * replacing what the earlier ones wrote. Nothing is kept outside the document. Reference items
 * take their ids from the marked links, so they come after the marking; outlines have a shorter
 * way of their own with another classifier.
 */
import { classifyContentLink, type ContentLinkTarget } from '../links/classify-link';
import { classifyOutlineLink } from '../links/classify-outline-link';
import { lexiReferenceIdsOf, scriptDrugId } from '../links/click-script';
import { isOpenable, normalizeExternalUrl, scriptExternalLink } from '../links/external-url';
import { fragmentIdOf, isOnlyName, linkElements, splitList } from '../links/link-attributes';
import { textOf } from './element-text';

/**
 * Writes into every link of an article what a tap on it asks for, and takes its click script away. Reading the
 * marked link gives the same answer as reading it before.
 */
export function markContentLinks(root: Document): void {
  for (const anchor of root.querySelectorAll(linkElements)) if (!isPlace(anchor)) markContentLink(anchor);
}

/** An anchor that only names its place: as a link, the keyboard would stop at something that nobody sees. */
function isPlace(anchor: Element): boolean {
  if (anchor.matches('[href], [onclick]')) return false;
  // An anchor around a picture has no text but is not empty: its child element counts.
  const isEmpty = !anchor.firstElementChild && !textOf(anchor);
  return isEmpty || isOnlyName(anchor);
}

/**
 * The order matters: script, target and ids are read while onclick is still there, and the
 * fragment before writeAddress may replace href by "#".
 */
function markContentLink(anchor: Element): void {
  const script = anchor.getAttribute('onclick');
  const target = classifyContentLink(anchor);
  const drugId = scriptDrugId(script);
  const lexiRefIds = lexiReferenceIdsOf(anchor);
  anchor.removeAttribute('onclick');
  anchor.classList.add('content-link');
  const fragmentId = fragmentIdOf(anchor);

  if (drugId) {
    anchor.setAttribute('data-mh-drug-id', drugId);
    anchor.classList.add('drugLink');
  }
  writeAddress(anchor, normalizeExternalUrl(scriptExternalLink(script) ?? ''), fragmentId);
  writeOxfordSection(anchor);
  writeModalSource(anchor);
  // Only a fallback: a fragment from the address, the section or the modal source has been written
  // by now and wins.
  if (target.fragmentId && !anchor.getAttribute('data-fragment-id')) write(anchor, 'data-fragment-id', target.fragmentId);
  writeTarget(anchor, target, fragmentId);
  if (script?.includes('contributors')) write(anchor, 'data-open-contributors', 'true');
  write(anchor, 'data-lexi-ref-ids', lexiRefIds.join(','));
}

/**
 * The first match decides: an address from the script goes before the link's own href, and a web
 * address before a fragment. Mail and telephone links keep their href and get no mark here.
 */
function writeAddress(anchor: Element, externalUrl: string, fragmentId: string | null): void {
  const href = anchor.getAttribute('href') ?? '';
  if (externalUrl) {
    anchor.setAttribute('href', externalUrl);
    leadOutside(anchor, externalUrl);
  } else if (/^(https?:)?\/\//i.test(href)) {
    leadOutside(anchor, href);
  } else if (/^(mailto|tel):/.test(href)) {
    return;
  } else if (fragmentId) {
    stayInApp(anchor, fragmentId);
  } else {
    dropDeadAddress(anchor);
  }
}

/**
 * The opened page gets neither a handle on this window nor a referrer.
 */
function leadOutside(anchor: Element, url: string): void {
  anchor.setAttribute('data-external-url', url);
  anchor.setAttribute('target', '_blank');
  anchor.setAttribute('rel', 'noopener noreferrer');
}

function stayInApp(anchor: Element, fragmentId: string): void {
  anchor.setAttribute('data-fragment-id', fragmentId);
  anchor.setAttribute('href', '#');
}

/** A link without an address that may be followed is still a link to the reader. */
function dropDeadAddress(anchor: Element): void {
  const href = anchor.getAttribute('href');
  if (!href || !isOpenable(href)) anchor.setAttribute('href', '#');
}

/**
 * Runs after writeAddress and replaces its href and fragment. A section id ending in "-chapter-12"
 * also gives the chapter "12"; without such a number that attribute is left out.
 */
function writeOxfordSection(anchor: Element): void {
  const section = anchor.getAttribute('legacysectionid')?.trim();
  if (!section) return;
  stayInApp(anchor, section);
  write(anchor, 'data-oxford-chapter', /-chapter-(\d+)/i.exec(section)?.[1]);
}

function writeModalSource(anchor: Element): void {
  const source = anchor.getAttribute('data-modal-source-id')?.trim();
  // A source "tab1" becomes the fragment "jumplink-tab1", unless an earlier step has written a
  // fragment.
  if (source && !anchor.getAttribute('data-fragment-id')) stayInApp(anchor, `jumplink-${source}`);
}

function writeTarget(anchor: Element, target: ContentLinkTarget, fragmentId: string | null): void {
  write(anchor, 'data-graphic-ids', target.graphicIds?.join(','));
  write(anchor, 'data-grade-content-id', target.gradeContentId);
  write(anchor, 'data-section-name', target.sectionName);
  write(anchor, 'data-abstract-numbers', target.abstractNumbers?.join(','));
  if (target.openContributors) write(anchor, 'data-open-contributors', 'true');
  // A link whose own address names a place gets no content id. The fragment meant here is the one
  // read from the anchor, not one added from a section or modal source.
  if (fragmentId) return;
  // The topic id stands in only where the classifier found neither kind of content id, so the
  // grade id written above is not overwritten below.
  const topicId = target.contentId || target.gradeContentId ? null : anchor.getAttribute('data-topicid');
  write(anchor, 'data-content-id', target.contentId ?? topicId);
  if (anchor.classList.contains('grade')) write(anchor, 'data-grade-content-id', topicId);
}

function write(element: Element, name: string, value: string | null | undefined): void {
  // Empty values leave an existing attribute alone; an empty list joins to an empty string and so
  // writes nothing.
  if (value) element.setAttribute(name, value);
}

/** Items of the reference list get the ids by which citations find them. */
export function giveReferenceIds(root: Document): void {
  // Items with an id keep it. Of several abstract numbers the first counts: 3 gives "reference-3".
  for (const item of root.querySelectorAll('#reference > li:not([id])')) {
    const numbers = item.querySelector('a[data-abstract-numbers], a.abstract_t')?.getAttribute('data-abstract-numbers');
    const [first] = splitList(numbers ?? '');
    if (first) item.id = `reference-${first}`;
  }
}

/** The same for the links of an article's outline. */
export function markOutlineLinks(root: Document, currentContentId: string): void {
  for (const anchor of root.querySelectorAll(linkElements)) {
    // Has to come before onclick is removed and the address is dropped.
    const target = classifyOutlineLink(anchor, currentContentId);
    anchor.removeAttribute('onclick');
    anchor.classList.add('outline-link');
    dropDeadAddress(anchor);
    write(anchor, 'data-graphic-ids', target.graphicIds?.join(','));
    const place = target.sectionName ?? target.fragmentId;
    if (place) {
      writeOutlinePlace(anchor, place, target.sectionName ? 'data-section-name' : 'data-fragment-id');
    } else if (target.contentId !== currentContentId) {
      // A link to the article already open, without a place in it, gets no content id.
      write(anchor, 'data-content-id', target.contentId);
    }
  }
}

/**
 * The place is written under both names, but a twin that already has a value keeps it. The content
 * id goes, so the link asks for a place and not for an article.
 */
function writeOutlinePlace(anchor: Element, place: string, source: 'data-section-name' | 'data-fragment-id'): void {
  const twin = source === 'data-section-name' ? 'data-fragment-id' : 'data-section-name';
  anchor.setAttribute(source, place);
  if (!anchor.getAttribute(twin)) anchor.setAttribute(twin, place);
  anchor.removeAttribute('data-content-id');
}
