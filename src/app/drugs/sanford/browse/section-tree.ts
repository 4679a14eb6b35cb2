import type { SanfordTrailEntry } from '../../../library/drug-references/sanford-trail';
import type { SanfordNavItem } from '../sanford-records';

/** Spectra have parts of their own but are read as one page. */
export function shouldBrowseItem({ documentType, hasChildren }: SanfordNavItem): boolean {
  const type = documentType?.toLowerCase();
  return type !== 'spectra' && (type === 'folder' || type === 'collection' || !!hasChildren);
}

/** The way must end at the section that is shown, also for a link from elsewhere. */
export function syncTrailWithParent(
  trail: readonly SanfordTrailEntry[],
  uuid: string,
  title: string,
): readonly SanfordTrailEntry[] {
  if (!uuid) return [];
  const last = trail.at(-1);
  if (last?.uuid !== uuid) return [{ uuid, title }];
  return title && last.title !== title ? [...trail.slice(0, -1), { ...last, title }] : trail;
}
