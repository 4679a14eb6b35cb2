/*
 * Holds a fixed set of medical questions with their answers, and replies to a chat only when its
 * newest question is one of them. The English entries are put together from library records by the
 * small helpers, while the Persian ones are largely written out by hand. All of this happens once,
 * as the module loads, so a drug, condition, interaction or dose that cannot be found stops the
 * import instead of leaving a hole in an answer. After that, answerTo only looks up folded
 * questions in a map and chooses between the stored answer and two refusals.
 */
import { conditionNamed, type NumberedCondition } from '../content/medicine/conditions.ts';
import { drugsByName, type NumberedDrug } from '../content/medicine/drugs.ts';
import { pairsOf } from '../content/medicine/interactions.ts';

/** An answer that the library's own pages give, for one question and no other. */
export interface KnownAnswer {
  /**
   * Must stay distinct after folding: of two entries that differ only in case, spacing or sentence
   * marks, the later would replace the earlier in the lookup map.
   */
  question: string;
  answer: string;
  /** The records whose doses and limits it repeats. */
  from: readonly unknown[];
}

/**
 * The name is lowered before the lookup, so 'Apixaban' is sought as 'apixaban'. A miss throws
 * rather than returning undefined, which lets callers read the record's fields unchecked.
 */
const drug = (name: string): NumberedDrug => {
  const found = drugsByName.get(name.toLowerCase());
  if (!found) throw new Error(`no drug ${name}`);
  return found;
};
const condition = (name: string): NumberedCondition => {
  const found = conditionNamed(name);
  if (!found) throw new Error(`no condition ${name}`);
  return found;
};
/**
 * Takes the first interaction listed for one drug that has the other among its partners. The
 * second name is compared exactly, capital letter included.
 */
const pair = (one: string, other: string) => {
  const found = pairsOf(one).find(({ others }) => others.includes(other));
  if (!found) throw new Error(`no interaction of ${one} and ${other}`);
  return found;
};
/**
 * Each use is an entry with its label first and its dose second. The label must match to the
 * letter, and an empty dose counts as missing.
 */
const doseFor = ({ name, uses }: NumberedDrug, use: string): string => {
  const dose = uses.find(([known]) => known === use)?.[1];
  if (!dose) throw new Error(`no dose of ${name} for ${use}`);
  return dose;
};

/**
 * One of these closes each answer, in the language of its question. The tests compare the very end
 * of the text, so nothing may follow it.
 */
export const reminders = {
  en: 'This is a sample answer of the local service. A clinician must check it against a trusted source before anyone is treated.',
  fa: 'این پاسخ نمونهٔ سرویس محلی است. پیش از درمان هر بیمار، پزشک یا داروساز باید آن را با منبعی معتبر بسنجد.',
} as const;

const list = (items: readonly string[]) => items.map((item) => `- ${item}`).join('\n');
/**
 * Numbering starts at 1 because place starts at 0. The tests strip this '1. ' form from line
 * starts before they compare amounts, so a changed format would make step numbers look like doses.
 */
const steps = (items: readonly string[]) => items.map((item, place) => `${place + 1}. ${item}`).join('\n');
/**
 * The blank line between parts keeps Markdown headings, lists and tables apart as separate blocks.
 */
const written = (...parts: string[]) => parts.join('\n\n');

/**
 * Leaves out the question, which the entry adds when it spreads the result. The use serves twice:
 * unchanged as the key for the dose, and lowered for the heading.
 */
function doseAnswer(name: string, use: string): Omit<KnownAnswer, 'question'> {
  const record = drug(name);
  const answer = written(
    `## ${record.name}: ${use.toLowerCase()}`,
    `**${doseFor(record, use)}**, for adults with normal organs.`,
    `Kidney:\n${record.kidney}`,
    `Never with:\n${list(record.never)}`,
    `Pregnancy:\n${record.pregnancy}`,
    `Check:\n${record.check}`,
    reminders.en,
  );
  // The whole record goes along, since the answer draws amounts from several of its fields.
  return { answer, from: [record] };
}

