/** Screen texts of the support chat and its notices. */
export const supportTexts = {
  someUser: 'کاربر',
  message: 'پیام',
  image: 'تصویر',
  voice: 'ویس',
  // A function because the status is known only when sending fails: 500 ends the text with
  // "(500)".
  sendFailed: (status: number) => `خطا در ارسال (${status})`,
  // The same pattern for other requests; the caller passes the number to show.
  changeFailed: (status: number) => `خطا در ارتباط با سرور (${status})`,
  alerts: {
    welcome: { body: 'به پشتیبانی تالورا مدیکال خوش آمدید.', toast: 'پیام خوش‌آمد از پشتیبانی' },
    answer: { body: 'پاسخ جدید از تیم پشتیبانی دریافت شد.', toast: 'پیام جدید از پشتیبان' },
    question: { body: 'پیام جدید از کاربر دریافت شد.', toast: 'پیام جدید در چت پشتیبانی' },
  },
} as const;
