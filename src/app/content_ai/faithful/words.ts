/**
 * Words that both languages have for the same, English = Persian; "|" or a new line parts them. What one row parts by "<>"
 * is taken for one another. "*" stands for any ending; words behind "~" may mean it or something else.
 */
export const words = {
  /** Whom or what a sentence speaks of. */
  thing: `
vein* venous = ورید* سیاهرگ* <> arter* = شریان* سرخرگ*
men male* man boy* = مرد مردان آقایان پسر* مذکر <> women female* woman girl* = زن زنان خانم* بانوان دختر* مونث
adult* = بزرگسال* بالغ* <> child* pediatric* ~infant* ~newborn* ~neonat* = کودک* بچه* اطفال ~شیرخوار* ~نوزاد* <> infant* newborn* neonat* ~child* ~pediatric* = نوزاد* شیرخوار* ~کودک* ~بچه* ~اطفال
urin* = ادرار* <> bile biliary = صفرا* <> stool* fecal = مدفوع*
bacteri* = باکتری* <> viral virus* = ویروس*
kidney* renal* = کلیه* کلیوی <> liver hepatic = کبد* <> heart cardiac = قلب* <> lung* pulmonary = ریه* ریوی <> brain = مغز* <> bone* = استخوان* <> skin = پوست* <> stomach gastric = معده <> bowel intestin* = روده* <> eye eyes = چشم* <> face facial = صورت* <> trunk = تنه
arm arms = دست بازو* <> leg legs foot feet = پا
winter = زمستان <> summer = تابستان
sodium = سدیم <> potassium = پتاسیم <> calcium = کلسیم <> iron = آهن
abdom* belly = شکم* | abortion* miscarr* = سقط* | abscess* = آبسه* | accident* = حادثه* تصادف* | acid acids = اسید*
acne = آکنه* جوش | adrenal* = آدرنال* فوقکلیوی | adrenalin* epinephrin* = آدرنالین* اپینفرین*
agitat* restless* = بیقراری* قراری آشفته* | air = هوا* | airway* = هوایی | alcohol* drink* = الکل*
allerg* hypersensitiv* = آلرژ* حساسیت* | amputat* = قطع آمپوتاسیون | analges* painkiller* = مسکن* ضددرد
anemi* = کمخونی خونی آنمی* | anesthe* = بیهوشی* بیحسی | angiogra* = آنژیوگرافی* | ankle* = مچ قوزک*
antibiotic* = آنتیبیوتیک* بیوتیک* | antibod* = آنتیبادی* بادی* پادتن* | anticoagul* = ضدانعقاد* انعقاد
anticonvuls* = ضدتشنج* | antidepress* = ضدافسردگی* | antidote* = پادزهر* | antiemet* = ضدتهوع* ضداستفراغ*
antifung* = ضدقارچ* | antigen* = آنتیژن* ژن | antihistamin* = آنتیهیستامین* هیستامین* | antipsychot* = آنتیسایکوتیک* روان
antiseptic* disinfectant* = ضدعفونی* | antivir* = ضدویروس* | anus anal = مقعد* | anxi* = اضطراب* | aorta aortic = آئورت*
appetite = اشتها* بیاشتها* | apple* = سیب | armpit* axill* = زیربغل بغل | arrest = ایست* | asthma* = آسم*
athlete* = ورزشکار* | atri* = دهلیز* | attack* = حمله* حملات | attention = توجه* | autumn = پاییز | baby = نوزاد*
back = کمر* پشت | bag bags = کیسه* | banana* = موز | bandage* dressing* = پانسمان* باند | base bases = باز
bath* shower* = حمام* دوش | bean* = لوبیا* | bee bees = زنبور* | beef = گاو | beer = آبجو | belch* = آروغ*
benefit* = فایده منفعت سود | beta = بتا بتابلوکر* | biopsy = بیوپسی* نمونه | birth* deliver* labor = تولد زایمان*
black = سیاه | bladder = مثانه* | blanket* = پتو* | bleed* hemorrhag* = خونریزی* | blister* vesic* = تاول* وزیکول*
bloat* flatul* = نفخ* | blood group = خون* | blue bluish = آبی کبود* | bottle* = بطری* شیشه | box = جعبه*
brainstem = ساقه | bread = نان | breakfast = صبحانه* | breast* = پستان* سینه | breastfe* lactat* nursing = شیردهی* شیرده
bronch* = برونش* | bronchitis = برونشیت* | burn* = سوختگی* سوزش | butter = کره | buttock* = باسن*
cancer* carcinom* = سرطان* کارسینوم* | cane = عصا* | capillar* = مویرگ* | car cars = خودرو* ماشین
caregiver* carer* = مراقب* | cartilag* = غضروف* | cast = گچ | cat cats = گربه* | cataract* = آب کاتاراکت
cathet* = کاتتر* | catheter* = کاتتر* سوند | cell cells cellular = سلول* | cerebell* = مخچه* | cervi* = سرویکس گردن
chamber* = حفره* حفرات | cheek* = گونه* | cheese = پنیر* | chemother* = شیمی* | chest thorax thoracic = سینه قفسه
chicken = مرغ | chickenpox varicella = آبله* | chill* = لرز* | chin = چانه | chlorid* = کلرید* کلر | chocolate = شکلات*
cholecystitis = کولهسیستیت کوله | cholera = وبا* | clinic* = درمانگاه* | clinical* = بالینی
clot* thromb* = لخته* ترومبوز* | clothes clothing = لباس* | clubbing = چماقی کلابینگ | coffee = قهوه*
cold colds = سرماخوردگی* | collarbone clavic* = ترقوه* | colon colonic = کولون روده | color* = رنگ* | coma = کما* اغما
common = مشترک* | complication* = عارضه* عوارض | component* ingredient* = اجزا* جزء* ترکیبات
compression* = ماساژ* فشردن | concussion = ضربه | confus* = گیج* | conjunctiv* = ملتحمه* | constipat* = یبوست*
consultant* specialist* = متخصص* | contacts = اطرافیان تماس | contracept* = بارداری | copper = مس | corn = ذرت
cortex cortical = کورتکس* قشر* | cough* = سرفه* | course = دوره سیر | crackle* = کراکل* رال | cramp* = گرفتگی کرامپ*
cream = خامه | cream* = کرم | criteria* criterion = معیار* | crust* = دلمه* | crutch* = عصا* | culture* = کشت*
cup cups glass = فنجان* لیوان* | cyst cysts = کیست* | cystitis = سیستیت* | dark = تیره تاریک | daughter* = دختر*
death* die dies died mortality fatal = مرگ* فوت میرند کشنده | dehydrat* = آبی دهیدرات* | delusion* = هذیان*
dementia = دمانس زوال | dentist* = دندانپزشک* | denture* = مصنوعی | depress* = افسردگی* افسرده | depth = عمق
dialysis hemodialysis = دیالیز* همودیالیز | diarrhea* = اسهال* | diluent solvent = حلال | dinner supper = شام
diplopia = دوبینی* | discharge = ترشح* | dislocat* = دررفتگی* | diuretic* = دیورتیک* مدر | dizz* vertigo = سرگیجه*
doctor* physician* = پزشک* | dog dogs = سگ* | donor* = اهداکننده* | door = در | dose doses = دوز* مقدار نوبت*
driver* = راننده* | drops = قطره* | drows* sleepy sleepiness = خوابالود* آلود* | duct ducts = مجرا* مجاری
duoden* = دوازدهه اثنی | duration = مدت | dust = گرد غبار | dyspnea breathless* = تنگی نفس | dysuria = سوزش
ear ears = گوش* | eardrum tympan* = پرده* | echocardio* = اکوکاردیوگرافی* اکو | eczema = اگزما* | edema* = ادم* خیز
edge* margin* = لبه* حاشیه* | egg eggs = تخم* | elbow* = آرنج* | elderly = سالمند* مسن | electrocardio* ecg = نوار ecg
emergency = اورژانس* | end = پایان | enema* = تنقیه* انما | epilep* = صرع* | erythema redness = قرمزی* اریتم* سرخی
esophag* = مری | exercise* = تمرین* | extremit* = اندام* | eyelid* lid lids = پلک* | failure = نارسایی* شکست
family = خانواده* | farmer* = کشاورز* | fat fats fatty = چربی* چرب | father* = پدر* | fatigue* tired* = خستگی*
feature* finding* = یافته* ویژگی* | femur femoral = فمور* ران* | fetus fetal = جنین* | fever* febrile = تب تبدار
fibrillat* = فیبریلاسیون* | fibula* = فیبولا* نازکنی | finger* thumb* = انگشت* شست | fingertip* = نوک | fish = ماهی*
flank* = پهلو* | foam = فوم | food* meal* = غذا* وعده* خوراک* | forearm* = ساعد* | forehead = پیشانی
fracture* = شکستگی* | frequency = تکرر | fruit* = میوه* | fung* = قارچ* | gallbladder = صفرا | garlic = سیر
gas gases = گاز* | gauze = گاز | gel = ژل | gene genes = ژن | gland* = غده* غدد | glaucoma = گلوکوم سیاه
glove* = دستکش* | gout* = نقرس* | graft* = گرافت* پیوند* | grapefruit = گریپ گریپفروت* | green = سبز
groin* inguinal = کشاله* اینگوینال | group groups = گروه* | gum gums gingiv* = لثه* | hair = مو موها*
hallucinat* = توهم* | head = سر | headache* = سردرد* | hearing = شنوایی* | heartburn = سوزش | heat warmth = گرمی* گرما*
heel = پاشنه | height = قد | hematuria = هماچوری خون | hepatitis = هپاتیت* | herb* = گیاه* | hernia* = فتق*
herpes = هرپس* تبخال | hiccup* = سکسکه* | hip = مفصل | hip hips = لگن ران هیپ | history = حال سابقه | hiv aids = ایدز hiv
hoarse* = گرفتگی | honey = عسل* | horse* = اسب* | humer* = بازو هومروس | hunger* = گرسنگی
husband* partner* = همسر* شریک | hypertens* = فشارخون پرفشاری هیپرتانسیون | hypotens* = افت هیپوتانسیون | ice = یخ
imaging scan* = تصویربرداری اسکن* | implant* = ایمپلنت* کاشت* | incision* = برش* | incontinen* = بیاختیاری
infarct* = انفارکتوس* سکته* | infect* = عفونت* عفونی | inflam* = التهاب* | influenza flu = آنفلوانزا* آنفولانزا
infusion* = انفوزیون* سرم | inhaler* = افشانه اسپری* | inject* = تزریق* | injur* trauma* = آسیب* تروما* ضربه*
insect* = حشرات حشره | insomnia = بیخوابی | intern interns resident* = انترن* رزیدنت* | interval* = فاصله* فواصل
intubat* = گذاری اینتوباسیون | iodine = ید | iris = عنبیه | irritab* = تحریک | itch* prurit* = خارش*
jaundice* = زردی* یرقان* | jaw mandib* = فک* | job = شغل* | joint* articul* = مفصل* مفاصل | juice = آبمیوه میوه
knee knees patell* = زانو* کشکک | knife = چاقو | laborator* = آزمایشگاه* | laboratory = آزمایشگاه* | laryn* = حنجره*
laxativ* = ملین* مسهل* | length = طول* | lens lenses = لنز* عدسی* | leprosy = جذام* | lesion* = ضایعه* ضایعات
leukemia = لوسمی* لوکمی | lice = شپش* | ligament* = رباط* لیگامان* | limb* = اندام* | lip lips = لب لبها | lobe* = لوب*
lotion* = لوسیون* | lumbar = کمری لومبار | lump* mass masses = توده* | lunch = ناهار* | lymph* = لنف* | lymphoma = لنفوم*
macrocyt* = ماکروسیتیک* | magnesium = منیزیم | malnutrition = تغذیه | mammogra* = ماموگرافی* | marriage = ازدواج*
marrow = مغز | measles = سرخک* | meat = گوشت* | mechanism* = مکانیسم* سازوکار | medical = طبی پزشکی | membrane* = غشا*
memory = حافظه* | menopaus* = یائسگی* یائسه | menstru* menses = قاعدگی* پریود* | microcyt* = میکروسیتیک* | midwi* = ماما*
milk = شیر | mineral* = املاح* مواد | moisture humidity = رطوبت* | mold = کپک* | month = ماه | mood = خلق*
mosquito* = پشه* | mother* maternal = مادر* | mouth = دهان* | mucus = مخاط موکوس | mumps = اوریون* | murmur* = سوفل*
muscle* muscul* = عضله* عضلات عضلانی ماهیچه* | nail nails = ناخن* | nausea = تهوع | neck = گردن* | needle* = سوزن*
neonat* premature preterm = نارس* | nerve* neural = عصب* اعصاب | nightmare* = کابوس* | node nodes = گره* عقده*
nodul* = ندول* گره* | noise = صدا* سروصدا | nose nasal nostril* = بینی | nsaid* = ضدالتهاب* | numb* = بیحسی کرخت* بی
number numbers = تعداد شمار | nurse* = پرستار* | nut nuts = آجیل* مغزها | nuts = گردو | obes* = چاقی* چاق
obstruct* occlu* = انسداد* بسته | occip* = پسسر اکسیپیتال | odor = بو بوی | office = مطب* | oil oils = روغن*
ointment* = پماد | onion* = پیاز | onset = شروع | opioid* narcotic* = مخدر* اپیوئید* | orange* = پرتقال*
osteoarthritis = آرتروز استئوآرتریت | osteopor* = پوکی استئوپروز | otitis = اوتیت* | ovar* = تخمدان*
overdose* = بیشمصرف مسمومیت | pacemaker* = پیسمیکر ضربانساز پیس | pain* ache* = درد دردناک دردها
pale pallor = رنگپریده پریده* | palm* = کف | palpitat* = تپش* | pancrea* = لوزالمعده پانکراس* | papul* = پاپول*
paraly* = فلج* | paramedic* = فوریت* | parasit* = انگل* | parathyr* = پاراتیروئید* | parent* = والد* | patch* = برچسب پچ
patient* = بیمار بیماران | peanut* = بادام | pelvi* = لگن* | penis penile = آلت* | peritone* = صفاق* پریتون*
pertussis = سیاه* | pharmac* = داروخانه* | pharmacist* = داروساز* | phosphat* = فسفات* فسفر | photophobia = نور
physical = فیزیکی جسمی | physiotherapy exercise* = ورزش* فیزیوتراپی | pillow* = بالش* | pilot* = خلبان*
pituitar* = هیپوفیز* | place site sites = محل* | placebo = دارونما* پلاسبو | placenta* = جفت | plague = طاعون*
plaster = گچ | platelet* = پلاکت* | pleura* = پلور* جنب | pneumonia* = پنومونی* ذاتالریه ذات
pneumothora* = پنوموتوراکس* | poison* toxic* = مسمومیت* سمی* | poisoning = مسمومیت* | pollen = گرده* | pork = خوک
potato* = سیبزمینی | pregnan* gestation* = بارداری* باردار حامل* | pressure = فشار
psychiatr* mental* psycholog* = روانی* روانپزشک* | puberty = بلوغ* | pulse = نبض* | puncture* = پونکسیون*
pupil* = مردمک* | purulent = چرکی چرکین | pus purulent = چرک* | pustul* = پوستول* جوش | rabies = هاری*
radiat* radiother* = پرتو* رادیوتراپی | radiograph* = رادیوگرافی* عکس | radiolog* = رادیولوژیک*
radius radial = رادیوس رادیال زند | rain = باران | rash* = بثورات راش | rate rates = میزان سرعت | recipient* = گیرنده*
rectum rectal* = رکتوم* رکتال* مقعدی | red = قرمز | relative* = بستگان خویشاوند*
respirat* breath breaths breathing = تنفس* نفس | retina* = شبکیه* | rib ribs = دنده* | rice = برنج*
rickets = ریکتز راشیتیسم نرمی | rigidity = سفتی* ریژیدیته | ring rings = انگشتر* حلقه | risk = خطر | rubella = سرخجه*
rupture* = پارگی* | saline = سالین نمکی | saliva* = بزاق* | salt = نمک* | sample* specimen* = نمونه* | scabies = گال
scale* scaling = پوسته* فلس | scalp = سر | scapul* = کتف* | scar scars scarring = اسکار جوشگاه | school* = مدرسه*
score* = امتیاز* نمره | scorpion* = عقرب* | scrot* = کیسه اسکروتوم | scurvy = اسکوربوت | season* = فصل*
sedati* = آرامبخش* بخش آرام | seizure* convuls* = تشنج* | semen sperm = اسپرم* منی | sensation* sensory = حس حسی
sex intercourse = جنسی نزدیکی | sexual* = جنسی | shape = شکل | shingles = زونا* | shock = شوک* | shoe shoes = کفش*
shoulder* = شانه* کتف | sibling* = خواهر برادر | sickle = داسی | sign consent = رضایت* | size = اندازه
skull crani* = جمجمه* | sleep* = خواب* بخواب* | smell* = بویایی بو | smoke = دود | smoking smoke* tobacco = سیگار*
snake snakes = مار مارگزیدگی | sneez* = عطسه* | soap = صابون* | social = اجتماعی | sole = کف | solution* = محلول*
son sons = پسر* | sore throat = گلودرد | sore* = گلودرد زخم* | soy = سویا | speech = گفتار* تکلم* | spider* = عنکبوت*
spinach = اسفناج* | spine spinal vertebra* = ستون نخاع* مهره* | spleen* = طحال* | splint* = آتل* | spoon* = قاشق*
sport* = ورزش* | sprain* = پیچ* رگ | spray* = اسپری* افشانه | spring = بهار | sputum = خلط* | staff = پرسنل کارکنان
stage stages = مرحله* | stairs = پله* | steam = بخار* | stenosis narrowing = تنگی* | sternum sternal = جناغ*
steroid* corticosteroid* = استروئید* کورتون* کورتیکواستروئید* | stiff* = خشکی سفت* | stone* gallstone* = سنگ*
stool = مدفوع | stroke* = سکته* | student* = دانشجو* | sugar glucose = قند گلوکز* شکر | sunlight sun = آفتاب خورشید
sunscreen = آفتاب ضدآفتاب | supplement* = مکمل* | suppositor* = شیاف* | surface* = سطوح | surgeon* = جراح
surgery surgical operation = جراحی عمل | suture* stitch* = بخیه* | sweat* = تعریق عرق* | swell* = تورم* ورم*
symptom* = علامت* علائم نشانه* | syrup = شربت | tablet* pill pills = قرص* | taste* = چشایی مزه طعم | tea = چای
tears = اشک* | teenager* adolescen* = نوجوان* | temperature = دما* | temperature* = دما* حرارت
temple* temporal = گیجگاه* تمپورال | testi* = بیضه* | tetanus = کزاز* | thigh* = ران* | thirst* = تشنگی*
throat pharyn* = گلو* حلق* | tibia* = تیبیا* درشتنی | tick ticks = کنه* | time = زمان
tingl* paresthes* = گزگز* سوزن پارستزی | tinnitus = وزوز* | tissue* = بافت* | toe toes = انگشت* | tomato* = گوجه*
tongue = زبان* | tonsil* = لوزه* | tooth teeth dental = دندان* | toothbrush* = مسواک* | touch = لمس* | towel* = حوله*
trachea* = تراشه نای | transfus* = تزریق ترانسفیوژن* | transplant* = پیوند* | travel* = سفر* | traveler* = مسافر*
tremor* = لرزش* ترمور | triglycerid* = تریگلیسرید* گلیسرید | tube* = لوله* | tubercul* tb = سل | twins twin = دوقلو*
type types = نوع* انواع | typhoid = حصبه* تیفوئید | ulcer* = زخم* اولسر* | ulcerat* = زخم* | ulna ulnar = اولنا*
ultraso* = سونوگرافی* اولتراسوند | umbilic* navel = ناف* | upper arm = بازو | urea = اوره* | ureter* = حالب*
urethra* = پیشابراه* مجرا | urgency = فوریت | uric urate = اوریک اورات* | urticaria hives = کهیر* | uter* womb = رحم*
vaccin* immuniz* = واکسن* واکسیناسیون واکسینه | vagin* = واژن* واژینال | valve* = دریچه* | varic* = واریس*
vegetable* = سبزی* | vegetarian* vegan* = گیاهخوار* | ventilat* = تهویه* | ventric* = بطن*
vessel* vascular = رگ رگها عروق* | vial vials = ویال* | vision visual blind* sight = بینایی* دید نابینا*
visitor* = ملاقات* | vocal = صوتی | vomit* = استفراغ* | wall = دیواره* جدار* | ward wards = بخش | wart warts = زگیل*
water = آب | watery = آبکی | weak* = ضعف* ضعیف | week weekend* = هفته | weight = وزن* | wheat gluten = گندم گلوتن
wheelchair* = ویلچر* صندلی | wheez* = ویز* | white = سفید* | width = عرض | wife wives = همسر زن | wind = باد
wine = شراب | wire wires = سیم* | work workplace = کار محل | worker* = کارگر* کارکنان | worm* = کرم* | wound* = زخم*
wrist* = مچ | yellow = زرد | yogurt = ماست | young = جوان* | zinc = روی
`,
  /** What it says of them. */
  act: `
absor* = جذب* | accept* = پذیر* قبول | accompan* = همراه* | accumul* = تجمع* | activat* = فعال* | adapt* = مناسب*
add added adds = اضافه* افزود* بیفزایید | adher* complian* = پایبند* | adjust* = تنظیم* تعدیل
administ* prescri* = تجویز* | admit* admission hospitali* = بستری*
affect* involv* = درگیر* مبتلا* گرفتار* تاثیر* اثر* مختل* | age aged old = سن سنین ساله سالگی | air = هوا*
allow* permit* permiss* = مجاز* اجازه* | alone = تنها تنهایی بتنهایی | appear* emerg* = ظاهر* پدیدار* بروز
appl* rub rubbed = بمالید مالید* استعمال بزنید زد* کاربرد چکان* | approv* = تایید* | arriv* = رسید*
ask asks asked = بپرس* پرس* سوال | attach* adher* stick* = چسب* بچسب* | attend* unattended = تنها مراقب*
audib* hear* = شنید* شنو* سمع | avail* = موجود دسترس* | bed = بستر* تخت* | begin* start* initiat* commenc* = شروع* آغاز*
bend bends bent bending flex* = خم* | bind* bound = متصل* پیوند* | bite* sting* = گزش* گزیدگی گاز* نیش* | blanch* = محو*
body = بدن* | breathe* = نفس تنفس | bruis* = کبود* | call calls = تماس زنگ
cannot can could able unable = توان* بتوان* نتوان* قادر | care = مراقبت*
caus* induc* produc* lead leads led provok* trigger* precipitat* creat* = باعث موجب سبب منجر ایجاد انجامد علت* علل عامل عوامل ناشی دنبال
cause causes = علت* علل | caution* careful* = احتیاط* | certain* sure = قطعی* یقین* مطمئن
chang* replac* switch* alter* = تغییر* تعویض* عوض جایگزین* | chew* = جوید* بجو* جوند | classif* = طبقه*
clean* disinfect* = ضدعفونی* | climb* = بالا | clos* shut = بست* بند* | compar* = مقایسه* نسبت | complain* = شکایت*
complet* full = کامل* | complicat* = عوارض عارضه* پیامد* | conduct* = هدایت*
confirm* prov* establish* verif* = تایید* اثبات* ثابت* | consent = رضایت* | conserv* preserv* maintain* = حفظ* نگهداری*
consider* = درنظر نظر مطرح* | constrict* narrow* = تنگ* باریک* | consult* = مشورت* مشاوره*
contagious infectious* = مسری* واگیر* | contain* = دارد حاوی دارای | contaminat* dirty = آلوده* کثیف
contract* = منقبض* انقباض* | contraindic* prohibit* forbid* = کنترااندیک* منع* ممنوع*
control* uncontrol* = کنترل* مهار* | convert* = تبدیل* | correct* right = درست* صحیح* اصلاح*
correlat* = ارتباط* همبستگی | count* = شمارش* | cover* = پوشان* پوشش بپوشان* | cross* = عبور* | crush* = خرد*
cry crying = گریه* | curab* = درمان علاج* | damag* harm* hurt* injur* = آسیب* زیان* ضرر* | decid* decision* = تصمیم*
delay* = دیر* | delay* postpon* defer* = تاخیر* تعویق | destroy* kill* = تخریب* نابود* بین | detach* displac* = جدا*
detect* found find finds see seen vision sees = یافت* یاب* دید* مشاهده تشخیص بینایی ببین*
develop* = دچار ایجاد بروز پیدا پیشرفت | diagnos* = تشخیص* | differ* = متفاوت* تفاوت* فرق*
dilat* widen* wide wider = گشاد* پهن* اتساع* | dilut* = رقیق* | direct directs directed = هدایت*
disappear* vanish* fade* = ناپدید* محو* بین | discard* throw* dispos* = دور دفع | discharg* = ترخیص*
discharg* = مرخص* ترشح* | discourag* = منصرف* ترک | disease* illness disorder* condition* = بیماری* اختلال*
dissolv* = حل* | distinguish* different* = تشخیص تمایز* افتراق* | divid* = تقسیم* | drain* = تخلیه* درناژ
dress* = پانسمان* | drink* = نوش* بنوش* بیاشام* آشام* | driv* = رانندگی* | drug* medic* = دارو*
eat eats eaten eating fed feed* diet* = غذا* خورد* خورید بخور* رژیم* تغذیه ناشتا
effect* efficac* ineffective works work = موثر* اثر* عارضه | enter* = وارد ورود | estimat* calculat* = برآورد* محاسبه*
evidence = شواهد مدرک | examin* = معاینه* | exceed* = تجاوز* | exclu* = رد | excret* eliminat* = دفع* ترشح*
expect* = انتظار* | expos* = معرض مواجه* تماس قرار | fail* = شکست نارسایی موفق ناموفق اختلال نشد
faint* syncop* = غش* سنکوپ | fall falls fell = افتاد* زمین سقوط* | fatal* lethal* = کشنده* مرگبار* | ferti* = بارور*
filter* = تصفیه* فیلتر | flush* irrigat* = شست* بشوی* | forget* forgot* miss* = فراموش* | freez* frozen = منجمد* یخ*
function* = عملکرد* کارکرد* | genetic = ژن* | give given gives = تجویز داده دهید دهند داد بده* رسان* خوران* چکان* زنند
grow* = رشد* | hand hands = دست | happen* occur* aris* = رخ اتفاق روی
heal* recover* resolv* cure* = بهبود* خوب برطرف* التیام جوش رفع | heat heats = گرما* حرارت* | history = سابقه
home house = خانه منزل | hot flush* = گر | identif* = مشخص* شناسایی | ignor* = نادیده
immediate* urgent* = فوری* فورا بلافاصله | important* = مهم* اهمیت* | includ* = شامل | influenc* impact = تاثیر*
inherit* genetic* hereditary famil* = ژنتیک* ارثی ارث فامیلی خانوادگی | inject* infus* = تزریق* انفوزیون*
insert* plac* put = قرار وارد گذاشت* بگذار* گذار* تعبیه عمق | instead = بجای | interact* = تداخل* | interrupt* = قطع*
invasive* = تهاجمی | isolat* = جدا* ایزوله قرنطینه | isolate* = جدا* | judg* = قضاوت* | justif* = توجیه* | keep* = نگه*
know knows known unknown = مشخص معلوم شناخته داند دانند مشخصی شناس* | label* = برچسب* | leak* = نشت*
leave leaves = خارج خروج ترک گذاشت* بگذار* رها | level levels concentration* = سطح* میزان غلظت*
lie lies lying lay = دراز خواب* بخواب* قرار | life = عمر زندگی | lift* = بلند بالا | light = نور* روشنایی
likel* probab* = احتمال* محتمل* | limit* = محدود* | lose consciousness = هوش | married = متاهل
measur* monitor* check* assess* evaluat* = اندازه کنترل پایش* بررسی ارزیابی سنج* | metaboli* = متابولی* سوخت
mix* combin* = مخلوط* ترکیب* همزمان | mov* mobil* = حرکت* تحرک جابجا* متحرک حرکات
need* requir* necess* unnecess* = نیاز* لازم* لزوم ضرورت ضروری احتیاج
notic* aware* recogni* = متوجه توجه آگاه* خبر شناخت* شناسا* پی غافل | observ* = مشاهده زیر نظر
obtain* receiv* get gets = دریافت* گرفت* گیر* بگیر* | obvious* evident* apparent = واضح* آشکار* مشخص | open* = باز*
outgrow = بزرگ | pack* = بسته* | palpa* = لمس* | palpable = لمس* | pass passes passed = عبور* گذر* گذشت* دفع
perform* done carried do doing = انجام | permanent* = دائم* | position = وضعیت حالت | possib* = امکان* ممکن
prefer* = ترجیح* ارجح | pregnan* = باردار* | press* push* = فشار | prevent* avert* = جلوگیری مانع* پیشگیر*
priorit* = اولویت* تقدم | problem* trouble* = مشکل* دردسر آزار* | procedure* = اقدام* عمل | produce = تولید
prognosis outlook = آگهی | prominent = برجسته* | promot* encourag* = تشویق* تقویت* | protect* = محافظت* محافظ دور مصون
pull* = کش* بکش* | quality = کیفیت | radiat* = تیر انتشار | reabsor* = بازجذب* | reach accessible = دسترس*
reach* = رس* برس* | reaction* = واکنش* | reassur* = اطمینان* | recommend* advis* = توصیه* سفارش | reduce = کم
refer referr* = ارجاع* | regular* = منظم* | reject* refus* = رد امتناع | relax* = شل*
reliab* accura* = قابل دقیق* اعتماد دقت | reliev* = تسکین* برطرف آرام* | rely = تکیه* | rely depend* = وابسته بستگی منوط
remain* persist* last lasts lasting = باقی مان* بماند پایدار طول هنوز همچنان | remember* recall* = یاد* خاطر فراموش
remov* extract* withdrawn = خارج برداشت* بردار* حذف کشید* بیرون | repeat* recur* relaps* = تکرار* عود* دوباره برگشت
report* = گزارش* | respon* answer* = پاسخ* جواب | rest rests resting = استراحت*
result* consequence* outcome* = نتیجه* نتایج پیامد* جواب | retain* retention = احتباس*
return* = برگشت* بازگشت* برگرد* باز شدن | reverse* neutraliz* antagon* = خنثی* | reversib* = برگشت*
review* = مرور بازبینی | run running = دوید* | rupture* burst* pop perforat* = پار* ترک* بترک* سوراخ*
satisfact* = رضایت* | scrap* scratch* = تراشید* خراش* | screen* = غربالگری* | secret* = ترشح* | secur* = ایمن باز
seek contact* = مراجعه* تماس | select* choos* choice = انتخاب* | selectiv* = انتخابی | sensitiv* = حساس*
separat* = جدا* فاصله | shak* = تکان* | shar* = مشترک شریک | shave* = تراش* بتراش* | side = سمت طرف پهلو
sign signs signed signature = امضا* | signal* = علامت پیام | sit sits sitting upright = نشست* نشین* بنشین*
sit upright = صاف | sleep* = خوابید* | smok* = سیگار* | speak* talk* = صحبت* حرف | special* = خاص* ویژه متخصص
specific* = اختصاصی* خاص* | split* cut cuts = برش نصف | spread* = گسترش* منتشر* سرایت* منتقل پخش انتشار رسد
stain* = رنگ* | stand* = ایست* | stay* = مان* بماند | stimulat* = تحریک* | store* keep kept = نگه نگهداری*
straight* = صاف* | strength = قدرت نیرو | succeed* success* = موفق* | suffer* = رنج مبتلا* | suffic* enough = کافی*
suggest* indicat* point points sign signs mean means reflect* = اندیکاسیون مطرح* نشان* نفع اشاره حاکی معنی معنای
suitab* appropriat* adequat* proper* = مناسب* کافی* درست | supply supplies supplied = خونرسانی عصبدهی تامین*
suppress* inhibit* = مهار* سرکوب* | surpris* = تعجب* | surviv* live lives alive = زنده* بقا زندگی بقای عمر
swallow* = بلع* قورت درسته | swim* = شنا* | symmetric* = متقارن* قرینه*
take taken takes taking use used uses using ingest* consum* = مصرف استفاده خور* بخور* میل رود
teach* train* educat* = آموزش* | tell tells inform* explain* = بگو* گفت* اطلاع آگاه* | temporar* transient* = موقت* گذرا*
test tests tested testing = آزمایش* تست | tilt* = خم* کج* | toleran* resist* = مقاوم* | tolerat* = تحمل*
touch* = دست لمس* زد | transmi* transfer* = منتقل انتقال* | travel* = سفر* | treat* therap* = درمان*
turn* rotat* = چرخ* بچرخ* برگردان* | useful* useless help* benefi* = مفید* کمک* فایده* سودمند
vaccinat* immuni* = واکسن* واکسینه* | visib* = دید* مشهود رویت | volume = حجم | wait* = منتظر* انتظار صبر
wake* awaken* = بیدار* | walk* = راه* | warn* = هشدار* | wash* rins* clean* = شست* بشوی* شوی* تمیز* شور* نشوی* بشور*
wean* = جدا* | wear* worn = پوشید* بپوش* پوشند | weigh* = وزن*
`,
  /** Opposites. */
  side: `
left = چپ <> right = راست <> medial* internal* inner inward* inside = داخل داخلی درونی درون ~تو <> lateral* external* outer outward* outside = خارجی بیرونی جانبی خارج بیرون <> anterior* forward* front = قدامی جلو جلوی <> posterior* backward* ~back behind = خلفی پشت پشتی عقب ~عقبی <> proximal* = پروگزیمال پروکسیمال <> distal* = دیستال ~انتها <> ~up ~upper ~upward* superior* ~above = ~بالا ~بالای فوقانی ~بالایی <> inferior* ~down ~lower ~downward* ~below = تحتانی ~پایین ~پایینی ~زیر
supine = طاقباز <> prone = دمر
toward* ~to = سمت ~طرف ~سوی <> away ~from = دور
opposite contralateral = مقابل مخالف <> same ipsilateral = همان
deep* = عمیق* عمقی <> superficial* = سطحی
acute* = حاد <> chronic* = مزمن
benign = خوشخیم* <> malignan* = بدخیم*
mild* ~slight* ~minor = خفیف* ~ملایم <> moderate* = متوسط <> severe* severity serious* ~intens* ~major ~grave* = شدید* شدت ~وخیم* جدی*
morning = صبح <> night* evening* = شب شبانه عصر
systol* = سیستول* <> diastol* = دیاستول*
tachycardi* = تاکی* <> bradycardi* = برادی*
orally oral mouth po = خوراکی دهان دهانی <> intravenous* iv = وریدی <> intramuscular* im = عضلانی <> subcutaneous* sc = زیرجلدی جلدی <> topical* = موضعی
hyper* = هیپر* هایپر* پرکاری <> hypo* = هیپو* هایپو* کمکاری
acido* acidi* = اسیدو* <> alkalo* = آلکالو*
inspir* = دم <> expir* = بازدم
refrigerat* fridge = یخچال* <> freezer* = فریزر* <> room = اتاق
loading = بارگیری <> maintenance = نگهدارنده نگهداری
home = منزل خانه <> hospital* = بیمارستان* <> clinic = درمانگاه* کلینیک*
entrance = ورود
`,
  /** Opposites that a translation may say the other way round: "A before B" is «B پس از A». */
  time: `
before prior ~preced* ~earlier ~unless ~ahead ~ago ~previous* = قبل پیش ~قبلی ~پیشین ~مگر <> after afterward* thereafter ~post* ~follow* then later ~since ~subsequent* ~next ~upon = پس بعد دیرتر ~سپس ~بعدی ~دنبال
early soon* earlier immediate* ~once = زود* فوری ~اولیه ~ابتدا* ~سریع* ~بلافاصله <> late later delayed = دیر* تاخیری
`,
  /** Opposites of which a "not" makes the other one: "should not be stopped" is «ادامه یابد». */
  turnable: `
increas* rise* rising rose raise* raising elevat* upward* high higher highest greater greatest larger more longer upper superior enhanc* most ~mostly ~majority ~much ~up ~often ~usual* ~common* ~further ~additional ~long ~grow* gain* extend* promot* expan* ascend* ~hyper* ~improv* ~older ~better ~wors* = افزایش* فوقانی بالایی بالا بالاتر بالاترین افزوده بیشتر* ~زیاد* ~بیش ~اوج ~رشد ~بلند* ~بزرگ ~بزرگتر* ~هیپر* ~هایپر* ~شایع* ~رایج* ~اغلب ~غالبا ~معمول* ~طولانی* ~بهبود* ~پر ~پرکاری پرخطر <> decreas* reduc* fall fell fallen falls falling drop* declin* low lower lowers lowering lowered lowest inferior less diminish* cut cuts shrink* shrunk descend* ~few* ~small* ~down* loss ~lose ~loses ~losing ~lost ~hypo* ~weak* ~limit* ~deficien* ~impair* ~halv* ~slow* ~short* ~poor* ~minim* ~least taper* ~reliev* ~rare* ~uncommon ~little ~younger = کاهش* کاست* پایین پایینتر تحتانی پایینی کمتر* ~کم ~کمی ~افت ~نزول ~اندک ~کوچک* ~محدود* ~کوتاه* ~هیپو* ~هایپو* ~نادر* ~ندرت ~نصف ~ضعیف* ~تخفیف ~کمبود ~کمکاری کمخطر
clear transparent = شفاف* زلال* روشن <> cloudy opaque turbid = کدر* ~مات
dry = خشک ~خشکی <> moist wet damp = مرطوب خیس نمناک
~soft = نرم <> hard rigid firm tense ~stiff = سفت برجسته ~سخت
bright = روشن <> dim dark* = تاریک تیره*
awake alert conscious* = بیدار هوشیار* <> unconscious* comatose asleep = بیهوش* ~خواب
easy easily easier = آسان* راحت* <> difficult* ~hard = دشوار* ~مشکل ~سخت
adjust* chang* alter* modif* = تغییر* تعدیل* تنظیم* <> same unchanged = همان یکسان ~تغییرنیافته ~بدون
weak* = ضعیف* ~ضعف <> strong* bounding = قوی*
expensive* costly ~dearer = گران* <> cheap* inexpensive = ارزان*
now currently today* nowadays = اکنون امروز* حالا <> formerly previously past once ~earlier = گذشته سابق* قدیم ~قبلا
affected involved diseased injured = مبتلا درگیر ~بیمار ~ضایعه ~دیده <> healthy unaffect* uninvolved uninjured = سالم
positive* = مثبت <> negative* = منفی
confirm* = تایید* <> exclu* refut* = رد
compatib* = سازگار <> incompatib* = ناسازگار
stable = پایدار ثابت <> unstable = ناپایدار
known = مشخص معلوم <> unknown unclear = نامشخص نامعلوم ناشناخته
normal* = طبیعی نرمال <> abnormal* = غیرطبیعی غیرنرمال ~مختل
common commonest commonly frequent* usual* often ~most ~typical* = شایع* رایج* اغلب غالبا معمول* ~بیشتر* <> rare rarely rarest uncommon* infrequent* seldom unusual* = نادر* ندرت ناشایع ~کمتر* ~کم
better improv* reliev* eas* sooth* ~less ~good ~best ~well ~favorable = بهتر* بهبود* تسکین* ~خوب ~کاهش* ~کم ~بیشتر ~افزایش* ~آرام* <> worse* deteriorat* aggravat* exacerbat* ~bad ~poor* = بدتر* وخیم* تشدید* ~بد ~شدید* ~بیشتر
good best = خوب بهترین مطلوب <> poor* bad worst = بد بدترین نامطلوب ~ضعیف*
empty fasting = خالی ناشتا* <> full = پر سیر
start* begin* began begun initiat* onset resum* continu* keep maintain* = شروع آغاز* ادامه* ~مداوم <> discontinu* stop* cease* cessation withdraw* withh* interrupt* hold abandon* = قطع متوقف* توقف رها کنار ~ندهید
prolong* longer longest = طولانی* <> short shorter shortest shorten* = کوتاه*
large* big enlarg* dilat* = بزرگ* اتساع گشاد* <> small* shrink* shrunk* atroph* constrict* = کوچک* آتروفی انقباض* تنگ*
loud* = بلند* <> soft* faint* quiet* = ضعیف* آرام* ~نرم*
strong* potent* = قوی* <> weak* = ضعیف*
fast faster rapid* quick* accelerat* hasten* speed* brisk* ~immediate* = سریع* تند* تسریع* <> slow* retard* ~delay* = آهسته* کندتر کندی ~تاخیر*
open* = باز <> closed closure shut = بسته بستن
safe harmless = ایمن* بیخطر بیضرر <> danger* hazard* unsafe = خطرناک* ~ناایمن
hot warm* = داغ گرم گرمی <> cold* cool* = سرد سردی سردتر خنک
sudden* abrupt* = ناگهان* <> gradual* = تدریج*
thin thinner thinning = نازک* لاغر* <> thick* = ضخیم* کلفت*
thin slim underweight lean = لاغر* <> obese fat overweight = چاق*
vertical* upright = عمودی* ایستاده <> horizontal* = افقی*
standing stands stand = ~ایست* <> lying lie lies recumbent = درازکشیده دراز ~خواب*
dilut* = رقیق* <> concentrat* = غلیظ* تغلیظ*
voluntar* = ارادی* <> involuntar* = غیرارادی*
active* = فعال* <> passive* inactive* = غیرفعال* منفعل
central* = مرکزی* <> peripheral* = محیطی*
primary = اولیه <> secondary = ثانویه
sweet* = شیرین* <> bitter* = تلخ* <> sour = ترش* <> salty = شور*
sharp* = تیز* واضح* <> dull* blunt* = مبهم کند
smooth = صاف* هموار <> rough* irregular* = ناهموار زبر* نامنظم*
regular* = منظم* <> irregular* = نامنظم*
empty* = خالی* تخلیه* <> full* = پر پرشده
soften* = نرم* <> harden* stiffen* = سفت*
appear* return* = ظاهر* پدیدار* برگشت* بازگشت* برمیگرد* <> disappear* vanish* fade* subsid* = ناپدید* محو* ~بین فروکش*
accept* = پذیر* قبول <> refus* reject* = رد* امتناع*
succeed* success* = موفق* <> fail* unsuccess* = شکست ناموفق*
agree* = موافق* <> disagree* = مخالف*
useful helpful benefi* = مفید* سودمند* فایده* <> useless harmful = مضر* بیفایده بیهوده زیان*
harmless = بیضرر بیخطر <> harm* = مضر* زیان* آسیب*
dominant = غالب <> recessive = مغلوب
narrow* = باریک* تنگ* <> wide* broad* dilat* = پهن* گشاد* عریض*
deep* = عمیق* <> shallow superficial* = سطحی* کمعمق
shrink* shrunk = کوچک* جمع <> swell* enlarg* expand* = بزرگ* متورم* منبسط*
contract* constrict* = منقبض* تنگ* انقباض* <> relax* dilat* = شل* گشاد* منبسط* انبساط*
minim* smallest lowest = حداقل کمترین کمینه <> maxim* greatest highest = حداکثر بیشترین بیشینه ~اوج
include* = شامل <> exclud* = مستثنی خارج
familial hereditary = خانوادگی ارثی <> sporadic = تکگیر اسپورادیک پراکنده
complicated = عارضهدار پیچیده <> uncomplicated = ساده
continu* = ادامه* <> interrupt* stop* = قطع* متوقف*
open* = باز* <> clos* shut = بسته* بستن ببند* بست
absent = غایب <> present = حاضر
sensitive* = حساس* <> resistant* = مقاوم*
mature = بالغ رسیده <> immature = نارس نابالغ
young younger youngest = جوان* <> old older oldest elderly = مسن* پیر* سالمند*
single = تک تنها <> multiple several = متعدد چند*
partial* = نسبی ناقص <> complet* total* = کامل*
local* = موضعی <> systemic* generaliz* = سیستمیک منتشر عمومی
bilateral = دوطرفه <> unilateral = یکطرفه
internal* = داخلی <> external* = خارجی
direct* = مستقیم <> indirect* = غیرمستقیم
reversib* = برگشتپذیر <> irreversib* fixed permanent* = برگشتناپذیر ثابت دائمی
symptomatic = علامتدار <> asymptomatic symptomless = بیعلامت
love like likes = دوست <> dislike = متنفر
attract* = جذب <> repel* = دفع
gently gentle = آرام* ملایم* <> firmly vigorous* forcefully = محکم* شدت
lighter = روشن* سبک* <> darker heavier = تیره* سنگین*
heavy heavier = سنگین* <> light lighter = سبک*
loose* = شل* <> tight* firm* = محکم* سفت* تنگ
clean = تمیز* <> dirty contaminated infected = آلوده* کثیف* عفونی
diffuse* generaliz* widespread = منتشر* گسترده <> locali* focal circumscribed = موضعی محدود کانونی
excellent favorable good = عالی خوب مطلوب <> bad poor grave dismal unfavorable = بد وخیم ضعیف نامطلوب
coarse = درشت* <> fine = ظریف* ریز*
stretch* lengthen* elongat* = کشیده* کشش دراز بلند* <> shorten* short shorter = کوتاه*
inherited hereditary congenital inborn = ارثی مادرزادی <> acquired = اکتسابی
surviv* live lives alive living = زنده* ~بقا* <> die dies died dead kill* destroy* = مرده* میرد میرند ~بین نابود*
sit sits sitting seated = نشست* نشین* بنش* <> standing stand stands = ایستاد* بایست* <> lying lie lies recumbent = دراز* ~خواب*
natural* = طبیعی <> artificial* synthetic = مصنوعی*
public = عمومی <> private = خصوصی
true truly = واقعی حقیقی <> false* pseudo* = کاذب
clockwise = ساعتگرد <> counterclockwise = پادساعتگرد
solid solids = جامد* <> liquid* fluid fluids = مایع*
simple = ساده <> complex complicated = پیچیده
tight* = تنگ سفت <> loose* = گشاد شل
loud* noisy = بلند پرسروصدا <> quiet* silent = آرام* ساکت بیصدا
happy = شاد خوشحال <> sad = غمگین ناراحت
polite = مودب <> aggressive = پرخاشگر*
new newer recent* = جدید* تازه نو <> old former previous = قدیمی* کهنه قبلی
near close nearer = نزدیک* <> far farther distant = دور دورتر
all every = همه تمام <> some = برخی بعضی
many most = بسیاری بیشتر اکثر <> few = کمی معدود*
fresh = تازه <> rotten stale expired = فاسد کهنه
blunt* = کند <> penetrat* sharp = نافذ تیز
sterile = استریل <> contaminated nonsterile = آلوده
fertile = بارور <> infertil* steril* = نابارور*
agonist* = آگونیست* <> antagonist* = آنتاگونیست*
prox* = نزدیک <> distal* = دور
ascending = صعودی بالارو <> descending = نزولی پایینرو
spontaneous* = خودبخود خودبهخود <> induced provoked = القایی
gradual* = تدریج* <> sudden* abrupt* = ناگهان* یکباره
continuous* constant* = مداوم پیوسته دائم* <> intermittent* episodic = متناوب دورهای گاهبهگاه
permanent* lifelong = دائم* همیشگی <> temporar* transient* = موقت* گذرا*
odd = فرد <> even = زوج
maternal = مادری <> paternal = پدری
indoors = داخل <> outdoors = بیرون
flat = مسطح صاف <> raised elevated = برجسته
convex = محدب <> concave = مقعر
dominant = غالب <> nondominant = غیرغالب
preoperative* = ~پیش ~قبل <> postoperative* = ~پس ~بعد
underestimat* = کمتر <> overestimat* = بیشتر
undertreat* = کم <> overtreat* = زیاد
underweight = کموزن* <> overweight = اضافهوزن
fed = سیر <> fasting hungry = ناشتا گرسنه
inhal* breathe breathing = دم استنشاق <> exhal* = بازدم
sleep* asleep = خواب* <> awake waking = بیداری بیدار
worsen* = بدتر تشدید <> ease* relie* = تسکین* آرام* بهتر
attach* = متصل* <> detach* = جدا*
insert* = وارد <> withdraw* remov* = خارج بیرون
stimulat* = تحریک* <> inhibit* suppress* depress* = مهار* سرکوب*
win wins = برد <> lose = باخت
hydrat* = هیدراته <> dehydrat* = دهیدراته
transverse* = عرضی <> longitudinal* = طولی
tall* = بلند* <> short* = کوتاه*
admit* admission hospitali* = بستری* پذیرش <> discharg* = مرخص* ترخیص*
community = جامعه <> hospital nosocomial = بیمارستان*
orient* = ~جهتیابی <> disorient* = ~سردرگم
`,
};
