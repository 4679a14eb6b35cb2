/*
 * Builds the whole antimicrobial guide as tables: shelves, pages printed as HTML, tiles and
 * announcements. Syndromes, germs and medicine records go through their print functions into
 * drafts, and entries gives the drafts their numbers and ids. Pages find each other by ids made
 * from paths, so a tile, a link and an entry must spell the same path. Doses come through doseOf,
 * and a name that does not match throws while the tables are being made. That happens on the first
 * call of sanfordTables, and later calls share the result.
 */
import type { GuideEntry, GuideShelf, SanfordTables } from '../../desktop/packages/sanford/tables.ts';
import type { SanfordTile } from '../../src/app/drugs/sanford/sanford-records.ts';
import type { Book } from '../content/book.ts';
import { drugs, type NumberedDrug } from '../content/medicine/drugs.ts';
import { weakOrgans } from '../content/writing/doses.ts';
import { drugMonograph } from '../content/writing/drug-monograph.ts';
import type { Block, Section } from '../content/writing/manuscript.ts';
import { sampleNotice } from '../content/writing/sample-notice.ts';
import { germs, type Germ } from './germs.ts';
import { linkTo, pathOf, printPage, setSections, uuidOf } from './print-page.ts';
import { doseOf, syndromes, type Choice, type Syndrome } from './syndromes.ts';
import { tilePicture, type TilePicture } from './tile-pictures.ts';
import { kidneyTool, weightTool } from './tools.ts';

/** The book of the drug suite whose package holds these tables. */
export const holdsGuide = ({ categories }: Pick<Book, 'categories'>) => categories.includes('antimicrobial_guide');

/**
 * The test on the ATC code is the same as for inGuide in print-page.ts. The two must stay alike,
 * or medicines would be linked that have no page here.
 */
const antiInfectives: readonly NumberedDrug[] = drugs.filter(({ atc }) => /^J0/.test(atc));
const choiceTable = (table: string, rows: readonly (readonly string[])[]): Block => ({
  table,
  head: ['When', 'Medicine', 'Dose'],
  rows,
});

/**
 * One row for each medicine of a line. The first carries the condition and the rest say that they
 * belong to it: Brucellosis gives First choice for doxycycline, then together with for rifampicin.
 * An empty line gives no rows.
 */
const linesOf = (when: string, choices: readonly Choice[]) =>
  choices.map((choice, place) => {
    const { drug, dose } = doseOf(choice);
    return [place ? 'together with' : when, drug.name, dose];
  });

/**
 * Compared with the group in the medicine's record, so the spelling has to be the same there.
 */
const betaLactams = ['Penicillins', 'Cephalosporins'];
const askForAllergy = 'Ask what penicillin, or an antibiotic of its kind, has done to the patient';

/** Whom the medicines of an illness harm, and what weak organs change: for adults, whose doses no child is given. */
function limitsOf(choices: readonly Choice[], ofChildren: boolean): Section {
  // The Set compares records, not names. It works because doseOf hands out the same record each
  // time a medicine is looked up.
  const medicines = [...new Set(choices.map((choice) => doseOf(choice).drug))];
  const inWeakOrgans = (drug: NumberedDrug) =>
    weakOrgans(drug)
      .map(([organ, ...texts]) => `${organ}: ${texts.join(' ')}`)
      .join(' ');
  const rows = medicines.map((drug) => [
    drug.name,
    drug.never.join('; '),
    ofChildren ? 'Ask a specialist for children about the dose.' : inWeakOrgans(drug),
  ]);
  // The page of a children's illness must not speak of adults at all, and the tests hold it to
  // that.
  const caption = `Who must not have it, and what weak organs change${ofChildren ? '' : ' in adults'}`;
  return { title: 'Limits', blocks: [{ table: caption, head: ['Medicine', 'Never', 'Weak organs'], rows }] };
}

