/*
 * Builds the page of one drug from its own record, the invented market and the interaction pairs.
 * `sheetOf` assembles the whole, and three helpers produce one outline each: short lists,
 * interactions with brands, and the typeset monograph. Text that the first two place in HTML goes
 * through `escape`, while the monograph gets its HTML from the `Typesetter`.
 */
import type { QuenzariDrugDetail, QuenzariOutlineDoc } from '../../src/app/library/drug-references/quenzari-records.ts';
import { brandsOf, marketOf, productCountOf, soldNameOf, sponsorsOf } from './drug-market.ts';
import type { NumberedDrug } from './medicine/drugs.ts';
import { pairsOf } from './medicine/interactions.ts';
import { plainHouse } from './printing/plain-house.ts';
import { Typesetter } from './printing/typeset.ts';
import { weakOrgans } from './writing/doses.ts';
import { drugMonograph } from './writing/drug-monograph.ts';
import { severityLabel } from './writing/interactions.ts';

/** Enough to see what kind of interactions a drug has; the checker knows them all. */
const samplesShown = 12;

/**
 * The ampersand goes first; otherwise the one brought in for a less-than sign would be escaped
 * again.
 */
const escape = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');
const listOf = (items: readonly string[]) => `<ul>${items.map((item) => `<li>${escape(item)}</li>`).join('')}</ul>`;

function drugInformation(drug: NumberedDrug): QuenzariOutlineDoc {
  const { name, uses, never, harms, pregnancy } = drug;
  // Each entry of `weakOrgans` is a title followed by its texts, one paragraph each; an empty
  // result adds no section between dosing and contraindications.
  const sections = [
    { title: 'Dosing', html: listOf(uses.map(([use, dose]) => `${use}: ${dose}`)) },
    ...weakOrgans(drug).map(([title, ...texts]) => ({ title, html: texts.map((text) => `<p>${escape(text)}</p>`).join('') })),
    { title: 'Contraindications', html: listOf(never) },
    { title: 'Adverse reactions', html: listOf(harms) },
    { title: 'Pregnancy', html: `<p>${escape(pregnancy)}</p>` },
  ];
  return { ok: true, title: `${name}: drug information`, sections };
}

function monograph(drug: NumberedDrug): QuenzariOutlineDoc {
  const manuscript = drugMonograph(drug);
  const setter = new Typesetter(plainHouse, manuscript, { contentId: '', chapter: 1, holds: () => false });
  const sections = manuscript.sections.map((section) => ({ title: section.title, html: setter.section(section) }));
  return { ok: true, title: manuscript.title, sections };
}

function interactions(drug: NumberedDrug): QuenzariOutlineDoc {
  // The count covers all pairs while the samples stop at `samplesShown`: 30 pairs give a count of
  // 30 and 12 samples.
  const pairs = pairsOf(drug.name);
  return {
    ok: true,
    title: `${drug.name}: interactions and brands`,
    brands: brandsOf(drug).map((name) => ({ name })),
    interactionCount: pairs.length,
    interactionSamples: pairs.slice(0, samplesShown).map(({ acting, affected, severity, effect, action }) => ({
      severity: severityLabel(severity),
      objectName: affected[0],
      precipitantName: acting[0],
      html: `<p>${escape(effect)}</p><p>${escape(action)}</p>`,
      summary: effect,
    })),
  };
}

/** The page of a drug in the drug reference. */
export function sheetOf(drug: NumberedDrug): QuenzariDrugDetail {
  // For a drug with a route, `displayName` drops the leading word and `pureGeneric` keeps it:
  // "Topical hydrocortisone" gives "Hydrocortisone" beside "topical hydrocortisone".
  return {
    drug: {
      displayName: soldNameOf(drug),
      pureGeneric: drug.name.toLowerCase(),
      atc: drug.atc,
      productCount: productCountOf(drug),
    },
    iranBrands: marketOf(drug),
    outlines: { utd: [drugInformation(drug)], lexi: [interactions(drug)], mmx: [monograph(drug)] },
    note: 'همهٔ این داده‌ها نمونه‌اند: نام‌های تجاری فروخته نمی‌شوند و هیچ بیماری را نباید با آن‌ها درمان کرد.',
    pinnedManufacturers: sponsorsOf(drug),
  };
}
