/*
 * Reads a tapped element of a topic as one request the page can carry out. The link is classified
 * first, and then the cases are tried in a fixed order: another topic, a named section, graphics,
 * an outside address, a place on the page. The first that fits wins, so their order is part of the
 * result.
 */
import { textOf } from '../../toolkit/html/element-text';
import { classifyContentLink, leadsOutside, type ContentLinkTarget } from '../../toolkit/links/classify-link';
import { linkAt } from '../../toolkit/links/link-attributes';
import { graphicTexts, zelvaneTexts } from '../texts';

/** What a tap on a link of a topic asks for. */
export type ZelvaneTap =
  | { kind: 'topic'; contentId: string; title: string; section?: string }
  | { kind: 'place'; name: string }
  | { kind: 'graphics'; title: string; ids: string[] }
  | { kind: 'outside'; url: string }
  | { kind: 'nothing' };

/** Null when the tap was on no link. `shownId` is the topic on the page. */
export function readZelvaneTap(tapped: Element, shownId: string): ZelvaneTap | null {
  const anchor = linkAt(tapped);
  if (!anchor) return null;
  const target = classifyContentLink(anchor);
  const { sectionName, gradeContentId, externalUrl, fragmentId } = target;
  const text = textOf(anchor);
  const contentId = topicOf(anchor, target);
  // A link to the topic already shown is not opened again: with "1" on the page, one to section
  // "H2" of "1" becomes the place "H2".
  if (contentId && contentId !== shownId) {
    return { kind: 'topic', contentId, title: text || zelvaneTexts.untitled, section: sectionName ?? fragmentId };
  }
  if (sectionName) return { kind: 'place', name: sectionName };
  const named = anchor.matches('.graphic') ? anchor.dataset['contentId'] || target.contentId : undefined;
  // Listed graphics win over a grade, and a grade over the id of a link with the class `graphic`.
  const ids = target.graphicIds ?? [gradeContentId ?? named].filter((id) => id !== undefined);
  if (ids.length) return { kind: 'graphics', title: text || graphicTexts.table, ids };
  if (externalUrl) return { kind: 'outside', url: externalUrl };
  if (fragmentId) return { kind: 'place', name: fragmentId };
  const href = anchor.getAttribute('href') ?? '';
  if (leadsOutside(href)) return { kind: 'outside', url: href };
  // Needs a character after the hash: "#H3" gives "H3".
  return /^#./.test(href) ? { kind: 'place', name: href.slice(1) } : { kind: 'nothing' };
}

function topicOf(anchor: HTMLElement, { graphicIds, gradeContentId, contentId }: ContentLinkTarget): string {
  // Empty means no topic. Such ids name graphics or grades and must not open as one.
  if (graphicIds?.length || gradeContentId) return '';
  if (contentId?.trim()) return anchor.matches('.graphic') ? '' : contentId.trim();
  if (anchor.matches('.graphic')) return '';
  const { contentId: named, topicid, topicId } = anchor.dataset;
  return (named ?? topicid ?? topicId ?? '').trim();
}
