/** Screen texts of the app's frame. */
export const lostPageTexts = {
  notLoaded: 'این صفحه باز نشد. اتصال اینترنت را بررسی کنید و دوباره تلاش کنید.',
  stay: 'ماندن در همین صفحه',
} as const;

export const sessionTexts = {
  signIn: 'ورود',
} as const;
