/*
 * Drives a real Conversation and Outbox against a fake server whose answers the tests give by
 * hand, in whatever order they like. Each request for messages lands in a list, and a test picks
 * one by its place there to answer it or let it fail. Time is faked as well, so polling and
 * waiting happen when the clock is moved. After each step the pending promises have to be settled
 * before anything is checked.
 */
import { TestBed } from '@angular/core/testing';
import { of, Subject, throwError, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { Attention } from '../chat/attention';
import { Notices } from '../chat/notices';
import { SupportIdentity } from '../chat/support-identity';
import { SupportChatService, type NewSupportMessage } from '../client/support-chat.service';
import { SupportNotifierService } from '../client/support-notifier.service';
import type { SupportChangeReply, SupportMessage, SupportMessagesReply, SupportPostReply } from '../client/support-records';
import { Draft } from '../composer/draft';
import { Outbox } from '../composer/outbox';
import { Inbox } from '../inbox/inbox';
import { mapMessages } from './chat-message';
import { Conversation } from './conversation';

/**
 * One request for messages, open until the test calls answer or fail. Both settle afterwards, so
 * the effects can be checked as soon as they were awaited. An absent "since" marks a full load.
 */
interface Asked {
  threadId: string | null;
  markRead: boolean;
  since?: string;
  answer(...messages: SupportMessage[]): Promise<void>;
  fail(): Promise<void>;
}

/**
 * The digits after the first letter of the id become the seconds: 'm2' was written at 10:00:02. An
 * id therefore needs one letter and a number below 60, and a higher number is a newer message.
 */
const message = (id: string, fields: Partial<SupportMessage> = {}): SupportMessage => ({
  id,
  senderRole: 'admin',
  senderUserId: 'staff',
  text: id,
  createdAt: `2026-01-01T10:00:${id.slice(1).padStart(2, '0')}Z`,
  ...fields,
});
/**
 * Moves the clock by nothing, which still lets waiting promise callbacks run. A load passes
 * several awaits before it asks the server, so its request is not in the list until this was
 * awaited.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

// Has to come before setUp: the polling interval and Date.now, by which a stuck load is told, must
// both run on the fake clock.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function setUp() {
  const asked: Asked[] = [];
  // A Subject keeps nothing for those who subscribe later. An answer has to be given after the
  // caller has subscribed, or it is lost.
  const later = <T>(make: (reply: Subject<T>) => void): Observable<T> => {
    const reply = new Subject<T>();
    make(reply);
    return reply;
  };
  // Without further orders the thread cannot be found, and posts and edits stay unanswered for
  // good. A test replaces just the reply that it is about.
  const chat = {
    getThread: vi.fn((): Observable<unknown> => throwError(() => new Error('offline'))),
    getMessages: (...[threadId = null, markRead = false, , since]: Parameters<SupportChatService['getMessages']>) =>
      later<SupportMessagesReply>((reply) =>
        asked.push({
          threadId,
          markRead,
          since,
          answer: async (...messages) => {
            reply.next({ ok: true, messages });
            await settle();
          },
          fail: async () => {
            reply.error({ status: 0 });
            await settle();
          },
        }),
      ),
    getAdminInbox: () => new Subject(),
    postJson: vi.fn<(message: NewSupportMessage) => Observable<SupportPostReply>>(() => new Subject()),
    editMessage: vi.fn((): Observable<SupportChangeReply> => new Subject()),
  };
  const notices = { done: vi.fn(), failed: vi.fn() };
  const notifier = {
    setUserUnread: vi.fn(),
    sync: vi.fn(),
    tellFirst: vi.fn<(read: () => Promise<void>) => () => void>(() => () => {}),
  };
  // The check returned by whileSameUser holds on to the name of the moment it was asked for. After
  // signInAs('other') a check made for 'one' answers false, while a newly made one would answer
  // true.
  let person = 'one';
  const auth = {
    whileSameUser: () =>
      (
        (asking) => () =>
          asking === person
      )(person),
  };
  TestBed.configureTestingModule({
    providers: [
      Attention,
      Conversation,
      Inbox,
      Outbox,
      SupportIdentity,
      { provide: Notices, useValue: notices },
      { provide: AuthService, useValue: auth },
      { provide: SupportChatService, useValue: chat },
      { provide: SupportNotifierService, useValue: notifier },
    ],
  });
  // Matches the sender of the messages made by own() below, so that they count as written by this
  // user.
  TestBed.inject(SupportIdentity).me.set({ id: 'me', name: '', role: 0, isAdmin: false });
  const conversation = TestBed.inject(Conversation);
  return {
    asked,
    chat,
    notices,
    notifier,
    conversation,
    outbox: TestBed.inject(Outbox),
    shown: () => conversation.messages().map(({ text }) => text),
    signInAs: (name: string) => (person = name),
    /** A user's own thread, loaded with these messages. */
    openOwn: async (...messages: SupportMessage[]) => {
      // The microtask delays the reply until open() has subscribed, which it does before its first
      // pause. An await between these two lines would lose the reply and leave the thread unfound.
      chat.getThread.mockReturnValue(later((reply) => queueMicrotask(() => reply.next({ ok: true, threadId: 'own' }))));
      void conversation.open(null, false);
      await settle();
      // Place 0 is the load made by opening; what a test sets off itself starts at place 1.
      await asked[0].answer(...messages);
    },
  };
}

