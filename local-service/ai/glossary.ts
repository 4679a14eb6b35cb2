/*
 * Turns English medical text into Persian by looking up phrases and words. A text first has those
 * turns replaced that single words would get wrong, verbs with their "not" last among them; then
 * one pattern passes over what is still in Latin letters, and finally signs and the numbers of
 * tables and figures get their Persian form. Persian put in by an early step is left alone by the
 * later ones, as they look for Latin letters, so the order of steps decides which meaning wins.
 * The tables are built once on loading and not changed afterwards.
 */
import { conditions } from '../content/medicine/conditions.ts';
import { drugs } from '../content/medicine/drugs.ts';
import { denied, deniedVerb } from './denied-verbs.ts';

/**
 * Words that the stand-in for the translator knows, English and Persian in turn. Names of drugs, units and short
 * forms are missing on purpose: they stay as they are.
 */
const entries = `
and و|it آن|of از|in در|or یا|to به|for برای|is است|with با|what چه|when وقتی|at در|on روی|that که|an یک|a یک|the این|first نخستین|once یک‌بار|daily روزانه|within در مدت|below زیر|do انجام دهید|not نه
pain درد|you شما|treatment درمان|one یک|pressure فشار|as به‌عنوان|after پس از|test آزمایش|tests آزمایش‌ها|patient بیمار|patients بیماران|by با|two دو|diagnosis تشخیص|low پایین|are هستند|more بیشتر|every هر|three سه|dose دوز|doses دوزها
minutes دقیقه|minute دقیقه|most بیشتر|which کدام|references منابع|reference منبع|from از|potassium پتاسیم|failure نارسایی|acute حاد|acutely به‌طور حاد|before پیش از|disease بیماری|diseases بیماری‌ها|stenosis تنگی|high بالا|coronary کرونر|may ممکن است|no بدون|says می‌گوید|twice دو بار|cardiology قلب و عروق
be باشد|guideline راهنما|guidelines راهنماها|group گروه|groups گروه‌ها|journal مجله|say می‌گویند|inhibitor مهارکننده|inhibitors مهارکننده‌ها|normal طبیعی|weak ضعیف|all همه|breathlessness تنگی نفس|breathless دچار تنگی نفس|weeks هفته|week هفته|chest قفسه سینه|your شما|look نگاه کنید|then سپس|elevation بالا رفتن|left چپ|months ماه|month ماه|valve دریچه|valves دریچه‌ها
severe شدید|without بدون|leads اشتقاق‌ها|lead اشتقاق|pregnancy بارداری|this این|these این‌ها|those آن‌ها|rest استراحت|ask بپرسید|asks می‌پرسد|down پایین|who چه کسی|has دارد|have دارند|had داشت|often اغلب|each هر|else دیگر|angina آنژین|ejection جهشی|fraction کسر|pulse نبض|pulses نبض‌ها|aortic آئورت|less کمتر|hypertension فشار خون بالا|days روز|day روز|follow-up پیگیری|breastfeeding شیردهی|through از راه
syndrome سندرم|atrial دهلیزی|drugs داروها|drug دارو|medicine دارو|medicines داروها|ventricle بطن|ventricles بطن‌ها|ventricular بطنی|kidney کلیه|kidneys کلیه‌ها|its آن|well خوب|weight وزن|instead به‌جای آن|year سال|years سال|take مصرف کنید|takes می‌گیرد|taken مصرف شده|murmur سوفل|until تا|above بالای|other دیگر|others دیگران|than از|hours ساعت|hour ساعت|echocardiography اکوکاردیوگرافی|how چگونه|tell بگویید|tells می‌گوید|such چنین|blood خون|cannot نمی‌تواند
shows نشان می‌دهد|suspicion شک|risk خطر|risks خطرها|rate سرعت|usual معمول|usually معمولاً|attacks حمله‌ها|attack حمله|stable پایدار|home خانه|pericarditis پریکاردیت|where کجا|can می‌تواند|fibrillation فیبریلاسیون|known شناخته‌شده|figure شکل|table جدول|go بروید|goes می‌رود|give بدهید|gives می‌دهد|given داده‌شده|full کامل|treat درمان کنید|treated درمان‌شده|fluid مایع|fluids مایعات|irregular نامنظم|laboratory آزمایشگاه|stop قطع کنید|stopped قطع‌شده|answers پاسخ می‌دهد|helps کمک می‌کند|help کمک
morning صبح|new تازه|anticoagulant ضدانعقاد|anticoagulation ضدانعقاد|anticoagulate ضدانعقاد بدهید|together با هم|leave بگذارید|leaves می‌گذارد|effect اثر|effects اثرها|rises بالا می‌رود|rise بالا رفتن|raised بالا|saturation اشباع|nearly تقریباً|information اطلاعات|would خواهد|cause علت|causes علت‌ها|lying خوابیده|question پرسش|questions پرسش‌ها|name نام|written نوشته‌شده|write بنویسید|mouth دهان|four چهار|five پنج|six شش|seven هفت|eight هشت|nine نه|ten ده|nineteen نوزده|twenty بیست|systolic سیستولیک|diastolic دیاستولیک|expect انتظار داشته باشید|mistake خطا|enough کافی|chapter فصل|neck گردن|grows بزرگ می‌شود|adults بزرگسالان|adult بزرگسال|pulmonary ریوی
also همچنین|harms آسیب می‌زند|needs نیاز دارد|need نیاز|needed لازم|alcohol الکل|protein پروتئین|up بالا|feels حس می‌کند|waves موج‌ها|point نقطه|points نقطه‌ها|only فقط|out بیرون|never هرگز|bleeding خونریزی|bleeds خونریزی می‌کند|next بعدی|exertion فعالیت|long طولانی|urine ادرار|start شروع کنید|starting شروع|started شروع‌شده|wait صبر کنید|second دوم|seconds ثانیه|people افراد|haemoglobin هموگلوبین|age سن|bring بیاورید|call تماس بگیرید|they آن‌ها|into به درون|slow آهسته|slows آهسته می‌کند|fall افت|falls می‌افتد|found یافت‌شده|count شمارش
salt نمک|diuretic ادرارآور|use مصرف|both هر دو|way راه|care مراقبت|effort تلاش|team تیم|times بار|least کمترین|them آن‌ها|comes می‌آید|come بیایید|fast تند|there آنجا|otherwise وگرنه|tablet قرص|tablets قرص‌ها|reading خواندن|readings اندازه‌ها|compatible سازگار|gets می‌گیرد|get بگیرید|sign نشانه|unlikely نامحتمل|iron آهن|relieve تسکین|stays می‌ماند|stay بمانید|while در حالی که|lungs ریه‌ها|hospital بیمارستان|review مرور|fainting غش|replace جایگزین کنید|catheter کاتتر|surgery جراحی|clots لخته‌ها|clot لخته|shock شوک|arm بازو
add اضافه کنید|angiography آنژیوگرافی|avoid پرهیز کنید|was بود|been بوده|being بودن|very بسیار|interactions تداخل‌ها|interaction تداخل|prescribing نسخه‌نویسی|prescription نسخه|view نما|recognition شناسایی|swollen متورم|sound صدا|sounds صداها|investigations بررسی‌ها|stand ایستاده|standing ایستاده|differential افتراقی|confusion گیجی|change تغییر|changes تغییرها|systematic نظام‌مند|reviews مرورها|soft نرم|mitral میترال|symptoms علائم|moderate متوسط|mild خفیف|inflamed ملتهب|inflammation التهاب|cold سرد|depression افسردگی|muscle عضله|stroke سکته مغزی|strokes سکته‌های مغزی|rhythm ریتم|per در هر|diabetes دیابت|find بیابید
plan برنامه|nitrate نیترات|aim هدف|target هدف|matters مهم است|prevent پیشگیری کنید|bed تخت|so پس|life زندگی|around پیرامون|fever تب|nothing هیچ|artery شریان|arteries شریان‌ها|back پشت|antiplatelet ضدپلاکت|infarct انفارکت|infarction انفارکتوس|myocardial میوکارد|narrowed تنگ‌شده|same همان|little کم|her او|his او|he او|she او|we ما|our ما|near نزدیک|under زیر|step گام|steps گام‌ها|form شکل|chronic مزمن|smoking سیگار|today امروز|mean میانگین|means یعنی|fails شکست می‌خورد|men مردان|man مرد|women زنان|woman زن|child کودک|children کودکان|much بسیار|tongue زبان|over بیش از|many بسیاری|makes می‌سازد|make بسازید|obesity چاقی|raise بالا ببرید|raises بالا می‌برد|water آب|younger جوان‌تر|young جوان|older سالمندتر|old سالمند
decides تصمیم می‌گیرد|decide تصمیم بگیرید|decision تصمیم|infection عفونت|thyroid تیروئید|protects محافظت می‌کند|function کارکرد|cholesterol کلسترول|choice انتخاب|anaemia کم‌خونی|vessels رگ‌ها|vessel رگ|none هیچ‌کدام|any هر|dry خشک|cells سلول‌ها|cell سلول|should باید|must باید|abstract چکیده|measure اندازه بگیرید|measurements اندازه‌گیری‌ها|intravenous وریدی|intravenously وریدی|gain افزایش|numbers اعداد|number عدد|now اکنون|forward جلو|sport ورزش|control مهار|clearance کلیرانس|oedema ادم|injury آسیب|damage آسیب|right راست|whether آیا|too بیش از حد|medical پزشکی|viral ویروسی|third سوم|common شایع|same همان|congestion احتقان|area مساحت|half نیم|breathing تنفس|steroids استروئیدها
keep نگه دارید|keeps نگه می‌دارد|veins وریدها|vein ورید|venous وریدی|scan اسکن|loss از دست رفتن|dizziness سرگیجه|sometimes گاهی|size اندازه|direct مستقیم|remains می‌ماند|far دور|alone تنها|repeat تکرار کنید|value مقدار|values مقادیر|soon به‌زودی|exclude رد کنید|sitting نشسته|allergy آلرژی|local موضعی|oxygen اکسیژن|emergency اورژانس|imaging تصویربرداری|several چند|headache سردرد|eye چشم|evening عصر|lower پایین‌تر|again دوباره|edition ویرایش|authors نویسندگان|hand دست|remember به یاد بسپارید|key کلیدی|further بیشتر|brief کوتاه|summary خلاصه|introduction مقدمه|overview مرور کلی|recommendations توصیه‌ها|empty خالی|liver کبد|albumin آلبومین|active فعال|primary اولیه|secondary ثانویه
body بدن|bone استخوان|brain مغز|lung ریه|skin پوست|joint مفصل|knee زانو|stomach معده|head سر|foot پا|legs پاها|ankles مچ پاها|heart قلب|therapy درمان|clinical بالینی|history شرح حال|examination معاینه|signs نشانه‌ها|management درمان|monitoring پایش|monitor پایش کنید|check بررسی کنید|checked بررسی‌شده|result نتیجه|results نتایج|cancer سرطان|sepsis سپسیس|antibiotic آنتی‌بیوتیک|antibiotics آنتی‌بیوتیک‌ها|bacteria باکتری‌ها|virus ویروس|injection تزریق|infusion انفوزیون|oral خوراکی|renal کلیوی|hepatic کبدی|volume حجم|level سطح|levels سطوح|contraindicated منع مصرف|caution احتیاط|side جانبی|early زودرس|late دیررس|increase افزایش دهید|reduce کاهش دهید|reduced کاهش‌یافته|consider در نظر بگیرید|if اگر|because زیرا|but اما|between بین|during در طول|about درباره|against در برابر|will خواهد|their آن‌ها|some برخی|might ممکن است|suggest پیشنهاد می‌کنیم|recommend توصیه می‌کنیم|see ببینید|topic موضوع|algorithm الگوریتم|score امتیاز|criteria معیارها|calculator محاسبه‌گر|approach رویکرد|evaluation ارزیابی|prevention پیشگیری|epidemiology همه‌گیرشناسی|pneumonia پنومونی|asthma آسم|admit بستری کنید|ward بخش|outpatient سرپایی|community-acquired اکتسابی از جامعه
another دیگر|choose انتخاب کنید|were بودند|small کوچک|large بزرگ|illness بیماری|ear گوش|watch مراقب باشید|sugar قند|glucose گلوکز|creatinine کراتینین|nose بینی|operation عمل|night شب|noon ظهر|harm آسیب|still هنوز|later بعد|vomiting استفراغ|eyes چشم‌ها|birth تولد|time زمان|belly شکم|becomes می‌شود|stool مدفوع|stools مدفوع|mostly بیشتر|white سفید|black سیاه|yellow زرد|blue آبی|dark تیره|better بهتر|worse بدتر|sight بینایی|vision بینایی|cough سرفه|specialist متخصص|surgeon جراح|food غذا|feel حس کنید|leg پا|single تک|face صورت|throat گلو|untreated درمان نشده|always همیشه|sodium سدیم|words واژه‌ها|painful دردناک|mood خلق|gut روده|bowel روده|nerve عصب|tremor لرزش|like مانند|blisters تاول‌ها|sleep خواب|seizure تشنج|seizures تشنج‌ها|sudden ناگهانی|nausea تهوع
respiratory تنفسی|open باز|drowsiness خواب‌آلودگی|likelier محتمل‌تر|drops قطره‌ها|boy پسر|girl دختر|baby نوزاد|pale رنگ‌پریده|general عمومی|short کوتاه|airway راه هوایی|airways راه‌های هوایی|good خوب|bad بد|slowly آهسته|rash بثورات|bladder مثانه|blocked مسدود|itching خارش|combine ترکیب کنید|steroid استروئید|ill بیمار|hands دست‌ها|fingers انگشتان|breath نفس|heavy سنگین|air هوا|whole کامل|platelets پلاکت‌ها|everything همه‌چیز|everyone همه|nobody هیچ‌کس|hot داغ|milk شیر|stone سنگ|stones سنگ‌ها|joints مفاصل|interval فاصله|beside کنار|behind پشت|movement حرکت|confused گیج|rarely به‌ندرت|diarrhoea اسهال|hard سخت|ulcer زخم|ultrasound سونوگرافی|womb رحم|drinking نوشیدن|imprint شناسنامه|tuberculosis سل|possible ممکن|stiff سفت|stiffness سفتی|infected عفونی|muscles عضلات|hormone هورمون|danger مخاطره|dangerous خطرناک|voice صدا|sweating تعریق|hepatitis هپاتیت|ambulance آمبولانس|pupils مردمک‌ها
yesterday دیروز|groin کشالهٔ ران|gallbladder کیسهٔ صفرا|pregnant باردار|tired خسته|tiredness خستگی|trimester سه‌ماهه|wet خیس|tube لوله|thin نازک|stairs پله‌ها|ribs دنده‌ها|bones استخوان‌ها|spine ستون فقرات|thigh ران|swallow ببلعید|swallowed بلعیده‌شده|eat بخورید|inject تزریق کنید|send بفرستید|push هل بدهید|drive رانندگی کنید|poisoning مسمومیت|sputum خلط|shadow سایه|healthy سالم|viruses ویروس‌ها|syringe سرنگ|needle سوزن|breakfast صبحانه|weakness ضعف|family خانواده|lack کمبود|reason دلیل|part بخش|sources منابع|pitfall دام|pitfalls دام‌ها|caring مراقبت|major عمده|minor جزئی|begin آغاز کنید|pictures تصویرها|why چرا|mind توجه|observe مشاهده کنید|handover تحویل بیمار|organisms میکروب‌ها|inflammatory التهابی|crystals بلورها|neutrophils نوتروفیل‌ها|afterwards پس از آن|recognise بشناسید|act اقدام کنید|dialysis دیالیز|sample نمونه|content محتوا|bolus بولوس|septic عفونی|non-inflammatory غیرالتهابی|year-old ساله|lowers پایین می‌آورد|opens باز می‌کند|excludes رد می‌کند|works اثر می‌کند|hurts درد می‌کند|heals خوب می‌شود|reaches می‌رسد|knows می‌داند|replaces جایگزین می‌شود|prevents پیشگیری می‌کند|prevented پیشگیری‌شده
`;

