/** What the server draws out of a topic. Every list is there, however much of it the server sent. */
export interface ZelvaneExtract {
  /**
   * Two sets of cards, read from the reply by the same rules.
   */
  quick: { sec30: QuickCard[]; min3: QuickCard[] };
  diagnosis: ExtractDiagnosis;
  treatment: ExtractTreatment;
  drugs: ExtractDrug[];
  algorithm: AlgorithmBranch[];
  exam: ExtractExam;
  /**
   * Tags and role hints do not count when readExtract decides whether there is an extract.
   */
  tags: string[];
  /** A hint for each role that has one. */
  roleHints: Partial<Record<string, string>>;
}

export interface QuickCard {
  key: string;
  value: string;
  /** Do not miss. */
  flag: boolean;
}

export interface ExtractDiagnosis {
  criteria: string[];
  bestInitialTest: string;
  confirmatory: string;
}

export interface ExtractTreatment {
  firstLine: string;
  whenToAdmit: string;
  monitoring: string;
  steps: TreatmentStep[];
  medications: TreatmentMedication[];
}

export interface TreatmentStep {
  /**
   * The number that the server sent, or the place in the list counted from 1 when it sent none or
   * 0.
   */
  step: number;
  title: string;
  detail: string;
  dose: string;
  route: string;
  duration: string;
}

export interface ExtractDrug {
  name: string;
  route: string;
  indication: string;
  caution: string;
  monitor: string;
}

export interface TreatmentMedication extends ExtractDrug {
  dose: string;
}

export interface AlgorithmBranch {
  condition: string;
  action: string;
}

export interface ExtractExam {
  highYield: string[];
  traps: string[];
  flashcards: { q: string; a: string }[];
  /**
   * Blank labels and rows are kept here, unlike in the other lists, so the positions stay as the
   * server sent them.
   */
  differentials: { labels: string[]; rows: { feature: string; a: string; b: string }[] };
}

type Fields = Record<string, unknown>;

/**
 * Lists, null and plain values give an empty record, so callers can read fields from whatever came
 * without checking first. The other readers build on this.
 */
const fieldsOf = (value: unknown): Fields =>
  value && typeof value === 'object' && !Array.isArray(value) ? (value as Fields) : {};
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/** Some answers send a list where a text is meant, or name its parts: "Pregnancy: avoid". */
function textOf(value: unknown): string {
  // Works inwards: entries become texts, blank ones drop out and the rest are joined, so ['Not in
  // asthma', { Pregnancy: 'avoid' }] gives "Not in asthma; Pregnancy: avoid".
  if (Array.isArray(value)) return value.map(textOf).filter(Boolean).join('; ');
  // Numbers and true become text, so 500 gives "500", while 0, false and null give an empty text.
  if (!value || typeof value !== 'object') return value ? String(value).trim() : '';
  const parts = Object.entries(value).map(([name, part]) => [name, textOf(part)]);
  return parts.flatMap(([name, text]) => (text ? `${name}: ${text}` : [])).join('; ');
}

/** A lone text is a list of one. */
const entriesOf = (value: unknown): unknown[] => (typeof value === 'string' ? [value] : listOf(value));
/**
 * Blank entries are dropped, so the result may be shorter than the list that came.
 */
const textsOf = (value: unknown): string[] => entriesOf(value).map(textOf).filter(Boolean);

/** Some lists hold plain texts where records are meant; `name` is the field that these fill. */
const recordsOf = (list: unknown, name: string): unknown[] =>
  listOf(list).map((entry) => (typeof entry === 'string' ? { [name]: entry } : entry));

/** The named fields as texts. */
function textFields<Name extends string>(value: unknown, ...names: Name[]): Record<Name, string> {
  // A value that is no record gives an empty text for each name, so the result has the named
  // fields whatever came.
  const fields = fieldsOf(value);
  return Object.fromEntries(names.map((name) => [name, textOf(fields[name])])) as Record<Name, string>;
}

/** What the extract says about the topic; null when that is nothing. */
export function readExtract(reply: unknown): ZelvaneExtract | null {
  const extract = normalizeExtract(reply);
  // The extract is normalized first, so texts are looked for in known fields only and an unknown
  // field in the reply cannot make it count.
  return textsOfExtract(extract).length ? extract : null;
}

