import type { QuenzariSearchHit } from '../../src/app/library/drug-references/quenzari-records.ts';
import { searchableText } from './searchable-text.ts';

const brandsShown = 2;

/** Drugs by a part of their name, and by how their brands begin, of which a few are enough. */
export function findNames(names: Iterable<QuenzariSearchHit>, query: string): QuenzariSearchHit[] {
  const wanted = searchableText(query);
  const brands = new Map<number, number>();
  const isFound = ({ drugId, type, title, titleFa = '' }: QuenzariSearchHit) => {
    const name = searchableText(title);
    if (type === 'generic') return name.includes(wanted) || searchableText(titleFa).includes(wanted);
    if (!name.startsWith(wanted)) return false;
    brands.set(drugId, (brands.get(drugId) ?? 0) + 1);
    return brands.get(drugId)! <= brandsShown;
  };
  return wanted ? [...names].filter(isFound) : [];
}
