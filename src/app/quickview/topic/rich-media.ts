/*
 * Rebuilds small pieces of HTML from a section: a snippet of its first telling texts, its tables
 * with what introduces them, and a list of the graphics it links to. Snippet and tables both start
 * from `readTopicTexts`, and `writePart` turns headings, leads and texts back into markup. Links
 * are read from the anchors of the same HTML.
 */
import { escapeHtml } from '../../toolkit/html/escape-html';
import { textOf } from '../../toolkit/html/element-text';
import { readHtml } from '../../toolkit/html/read-html';
import { classifyContentLink } from '../../toolkit/links/classify-link';
import { readTopicTexts, type TopicText } from './topic-texts';

/** A table, algorithm or figure that a section links to. */
export interface RichMediaLink {
  id: string;
  label: string;
  kind: 'table' | 'algorithm' | 'graphic';
  graphicId: string;
}

const [mostParts, shortestPart, mostLinks] = [8, 35, 12];

/**
 * The first telling paragraphs and entries of a section, within a number of characters of HTML. What says whom or what
 * they are about, the headings over them and the texts that lead to them, comes along once.
 */
export function buildDepth3Snippet(html: string, budget = 2800): string {
  // Holds the objects themselves, not their words: two headings that read alike but are separate
  // objects are both written.
  const written = new Set<unknown>();
  const taken: string[] = [];
  let left = budget;
  for (const text of readTopicTexts(html)) {
    if (taken.length >= mostParts) break;
    if (text.kind === 'table' || written.has(text) || (text.text.length < shortestPart && !text.flag)) continue;
    const context = [...text.headings, ...text.leads].filter((one) => !written.has(one));
    const part = [...context, text].map(writePart).join('');
    // Too long a part is passed over and the search goes on: with 300 left, one of 400 is skipped
    // and a later one of 250 still fits. The context of the skipped part is not marked as written,
    // so the next text under it can bring it along.
    if (part.length > left) continue;
    taken.push(part);
    left -= part.length;
    for (const one of [...context, text]) written.add(one);
  }
  return taken.join('');
}

function writePart(part: TopicText | TopicText['headings'][number]): string {
  if (!('kind' in part)) return headingHtml(part.text, part.level);
  if (part.kind !== 'entry') return `<p>${part.html}</p>`;
  // An entry with two entries among its leads gets three nested lists, so it keeps its depth even
  // where they are not written again.
  const depth = 1 + part.leads.filter(({ kind }) => kind === 'entry').length;
  return `${'<ul>'.repeat(depth)}<li>${part.html}</li>${'</ul>'.repeat(depth)}`;
}

export const headingHtml = (text: string, level: number) =>
  `<p class="headingAnchor"><span class="h${Math.min(level, 3)}">${escapeHtml(text)}</span></p>`;

/** Every table, below what stands over it, and the first links. */
export function collectRichMedia(html: string): { tables: string[]; links: RichMediaLink[] } {
  const tables = readTopicTexts(html)
    .filter(({ kind }) => kind === 'table')
    .map(({ headings, leads, html: table }) => {
      const context = [...headings, ...leads].map(writePart).join('');
      return `<div class="zelvane-inline-table">${context}${table}</div>`;
    });
  const links = new Map<string, RichMediaLink>();
  for (const anchor of readHtml(html).querySelectorAll('a')) {
    const label = textOf(anchor);
    const id = graphicOf(anchor);
    // The first anchor with a usable label counts, so a link without words does not keep out a
    // later one to the same graphic.
    if (id && label.length >= 2 && !links.has(id))
      links.set(id, { id, label, kind: richMediaLinkKind(anchor, label), graphicId: id });
  }
  return { tables, links: [...links.values()].slice(0, mostLinks) };
}

function graphicOf(anchor: HTMLElement): string | undefined {
  const { graphicIds, gradeContentId, contentId } = classifyContentLink(anchor);
  const named = graphicIds?.[0] ?? gradeContentId ?? anchor.dataset['gradeContentId'];
  return named || (anchor.matches('.graphic') ? anchor.dataset['contentId'] || contentId : undefined);
}

const tableWords = /table|dosing|dose|comparison|criteria|classification|staging|scale|score|monitoring/i;
const algorithmWords = /algorithm|approach|flow\s*chart|decision|pathway|tree|diagram/i;

/**
 * Words for tables win over those for algorithms: "Dosing algorithm" is a table. A `.graphic` with
 * neither counts as an algorithm.
 */
export function richMediaLinkKind(anchor: Element, label: string): RichMediaLink['kind'] {
  if (anchor.matches('.grade') || tableWords.test(label)) return 'table';
  return algorithmWords.test(label) || anchor.matches('.graphic') ? 'algorithm' : 'graphic';
}
