import { textOf } from '../../toolkit/html/element-text';
import { plainTextOf } from '../../toolkit/html/plain-text';
import { onOneLine } from '../../toolkit/html/plain-text-writer';
import { readHtml } from '../../toolkit/html/read-html';
import { cleanHeadingLabel, headingElements } from './headings';
import { doNotMissPattern } from './terms';

/** One paragraph or list entry of a section as plain text. */
export interface TopicBullet {
  text: string;
  /** It says what must not be missed. */
  flag: boolean;
  /** The sub-heading that it stands under. */
  heading?: string;
  /** A boxed warning, whole. Nothing goes before it. */
  isBoxed?: true;
}

const longest = 420;
const entryPattern = /\bbulletIndent(\d)/;

/** How deep an entry stands in lists; 0 for a paragraph. */
function depthOf(element: Element): number {
  const indent = entryPattern.exec(element.className);
  if (indent) return Number(indent[1]);
  let depth = 0;
  for (let list = element.closest('ul, ol'); list; list = list.parentElement?.closest('ul, ol') ?? null) depth++;
  return depth;
}

/** The element's own words: entries of a list within it speak for themselves. */
function ownText(element: Element): string {
  const own = element.cloneNode(true) as Element;
  for (const list of own.querySelectorAll('ul, ol')) list.remove();
  return onOneLine(plainTextOf(own))
    .replace(/^[\s●•▪◦○–—]+/, '')
    .trim();
}

/**
 * Short texts out of a section, in its order. An entry of a list carries what leads to it: "Verapamil" under "Do not
 * use with:" would read as advice. A paragraph needs `minLength` letters; an entry may be one word and still be the
 * contraindication that matters.
 */
export function extractBullets(html: string, max = 12, minLength = 40): TopicBullet[] {
  const { body } = readHtml(html);
  const bullets: TopicBullet[] = [];
  const taken = new Set<string>();
  let heading = '';
  /** What leads to entries, by their depth: a paragraph with a colon, then the entries around them. */
  let leads: string[] = [];
  for (const element of body.querySelectorAll(`li, p, ${headingElements}`)) {
    if (bullets.length >= max) break;
    if (element.closest('table, [data-nosnippet]') || element.parentElement?.closest(headingElements)) continue;
    if (element.matches(headingElements)) {
      heading = cleanHeadingLabel(textOf(element), 70);
      leads = [];
      continue;
    }
    const isWithinEntry = element.matches('p') && !!element.closest('li');
    const own = isWithinEntry || element.querySelector(headingElements) ? '' : ownText(element);
    if (!own) continue;
    const depth = depthOf(element);
    const text = [...leads.slice(0, depth).filter(Boolean), own].reduce(joinLead);
    leads = [...leads.slice(0, depth)];
    leads[depth] = depth || own.endsWith(':') ? own : '';
    const isTooShort = !depth && text.length < minLength;
    if (own.endsWith(':') || isTooShort || text.length > longest || taken.has(`${heading}|${text}`)) continue;
    taken.add(`${heading}|${text}`);
    bullets.push({ text, flag: doNotMissPattern.test(text), ...(heading && { heading }) });
  }
  return bullets;
}

/** Whether a section has texts that are no short ones. */
export const hasLongText = (html: string): boolean =>
  [...readHtml(html).querySelectorAll('p, li')].some(
    (element) => !!element.closest('table') || ownText(element).length > longest,
  );

const joinLead = (before: string, next: string) => `${before}${/[.:;]$/.test(before) ? '' : ':'} ${next}`;
