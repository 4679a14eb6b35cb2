/*
 * Registers a POST route for each entry of the action table and one GET route that serves an
 * article as HTML. The POST handlers share one path: check the session, check the named book, then
 * hand the tables and the request body to the answer function that has the same key as the action.
 */
import { answers, type Fields } from '../../desktop/packages/micromedex/answers.ts';
import { readArticlePage } from '../../desktop/packages/micromedex/articles.ts';
import type { MicromedexAction } from '../../src/app/core/platform/talvora-books.ts';
import { micromedexActions } from '../../src/app/micromedex/micromedex-actions.ts';
import { Library } from '../content/library.ts';
import { holdsMicromedex, micromedexTables } from '../micromedex/database.ts';
import type { Area } from '../service.ts';
import { Refusal } from '../transport/refusal.ts';

/** Micromedex. Guests may ask it too. */
export default ((app, state) => {
  const library = state.shared(Library);

  for (const [action, [path]] of Object.entries(micromedexActions)) {
    app.post<{ Body: Fields }>(`/pwa/micromedex/${path}`, ({ body }) => {
      state.sessions.personOrGuest(body);
      const book = library.find(body['bookId']);
      // Whoever names no book means the only one that there is.
      if (body['bookId'] && !(book && holdsMicromedex(book)))
        throw new Refusal({ success: false, error: 'پایگاه دادهٔ Micromedex پیدا نشد.' });
      return answers[action as MicromedexAction](micromedexTables(), body);
    });
  }

  /** An article as a page of its own, for a frame that carries no session. */
  app.get<{ Querystring: { module?: string; articleId?: string; anchorId?: string } }>(
    '/pwa/micromedex/page',
    ({ query: { module = '', articleId, anchorId } }, reply) => {
      // Query values arrive as text. A missing articleId becomes NaN, while a missing or empty
      // anchorId stays undefined instead of turning into 0.
      const page = readArticlePage(micromedexTables(), module, Number(articleId), anchorId ? Number(anchorId) : undefined);
      void reply.type('text/html; charset=utf-8');
      // When no page is found the reply is a 404 that still carries HTML, matching the type set
      // above.
      return page?.html ?? reply.code(404).send('<!doctype html><p>This article is not in the database.</p>');
    },
  );
}) satisfies Area;
