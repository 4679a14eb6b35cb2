/*
 * Answers requests for translations, summaries and study packs with local functions and an
 * in-memory store. Each route asks for a person first. translateContent and summarizeContent wait
 * a while and pass their result, with the fault found for the request, through misanswer; the
 * others answer directly. Readers' translations go in through saveCachedContentTranslation and
 * come out through getCachedContentTranslation, which share one SharedTranslations.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { answerPrompt } from '../ai/answer-prompt.ts';
import { translateHtml } from '../ai/translation-memory.ts';
import { studyPackOf } from '../ai/study-packs.ts';
import { summaryOf } from '../ai/summaries.ts';
import { misanswer } from '../ai/misanswers.ts';
import { Library } from '../content/library.ts';
import type { Area } from '../service.ts';
import { Refusal } from '../transport/refusal.ts';

interface AiRequest {
  text?: string;
  bookId?: string;
  contentId?: string;
  sourceHtml?: string;
  translation?: string;
  language?: string;
}

/** Told with every answer that was made here and not by the editors. */
const madeBy = 'Talvora local service: a glossary, not a translator';

/** Articles that have a Persian version from the start, and copies that no reader may take for one. */
const prepared: Record<string, (html: string) => { translation: string; cached: boolean; title?: string }> = {
  1001: (html) => ({ translation: translateHtml(html), cached: true, title: 'درمان پنومونی اکتسابی از جامعه (سرویس محلی)' }),
  3001: (html) => ({ translation: translateHtml(html), cached: false }),
  // This entry answers the same word whatever the article holds, and the next one hands the source
  // back untranslated. Both are marked as cached, so that flag alone does not tell that a
  // translation is usable.
  3003: () => ({ translation: '<p>سلام</p>', cached: true }),
  3005: (html) => ({ translation: html, cached: true }),
};

/** What readers have translated and shared, while the service runs. */
class SharedTranslations {
  private readonly entries = new Map<string, string>();
  /**
   * Runs of white space count as one blank, so the same html with other line breaks finds the same
   * entry, while a changed word makes a new key. The person is not part of the key, which is what
   * lets one reader find what another saved.
   */
  private readonly keyOf = ({ bookId, contentId, sourceHtml }: AiRequest) =>
    [bookId, contentId, sourceHtml?.replace(/\s+/g, ' ').trim()].join('|');

  find = (request: AiRequest) => this.entries.get(this.keyOf(request));
  /**
   * A second save under the same key replaces the first. A missing translation is kept as empty
   * text, which the reading route then reports as not cached.
   */
  save = (request: AiRequest) => void this.entries.set(this.keyOf(request), request.translation ?? '');
}

export default ((app, state) => {
  const library = state.shared(Library);
  const shared = new SharedTranslations();

  app.post<{ Body: AiRequest }>('/pwa/book/translateContent', async (request) => {
    state.sessions.personOf(request.body);
    // The trimmed length also sets the wait: 800 characters take 350 + 100 = 450 ms, and from
    // 17,200 characters on it stays at 2500 ms.
    const text = request.body.text?.trim();
    if (!text) throw new Refusal({ error: 'No text', persionError: 'متنی برای ترجمه نرسید.' });
    // As slow as it must be for progress to be seen.
    await pause(Math.min(2500, 350 + text.length / 8));
    return misanswer(state.faults.of(request), { translation: answerPrompt(text), source: madeBy });
  });

  app.post<{ Body: AiRequest }>('/pwa/book/getPretranslatedContent', ({ body }) => {
    state.sessions.personOf(body);
    const article = library.find(body.bookId)?.contents.article(String(body.contentId));
    const make = prepared[String(body.contentId)];
    // The article must exist in the book that was asked for and its id must have an entry in
    // prepared; if either is missing, the answer is an ordinary "not cached" and no refusal.
    return article && make ? make(article.print().html) : { cached: false };
  });

  app.post<{ Body: AiRequest }>('/pwa/book/getCachedContentTranslation', ({ body }) => {
    state.sessions.personOf(body);
    const translation = shared.find(body);
    return translation ? { cached: true, translation } : { cached: false };
  });

  app.post<{ Body: AiRequest }>('/pwa/book/saveCachedContentTranslation', ({ body }) => {
    state.sessions.personOf(body);
    shared.save(body);
    return { success: true };
  });

  app.post<{ Body: AiRequest }>('/pwa/book/summarizeContent', async (request) => {
    const { body } = request;
    state.sessions.personOf(body);
    await pause(1500);
    const summary = summaryOf(body.text ?? '', body.language === 'en' ? 'en' : 'fa');
    return misanswer(state.faults.of(request), { summary, source: madeBy });
  });

  app.post<{ Body: AiRequest }>('/pwa/book/studyPack', ({ body }) => {
    state.sessions.personOf(body);
    const article = library.find(body.bookId)?.contents.article(String(body.contentId));
    const pack = article && studyPackOf(article);
    return pack ? { cached: true, ...pack } : { cached: false };
  });
}) satisfies Area;
