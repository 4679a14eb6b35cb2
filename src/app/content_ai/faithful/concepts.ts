/**
 * Words that both languages have for the same, English = Persian. What one row parts by "<>" is taken for one another. "*"
 * stands for any ending; words behind "~" may mean it or something else.
 */
const table = {
  /** Whom or what a sentence speaks of. */
  thing: `
men male* man boy* = مرد مردان آقایان پسر* مذکر <> women female* woman girl* = زن زنان خانم* بانوان دختر* مونث
adult* = بزرگسال* بالغ* <> child* pediatric* ~infant* ~newborn* ~neonat* = کودک* بچه* اطفال ~شیرخوار* ~نوزاد* <> infant* newborn* neonat* ~child* ~pediatric* = نوزاد* شیرخوار* ~کودک* ~بچه* ~اطفال
urin* = ادرار* <> bile biliary = صفرا* <> stool* fecal = مدفوع*
bacteri* = باکتری* <> viral virus* = ویروس*
red = قرمز
kidney* renal* = کلیه* کلیوی <> liver hepatic = کبد* کبدی <> heart cardiac = قلب* قلبی <> lung* pulmonary = ریه* ریوی <> brain = مغز* <> bone* = استخوان* <> skin = پوست* <> stomach gastric = معده <> bowel intestin* = روده* <> eye eyes = چشم* <> face facial = صورت* <> trunk = تنه
arm arms = دست بازو* <> leg legs foot feet = پا
winter = زمستان <> summer = تابستان
sodium = سدیم <> potassium = پتاسیم <> calcium = کلسیم <> iron = آهن
blood = خون*
surgery surgical operation = جراحی عمل
inject* = تزریق*
cream* = کرم
ointment* = پماد
platelet* = پلاکت*
`,
  /** What it says of them. */
  side: `
left = چپ <> right = راست
opposite contralateral = مقابل مخالف <> same ipsilateral = همان
medial* internal* inner = داخل داخلی درونی <> lateral* external* outer = خارجی بیرونی جانبی خارج
anterior* = قدامی جلو جلوی <> posterior* = خلفی پشت پشتی ~عقب
proximal* = پروگزیمال پروکسیمال <> distal* = دیستال
deep* = عمیق* عمقی <> superficial* = سطحی
acute* = حاد <> chronic* = مزمن
benign = خوشخیم* <> malignan* = بدخیم*
mild* ~slight* ~minor = خفیف* ~ملایم <> moderate* = متوسط <> severe* severity serious* ~intens* ~major ~grave* = شدید* ~وخیم* جدی*
morning = صبح <> night* evening* = شب شبانه عصر
systol* = سیستول* <> diastol* = دیاستول*
tachycardi* = تاکی* <> bradycardi* = برادی*
orally oral mouth po = خوراکی دهان دهانی <> intravenous* iv = وریدی <> intramuscular* im = عضلانی <> subcutaneous* sc = زیرجلدی جلدی <> topical* = موضعی
vein* venous = ورید وریدی <> arter* = شریان*
hyper* = هیپر* هایپر* پرکاری <> hypo* = هیپو* هایپو* کمکاری
acido* acidi* = اسیدو* <> alkalo* = آلکالو*
inspir* = دم <> expir* = بازدم
refrigerat* fridge = یخچال* <> freezer* = فریزر* <> room = اتاق
loading = بارگیری <> maintenance = نگهدارنده نگهداری
home = منزل خانه <> hospital* = بیمارستان* <> clinic = درمانگاه* کلینیک*
`,
  /** Of these a "not" makes the other one: "should not be stopped" is «ادامه یابد». */
  turnable: `
increas* rise* rising rose raise* raising elevat* upward* high higher highest greater greatest larger upward more longer upper superior enhanc* most ~mostly ~majority ~much ~up ~often ~usual* ~common* ~further ~additional ~long ~grow* gain* extend* promot* expan* ascend* ~hyper* ~improv* ~older ~better ~wors* = افزایش* فوقانی بالایی بالا بالاتر بالاترین افزوده بیشتر* ~زیاد* ~بیش ~اوج ~رشد ~بلند* ~بزرگ ~بزرگتر* ~هیپر* ~هایپر* ~شایع* ~رایج* ~اغلب ~غالبا ~معمول* ~طولانی* ~بهبود* ~پر ~پرکاری پرخطر <> decreas* reduc* fall fell fallen falls falling drop* declin* downward* low lower lowers lowering lowered lowest inferior less fewer smaller shorter diminish* cut cuts shrink* shrunk descend* ~few* ~small* ~down* loss ~lose ~loses ~losing ~lost ~hypo* ~weak* ~limit* ~deficien* ~impair* ~halv* ~slow* ~short* ~poor* ~minim* ~least taper* ~reliev* ~rare* ~uncommon ~little ~younger = کاهش* کاست* پایین پایینتر تحتانی پایینی کمتر* ~کم ~کمی ~افت ~نزول ~اندک ~کوچک* ~محدود* ~کوتاه* ~هیپو* ~هایپو* ~نادر* ~ندرت ~نصف ~تخفیف ~کمبود ~کمکاری کمخطر
before prior ~preced* ~earlier ~unless ~ahead ~ago ~previous* = قبل پیش ~قبلی ~پیشین ~مگر <> after afterward* thereafter ~post* ~follow* then later ~since ~subsequent* ~next ~upon = پس بعد دیرتر ~سپس ~بعدی ~دنبال
positive* = مثبت <> negative* = منفی
confirm* = تایید* <> exclu* refut* = رد
compatib* = سازگار <> incompatib* = ناسازگار
stable = پایدار ثابت <> unstable = ناپایدار
known = مشخص معلوم <> unknown unclear = نامشخص نامعلوم ناشناخته
normal* = طبیعی نرمال <> abnormal* = غیرطبیعی غیرنرمال ~مختل
common commonest commonly frequent* usual* often ~most ~typical* = شایع* رایج* اغلب غالبا معمول* ~بیشتر* <> rare rarely rarest uncommon* infrequent* seldom unusual* = نادر* ندرت ناشایع ~کمتر* ~کم
better improv* reliev* ~less ~good ~best ~well ~favorable = بهتر* بهبود* تسکین* ~خوب ~کاهش* ~کم <> worse* deteriorat* aggravat* exacerbat* ~bad ~poor* = بدتر* وخیم* تشدید* ~بد ~شدید* ~بیشتر
good best = خوب بهترین مطلوب <> poor* bad worst = بد بدترین نامطلوب ~ضعیف*
empty fasting = خالی ناشتا* <> full = پر سیر
early soon* earlier immediate* ~once = زود* زودرس زودهنگام فوری ~اولیه ~ابتدا* ~سریع* ~بلافاصله <> late later delayed = دیر* دیررس تاخیری
start* begin* began begun initiat* onset resum* continu* keep = شروع آغاز* ادامه* ~مداوم <> discontinu* stop* cease* cessation withdraw* withh* interrupt* hold = قطع متوقف* توقف ~ندهید
prolong* longer longest = طولانی* <> short shorter shortest shorten* = کوتاه*
large* big enlarg* dilat* = بزرگ* اتساع گشاد* <> small* shrink* shrunk* atroph* constrict* = کوچک* آتروفی انقباض* تنگ*
loud* = بلند* <> soft* faint* quiet* = ضعیف* آرام* ~نرم*
strong* potent* = قوی* <> weak* = ضعیف*
fast faster rapid* quick* = سریع* تند* <> slow* = آهسته* کندتر کندی
open* = باز <> closed closure shut = بسته بستن
safe harmless = ایمن* بیخطر بیضرر <> danger* hazard* unsafe = خطرناک* ~ناایمن
hot warm* = داغ <> cold* cool* = سرد سردی سردتر خنک
sudden* abrupt* = ناگهان* <> gradual* = تدریج*
`,
};

