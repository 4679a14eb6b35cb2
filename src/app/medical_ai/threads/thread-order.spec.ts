/*
 * Checks the rules for conversations as plain functions, without a component or a server: order
 * and titles, the dating of new messages, merging of two copies, the form sent to the server, and
 * search with its snippets. Two builders supply complete records, so a test names only the fields
 * that matter to it. Merges are run in both directions where the result must not depend on which
 * copy comes first.
 */
import { mergeThread, withServerThreads } from './merge-threads';
import { serializeThreadForServer } from './server-form';
import { deriveThreadTitle, normalizeThreads, threadActivityTime, touchThread, withExchange } from './thread-order';
import type { MedicalAiMessage, MedicalAiThread } from './thread-records';
import { filterThreads, threadMatchSnippet } from './thread-search';

/**
 * All messages share the id `m` unless a test gives another. Merging matches messages by id, so
 * those tests set their own.
 */
const message = (fields: Partial<MedicalAiMessage>): MedicalAiMessage => ({
  id: 'm',
  role: 'user',
  content: '',
  createdAt: 1,
  ...fields,
});
/**
 * Times of 0 count as unknown, so a conversation built without any falls back on the times of its
 * messages.
 */
const thread = (fields: Partial<MedicalAiThread>): MedicalAiThread => ({
  id: 't',
  title: '',
  messages: [],
  updatedAt: 0,
  lastActivity: 0,
  ...fields,
});

describe('lists of conversations', () => {
  it('leave out what is none, and put the most recent first by whatever time is known', () => {
    // The deleted conversation has the highest time, 99, so it would come first if it were not
    // left out.
    const list = normalizeThreads([
      null,
      { id: '', messages: [] },
      { id: 'no messages' },
      thread({ id: 'deleted', isDeleted: true, updatedAt: 99 }),
      thread({ id: 'timeless' }),
      thread({ id: 'by message', messages: [message({ createdAt: 4 }), message({ createdAt: 0 })] }),
      thread({ id: 'by text', lastActivity: '7' as never }),
      thread({ id: 'by change', updatedAt: 9 }),
    ]);
    // The times compared are 9, 7, 4 and 0. The 4 comes from the last message with a positive
    // time, as the one after it is dated 0.
    expect(list.map(({ id }) => id)).toEqual(['by change', 'by text', 'by message', 'timeless']);
    expect(list[0].lastActivity).toBe(9);
    // A time held as text comes back as a number.
    expect(list[1].lastActivity).toBe(7);
    expect(threadActivityTime(list[3])).toBe(0);
  });

  // A blank first message is passed over, and a file's label stands in where there is no text.
  // Exactly 42 letters stay whole. With 41 letters, a blank and `yz`, the cut at 42 ends on the
  // blank, which is trimmed before the ellipsis.
  const titles: [MedicalAiMessage[], string][] = [
    [[], 'گفتگوی جدید'],
    [[message({ content: '  ' }), message({ content: 'a\n  b' })], 'a b'],
    [[message({ attachments: [{ kind: 'audio', filename: 'v.webm' }] })], '\u{1f3a4} v.webm'],
    [[message({ attachments: [{ kind: 'image', filename: '' }] })], '\u{1f5bc} پیوست'],
    [[message({ content: 'x'.repeat(42) })], 'x'.repeat(42)],
    [[message({ content: `${'x'.repeat(41)} yz` })], `${'x'.repeat(41)}…`],
  ];
  it.each(titles)('are named after the first question: %#', (messages, title) => {
    expect(deriveThreadTitle(messages)).toBe(title);
  });
});

it('dates what is added after all before it, also where the clock is slow', () => {
  // A quarter of an hour ahead, so the present time loses against what is already in the
  // conversation.
  const later = Date.now() + 900_000;
  const known = thread({ lastActivity: later - 5, updatedAt: later - 5, messages: [message({ createdAt: later })] });
  const asked = withExchange(known, [message({ id: 'q' }), message({ id: 'a', role: 'assistant' })]);
  // The newest known time is that of the message, `later`, not the activity time 5 ms before it.
  // Question and answer therefore both get `later + 1`.
  expect(asked.messages.map(({ createdAt }) => createdAt - later)).toEqual([0, 1, 1]);
  expect(asked.lastActivity).toBe(later + 1);
  expect(touchThread(asked).lastActivity).toBe(later + 2);
});

