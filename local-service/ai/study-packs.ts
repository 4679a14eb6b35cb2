/*
 * Holds ready-made study packs for two articles and looks them up by content id. A pack has a mind
 * map built with nested calls of `node`, a plain-language explanation and, in one case, a reading
 * plan. The two differ on purpose in which optional fields they fill, so callers get both a full
 * pack and a sparse one. Nothing is generated: the same article gets the same pack each time.
 */
import type { StudyPack } from '../../src/app/content_ai/study-pack/study-pack-records.ts';
import type { Article } from '../content/contents.ts';

/**
 * What a lookup returns: the pack itself, with details about it that stay outside the pack's own
 * record.
 */
interface PreparedPack {
  /**
   * Present for both packs and marked as coming from the local service. The title inside `pack` is
   * a separate field that may be absent: 3006 has both, 3001 has this one alone.
   */
  title: string;
  pack: StudyPack;
  /**
   * Names the views that have nothing to show. It is written by hand, not derived from `pack`, so
   * the two must be kept in step: 3001 lists `action` and has no `action` field, while 3006 has
   * one and lists nothing.
   */
  emptyViews: string[];
}

/**
 * Makes one point of the map with its subtree. The heading id doubles as the node's id; without
 * one the English label does, so `Fluid in portions` is its own id and has an empty `headingId`.
 * `label` repeats the English text. The type of a pack's map allows undefined, so such children
 * are filtered out, and a leaf gets an empty array.
 */
const node = (labelEn: string, labelFa: string, headingId = '', children: StudyPack['map'][] = []) => ({
  id: headingId || labelEn,
  label: labelEn,
  labelEn,
  labelFa,
  headingId,
  children: children.filter((child) => child !== undefined),
});

/** By content id. The second has no reading plan, as some chapters have none. */
const packs: Record<string, PreparedPack> = {
  3006: {
    title: 'The First Hour of Sepsis — سرویس محلی',
    emptyViews: [],
    pack: {
      title: 'The First Hour of Sepsis',
      map: node('The first hour of sepsis', 'ساعت نخست سپسیس', 'H1-1-1', [
        node('Recognise', 'تشخیص', 'H1-2-1', [
          node('Fast breathing, confusion, low pressure', 'تنفس تند، گیجی، فشار پایین'),
          node('Lactate above 2 mmol/L', 'لاکتات بالای ۲ میلی‌مول در لیتر'),
        ]),
        node('Act', 'اقدام', 'H1-3-1', [
          node('Cultures, then the antibiotic', 'کشت، سپس آنتی‌بیوتیک', 'H1-3-1', [
            node('Within 1 hour', 'ظرف ۱ ساعت'),
            node(
              'Within 3 hours only when sepsis is merely possible and there is no shock',
              'ظرف ۳ ساعت، تنها وقتی سپسیس فقط ممکن است و شوک نیست',
            ),
          ]),
          node('Fluid in portions', 'مایع، مرحله‌به‌مرحله'),
          node('Look for the source', 'یافتن کانون عفونت'),
        ]),
        node('Review', 'ارزیابی دوباره', 'H1-4-1'),
      ]),
      feynman: {
        ideaFa:
          'سپسیس یعنی عفونت، اندام‌ها را از کار انداخته است. هر ساعت مهم است، به‌ویژه در شوک. تنها وقتی سپسیس فقط ممکن است و شوک نیست، وقت هست که اول نگاه کنیم.',
        ideaEn:
          'Sepsis is infection that makes organs fail. Every hour counts, in shock above all. Only when sepsis is merely possible, and there is no shock, is there time to look first.',
        analogyFa:
          'مثل آتش در خانه: اول مردم را نجات بده (اکسیژن، فشار)، هم‌زمان آب را باز کن (آنتی‌بیوتیک)، و بعد شیر گاز را پیدا کن و ببند (کانون عفونت).',
        analogyEn: 'Like a house on fire: save the people, open the water, then find the gas tap and close it.',
        hardPartFa: 'تب ممکن است نباشد، به‌ویژه در سالمندان؛ نبودن تب سپسیس را رد نمی‌کند.',
        hardPartEn: 'The fever may be missing, in the old above all: its absence rules nothing out.',
        keepExact: [
          'within three hours only when sepsis is merely possible and there is no shock',
          'up to 30 mL/kg within three hours',
          'mean pressure stays below 65 mmHg',
        ],
      },
      action: {
        items: [
          {
            n: 1,
            textFa: 'اول بخش تشخیص را بخوانید و شکل ۱ را ببینید.',
            textEn: 'Read how to recognise it, with figure 1.',
            headingId: 'H1-2-1',
          },
          {
            n: 2,
            textFa: 'شش گام اقدام را به‌ترتیب مرور کنید.',
            textEn: 'Go through the six steps in order.',
            headingId: 'H1-3-1',
          },
          {
            n: 3,
            textFa: 'ببینید پس از یک ساعت چه چیزی دوباره سنجیده می‌شود.',
            textEn: 'See what is measured again after an hour.',
            headingId: 'H1-4-1',
          },
          {
            n: 4,
            textFa: 'جدول ۱ را با مقاومت میکروبی بیمارستان خود مقایسه کنید.',
            textEn: "Compare table 1 with your own hospital's resistance.",
          },
        ],
      },
    },
  },
  3001: {
    title: 'Reading a Low Haemoglobin — سرویس محلی',
    emptyViews: ['action'],
    pack: {
      map: node('A low haemoglobin', 'هموگلوبین پایین', 'Abs1', [
        node('Size first', 'اول اندازهٔ گلبول', 'Sec1', [
          node('Small: below 80 fL', 'کوچک: کمتر از ۸۰ فمتولیتر'),
          node('Normal: 80 to 100 fL', 'طبیعی: ۸۰ تا ۱۰۰ فمتولیتر'),
          node('Large: above 100 fL', 'بزرگ: بیش از ۱۰۰ فمتولیتر'),
        ]),
        node('Then the marrow', 'سپس مغز استخوان', 'Sec2', [
          node('Iron deficiency', 'کمبود آهن', 'Sec3'),
          node('Replacing iron', 'جبران آهن', 'Sec4'),
        ]),
        node('When to call today', 'چه وقت همین امروز تماس بگیرید', 'Sec5'),
      ]),
      feynman: {
        idea: 'هموگلوبین پایین یک یافته است، نه یک تشخیص. دو عدد راه را نشان می‌دهند: اندازهٔ گلبول و شمار رتیکولوسیت.',
        ideaEn: 'A low haemoglobin is a finding, not a diagnosis. Two numbers show the way: cell volume and reticulocyte count.',
        keepExact: ['A ferritin below 30 µg/L proves it'],
      },
    },
  },
};

/**
 * Gives undefined for an article without a pack, so callers must check. The numeric keys of the
 * table are strings at run time, which is why a `contentId` of "3006" finds its entry. The result
 * is the shared object itself, not a copy: a change made to it would show in later answers.
 */
export function studyPackOf({ contentId }: Article): PreparedPack | undefined {
  return packs[contentId];
}
