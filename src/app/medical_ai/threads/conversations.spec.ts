/*
 * Runs Conversations with the real store and sync against localStorage, answering its HTTP
 * requests from a small fake server. A test usually puts conversations on the device, sets what
 * the server lists, opens, and lets the server settle before it looks at the page, the storage or
 * what was sent. Other windows are played by further ThreadStore instances on the same
 * localStorage, with storage events dispatched by hand, because a browser does not fire them in
 * the window that wrote.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { medicalAiThreadsKey } from '../../core/session/medical-ai-storage';
import { AuthService } from '../../core/session/auth.service';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { Conversations } from './conversations';
import { createMessage, createThread } from './thread-order';
import type { MedicalAiMessage, MedicalAiThread } from './thread-records';
import { ThreadStore } from './thread-store';

const user = (id: string) => ({ id, username: id, token: `token of ${id}`, isCompleteInfo: true });
const at = (time: number, id: string, content = id): MedicalAiMessage => ({ id, role: 'user', content, createdAt: time });
const thread = (id: string, time: number, messages: MedicalAiMessage[] = []): MedicalAiThread => ({
  id,
  title: id,
  messages,
  updatedAt: time,
  lastActivity: time,
});

/** The server's side: conversations as it holds them, and what it was sent. */
class FakeServer {
  private readonly http = TestBed.inject(HttpTestingController);
  /**
   * One entry for each sync request. What is sent is only recorded here and does not enter
   * `threads`, so a test sets the next listing itself.
   */
  readonly synced: MedicalAiThread[][] = [];
  readonly deleted: string[] = [];
  threads: Partial<MedicalAiThread>[] = [];
  fails = false;

  /** Answers until nothing more is asked. */
  async settle(): Promise<void> {
    // Ends after rounds without a request. An answer may lead to a further request a few promises
    // later, so a call sets the count back and three more empty rounds must follow it.
    for (let quiet = 0; quiet < 4; quiet++) {
      await new Promise((resolve) => setTimeout(resolve));
      // `match` also takes the requests out of the queue, so none is answered twice.
      for (const call of this.http.match(() => true)) {
        quiet = 0;
        // The body tells the requests apart: `threads` is a sync, `threadId` a deletion, and the
        // address is looked at only after these. `push` returns the new length, so `!!` makes it
        // true while recording.
        const { threads, threadId } = JSON.parse(call.request.serializeBody() as string);
        if (this.fails) call.flush(null, { status: 503, statusText: 'down' });
        else if (threads) call.flush({ success: !!this.synced.push(threads) });
        else if (threadId) {
          this.threads = this.threads.filter(({ id }) => id !== threadId);
          call.flush({ success: true, deleted: !!this.deleted.push(threadId) });
        } else if (call.request.url.includes('listArtifacts')) call.flush({ artifacts: [] });
        else call.flush({ success: true, threads: structuredClone(this.threads) });
      }
    }
  }
}

