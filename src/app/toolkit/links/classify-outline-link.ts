/*
 * Reads an outline link by trying graphics, section, fragment and article in that order, and
 * returns at the first that gives something. The script and address are read once and handed to
 * the helpers. A link that fits nothing yields an empty record, not null.
 */
import type { ContentLinkTarget } from './classify-link';
import { scriptContentId, scriptGraphicIds } from './click-script';
import { firstAttribute, fragmentIdOf, graphicIdsOf, scriptOfHref, sectionNameOf } from './link-attributes';
import { decodePart } from './percent-encoding';

/** What a click on a link of an article's outline asks for. Its sections and fragments lie in that article. */
export function classifyOutlineLink(anchor: Element, currentContentId: string): ContentLinkTarget {
  const script = anchor.getAttribute('onclick');
  const href = anchor.getAttribute('href') ?? '';
  const graphicIds = graphicIdsOf(anchor, script);
  // A blank list in the attribute does not hide the ids that the script of a graphics link names.
  if (!graphicIds.length && anchor.classList.contains('graphic')) graphicIds.push(...scriptGraphicIds(script));
  if (graphicIds.length) return { graphicIds };

  // A "#name" address counts as a section here, before fragments are tried.
  const sectionName = sectionNameOf(anchor, script) ?? outlineIdName(anchor) ?? sectionOfHref(href);
  if (sectionName) return { sectionName, contentId: currentContentId };

  const fragmentId = fragmentIdOf(anchor);
  if (fragmentId) return { fragmentId, contentId: currentContentId };

  const contentId = outlineLinkContentId(anchor, script, href);
  return contentId ? { contentId } : {};
}

function outlineIdName(anchor: Element): string | undefined {
  return anchor.id.startsWith('outline-link-') ? anchor.id.slice('outline-link-'.length) || undefined : undefined;
}

function sectionOfHref(href: string): string | undefined {
  // A bare "#" names nothing, as at least one character must follow; "#Initial%20therapy" gives
  // "Initial therapy".
  return /^#./s.test(href) ? decodePart(href.slice(1)).trim() || undefined : undefined;
}

function outlineLinkContentId(anchor: Element, script: string | null, href: string): string | null {
  const named = firstAttribute(anchor, 'data-content-id', 'data-id', 'data-topic-id') ?? scriptContentId(script);
  if (named || !href || href === '#') return named ?? null;
  if (href.startsWith('javascript:')) return scriptContentId(scriptOfHref(href));
  if (href.startsWith('#')) return href.slice(1);
  // The query goes first, then a number behind "content" or "topic", as in "content_77", and last
  // an address of digits alone, as in "4321".
  return contentIdOfQuery(href) ?? /(?:content|topic)[/_-]?(\d+)/i.exec(href)?.[1] ?? (/^\d+$/.test(href) ? href : null);
}

function contentIdOfQuery(href: string): string | null {
  try {
    // The page's origin serves as base, so relative addresses like "/view?topicId=55" parse too.
    const query = new URL(href, location.origin).searchParams;
    return query.get('contentId') || query.get('id') || query.get('topicId') || null;
  } catch {
    return null;
  }
}
