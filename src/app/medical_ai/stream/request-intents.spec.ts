/*
 * Runs typed questions through the request patterns and checks which progress text they lead to,
 * whether they want a new picture, and how a progress text gives way to the pieces of an answer.
 * The patterns are tested through progressTextForRequest, so their order counts as well as their
 * wording.
 */
import { generationProgressTexts, mergeStreamDelta, progressTextForRequest } from './progress-texts';
import { wantsImageGeneration } from './request-intents';

/**
 * Taken by position, so a change of order in progressOf changes what these names mean. The seventh
 * text, which no request leads to, is left out.
 */
const [video, image, audio, pdf, html, slides] = generationProgressTexts;

describe('what a question wants made', () => {
  // A video needs its verb beside it, so words in between give undefined. Where two files are
  // asked for, as a picture and a PDF, the one tried first wins.
  const requests: [string, string | undefined][] = [
    ['یک ویدئو از احیای قلبی بساز', undefined],
    ['ویدئو بساز از احیای قلبی', video],
    ['ساخت یک فیلم آموزشی', video],
    ['Create a video about CPR', undefined],
    ['create video about CPR', video],
    ['عکس بساز و PDF بساز', image],
    ['تصویر قلب را رسم کن', image],
    ['draw image of the heart', image],
    ['یک خروجی صوتی آموزشی درباره «آسم» بساز', audio],
    ['فایل صوتی درباره دیابت', audio],
    ['read aloud this text', audio],
    ['فایل PDF بساز درباره «موضوع»', pdf],
    ['پی‌دی‌اف بساز', pdf],
    ['پیدیاف بده', pdf],
    ['یک فایل pdf درباره فشار خون برای بیمار آماده کن', pdf],
    ['یک صفحه وب درباره آسم بساز', html],
    ['html را توضیح بده', undefined],
    ['html را بده', html],
    ['پاور پوینت درست کن', slides],
    ['پاورپوینت آماده‌کن', slides],
    ['make slides on sepsis', slides],
    ['دوز آموکسی‌سیلین در کودکان چقدر است؟', undefined],
    ['  ', undefined],
  ];
  it.each(requests)('"%s"', (typed, progress) => {
    expect(progressTextForRequest(typed)).toBe(progress);
  });

  // Pointing at a picture with "this" makes it a question about that picture, even when it is to
  // be drawn again.
  const pictures: [string, boolean][] = [
    ['درباره این تصویر بگو', false],
    ['دربارهٔ بیماری یک عکس بساز', true],
    ['درباره‌ی این عکس توضیح بده', false],
    ['این عکس را دوباره رسم کن', false],
    ['تصویر، توضیح بده', false],
    ['what does the image show', false],
    ['explain about this picture', false],
    ['یک تصویر از نفرون بساز', true],
    ['draw a diagram of the nephron', true],
    ['نقاشی کن', true],
    ['نوار قلب چه می‌گوید؟', false],
  ];
  it.each(pictures)('a picture: "%s"', (question, isWanted) => {
    expect(wantsImageGeneration(question)).toBe(isWanted);
  });
});

describe('pieces of an answer', () => {
  // Of two progress texts the longer stays, so video outlasts image in either order. The last
  // three answers begin like progress but are real text, and lose nothing.
  const merges: [string, string, string][] = [
    [image, 'متن', 'متن'],
    ['متن ', image, `متن ${image}`],
    [image, video, video],
    [video, image, video],
    [image, '', image],
    ['', 'a', 'a'],
    ['در حال ساخت یک فایل PDF دربارهٔ آسم...', 'متن', 'متن'],
    ['در حال بررسی درد قفسهٔ سینه، ', 'اول نوار قلب بگیرید.', 'در حال بررسی درد قفسهٔ سینه، اول نوار قلب بگیرید.'],
    ['در حال ساخت استخوان، ', '5 mg', 'در حال ساخت استخوان، 5 mg'],
    ['در حال تهیهٔ تصویر، ', 'ماده حاجب', 'در حال تهیهٔ تصویر، ماده حاجب'],
  ];
  it.each(merges)('"%s" and "%s"', (answer, delta, merged) => {
    expect(mergeStreamDelta(answer, delta)).toBe(merged);
  });
});