/** Its texts, but for those that are about the extract itself. */
export function textsOfExtract({ quick, diagnosis, treatment, drugs, algorithm, exam }: ZelvaneExtract): string[] {
  // Walks through nested lists and records and collects texts that are not empty. Numbers and
  // flags add nothing, so a card with just a flag is no content.
  const textsIn = (part: unknown): string[] => {
    if (typeof part === 'string') return part ? [part] : [];
    return part && typeof part === 'object' ? Object.values(part).flatMap(textsIn) : [];
  };
  return textsIn([quick, diagnosis, treatment, drugs, algorithm, exam]);
}

/**
 * Takes any reply, even null, and builds each part on its own, so one malformed part does not
 * spoil the others. Drugs need a name, while a branch of the algorithm needs a condition or an
 * action.
 */
export function normalizeExtract(reply: unknown): ZelvaneExtract {
  const { quick, diagnosis, treatment, drugs, algorithm, exam, tags, roleHints } = fieldsOf(reply);
  return {
    quick: { sec30: quickCards(fieldsOf(quick)['sec30']), min3: quickCards(fieldsOf(quick)['min3']) },
    diagnosis: {
      criteria: textsOf(fieldsOf(diagnosis)['criteria']),
      ...textFields(diagnosis, 'bestInitialTest', 'confirmatory'),
    },
    treatment: normalizeTreatment(treatment),
    drugs: recordsOf(drugs, 'name')
      .map((drug) => textFields(drug, 'name', 'route', 'indication', 'caution', 'monitor'))
      .filter(({ name }) => name),
    algorithm: recordsOf(algorithm, 'action')
      .map((branch) => textFields(branch, 'condition', 'action'))
      .filter(({ condition, action }) => condition || action),
    exam: normalizeExam(exam),
    tags: textsOf(tags),
    roleHints: textFields(roleHints, ...Object.keys(fieldsOf(roleHints))),
  };
}

/**
 * A plain text becomes the value of a card with an empty key. Cards without text stay in the list,
 * as nothing is filtered here.
 */
const quickCards = (list: unknown): QuickCard[] =>
  recordsOf(list, 'value').map((card) => ({ ...textFields(card, 'key', 'value'), flag: !!fieldsOf(card)['flag'] }));

/**
 * A flashcard needs both its question and its answer, as one is of no use without the other. Plain
 * texts in that list are dropped too, because they name neither field.
 */
function normalizeExam(exam: unknown): ExtractExam {
  const { highYield, traps, flashcards, differentials } = fieldsOf(exam);
  return {
    highYield: textsOf(highYield),
    traps: textsOf(traps),
    flashcards: listOf(flashcards)
      .map((card) => textFields(card, 'q', 'a'))
      .filter(({ q, a }) => q && a),
    differentials: {
      labels: listOf(fieldsOf(differentials)['labels']).map(textOf),
      rows: listOf(fieldsOf(differentials)['rows']).map((row) => textFields(row, 'feature', 'a', 'b')),
    },
  };
}

/** Some answers are but the list of steps. */
export function normalizeTreatment(value: unknown): ExtractTreatment {
  // For a bare list or a lone text this is an empty record, so the other texts come out empty,
  // there are no medications, and the value itself is read as the steps.
  const fields = fieldsOf(value);
  return {
    ...textFields(value, 'firstLine', 'whenToAdmit', 'monitoring'),
    steps: stepsWithin(Array.isArray(value) || typeof value === 'string' ? value : fields['steps']),
    medications: recordsOf(fields['medications'], 'name')
      .map((entry) => textFields(entry, 'name', 'route', 'dose', 'indication', 'caution', 'monitor'))
      .filter(({ name }) => name),
  };
}

function stepsWithin(value: unknown): TreatmentStep[] {
  const { steps } = fieldsOf(value);
  // Unwraps steps within steps until a list or a text is reached. A list has no steps field for
  // fieldsOf to find, so the recursion ends there.
  if (steps) return stepsWithin(steps);
  // A lone text becomes one step with that title. flatMap lets an entry without title and detail
  // vanish while place still counts it.
  return recordsOf(entriesOf(value), 'title').flatMap((entry, place) => {
    const { title, detail, ...how } = textFields(entry, 'title', 'detail', 'dose', 'route', 'duration');
    if (!title && !detail) return [];
    // A missing, zero or unreadable number falls back to the place: the second entry without a
    // number is step 2, while one sent as 7 stays 7.
    const step = Number(fieldsOf(entry)['step']) || place + 1;
    return [{ step, title: title || `Step ${place + 1}`, detail, ...how }];
  });
}
