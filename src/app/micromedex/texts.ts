/*
 * Holds the wording of the Micromedex pages and of the failures that the service reports. Fixed
 * words are plain strings, while sentences with a name or a number in them are small functions
 * that put in what they are given. Two helpers are shared: one words typed text that led to no
 * pick, the other chooses between singular and plural. The tables of modules, outcomes and warning
 * kinds turn keys into labels, and the module table also decides which module names an address may
 * use. Several texts keep "no warning", "no data" and "not checked" apart, and that difference
 * must survive a rewording.
 */
import { someOf } from '../core/text/some-of';
import { commonTexts } from '../core/texts';
import type { IvOutcome, MicromedexModuleKey } from './micromedex-records';

/**
 * Reasons that the service puts into the error of a refusal. Pages show them in place of their own
 * general text, so each has to make sense by itself.
 */
export const serviceTexts = {
  /** No local database can be asked. */
  onlyInApps: 'Micromedex is only available in the desktop or Android app.',
  nativeFailed: 'Native Micromedex call failed.',
  timeout: 'درخواست بیش از حد طول کشید. لطفاً دوباره تلاش کنید.',
  notConnected: 'اتصال به سرویس Micromedex برقرار نشد.',
  // Only a null or undefined status becomes "network". A status of 0 is printed as 0, because ??
  // does not replace it.
  apiFailure: (status: unknown, message: string) => `Micromedex API (${status ?? 'network'}): ${message}`,
} as const;

/**
 * The title doubles as the book's title when the address brings none.
 */
export const frameTexts = { back: 'Back', title: 'Micromedex', loading: 'Loading…', tryAgain: commonTexts.retry } as const;

/** Titles of the modules that hold articles. */
export const micromedexModuleTitles: Readonly<Record<MicromedexModuleKey, string>> = {
  drugref: 'Drug Reference',
  ped: 'Pediatrics',
  neofax: 'NeoFax',
};

/**
 * Shared by the interaction checker and the infusion results. For "warf" it reads: Not checked,
 * because nothing was picked for it: warf.
 */
const notPicked = (typed: string) => `Not checked, because nothing was picked for it: ${typed}.`;

/**
 * Missing databases have three wordings: one for the device, one for the server and one that names
 * neither place.
 */
export const homeTexts = {
  modules: 'Modules',
  mode: 'Where to read',
  online: 'Online',
  offline: 'Offline',
  bookNotFound: 'Book not found.',
  bookFailed: 'Could not load book.',
  notMicromedex: 'This book is not a Micromedex resource.',
  homeFailed: 'Could not load Micromedex home screen.',
  notHere: 'Micromedex is not available on this platform.',
  noDatabasesOffline: 'Micromedex databases not found. Download the book for offline use.',
  noDatabasesOnServer: 'Micromedex databases not found on the server.',
  noDatabases: 'Micromedex databases not found.',
  arriving: 'Micromedex modules unlock after download and unzip complete.',
  downloadFirst: 'To use Micromedex offline, download the database package first.',
  noPackage: 'Download is unavailable — no package URL is configured for this book in the admin panel.',
  signIn: 'ورود',
  signInFirst: 'برای استفاده از Micromedex ابتدا وارد شوید.',
} as const;

/**
 * An empty list and a failed call are worded separately, for the search as well as for the
 * letters, so that a failure does not read as "no such drug".
 */
export const browseTexts = {
  placeholder: 'Search drugs and topics…',
  clear: 'Clear search',
  letters: 'Browse by letter',
  noneForLetter: 'No drugs for this letter.',
  noMatch: 'No matching drugs.',
  searchFailed: 'Search failed.',
  listFailed: 'Could not load drug list.',
} as const;

export const articleTexts = { usualTitle: 'Content', frame: 'Micromedex content', failed: 'Could not load content.' } as const;

export const calculatorTexts = { title: 'Clinical Calculators', failed: 'Could not load calculators.' } as const;

/**
 * The interaction detail page takes its severity and documentation labels from here too, so
 * changing them changes both pages.
 */
