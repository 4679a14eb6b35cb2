import { drugs } from '../content/medicine/drugs.ts';

/**
 * Words that the stand-in for the translator knows, English and Persian in turn. Names of drugs, units and short
 * forms are missing on purpose: they stay as they are.
 */
const entries = `
and و|it آن|of از|in در|or یا|to به|for برای|is است|with با|what چه|when وقتی|at در|on روی|that که|an یک|a یک|the این|first نخستین|once یک‌بار|daily روزانه|within در مدت|below زیر|do انجام دهید|not نه
pain درد|you شما|treatment درمان|one یک|pressure فشار|as به‌عنوان|after پس از|test آزمایش|tests آزمایش‌ها|patient بیمار|patients بیماران|by با|two دو|diagnosis تشخیص|low پایین|are هستند|more بیشتر|every هر|three سه|dose دوز|doses دوزها
minutes دقیقه|minute دقیقه|most بیشتر|which کدام|references منابع|reference منبع|from از|potassium پتاسیم|failure نارسایی|acute حاد|acutely به‌طور حاد|before پیش از|disease بیماری|diseases بیماری‌ها|stenosis تنگی|high بالا|coronary کرونر|may ممکن است|no نه|says می‌گوید|twice دو بار|cardiology قلب و عروق
be باشد|guideline راهنما|guidelines راهنماها|group گروه|groups گروه‌ها|journal مجله|say می‌گویند|inhibitor مهارکننده|inhibitors مهارکننده‌ها|normal طبیعی|weak ضعیف|all همه|breathlessness تنگی نفس|breathless دچار تنگی نفس|weeks هفته|week هفته|chest قفسه سینه|your شما|look نگاه کنید|then سپس|elevation بالا رفتن|left چپ|months ماه|month ماه|valve دریچه|valves دریچه‌ها
severe شدید|without بدون|leads اشتقاق‌ها|lead اشتقاق|pregnancy بارداری|this این|these این‌ها|those آن‌ها|rest استراحت|ask بپرسید|asks می‌پرسد|down پایین|who چه کسی|has دارد|have دارند|had داشت|often اغلب|each هر|else دیگر|angina آنژین|ejection جهشی|fraction کسر|pulse نبض|pulses نبض‌ها|aortic آئورت|less کمتر|hypertension فشار خون بالا|days روز|day روز|follow-up پیگیری|breastfeeding شیردهی|through از راه
syndrome سندرم|atrial دهلیزی|drugs داروها|drug دارو|medicine دارو|medicines داروها|ventricle بطن|ventricles بطن‌ها|ventricular بطنی|kidney کلیه|kidneys کلیه‌ها|its آن|well خوب|weight وزن|instead به‌جای آن|year سال|years سال|take مصرف کنید|takes مصرف می‌کند|taken مصرف شده|murmur سوفل|until تا|above بالای|other دیگر|others دیگران|than از|hours ساعت|hour ساعت|echocardiography اکوکاردیوگرافی|how چگونه|tell بگویید|tells می‌گوید|such چنین|blood خون|cannot نمی‌تواند
shows نشان می‌دهد|suspicion شک|risk خطر|risks خطرها|rate سرعت|usual معمول|usually معمولاً|attacks حمله‌ها|attack حمله|stable پایدار|home خانه|pericarditis پریکاردیت|where کجا|can می‌تواند|fibrillation فیبریلاسیون|known شناخته‌شده|figure شکل|table جدول|go بروید|goes می‌رود|give بدهید|gives می‌دهد|given داده‌شده|full کامل|treat درمان کنید|treated درمان‌شده|fluid مایع|fluids مایعات|irregular نامنظم|laboratory آزمایشگاه|stop قطع کنید|stopped قطع‌شده|answers پاسخ می‌دهد|helps کمک می‌کند|help کمک
morning صبح|new تازه|anticoagulant ضدانعقاد|anticoagulation ضدانعقاد|anticoagulate ضدانعقاد بدهید|together با هم|leave بگذارید|effect اثر|effects اثرها|rises بالا می‌رود|rise بالا رفتن|raised بالا|saturation اشباع|nearly تقریباً|information اطلاعات|would خواهد|cause علت|causes علت‌ها|lying خوابیده|question پرسش|questions پرسش‌ها|name نام|written نوشته‌شده|write بنویسید|mouth دهان|four چهار|five پنج|six شش|seven هفت|eight هشت|nine نه|ten ده|nineteen نوزده|twenty بیست|systolic سیستولیک|diastolic دیاستولیک|expect انتظار داشته باشید|mistake خطا|enough کافی|chapter فصل|neck گردن|grows بزرگ می‌شود|adults بزرگسالان|adult بزرگسال|pulmonary ریوی
also همچنین|harms آسیب می‌زند|needs نیاز دارد|need نیاز|needed لازم|alcohol الکل|protein پروتئین|up بالا|feels حس می‌کند|waves موج‌ها|point نقطه|points نقطه‌ها|only فقط|out بیرون|never هرگز|bleeding خونریزی|bleeds خونریزی می‌کند|next بعدی|exertion فعالیت|long طولانی|urine ادرار|start شروع کنید|starting شروع|started شروع‌شده|wait صبر کنید|second دوم|seconds ثانیه|people افراد|haemoglobin هموگلوبین|age سن|bring بیاورید|call تماس بگیرید|they آن‌ها|into به درون|slow آهسته|slows آهسته می‌کند|fall افت|falls می‌افتد|found یافت‌شده|count شمارش
salt نمک|diuretic ادرارآور|use مصرف|both هر دو|way راه|care مراقبت|effort تلاش|team تیم|times بار|least کمترین|them آن‌ها|comes می‌آید|come بیایید|fast تند|there آنجا|otherwise وگرنه|tablet قرص|tablets قرص‌ها|reading خواندن|readings اندازه‌ها|compatible سازگار|gets می‌گیرد|get بگیرید|sign نشانه|unlikely نامحتمل|iron آهن|relieve تسکین|stays می‌ماند|stay بمانید|while در حالی که|lungs ریه‌ها|hospital بیمارستان|review مرور|fainting غش|replace جایگزین کنید|catheter کاتتر|surgery جراحی|clots لخته‌ها|clot لخته|shock شوک|arm بازو
add اضافه کنید|angiography آنژیوگرافی|avoid پرهیز کنید|was بود|been بوده|being بودن|very بسیار|interactions تداخل‌ها|interaction تداخل|prescribing نسخه‌نویسی|prescription نسخه|view نما|recognition شناسایی|swollen متورم|sound صدا|sounds صداها|investigations بررسی‌ها|stand ایستاده|standing ایستاده|differential افتراقی|confusion گیجی|change تغییر|changes تغییرها|systematic نظام‌مند|reviews مرورها|soft نرم|mitral میترال|symptoms علائم|moderate متوسط|mild خفیف|inflamed ملتهب|inflammation التهاب|cold سرد|depression افسردگی|muscle عضله|stroke سکته مغزی|strokes سکته‌های مغزی|rhythm ریتم|per در هر|diabetes دیابت|find بیابید
plan برنامه|nitrate نیترات|aim هدف|target هدف|matters مهم است|prevent پیشگیری کنید|bed تخت|so پس|life زندگی|around پیرامون|fever تب|nothing هیچ|artery شریان|arteries شریان‌ها|back پشت|antiplatelet ضدپلاکت|infarct انفارکت|infarction انفارکتوس|myocardial میوکارد|narrowed تنگ‌شده|same همان|little کم|her او|his او|he او|she او|we ما|our ما|near نزدیک|under زیر|step گام|steps گام‌ها|form شکل|chronic مزمن|smoking سیگار|today امروز|mean میانگین|means یعنی|fails شکست می‌خورد|men مردان|man مرد|women زنان|woman زن|child کودک|children کودکان|much بسیار|tongue زبان|over بیش از|many بسیاری|makes می‌سازد|make بسازید|obesity چاقی|raise بالا ببرید|raises بالا می‌برد|water آب|younger جوان‌تر|young جوان|older سالمندتر|old سالمند
decides تصمیم می‌گیرد|decide تصمیم بگیرید|decision تصمیم|infection عفونت|thyroid تیروئید|protects محافظت می‌کند|function کارکرد|cholesterol کلسترول|choice انتخاب|anaemia کم‌خونی|vessels رگ‌ها|vessel رگ|none هیچ‌کدام|any هر|dry خشک|cells سلول‌ها|cell سلول|should باید|must باید|abstract چکیده|measure اندازه بگیرید|measurements اندازه‌گیری‌ها|intravenous وریدی|intravenously وریدی|gain افزایش|numbers اعداد|number عدد|now اکنون|forward جلو|sport ورزش|control مهار|clearance کلیرانس|oedema ادم|injury آسیب|damage آسیب|right راست|whether آیا|too بیش از حد|medical پزشکی|viral ویروسی|third سوم|common شایع|same همان|congestion احتقان|area مساحت|half نیم|breathing تنفس|steroids استروئیدها
keep نگه دارید|keeps نگه می‌دارد|veins وریدها|vein ورید|venous وریدی|scan اسکن|loss از دست رفتن|dizziness سرگیجه|sometimes گاهی|size اندازه|direct مستقیم|remains می‌ماند|far دور|alone تنها|repeat تکرار کنید|value مقدار|values مقادیر|soon به‌زودی|exclude رد کنید|sitting نشسته|allergy آلرژی|local موضعی|oxygen اکسیژن|emergency اورژانس|imaging تصویربرداری|several چند|headache سردرد|eye چشم|evening عصر|lower پایین‌تر|again دوباره|edition ویرایش|authors نویسندگان|hand دست|remember به یاد بسپارید|key کلیدی|further بیشتر|brief کوتاه|summary خلاصه|introduction مقدمه|overview مرور کلی|recommendations توصیه‌ها|empty خالی|liver کبد|albumin آلبومین|active فعال|primary اولیه|secondary ثانویه
body بدن|bone استخوان|brain مغز|lung ریه|skin پوست|joint مفصل|knee زانو|stomach معده|head سر|foot پا|legs پاها|ankles مچ پاها|heart قلب|therapy درمان|clinical بالینی|history شرح حال|examination معاینه|signs نشانه‌ها|management درمان|monitoring پایش|monitor پایش کنید|check بررسی کنید|checked بررسی‌شده|result نتیجه|results نتایج|cancer سرطان|sepsis سپسیس|antibiotic آنتی‌بیوتیک|antibiotics آنتی‌بیوتیک‌ها|bacteria باکتری‌ها|virus ویروس|injection تزریق|infusion انفوزیون|oral خوراکی|renal کلیوی|hepatic کبدی|volume حجم|level سطح|levels سطوح|contraindicated منع مصرف|caution احتیاط|side جانبی|early زودرس|late دیررس|increase افزایش دهید|reduce کاهش دهید|reduced کاهش‌یافته|consider در نظر بگیرید|if اگر|because زیرا|but اما|between بین|during در طول|about درباره|against در برابر|will خواهد|their آن‌ها|some برخی|might ممکن است|suggest پیشنهاد می‌کنیم|recommend توصیه می‌کنیم|see ببینید|topic موضوع|algorithm الگوریتم|score امتیاز|criteria معیارها|calculator محاسبه‌گر|approach رویکرد|evaluation ارزیابی|prevention پیشگیری|epidemiology همه‌گیرشناسی|pneumonia پنومونی|asthma آسم|admit بستری کنید|ward بخش|outpatient سرپایی|community-acquired اکتسابی از جامعه
`;

