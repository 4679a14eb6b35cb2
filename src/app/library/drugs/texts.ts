/**
 * Holds the wording of the drug pages, with the product count as a text of its own.
 */
export const quenzariTexts = {
  needsApp: 'Offline Quenzari requires the Android app.',
} as const;

export const routeFormLabels = {
  ophthalmic: 'چشمی',
  otic: 'گوشی',
  nasal: 'بینی',
  inhalation: 'استنشاقی',
  topical: 'موضعی',
  systemic: 'سیستمیک',
} as const;

export const localBrandTexts = {
  chip: '💊 🇮🇷 ایرانی',
  // Trimming matters when drug is empty.
  brandsOf: (drug: string) => `برندهای ایرانی ${drug}`.trim(),
  productCount: (count: string) => `(${count} محصول)`,
} as const;
