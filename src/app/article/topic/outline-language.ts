import { outlineViewLanguageKey } from '../../core/settings/storage-keys';

export type OutlineLanguage = 'fa' | 'en';

/** Null for a record that somebody else damaged. */
function readLanguages(): Record<string, unknown> | null {
  try {
    const languages: unknown = JSON.parse(sessionStorage.getItem(outlineViewLanguageKey) ?? '{}');
    return languages && typeof languages === 'object' && !Array.isArray(languages)
      ? (languages as Record<string, unknown>)
      : null;
  } catch {
    return null;
  }
}

/** In which language the reader had the outline of this article; null when they never chose. */
export function readOutlineLanguage(contentId: string): OutlineLanguage | null {
  const id = contentId.trim();
  const languages = id ? readLanguages() : null;
  const language = languages && Object.hasOwn(languages, id) ? languages[id] : null;
  return language === 'fa' || language === 'en' ? language : null;
}

/** The outline of this article opens in that language for the rest of the session. */
export function keepOutlineLanguage(contentId: string, language: OutlineLanguage): void {
  const id = contentId.trim();
  const languages = readLanguages();
  if (!id || !languages) return;
  try {
    sessionStorage.setItem(outlineViewLanguageKey, JSON.stringify({ ...languages, [id]: language }));
  } catch {
    // The outline then opens in English.
  }
}