const persianOf = new Map(
  entries
    .trim()
    .split(/[|\n]/)
    .map((entry) => [entry.slice(0, entry.indexOf(' ')), entry.slice(entry.indexOf(' ') + 1)]),
);

/**
 * Amounts, limits and frequencies that word for word would say something else: "up to 40 mg", "half an hour", "twice a
 * day".
 */
const phraseEntries = `
up to=تا|at most=حداکثر|at least as=دست‌کم به همان اندازه|at least=دست‌کم|at once=فوری|least of all=کمتر از همه
longer than=بیش از|fewer than=کمتر از|or longer=یا بیشتر|or later=یا دیرتر|no more than=حداکثر
half an hour=نیم ساعت|half a minute=نیم دقیقه|two and a half=دو و نیم|a third heart sound=یک صدای سوم قلب
a third=یک‌سوم|a quarter=یک‌چهارم|a tenth=یک‌دهم|in one second=در یک ثانیه
once a day=یک بار در روز|once a week=یک بار در هفته|once a month=یک بار در ماه|once a year=یک بار در سال
within a year=در مدت یک سال|within a week=در مدت یک هفته|over a year=بیش از یک سال|in a minute=در یک دقیقه
every other day=یک روز در میان|on alternate days=یک روز در میان|better than one=بهتر از یکی
no medicine is stopped=هیچ دارویی قطع نمی‌شود|is no pus=چرکی نیست
no steroid drops without=قطرهٔ استروئیدی ندهید بدون|no weight loss with=کاهش وزن ندارد با
does not exclude=رد نمی‌کند|do not exclude=رد نمی‌کنند|does not=نمی‌کند|do not=نکنید|no reason to=دلیلی نیست برای
a day=در روز|an hour=در ساعت|a minute=در دقیقه|a week=در هفته|a month=در ماه|a year=در سال
`;
const phrases = new Map(
  phraseEntries
    .trim()
    .split(/[|\n]/)
    .map((entry) => entry.split('=') as [string, string])
    .sort(([one], [other]) => other.length - one.length),
);

