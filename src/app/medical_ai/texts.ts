/** Screen texts of the medical AI chat, Persian with proper half-spaces. */
export const threadTexts = {
  newThread: 'گفتگوی جدید',
  attachment: 'پیوست',
  // A Persian noun stays singular after a number, so one form serves 1 and 3 alike. The same holds
  // for the other counts below.
  attachments: (count: number) => `${count} پیوست`,
} as const;

/**
 * noThreads is for an empty history, noMatch for a search that finds nothing in it.
 */
export const chatTexts = {
  title: 'دستیار پزشکی AI',
  back: 'Back',
  openHistory: 'Open chat history',
  newChat: 'New chat',
  startNew: 'گفتگوی جدید',
  history: 'Chat history',
  search: 'جستجو در گفتگوها…',
  searchLabel: 'جستجو در گفتگوها',
  clearSearch: 'پاک کردن جستجو',
  deleteThread: 'حذف گفتگو',
  noThreads: 'هنوز گفتگویی ذخیره نشده است.',
  noMatch: 'گفتگویی با این عبارت پیدا نشد.',
  signInFirst: 'برای چت با هوش مصنوعی پزشکی وارد حساب کاربری شوید.',
  signIn: 'ورود',
  thisThread: 'این گفتگو',
  // The title is put in as given. The line break is a plain character, which HTML shows as a blank
  // unless the style keeps it.
  deleteQuestion: (title: string) => `آیا مطمئنید که «${title}» حذف شود؟\nاین گفتگو از تاریخچه شما پاک می‌شود.`,
  delete: 'حذف',
  deletedElsewhere: 'گفتگویی که باز بود در پنجره یا دستگاه دیگری حذف شد.',
  deleteFailed: 'حذف گفتگو انجام نشد. دوباره تلاش کنید.',
  chooseModel: 'انتخاب مدل',
  fontFamily: 'نوع فونت',
  smaller: 'کوچک‌تر کردن فونت',
  larger: 'بزرگ‌تر کردن فونت',
  welcome: 'سؤال پزشکی خود را بپرسید',
  welcomeHint: 'به فارسی یا انگلیسی بنویسید؛ عکس، PDF یا پیام صوتی هم می‌توانید بفرستید.',
  earlier: 'پیام‌های قبلی',
  toEnd: 'رفتن به آخرین پیام',
} as const;

/**
 * The count goes in as it comes, in Latin digits and without rounding, so callers have to pass
 * whole numbers: minutes(5) gives "5 دقیقه پیش".
 */
export const activityTexts = {
  now: 'همین الان',
  minutes: (count: number) => `${count} دقیقه پیش`,
  hours: (count: number) => `${count} ساعت پیش`,
  days: (count: number) => `${count} روز پیش`,
} as const;

/**
 * stoppedText chooses between stopped and stoppedPdf by whether the unfinished answer mentions
 * PDF. writing and making begin like a progress text but name no kind of file, so
 * isGenerationProgressText takes neither for one.
 */
export const answerTexts = {
  who: 'Medical AI',
  writing: 'در حال نوشتن پاسخ…',
  stopped: '⏹ پاسخ متوقف شد.',
  stoppedPdf: '⏹ ساخت PDF متوقف شد یا بیش از حد طول کشید. لطفاً دوباره تلاش کنید.',
  // The sign in front marks the text as a failure. The spec of the stream has such a line, sign
  // included, that looksLikeErrorText must recognise.
  failed: (reason: string) => `⚠️ ${reason}`,
  copy: 'کپی',
  copied: 'کپی شد',
  copiedNotice: 'در کلیپ‌بورد کپی شد',
  copyFailed: 'کپی در کلیپ‌بورد انجام نشد.',
  making: 'در حال ساخت…',
  openImage: (name: string) => `نمایش ${name}`,
} as const;

