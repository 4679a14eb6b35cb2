/*
 * A hand-written record of four illnesses of pregnancy and birth, exported as one plain object
 * with no functions and no state that changes here. The import is type-only and is erased when the
 * code is built, so the module pulls nothing in at run time; the type serves to check the literal.
 * A reader goes from the field to its conditions, and in each from recognition through tests and
 * rivals to treatment, danger signs and words for the patient. Values live inside sentences, so
 * nothing computes or checks them: a changed limit has to be carried by hand through each string
 * that repeats it.
 */
import type { Field } from '../condition.ts';

/**
 * Pairs in tests and others put the subject first and its finding second; swapped strings would
 * still be strings. The third plain entry is a lower-case clause without a full stop, so it must
 * read on from a lead-in. Group "Pregnancy" stands first and third with "Birth" between, so
 * grouping must go by the string, not by neighbours. In gestational diabetes 92, 180 and 153 mg/dL
 * diagnose, while 95 and 140 steer treatment, so they must not be merged. The story's 168 after
 * two hours passes 153, and one value is enough. Dividing mg/dL by 18 gives the mmol/L: 153
 * becomes 8.5.
 */
export const obstetrics: Field = {
  id: 'obstetrics',
  name: 'Obstetrics and Gynaecology',
  fa: 'زنان و زایمان',
  conditions: [
    {
      name: 'Pre-eclampsia',
      fa: 'پره‌اکلامپسی',
      group: 'Pregnancy',
      what: 'High pressure after week 20, with protein in the urine or a sick organ. The placenta causes it, and only birth ends it.',
      who: 'First pregnancies, twins, women above 40 years, and those with hypertension, diabetes, kidney disease, lupus or a case before.',
      story:
        'In week 34 a 29-year-old woman’s rings no longer fit. Her pressure is 162/104 mmHg, and lights flicker before her eyes.',
      signs: [
        'Often none, so the pressure is measured at every visit',
        'Headache, flickering sight',
        'Pain under the ribs on the right',
        'Swelling that comes within days',
      ],
      tests: [
        ['Protein to creatinine in the urine', 'From 30 mg/mmol (0.3 mg/mg)'],
        ['Platelets, ALT, creatinine', 'Below 100 × 10⁹/L platelets, or high ALT: HELLP syndrome'],
        ['Ultrasound of the child', 'Growth, fluid and flow'],
      ],
      others: [
        ['Chronic hypertension', 'High before week 20'],
        ['Gallstones', 'Pain under the ribs, normal pressure'],
        ['Thrombotic microangiopathy', 'Grows worse after birth'],
      ],
      decisive: 'A lower pressure, magnesium sulfate when it is severe, and birth in time',
      treat: [
        'From 140/90 mmHg labetalol (not with asthma), slow-release nifedipine or methyldopa by mouth; aim for 135/85 mmHg.',
        'From 160/110 mmHg: labetalol 20 mg by vein or nifedipine 10 mg by mouth, never under the tongue, within the hour.',
        'Magnesium sulfate 4 g over 15 to 20 minutes, then 1 g an hour for 24 hours, when the illness is severe.',
        'Birth from week 37, and earlier when mother or child is in danger. Before week 34 give steroids for the child’s lungs.',
      ],
      urgent: 'A seizure: magnesium sulfate, the left side, oxygen; then birth.',
      follow: 'A third of the seizures come after birth. Measure for two weeks at home, and once a year for life.',
      trap: 'No ACE inhibitor and no strong fluid therapy: lungs fill more easily than kidneys.',
      plain: [
        'Your placenta raises your blood pressure and can harm you and your child.',
        'Measure at home and count the movements of your child. In the next pregnancy low-dose aspirin from week 12 makes it less likely.',
        'you have a headache, flickering sight or pain under your ribs, or your child moves less',
      ],
    },
    {
      name: 'Bleeding after birth',
      fa: 'خونریزی پس از زایمان',
      group: 'Birth',
      what: 'More than 500 mL after a birth, or 1000 mL after a caesarean. It takes minutes, and the eye sees half of it.',
      who: 'Any woman. More often after long labour, twins, a large child, or a bleeding before.',
      story: 'Ten minutes after her third child a woman grows pale and asks for a window. The sheet below her is heavy.',
      signs: [
        'A soft womb above the navel: seven of ten cases',
        'A pulse that rises before the pressure falls',
        'Blood that does not clot',
      ],
      tests: [
        ['Weigh the cloths', 'A gram is a millilitre'],
        ['Fibrinogen', 'Below 2 g/L the bleeding will grow'],
        ['Look', 'Womb, tears, placenta, clotting: in this order'],
      ],
      others: [
        ['Ruptured womb', 'Pain between contractions, a scar'],
        ['Turned-out womb', 'Shock out of proportion, a mass in the vagina'],
      ],
      decisive: 'Oxytocin, tranexamic acid, a rubbed womb, and theatre before it is late',
      treat: [
        'Call for help, rub the womb, empty the bladder.',
        'Oxytocin 5 units slowly by vein, then 40 units in 500 mL over four hours.',
        'Tranexamic acid 1 g over 10 minutes, within three hours of birth; again after 30 minutes when the bleeding goes on.',
        'Then ergometrine (not with high pressure), carboprost (not with asthma), a balloon, and theatre before it is late.',
      ],
      urgent: 'Always. At 1000 mL ask for blood without waiting for a result.',
      follow: 'Haemoglobin on the next day, iron for three months, and a talk about what happened.',
      trap: 'A young woman’s pressure stays normal until a third of her blood is gone.',
      plain: [
        'Your womb did not close its vessels quickly enough.',
        'You have lost blood and will be tired for weeks. Take the iron, and let others carry the rest.',
        'you soak a pad within an hour, or feel faint',
      ],
    },
    {
      name: 'Gestational diabetes',
      fa: 'دیابت بارداری',
      group: 'Pregnancy',
      what: 'The hormones of pregnancy raise the sugar. The child grows too large, and the mother may have diabetes later.',
      who: 'One pregnant woman in seven; more with overweight, a case before, or a parent with diabetes.',
      story:
        'In week 26 a 34-year-old woman drinks a sweet liquid and waits two hours. She feels well, and her sugar is 168 mg/dL.',
      signs: ['None', 'Much amniotic fluid or a child that is large for its week'],
      tests: [
        [
          '75 g glucose between week 24 and 28',
          'Fasting 92, after one hour 180, after two hours 153 mg/dL (5.1, 10.0, 8.5 mmol/L): one value is enough',
        ],
        ['HbA1c at the first visit', 'From 6.5% it was there before'],
      ],
      others: [
        ['Type 2 diabetes', 'High in the first trimester'],
        ['Steroids for the child’s lungs', 'High for five days'],
      ],
      decisive: 'Food and movement; insulin when the values stay high',
      treat: [
        'Three meals and three snacks, bread and rice in small amounts, a walk after each meal.',
        'Measure fasting and after meals: below 95 mg/dL (5.3 mmol/L) fasting and below 140 mg/dL (7.8 mmol/L) after one hour.',
        'Insulin when one value in three is too high after two weeks; metformin when she does not want it.',
      ],
      urgent: 'Fewer movements of the child: a tracing today.',
      follow:
        '75 g glucose 6 to 12 weeks after birth, then HbA1c every one to three years. Half have diabetes within ten years, and breastfeeding lowers that.',
      trap: 'The newborn’s sugar falls in the first hours. Feed early and measure.',
      plain: [
        'Your sugar is too high while you are pregnant.',
        'Food and movement are enough for most women. After birth it usually goes, and your child should drink within the hour.',
        'your child moves less than usual',
      ],
    },
    {
      name: 'Ectopic pregnancy',
      fa: 'بارداری خارج رحمی',
      group: 'Early pregnancy',
      what: 'The pregnancy grows outside the womb, nearly always in a tube, until the tube bursts.',
      who: 'One or two pregnancies in a hundred. An infection, an operation on a tube, a coil and smoking raise the risk; half of the women have none of these.',
      story: 'A 31-year-old secretary faints at the copier. Her period is a week late, and one shoulder hurts.',
      signs: [
        'Pain on one side of the belly and spotting, six to eight weeks after the last period',
        'Pain at the tip of the shoulder',
        'Fainting',
      ],
      tests: [
        ['Pregnancy test', 'For every woman of that age with belly pain'],
        ['Ultrasound through the vagina', 'An empty womb with hCG above 3500 IU/L: outside until proven otherwise'],
        ['hCG again after two days', 'Rises by less than a half'],
      ],
      others: [
        ['Miscarriage', 'hCG falls, heavy bleeding'],
        ['Burst cyst', 'Negative test'],
        ['Appendicitis', 'Both can be true: ask for both'],
      ],
      decisive: 'Surgery; methotrexate for chosen small ones',
      treat: [
        'Shock: theatre now, with two large cannulas and blood.',
        'Methotrexate 50 mg/m² into the muscle once, for a small one without a heartbeat, in a woman who will come back for tests.',
        'Otherwise keyhole surgery. Anti-D for women who are Rhesus negative.',
      ],
      urgent: 'A positive test with a fast pulse goes to theatre, not to the scanner.',
      follow: 'hCG each week until it is zero. In the next pregnancy an ultrasound in week six.',
      trap: 'A coil or tied tubes do not exclude it; they make it likelier than a normal pregnancy.',
      plain: [
        'Your pregnancy has settled outside the womb and cannot grow there.',
        'It is nobody’s fault. Most women can become pregnant again. After the injection ask us when you may try again.',
        'the pain grows, you feel faint or your shoulder hurts',
      ],
    },
  ],
};