/** Medicines whose names hold words of the glossary, as "potassium chloride" does; longer names first. */
const drugNames = drugs
  .map(({ name }) => name)
  .filter((name) => name.includes(' '))
  .sort((one, other) => other.length - one.length);
/** Initials too. */
const names = [...drugNames, '[A-Z](?=\\.)'].join('|');
const namesAndWords = new RegExp(`\\b(${names})\\b|\\b(?:${[...phrases.keys()].join('|')})\\b|[A-Za-z][A-Za-z'-]*`, 'gi');

/** Signs that Persian writes in its own way, but for the ";" of an entity. */
const signs: [english: RegExp, persian: string][] = [
  [/,(?=\s|$)/g, '،'],
  [/(?<!&#?\w+);(?=\s|$)/g, '؛'],
  [/\?/g, '؟'],
];

/** Word for word; numbers, units and names stay as they are. */
export function translateWords(text: string): string {
  const words = translateEachWord(text);
  if (!/[آ-ی]/.test(words)) return words;
  const persian = signs.reduce((written, [english, sign]) => written.replace(english, sign), words);
  return persian.replace(/(?<=(?:جدول|شکل) )\d+(?:[-–]\d+)*(?![-–.]?\d)/g, (numbers) =>
    numbers.replace(/\d/g, (digit) => Number(digit).toLocaleString('fa-IR')),
  );
}

function translateEachWord(text: string): string {
  return text.replace(namesAndWords, (word, name: string | undefined) => {
    if (name) return name;
    const phrase = phrases.get(word.toLowerCase());
    if (phrase) return phrase;
    // "mg", "INR" or "K" are no words.
    if (word.length > 1 && word === word.toUpperCase() && word !== 'OR' && word !== 'AND' && word.length < 5) return word;
    return persianOf.get(word.toLowerCase()) ?? word;
  });
}
