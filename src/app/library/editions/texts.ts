/**
 * Persian messages for a comparison of editions that cannot be made.
 */
export const compareTexts = {
  noFolder: 'پوشه نسخه آرشیو مشخص نیست.',
  notInEdition: 'این مقاله در نسخه انتخاب‌شده یافت نشد (ممکن است در آن نسخه وجود نداشته باشد).',
} as const;
