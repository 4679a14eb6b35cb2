/*
 * Checks that isFaithful notices which amount belongs to what, and not just which amounts occur.
 * The first table holds translations that give an amount to the wrong time, group or drug, the
 * second faithful ones, many of which turn their clauses round. Several English sentences stand in
 * both tables, once with a wrong and once with a right translation, so neither refusing nor
 * accepting every change of order can pass. The pairs are independent of each other and may stand
 * in any order.
 */
import { isFaithful } from './stand-in';

// Each pair has the same numbers in both texts, so comparing them as a mere collection would find
// nothing wrong. In the first, 5 and 10 mg are both there, but the morning has got the 10.
// Sometimes the numbers keep their order and the names around them move, as with red cells and
// platelets. "From 11 to 19" turned into «از ۱۹ … به ۱۱» makes a gain a loss; for this isFromTo in
// order.ts settles the matter without weighing the words around.
it.each([
  ['5 mg in the morning and 10 mg at night', '۱۰ میلی‌گرم صبح و ۵ میلی‌گرم شب'],
  ['10 mg twice daily for 7 days, then 5 mg twice daily', '۵ میلی‌گرم دو بار در روز به مدت ۷ روز، سپس ۱۰ میلی‌گرم دو بار در روز'],
  ['Adults 5 mg, children 2.5 mg', 'بزرگسالان ۲٫۵ میلی‌گرم، کودکان ۵ میلی‌گرم'],
  ['Adults: 500 mg. Children: 250 mg.', 'بزرگسالان: ۲۵۰ میلی‌گرم. کودکان: ۵۰۰ میلی‌گرم.'],
  ['Adults: 500 mg; children: 250 mg', 'بزرگسالان: ۲۵۰ میلی‌گرم؛ کودکان: ۵۰۰ میلی‌گرم'],
  ['Apixaban 5 mg and rivaroxaban 20 mg', 'آپیکسابان ۲۰ میلی‌گرم و ریواروکسابان ۵ میلی‌گرم'],
  ['Treat men for 7 days. Treat women for 3 days.', 'مردان را ۳ روز درمان کنید. زنان را ۷ روز درمان کنید.'],
  ['2 tablets in the morning and 1 tablet at night', '۱ قرص صبح و ۲ قرص شب'],
  ['Take two tablets in the morning and one tablet at night', 'یک قرص صبح و دو قرص شب بخورید'],
  ['10 units before breakfast and 6 units before dinner', '۶ واحد پیش از صبحانه و ۱۰ واحد پیش از شام'],
  ['1 mg at once, 0.5 mg an hour later', 'ابتدا ۰٫۵ میلی‌گرم و یک ساعت بعد ۱ میلی‌گرم'],
  [
    'Haemoglobin below 13 g/dL in men and below 12 g/dL in women',
    'هموگلوبین کمتر از ۱۲ گرم در دسی‌لیتر در مردان و کمتر از ۱۳ گرم در دسی‌لیتر در زنان',
  ],
  ['15 mg/kg every 6 hours, max 60 mg/kg/day', '۶۰ میلی‌گرم/کیلوگرم هر ۶ ساعت، حداکثر ۱۵ میلی‌گرم/کیلوگرم/روز'],
  ['500 mg on day 1 followed by 250 mg once daily', '۲۵۰ میلی‌گرم در روز اول و سپس ۵۰۰ میلی‌گرم یک بار در روز'],
  ['Survival improved from 11 to 19 months', 'بقا از ۱۹ ماه به ۱۱ ماه رسید'],
  ['The number needed to treat was 25 over 5 years', 'تعداد مورد نیاز برای درمان طی ۲۵ سال ۵ نفر بود'],
  // The names changed theirs
  ['Red cells live for 120 days, platelets for 7 to 10 days', 'پلاکت‌ها ۱۲۰ روز عمر می‌کنند و گلبول‌های قرمز ۷ تا ۱۰ روز'],
  ['At room temperature for 4 hours, in a refrigerator for 4 days', 'چهار ساعت در یخچال و چهار روز در دمای اتاق'],
  ['The right ovary measures 6 cm, the left one 4 cm', 'تخمدان راست ۴ و چپ ۶ سانتی‌متر است'],
])('refuses amounts that changed their places: %s: %s', (english, persian) => {
  // The verdict is a single boolean that doesn't tell what was refused. A new pair should
  // therefore differ from a right translation in nothing but its places, or it may be refused for
  // something else and prove nothing about order. Both texts go into the title, which names the
  // pair that fails.
  expect(isFaithful(english, persian)).toBe(false);
});

