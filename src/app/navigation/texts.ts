/** Screen texts of this folder, Persian with proper half-spaces. One group for each page. */
export const tourTexts = {
  skip: 'رد شدن',
  previous: 'قبلی',
  next: 'بعدی',
  done: 'متوجه شدم',
} as const;

export const homeTexts = {
  footer: 'فوتر',
  support: 'ارتباط با پشتیبانی',
  refer: 'دعوت و کسب درآمد',
  help: 'راهنما',
  unread: (label: string, count: number) => `${label} — ${count} پیام خوانده‌نشده`,
  tour: {
    reference: 'از اینجا وارد مرجع اصلی UpToDate شوید و مقالات بالینی را جستجو کنید.',
    others: 'بخش‌های دیگر',
    othersContent: 'کتاب‌ها، ماشین‌حساب‌ها، داروها و سایر ابزارها در این قسمت قرار دارند.',
    account: 'حساب کاربری',
    accountContent: 'تغییر تم، ورود و تنظیمات حساب کاربری از این قسمت انجام می‌شود.',
    support: 'پشتیبانی',
    supportContent: 'برای ارتباط با پشتیبانی یا دعوت از دوستان از این دکمه‌ها استفاده کنید.',
  },
} as const;
