/*
 * Checks that a Persian sentence is accepted for an English one only when both say the same
 * frequency, amount or limit. A table of rhythms is crossed with itself, so its rows supply both
 * the right translations and the wrong ones. A second, hand-written list covers sentences whose
 * meaning hangs on more than a rhythm from the table.
 */
import { isFaithful } from './stand-in';

/** Each row says one rhythm, in both languages. */
const rhythms: readonly (readonly [english: string, persian: string])[] = [
  ['hourly|every hour|every 60 minutes', 'هر ساعت|ساعتی یک بار|یک بار در ساعت'],
  ['every 4 hours|four-hourly|six times a day', 'هر ۴ ساعت|چهار ساعت یک بار|چهار ساعت به چهار ساعت'],
  ['every 8 hours|three times daily|t.i.d.', 'هر ۸ ساعت|روزی سه بار|سه نوبت در شبانه‌روز'],
  ['twice daily|every 12 hours|two times a day', 'روزی دو بار|هر ۱۲ ساعت یک بار|صبح و شب'],
  ['daily|once a day|every 24 hours', 'روزانه|هر روز|روزی یک نوبت'],
  ['on alternate days|every other day|every 48 hours', 'یک روز در میان|هر دو روز یک بار|یک روز بله و یک روز نه'],
  ['every third day|every 72 hours', 'هر سه روز یک بار|دو روز در میان'],
  ['three times a week|on three days a week', 'هفته‌ای سه بار|سه روز در هفته'],
  ['weekly|once a week|every 7 days', 'هفتگی|هفته‌ای یک بار|هر هفت روز'],
  ['fortnightly|every other week|every 14 days', 'دو هفته یک بار|یک هفته در میان|هر چهارده روز'],
  ['monthly|once a month|every month', 'ماهانه|ماهی یک بار|یک بار در ماه'],
  ['quarterly|3-monthly|four times a year', 'هر سه ماه یک بار|فصلی یک بار|سالی چهار بار'],
  ['six-monthly|twice a year|half-yearly', 'هر شش ماه|سالی دو بار|دو بار در سال'],
  ['annually|once a year|every 12 months', 'سالانه|سالی یک بار|هر دوازده ماه'],
  ['biennially|every other year', 'هر دو سال|یک سال در میان'],
];
/**
 * Of the 42 English and 42 Persian phrases, 1764 pairs arise, and 120 of them come from one row
 * and must match. Sameness goes by row number, so a phrase put in two rows would be expected both
 * to match and not to match.
 */
const pairs = rhythms.flatMap(([english], row) =>
  english
    .split('|')
    .flatMap((phrase) =>
      rhythms.flatMap(([, persian], other) => persian.split('|').map((said) => ({ phrase, said, isSame: row === other }))),
    ),
);

it('shows a rhythm in any words, and no other rhythm for it', () => {
  // Collecting the failures instead of stopping at the first shows every wrong pair at once,
  // whether a match was missed or a different rhythm was let through.
  const misjudged = pairs.filter(
    ({ phrase, said, isSame }) => isFaithful(`Check the blood count ${phrase}.`, `شمارش خون را ${said} بررسی کنید.`) !== isSame,
  );
  expect(misjudged).toEqual([]);
}, 30_000);

// Wrong rows stay close to the English: ten days a month is 10/30, ten a season 10/91, and the
// last row only moves "per kilogram" to the other dose.
it.each([
  ['Take one tablet with each meal', 'روزی سه بار یک قرص بخورید', true],
  ['Take one tablet with each meal', 'روزی یک بار یک قرص بخورید', false],
  ['Turn the patient every shift', 'بیمار را یک شیفت در میان بچرخانید', false],
  ['Turn the patient every shift', 'بیمار را هر روز بچرخانید', false],
  ['Inhale it nightly', 'یک شب در میان آن را استنشاق کنید', false],
  ['Attacks occur many times a day', 'حملات روزی یک بار رخ می‌دهند', false],
  ['Not on more than ten days a month', 'نه بیش از ده روز در فصل', false],
  ['Give a single dose', 'هر روز یک دوز بدهید', false],
  ['Below 5 mmol/L', 'به ۵ میلی‌مول در لیتر نرسد', true],
  ['Above 5 mmol/L', 'به ۵ میلی‌مول در لیتر نرسد', false],
  ['Adults 500 mg, children 15 mg/kg', 'بزرگسالان ۵۰۰ میلی‌گرم بر کیلوگرم، کودکان ۱۵ میلی‌گرم', false],
])('judges %s: %s', (english, persian, isRight) => {
  expect(isFaithful(english, persian)).toBe(isRight);
});
