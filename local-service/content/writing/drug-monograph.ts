/*
 * Lays out one medicine's record as a manuscript, taking the dose rows, the organ warnings and the
 * interaction table from helpers that other texts use too.
 */
import type { NumberedDrug } from '../medicine/drugs.ts';
import { dosedPeople, dosesOf, weakOrgans } from './doses.ts';
import { interactionTable } from './interactions.ts';
import type { Manuscript } from './manuscript.ts';

/** One medicine: dose first, then whom it harms, then what it does with other medicines. */
export function drugMonograph(drug: NumberedDrug): Manuscript {
  // The heading over the doses names children as soon as one use mentions them. weakOrgans gives
  // one or two entries, and each becomes a section: its first text is the title, the rest are
  // paragraphs.
  return {
    title: drug.name,
    lead: drug.how,
    sections: [
      {
        title: `Dose in ${dosedPeople(drug.uses)}`,
        blocks: [{ table: `${drug.name}: usual doses`, head: ['For', 'Dose'], rows: dosesOf(drug.uses) }],
      },
      ...weakOrgans(drug).map(([title, ...blocks]) => ({ title, blocks })),
      { title: 'Contraindications', blocks: [{ list: drug.never }] },
      { title: 'Harms', blocks: [{ list: drug.harms }] },
      { title: 'Interactions', blocks: [interactionTable(drug)] },
      { title: 'Pregnancy and breastfeeding', blocks: [`Pregnancy: ${drug.pregnancy}`, `Breastfeeding: ${drug.breastfeeding}`] },
      { title: 'Check', blocks: [drug.check] },
    ],
    references: [`${drug.name}, prescribing information. Sample Pharmaceuticals; 2025.`],
  };
}