/**
 * An entry ends at "|" or at the line's end, and its first space parts English from Persian. "do
 * انجام دهید" thus gives the key "do" with a meaning of two words, whereas an English entry of two
 * words has to go among the phrases. Keys must be in lower case, as lookups are. A word listed
 * twice takes its later meaning.
 */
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
no longer fit=دیگر اندازه نیست|no longer stops=دیگر بند نمی‌آورد|half a tablet=نصف قرص
half a year=نیم سال|once a day=یک بار در روز|once a week=یک بار در هفته|once a month=یک بار در ماه|once a year=یک بار در سال
cutaneous leishmaniasis=لیشمانیوز جلدی|untreated adrenal insufficiency=نارسایی آدرنال که درمان نمی‌شود
or more mean=یا بیشتر یعنی|no longer=دیگر نه|above all=به‌ویژه|at all=اصلاً|left out=کنار گذاشته|more than an hour=بیش از یک ساعت
every other day=یک روز در میان|on alternate days=یک روز در میان|better than one=بهتر از یکی
no medicine is stopped=هیچ دارویی قطع نمی‌شود|is no pus=چرکی نیست
no steroid drops without=قطرهٔ استروئیدی ندهید بدون|no weight loss with=کاهش وزن ندارد با
let nobody eat, drink or take tablets=نگذارید کسی بخورد، بنوشد یا قرص مصرف کند|instead of=به‌جای|nothing to find=چیزی برای یافتن نیست|do nothing once=هیچ کاری نمی‌کنند وقتی|nothing here is urgent but=اینجا چیزی فوری نیست جز|when nothing else will do=وقتی چیز دیگری کارساز نیست|none of them helps=هیچ‌کدام کمک نمی‌کند|cover the answers with your hand=پاسخ‌ها را با دست بپوشانید|without a monitor=بدون پایش|weekday=روز هفته|exclude nothing=چیزی را رد نمی‌کنند|nothing else=هیچ‌چیز دیگر|merely possible=فقط ممکن
there is no=وجود ندارد|there are no=وجود ندارند|is no longer=دیگر نیست|are no longer=دیگر نیستند|is no=نیست|are no=نیستند|has no=ندارد|have no=ندارند|need no=نیاز ندارند به
does not=نمی‌کند|did not=نکرد|do not=نکنید|no reason to=دلیلی نیست برای|do no harm=آسیبی نمی‌زنند|does no harm=آسیبی نمی‌زند|no change=بدون تغییر|no medicine=هیچ دارو
is not=نیست|are not=نیستند|was not=نبود|were not=نبودند|has not=نکرده است|have not=نکرده‌اند|should not=نباید|must not=نباید|will not=نخواهد|would not=نخواهد
is never=هرگز نیست|are never=هرگز نیستند
take a=بگیرید یک|take an=بگیرید یک
a day=در روز|an hour=در ساعت|a minute=در دقیقه|a week=در هفته|a month=در ماه|a year=در سال
`;
/**
 * Longer phrases come first, because the pattern built from these keys takes the first one that
 * fits: "at least as" would otherwise be cut to "at least", with "as" left over. Where a condition
 * and an entry above share the same words, the entry wins, being the later of the two. Keys enter
 * the pattern as they stand, so signs such as "(" or "+" in a phrase would be read as pattern
 * syntax.
 */
const phrases = new Map(
  // "Burns" may be what the skin does.
  conditions
    .filter(({ name }) => name !== 'Burns')
    .map(({ name, fa }): [string, string] => [name.toLowerCase(), fa])
    .concat(
      phraseEntries
        .trim()
        .split(/[|\n]/)
        .map((entry) => entry.split('=') as [string, string]),
    )
    .sort(([one], [other]) => other.length - one.length),
);

/** Medicines whose names hold words of the glossary, as "potassium chloride" does; longer names first. */
const drugNames = drugs
  .map(({ name }) => name)
  .filter((name) => name.includes(' '))
  .sort((one, other) => other.length - one.length);
/** Initials too. */
const names = [...drugNames, '[A-Z](?=\\.)'].join('|');
/**
 * The order of the alternatives matters: names, then phrases, then any single word. "Potassium
 * chloride" is thereby caught whole before "potassium" can be translated, and only names fill the
 * group that the replacement asks for. A word may hold hyphens and apostrophes, so "follow-up" is
 * looked up as one. Case is ignored throughout.
 */
const namesAndWords = new RegExp(`\\b(${names})\\b|\\b(?:${[...phrases.keys()].join('|')})\\b|[A-Za-z][A-Za-z'-]*`, 'gi');

/** Signs that Persian writes in its own way, but for the ";" of an entity. */
const signs: [english: RegExp, persian: string][] = [
  [/,(?=\s|$)/g, '،'],
  [/(?<!&#?\w+);(?=\s|$)/g, '؛'],
  [/\?/g, '؟'],
];

/** Word for word; numbers, units and names stay as they are. */
export function translateWords(text: string): string {
  // With "5 to 10 mg over 10 minutes", "to" between numbers and "over" before a span of time are
  // settled first, then "minutes" is looked up, while "mg" has no entry and stays: «5 تا 10 mg طی
  // 10 دقیقه».
  const words = translateEachWord(text);
  // A text in which nothing was translated keeps its Latin signs too: "INR, PTT" comes back with
  // its own comma.
  if (!/[آ-ی]/.test(words)) return words;
  // The comma changes only before a space or at the end, so "1,000" stays one number, and the
  // semicolon that closes an entity such as "&amp;" is kept as markup.
  const persian = signs.reduce((written, [english, sign]) => written.replace(english, sign), words);
  // Only whole numbers that follow the Persian word for table or figure, joined by dashes or not,
  // are rewritten: "Table 2-1" becomes «جدول ۲-۱». "Figure 3.2" keeps its digits, since the point
  // and digit behind the 3 rule out a match. Doses and all other numbers stay Latin.
  return persian.replace(/(?<=(?:جدول|شکل) )\d+(?:[-–]\d+)*(?![-–.]?\d)/g, (numbers) =>
    numbers.replace(/\d/g, (digit) => Number(digit).toLocaleString('fa-IR')),
  );
}

/**
 * Gives undefined for an unknown word, and leaves it to the caller whether to keep the English or
 * to give up on a whole turn of phrase.
 */
const wordFor = (word: string) => persianOf.get(word.toLowerCase());

const deniers: Readonly<Record<string, string>> = {
  never: 'هرگز',
  nobody: 'هیچ‌کس',
  nothing: 'هیچ‌چیز',
  'nothing else': 'هیچ‌چیز دیگر',
  'no longer': 'دیگر',
};
/** "Tablets do not help" speaks of tablets; "with weak kidneys: do not combine them" is an order. */
const isOfSeveral = /(?:^|[a-z]{3}s|\b(?:they|who|that|which|people|men|women|children))\s*$/i;

/** "Take no ibuprofen before": in Persian the verb comes last, and says "not" itself. */
const verbWithNo =
  /\b([A-Za-z]+) no\b(?: ([^.,:;()|<>]+?)(?=\s(?:after|and|as|at|before|but|during|first|for|from|if|in|on|or|outside|to|unless|until|when|while|with|without)\b|\s*[.,:;()|<>]|\s*$))?/g;

/** A verb and its "not" are one word in Persian, and «نه» beside "give" would be passed over. */
const denyVerbs = (text: string) =>
  text
    .replace(/\b(do|does|did) not ([a-z]+)\b/gi, (_all, does: string, verb: string, place: number) => {
      if (/^d(?:oes|id)$/i.test(does)) return deniedVerb(verb.toLowerCase(), 'one', wordFor);
      return deniedVerb(
        verb.toLowerCase(),
        does === 'do' && isOfSeveral.test(text.slice(0, place)) ? 'several' : 'order',
        wordFor,
      );
    })
    .replace(/\b(?<!\blet )(never|nobody|nothing else|nothing|no [a-z]+) ([a-z]+)\b/gi, (all, denier: string, verb: string) => {
      // An unknown word becomes an empty text, which has no denied form, and neither has a word
      // that is no verb. Either way the passage stays English here and is translated word by word
      // later.
      const persian = denied(wordFor(verb) ?? '');
      // After "no" and a noun, only a word ending in s is taken for its verb: "no drug replaces"
      // is rewritten, "no drug should" is left as it is.
      if (!persian || (/^no /i.test(denier) && !/s$/.test(verb))) return all;
      return `${deniers[denier.toLowerCase()] ?? denier.replace(/^no/i, 'هیچ')} ${persian}`;
    })
    .replace(verbWithNo, (all, verb: string, object: string | undefined, place: number) => {
      const word = verb.toLowerCase();
      // Only a verb with a known Persian word and a denied form goes on; any other word before
      // "no" leaves the passage untouched.
      const said = denied(wordFor(word) ?? '');
      // "Is no", "has no" and the like have phrases of their own, which are looked up later and
      // must find their English intact. "Do" is left alone for the same reason: rewritten here,
      // "do no harm" would no longer be recognised as a phrase.
      if (!said || word === 'do' || phrases.has(`${word} no`)) return all;
      const isPlural = !/s$|^had$|^[A-Z]/.test(verb) && isOfSeveral.test(text.slice(0, place));
      const persian = isPlural ? deniedVerb(word, 'several', wordFor) : said;
      // "Take no ibuprofen, and rest" has its object end at the comma and gives «هیچ ibuprofen
      // مصرف نکنید», with the rest of the sentence following. There is no object where a sign or
      // the end comes straight after "no".
      return object ? `هیچ ${object} ${persian}` : `${persian} هیچ`;
    })
    .replace(/\b([a-z]+s) nothing\b/gi, (all, verb: string) => {
      const persian = denied(wordFor(verb) ?? '');
      return persian ? `هیچ‌چیز ${persian}` : all;
    });

/** "Take the potassium out of the body" has nothing to do with swallowing it. */
const takeOut = /\btake(s?)\b(?=[^.;:,]{1,40}? out of\b)/gi;
/** "Over 10 minutes", which elsewhere means more than ten. */
const overTime =
  /\bover(?= (?:more than )?(?:an?|half an|one|two|three|four|five|ten|[\d.]+(?: to [\d.]+)?)\s(?:minutes?|hours?)\b)/gi;

/** "After a week" is one week, and "5 g a week" each week. */
const oneSpan =
  /(?<=(?:\b(?:after|for|in|into|is|lag|lasts|makes|over|takes|than|to|until|wait|within)|طی)\s)an?(?=\s(?:minute|hour|day|week|month|year)\b)/gi;
/** "5 to 10", "two to three". */
const range =
  /(?<=\d%?\s|\b(?:one|two|three|four|five|six|seven|eight|nine|ten)\s)to(?=\s(?:\d|(?:two|three|four|five|six|seven|eight|nine|ten|twelve)\b))/g;

/** What single words would get wrong. */
const prepare = (text: string) =>
  denyVerbs(
    text
      .replace(takeOut, (_all, ofOne: string) => (ofOne ? 'خارج می‌کند' : 'خارج کنید'))
      .replace(overTime, 'طی')
      .replace(oneSpan, 'یک')
      .replace(range, 'تا'),
  );

/**
 * Goes over the text once, so a meaning just put in is not looked up again. Each match is tried as
 * a name, a phrase, a short form and at last a word.
 */
function translateEachWord(text: string): string {
  // Preparing has to be finished before this pass, which would otherwise use up the English that
  // its patterns need. Its own steps build on each other as well: "over an hour" first becomes «طی
  // an hour», and only then does "an", now behind «طی», count as the number one.
  return prepare(text).replace(namesAndWords, (word, name: string | undefined) => {
    // A name comes back in the spelling of the text, and so does an initial before its point, as
    // in "J. Smith".
    if (name) return name;
    // The pattern ignores case but the keys are in lower case, so "At least" has to be lowered to
    // be found.
    const phrase = phrases.get(word.toLowerCase());
    // Two to four capitals count as a short form, while a heading such as "ACUTE", with five, is
    // still translated. "OR" and "AND" are excepted because they are words even in capitals. A
    // single "A" goes on to the glossary as the article. Phrases were tried before, so a condition
    // written in capitals is still found.
    if (phrase) return phrase;
    // "mg", "INR" or "K" are no words.
    if (word.length > 1 && word === word.toUpperCase() && word !== 'OR' && word !== 'AND' && word.length < 5) return word;
    // What the glossary lacks stays in its own spelling, so a gap shows up as an English word in
    // the Persian sentence, as "lactate" does.
    return wordFor(word) ?? word;
  });
}
