import type { Observable } from 'rxjs';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { findUnchippedDrugLinks, getDrugLinkUtdId } from '../../library/drug-references/drug-links';
import { isFollowedByBrandChip } from '../../library/drug-references/local-brand-chip';
import type { QuenzariSourceMatch, QuenzariSourceMatches } from '../../library/drug-references/quenzari-records';
import type { QuenzariService } from '../../library/drug-references/quenzari.service';

/** An article as far as it tells whether its drugs have Iranian brands. */
export interface BrandedText {
  bookId: string;
  contentId: string;
  folderName: string;
  /** Titles of the book and the article. */
  titles: string;
  /** Of a topic of the clinical reference whose drugs are to stand over it. */
  topicHtml?: string;
}

/** A book that names drugs in its text, and by which numbers the drug reference knows them. */
export interface BrandSource {
  isBook(text: BrandedText): boolean;
  find(body: Element): Element[];
  /** Empty for what names no drug. */
  idOf(element: Element): string;
  lookUp(quenzari: QuenzariService, ids: string[]): Observable<QuenzariSourceMatches>;
  /** So many ids fit into one address. */
  mostIds: number;
  isMeant(match: QuenzariSourceMatch): boolean;
  /** The ids are topics of the clinical reference: their badges lead to the drug in the form that the topic is about. */
  namesTopics?: true;
}

const fold = (text: string) => text.trim().toLowerCase();

/** How the catalogue names a book: by its id, its folder or its title. */
const named =
  (isId: (id: string) => boolean, folder: string, ...titles: string[]) =>
  (text: BrandedText): boolean =>
    isId(fold(text.bookId)) ||
    fold(text.folderName).includes(folder) ||
    titles.some((title) => fold(text.titles).includes(title));

const digitsOnly = (text: string | null | undefined, form: RegExp) => {
  const trimmed = text?.trim() ?? '';
  return form.test(trimmed) ? trimmed : '';
};

/** Not one that only holds it or is used beside it. */
const isTheDrugItself = ({ kind }: QuenzariSourceMatch) => kind !== 'part' && kind !== 'related';

/** Each chapter is about one drug: its brands stand over it. */
export const isDrugChapterBook = named(
  (id) => id.includes('b02249989'),
  'handbook_on_injectable_drugs',
  'handbook on injectable drugs',
);

export const brandSources: readonly BrandSource[] = [
  {
    // Each drug is a section of its own.
    isBook: named(
      (id) => id === 'obgyn_lwwhealthlibrary_3077' || id.includes('briggs'),
      'briggs_drugs_in_pregnancy',
      'briggs drugs in pregnancy',
    ),
    find: (body) => unchipped(body.querySelectorAll('h2.content-section-header')),
    idOf: (heading) => digitsOnly(heading.getAttribute('data-magellan-destination') || heading.id, /^\d{6,}$/),
    lookUp: (quenzari, ids) => quenzari.byBriggs(ids),
    mostIds: 300,
    isMeant: isTheDrugItself,
  },
  {
    // Drugs are links in the text; preparing the article has read their numbers from the click scripts.
    isBook: named(
      (id) => id.includes('access_medicine_3541'),
      'harrison_s_principles_of_internal_medicine',
      "harrison's principles of internal medicine",
      'harrisons principles of internal medicine',
    ),
    find: (body) => unchipped(body.querySelectorAll('a.drugLink, a[data-mh-drug-id]')),
    idOf: (link) => digitsOnly(link.getAttribute('data-mh-drug-id'), /^\d{1,14}$/),
    lookUp: (quenzari, ids) => quenzari.byHarrison(ids),
    mostIds: 300,
    isMeant: isTheDrugItself,
  },
  {
    isBook: ({ bookId }) => bookId === uptodateBookId,
    find: findUnchippedDrugLinks,
    idOf: (link) => digitsOnly(getDrugLinkUtdId(link), /^\d+$/),
    lookUp: (quenzari, ids) => quenzari.byUtd(ids),
    mostIds: Infinity,
    isMeant: (match) => isTheDrugItself(match) && match.productCount > 0,
    namesTopics: true,
  },
];

const unchipped = (elements: Iterable<Element>) => [...elements].filter((element) => !isFollowedByBrandChip(element));