describe('a conversation', () => {
  it('shows nothing of a thread, or for a person, that is no longer there', async () => {
    const { conversation, asked, shown, signInAs } = setUp();
    void conversation.open('A', true);
    await settle();
    void conversation.open('B', true);
    await settle();
    // B is answered before A. The late answer for A meets a check that ended when B was opened,
    // and is dropped.
    await asked[1].answer(message('b1'));
    await asked[0].answer(message('a1'));
    expect(shown()).toEqual(['b1']);
    void conversation.load();
    await settle();
    // The thread is still the same here, but the user is not, and that alone is enough to drop the
    // answer.
    signInAs('other');
    await asked[2].answer(message('b2'));
    expect(shown()).toEqual(['b1']);
  });

  it('lets no older answer take back what is newer', async () => {
    const { conversation, asked, shown, openOwn } = setUp();
    await openOwn(message('m1'));
    // Two loads are under way at once, and the later one is answered first. The older full answer
    // knows only m1 and would remove m2 if it were taken.
    void conversation.load({ isFull: true });
    void conversation.load();
    await settle();
    await asked[2].answer(message('m2'));
    await asked[1].answer(message('m1'));
    expect(shown()).toEqual(['m1', 'm2']);
    void conversation.load({ isFull: true });
    await settle();
    // The edit overtakes every load under way. The answer below still carries the old words of m1
    // and must not bring them back.
    conversation.applyMessageUpdate(message('m1', { text: 'edited' }));
    await asked[3].answer(message('m1'), message('m2'));
    expect(shown()).toEqual(['edited', 'm2']);
  });

  it('asks for news every four seconds, and every eighth time for everything', async () => {
    const { asked, openOwn } = setUp();
    await openOwn(message('m1'));
    for (let tick = 1; tick <= 9; tick++) {
      await vi.advanceTimersByTimeAsync(4000);
      // Each tick is answered before the next, as an open load makes the poll skip its ticks until
      // 20 seconds have passed. The same message again changes nothing, so no further loads mix
      // into the list.
      await asked.at(-1)!.answer(message('m1'));
    }
    // The opening load is left out. Ticks 1 to 7 send a time, tick 8 sends none, and its answer
    // clears the wish for a full load, so tick 9 sends a time again.
    expect(asked.slice(1).map(({ since }) => !since)).toEqual([false, false, false, false, false, false, false, true, false]);
  });

  it('tells once of an answer that came, and that it was seen only where it was in view', async () => {
    const { conversation, asked, notices, openOwn } = setUp();
    await openOwn(message('m1'));
    // What was there on opening is no news: until the first load is through there is no newest
    // time to compare with.
    expect(notices.done).not.toHaveBeenCalled();
    conversation.standsAtEnd(false);
    await vi.advanceTimersByTimeAsync(4000);
    // Only m2 comes from support; m3 is the user's own. The list stands further up, so there is
    // one notice but no request that marks as read.
    await asked[1].answer(message('m2'), message('m3', { senderRole: 'user' }));
    expect([notices.done.mock.calls.length, asked.length]).toEqual([1, 2]);
    // Coming back to the end sends the read mark that was held back. Its answer holds nothing new,
    // and so brings neither a second notice nor another load.
    conversation.standsAtEnd(true);
    await settle();
    expect(asked[2].markRead).toBe(true);
    await asked[2].answer(message('m3', { senderRole: 'user' }));
    expect([notices.done.mock.calls.length, asked.length]).toEqual([1, 3]);
  });

  it('reads for staff what they see come in, before they are told of it', async () => {
    const { conversation, asked, notifier } = setUp();
    void conversation.open('A', true);
    await settle();
    await asked[0].answer(message('m1'));
    // The conversation hands this function to the notifier when it is created; calling it here
    // plays the notifier's part.
    const [read] = notifier.tellFirst.mock.lastCall!;
    void read();
    // Each call takes the position at the moment it is made. The first keeps its read mark
    // although the list moves away before its request goes out.
    conversation.standsAtEnd(false);
    void read();
    await settle();
    expect(asked.slice(1).map(({ markRead }) => markRead)).toEqual([true, false]);
  });

  it('says that it could not connect, and goes on asking for the thread', async () => {
    const { conversation, chat, asked, shown } = setUp();
    void conversation.open(null, false);
    await settle();
    expect(conversation.state()).toBe('failed');
    const found = new Subject();
    chat.getThread.mockReturnValue(found);
    // The failed search for the thread does not stop the timer, so the next tick searches again.
    // No messages were asked for until then, which is why the first request is at place 0.
    await vi.advanceTimersByTimeAsync(4000);
    found.next({ ok: true, threadId: 'own' });
    await settle();
    await asked[0].answer(message('m1'));
    expect([conversation.state(), ...shown()]).toEqual(['ready', 'm1']);
  });
});

