/*
 * Builds one edition of the clinical reference as a book of topics on illnesses, medicines,
 * leaflets and calculators. Nearly everything goes through `topic`, which returns the article for
 * the contents and, on the side, adds the panels of its manuscript to `unlisted`. `Contents`
 * receives both at the end. Unlike the books of `bindBook`, the whole tree is built when the
 * function is called; the pages are laid out on demand.
 */
import { uptodateBookId } from '../../../src/app/core/settings/fixed-ids.ts';
import type { Book } from '../book.ts';
import { Contents, type Article, type Folder } from '../contents.ts';
import { calculators } from '../medicine/calculators.ts';
import { conditions, fields, type NumberedCondition } from '../medicine/conditions.ts';
import { drugs } from '../medicine/drugs.ts';
import { groupsInPersian } from '../medicine/groups.ts';
import { printCalculator } from '../printing/calculator.ts';
import type { Place } from '../printing/page.ts';
import { panelsOf, printReference } from '../printing/reference.ts';
import { voices } from '../writing/condition-chapters.ts';
import { wardTopics } from '../../quick-view/ward-topics.ts';
import { drugMonograph } from '../writing/drug-monograph.ts';
import { leaflet } from '../writing/leaflet.ts';
import type { Manuscript } from '../writing/manuscript.ts';
import { imprint, monthOf } from '../writing/imprint.ts';
import { latestEdition } from './bind-book.ts';
import { chestRadiograph, pneumoniaPanels, pneumoniaTopic } from './pneumonia-topics.ts';

/** Topics are read one by one, so none is a numbered chapter. */
const placeOf = (contentId: string): Place => ({ contentId, chapter: 0, holds: () => true });

/**
 * The id is the place in the full list of calculators, so the first is '8001'. A calculator
 * inserted in the middle moves the ids of those behind it.
 */
const calculatorId = (place: number) => String(8001 + place);

export const calculatorItems = calculators.map(({ name, full, specialty }, place) => ({
  contentId: calculatorId(place),
  title: name,
  fullTitle: full,
  specialty,
}));

/** The clinical reference as it was in one edition. What it advises is the same in all: somebody may read an old one by mistake. */
export function clinicalReference(version: number): Book {
  // A copy, because `topic` pushes into it: the imported list would otherwise grow with each
  // edition that is built.
  const unlisted: Article[] = [...pneumoniaPanels];
  const topic = (
    contentId: string,
    title: string,
    fa: string,
    manuscript: Manuscript,
    readers: Article['readers'] = 'adult',
  ): Article => {
    // Panels are collected while the topic is built and not when it is printed, so `Contents` has
    // them before anybody opens the topic.
    unlisted.push(...panelsOf(manuscript, placeOf(contentId)));
    const print = () => {
      const page = printReference(manuscript, placeOf(contentId));
      // Leaflets for patients are read from top to bottom.
      return readers === 'patient' ? { ...page, outline: '' } : page;
    };
    // `print` is handed over uncalled. The manuscript is written by then, but its page is laid out
    // when asked for.
    return { contentId, title, fa, readers, version, print };
  };
  // An edition before `latestEdition` loses the pitfall at the head of `what` and the whole story.
  // The other fields, treatment and trap among them, pass through unchanged.
  const inEdition = (condition: NumberedCondition) => ({
    ...condition,
    what: `${version < latestEdition ? '' : `The pitfall first: ${condition.trap} `}${condition.what} Sources were read up to ${monthOf(version)}.`,
    // Patients' stories came with the latest edition, as did the place of the pitfalls.
    story: version < latestEdition ? '' : condition.story,
  });
  // The id is the bare number of the condition in all editions, so one id finds the same illness
  // in an old and a new one.
  const illness = (condition: NumberedCondition) =>
    topic(
      String(condition.number),
      `${condition.name}: diagnosis and treatment`,
      condition.fa,
      voices.textbook(inEdition(condition)),
      condition.field.id === 'paediatrics' ? 'pediatric' : 'adult',
    );
  const folders = fields.map(({ id, name, fa }): Folder => {
    const ofField = conditions.filter(({ field }) => field.id === id);
    // A set keeps the order of first appearance, so the groups stand as they do in `conditions`.
    const groups = [...new Set(ofField.map(({ group }) => group))];
    const entries: (Folder | Article)[] = groups.map((group) => ({
      title: group,
      fa: groupsInPersian[group],
      entries: ofField.filter((one) => one.group === group).map(illness),
    }));
    // These two stand behind the group folders as bare articles. `pneumoniaTopic` comes ready-made
    // and bypasses `topic`, so its panels have to be in `unlisted` from the start.
    if (id === 'respiratory')
      entries.push(
        pneumoniaTopic,
        topic('1002', chestRadiograph.title, 'رادیوگرافی قفسهٔ سینه در بیمار تنگ‌نفس', chestRadiograph),
      );
    if (id === 'emergency') entries.push({ title: 'On the ward', fa: 'سر بخش', entries: wardTopics });
    return { title: name, fa, entries };
  });
  // `flatMap` runs over the full list for each specialty to keep `place` right. Filtering first
  // would count from 0 in each folder and give several calculators the id '8001'.
  const calculatorFolders = [...new Set(calculators.map(({ specialty }) => specialty))].map((specialty) => ({
    title: specialty,
    entries: calculators.flatMap((one, place) =>
      one.specialty === specialty
        ? [{ contentId: calculatorId(place), title: one.full, version, print: () => printCalculator(one) }]
        : [],
    ),
  }));
  // An imprint may also come as a finished page. `topic` needs a manuscript, so the imprint is
  // listed below if it has `write`.
  const about = imprint('Clinical reference', 'Talvora', version);
  // The topics inside the first argument of `Contents` still add panels to `unlisted`; arguments
  // are evaluated before the constructor runs, so it sees the full list.
  return {
    id: uptodateBookId,
    title: 'UpToDate',
    kind: 'uptodate2',
    folderName: `uptodate_${version}`,
    version,
    about: 'Answers to clinical questions, topic by topic.',
    categories: fields.slice(0, 3).map(({ name }) => name),
    cover: { title: 'UpToDate', foot: 'Clinical reference', palette: 'pine', pattern: 'pulse' },
    hasPersianContents: true,
    contents: new Contents(
      [
        ...folders,
        {
          title: 'Drug information',
          fa: 'اطلاعات دارویی',
          entries: drugs.map((drug) =>
            topic(String(drug.number), `${drug.name}: drug information`, drug.fa, drugMonograph(drug)),
          ),
        },
        {
          title: 'For patients',
          fa: 'برای بیماران',
          entries: conditions.map((condition) =>
            topic(
              `${condition.number}9`,
              leaflet(condition).title,
              `${condition.fa} به زبان ساده`,
              leaflet(condition),
              'patient',
            ),
          ),
        },
        { title: 'Calculators', fa: 'محاسبه‌گرها', entries: calculatorFolders },
        ...('write' in about ? [topic('1', about.title, about.fa ?? '', about.write())] : []),
      ],
      unlisted,
    ),
  };
}
