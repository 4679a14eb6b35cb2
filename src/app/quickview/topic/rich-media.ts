import { textOf } from '../../toolkit/html/element-text';
import { readHtml } from '../../toolkit/html/read-html';
import { classifyContentLink } from '../../toolkit/links/classify-link';
import { headingElements } from './headings';

/** A table, algorithm or figure that a section links to. */
export interface RichMediaLink {
  id: string;
  label: string;
  kind: 'table' | 'algorithm' | 'graphic';
  graphicId: string;
}

const [mostParts, shortestPart, mostTables, mostLinks] = [8, 35, 4, 12];

/**
 * The first telling paragraphs and entries of a section, within a number of characters of HTML. What says whom or what
 * they are about, a sub-heading or the line before a list, comes along.
 */
export function buildDepth3Snippet(html: string, budget = 2800): string {
  const taken: string[] = [];
  let left = budget;
  let parts = 0;
  let heading = '';
  let lead = '';
  for (const element of readHtml(html).querySelectorAll(`p, li, ${headingElements}`)) {
    if (parts >= mostParts) break;
    if (element.closest('table') || element.parentElement?.closest(`li, ${headingElements}`)) continue;
    const { outerHTML } = element;
    const text = textOf(element);
    if (element.matches(headingElements)) {
      heading = outerHTML;
      lead = '';
      continue;
    }
    const isEntry = element.matches('li, [class*="bulletIndent"]');
    if (!isEntry) lead = '';
    if (!isEntry && text.endsWith(':')) {
      lead = outerHTML;
      continue;
    }
    const part = heading + lead + outerHTML;
    if (text.length < shortestPart || part.length > left) continue;
    taken.push(part);
    parts++;
    left -= part.length;
    heading = lead = '';
  }
  return taken.join('');
}

export function collectRichMedia(html: string): { tables: string; links: RichMediaLink[] } {
  const page = readHtml(html);
  const tables: string[] = [];
  let heading = '';
  for (const element of page.querySelectorAll(`table, ${headingElements}`)) {
    if (element.matches('table')) tables.push(`<div class="zelvane-inline-table">${heading}${element.outerHTML}</div>`);
    else if (!element.closest('table') && !element.parentElement?.closest(headingElements)) heading = element.outerHTML;
  }
  const links = new Map<string, RichMediaLink>();
  for (const anchor of page.querySelectorAll('a')) {
    const label = textOf(anchor);
    const id = graphicOf(anchor);
    if (id && label.length >= 2 && !links.has(id))
      links.set(id, { id, label, kind: richMediaLinkKind(anchor, label), graphicId: id });
  }
  return { tables: tables.slice(0, mostTables).join(''), links: [...links.values()].slice(0, mostLinks) };
}

function graphicOf(anchor: HTMLElement): string | undefined {
  const { graphicIds, gradeContentId, contentId } = classifyContentLink(anchor);
  const named = graphicIds?.[0] ?? gradeContentId ?? anchor.dataset['gradeContentId'];
  return named || (anchor.matches('.graphic') ? anchor.dataset['contentId'] || contentId : undefined);
}

const tableWords = /table|dosing|dose|comparison|criteria|classification|staging|scale|score|monitoring/i;
const algorithmWords = /algorithm|approach|flow\s*chart|decision|pathway|tree|diagram/i;

export function richMediaLinkKind(anchor: Element, label: string): RichMediaLink['kind'] {
  if (anchor.matches('.grade') || tableWords.test(label)) return 'table';
  return algorithmWords.test(label) || anchor.matches('.graphic') ? 'algorithm' : 'graphic';
}
