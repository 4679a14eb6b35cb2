/*
 * Searches drugs, lists the interactions of one drug and checks a list of drugs against each
 * other. answer() registers each of these as a POST route behind the same gate: a session or
 * guest, then a book that holds interactions. The tables do not depend on that book; its id
 * decides whether there is an answer, not which data it comes from.
 */
import { checkInteractions, interactionsForDrug, searchInteractionDrugs } from '../../desktop/packages/check-interactions.ts';
import { Library } from '../content/library.ts';
import { holdsInteractions, interactionTables } from '../interactions/database.ts';
import type { Area } from '../service.ts';
import { Refusal } from '../transport/refusal.ts';

interface Question {
  bookId?: unknown;
  query?: unknown;
  drugIds?: unknown;
  drugId?: unknown;
  includeDuplicateTherapy?: unknown;
}

/** The checker of drugs that are taken together. Guests may ask it. */
export default ((app, state) => {
  const library = state.shared(Library);

  const answer = (path: string, work: (question: Question) => object) =>
    app.post<{ Body: Question }>(`/pwa/drug-interactions/${path}`, ({ body }) => {
      state.sessions.personOrGuest(body);
      const book = library.find(body.bookId);
      if (!book || !holdsInteractions(book)) throw new Refusal({ success: false, error: 'پایگاه دادهٔ تداخل دارویی پیدا نشد.' });
      return work(body);
    });

  answer('search', ({ query }) => searchInteractionDrugs(interactionTables(), String(query ?? '')));
  answer('by-drug', ({ drugId }) => interactionsForDrug(interactionTables(), drugId));
  answer('check', ({ drugIds, includeDuplicateTherapy }) => {
    if (!Array.isArray(drugIds)) throw new Refusal({ success: false, error: 'فهرست داروها خوانده نشد.' });
    // Duplicate therapy is left out just for an explicit false; a missing or null value counts as
    // yes.
    return checkInteractions(interactionTables(), drugIds, includeDuplicateTherapy !== false);
  });
}) satisfies Area;
