/** The update prompt, by its two modes. */
export const updateTexts = {
  force: {
    title: 'به‌روزرسانی اجباری',
    message: 'به‌روزرسانی اجباری است. لطفاً آخرین نسخه را نصب کنید.',
    download: 'دانلود به‌روزرسانی',
  },
  suggest: {
    title: 'به‌روزرسانی پیشنهاد می‌شود',
    message: 'نسخه جدید برنامه در دسترس است.',
    download: 'دانلود نسخه جدید',
  },
  latestVersion: 'آخرین نسخه:',
  releaseNotes: 'یادداشت انتشار',
  openYourself: 'این نشانی از اینجا باز نمی‌شود. خودتان آن را باز کنید:',
  later: 'بعداً',
} as const;
