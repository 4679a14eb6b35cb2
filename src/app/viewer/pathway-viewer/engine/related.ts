/*
 * Builds the list of related content of a pathway and resolves a tapped link to what it opens.
 * Both look resources up by the key that a link carries and decorate the links in their HTML, so
 * links inside a popup can be followed in the same way. Resolving gives a popup, another pathway
 * to open, or null.
 */
import { escapeHtml } from '../../../toolkit/html/escape-html';
import { publisherDisclaimer, relatedTexts, resourceTexts } from '../texts';
import type { Pathway, PathwayResource } from './manifest';
import { textOf } from './pathway-text';
import { decorateResourceLinks, resourceKeyOf, withResourceNames } from './resource-links';

/** What opens over the page. */
export interface PathwayPopup {
  title: string;
  html: string;
  kind: 'assessment' | 'related' | 'disclaimer' | '';
}

/** Another pathway of the same book. */
export interface RelatedPathway {
  contentId: string;
  title: string;
}

/**
 * The order here is the order on the page. Each marker is looked for in the lower-cased title of a
 * section.
 */
const sections = [
  ['professional-topic', relatedTexts.topics],
  ['society-guidelines', relatedTexts.guidelines],
  ['patient-education', relatedTexts.leaflets],
] as const;

const paragraph = (text: string) => `<p>${escapeHtml(text)}</p>`;

export function buildRelatedContentHtml({ resources, resourcesByKey }: Pathway): string {
  const nameOf = (key: string) => {
    const resource = resourcesByKey.get(key);
    // The text comes before the title. If both are empty, the link keeps its own words.
    return textOf(resource?.text) || textOf(resource?.title);
  };
  const html = sections.flatMap(([marker, heading]) => {
    const isIt = ({ resourceType, title }: PathwayResource) =>
      resourceType === 'section' && textOf(title).toLowerCase().includes(marker);
    const content = textOf(resources.find(isIt)?.content);
    // A section without content loses its heading too.
    return content ? [`<h3>${escapeHtml(heading)}</h3>`, withResourceNames(content, nameOf)] : [];
  });
  return html.length ? decorateResourceLinks(html.join('\n')) : paragraph(relatedTexts.none);
}

/**
 * The global flag makes replace act on every placeholder. Sharing the pattern is fine, since
 * search ignores and restores its lastIndex.
 */
const disclaimerReference = /\$\(\s*g_disclaimer\s*\)/gi;

/** What a tapped link opens; null when it names nothing. */
export function resourceBehind({ resourcesByKey }: Pathway, link: Element): PathwayPopup | RelatedPathway | null {
  const key = resourceKeyOf(link);
  if (!key) return null;
  const words = link.textContent?.trim() ?? '';
  const resource = resourcesByKey.get(key);
  if (!resource) return { title: words || resourceTexts.reference, html: paragraph(resourceTexts.unknown), kind: '' };
  const [title, text, content, contentId] = [resource.title, resource.text, resource.content, resource.contentId].map(textOf);
  // Both the type and a contentId are needed. A pathway resource without the id falls through and
  // opens as a note.
  if (/pathway/i.test(textOf(resource.resourceType)) && contentId) return { contentId, title: text || title || words };
  const heading = title || text || words || resourceTexts.details;
  const isDisclaimer = /^disclaimer$/i.test(heading) || content.search(disclaimerReference) >= 0;
  // A function as replacement keeps any $ in the disclaimer from being read as a replacement
  // pattern. Without content, the text or else the heading fills the popup.
  const html = content.replace(disclaimerReference, () => paragraph(publisherDisclaimer)) || paragraph(text || heading);
  return { title: heading, html: decorateResourceLinks(html), kind: isDisclaimer ? 'disclaimer' : '' };
}
