/**
 * Screen texts of this folder, Persian with proper half-spaces. One group for each page or service.
 * Whoever compares Persian texts uses `sameText` or `foldText`, which ignore half-spaces.
 */
export const commonTexts = {
  retry: 'تلاش دوباره',
  close: 'بستن',
  cancel: 'انصراف',
  gotIt: 'متوجه شدم',
  somethingFailed: 'خطایی رخ داد. دوباره تلاش کنید.',
} as const;

export const networkNoticeTexts = {
  resumeBlocked: {
    header: 'اینترنت در دسترس نیست',
    message: 'برای ادامه دانلود، ابتدا اینترنت را برقرار کنید و سپس دکمه ادامه را بزنید.',
  },
  disconnected: {
    header: 'اتصال اینترنت قطع شد',
    message: 'دانلود به‌صورت خودکار متوقف شد. پس از برقراری اینترنت، با دکمه پخش می‌توانید ادامه دهید.',
  },
} as const;

export const walletFailureTexts = {
  noSession: 'نشست کاربری معتبر نیست.',
  loadFailed: 'بارگذاری اطلاعات دعوت انجام نشد.',
} as const;

export const topNavTexts = {
  brand: 'Talvora Medical',
  home: 'Talvora Medical Home',
  night: 'حالت شب',
  day: 'حالت روز',
  signIn: 'Login / Register',
  userMenu: 'منوی کاربر',
  offline: 'Offline',
  balanceUnknown: 'موجودی کیف پول: …',
  balance: (amount: string) => `موجودی: ${amount} تومان`,
} as const;

export const profileTexts = {
  phoneMissing: 'شماره موبایل الزامی است.',
  notSaved: 'ذخیره اطلاعات ناموفق بود.',
} as const;

export const loginTexts = {
  noConnection: 'اتصال به سرور برقرار نشد. اینترنت یا آدرس سرور را بررسی کنید.',
  usernameVerified: 'نام کاربری تأیید شد. رمز عبور را وارد کنید.',
  codeSent: 'کد تأیید ۵ رقمی به شماره موبایل شما ارسال شد.',
  codeFirst: 'ابتدا کد تأیید ۵ رقمی را وارد کنید.',
  newPasswordSent: 'رمز عبور جدید به موبایل و ایمیل شما ارسال شد.',
} as const;

export const supportTexts = {
  someUser: 'کاربر',
  message: 'پیام',
  image: 'تصویر',
  voice: 'ویس',
  sendFailed: (status: number) => `خطا در ارسال (${status})`,
  changeFailed: (status: number) => `خطا در ارتباط با سرور (${status})`,
  alerts: {
    welcome: { body: 'به پشتیبانی تالورا مدیکال خوش آمدید.', toast: 'پیام خوش‌آمد از پشتیبانی' },
    answer: { body: 'پاسخ جدید از تیم پشتیبانی دریافت شد.', toast: 'پیام جدید از پشتیبان' },
    question: { body: 'پیام جدید از کاربر دریافت شد.', toast: 'پیام جدید در چت پشتیبانی' },
  },
} as const;

const halfSpace = /\u200c/g;

export function withoutHalfSpaces(text: string): string {
  return text.replace(halfSpace, '');
}

/** Text as it is compared: without half-spaces, trimmed, in lower case. */
export function foldText(text: string): string {
  return withoutHalfSpaces(text).trim().toLowerCase();
}

export function sameText(one: string, other: string): boolean {
  return foldText(one) === foldText(other);
}

/** Text on one line: each run of white space as one blank, none at the ends. */
export function foldSpaces(text: string): string {
  return text.replace(/\s+/g, ' ').trim();
}

export const notReadyTexts = {
  back: 'بازگشت',
  home: 'رفتن به خانه',
  comingSoon: 'این بخش در دست ساخت است و به‌زودی همین‌جا باز می‌شود.',
} as const;

export const notificationTexts = {
  supportTitle: 'تالورا — پشتیبانی',
  supportBody: 'پیام جدید دریافت شد.',
  newsTitle: 'تالورا — تازه‌های پزشکی',
  newsBody: 'به‌روزرسانی جدید منتشر شد.',
  newsInFeed: 'به‌روزرسانی جدید در تازه‌های پزشکی منتشر شد.',
} as const;

export const lostPageTexts = {
  notLoaded: 'این صفحه باز نشد. اتصال اینترنت را بررسی کنید و دوباره تلاش کنید.',
  stay: 'ماندن در همین صفحه',
} as const;
