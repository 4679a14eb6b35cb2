/*
 * Answers two requests about a topic, one for an extract and one for an exam, from ready-made
 * content, with a pause that plays the thinking. A request passes the session check, then the
 * lookup by contentId, and then answer, which refuses blank text and waits when this topic is
 * asked for the first time. Both routes share one set of past askings.
 */
import { setTimeout as pause } from 'node:timers/promises';
import type { Area, ServiceState } from '../service.ts';
import { brokenQuestions, examOf } from '../quick-view/exams.ts';
import { extracts } from '../quick-view/extracts.ts';
import { Refusal } from '../transport/refusal.ts';
import type { FastifyRequest } from 'fastify';

interface TopicRequest {
  text?: string;
  title?: string;
  contentId?: string;
}

/** The fault `ai=thin` sends extracts without most of their lists, and questions that nobody can answer. */
const isThin = (state: ServiceState, request: FastifyRequest) => state.faults.of(request)?.value === 'thin';

export default ((app, state) => {
  /** What was asked for before comes at once, as from a cache. */
  const asked = new Set<string>();
  const answer = async (kind: string, { text, contentId }: TopicRequest, thinksFor: number) => {
    if (!text?.trim()) throw new Refusal({ error: 'No text' });
    // The kind is part of the key, so an extract asked for before does not make the exam of the
    // same topic quick.
    const key = `${kind} ${contentId}`;
    const cached = asked.has(key);
    // Noted before the pause: a second request that arrives during the wait already counts as
    // cached and returns at once.
    asked.add(key);
    if (!cached) await pause(thinksFor);
    return { cached };
  };

  app.post<{ Body: TopicRequest }>('/pwa/book/zelvaneExtract', async (request) => {
    const { body } = request;
    state.sessions.personOf(body);
    const extract = extracts[String(body.contentId)];
    if (!extract) throw new Refusal({ error: 'No extract of this topic' });
    const { quick } = extract;
    return {
      ...(await answer('extract', body, 600)),
      extract: isThin(state, request) ? { quick: { sec30: quick?.sec30 } } : extract,
    };
  });

  app.post<{ Body: TopicRequest }>('/pwa/book/zelvaneExam', async (request) => {
    const { body } = request;
    state.sessions.personOf(body);
    const exam = examOf(String(body.contentId), body.title ?? '');
    if (!exam) throw new Refusal({ error: 'No exam about this topic' });
    // The broken questions go in front, and the real ones still follow them.
    const questions = isThin(state, request) ? [...brokenQuestions, ...exam.questions] : exam.questions;
    return { ...(await answer('exam', body, 1500)), exam: { ...exam, questions } };
  });
}) satisfies Area;
