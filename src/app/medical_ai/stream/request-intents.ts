/*
 * What a question asks to have made. Persian is typed with blanks, half-spaces or nothing between the parts of a
 * word, so all three are the same here.
 */
const gap = '[\\s\\u200c]*';
/**
 * Unlike gap, asks for at least one blank or half-space, for places where words run together would
 * mean something else.
 */
const blank = '[\\s\\u200c]+';

type Words = readonly string[];

/** Any of the words; longer ones first, since the first that fits is taken. */
const any = (words: Words) =>
  `(?:${[...words]
    .sort((one, other) => other.length - one.length)
    .map((word) => word.replace(/ /g, gap))
    .join('|')})`;

/**
 * The article counts only together with the blank after it; both may be missing.
 */
const one = `(?:(?:یک|یه)${blank})?`;
const anEnglishOne = `(?:(?:یک|یه|a|an|the)${blank})?`;
/**
 * The forms are joined at the top level, so each stands as a whole alternative. Without the g
 * flag, test keeps no position between calls and the patterns can be shared.
 */
const pattern = (...forms: string[]) => new RegExp(forms.join('|'), 'i');

/** "a film, make it" */
const fileThenMake = (files: Words, making: Words) => any(files) + gap + one + any(making);
/** "make a film", "the making of a film" */
const makeThenFile = (making: Words, files: Words) => any(making) + gap + one + any(files);

/**
 * Verbs that may follow the file. "درست" is enough for "درست کن", since nothing has to come after
 * it.
 */
const making = ['بساز', 'بده', 'درست', 'تولید', 'generate', 'create', 'make'];
/**
 * Verbs that may stand before the file. "درست" is missing here, and "تولید" comes in through
 * theMaking.
 */
const makingFirst = ['بساز', 'بده', 'generate', 'create', 'make'];
const theMaking = ['ساخت', 'تولید'];

const videos = ['ویدئو', 'ویدیو', 'فیلم', 'کلیپ'];
const allVideos = [...videos, 'video', 'clip', 'animation'];
/**
 * Between file and verb there is room for a gap and a Persian article, nothing more: "ویدئو بساز"
 * fits, "ویدئو از احیای قلبی بساز" does not, nor does "Create a video" with its English article.
 */
export const videoRequestPattern = pattern(
  fileThenMake(allVideos, [...making, 'draw']),
  makeThenFile([...makingFirst, 'draw'], allVideos),
  makeThenFile(theMaking, videos),
  makeThenFile(['رسم', 'ساخت'], ['ویدئو', 'ویدیو', 'فیلم']),
);

/**
 * The last form names no file: "رسم کن" alone asks for a picture, which is how "تصویر قلب را رسم
 * کن" fits with words in between.
 */
export const imageRequestPattern = pattern(
  fileThenMake(['تصویر', 'عکس', 'نقاشی', 'illustration', 'diagram image', 'image', 'picture'], [...making, 'draw']),
  makeThenFile([...makingFirst, 'draw'], ['تصویر', 'عکس', 'image', 'picture', 'illustration', 'diagram']),
  makeThenFile(theMaking, ['تصویر', 'عکس']),
  makeThenFile(['رسم', 'نقاشی'], ['کن']),
);

const slides = ['power point', 'ppt', 'pptx', 'پاورپوینت', 'اسلاید', 'slide deck', 'فایل ppt'];
/**
 * The bare English word is bounded on both sides, so that it is not found inside a longer one.
 */
export const slidesRequestPattern = pattern(
  `(?:${any([...slides, 'پاور پوینت'])}|\\bslides?\\b)${gap}${one}` +
    any([...making, 'build', 'export', 'آماده کن', 'تهیه کن', 'ساخت']),
  makeThenFile([...makingFirst, 'build', 'export'], [...slides, 'slide']),
  makeThenFile([...theMaking, 'تهیه'], ['پاور پوینت', 'اسلاید', 'slide', 'ppt', 'فایل ppt']),
);

const pdfs = ['pdf', 'پی دی اف'];
/**
 * The last form starts with "فایل" and lets up to 160 characters, line breaks included, stand
 * before the verb: "فایل pdf درباره فشار خون برای بیمار آماده کن". Without that word the verb has
 * to be close by.
 */
export const pdfRequestPattern = pattern(
  fileThenMake(pdfs, [...making, 'export']),
  makeThenFile([...makingFirst, 'export'], [...pdfs, 'فایل pdf']),
  makeThenFile([...theMaking, 'تهیه'], [...pdfs, 'فایل pdf']),
  `فایل${gap}${any(pdfs)}[^]{0,160}?${any([...making, 'export', 'آماده کن', 'تهیه کن'])}`,
);

const pages = ['html', 'اچ تی ام ال', 'فایل html', 'صفحه html', 'صفحه وب', 'landing page', 'web page'];
/** "Give me an explanation" asks for words, not for a page. */
const giveNoWords = `(?<!${any(['توضیح', 'شرح', 'تحلیل', 'تفسیر', 'وصف'])}${gap})(?:بده|بدی)`;
/**
 * "بده" is kept out of the list of verbs so that giveNoWords can look at what stands before it:
 * "html را بده" fits, "html را توضیح بده" does not.
 */
