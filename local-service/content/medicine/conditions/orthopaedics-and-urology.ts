/*
 * Two separate fields share this module, one for bones and spine and one for the urinary tract and
 * male organs, each with two conditions. They use the same imported type but no common data, so a
 * consumer has to import both constants by name to have both. Both sets of entries work by
 * sorting: alarm signs and time limits decide who can wait, who needs an operation and who must go
 * to theatre at once. The limits are words within sentences, so their order and their units are
 * kept by the writer alone.
 */
import type { Field } from '../condition.ts';

/**
 * Back pain turns on the alarm signs: without one there is no imaging for six weeks, with one the
 * MRI is today. The 44-year-old who bent for a sock names none, so he gets movement and ibuprofen,
 * and is seen after two weeks. The alarm list, the MRI line, the urgent text and the last plain
 * entry repeat numbness, urine and weak legs, so change them together. In hip fracture the two
 * thirties differ: enoxaparin drops from 40 mg to 30 mg when kidney clearance is below 30 mL/min.
 * The 36 hours stand in both decisive and treat and must stay equal.
 */
export const orthopaedics: Field = {
  id: 'orthopaedics',
  name: 'Orthopaedics',
  fa: 'ارتوپدی',
  conditions: [
    {
      name: 'Low back pain',
      fa: 'کمردرد',
      group: 'Spine',
      what: 'Pain between ribs and buttocks. In nineteen of twenty no single cause can be named, and it passes.',
      who: 'Eight people of ten once in life. Lifting, sitting, low mood and an unloved job keep it going.',
      story: 'A 44-year-old man bent down for a sock and did not come up again. He is afraid that something has slipped.',
      signs: [
        'Worse on moving, better on lying',
        'Pain below the knee: a nerve is pressed',
        'Alarm: numb where one sits, no urge to pass urine, fever, cancer, a fall, steroids',
      ],
      tests: [
        ['Strength, feeling and reflexes of the legs', 'Every time'],
        ['No imaging', 'In the first six weeks without an alarm: scans find something in everybody'],
        ['MRI', 'Today with an alarm, otherwise when surgery is thought of'],
      ],
      others: [
        ['Broken vertebra', 'Above 70 years, steroids, a small fall'],
        ['Kidney stone', 'Cannot lie still'],
        ['Aortic aneurysm', 'Above 60 years, a belly that beats'],
        ['Inflamed spine', 'Before 40 years, worse at night, better with movement'],
      ],
      decisive: 'Movement, and ibuprofen for some days',
      treat: [
        'Say it clearly: nothing is broken, and movement heals.',
        'Ibuprofen 400 mg three times daily for some days, not with weak kidneys, heart failure or an ulcer. Paracetamol helps little, opioids no more than that.',
        'Stay at work if you can; heat, walking, then exercises.',
        'A pressed nerve gets six weeks, unless strength is lost.',
      ],
      urgent: 'Numb buttocks, a full bladder or weak legs: MRI and the surgeon tonight.',
      follow: 'After two weeks. When it is not better ask about fear, work and sleep.',
      trap: 'Bed rest makes a week into a month.',
      plain: [
        'Your back hurts, and it is not damaged.',
        'Move as much as you can bear. Most people are well within four weeks.',
        'you feel numb between your legs, cannot pass urine or a leg becomes weak',
      ],
    },
    {
      name: 'Hip fracture',
      fa: 'شکستگی هیپ',
      group: 'Fractures',
      what: 'The thigh bone breaks near its head. Without an operation few walk again.',
      who: 'People with thin bones after a fall from standing height, on average at 80 years.',
      story: 'An 83-year-old widow slipped on the bathroom mat. One leg is shorter, and the foot points outwards.',
      signs: ['Pain in groin or knee, cannot stand', 'A short leg that is turned out', 'Some can still walk: the bone is wedged'],
      tests: [
        ['Film of pelvis and hip', 'Misses one in thirty; then CT or MRI'],
        ['Haemoglobin, creatinine, ECG', 'Before the operation'],
        ['Why the fall?', 'Rhythm, pressure, tablets, sight, carpet'],
      ],
      others: [
        ['Broken pubic bone', 'Can lift the leg; heals by itself'],
        ['Tumour', 'Pain before the fall'],
      ],
      decisive: 'An operation within 36 hours, and on the feet the next day',
      treat: [
        'Block the nerve in the groin: better than morphine.',
        'Operate within 36 hours, and let the patient put weight on it the next day.',
        'Enoxaparin 40 mg once daily for four weeks, 30 mg below 30 mL/min.',
        'Treat the bones: zoledronic acid or alendronate with vitamin D.',
      ],
      urgent: 'A cold foot or a skin that is pierced.',
      follow: 'One in four dies within a year, mostly of what came with the fracture. Food, walking and company change that.',
      trap: 'Waiting for a perfect echocardiogram kills more often than the valve does.',
      plain: [
        'Your hip is broken and needs an operation.',
        'You stand up on the next day. Eat much protein, and let someone take the carpets away.',
        'your calf swells, you become short of breath or the wound weeps',
      ],
    },
  ],
};

