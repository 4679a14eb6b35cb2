import type { Article } from '../contents.ts';

type Language = 'en' | 'fa';

export const noticeTexts: Readonly<Record<Language, string>> = {
  en: 'Sample content to try the library with. Do not treat patients by it.',
  fa: 'محتوای نمونه برای آزمودن کتابخانه است؛ بیمار را با آن درمان نکنید.',
};

/** Searches pass over what is marked "data-nosnippet"; else every article would be found by these words. */
export const sampleNotice = (language: Language = 'en') =>
  `<p class="sample-notice" lang="${language}" dir="${language === 'fa' ? 'rtl' : 'ltr'}" data-nosnippet><small>${noticeTexts[language]}</small></p>`;

/** Behind the article, where it moves no place that a reader has marked. */
export const withSampleNotice = (article: Article): Article => ({
  ...article,
  print: () => {
    const page = article.print();
    return { ...page, html: `${page.html}\n${sampleNotice(/[\u0600-\u06ff]/.test(article.title) ? 'fa' : 'en')}` };
  },
});
