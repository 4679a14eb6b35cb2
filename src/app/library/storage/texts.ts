/**
 * Holds the fallback error text for a storage location that the device refuses.
 */
export const storageTexts = {
  locationFailed: 'تنظیم محل ذخیره‌سازی ناموفق بود.',
} as const;
