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
bacteri* = باکتری* <> viral virus* = ویروس* <> fung* = قارچ* <> parasit* = انگل*
kidney* renal* = کلیه* کلیوی <> liver hepatic = کبد* <> heart cardiac = قلب* <> lung* pulmonary = ریه* ریوی <> brain cranial = مغز* <> spleen* splenic = طحال* <> bone* = استخوان* <> skin = پوست* <> stomach gastric = معده <> bowel intestin* = روده* <> eye eyes = چشم* <> face facial = صورت* چهره* <> trunk = تنه
arm arms = دست بازو* <> leg legs foot feet = پا پای پاها
leg legs foot feet = پا پای پاها <> head = سر
longacting = طولانیاثر طولانیالاثر <> rapidacting shortacting fastacting = سریعاثر سریعالاثر کوتاهاثر
obstructiv* = انسدادی* <> restrictiv* = تحدیدی*
hypoglycemi* = هیپوگلیسمی* <> hyperglycemi* = هیپرگلیسمی* <> ketoacid* = کتواسیدوز*
home = منزل خانه <> hospital* = بیمارستان* <> clinic = درمانگاه* کلینیک*
refrigerat* fridge = یخچال* <> freezer* = فریزر*
atri* = دهلیز* <> ventric* = بطن*
breakfast = صبحانه* <> lunch = ناهار* نهار <> dinner supper = شام
yesterday = دیروز <> today = امروز <> tomorrow = فردا
spring = بهار <> autumn = پاییز <> winter = زمستان <> summer = تابستان
north* = شمال* <> south* = جنوب* <> east eastern = شرق* <> west western = غرب*
red = قرمز <> blue = آبی <> green = سبز <> yellow = زرد <> white = سفید <> black = سیاه <> brown = قهوهای <> pink = صورتی <> purple = بنفش
mother* = مادر* <> father* = پدر* <> fetus fetal fetuses = جنین*
doctor* physician* = پزشک* دکتر* <> nurse* = پرستار* <> pharmacist* = داروساز* <> midwi* = ماما ماماها
knee knees = زانو* <> elbow* = آرنج* <> shoulder* = شانه*
thigh* = ران رانها <> calf calves = ساق ساقها <> forearm* = ساعد*
cornea* = قرنیه* <> retina* = شبکیه* <> iris = عنبیه <> lens = عدسی*
ischemic = ایسکمیک* <> hemorrhagic = هموراژیک*
antibiotic* = آنتیبیوتیک* <> antivir* = ضدویروس* <> antifung* = ضدقارچ*
radius radial = رادیوس رادیال <> ulna* = اولنا* اولنار
varus = واروس <> valgus = والگوس
incisor* = پیشین* ثنایا <> canine* = نیش <> molar* = آسیا* مولر*
cervical = گردنی <> thoracic = سینهای توراسیک <> lumbar = کمری لومبار <> sacral = خاجی ساکرال
frontal = فرونتال پیشانی <> parietal = آهیانه* پاریتال <> temporal = گیجگاهی تمپورال <> occipital = پسسری اکسیپیتال
ear ears = گوش* <> nose nasal nostril* = بینی <> throat = گلو* حلق*
uter* womb = رحم* <> ovar* = تخمدان* <> vagin* = واژن* مهبل*
boy boys son sons = پسر* <> girl girls daughter* = دختر*
sister* = خواهر* <> brother* = برادر*
sodium = سدیم <> potassium = پتاسیم <> calcium = کلسیم <> iron = آهن <> magnesium = منیزیم <> zinc = روی
efferent = وابران <> afferent = آوران
same = ثابت | peak peaks = اوج | abdom* belly = شکم* | abortion* miscarr* = سقط* | abscess* = آبسه* | abuse misuse = سوءمصرف سوءاستفاده بدرفتاری
accident* = حادثه* تصادف* | acid acids = اسید* | acne = آکنه* جوش | addict* depend* = اعتیاد* وابست*
address = نشانی آدرس | adren* = آدرنال* | adrenal* = آدرنال* فوقکلیوی | adrenalin* epinephrin* = آدرنالین* اپینفرین*
agitat* restless* = بیقراری* آشفته* | air = هوا* | airflow = جریان | airway* = هوایی | alcohol* drink* = الکل*
allerg* hypersensitiv* = آلرژ* حساسیت* مفرط | alpha = آلفا | alveol* = آلوئول* حبابچه | ambulance* = آمبولانس*
ammonia = آمونیاک | amnesia = فراموشی | amnio* membranes = پرده* آمنیو* | amoeb* ameb* = آمیب* | amputat* = قطع آمپوتاسیون
analges* painkiller* = مسکن* ضددرد | anaphyla* = آنافیلا* | anemi* = کمخونی خونی آنمی* | anesthe* = بیهوشی* بیحسی
anesthetist* anesthesiolog* = بیهوشی متخصص | aneurysm* = آنوریسم* | angina = آنژین* | angiogra* = آنژیوگرافی*
animal* = حیوان* جانور* | ankle* = مچ قوزک* | anorexia = بیاشتهایی | ant ants = مورچه* | antenatal prenatal = بارداری
anthrax = سیاهزخم | antibiotic* = آنتیبیوتیک* بیوتیک* | antibod* = آنتیبادی* بادی* پادتن* | anticoagul* = ضدانعقاد* انعقاد
anticonvuls* = ضدتشنج* | antidepress* = ضدافسردگی* | antidote* = پادزهر* | antiemet* = ضدتهوع* ضداستفراغ*
antifung* = ضدقارچ* | antigen* = آنتیژن* ژن | antihistamin* = آنتیهیستامین* هیستامین* | antipsychot* = آنتیسایکوتیک* روان
antiseptic* disinfectant* = ضدعفونی* | antivir* = ضدویروس* | anus anal = مقعد* | anxi* = اضطراب* | aorta aortic = آئورت*
apex apical = نوک راس اپکس | appendi* = آپاندیس* | appetite = اشتها* بیاشتها* | apple* = سیب | arch = قوس*
armpit* axill* = زیربغل بغل | arrest = ایست* | arrow* = پیکان | arthrit* = آرتریت* التهاب | article* = مقاله* مقالات
ascit* = آسیت* شکم | assay* = سنجش* روش آزمایش | asthma* = آسم* | astigmatism = آستیگمات* | athlete* = ورزشکار*
atri* = دهلیز* | attack* = حمله* حملات | attention = توجه* | author* = نویسنده* نویسندگان مولف* | autis* = اوتیسم
autopsy postmortem = کالبدگشایی کالبدشکافی | autumn = پاییز | axon* = آکسون* | baby babies = نوزاد* شیرخوار* کودک*
bacill* = باسیل* | back = کمر* پشت | bag bags = کیسه* | banana* = موز | bandage* dressing* = پانسمان* باند
bank banks = بانک* | base bases = باز | base = قاعده | bat bats = خفاش* | bath shower* = حمام* دوش
battery batteries = باتری* | bean* = لوبیا* | bed beds = تخت* بستر | bee bees = زنبور* | beef = گاو | beer = آبجو
behavior* = رفتار* | belch* = آروغ* | bell bells = زنگ* | benefit* = فایده منفعت سود | beta = بتا بتابلوکر*
biceps = دوسر | bicuspid = دولتی | biopsy = بیوپسی* نمونه | bird birds = پرنده* | birth* deliver* labor = تولد زایمان*
black = سیاه | bladder = مثانه* | blanket* = پتو* | bleed* hemorrhag* = خونریزی* | blister* vesic* = تاول* وزیکول*
blister* bulla* = تاول* | bloat* flatul* = نفخ* | block blocks = بلوک* | blocker* = مسدودکننده* بلوکر*
blood group = خون* | blue bluish = آبی کبود* | board = هیئت هیات | body = بدن* | boil boils furuncle* = کورک* دمل*
book books = کتاب* | bottle* = بطری* شیشه | box = جعبه* | brace braces orthosis = بریس* ارتز* | brainstem = ساقه
bread = نان | breakfast = صبحانه* | breast* = پستان* سینه | breastfe* lactat* nursing = شیردهی* شیرده | breech = بریچ ته
bronch* = برونش* | brown = قهوهای قهوه | brucell* = بروسلوز مالت تب | bruise* ecchymos* hematoma* = کبودی* هماتوم*
bruit = سوفل بروئی | brush* = مسواک* برس | bulimia = پراشتهایی | burn* = سوختگی* سوزش | burns scald* = سوختگی*
bursa bursit* = بورس* | butter = کره | button* = دکمه* | cable* = کابل* | calf = ساق | calorie* = کالری* | camel* = شتر
canal* = مجرا* کانال* | cancer* carcinom* = سرطان* کارسینوم* | candid* thrush = کاندیدا* برفک | canine* = نیش
cannabis = حشیش ماریجوانا کانابیس | cannula* = کانول* آنژیوکت | cap caps = درپوش* کلاهک | capillar* = مویرگ*
capsule* = کپسول* | car cars = خودرو* ماشین | carbohydrate* = کربوهیدرات* | carbuncle* = کفگیرک
cardiolog* = قلب کاردیولوژ* | cardiomyopath* = کاردیومیوپاتی* | caregiver* carer* = مراقب* | caries decay = پوسیدگی*
carotid* = کاروتید* | carrot* = هویج* | cartilag* = غضروف* | cast = گچ | cat cats = گربه* | cataract* = آب کاتاراکت
cathet* = کاتتر* | catheter* = سوند* کاتتر* | cava = اجوف | cavity cavities = حفره* | cecum cecal = سکوم
cell cells cellular = سلول* | cellulit* = سلولیت* | cementum = سمان | century = قرن سده | cerebell* = مخچه*
cervi* = سرویکس گردن | cervix = گردن* سرویکس | cesarean* = سزارین* | chair wheelchair* = صندلی* ویلچر
chamber* = حفره* حفرات | chart charts = نمودار* پرونده چارت | cheek* = گونه* | cheese = پنیر* | chemical* = شیمیایی*
chemother* = شیمی* | chest thorax thoracic = سینه قفسه | chicken = مرغ | chickenpox varicella = آبله* | chill* = لرز*
chin = چانه | chlamyd* = کلامیدیا* | chlorid* = کلرید* کلر | chocolate = شکلات* | choking = خفگی
cholecystitis = کولهسیستیت کوله | cholera = وبا* | chorea = کره | choroid* = مشیمیه کوروئید | chromosome* = کروموزوم*
cigarette* = سیگار* | circle* = دایره* | circumference = دور محیط | cirrho* = سیروز* | city town village = شهر* روستا*
class classes = دسته* کلاس رده | claudication = لنگش | clinic* = درمانگاه* | clinical* = بالینی | clostrid* = کلستریدیوم*
clot thromb* = لخته* ترومبوز* | clothes clothing = لباس* | clubbing = چماقی کلابینگ | clubfoot = چماقی
cocaine = کوکائین | coccy* = دنبالچه* | cochlea* = حلزون* | coffee = قهوه* | cohort* = کوهورت* همگروه*
cold colds = سرماخوردگی* | colitis = کولیت* | collarbone clavic* = ترقوه* | colon colonic = کولون
colon = کولون* روده | color* = رنگ* | colostrum = آغوز | column* = ستون* | coma = کما* اغما | committee* = کمیته*
common = مشترک* | complication* = عارضه* عوارض | component* ingredient* = اجزا* جزء* ترکیبات | compression* = ماساژ* فشردن
compulsion* = وسواس* عملی | concussion = ضربه | condom* = کاندوم* | cone cones = مخروط*
confidential* secre* = محرمانه* راز* | confus* = گیج* | conjunctiv* = ملتحمه* | consciousness = هوشیاری
constipat* = یبوست* | consultant* specialist* = متخصص* | contact lens* = لنز* | contacts = اطرافیان تماس
contracept* = بارداری | contrast = حاجب کنتراست | copper = مس | cord cords = بند طناب نخاع | corn = ذرت
corn callus* = میخچه پینه | cornea* = قرنیه* | corner* = گوشه* | coronary = کرونر* | corpse* deceased = جسد* متوفی
corridor* = راهرو* | corrosive = سوزاننده خورنده | cortex cortical = کورتکس* قشر* | cost costs = هزینه* | cotton = پنبه*
cough* = سرفه* | country countries = کشور* | course = دوره سیر | court* judge* = دادگاه* قاضی
cow cows cattle cowpox = گاو* | crackle* = کراکل* رال | crackles = کراکل* رال* | cramp* = گرفتگی کرامپ* | craving = ولع
cream = خامه | cream* = کرم | creatinin* = کراتینین* | criteria* criterion = معیار* | crown* = تاج* روکش
crust* scab scabs = دلمه* کراست | crutch* = عصا* | cuff = کاف* | culture* = کشت* | cup cups glass = فنجان* لیوان*
cupboard* cabinet* = کمد* قفسه | curve* = منحنی* | cyst cysts = کیست* | cystitis = سیستیت* | dark = تیره تاریک
daughter* = دختر* | death* die dies died mortality fatal = مرگ* فوت میرند کشنده | decade* = دهه*
defibrillat* = الکتروشوک* دفیبریلاتور* شوک | dehydrat* = کمآبی دهیدرات* | delirium = دلیریوم* روانآشفتگی
delusion* = هذیان* | dementia = دمانس زوال | dentin* = عاج* | dentist* = دندانپزشک* | denture* = مصنوعی دندان* پروتز
department* = بخش* اورژانس | depress* = افسردگی* افسرده | depth = عمق | dermatolog* = پوست متخصص | diabet* = دیابت* قند
dialysis hemodialysis = دیالیز* همودیالیز | diaphragm = دیافراگم* | diarrhea* = اسهال* | diet diets dietary = رژیم غذایی
dietitian* nutritionist* = تغذیه | diluent solvent = حلال | dinner supper = شام | diphther* = دیفتری* | diplopia = دوبینی*
dipstick* = نوار | disc discs disk = دیسک* | discharge = ترشح* | dislocat* = دررفتگی* | diuretic* = دیورتیک* مدر
dizz* vertigo = سرگیجه* | doctor* physician* = پزشک* | dog dogs = سگ* | donor = اهدا دهنده | donor* = اهداکننده*
door = در | dose doses = دوز* مقدار نوبت* | drain drains drainage = درن* تخلیه | drape drapes = شان
drink* beverage* = بنوش* نوش* | driver* = راننده* | drops = قطره* | drowning = غرقشدگی
drows* sleepy sleepiness = خوابالود* آلود* | duct ducts = مجرا* مجاری | duoden* = دوازدهه اثنی دئودنوم | duration = مدت
dust = گرد غبار | duty duties responsib* = مسئول* وظیفه* وظایف | dyspnea breathless* = تنگی نفس | dysuria = سوزش
ear ears = گوش* | eardrum tympan* = پرده* | echocardio* = اکوکاردیوگرافی* اکو | ectopic = نابجا خارج | eczema = اگزما*
eczematous = اگزمایی | edema* = ادم* خیز | edge* margin* = لبه* حاشیه* | effusion* = افیوژن* آب | egg eggs = تخم*
egg white = سفیده | ejaculat* = انزال | elbow* = آرنج* | elderly = سالمند* مسن | electrocardio* ecg = نوار ecg
electrocution electric* = برق* الکتریک* | electrolyt* = الکترولیت* | embol* = آمبولی* | embryo* = رویان* جنین*
emergency = اورژانس* | emollient* moisturi* = نرمکننده* مرطوبکننده* کننده | emotion* = هیجان* عاطفه* عاطفی
emphysem* = آمفیزم* | enamel = مینا* | encephal* = انسفال* آنسفال* مغزی | end = پایان | endocardit* = اندوکاردیت*
endoscop* = آندوسکوپی* اندوسکوپ* | enema* = تنقیه* انما | enzyme* = آنزیم* | eosinophil* = ائوزینوفیل* | epilep* = صرع*
episiotom* = اپیزیوتومی | equipment device* = وسیله* دستگاه* تجهیزات | erection* erectile = نعوظ
error* mistake* = خطا* اشتباه* | erythema redness = قرمزی* اریتم* سرخی | esophag* = مری | estrogen* = استروژن*
eustachian = استاش شیپور | exercise* = تمرین* | experiment* = آزمایش* تجربه* | extremit* = اندام* | eyebrow* = ابرو*
eyelash* = مژه* | eyelid* lid lids = پلک* | failure = نارسایی* شکست | fallopian = لوله* فالوپ | farmer* = کشاورز*
fat fats fatty = چربی* چرب | father* = پدر* | fatigue* tired* = خستگی* | feature* finding* = یافته* ویژگی*
femur femoral = فمور* ران* | fetus fetal = جنین* | fever* febrile = تب تبدار | fiber* = رشته* فیبر* الیاف
fibrillat* = فیبریلاسیون* | fibula* = فیبولا* نازکنی | file files = پرونده* | filtrat* = فیلتراسیون تصفیه
finger* thumb* = انگشت* شست | fingertip* = نوک | fish = ماهی | fissure* = شقاق* فیشر* | fistula* = فیستول*
flank* = پهلو* | flap flaps = فلپ* | flea fleas = کک* | floor = کف زمین طبقه | flower* = گل | fluid* = مایع*
fly flies = مگس* | foam = فوم | folate folic = فولات فولیک | fold folds = چین* | food* meal* = غذا* وعده* خوراک*
foramen = سوراخ* | forearm* = ساعد* | forehead = پیشانی | fossa = حفره* | fovea = فووآ | fracture* = شکستگی*
freckle* = ککومک | frequency = تکرر | fridge refrigerator = یخچال | frog* = قورباغه | frontal = پیشانی فرونتال
frostbite = سرمازدگی | fruit* = میوه* | fung* = قارچ* | gallbladder = کیسهصفرا | gamma = گاما | gangren* = گانگرن* قانقاریا
garden* = باغ* | garlic = سیر | gas gases = گاز* | gastrit* = گاستریت* | gauze = گاز | gel = ژل | gene genes = ژن
general practitioner* = عمومی | generation* = نسل* | giardia* = ژیاردیا* | gland* = غده* غدد | glass = شیشه*
glasses spectacles = عینک* | glaucoma = گلوکوم سیاه | glove* = دستکش* | gluteal buttock* = سرینی باسن* گلوتئال
goat* = بز | gold = طلا* | gonorr* = سوزاک | gout* = نقرس* | government* = دولت* | gown gowns = گان* | gradient = گرادیان
graft* = گرافت* پیوند* | grape* = انگور* | grapefruit = گریپ گریپفروت* | grass = علف* | gray grey = خاکستری | green = سبز
grief bereave* = سوگ* داغ | groin* inguinal = کشاله* اینگوینال | groove* sulcus = شیار* | group groups = گروه*
growth = رشد | guardian* = قیم سرپرست | gum gums gingiv* = لثه* | gunshot bullet* = گلوله* | hair = مو موها*
hallucinat* = توهم* | hammer = چکش | hanging = حلقآویز | head = سر | headache* = سردرد* | hearing = شنوایی*
hearing aid* = سمعک* | heartburn = سوزش | heat warmth = گرمی* گرما* | heatstroke = گرمازدگی | heel = پاشنه | height = قد
hematuria = هماچوری خون | hemispher* = نیمکره* | hemoglobin = هموگلوبین* | hemoly* = همولیز* | hemophil* = هموفیلی*
hemorrhoid* piles = هموروئید* بواسیر | hepatitis = هپاتیت* | herb* = گیاه* | hernia* = فتق* | heroin = هروئین
herpes = هرپس* تبخال | hiccup* = سکسکه* | hilum = ناف* | hip = مفصل | hip hips = لگن ران هیپ
histolog* = بافتشناسی هیستولوژی | history = حال سابقه تاریخ* | hiv aids = ایدز hiv | hoarse* = گرفتگی | honey = عسل*
hookworm* = قلابدار | hormone* hormonal = هورمون* | horse = اسب* | human = انسان* | humer* = بازو هومروس
hunger* = گرسنگی | husband* partner* = همسر* شریک | hydatid echinococ* = هیداتید کیست
hypermetropi* hyperopi* longsighted* farsighted* = دوربین* | hypertens* = ~فشار ~خون پرفشاری هیپرتانسیون
hypotens* = افت هیپوتانسیون | hypothalam* = هیپوتالاموس* | hypothes* = فرضیه* | ice = یخ | idea ideas = فکر ایده*
identity identif* = هویت* | ileum ileal = ایلئوم | imaging scan = تصویربرداری اسکن* | immun* = ایمن* مصون* ایمونو*
impetigo = زردزخم | implant* = ایمپلنت* کاشت* | impuls* = تکانه* ایمپالس | incidence = بروز | incision* = برش*
incisor* = پیشین* ثنایا | incontinen* = بیاختیاری | infarct* = انفارکتوس* سکته* | infect* = عفونت* عفونی
inflam* = التهاب* | influenza flu = آنفلوانزا* آنفولانزا | information = اطلاعات | infusion* = انفوزیون* سرم
inhaler* = افشانه اسپری* | inhibitor* = مهارکننده* | injection injections = تزریق | injur* trauma* = آسیب* تروما* ضربه*
insect* = حشرات حشره | insight = بینش | insomnia = بیخوابی | instrument* = ابزار* وسایل | insulin = انسولین*
insurance = بیمه* | intelligence = هوش* | intern interns resident* = انترن* رزیدنت* | interpreter* translator* = مترجم*
interval* = فاصله* فواصل | intubat* = گذاری اینتوباسیون لوله* | iodine = ید | ion ions = یون* | iris = عنبیه
irritab* = تحریک | ischemi* = ایسکمی* | itch* prurit* = خارش* | jaundice* = زردی* یرقان* | jaw mandib* = فک
jejun* = ژژونوم | job = شغل* | joint* articul* = مفصل* مفاصل | journal* = مجله* مجلات | juice = آبمیوه میوه
king = پادشاه | kitchen* = آشپزخانه | knee knees patell* = زانو* کشکک | knife = چاقو | knot knots = گره*
kypho* = کیفوز* قوز | label = برچسب* | labor contraction* = زایمان* انقباض* | laborator* = آزمایشگاه*
lamb sheep = گوسفند* بره | lamp lamps = چراغ* لامپ* | laparoscop* = لاپاروسکوپ* | laryn* = حنجره*
law legal* lawful = قانون* حقوقی | lawyer* = وکیل | laxativ* = ملین* مسهل* | layer* = لایه* | lead = سرب*
leaf leaves = برگ | leather = چرم* | legionell* = لژیونلا* | leishman* = لیشمانیوز سالک | lemon* = لیمو* | length = طول*
lens lenses = لنز* عدسی* | leprosy = جذام* | lesion* = ضایعه* ضایعات | letter letters = نامه* حرف
leukemia = لوسمی* لوکمی | libido = میل | lice = شپش* | ligament* = رباط* لیگامان* | limb* = اندام*
limp limping gait = لنگیدن راه | line lines = خط رگ | lining = پوشش | lip lips = لب لبها | liquid* = مایع* | lobe* = لوب*
lochia = لوشیا | lotion* = لوسیون* | lumbar = کمری لومبار | lump* mass masses = توده* | lunch = ناهار* | lymph* = لنف*
macrocyt* = ماکروسیتیک* | macula* = ماکولا* لکه | magnesium = منیزیم | makeup cosmetic* = آرایش* | malabsorption = سوءجذب
malaria* = مالاریا* | malleus = چکشی | malnutrition = تغذیه | mammogra* = ماموگرافی* | manager* = مدیر*
mania manic = مانیا* شیدایی | map maps = نقشه* | marriage = ازدواج* | marrow = مغز | mask masks = ماسک* | measles = سرخک*
meat = گوشت* | mechanism* = مکانیسم* سازوکار | median nerve = مدین میانی | mediastin* = مدیاستن* | medical = طبی پزشکی
medulla = بصلالنخاع مدولا | melanoma* = ملانوم* | membrane* = غشا* | memory = حافظه* | menarche = منارک قاعدگی
meninges dura = سختشامه مننژ* دورا | meningit* = مننژیت* | menopaus* = یائسگی* یائسه | menstru* menses = قاعدگی* پریود*
mercury = جیوه | mesh = مش توری | metal* = فلز* | metasta* = متاستاز* | meter monitor* = دستگاه* مانیتور*
microcyt* = میکروسیتیک* | microscop* = میکروسکوپ* | midwi* = ماما* | milk = شیر | mineral* = املاح* مواد
ministry = وزارت | minor minors = خردسال* صغیر | moisture humidity = رطوبت* | molar* = آسیا* مولر | mold = کپک*
mole moles nevus nevi = خال | money = پول | monocyt* = مونوسیت* | month = ماه | mood = خلق* | mosquito* = پشه*
mother* maternal = مادر* | motor = حرکتی | mountain* altitude = کوه* ارتفاع | mouth = دهان* | mouthwash = دهانشویه
mucosa* = مخاط* | mucus = مخاط موکوس | mumps = اوریون* | murmur* = سوفل* | muscle* muscul* = عضله* عضلات عضلانی ماهیچه*
mutation* = جهش* | mycobact* = مایکوباکتریوم* | myelin* = میلین* | myopi* shortsighted* nearsighted* = نزدیکبین*
nail nails = ناخن* | nausea = تهوع | neck = گردن* | needle* = سوزن* | neglect = غفلت | neonat* premature preterm = نارس
nephr* = نفر* کلیه* | nerve* neural = عصب* اعصاب | neurolog* = عصب* نورولوژ* اعصاب | neuron* = نورون* عصبی
neutrophil* = نوتروفیل* | nightmare* = کابوس* | nipple* = نوک | node nodes = گره* عقده* | nodul* = ندول* گره*
noise = صدا* سروصدا | nose nasal nostril* = بینی | nostril* = سوراخ | notch* = بریدگی | note notes = یادداشت* پرونده
nsaid* = ضدالتهاب* | nucleus nuclei = هسته* | numb* = بیحسی کرخت* بی | number numbers = تعداد شمار | nurse* = پرستار*
nut nuts = آجیل* مغزها | nuts = گردو | obes* = چاقی* چاق | obsession* = وسواس* فکری | obstetric* = زنان مامایی
obstruct* occlu* = انسداد* بسته | occip* = پسسر اکسیپیتال | odor = بو بوی | office = مطب* | oil oils = روغن*
ointment* = پماد | omentum = چادرینه | onion* = پیاز | onset = شروع آغاز | ophthalmolog* = چشمپزشک* چشم
opioid* narcotic* = مخدر* اپیوئید* | opium = تریاک | optic = بینایی اپتیک | orange = نارنجی | orange* = پرتقال*
orbit* = کاسه اربیت حدقه | organ organs = عضو* اندام* اعضا | orientation = جهتیابی | ossicle* = استخوانچه*
osteoarthritis = آرتروز استئوآرتریت | osteomyelit* = استئومیلیت | osteopor* = پوکی استئوپروز | otitis = اوتیت*
output = برونده* خروجی حجم | ovar* = تخمدان* | overdose* = بیشمصرف مسمومیت | ovum ova oocyte* = تخمک* | oximet* = اکسیمتر*
oxygen* = اکسیژن* | pacemaker* = پیسمیکر ضربانساز پیس | pain* ache* = درد دردناک دردها | palate = کام
pale pallor = رنگپریده پریده* | palm* = کف | palpitat* = تپش* | pancrea* = لوزالمعده پانکراس* | pancreatit* = پانکراتیت*
panic = پانیک هراس وحشت | paper = کاغذ* | papul* = پاپول* | paraly* = فلج* | paramedic* = فوریت* | parasit* = انگل*
parathyr* = پاراتیروئید* | parent* = والد* پدر* اولیا | parietal = آهیانه*
participant* = شرکتکننده* شرکتکنندگان شرکت کنندگان داوطلب* | patch patches = لکه* برچسب پچ | patch* = برچسب پچ
patient* = بیمار بیماران | peanut* = بادام | pediatrician* = کودکان اطفال متخصص | pelvi* = لگن* | penis penile = آلت*
pericardi* = پریکارد* | peritone* = صفاق* پریتون* | peritonit* = پریتونیت* | personality = شخصیت* | pertussis = سیاه*
pharmac* = داروخانه* | pharmacist* = داروساز* | phlegm mucus = خلط* مخاط | phobi* = هراس* فوبیا* | phosphat* = فسفات* فسفر
photophobia = نور | physical = فیزیکی جسمی | physiotherapy exercise* = ورزش* فیزیوتراپی | pig pigs = خوک*
pillow* = بالش* | pilot* = خلبان* | pineal = پینه* | pink = صورتی | pinna auricle = لاله* | pinworm* = کرمک*
pipe waterpipe = قلیان پیپ | pituitar* = هیپوفیز* | place site sites = محل* | placebo = دارونما* پلاسبو | placent* = جفت*
plague = طاعون* | plant plants = گیاه* | plaque* = پلاک جرم | plasma = پلاسما* | plaster* casts = گچ*
plastic = پلاستیک* | platelet* = پلاکت* | pleura* = پلور* جنب | pneumoc* = پنوموکوک* | pneumonia* = پنومونی* ذاتالریه ذات
pneumothora* = پنوموتوراکس* | pocket pockets = جیب* کیسه* | poison* toxic* = مسمومیت* سمی* | poison* = سم مسمومیت*
pole poles = قطب* | polio* = فلج* | pollen = گرده* | polyp polyps = پولیپ* | pons = پل | population* = جمعیت* | pork = خوک
portal = پورت باب | postnatal postpartum = زایمان | potato* = سیبزمینی | pouch = کیسه* | powder* = پودر*
preeclampsia eclampsia = اکلامپسی* پرهاکلامپسی پرهاکلامپتیک | pregnan* gestation* = بارداری* باردار حامل*
premedic* = پیشدارو* | premenstru* = قاعدگی | press media journalist* = رسانه* مطبوعات خبرنگار* | pressure = فشار
prevalence = شیوع | priest* = کشیش روحانی | progest* = پروژست* | prostat* = پروستات* | prosthe* = پروتز* مصنوعی
protein* = پروتئین* | psoria* = پسوریازیس* صدفک | psychiatr* mental psycholog* = روانی* روانپزشک*
psychos* psychotic = روانپریش* سایکوز* پریشی | puberty = بلوغ* | pulse = نبض* | pump pumps = پمپ* | puncture* = پونکسیون*
pupil* = مردمک* | purple = بنفش | pus purulent = چرک* | pustul* = پوستول* جوش | quadrant* = ربع | rabies = هاری*
radiat* radiother* = پرتو* رادیوتراپی | radiograph* = رادیوگرافی* عکس | radiolog* = رادیولوژیک*
radius radial = رادیوس رادیال زند | rain = باران | rash* = بثورات راش | rat rats mouse mice rodent* = موش* جونده* جوندگان
rate rates = میزان سرعت | receptor* = گیرنده* رسپتور | recipient* = گیرنده*
record* document* = ثبت* پرونده* مستند* مدارک | rectal rectum = رکتوم مقعد* | rectum rectal* = رکتوم* رکتال* مقعدی
red = قرمز | red cell erythro* = گلبول* | reflux = ریفلاکس* برگشت | relative* famil* = خانواده* بستگان خویشاوند* اقوام
reliability = پایایی | research* study = پژوهش* مطالعه* تحقیق* مطالعات | respirat* breath breaths breathing = تنفس* نفس
reticulocyt* = رتیکولوسیت* | retina* = شبکیه* | rheumat* = روماتیسم* روماتوئید | rhythm = ریتم* آهنگ | rib ribs = دنده*
rice = برنج* | rickets = ریکتز راشیتیسم نرمی | ridge* = ستیغ برجستگی | rigidity = سفتی* ریژیدیته
ring rings = انگشتر* حلقه | ring jewel* = انگشتر* جواهر* زیورآلات | risk = خطر | river* = رودخانه* | rod rods = استوانه*
root roots = ریشه* | roundworm* ascari* = آسکاریس | row rows = ردیف* | rubber = لاستیک* | rubella = سرخجه*
rupture* = پارگی* | sacr* = خاجی ساکر* | saline = سالین نمکی | saliva* = بزاق* | salt = نمک* | sample* specimen* = نمونه*
sand = شن ماسه | saw = اره | scabies = گال | scale scales = مقیاس* ترازو | scale* scaling = پوسته* فلس | scalp = سر
scalpel* blade* = اسکالپل تیغ* | scapul* = کتف* | scar scars scarring = اسکار جوشگاه | schizophren* = اسکیزوفرنی*
school* = مدرسه* | scissors = قیچی | sclera* = صلبیه* | scolio* = اسکولیوز* | score = امتیاز* نمره*
score* = امتیاز* نمره | scorpion* = عقرب* | screw screws plate = پیچ* پلاک | scrot* = کیسه اسکروتوم | scurvy = اسکوربوت
sea ocean = دریا | seafood shellfish = دریایی صدف* | season* = فصل* | secretary = منشی | sedati* = آرامبخش* بخش آرام
seed seeds = دانه* بذر | seizure* convuls* = تشنج* | selfharm = خودزنی | semen sperm = اسپرم* منی
sensation* sensory = حس حسی | sensitivity = حساسیت | sepsis septic = سپسیس* عفونی | septum septal = دیواره* سپتوم
serum = سرم | sex intercourse = جنسی نزدیکی | sexual* = جنسی | shape = شکل | shingles = زونا* | shock = شوک*
shoe shoes = کفش* | shoulder* = شانه* کتف | sibling* = خواهر برادر | sickle = داسی | sign consent = رضایت*
silk = ابریشم* | silver = نقره* | sinus* = سینوس* | size = اندازه | skeleton* = اسکلت* | skull crani* = جمجمه*
sleep* bedtime = خواب* بخواب* | slide slides = لام* | smallpox = آبله | smell* = بویایی بو | smoke = دود
smoking smoke* tobacco = سیگار* | snail* = حلزون* | snake snakes = مار مارگزیدگی | sneez* = عطسه* | snow = برف
soap = صابون* | social = اجتماعی | soil = خاک* | soldier* = سرباز* | sole = کف | solution* = محلول* | son sons = پسر*
sore throat = گلودرد | sore* = گلودرد زخم* | soy = سویا | spasm* = اسپاسم* گرفتگی | specificity = ویژگی اختصاصیت
speech = گفتار* تکلم* | sperm* = اسپرم* | spice* pepper = ادویه* فلفل | spider* = عنکبوت* | spinach = اسفناج*
spine spinal vertebra* = ستون نخاع* مهره* | splash* = پاشید* | splint* = آتل* | sponge* = اسفنج* گاز
spoon* = قاشق* | spore spores = اسپور* هاگ* | sport* = ورزش* | spot spots = لکه* نقطه | sprain* = پیچ* رگ
spray* = اسپری* افشانه | spring = بهار | sputum = خلط* | square* = مربع | squint strabism* = انحراف استرابیسم لوچی
stab stabbing = چاقو | staff = پرسنل کارکنان | stage stages = مرحله* | stain stains = رنگ* | stair* = پله*
stapes = رکابی | staphyloc* = استافیلوکوک* | stapl* = منگنه استپلر | starch = نشاسته | steam = بخار*
stenosis narrowing = تنگی* | stent* = استنت* | sternum sternal = جناغ*
steroid* corticosteroid* = استروئید* کورتون* کورتیکواستروئید* | stethoscope* = گوشی | stick cane = عصا*
stiff* = خشکی سفت* | stocking* = جوراب* | stoma* colostom* = استوما* کولوستومی | stone* gallstone* = سنگ* | stool = مدفوع
streptoc* = استرپتوکوک* | strip strips tape = نوار* چسب | stroke* = سکته* | student* = دانشجو* | stutter* stammer* = لکنت
subclavian = زیرترقوه* سابکلاوین | substrate* = سوبسترا* | suction = ساکشن* مکش | sugar glucose = قند گلوکز* شکر
suicid* = خودکشی* | sunburn* = آفتابسوختگی | sunlight sun = آفتاب خورشید | sunscreen = آفتاب ضدآفتاب | supplement* = مکمل*
suppositor* = شیاف* | surface* = سطوح | surgeon* = جراح* | surgery surgical operation = جراحی عمل
suture* stitch* = بخیه* | swab* = سواب* گاز* سوآب | sweat* = تعریق عرق* | sweetener* = شیرینکننده* | swell* = تورم* ورم*
switch = کلید | symptom* = علامت* علائم نشانه* | synap* = سیناپس* | syphil* = سیفلیس | syringe* = سرنگ* | syrup = شربت
system* = دستگاه* سیستم* | tablet* pill pills = قرص* | tamponade = تامپوناد* | tapeworm* taenia = کدو
taste* = چشایی مزه طعم | tax = مالیات | tea = چای | teacher* = معلم* | team teams = تیم* | tear tears lacrimal = اشک*
technician* = تکنسین* کارشناس | teenager* adolescen* = نوجوان* | telephone phone = تلفن* | temperature* = دما* حرارت
temple* temporal = گیجگاه* تمپورال | temptation = وسوسه* | tendon* = تاندون* | test testic* testis = بیضه*
testi* = بیضه* | tetanus = کزاز* | thalam* = تالاموس* | thalassemi* = تالاسمی* | theater* = عمل
thermometer* = دماسنج* تبسنج | thigh* = ران* | thirst* = تشنگی* | thought* = افکار فکر* اندیشه*
throat pharyn* = گلو* حلق* فارنژ | thrombophleb* = ترومبوفلبیت* | thyroid* = تیروئید* | tibia* = تیبیا* درشتنی
tic tics = تیک* | tick ticks = کنه* | ticket* = بلیت* | time = زمان | tingl* paresthes* = گزگز* سوزن پارستزی
tinnitus = وزوز* | tissue* = بافت* | toddler* = نوپا خردسال* | toe toes = انگشت* | toilet* lavatory = توالت* دستشویی
tomato* = گوجه* | tomogra* = توموگرافی* اسکن | tongue* = زبان* | tonsil* = لوزه* | tooth teeth dentition dental = دندان*
toothbrush* = مسواک* | toothpaste = خمیردندان خمیر | touch = لمس* | tourniquet* = تورنیکه* شریانبند | towel* = حوله*
toxin* = سم توکسین* | trachea* = نای تراشه | traction = کشش تراکشن | transfus* = تزریق ترانسفیوژن* انتقال ترانسفوزیون
transplant* = پیوند* | travel* = سفر* | traveler* = مسافر* | tremor* = لرزش* ترمور | trial* = کارآزمایی* مطالعه*
triangle* = مثلث* | triceps = سهسر | trichomon* = تریکوموناس* | tricuspid = لتی سهلتی | triglycerid* = تریگلیسرید* گلیسرید
trimester* = تریمستر سهماهه | tube tubes = لوله* تیوب | tube* = لوله* | tubercul* tb = سل | tubercul* = سل
tubing = لوله* | tumor* neoplas* growths = تومور* نئوپلاسم* | tunnel* = تونل* | twins twin = دوقلو*
type types = نوع* انواع | typhoid = حصبه* تیفوئید | ulcer* = زخم* | ulna* = اولنا* زند
ultraso* = سونوگرافی* اولتراسوند فراصوت | umbilic* navel = ناف* | upper arm = بازو | urea = اوره* | ureter* = حالب*
urethr* = پیشابراه* مجرای میزراه | urethra* = پیشابراه* مجرا | urgency = فوریت | uric urate = اوریک اورات*
urticaria hives = کهیر* | uter* womb = رحم* | uvula = زبان | vaccin* immuniz* = واکسن* واکسیناسیون واکسینه
vagin* = واژن* واژینال | vagina* = واژن* مهبل* طبیعی | vagus = واگ | validity = روایی اعتبار | valve* = دریچه*
variable* = متغیر* | varic* = واریس* | varnish polish = لاک | vasculit* = واسکولیت* | vegetable* = سبزی*
vegetarian* vegan* = گیاهخوار* | venom = زهر* سم | ventilat* = تهویه* ونتیلاتور* | ventric* = بطن* | vertex = ورتکس سر
vessel* vascular = رگ رگها عروق* | vial vials = ویال* | vinegar = سرکه* | violence violent = خشونت*
vision visual blind* sight = بینایی* دید نابینا* | visitor* = ملاقات* | vitamin* = ویتامین* | vitiligo = پیسی ویتیلیگو
vitreous = زجاجیه | vocal voice = صوتی صدا* | volunteer* = داوطلب* | vomit* = استفراغ* | vulva* = فرج ولو | waist = کمر
wall walls = دیواره* جدار* | war = جنگ* | ward wards = بخش* | wart warts = زگیل* | wasp* = زنبور* | water = آب
watery = آبکی | weak = ضعف* ضعیف | week weekend* = هفته | weight = وزن* | wheat gluten = گندم گلوتن*
wheelchair* = ویلچر* صندلی | wheez* = ویز خسخس* ویز خس | white = سفید* | white leuko* = گلبول* سفید | width = عرض
wife wives = همسر زن | wind = باد | window* = پنجره* | wine = شراب | wire wires = سیم* | wish wishes = خواست* مایل میل
withdrawal = ترک | wood* = چوب* | wool* = پشم* | work workplace = کار محل | worker* = کارگر* کارکنان
world worldwide = جهان* دنیا | worm* = کرم* | worms = کرم* انگل | wound* = زخم* | wrinkle* = چین چروک | wrist* = مچ
xray = رادیوگرافی* عکس ایکس | yeast* = مخمر* | yellow fever = زرد | yogurt = ماست | yolk sac = زرده | yolk* = زرده
young = جوان* | zinc = روی
regurgitat* insufficienc* = نارسایی*
abdomen = بطن | accelerator = شتابدهنده | acetabul* = حفره استابولوم | achilles = آشیل | acromegal* = آکرومگالی درشتپیکری
adenoid* = لوزهسوم آدنوئید* | adhesion* = چسبندگی* | aftershave cologne perfume* fragrance* = ادکلن* عطر* | afterload = پسبار
preload = پیشبار | alkali* = قلیا* | allele* = الل* آلل* | alopecia baldness bald = طاسی کچلی ریزش | amblyop* = تنبلی تنبل
anesthet* = بیحس* بیهوش* | annex adnex* = ضمائم آدنکس* | anomal* = ناهنجاری* | antacid* = ضداسید*
anticholinerg* = ضدکولینرژیک* آنتیکولینرژیک* | antihypertens* = ضدفشارخون | antiplatelet* = ضدپلاکت* | antipyretic* = تببر*
antispasmod* = ضداسپاسم* | antiseizure antiepilep* = ضدصرع* ضدتشنج* | antitoxin* antiserum antivenom* = پادزهر* ضدسم* پادتن
anxiolytic* = ضداضطراب* | aphasi* = زبانپریشی آفازی | aphthous = آفت* | apron* = پیشبند* روپوش*
arrhythm* dysrhythm* = آریتمی* بینظمی نامنظمی | arteriol* = آرتریول* | asphyxia* suffocat* = خفگی | ataxi* = آتاکسی* ناهماهنگی
atherosclero* = آترواسکلروز تصلب | aura = اورا پیشدرآمد | autonomy = خودمختاری استقلال | basin* bowl* = لگن* کاسه* تشت*
bedpan* = لگن | bedroom* = ~اتاق* | bedsore* decubitus = ~زخم* ~بستر | beetroot beet = چغندر* | belt* = کمربند* | bevel = اریب
bib = پیشبند | bifurcat* = انشعاب* | binge = پرخوری | biscuit* cookie* cracker* = بیسکویت* | bleach* = سفیدکننده* وایتکس
blush* = سرخ* برافروختگی | boot boots = چکمه* پوتین* بوت | bowel bowels = مزاج رودهای | brachial = بازویی* | breakdown = تجزیه
bridge* = پل | broth = آبگوشت سوپ | bucket* = سطل* | bundle* = دسته* | bunion* = هالوکس بونیون | calcane* = پاشنه*
calculus calculi = سنگ* | candy sweet sweets = شیرینی* آبنبات* | carbonated fizzy = گازدار | cartridge* = کارتریج* پوکه*
centile* percentile* = صدک* | cephalic = ~سری | cereal* = غلات | checklist* = چکلیست فهرست | checkup* = معاینه چکاپ
cherry = گیلاس آلبالو* | childbearing = باروری | childbirth = زایمان* | childhood = بچگی | chiasm* = کیاسما چلیپا*
cholecystectom* = کیسهصفرا کولهسیستکتومی* | cilia* = مژک* مژگان* | citrus = مرکبات | clamp* = گیره* | clot clots = لختگی
clothes garment* = رخت* | cockroach* = سوسک* | colic* = کولیک* قولنج* | collar* = یقه* گردنبند* | comb combs = شانه*
commensal* flora = فلور همزیست | communicable = واگیردار* | congestion = احتقان* گرفتگی | conjunctivitis = ورم* ~التهاب
container* vessel* pot pots = ظرف* ظروف | contractur* = جمعشدگی* کوتاهی | convalescen* = نقاهت | corpus corpora = جسم*
cotton = نخی | couple* = زوج* | crab* shrimp* prawn* = خرچنگ* میگو* | cradle* crib cot = گهواره* تختنوزاد | crisp* chips = چیپس
cruciate = صلیبی* | crystal* = بلور* کریستال* | cubital = آرنجی | cut cuts = زخم | cyan* = سیانوز کبودی | cyst* = ~کیست* ~مثانه
dairy = لبنی* لبنیات | dandruff = شوره | debris = بقایا | debridement = دبریدمان برداشتن | defecation = دفع
defici* = کمبود* نقص* | deformit* = بدشکلی* دفرمیتی* | deltoid = دلتوئید سرشانه | dermis dermal = درم پوستی | dessert* = دسر*
detergent* = شوینده* پودر | detoxific* = سمزدایی | diaper* nappy napp* = پوشک* | exudat* = ترشح* ترشحات | discomfort = ناراحتی*
disinfectant* = گندزدا* | dispenser* = پمپ | display* screen* = صفحه* نمایشگر* | dizziness = گیجی | dosage* = مقدار* دوز*
dose* = دز* نوبت* | droplet* = قطرات قطره* قطرک* | dural = سختشامه* دورا* | dye dyes = رنگ* حاجب
dysentery = اسهالخونی دیسانتری | dysfunction* = بدکاری | dyslexia = نارساخوانی | dyspepsia indigestion = سوءهاضمه دیسپپسی
dysphagia = بلع دیسفاژی | earache = گوشدرد | earlobe* = لاله نرمه | earplug* = گوشگیر* | earring* = گوشواره*
earwax cerumen wax = جرم موم* | empyema = آمپیم چرک | energy = انرژی* توان | enuresis bedwetting = شبادراری بیاختیاری
epicondyl* = برجستگی اپیکندیل* | pandemic* = همهگیری* همهگیر* اپیدمی* | epidermis epidermal = اپیدرم* روپوست
epigastri* = سردل اپیگاستر* | epistaxis nosebleed* = خوندماغ خونریزی* | epithel* = اپیتلیوم* اپیتلیال* پوششی | ethic* = اخلاق*
exhaustion = خستگی* فرسودگی | extrasystol* = ضربان* نابجا | fabric = بافت پارچه* | factor* = عامل* ~عوامل ~فاکتور*
fascia = نیام فاشیا | ~fasting = روزه | ferment* = مخمر* | ferrous ferric = آهن | fertiliz* = لقاح* کود | fever* = تببر
fibroid* = فیبروم* میوم* | figure* = ~شکل* ~نگاره* ~رقم* | fire* flame* = آتش* شعله* حریق | flour = آرد*
fontanel* = ملاج* فونتانل | forceps = پنس* فورسپس انبر* | freez* = فریزر* | frontotemporal = پیشانی*
fuel* petrol gasoline = سوخت* بنزین* | fume* vapor* = بخار* دود* | funnel* = قیف* | gait = راهرفتن گام
gangl* = گانگلیون* عقده* | garbage rubbish trash = زباله* آشغال | gastroenter* = ~گوارش* ~گاستروانتر* | genital* = دستگاه
germ germs microb* microorganism* = میکروب* جرم | gift* = هدیه* هدایا* | ginger = زنجبیل | glossit* = ~زبان | goggles = عینک*
grain* = دانه* غله غلات | grandmother* grandfather* grandparent* = مادربزرگ* پدربزرگ* | granule* granular = گرانول* دانه*
guideline* = راهنما* دستورالعمل* رهنمود* | gynecolog* = زنان | halitosis = دهان | handkerchief tissue* wipe* = دستمال*
handle* = دسته* دستگیره* | handwash* = شستوشوی | helmet* = کلاهایمنی کلاه* | hemarthrosis = ~مفصل ~خون
hematolog* = ~خون ~هماتولوژ* | hemiplegi* hemipares* = همیپلژی فلج | hemoptysis = خلط هموپتیزی | heredit* = وراثت* ارثی*
hirsut* = پرمویی هیرسوتیسم | hook* = قلاب* | hose = شلنگ* | hospice = آسایشگاه | hygien* = پاکیزگی
hyperlipid* dyslipid* = ~چربی هیپرلیپیدمی | hypotherm* = سرما* | hysterect* = ~رحم* | induction = القا* القای
infancy = شیرخوارگی نوزادی | infestation* = آلودگی* | influx = ~ورود | inheritance = وراثت* | innervat* = عصبدهی عصبگیری
input = ورودی* | insertion = ~اتصال ~محل | intercostal = بیندندهای دنده* | interstitial = بینابینی
intervertebral = بینمهرهای مهره* | intracranial = جمجمه* مغز* | intraocular = چشم* | involucr* = پوشش | iodi* = یددار ید
jar jars = ~شیشه* | jaundic* = زرد* | jellyfish = ~عروس | juice* = آب* آبمیوه* | kerosene paraffin = نفت پارافین
kettle = کتری* | laceration* = پارگی* زخم | lactose = لاکتوز قند | lamina* = تیغه* لایه* | larva* = لارو* نوزاد
laundry = رختشویی لباس* | lavage = شستوشو لاواژ | leaflet* brochure* pamphlet* = برگه* بروشور* دفترچه* | leech* = زالو*
lentil* = عدس* | leukocyt* = لکوسیت* | licence license* = پروانه* مجوز* گواهینامه | lid lids = ~درپوش | lifestyle = سبک زندگی
linen sheet sheets bedding = ملحفه* ملافه* | lingual = زبانی | lipid* = لیپید* چربی* | liver = جگر | magnet* = آهنربا* مغناطیس*
maize = ذرت | malleol* = قوزک* | malocclusion = مالاکلوژن | mastect* = ~پستان* ~ماستکتومی | mastication = جویدن
mastitis = ورم ~ماستیت | mattress* = تشک* | maxill* = فک ماگزیلا | meat* = گوشتی | media = ~میانی ~محیط | menstrual = ماهانه
metabolism = سوختوساز | metacarp* metatars* = کف متاکارپ* متاتارس* | microwave* = مایکروویو مایکروفر | midday = نیمروز
midnight = نیمهشب | mint peppermint = نعنا* | mist = ~مه | mite mites = مایت* کنه* | moral = اخلاق* | mushroom* = قارچ*
myocard* = قلبی عضله | name* = ~نامگذاری | napkin = دستمال* | necklace* = گردنبند* | necros* necrot* = نکروز* بافتمردگی مردگی
net nets = پشهبند* تور توری | network* = شبکه* | neuralg* = ~نورالژی ~درد | neurosurg* = ~جراح*
neurotransmitter* = ناقل* نوروترانسمیتر* | nitrogen = نیتروژن ازت | nocturia = ~شبادراری ادرار | nozzle* = نازل* سری
nuclear = هسته* | nutrient* nutrition* = مواد | oat oats = جو* | ocular = چشمی چشم* | oliguria = کمادراری اولیگوری
oncolog* = سرطان* انکولوژ* | ossification = استخوانی* | otorhinolaryng* otolaryng* = ~گوش | outpatient* = سرپایی
inpatient* = بستری* | oven* = فر تنور | oxidation = اکسیداسیون اکسایش | package* packet* pack packs = پاکت*
pan pans = قابلمه* ماهیتابه | particle* = ذره* ذرات | paste = خمیر* | patholog* = آسیبشناس* پاتولوژ*
patholog* pathogen* = بیماریزا* پاتوژن* | pediatri* = اطفال* کودکان | pediculosis nits = رشک* شپش*
pen pencil* = مداد* قلم* خودکار | penicill* = پنیسیلین* | perforat* = پرفوراسیون | perine* = پرینه* میاندوراه | period = پریود
periodont* = پریودنتال پریودنتیت ~لثه | periosteum periosteal = ~ضریع پریوست* | peristals* = پریستالتیس* ~حرکات
pesticid* insecticid* = حشرهکش* آفتکش* سم | phagocyt* = بیگانهخوار* فاگوسیت* | phalan* = فالانکس* | phimosis = تنگی
phobi* = ترس* | pigment* = رنگدانه* رنگ* پیگمان* | pill = حب | plantar = کفپا کف | plexus = شبکه* | plug plugs = درپوش*
pocket* = حفره جیبی | polyuria = پرادراری ~پلیاوری | portion* serving* = سهم* پرس | postur* = وضعیت* قامت پوسچر
pregnancy = آبستنی | primigravid* primipar* = نخستزا* شکماول | principle* = اصل اصول* | ~problem* = مسئله*
prolapse* = پرولاپس* افتادگی* بیرونزدگی | propert* = ~خاصیت* ~خواص ~ویژگی* ~اموال | protocol* = پروتکل* دستورالعمل*
protozoa* = تکیاخته* | prune prunes plum* = آلو | psychotherap* = رواندرمانی* | psycholog* = روانشناس* روانشناختی
pubic pubis = عانه شرمگاه* پوبیس | pupil pupils = دانشآموز* | pylor* = باب* پیلور* | razor* = تیغ* | reflex* = رفلکس* بازتاب*
relief = آسودگی | reservoir* = مخزن* منبع | resurfac* = روکش | reticul* = مشبک شبکه* | rhinit* = ~آبریزش ~رینیت
rhubarb = ریواس | rigor* = لرز* | rooms = ~اتاق* | sachet* = ساشه* بسته* | scaphoid = ناوی | scent* = رایحه* بو بوی بویی
timetable* = برنامه* جدول* | sebaceous sebum = چربی سبوم | sediment* = رسوب* | segment* = سگمان* | semicircular = نیمدایره
sentence* = جمله* | septic* = عفونی* | service* = ~خدمت* ~خدمات ~سرویس* | sheath* = غلاف* | shield* = محافظ* سپر*
shift* = ~نوبت* ~شیفت* | shin shins = ساق* | sickbed = بستر* | sieve = الک صافی | skim* = کمچرب بیچربی | sleeve* = آستین*
sling* = آویز* گردنآویز | slope = ~شیب* | smear* = لام گسترش | snack* = عصرانه | sock socks = جوراب* | sound* = صدا* صوت*
soup = سوپ* آش | spacer* = آسمیار محفظه* | spasticity spastic = اسپاستیک* اسپاستیسیته | spine spines = خار
spirit spirits = ~روح* ~الکل | spouse* = همسر* | squamous = سنگفرشی | stair* step = پلکان | stent* = فنر*
stillbirth stillborn = مردهزایی مردهزا | stomatit* = ~آفت* | storage = نگهداری* | straw straws = نی کاه | strawberr* = توتفرنگی*
streak* = رگه* خط | stretcher* = برانکارد* | stricture* = تنگی* | stump* = ته باقیمانده | stye = گلمژه | subcutaneous = زیرپوستی
sulfur sulphur = گوگرد* | sunglasses = عینک* | surface = رویه | swaddl* = قنداق* | syndactyl* = ~انگشت*
synovi* = سینوویال* مفصلی | tar = ~قیر ~قطران | tartar = جرم | thread* = نخ* رشته* | throat* = گلوی گلویی
toenail* fingernail* = ناخن* | tone tones = تون* تونوس | tongs tweezers = موچین* انبرک پنس* | torso = تنه | torticollis = ~گردن
tract* = ~دستگاه* ~مجاری | tranquil* = آرامبخش* | tray trays = سینی* | tunic* = ~طبقه ~پوشش | turbinate* concha* = شاخک*
tympan* = گوش* | ulcer* = جراحت* | uremi* = اورمی* | vacuum = خلا* جاروبرقی وکیوم | vasoconstrict* = تنگکننده* انقباض
vasodilat* = گشادکننده* | vasopressor* = وازوپرسور* تنگکننده* | vein* = رگ* | vestibul* = دهلیزی وستیبولار
villus villi villous = پرز* | viscera* = احشا* | vitrect* = ~زجاجیه | waist* = دور | wart* = میخچه | waste* = پسماند* ضایعات
wave waves = موج امواج | womb = زهدان | xerostomia = خشکی | zone zones = ناحیه* منطقه* | zoster = زونا* | cervic* = دهانه
colorectal = روده* | diaphragm* = میانبند | iliac = خاصره* ایلیاک | ischium ischi* = نشیمنگاه* ایسکیوم | malar zygoma* = گونه*
olecranon = آرنج | sternocleidomastoid = ~جناغی | tarsal tarsus = تارس* | moment* instant* = لحظه*
breast = ~مادر | ~foot = پای | wom ~woman = زنی بانوی | vena = ~ورید ~سیاهرگ | sclerosis = اسکلروز | insipidus = ~بیمزه
praevia previa = سرراهی | tidal = جاری | splenic = طحال* | gut = ~روده* گوارش | film films = کلیشه | scar scars = جای
crown = فرق | rump = نشیمنگاه | nodes node = غدد غده | cervix = دهانه | fundus fundal = فوندوس ~قله | petroleum jelly = وازلین
loop = لوپ | bean beans = باقلا | muscle = ~شلکننده* | breastbone = جناغ | decongestant* = ضداحتقان | caustic* = سوزاننده
monochorionic dichorionic = ~کوریونی | twin = قل | rail rails = نرده* | household = خانگی خانوار | pet = حیوان*
paracetamol acetaminophen = استامینوفن* پاراستامول* | noradrenaline norepinephrine = نوراپینفرین نورآدرنالین
rifampicin rifampin = ریفامپین ریفامپیسین | suxamethonium succinylcholine = سوکسینیلکولین ساکسینیلکولین سوکسامتونیوم
pethidine meperidine = پتیدین مپریدین | lignocaine lidocaine = لیدوکائین* لیگنوکائین
isoprenaline isoproterenol = ایزوپروترنول ایزوپرنالین | salbutamol albuterol = سالبوتامول آلبوترول
glibenclamide glyburide = گلیبنکلامید گلیبوراید | trinitrate nitroglycerin* = نیتروگلیسیرین
levothyroxine thyroxine = لووتیروکسین تیروکسین | hydroxycarbamide hydroxyurea = هیدروکسیاوره هیدروکسیکاربامید
chlorphenamine chlorpheniramine = کلرفنیرامین کلرفنامین | phytomenadione phytonadione = فیتونادیون فیتومنادیون
aspirin = آسپرین آسپیرین | furosemide frusemide = فوروزماید فورسماید لازیکس | phenobarbital phenobarbitone = فنوباربیتال
valproate valproic = والپروات والپروئیک | charcoal = شارکول | pneumonia = سینهپهلو | platelet* = گرده | antigen* = پادگن*
`,
  /** What it says of them. */
  act: `
