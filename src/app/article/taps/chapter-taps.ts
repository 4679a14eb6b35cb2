/*
 * Turns the element that was tapped in a book chapter into a description of what the reader asked
 * for, without carrying it out. Badges, view buttons, videos and tables are looked for around the
 * element first, and what is left goes to the nearest link. A link is read once into a common
 * record, which then passes through an ordered list of rules until one returns something truthy.
 * Rules that may lead to another chapter share one helper, whose null means that the target is in
 * the chapter shown.
 */
import { extractTableDialog, findTableDialog, type TableDialogContent } from '../../toolkit/chapter-layout/table-cards';
import { classifyContentLink, leadsOutside, type ContentLinkTarget } from '../../toolkit/links/classify-link';
import { linkAt } from '../../toolkit/links/link-attributes';
import { resolveVideoLinkClick } from '../../toolkit/media/video-click';
import { brandsBehind, titleOfLink, type ArticleJump, type ArticleTap } from './tap';

/** The chapter in which the tap happened. */
export interface TappedChapter {
  /**
   * Compared by strict equality with the id in a link, so it must be written the same way;
   * otherwise a link to this chapter reads as a jump.
   */
  contentId: string;
  isOxford: boolean;
  /**
   * Stands in when a journal link has no data-pdf-id or an empty one.
   */
  pdfId: string;
}

/** Null when the tap was on plain text. */
export function readChapterTap(tapped: Element, article: TappedChapter): ArticleTap | null {
  // Comes before the links because a badge can sit inside one: in a link to a table, the badge
  // must win. closest also matches the tapped element itself.
  const badge = tapped.closest<HTMLElement>('.quenzari-ir');
  if (badge) return brandsBehind(badge);
  const tab = tapped.closest<HTMLElement>('[data-mhmedical-tab]');
  if (tab) return { kind: 'view', view: tab.dataset['mhmedicalTab'] || 'content' };
  const video = resolveVideoLinkClick(tapped);
  if (video) return { kind: 'video', video };
  // A table link without a usable window gives null here and goes on to the link rules, where a
  // bare '#' ends as 'nothing'.
  const table = tableOf(tapped);
  if (table) return { kind: 'table', table };
  const anchor = linkAt(tapped);
  return anchor && readChapterLink(anchor, article);
}

function tableOf(tapped: Element): TableDialogContent | null {
  const trigger = tapped.closest('a.popUpTable, a[data-mhmedical-table-open="1"]');
  const dialog = trigger && findTableDialog(trigger);
  const table = dialog && extractTableDialog(dialog);
  // A window whose HTML is blank counts as no table, so an empty one is not opened.
  return table?.html.trim() ? table : null;
}

interface Link {
  anchor: HTMLElement;
  article: TappedChapter;
  target: ContentLinkTarget;
  /**
   * The attribute as written, or '' when missing. The anchor's href property would be resolved to
   * a full address, and the tests for a leading '#' would fail.
   */
  href: string;
  fragment: string;
}

const place = (id: string): ArticleTap => ({ kind: 'place', id });

/**
 * The falsy values that the && chains below can leave behind, such as 0 from an empty list's
 * length.
 */
type NoAnswer = null | undefined | '' | false | 0;

/** The order decides every tap: the first that answers wins. */
const linkKinds: readonly ((link: Link) => ArticleTap | NoAnswer)[] = [
  ({ anchor, article }) =>
    anchor.matches('.journal-pdf-link') && { kind: 'pdf', pdfId: anchor.dataset['pdfId'] || article.pdfId },
  ({ anchor, fragment }) => fragment && anchor.matches('.figlink, .tablelink') && place(fragment),
  ({ anchor, href }) => isChapterReference(anchor, href) && { kind: 'chapter reference', anchor },
  ({ anchor, article }) => article.isOxford && isRelatedObject(anchor) && { kind: 'related object', anchor },
  ({ target }) => target.externalUrl && { kind: 'outside', url: target.externalUrl },
  ({ href }) => leadsOutside(href) && { kind: 'outside', url: href },
  ({ target }) => target.graphicIds?.length && place(target.graphicIds[0]),
  ({ target: { sectionName, contentId }, ...link }) =>
    sectionName && (jump(link, contentId, { section: sectionName }) ?? { kind: 'section', name: sectionName }),
  ({ target }) => target.abstractNumbers?.length && { kind: 'citation', number: target.abstractNumbers[0] },
  ({ target: { fragmentId, contentId }, ...link }) =>
    fragmentId && (jump(link, contentId, { fragment: fragmentId }) ?? place(fragmentId)),
  ({ target, ...link }) => jump(link, target.contentId),
  ({ anchor, ...link }) => !anchor.dataset['fragmentId'] && jump({ anchor, ...link }, anchor.dataset['contentId']),
  ({ href }) => /^#./s.test(href) && place(href.slice(1)),
  // A drug's name leads nowhere by itself; the badge behind it does.
  ({ anchor }) => {
    // Skips text between the two, such as a space. The selector also checks that this link is
    // itself a .drugLink, so a badge that follows some other link is not taken.
    const next = anchor.nextElementSibling as HTMLElement | null;
    return !!next?.matches('.drugLink + .quenzari-ir') && brandsBehind(next);
  },
];

export function readChapterLink(anchor: HTMLElement, article: TappedChapter): ArticleTap {
  const target = classifyContentLink(anchor);
  const href = anchor.getAttribute('href') ?? '';
  // '#fig1' gives 'fig1', while a lone '#' gives '' and so names no place.
  const fragment = target.fragmentId || anchor.dataset['fragmentId'] || (/^#./s.test(href) ? href.slice(1) : '');
  for (const read of linkKinds) {
    const tap = read({ anchor, article, target, href, fragment });
    if (tap) return tap;
  }
  return { kind: 'nothing' };
}

/**
 * An address with legacysectionid= counts unless the link also has an attribute of that name,
 * which marks a related object. content.aspx in the address counts either way.
 */
function isChapterReference(anchor: HTMLElement, href: string): boolean {
  return (
    anchor.matches('.ChapterRef, [data-mhmedical-chapter]') ||
    /content\.aspx/i.test(href) ||
    (/legacysectionid=/i.test(href) && !anchor.hasAttribute('legacysectionid'))
  );
}

function isRelatedObject(anchor: HTMLElement): boolean {
  return anchor.matches(
    '.related-object, .js-related-object, .xref-fig, [legacysectionid], [data-oxford-chapter], [data-modal-source-id]',
  );
}

/** Null when the link stays in the article that is shown. */
function jump(
  { anchor, article }: Pick<Link, 'anchor' | 'article'>,
  contentId: string | undefined,
  to: Pick<ArticleJump, 'section' | 'fragment'> = {},
): ArticleJump | null {
  // On null, the section and fragment rules stay in the chapter: from '7', section S1 with id '8'
  // is a jump, with id '7' a plain section.
  if (!contentId || contentId === article.contentId) return null;
  return { kind: 'article', contentId, title: titleOfLink(anchor), ...to };
}
