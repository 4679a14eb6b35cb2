/*
 * Exposes the support desk over HTTP: users read and write in their own thread, staff reach all
 * threads through the admin routes, and media is served by id. The handlers under /api identify
 * the caller first, then ask the shared desk and shape the result for that caller. A posted
 * message may be a plain body or a multipart upload; both are reduced to one draft before the desk
 * sees them. A thread that a non-staff sender posts to is also handed to the duty object.
 */
import type { FastifyRequest } from 'fastify';
import type { Person } from '../people/person.ts';
import type { Area } from '../service.ts';
import { Duty } from '../support/duty.ts';
import { bringSampleThreads } from '../support/sample-threads.ts';
import { SupportDesk, unreadFor, type DeskThread, type Draft, type Media } from '../support/support-desk.ts';
import { inboxRow, messageFor, searchThreads } from '../support/support-replies.ts';
import { sendFileBytes } from '../transport/download.ts';
import { Refusal } from '../transport/refusal.ts';
import { readUpload } from '../transport/upload.ts';

type Query = Record<string, string | undefined>;
type Fields = Partial<Record<'text' | 'threadId' | 'replyToId', unknown>> | null;

/** Sent back to browsers under these types, so nothing that could run is among them. */
const mediaTypes: Record<Media['kind'], RegExp> = {
  image: /^image\/(png|jpeg|gif|webp|heic|heif)$/,
  voice: /^(audio\/[\w.+-]+|video\/(webm|mp4))$/,
};

/**
 * Both kinds of request end here. Missing fields become empty strings, so a message that is only a
 * picture has an empty text.
 */
const readDraft = (fields: Fields, media?: Media): Draft => ({
  text: String(fields?.text ?? '').trim(),
  replyToId: String(fields?.replyToId ?? ''),
  media,
});

async function readMessage(request: FastifyRequest): Promise<{ draft: Draft; threadId: string }> {
  if (!request.isMultipart()) {
    const fields = request.body as Fields;
    return { draft: readDraft(fields), threadId: String(fields?.threadId ?? '') };
  }
  const { fields, files } = await readUpload(request);
  // Only the first file of an upload is used; more files in the same request are ignored.
  const [file] = files;
  // The name of the form field serves as the kind, so a file has to arrive under `image` or
  // `voice`.
  const kind = file?.field as Media['kind'];
  // Parameters are cut off before the test: audio/webm;codecs=opus is tested as audio/webm. A
  // field name without a pattern yields undefined here and is refused as well.
  if (file && !mediaTypes[kind]?.test(file.type.split(';')[0])) {
    throw new Refusal({ ok: false, message: 'این نوع فایل پذیرفته نمی‌شود.' }, 415);
  }
  const media = file && { kind, type: file.type, bytes: file.bytes };
  return { draft: readDraft(fields, media), threadId: fields.threadId ?? '' };
}

/** The threads after the one that the caller holds last. */
function nextPage(inbox: DeskThread[], { before, beforeId, limit }: Query) {
  // A missing, zero or non-numeric limit means 50, and anything above 200 is lowered to 200.
  const wanted = Math.min(Number(limit) || 50, 200);
  const known = inbox.findIndex(({ id }) => id === beforeId);
  // The last thread may have moved up with a new message since; its old time still tells where to go on.
  const isAfter = (thread: DeskThread) => inboxRow(thread).lastMessageAt < (before ?? '');
  const isUnmoved = known >= 0 && inboxRow(inbox[known]).lastMessageAt === before;
  // Without `before` this is the first page. If the last thread still has the time that the caller
  // saw, the page goes on right after its position, so threads with an equal time are not skipped.
  // Otherwise only older threads are taken: if `before` says 10:00 and that thread has moved to
  // 10:30, the rest holds the threads from before 10:00.
  const rest = !before ? inbox : isUnmoved ? inbox.slice(known + 1) : inbox.filter(isAfter);
  // One page is cut from the rest, and hasMore looks at the uncut length: with 50 wanted, 60 left
  // gives true and 50 left gives false.
  return { ok: true, threads: rest.slice(0, wanted).map(inboxRow), hasMore: rest.length > wanted };
}

