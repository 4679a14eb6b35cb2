import type { Condition, Field } from './condition.ts';
import { cardiology } from './conditions/cardiology.ts';

export interface NumberedCondition extends Condition {
  /** The same in every book and edition. It follows from the places of field and condition, so new ones go last. */
  number: number;
  field: Field;
}

export const fields: readonly Field[] = [cardiology];

export const conditions: readonly NumberedCondition[] = fields.flatMap((field, fieldPlace) =>
  field.conditions.map((condition, place) => ({ ...condition, field, number: 2001 + fieldPlace * 100 + place })),
);

export const conditionsOf = (fieldIds: readonly string[]) => conditions.filter(({ field }) => fieldIds.includes(field.id));