/**
 * Flattens all lines of treatment, first choice in front, and drops the conditions. The pairs stay
 * the same objects, not copies: doseIn relies on this to find the line that a pair came from.
 */
const choicesOf = ({ first, others = [] }: Syndrome) => [...first, ...others.flatMap(([, ...together]) => together)];

function printSyndrome(syndrome: Syndrome): string {
  const { title, germs: causes, unlisted, first, others = [], before, mind } = syndrome;
  // An unlisted medicine leads the table with its own written dose. For Candida in the blood it is
  // the only first choice, as the list first is empty there and adds no row.
  const rows = [
    ...(unlisted ? [['First choice', ...unlisted]] : []),
    ...linesOf('First choice', first),
    ...others.flatMap(([when, ...choices]) => linesOf(when, choices)),
  ];
  // Read from the title, in small letters and as a whole word. It changes the caption of the doses
  // and replaces the advice on weak organs.
  const ofChildren = /\bchildren\b/.test(title);
  const needsQuestion = first.some((choice) => betaLactams.includes(doseOf(choice).drug.group));
  const body = setSections(title, [
    {
      title: 'Treatment',
      blocks: [choiceTable(`${ofChildren ? 'Children' : 'Adults'} with normal organs unless the dose says otherwise`, rows)],
    },
    limitsOf(choicesOf(syndrome), ofChildren),
    { title: 'Before the first dose', blocks: [{ list: needsQuestion ? [askForAllergy, ...before] : before }] },
    { title: 'Mind', blocks: [{ remember: mind }] },
  ]);
  // The names are not checked here. A germ without an entry in germs.ts would still get a link,
  // but one that leads nowhere.
  const list = causes.map((name) => `<li>${linkTo(pathOf('pathogens', name), name)}</li>`).join('');
  return printPage(title, 'Usual treatment by medicine and dose.', `${body}\n<h2>Usual germs</h2><ul>${list}</ul>`);
}

/** The dose of a medicine in an illness, from the illness's own page, and when it is not the first choice. */
function doseIn(syndrome: Syndrome, name: string): string {
  // Names are compared letter by letter, though doseOf forgives capitals.
  const choice = choicesOf(syndrome).find(([drug]) => drug === name);
  if (!choice) throw new Error(`${syndrome.title} is not treated with ${name}`);
  // Finds the line that holds this very pair and takes its condition. Doxycycline in Pneumonia at
  // home reads "When penicillins cannot be used: " and the dose; a first choice is in no such
  // line, so its dose stands alone.
  const when = syndrome.others?.find(([, ...together]) => together.includes(choice))?.[0];
  const { dose } = doseOf(choice);
  return when ? `${when}: ${dose}` : dose;
}

function printGerm({ name, is, treated }: Germ): string {
  const rows = treated.map(([title, drug]) => {
    const syndrome = syndromes.find((one) => one.title === title);
    // Catches an unknown title as well, since the optional chain then gives undefined.
    if (!syndrome?.germs.includes(name)) throw new Error(`${title} does not name ${name}`);
    return [title, drug, doseIn(syndrome, drug)];
  });
  const body = setSections(name, [
    { title: 'Treatment', blocks: [{ table: `${name}, by illness`, head: ['Illness', 'Medicine', 'Dose'], rows }] },
  ]);
  // An illness with two medicines has two rows above but needs one link.
  const pages = [...new Set(treated.map(([title]) => title))].map(
    (title) => `<li>${linkTo(pathOf('syndromes', title), title)}</li>`,
  );
  return printPage(name, is, `${body}\n<h2>Illnesses</h2><ul>${pages.join('')}</ul>`);
}