function treatmentAnswer(name: string): Omit<KnownAnswer, 'question'> {
  const record = condition(name);
  const answer = written(
    `## ${record.name}`,
    record.what,
    `Treatment:\n${steps(record.treat)}`,
    `When it cannot wait:\n${record.urgent}`,
    `Take care:\n${record.trap}`,
    `Afterwards:\n${record.follow}`,
    reminders.en,
  );
  return { answer, from: [record] };
}

/**
 * Feeds both the table in the Persian apixaban answer and that entry's from list, so a drug added
 * here gets its row and has its amounts checked against its own record.
 */
const anticoagulants = ['Rivaroxaban', 'Edoxaban', 'Dabigatran'].map(drug);
/**
 * Has to equal the use label in the records of apixaban and of the three drugs above, as doseFor
 * compares it exactly.
 */
const inFibrillation = 'Atrial fibrillation';

const bleeding = pair('Warfarin', 'Ibuprofen');

/** Questions are told apart to the last word: a child, a pregnancy or another drug needs another answer. */
export const knownAnswers: readonly KnownAnswer[] = [
  { question: 'What is the dose of apixaban in atrial fibrillation?', ...doseAnswer('Apixaban', inFibrillation) },
  { question: 'How is anaphylaxis treated?', ...treatmentAnswer('Anaphylaxis') },
  { question: 'How is hyperkalaemia treated?', ...treatmentAnswer('Hyperkalaemia') },
  { question: 'How is gout treated?', ...treatmentAnswer('Gout') },
  {
    question: 'Does ibuprofen interact with warfarin?',
    answer: written(
      `## Warfarin and ibuprofen: ${bleeding.severity}`,
      bleeding.effect,
      `What to do:\n${bleeding.action}`,
      reminders.en,
    ),
    from: [],
  },
  {
    question: 'دوز آپیکسابان در فیبریلاسیون دهلیزی چقدر است؟',
    answer: written(
      '## دوز معمول apixaban: 5 mg خوراکی، دو بار در روز',
      'وقتی **دو مورد از این سه** برقرار باشد، 2.5 mg دو بار در روز داده می‌شود:',
      list(['سن 80 سال یا بیشتر', 'وزن 60 kg یا کمتر', 'کراتینین 1.5 mg/dL یا بیشتر']),
      'با کلیرانس کراتینین 15 تا 29 mL/min هم دوز 2.5 mg است. پایین‌تر از 15 mL/min متخصص تصمیم می‌گیرد.',
      [
        '| داروی دیگر | دوز معمول | با کلیهٔ ضعیف |',
        '|---|---|---|',
        ...anticoagulants.map((one) => `| **${one.name}** | ${doseFor(one, inFibrillation)} | ${one.kidney} |`),
      ].join('\n'),
      `ندهید با:\n${list(['دریچهٔ مکانیکی قلب', 'خونریزی فعال', 'بیماری کبدی که انعقاد را مختل کرده است', 'سندرم آنتی‌فسفولیپید'])}`,
      reminders.fa,
    ),
    from: [drug('Apixaban'), ...anticoagulants],
  },
  {
    question: 'درمان آنافیلاکسی چیست؟',
    answer: written(
      '## همین حالا adrenaline، عضلانی در سمت بیرونی ران',
      steps([
        'بزرگسال 0.5 mg؛ کودک 0.01 mg/kg و حداکثر 0.5 mg.',
        'بیمار را بخوابانید و پاها را بالا بیاورید؛ زن باردار به پهلوی چپ. اگر راه هوایی بسته می‌شود، بنشیند. کسی بلند نشود.',
        'اکسیژن بدهید. در شوک 500 تا 1000 mL مایع وریدی؛ کودک 10 mL/kg.',
        'پس از 5 دقیقه تکرار کنید. اگر دو تزریق اثر نکرد، انفوزیون آماده کنید.',
      ]),
      'آنتی‌هیستامین و کورتون راه هوایی و فشار خون را درمان نمی‌کنند.',
      'پس از حملهٔ شدید، بیمار 6 تا 12 ساعت زیر نظر بماند.',
      reminders.fa,
    ),
    from: [condition('Anaphylaxis')],
  },
  {
    question: 'دوز متفورمین در نارسایی کلیه چقدر است؟',
    answer: written(
      '## دوز metformin به eGFR بستگی دارد',
      ['| eGFR | دوز |', '|---|---|', '| 30 تا 44 | حداکثر 1 g در روز |', '| کمتر از 30 | قطع شود |'].join('\n'),
      'در شوک، عفونت شدید و نارسایی کبد هم ندهید: خطر اسیدوز لاکتیک هست.',
      'eGFR را سالی یک بار اندازه بگیرید.',
      reminders.fa,
    ),
    from: [drug('Metformin')],
  },
  {
    question: 'دوز نیتروفورانتوئین در سیستیت زنان چقدر است؟',
    answer: written(
      '## نوع آهسته‌رهش nitrofurantoin: 100 mg دو بار در روز، 5 روز',
      'با غذا خورده شود.',
      `ندهید در:\n${list([
        'پیلونفریت: دارو به بافت کلیه نمی‌رسد',
        'کمبود G6PD',
        'هفته‌های آخر بارداری',
        'کلیرانس کراتینین کمتر از 45 mL/min؛ دورهٔ کوتاه تا 30 mL/min ممکن است',
      ])}`,
      reminders.fa,
    ),
    from: [drug('Nitrofurantoin')],
  },
  {
    question: 'تداخل وارفارین با ایبوپروفن چیست؟',
    answer: written(
      '## خطر خونریزی بیشتر می‌شود، به‌ویژه از دستگاه گوارش',
      'شدت این تداخل **زیاد** است. به‌جای ibuprofen از paracetamol (استامینوفن) استفاده کنید.',
      reminders.fa,
    ),
    from: [],
  },
];

