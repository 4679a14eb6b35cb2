/*
 * Checks how a pack's loosely filled records become what the sheet draws: map branches, lines in
 * the chosen language, offered tabs and the chapter's short name. Many cases leave fields out,
 * since every field of a pack is optional.
 */
import { chapterLabel, feynmanSections, hasTab, linesOf, mapBranches } from './study-pack-view';

it('draws the chapter first, then its parts, three levels deep', () => {
  // Here a, b and c fill levels one to three, so d is cut off.
  const deep = { label: 'a', children: [{ label: 'b', children: [{ label: 'c', children: [{ label: 'd' }] }] }] };
  const branches = mapBranches({
    label: 'Sepsis',
    labelFa: 'سپسیس',
    headingId: ' H0 ',
    children: [deep, {}, { labelFa: 'درمان' }],
  });
  // Colours go by place, with the chapter taking the first; a node without any label is still
  // drawn, as "Section".
  expect(branches.map(({ labelFa, color }) => [labelFa, color])).toEqual([
    ['سپسیس', '#0f766e'],
    ['a', '#0369a1'],
    ['Section', '#7c3aed'],
    ['درمان', '#b45309'],
  ]);
  expect(branches[0].headingId).toBe('H0');
  expect(branches[1].children[0].children[0]).toMatchObject({ labelEn: 'c', children: [] });
  expect(mapBranches(undefined)).toEqual([]);
});

// English is repeated below only for "both", and only where it differs; a missing language is
// replaced by the other.
it.each([
  ['سپسیس', 'Sepsis', 'both', { main: 'سپسیس', direction: 'rtl', english: 'Sepsis' }],
  ['INR', 'INR', 'both', { main: 'INR', direction: 'ltr', english: '' }],
  ['سپسیس', '', 'en', { main: 'سپسیس', direction: 'rtl', english: '' }],
  ['', 'Sepsis', 'fa', { main: 'Sepsis', direction: 'ltr', english: '' }],
] as const)('shows "%s" and "%s" in %s', (persian, english, language, expected) => {
  expect(linesOf(persian, english, language)).toEqual(expected);
});

it('offers the views that have something to show', () => {
  const pack = { map: {}, feynman: { ideaEn: 'Fluids first' }, action: { items: [] } };
  // The map is present but listed as empty, and an action without items has nothing to show.
  expect((['map', 'feynman', 'action'] as const).map((tab) => hasTab(tab, pack, ['map']))).toEqual([false, true, false]);
  expect(feynmanSections(pack, 'both')).toEqual([{ heading: 'ایدهٔ اصلی', main: 'Fluids first', direction: 'ltr', english: '' }]);
});

// Removing the number from "Chapter 12:" would leave nothing, so the whole label stays.
it.each([
  ['Chapter 12: Sepsis', 'Sepsis'],
  ['Chapter 12:', 'Chapter 12:'],
  ['', 'Chapter'],
])('names the middle of the map of "%s" %s', (title, expected) => {
  expect(chapterLabel(title, undefined)).toBe(expected);
});
