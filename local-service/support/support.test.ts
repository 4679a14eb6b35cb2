/*
 * Runs the support routes end to end: one service listens on a local port for all the tests, and
 * each test signs in people by number and speaks to it through `fetch`. Threads stay in that
 * service from test to test, so each test uses numbers of its own.
 */
import assert from 'node:assert/strict';
import { after, before, describe, it } from 'node:test';
import type { FastifyInstance } from 'fastify';
import type { SupportInboxReply, SupportMessage } from '../../src/app/support/client/support-records.ts';
import { buildService } from '../service.ts';

let service: FastifyInstance;
let address: string;
before(async () => {
  service = await buildService({ print: () => {} });
  // Port 0 lets the system choose a free port; `listen` returns the address with it.
  address = await service.listen({ host: '127.0.0.1', port: 0 });
});
after(() => service.close());

/** Calls as one person makes them. */
async function caller(who: string) {
  const { user } = await (await fetch(`${address}/local/session/${who}`)).json();
  const authorization = `Bearer ${user.supportJwt}`;
  const get = async (path: string) => (await fetch(`${address}/api/support/${path}`, { headers: { authorization } })).json();
  const send = async (path: string, body: object) => {
    const isForm = body instanceof FormData;
    // A form must go without this header: `fetch` sets it itself, with the boundary that separates
    // the parts.
    const headers = { authorization, ...(!isForm && { 'content-type': 'application/json' }) };
    const reply = await fetch(`${address}/api/support/${path}`, {
      method: 'POST',
      headers,
      body: isForm ? body : JSON.stringify(body),
    });
    return { status: reply.status, ...(await reply.json()) };
  };
  const messages = async (query = ''): Promise<SupportMessage[]> => (await get(`messages${query}`)).messages;
  return { get, send, messages };
}

describe('support', () => {
  it('carries a conversation between a user and the staff, with its counts and read marks', async () => {
    const user = await caller('09129990001');
    const staff = await caller('09159990001');
    assert.deepEqual(await user.get('thread'), { ok: true, userUnreadCount: 0, welcomeSent: false });
    const { count } = await staff.get('admin/unread-count');

    const { threadId } = await user.send('messages', { text: ' پرسش دارم ' });
    // Only the difference counts, because the service may hold other unread messages.
    assert.equal((await staff.get('admin/unread-count')).count, count + 1);
    // Reading with `markRead=1` as staff marks the user's messages, which the user then sees as
    // `read` on their own.
    const [question] = await staff.messages(`?threadId=${threadId}&markRead=1`);
    assert.equal((await user.messages())[0].status, 'read');

    await staff.send('messages', { text: 'بفرمایید', threadId, replyToId: question.id });
    assert.equal((await user.get('thread')).userUnreadCount, 1);
    const [, answer] = await user.messages('?markRead=1');
    // The status is undefined because only one's own messages carry one; the preview has lost the
    // spaces around the question.
    assert.deepEqual([answer.senderRole, answer.replyTo?.preview, answer.status], ['admin', 'پرسش دارم', undefined]);
    assert.equal((await user.get('thread')).userUnreadCount, 0);
  });

  it('welcomes somebody new', async () => {
    const { userUnreadCount, welcomeSent } = await (await caller('09999990002')).get('thread');
    assert.deepEqual([userUnreadCount, welcomeSent], [1, true]);
  });

  it('lets people change their own messages only, and brings only newer messages to whoever asks since', async () => {
    const [one, other] = [await caller('09129990003'), await caller('09129990004')];
    await one.send('messages', { text: 'اول' });
    const [{ id }] = await one.messages();
    assert.equal((await other.send(`messages/${id}/edit`, { text: 'x' })).status, 403);
    // Times have millisecond precision, so the pause puts `since` clearly after the message was
    // created. The edit that follows must not make it count as new.
    await new Promise((resolve) => setTimeout(resolve, 5));
    const since = new Date().toISOString();
    await one.send(`messages/${id}/edit`, { text: 'دوم' });
    assert.deepEqual(await one.messages(`?since=${since}`), []);
    assert.equal((await one.messages())[0].text, 'دوم');
    assert.equal((await one.send(`messages/${id}/delete`, {})).message.isDeleted, true);
    // Even its author gets 404 here, as a deleted message counts as missing.
    assert.equal((await one.send(`messages/${id}/edit`, { text: 'سوم' })).status, 404);
  });

  it('keeps pictures and recordings, whole and in pieces, and takes nothing that could run', async () => {
    const user = await caller('09129990005');
    const form = (field: string, type: string) => {
      const data = new FormData();
      data.append(field, new Blob(['0123456789'], { type }), 'file');
      return data;
    };
    // SVG can carry scripts, hence 415 although it is an image type.
    assert.equal((await user.send('messages', form('image', 'image/svg+xml'))).status, 415);
    assert.equal((await user.send('messages', form('image', 'image/png'))).ok, true);
    const [{ imageUrl }] = await user.messages();
    // Of ten bytes, 0 to 9, an open range from 7 leaves 7, 8 and 9, so the text is `789`.
    const piece = await fetch(address + imageUrl, { headers: { range: 'bytes=7-' } });
    assert.deepEqual([piece.status, piece.headers.get('content-range'), await piece.text()], [206, 'bytes 7-9/10', '789']);
  });

  it('pages through the inbox without losing or repeating a thread, for staff only', async () => {
    const staff = await caller('09159990006');
    const all: SupportInboxReply = await staff.get('admin/inbox?limit=200');
    const seen: string[] = [];
    let cursor = '';
    for (let isMore = true; isMore;) {
      const { threads, hasMore }: SupportInboxReply = await staff.get(`admin/inbox?limit=9${cursor}`);
      seen.push(...threads.map(({ threadId }) => threadId));
      const last = threads[threads.length - 1];
      // The cursor needs both values: threads may share a time, and then the id decides which come
      // next.
      cursor = `&before=${last.lastMessageAt}&beforeId=${last.threadId}`;
      isMore = !!hasMore;
    }
    assert.deepEqual(
      seen,
      all.threads.map(({ threadId }) => threadId),
    );
    const user = await caller('09129990006');
    await user.send('messages', { text: 'آنتی‌هیستامین‌ها کجا هستند؟' });
    // The message has a zero-width non-joiner inside the word and the query has none; folding must
    // make them equal. The name does not match, hence 1 and false.
    const found: SupportInboxReply = await staff.get(`admin/search?q=${encodeURIComponent('آنتیهیستامین')}`);
    assert.deepEqual(
      found.threads.map(({ matchCount, nameMatch }) => [matchCount, nameMatch]),
      [[1, false]],
    );
    assert.equal((await user.get('admin/inbox')).ok, false);
  });
});
