/*
 * Checks the font and text size settings against the real `localStorage` of the browser. Which
 * fonts count as installed is decided by canvas widths, so most font cases replace `measureText`,
 * while one measures for real. The size cases cover stored values and the steps between both ends.
 */
import {
  canDecreaseFontScale,
  canIncreaseFontScale,
  decreaseFontScale,
  increaseFontScale,
  readFontScale,
  saveFontScale,
} from './font-scale';
import { readingFontCatalogue } from './reading-font-families';
import {
  fontFamilyOptions,
  isReadingFontAvailable,
  normalizeFontFamilyId,
  readFontFamilyPreference,
  resolveFontFamilyCss,
  resolveFontFamilyForLanguage,
  saveFontFamilyPreference,
} from './reading-fonts';

const cssOf = (id: string) => readingFontCatalogue.find((font) => font.id === id)!.cssValue;

// Stored choices and the replaced `measureText` would otherwise leak into the next test.
afterEach(() => {
  localStorage.clear();
  vi.restoreAllMocks();
});

/** Measures as a device does on which only these fonts are installed. */
function installFonts(...names: string[]): void {
  // Each probe creates its own canvas, so the method is replaced on the prototype; a plain
  // `function` is needed to read the font from `this`.
  vi.spyOn(CanvasRenderingContext2D.prototype, 'measureText').mockImplementation(function (this: CanvasRenderingContext2D) {
    // A listed font measures 900 against 700 for the bare fallback, far beyond the tolerance of
    // 0.5. With no names everything measures 700, so nothing is installed.
    return { width: names.some((name) => this.font.includes(name)) ? 900 : 700 } as TextMetrics;
  });
}

describe('reading fonts', () => {
  it('offer and apply a system font only where it is installed', () => {
    saveFontFamilyPreference('b-nazanin', 'reading-font-family-fa');
    installFonts();
    expect(fontFamilyOptions('FA').map((font) => font.id)).toEqual(['vazirmatn']);
    expect(resolveFontFamilyForLanguage('fa')).toBe('vazirmatn');
    expect(resolveFontFamilyCss('b-nazanin')).toBe(cssOf('vazirmatn'));

    // One installed spelling is enough: the probes for "B Nazanin" and "Nazanin" still give 700,
    // "BNazanin" gives 900.
    installFonts('BNazanin', 'Tahoma');
    expect(fontFamilyOptions('fa').map((font) => font.id)).toEqual(['vazirmatn', 'b-nazanin', 'tahoma']);
    expect(resolveFontFamilyForLanguage('fa')).toBe('b-nazanin');
    expect(resolveFontFamilyCss('b-nazanin')).toBe(cssOf('b-nazanin'));
  });

  it('tell a missing font by real measures', () => {
    // Without probe families the label itself is measured.
    const font = { id: '', label: 'No Such Font 7', cssValue: '', source: 'system' as const, probeFamilies: [] };
    expect(isReadingFontAvailable(font)).toBe(false);
  });

  // Only the catalogue decides here, not the device: "b-lotus" is kept without being measured.
  it.each([
    [null, 'arial'],
    ['helvetica', 'arial'],
    ['sans-serif', 'arial'],
    ['comic', 'arial'],
    [' lora ', 'lora'],
    ['b-lotus', 'b-lotus'],
  ])('read a stored %s as %s', (stored, expected) => {
    if (stored !== null) localStorage.setItem('reading-font-family', stored);
    expect(readFontFamilyPreference()).toBe(expected);
  });

  it('keep an unknown English choice but show it in Arial', () => {
    expect(normalizeFontFamilyId(' comic ')).toBe('comic');
    expect(normalizeFontFamilyId('')).toBe('arial');
    expect(resolveFontFamilyCss('comic')).toBe(cssOf('arial'));
  });
});

describe('font scale', () => {
  it.each([
    [null, 1],
    ['large', 1],
    ['0', 1],
    ['-2', 1],
    ['10', 8],
    ['0.3', 0.5],
    ['1.234', 1.23],
  ])('reads a stored %s as %s', (stored, expected) => {
    if (stored !== null) localStorage.setItem('scale', stored);
    expect(readFontScale('scale')).toBe(expected);
  });

  it('steps without drifting and stops at its ends', () => {
    // The newest step goes to the front, so `steps[0]` is the current scale. From 7.9 the next
    // step would be 8.05, which is cut to 8.
    const steps = [1];
    while (canIncreaseFontScale(steps[0])) steps.unshift(increaseFontScale(steps[0]));
    expect(steps.slice(0, 2)).toEqual([8, 7.9]);
    expect(steps.slice(-4)).toEqual([1.45, 1.3, 1.15, 1]);
    expect(decreaseFontScale(0.55)).toBe(0.5);
    expect(canDecreaseFontScale(0.5)).toBe(false);
    saveFontScale('scale', 1.15);
    expect(readFontScale('scale')).toBe(1.15);
  });
});