export const htmlRequestPattern = pattern(
  `${any([...pages, 'لندینگ'])}[^]{0,160}?(?:${any([
    'بساز',
    'بسازی',
    'درست کن',
    'تولید',
    'generate',
    'create',
    'make',
    'export',
    'آماده کن',
    'تهیه کن',
  ])}|${giveNoWords})`,
  any([...makingFirst, 'بدی', 'export', 'build', 'درست کن']) + gap + anEnglishOne + any(pages),
  makeThenFile([...theMaking, 'تهیه'], ['html', 'اچ تی ام ال', 'فایل html', 'صفحه html', 'landing']),
  `به${gap}من${blank}${one}${any(['html', 'فایل html', 'صفحه html'])}`,
);

const sounds = ['صدا', 'صوتی', 'ویس', 'voice', 'speech', 'tts', 'خروجی صوتی', 'فایل صوتی'];
/**
 * The last three forms need no verb of making: "فایل صوتی درباره دیابت" is enough. The blank or
 * end after "on" and "of" keeps them from fitting the start of a longer word; \b would not do this
 * for the Persian words beside them, as it knows only Latin letters, digits and the underscore.
 */
export const audioRequestPattern = pattern(
  fileThenMake([...sounds, 'گفتار'], [...making, 'narrate']),
  makeThenFile([...makingFirst, 'narrate'], sounds),
  makeThenFile(theMaking, ['صدا', 'صوتی', 'ویس', 'خروجی صوتی', 'فایل صوتی']),
  any(['فایل صوتی', 'خروجی صوتی', 'voice narration', 'narration']) +
    gap +
    any(['آموزشی', 'درباره', 'about', 'برای', 'on', 'of']) +
    '(?:[\\s\\u200c]|$)',
  `${any(['فایل صوتی', 'خروجی صوتی'])}${blank}[\\u0600-\\u06ffa-z0-9]`,
  `(?:read${blank}aloud|speak)${blank}${any(['this', 'the', 'about', 'topic', 'text', 'متن', 'این', 'اون'])}`,
);

/**
 * Whole verbs here, "درست کن" and not "درست": up to 120 characters may lie between picture and
 * verb, where half a verb would fit too easily.
 */
const deeds = ['بساز', 'درست کن', 'تولید کن', 'generate', 'create', 'make', 'draw'];
const drawings = ['image', 'picture', 'illustration', 'diagram'];
/** Asks for a picture to be made, also where the question already came with one. */
export const imageGenerationPattern = pattern(
  any(['تصویر', 'عکس', 'نقاشی', ...drawings]) + '[^]{0,120}?' + any([...deeds, 'رسم کن', 'نقاشی کن']),
  any(deeds) + gap + anEnglishOne + any(['تصویر', 'عکس', ...drawings]),
  makeThenFile(theMaking, ['تصویر', 'عکس', 'image']),
  makeThenFile(['رسم', 'نقاشی'], ['کن']),
  `${any(['تصویر', 'عکس'])}${blank}بده`,
  `${any(['generate', 'create', 'draw', 'make'])}${blank}${anEnglishOne}${any(drawings)}`,
);

const pictures = ['تصویر', 'عکس'];
/**
 * One of these right before a picture word is enough for a question about a picture that is there.
 */
const these = any(['این', 'اون', 'همین', 'همون']);
const explaining = any(['توضیح', 'شرح', 'تحلیل', 'تفسیر', 'توصیف']);
const photos = any(['image', 'photo', 'picture']);
/** Asks about a picture that is there. */
export const imageQuestionPattern = pattern(
  `(?:${any(['در مورد', 'راجع به'])}|درباره(?:[\\s\\u200c]*ی)?)${gap}(?:${these}${gap})?${any([...pictures, 'photo', 'image', 'picture'])}`,
  these + gap + any(pictures),
  `${explaining}${gap}(?:${any(['بده', 'کن', 'کنید'])}${gap})?(?:${any(['درباره', 'در مورد', 'از'])}${gap})?(?:${any(['این', 'اون'])}${gap})?${any(pictures)}`,
  `${any(pictures)}[\\s\\u200c،,.]{0,12}${explaining}${gap}${any(['بده', 'کن', 'کنید'])}`,
  `what${blank}(?:is|does)${blank}(?:this|the)${blank}${photos}`,
  `explain${blank}(?:about${blank})?(?:this|the)${blank}${photos}`,
  `describe${blank}(?:this|the)${blank}${photos}`,
);

/** Whether the question wants a picture drawn, rather than one explained. */
export function wantsImageGeneration(question: string): boolean {
  const text = question.trim();
  // The question pattern has the last word: "این عکس را دوباره رسم کن" fits both patterns and
  // gives false, "یک تصویر از نفرون بساز" fits only the second and gives true.
  return !!text && !imageQuestionPattern.test(text) && imageGenerationPattern.test(text);
}
