import { persianReadingFontKey, readingFontKey } from '../../core/settings/storage-keys';
import { readText, tryWriteText } from '../../core/storage/local-store';
import { latinReadingFonts, persianReadingFonts, readingFontCatalogue, type ReadingFontFamily } from './reading-font-families';

export const defaultLatinFontId = 'arial';
export const defaultPersianFontId = 'vazirmatn';

const isPersian = (language: string) => language.toLowerCase() === 'fa';
const fontOf = (id: string) => readingFontCatalogue.find((font) => font.id === id);

export function fontFamilyStorageKey(language: string): string {
  return isPersian(language) ? persianReadingFontKey : readingFontKey;
}

/** The font id that was chosen, or the fallback: earlier versions also stored names that are no choice. */
export function readFontFamilyPreference(key = readingFontKey, fallbackId = defaultLatinFontId): string {
  const stored = readText(key)?.trim() ?? '';
  return fontOf(stored) ? stored : fallbackId;
}

export function saveFontFamilyPreference(id: string, key = readingFontKey): void {
  tryWriteText(key, id);
}

/** What the font picker of a language offers on this device. */
export function fontFamilyOptions(language: string): readonly ReadingFontFamily[] {
  return isPersian(language) ? persianReadingFonts.filter(isReadingFontAvailable) : latinReadingFonts;
}

export function isReadingFontAvailable({ source, label, probeFamilies }: ReadingFontFamily): boolean {
  return source === 'webfont' || (probeFamilies.length ? probeFamilies : [label]).some(isInstalled);
}

export function normalizeFontFamilyId(id: string, language = 'en'): string {
  const given = id.trim();
  if (!isPersian(language)) return given || defaultLatinFontId;
  // Only the one in question is measured: each takes a while.
  const font = persianReadingFonts.find(({ id }) => id === given);
  return font && isReadingFontAvailable(font) ? given : defaultPersianFontId;
}

/** The font id in which text of this language is shown. */
export function resolveFontFamilyForLanguage(language: string): string {
  const fallbackId = isPersian(language) ? defaultPersianFontId : defaultLatinFontId;
  return normalizeFontFamilyId(readFontFamilyPreference(fontFamilyStorageKey(language), fallbackId), language);
}

export function resolveFontFamilyCss(id: string): string {
  const font = fontOf(id) ?? fontOf(defaultLatinFontId)!;
  return (isReadingFontAvailable(font) ? font : fontOf(defaultPersianFontId)!).cssValue;
}

const probeText = 'ابپتثجچحخدذرزژسشصضطظعغفقکگلمنوهی' + 'mmmmmmmmmmlli';

/** A browser does not tell which fonts are installed, but a missing one measures exactly like its fallback. */
function isInstalled(family: string): boolean {
  const fallback = probeWidth('72px monospace');
  const own = probeWidth(`72px "${family}", monospace`);
  return fallback !== null && own !== null && Math.abs(own - fallback) > 0.5;
}

function probeWidth(font: string): number | null {
  try {
    const context = document.createElement('canvas').getContext('2d');
    if (!context) return null;
    context.font = font;
    return context.measureText(probeText).width;
  } catch {
    return null;
  }
}
