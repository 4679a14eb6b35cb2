/** Words that every part of the app may show, Persian with proper half-spaces. Each folder above has its own. */
export const commonTexts = {
  retry: 'تلاش مجدد',
  retryEnglish: 'Try again',
  close: 'بستن',
  back: 'بازگشت',
  cancel: 'انصراف',
  gotIt: 'متوجه شدم',
  somethingFailed: 'خطایی رخ داد. دوباره تلاش کنید.',
} as const;

/**
 * Each message names the button that continues the download, "ادامه" in the first and "پخش" in the
 * second, so the words must follow when those buttons change.
 */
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

/**
 * `newsBody` relies on its title to name the feed; `newsInFeed` names it itself and can stand
 * without one.
 */
export const notificationTexts = {
  supportTitle: 'تالورا — پشتیبانی',
  supportBody: 'پیام جدید دریافت شد.',
  newsTitle: 'تالورا — تازه‌های پزشکی',
  newsBody: 'به‌روزرسانی جدید منتشر شد.',
  newsInFeed: 'به‌روزرسانی جدید در تازه‌های پزشکی منتشر شد.',
} as const;

export const localDataReadErrorMessage = 'خطا در خواندن اطلاعات محلی';
export const noInternetMessage = 'اتصال اینترنت برقرار نیست. پس از برقرار شدن اتصال، دوباره تلاش کنید.';
/**
 * Names two causes, full or closed storage, with a remedy for each: free some space or leave
 * private mode.
 */
export const notStoredMessage =
  'این دستگاه نمی‌تواند ورود شما را نگه دارد: حافظهٔ مرورگر پر یا بسته است. فضایی خالی کنید یا از حالت خصوصی بیرون بیایید و دوباره تلاش کنید.';
export const sessionChangedMessage =
  'در این میان کس دیگری وارد یا خارج شد و این ورود کنار گذاشته شد. اگر می‌خواهید، دوباره وارد شوید.';
