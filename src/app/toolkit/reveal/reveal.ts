/*
 * Brings a reader to what a link, a citation or a note reference means. Each way in polls the
 * visible page until its finder answers, opens the closed sections around the result, gives it a
 * class for a short time and scrolls to it. Sections are opened before scrolling, since their
 * height moves everything below them. When nothing turns up in time, the page stays as it is.
 */
import { goOnFrom } from '../../core/ui/go-on-from';
import { findInVisiblePage } from '../../core/ui/visible-page';
import { openAncestorAccordions } from '../chapter-layout/accordions';
import type { ContentScroller } from '../reading/content-scroller';
import { prefersStillness, scrollToElement } from '../reading/scroll-to-element';
import { findFragmentTarget, findLexiReferenceElements, findReferenceItem } from './find-target';

/**
 * A try takes two frames and a pause of 40 ms, about 73 ms at 60 frames a second. Sixteen tries
 * thus last about 1.2 seconds, and the ten for references about 0.7.
 */
const targetTries = 16;
const referenceTries = 10;
/** The article may not be laid out yet when its target is asked for. */
const msBetweenTries = 40;
/**
 * Lets opened sections take up their room before the target is measured for scrolling.
 */
const msForAccordions = 30;
const msOfScroll = 350;
/**
 * Counted from before the scroll, so after a scroll of 350 ms about 1850 ms of it are left.
 */
const msOfFlash = 2200;
/** Room above the target, in pixels. */
const offset = 72;
const articleBody = '.content-viewer-body';

/** Shows the element that a name means: opens the sections around it, scrolls to it and lets it flash. */
export async function revealContentTarget(
  id: string,
  scroller?: ContentScroller | null,
  rootSelector = articleBody,
  highlightClass = 'content-target-highlight',
  outlineRoot?: ParentNode | null,
  labelHint?: string,
): Promise<boolean> {
  const target = await keepLooking(targetTries, rootSelector, (root) => findFragmentTarget(id, root, outlineRoot, labelHint));
  if (!target) return false;
  openAncestorAccordions(target);
  await pause(msForAccordions);
  const header = '.mhmedical-accordion__header';
  // A target inside a section's header, or the section itself, is shown by that header, so that
  // the flash does not cover a whole open panel. Anything else is shown as it is.
  const shown =
    target.closest(header) ?? (target.matches('.mhmedical-accordion') ? target.querySelector(header) : null) ?? target;
  flashClass(shown, highlightClass);
  await scrollTo(shown, scroller);
  return true;
}

export async function revealContentSection(
  id: string,
  scroller?: ContentScroller | null,
  rootSelector = articleBody,
  outlineRoot?: ParentNode | null,
  labelHint?: string,
): Promise<void> {
  // Passing undefined keeps the default highlight class; null would replace it.
  await revealContentTarget(id, scroller, rootSelector, undefined, outlineRoot, labelHint);
}

/** Flashes all notes that a link opens, and scrolls to the first of them. */
export async function revealLexiReferences(
  ids: readonly string[],
  scroller?: ContentScroller | null,
  rootSelector = articleBody,
): Promise<boolean> {
  // Without this an empty list would wait through the tries for notes that cannot come.
  if (!ids.length) return false;
  const notes = await keepLooking(referenceTries, rootSelector, (root) => {
    const found = findLexiReferenceElements(ids, root);
    // An empty array counts as true and would end the search, so it becomes null. One note is
    // enough to stop: those still missing are not waited for.
    return found.length ? found : null;
  });
  if (!notes) return false;
  // All sections open before the scroll, as one that opened later could push the first note away.
  notes.forEach(openAncestorAccordions);
  for (const note of notes) flashClass(note, 'reference-highlight');
  await scrollTo(notes[0], scroller);
  return true;
}

/** Shows a citation's item of the reference list. */
export async function revealAbstractReference(
  citation: string,
  scroller?: ContentScroller | null,
  rootSelector = articleBody,
): Promise<void> {
  const item = await keepLooking(referenceTries, rootSelector, (root) => findReferenceItem(citation, root));
  if (!item) return;
  openAncestorAccordions(item);
  flashClass(item, 'reference-highlight');
  await scrollTo(item, scroller);
}

/**
 * Answers the first result that is not empty, or null after the last try.
 */
async function keepLooking<Found>(
  tries: number,
  rootSelector: string,
  find: (root: Element) => Found | null,
): Promise<Found | null> {
  for (let attempt = 0; attempt < tries; attempt++) {
    // The second frame begins after the browser has had its chance to lay out the first.
    await nextFrame();
    await nextFrame();
    // Looked up anew on each try, because the page or its article may only appear in the meantime.
    const root = findInVisiblePage(rootSelector);
    const found = root && find(root);
    if (found) return found;
    await pause(msBetweenTries);
  }
  return null;
}

async function scrollTo(element: Element, scroller?: ContentScroller | null): Promise<void> {
  goOnFrom(element);
  if (scroller) await scrollToElement(element, scroller, () => offset, msOfScroll);
  else element.scrollIntoView({ behavior: prefersStillness() ? 'instant' : 'smooth', block: 'start' });
}

/**
 * The removal is left to a timer, so the caller can scroll while the class is on.
 */
function flashClass(element: Element, className: string): void {
  element.classList.add(className);
  setTimeout(() => element.classList.remove(className), msOfFlash);
}

const nextFrame = () => new Promise((done) => requestAnimationFrame(done));
const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));
