/** Texts of the dialogs about stored books; loaded with them. */
export const bookStorageTexts = {
  transfer: 'انتقال کتاب‌های قدیمی',
  transferring: 'کتاب‌های دانلودشده در نسخه قبلی بررسی می‌شوند…',
  transferFailed: 'انتقال کتاب‌های قدیمی ناموفق بود.',

  path: 'مسیر ذخیره‌سازی',
  pathExplained:
    'پوشه‌ای که کتاب‌های نسخه قبلی در آن ذخیره شده را انتخاب کنید. کتاب‌های موجود بدون دانلود مجدد اضافه می‌شوند و دانلودهای جدید هم در همین مسیر ذخیره می‌شوند.',
  pathPlaceholder: 'مسیر پوشه کتاب‌ها',
  pick: 'انتخاب پوشه',
  toDefault: 'پیش‌فرض',
  pickCancelled: 'انتخاب پوشه لغو شد.',
  pathSet: 'مسیر ذخیره‌سازی تنظیم شد.',
  treePathSet: 'مسیر تنظیم شد.',
  treePathNote: 'توجه: برای دانلود کتاب جدید، مسیر فایل سیستم (نه SAF) انتخاب کنید.',
  pathFailed: 'تنظیم مسیر ذخیره‌سازی ناموفق بود.',
  defaultActive: 'مسیر پیش‌فرض فعال شد:',
  defaultFailed: 'بازگشت به مسیر پیش‌فرض ناموفق بود.',
  importing: 'در حال شناسایی کتاب‌ها…',
  importingExplained: 'کتاب‌های دانلودشده در پوشه انتخاب‌شده بررسی می‌شوند.',

  location: 'محل ذخیره‌سازی',
  locationExplained: 'دانلود کتاب‌ها روی حافظه انتخاب‌شده انجام می‌شود. نیازی به ساخت پوشه نیست؛ اپ مسیر را خودکار می‌سازد.',
  treeLocationNote: 'مسیر فعلی از نوع Tree است و برای آفلاین پشتیبانی نمی‌شود. یکی از گزینه‌های زیر را انتخاب کنید.',
  noLocations: 'محل ذخیره‌سازی در دسترس نیست.',
  confirm: 'تأیید',
  // The label comes from activeLocationName, which looks up the active id in the state's
  // locations. With the location { id: 'sd', label: 'SD' } active, the toast names SD between the
  // quotation marks. When the list has no label for the id, one of the two texts below is inserted
  // instead: internalStorage for 'primary', chosenLocation for any other id. Both must therefore
  // read well inside this sentence as well as being names in their own right.
  locationSet: (label: string) => `محل ذخیره‌سازی روی «${label}» تنظیم شد.`,
  internalStorage: 'حافظه داخلی',
  chosenLocation: 'محل انتخاب‌شده',
  locationFailed: 'تنظیم محل ذخیره‌سازی ناموفق بود.',
  /** Number and unit keep their order within the Persian line. */
  freeSpace: (amount: string) => ` — حدود \u2066${amount}\u2069 آزاد`,
} as const;
