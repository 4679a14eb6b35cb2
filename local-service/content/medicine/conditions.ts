import type { Condition, Field } from './condition.ts';
import { cardiology } from './conditions/cardiology.ts';
import { endocrinology, nephrology, neurology } from './conditions/glands-kidneys-nerves.ts';
import { gastroenterology, paediatrics, psychiatry } from './conditions/gut-children-mind.ts';
import { infection, respiratory } from './conditions/lungs-and-infection.ts';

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
];

export const conditions: readonly NumberedCondition[] = fields.flatMap((field, fieldPlace) =>
  field.conditions.map((condition, place) => ({ ...condition, field, number: 2001 + fieldPlace * 100 + place })),
);

export const conditionsOf = (fieldIds: readonly string[]) => conditions.filter(({ field }) => fieldIds.includes(field.id));
