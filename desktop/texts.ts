import { missingFolderMessage } from '../src/app/library/downloads/texts.ts';

/** A failure whose message is written for the reader. */
export class ToldFailure extends Error {}

/** A path within a Persian line, in its own order and apart from the line's words. */
const quoted = (path: string) => `\u2066${path}\u2069`;

/** What the shell itself has to tell a reader. */
export const shellTexts = {
  noBooksFolder: (path: string) =>
    `${missingFolderMessage}: ${quoted(path)} — دیسک آن را وصل کنید یا در «محل ذخیره‌سازی» پوشهٔ دیگری انتخاب کنید.`,
  folderInTheWay: (path: string) =>
    `پوشه‌ای با نام این کتاب در محل ذخیره‌سازی هست که بستهٔ این برنامه نیست: ${quoted(path)} — آن را جابه‌جا کنید یا نام دیگری به آن بدهید.`,
  nameOfAnother: (path: string) => `کتاب دیگری با همین نام پوشه در محل ذخیره‌سازی هست: ${quoted(path)}`,
  notWritable: 'در پوشهٔ ذخیره‌سازی کتاب‌ها نمی‌توان نوشت. در «محل ذخیره‌سازی» پوشهٔ دیگری انتخاب کنید.',
  newerFormat: 'این بسته با نسخهٔ تازه‌تری از برنامه ساخته شده است. برنامه را به‌روزرسانی کنید و دوباره تلاش کنید.',
  otherBook: 'سرور به‌جای این کتاب، فایل کتاب دیگری را فرستاد. کمی بعد دوباره Download بزنید.',
  noArchive: 'سرور به‌جای فایل این کتاب چیز دیگری فرستاد.',
  documentTooLarge: 'این سند برای ساختن PDF بیش از اندازه بزرگ است.',
  nothingToResume: 'از این دانلود چیزی روی دستگاه نمانده است. دوباره Download بزنید.',
  wrongSize: 'اندازهٔ فایلی که سرور فرستاد با اندازهٔ اعلام‌شده نمی‌خواند. کمی بعد دوباره Download بزنید.',
  notOnServer: 'فایل این کتاب روی سرور پیدا نشد.',
  refusedByServer: (status: number) => `سرور فایل این کتاب را نداد (${status}). کمی بعد دوباره تلاش کنید.`,
} as const;