/** The sides of a row, of which each excludes the others. */
export interface Kind {
  sort: keyof typeof table;
  ids: number[];
}

export interface Concept {
  id: number;
  isSure: boolean;
  kind: Kind;
}

const byWord = new Map<string, Concept[]>();
export const kinds: Kind[] = [];

let lastId = 0;
for (const [sort, rows] of Object.entries(table) as [Kind['sort'], string][]) {
  for (const row of rows.trim().split('\n')) {
    const kind: Kind = { sort, ids: [] };
    kinds.push(kind);
    for (const side of row.split(' <> ')) {
      const id = ++lastId;
      kind.ids.push(id);
      for (const word of side.replace(' = ', ' ').split(' ')) {
        const name = word.replace('~', '');
        byWord.set(name, [...(byWord.get(name) ?? []), { id, isSure: !word.startsWith('~'), kind }]);
      }
    }
  }
}

const known = new Map<string, readonly Concept[]>();

/** What a word can stand for. */
export function conceptsOf(word: string): readonly Concept[] {
  let found = known.get(word);
  if (found) return found;
  const one = word.replace(/(?<=[آ-ی]{2})(?:ها|های)$/, '');
  found = [...(byWord.get(word) ?? []), ...((one !== word && byWord.get(one)) || [])];
  for (let length = word.length; length > 1; length--) found = found.concat(byWord.get(`${word.slice(0, length)}*`) ?? []);
  if (known.size > 5000) known.clear();
  known.set(word, found);
  return found;
}