/** What an answer can be made into. */
export const exportTexts = {
  pdf: {
    label: 'خروجی PDF',
    name: 'ساخت PDF از این پاسخ',
    done: 'خروجی PDF آماده شد',
    failed: 'ساخت PDF از پاسخ ناموفق بود.',
    isError: 'این پاسخ یک پیام خطاست. ابتدا یک پاسخ آموزشی دریافت کنید، سپس PDF بسازید.',
  },
  html: {
    label: 'خروجی HTML',
    name: 'ساخت HTML از این پاسخ',
    done: 'خروجی HTML آماده شد',
    failed: 'ساخت HTML از پاسخ ناموفق بود.',
    isError: 'این پاسخ یک پیام خطاست. ابتدا یک پاسخ آموزشی دریافت کنید، سپس HTML بسازید.',
  },
  audio: {
    label: 'خروجی صوتی',
    name: 'ساخت خروجی صوتی از این پاسخ',
    request:
      'متن پاسخ دستیار قبلی را به‌صورت یک فایل صوتی آموزشی کوتاه بخوان. فقط محتوای پزشکی را بگو، نه پیام‌های خطا یا وضعیت سیستم.',
    failed: 'ساخت خروجی صوتی انجام نشد.',
    isError: 'این پاسخ یک پیام خطاست. ابتدا یک پاسخ آموزشی دریافت کنید، سپس خروجی صوتی بسازید.',
  },
} as const;

/**
 * empty and notRendered name PDF in their wording and save names HTML, so none of the three can be
 * shared between the two exports as it stands.
 */
export const documentTexts = {
  title: 'پاسخ Medical AI',
  header: 'Talvora Medical AI',
  footer: 'خروجی مستقیم از پاسخ چت — Talvora Medical',
  empty: 'متن پاسخ برای ساخت PDF خالی است.',
  notRendered: 'تبدیل پاسخ به PDF ناموفق بود.',
  save: 'ذخیره HTML',
} as const;

/**
 * Some of these are more than screen texts: ChatStream throws sessionExpired, pieceLost and
 * noAnswer as the messages of its errors, and chatErrorText is expected to pass noAnswer on
 * unchanged. noConnection is the wording for a failed network, noChat for a chat stream that
 * failed without giving a reason, and audioFailed for an error without any usable message.
 */
export const errorTexts = {
  sessionExpired: 'نشست شما منقضی شده است. لطفاً یک بار خارج شوید و دوباره وارد شوید.',
  busy: 'سرویس AI موقتاً در دسترس نیست (محدودیت API). چند دقیقه بعد دوباره تلاش کنید یا با پشتیبانی تماس بگیرید.',
  misconfigured: 'تنظیمات AI روی سرور ناقص است. لطفاً به پشتیبانی اطلاع دهید.',
  tookTooLong: 'پاسخ AI بیش از حد طول کشید. لطفاً دوباره تلاش کنید.',
  imageTooLarge: 'حجم تصویر زیاد است. لطفاً عکس کوچک‌تری بفرستید.',
  noConnection: 'ارتباط با سرویس AI برقرار نشد. اتصال اینترنت را بررسی کنید و دوباره تلاش کنید.',
  noChat: 'ارتباط با سرویس چت AI برقرار نشد. اتصال اینترنت را بررسی کنید و دوباره تلاش کنید.',
  audioFormat: 'فرمت صوتی قابل پردازش نیست. لطفاً دوباره ضبط کنید یا فایل mp3/wav/webm بفرستید.',
  recordingUnsupported: 'ضبط صدا در این مرورگر پشتیبانی نمی‌شود.',
  audioFailed: 'خطا در پردازش فایل صوتی.',
  pieceLost: 'بخشی از این پاسخ در راه گم شد و پاسخ کامل نیست. لطفاً دوباره بپرسید.',
  noAnswer: 'پاسخی از سرور دریافت نشد.',
  fileGone: 'فایل ذخیره‌شده در دسترس نیست.',
  slidesFailed: 'ساخت فایل پاورپوینت ممکن نشد.',
} as const;

/**
 * pdfRequest and audioRequest are requests as a user would type them, and their wording has to
 * keep fitting pdfRequestPattern and audioRequestPattern. "فایل PDF بساز" fits because the verb
 * follows the file directly, "خروجی صوتی آموزشی" because a word follows the sound file. A
 * rewording that misses the pattern would lose the progress text.
 */
export const composerTexts = {
  send: 'Send message',
  stop: 'Stop generation',
  placeholder: 'پیام خود را بنویسید…',
  offline: 'برای پرسیدن به اینترنت نیاز دارید.',
  newline: 'خط بعد',
  record: 'Record voice',
  attach: 'Attach file',
  remove: 'Remove attachment',
  drop: 'فایل را اینجا رها کنید',
  // Seconds are not turned into minutes: 75 gives "75 ثانیه".
  recording: (seconds: number) => `در حال ضبط… ${seconds} ثانیه`,
  stopRecording: 'توقف',
  hint:
    'تصویر، ویدئو، PDF، فایل، خروجی صوتی، لینک یا «تصویر/ویدئو/PDF/صدا بساز» • درگ فایل روی کادر چت • پیست تصویر • ' +
    'Enter برای ارسال • Shift+Enter برای خط بعد',
  pdfRequest: 'فایل PDF بساز درباره «موضوع»',
  audioRequest: 'یک خروجی صوتی آموزشی درباره «موضوع» بساز',
} as const;

