/**
 * Holds the fixed wording of the drug references: one notice, route names and labels for Iranian
 * brands.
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
  // An empty productCount leaves out the brackets too.
  brandsOf: (drug: string, productCount: string) => `برندهای ایرانی ${drug}${productCount && ` (${productCount} محصول)`}`.trim(),
} as const;
