/*
 * Shows a medicine's interactions in two shapes: one block to set into a longer text, and a whole
 * manuscript with a section for each severity that occurs. Both start from interactionsOf and fall
 * back to the same sentence when it finds nothing.
 */
import type { NumberedDrug } from '../medicine/drugs.ts';
import { interactionsOf } from '../medicine/interactions.ts';
import { severities, type Severity } from '../medicine/interactions/interaction.ts';
import type { Block, Manuscript } from './manuscript.ts';

const missing = 'A pair that is missing may still be dangerous.';
/** Drops, creams and sprays that hardly leave their place. */
const staysThere = 'Too little reaches the blood to disturb other medicines.';

/**
 * The checker's database uses this label too, so a change here shows in both places.
 */
export const severityLabel = (severity: Severity) => severity[0].toUpperCase() + severity.slice(1);

/** All interactions of a medicine, the worst first. */
export function interactionTable(drug: NumberedDrug): Block {
  // Nothing is sorted here: the rows keep the order in which interactionsOf returns them.
  const found = interactionsOf(drug.name);
  if (!found.length) return staysThere;
  return {
    table: 'What it does with other medicines',
    head: ['With', 'What happens, and what to do'],
    rows: found.map((one) => [one.others.join(', '), `${severityLabel(one.severity)}. ${one.effect} ${one.action}`]),
  };
}

/** What a medicine does with others, the worst in a section of its own. */
export function interactions(drug: NumberedDrug): Manuscript {
  const found = interactionsOf(drug.name);
  return {
    title: `${drug.name}: interactions`,
    lead: `${drug.name} is checked here against the medicines that the ward uses most. ${missing}`,
    sections: [
      ...severities.flatMap((severity) => {
        // The order of severities decides the order of the sections. A severity without rows
        // yields an empty array, which flatMap drops, so no empty table is printed.
        const rows = found
          .filter((one) => one.severity === severity)
          .map(({ others, effect, action }) => [others.join(', '), `${effect} ${action}`]);
        const table = `${severityLabel(severity)} interactions of ${drug.name}`;
        return rows.length
          ? [{ title: severityLabel(severity), blocks: [{ table, head: ['With', 'What happens, and what to do'], rows }] }]
          : [];
      }),
      ...(found.length ? [] : [{ title: 'Other medicines', blocks: [staysThere] }]),
      { title: 'What to check', blocks: [drug.check] },
    ],
    references: [],
  };
}
