/*
 * Three eye illnesses are held here as one exported constant, ordered from the mostly harmless red
 * eye to two that can cost sight within hours or days. What links them is the way they are told
 * apart: pain, sight, pupil and hardness of the eye come back as signs in one entry and as rivals
 * in another. Those links are plain text rather than references, so renaming a condition or
 * changing its typical finding does not update the entries that mention it. Nothing runs when the
 * module loads except the building of the object.
 */
import type { Field } from '../condition.ts';

/**
 * Acute glaucoma is described twice, as a rival of conjunctivitis (hard eye, wide pupil, vomiting)
 * and in its own entry, and both must agree or the reader is led astray. The urgent text is prose:
 * "Always. Within hours." is no flag, and code cannot compare it with another entry's wording.
 * Bracketed exclusions such as timolol "not with asthma" belong to the drug before them and are
 * lost if the sentence is cut short. The Persian field name contains a zero-width non-joiner;
 * retyped with a space it looks similar but no longer compares equal. Apostrophes are curly
 * because a straight one would end the single-quoted string.
 */
export const ophthalmology: Field = {
  id: 'ophthalmology',
  name: 'Ophthalmology',
  fa: 'چشم‌پزشکی',
  conditions: [
    {
      name: 'Conjunctivitis',
      fa: 'کونژنکتیویت',
      group: 'Red eye',
      what: 'The thin skin of the eye is inflamed, by a virus, by bacteria or by an allergy. Sight stays normal.',
      who: 'Everybody. Viruses go through whole schools.',
      story: 'A 29-year-old kindergarten teacher’s left eye was glued shut this morning. Yesterday it was the right one.',
      signs: [
        'Red, with a feeling of sand, normal sight',
        'Watery, with a node before the ear: virus',
        'Thick pus all day: bacteria',
        'Itching on both sides: allergy',
      ],
      tests: [
        ['Sight, one eye after the other', 'Worse sight is no conjunctivitis'],
        ['Fluorescein', 'Shows a wound or a virus on the cornea'],
        ['Swab', 'In newborns, and with masses of pus'],
      ],
      others: [
        ['Ulcer of the cornea', 'Contact lenses, pain, a white spot'],
        ['Iritis', 'Light hurts, small pupil'],
        ['Acute glaucoma', 'Hard eye, wide pupil, vomiting'],
      ],
      decisive: 'Clean hands and time; an ophthalmologist with pain or worse sight',
      treat: [
        'Virus: wash hands, cold cloths, own towel. It takes two weeks.',
        'Bacteria: chloramphenicol drops for five days; most heal without them.',
        'Allergy: ophthalmic olopatadine, one drop twice daily.',
        'No steroid drops without an ophthalmologist.',
      ],
      urgent: 'Pain, light that hurts, worse sight, or a lens wearer: an ophthalmologist today. Pus in a newborn: now.',
      follow: 'Nothing, when it gets better within a week.',
      trap: 'Steroid drops on a herpes virus can cost the eye.',
      plain: [
        'The skin of your eye is inflamed.',
        'Wash your hands and use your own towel. Throw away open eye make-up and wear no lenses until it has gone.',
        'your eye hurts, light hurts or you see less',
      ],
    },
    {
      name: 'Acute glaucoma',
      fa: 'گلوکوم حاد',
      group: 'Red eye',
      what: 'The outflow of the eye is blocked, and the pressure rises until the nerve dies within hours.',
      who: 'Far-sighted people above 50 years, women and people from East Asia more often; in the dark, or after drops and tablets that widen the pupil.',
      story: 'In the cinema a 66-year-old woman gets a headache. Around the lamps she sees rainbows, and then she vomits.',
      signs: [
        'A red, very painful eye, headache and vomiting',
        'Blurred sight with coloured rings',
        'A wide pupil that does not move, a cloudy cornea',
      ],
      tests: [
        ['Press gently through the closed lid', 'One eye like a marble, the other like a grape'],
        ['Pressure', 'Mostly above 40 mmHg'],
      ],
      others: [
        ['Migraine', 'Both eyes soft, pupil moves'],
        ['Iritis', 'Small pupil'],
        ['Acute abdomen', 'The eye was not looked at'],
      ],
      decisive: 'Acetazolamide and drops at once, then the laser',
      treat: [
        'Lie on the back. Acetazolamide 500 mg by vein, timolol (not with asthma) and pilocarpine drops, and something against pain and vomiting.',
        'The ophthalmologist opens the outflow with a laser, and treats the other eye as well.',
      ],
      urgent: 'Always. Within hours.',
      follow: 'Pressure and field of vision for life.',
      trap: 'Patients are sent to the surgeon for vomiting and to the neurologist for headache. Look at the eyes of everyone who has both.',
      plain: [
        'The pressure in your eye has risen suddenly.',
        'The laser makes a tiny way out for the fluid. The other eye is protected too.',
        'your eye is red and painful and you see rings around lamps',
      ],
    },
    {
      name: 'Detached retina',
      fa: 'جداشدگی شبکیه',
      group: 'Lost sight',
      what: 'Fluid runs through a tear and lifts the retina from its bed. What has come loose dies within days.',
      who: 'Very short-sighted people, after a cataract operation, after a blow, and when a parent had it.',
      story:
        'Since Tuesday a 57-year-old photographer has seen flashes in the dark and a swarm of flies. Today a curtain rises from below.',
      signs: [
        'Flashes at the side',
        'A sudden shower of dots',
        'A curtain or shadow that grows',
        'No pain, and the eye looks normal',
      ],
      tests: [
        ['Field of vision with your fingers', 'A part is missing'],
        ['The whole retina through a wide pupil', 'The same day'],
      ],
      others: [
        ['Migraine aura', 'Both eyes, zigzag, gone within an hour'],
        ['Detached vitreous', 'Flashes without a curtain; must be looked at as well'],
        ['Blocked vessel', 'Sudden, all or half of the field: treat as a stroke'],
      ],
      decisive: 'Laser for a tear, an operation for a detachment',
      treat: [
        'A tear alone is sealed with a laser, in minutes.',
        'A detachment is operated on: within a day when the centre still sees.',
        'Gas in the eye: no flying and no laughing gas until it has gone.',
      ],
      urgent: 'A curtain with good central sight: every hour counts.',
      follow: 'The other eye is looked at as well: one in ten follows.',
      trap: 'An eye that neither hurts nor looks red is sent home too easily. Ask for flashes, dots and a curtain.',
      plain: [
        'The film at the back of your eye is coming loose.',
        'An operation puts it back. The sooner it is done, the more you will see.',
        'you see flashes, a swarm of dots or a shadow',
      ],
    },
  ],
};
