/** Texts of the user menu; loaded with it. */
export const userMenuTexts = {
  account: 'حساب کاربری',
  version: 'نسخه',
  transferBooks: 'انتقال کتاب‌های قدیمی',
  downloads: 'مدیریت دانلود',
  storage: 'محل ذخیره‌سازی',
  profile: 'پروفایل',
  userPanel: 'پنل کاربری',
  wallet: 'کیف پول',
  support: 'ارتباط با پشتیبانی',
  signOut: 'خروج',
} as const;
