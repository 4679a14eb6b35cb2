/** A failure whose message is written for the reader. */
export class ToldFailure extends Error {}

/** What the shell itself has to tell a reader. */
export const shellTexts = {
  noBooksFolder: (path: string) => `پوشهٔ ذخیره‌سازی کتاب‌ها در دسترس نیست: ${path}`,
  notOnServer: 'فایل این کتاب روی سرور پیدا نشد.',
  refusedByServer: (status: number) => `سرور فایل این کتاب را نداد (${status}). کمی بعد دوباره تلاش کنید.`,
} as const;