/**
 * Three entries concern sound and are easily confused: audio uploads a file that exists, record
 * takes a new recording, makeAudio asks for one to be generated.
 */
export const attachMenuTexts = {
  header: 'پیوست',
  camera: 'گرفتن عکس با دوربین',
  image: 'تصویر',
  file: 'فایل',
  pdf: 'PDF',
  audio: 'فایل صوتی (آپلود)',
  makePdf: 'ساخت PDF',
  makeAudio: 'ساخت خروجی صوتی',
  record: 'ضبط صدا',
} as const;

/**
 * The size limit is written out in tooLarge, in Persian digits, so it has to be changed by hand
 * along with the limit itself. The number of files is passed in instead.
 */
export const attachmentTexts = {
  none: 'فایلی انتخاب نشده است.',
  tooLarge: 'حجم فایل زیاد است. حداکثر ۱۵ مگابایت مجاز است.',
  unreadable: 'خواندن فایل ناموفق بود.',
  unnamed: 'فایل',
  full: (most: number) => `حداکثر ${most} فایل در هر پیام مجاز است.`,
  // First what still fitted, then the limit: someLeftOut(2, 5) speaks of 2 more files and a limit
  // of 5. Both are numbers, so the compiler does not notice when they are swapped.
  someLeftOut: (room: number, most: number) => `فقط ${room} فایل دیگر قابل افزودن بود (سقف ${most}).`,
  // Finished files come first: preparing(1, 3) ends in "1 از 3".
  preparing: (done: number, total: number) => `در حال آماده‌سازی فایل‌ها… ${done} از ${total}`,
  preparingOne: (name: string) => `${name} — در حال آماده‌سازی…`,
  microphoneRefused: 'دسترسی به میکروفون داده نشد.',
  recordingFailed: 'شروع ضبط صدا ناموفق بود.',
} as const;

/** Generated files by kind: over the file, for one without a title, on its button, and when it is gone. */
export const mediaTexts = {
  image: { label: 'تصویر ساخته‌شده', title: 'تصویر', download: 'دانلود تصویر', gone: 'تصویر در دسترس نیست.' },
  video: { label: 'ویدئوی ساخته‌شده', title: 'ویدئو', download: 'دانلود ویدئو', gone: 'ویدئو در دسترس نیست.' },
  audio: {
    label: 'خروجی صوتی',
    title: 'فایل صوتی',
    download: 'دانلود فایل صوتی',
    gone: 'فایل صوتی در دسترس نیست.',
  },
  pdf: { label: 'PDF ساخته‌شده', title: 'PDF', download: 'دانلود PDF', gone: 'PDF در دسترس نیست.' },
  html: { label: 'HTML ساخته‌شده', title: 'HTML', download: 'دانلود HTML', gone: 'فایل HTML در دسترس نیست.' },
  pptx: {
    label: 'پاورپوینت',
    title: 'ارائه',
    download: 'دانلود پاورپوینت',
    gone: 'فایل پاورپوینت در این پاسخ پیدا نشد.',
  },
} as const;

/**
 * missing is for a picture that did not load, saveFailed for one that could not be stored.
 */
export const lightboxTexts = {
  tools: 'نمایش تصویر',
  missing: 'تصویر بارگذاری نشد.',
  zoomOut: 'کوچک‌تر',
  reset: 'اندازهٔ اصلی',
  zoomIn: 'بزرگ‌تر',
  picture: 'تصویر بزرگ‌شده',
  save: 'ذخیره تصویر',
  saveFailed: 'ذخیره تصویر انجام نشد.',
  close: 'بستن',
} as const;

export const downloadTexts = {
  running: 'در حال دانلود…',
  // Made to take a bare title: with "PDF", the title in mediaTexts, it gives the same words as the
  // download text there.
  named: (title: string) => `دانلود ${title}`,
  slides: (count: number) => `${count} اسلاید`,
  slidesDone: 'فایل پاورپوینت آماده شد',
} as const;
