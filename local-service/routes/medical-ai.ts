/*
 * Streams chat answers and keeps each person's threads and files in a shared ChatArchive. A chat
 * request is checked and then handed to write, whose events sendEvents passes on: pieces of text
 * first, and last a meta event with the whole answer and any made files. Files sent to
 * storeArtifacts are put into the archive, which listArtifacts reads by conversation. The POST
 * routes all ask for a person first, while the file route goes by the address alone.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { ChatArchive } from '../ai/chat-archive.ts';
import { makeFileFor, slidesIn, type MadeFile } from '../ai/made-files.ts';
import { answerTo } from '../ai/medical-answers.ts';
import { writeSlides } from '../ai/slides.ts';
import type { Area } from '../service.ts';
import { sendFileBytes } from '../transport/download.ts';
import { sendEvents, type ServerEvent } from '../transport/event-stream.ts';
import type { Fault } from '../transport/faults.ts';
import { Refusal } from '../transport/refusal.ts';

interface ChatRequest {
  messages?: { role: string; content: string }[];
  files?: unknown[];
}

type StoreRequest = { conversationId?: string; messageId?: string } & Partial<Record<string, MadeFile>>;

/** Eight files of 15 MB, a third longer as text. */
const bodyLimit = 8 * 21 * 1024 * 1024;
const wordsAtOnce = 3;
const betweenWordsMs = 45;
const makingMs = 1200;
const mostFiles = 8;

const slidesType = 'application/vnd.openxmlformats-officedocument.presentationml.presentation';
/**
 * Maps the field names of a request to the kinds under which the archive keeps files.
 * storeArtifacts walks through this list, so a field without an entry is ignored.
 */
const kindsOfFields = {
  imageArtifact: 'image',
  videoArtifact: 'video',
  audioArtifact: 'audio',
  pdfArtifact: 'pdf-generated',
  htmlArtifact: 'html-generated',
  pptxArtifact: 'pptx',
} as const;

/** An answer as somebody would type it, with the disturbance that was asked for after its first words. */
async function* write(request: ChatRequest, fault: Fault | null): AsyncGenerator<ServerEvent> {
  const questions = (request.messages ?? []).filter(({ role }) => role === 'user').map(({ content }) => content);
  // The latest question alone decides whether a file is made; answerTo, by contrast, is given all
  // of them.
  const making = makeFileFor(questions.at(-1) ?? '');
  if (making) {
    yield { event: 'delta', data: { delta: making.progress } };
    await pause(makingMs);
  }
  const answer = making?.said ?? answerTo(questions, !!request.files?.length);
  // Each piece holds up to three words with the white space after them, so the pieces join up to
  // the answer again: "One two three four five" becomes "One two three " and "four five". An
  // answer without words matches nothing and gives null, hence the empty list.
  const pieces = answer.match(new RegExp(`(?:\\S+\\s*){1,${wordsAtOnce}}`, 'g')) ?? [];
  // Places count from 0, so a disturbance comes after five pieces, or fifteen words, and shorter
  // answers finish without one. A garbled event is an extra one: the sixth piece still follows it.
  for (const [place, delta] of pieces.entries()) {
    // Longer than the app waits.
    if (place === 5 && fault?.value === 'stall') await pause(600_000);
    // Nothing is no JSON.
    if (place === 5 && fault?.value === 'garble') yield { event: 'delta', data: undefined };
    yield { event: 'delta', data: { delta } };
    await pause(betweenWordsMs);
  }
  // Repeats the whole answer and not just its end. The progress text that was sent before making a
  // file is not part of it.
  yield { event: 'meta', data: { message: answer, model: 'local-stand-in', ...making?.files } };
}

/** The medical AI's chat: a stand-in that writes, makes files and remembers. */
export default ((app, state) => {
  const archive = state.shared(ChatArchive);
  const personOf = (body: unknown) => state.sessions.personOf(body).id;

  app.post('/pwa/book/medicalAiThreads', ({ body }) => ({ success: true, threads: archive.threadsOf(personOf(body)) }));

  app.post<{ Body: { threads?: [] } }>('/pwa/book/medicalAiThreads/sync', { bodyLimit }, ({ body }) => {
    archive.take(personOf(body), body.threads ?? []);
    return { success: true };
  });

  app.post<{ Body: { threadId?: string } }>('/pwa/book/deleteMedicalAiThread', ({ body }) => ({
    success: true,
    deleted: archive.delete(personOf(body), String(body.threadId)),
  }));

  app.post<{ Body: ChatRequest }>('/pwa/book/medicalAiChat/stream', { bodyLimit }, (request, reply) => {
    personOf(request.body);
    // This must be checked before the stream begins, while the reply can still carry a status of
    // 400.
    if ((request.body.files?.length ?? 0) > mostFiles) throw new Refusal({ error: 'Too many files' }, 400);
    const fault = state.faults.of(request);
    // A fault of another kind is not handed on, and the answer is then written undisturbed.
    return sendEvents(reply, write(request.body, fault?.kind === 'ai' ? fault : null));
  });

  app.post<{ Body: StoreRequest }>('/pwa/book/medicalAiChat/storeArtifacts', { bodyLimit }, ({ body }) => {
    const person = personOf(body);
    const { conversationId = '', messageId = '' } = body;
    const sent = Object.entries(kindsOfFields).flatMap(([field, kind]) => {
      const file = body[field] as MadeFile | undefined;
      // Fields that are absent or have no base64 add nothing, so a request without files succeeds
      // with an empty list.
      return file?.base64 ? [archive.keepFile(person, conversationId, messageId, kind, file)] : [];
    });
    return { success: true, artifacts: sent };
  });

  app.post<{ Body: { conversationId?: string } }>('/pwa/book/medicalAiChat/listArtifacts', ({ body }) => ({
    success: true,
    artifacts: archive.filesOf(personOf(body), String(body.conversationId)),
  }));

  app.post<{ Body: { content?: string } }>('/pwa/book/medicalAiChat/pptx', ({ body }) => {
    personOf(body);
    const text = body.content?.trim();
    if (!text) throw new Refusal({ error: 'متنی برای ساخت ارائه نرسید.' });
    const { title, slides } = slidesIn(text);
    const base64 = writeSlides(slides).toString('base64');
    const pptxArtifact = { base64, title, filename: 'slides.pptx', mimetype: slidesType, slideCount: slides.length };
    return { success: true, pptxArtifact };
  });

  /** Players and pictures fetch without a token: the address is the secret. What could run must not run as ours. */
  app.get<{ Params: { id: string; name: string } }>('/files/medical-ai/:id/:name', (request, reply) => {
    // The lookup takes the path as it was requested, without its query, and not the two
    // parameters.
    const file = archive.fileAt(request.url.split('?')[0]);
    if (!file) throw new Refusal({ error: 'Not found' }, 404);
    // The sandbox policy gives an opened page an origin of its own and stops its scripts, and
    // nosniff holds the browser to the stated type.
    reply.header('x-content-type-options', 'nosniff').header('content-security-policy', 'sandbox');
    return sendFileBytes(request, reply, file.data, file.mimetype);
  });
}) satisfies Area;
