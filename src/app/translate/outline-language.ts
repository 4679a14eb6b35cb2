import { outlineViewLanguageKey } from '../core/settings/storage-keys';

/** The outline of this article will open in Persian, as its reader has the article. */
export function openOutlineInPersian(contentId: string): void {
  try {
    const languages = JSON.parse(sessionStorage.getItem(outlineViewLanguageKey) ?? '{}') as Record<string, string> | null;
    sessionStorage.setItem(outlineViewLanguageKey, JSON.stringify({ ...languages, [contentId]: 'fa' }));
  } catch {
    // The outline then opens in English.
  }
}
