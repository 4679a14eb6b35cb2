/**
 * Builds the addresses of the drug pages. Each builder joins a fixed path with the fields that
 * name the book and, where the page needs them, fields of its own; one shared function turns both
 * into the query, so encoding and the dropping of unset fields are the same everywhere.
 */
export const sanfordRoutePath = '/pharmasuite/sanford';
export const micromedexRoutePath = '/pharmasuite/micromedex';
export const quenzariRoutePath = '/pharmasuite/quenzari';
export const interactionsRoutePath = '/pharmasuite/interactions';
export const interactionsResultsRoutePath = '/pharmasuite/interactions/results';

/** The drug book that a page opens, as its address names it. */
export interface DrugBookRouteParams {
  bookId?: string;
  bookTitle?: string;
  folderName?: string;
}

type Fields = Record<string, unknown>;

/** The address of a page with its query: book fields where they are set, then the page's own. */
function route(path: string, { bookId, bookTitle, folderName }: DrugBookRouteParams, fields: Fields = {}): string {
  // Empty text is dropped here along with undefined.
  const book = Object.entries({ bookId, bookTitle, folderName }).filter(([, value]) => value);
  // Only undefined is dropped, so a warningId of 0 stays in the address. Empty text would stay
  // too, which is why the builders turn it into undefined first.
  const own = Object.entries(fields).filter(([, value]) => value !== undefined);
  // Encodes names and values: a title "A & B" becomes bookTitle=A+%26+B.
  const query = new URLSearchParams([...book, ...own].map(([name, value]) => [name, String(value)])).toString();
  return query ? `${path}?${query}` : path;
}

/**
 * A field of blanks becomes empty text, which route then leaves out.
 */
const trimmed = ({ bookId, bookTitle, folderName }: DrugBookRouteParams): DrugBookRouteParams => ({
  bookId: bookId?.trim(),
  bookTitle: bookTitle?.trim(),
  folderName: folderName?.trim(),
});

type BookRoute = (book: DrugBookRouteParams) => string;

export const buildSanfordRoute: BookRoute = (book) => route(sanfordRoutePath, trimmed(book));
/**
 * Passes the fields as they come, so blanks around a value reach the address.
 */
export const buildQuenzariRoute: BookRoute = (book) => route(quenzariRoutePath, book);
export const buildInteractionsRoute: BookRoute = (book) => route(interactionsRoutePath, trimmed(book));

export const buildMicromedexRoute: BookRoute = (book) => route(micromedexRoutePath, trimmed(book));
/**
 * The pages below Micromedex also take the book untrimmed, unlike the Micromedex start page.
 */
export const buildMicromedexInteractionsRoute: BookRoute = (book) => route(`${micromedexRoutePath}/interactions`, book);
export const buildMicromedexIvRoute: BookRoute = (book) => route(`${micromedexRoutePath}/iv`, book);
export const buildMicromedexIvResultsRoute: BookRoute = (book) => route(`${micromedexRoutePath}/iv/results`, book);

export function buildMicromedexBrowseRoute(params: DrugBookRouteParams & { module: string }): string {
  // Only the three book fields are read from params, so module has to be handed over separately.
  return route(`${micromedexRoutePath}/browse`, params, { module: params.module });
}

export function buildMicromedexInteractionDetailRoute(
  params: DrugBookRouteParams & { warningId: number | string; label?: string; interactionType?: string },
): string {
  const { warningId, label, interactionType } = params;
  return route(`${micromedexRoutePath}/interactions/detail`, params, {
    warningId,
    label: label || undefined,
    interactionType: interactionType || undefined,
  });
}

export function buildMicromedexIvResultDetailRoute(
  params: DrugBookRouteParams & {
    documentIds: readonly (number | string)[];
    compatibility?: string;
    accordionFrom?: string;
  },
): string {
  // The ids travel as one value: 12 and 34 give documentIds=12%2C34. An empty list still leaves
  // "documentIds=" in the query.
  const { documentIds, compatibility, accordionFrom } = params;
  return route(`${micromedexRoutePath}/iv/results/detail`, params, {
    documentIds: documentIds.join(','),
    compatibility: compatibility || undefined,
    accordionFrom: accordionFrom || undefined,
  });
}

export function buildMicromedexIvProductRoute(
  params: DrugBookRouteParams & { productDocId: number | string; displayTitle?: string },
): string {
  // The document id is always sent, the title only if it is not empty.
  const { productDocId, displayTitle } = params;
  return route(`${micromedexRoutePath}/iv/product`, params, { productDocId, displayTitle: displayTitle || undefined });
}
