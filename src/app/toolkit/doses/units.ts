/**
 * Holds the names of units in two languages and derives two things from them when the module
 * loads: a map from folded name to id, which `unitOf` reads, and `unitPattern`, which finds such
 * names in running text. Both draw on the same table and the same Persian endings, so a new name
 * in the table reaches both. A change to how plurals or endings are formed has to be made on both
 * sides, or the pattern would match names that the map does not hold.
 */
interface UnitNames {
  /** In English texts, without plurals. */
  latin: readonly string[];
  /** In Persian texts, without endings; "‌" stands where a half-space, a blank or nothing may be. */
  persian: readonly string[];
}

/**
 * The units of medical texts. Names that a faithful translation may exchange belong to one unit: "IU" is often only
 * "واحد" in Persian, and "3 doses" and "3 times" are both "۳ نوبت".
 */
export const units = {
  kg: { latin: ['kg', 'kilogram', 'kilo'], persian: ['کیلو‌گرم', 'کیلو'] },
  g: { latin: ['g', 'gm', 'gram', 'gramme'], persian: ['گرم'] },
  mg: { latin: ['mg', 'milligram'], persian: ['میلی‌گرم'] },
  mcg: { latin: ['mcg', 'µg', 'microgram'], persian: ['میکرو‌گرم'] },
  ng: { latin: ['ng', 'nanogram'], persian: ['نانو‌گرم'] },
  pg: { latin: ['pg', 'picogram'], persian: ['پیکو‌گرم'] },
  lb: { latin: ['lb', 'pound'], persian: ['پوند'] },

  L: { latin: ['l', 'liter', 'litre'], persian: ['لیتر'] },
  dL: { latin: ['dl', 'deciliter', 'decilitre'], persian: ['دسی‌لیتر'] },
  mL: { latin: ['ml', 'cc', 'milliliter', 'millilitre'], persian: ['میلی‌لیتر', 'سی‌سی'] },
  mcL: { latin: ['µl', 'mcl', 'microliter', 'microlitre'], persian: ['میکرو‌لیتر'] },
  fL: { latin: ['fl', 'femtoliter', 'femtolitre'], persian: ['فمتو‌لیتر'] },

  mol: { latin: ['mol', 'mole'], persian: ['مول'] },
  mmol: { latin: ['mmol', 'millimole'], persian: ['میلی‌مول'] },
  mcmol: { latin: ['µmol', 'mcmol', 'micromole'], persian: ['میکرو‌مول'] },
  nmol: { latin: ['nmol', 'nanomole'], persian: ['نانو‌مول'] },
  pmol: { latin: ['pmol', 'picomole'], persian: ['پیکو‌مول'] },
  mEq: { latin: ['meq', 'milliequivalent'], persian: ['میلی‌اکی‌والان', 'میلی‌اکی‌والانت'] },
  mOsm: { latin: ['mosm', 'mosmol', 'milliosmole'], persian: ['میلی‌اسمول'] },

  unit: { latin: ['unit', 'iu', 'u', 'international unit'], persian: ['واحد بین‌المللی', 'واحد'] },
  milliunit: { latin: ['mu', 'miu', 'milliunit'], persian: ['میلی‌واحد'] },
  microunit: { latin: ['µu', 'µiu', 'uiu', 'microunit'], persian: ['میکرو‌واحد'] },
  percent: { latin: ['%', 'percent', 'per cent'], persian: ['درصد', '٪'] },

  mmHg: {
    latin: ['mmhg', 'mm hg', 'mm of mercury', 'millimeter of mercury', 'millimeters of mercury'],
    persian: ['میلی‌متر جیوه'],
  },
  cmH2O: { latin: ['cmh2o', 'cm h2o', 'cm of water', 'centimeter of water', 'centimeters of water'], persian: ['سانتی‌متر آب'] },
  kPa: { latin: ['kpa', 'kilopascal'], persian: ['کیلو‌پاسکال'] },
  psi: { latin: ['psi', 'pound per square inch', 'pounds per square inch'], persian: ['پوند بر اینچ مربع', 'پی‌اس‌آی'] },
  celsius: { latin: ['°c', 'degree celsius', 'degrees celsius'], persian: ['درجه سانتی‌گراد', 'درجه سلسیوس', 'درجه'] },
  fahrenheit: { latin: ['°f', 'degree fahrenheit', 'degrees fahrenheit'], persian: ['درجه فارنهایت', 'فارنهایت'] },

  m: { latin: ['m', 'meter', 'metre'], persian: ['متر'] },
  cm: { latin: ['cm', 'centimeter', 'centimetre'], persian: ['سانتی‌متر', 'سانت'] },
  mm: { latin: ['mm', 'millimeter', 'millimetre'], persian: ['میلی‌متر'] },
  mcm: { latin: ['µm', 'micrometer', 'micrometre', 'micron'], persian: ['میکرو‌متر', 'میکرون'] },
  nm: { latin: ['nm', 'nanometer', 'nanometre'], persian: ['نانو‌متر'] },
  m2: { latin: ['m2', 'square meter', 'square metre'], persian: ['متر مربع'] },
  cm2: { latin: ['cm2', 'square centimeter', 'square centimetre'], persian: ['سانتی‌متر مربع'] },
  mm3: { latin: ['mm3', 'cubic millimeter', 'cubic millimetre'], persian: ['میلی‌متر مکعب'] },

  ppm: { latin: ['ppm', 'part per million', 'parts per million'], persian: ['پی‌پی‌ام', 'قسمت در میلیون', 'بخش در میلیون'] },
  ppb: { latin: ['ppb', 'part per billion', 'parts per billion'], persian: ['پی‌پی‌بی', 'قسمت در میلیارد', 'بخش در میلیارد'] },
  kb: { latin: ['kb', 'kilobase'], persian: ['کیلو‌باز'] },
  Mb: { latin: ['mb', 'megabase'], persian: ['مگا‌باز'] },
  kDa: { latin: ['kda', 'kilodalton'], persian: ['کیلو‌دالتون'] },

  kcal: { latin: ['kcal', 'kilocalorie'], persian: ['کیلو‌کالری'] },
  joule: { latin: ['j', 'joule'], persian: ['ژول'] },
  gray: { latin: ['gy', 'gray'], persian: ['گری'] },
  cGy: { latin: ['cgy', 'centigray'], persian: ['سانتی‌گری'] },
  mGy: { latin: ['mgy', 'milligray'], persian: ['میلی‌گری'] },
  sievert: { latin: ['sv', 'sievert'], persian: ['سیورت'] },
  mSv: { latin: ['msv', 'millisievert'], persian: ['میلی‌سیورت'] },
  mcSv: { latin: ['µsv', 'mcsv', 'microsievert'], persian: ['میکرو‌سیورت'] },
  kBq: { latin: ['kbq', 'kilobecquerel'], persian: ['کیلو‌بکرل'] },
  MBq: { latin: ['mbq', 'megabecquerel'], persian: ['مگا‌بکرل'] },
  GBq: { latin: ['gbq', 'gigabecquerel'], persian: ['گیگا‌بکرل'] },
  mCi: { latin: ['mci', 'millicurie'], persian: ['میلی‌کوری'] },
  mcCi: { latin: ['µci', 'mcci', 'microcurie'], persian: ['میکرو‌کوری'] },
  mV: { latin: ['mv', 'millivolt'], persian: ['میلی‌ولت'] },
  volt: { latin: ['volt'], persian: ['ولت'] },
  ampere: { latin: ['ampere'], persian: ['آمپر'] },
  mA: { latin: ['ma', 'milliampere', 'milliamp'], persian: ['میلی‌آمپر'] },
  decibel: { latin: ['db', 'decibel'], persian: ['دسی‌بل'] },
  kHz: { latin: ['khz', 'kilohertz'], persian: ['کیلو‌هرتز'] },
  MHz: { latin: ['mhz', 'megahertz'], persian: ['مگا‌هرتز'] },
  hertz: { latin: ['hz', 'hertz'], persian: ['هرتز'] },
  beat: {
    latin: ['bpm', 'beats per minute', 'beats/min', 'beats/minute', 'beat'],
    persian: ['ضربه در دقیقه', 'ضربان در دقیقه', 'ضربه', 'ضربان'],
  },

  millisecond: { latin: ['ms', 'msec', 'millisecond'], persian: ['میلی‌ثانیه'] },
  second: { latin: ['s', 'sec', 'second'], persian: ['ثانیه'] },
  minute: { latin: ['min', 'minute'], persian: ['دقیقه', 'دقایق'] },
  hour: { latin: ['h', 'hr', 'hour', 'hourly'], persian: ['ساعت', 'ساعات'] },
  day: { latin: ['d', 'day', 'daily'], persian: ['شبانه‌روز', 'روز'] },
  week: { latin: ['wk', 'week', 'weekly'], persian: ['هفته', 'هفتگی'] },
  month: { latin: ['mo', 'month', 'monthly'], persian: ['ماه'] },
  year: { latin: ['y', 'yr', 'year', 'yearly'], persian: ['سال'] },
  decade: { latin: ['decade'], persian: ['دهه'] },

  /** "3 times a day", "3 times the upper limit", "in 3 doses". */
  time: { latin: ['time', 'dose', 'fold'], persian: ['بار', 'مرتبه', 'نوبت', 'دفعه', 'وعده', 'دوز', 'برابر'] },
  tablet: { latin: ['tablet', 'tab', 'pill'], persian: ['قرص'] },
  capsule: { latin: ['capsule', 'cap'], persian: ['کپسول'] },
  drop: { latin: ['drop', 'gtt'], persian: ['قطره'] },
  puff: { latin: ['puff', 'inhalation'], persian: ['پاف', 'استنشاق'] },
  spray: { latin: ['spray', 'sprays'], persian: ['اسپری'] },
  ampoule: { latin: ['ampoule', 'ampule', 'amp'], persian: ['آمپول'] },
  vial: { latin: ['vial'], persian: ['ویال'] },
  sachet: { latin: ['sachet', 'packet'], persian: ['ساشه'] },
  suppository: { latin: ['suppository', 'suppositories'], persian: ['شیاف'] },
  patch: { latin: ['patch', 'patches'], persian: ['پچ', 'برچسب'] },
  teaspoon: { latin: ['teaspoon', 'teaspoonful', 'tsp'], persian: ['قاشق چای‌خوری', 'قاشق مربا‌خوری'] },
  tablespoon: { latin: ['tablespoon', 'tablespoonful', 'tbsp'], persian: ['قاشق غذا‌خوری', 'قاشق سوپ‌خوری'] },
} as const satisfies Readonly<Record<string, UnitNames>>;