describe('sending', () => {
  const own = (id: string, text: string) => message(id, { senderRole: 'user', senderUserId: 'me', text });

  it('takes a message for sent that is in the thread, though its answer got lost', async () => {
    const { chat, asked, conversation, notices, outbox, openOwn } = setUp();
    await openOwn(own('m1', 'سلام'));
    chat.postJson.mockReturnValue(throwError(() => ({ status: 0 })));
    const draft = new Draft(null);
    draft.write('سلام');
    void outbox.sendMessage(draft, conversation.messages());
    await settle();
    // m1 has the same words but was known before sending, so it proves nothing. m2 is new, and
    // stands for the message whose answer got lost.
    await asked[1].answer(own('m1', 'سلام'), own('m2', 'سلام'));
    expect([draft.text(), notices.failed.mock.calls.length]).toEqual(['', 0]);
  });

  it('keeps a correction open with its words when it is refused, and the draft behind it', async () => {
    const { chat, asked, notices, outbox, openOwn } = setUp();
    await openOwn(own('m1', 'سلام'));
    const draft = new Draft(null);
    draft.write('نیمه‌کاره');
    const [corrected] = mapMessages([own('m1', 'سلام')]);
    const edit = { message: corrected, text: 'سلام!' };
    draft.edit.set(edit);
    chat.editMessage.mockReturnValueOnce(throwError(() => ({ error: { message: 'دیر شده است' } })));
    void outbox.confirmComposerEdit(draft);
    await settle();
    // After the failed call the thread is looked at first. It still shows the old words, so the
    // edit really did not happen and the server's own reason is told.
    await asked[1].answer(own('m1', 'سلام'));
    chat.editMessage.mockReturnValueOnce(of({ ok: false }));
    // A plain refusal is awaited directly: nobody answers a load here, so waiting for one would
    // hang the test. Without a reason from the server the general text is shown.
    await outbox.confirmComposerEdit(draft);
    expect(notices.failed.mock.calls.flat()).toEqual(['دیر شده است', 'ویرایش انجام نشد']);
    expect([draft.edit(), draft.sending(), draft.text()]).toEqual([edit, false, 'نیمه‌کاره']);
  });

  it('keeps what was not sent, and looks again before it sends it a second time', async () => {
    const { chat, asked, conversation, notices, outbox, openOwn } = setUp();
    await openOwn(own('m1', 'سلام'));
    chat.postJson.mockReturnValue(throwError(() => ({ status: 0 })));
    const draft = new Draft(null);
    draft.write('پرسش');
    void outbox.sendMessage(draft, conversation.messages());
    await settle();
    // Neither the post nor the look at the thread got through, so it is unknown whether the
    // message arrived. The words stay in the draft.
    await asked[1].fail();
    expect([draft.text(), notices.failed.mock.lastCall]).toEqual(['پرسش', ['خطا در ارتباط با سرور']]);

    void outbox.sendMessage(draft, conversation.messages());
    await settle();
    // The look before the second attempt finds the message as m2. The draft is emptied and the
    // count of posts stays at one.
    await asked[2].answer(own('m1', 'سلام'), own('m2', 'پرسش'));
    expect([draft.text(), chat.postJson.mock.calls.length]).toEqual(['', 1]);
  });

  it('lets the next words go when a message is seen in its thread before it was answered', async () => {
    const { chat, conversation, outbox, openOwn } = setUp();
    await openOwn(own('m1', 'سلام'));
    const draft = new Draft(null);
    draft.write('5');
    void outbox.sendMessage(draft, conversation.messages());
    await settle();
    draft.write('5\nبا غذا؟');
    // The post of '5' is never answered; seeing it in the thread as m2 settles it instead. Its
    // line is taken off the front of the draft, and the words added since remain to be sent.
    outbox.settle(draft, mapMessages([own('m1', 'سلام'), own('m2', '5')]));
    await settle();
    expect([draft.text(), draft.sending()]).toEqual(['با غذا؟', false]);
    void outbox.sendMessage(draft, conversation.messages());
    await settle();
    expect(chat.postJson.mock.calls).toMatchObject([[{ text: '5' }], [{ text: 'با غذا؟' }]]);
  });

  /** Sent in vain, then sent again with more words; answers what was posted since. */
  const sendTwice = async (failure: object, arrivesAfterMs: number, again: string) => {
    const { chat, asked, conversation, outbox, openOwn } = setUp();
    await openOwn(own('m1', 'سلام'));
    // Ends the polling, so that the loads asked for from here on are not those of the
    // conversation. It also empties the messages, hence the separate list of known ones.
    conversation.close();
    chat.postJson.mockReturnValueOnce(throwError(() => failure));
    const draft = new Draft(null);
    draft.write('اول\nخط دوم');
    const sentAt = Date.now();
    const known = mapMessages([own('m1', 'سلام')]);
    const answer = async () => {
      const hasIt = Date.now() - sentAt >= arrivesAfterMs;
      // The server's copy has other line breaks than the draft and must be recognised all the
      // same. Where no new request was made, this answers an old one again, which has no effect as
      // nobody listens to it any more.
      await asked.at(-1)!.answer(own('m1', 'سلام'), ...(hasIt ? [own('m2', 'اول\r\nخط دوم')] : []));
    };
    void outbox.sendMessage(draft, known);
    await settle();
    await answer();
    draft.write(again);
    void outbox.sendMessage(draft, known);
    // Runs until a second post goes out or the draft is no longer being sent. The limit of 130
    // seconds lies above the longest expected wait of 120.
    for (let second = 0; second < 130 && chat.postJson.mock.calls.length < 2 && draft.sending(); second++) {
      await vi.advanceTimersByTimeAsync(1000);
      await answer();
    }
    const waited = Math.round((Date.now() - sentAt) / 1000);
    // The first post is the one that failed, so only what followed it is given back.
    return { posted: chat.postJson.mock.calls.slice(1).map(([{ text }]) => text), waited, left: draft.text() };
  };

  it.each([
    ['the server was still at work on it', { status: 0 }, 30_000, 'اول\nخط دوم', [], 32],
    ['the same, and more words follow', { status: 504 }, 30_000, 'اول\nخط دوم\nسوم', ['سوم'], 32],
    ['it never arrived', { name: 'TimeoutError' }, Infinity, 'اول\nخط دوم', ['اول\nخط دوم'], 120],
    ['it was refused', { status: 413 }, Infinity, 'اول', ['اول'], 0],
    ['the server was in trouble', { status: 500 }, Infinity, 'اول', ['اول'], 1],
  ])('sends nothing twice and loses nothing when %s', async (_name, failure, arrivesAfterMs, again, posted, seconds) => {
    // While it is unclear whether the first post arrived, the second attempt waits: it finds the
    // message soon after 30 seconds and posts just the words added since, or gives up after about
    // 120 and posts everything. A clear refusal such as 413 needs no waiting.
    const outcome = await sendTwice(failure, arrivesAfterMs, again);
    expect(outcome.posted).toEqual(posted);
    // The clock moves in whole seconds, so the wait is compared loosely: for 32 anything from 28
    // to 36 passes.
    expect(Math.abs(outcome.waited - seconds)).toBeLessThanOrEqual(4);
  });
});