function printDrug(drug: NumberedDrug): string {
  const { title, lead, sections } = drugMonograph(drug);
  // Searches the pairs as JSON text. The bracket and quote before the name and the quote and comma
  // after it make the match exact, so Amoxicillin does not find Amoxicillin-clavulanate. The pair
  // must spell the name as the record does, capitals included.
  const treats = syndromes.filter((one) => JSON.stringify([one.first, one.others]).includes(`["${drug.name}",`));
  const list = treats.map((one) => `<li>${linkTo(pathOf('syndromes', one.title), one.title)}</li>`).join('');
  // Without an illness the list is an empty string, and the heading falls away with it.
  return printPage(title, lead, `${setSections(title, sections)}${list && `\n<h2>In this guide</h2><ul>${list}</ul>`}`);
}

const table = (title: string, head: readonly string[], rows: readonly (readonly string[])[]): Section => ({
  title,
  blocks: [{ table: title, head, rows }],
});

/**
 * The keys are page titles and so make the addresses. Two of them are also written out as paths in
 * the primary tiles, and have to change together with those.
 */
const comparisons: Readonly<Record<string, Section>> = {
  'Doses in kidney failure': table(
    'Doses by creatinine clearance',
    ['Medicine', 'By mouth, or in general', 'By injection, where it differs'],
    antiInfectives.map((drug) => [drug.name, drug.kidney, drug.kidneyInjected ?? '']),
  ),
  'Pregnancy and breastfeeding': table(
    'Before birth and through the milk',
    ['Medicine', 'Pregnancy', 'Breastfeeding'],
    antiInfectives.map(({ name, pregnancy, breastfeeding }) => [name, pregnancy, breastfeeding]),
  ),
  'Harms and what to check': table(
    'Harms and what to check',
    ['Medicine', 'Harms', 'Check'],
    antiInfectives.map(({ name, harms, check }) => [name, harms.join('; '), check]),
  ),
};

/**
 * The uuid is left out because entries derives it from the path. A draft may bring its own
 * contentId, as the medicines do.
 */
type Draft = Omit<GuideEntry, 'contentId' | 'uuid'> & { contentId?: number };

/**
 * A top shelf keeps an empty parent, where hashing the missing path would point to a folder that
 * does not exist.
 */
const folder = (path: string, title: string, shelf: GuideShelf, parent = ''): Draft => {
  return { path, parent: parent && uuidOf(parent), title, shelf, label: 'Section', documentType: 'folder', html: '' };
};
/**
 * The place starts the path, while the shelf sorts the entry. They can differ: a comparison table
 * has the place tables on the shelf other.
 */
const page = (shelf: GuideShelf, place: string, title: string, label: string, parent: string, html: string): Draft => {
  const documentType = place === 'tools' ? 'tool' : 'document';
  return { path: pathOf(place, title), parent: uuidOf(parent), title, shelf, label, documentType, html };
};

function entries(): GuideEntry[] {
  const groups = [...new Set(syndromes.map(({ group }) => group))];
  // The first part of a path keeps equal titles apart. Clostridioides difficile is both a syndrome
  // and a germ, and gets two ids because the paths begin differently.
  const groupPath = (group: string) => pathOf('sections', group);
  const tools = { 'Creatinine clearance': kidneyTool(antiInfectives), 'Dose by weight': weightTool(antiInfectives) };
  const toolList = Object.keys(tools).map((title) => `<li>${linkTo(pathOf('tools', title), title)}</li>`);
  const drafts: Draft[] = [
    folder('syndromes', 'Syndromes', 'syndromes'),
    folder('pathogens', 'Pathogens', 'pathogens'),
    folder('antiinfectives', 'Anti-infectives', 'antiinfectives'),
    folder('tables', 'Comparison tables', 'other'),
    folder('tools', 'Tools', 'other'),
    ...groups.map((group) => folder(groupPath(group), group, 'syndromes', 'syndromes')),
    ...syndromes.map((one) => page('syndromes', 'syndromes', one.title, 'Syndrome', groupPath(one.group), printSyndrome(one))),
    ...germs.map((germ) => page('pathogens', 'pathogens', germ.name, 'Pathogen', 'pathogens', printGerm(germ))),
    ...antiInfectives.map((drug) => ({
      ...page('antiinfectives', 'antiinfectives', drug.name, 'Anti-infective', 'antiinfectives', printDrug(drug)),
      // By this number the brands of a medicine are found.
      contentId: drug.number,
    })),
    ...Object.entries(comparisons).map(([title, section]) =>
      page(
        'other',
        'tables',
        title,
        'Table',
        'tables',
        printPage(title, 'All medicines of this guide beside each other.', setSections(title, [section])),
      ),
    ),
    ...Object.entries(tools).map(([title, html]) => page('other', 'tools', title, 'Tool', 'tools', html)),
    {
      ...page('other', 'tools', 'Calculators', 'Tool', 'tools', ''),
      documentType: 'document',
      html: printPage('Calculators', 'They work without a connection too.', `<ul>${toolList.join('')}</ul>`),
    },
  ];
  // Numbers follow the order of the drafts: five shelves and six groups come first, so the first
  // syndrome gets 511. A new entry in the middle moves those behind it. The draft is spread after
  // the default, which lets a medicine's own number win.
  return drafts.map((draft, place) => ({ contentId: 500 + place, ...draft, uuid: uuidOf(draft.path) }));
}

