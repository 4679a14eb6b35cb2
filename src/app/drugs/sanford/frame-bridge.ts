/*
 * Turns messages about tapped links into navigation within the guide or into a window outside it.
 * One listener on the window takes them from the app's own page and from its iframes, then hands
 * them to followInside or openOutside. Both compare the target with the last one of the same type
 * and store the new one only when they act on it, so a refused message never delays a later one.
 */
import type { Router } from '@angular/router';
import { openExternalUrl, openableUrl, openUrlInNewWindow } from '../../core/links/open-external-url';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { sanfordFolderKey } from '../../library/drug-references/drug-books';
import { sanfordRoutePath } from '../../library/drug-references/drug-routes';
import { decodeSanfordTrail, encodeSanfordTrail } from '../../library/drug-references/sanford-trail';
import { filledQuery } from '../../toolkit/links/reader-routes';
import { parseSanfordQuery, sanfordContentPath } from './guide-address';
import { recordSanfordSection } from './section-stack';
import { contentTexts, frameTexts } from './texts';

/** What pages of the guide tell the app when a link is tapped. */
export type GuideMessage =
  { type: 'sanford-navigate'; uuid?: string; urlPath?: string } | { type: 'sanford-external'; url: string };

/** A page and whoever listens on it may both report the same tap. */
const repeatMs = { 'sanford-navigate': 800, 'sanford-external': 2500 } as const;
/** How long a tap counts for browsers. A window of their own uses it up; one that a device opens does not. */
const tapLastsMs = 5000;

let installed = false;
/**
 * Minus infinity makes the time since the last message infinite, so the first message of a type
 * never counts as repeated.
 */
const last: Record<GuideMessage['type'], { target: string; at: number }> = {
  'sanford-navigate': { target: '', at: -Infinity },
  'sanford-external': { target: '', at: -Infinity },
};

/**
 * Just the latest target is kept for each type: a, b, a in quick succession is three targets, not
 * a repeat.
 */
function isRepeated(type: GuideMessage['type'], target: string): boolean {
  const { target: before, at } = last[type];
  return before === target && performance.now() - at < repeatMs[type];
}

/**
 * Anything but a string becomes an empty text, which both handlers turn away.
 */
const trimmed = (value: unknown) => (typeof value === 'string' ? value.trim() : '');

/**
 * Texts shown in the page itself post to their own window; framed pages are found among the
 * iframes of this document, so a frame nested inside another frame is not heard.
 */
function comesFromHere({ source }: MessageEvent): boolean {
  return source === window || [...document.querySelectorAll('iframe')].some((frame) => frame.contentWindow === source);
}

export function installSanfordFrameBridge(router: Router): void {
  if (installed || typeof window === 'undefined') return;
  installed = true;
  window.addEventListener('message', (event) => {
    const message = event.data as Record<string, unknown> | null;
    if (!message || typeof message !== 'object' || !comesFromHere(event)) return;
    if (message['type'] === 'sanford-navigate') followInside(router, trimmed(message['uuid']), trimmed(message['urlPath']));
    if (message['type'] === 'sanford-external') openOutside(trimmed(message['url']));
  });
}

/**
 * An id within a resolveuid path wins over a separately named uuid, and the path is then dropped.
 */
function followInside(router: Router, namedUuid: string, namedPath: string): void {
  const inPath = /\/resolveuid\/([0-9a-f-]+)/i.exec(namedPath)?.[1];
  const [uuid, urlPath] = inPath ? [inPath, ''] : [namedUuid, namedPath];
  if ((!uuid && !urlPath) || !router.url.startsWith(sanfordRoutePath)) return;
  const target = uuid ? `uuid:${uuid}` : `path:${urlPath}`;
  const query = parseSanfordQuery(router.url);
  const shown = query.get('uuid');
  if (isRepeated('sanford-navigate', target) || (uuid && uuid === shown && !urlPath)) return;
  last['sanford-navigate'] = { target, at: performance.now() };
  // This must come before navigating, while router.url still names the page being left.
  recordSanfordSection(router.url);
  const trail = decodeSanfordTrail(query.get('trail'));
  // The page being left joins the trail unless it is already its last entry, so it does not appear
  // twice in a row.
  if (shown && shown !== uuid && trail.at(-1)?.uuid !== shown)
    trail.push({ uuid: shown, title: query.get('pageTitle') ?? contentTexts.usualTitle, openAs: 'content' });
  const queryParams = filledQuery({
    bookId: query.get('bookId'),
    bookTitle: query.get('bookTitle') ?? frameTexts.bookTitle,
    folderName: query.get('folderName') ?? sanfordFolderKey,
    pageTitle: contentTexts.usualTitle,
    offline: query.get('offline') === '1',
    uuid,
    urlPath: uuid ? '' : urlPath,
    trail: encodeSanfordTrail(trail),
  });
  void router.navigate([sanfordContentPath], { queryParams });
}

/** Frames hand over any text, at any time: only a whole web address leads out, and only once after a tap. */
function openOutside(url: string): void {
  if (!openableUrl(url, ['http:', 'https:']) || isRepeated('sanford-external', url)) return;
  const isWeb = isPlainWebBuild();
  // Outside a plain web build the time since the last opening stands in for a used-up tap: a
  // different address 1000 ms later is dropped, one after 5000 ms is not.
  const isUsedUp = !isWeb && performance.now() - last['sanford-external'].at < tapLastsMs;
  if (!navigator.userActivation.isActive || isUsedUp) return;
  last['sanford-external'] = { target: url, at: performance.now() };
  if (isWeb) openUrlInNewWindow(url);
  else void openExternalUrl(url);
}
