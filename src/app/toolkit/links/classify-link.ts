import { lexiReferenceIdsOf, scriptAbstractNumbers, scriptContentId } from './click-script';
import { normalizeExternalUrl, scriptExternalLink } from './external-url';
import { attributeList, firstAttribute, fragmentIdOf, graphicIdsOf, isInReferenceList, sectionNameOf } from './link-attributes';

/** What a click on a link of an article or its outline asks for. Each answer is of one kind; none is an empty record. */
export interface ContentLinkTarget {
  /** Citation numbers of reference abstracts; the first is the one acted on. */
  abstractNumbers?: string[];
  /** The citation stands in the article's own reference list. */
  abstractFromReferenceList?: boolean;
  /** Figures, tables and algorithms. */
  graphicIds?: string[];
  /** An article: with a section or fragment the one that holds it. */
  contentId?: string;
  sectionName?: string;
  gradeContentId?: string;
  openContributors?: true;
  /** Reference notes, each "lexi-content-ref-" and a suffix. */
  lexiRefIds?: string[];
  /** A web, mail or phone address outside the app. */
  externalUrl?: string;
  /** Id of an element inside an article. */
  fragmentId?: string;
}

interface LinkFacts {
  anchor: Element;
  script: string | null;
  href: string;
  contentId?: string;
}

type Kind =
  | 'citation'
  | 'graphics'
  | 'section'
  | 'grade'
  | 'contributors'
  | 'lexi references'
  | 'external'
  | 'fragment'
  | 'content'
  | 'plain external';

/** The order decides every tap in all readers: the first kind that applies wins. */
const articleLinks: readonly [Kind, (link: LinkFacts) => ContentLinkTarget | null][] = [
  ['citation', ({ anchor, script }) => citation(anchor, script)],
  ['graphics', ({ anchor, script }) => graphics(graphicIdsOf(anchor, script))],
  ['section', ({ anchor, script, contentId }) => withArticle({ sectionName: sectionNameOf(anchor, script) }, contentId)],
  ['grade', ({ anchor, contentId }) => grade(anchor, contentId)],
  ['contributors', ({ anchor, script }) => (opensContributors(anchor, script) ? { openContributors: true } : null)],
  ['lexi references', ({ anchor }) => lexiReferences(anchor)],
  ['external', ({ anchor, script }) => external(normalizedAttribute(anchor) ?? scriptExternalLink(script))],
  ['fragment', ({ anchor, contentId }) => withArticle({ fragmentId: fragmentIdOf(anchor) ?? undefined }, contentId)],
  ['content', ({ contentId }) => (contentId ? { contentId } : null)],
  ['plain external', ({ href }) => external(leadsOutside(href) ? href : null)],
];

export function classifyContentLink(anchor: Element): ContentLinkTarget {
  const script = anchor.getAttribute('onclick');
  const contentId = firstAttribute(anchor, 'data-content-id', 'data-topic-id') ?? scriptContentId(script) ?? undefined;
  const link = { anchor, script, href: anchor.getAttribute('href') ?? '', contentId };
  for (const [, read] of articleLinks) {
    const target = read(link);
    if (target) return target;
  }
  return {};
}

function citation(anchor: Element, script: string | null): ContentLinkTarget | null {
  const abstractNumbers = attributeList(anchor, 'data-abstract-numbers') ?? scriptAbstractNumbers(script);
  return abstractNumbers.length ? { abstractNumbers, abstractFromReferenceList: isInReferenceList(anchor) } : null;
}

function graphics(graphicIds: string[]): ContentLinkTarget | null {
  return graphicIds.length ? { graphicIds } : null;
}

function grade(anchor: Element, contentId?: string): ContentLinkTarget | null {
  const gradeContentId =
    firstAttribute(anchor, 'data-grade-content-id') ?? (anchor.classList.contains('grade') ? contentId : undefined);
  return gradeContentId ? { gradeContentId } : null;
}

function opensContributors(anchor: Element, script: string | null): boolean {
  return (
    anchor.getAttribute('data-open-contributors') === 'true' ||
    anchor.classList.contains('contributor') ||
    !!script?.includes('contributors')
  );
}

function lexiReferences(anchor: Element): ContentLinkTarget | null {
  const lexiRefIds = attributeList(anchor, 'data-lexi-ref-ids') ?? lexiReferenceIdsOf(anchor);
  return lexiRefIds.length ? { lexiRefIds } : null;
}

/** Mail, phone and web addresses; "//host" is one too. */
export function leadsOutside(href: string): boolean {
  return /^(mailto|tel):/.test(href) || /^(https?:)?\/\//i.test(href);
}

function normalizedAttribute(anchor: Element): string | undefined {
  const stored = firstAttribute(anchor, 'data-external-url');
  return stored && normalizeExternalUrl(stored);
}

function external(externalUrl: string | null): ContentLinkTarget | null {
  return externalUrl ? { externalUrl } : null;
}

function withArticle(place: { sectionName?: string; fragmentId?: string }, contentId?: string): ContentLinkTarget | null {
  if (!place.sectionName && !place.fragmentId) return null;
  return contentId ? { ...place, contentId } : place;
}
