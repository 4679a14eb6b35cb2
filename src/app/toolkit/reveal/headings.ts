import { foldText } from '../../core/text/fold-text';
import { readHtml } from '../html/read-html';
import { decodePart } from '../links/percent-encoding';
import { findNamedAnchor } from './named-anchor';

export interface HeadingIdOptions {
  /** The id that the heading of `labelHint` takes. */
  targetId?: string;
  labelHint?: string;
  /** The article's outline: its links name the headings. */
  outlineHtml?: string;
}

interface Heading {
  element: Element;
  text: string;
}

/** An Oxford chapter's title is no heading of its own: it is as good as the top of the page. */
const headings = 'h1:not(.oxford-chapter-title), h2, h3, h4, .oxford-section-title, .section-title, .mhmedical-accordion__title';

/** Whatever else publishers write the titles of sections with. */
const titles = `${headings}, h5, h6, .h1, .h2, .h3, .h4, .headingAnchor`;
const outlineLinks = 'a[href^="#"], a[data-section-name], a[data-fragment-id]';

/**
 * A title as it is compared, by its letters alone: "10⁹/L" is 10^9/L in one place, and 109/L in links and bookmarks that
 * were made from its bare text.
 */
export function normalizeHeadingText(text: string | null | undefined): string {
  return foldText(text ?? '')
    .normalize('NFKC')
    .replace(/[\s^[\]]+/g, '');
}

/** The section with exactly this title; else the first heading that goes on from it, or is its beginning. */
export function findHeadingByText(label: string, root: ParentNode): Element | null {
  return findTitledHeading(label, root) ?? findAlike(readHeadings(root), label);
}

export function findTitledHeading(title: string, root: ParentNode): Element | null {
  return findTitled(readHeadings(root, titles), title);
}

function readHeadings(root: ParentNode, selector = headings): Heading[] {
  return [...root.querySelectorAll(selector)].map((element) => ({
    element,
    text: normalizeHeadingText(element.textContent),
  }));
}

function findTitled(list: readonly Heading[], label: string): Element | null {
  const wanted = normalizeHeadingText(label);
  return (wanted && list.find(({ text }) => text === wanted)?.element) || null;
}

function findAlike(list: readonly Heading[], label: string): Element | null {
  const wanted = normalizeHeadingText(label);
  if (!wanted) return null;
  return list.find(({ text }) => text && (text.startsWith(wanted) || wanted.startsWith(text)))?.element ?? null;
}

/** Gives the headings of a chapter the ids by which its outline and the routes name them. */
export function assignHeadingIds(root: ParentNode, { targetId, labelHint, outlineHtml }: HeadingIdOptions): void {
  const list = readHeadings(root);
  const titled = readHeadings(root, titles);
  const named = new Set<Element>();
  const isFree = ({ element }: Heading) => !named.has(element);
  const links = outlineHtml?.trim() ? [...readHtml(outlineHtml).querySelectorAll(outlineLinks)] : [];
  const names = [
    { label: labelHint ?? '', id: targetId?.trim() ?? '' },
    ...links.map((link) => ({ label: link.textContent, id: targetOf(link) })),
  ];
  // All exact titles first: "Dose in renal failure" must not take the heading "Dose" from its own entry.
  for (const find of [findTitled, findAlike]) {
    for (const { label, id } of names) {
      if (!id || hasPlace(root, id)) continue;
      const heading = find((find === findTitled ? titled : list).filter(isFree), label);
      if (!heading) continue;
      heading.id = id;
      named.add(heading);
    }
  }
  list.forEach(({ element }, place) => {
    if (!element.id.trim()) element.id = `ox-h-${place + 1}`;
  });
}

/** Most sections carry the id themselves, around their heading or before it. */
function hasPlace(root: ParentNode, id: string): boolean {
  return !!root.querySelector(`#${CSS.escape(id)}`) || !!findNamedAnchor(id, root);
}

export function assignHeadingIdsInHtml(html: string, outlineHtml: string): string {
  if (!html.trim()) return html;
  const document = readHtml(html);
  assignHeadingIds(document, { outlineHtml });
  return document.body.innerHTML;
}

function targetOf(link: Element): string {
  const href = link.getAttribute('href') ?? '';
  return (
    (/^#./s.test(href) && decodePart(href.slice(1)).trim()) ||
    link.getAttribute('data-fragment-id')?.trim() ||
    link.getAttribute('data-section-name')?.trim() ||
    ''
  );
}
