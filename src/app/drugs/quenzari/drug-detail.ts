import type {
  QuenzariDrugDetail,
  QuenzariManufacturer,
  QuenzariOutlineDoc,
  QuenzariProduct,
} from '../../library/drug-references/quenzari-records';
import { referenceTexts as texts } from './texts';

export type Reference = keyof QuenzariDrugDetail['outlines'];
export type SourceTab = 'iran' | Reference;

const keyOf = ({ name, title_fa, dosage_form, route, ingredients }: QuenzariProduct) =>
  [name, title_fa, dosage_form, route, ingredients].map((text) => (text ?? '').trim().toLowerCase()).join('\0');

/** Each product of a company once; one may stand in the register under several licences. */
export function collapseDuplicateIranProducts(brands: readonly QuenzariManufacturer[]): QuenzariManufacturer[] {
  return brands.map((brand) => {
    const byKey = new Map<string, QuenzariProduct>();
    for (const product of brand.products) if (!byKey.has(keyOf(product))) byKey.set(keyOf(product), product);
    return { ...brand, licenseCount: brand.licenseCount ?? brand.products.length, products: [...byKey.values()] };
  });
}

/** What the page opens with: the first source that has something to say. */
export function pickDefaultTab({ iranBrands, outlines }: QuenzariDrugDetail): SourceTab {
  const hasSections = ({ ok, sections }: QuenzariOutlineDoc) => ok && !!sections?.length;
  if (iranBrands.length) return 'iran';
  if (outlines.utd?.some(hasSections)) return 'utd';
  if (outlines.mmx?.some(hasSections)) return 'mmx';
  return outlines.lexi?.some(({ ok }) => ok) ? 'lexi' : 'iran';
}

export const docTitle = ({ title, link }: QuenzariOutlineDoc): string => (title || link?.external_title || texts.untitled).trim();

/**
 * What stands above the interactions that a document brings. It brings only some of them: that there are none may be
 * said only where their number is told to be 0.
 */
export function interactionsTold({ interactionCount, interactionSamples }: QuenzariOutlineDoc): { title: string; told: string } {
  const shown = interactionSamples?.length ?? 0;
  if (typeof interactionCount !== 'number') return { title: texts.interactions, told: texts.countUnknown };
  const count = Math.max(interactionCount, shown);
  return {
    title: `${texts.interactions} (${count})`,
    told: count ? (shown < count ? texts.shown(shown, count) : '') : texts.noInteractions,
  };
}