export const checkerTexts = {
  title: 'Drug Interactions',
  hint: 'Add at least one drug and tap view interactions.',
  drugs: 'Drugs',
  findDrug: 'Find a Drug',
  allergies: 'Allergies',
  optional: '*optional',
  findAllergy: 'Find an allergy',
  clearSearch: 'Clear search',
  picked: 'Already selected',
  // The kind is put in as it stands and has to be a plural: "drugs" and "xyz" give No drugs found
  // for "xyz".
  noneOf: (kind: string, query: string) => `No ${kind} found for "${query}".`,
  remove: (name: string) => `Remove ${name}`,
  checking: 'Checking…',
  clearAll: 'Clear All',
  view: 'View Interactions',
  needsDrug: 'Add at least one drug.',
  searchFailed: 'Search failed.',
  allergySearchFailed: 'Allergy search failed.',
  checkFailed: 'Interaction check failed.',
  results: 'Results summary',
  checkedDrugs: 'Checked drugs:',
  checkedAllergies: 'Checked allergies:',
  noAllergies: 'none, so allergies were not checked',
  changed: 'Selection changed. Check again.',
  otherCopy: 'Another copy of the database is in use now. Check again.',
  notPicked,
  noCategories: 'The database told nothing about this selection. That does not mean that there are no interactions.',
  // Takes the names already joined into one string, unlike the two functions below, which take
  // lists.
  unanswered: (categories: string) =>
    `The database told nothing about ${categories}. That does not mean that there are no interactions.`,
  noneFound: 'No warning in the database.',
  // Hands the limit 2 to someOf, whereas notComparedAtAll writes out the whole list.
  notCompared: (names: readonly string[]) => `Not checked: ${someOf(names, 2)}`,
  // Goes further than a missing warning: for A and B it says that nobody has checked this for A,
  // B, and that danger remains possible.
  notComparedAtAll: (names: readonly string[]) =>
    `Nobody has checked this for ${names.join(', ')}. There may be a danger all the same.`,
  unnamed: 'Without a name',
  unreadable: 'The warnings could not be read.',
  // The wording fits one as well as many, so no plural form is needed.
  unlisted: (count: number) => `${count} more could not be read.`,
  detail: 'View Detail',
  severity: 'Severity:',
  documentation: 'Documentation:',
  summary: 'Summary:',
  notRated: 'Not rated',
} as const;

/**
 * missingId answers an address without a usable number, notFound a reply that brought neither a
 * detail nor a reason. The word in interaction is what typeLabel falls back on when no kind is
 * known.
 */
export const detailTexts = {
  title: 'Interaction Detail',
  missingId: 'Missing interaction warning id.',
  notFound: 'Interaction detail was not found.',
  interaction: 'Interaction',
  interactions: 'Interactions:',
  drugs: 'Drugs:',
  onset: 'Onset:',
} as const;

/** How the detail page names the kind of a warning. */
export const interactionTypeLabels: Readonly<Record<string, string>> = {
  DRUG: 'Drug-Drug',
  INGREDIENT_DUPLICATION: 'Ingredient Duplication',
  ALLERGY: 'Drug-ALLERGY',
  FOOD: 'Drug-FOOD',
  ETHANOL: 'Drug-ETHANOL',
  LAB: 'Drug-LAB',
  TOBACCO: 'Drug-TOBACCO',
  PREGNANCY: 'Drug-PREGNANCY',
  LACTATION: 'Drug-LACTATION',
};

/**
 * Typed by IvOutcome, so a new outcome without a label does not compile. Missing data has a label
 * of its own and is not counted as uncertain.
 */
export const outcomeTexts: Readonly<Record<IvOutcome, string>> = {
  compatible: 'Compatible',
  incompatible: 'Incompatible',
  uncertain: 'Uncertain',
  nodata: 'No Data',
};

/**
 * Only exactly 1 takes the singular, so 0 gives "0 Results". The caller supplies both forms, as
 * nothing is derived from the singular.
 */
const counted = (count: number, one: string, many: string) => `${count} ${count === 1 ? one : many}`;

/**
 * The rule that needsMore states has two ways to be met: two drugs, or a single drug together with
 * a solution.
 */
