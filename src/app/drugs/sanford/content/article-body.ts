import { stripColourStyles } from '../../../toolkit/html/colour-styles';
import { readHtml } from '../../../toolkit/html/read-html';

const neverShown = 'base, script, style, link, noscript';
/** Where publishers' pages keep their text, the likeliest place first. */
const bodies = [
  '#content',
  '#content-core',
  '.documentContent',
  '#main-content',
  '[role="main"]',
  '#viewlet-above-content',
] as const;
const surroundings = ['top', 'header', 'footer', 'colophon', 'personaltools', 'searchbox', 'globalnav']
  .map((name) => `#portal-${name}`)
  .join(', ');

/** The text of a whole page of the guide, without what stands around it. */
export function extractArticleBody(html: string): string {
  const page = readHtml(html);
  page.querySelectorAll(neverShown).forEach((element) => element.remove());
  const body = bodies.map((place) => page.querySelector(place)).find(Boolean) ?? page.body;
  body.querySelectorAll(surroundings).forEach((element) => element.remove());
  stripColourStyles(page);
  return body.innerHTML.trim() || page.body.innerHTML;
}
