import { foldLetters } from '../../core/text/fold-name';
import type { CalculatorGroup, CalculatorItem } from '../../library/books/calculators';

export const allCalculators = 'All calculators';

export const contentIdOf = ({ contentId }: { contentId: unknown }) => String(contentId ?? '').trim();

/** A catalogue without specialties is one group. */
export function buildGroupsFromItems(items: CalculatorItem[]): CalculatorGroup[] {
  return items.length ? [{ specialty: allCalculators, items }] : [];
}

/** Names are typed without their hyphens and slashes, and "CHA₂DS₂" with the digits of a keyboard. */
const lettersAndDigits = (text: string) => foldLetters(text).replace(/[^\p{L}\p{N}\s]/gu, '');

const wordsOf = (text: string) => lettersAndDigits(text).split(/\s+/).filter(Boolean);

/** Every word stands somewhere in the titles, the specialty or the group's name, in whatever order. */
export function calculatorMatchesQuery(item: CalculatorItem, groupLabel: string, words: readonly string[]): boolean {
  const text = lettersAndDigits([item.title, item.fullTitle, item.specialty, groupLabel].filter(Boolean).join(' '));
  return words.every((word) => text.includes(word));
}

export function filterCalculatorGroups(groups: CalculatorGroup[], query: string): CalculatorGroup[] {
  const words = wordsOf(query);
  if (!words.length) return groups;
  return groups
    .map(({ specialty, items }) => ({
      specialty,
      items: items.filter((item) => calculatorMatchesQuery(item, specialty, words)),
    }))
    .filter(({ items }) => items.length);
}

const titles = new Intl.Collator(undefined, { sensitivity: 'base' });

/** The bookmarked calculators of a catalogue, by title. The name of their panel finds them all. */
export function bookmarkedCalculators(
  groups: CalculatorGroup[],
  bookmarked: ReadonlySet<string>,
  query: string,
  label: string,
): CalculatorItem[] {
  const byId = new Map(groups.flatMap(({ items }) => items.map((item) => [contentIdOf(item), item] as const)));
  byId.delete('');
  const words = wordsOf(query);
  return [...bookmarked]
    .flatMap((id) => byId.get(id) ?? [])
    .filter((item) => calculatorMatchesQuery(item, label, words))
    .sort((one, other) => titles.compare(one.title ?? '', other.title ?? ''));
}
