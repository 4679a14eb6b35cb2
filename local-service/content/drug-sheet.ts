import type { QuenzariDrugDetail } from '../../src/app/library/drug-references/quenzari-records.ts';
import { marketOf, productCountOf, soldNameOf, sponsorsOf } from './drug-market.ts';
import type { NumberedDrug } from './medicine/drugs.ts';

const escape = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');
const listOf = (items: readonly string[]) => `<ul>${items.map((item) => `<li>${escape(item)}</li>`).join('')}</ul>`;

/** The page of a drug in the drug reference. */
export function sheetOf(drug: NumberedDrug): QuenzariDrugDetail {
  const { name, atc, uses, never, harms, mixes, kidney, pregnancy } = drug;
  const sections = [
    { title: 'Dosing', html: listOf(uses.map(([use, dose]) => `${use}: ${dose}`)) },
    { title: 'Kidney', html: `<p>${escape(kidney)}</p>` },
    { title: 'Contraindications', html: listOf(never) },
    { title: 'Adverse reactions', html: listOf(harms) },
    { title: 'Pregnancy', html: `<p>${escape(pregnancy)}</p>` },
  ];
  return {
    drug: { displayName: soldNameOf(drug), pureGeneric: name.toLowerCase(), atc, productCount: productCountOf(drug) },
    iranBrands: marketOf(drug),
    outlines: {
      utd: [{ ok: true, title: `${name}: drug information`, sections }],
      mmx: [
        {
          ok: true,
          title: name,
          interactionCount: mixes.length,
          interactionSamples: mixes.map(([objectName, summary]) => ({
            severity: 'Major',
            objectName,
            precipitantName: name,
            summary,
          })),
        },
      ],
    },
    note: 'نام‌های تجاری نمونه‌اند و فروخته نمی‌شوند.',
    pinnedManufacturers: sponsorsOf(drug),
  };
}
