/** What interacts with the library's medicines without having a page of its own, with its Persian name. */
export const othersInPersian = {
  'Activated charcoal': 'زغال فعال',
  Alcohol: 'الکل',
  Antacids: 'آنتی‌اسیدها',
  Apomorphine: 'آپومورفین',
  Azathioprine: 'آزاتیوپرین',
  'Calcium tablets': 'قرص کلسیم',
  Carbamazepine: 'کاربامازپین',
  Carvedilol: 'کارودیلول',
  Ciclosporin: 'سیکلوسپورین',
  Clarithromycin: 'کلاریترومایسین',
  'Contraceptive pills': 'قرص‌های ضدبارداری',
  'Co-trimoxazole': 'کوتریموکسازول',
  Diltiazem: 'دیلتیازم',
  Dinoprostone: 'دینوپروستون',
  Disulfiram: 'دی‌سولفیرام',
  Ergotamine: 'ارگوتامین',
  Erythromycin: 'اریترومایسین',
  Fluoxetine: 'فلوکستین',
  Gabapentin: 'گاباپنتین',
  Gentamicin: 'جنتامایسین',
  Glibenclamide: 'گلی‌بنکلامید',
  Grapefruit: 'گریپ‌فروت',
  'Iodine contrast': 'مادهٔ حاجب یددار',
  Isotretinoin: 'ایزوترتینوئین',
  Ketoconazole: 'کتوکونازول',
  Linezolid: 'لینزولید',
  'Live vaccines': 'واکسن‌های زنده',
  'MAO inhibitors': 'مهارکننده‌های مونوآمین‌اکسیداز',
  Mercaptopurine: 'مرکاپتوپورین',
  Meropenem: 'مروپنم',
  Methadone: 'متادون',
  Metoclopramide: 'متوکلوپرامید',
  'Muscle relaxants': 'شل‌کننده‌های عضلانی',
  Paroxetine: 'پاروکستین',
  Phenytoin: 'فنی‌توئین',
  Pregabalin: 'پرگابالین',
  Propranolol: 'پروپرانولول',
  Rilpivirine: 'ریلپیویرین',
  Ritonavir: 'ریتوناویر',
  'Sacubitril-valsartan': 'ساکوبیتریل-والسارتان',
  Sildenafil: 'سیلدنافیل',
  Simvastatin: 'سیمواستاتین',
  'Spinal anaesthesia': 'بی‌حسی نخاعی',
  Tadalafil: 'تادالافیل',
  Theophylline: 'تئوفیلین',
  Thiazides: 'تیازیدها',
  Tizanidine: 'تیزانیدین',
  Tramadol: 'ترامادول',
  'Tricyclic antidepressants': 'ضدافسردگی‌های سه‌حلقه‌ای',
  Trimethoprim: 'تری‌متوپریم',
  Verapamil: 'وراپامیل',
} as const;

/**
 * Object.keys is typed as returning plain strings, so the cast brings back the exact names. They
 * come in the order written above, since none of them looks like a number.
 */
export const others = Object.keys(othersInPersian) as (keyof typeof othersInPersian)[];

/**
 * Names are compared whole, capitals included, for example in interactionsOf, so one that is
 * spelled differently finds no interaction. As these lists hold plain strings, the compiler does
 * not notice.
 */
export const betaBlockers = ['Bisoprolol', 'Metoprolol', 'Labetalol', 'Carvedilol', 'Propranolol'];
/** They relax arteries and leave the heart’s own rhythm alone. */
export const arteryOpeners = ['Amlodipine', 'Nifedipine'];
/** They slow the passage from atria to ventricles. */
export const pulseSlowers = ['Verapamil', 'Diltiazem'];
/**
 * Both lists below are built from this one, so a name added here also joins directAnticoagulants
 * and anticoagulants.
 */
export const factorXaBlockers = ['Apixaban', 'Rivaroxaban', 'Edoxaban'];
/**
 * Dabigatran blocks thrombin instead of factor Xa, so it joins only at this level.
 */
export const directAnticoagulants = [...factorXaBlockers, 'Dabigatran'];
/**
 * The pathway for atrial fibrillation joins these names with commas and shows them in a question,
 * so their order and spelling reach the reader.
 */
export const anticoagulants = [...directAnticoagulants, 'Warfarin', 'Enoxaparin', 'Heparin'];
export const plateletBlockers = ['Aspirin', 'Clopidogrel'];
/**
 * Sacubitril-valsartan belongs here for its valsartan, which blocks the receptor as losartan does.
 * Enalapril keeps angiotensin II from being made.
 */
export const angiotensinBlockers = ['Enalapril', 'Losartan', 'Sacubitril-valsartan'];
export const steroids = ['Prednisolone', 'Hydrocortisone'];
/** They make the liver break other medicines down faster. */
export const inducers = ['Rifampicin', 'Carbamazepine', 'Phenytoin'];
/** They lengthen the QT interval, some more than others. */
export const qtLengtheners = [
  'Azithromycin',
  'Ciprofloxacin',
  'Clarithromycin',
  'Erythromycin',
  'Fluconazole',
  'Haloperidol',
  'Ondansetron',
];