/**
 * The ids are the keys of the table, so a new row extends this type. `satisfies` checks the rows
 * without widening the keys to `string`.
 */
export type UnitId = keyof typeof units;

/** "۱۰ میلی‌گرمی", "۸ ساعته", "۵ سالگی", "روزانه", "قرص‌های": endings of Persian units. */
const persianEndings = ['هایی', 'های', 'ها', 'ای', 'انه', 'گی', 'ی', 'ه'];

/**
 * Brings spellings of one name to one key, and has to be used for storing and for asking alike.
 * NFKC turns "²" into "2" and the micro sign into the Greek letter, so "m²", "m^2" and "M 2" all
 * become "m2". Case is lost as well: two units whose names differ only in case would share one
 * key, and the one set last would win.
 */
const fold = (name: string) =>
  name
    .normalize('NFKC')
    .toLowerCase()
    .replace(/[\s\u200c^]/g, '')
    .replace(/ي/g, 'ی')
    .replace(/ك/g, 'ک');

/**
 * The keys are folded names. Setting a key again replaces its id, so the order of the loops below
 * counts.
 */
const idsByName = new Map<string, UnitId>();
/**
 * `Object.entries` gives the keys as plain strings; the cast gives them back their type.
 */
const allUnits = Object.entries<UnitNames>(units) as [UnitId, UnitNames][];
for (const [id, { latin, persian }] of allUnits) {
  // Names of one letter get no plural here, and `unitPattern` keeps them apart for the same
  // reason: "ms" must not come out as metres.
  for (const name of latin) if (name.length > 1) idsByName.set(fold(`${name}s`), id);
  // "ساعت" with "ه" gives "ساعته". Folding drops half-spaces, so an ending written behind one
  // leads to the same key.
  for (const name of persian) for (const ending of persianEndings) idsByName.set(fold(name + ending), id);
}
// After the others: "ms" is no plural.
for (const [id, { latin, persian }] of allUnits) for (const name of [...latin, ...persian]) idsByName.set(fold(name), id);

