/** Screen texts of this folder, Persian with proper half-spaces. */
export const homeTexts = {
  support: 'ارتباط با پشتیبانی',
  unread: (count: string) => `${count} پیام خوانده‌نشده`,
} as const;
