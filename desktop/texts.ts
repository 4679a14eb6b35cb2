/** A failure whose message is written for the reader. */
export class ToldFailure extends Error {}

/** What the shell itself has to tell a reader. */
export const shellTexts = {
  noBooksFolder: (path: string) => `پوشهٔ ذخیره‌سازی کتاب‌ها در دسترس نیست: ${path}`,
  folderInTheWay: (path: string) =>
    `پوشه‌ای با نام این کتاب در محل ذخیره‌سازی هست که بستهٔ این برنامه نیست: ${path} — آن را جابه‌جا کنید یا نام دیگری به آن بدهید.`,
  newerFormat: 'این بسته با نسخهٔ تازه‌تری از برنامه ساخته شده است. برنامه را به‌روزرسانی کنید و دوباره تلاش کنید.',
  noArchive: 'سرور به‌جای فایل این کتاب چیز دیگری فرستاد.',
  documentTooLarge: 'این سند برای ساختن PDF بیش از اندازه بزرگ است.',
  notOnServer: 'فایل این کتاب روی سرور پیدا نشد.',
  refusedByServer: (status: number) => `سرور فایل این کتاب را نداد (${status}). کمی بعد دوباره تلاش کنید.`,
} as const;