describe('Conversations', () => {
  const connectivity = { isOnline: true };
  let auth: AuthService;
  let conversations: Conversations;
  let server: FakeServer;

  beforeEach(() => {
    localStorage.clear();
    // The object is shared by all tests and some switch it off, so it is set back here.
    connectivity.isOnline = true;
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), { provide: ConnectivityService, useValue: connectivity }],
    });
    auth = TestBed.inject(AuthService);
    auth.setSession({ user: user('a') });
    conversations = TestBed.inject(Conversations);
    // Comes after the module is configured, because its field injects the HTTP controller on
    // construction.
    server = new FakeServer();
  });

  const stored = (owner: string) => JSON.parse(localStorage.getItem(medicalAiThreadsKey(owner)) ?? '{"threads":[]}').threads;
  const store = (...threads: MedicalAiThread[]) => {
    // Stored as no news, so these conversations do not count as unsent; a test that needs unsent
    // words uses `say`.
    for (const one of threads) TestBed.inject(ThreadStore).putThread('id:a', one, { isNews: false });
  };
  const ids = (list: readonly { id: string }[] | undefined) => list?.map(({ id }) => id);
  const open = async () => {
    // Not awaited: when online, the promise waits for answers that only `settle` gives.
    void conversations.open();
    await server.settle();
  };
  const say = (threadId: string, message: MedicalAiMessage) =>
    conversations.update(threadId, (one) => ({ ...one, messages: [...one.messages, message], lastActivity: message.createdAt }));

  it('shows what the device has at once, and then what the server has', async () => {
    store(thread('old', 5));
    TestBed.inject(ThreadStore).queueThreadDelete('id:a', 'gone');
    void conversations.open();
    // Read before any request is answered, so this can only come from the device.
    expect(ids(conversations.threads())).toEqual(['old']);
    // Three cases at once: one unknown here, one whose deletion is still queued, and one deleted
    // elsewhere. The queued deletion must reach the server before its listing is used, or `gone`
    // would come back.
    server.threads = [thread('new', 9), thread('gone', 8), { ...thread('old', 5), isDeleted: true }];
    await server.settle();
    expect(server.deleted).toEqual(['gone']);
    expect(ids(conversations.threads())).toEqual(['new']);
    expect(conversations.activeThreadId()).toBe('new');
  });

  it('keeps what a failed sync did not bring to the server, and brings it the next time', async () => {
    store(thread('t', 5, [at(1, 'm1')]));
    server.threads = [thread('t', 5, [at(1, 'm1')])];
    await open();
    server.fails = true;
    say('t', at(10, 'm2'));
    conversations.startNew();
    const fresh = conversations.activeThreadId();
    await server.settle();
    server.fails = false;
    // Another device went on with the same conversation meanwhile.
    server.threads = [thread('t', 7, [at(1, 'm1'), at(7, 'm3')])];
    await open();
    const merged = conversations.threads().find(({ id }) => id === 't');
    // Merged by time: m3 of the other device (7) goes before m2 (10), though m2 was written here
    // first.
    expect(ids(merged?.messages)).toEqual(['m1', 'm3', 'm2']);
    expect(ids(conversations.threads())).toContain(fresh);
    expect(ids(server.synced.at(-1)?.find(({ id }) => id === 't')?.messages)).toEqual(['m1', 'm3', 'm2']);

    // The new conversation was sent by now, so its absence from this listing means that it is
    // gone, not that it is unsent.
    server.threads = [thread('t', 20, [at(1, 'm1')])];
    await open();
    expect(ids(conversations.threads())).toEqual(['t']);
  });

  it('leaves a conversation in use active while the first load still runs', async () => {
    // Five seconds ahead, so it sorts first and would become the active one if
    // `ensureActiveThread` had not marked the other as in use.
    server.threads = [thread('theirs', Date.now() + 5000)];
    void conversations.open();
    const { id } = conversations.ensureActiveThread();
    say(id, createMessage('user', 'asked meanwhile'));
    await server.settle();
    expect(conversations.activeThread()?.messages[0].content).toBe('asked meanwhile');
    expect(ids(conversations.threads())).toEqual(['theirs', id]);
  });

  it('writes nothing of one person under another', async () => {
    store(thread('t', 5, [at(1, 'm1')]));
    server.threads = [thread('t', 5, [at(1, 'm1')])];
    await open();
    auth.setSession({ user: user('b') });
    expect(conversations.threads()).toEqual([]);
    // The change of session has cleared the owner key, so `update` finds a different owner and
    // returns null before it touches the store.
    expect(say('t', at(10, 'late'))).toBeNull();
    server.threads = [];
    // Emptied in place, so that only what is sent under the second person is checked below.
    server.synced.length = 0;
    await open();
    // The one entry is the empty conversation that `open` creates when the list is empty.
    expect(stored('id:b')).toHaveLength(1);
    expect(server.synced.flat().every(({ messages }) => !messages.length)).toBe(true);
    expect(ids(stored('id:a')[0].messages)).toEqual(['m1']);
  });

  it('clears what it wrote before it heard that its person had signed out in another window', async () => {
    store(thread('t', 5, [at(1, 'm1')]));
    await open();
    auth.end();
    say('t', at(9, 'late'));
    const key = medicalAiThreadsKey('id:a');
    expect(localStorage.getItem(key)).not.toBeNull();
    // A removed key arrives with a null `newValue`. As the key no longer belongs to the current
    // owner, the listener hands it to `clearLateWords`.
    window.dispatchEvent(new StorageEvent('storage', { key, newValue: null }));
    expect(JSON.stringify(localStorage)).not.toContain('m1');
  });

  it('takes over what another window wrote, and never brings back what it deleted', async () => {
    connectivity.isOnline = false;
    store(thread('one', 5, [at(1, 'm1')]), thread('two', 4, [at(1, 'n1')]));
    await open();
    const other = TestBed.runInInjectionContext(() => new ThreadStore());
    // `newValue` is null here too, but the key is the current owner's, so the stored conversations
    // are read again and not cleared.
    const announce = () => window.dispatchEvent(new StorageEvent('storage', { key: medicalAiThreadsKey('id:a') }));

    other.putThread('id:a', thread('one', 8, [at(1, 'm1'), at(8, 'm2')]));
    // No event has told this page of m2 yet; writing has to merge with what is stored instead of
    // replacing it.
    say('one', at(9, 'm3'));
    expect(ids(stored('id:a')[0].messages)).toEqual(['m1', 'm2', 'm3']);

    other.removeThread('id:a', 'two');
    // The store does not hand back a conversation that was deleted elsewhere, so `put` drops it
    // from the page and returns null.
    expect(say('two', at(10, 'n2'))).toBeNull();
    announce();
    expect(ids(conversations.threads())).toEqual(['one']);
    expect(ids(stored('id:a'))).toEqual(['one']);
  });

  it('loses nothing when a window that has heard of nothing yet writes its older view, or none', async () => {
    connectivity.isOnline = false;
    store(thread('one', 5, [at(1, 'm1')]), thread('two', 4, [at(1, 'n1')]), thread('three', 3, [at(1, 'o1')]));
    await open();
    const key = medicalAiThreadsKey('id:a');
    const older = localStorage.getItem(key)!;
    say('one', at(9, 'm2'));
    await conversations.remove('three');
    // Puts back the text from before m2 and before the deletion, as a window with an older view
    // would.
    localStorage.setItem(key, older);
    window.dispatchEvent(new StorageEvent('storage', { key }));
    const shown = () => conversations.threads().map(({ id, messages }) => [id, ids(messages)]);
    const all = [
      ['one', ['m1', 'm2']],
      ['two', ['n1']],
    ];
    expect(shown()).toEqual(all);
    // The page is gone before it could write again.
    const next = TestBed.runInInjectionContext(() => new ThreadStore()).loadThreads('id:a');
    expect(next.threads.map(({ id, messages }) => [id, ids(messages)])).toEqual(all);
    // Only `one` was changed through `say`; `two` was stored as no news.
    expect(Object.keys(next.unsynced)).toEqual(['one']);
    say('two', at(10, 'n2'));
    expect(ids(stored('id:a'))).toEqual(['two', 'one']);
  });

  it('has no more to send once the server has all, and then lets go of what closed windows left', async () => {
    await open();
    const closed = TestBed.runInInjectionContext(() => new ThreadStore());
    closed.putThread('id:a', thread('t', 9, [at(9, 'm1')]));
    // Matches by prefix, as windows also leave keys of their own beside the shared one.
    const keys = () => Object.keys(localStorage).filter((key) => key.startsWith(medicalAiThreadsKey('id:a')));
    say(conversations.activeThreadId(), at(10, 'n1'));
    await server.settle();
    expect(TestBed.inject(ThreadStore).loadThreads('id:a').unsynced).toEqual({});
    // It may still live, and have written more a moment ago.
    expect(keys()).toHaveLength(2);
    // The clock stands 100 seconds ahead, long enough for the other window's key to count as left
    // behind; its conversation must by then be in the shared key.
    vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 100_000);
    say(conversations.activeThreadId(), at(11, 'n2'));
    await server.settle();
    vi.restoreAllMocks();
    expect(keys()).toEqual([medicalAiThreadsKey('id:a')]);
    expect(ids(stored('id:a'))).toContain('t');
  });

  it('keeps what another window wrote while the server still told of older words', async () => {
    const known = thread('t', 5, [at(1, 'm1')]);
    store(known);
    server.threads = [known];
    void conversations.open();
    const other = TestBed.runInInjectionContext(() => new ThreadStore());
    const { unsynced } = [thread('t', 9, [at(1, 'm1'), at(8, 'm2')]), thread('new', 10, [at(10, 'n1')])]
      .map((one) => other.putThread('id:a', one))
      .at(-1)!;
    // The other window has already sent its words, so nothing marks them as unsent when the older
    // listing arrives. They must survive all the same.
    other.markSynced('id:a', unsynced);
    await server.settle();
    expect(conversations.threads().map(({ id, messages }) => [id, ids(messages)])).toEqual([
      ['new', ['n1']],
      ['t', ['m1', 'm2']],
    ]);
  });

  it('tells when the conversation in front was deleted elsewhere, and leaves room for a new one', async () => {
    connectivity.isOnline = false;
    store(thread('one', 5, [at(1, 'm1')]), thread('two', 4, [at(1, 'n1')]));
    await open();
    const other = TestBed.runInInjectionContext(() => new ThreadStore());
    // The listener starts a new conversation while the event is being sent, so `show` finds an
    // active one afterwards and does not move on to `two`.
    const told = vi.fn(() => conversations.startNew());
    conversations.activeGone$.subscribe(told);
    other.removeThread('id:a', 'one');
    // No word of it has come yet.
    expect(say('one', at(9, 'm2'))).toBeNull();
    expect(told).toHaveBeenCalledOnce();
    expect(conversations.activeThread()?.messages).toEqual([]);
    // An id deleted on this page is in `removed`, so no event follows and the most recent
    // conversation takes its place.
    await conversations.remove(conversations.activeThreadId());
    expect(told).toHaveBeenCalledOnce();
    expect(conversations.activeThreadId()).toBe('two');
  });

  it('tells when another window begins the empty conversation in front, and not when this one does', async () => {
    await open();
    const told = vi.fn();
    conversations.activeGone$.subscribe(told);
    const empty = conversations.activeThread()!;
    const other = TestBed.runInInjectionContext(() => new ThreadStore());
    other.putThread('id:a', { ...empty, messages: [at(1, 'other patient')] });
    dispatchEvent(new StorageEvent('storage', { key: medicalAiThreadsKey('id:a') }));
    expect(told.mock.calls).toEqual([['taken']]);
    conversations.startNew();
    // `update` records the message id in `said` before it stores the message, which is how `show`
    // knows that this page began the conversation.
    say(conversations.activeThreadId(), createMessage('user', 'this patient'));
    expect(told).toHaveBeenCalledOnce();
  });

  it('goes on in a new conversation with what was asked in one that another device had deleted', async () => {
    server.threads = [thread('t', 5, [at(1, 'old')])];
    await open();
    server.threads = [{ ...thread('t', 5), isDeleted: true }];
    const question = createMessage('user', 'asked here');
    say('t', question);
    say('t', createMessage('assistant', ''));
    await server.settle();
    const [only, ...others] = conversations.threads();
    // Only the last question and what follows it move on: `old` is left behind, and the title
    // comes from the question.
    expect([only.title, only.messages.length, others]).toEqual(['asked here', 2, []]);
    expect(conversations.activeThreadId()).toBe(only.id);
    // Still addressed to `t`: `find` follows the successor, so a running answer reaches the new
    // conversation.
    conversations.updateMessage('t', only.messages[1].id, (answer) => ({ ...answer, content: 'answered' }));
    await server.settle();
    expect(server.synced.at(-1)?.map(({ id, messages }) => [id, messages.at(-1)?.content])).toEqual([[only.id, 'answered']]);
  });

  it('deletes offline at once and on the server later, the last one leaving an empty conversation', async () => {
    connectivity.isOnline = false;
    store(thread('only', 5, [at(1, 'm1')]));
    await open();
    await conversations.remove('only');
    expect(conversations.activeThread()?.messages).toEqual([]);
    connectivity.isOnline = true;
    server.threads = [thread('only', 5, [at(1, 'm1')])];
    conversations.catchUp();
    // Called twice on purpose: the deletion must still be sent only once.
    conversations.catchUp();
    await server.settle();
    expect(server.deleted).toEqual(['only']);
    expect(ids(conversations.threads())).not.toContain('only');
  });

  it('keeps a conversation that the server would not delete', async () => {
    store(thread('t', 5, [at(1, 'm1')]));
    server.threads = [thread('t', 5, [at(1, 'm1')])];
    await open();
    server.fails = true;
    // The catch is attached at once, because the rejection comes while `settle` is running.
    const removed = conversations.remove('t').catch(() => 'refused');
    await server.settle();
    expect(await removed).toBe('refused');
    expect(ids(conversations.threads())).toEqual(['t']);
  });

  it('stores no bytes of files, the forty newest, and goes without previews when the device is full', async () => {
    connectivity.isOnline = false;
    for (let number = 1; number <= 41; number++) store(thread(`t${number}`, number));
    await open();
    expect(conversations.threads()).toHaveLength(40);
    conversations.startNew();
    // The page keeps what it already shows, while storage holds the forty newest: the new
    // conversation pushes out `t2`.
    expect([conversations.threads().length, stored('id:a').length]).toEqual([41, 40]);

    // Larger than the roughly five million characters browsers usually grant localStorage, so
    // storing it with the preview fails.
    const photo = { kind: 'image' as const, filename: 'ecg.jpg', previewUrl: `data:image/jpeg;base64,${'A'.repeat(6_000_000)}` };
    say('t30', { ...createMessage('user', 'ecg', [photo]), generatedPdfBase64: 'JVBE', generatedPdf: { title: 'x' } });
    const [message] = stored('id:a').find(({ id }: MedicalAiThread) => id === 't30').messages;
    expect(message).toMatchObject({ content: 'ecg', attachments: [{ kind: 'image', filename: 'ecg.jpg' }] });
    expect(Object.keys(message)).not.toContain('generatedPdfBase64');
    const shown = conversations.threads().find(({ id }) => id === 't30')?.messages[0];
    // The bytes stay on the page only, carried over from the changed conversation by
    // `keepInlineData`.
    expect(shown?.generatedPdfBase64).toBe('JVBE');
  });

  it('shows every conversation of the server, and loses none that it has not heard of, however old', async () => {
    connectivity.isOnline = false;
    store(thread('mine', 5, [at(1, 'm1')]));
    await open();
    say('mine', at(6, 'm2'));
    connectivity.isOnline = true;
    server.threads = [
      ...Array.from({ length: 60 }, (_, n) => thread(`t${n}`, 100 + n, [at(1, 'x')])),
      thread('mine', 5, [at(1, 'm1')]),
    ];
    await open();
    expect(conversations.threads()).toHaveLength(61);
    // `mine` is the oldest of 61, yet its unsent words go out in the first sync, which carries
    // forty conversations.
    expect(ids(server.synced[0]?.[0].messages)).toEqual(['m1', 'm2']);
    expect(server.synced[0]).toHaveLength(40);
    expect(ids(stored('id:a'))).not.toContain('mine');

    // `t3` has time 103 and the forty newest begin at 120 (`t20`), so it is changed from the
    // page's list, not from storage.
    say('t3', at(1000, 'again'));
    await server.settle();
    expect([conversations.threads().length, conversations.threads()[0].id]).toEqual([61, 't3']);
    void conversations.remove('t59');
    await server.settle();
    expect(conversations.threads()).toHaveLength(60);
  });

  it('begins with an empty conversation for a guest, and never asks the server', async () => {
    auth.logout();
    await open();
    expect(conversations.activeThread()).toMatchObject({ title: createThread().title, messages: [] });
    expect(stored('guest')).toHaveLength(1);
    expect(server.synced).toEqual([]);
  });
});