absor* = جذب* | abut touch = تماس | accept* = پذیر* قبول | accompan* = همراه* | accumul* = تجمع* | ache = درد
activat* = فعال* | adapt* = مناسب* | add added adds = اضافه* افزود* بیفزایید | adher* complian* = پایبند*
adjust* = تنظیم* تعدیل | administ* prescri* = تجویز* | admit* admission hospitali* = بستری*
affect* involv* = درگیر* مبتلا* گرفتار* تاثیر* اثر* مختل* | afterwards = بعد سپس | again = دوباره مجددا
age aged old = سن سنین ساله سالگی | agree = موافقت | air = هوا* | alarming worr* = نگران*
all whole entire* throughout = کل کامل تمام همه سراسر | allocat* assign* = تخصیص* اختصاص
allow* permit* permiss* = مجاز* اجازه* | almost nearly = تقریبا نزدیک | alone = تنها تنهایی بتنهایی
alternately = متناوب یکدرمیان | caution* careful* = احتیاط* محتاط* <> hast* hurr* = عجله عجولانه شتاب*
admit* disclos* reveal* = اعتراف فاش آشکار <> hid* conceal* = پنهان* مخفی* کتمان
always invariabl* = همیشه همواره | angr* = عصبانی* خشم* | annually = سالانه
appear* emerg* = ظاهر* پدیدار* بروز | appl* rub rubbed = بمالید مالید* استعمال بزنید زد* کاربرد چکان*
approv* licens* = مجوز* تایید* | approximate* roughly about around = حدود تقریبا | arise arises = منشا منشأ
arriv* = رسید* | ashamed shame = شرم* | ask asks asked = بپرس* پرسید* پرسش* پرسند سوال | asymmetr* = نامتقارن
attach* adher* stick* = چسب* بچسب* | attempt* = اقدام* تلاش سعی | attend* unattended = تنها مراقب*
attention deficit = توجه | audib* hear = شنید* شنو* سمع | automat* = خودکار | avail* = موجود دسترس*
average mean median = میانگین متوسط میانه | beat beats = ضربان* تپش زند | because since = زیرا چون دلیل | bed = بستر* تخت*
begin* start* initiat* commenc* = شروع* آغاز* | believ* think thinks thought = تصور* باور* فکر* | belong* = تعلق* جزء بخشی
bend bends bent bending flex* = خم* | bind* bound = متصل* پیوند* | bite* sting* = گزش* گزیدگی گاز* نیش* | blanch* = محو*
bleeding bleeds = خونریزی* خون | blind* = کور* ناآگاه نابینا* | blink* = پلک | blood = خون*
bloodstained bloody = خونی خونآلود | body = بدن* | boil* = جوش* بجوش* | branch* divid* = شاخه* تقسیم* منشعب
breathe* = نفس تنفس | breed* = تولیدمثل | brief* = کوتاه* | brittle fragile = شکننده | bruis* = کبود*
build builds built = ساخت* ساز* | build* = ساخت* ساز* | burning = سوزش* | calculat* = محاسبه* حساب | call calls = تماس زنگ
cannot can could able unable = توان* بتوان* نتوان* قادر | capacity competen* = ظرفیت* صلاحیت* اهلیت | care = مراقبت*
catch catches caught = گرفت* ابتلا مبتلا
cause induc* produc* lead leads led provok* trigger* precipitat* creat* = باعث موجب سبب منجر ایجاد انجامد علت* علل عامل عوامل ناشی دنبال
caution* careful* = احتیاط* | cautious = محتاط احتیاط | certain* sure = قطعی* یقین* مطمئن
chang* replac* switch* altered = تغییر* تعویض* عوض جایگزین* | cheerful = شاد | chew* = جوید* بجو* جوند | clamp* = کلمپ*
classif* = طبقه* | clean* disinfect* = ضدعفونی* | climb* = بالا | close shut = بست* بند* | comfort* = راحت* آسایش
compar* = مقایسه* نسبت | compet* = رقابت* | complain* = شکایت* | complet* full = کامل* | complicat* = عوارض عارضه* پیامد*
conclud* conclusion* = نتیجه* گیری | conduct* = هدایت* | confess admit = اعتراف
confirm* prove establish* verif* = تایید* اثبات* ثابت* | consecutive* = متوالی پیاپی پشت | consent = رضایت*
conserv* preserv* maintain* = حفظ* نگهداری* | conservativ* = محافظهکارانه نگهدارنده
consider regard* = دانست* دانند بدانید تلقی محسوب شمار* نظر | consider* = درنظر نظر مطرح*
consist* compris* = تشکیل شامل متشکل | constrict* narrow* = تنگ* باریک* | constrict* = تنگ* منقبض*
consult* = مشورت* مشاوره* | contagious infectious* = مسری* واگیر* | contain* = دارد حاوی دارای
contaminat* dirty = آلوده* کثیف | contract* = منقبض* انقباض* | contraindic* prohibit* forbid* = کنترااندیک* منع* ممنوع*
control* uncontrol* = کنترل* مهار* | conventional = معمول متداول مرسوم | convert* = تبدیل* | cool cooling = خنک* سرد*
correct* right = درست* صحیح* اصلاح* | correlat* = ارتباط* همبستگی | cough coughs = سرفه*
count counts counted = شمرد* بشمار* شمارش تعداد | count = شمارش* | cover* = پوشان* پوشش بپوشان*
crampy colicky = کولیکی گرفتگی | crawl = چهاردستوپا خزید* | cross crosses crossed = عبور* گذر* | cross* = عبور*
crush crushed = خرد* له | crush* = خرد* | crushing = فشارنده له | cry crying = گریه* | cultural = فرهنگی
curab* = درمان علاج* | damag* harm* hurt* injur* = آسیب* زیان* ضرر* | dance = رقص* | date dates = تاریخ
deaf* = ناشنوا* کر | decid* decision* = تصمیم* | defecat* = مدفوع اجابت | defin* = تعریف* | delay* = دیر*
delay* postpon* defer* = تاخیر* تعویق | demonstrat* display* show shown shows showed = نشان* نمایش | deny = انکار
describ* = توصیف* شرح توضیح نشان | despite although = باوجود هرچند گرچه | destroy* kill* = تخریب* نابود* بین
detach* displac* = جدا* | detect* found find finds see seen vision sees = یافت* یاب* دید* مشاهده تشخیص بینایی ببین*
develop* = دچار ایجاد بروز پیدا پیشرفت | diagnos* = تشخیص* | differ* = متفاوت* تفاوت* فرق* فرق متفاوت مختلف
dilat* widen* wide wider = گشاد* پهن* اتساع* | dilat* = گشاد* متسع اتساع | dilut* = رقیق*
direct directs directed = هدایت* | disappear* vanish* fade* = ناپدید* محو* بین | discharg* = ترخیص* مرخص* ترشح*
discourag* = منصرف* ترک | discover* = کشف* پی | disease* illness disorder* condition* = بیماری* اختلال*
dislodg* = جابهجا* جا کنده | dispos* discard* throw* = دور بیندازید بریز* دفع انداخت* معدوم | dissolv* = حل
distinguish differentiat* = افتراق تشخیص تمایز تمیز | distinguish* different* = تشخیص تمایز* افتراق*
distress* = ناراحت* پریشان* آزار* زجر | dormant = نهفته خفته | doubled = برابر | drain* = تخلیه* درناژ زهکشی
dream* = خواب رویا | dress = لباس پانسمان* پوش* | drink* = نوش* بنوش* بیاشام* آشام* | drinking drinks = بنوش* نوش* خور*
driv* = رانندگی* | drive drives driving drove = رانندگی راند* بالا | drop drops dropped = انداخت* بینداز* افتاد*
drug* medic* = دارو* | dry dries dried = خشک* | dumb mute = لال
eat eats eaten eating fed feed* diet = غذا* خورد* خورید بخور* رژیم* تغذیه ناشتا | eat eats eating ate = بخور* خور* غذا
effect* efficac* ineffective works work = موثر* اثر* عارضه | elastic = کشسان الاستیک | elective = انتخابی الکتیو
empt* = تخلیه* خالی* | enough sufficient* = کافی بس | enter* entry into = وارد ورود | entirely completely = کامل*
equal* = برابر مساوی یکسان | erode* erosion* = خورد* ساییدگی سایش | erupt* = رویش* درآید بروز درمیآی*
especially particularly = ویژه خصوص بخصوص بویژه | essential vital = ضروری حیاتی اساسی
estimat* calculat* = برآورد* محاسبه* | estimat* = برآورد* تخمین | ethical = اخلاقی | event* = رویداد* حادثه* وقایع
eventually finally = سرانجام نهایت بالاخره | evidence = شواهد مدرک | examin* = معاینه* بررسی | exceed* = تجاوز*
excess* = بیش زیاد* اضافی | excis* = برداشت* بردار* خارج اکسیزیون | exclu* = رد | exclud* = رد کنار
excret* eliminat* = دفع* ترشح* | exit leave = خارج خروج ترک | expect* = انتظار* توقع | experimental = تجربی آزمایشی
explain = توضیح | explosive = انفجار* | expos* = معرض مواجه* تماس قرار | extend* = گسترش* امتداد
extra additional = اضافی بیشتر | fail = شکست نارسایی ناموفق اختلال نشد | faint* syncop* = غش* سنکوپ
fall falls fell = افتاد* زمین سقوط* | fatal* lethal* = کشنده* مرگبار* | feel feels felt = احساس* حس لمس | ferti* = بارور*
field* = میدان* | fill fills filled = پر | filter = فیلتر* | filter* = تصفیه* فیلتر | financial = مالی | fixed = ثابت
flammable = اشتعال* قابل | flexible = انعطافپذیر | flow = جریان* | fluctuant = مواج | flush* irrigat* = شست* بشوی*
fold folded = تا | foreign = خارجی | forget* forgot* miss* = فراموش* | form forms formed forming = تشکیل شکل ساز* ساخت*
form forms = فرم* برگه | foul smelly = بدبو | fract* broke break* = شکست* بشکن* | free = آزاد فاقد
freez* frozen = منجمد* یخ* | frequent = مکرر | frighten* scar* = ترس* بترس* | fulminant = برقآسا
function* = عملکرد* کارکرد* | gap gaps = فاصله شکاف* | general = عمومی کلی | genetic = ژن* | gentl* = ملایم* آرام
give given gives = تجویز داده دهید دهند داد بده* رسان* خوران* چکان* زنند | gradually = تدریج* | greasy greasi* = چرب*
grind = آسیاب | grow grows growing = رشد بزرگ | grow = رشد* | halv* half = نصف* نیمی | hand hands = دست
hang hung connect* = وصل* آویز* اتصال | happen* occur* aris* = رخ اتفاق روی | harden = سفت* سخت* | hardly = سخت
heal recover* resolv* cure* = بهبود* خوب برطرف* التیام جوش رفع | heat heats = گرما* حرارت* | hide hidden = پنهان* مخفی
history = سابقه | hit hits = ضربه برخورد | hold holds holding = نگه* بگیر* دست | home house = خانه منزل | honest* = صادق*
hot flush* = گر | hurt hurts = درد* آسیب | identif* = مشخص* شناسایی | ignor* = نادیده
image* picture* photograph* = تصویر* عکس* تصاویر | immediate* urgent* = فوری* فورا بلافاصله | impaled embedded = فرورفته
important* = مهم* اهمیت* | incis* = برش* شکاف* | includ* = شامل | independent* = مستقل* جداگانه
inevitabl* = لزوما ناگزیر حتما ناچار | inflamed = ملتهب* | influenc* impact = تاثیر* | inhabit* = زیست*
inherit* genetic* hereditary famil* = ژنتیک* ارثی ارث فامیلی خانوادگی | initially = ابتدا آغاز
inject* infus* = تزریق* انفوزیون* | innocent = بیخطر بیگناه | insert* place put = قرار وارد گذاشت* بگذار* گذار* تعبیه عمق
insoluble = نامحلول | inspect* look looked looks = بررسی نگاه نظر ظاهر جستوجو معاینه* | instead = عوض بجای
intend* intent* = قصد* | interact* = تداخل* | interpret* = تفسیر* | interrupt* = قطع* | introduc* = معرفی* وارد رواج
intrusive = مزاحم | invasive* = تهاجمی | invent* = اختراع* ابداع* | isolat* = جدا* ایزوله قرنطینه | isolated = منفرد مجزا
itch = خارش | join unit* fuse* junction* = پیوست* متصل جوش اتصال محل | judg* = قضاوت* | jump = پرید* پرش
justif* = توجیه* | keep* = نگه* | kick = لگد | kneel* = زانو
know knows known unknown = مشخص معلوم شناخته داند دانند مشخصی شناس* | label = برچسب* | latent = نهفته | laugh* = خند*
leak = نشت* | lean = خم تکیه | learning = یادگیری | leave leaves = خارج خروج ترک گذاشت* بگذار* رها
level levels concentration* = سطح* میزان غلظت* | lie lies lying lay = دراز خواب* بخواب* قرار | life = عمر زندگی
lift lifts = بلند بردار* | lift* = بلند بالا | light = نور* روشنایی | likel* probab* = احتمال* محتمل* | limit* = محدود*
line = خط | linear = خطی | list lists = فهرست* لیست | listen* auscult* = گوش سمع* | lock = قفل* | lonel* = تنها*
loop* = دور | lose consciousness = هوش | lost loses = بین | magnetic = مغناطیسی
main major mainly chief* principal primarily = اصلی عمده* عمدتا مهم* | mainly largely predominantly = عمدتا بیشتر
manag* = درمان اداره کنترل | mandatory compulsory obligatory = اجباری الزامی | manual = دستی | mark = علامت* مشخص
married = متاهل | meanwhile = ضمن | measur* monitor* check* assess* evaluat* = اندازه کنترل پایش* بررسی ارزیابی سنج*
merely simply just = فقط تنها صرفا | metaboli* = متابولی* سوخت | method* technique* = روش* تکنیک*
middle center* central = وسط میان میانی مرکز | mix* combin* = مخلوط* ترکیب* همزمان | moral = اخلاقی
mov* mobil* = حرکت* تحرک جابجا* متحرک حرکات | multiple = متعدد چندگانه | name names = نام اسم نامها
need requir* necess* unnecess* = نیاز* لازم* لزوم ضرورت ضروری احتیاج | never = هرگز هیچگاه | nonblanch* = محو
notic* aware* recogni* = متوجه توجه آگاه* خبر شناخت* شناسا* پی غافل | notify report = گزارش اطلاع
obey follow follows followed = پیروی رعایت دنبال | observ* = مشاهده زیر نظر
obtain* receiv* get gets = دریافت* گرفت* گیر* بگیر* | obvious* evident* apparent = واضح* آشکار* مشخص | odorless = بیبو
offer* = ارائه* پیشنهاد* | open* = باز* | operat* = عمل* جراحی کار | optical = نوری | optional = اختیاری | oral = شفاهی
otherwise = خلاف غیر صورت | outgrow = بزرگ | oval = بیضی | pack* = بسته* | palpa* = لمس* | participat* = شرکت*
partly partially = نسبی تاحدی | pass passes passed = عبور* گذر* گذشت* دفع | patchy = لکهلکه تکهتکه
pathologic* = پاتولوژیک بیمارگونه غیرطبیعی | peel* = پوست* کند | perform* done carried do doing = انجام
permanent* = دائم* | permanently = دائم* همیشه | persistent = مداوم پایدار
person persons people everybody anyone someone everyone individual* = فرد افراد شخص اشخاص کسی کسانی مردم همه نفر مبتلایان
pierc* = سوراخ* | pinch* = نیشگون گرفت* | plan = برنامه* قصد | point points = نقطه* نقاط | polite = مودب
political = سیاسی | porous = متخلخل | position = وضعیت حالت | possib* = امکان* ممکن | possibly perhaps = شاید احتمالا
pour = ریخت* بریز* | practical = عملی کاربردی | predict* = پیشبینی* پیش | prefer* = ترجیح* ارجح | pregnan* = باردار*
press* push* = فشار | prevent* avert* = جلوگیری مانع* پیشگیر* | priorit* = اولویت* تقدم
problem* trouble* = مشکل* دردسر آزار* | procedure* = اقدام* عمل | produce = تولید | prognosis outlook = آگهی
progressive* = پیشرونده | prominent = برجسته* | promise = قول | promot* encourag* = تشویق* تقویت*
prophyla* = پیشگیر* پروفیلاکسی | proportion* = متناسب تناسب | protect* = محافظت* محافظ دور مصون | publish* = منتشر* چاپ
pull* = کش* بکش* | pump = پمپ* | push pushes pushed = هل فشار راند* | quality = کیفیت | quantity amount* = مقدار* میزان
quick* = سریع* زود | radiat* = تیر انتشار | raise raises raised = بالا بلند | raise* = بالا برجسته | random* = تصادفی*
reabsor* = بازجذب* | reach accessible = دسترس* | reach* = رس* برس* | reaction* = واکنش*
read reads reading = خواند* بخوان* | reassur* = اطمینان* | rebound = برگشتی | recommend* advis* = توصیه* سفارش
record = ثبت* | recurrent = مکرر عودکننده راجعه | reduce = کم | refer referr* = ارجاع* | regular* = منظم*
reject* refus* = رد امتناع | relax* = شل* | release* = آزاد* رهش ترخیص | reliab* accura* = قابل دقیق* اعتماد دقت
reliev* = تسکین* برطرف آرام* | religious = مذهبی دینی | rely = تکیه* | rely depend* = وابسته بستگی منوط
remain* persist* last lasts lasting = باقی ماند* مانید بماند پایدار طول هنوز همچنان | remember* recall* = یاد* خاطر فراموش
remov* extract* withdrawn = خارج برداشت* بردار* حذف کشید* بیرون | repair* = ترمیم*
repeat* recur* relaps* = تکرار* عود* دوباره برگشت | repetitive = تکرار* | report* = گزارش* | resorb* = بازجذب* جذب
respect* = محترم احترام | respon* answer* = پاسخ* جواب | rest rests resting = استراحت* | restart* = آغاز* شروع* ازسر
result* consequence* outcome* = نتیجه* نتایج پیامد* جواب | resuscitat* = احیا* | retain* retention = احتباس*
return* = برگشت* بازگشت* برگرد* باز شدن | reverse* neutraliz* antagon* = خنثی* | reversib* = برگشت*
review* = مرور بازبینی | rich = غنی سرشار | right rights = حق حقوق | round* = گرد | routine* = معمول* روتین
rub rubs = مالش مالید* بمال* | rule = رد | run running = دوید* | rupture* burst* pop perforat* = پاره پارگی ترک* بترک* سوراخ*
sanit* hygien* = بهداشت* | satisfact* = رضایت* | scaly = پوسته* | scarce = کمیاب | scattered = پراکنده | scientific = علمی
scrap* scratch* = تراشید* خراش* | screen* = غربالگری* | scrub* = اسکراب شست* | secret* = ترشح* | secur* = ایمن باز
see sees seen = دید* بین* مشاهده | seek contact* = مراجعه* تماس | seldom = ندرت | select* choos* choice = انتخاب*
sensitiv* = حساس* | separat* = جدا* فاصله | shak* = تکان* | shar* = مشترک شریک | shar* disclos* = اختیار افشا* فاش اشتراک
shave* = تراش* بتراش* | shift* = جابهجا* جابجا* منتقل جا | shout* = فریاد داد | side = طرف پهلو
sign signs signed signature = امضا* | signal* = علامت پیام | significan* = معنادار* معنیدار* توجه قابل مهم*
similar* alike resembl* = مشابه* شبیه* همانند | simultaneous* concurrent* = همزمان | sing = آواز
sit sits sitting upright = نشست* نشین* بنشین* | sit upright = صاف | sleep* = خوابید* | slightly = اندکی کمی
slip slid* = لغز* سر | smells = بو بوی بویی | smile = لبخند | smok* = سیگار* | sneeze = عطسه | snore snoring = خروپف
soak* = خیس* غوطه | solitary = منفرد تنها | soluble = محلول | solve = حل | speak* talk* = صحبت* حرف
special* = خاص* ویژه متخصص | specific* = اختصاصی* خاص* | spit = تف* | split* cut cuts = برش نصف | sprain = پیچ*
spread* = گسترش* منتشر* سرایت* منتقل پخش انتشار رسد | squeez* = فشار* فشرد* | stabbing = خنجری تیرکشنده | stain* = رنگ*
stand* = ایست* | standard* = استاندارد* | stare = خیره | statistic* = آماری آمار | stay* = ماند* مانید بماند
sterili* = استریل* سترون | stimulat* = تحریک* | sting stings = سوزش نیش | stir = هم | store* keep kept = نگه نگهداری*
straight* = صاف* | strength = قدرت نیرو | stretch = کش* | strongly = قوی* شدت اکید | succeed* success* = موفق*
suddenly = ناگهان* | suffer* = رنج مبتلا* | suffic* enough = کافی*
suggest* indicat* point points sign signs mean means reflect* = اندیکاسیون مطرح* نشان* نفع اشاره حاکی معنی معنای
suitab* appropriat* adequat* proper* = مناسب* کافی* درست | suited suitable = مناسب* | sunken = گودافتاده فرورفته گود
supply supplies supplied = خونرسانی عصبدهی تامین* | support* = حمایت* پشتیبان* | suppress* inhibit* = مهار* سرکوب*
surpris* = تعجب* | surround* = احاطه* اطراف دور | surviv* live lives alive = زنده* بقا زندگی بقای عمر
suspect* suspic* = مشکوک شک ظن | swallow* = بلع* قورت درسته | sweat sweating = عرق* تعریق | swim* = شنا
swollen = متورم ورم* تورم | symmetr* = متقارن قرینه | symmetric* = متقارن* قرینه* | table tables = جدول* میز
take taken takes taking use used uses using ingest* consum* = مصرف استفاده خور* بخور* میل رود | tast* = مزه* طعم چشید*
tasteless = بیمزه | teach* train* educat* = آموزش* | tear torn = پاره پارگی | tearing = پارهکننده
tell tells inform* explain* = بگو* گفت* اطلاع آگاه* | temporar* transient* = موقت* گذرا* | tender* = حساس* دردناک
terminat* finish* complet* end ended ending ends = پایان خاتمه تمام اتمام انتها | test tests tested testing = آزمایش* تست
theoretical = نظری | therefore hence thus = بنابراین پس | thicken* = ضخیم* غلیظ | thorough* = کامل دقیق
throb* pulsat* = ضربان* | throw = پرت انداخت* | tie tied ligat* = بست* لیگاتور گره | tilt* = خم* کج*
titrat* = تنظیم تیتر* تدریج | today = امروز | together = همراه هم باهم | toleran* resist* = مقاوم* | tolerat* = تحمل*
tomorrow = فردا | touch* = دست لمس* زد | transmi* transfer* = منتقل انتقال* | transparent = شفاف
transport* carry carries carried = منتقل* انتقال حمل برد* برند میبرد ببر* | travel* = سفر* | treat* therap* = درمان*
triangular = مثلثی | turn turns turned = چرخ* برگردان* بچرخ* جابهجا* غلت* | turn* rotat* = چرخ* بچرخ* برگردان*
twist* tors* = پیچ* چرخ* | twofold = دوبرابر | unconscious = بیهوش* | understand* understood = فهم* درک* متوجه
undress* = لباس درآور* | unplanned unwanted = ناخواسته | untie = باز | urgent = فوری اورژانسی | urinat* void* = ادرار*
useful* useless help* benefi* = مفید* کمک* فایده* سودمند | vaccinat* immuni* = واکسن* واکسینه* | valid* = معتبر* اعتبار
various several = چند* مختلف متعدد | vary varies = متفاوت فرق متغیر | verbal* = کلامی شفاهی | visib* = دید* مشهود رویت
volume = حجم | vomit* = استفراغ* تهوع بالا | wait* = منتظر* انتظار صبر | wake* awaken* = بیدار* | walk* = راه*
warm warming = گرم* | warn* = هشدار* | wash rins* clean* = شست* بشوی* شوی* تمیز* شور* نشوی* بشور* | water = آب
watery = آبکی | wean = قطع | wean* = جدا* | wear* worn = پوشید* بپوش* پوشند | weekend = آخر | weigh* = وزن*
wet = خیس مرطوب | whisper* = نجوا زمزمه | wipe wipes wiped = پاک* تمیز* | wish* want* = بخواه* خواه* خواست* مایل قصد
withdrawn = قطع خارج | work works worked working = کار* عمل اثر | wrap = پیچید* بپیچ*
wrongly incorrectly = اشتباه نادرست | wrote writ* = کتبی نوشت* بنویس* مکتوب | yawn = خمیازه | yellowish = زرد
yesterday = دیروز
cooperat* = همکاری* | naked = برهنه لخت
~avoid* refrain* abstain* = پرهیز* خودداری اجتناب بپرهیز* دوری
~give ~given ~giving ~gives ~administ* = ~تزریق ~دادن ~مصرف ~زدن بزنید ~تجویز ~دریافت
~take ~taken ~takes ~taking = ~گرفت* ~بگیر* ~طول ~کشد ~ببرید بردار* ~دریافت
~use ~used ~using ~user = ~کاربرد ~کار ~بکار ~ببرید | apply applied = بگذارید ~مالند
~last ~lasts ~lasting ~lasted = ~طول ~کشد کشیده ادامه ~دوام | ~last final = آخرین آخر واپسین نهایی
first initial* = نخستین اولین اولیه ابتدا آغازین | ~provided = ~شرط ~مشروط ~آنکه | maximum maximal* = حداکثر بیشترین بیشینه
minimum minimal = حداقل کمینه | least = حداقل | present presence = وجود حضور حاضر موجود
~absen* = نبود فقدان عدم غیاب ندارد ~غایب بدون | ~free = بدون ~رایگان | apart = فاصله جدا | against = برابر علیه ضد مقابل
surface* = سطح سطحی | area areas region* = ناحیه* منطقه* مناطق نواحی محل | place places site sites spot = جا جای محل مکان نقطه
part parts portion* section* = قسمت* بخش* قطعه* | term terms = مدت اصطلاح | syndrome* = سندرم* نشانگان
target* goal* aim aims aimed objective* = هدف* اهداف مطلوب | requir* ~need ~must = مستلزم نیازمند ~لازم ~باید ~احتیاج
make makes made making = ساخت* ساز* بساز* درست ~باعث ~وادار | bring brings brought = آور* آورد* بیاور* همراه
superior = بالا* زبرین | inferior = زیرین پایین* | acts acting action* activit* = اثر عمل فعالیت* کنش اقدام*
tip = نوک سر انتها | soon = ~محض ~همین | call calls = خبر تلفن صدا ~بخواهید | calls warrants need requires = ایجاب نیازمند نیاز
~let ~lets allow* = بگذارید اجازه | border* edge* verge brim margin* rim = کناره* لبه* مرز حاشیه*
total sum ~whole overall = مجموع کل جمع سرجمع تمام | case cases = مورد* موارد | wait* await* = صبر بمان* انتظار منتظر
overnight = شب ~طول | emergency emergencies = اضطراری اورژانس* | return* ~come ~comes ~coming = مراجعه بیا* ~آمدن ~برگرد* بازمی
suspect* suspicio* = احتمال ظنین گمان | appear* seem* look looks = نظر نماید ظاهر ~رسد | help* assist* aid aided = کمک* یاری مدد
space spaces = فضا* فاصله | tension stress = تنش* کشش استرس فشار* | ~pre = پیش
slow* steadi* = آرام آهسته* آهستگی کندی دیر تدریج | ~contact* exposure = ~برخورد* ~مواجهه | hour hours hourly = ساعت ساعته ساعتی
year* yearly annual* = سال سالانه سالی سالیانه | month months monthly = ماه ماهانه ماهی ماهه ماهیانه
week weeks weekly = هفته هفتگی هفتهای | day days daily = روز روزانه روزی شبانهروز شبانروز هرروز* روزمره
~leave leaves leaving left = ترک باقی بگذارید ~مانده | along = امتداد طول همراه راستای | already = پیش قبل ~هماکنون اکنون
mean means meaning = یعنی معنا* معنی* منظور | intake consumption consum* = مصرف دریافت خوردن
carry carries carrying carrier* = ناقل* حامل دارد ~همراه | temperature* ~feverish = تب تبش گرما داغ
period periods phase* course episode* cycle* = دوره* مرحله* فاز ~مدت سیکل چرخه*
episode* attack* bout bouts = حمله* نوبت* اپیزود* | visit* appointment* consult* = ویزیت* مراجعه ملاقات* نوبت* ~دیدار*
flat = صاف تخت مسطح | reason* cause* = دلیل* دلایل علت* علل | draw draws drawn drawing sampl* = بکشید کشید* نمونه* گرفته ~بگیرید
trough = دره پیش | ~asymptomatic = بیعلامت ~علامت بدون
itself themselves yourself himself = خود خودش خودشان خودتان خودبهخود ~شخصا | palsy = فلج* | angle* = زاویه* گوشه
form forms type types kind kinds version* variet* = نوع* شکل* گونه* انواع
end ends tip terminal* terminus = انتها* سر آخر پایان* ته | plain simple simpl* ordinary = ساده معمولی
session* = جلسه* جلسات نوبت* | steady constant* fixed = ثابت یکنواخت پیوسته | cerebral = مغز* | charcoal coal = زغال*
running run runs = جاری جریان دو دویدن ~انفوزیون | therap* treatment* = ~دوره ~مداوا
ask asks asked request* = بخواه* خواست* درخواست* تقاضا* | rest rests resting = آرام ~آسوده
recommend* advis* advice suggest* = پیشنهاد* بهتر نظر توصیه* | repeat* again = مجدد* تکرار* باز | film films = فیلم* عکس* لایه
~alone ~only solely single = فقط تنها صرفا تک یک | degree degrees = درجه* | born birth* = متولد تولد* ~دنیا
~premature ~preterm precocious = زودرس* زودهنگام زودتر | plenty abundant* lots copious* = فراوان* زیاد بسیار خیلی
bolus* = یکجا بولوس* | infection* infect* = آلوده* | ~lasting ~persist* continu* ~ongoing = ادامه پایدار ~دوام مداوم ~تداوم
result* ensu* due = حاصل ناشی نتیجه* | alternativ* replac* substitut* = جایگزین* جانشین* بجای عوض
~become* ~becam* ~get ~gets ~getting = ~شدن ~شود ~گردد | peak* = اوج قله پیک بیشترین
contracept* = جلوگیری ضدبارداری ضدحاملگی پیشگیری | many = بسیاری خیلی زیادی متعدد
plus additional* addition = علاوه اضافه افزون | prepar* ready = آماده* تهیه تدارک | see sees seen = مراجعه ویزیت
quarter* = چهارم ربع | ~impair* ~failure dysfunction* = نارسا* اختلال* مختل* ناتوان*
consider* ~deem* ~count = تلقی شمار* ~بدانید | inferior* lower ~beneath ~underneath below = زیر پایین*
swallow* = خورده فرو ببلع* | overdose* = بیشمصرف* اوردوز ~مسموم* | effect* ~impact* = اثر* آثار تاثیر* عوارض
near nearby close beside* adjacent next = کنار مجاور* نزدیک* پهلو* | prefer* ~choice = ترجیح* بهتر ~انتخاب اولویت
reduc* lower* lessen* decreas* = کم کاهش* بکاهید | begin* start* = نخست | index indice* indicator* = شاخص* نمایه
thick* = ضخامت* | develop* = ~شود ~پدید* | large great* extensive vast = بزرگ* وسیع* گسترده* زیاد عظیم
cut cuts cutting trim* = ببرید برید* بریدگی* برش* کوتاه قطع | circulat* = گردش جریان | start* commenc* = ~بدهید
malnourish* malnutrit* = سوءتغذیه بدتغذیه | clear* clearance = پاک* دفع روشن پاکسازی زدود* | fraction = کسر
blockade block* = مهار* مسدود* انسداد* سد | store stores stored storage = انبار* نگهداری ذخیره*
much far quite very = بسیار خیلی زیاد | saturat* = اشباع* سیر | remission* = بهبودی فروکش خاموشی | across = سراسر عرض
limit* restrict* = محدود* سقف حد مرز | booster* = یادآور* تقویتی | measur* ~check* ~test* = بسنج* سنج* ~گرفت* اندازه* ~آزمایش
measure measures ~step ~steps action* = اقدام* تدبیر* تدابیر گام* | sick ill ailing = بیمار* مریض* ناخوش* بدحال* ~تهوع بد
equivalent correspond* = معادل* برابر همارز* مطابق | diameter* = قطر* پهنا | set sets = تنظیم ست مجموعه
push pushing strain* = ~زور فشار* | exchang* swap* = تعویض* عوض مبادله* تبادل*
~chance* probabilit* odds likelihood = احتمال* شانس* بخت | worn ~wear ~wears = ~استفاده
feed* ~nurs* = شیر شیردهی تغذیه* بخوران* | range* = محدوده* دامنه* بازه | value* worth = ارزش* مقدار مقادیر
though although albeit = هرچند گرچه اگرچه ~باوجود | ratio* proportion* = نسبت* | access* = دسترس*
straight* = راست مستقیم* یکراست | direct* = مستقیم* یکراست | sac sacs pouch* = کیسه*
~remain* left residual residue rest = باقی* مانده* بقیه ~میماند | establish* set = برقرار* تثبیت* مستقر*
lateral* ~side = پهلو* کناری جانبی | anyone anybody somebody someone whoever = کسی کس هرکس هرکسی
~few fewer several couple = چند* اندک* معدود* | distal = انتهایی دور*
movement* motion* move moves moving = حرکت* جنب* تکان* ~بروید | review* revis* = بازنگری* مرور بازبینی* ~ویزیت
number* = شماره* عدد* تعداد ~شمار | insert* = فرو داخل ~بفرستید کارگذار* | ~tell ~told ~telling = ~گفته ~خبر* ~بگویید
myocardi* = قلب* میوکارد* | packed compress* = فشرده* فشار* | ejection = جهشی تخلیه
~lack* deficien* shortage = کمبود* نقص* فقدان ندارد | follow* = پیگیری* پیروی ~رعایت | settle* subsid* abat* = فروکش* آرام نشست*
~none ~nothing ~nobody ~neither nowhere = هیچ هیچیک هیچکس هیچکدام هیچگاه ~چیزی | limb limbs = دست پا
~spontaneous* = خودبهخود* خودبخود* خودجوش | tap taps = شیر کشیدن | ~hardly ~barely ~little ~scarcely = چندانی بهسختی اندک* ناچیز
state states status condition* = وضعیت* وضع حالت* شرایط ~حال | midline = وسط میانی | defect* = نقص* نقایص عیب* | unlike = برخلاف
~intact = سالم دستنخورده پاره | apnea = وقفه آپنه | favor* ~suit* = ~نفع مساعد* موافق مطلوب
precipitat* trigger* provok* = برانگیز* تشدید رسوب* ~محرک | bod* = اجسام جسم تن بدن* | crisis crises = بحران*
regain* recover* = بازیاب* ~جبران بازگشت | fill* = پرشدگی پر پرکردن
linked bound attached associat* relat* = وابسته* مرتبط* همراه* مربوط ارتباط* رابطه | heavy heavily = زیاد شدید سنگین*
reassess* recheck* retest* = ارزیابی مجدد* بازبینی | preferable = بهتر* بهترین | earl* = زودتر زود*
respons* respond* = جواب* واکنش* | threat* = تهدید* خطر* | schedul* program* plan plans planned = برنامه* نوبت جدول
current* present now nowadays = فعلی فعلا اکنون کنونی جریان حاضر | others other another = دیگر* سایر بقیه
basal base baseline = پایه* قاعده* | pair pairs paired couple couples = جفت زوج* | grade* rating = درجه* رتبه*
perfus* = خونرسانی پرفیوژن | relief reliev* eas* = تسکین* آرام* برطرف رفع کاستن | released let = رها* ~آزاد
surveillance monitor* watch* = پایش* مراقب* ~نظر کنترل* نظارت* | segment* = قطعه* بخش*
concept* conceiv* = لقاح* آبستن* ~باردار* | source* origin* = منبع منابع منشا* خاستگاه* مبدا
however nevertheless ~still yet = ~حال بااینحال هنوز همچنان ولی اما
general* usually normal* commonly = معمولا عموما اغلب معمول | split* ~divid* = تقسیم شکاف* دوپاره دونیم
massive* = شدید* عظیم انبوه وسیع* | occasion* time times = بار دفعه* مرتبه* نوبت* موقع | ~rule ~ruled = قاعده* قانون* رد
suitab* = ~شایسته | record* note noted notes writ* = یادداشت* ثبت* | supply supplied = ~تهیه ~عرضه | reading* = عدد قرائت*
formula = شیرخشک* فرمول | reasonabl* sensibl* rational* = منطقی* معقول* عاقلانه* | displac* dislocat* = جابهجا* دررفت* ~جابجا*
~confined = محدود* منحصر | distance* = فاصله* مسافت* | bedside = بالین* ~تخت کنار | ~unlikely improbabl* = بعید نامحتمل ~احتمال
exert* effort* = فعالیت* تقلا تلاش* کوشش* | casualt* victim* = مصدوم* قربانی* آسیبدیده* | thaw* melt* = ذوب* آب یخزدا* باز
intoleran* = عدم ~تحمل | ever = تاکنون هرگز ~حال | incubat* = کمون نهفتگی | repellent* repel* = دافع* دور
series = سری مجموعه سلسله | reconstitut* = آماده حل ساخته | instil* ~drip = بچکان* چکان* بریزید | ~undercook* = نیمپز نپخته خام
cook* = پخت* بپز* پزد پزید پزند آشپز* | raw = خام نپخته | aspect* = جنبه* سطح ~لحاظ | monday = دوشنبه | tuesday = سهشنبه
wednesday = چهارشنبه | thursday = پنجشنبه | friday = جمعه | saturday = شنبه | sunday = یکشنبه | donat* = اهدا | patent = باز
ray rays = اشعه* پرتو* عکس | orifice* opening* aperture* = دهانه* سوراخ* روزنه* منفذ* منافذ
diffusion diffus* = انتشار* پخش منتشر | barrier* = سد* مانع* موانع | rehabilitat* = بازتوان* توانبخش* | card cards = کارت*
digit digits digital = انگشت* رقم* | arrang* = ترتیب ~قرار هماهنگ* تدارک | structur* = ساختار* ساختمان*
wast* atroph* = تحلیل* لاغری هدر ~تلف* آتروفی* | lifetime lifelong = عمر مادامالعمر همیشگی
~spare ~spares sparing = حفظ* یدکی ~مصون | dying terminal = احتضار محتضر* ~مرگ | sequen* = توالی* ترتیب* پیاپی متوالی*
deflat* = خالی* ~باد | inflat* = پرباد باد | explanation explain* = توضیح* شرح | mirror* = آینه* آیینه* | threshold* = آستانه*
say says said saying state states = گوید* گفت* بگو* اظهار* | midday noon = ظهر* | sip sips = جرعه* | olive* = زیتون*
bedridden bedbound = بستری ~زمینگیر* | pen pens = قلم* | going go goes went gone = رفت* رود بروید ~روید
blow blows = فوت* ضربه* بدم* | lumen* = مجرا* | degenerat* = تخریب* تحلیل دژنراسیون* انحطاط* | storm* = طوفان* توفان*
sens* = حس* احساس* | ovulat* = تخمکگذاری ~تخمک* | cumulativ* = تجمعی* انباشته* مجموع
anything something thing things = چیز* کار* | dial clock = عقربه* ساعت* تنظیم | pad pads = پد* بالشتک*
stump = باقیمانده ته ~مانده | search* seek* = جستوجو* جستجو* دنبال | according accordance basis = اساس طبق مطابق حسب برحسب مبنا*
complex* = پیچیده* مجموعه کمپلکس | tall height = بلند* قد | coagul* clotting = انعقاد* لخته* | public = عمومی همگان* مردم
collaps* = روهمخوابید* فرورو* فرو کلاپس | restor* = بازگرد* برقرار* بازگشت احیا* | issu* = صادر* ~مسئله
among amongst = میان بین | alternat* = یکدرمیان متناوب* ~تناوب | penetrat* = نافذ* نفوذ* فرو | extent = میزان حد گستره* وسعت*
categor* class = دسته* رده* گروه* طبقه* | suspension = سوسپانسیون شربت* | invad* invasi* = تهاجم* حمله* نفوذ*
bare = برهنه* لخت | outbreak* epidemic* = شیوع همهگیر* اپیدمی* | power* = قدرت* توان نیرو* برق | genital* = تناسلی*
~afebrile = بیتب ~تب | jab jabs shot shots = آمپول* تزریق واکسن | bulg* protru* prominen* = برآمد* برجست* بیرونزد*
convenien* = راحت* مناسب* آسان* | send* sent = بفرست* فرست* ارسال* ~بفرستید | readily eas* = راحت* آسان* بهراحتی بهآسانی سهولت
supervis* = نظارت* ~زیرنظر سرپرست* | counsel* advi* = مشاوره* مشاور* راهنما* | rural = روستا* | batch* = سری دسته*
species = گونه* | machin* = دستگاه* ماشین* | incarcerat* = گیر* مختنق* محبوس* | retract* ~withdraw* = جمع عقب پس
object objects = شیء اشیا* جسم چیز* | scene* = صحنه* محل | maturit* matur* = بلوغ* رسید* کامل
anatom* = تشریح* آناتوم* کالبدشناختی | bubbl* = حباب* | fasten* buckle* = ببندید بستن | nourish* nutri* = تغذیه* مغذی غذایی
daytime = روز | moisten* wet* = مرطوب* خیس* نمناک* تر | core = مرکز* هسته* | seat = صندلی* بنشان* | zero = صفر
trivial* negligibl* = جزئی* ناچیز* بیاهمیت | fit fits fitted fitting = اندازه برازش متناسب تشنج
vary varia* ranges = متغیر* متفاوت* | predominat* dominat* outnumber* = غالب* غلبه چیره* | intrinsic = داخلی ذاتی درونی
copy copies = نسخه* کپی* | drunk = مست ~نوشیده | teeth* = دندان* | cleft* = شکاف*
tendenc* tend tends prone = گرایش* تمایل* مستعد* استعداد | try trying tried attempt* = امتحان* تلاش* سعی اقدام* بکوش* ~آزمود*
proceed* continue = ~بروید ادامه پیش | territor* = قلمرو* ناحیه* | horn* = شاخ | frail* = نحیف* ضعیف* شکننده* ناتوان*
agent agents = عامل* عوامل ماده* مواد دارو* | strik* = برخورد* ضربه* بزند | bit piece* bits = تکه* قطعه* ذره* کمی
quit* ~stop ~give = ترک* | restrain* = مهار* ~مقید | silen* quiet* = سکوت* ساکت* خاموش* بیصدا
wrong* error* = اشتباه* غلط* نادرست* | here = اینجا | affinity = میل تمایل | content contents = محتوا* محتویات مقدار میزان
dive* diving = غواص* شیرجه* | tire tires tiring = خسته* | snack* = میانوعده* تنقلات | scoop* = پیمانه*
facing face = روبه* مواجه* | dispens* = تحویل* نسخهپیچ* | ~omit* ~skip = حذف* ~نخورید ~جا
paus* ~interrupt* = مکث* وقفه* قطع توقف* | whether = آیا | double* twofold = مضاعف برابر
whenever wherever = هرگاه هروقت هرجا ~زمان | route* ~way* path = راه* مسیر* روش* | option* choice* = گزینه* انتخاب*
vivid* = زنده* روشن | silent* = بیعلامت | explor* investigat* = کاوش* بررسی* کشف* ~جستوجو* | demand* = تقاضا* ~خواست
relat* = مربوط* | acuity sharpness = حدت تیزبینی ~دید | declar* announc* = اعلام* اعلان | fluctuat* = نوسان* متغیر*
critical* = بحرانی* حیاتی* وخیم | airway* = ~راه | ~circulat* = ~خون | abilit* = قادر توان* | absolute* = مطلق* کاملا
accident* inadvertent* = تصادفی سهوا ناخواسته اتفاقی | accomplish* achiev* attain* = موفق* | accustom* habituat* used = عادت*
acquir* contract* catch = کسب اکتساب* ابتلا مبتلا | activat* = روشن | actual* real really true = واقع* | addition* = ضمنا افزون
adequa* enough suffic* = کفایت* کافی بسنده | stuck = چسب* بچسب* | adjacen* neighbor* border* = مجاور* | advance* = پیشرفت* جلو
advantag* benefit* merit = سود* فایده* برتری | fear fright* = ترس* هراس* بیم وحشت | afternoon = عصر بعدازظهر
aggressiv* violent* = تهاجمی | alarm alert = هشدار* زنگ | analys* analyz* = تحلیل* تجزیه | anticipat* expect* = انتظار* پیشبینی*
appearance look looks = نما | approach* = نزدیک* | appropriat* proper* suitabl* = صحیح
approxima* roughly around nearly about = حدودا حدود تقریبا کمابیش کموبیش نزدیک قریب | assembl* gather* collect* = جمع* گرد
assault* abuse = تجاوز* آزار* | associat* accompan* = توام مرتبط* رابطه | assume presum* suppos* = فرض* احتمالا گمان*
ensure guarantee* certif* = اطمینان* تضمین* مطمئن* مراقب* حتما | effort* endeavor* = تلاش* سعی اقدام | authori* = مجوز* اجازه*
averag* = میانگین متوسط معمولی | expect* = منتظر* | conscious* = آگاه* مطلع* باخبر | balanc* equilibri* = تعادل*
ban banned = ممنوع* منع* | base ground* found = اساس پایه* | bath bathe shower* = شستوشو
below under ~underneath beneath = زیر زیرین پایین* تحت | also = ضمنا بهعلاوه همچنین علاوه
beyond past exceed* = فراتر آنسوی گذشت* | fault = تقصیر* مقصر* سرزنش* | mix = آمیخت* | bother* trouble* = اذیت | bridge = پل
brief short momentar* = کوتاه* مختصر* گذرا* لحظهای | bright* = روشن* | broad wide extensiv* = وسیع* گسترده* پهن*
bulk bulky = حجیم* انبوه عمده | burn = بسوز* سوخت* سوزان* | buy buying purchas* = خرید* بخرید | comput* = محاسبه* حساب
calm = ساکت | capaci* = گنجایش* ظرفیت* | care tend = مراقبت* رسیدگی پرستار* | catch = بچسب* | central* = وسط* میانی
certain* definit* = قطعی* حتما مسلم* معین مشخص یقین* | challeng* = دشوار* | shift = تغییر* عوض
characteri* featur* = ویژگی* بارز* تیپیک شاخص | chat convers* talk discuss* = گفتوگو* صحبت* مطرح
check inspect* examin* = وارسی بررسی* معاینه* چک* کنترل* ببینید | happy please = خوشحال* خوش | close = دقیق* | cold = سرما*
collaborat* cooperat* = همکار* | combin* = توام مرکب | comfort* = آسوده* | command* order instruct* = دستور* فرمان* سفارش
common* widespread preval* = شایع* رایج* فراوان* | compact* densit* = متراکم* فشرده* تراکم* | compensat* offset* = جبران*
grumbl* = شکایت* | complet* finish* = کامل* تکمیل* | complicat* intricat* = پیچیده*
compos* consist* made = تشکیل* ساخته مرکب ترکیب | comprehen* = درک* فهم* | compress* squeez* squash* = فشار* فشرد* بفشار* له
compuls* obligat* mandator* = الزامی واجب اجبار* وادار* | concentrat* focus = کانون* تغلیظ*
concern* worry anxious* = نگران* دلواپس* مضطرب* | concern* regard* about relate = مربوط درباره پیرامون مورد
condition* circumstance* situation* context setting* = شرایط شرط وضعیت* موقعیت* | conduct* = رفتار* انجام
confid* = اعتماد* محرمانه* اطمینان* | confirm* corroborat* = تایید* مسجل* قطعی*
conflict* contradict* inconsisten* = تعارض* متناقض* اختلاف
connect* link attach* join = متصل* اتصال* وصل* پیوند* ارتباط* مرتبط* پیوسته | consecutiv* success* = متوالی* پیاپی
consent* agree = موافق* رضایت* | conserv* = محافظهکار* نگهدار* | consider* = توجه سنجید*
considerabl* substantial* remarkab* marked* = چشمگیر* زیاد عمده* بارز* بسیار توجه
consisten* constant* ~uniform* = ثابت* یکسان* یکنواخت* همواره پیوسته هماهنگ* | contact* reach = تماس* برخورد* ارتباط
contain* includ* compris* = حاوی دارا* شامل* | contaminat* pollut* soil = آلوده* آلودگی* | contin* = تداوم* پیوسته ادامه* همچنان
contrast* opposit* revers* invers* = برعکس معکوس* برخلاف وارون* عکس مقابل | convert* transform* turn = تبدیل* تغییر*
correct* amend rectif* = اصلاح* تصحیح* رفع | correspond* match = مطابق* منطبق* متناسب* تطابق* جور
cover wrap = پوشش* بپوشان* پوشاند* روکش* | fissur* = ترک* شکاف* درز* | create generat* form = خلق تولید* ایجاد* پدید*
crucial* vital key = حیاتی* مهم* اساسی | cry weep = اشک* | cultivat* grow = کشت* رشد* | current* = جاری امروزی رایج
curve bend bent = خمید* انحنا* منحنی* | suspend* = آویزان* | dark = پررنگ | dead deceas* = مرده* درگذشت* فوت
declin* deteriorat* = افت* نزول* زوال وخیم* | define = مشخص* معین | deliberat* intention* purpos* = عمد* قصد منظور
deliver* convey* transmi* = تحویل* رساند* انتقال* منتقل برسان* | deliver* = زایید* | depart* = حرکت ترک | depend* = متکی تابع
deposit* = رسوب* سپرده* | origin* = ناشی | desire wish want = میل تمایل* خواست* بخواه* خواه* هوس | detail* = مفصل تفصیل
detect* discover* identif* spot = کشف* شناسایی* یافت* تشخیص پی | develop* = تکامل* رشد*
device appliance* gadget* = دستگاه* وسیله* ابزار* وسایل | differ* = اختلاف* متغیر | challeng* = سخت* مشکل* | dilute thin = آبکی
direct* guide steer = هدایت* راهنما* جهت* | disconnect* detach* separat* = جدا* قطع* گسست*
~discontinu* quit = قطع* متوقف* کنار ترک* | discret* separat* = مجزا* جدا* | disguis* mask = پنهان* بپوشان* پوشاند* پنهان
disobe* violat* breach* = نقض* تخلف* | dispers* scatter* spread* = پراکنده* پخش* | dispos* discard* = دورانداخت*
distress* suffer* = رنج* عذاب* زجر* دیسترس | distribut* = توزیع* پخش* | divide split partition* = تقسیم* بخش* قسمت*
document* record* regist* = ثبت* مستند* سند اسناد یادداشت* | drain empty = خالی* میریزد
dress cloth = بپوشان* پوشید* پانسمان* لباس* | drive = براند* | ease = تسهیل* | effect* efficien* = کارا* کارآمد* اثربخش* موثر
eligib* qualif* entitl* = واجد* حق | emphasi* stress* = تکیه
encounter* meet met face confront* = مواجه* روبهرو* برخورد* ملاقات* | encourag* motivat* = تشویق* انگیزه*
withstand* bear = تحمل* تاب* | enhanc* boost strengthen* reinforc* = تقویت* نیرومند* افزایش*
enlarg* expand* = متورم گسترش* وسعت | enter penetrat* = وارد* ورود* بهدرون نفوذ* داخل
entire ~whole complet* = سراسر* کاملا کل درسته | equal even = برابر* مساوی* یکسان* | especial* = بهویژه بهخصوص
eventual* ultimat* = سرانجام عاقبت نهایت | exceed* surpass* = تجاوز* فراتر* بیش بگذر* | excess* = مازاد
~exclud* ~except* = مستثنا* استثنا* کنار | ~exclusiv* sole = صرفا انحصاری* فقط تنها | exist = وجود* موجود*
expand* swell enlarg* = گسترش* متورم* حجیم | express* = بیان* | extrem* = شدید* بسیار* نهایت | familiar* = آشنا*
fasten* tie bind = ببند* بست* محکم | fill = انباشت* | find found = پیدا* بیاب* | fine = نازک* | finger* = لمس
firm solid = محکم* استوار* سفت* سخت* | fix secure = ثابت* محکم* تعمیر* بچسبان* درست | flow stream* = جاری* جریان* روان
fly flies flying = پرواز* بپرد بپرید | forecast* foresee* = پیشبینی* | ~forget* = ازیاد یاد* | formal* offici* = رسمی*
former* previous* = پیشین سابق* قبلی | formul* = تنظیم* فرمول* | fulfil* meet satisf* = برآورد* دارا* | fully = کامل*
further* = بیشتر دیگر مجدد* | gain obtain* acquir* = بهدست کسب* بهره* | general* ~universal* = کلی عمومی* همگانی سراسری جهانی
giant huge = عظیم* بسیار* غول* | guard = نگهبان* محافظت* | handle = برخورد* رسیدگی دسته* جابهجا | hate detest* = نفرت*
health* = سلامت* بهداشت* سالم* تندرست* | hear heard hearing listen* = شنید* شنو* گوش | hope = امید* | horizont* = افقی* سطح
ideal = بهینه* مطلوب* | identical* ~same = یکسان* همان مشابه | imagin* = خیال*
immedia* instant* = فوری* بیدرنگ درجا آنی فورا بلافاصله | improv* = پیشرفت* | includ* = ازجمله جمله | indicat* = حاکی* لازم
inform* notify = مطلع* باخبر* خبر* | injure injury wound = زخمی* مجروح* آسیبدیده* صدمه* جراحت* مصدوم*
instruct* teach = دستور* آموزش* راهنمایی* یاد* بیاموز* | intend* = بخواه* درنظر | interfer* interven* = مداخله* تداخل* اختلال
intermedia* = میانی* واسط* بینابینی متوسط | interrog* question* = سوال* پرسید* پرسش* پرسند | intersect* cross = تقاطع* متقاطع* قطع
intoxicat* drunk = مست مسموم* | attack* = هجوم* تهاجم* | invert* revers* = وارونه* معکوس* برگردان*
investigat* probe explor* = بررسی* رسیدگی* | invite = دعوت* فراخوان* | issue = موضوع | jump twitch* = پرش* پرید* بپرد بپرید تکان* جهش
journey* trip = سفر* | judge = تشخیص* | ~keep ~kept keeping retain* maintain* ~preserv* = نگهدار* حفظ* نگاه نگه نگهداشت*
kill murder* homicid* = کشت* میکشد | know knowledge* = بدان* دانست* آگاهی* میداند آشنا*
~lack shortag* = نبود* فقر فاقد* کمیاب* | ~last = بهدرازا پایا* | lead = هدایت*
lengthen* extend* = دراز* امتداد* تمدید* طولانی* | like = شبیه* مانند* مثل | bound = محدود* مرز* حد | link = رابطه* حلقه
locate situat* = واقع* قرار* موقعیت* جایگاه* | long = دراز* | loose = گشاد* لق* سست* | major main chief = بزرگ
manage administ* = اداره* مدیریت* رسیدگی* مهار* | manufactur* produc* = تولید* سازنده* ساخت* | mark = نشانه* | mass = انبوه* جرم
repair* fix = تعمیر* ترمیم* اصلاح* | mention* refer cite = ذکر* اشاره* یاد* نام | metabol* = متابولیسم | migrat* = مهاجر* کوچ
~miss = ازدست | mistak* error wrong = اشتباه* خطا* غلط* لغزش | mix = درهم | mobile = همراه | modern* = امروزی* | modify = اصلاح*
monitor* supervis* observ* watch = پایش* نظارت* تحت زیرنظر کنترل*
mostly mainly chiefly predomin* primar* = بیشتر عمدتا غالبا اغلب | mount = نصب* سوار*
multipl* = تکثیر* ضرب چندین متعدد* چندگانه | taper = باریک* تنگ* | native = محلی* ذاتی
necess* essential* indispens* = ضروری* ناگزیر* الزامی* واجب لازم* | need = محتاج* | neutral* = خنثی*
normal* ordinar* usual regular* = عادی* معمولی* نرمال* طبیعی* | notice = آگهی* | nourish* feed fed = غذا* خوراند* بخوران* شیر
nurse care = مراقبت* شیردهی | object* = مخالف* | observ* = رعایت | obvious* = پیداست | occasional* sometimes = گهگاه
occur = رویداد* | offer provid* present* = عرضه* ارائه* پیشنهاد* فراهم* تامین* دعوت | ongoing = درجریان | ~open = گشود*
operat* = بهکار کارکرد* جراحی* | opinion* view = نظر* رای | order = ترتیب* | organi* arrang* = سازمان* منظم* ترتیب* برگزار*
original* = اولیه اصل ابتدا | otherwis* = وگرنه | ~overlook* ~miss = نادیده ازقلم قلم | own owned belong* = صاحب* دارا*
pack = انباشته* فشرده* | partial* = نیمه* جزئی* | particular* specif* = خاص* بهخصوص ویژه* مشخص* معین | pass = سپری* بگذر* قبول
pay paid paying payment* = پول | scale = پوست* | perfect* = کامل* | perform* = اجرا* عملکرد*
permanent* = همیشگی* ماندگار* پایدار* | allow let = مجاز* جایز | person* individ* = شخصی* فردی* خصوصی
physic* = بدنی* فیزیکی* جسمی* | place position* put = قرار* بخوابان* خوابان* | play = بازی* نقش* | please = لطفا
~poor = نامناسب* فقر | positiv* = مثبت* | possib* feasib* potential* = ممکن* شدنی امکانپذیر* بالقوه* احتمالی* | pour = میریزد
power strong* force = نیرومند* پرقدرت* قوی* توان* محکم* | practic* = تمرین* عملی* | prepar* = مهیا* | prescri* = نسخه* بنویس*
present* = حاضر* حضور* موجود* | press depress* = فشار* بفشار* فشرد*
~prevent* ~avoid = پیشگیری* بازدار* جلوگیری* جلوی اجتناب* جلو | previous* prior = پیشتر قبلا سابق* | proceed* = اقدام
process* = روند* زائده* | produc* yield = تولید* محصول* بازده* | progress* advanc* = جلو* | eviden* = مدرک* شواهد اثبات* گواه*
propos* = پیشنهاد* مطرح* حاکی | ~protect* shield* guard = حفاظت* محافظت* حفظ* مصون* ایمن* | prove = معلوم
provid* supply = فراهم* مهیا* | provision* temporar* = موقت* تدارک* | public* = عموم* همگانی* انتشار* | drag = کشش*
pulse = تپش* | pure = خالص* ناب پاک* | push = بران* بفشار* | quick fast rapid = زود* بهسرعت | random* = اتفاقی* نامنظم
rapid = سرعت | ~rare = کمیاب* بهندرت | arrive = دسترس | react = واکنش* پاسخ* | real = حقیقی* | recall* = بهیاد فراخوان*
receiv* = تحویل | recent* = اخیر* بهتازگی تازگی | recogni* identif* = شناخت* تشخیص* تمیز
recover* heal convalesc* = بهبود* شفا التیام* بازیاب* خوب | recreat* = تفریح*
reduce diminish* lessen* minimi* = کاست* بکاه* میکاهد | refer = معرفی* مراجعه* | reflect* = بازتاب* تامل*
~refuse declin* ~deny = امتناع* نپذیرفت* خودداری* انکار* نه | regulat* adjust* = تنظیم* منظم*
releas* ~free = آزاد* رها* ترشح* مرخص* | reliab* trust = قابلاعتماد مطمئن* معتبر* اعتماد* | stay = باقیمانده* همچنان باقی
remind* remember* = بهیاد* یاد* بهخاطر* خاطر* | remote distan* = دور* فاصله* | remove take = درآور* جدا* رفع* زدود*
repeat* = مکرر* | reply = پاسخ* جواب* | report* = خبر* | represent* = نشان* | reproduc* = تکثیر* | request* = خواهش*
rescue save = نجات* امداد* ذخیره* | reserv* = ذخیره* رزرو* | withstand* = مقاوم* | resolv* = حل فروکش* | respectiv* = ترتیب
rest = آسود* | restor* = بازساز* | constrain* = محدود* | resume restart* = ازسرگیری* ازسر | revert* = برگشت*
reveal* show disclos* = آشکار* نشان* نمایان* فاش* | wealth* = غنی* | rid eliminat* = خلاص* رها* | correct* = راست
rise rises rising rose = برخاست* برخیز* صعود* | ~danger* ~hazard* = خطر* | roll = غلت* بغلت* بچرخ* چرخ* لول*
routin* = روزمره روال روتین* عادی* معمول* | safe secure = بیخطر* امن* سالم مطمئن | satisf* = رضایت*
say tell told = بگو* گفت* گوی* | screen* = غربال* صفحه* پرده* | seal = مهر* محکم* | search* = گشت* بگرد*
seat sit = بنشین* نشست* صندلی* | secret* = سری | fasten* = ثابت* امن* ایمن* | see = نگاه*
seek sought = جویا* بخواه* جست* بجو* دنبال* | seem = بهنظر | select* choose = برگزید* برگزین* | sense = معقول*
sensitiv* = ظریف* | separat* = تفکیک* | serious* grave severe = سخت* | serve = خدمت* سرو*
shake trembl* shiver* quiver* = لرز* تکان* | shape = فرم* | share = تقسیم* درمیان* | sharp = تند* حاد | shoot shot = شلیک* تیر
show exhibit* display* = نمایش* نشان* نمایان* بروز* | ~shut = تعطیل* | sign = علامت*
signif* = معنادار* مهم* چشمگیر* بارز* حاکی* | simple simply ease easy = ساده* آسان* | size = ابعاد
~skip = ازقلم جاانداز* پرید* | slide slip = بلغز* | slight* = جزئی* اندک* مختصر* کمی ناچیز*
slow gradual* = آهسته* کمکم بهتدریج یواش آرام* | smooth* = هموار* صاف* نرم* روان | soft = ملایم* | solid = توپر*
sound = صدا* سالم* بهنظر صوت* | source = سرچشمه* | speak = سخن* گفت* | specif* = تخصصی* | spot = متوجه
stabil* ~stable = پایدار* ثبات* تثبیت* باثبات* | stand = برخاست* | launch* = شروع* آغاز* | state = بیان* | stay = اقامت* بمان*
stem = ناشی* ساقه* | step = قدم* مرحله* پله* | stick sticky = چوب* | ~stop = ایست* بایست* | strength* = قدرت* نیرو* استحکام*
stress* = استرس* فشار* تنش* | strip = باریکه* لخت* | study = بررسی* | subsequen* next follow* = بعدی* سپس بعدا بعد
suck = مک* بمک* | suffer* = دچار* | suit = مناسب* | suppor* = تکیه* حمایت* پشتیبانی* حفظ* | suppos* = قرار | sure = حتما
surround* = پیرامون دورتادور | ~surviv* = جان نجات* باقی | sustain* = پایدار* مداوم* تحمل* | swing = تاب* نوسان*
switch* = کلید* روشن خاموش | temper* = خلق* | tend = معمولا* | test = محک* بیازما* آزمون* آزمود* | thick = پرپشت | thin = باریک*
think thought = گمان* | throw = بینداز* | tight = چسبان* | tortur* = شکنجه* | total = جمعا سراسر | trace = اثر | train = تمرین*
transfer* move = منتقل* جابهجا* انتقال* | transien* = گذرا* موقت* | transmi* pass spread* = سرایت* منتقل* انتقال*
transport* = جابهجا* | treat cure = معالجه* درمان* علاج* | trim = هرس* | troubl* = دردسر* مشکل* گرفتار*
turn = بگردان* پیچید* نوبت* | classic* = کلاسیک* معمول* نوعی* شاخص* | ~understand* = بفهم* | unit = واحد* یکی* | value = قدر*
vertic* = عمودی* قائم* | walk stroll* = قدم* پیاده* | warn caution* alert = هشدار* آگاه* | watch = ساعت | weak = سست* ناتوان*
~wear = ساییدگی* فرسود* پوش* | will willing* = مایل* حاضر* تمایل* داوطلب* | worthy = ارزش* | yield = میدهد*
ache sore tender* hurt = درد* حساس* | intra inside within = داخل درون میان | between = میان | anti against = ضد آنتی
precis* exact* = دقیق* دقت | adverse = نامطلوب ناخواسته | analog* = مشابه آنالوگ* | attitude* = نگرش* برخورد | attract* = جذاب*
basic fundamental* = پایه* بنیادی* اساسی | communicat* = ارتباط* گفتوگو* | comply complies = پایبند* رعایت تمکین
construct* = ساخت* سازه* | contribut* = سهم* نقش* دخیل* | controvers* debate* = بحثبرانگیز مناقشه* اختلافنظر
coordinat* = هماهنگ* | decid* determin* = تصمیم* تعیین* مشخص مصمم | defens* defend* = دفاع* | demonstrat* = اثبات
design* = طراحی* طرح* | digest* = هضم* گوارش* | disabl* disabilit* = ناتوان* معلول* | economic* = اقتصاد* | educat* = تحصیل*
environment* = محیط* | evaluat* apprais* = ارزیابی* ارزشیابی بررسی | experienc* = تجربه* دچار*
expert* skill* = کارشناس* متخصص* مهارت* ماهر* خبره | facilitat* = تسهیل* آسان* | focus* = تمرکز* متمرکز* کانون*
implement* = اجرا* پیاده* | install* = نصب* تعبیه* | interest* = علاقه* جالب* | job jobs profession* career* = شغل* حرفه* پیشه
learn* = یادگیر* آموخت* بیاموز* فراگیر* | mind = ذهن* روان | nature = ماهیت* طبیعت* سرشت | opportunit* = فرصت*
private* = خصوصی* خلوت | qualit* = کیفی | realiz* realis* = متوجه* دریافت* | relevan* pertinen* = مرتبط* مربوط*
similar* = همسان* یکسان | sad sadness = غمگین* اندوه* غم* | surpris* = غافلگیر* نامنتظره غیرمنتظره | translat* = ترجمه* برگردان*
trust* = اعتماد*
side sides sided = ~سمت جانب | room = اتاق* | ~leg ~legs = پای پاها | feel = ~حال | rate = ~تعداد ~ضربان | ~line = ~مسیر ~وریدی
theatre theater = اتاق | overdose = ~مصرف | ~inhal* = ~افشانه ~اسپری | deliver* = ~داده ~دنیا | run runs = ~امتداد ~گذرد ~سیر
rehydrat* = آبرسانی ~مایعدرمانی | load = ~بارگیری | mechanical = مکانیکی | section = سزارین مقطع | ingest* = بلع*
inject* = ~زدن ~بزنید | travel* = مسافر* | induce = القا* ~وادار | aspirat* = آسپیره ~کشیدن مکش | bypass = بایپس کنارگذر
trough = تراف | infiltrat* = تزریق | height = ارتفاع | broken = ~زخمی | presentation = نمایش تظاهر
present presents presenting = بروز تظاهر* | intrauterine = ~رحم ~رحمی | intraperitoneal retroperitoneal = ~صفاق*
resection resect* = ~برداشتن رزکسیون | ~equal ~equals = معادل | cluster* = خوشه* | toleran* = تحمل* | pattern* = الگو*
twitch* = ~انقباض* | infectious = سرایت* | ideally = ترجیحا | certain = ~برخی ~بعضی | intercourse = آمیزش مقاربت
readiness = آمادگی | worn ~wear = ~ببندید | expand* = ~بازشده باز | chosen = انتخاب | signal* signif* = ~بیانگر* نشانه*
squat* = چمباتمه* | prick = ~سوراخ | ~cessation = ترک | encapsulated = کپسول* | ~died ~dies death* = درگذشت* | auto = خودکار
fatalit* = کشندگی مرگومیر | threadworm* = کرمک* | ~terminat* = ختم | scratch* = خاراندن بخاران* | consistent = ~سازگار
emerge emerges = ~خارج | responsib* = ~عامل | scarlet = مخملک | inspect* = ~بازرسی ~بازبینی | crest = ستیغ | groove = ناودان
minus = ~منفی | implant* = لانهگزینی | whooping = سیاهسرفه | bioavailab* = فراهمی زیستی | extravasat* = نشت | jerk* = ~پرش*
swirl* = بچرخان* | gargle = غرغره* | moistur* moisturis* = ~مرطوب* چرب | ~expiry ~expir* = انقضا* | tubular = توبولی لولهای
spectrum = طیف الطیف | calcif* = آهکی کلسیفیه | knock* = ضربه | hinder* = ~مانع* | occupational = شغلی | ~speed = ~سرعت*
autoimmun* = خودایمن* | thriv* = ~رشد | physiolog* = فیزیولوژیک | ~unlabel* = برچسب* | appl* = ~چسبان*
~breakthrough = ~ناگهانی | compulsive = وسواس* | ~posterior = پسین
anteroposterior anterolateral ~posteromedial ~posterolateral = ~قدامی ~خلفی ~خارجی ~داخلی
premenopausal ~postmenopausal = یائسگی | humidif* = ~مرطوب* | extubat* = ~لوله ~لولهگذاری | salvag* = نجات
teratogen* = تراتوژن* | needl* = سوزنی | dosing = دوز تجویز مصرف
loss lost = رفتن رفته خونریزی* فقدان | spread* radiat* = کشیده
intravenous* = ~رگ | subcutaneous* = ~پوست | intramuscular* = ~عضله ~ماهیچه | mild = سبک | rash = دانه* | elderly = سالخورد*
`,
  /** Opposites. */
  side: `
