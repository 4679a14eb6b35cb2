import { openExternalUrl } from '../../core/links/open-external-url';
import { goOnFrom } from '../../core/ui/go-on-from';
import { openClosedParts } from '../html/closed-parts';
import { escapeHtml } from '../html/escape-html';
import { fitImageMaps } from '../html/image-maps';
import { markContentLinks } from '../html/mark-links';
import { readHtml } from '../html/read-html';
import { sanitiseHtml } from '../html/sanitise';
import { fragmentIdOf } from '../links/link-attributes';
import { findFragmentTarget } from '../reveal/find-target';

export interface FramedArticle {
  html: string;
  /** Its own styles have colours for the night, too. */
  followsTheme: boolean;
}

/**
 * A whole document made fit to be read in a frame that shares the app's origin: its own styles stay, nothing in it can run.
 * Its links ask for a window, which the frame may not open: before anybody follows them, they lead to no other document.
 */
export function framedArticle(document: string, theme: string): FramedArticle {
  const source = readHtml(document, true);
  const styles = [...source.querySelectorAll('style')].map(({ textContent }) => textContent).join('\n');
  const followsTheme = /color-scheme:[^;}]*\bdark\b/.test(styles);
  markContentLinks(source);
  source.querySelectorAll('a, area').forEach((link) => link.setAttribute('target', '_blank'));
  const { documentElement: root, body } = source;
  const html = `<!doctype html>
<html${attributesOf(root)}${followsTheme ? ` style="color-scheme: ${theme}"` : ''}>
<head>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="script-src 'none'; object-src 'none'; frame-src 'none'">
<style>:where(img) { background: #fff }
${styles.replaceAll('</', '<\\/')}</style>
</head>
<body${attributesOf(body)}>${sanitiseHtml(body.innerHTML)}</body>
</html>`;
  return { html, followsTheme };
}

const attributesOf = (element: Element) =>
  ['lang', 'dir', 'class'].map((name) => ` ${name}="${escapeHtml(element.getAttribute(name) ?? '')}"`).join('');

/** Does for a shown article what its scripts would have done, and opens it at a place that was asked for. */
export function serveArticle(page: Document, place = ''): void {
  openClosedParts(page.body);
  fitImageMaps(page.body);
  page.addEventListener('click', (event) => followLink(event, page));
  reveal(page, place);
}

/** Left to itself, a link within the article would load the app into its frame: the two share their address. */
function followLink(event: Event, page: Document): void {
  // Elements of a frame are none of this window's.
  const link = (event.target as Element | null)?.closest?.('a, area');
  if (!link) return;
  event.preventDefault();
  const place = fragmentIdOf(link);
  if (place) reveal(page, place);
  else void openExternalUrl(link.getAttribute('href'));
}

function reveal(page: Document, place: string): void {
  const target = place && findFragmentTarget(place, page.body);
  if (!target) return;
  goOnFrom(target);
  target.scrollIntoView();
}
