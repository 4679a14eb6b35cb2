import { foldSpaces, foldText } from '../../core/text/fold-text';
import { readHtml } from '../html/read-html';
import { decodePart } from '../links/percent-encoding';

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

export function normalizeHeadingText(text: string | null | undefined): string {
  return foldText(foldSpaces(text ?? ''));
}

/** The first heading that reads as the label, goes on from it, or is its beginning. */
export function findHeadingByText(label: string, root: ParentNode): Element | null {
  return findAmong(readHeadings(root), label);
}

function readHeadings(root: ParentNode): Heading[] {
  return [...root.querySelectorAll(headings)].map((element) => ({
    element,
    text: normalizeHeadingText(element.textContent),
  }));
}

function findAmong(list: readonly Heading[], label: string): Element | null {
  const wanted = normalizeHeadingText(label);
  if (!wanted) return null;
  return list.find(({ text }) => text && (text.startsWith(wanted) || wanted.startsWith(text)))?.element ?? null;
}

/** Gives the headings of a chapter the ids by which its outline and the routes name them. */
export function assignHeadingIds(root: ParentNode, { targetId, labelHint, outlineHtml }: HeadingIdOptions): void {
  const list = readHeadings(root);
  const name = (label: string, id: string) => {
    const heading = id && findAmong(list, label);
    if (heading) heading.id = id;
  };
  name(labelHint ?? '', targetId?.trim() ?? '');
  if (outlineHtml?.trim()) {
    const links = 'a[href^="#"], a[data-section-name], a[data-fragment-id]';
    for (const link of readHtml(outlineHtml).querySelectorAll(links)) name(link.textContent, targetOf(link));
  }
  list.forEach(({ element }, place) => {
    if (!element.id.trim()) element.id = `ox-h-${place + 1}`;
  });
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