/** The unit that a text names, in either language: "mg", "µg", "Hours", "میلی گرم", "ساعته". */
export function unitOf(text: string): UnitId | null {
  // Only a whole name is found: "mg/dL" folds to "mg/dl", which is no key, and gives null.
  return idsByName.get(fold(text)) ?? null;
}

const letter = 'A-Za-zµμ\\u0620-\\u065f\\u066e-\\u06d3\\u200c';

const sourceOf = (name: string) =>
  name
    .replace(/[23]/g, (power) => `(?:\\^?${power}|${power === '2' ? '²' : '³'})`)
    .replace(/µ/g, '[µμ]')
    .replace(/ی/g, '[یي]')
    .replace(/ک/g, '[کك]')
    .replace(/[ \u200c]/g, '[\\s\\u200c]*');

const oneOf = (language: keyof UnitNames, isWanted: (name: string) => boolean = () => true) =>
  allUnits
    .flatMap(([, unit]) => unit[language])
    .filter(isWanted)
    .sort((one, other) => other.length - one.length)
    .map(sourceOf)
    .join('|');

/**
 * A whole unit in either language, as the source of regular expressions with the flag `i`. It holds no groups of its
 * own, and `unitOf` knows whatever it matches. Ask for a number before it: "گرم" is also "warm".
 */
export const unitPattern =
  `(?<![${letter}])(?:(?:${oneOf('latin', (name) => name.length > 1)})s?|${oneOf('latin', (name) => name.length === 1)}|` +
  `(?:${oneOf('persian')})(?:\\u200c?(?:${persianEndings.join('|')}))?)(?![${letter}])`;
