/*
 * Lists the books about medicines and gives each a `parts` function that arranges the drugs in its
 * own way: by group, by first letter, in one alphabetical row or as interactions. Most draw on the
 * same `drugs`, so a new medicine reaches several books at once. The pregnancy chapters are
 * drafted when the module loads; the other drafts are made when `parts` is called.
 */
import { drugs, type NumberedDrug } from '../medicine/drugs.ts';
import { groupsInPersian } from '../medicine/groups.ts';
import { injectables } from '../medicine/injectables.ts';
import { drugMonograph } from '../writing/drug-monograph.ts';
import { injection } from '../writing/injection.ts';
import { interactions } from '../writing/interactions.ts';
import { pregnancyChapter } from '../writing/pregnancy-chapter.ts';
import { medicines, type Draft, type Part } from './drafts.ts';
import type { ShelfBook } from './shelf-book.ts';
import { pressureInPregnancy } from './written.ts';

/**
 * The locale is fixed, so the order does not change with the language of the machine.
 */
const byName = (one: { name: string }, other: { name: string }) => one.name.localeCompare(other.name, 'en');

const groups = [...new Set(drugs.map(({ group }) => group))];
/**
 * Ids follow the place of the group, beginning at '6001'. A group that first appears earlier in
 * `drugs` moves the ids of those after it.
 */
const pregnancyChapters = groups.map((group, place): Draft => {
  const ofGroup = drugs.filter((drug) => drug.group === group);
  const write = () => pregnancyChapter(group, ofGroup);
  // `write` runs once right here for its title and again whenever the chapter is printed.
  return { contentId: String(6001 + place), title: write().title, fa: `${groupsInPersian[group]} در بارداری و شیردهی`, write };
});

/**
 * The id is the bare number, the same as for the monograph of that drug, so the two cannot stand
 * together in one book.
 */
const interactionsOf = (drug: NumberedDrug): Draft => ({
  contentId: String(drug.number),
  title: `${drug.name}: interactions`,
  fa: `تداخل‌های ${drug.fa}`,
  write: () => interactions(drug),
});

/** By the first letter, as in a telephone book. */
function inLetters(drafts: readonly (Draft & { name: string })[]): Part[] {
  // Letters come in the order of the drafts, so the caller has to sort them first. Upper and lower
  // case count as different letters, and a name must not be empty.
  const letters = [...new Set(drafts.map(({ name }) => name[0]))];
  return letters.map((letter) => ({ title: letter, entries: drafts.filter(({ name }) => name.startsWith(letter)) }));
}

/** Books on medicines, and the drug suite. The readers know some of them by their ids and folders. */
export const medicineBooks: readonly ShelfBook[] = [
  {
    kind: 'lww',
    title: 'Medicines in Pregnancy and Breastfeeding',
    by: 'Nwosu, Karimi',
    look: ['blush', 'womb'],
    id: 'obgyn_lwwhealthlibrary_3077',
    about: 'Each medicine weighed for mother and child.',
    categories: ['Obstetrics', 'Pharmacology'],
    parts: () => [
      { title: 'Illnesses of mothers', fa: 'بیماری‌های مادر', entries: [pressureInPregnancy] },
      { title: 'Medicines by group', fa: 'داروها بر پایهٔ گروه', entries: pregnancyChapters },
    ],
  },
  {
    kind: 'ovid',
    title: 'From Ampoule to Vein: Injectable Medicines',
    by: 'Adeyemi, Brandt',
    look: ['slate', 'drop'],
    id: 'ovid_B02249989',
    about: 'How each medicine is dissolved, how fast it runs, and what must not meet it in the line.',
    categories: ['Pharmacology', 'Nursing'],
    // Copied before sorting, because `sort` works in place and would reorder the shared
    // `injectables` for everyone else.
    parts: () =>
      inLetters(
        [...injectables]
          .sort((one, other) => byName(one.drug, other.drug))
          .map((one) => ({
            name: one.drug.name,
            contentId: String(one.drug.number),
            title: one.drug.name,
            fa: one.drug.fa,
            // The writer receives the whole injectable, while id and titles come from the drug
            // inside it.
            write: () => injection(one),
          })),
      ),
  },
  {
    kind: 'access-pharmacy',
    title: 'The Pocket Formulary, 7th Edition',
    by: 'Mehta',
    look: ['paper', 'cross'],
    about: 'Every medicine of the ward on a page, from A to Z.',
    categories: ['Pharmacology'],
    // The second folder is empty on purpose of its data: it appears in the contents and leaves the
    // numbering alone.
    parts: () => [
      {
        title: 'Medicines from A to Z',
        fa: 'داروها از A تا Z',
        entries: [...drugs]
          .sort(byName)
          .map((drug) => ({ contentId: String(drug.number), title: drug.name, fa: drug.fa, write: () => drugMonograph(drug) })),
      },
      { title: 'Withdrawn since the last edition', fa: 'جمع‌آوری‌شده از زمان ویراست پیش', entries: [] },
    ],
  },
  {
    kind: 'quenzari',
    title: 'Quenzari',
    by: 'Talvora',
    look: ['mint', 'cross'],
    folderName: 'Quenzari_20260601',
    about: 'Medicines that are sold in Iran, by generic and brand name.',
    categories: ['drug_reference'],
    // Called without a choice, `medicines` takes every drug, in folders by group.
    parts: () => medicines(),
  },
  {
    kind: 'pharmasuite',
    title: 'Sanford Guide Antimicrobial',
    by: 'Talvora',
    look: ['sand', 'rings'],
    folderName: 'Sanford_Guide_Antimicrobial',
    about: 'Antimicrobial treatment by illness and by drug.',
    categories: ['antimicrobial_guide'],
    // A drug with the code 'J01CA04' is kept and one with 'C07AB07' is not. Groups in which no
    // drug is left get no folder, since folders grow out of the drugs.
    parts: () => medicines(drugs.filter(({ atc }) => /^J0/.test(atc))),
  },
  {
    kind: 'pharmasuite',
    title: 'Micromedex',
    by: 'Talvora',
    look: ['navy', 'waves'],
    id: '6a412f42989f2f403a579c97',
    about: 'Drug answers, interactions and compatibility in the line.',
    categories: ['drug_reference'],
    parts: () => medicines(),
  },
  {
    kind: 'pharmasuite',
    title: 'Lexicomp Drug Interactions',
    by: 'Talvora',
    look: ['plum', 'slant'],
    id: '59ccd153b61f5e4f086d5396',
    about: 'What medicines do to each other.',
    categories: ['drug_reference'],
    // Sorted on a copy, so that `drugs` keeps the order that the ids and groups above rely on.
    parts: () => [{ title: 'By medicine', fa: 'بر پایهٔ دارو', entries: [...drugs].sort(byName).map(interactionsOf) }],
  },
  {
    kind: 'lexicomp',
    title: 'Lexicomp',
    by: 'Talvora',
    look: ['amber', 'dots'],
    about: 'Drug monographs.',
    categories: ['drug_reference'],
    // The record names neither id nor folder, so `bindBook` derives both from the title; the
    // folder becomes 'Lexicomp_202606'.
    parts: () => medicines(),
  },
];