/**
 * This constant has its own id, so it stands as a field beside orthopaedics, not under it. The
 * order of the prostate treatments follows effort and time: tamsulosin helps within days,
 * finasteride after six months, so judging both at the four-week visit would be wrong for the
 * second. Finasteride also halves the PSA, so a measured 2.5 has to be read as 5; without
 * doubling, a rise could pass unseen. For the twisted testicle the clock rules: pain at five in
 * the morning and six hours of grace end at eleven. That is why ultrasound is held back and
 * turning by hand does not replace the operation.
 */
export const urology: Field = {
  id: 'urology',
  name: 'Urology',
  fa: 'اورولوژی',
  conditions: [
    {
      name: 'Enlarged prostate',
      fa: 'بزرگی خوش‌خیم پروستات',
      group: 'Prostate',
      what: 'The gland around the urethra grows with age and narrows the way. It is not cancer.',
      who: 'Half of all men at 60 years, nearly all at 80.',
      story: 'A 68-year-old man knows each toilet on the way to his brother. At night he gets up four times.',
      signs: ['A weak stream, waiting, dripping', 'Often, at night, in a hurry', 'A full bladder that overflows'],
      tests: [
        ['Urine', 'Blood or infection leads elsewhere'],
        ['Finger', 'Smooth and soft; a hard knot is cancer until proven otherwise'],
        ['Ultrasound after passing urine', 'More than 300 mL left behind harms the kidneys'],
        ['PSA', 'After a talk about what it can and cannot do'],
      ],
      others: [
        ['Overactive bladder', 'Strong stream'],
        ['Diabetes', 'Much urine each time'],
        ['Narrow urethra', 'After a catheter or an infection'],
      ],
      decisive: 'Tamsulosin, with finasteride for large glands; an operation when they fail',
      treat: [
        'Less to drink in the evening, no cold tablets with a decongestant.',
        'Tamsulosin 0.4 mg once daily: helps within days.',
        'Finasteride 5 mg for large glands: helps after six months.',
        'An operation when tablets fail, or the bladder no longer empties.',
      ],
      urgent: 'No urine and a painful belly: a catheter now, and creatinine afterwards.',
      follow: 'After four weeks, then once a year. Finasteride halves the PSA: double the value.',
      trap: 'Tell the eye surgeon about tamsulosin before a cataract operation.',
      plain: [
        'Your prostate has grown and narrows the way. It is harmless.',
        'Take your time, sit down, and drink less after six in the evening.',
        'you cannot pass urine at all',
      ],
    },
    {
      name: 'Twisted testicle',
      fa: 'پیچ‌خوردگی بیضه',
      group: 'Emergencies',
      what: 'A testicle turns on its cord and cuts off its own blood. After six hours it begins to die.',
      who: 'Boys from 12 to 18 years above all, and newborns.',
      story: 'At five in the morning a 15-year-old boy wakes with pain. He tells his mother that it is his stomach.',
      signs: [
        'Sudden pain on one side, vomiting',
        'The testicle stands high and across',
        'Stroking the thigh no longer lifts it',
      ],
      tests: [
        ['None that costs time', 'The surgeon’s eye is the test'],
        ['Ultrasound', 'Only when it is unlikely, or at once available'],
      ],
      others: [
        ['Inflamed epididymis', 'Over days, burning urine, fever'],
        ['Twisted appendage', 'A blue dot, pain in one point'],
        ['Hernia', 'A bulge in the groin'],
      ],
      decisive: 'Theatre at once',
      treat: [
        'Theatre at once: untwist, and fix both sides.',
        'While waiting, turn it outwards like opening a book, until the pain ends. The operation follows all the same.',
      ],
      urgent: 'Always.',
      follow: 'Show him how to examine himself.',
      trap: 'Every boy with a pain in his belly is examined below the belt.',
      plain: [
        'One of your testicles had twisted. You did well to say it.',
        'Both are fixed now, so it cannot come back.',
        'a testicle hurts suddenly, at whatever hour',
      ],
    },
  ],
};
