import { foldSpaces } from '../../core/text/fold-text';
import { readHtml } from '../../toolkit/html/read-html';
import { isFollowedByBrandChip } from './local-brand-chip';
import { detectRouteForm, type RouteForm } from './route-form';

/** A link of the clinical reference to the article of a drug in one form. */
export interface DrugLinkRef {
  /** The linked article. */
  utdId: string;
  routeForm: RouteForm;
  anchorText: string;
}

/** The article that a drug's link opens, or the empty text. */
export function getDrugLinkUtdId(link: Element): string {
  const ids = ['data-topicid', 'data-content-id', 'data-contentid'].map((name) => (link.getAttribute(name) ?? '').trim());
  return ids.find(Boolean) ?? '';
}

/** The drug forms that an article links to, each article and form once. */
export function extractDrugLinkRefs(html: string): DrugLinkRef[] {
  if (!html) return [];
  const refs = new Map<string, DrugLinkRef>();
  for (const link of readHtml(html).querySelectorAll('a.drug_general, a.drug, a[data-topicid]')) {
    const utdId = getDrugLinkUtdId(link);
    const anchorText = foldSpaces(link.textContent);
    const routeForm = detectRouteForm(anchorText);
    const key = `${utdId}:${routeForm}`;
    if (/^\d{1,12}$/.test(utdId) && routeForm && !refs.has(key)) refs.set(key, { utdId, routeForm, anchorText });
  }
  return [...refs.values()];
}

export function findUnchippedDrugLinks(root: ParentNode): HTMLElement[] {
  const links = root.querySelectorAll<HTMLElement>('a.drug_general, a.drug');
  return [...links].filter((link) => !isFollowedByBrandChip(link));
}
