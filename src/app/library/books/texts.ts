/** Answer to a call that only signed-in people may make; pages recognise it and lead to the sign-in. */
export const notSignedIn = 'Not authenticated';

/**
 * The entries are readonly to the compiler through `as const`, so no caller can assign another
 * wording to one of them.
 */
export const readerMarkTexts = {
  highlightNotSaved: 'Could not save highlight.',
  notesNotLoaded: 'یادداشت‌های این مقاله بارگذاری نشد.',
  bookmarkNotSaved: 'Could not save bookmark.',
  bookmarkNotRemoved: 'Could not remove bookmark.',
  graphicBookmarkNotSaved: 'Could not save graphic bookmark.',
  graphicBookmarkNotRemoved: 'Could not remove graphic bookmark.',
  bookmarkNotUpdated: 'Could not update bookmark.',
} as const;

/**
 * `TopicUpdate` puts `done` into the message of a success and the others into the error of a
 * refusal; `failed` is used only when a failed request brings no text of its own.
 */
export const topicUpdateTexts = {
  needsInternet: 'برای آپدیت این موضوع باید به اینترنت متصل باشید.',
  noPackage: 'بسته آفلاین UpToDate روی این دستگاه آماده نیست.',
  done: 'آپدیت شد',
  notWritten: 'نوشتن آپدیت روی بسته آفلاین ناموفق بود.',
  nothingReceived: 'آپدیت موضوع از سرور دریافت نشد.',
  failed: 'آپدیت موضوع انجام نشد.',
} as const;

export const inBookSearchTexts = {
  onlyDownloaded: 'در حالت آفلاین فقط کتاب‌های دانلودشده قابل جستجو هستند. ابتدا کتاب را دانلود کنید.',
} as const;