/** Only what no reader would notice is left aside: blanks, half-spaces, letter case and the marks of a sentence. */
const folded = (text: string) =>
  text
    .replace(/ي/g, 'ی')
    .replace(/ك/g, 'ک')
    .replace(/[\s\u200c?؟.!]+/g, ' ')
    .trim()
    .toLowerCase();

/**
 * Keys are folded with the same function that answerTo applies to incoming text. 'How is gout
 * treated?' is stored as 'how is gout treated'.
 */
const answers = new Map(knownAnswers.map(({ question, answer }) => [folded(question), answer]));

/**
 * The list of samples is taken from knownAnswers, so a new entry appears here without further
 * work.
 */
const unknown = [
  'این سرویس محلی جانشین دستیار پزشکی است و به این پرسش پاسخی ندارد. فقط چند پرسش نمونه را، درست به همین شکل، می‌شناسد:',
  list(knownAnswers.map(({ question }) => question)),
  'می‌توانید ساخت تصویر، ویدئو، صدا، PDF، HTML یا پاورپوینت را هم امتحان کنید. هیچ‌یک از این‌ها برای درمان بیمار نیست و هر پاسخ را باید پزشک بسنجد.',
].join('\n\n');

const notHere = [
  'این پرسش را می‌شناسم، اما فایل همراه آن یا آنچه پیش‌تر در این گفتگو آمده می‌تواند پاسخ را عوض کند؛ سرویس محلی برای آن پاسخی ندارد.',
  'آن را بدون فایل و در یک «گفتگوی جدید» بپرسید.',
].join('\n\n');

/** Answers the newest question, unless something was said before that could change its meaning. */
export function answerTo(questions: readonly string[], hasFiles: boolean): string {
  // Earlier questions are looked up too, because a single unrecognised one, such as a remark about
  // a child's age, is enough to withhold the answer.
  const known = questions.map((question) => answers.get(folded(question)));
  const answer = known.at(-1);
  // Comes before the look at files and earlier turns, so an unrecognised newest question gets the
  // list of samples even with a file attached. An empty list of questions ends here too.
  if (!answer) return unknown;
  return !hasFiles && known.every(Boolean) ? answer : notHere;
}