left = چپ <> right = راست <> medial* internal* inner inward* inside = داخل داخلی درونی درون ~تو <> lateral* external* outer outward* outside = خارجی بیرونی جانبی خارج بیرون <> anterior* ventral* forward* front = قدام* شکمی جلو جلوی جلویی <> posterior* dorsal* backward* behind = خلف* پشت پشتی عقب ~عقبی <> proximal* = پروگزیمال پروکسیمال <> distal* = دیستال ~انتها <> ~up ~upper ~upward* superior* ~above = ~بالا ~بالای فوقانی زبرین ~بالایی <> inferior* ~down ~lower ~downward* ~below = تحتانی زیرین ~پایین ~پایینی ~زیر
supine = طاقباز <> prone = دمر
opposite contralateral ~other = مقابل مخالف ~دیگر <> same ipsilateral = همان همسمت همطرف
deep* = عمیق* عمقی <> superficial* shallow = سطحی* کمعمق
acute* = حاد <> chronic* = مزمن
mild* ~slight* ~minor = خفیف* ~ملایم ~شدت <> moderate* = متوسط <> severe* severity serious* ~intens* ~major ~grave* ~massive ~profound ~gross ~marked* = شدید* ~شدت ~وخیم* جدی*
morning = صبح <> night* evening* = شب شبانه عصر
systol* = سیستول* <> diastol* = دیاستول*
tachycardi* = تاکی* <> bradycardi* = برادی*
orally oral mouth po = خوراکی دهان دهانی <> intravenous* iv ~infus* = وریدی <> intramuscular* im = عضلانی <> subcutaneous* sc = زیرجلدی جلدی <> topical* = موضعی
hyper* overactiv* = هیپر* هایپر* پرکار* <> hypo* underactiv* = هیپو* هایپو* کمکار*
acido* acidi* = اسیدی* اسیدو* <> alkali* alkalo* = قلیایی* قلیا آلکالو*
inspir* = دم <> expir* = بازدم
loading = بارگیری <> maintenance = نگهدارنده نگهداری
`,
  /** Opposites that a translation may say the other way round: "A before B" is «B پس از A». */
  time: `