export const infusionTexts = {
  title: 'IV Compatibility',
  refresh: 'Refresh',
  instruction: 'Add drugs (two or more), then press View Compatibility',
  filter: 'Filter',
  searching: 'Searching…',
  type: 'Compatibility type:',
  typeHeader: 'Compatibility Type',
  view: 'View Compatibility',
  needsMore: 'Select at least two drugs, or one drug with a solution.',
  ok: 'OK',
  optional: '*optional',
  clearFirst: (solution: string) => `Clear ${solution} to pick another solution.`,
  poweredBy: "Powered by Trissel's™ 2 Clinical Pharmaceutics Database (Parenteral Compatibility).",
} as const;

/**
 * These texts separate four cases that look alike in a table: no data, not checked, a missing part
 * of the report, and entries hidden by the filter.
 */
export const infusionResultTexts = {
  title: 'IV Compatibility Results',
  noDrugs: 'No IV drugs selected.',
  pickDrugs: 'Pick drugs',
  failed: 'Failed to load IV compatibility results.',
  incomplete: 'A part of the report is missing. What does not stand here was not checked.',
  notCheckedCell: 'Not checked',
  unclear: (what: string) => `Unclear: ${what}`,
  unnamed: 'Without a name',
  missingTable: 'The report lacks this part. Nothing was checked here.',
  // The names come as one string that the caller has joined.
  notChecked: (names: string) => `Not checked, because the database does not know it: ${names}.`,
  notPicked,
  preparation: 'Preparation and Storage',
  drugs: 'Drugs:',
  filters: 'Filter results',
  method: 'Administration Method',
  compatibility: 'Compatibility',
  allDrugs: (count: number) => `All (${count})`,
  needsTwo: 'Add at least two drugs to view the drug-drug compatibility chart.',
  hidden: 'Hidden by filter',
  // The outcome stands inside both forms because the number comes first: 1 and "Uncertain" give "1
  // Uncertain pair", 3 gives "3 Uncertain pairs".
  hiddenPairs: (count: number, outcome: string) => `${counted(count, `${outcome} pair`, `${outcome} pairs`)}`,
  hiddenRows: (count: number, outcome: string) => `${counted(count, `${outcome} row`, `${outcome} rows`)}`,
  // Has no noun after the number, so it needs no plural.
  hiddenDocuments: (count: number) => `${count} hidden`,
  results: (count: number) => counted(count, 'Result', 'Results'),
  common: 'Relevant Common Solution(s) Results',
  noCommon: 'No common solution results found.',
  other: 'Other Solution(s) Results',
  noOther: 'No other solution results found.',
  noDataFor: (solution: string) => `No data for ${solution}`,
  // Differs from noDataFor: here the part on solutions is lacking, so nothing can be concluded
  // about the solution.
  solutionNotChecked: (solution: string) => `Not checked: ${solution}. The report lacks the part on solutions.`,
  solutionElsewhere: (solution: string) => `${solution}: see Drug-Solution.`,
  yourSolution: 'Your solution',
  twoInOne: 'TPN (2-in-1) Results Summary',
  noTwoInOne: 'There are no TPN (2-in-1) results.',
  threeInOne: 'TPN (3-in-1) Results Summary',
  noThreeInOne: 'There are no TPN (3-in-1) results.',
  // Prints the positions as they are given and calculates nothing: 11, 20 and 45 give "11–20 of 45
  // items".
  range: (first: number, last: number, of: number) => `${first}–${last} of ${of} items`,
  // The page number is not shifted here, so a caller that counts from 0 has to add 1 first.
  page: (page: number, of: number) => `Page ${page} of ${of}`,
  previous: 'Previous',
  next: 'Next',
  pageSize: 'Items per page',
} as const;

export const documentTexts = {
  title: 'IV Compatibility Results Detail',
  noIds: 'No document ids were provided.',
  failed: 'Failed to load IV compatibility result details.',
  count: (count: number) => counted(count, 'compatibility result', 'compatibility results'),
  // Meant for fewer found than asked, as 2 of 5. With equal numbers the second sentence would be
  // untrue.
  missing: (found: number, asked: number) => `${found} of ${asked} documents. The others could not be loaded.`,
  status: 'Status:',
  information: 'Information:',
  testParameters: 'Test Parameters:',
  reference: 'Reference:',
} as const;

export const productTexts = {
  title: 'IV Compatibility Product',
  noId: 'No product document id was provided.',
  failed: 'Failed to load IV compatibility product information.',
  references: 'References:',
} as const;
