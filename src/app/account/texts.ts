/** Screen texts of sign-in, profile, invitations and the top bar. */
export const topNavTexts = {
  brand: 'Talvora Medical',
  home: 'Talvora Medical Home',
  night: 'حالت شب',
  day: 'حالت روز',
  signIn: 'Login / Register',
  userMenu: 'منوی کاربر',
  offline: 'Offline',
  balanceUnknown: 'موجودی کیف پول: …',
  // Takes the amount as finished text, so the caller formats it first: '۱۲٬۵۰۰' gives «موجودی:
  // ۱۲٬۵۰۰ تومان». A balance that is not known has no amount to put here and uses balanceUnknown.
  balance: (amount: string) => `موجودی: ${amount} تومان`,
} as const;

/**
 * The two texts about a slow server differ on purpose: slow also offers another try, while
 * slowToConfirm leaves that out because the code already sent is still being checked.
 */
export const loginTexts = {
  noConnection: 'اتصال به سرور برقرار نشد. اینترنت یا آدرس سرور را بررسی کنید.',
  usernameVerified: 'نام کاربری تأیید شد. رمز عبور را وارد کنید.',
  codeSent: 'کد تأیید ۵ رقمی به شماره موبایل شما ارسال شد.',
  codeFirst: 'ابتدا کد تأیید ۵ رقمی را وارد کنید.',
  slow: 'سرور دیر پاسخ می‌دهد. می‌توانید صبر کنید، دوباره تلاش کنید یا از راه دیگر وارد شوید.',
  slowToConfirm: 'سرور دیر پاسخ می‌دهد و کد شما هنوز بررسی می‌شود. می‌توانید صبر کنید یا از راه دیگر وارد شوید.',
  newPasswordSent: 'رمز عبور جدید به موبایل و ایمیل شما ارسال شد.',
} as const;

export const profileTexts = {
  phoneMissing: 'شماره موبایل الزامی است.',
  notSaved: 'ذخیره اطلاعات ناموفق بود.',
  otherAccount: 'خروج و ورود با حساب دیگر',
} as const;

export const walletFailureTexts = {
  noSession: 'نشست کاربری معتبر نیست.',
  loadFailed: 'بارگذاری اطلاعات دعوت انجام نشد.',
} as const;
