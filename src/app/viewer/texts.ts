/** Screen texts of topics, outlines and pathways, Persian with proper half-spaces. */
export const viewerTexts = {
  contentFailed: 'خطا در بارگذاری محتوا',
  outlineFailed: 'خطا در بارگذاری outline',
  outlineBroke: 'خطا در outline (exception)',
  graphics: 'Graphics',
  answersGone: 'Your answers in this calculator were cleared when your session ended.',
  startAgain: 'Start again',
} as const;

export const topicUpdateTexts = {
  isLatest: 'این موضوع از قبل به‌روز است.',
  done: 'آپدیت شد',
  failed: 'آپدیت موضوع انجام نشد.',
} as const;
