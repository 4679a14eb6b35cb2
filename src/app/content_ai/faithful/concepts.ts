/**
 * Words that both languages have for the same, in opposite pairs where there is one: English = Persian <> English = Persian.
 * "*" stands for any ending; words behind "~" may mean it or something else.
 */
const table = `
increas* rise* rising rose raise* raising elevat* upward* high higher highest greater greatest larger upward more longer enhanc* potentiat* augment* ~upper most ~mostly ~majority ~much ~up ~often ~usual* ~mainly ~primarily ~chiefly ~largely ~predominant* ~common* ~tend ~further ~additional ~long ~grow* gain* extend* promot* expan* ascend* ~exceed* ~above ~over ~hyper* ~improv* ~accelerat* ~maxim* ~peak* ~older ~better ~wors* = افزایش* بالا بالاتر بالاترین افزوده بیشتر* ~زیاد* ~بیش ~بالای ~اوج ~رشد ~بلند* ~بزرگ ~بزرگتر* ~هیپر* ~هایپر* ~شایع* ~رایج* ~اغلب ~غالبا ~معمول* ~طولانی* ~تقویت* ~بهبود* ~پر <> decreas* reduc* fall fell fallen falls falling drop* declin* downward* low lower lowers lowering lowered lowest less fewer smaller shorter diminish* cut cuts lessen* shrink* shrunk descend* ~few* ~small* ~under ~below ~down* loss ~lose ~loses ~losing ~lost ~hypo* ~deplet* ~weak* ~limit* ~minor* ~deficien* ~impair* ~halv* ~slow* ~short* ~poor* ~minim* ~least taper* ~reliev* ~suppress* ~inhibit* ~anemi* ~anaemi* ~rare* ~uncommon ~little ~younger = کاهش* کاست* پایین پایینتر کمتر* ~پایینی ~کم ~کمی ~افت ~زیر ~نزول ~اندک ~کوچک* ~محدود* ~کوتاه* ~هیپو* ~هایپو* ~نادر* ~ندرت ~نصف ~تخفیف ~مهار* ~سرکوب* ~کمخونی ~کمبود
before prior ~preced* ~preop* ~premed* ~prenat* ~until ~earlier ~unless ~ahead ~ago ~previous* = قبل پیش ~قبلی ~پیشین ~مگر <> after afterward* thereafter postpart* postop* postexp* postmeno* ~post* ~follow* ~then later ~since ~subsequent* ~next ~upon ~beyond = پس بعد دیرتر ~سپس ~بعدی ~دنبال
positive* = مثبت <> negative* = منفی
common commonest commonly frequent* usual* = شایع* رایج*
rare rarely rarest uncommon* infrequent* seldom unusual* = نادر* ندرت ناشایع
better improv* ~good ~best ~well ~favorable = بهتر* بهبود* ~خوب <> worse* deteriorat* aggravat* exacerbat* ~bad ~poor* = بدتر* وخیم* تشدید* ~بد ~شدید*
start* begin* began begun initiat* onset resum* restart* introduc* = شروع آغاز*
stop* discontinu* cease* cessation withdraw* withh* interrupt* hold = قطع متوقف توقف
inhibit* = مهار*
stimulat* activat* induc* = تحریک* القا*
left = چپ <> right = راست
upper = فوقانی بالایی
anterior* forward* = قدامی جلو
posterior* backward* = خلفی
proximal* = پروگزیمال پروکسیمال
distal* = دیستال
acute* = حاد <> chronic* = مزمن
benign = خوشخیم
malignan* = بدخیم
mild* ~slight* ~minor = خفیف* ~ملایم <> severe* severity ~serious* ~intens* ~major ~grave* = شدید* ~وخیم* ~جدی
men male* man boy* = مرد مردان مردها آقایان پسر* مذکر
women female* woman girl* = زن زنان زنها خانم* بانوان دختر* مونث مؤنث
adult* = بزرگسال* بالغ*
child* pediatric* paediatric* = کودک* کودکان بچه* اطفال
morning = صبح
night* evening* bedtime = شب شبها شبانه عصر
systol* = سیستول*
diastol* = دیاستول*
preterm premature* = نارس*
term = رسیده
vein* venous = ورید
arter* = شریان*
sensitiv* susceptib* = حساس*
resistan* = مقاوم* مقاومت
fast faster rapid* quick* = سریع* تند*
slow* = آهسته* کندتر کندی
warm* hot = گرم* داغ
cold* cool* = سرد سردی سردتر خنک
dilat* = اتساع گشاد*
constrict* contract* = انقباض* تنگ*
tachycardi* = تاکی* تاکیکاردی
bradycardi* = برادی* برادیکاردی
orally oral mouth po = خوراکی دهان دهانی
intravenous* iv = وریدی
intramuscular* im = عضلانی
subcutaneous* sc = زیرجلدی جلدی
sensitivity = حساسیت
specificity = ویژگی اختصاصیت
initial* loading = ابتدا ابتدایی اولیه بارگیری آغازین
maintenance then subsequent* followed = نگهدارنده نگهداری سپس
elderly older = سالمند* مسن*
younger young = جوان*
upright standing stand = ایستاده ایستادن
supine lying lie = خوابیده خوابیدن دراز*
breakfast = صبحانه
dinner supper = شام
mother* maternal* = مادر مادران مادری
baby fetus fetal fetuses newborn* neonat* infant* = نوزاد* جنین* شیرخوار*
favor* favour* = نفع
against = علیه ضرر
keep kept stor* = نگه نگهداری
discard* = ریخته
weekly = هفتگی
daily = روزانه
food* meal* = غذا* وعده
water = آب
day* = روز*
week* = هفته*
month* = ماه*
year* = سال*
hour* = ساعت*
minute* = دقیقه
kidney* renal* = کلیه* کلیوی
liver hepatic = کبد* کبدی
heart cardiac = قلب* قلبی
lung* pulmonary = ریه* ریوی
blood = خون*
brain = مغز*
bone* = استخوان*
tooth teeth = دندان*
skin = پوست*
pain* = درد*
fever = تب
pressure = فشار
surgery surgical = جراحی
pregnan* = بارداری باردار
patient* = بیمار*
risk* = خطر
death* mortality die dies died = مرگ* مرگومیر
survival = بقا* بقای
infection* = عفونت*
disease* = بیماری
test tests testing = آزمایش* آزمون*
score* = امتیاز نمره
tablet* = قرص*
injection* inject* = تزریق*
infus* = انفوزیون
bolus = بولوس
nerve* = عصب اعصاب
muscle* = عضله عضلات
arm* = دست
leg legs foot feet = پا پاها پاهای
cervical = گردنی
thoracic chest = سینه
lumbar = کمری
sacral = خاجی
coccyg* = دنبالچه
dose* = دوز*
weight* = وزن
total = مجموع کل
target = هدف
body = بدن
head = سر
eye eyes = چشم*
face = صورت
nose nasal = بینی
ear ears = گوش*
need needs needed requir* necessar* = نیاز* لازم ضروری
recommend* advis* = توصیه
treat* therap* = درمان
drug* medicine* = دارو*
alone = تنها*
combin* together = ترکیب* همراه
each = هر
table* = جدول
figure* = شکل
chapter* = فصل
ratio* = نسبت
stage = مرحله
type = نوع
normal normally = طبیعی نرمال
abnormal* = غیرطبیعی مختل ناهنجار*
often = اغلب غالبا
rarely seldom = ندرت
ischemic ischaemic = ایسکمیک <> hemorrhagic haemorrhagic = هموراژیک خونریزیدهنده ~خونریزی
stable = پایدار
unstable = ناپایدار
large* big major enlarg* = بزرگ*
small* minor shrink* shrunk* atroph* = کوچک* آتروفی
loud* = بلند*
soft* = ضعیف* نرم نرمی نرمتر
internal* inner medial* = داخل داخلی درونی
external* outer lateral* = خارج خارجی بیرونی
central* = مرکزی
peripheral* = محیطی
local* topical* = موضعی
systemic* = سیستمیک
hyper* = هیپر* هایپر* <> hypo* = هیپو* هایپو*
direct* = مستقیم
indirect* = غیرمستقیم
complete* total* full* = کامل*
partial* incomplete* = نسبی ناقص ناکامل
deep* = عمیق* عمقی
superficial* = سطحی
strong* = قوی*
weak* = ضعیف*
dry = خشک*
wet moist* = مرطوب
open* patent = باز
closed closure shut = بسته بستن
full = پر
empty = خالی
supine = طاقباز
prone = دمر
primary = اولیه
secondary = ثانویه
single solitary = منفرد تک
multiple = متعدد چندگانه
thick* = ضخیم* کلفت
thin thinn* = نازک*
early* soon* earlier = زود* زودرس زودهنگام ~اولیه ~ابتدا* <> late later delayed = دیر* دیررس تاخیری
success* = موفق*
fail* = شکست ناموفق نارسایی
reversib* = پذیر*
irreversib* = ناپذیر*
continu* keep = ادامه* ~مداوم <> discontinu* stop* withh* interrupt* hold = قطع متوقف* توقف ~ندهید
prolong* long longer longest lengthen* = طولانی* بلند* <> short shorter shortest shorten* = کوتاه*
sudden* abrupt* = ناگهان*
gradual* = تدریج*
known = مشخص معلوم
unknown = نامشخص نامعلوم ناشناخته
likely probab* = محتمل احتمالا
unlikely improbable = بعید
safe* harmless = ایمن
danger* hazard* toxic* = خطرناک سمی*
anemi* anaemi* = کمخونی آنمی
jaundice = زردی
cough* = سرفه
bleed* hemorrhag* haemorrhag* = خونریزی
headache* = سردرد
vomit* = استفراغ
nausea = تهوع
diarrhea diarrhoea = اسهال
constipation = یبوست
weakness = ضعف
stroke* = سکته
cancer* = سرطان*
tumor* tumour* = تومور*
stomach gastric = معده
bowel intestin* gut = روده*
throat = گلو
neck = گردن
back = کمر پشت
joint* = مفصل مفاصل
breast* = پستان
bladder = مثانه
urin* = ادرار*
stool* feces faeces fecal faecal = مدفوع*
glucose sugar = قند گلوکز
sodium = سدیم
potassium = پتاسیم
calcium = کلسیم
iron = آهن
protein* = پروتئین*
temperature = دما دمای
pulse = نبض
rate = سرعت ضربان میزان
prognosis = پیش
sympto* = علائم علامت* نشانه*
sign signs = نشانه*
vaccin* = واکسن* واکسیناسیون
diagnos* = تشخیص*
admission admitted = بستری پذیرش
discharge* = ترخیص
placebo = دارونما
group* = گروه*
side = سمت طرف
birth* born = تولد زایمان
labor delivery = زایمان
pregnancy = بارداری
trimester = سه
sleep* = خواب*
exercise* = ورزش فعالیت
smok* = سیگار*
alcohol* = الکل*
water fluid* = آب مایع مایعات
air = هوا
oxygen = اکسیژن
needle = سوزن
tube = لوله
catheter* = کاتتر*
radiograph* = رادیوگرافی عکس*
scan* = اسکن
biops* = بیوپسی نمونه
prevalence = شیوع
incidence = بروز
normal = طبیعی نرمال
usual* = معمول*
equal* = مساوی برابر
half = نیم* نصف
bacteri* = باکتری*
viral virus* = ویروس*
cell* = سلول* یاخته
gland* = غده غدد
wound* = زخم
burn* = سوختگی
fracture* = شکستگی*
swelling edema oedema = ادم تورم
rash = بثورات راش
allerg* = آلرژی* حساسیت
resist* = مقاوم*
cure* = درمان
recurr* relaps* = عود
country countries = کشور*
world* = جهان*
seizure* convuls* = تشنج*
stone* calcul* = سنگ*
platelet* = پلاکت*
red = قرمز
white = سفید
hearing = شنوایی
breath* respirat* = تنفس* نفس
spinal spine vertebra* = نخاع* ستون مهره*
abdom* = شکم*
milk = شیر
serum = سرم
plasma = پلاسما*
room = اتاق
refrigerat* fridge = یخچال*
hospital* = بیمارستان*
inflam* = التهاب*
trunk = تنه
thigh* = ران
knee* = زانو*
shoulder* = شانه*
elbow* = آرنج*
wrist* ankle* = مچ
finger* = انگشت*
uter* womb = رحم*
ovar* = تخمدان*
testic* testis testes = بیضه*
bile biliary gallbladder = صفرا*
spleen splenic = طحال*
retina* = شبکیه
cornea* = قرنیه
pupil* = مردمک*
valve* valvular = دریچه*
atri* = دهلیز*
ventric* = بطن*
tongue = زبان
larynx laryngeal = حنجره*
placenta* = جفت
obes* = چاق*
poison* = مسموم*
injur* = آسیب*
attack* = حمله*
twin* = دوقلو*
hernia* = فتق*
duct* = مجرا* مجاری
syringe* = سرنگ
ointment* = پماد
cream* = کرم
syrup = شربت
hair* = مو موها
doctor* physician* = پزشک*
nurse* = پرستار*
tissue* = بافت*
secret* = ترشح*
excret* = دفع*
absorb* absorption = جذب*
reabsor* = بازجذب*
volume* = حجم
flow = جریان
rest resting = استراحت
mov* = حرکت*
sit sits sitting = نشست*
squat* = چمباتمه*
consciousness = هوشیار*
vision visual sight = بینایی دید
membrane* = غشا*
hormone* hormonal = هورمون*
enzyme* = آنزیم*
solution* = محلول*
moderate* = متوسط
suture* stitch* = بخیه*
`;

export interface Concept {
  id: number;
  isSure: boolean;
}

const byWord = new Map<string, Concept[]>();
const pairs: [number, number][] = [];

let lastId = 0;
for (const row of table.trim().split('\n')) {
  const sides = row.split(' <> ');
  const first = lastId + 1;
  lastId += sides.length;
  if (sides.length > 1) pairs.push([first, first + 1]);
  sides.forEach((side, place) => {
    for (const word of side.replace(' = ', ' ').split(' ')) {
      const id = first + place;
      const name = word.replace('~', '');
      byWord.set(name, [...(byWord.get(name) ?? []), { id, isSure: !word.startsWith('~') }]);
    }
  });
}
export const opposites: readonly (readonly [number, number])[] = pairs;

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
