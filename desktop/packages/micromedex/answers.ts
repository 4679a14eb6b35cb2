/*
 * Maps each Micromedex action to a function of the tables and of the fields that came with the
 * question. The fields are untyped, so they are turned into trimmed strings, lists or numbers
 * before the search, warning and infusion functions compare them with the tables. A lookup that
 * ends in null becomes a refusal with a message; the other answers carry `success: true` beside
 * their data.
 */
import type { MicromedexAction } from '../../../src/app/core/platform/talvora-books.ts';
import { searchInteractionDrugs } from '../check-interactions.ts';
import { searchableText } from '../searchable-text.ts';
import { browseArticles, readArticlePage, searchArticles } from './articles.ts';
import { checkWarnings } from './check-warnings.ts';
import { infusionAgents, infusionReport } from './infusion-report.ts';
import type { MicromedexTables } from './tables.ts';

/** What a question brings beside the book; it comes from outside. */
export type Fields = Readonly<Record<string, unknown>>;

/**
 * Null and undefined become an empty string, and the number 5 becomes '5'.
 */
const text = (value: unknown) => String(value ?? '').trim();
/**
 * Anything but a list counts as an empty one, so `interactionCheck` without `moblIds` ends in a
 * refusal.
 */
const texts = (value: unknown) => (Array.isArray(value) ? value.map(text) : []);
const refused = (error: string) => ({ success: false, error });
/**
 * The keys of the answer are spread beside `success`, so callers wrap their data under the key it
 * shall have.
 */
const found = (answer: object | null, error: string) => (answer ? { success: true, ...answer } : refused(error));

type Answer = (tables: MicromedexTables, fields: Fields) => object;

const report: Answer = (tables, { drugs }) => {
  if (!Array.isArray(drugs)) return refused('The list of drugs could not be read.');
  // An entry that is null or lacks a field yields empty strings instead of throwing.
  const picked = drugs.map((drug) => ({ agent: text(drug?.agent), displayTitle: text(drug?.displayTitle) }));
  return { success: true, report: infusionReport(tables, picked) };
};

/** What Micromedex answers to each question, from the server's tables or from those of a package. */
export const answers: Readonly<Record<MicromedexAction, Answer>> = {
  status: () => ({ success: true, available: true }),
  home: ({ tiles }) => ({ success: true, result: { tiles } }),
  browse: (tables, { module, letter }) => ({ success: true, result: browseArticles(tables, text(module), text(letter)) }),
  search: (tables, { module, query }) => ({ success: true, result: searchArticles(tables, text(module), text(query)) }),
  content: (tables, { module, articleId, anchorId }) => {
    const result = readArticlePage(
      tables,
      text(module),
      Number(articleId),
      anchorId === undefined ? undefined : Number(anchorId),
    );
    return found(result && { result }, 'This article is not in the database.');
  },
  calculators: ({ calculators }) => ({ success: true, calculators }),

  interactionSearch: ({ drugs }, { query }) => ({
    success: true,
    drugs: searchInteractionDrugs(drugs, text(query)).drugs.map(({ id, name, entryType }) => {
      // Takes the first name with this id, so the generic name has to stand before its brands in
      // `names`.
      const generic = drugs.names.find(({ drugId }) => drugId === id)?.title;
      // The id leaves as a string because it comes back in `moblIds`, which `checkWarnings`
      // compares with the string ids of the warnings.
      return { moblId: String(id), title: entryType === 'trade' ? `${name} (${generic})` : name };
    }),
  }),
  allergySearch: ({ allergies }, { query }) => {
    const wanted = searchableText(text(query));
    return { success: true, allergies: allergies.filter(({ displayName }) => searchableText(displayName).includes(wanted)) };
  },
  interactionCheck: (tables, { moblIds, allergyIds }) =>
    found(
      checkWarnings(tables, texts(moblIds), texts(allergyIds)),
      'A drug or an allergy is not in the database. Nothing was checked.',
    ),
  interactionDetail: ({ warnings }, { warningId }) => {
    const warning = warnings.find((one) => one.warningId === Number(warningId));
    return found(warning ? { detail: warning } : null, 'Interaction detail was not found.');
  },

  ivCatalog: (tables, { resultType }) => {
    const count = (kind: string) => infusionAgents(tables, kind, text(resultType)).length;
    return { success: true, result: { drugCount: count('drug'), solutionCount: count('solution') } };
  },
  ivSearch: (tables, { query, agentKind, resultType }) => {
    const wanted = searchableText(text(query));
    // Without a kind, drugs and solutions are searched together; nutrition is found only when
    // asked for by its kind.
    const hits = infusionAgents(tables, text(agentKind) || 'all', text(resultType))
      .filter(({ displayTitle }) => searchableText(displayTitle).includes(wanted))
      .map(({ agent, displayTitle }) => ({ agent, displayTitle }));
    return { success: true, hits };
  },
  ivCheck: report,
  ivReport: report,
  ivDetails: ({ documents }, { documentIds }) => {
    // Documents keep the order in which they were asked for. Unknown ids drop out, and only when
    // none is left is the question refused.
    const stored = texts(documentIds).flatMap((id) => documents.find(({ documentId }) => documentId === id) ?? []);
    return found(stored.length ? { details: { documents: stored } } : null, 'These results are not in the database.');
  },
  ivProduct: ({ products }, { productDocId }) => {
    const id = text(productDocId);
    // Looks at own keys only, since a plain object also answers to inherited names such as
    // 'constructor'.
    return found(Object.hasOwn(products, id) ? { product: products[id] } : null, 'This product is not in the database.');
  },
};
