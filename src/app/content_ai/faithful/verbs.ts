import { wordSet } from './word-set';

const stems =
  'باش|بود|دار|داشت|ده|داد|شو|شد|کن|کرد|خور|خورد|گیر|گرفت|مان|ماند|یاب|یافت|رو|رفت|گرد|گشت|توان|توانست|ینداز|انداز|گذار|گذاشت|گذر|گذشت|بر|برد|زن|زد|' +
  'خواه|خواست|رس|رسید|نوش|بین|دید|جو|پوش|کش|ریز|ساز|ساخت|یاور|یاورد|یای|یامد|یفت|یفتاد|یفزا|پذیر|چسب|شکن|شکست|شوی|خواب|دان|دانست|سوز|پرداز|بند|شناس|مال|چکان|تراش|پیچ|فشار|بلع|خراش|فرست|چرخ|نشین|ایست|پرس|گوی|گو|گیران|خوران|شکاف|دوز|آمیز|افزای';
/** These are sure verbs only with their "not". */
const deniedStems =
  'رسان|گفت|ترس|جوش|لرز|گنج|پیوند|پیوست|سپار|شنو|نوشت|پخت|بست|خار|خاران|لغز|فهم|میر|کاه|تپ|گشود|گردان|فرستاد|یامیز|ینجام';
const past = 'شد|کرد|داد|داشت|بود|گرفت|یافت|رفت|گشت|توانست|رسید|یامد|ماند';
/** Of these the plain form is also a noun. */
const pastOfNouns =
  'دید|خورد|بست|گفت|مرد|یفتاد|پذیرفت|گذاشت|گذشت|ساخت|شناخت|خواست|یاورد|کشید|شکست|انداخت|ینداخت|دانست|نوشت|پیوست|فرستاد|گشود';
/** «نترکانید»: whatever verb it is, but not «نوشید», «نامند», «نشینید» and the like, which only begin like one. */
const anyDenied = '(?!ا|و|ه|یت|ما|مو|می|ش[ای]ن|گ[اهر]|یاز|یرو)[آ-ی]{2,}(?:ید|یم|ند|(?:ید|[شخفس]ت)ه)';
const denied = new RegExp(
  `^(?:نمی|نمی[آ-ی]{3,}|نتوان|(?:بر|باز|در)?ن(?:(?:${stems}|${deniedStems})(?:م|ی|د|یم|ید|ند|ه|ته|ده)|${past}|${pastOfNouns}|${anyDenied}))$`,
);
/** These only begin like one. */
const notDenied = wordSet('نمیرند نروی نرسی نشسته نشاسته ندهی');
const affirmed = new RegExp(`^(?:می|باید|است|هست|(?:بر|باز|در)?ب?(?:${stems})(?:د|ید|ند))$`);
const finite = new RegExp(`^(?:است|اند|هستند|نیست|نیستند|${past}|ن?ب?(?:${stems})(?:د|ید|ند))$`);
const deniedNoun = new RegExp(`^ن(?:خورد|دید|${past})ن$`);

/** «نمی‌شود», «نکنید», «نداشت»: a Persian verb with its "not". */
export const isDeniedVerb = (text: string) => denied.test(text) && !notDenied.has(text);
/** «می‌شود», «بدهید». */
export const isAffirmedVerb = (text: string) => affirmed.test(text);
/** A verb with which a clause ends. */
export const isFiniteVerb = (text: string) => finite.test(text);
/** «نداشتن تب»: the absence of fever. */
export const isDeniedNoun = (text: string) => deniedNoun.test(text);
