/*
 * Turns a tap in an article into an ArticleTap that names what to open, or null, and opens nothing
 * itself. The exported readers pass their own rule lists to one shared routine, which looks for a
 * brand badge, then a video player, then a link. A link is classified once, and the result goes
 * through the rules with its raw href and the topic until one gives a truthy answer. The order of
 * a list therefore decides what a link with several targets means: graphics come first in all
 * three lists.
 */
import { stripOutlineSuffix } from '../../content_ai/outline-content-id';
import { classifyContentLink, leadsOutside, type ContentLinkTarget } from '../../toolkit/links/classify-link';
import { classifyOutlineLink } from '../../toolkit/links/classify-outline-link';
import { linkAt } from '../../toolkit/links/link-attributes';
import { resolveVideoPlayerClick } from '../../toolkit/media/video-click';
import { brandsBehind, titleOfLink, type ArticleTap } from './tap';

export interface TappedTopic {
  contentId: string;
  topicTitle: string;
}

interface Link {
  anchor: HTMLElement;
  target: ContentLinkTarget;
  href: string;
  topic: TappedTopic;
}

/**
 * The falsy types let a rule be a plain && chain: an empty id or a list length of 0 falls out as
 * "no answer", and the next rule is tried.
 */
type Rule = (link: Link) => ArticleTap | null | undefined | '' | false | 0;

const openGraphics: Rule = ({ anchor, target: { graphicIds } }) =>
  graphicIds?.length && { kind: 'graphics', title: titleOfLink(anchor), ids: graphicIds };

const openGrade: Rule = ({ anchor, target }) => {
  const grade = target.gradeContentId || anchor.dataset['gradeContentId'];
  // Without a grade id the class must mark the link as a grade. Otherwise the fallback below would
  // take an ordinary topic link, by its contentId, for a graphic.
  if (!grade && !anchor.classList.contains('grade')) return null;
  const id = grade || anchor.dataset['contentId'] || target.contentId;
  return id && { kind: 'graphics', title: titleOfLink(anchor), ids: [id] };
};

const openContributors: Rule = ({ target }) => target.openContributors && { kind: 'contributors' };
const openOutside: Rule = ({ target }) => target.externalUrl && { kind: 'outside', url: target.externalUrl };
/**
 * Judges the raw href where classification gave no externalUrl. In the topic lists it stands after
 * the contentId rules, so a known topic wins over a bare address.
 */
const openAddress: Rule = ({ href }) => leadsOutside(href) && { kind: 'outside', url: href };

const isElsewhere = (contentId: string | undefined, topic: TappedTopic): contentId is string =>
  !!contentId && contentId !== topic.contentId;

/** In all lists the first rule that answers wins. */
const topicLinks: readonly Rule[] = [
  openGraphics,
  openGrade,
  openContributors,
  ({ target }) => target.lexiRefIds?.length && { kind: 'notes', ids: target.lexiRefIds },
  ({ anchor, target: { sectionName: section, contentId }, topic }) =>
    section &&
    (isElsewhere(contentId, topic)
      ? { kind: 'topic', contentId, title: titleOfLink(anchor), section }
      : { kind: 'section', name: section }),
  ({ target }) => target.abstractNumbers?.length && { kind: 'citation', number: target.abstractNumbers[0] },
  ({ anchor, target: { contentId }, topic }) =>
    isElsewhere(contentId, topic) && { kind: 'topic', contentId, title: titleOfLink(anchor) },
  openOutside,
  ({ target }) => target.fragmentId && { kind: 'place', id: target.fragmentId },
  ({ target }) => target.contentId && { kind: 'top' },
  openAddress,
  ({ href }) => (/^#./s.test(href) ? { kind: 'place', id: href.slice(1) } : { kind: 'authors' }),
];

/** What only the English text has: graphics that are named by the link's class, and abstracts of what it cites. */
const englishTopicLinks: readonly Rule[] = [
  openGraphics,
  openGrade,
  ({ anchor, target }) => {
    // A graphic link with a section is left to the topic rules. Without one, its contentId is
    // taken as a graphic here, before those rules could read it as a topic to open.
    const id = anchor.classList.contains('graphic') && !target.sectionName && (anchor.dataset['contentId'] || target.contentId);
    return id && { kind: 'graphics', title: titleOfLink(anchor), ids: [id] };
  },
  ({ anchor, target: { abstractNumbers, abstractFromReferenceList } }) =>
    abstractFromReferenceList &&
    abstractNumbers?.length && { kind: 'abstract', number: abstractNumbers[0], citation: titleOfLink(anchor) },
  ...topicLinks,
];

/**
 * openTranslation can stand here ahead of its declaration because function declarations are
 * hoisted; as a const arrow below it would throw when the module loads.
 */
const outlineLinks: readonly Rule[] = [openGraphics, openGrade, openContributors, openOutside, openAddress, openTranslation];

function openTranslation({ anchor, target, topic }: Link): ArticleTap | null {
  const rootId = stripOutlineSuffix(topic.contentId);
  const place = classifyOutlineLink(anchor, rootId);
  if (place.graphicIds?.length) return { kind: 'graphics', title: titleOfLink(anchor), ids: place.graphicIds };
  // The outline's own root comes last, so a link with just a fragment still leads into the present
  // topic.
  const contentId = stripOutlineSuffix(place.contentId || target.contentId || rootId);
  const section = place.sectionName || target.sectionName;
  const fragment = place.fragmentId || target.fragmentId;
  if (!contentId && !section && !fragment) return null;
  // The title is known for the present topic only; for another one it stays empty.
  const title = contentId === rootId ? topic.topicTitle : '';
  return { kind: 'translation', contentId, title, section, fragment };
}

function readBy(rules: readonly Rule[], tapped: Element, topic: TappedTopic): ArticleTap | null {
  // Badge and player are looked for before the link, so that a tap on one inside a link does not
  // follow that link.
  const badge = tapped.closest<HTMLElement>('.quenzari-ir');
  if (badge) return brandsBehind(badge);
  const video = resolveVideoPlayerClick(tapped);
  if (video) return { kind: 'video', video };
  const anchor = linkAt(tapped);
  if (!anchor) return null;
  // The attribute keeps the href as written: "#ref5" stays "#ref5" and gives the place "ref5". The
  // href property would give a full address, which the "^#" test would miss.
  const link = { anchor, target: classifyContentLink(anchor), href: anchor.getAttribute('href') ?? '', topic };
  for (const read of rules) {
    const tap = read(link);
    if (tap) return tap;
  }
  // Tells a link that no rule answered from plain text, which gives null. The topic lists never
  // get here, since their last rule always answers.
  return { kind: 'nothing' };
}

/** In a topic of the clinical reference. Null when the tap was on plain text. */
export const readEnglishTopicTap = (tapped: Element, topic: TappedTopic) => readBy(englishTopicLinks, tapped, topic);

/** In its translation. */
export const readTopicTap = (tapped: Element, topic: TappedTopic) => readBy(topicLinks, tapped, topic);

/** In the translated outline of one, whose entries open the topic in Persian. */
export const readTranslatedOutlineTap = (tapped: Element, topic: TappedTopic) => readBy(outlineLinks, tapped, topic);
