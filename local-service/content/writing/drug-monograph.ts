import type { NumberedDrug } from '../medicine/drugs.ts';
import type { Manuscript } from './manuscript.ts';

/** One medicine: dose first, then whom it harms, then what it does with other medicines. */
export function drugMonograph(drug: NumberedDrug): Manuscript {
  return {
    title: drug.name,
    lead: drug.how,
    sections: [
      { title: 'Dose in adults', blocks: [{ table: `${drug.name}: usual doses`, head: ['For', 'Dose'], rows: drug.uses }] },
      { title: 'Weak kidneys', blocks: [drug.kidney] },
      { title: 'Never give it', blocks: [{ list: drug.never }] },
      { title: 'Harms', blocks: [{ list: drug.harms }] },
      {
        title: 'Interactions',
        blocks: [
          {
            table: 'What it does with other medicines',
            head: ['With', 'Effect'],
            rows: drug.mixes.map(([other, effect]) => [other, effect[0].toUpperCase() + effect.slice(1)]),
          },
        ],
      },
      { title: 'Pregnancy and breastfeeding', blocks: [`Pregnancy: ${drug.pregnancy}`, `Breastfeeding: ${drug.breastfeeding}`] },
      { title: 'Check', blocks: [drug.check] },
    ],
    references: [`${drug.name}, prescribing information. Sample Pharmaceuticals; 2025.`],
  };
}
