import { answers, findPage, type Fields } from '../../desktop/packages/sanford/answers.ts';
import { guidePagePolicy } from '../../desktop/packages/sanford/page-policy.ts';
import { sanfordCalls, type SanfordRequest } from '../../src/app/drugs/sanford/sanford-calls.ts';
import { Library } from '../content/library.ts';
import { holdsGuide, sanfordTables } from '../sanford/guide.ts';
import type { Area } from '../service.ts';
import { Refusal } from '../transport/refusal.ts';

/** The antimicrobial guide. Guests may ask it too. */
export default ((app, state) => {
  const library = state.shared(Library);

  for (const [request, [path]] of Object.entries(sanfordCalls)) {
    app.post<{ Body: Fields }>(`/pwa/sanford-guide/${path}`, ({ body }) => {
      state.sessions.personOrGuest(body);
      const book = library.find(body['bookId']);
      // Older versions of the app name the one guide that there is in their own way.
      if (book && !holdsGuide(book)) throw new Refusal({ success: false, error: 'این کتاب راهنمای ضدمیکروبی نیست.' });
      return answers[request as SanfordRequest](sanfordTables(), body);
    });
  }

  /** A page as a document of its own, for a frame that carries no session. */
  app.get<{ Querystring: Fields }>('/pwa/sanford-guide/page', ({ query }, reply) => {
    const page = findPage(sanfordTables(), query);
    void reply.type('text/html; charset=utf-8').header('content-security-policy', guidePagePolicy);
    return page?.html ?? reply.code(404).send('<!doctype html><p>This page is not in the guide.</p>');
  });
}) satisfies Area;
