/**
 * Words that both languages have for the same, English = Persian, a row for each kind of thing: what stands in one row is
 * taken for one another. "*" stands for any ending; words behind "~" may mean it or something else.
 */
const table = `
left = چپ <> right = راست
upper superior = فوقانی بالایی ~بالا* <> lower inferior = تحتانی پایینی ~پایین*
medial* internal* inner = داخل داخلی درونی <> lateral* external* outer = خارجی بیرونی جانبی ~خارج
anterior* = قدامی جلو جلوی <> posterior* = خلفی پشت پشتی ~عقب
proximal* = پروگزیمال پروکسیمال <> distal* = دیستال
deep* = عمیق* عمقی <> superficial* = سطحی
acute* = حاد <> chronic* = مزمن
benign = خوشخیم* <> malignan* = بدخیم*
mild* ~slight* ~minor = خفیف* ~ملایم <> moderate* = متوسط <> severe* severity ~serious* ~intens* ~major ~grave* = شدید* ~وخیم* ~جدی
men male* man boy* = مرد مردان مردها آقایان پسر* مذکر <> women female* woman girl* = زن زنان زنها خانم* بانوان دختر* مونث مؤنث
adult* = بزرگسال* بالغ* <> child* pediatric* paediatric* ~infant* ~baby ~newborn* ~neonat* = کودک* کودکان بچه* اطفال ~شیرخوار* ~نوزاد*
morning = صبح صبحها <> night* evening* bedtime = شب شبها شبانه عصر ~خواب
systol* = سیستول* <> diastol* = دیاستول*
vein* venous = ورید <> arter* = شریان*
tachycardi* = تاکی* تاکیکاردی <> bradycardi* = برادی* برادیکاردی
orally oral mouth po = خوراکی دهان دهانی <> intravenous* iv = وریدی <> intramuscular* im = عضلانی <> subcutaneous* sc = زیرجلدی جلدی <> topical* = موضعی
sensitivity = حساسیت <> specificity = ویژگی اختصاصیت
hyper* = هیپر* هایپر* پرکاری <> hypo* = هیپو* هایپو* کمکاری
acido* acidi* = اسیدو* <> alkalo* = آلکالو*
inspir* = دم <> expir* = بازدم
urin* ~renal* = ادرار* ~کلیه* ~کلیوی <> bile biliary = صفرا* <> stool* feces faeces fecal faecal = مدفوع* <> milk = شیر
breakfast = صبحانه <> lunch = ناهار <> dinner supper = شام
bacteri* = باکتری* <> viral virus* = ویروس*
red = قرمز
white = سفید
kidney* renal* = کلیه* کلیوی <> liver hepatic = کبد* کبدی <> heart cardiac = قلب* قلبی <> lung* pulmonary = ریه* ریوی ~شش <> brain = مغز* <> bone* = استخوان* <> skin = پوست* <> stomach gastric = معده <> bowel intestin* = روده* <> eye eyes = چشم* <> ear ears = گوش* <> uter* womb = رحم* <> ovar* = تخمدان* <> testic* testis testes = بیضه* <> spleen splenic = طحال*
arm arms = دست دستها بازو* <> leg legs foot feet = پا پاها پاهای
sodium = سدیم <> potassium = پتاسیم <> calcium = کلسیم <> iron = آهن
cervical = گردنی <> thoracic = سینه <> lumbar = کمری <> sacral = خاجی <> coccyg* = دنبالچه
refrigerat* fridge = یخچال* <> freezer* = فریزر* <> room = اتاق
home = منزل خانه <> hospital* = بیمارستان* <> clinic = درمانگاه* کلینیک*
initial* loading = ابتدا ابتدایی اولیه بارگیری آغازین <> maintenance then subsequent* followed = نگهدارنده نگهداری سپس
atri* = دهلیز* <> ventric* = بطن*
mother* maternal* = مادر مادران مادری
baby fetus fetal fetuses newborn* neonat* infant* = نوزاد* جنین* شیرخوار*
elderly = سالمند* مسن*
food* meal* = غذا*
water = آب
blood = خون*
tooth teeth = دندان*
pain* = درد*
fever = تب
surgery surgical operation = جراحی عمل
pregnan* = بارداری باردار
death* mortality die dies died = مرگ* مرگومیر
infection* = عفونت*
nerve* = عصب اعصاب
muscle* = عضله عضلات
head = سر
face = صورت
nose nasal = بینی
tablet* = قرص*
cream* = کرم
ointment* = پماد
capsule* = کپسول*
bleed* hemorrhag* haemorrhag* = خونریزی
headache* = سردرد
vomit* = استفراغ
diarrhea diarrhoea = اسهال
constipation = یبوست
stroke* = سکته
cancer* = سرطان*
glucose sugar = قند گلوکز
protein* = پروتئین*
platelet* = پلاکت*
alcohol* = الکل*
oxygen = اکسیژن
valve* valvular = دریچه*
`;

