import { stripOutlineSuffix } from '../outline-content-id';
import { buildContentOutlineUrl } from '../../toolkit/links/reader-routes';

export interface TranslateReturnInputs {
  requested?: string;
  bookId: string;
  contentId: string;
  outlineContentId?: string;
  outlineTitle?: string;
  fromOutline?: boolean;
}

export function isOutlinePage(url: string | undefined): boolean {
  return /\/content-outline(\?|$)/.test(url ?? '');
}

/** Whether a page shows another article in Persian; an outline belongs to its own. */
export function isOtherTranslation(url: string | null, contentId: string): url is string {
  const shown = url?.startsWith('/content-translate') && contentIdOf(url);
  return !!shown && stripOutlineSuffix(shown) !== stripOutlineSuffix(contentId);
}

/** Where Back leads from a Persian article: never to the English topic of the same article, but to its outline. */
export function resolveTranslateReturnUrl(inputs: TranslateReturnInputs, fallback = '/reference'): string {
  const { bookId, contentId, outlineContentId, outlineTitle, fromOutline } = inputs;
  const requested = inputs.requested?.trim() ?? '';
  const outlineId = outlineContentId || contentId;
  const outlineUrl = outlineId && buildContentOutlineUrl(bookId || 'uptodate2', outlineId, outlineTitle || 'Content');
  if (fromOutline && outlineUrl) return outlineUrl;
  if (requested.includes('/content-outline')) return requested;
  if (requested.includes('/content-viewer') && contentId && contentIdOf(requested) === contentId) {
    return outlineUrl || '/reference';
  }
  return requested.startsWith('/') ? requested : outlineUrl || fallback;
}

function contentIdOf(url: string): string | undefined {
  return new URLSearchParams(url.split(/[?#]/)[1] ?? '').get('contentId')?.trim();
}