before prior preced* premenstru* preoperat* ~earlier ~unless ~ahead ~ago ~previous* = قبل پیش ~قبلی ~پیشین ~مگر <> after afterward* thereafter postoperat* postmenopaus* ~post* ~follow* then later ~since ~subsequent* ~next ~upon = پس بعد دیرتر ~سپس ~بعدی ~دنبال
early soon* earlier immediate* prompt* ~once = زود* اوایل فوری ~اولیه ~ابتدا* ~سریع* ~بلافاصله <> late later delayed = دیر* اواخر تاخیری ~تاخیر
`,
  /** Opposites of which a "not" makes the other one: "should not be stopped" is «ادامه یابد». */
  turnable: `
increas* rise* rising rose raise* raising elevat* upward* high higher highest greater greatest larger more longer upper superior enhanc* outweigh* exceed* most ~mostly ~mainly ~chiefly ~peak* ~majority ~much ~up ~often ~usual* ~common* ~further ~additional ~long ~grow gain* ~extend* promot* ~expan* ascend* ~hyper* ~improv* ~older ~better ~wors* = افزایش* ~افزای* ~بیفزا* ~افزود* فوقانی بالایی بالا بالاتر بالاترین افزوده بیشتر* ~زیاد* ~بیش ~اوج ~رشد ~بلند* ~بزرگ ~بزرگتر* ~هیپر* ~هایپر* ~شایع* ~رایج* ~اغلب ~غالبا ~طولانی* ~بهبود* ~پر ~پرکاری پرخطر <> decreas* reduc* fall fell fallen falls falling drop* declin* low lower lowers lowering lowered lowest inferior less fewer subsid* deplet* restrict restriction* diminish* cut cuts shrink* shrunk descend* ~few* ~small* ~down* loss ~lose ~loses ~losing ~lost ~hypo* ~weak ~limit* ~deficien* ~impair* ~halv* ~slow* ~short* ~poor* ~minim* ~least taper* ~reliev* ~rare* ~uncommon ~little ~younger = کاهش* ~ازدست کاست* کاهد کاهند بکاه* ~سقوط پایین پایینتر تحتانی پایینی کمتر* ~کم ~کمی ~افت ~نزول ~اندک ~کوچک* ~محدود* ~کوتاه* ~هیپو* ~هایپو* ~نادر* ~ندرت ~نصف ~ضعیف* ~تخفیف ~کمبود ~کمکاری کمخطر
flex* bend* bent = ~خم* <> extend* extension straighten* = ~باز ~صاف
always invariabl* = همیشه همواره <> sometimes occasional* ~rare* ~seldom = گاهی گاه ~ندرت ~نادر*
abduct* = دور ابداکسیون ابدوکسیون <> adduct* = نزدیک اداکسیون ادوکسیون
benign = خوشخیم* <> malignan* cancerous = بدخیم*
stiff* rigid* = سفت* خشک* <> loose lax flaccid floppy = شل*
blur* hazy = تار <> clear* sharp* = واضح*
clear transparent = شفاف* زلال* روشن <> cloudy opaque turbid = کدر* ~مات
dry = خشک ~خشکی <> moist wet damp = مرطوب خیس نمناک
soft softer soften* = نرم* <> hard rigid firm tense ~stiff = سفت برجسته ~سخت
bright* pale* = روشن* پرنور* کمرنگ رنگپریده ~سفید <> dim dims dimmed dark* = تاریک* کمنور* تیره* پررنگ* ~سیاه
awake alert conscious* = بیدار هوشیار هوشیارند ~هوشیاری <> unconscious* comatose asleep = بیهوش* ~هوشیاری ~خواب
easy easily easier = آسان* راحت* <> difficult* ~hard = دشوار* ~مشکل ~سخت
adjust* chang* altered modif* = تغییر* تعدیل* تنظیم* <> same = همان یکسان
calm comfortabl* ~well = آرام راحت <> distress* agitat* uncomfortabl* = ناراحت* بیقرار* ~آشفته
expensive* costly ~dearer = گران* <> cheap* inexpensive = ارزان*
affected involved diseased injured = مبتلا درگیر ~بیمار ~ضایعه ~دیده <> healthy unaffect* uninvolved uninjured = سالم
positive* = مثبت <> negative* = منفی
confirm* = تایید* <> exclu* refut* = رد
compatib* = سازگار <> incompatib* = ناسازگار
stable = پایدار ثابت <> unstable = ناپایدار
known = مشخص معلوم <> unknown unclear = نامشخص نامعلوم ناشناخته
normal* = طبیعی نرمال ~معمول <> abnormal* ~impair* = غیرطبیعی غیرنرمال ~مختل
common commoner commonest commonly frequent* usual* often ~most ~typical* = شایع* رایج* اغلب غالبا معمول* ~بیشتر* <> rare rarer rarely rarest uncommon* infrequent* seldom unusual* = نادر* ندرت ناشایع ~کمتر* ~کم
better improv* reliev* eas* sooth* ~less ~good ~best ~well ~kinder ~favorable = بهتر* ~خفیف* بهبود* تسکین* ~خوب ~کاهش* ~کم ~بیشتر ~افزایش* ~آرام* <> worse* deteriorat* ~impair* aggravat* exacerbat* ~bad ~poor* = بدتر* وخیم* تشدید* ~بد ~شدید* ~بیشتر ~شدت ~کاهش* ~افزایش* ~کم
good best well excellent favorable = خوب خوبی بخوبی بهترین عالی مطلوب <> poor* bad worst dismal unfavorable = بد بدترین نامطلوب ~ضعیف* ~وخیم
empty* emptie* fasting deflat* evacuat* = خالی* ناشتا* تخلیه* <> full fill fills filled filling inflat* = پر پرشده سیر
start* begin* began begun initiat* onset resum* restart* reinstat* continu* keep maintain* = شروع آغاز* ادامه* ~مداوم <> discontinu* stop cease* paus* suspend* halt* quit* terminat* cessation withdraw* withh* interrupt* hold abandon* = قطع متوقف* توقف وقفه رها ~کنار ~ندهید
prolong* longer longest = طولانی* <> short shorter shortest shorten* = کوتاه*
large* big bigger ~grow ~grows ~growing enlarg* dilat* ~major ~massive = بزرگ* اتساع گشاد* ~زیاد* ~بیشتر* <> small* tiny ~minor shrink* shrunk* atroph* constrict* = کوچک* آتروفی انقباض* تنگ* ~کم ~کمتر*
loud* = بلند* <> soft* faint* quiet* = ضعیف* آرام* ~نرم*
strong* potent* enhanc* bounding strengthen* reinforc* potentiat* = قوی* تقویت* نیرومند* ~محکم* <> weak feeble ~oppos* ~counteract* ~antagoni* = ضعیف* تضعیف* سست* ~ضعف
fast faster rapid* quick* accelerat* hasten* speed* brisk* ~immediate* ~sooner ~earlier = سریع* تند* تسریع* ~زود* <> slow* retard* ~prolong* ~delay* ~later = آهسته* کندتر کندی ~تاخیر* ~دیر*
safe harmless innocuous = ایمن* بیخطر بیضرر <> danger* hazard* unsafe harmful = خطرناک* مضر* زیانبار ~ناایمن
hot warm* ~heat = داغ گرم گرمی گرمتر ~گرما* <> cold* cool* = سرد سردی سردتر خنک* ~یخ ~سرما*
sudden* abrupt* = ناگهان* یکباره یکدفعه ~سریع* ~سرعت <> gradual* = تدریج* بتدریج کمکم ~آهسته* ~آرام*
thin thinner thinning = نازک* لاغر* رقیق* <> thick* = ضخیم* کلفت* غلیظ*
thin slim underweight lean = لاغر* <> obese fat overweight = چاق*
vertical* upright = عمودی* ایستاده <> horizontal* = افقی*
dilut* = رقیق* <> concentrat* = غلیظ* تغلیظ*
voluntar* = ارادی* <> involuntar* = غیرارادی*
active* = فعال* <> passive* inactive* = غیرفعال* منفعل
central* = مرکزی* <> peripheral* = محیطی*
primary = اولیه <> secondary = ثانویه
vasodilat* = گشادکننده* <> vasoconstrict* vasopressor* = تنگکننده*
exudat* = اگزودا* <> transudat* = ترانسودا*
hypertens* = پرفشاری هیپرتانسیون <> hypotens* = کمفشاری هیپوتانسیون
aerob* = هوازی* <> anaerob* = بیهوازی*
myopi* nearsighted* shortsighted* = نزدیکبین* <> hyperopi* hypermetropi* farsighted* longsighted* = دوربین*
endocrine = درونریز اندوکرین <> exocrine = برونریز اگزوکرین
autologous = اتولوگ* <> allogen* = آلوژن*
primipar* nullipar* = نخستزا* <> multipar* = چندزا*
leukocytosis = لکوسیتوز <> leukopenia = لکوپنی
thrombocytosis = ترومبوسیتوز <> thrombocytopeni* = ترومبوسیتوپنی*
oligohydramnios = الیگوهیدرآمنیوس <> polyhydramnios = پلیهیدرآمنیوس
miosis miotic* = میوز* <> mydria* = میدریاز*
sweet* = شیرین* <> bitter* = تلخ* <> sour = ترش* <> salty = شور*
sharp* = تیز* واضح* <> dull* blunt* = مبهم
smooth = صاف* هموار <> rough* irregular* = ناهموار زبر* نامنظم*
regular* = منظم* <> irregular* = نامنظم*
appear* return* = ظاهر* پدیدار* برگشت* بازگشت* برمیگرد* <> disappear* vanish* fade* subsid* = ناپدید* محو* ~بین فروکش*
accept* = پذیر* قبول <> refus* reject* = رد* امتناع*
succeed* success* = موفق* <> fail unsuccess* = شکست ناموفق*
useful helpful benefi* = مفید* سودمند* فایده* سود <> useless harmful harm harms = مضر* بیفایده بیهوده زیان* ضرر*
dominant = غالب <> recessive = مغلوب
narrow* pinpoint constrict* = باریک* تنگ* ~منقبض* <> wide* broad* dilat* = پهن* گشاد* عریض* متسع ~باز ~منبسط*
contract* constrict* = منقبض* تنگ* ~انقباض* <> relax* dilat* = شل* گشاد* منبسط* انبساط* ~انقباض* ~رها
include* = شامل <> exclud* = مستثنی خارج
familial hereditary = خانوادگی ارثی <> sporadic = تکگیر اسپورادیک پراکنده
complicated = عارضهدار پیچیده <> uncomplicated = ساده
open* = باز* <> close shut = بسته* بستن ببند* بست بندد بندند
sensitive* = حساس* <> resist* = مقاوم*
mature = بالغ رسیده <> immature = نارس نابالغ
young younger youngest = جوان* <> old older oldest elderly = مسن* پیر* سالمند*
single = تک تنها <> multiple several = متعدد چند*
partial* = نسبی ناقص <> complet* total* = کامل*
local* = موضعی <> systemic* generaliz* = سیستمیک منتشر عمومی
bilateral = دوطرفه <> unilateral = یکطرفه
direct* = مستقیم <> indirect* = غیرمستقیم
reversib* = برگشتپذیر <> irreversib* fixed permanent* = برگشتناپذیر ثابت دائمی
gently gentle = آرام* ملایم* <> firmly vigorous* forcefully = محکم* شدت
heavy heavier = سنگین* <> light lighter = سبک*
loose* slack* = شل* ~باز* <> tight* firm* = محکم* سفت* تنگ
clean = تمیز* <> dirty contaminated infected = آلوده* کثیف* عفونی
diffuse* generaliz* widespread = منتشر* گسترده <> locali* focal circumscribed = موضعی محدود کانونی
coarse = درشت* <> fine = ظریف* ریز*
stretch* lengthen* elongat* = کشیده* کشش دراز بلند* <> shorten* short shorter = کوتاه*
inherited hereditary congenital inborn = ارثی مادرزادی <> acquired = اکتسابی
surviv* live lives alive living = زنده* ~بقا* <> die dies died dead death* mortality kill* destroy* = مرگ* مرده مردگان کشته* میرد میرند ~بین نابود*
natural* = طبیعی <> artificial* synthetic = مصنوعی*
true truly = واقعی حقیقی <> false* pseudo* = کاذب
clockwise = ساعتگرد <> counterclockwise = پادساعتگرد
solid solids = جامد* <> liquid* fluid fluids = مایع*
new newer recent* = جدید* تازه نو <> old former previous = قدیمی* کهنه قبلی
near close nearer = نزدیک* <> far farther distant = دور دورتر
fresh = تازه <> rotten stale expired = فاسد کهنه
sterile = استریل <> contaminated nonsterile = آلوده
fertile = بارور <> infertil* steril* = نابارور*
agonist* = آگونیست* <> antagonist* = آنتاگونیست*
ascending = صعودی بالارو <> descending = نزولی پایینرو
continuous* constant* = مداوم پیوسته دائم* <> intermittent* episodic = متناوب دورهای گاهبهگاه
permanent* lifelong = دائم* همیشگی <> temporar* transient* = موقت* گذرا*
maternal = مادری <> paternal = پدری
convex* = محدب تحدب* <> concav* = مقعر تقعر*
inhal* ~breathe ~breathing = دم استنشاق ~فرو ~تو ~بکش* <> exhal* = بازدم ~بیرون ~خالی ~بدم*
sleep* asleep = خواب* <> awake waking = بیداری بیدار
attach* = متصل* <> detach* = جدا جداشده جداکردن
insert* ~attach* ~wearing ~worn = وارد ~باقی ~جا ~بگذار* ~بزن* ~بچسبان* ~بپوش* <> remov* withdraw* withdrew extract* = خارج بیرون بردار* برداشت* درآور* درآورد* ~کشید* ~بکش* ~جدا ~کنار ~حذف ~پاک
stimulat* activat* ~promot* ~provok* = تحریک* ~فعال* ~تقویت* ~برانگیخ* <> inhibit* suppress* depress* block* ~impair* = مهار* سرکوب* ~مسدود* ~تضعیف* غیرفعال* ~جلوگیری
all every = همه تمام <> some = برخی بعضی
now currently today* nowadays = اکنون امروز* حالا <> formerly previously past ~once ~earlier = گذشته سابق* قدیم ~قبلا
forward* front = جلو* ~قدام* ~پیش <> back backward* rear = عقب* پشت* ~خلف* ~کمر*
enter enters entering entry = ورود ~وارد ~درون <> exit exits leave leaves leaving departure = خروج ~ترک ~خارج
connect* = وصل* ~متصل* <> disconnect* unplug* = ~جدا ~قطع ~بکش* ~خاموش
next subsequent future = بعدی آینده* آتی ~بعد <> previous preceding past = قبلی پیشین گذشته* ~قبل
remember* = یاد ~خاطر <> forget* forgot* = فراموش*
bind binds binding bound = ~متصل* ~پیوند* ~اتصال <> releas* unbound = رها* ~آزاد*
hungry hunger = گرسنه* گرسنگی <> satiet* sated = سیر سیری
happy cheerful = شاد* خوشحال* <> sad unhappy = غمگین* اندوه* ~ناراحت*
correct* accurate* = درست* صحیح* دقیق* <> wrong* incorrect* mistaken* inaccura* = غلط* نادرست* اشتباه*
identical alike similar* = یکسان* مشابه* همانند* شبیه* <> different* dissimilar* unlike = متفاوت* مختلف* ~فرق ~تفاوت*
polyuria = پلیاوری پرادراری <> oliguria anuria = الیگوری کمادراری آنوری
mobile movable = متحرک* <> immobile fixed = ثابت بیحرکت*
dense = متراکم* <> sparse = پراکنده تنک
hypertonic = هیپرتونیک <> hypotonic = هیپوتونیک
floating float floats = شناور* <> sink sinks sinking = ~فرو ~نشین*
fasten* buckle* = ببند* ~محکم* <> unfasten* unbuckle* unscrew* untie* undo = ~باز
careful* cautious* = احتیاط* دقت ~مراقب <> careless* reckless* = بیاحتیاط* بیدقت*
optional = اختیاری دلخواه <> mandatory compulsory obligatory = اجباری الزامی
oxidi* oxidation = اکسید* اکسایش <> reductase = ردوکتاز احیا
approv* licens* = تایید* مجوز* <> unapproved unlicensed banned = ~ممنوع*
majority = اکثر* بیشتر* <> minority = اقلیت* ~کمتر* ~اندک
minimi* = حداقل کمینه <> maximi* ~peak* = حداکثر بیشینه ~اوج
wakeful alert = هوشیار* بیدار* <> drowsy sleepy lethargic = ~هوشیار خوابآلود* بیحال*
thirsty thirst = تشنه* تشنگی <> hydrated = ~سیراب
brief briefly momentar* = کوتاه* مختصر* لحظه* <> prolonged lengthy lasting = طولانی* ممتد دیرپا*
frequent frequently repeated* = مکرر* ~زود <> infrequent* sporadic* = ~ندرت ~نادر* ~گهگاه*
upper top uppermost = بالا* فوقانی* <> bottom lowest lowermost = پایین* تحتانی* ~کف ~ته
inflow afferent = ورودی* <> outflow = خروجی*
hopeful optimistic = امیدوار* خوشبین* <> hopeless pessimistic = ناامید* بدبین*
transverse* = عرضی <> longitudinal* = طولی
exert* exercis* activit* effort = فعالیت* ورزش* تقلا کوشش ~تمرین* <> rest rests resting inactiv* = استراحت* بیحرکت*
drows* sleepi* somnolen* = خوابآلود* خوابالود* <> insomnia wakeful* sleepless* = بیخواب*
protect* shield* = محافظت* محافظ* حفاظت ~دور ~حفظ ~پیشگیر* ~جلوگیری <> expos* vulnerab* suscept* = ~معرض آسیبپذیر* مستعد
swell* swollen distend* = تورم* متورم ورم* پف* <> shrink* shrunk shrinkage = چروک* ~کوچک* ~جمع ~منقبض*
discard* throw* dispos* = دورریز* ~دور ~معدوم ~بریز* <> keep keeps kept retain* save saved store* = ~نگه* ~ذخیره
absence absent lack lacking = نبود* فقدان عدم غیاب ~بدون ~بی ~ندار* ~ندا* ~نیست* ~نباش* ~ناپدید <> presence = حضور پیدایش ~وجود
intact unruptured = سالم دستنخورده <> ruptur* torn perforat* burst = پاره* پارگی* ترکید* سوراخ*
excess* surplus = مازاد ~زیاد* ~بیش ~پر* ~اضافی <> deficien* shortage insufficien* = کمبود* ناکافی ~کم ~فقر ~نارسا*
allow* permit* enabl* = اجازه مجاز ~آزاد <> prevent* forbid* prohibit* ~restrict* disallow* = جلوگیری ممانعت ممنوع* مانع* منع*
encourag* recommend* advis* = تشویق* توصیه* ترغیب* <> discourag* dissuad* = منصرف* دلسرد* ~منع* ~پرهیز*
upright erect sit sits sitting seated stand stands standing = نشست* بنشین* بنشان* ایستاد* بایست* عمودی سرپا <> lying ~lie ~lies recumbent ~supine ~prone = درازکش* ~دراز ~خوابید* ~بخواب* ~خوابان*
first initial* foremost ~begin* ~start* ~early = اول* نخست* ابتدا* یکم ~آغاز* ~شروع <> ~last final* ultimate* ~end = آخر* پایانی واپسین ~گذشته ~اخیر
cover* ~close = پوشان* بپوشان* سرپوشیده ~پوشیده ~ببند* <> uncover* bare exposed naked = برهنه* لخت بدونپوشش روباز ~باز
freez* frozen = منجمد* یخزده انجماد ~یخ <> thaw* melt* unfrozen = ذوب* یخزدایی* یخزدوده ~یخ ~یخش ~آب ~باز
raw uncooked undercooked = خام نپخته نیمپز <> cooked = پخته* ~پخت
sunken hollow depressed = فرورفته* گود* گودافتاده تورفته <> bulging protrud* convex prominent raised = برآمده* برجسته* برآمدگی
plenty abundan* ample copious generous* profuse* plentiful = فراوان* زیاد* وافر سرشار <> scant* sparse* scarce* meager restrict* = اندک ناچیز ~کم ~کمی ~محدود*
dorsum dorsal = پشت* ~خلفی ~دورسال <> palm palms palmar volar plantar sole soles = کف* ولار* پالمار* پلانتار*
apex apical tip tips = نوک* راس راسی قله* آپکس اپکس <> base bases basal = قاعده*
away = دور ~مقابل ~مخالف ~خلاف <> toward* = ~سمت ~سوی ~طرف
advanc* = جلو پیش ~پیشرفته <> retract* withdraw* ~delay* = عقب* ~بیرون ~خارج
switchedon = روشن وصل ~فعال* ~برقرار ~شروع ~آغاز <> switchedoff = خاموش* ~قطع ~بسته ~ببند* ~غیرفعال
push* = هل بفشار* ~فشار* ~بران* <> pull* = کشید* بکش*
rais* lift* elevat* hoist* = بالا بلند* ~بردار* ~افزایش* <> lower* = پایین* ~کاهش* ~کم
worsen* aggravat* exacerbat* intensif* = تشدید* بدتر* وخیمتر ~افزایش* <> reliev* alleviat* sooth* ~improv* ~eas* ~control* = تسکین* ~بهبود* ~بهتر* ~مهار* ~کاهش* ~آرام*
gain gains gained gaining ~preserv* ~retain* = ~افزایش* ~اضافه* ~چاق* ~حفظ* <> lose loses losing lost loss = ~کاهش* ~لاغر* ~ازدست
tall taller = بلند* قدبلند <> short shorter = کوتاه*
voluntary informal = داوطلبانه ~ارادی <> compulsory involuntary mandatory = اجبار* اجباری* ~غیرارادی
acute = حاد <> subacute = تحتحاد
absorb* reabsor* retain* retention = جذب* بازجذب* احتباس ~حفظ ~نگه <> excret* eliminat* = دفع* ~ترشح*
synthes* build* = ساختن تولید* ~تشکیل* ~ساخت* ~سازند ~سازد <> breakdown degrad* destr* = تجزیه* تخریب* شکست* ~ازبین
add adds added adding = اضافه* افزود* بیفزا* <> remov* omit* subtract* delet* = حذف* ~کم ~کاست* ~بردار*
even equal* symmetr* = مساوی یکسان برابر متقارن <> unequal* asymmetr* uneven* = نابرابر نامساوی نامتقارن
constant steady unchanging = ثابت یکنواخت <> variable fluctuat* varying = متغیر نوسان*
productive wet = خلطدار ~مرطوب <> dry nonproductive = خشک
watery = آبکی <> solid formed = جامد سفت
dominant = غالب <> nondominant = غیرغالب ~مغلوب
antegrade = پیشرو <> retrograde = پسرو رتروگراد
intracellular = درونسلولی داخلسلولی <> extracellular = برونسلولی خارجسلولی
endogenous = درونزا <> exogenous = برونزا
afferent = آوران <> efferent = وابران
sensory = حسی <> motor = حرکتی
sympathetic = سمپاتیک <> parasympathetic = پاراسمپاتیک
cause causes = علت* ~عامل <> effect effects consequence* = پیامد* معلول ~اثر*
male = نر <> female = ماده
rich = غنی سرشار <> poor deficient = فقیر ~کم
popular expensive = گران* <> affordable cheap* = ارزان*
evert* outward* = ~بیرون ~خارج <> invert* inward* = ~داخل ~تو ~درون
supinat* = سوپیناسیون <> pronat* = پروناسیون
obstruct* block* clog* occlu* = مسدود* انسداد* بسته* گرفته <> patent unblock* unobstruct* open* = باز* نفوذپذیر
success* succeed* = موفق* <> fail unsuccess* = ناموفق ناکام* شکست
agree* = موافق* <> disagree* oppos* = مخالف*
visible = آشکار پیدا نمایان ~دیده <> invisible hidden = پنهان* مخفی* نامرئی
simple straightforward = ساده* <> complex complicated = پیچیده*
wake awaken* = بیدار* <> sleep asleep = ~خواب* ~بخواب*
public = عمومی <> private = خصوصی
rural = روستایی <> urban = شهری
indoors indoor = ~داخل ~سرپوشیده <> outdoors outdoor = بیرون ~باز
elective planned = انتخابی الکتیو ~برنامهریزیشده <> emergency urgent unplanned = اورژانس* اضطراری ~فوری*
inpatient* = بستری* <> outpatient* ambulatory = سرپایی
minimum minimal = حداقل کمینه <> maximum maximal = حداکثر بیشینه
qualitative = کیفی <> quantitative = کمی
prospective = آیندهنگر <> retrospective = گذشتهنگر
superficial = سطحی <> deep* = عمیق* عمقی
lukewarm tepid = ولرم نیمگرم <> hot boiling = داغ* جوشان ~جوش
straight = صاف مستقیم ~راست <> curved bent crooked round* = خمیده* منحنی* کج* گرد
admit* admission hospitali* = بستری* پذیرش <> discharg* = مرخص* ترخیص*
`,
};
