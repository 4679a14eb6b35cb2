import type { QuenzariDrugDetail } from '../../src/app/library/drug-references/quenzari-records.ts';
import { marketOf, productCountOf, soldNameOf, sponsorsOf } from './drug-market.ts';
import type { NumberedDrug } from './medicine/drugs.ts';
import { pairsOf } from './medicine/interactions.ts';
import { weakOrgans } from './writing/doses.ts';
import { severityLabel } from './writing/interactions.ts';

const escape = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');
const listOf = (items: readonly string[]) => `<ul>${items.map((item) => `<li>${escape(item)}</li>`).join('')}</ul>`;

/** The page of a drug in the drug reference. */
export function sheetOf(drug: NumberedDrug): QuenzariDrugDetail {
  const { name, atc, uses, never, harms, pregnancy } = drug;
  const pairs = pairsOf(name);
  const sections = [
    { title: 'Dosing', html: listOf(uses.map(([use, dose]) => `${use}: ${dose}`)) },
    ...weakOrgans(drug).map(([title, ...texts]) => ({ title, html: texts.map((text) => `<p>${escape(text)}</p>`).join('') })),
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
          interactionCount: pairs.length,
          interactionSamples: pairs.map(({ acting, affected, severity, effect }) => ({
            severity: severityLabel(severity),
            objectName: affected[0],
            precipitantName: acting[0],
            summary: effect,
          })),
        },
      ],
    },
    note: 'نام‌های تجاری نمونه‌اند و فروخته نمی‌شوند.',
    pinnedManufacturers: sponsorsOf(drug),
  };
}