/** The support team's chat: one thread for each user, all of them for the staff. */
export default ((app, state) => {
  const { sessions } = state;
  const desk = state.shared(SupportDesk);
  bringSampleThreads(desk, state.people);
  const duty = new Duty(desk, state.people);

  // Guards the admin routes. It throws a 403 for anybody who is not staff, so calling it first is
  // enough even where its result is dropped.
  const staffOf = (request: FastifyRequest): Person => {
    const person = sessions.bearerOf(request);
    if (!person.isStaff) throw new Refusal({ ok: false, message: 'Forbidden' }, 403);
    return person;
  };

  app.get('/api/auth/me', (request) => {
    const { id, firstName, lastName, username, isStaff } = sessions.bearerOf(request);
    const name = `${firstName} ${lastName}`.trim() || username;
    return { ok: true, user: { id, name, role: isStaff ? 1 : 0, isAdmin: isStaff } };
  });

  app.get('/api/support/thread', (request) => {
    const thread = desk.threadOf(sessions.bearerOf(request));
    // The flag picks the side whose unread messages are counted: false for the user, true for the
    // staff. The reply tests the length before `every`, because `every` is true for an empty list.
    const unread = thread ? unreadFor(thread, false) : [];
    return {
      ok: true,
      threadId: thread?.id,
      userUnreadCount: unread.length,
      welcomeSent: unread.length > 0 && unread.every(({ sender }) => !sender),
    };
  });

  app.get<{ Querystring: Query }>('/api/support/messages', (request) => {
    const { threadId, markRead, since } = request.query;
    const reader = sessions.bearerOf(request);
    // A threadId from the request counts for staff only; other readers get their own thread
    // whatever they ask for.
    const thread = reader.isStaff ? desk.thread(threadId) : desk.threadOf(reader);
    if (!thread) return { ok: true, messages: [] };
    if (markRead === '1') desk.markRead(thread, reader.isStaff);
    // Without `since` this is the start of 1970, which lets the whole thread through. The
    // comparison below includes the given moment, so a client that sends the time of its last
    // message receives that message again.
    const from = new Date(since || 0);
    const messages = thread.messages.filter(({ createdAt }) => createdAt >= from);
    return { ok: true, messages: messages.map((message) => messageFor(reader, message)) };
  });

  app.post('/api/support/messages', async (request) => {
    const sender = sessions.bearerOf(request);
    const { draft, threadId } = await readMessage(request);
    const thread = desk.post(sender, draft, threadId);
    if (!sender.isStaff) duty.waitFor(thread);
    return { ok: true, threadId: thread.id };
  });

  app.post<{ Params: { id: string }; Body: Fields }>('/api/support/messages/:id/edit', (request) => {
    const sender = sessions.bearerOf(request);
    const text = String(request.body?.text ?? '').trim();
    return { ok: true, message: messageFor(sender, desk.edit(sender, request.params.id, text)) };
  });

  app.post<{ Params: { id: string } }>('/api/support/messages/:id/delete', (request) => {
    const sender = sessions.bearerOf(request);
    return { ok: true, message: messageFor(sender, desk.delete(sender, request.params.id)) };
  });

  app.get<{ Querystring: Query }>('/api/support/admin/inbox', (request) => {
    staffOf(request);
    return nextPage(desk.inbox(), request.query);
  });

  app.get<{ Querystring: Query }>('/api/support/admin/search', (request) => {
    staffOf(request);
    return { ok: true, threads: searchThreads(desk.inbox(), request.query.q ?? '') };
  });

  app.get('/api/support/admin/unread-count', (request) => {
    staffOf(request);
    return { ok: true, count: desk.inbox().reduce((sum, thread) => sum + unreadFor(thread, true).length, 0) };
  });

  /** Pictures and recordings are fetched by their elements, without a token: the address is the secret. */
  app.get<{ Params: { id: string } }>('/files/support/:id', (request, reply) => {
    const { bytes, type } = desk.mediaWith(request.params.id);
    // The header tells browsers to keep to the stated type and not to guess another from the
    // bytes.
    return sendFileBytes(request, reply.header('x-content-type-options', 'nosniff'), bytes, type);
  });
}) satisfies Area;