/** Of these a "not" makes the other one: "should not be stopped" is «ادامه یابد». */
const turnable = `
increas* rise* rising rose raise* raising elevat* upward* high higher highest greater greatest larger upward more longer enhanc* potentiat* augment* ~upper most ~mostly ~majority ~much ~up ~often ~usual* ~mainly ~primarily ~chiefly ~largely ~predominant* ~common* ~tend ~further ~additional ~long ~grow* gain* extend* promot* expan* ascend* ~exceed* ~above ~over ~hyper* ~improv* ~accelerat* ~maxim* ~peak* ~older ~better ~wors* = افزایش* بالا بالاتر بالاترین افزوده بیشتر* ~زیاد* ~بیش ~بالای ~اوج ~رشد ~بلند* ~بزرگ ~بزرگتر* ~هیپر* ~هایپر* ~شایع* ~رایج* ~اغلب ~غالبا ~معمول* ~طولانی* ~تقویت* ~بهبود* ~پر پرخطر <> decreas* reduc* fall fell fallen falls falling drop* declin* downward* low lower lowers lowering lowered lowest less fewer smaller shorter diminish* cut cuts lessen* shrink* shrunk descend* ~few* ~small* ~under ~below ~down* loss ~lose ~loses ~losing ~lost ~hypo* ~deplet* ~weak* ~limit* ~minor* ~deficien* ~impair* ~halv* ~slow* ~short* ~poor* ~minim* ~least taper* ~reliev* ~suppress* ~inhibit* ~anemi* ~anaemi* ~rare* ~uncommon ~little ~younger = کاهش* کاست* پایین پایینتر کمتر* ~پایینی ~کم ~کمی ~افت ~زیر ~نزول ~اندک ~کوچک* ~محدود* ~کوتاه* ~هیپو* ~هایپو* ~نادر* ~ندرت ~نصف ~تخفیف ~مهار* ~سرکوب* ~کمخونی ~کمبود کمخطر
before prior ~preced* ~preop* ~premed* ~prenat* ~until ~earlier ~unless ~ahead ~ago ~previous* = قبل پیش ~قبلی ~پیشین ~مگر <> after afterward* thereafter postpart* postop* postexp* postmeno* ~post* ~follow* ~then later ~since ~subsequent* ~next ~upon ~beyond = پس بعد دیرتر ~سپس ~بعدی ~دنبال
positive* = مثبت <> negative* = منفی
normal* = طبیعی نرمال <> abnormal* = غیرطبیعی غیرنرمال ~مختل
common commonest commonly frequent* usual* ~often ~most ~typical* = شایع* رایج* ~اغلب ~معمول* ~بیشتر* <> rare rarely rarest uncommon* infrequent* seldom unusual* = نادر* ندرت ناشایع ~کمتر* ~کم
better improv* ~reliev* ~less ~good ~best ~well ~favorable = بهتر* بهبود* ~خوب <> worse* deteriorat* aggravat* exacerbat* ~bad ~poor* = بدتر* وخیم* تشدید* ~بد ~شدید* ~بیشتر
early soon* earlier immediate* = زود* زودرس زودهنگام فوری ~اولیه ~ابتدا* ~سریع* ~بلافاصله <> late later delayed = دیر* دیررس تاخیری
continu* keep = ادامه* ~مداوم <> discontinu* stop* withh* interrupt* hold = قطع متوقف* توقف ~ندهید
prolong* long longer longest lengthen* = طولانی* بلند* <> short shorter shortest shorten* = کوتاه*
large* big enlarg* dilat* = بزرگ* اتساع گشاد* <> small* shrink* shrunk* atroph* constrict* = کوچک* آتروفی انقباض* تنگ*
loud* = بلند* <> soft* faint* quiet* = ضعیف* آرام* ~نرم*
strong* potent* = قوی* <> weak* = ضعیف*
fast faster rapid* quick* = سریع* تند* <> slow* = آهسته* کندتر کندی
open* = باز <> closed closure shut = بسته بستن
safe harmless = ایمن* بیخطر بیضرر <> danger* hazard* unsafe = خطرناک* ~ناایمن
hot warm* = گرم* داغ <> cold* cool* = سرد سردی سردتر خنک
sudden* abrupt* = ناگهان* <> gradual* = تدریج*
ischemic ischaemic = ایسکمیک <> hemorrhagic haemorrhagic = هموراژیک خونریزیدهنده ~خونریزی
`;

export interface Concept {
  id: number;
  isSure: boolean;
  /** The row of its kind, if it has others of it. */
  kind?: number;
}

const byWord = new Map<string, Concept[]>();

/** Things of one kind, and whether a "not" turns one into the other. */
export const kinds: { ids: number[]; isTurnable: boolean }[] = [];

let lastId = 0;
for (const rows of [table, turnable]) {
  for (const row of rows.trim().split('\n')) {
    const sides = row.split(' <> ');
    const kind =
      sides.length > 1
        ? kinds.push({ ids: sides.map((_, place) => lastId + 1 + place), isTurnable: rows === turnable })
        : undefined;
    for (const side of sides) {
      const id = ++lastId;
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
  found = [...(byWord.get(word) ?? [])];
  for (let length = word.length; length > 1; length--) found = found.concat(byWord.get(`${word.slice(0, length)}*`) ?? []);
  if (known.size > 5000) known.clear();
  known.set(word, found);
  return found;
}