const tile = (title: string, path: string, openAs: string, picture: TilePicture): SanfordTile => ({
  id: path,
  ploneId: uuidOf(path),
  title,
  openAs,
  ...tilePicture(picture),
});
/**
 * The path comes from the title unless one is given, so the title must be that of a syndrome,
 * letter for letter apart from capitals and punctuation.
 */
const quickLink = (title: string, path = pathOf('syndromes', title)): SanfordTile => ({
  id: path,
  ploneId: uuidOf(path),
  title,
  openAs: 'content',
});

function makeTables(): SanfordTables {
  // A line of weakOrgans is the organ followed by its texts, so more than two items in the first
  // line means at least two texts.
  const weak = antiInfectives.filter((drug) => weakOrgans(drug)[0].length > 2).map(({ name }) => name);
  return {
    primary: [
      tile('Syndromes', 'syndromes', 'browse', 'person'),
      tile('Pathogens', 'pathogens', 'browse', 'germ'),
      tile('Anti-infectives', 'antiinfectives', 'browse', 'capsule'),
      tile('Pregnancy and breastfeeding', 'tables/pregnancy-and-breastfeeding', 'content', 'shield'),
      tile('Doses in kidney failure', 'tables/doses-in-kidney-failure', 'content', 'kidney'),
      tile('Comparison tables', 'tables', 'browse', 'table'),
    ],
    secondary: [
      quickLink('Bacterial meningitis'),
      quickLink('Pneumonia in hospital'),
      quickLink('Fever and neutropenia'),
      quickLink('Abdominal infection'),
      quickLink('Pyelonephritis'),
      quickLink('Brucellosis'),
      quickLink('Creatinine clearance', 'tools/creatinine-clearance'),
      quickLink('Dose by weight', 'tools/dose-by-weight'),
    ],
    announcements: [
      {
        id: 'sample',
        title: 'This guide is a sample',
        html: `<p>It holds ${syndromes.length} syndromes, ${germs.length} germs and ${antiInfectives.length} medicines to try the library with.</p>${sampleNotice()}`,
      },
      {
        id: 'kidney',
        title: 'Weak kidneys: two lines for some medicines',
        html: `<p>By mouth and by injection the steps differ for ${weak.join(', ')}. Look at the line for the way that you give it.</p>${sampleNotice()}`,
      },
    ],
    entries: entries(),
  };
}

/**
 * Stays undefined when makeTables throws, so the next call builds again.
 */
let tables: SanfordTables | undefined;

/** The antimicrobial guide, written over what the library says of its medicines. */
export const sanfordTables = (): SanfordTables => (tables ??= makeTables());