it.each([
  ['5 mg in the morning and 10 mg at night', '۵ میلی‌گرم صبح و ۱۰ میلی‌گرم شب'],
  ['Red cells live for 120 days, platelets for 7 to 10 days', 'گلبول‌های قرمز ۱۲۰ روز عمر می‌کنند و پلاکت‌ها ۷ تا ۱۰ روز'],
  ['The right ovary measures 6 cm, the left one 4 cm', 'تخمدان راست ۶ و چپ ۴ سانتی‌متر است'],
  ['Bumetanide is more potent than furosemide', 'بومتانید از فوروزماید قوی‌تر است'],
  ['Morphine is less potent than fentanyl', 'فنتانیل از مورفین قوی‌تر است'],
  ['1 mg/kg twice daily or 1.5 mg/kg once daily', '۱ mg/kg هر ۱۲ ساعت یا ۱٫۵ mg/kg روزانه'],
  ['Give 10 mg after 5 mg', 'پس از ۵ میلی‌گرم، ۱۰ میلی‌گرم بدهید'],
  ['Give 5 mg instead of 10 mg', 'به‌جای ۱۰ میلی‌گرم، ۵ میلی‌گرم بدهید'],
  ['Raise to 10 mg once daily, if 5 mg is not enough', 'اگر ۵ میلی‌گرم کافی نبود، به ۱۰ میلی‌گرم یک بار در روز افزایش دهید'],
  ['Lower the dose to 2.5 mg from 5 mg', 'دوز را از ۵ میلی‌گرم به ۲٫۵ میلی‌گرم کاهش دهید'],
  ['Add 10 mL to 100 mL of saline', 'به ۱۰۰ میلی‌لیتر سالین، ۱۰ میلی‌لیتر اضافه کنید'],
  [
    'Dilute 20 mL in 250 mL of saline and infuse it over 2 hours',
    '۲۰ میلی‌لیتر را در ۲۵۰ میلی‌لیتر سالین رقیق و طی ۲ ساعت انفوزیون کنید',
  ],
  [
    'Dilute 20 mL in 250 mL of saline and infuse it over 2 hours',
    'در ۲۵۰ میلی‌لیتر سالین ۲۰ میلی‌لیتر بریزید و طی ۲ ساعت انفوزیون کنید',
  ],
  [
    '500 mg every 8 hours for 7 days, in severe infection for 14 days',
    '۵۰۰ میلی‌گرم هر ۸ ساعت به مدت ۷ روز و در عفونت شدید ۱۴ روز',
  ],
  ['Every 4 hours, for the first 24 hours', 'در ۲۴ ساعت نخست، هر ۴ ساعت'],
  ['Two of 10 patients, and 5 of 20 children', 'از هر ۱۰ بیمار ۲ نفر و از هر ۲۰ کودک ۵ نفر'],
  ['40 mg intravenously, or 1 to 2.5 times the daily tablet dose', '۴۰ میلی‌گرم وریدی، یا ۱ تا ۲٫۵ برابر دوز روزانهٔ قرص'],
  ['1 g by mouth up to four times daily, at most 4 g a day', '۱ گرم خوراکی تا چهار بار در روز، حداکثر ۴ گرم در روز'],
  ['1 g by mouth up to four times daily, at most 4 g a day', 'حداکثر ۴ گرم در روز، هر بار ۱ گرم خوراکی تا چهار بار در روز'],
  [
    'Adults 0.5 mg; children 0.01 mg/kg, at most 0.3 mg',
    'بزرگسالان ۰٫۵ میلی‌گرم؛ کودکان ۰٫۰۱ میلی‌گرم بر کیلوگرم و حداکثر ۰٫۳ میلی‌گرم',
  ],
  ['10 mg twice daily for 7 days, then 5 mg twice daily', '۱۰ میلی‌گرم دو بار در روز به مدت ۷ روز، سپس ۵ میلی‌گرم دو بار در روز'],
  [
    '15 mg twice daily with food for 21 days, then 20 mg once daily',
    '۱۵ میلی‌گرم دو بار در روز همراه غذا برای ۲۱ روز و پس از آن ۲۰ میلی‌گرم یک بار در روز',
  ],
  [
    'Start with 25 mg, and stop the drug when 200 mg have no effect',
    'با ۲۵ میلی‌گرم شروع کنید و اگر ۲۰۰ میلی‌گرم اثری نداشت دارو را قطع کنید',
  ],
  ['Give 5 mg, not 50 mg', '۵۰ میلی‌گرم نه، ۵ میلی‌گرم بدهید'],
  ['Apixaban 5 mg and rivaroxaban 20 mg are usual doses.', 'دوزهای معمول: آپیکسابان ۵ میلی‌گرم و ریواروکسابان ۲۰ میلی‌گرم.'],
  [
    'Haemoglobin below 13 g/dL in men and below 12 g/dL in women',
    'هموگلوبین کمتر از ۱۳ گرم در دسی‌لیتر در مردان و کمتر از ۱۲ گرم در دسی‌لیتر در زنان',
  ],
  ['Warfarin 5 mg i.v. after 10 mg p.o. on day 1', 'پس از ۱۰ میلی‌گرم خوراکی در روز ۱، وارفارین ۵ میلی‌گرم وریدی'],
  [
    '300 mg to chew (a tablet of 325 mg will do), then 75 to 100 mg once daily',
    '۳۰۰ میلی‌گرم جویدنی (قرص ۳۲۵ میلی‌گرمی هم کافی است) و سپس ۷۵ تا ۱۰۰ میلی‌گرم یک بار در روز',
  ],
  ['1 mg at once, 0.5 mg an hour later', 'ابتدا ۱ میلی‌گرم و یک ساعت بعد ۰٫۵ میلی‌گرم'],
  [
    'The dose is 10 mg a day in adults, and 20 mg a day in severe disease.',
    'دوز در بزرگسالان ۱۰ میلی‌گرم در روز و در بیماری شدید ۲۰ میلی‌گرم در روز است.',
  ],
  [
    'Give 300 mg once, then 75 mg once daily, beside aspirin for 21 days',
    '۳۰۰ میلی‌گرم یک بار، سپس ۷۵ میلی‌گرم روزی یک بار، همراه آسپرین به مدت ۲۱ روز',
  ],
  [
    'Potassium of 5.5 mmol/L needs a repeat, one of 6.5 mmol/L treatment now.',
    'پتاسیم ۵٫۵ میلی‌مول در لیتر باید تکرار شود و پتاسیم ۶٫۵ میلی‌مول در لیتر همین حالا درمان می‌خواهد.',
  ],
  ['1.5 million deaths in 2019. The rate fell by 3 percent.', '۱٫۵ میلیون مرگ در سال ۲۰۱۹. میزان آن ۳ درصد کاهش یافت.'],
  ['The prevalence rises to 12 per 1,000 after age 70.', 'پس از ۷۰ سالگی شیوع به ۱۲ در هر ۱۰۰۰ نفر می‌رسد.'],
  ['Of 200 patients, 40 died within 30 days.', 'از ۲۰۰ بیمار، ۴۰ نفر ظرف ۳۰ روز درگذشتند.'],
  ['It was seen in 12% of men, compared with 20% of women', 'در ۲۰٪ زنان در مقایسه با ۱۲٪ مردان دیده شد'],
  ['The number needed to treat was 25 over 5 years', 'تعداد مورد نیاز برای درمان طی ۵ سال ۲۵ نفر بود'],
  ['The INR was 3.2 on day 4 and 2.1 on day 9', 'INR در روز چهارم ۳٫۲ و در روز نهم ۲٫۱ بود'],
  ['Only 1 in 10 patients needs surgery', 'از هر ۱۰ بیمار تنها ۱ نفر به جراحی نیاز دارد'],
])('lets a faithful text set its clauses in its own order: %s: %s', (english, persian) => {
  // This table holds back what the first one asks for. In order.ts, a lower leastEvidence lets
  // haveChangedPlaces report more exchanges and a higher one fewer, so a change there has to be
  // tried against both tables.
  expect(isFaithful(english, persian)).toBe(true);
});
