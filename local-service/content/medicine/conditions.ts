/*
 * Gathers the illnesses of all fields into one flat list, gives each its number and its field, and
 * finds them again by field or by name. The numbers come from the order of the fields and of the
 * conditions within them, so moving or removing an entry changes the numbers of those behind it.
 * The list and the index of names are built once, when the module loads, and both lookups return
 * the same objects.
 */
import type { Condition, Field } from './condition.ts';
import { cardiology } from './conditions/cardiology.ts';
import { dermatology } from './conditions/dermatology.ts';
import { earNoseThroat } from './conditions/ear-nose-throat.ts';
import { emergency } from './conditions/emergency.ts';
import { endocrinology } from './conditions/endocrinology.ts';
import { gastroenterology } from './conditions/gastroenterology.ts';
import { haematology } from './conditions/haematology.ts';
import { infection } from './conditions/infection.ts';
import { nephrology } from './conditions/nephrology.ts';
import { neurology } from './conditions/neurology.ts';
import { obstetrics } from './conditions/obstetrics.ts';
import { ophthalmology } from './conditions/ophthalmology.ts';
import { orthopaedics, urology } from './conditions/orthopaedics-and-urology.ts';
import { paediatrics } from './conditions/paediatrics.ts';
import { psychiatry } from './conditions/psychiatry.ts';
import { respiratory } from './conditions/respiratory.ts';
import { rheumatology } from './conditions/rheumatology.ts';
import { surgery } from './conditions/surgery.ts';

export interface NumberedCondition extends Condition {
  /** The same in every book and edition. It follows from the places of field and condition, so new ones go last. */
  number: number;
  field: Field;
}

export const fields: readonly Field[] = [
  cardiology,
  respiratory,
  infection,
  endocrinology,
  nephrology,
  neurology,
  gastroenterology,
  paediatrics,
  psychiatry,
  obstetrics,
  haematology,
  rheumatology,
  dermatology,
  emergency,
  surgery,
  earNoseThroat,
  ophthalmology,
  orthopaedics,
  urology,
];

/** Numbers from 3001 to 3999 belong to chapters that were written for one publisher. */
const firstNumber = (fieldPlace: number) => 2001 + (fieldPlace < 10 ? fieldPlace : fieldPlace + 10) * 100;

/**
 * The first field starts at 2001, the second at 2101 and the tenth at 2901; the eleventh,
 * haematology, starts at 4001. A field has room for 100 conditions: the 101st of cardiology would
 * get 2101, which is already the first of respiratory. The spread makes copies, so the conditions
 * inside a field stay without a number.
 */
export const conditions: readonly NumberedCondition[] = fields.flatMap((field, fieldPlace) =>
  field.conditions.map((condition, place) => ({ ...condition, field, number: firstNumber(fieldPlace) + place })),
);

/**
 * Keeps the order of the full list, not that of the ids asked for; an id that no field has adds
 * nothing.
 */
export const conditionsOf = (fieldIds: readonly string[]) => conditions.filter(({ field }) => fieldIds.includes(field.id));

/** Shorter names under which chapters speak of an illness. */
const otherNames: Readonly<Record<string, string>> = {
  'Acute pericarditis': 'pericarditis',
  'Acute coronary syndrome': 'myocardial infarction, heart attack',
  'Stable angina': 'angina',
  'Chronic obstructive pulmonary disease': 'copd',
  'Community-acquired pneumonia': 'pneumonia, bacterial pneumonia',
  'Pulmonary tuberculosis': 'tuberculosis',
  'Urinary tract infection in women': 'urinary infection',
  'Bacterial meningitis': 'meningitis',
  'Adrenal insufficiency': 'adrenal crisis',
  'Kidney stones': 'kidney stone',
  'Ischaemic stroke': 'stroke',
  'Peptic ulcer': 'ulcer',
  'Acute pancreatitis': 'pancreatitis',
  'Panic and anxiety': 'panic',
  'Iron deficiency anaemia': 'iron deficiency',
  'Beta-thalassaemia': 'thalassaemia trait',
  'Atopic eczema': 'eczema',
  'Acute appendicitis': 'appendicitis',
  'Inguinal hernia': 'hernia',
};

/**
 * Only the full name is put into lower case here, so the other names must be written that way.
 * They hang on the exact full name, and a condition that is renamed loses them without an error.
 * If two conditions claimed one name, the later would win.
 */
const byName = new Map(
  conditions.flatMap((condition) =>
    [condition.name.toLowerCase(), ...(otherNames[condition.name]?.split(', ') ?? [])].map((name) => [name, condition] as const),
  ),
);

/**
 * The whole name must match, apart from its case: "Heart Attack" finds the acute coronary
 * syndrome, "heart" alone gives undefined.
 */
export const conditionNamed = (name: string): NumberedCondition | undefined => byName.get(name.toLowerCase());
