import { foldName } from '../../src/app/core/text/fold-name.ts';
import type { QuenzariSearchHit } from '../../src/app/library/drug-references/quenzari-records.ts';

const brandsShown = 2;

/** What stands before the dose, as in "warfarin 5 mg". */
const withoutDose = (query: string) => query.replace(/\s+\p{Nd}.*$/u, '');

/**
 * Drugs by a part of their name, those first that begin with it, and by how their brands begin, of which a few are
 * enough. A dose that was typed along hides none of them.
 */
export function findNames(names: Iterable<QuenzariSearchHit>, query: string): QuenzariSearchHit[] {
  const known = [...names];
  const found = namesLike(known, query);
  return found.length ? found : namesLike(known, withoutDose(query));
}

function namesLike(names: readonly QuenzariSearchHit[], query: string): QuenzariSearchHit[] {
  const wanted = foldName(query);
  const brands = new Map<number, number>();
  const isFound = ({ drugId, type, title, titleFa = '' }: QuenzariSearchHit) => {
    const name = foldName(title);
    if (type === 'generic') return name.includes(wanted) || foldName(titleFa).includes(wanted);
    if (!name.startsWith(wanted)) return false;
    brands.set(drugId, (brands.get(drugId) ?? 0) + 1);
    return brands.get(drugId)! <= brandsShown;
  };
  const begins = ({ title, titleFa = '' }: QuenzariSearchHit) =>
    [title, titleFa].some((name) => foldName(name).startsWith(wanted));
  const found = wanted ? names.filter(isFound) : [];
  return [...found.filter(begins), ...found.filter((name) => !begins(name))];
}