describe('merging', () => {
  it('never lets an open answer take the place of a finished one, and keeps previews', () => {
    const photo = { kind: 'image' as const, filename: 'ecg.jpg' };
    // The open answer has the later `changedAt`, 9 against none, so it would win if the time alone
    // decided.
    const mine = thread({
      messages: [
        message({ id: 'q', attachments: [{ ...photo, previewUrl: 'data:x' }] }),
        message({ id: 'a', role: 'assistant', content: 'در حال ساخت PDF…', changedAt: 9 }),
      ],
    });
    const theirs = thread({
      messages: [message({ id: 'q', attachments: [photo] }), message({ id: 'a', role: 'assistant', content: 'whole' })],
    });
    for (const merged of [mergeThread(mine, theirs), mergeThread(theirs, mine)]) {
      expect(merged.messages[1].content).toBe('whole');
    }
    // Nothing is unsynced here, so the server's copy is the one that counts and is completed from
    // the local one. The preview must survive on this path too.
    const local = { threads: [mine], isUnsynced: () => false, isDeleted: () => false };
    expect(withServerThreads(local, [theirs])[0].messages[0].attachments?.[0].previewUrl).toBe('data:x');
  });

  it('leaves a follow-up behind its question, though the clock of an older app was slow', () => {
    const said = (id: string, createdAt: number) => message({ id, createdAt });
    // The follow-up is dated 10, before the 100 of the answer that it follows. Merging raises it
    // to 100 for sorting only, so it stays behind `a1` and before the 200 of `q3`.
    const mine = thread({ messages: [said('q1', 100), said('a1', 100), said('q2', 10), said('a2', 10)] });
    const theirs = thread({ messages: [said('q1', 100), said('a1', 100), said('q3', 200), said('a3', 200)] });
    // With `theirs` first, `q2` and `a2` are appended after `a3`, and it is the sort that brings
    // them forward. Equal times keep their order because the sort is stable.
    for (const merged of [mergeThread(mine, theirs), mergeThread(theirs, mine)]) {
      expect(merged.messages.map(({ id }) => id)).toEqual(['q1', 'a1', 'q2', 'a2', 'q3', 'a3']);
    }
  });

  it('sends neither previews nor bytes', () => {
    const sent = JSON.stringify(
      serializeThreadForServer(
        thread({
          updatedAt: 3,
          messages: [
            message({
              attachments: [{ kind: 'image', filename: 'ecg.jpg', previewUrl: 'data:secret' }],
              pptxBase64: 'secret',
              generatedImageBase64: 'secret',
              generatedImageUrl: '/files/1.png',
              changedAt: 1,
            }),
          ],
        }),
      ),
    );
    // The word `secret` stands in the preview and in both fields of bytes, so one pattern covers
    // all three.
    expect(sent).not.toMatch(/secret|changedAt/);
    // `lastActivity` is 0 in the conversation, so the 3 comes from `updatedAt`.
    expect(JSON.parse(sent)).toMatchObject({ lastActivity: 3, messages: [{ generatedImageUrl: '/files/1.png' }] });
  });
});

describe('the search in conversations', () => {
  // The hit starts at index 37. Going 18 letters back gives 19, which leaves 17 of the `x`. Going
  // 42 past the end of the hit at 47 gives 89, which leaves 38 of the `y`.
  const answer = `Start ${'x'.repeat(30)} Apixaban 5 mg ${'y'.repeat(80)}`;
  const threads = [
    thread({ id: 'title', title: 'دوز آپیکسابان', messages: [message({ content: 'آپیکسابان در متن' })] }),
    thread({ id: 'answer', messages: [message({ content: answer })] }),
    thread({ id: 'file', messages: [message({ attachments: [{ kind: 'pdf', filename: 'Lab-Report.pdf' }] })] }),
    thread({ id: 'half-space', messages: [message({ content: 'پاسخ می‌دهد' })] }),
    thread({ id: 'blanks', messages: [message({ content: 'two  blanks' })] }),
  ];
  // Each case maps the ids found to their snippets. In the first, title and message both match,
  // and the title is shown because it is searched first.
  const cases: [typed: string, found: Record<string, string>][] = [
    ['آپیکسابان', { title: 'دوز آپیکسابان' }],
    ['  APIXABAN   5 ', { answer: `…${'x'.repeat(17)} Apixaban 5 mg ${'y'.repeat(38)}…` }],
    ['report.pdf', { file: '\u{1f4c4} Lab-Report.pdf' }],
    ['میدهد', { 'half-space': 'پاسخ می‌دهد' }],
    ['two blanks', {}],
    ['(', {}],
  ];
  it.each(cases)('finds "%s"', (typed, found) => {
    const snippets = filterThreads(threads, typed).map((one) => [one.id, threadMatchSnippet(one, typed)]);
    expect(Object.fromEntries(snippets)).toEqual(found);
  });
  it('shows everything while nothing is typed', () => {
    // Blanks alone fold to nothing, so the list comes back without a search.
    expect(filterThreads(threads, '  ')).toHaveLength(threads.length);
  });
});
